import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getCommConfInt, getPacketCF, getTips } from '../../data/configdata';
import {
  getCaveSpringActiveCF,
  getCaveSpringActiveOf,
  getCaveSpringDB,
  getCaveSpringServerCF,
  getLeagueSelfDataDB,
  getServerTime,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node, Toggle } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import {
  CAVE_SPRING_AWARD_DAY,
  CAVE_SPRING_AWARD_LEAUGE,
  CAVE_SPRING_AWARD_SEASON,
  COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR,
  SCORE_RANK_CAVE_SPRING_LEAGUE,
  type TGetScoreRankParamOut,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { leftOf } from './phases';

/** The scene over which it opens counts down for it, by these tags. */
interface AwardsOwner extends PanelOwner {
  readonly cdTagDailyAward: string;
  readonly cdTagDisposeEnd: string;
  readonly cdTagAllianceAward: string;
  /** The player's place among all, once the server has told it. */
  readonly ranking: TGetScoreRankParamOut | null;
}

const LEAGUE_TAB = 2;
/** By their tabs. */
const kinds = [CAVE_SPRING_AWARD_DAY, CAVE_SPRING_AWARD_SEASON, CAVE_SPRING_AWARD_LEAUGE];

/** What a place in the dark is worth: every evening, at the end of the season, and to the members of a league. */
export class darknightbattlefieldawardpanel extends panelbase {
  declare father: AwardsOwner | null;
  toggles!: readonly Toggle[];
  tabNodes!: readonly Node[];
  /** The lists of the three tabs. */
  awards!: readonly listview[];
  /** What the player's place of today would bring. */
  keepTopItems!: readonly item[];
  lblHistoryTopRank!: Label;
  /** The player's place, on the tabs of day and season. */
  currentRanks!: readonly Label[];
  lblAllianceRank!: Label;
  /** By tab. */
  remainTimes!: readonly Label[];
  lblDailyAwardTip!: Label;
  nodeActiveOver!: Node;
  private tab = 0;

  override onLoad(): void {
    super.onLoad();
    const hour = getCommConfInt(COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR);
    this.lblDailyAwardTip.text = getTips('dailyawardgrantrule', hour);
    const tables = getCaveSpringServerCF()?.mtypeawardcf ?? {};
    for (const [i, list] of this.awards.entries()) list.show(tables[kinds[i]]?.vrankawardcf);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.changeTab(this.tab);
    this.updateInfo();
  }

  updateInfo(): void {
    const ranking = this.father?.ranking;
    if (!ranking) return;
    const { imyrank, sval } = ranking;
    this.lblHistoryTopRank.text = sval;
    for (const label of this.currentRanks) label.text = String(imyrank);
    const steps = getCaveSpringServerCF()?.mtypeawardcf[CAVE_SPRING_AWARD_DAY]?.vrankawardcf ?? [];
    const step = steps.find(({ irankmin, irankmax }) => irankmin <= imyrank && imyrank <= irankmax);
    fillCells(this.keepTopItems, (step && getPacketCF(step.igiftid)?.vitemlist.slice(0, this.keepTopItems.length)) ?? []);
  }

  /** The scene's clock calls it every second. */
  tickCallback(): void {
    const { father } = this;
    if (!father) return;
    const tags = [father.cdTagDailyAward, father.cdTagDisposeEnd, father.cdTagAllianceAward];
    for (const [i, label] of this.remainTimes.entries()) {
      const left = leftOf(tags[i]);
      label.text = left ? `${getTips('remaintime')}: ${left}` : '';
    }
    const { isOver } = this;
    this.nodeActiveOver.active = this.tab === LEAGUE_TAB && isOver;
    this.tabNodes[LEAGUE_TAB].active = this.tab === LEAGUE_TAB && !isOver;
  }
  /** The leagues aren't counted now. Whoever has none yet sees what those of his zone fight for. */
  private get isOver(): boolean {
    const activity = this.hasLeague ? getCaveSpringActiveCF() : getCaveSpringActiveOf(getCaveSpringDB()?.igroupid);
    return !activity || getServerTime() > activity.iputofftime;
  }
  private get hasLeague(): boolean {
    const league = getLeagueSelfDataDB()?.stleaguedata;
    return Boolean(league?.ileagueid || league?.izoneid);
  }

  private changeTab(tab: number): void {
    this.tab = tab;
    this.toggles[tab].checked = true;
    for (const [i, node] of this.tabNodes.entries()) node.active = i === tab;
    this.tickCallback();
    if (tab === LEAGUE_TAB && !this.isOver) this.showLeagueRank();
  }
  private showLeagueRank(): void {
    if (!this.hasLeague) {
      this.lblAllianceRank.text = getTips('notaddleaguetip');
      return;
    }
    reqGetScoreRank(getCaveSpringDB()?.igroupid ?? 0, 1, 1, SCORE_RANK_CAVE_SPRING_LEAGUE, ({ imyrank: rank }) => {
      if (this.isValid) this.lblAllianceRank.text = getTips('yourleaguerankS', rank > 0 ? String(rank) : getTips('norank'));
    });
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { target } = event;
    if (target.name === 'btnRankingList') postEvent(userEvent.onRankingListItemClick);
    const tab = this.toggles.findIndex(({ node }) => node === target);
    if (tab >= 0) this.changeTab(tab);
  }
}
