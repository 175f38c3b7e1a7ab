/*
 * Fills one opponent's row from his hot data card and hands that same card back through a callback
 * when the button is tapped. setData stores both, so it has to run first; a tap before that does
 * nothing.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import {
  HOT_DATA_GRADE_LVL,
  HOT_DATA_NICK,
  HOT_DATA_NIGHT_PEAK_WIN_STATUS,
  NIGHT_PEAK_WIN_STATUS_FAIL,
  NIGHT_PEAK_WIN_STATUS_INIT,
  NIGHT_PEAK_WIN_STATUS_WIN,
  type THotDataInfo,
} from '../../proto';
import { idIn } from './famestand';
import type { nightpeakrankitem } from './nightpeakrankitem';

/** An opponent of a promotion bout: still to be fought, beaten, or the stronger one. */
export class nightpeakpromotionitem extends Component {
  head!: playerhead;
  petName!: Label;
  badge!: nightpeakrankitem;
  pkbtn!: Node;
  pkwin!: Node;
  pkfail!: Node;
  private card: THotDataInfo | null = null;
  private fight: ((foe: THotDataInfo) => void) | null = null;

  setData(card: THotDataInfo, fight: (foe: THotDataInfo) => void): void {
    Object.assign(this, { card, fight });
    this.petName.text = getTips('zone', card.izoneid, card.mhotdata[HOT_DATA_NICK] ?? '');
    this.head.createByServerData(card);
    this.head.setPlayer(card.izoneid, card.suin);
    // The badge needs its grade before its layout, since setHorizontalShow reads the stored grade
    // to choose the sign, and setData switches the flat altar sign off again.
    this.badge.setData(idIn(card, HOT_DATA_GRADE_LVL));
    this.badge.setHorizontalShow(true);
    const status = idIn(card, HOT_DATA_NIGHT_PEAK_WIN_STATUS);
    // The win status picks at most one of the three nodes; a status that matches none hides them
    // all.
    this.pkbtn.active = status === NIGHT_PEAK_WIN_STATUS_INIT;
    this.pkwin.active = status === NIGHT_PEAK_WIN_STATUS_WIN;
    this.pkfail.active = status === NIGHT_PEAK_WIN_STATUS_FAIL;
  }
  onBtnClick(): void {
    if (this.card) this.fight?.(this.card);
  }
}
