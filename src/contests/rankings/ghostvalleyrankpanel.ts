/*
 * Fills a panel with one ranking in two steps: the heading of the value column is set at once from
 * the kind, and the rows follow when the server has answered.
 */
import { getCommConfInt } from '../../data/configdata';
import type { Label } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import {
  COMMCONF_RANK_SHOW_NUMS,
  SCORE_RANK_FIVE_ELE_FIRE,
  SCORE_RANK_FIVE_ELE_WATER,
  SCORE_RANK_FIVE_ELE_WOOD,
  SCORE_RANK_GHOST_VALLEY,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { columnOf } from './kinds';
import type { rankboard } from './rankboard';

const TOWERS: readonly number[] = [SCORE_RANK_FIVE_ELE_FIRE, SCORE_RANK_FIVE_ELE_WATER, SCORE_RANK_FIVE_ELE_WOOD];

/** Who has come furthest: in the campaign, or in one of the towers of the ghost valley. */
export class ghostvalleyrankpanel extends panelbase {
  board!: rankboard;
  lbllayeramount!: Label;

  override show(father: PanelOwner | null, ranktype = SCORE_RANK_GHOST_VALLEY): void {
    super.show(father);
    // Towers have no kind of their own in kinds, so columnOf would return an empty string for
    // them. They borrow the heading of the ghost valley, while the request below still asks for
    // the tower itself.
    const column = columnOf(TOWERS.includes(ranktype) ? SCORE_RANK_GHOST_VALLEY : ranktype);
    if (column) this.lbllayeramount.text = column;
    reqGetScoreRank(0, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), ranktype, (ranking) => {
      // The panel may be gone before the answer comes.
      if (this.isValid) this.board.show(ranktype, ranking);
    });
  }
}
