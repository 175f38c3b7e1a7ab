/*
 * Lists the positions of one side's war, seen either by their attacks or by their defences. Two
 * flags hold the choice: show sets them from its arguments, and taps on the toggles change one at
 * a time. After each change refresh builds the list anew from the top, handing both flags to the
 * rows, which need them for ink and layout.
 */
import type { ClickEvent, Toggle } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { enemyWar, ownWar } from './war';

/** The log of the night: what everybody of either league has done, and what was done to him. */
export class leaguewarattackpanel extends panelbase {
  /** Own team and the other one. */
  teams!: readonly [Toggle, Toggle];
  /** Attacks and defences. */
  views!: readonly [Toggle, Toggle];
  rows!: listview;
  private selmyteam = true;
  private selattack = true;

  override show(father: PanelOwner | null, isEnemy = false, isDefence = false): void {
    super.show(father);
    this.selmyteam = !isEnemy;
    this.selattack = !isDefence;
    // The toggles are ticked to match the flags, as the caller may open the log at the enemy's
    // defences.
    this.teams[isEnemy ? 1 : 0].checked = true;
    this.views[isDefence ? 1 : 0].checked = true;
    this.refresh();
  }
  private refresh(): void {
    const { selattack, selmyteam } = this;
    // Without a war on that side the list is simply empty.
    const positions = (selmyteam ? ownWar() : enemyWar())?.vpositioninfo ?? [];
    this.rows.show(
      positions.map((info) => ({ info, selattack, selmyteam })),
      { at: 0 },
    );
  }

  onClickToggleTitle({ target }: ClickEvent): void {
    this.selmyteam = target === this.teams[0].node;
    this.refresh();
  }
  onClickToggleBody({ target }: ClickEvent): void {
    this.selattack = target === this.views[0].node;
    this.refresh();
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const is = ({ node }: Toggle) => node === event.target;
    if (this.teams.some(is)) this.onClickToggleTitle(event);
    if (this.views.some(is)) this.onClickToggleBody(event);
  }
}
