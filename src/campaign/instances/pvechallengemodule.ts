import { getTips } from '../../data/configdata';
import { getFBInfo, getTopFiveFightScore } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { freeLeft, isReady, nameOf, rulesOf, rungsOf } from './ladder';
import type { TrialLevel } from './pvechallengeitem';

/** The page of a trial: where it plays, the tries left today, and its levels. */
export class pvechallengemodule extends Component {
  sprBanner!: Sprite;
  paint!: { readonly banner: (type: number) => Picture };
  lblName!: Label;
  lblCost!: Label;
  list!: listview;
  private type = 0;
  private rootFather: PanelOwner | null = null;
  /** The level at the top, unless the player has scrolled since. */
  private top = -1;

  show({ challengeType }: { challengeType: number }, owner: PanelOwner | null): void {
    Object.assign(this, { type: challengeType, rootFather: owner });
    this.sprBanner.picture = this.paint.banner(challengeType);
    this.lblName.text = nameOf(challengeType);
    this.updateView(true);
  }

  /** Begins with the last level won, below which the next one stands; while that is the same, the list stays where it is. */
  updateView(first = false): void {
    const { type } = this;
    const passed = getFBInfo(type)?.imaxlv ?? 0;
    const darkPower = getTopFiveFightScore();
    const rungs = rungsOf(type);
    const ready = rungs.map((rung) => isReady(rung, darkPower));
    const next = ready.findIndex((isOpen, i) => isOpen && i >= passed);
    this.lblCost.text = `${getTips('todayremainingnumber')}${freeLeft(type)}`;
    const levels = rungs.map((rung, i): TrialLevel => ({ ...rung, challengeType: type, darkPower, isNext: i === next }));
    const start = Math.max(0, passed - 1);
    this.list.show(levels, { ...(start !== this.top && { at: start }), staggered: first });
    this.top = start;
  }

  readonly taps: Taps = {
    btnHelp: () => void commpanelmanager.showHelpPanel(this.rootFather!, rulesOf(this.type)),
  };
}
