import { Component } from '../../engine';
import type { TGetScoreRankParamOut } from '../../proto';
import type { listview } from '../../shell/widgets/listview';
import type { ghostvalleyrankitem, LeagueWay, RankRow } from './ghostvalleyrankitem';
import type { podium } from './podium';

/** A ranking: the first three on their stage, everybody in a list, and the player's own place at its foot. */
export class rankboard extends Component {
  stage!: podium;
  list!: listview;
  mine!: ghostvalleyrankitem;

  /** Nobody stands under the name of a ranking whose answer hasn't come. */
  clear(): void {
    this.stage.clear();
    this.list.clearList();
    this.mine.node.active = false;
  }
  show(ranktype: number, ranking: TGetScoreRankParamOut, callback?: LeagueWay, stays = false): void {
    const { vplayers, imyrank, imyscore, imylikenums, itype, sval, sval2 } = ranking;
    this.stage.show(vplayers, ranktype);
    const rows = vplayers.map(
      (info, i): RankRow => ({ rankvalue: String(i + 1), ranktype, info, isMyInfo: i + 1 === imyrank, callback }),
    );
    const own = rows[imyrank - 1];
    this.mine.node.active = true;
    if (own) this.mine.updateItem(imyrank - 1, own);
    else this.mine.setMyData(imyrank, imyscore, imylikenums, itype, sval, sval2, true, callback);
    if (stays) return this.list.show(rows);
    this.list.clearList();
    this.list.show(rows, { at: 0, staggered: true });
  }
}
