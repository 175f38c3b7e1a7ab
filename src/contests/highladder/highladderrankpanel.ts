/*
 * Shows one of two views in the same panel: the ranking with the player's own row below the shared
 * title, or the weekly awards with what his present place would bring. The mode picks which node
 * is active and which private method fills it. Both views take the rank from the role record,
 * where 0 stands for not being ranked.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getTips, getTypeRankAwardCF } from '../../data/configdata';
import { getProfileDb, holdsOwnLeague, thingsIn } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import { RANK_TYPE_CROSS_LADDER, type TCrossLadderRoleDb } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { darknightbattlefieldrankitem } from '../battlefield/darknightbattlefieldrankitem';
import { endText } from './opening';

/** What the panel shows. */
export const [RANKS, AWARDS] = [1, 2] as const;

/** Who stands how high on the ladder, or what each rung brings at the end of the week. */
export class highladderrankpanel extends panelbase {
  lblTitle!: Label;
  nodeRank!: Node;
  nodeAward!: Node;

  ranks!: listview;
  /** The player's own row. */
  mine!: darknightbattlefieldrankitem;

  awards!: listview;
  lblStrYourCurrentRank!: Label;
  lblStrSeasonAwardTip!: Label;
  /** What the player's place would bring now. */
  lbltipkeeprank!: Label;
  keepItems!: readonly item[];

  override show(
    father: PanelOwner | null,
    mode: number = RANKS,
    role?: TCrossLadderRoleDb | null,
    players?: readonly TScoreRankPlayer[],
  ): void {
    super.show(father);
    // A missing record counts as unranked, just like a rank of 0.
    const rank = role?.irankidx ?? 0;
    this.nodeRank.active = mode === RANKS;
    this.nodeAward.active = mode !== RANKS;
    this.lblTitle.text = getTips(mode === RANKS ? 'ranktitle' : 'award_');
    if (mode === RANKS) this.showRankList(rank, role?.ipkscore ?? 0, players);
    else this.showAward(rank);
  }

  private showAward(rank: number): void {
    const rows = getTypeRankAwardCF(RANK_TYPE_CROSS_LADDER)?.vrankawardcf ?? [];
    this.awards.show(rows, { at: 0 });
    // Both ends of a bracket belong to it: rank 10 matches a bracket of 4 to 10. Without a match
    // the gift id is undefined and the keep cells get whatever thingsIn makes of that.
    const row = rows.find(({ irankmin, irankmax }) => irankmin <= rank && rank <= irankmax);
    // Cut to the number of cells, as a gift may hold more things than there is room for.
    fillCells(this.keepItems, thingsIn(row?.igiftid).slice(0, this.keepItems.length));
    this.lblStrSeasonAwardTip.text = getTips('seasonawardtip', endText());
    this.lblStrYourCurrentRank.text = `${getTips('myrank')}：${rank || getTips('noranktip')}`;
    this.lbltipkeeprank.node.active = rank > 0;
  }

  private showRankList(rank: number, power: number, players: readonly TScoreRankPlayer[] = []): void {
    this.ranks.show(players, { at: 0 });
    const { mine } = this;
    // Has to come before the unranked case below, which overrides the lantern and the text that
    // belong to a rank.
    mine.setRank(rank);
    // "Not ranked" is too long for the lantern, so it stands there without one.
    if (!rank) {
      mine.lantern.active = false;
      mine.lblRank.text = getTips('noranktip');
    }
    mine.itemHeadImage.createMyself();
    mine.itemHeadImage.showFramEffect(true);
    mine.lblNickname.text = getProfileDb()?.snick ?? '';
    mine.lblPower.text = String(power);
    mine.lblStrScore.text = getTips('league');
    // Without an own league, or with a missing or empty name, the row falls back to the tip for
    // players who have joined none.
    mine.lblScore.text = (holdsOwnLeague() && getUserDb('leagueDataDB')?.sleaguename) || getTips('notaddleaguetip');
  }
}
