/*
 * Shows the boxes of the league's own war and asks the gateway to open the one that was tapped.
 * The list is drawn from ownWar, so an opened box shows its contents once that data has changed
 * and redraw has run. The scene behind is told as well, to bring its red point up to date.
 */
import { getTips } from '../../data/configdata';
import { secondToString } from '../../data/times';
import type { Label, Node } from '../../engine';
import { ask, type Won, whenOvertaken } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { ownWar, warSchedule } from './war';

interface WarScene extends PanelOwner {
  showBoxPoint(): void;
}

/** The boxes that the last war has brought the league; whoever has fought may open one. */
export class leaguewarboxpanel extends panelbase<WarScene> {
  boxes!: listview;
  lblnodata!: Node;
  /** Tells when the next boxes come. */
  lblWhen!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const schedule = warSchedule();
    this.lblWhen.text = schedule ? getTips('warboxeswhen', secondToString(schedule.ipkendtime, true, true)) : '';
    this.refresh(0);
  }
  private refresh(at?: number): void {
    const boxes = ownWar()?.vvictorybox ?? [];
    this.lblnodata.active = !boxes.length;
    this.boxes.show(
      boxes.map((info) => ({ info, onOpen: this.itemClick })),
      { at },
    );
  }
  /**
   * An arrow function, because it is handed to the rows as onOpen and must keep its panel.
   */
  readonly itemClick = (index: number): void => {
    const redraw = () => {
      // The answer may come after the panel has gone; the award is still shown, but nothing is
      // redrawn.
      if (!this.isValid) return;
      this.refresh();
      this.father?.showBoxPoint();
    };
    const opened = ({ vawardlist }: Won) => {
      showAwardAction(vawardlist);
      redraw();
    };
    ask(cmd.CMD_LEAGUE_BATTLE_VICTORY_BOX, { iboxidx: index }, opened, whenOvertaken(redraw));
  };
}
