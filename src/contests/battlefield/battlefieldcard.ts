import type { characterfullbody } from '../../common/characterfullbody';
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import {
  getBattlePowerOfDarkNightDefence,
  getCaveSpringDB,
  getGeneralDb,
  getItemCount,
  getOnLineList,
  getProfileDb,
  getUin,
  getZoneID,
} from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import { ITEMID_CAVE_SPRING_PK, LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, type TGetScoreRankParamOut } from '../../proto';

/** How far somebody still has to go; those who are nowhere yet have the whole way before them. */
function goalOf(rank: number): string {
  const field = getTips('darknightbattlefield');
  if (rank > 50 || !rank) return `${field}${getTips('ranktop', 50)}${getTips('canchallenge')}`;
  const goal = rank > 20 ? field + getTips('ranktop', 20) : rank > 10 ? field + getTips('ranktop', 10) : getTips('duguqiubai');
  return `${getTips('challenge')}：${goal}`;
}

/** What the dark knows of the player: who guards his lamp, his place and points, and what it costs to go on. */
export class battlefieldcard extends Component {
  itemHeadImage!: playerhead;
  /** Where the first of his guards stands. */
  figure!: characterfullbody;
  lblMyRank!: Label;
  lblMyScore!: Label;
  lblPower!: Label;
  lblTips!: Label;
  lblTempleItemAmount!: Label;
  lblItemCost!: Label;
  private guard = 0;

  override onLoad(): void {
    this.itemHeadImage.createMyself();
    this.itemHeadImage.setPlayer(getZoneID(), getUin());
  }
  show(ranking: TGetScoreRankParamOut | null): void {
    this.lblTempleItemAmount.text = String(getItemCount(ITEMID_CAVE_SPRING_PK));
    this.lblItemCost.text = (getCaveSpringDB()?.ifreepknums ?? 0) > 0 ? '0' : '1';
    this.showGuard();
    if (!ranking) return;
    const { imyrank, imyscore } = ranking;
    this.lblMyRank.text = imyrank > 0 ? String(imyrank) : getTips('norank');
    this.lblMyScore.text = String(imyscore);
    this.lblTips.text = goalOf(imyrank);
    this.showPower();
  }
  showPower(): void {
    this.lblPower.text = String(getBattlePowerOfDarkNightDefence());
    this.showGuard();
  }
  private showGuard(): void {
    const [first] = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND) ?? {}).filter(({ iid }) => iid);
    const id = getGeneralDb(first?.iid ?? 0)?.iid ?? getProfileDb()?.igeneralpic ?? 0;
    if (!id || id === this.guard) return;
    this.guard = id;
    this.figure.setCharacterID(id, this.figure.node);
  }
}
