import { getCommConfInt, getTips } from '../../data/configdata';
import { getCurrentLv } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Label, Toggle } from '../../engine';
import { tryOpenLeagueScene } from '../../league/leagueentrance';
import { ask, otherwise } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import type { TGetScoreRankParamOut } from '../../proto';
import {
  COMMCONF_CROSS_RANK_OPEN_LVL,
  COMMCONF_LEAGUE_OPEN_LV,
  COMMCONF_RANK_SHOW_NUMS,
  ParamWrapper_SORP as cmd,
  rankingTabs,
  SCORE_RANK_CROSS_LEAGUE,
} from '../../proto';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { LeagueWay } from './ghostvalleyrankitem';
import { columnOf } from './kinds';
import { type KindEntry, newrankinglistitem } from './newrankinglistitem';
import type { rankboard } from './rankboard';

/** Tells whoever is too young from which level on something is open. */
function isGrown(key: string): boolean {
  const level = getCommConfInt(key);
  const grown = getCurrentLv() >= level;
  if (!grown) showToast(getTips('limitlvopen', level));
  return grown;
}

/** The place of honour: banners of all that people are ranked by, and who stands where. */
export class newrankinglistscene extends scenebase {
  toggles!: readonly Toggle[];
  kinds!: listview;
  board!: rankboard;
  lblhead!: Label;
  lblname!: Label;
  lblvalue!: Label;

  private tab = 0;
  private ranktype = 0;
  /** The leaders are known: banners can be opened. */
  private isReady = false;

  override start(): void {
    super.start();
    this.loadTab(0);
  }

  protected override readonly eachMorning = (): void => this.reqRankFirst();

  // ---- what is ranked

  loadTab(tab: number): void {
    Object.assign(this, { tab, ranktype: 0, isReady: false });
    this.toggles[tab].checked = true;
    this.showKinds(0);
    this.clearBoard(rankingTabs[tab][0]);
    this.reqRankFirst();
  }
  private reqRankFirst(): void {
    const { tab } = this;
    ask(cmd.CMD_GET_MULTI_RANK_FIRST, { itype: tab }, () => {
      if (!this.isValid) return;
      // The player has gone on to the other tab, whose request was not sent while this one was on its way.
      if (tab !== this.tab) return this.reqRankFirst();
      this.isReady = true;
      if (!this.ranktype) return this.choose(rankingTabs[tab][0]);
      this.showKinds();
      this.reqRankList(true);
    });
  }
  private showKinds(at?: number): void {
    const leaders = this.isReady ? getUserDb('mFirstRankPlayer') : undefined;
    const entries = rankingTabs[this.tab].map((type): KindEntry => {
      return { type, rankdata: leaders && (leaders[type] ?? null), isChosen: type === this.ranktype };
    });
    this.kinds.show(entries, { at });
  }
  private choose(type: number): void {
    // The leaders may have got lost on the way.
    if (!this.isReady) return this.reqRankFirst();
    if (type === this.ranktype) return;
    this.ranktype = type;
    this.showKinds();
    this.clearBoard(type);
    this.reqRankList();
  }
  /** The columns of a ranking, with nobody in them until its list has come. */
  private clearBoard(type: number): void {
    const isLeague = type === SCORE_RANK_CROSS_LEAGUE;
    this.lblhead.text = getTips(isLeague ? 'leaguename' : 'headimage');
    this.lblname.text = getTips(isLeague ? 'leaguenormal' : 'playernickname');
    this.lblvalue.text = columnOf(type);
    this.board.clear();
  }
  /** `stays` keeps the player at the place to which he has scrolled. */
  private reqRankList(stays = false): void {
    const type = this.ranktype;
    const show = (ranking: TGetScoreRankParamOut) => {
      if (!this.isValid || !this.ranktype) return;
      // Another banner was opened while this one's list was on its way.
      if (type !== this.ranktype) return this.reqRankList();
      this.board.show(type, ranking, this.openLeague, stays);
    };
    // Its banner can be tapped again.
    const forget = () => type === this.ranktype && (this.ranktype = 0);
    reqGetScoreRank(0, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), type, show, otherwise(forget));
  }

  // ---- ways on

  /** One's own league is entered, another one's is looked at. */
  private readonly openLeague: LeagueWay = (isMine, league) => {
    if (this.ranktype !== SCORE_RANK_CROSS_LEAGUE) return;
    if (!isMine) void openPanel(this, 'league/leagueaffairspanel', true, league);
    else if (isGrown(COMMCONF_LEAGUE_OPEN_LV)) tryOpenLeagueScene(this);
  };

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { target } = event;
    if (target.name === 'btnClose') return backScene();
    const tab = this.toggles.findIndex(({ node }) => node === target);
    if (tab === this.tab && this.isReady) return;
    if (tab === 1 && !isGrown(COMMCONF_CROSS_RANK_OPEN_LVL)) this.toggles[this.tab].checked = true;
    else if (tab >= 0) this.loadTab(tab);
    const banner = [target, target.parent].map((node) => node?.getComponent(newrankinglistitem)).find(Boolean);
    if (!banner) return;
    if (target.name === 'givelikenode') banner.reqGiveLike();
    else this.choose(banner.getType());
  }
}
