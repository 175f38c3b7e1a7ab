/*
 * Draws the league war from two stored records, one for each league, and picks the view by stage:
 * a notice outside the war, the map of houses during it. `loadInfo` is the full redraw; it reads
 * the records, writes the schedule, sizes the map and hands the stage to `managerStage`.
 * `refreshstage` runs on a timer and redraws only when the stage has changed. `update` writes the
 * countdown and tells `news` whether the records are out of date, which leads to `reqInfo` and
 * from its answer back to `loadInfo`. The times `since` and `told` decide what counts as out of
 * date.
 */
import { generalFoes } from '../../battle/lineup/foeline';
import { getCommConf, getTips } from '../../data/configdata';
import { FightType, LEAGUEWAR_STAGE_TYPE } from '../../data/constants';
import {
  getIdentityInLeague,
  getLeagueSelfDataDB,
  getLeagueWarNowWhereStage,
  getLeagueWarStageTime,
  getServerTime,
} from '../../data/datamanager';
import { Reminder } from '../../data/reminder';
import { getCountDownTime, secondToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import { ask, whenOvertaken } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import {
  COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT,
  ParamWrapper_SORP as cmd,
  LEAGUE_NORMAL_PLAYER,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER,
  type TLeagueBattleInfo,
  type TLeagueBattleServerCF,
  type TPositionInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createRedPoint } from '../../shell/factories';
import { showFight } from '../../shell/fights';
import { backScene } from '../../shell/navigation';
import { getChineseNumber } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { chatsysitem } from '../../social/chatsysitem';
import { checkLeagueWarAwardRedPoint } from '../league.dots';
import type { leaguewarattackpanel } from './leaguewarattackpanel';
import type { leaguewarchallengepanel } from './leaguewarchallengepanel';
import type { leaguewarsignuppanel } from './leaguewarsignuppanel';
import { enemyWar, isSignedUp, ownTries, ownWar, warSchedule } from './war';
import type { warmap } from './warmap';

const { TYPE_SIGNUP, TYPE_MATCHING, TYPE_PREPARE, TYPE_FIGHT, TYPE_END, TYPE_ERROR, TYPE_CLOSE, TYPE_NOSIGNUP } =
  LEAGUEWAR_STAGE_TYPE;
/**
 * Also the list of stages that count as war: `isWar` tests these keys, so a stage added here gets
 * the houses and the countdown instead of a notice.
 */
const titles: Readonly<Record<number, string>> = {
  [TYPE_PREPARE]: 'preparestage',
  [TYPE_FIGHT]: 'fightstage',
  [TYPE_END]: 'endstage',
};
const isWar = (stage: number): boolean => stage in titles;

const CHECK = 10;
const CHAT_TAB = 3;
const HELP = 23;
const RANKED = 100;
/** `getChineseNumber` gives the word for Sunday for this number. */
const SUNDAY = 100;
/** The days that the notice names when the war isn't open on exactly two days. */
const USUAL_DAYS = [3, 6] as const;
const NAMED_DAYS = 2;

/** The league war: before it a notice that tells how things stand, and by night the houses with the lanterns to steal. */
export class leaguewarscene extends scenebase {
  override readonly isOfLeague = true;
  override readonly mood = 'contest';
  notices!: Readonly<Record<'search' | 'error' | 'success' | 'signup' | 'normal' | 'close', Node>>;
  enrollbodynode!: Node;
  normalplayertip!: Label;
  enrollsuccesstip!: Label;
  /** Until when officers sign up, and what happens afterwards. */
  enrollendstip!: Label;
  uinode!: Node;
  map!: warmap;
  /** The lanterns before the war. */
  waiting!: Node;
  enemyredframe!: Node;
  titlelab!: Label;
  timelabel!: Label;
  enemyleaguename!: Label;
  enemystarnumlab!: Label;
  myleaguename!: Label;
  mystarnumlab!: Label;
  bufflbl!: Label;
  challengenode!: Node;
  challengelab!: Label;
  switchformationlab!: Label;
  leftrankitem!: readonly Label[];
  datanode!: Node;
  nodatatiplab!: Node;
  box2!: Node;
  chatnode!: Node;
  chat!: chatsysitem;

  leagueBattleInfo: TLeagueBattleInfo | null = null;
  pkLeagueBattleInfo: TLeagueBattleInfo | null = null;
  stageType = 0;
  bEnemyPos = true;
  curChallengeIndex = 0;
  curChallengeStar = 0;
  leagueBoxRedPoint: Node | null = null;
  /**
   * Stays set until `loadInfo` has both records and the schedule, so a return from a fight scrolls
   * the map back just once.
   */
  private wasFighting = false;
  /**
   * When the running stage ends, on the server's clock; 0 keeps `update` from writing a countdown.
   */
  private endCdTime = 0;
  private iLastFreeRefreshTime = 0;
  /** When this stage was first seen, and when the server last told how things stand. */
  private since = 0;
  private told = 0;
  private readonly news = new Reminder(() => this.reqInfo());

  override onLoad(): void {
    super.onLoad();
    this.chat.onlyChatIcon();
    this.chat.setCallBack(this, () => {
      commpanelmanager.showCommonChatSysPanel(this, CHAT_TAB);
      this.isShowChatNode(false);
    });
    this.leagueBoxRedPoint = createRedPoint(this.box2, 33, 24);
    if (this.leagueBoxRedPoint) this.leagueBoxRedPoint.active = false;
  }
  override start(): void {
    super.start();
    const { enable, fromscene } = shell.SceneData;
    this.wasFighting = enable && fromscene === 'FightScene';
    this.resetNodeActive();
    // `told` is still 0 here, so this makes `isOld` true until the server has answered once.
    this.since = getServerTime();
    this.schedule(this.refreshstage, CHECK);
  }
  private reqInfo(): void {
    const stleaguedata = getLeagueSelfDataDB()?.stleaguedata;
    const heard = () => {
      if (!this.isValid) return;
      // Has to be worked out before `told` is overwritten. With `since` 1000 and `told` 990 this
      // answer is the first of the stage and is drawn even if the records are still incomplete; a
      // later one is drawn only once `isOld` is false.
      const isFirst = this.told < this.since;
      this.told = getServerTime();
      this.readRecords();
      // What is still awaited moves nothing on the screen.
      if (isFirst || !this.isOld) this.loadInfo();
    };
    ask(cmd.CMD_LEAGUE_BATTLE_INFO, { stleaguedata }, heard, { waiting: false });
  }
  isShowChatNode(shown: boolean): void {
    this.chatnode.active = shown;
  }

  // ---- what is shown when

  /** Draws everything anew from the stored records. */
  loadInfo(): void {
    this.showBoxPoint();
    // A full redraw returns to the enemy's houses. This comes before `managerStage`, because
    // `buildList` reads `bEnemyPos`.
    this.showSide(true);
    this.readRecords();
    const schedule = warSchedule();
    // Without both records and the schedule the scene counts as closed. `showWar` takes both
    // records as present, so this check and the one in `refreshstage` have to stay in front of it.
    if (!this.leagueBattleInfo || !this.pkLeagueBattleInfo || !schedule) return this.managerStage(TYPE_CLOSE);
    this.writeSchedule(schedule);
    this.map.setGroup(this.leagueBattleInfo.vpositioninfo.length);
    // Comes after `setGroup`, since the map needs its width before it can be scrolled to the
    // remembered offset.
    if (this.wasFighting) this.map.turnBack();
    this.wasFighting = false;
    this.managerStage(getLeagueWarNowWhereStage());
  }
  private readRecords(): void {
    this.leagueBattleInfo = ownWar();
    this.pkLeagueBattleInfo = enemyWar();
  }
  /** The clock may have brought another stage. */
  private readonly refreshstage = (): void => {
    this.readRecords();
    const isKnown = this.leagueBattleInfo && this.pkLeagueBattleInfo;
    const now = isKnown ? getLeagueWarNowWhereStage() : TYPE_CLOSE;
    if (now !== this.stageType) this.managerStage(now);
  };

  /**
   * Back to a neutral state: no notice, no houses, the waiting lanterns shown. `managerStage` then
   * switches on the view that fits.
   */
  private resetNodeActive(): void {
    for (const node of [...Object.values(this.notices), this.enrollbodynode, this.uinode, this.map.posnode]) node.active = false;
    this.enemyredframe.active = false;
    this.waiting.active = true;
  }
  private managerStage(now: number): void {
    // `since` moves only when the stage changes; moving it on each redraw would declare records
    // old that already belong to this stage.
    if (now !== this.stageType) this.since = getServerTime();
    this.stageType = now;
    this.resetNodeActive();
    if (isWar(now) && this.leagueBattleInfo!.vpositioninfo.length) return this.showWar(now);
    this.enrollbodynode.active = true;
    // `bcancel` must be exactly false: a missing record gives undefined and counts as not signed
    // up.
    const isSigned = this.leagueBattleInfo?.bcancel === false;
    const notice = {
      [TYPE_NOSIGNUP]: this.notices.normal,
      [TYPE_SIGNUP]: isSigned ? this.notices.success : this.notices.signup,
      [TYPE_MATCHING]: this.notices.search,
      [TYPE_ERROR]: this.notices.error,
      [TYPE_CLOSE]: this.notices.close,
      // A war without known opponents still counts as the drawing of them.
    }[isWar(now) ? TYPE_MATCHING : now];
    if (notice) notice.active = true;
  }

  private writeSchedule(schedule: TLeagueBattleServerCF): void {
    const { mopenday, iregisterendtime, ipkbegintime, ipkendtime, imatchbegintime, imatchendtime } = schedule;
    // The keys are weekdays, with 0 for Sunday. One open day or none picks the texts without day
    // names; keys 0 and 3 give the numbers 100 and 3; with three open days or more the notice
    // names 3 and 6.
    const open = Object.keys(mopenday).map(Number);
    const isDaily = open.length <= 1;
    const days = open.length === NAMED_DAYS ? open.map((day) => day || SUNDAY) : USUAL_DAYS;
    const names = isDaily ? [] : days.map(getChineseNumber);
    const times = (...offsets: number[]) => offsets.map((offset) => secondToString(offset, true, !isDaily));
    const daily = isDaily ? '2' : '';
    this.enrollendstip.text = getTips('leagueenrollends', ...times(iregisterendtime));
    this.normalplayertip.text = getTips(`leaguewarnormalplayertip${daily}`, ...names, ...times(ipkbegintime, ipkendtime));
    this.enrollsuccesstip.text = getTips(`leaguewarenrollsuccesstip${daily}`, ...names, ...times(imatchbegintime, imatchendtime));
  }

  private showWar(now: number): void {
    const [own, enemy] = [this.leagueBattleInfo!, this.pkLeagueBattleInfo!];
    this.titlelab.text = getTips(titles[now]);
    this.endCdTime = getLeagueWarStageTime(now) ?? 0;
    // Lets the next `update` write the new countdown even if the server time hasn't moved on since
    // the last one.
    this.iLastFreeRefreshTime = 0;
    // Each league's record holds the name and the stars of its opponent.
    this.enemyleaguename.text = own.stpkleaguenick;
    this.enemystarnumlab.text = String(own.ipkleagueallstarnums);
    this.myleaguename.text = enemy.stpkleaguenick;
    this.mystarnumlab.text = String(enemy.ipkleagueallstarnums);
    this.bufflbl.text = `${own.ibuffnums}/${getCommConf(COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT)}`;
    this.challengenode.active = isSignedUp();
    this.challengelab.text = `${getTips('challengestimes')} ${ownTries()}`;
    this.showRanks();
    this.uinode.active = this.map.posnode.active = true;
    this.waiting.active = false;
    this.buildList();
  }
  /** Records are of an earlier stage: they know houses of last night, none of this one, or no boxes after the end. */
  private get isOld(): boolean {
    const { leagueBattleInfo: own, stageType } = this;
    // `told` is 0 until the first answer. Equal times count as new: with `since` 1000, a `told` of
    // 1000 passes and 999 doesn't.
    if (this.told < this.since) return true;
    if (!own) return false;
    if (stageType === TYPE_SIGNUP) return own.vpositioninfo.length > 0;
    return isWar(stageType) && (!own.vpositioninfo.length || (stageType === TYPE_END && !own.vvictorybox.length));
  }

  private showRanks(): void {
    // The answer may arrive after the scene is gone, hence the check of `isValid`. Rows without a
    // player are hidden whole through their parent node: with two players, the third label and
    // those after it disappear.
    reqGetScoreRank(0, 1, RANKED, SCORE_RANK_LEAGUE_BATTLE_RECORD_INNER, ({ vplayers: players }) => {
      if (!this.isValid) return;
      this.datanode.active = players.length > 0;
      this.nodatatiplab.active = !players.length;
      for (const [i, namelab] of this.leftrankitem.entries()) {
        namelab.node.parent!.active = i < players.length;
        namelab.text = players[i]?.snick ?? '';
      }
    });
  }

  showBoxPoint(): void {
    if (this.leagueBoxRedPoint) this.leagueBoxRedPoint.active = checkLeagueWarAwardRedPoint();
  }
  private showSide(isEnemy: boolean): void {
    this.bEnemyPos = isEnemy;
    // The button names the side that a tap leads to, not the one on view.
    this.switchformationlab.text = getTips(isEnemy ? 'ourposition' : 'enemyposition');
  }
  private buildList(): void {
    this.enemyredframe.active = this.bEnemyPos;
    const record = this.bEnemyPos ? this.pkLeagueBattleInfo : this.leagueBattleInfo;
    // An empty list hides the houses that the map has already made; it keeps them for the next
    // call.
    this.map.show(this, record?.vpositioninfo ?? [], this.bEnemyPos);
  }

  // ---- time

  override update(): void {
    // Hands over `since` for as long as the records are out of date, and null once they fit the
    // stage.
    this.news.look(this.isOld ? this.since : null);
    const now = getServerTime();
    // Writes at most once for each value of the server time. The end time itself still passes, so
    // that `isend` can trigger the redraw; after it nothing more is written.
    if (now === this.iLastFreeRefreshTime || !this.endCdTime || this.endCdTime < now) return;
    this.iLastFreeRefreshTime = now;
    const { isend, countdown } = getCountDownTime(this.endCdTime);
    this.timelabel.text = countdown;
    // The stage has run out: `loadInfo` works out the next one at once instead of leaving it to
    // the timer of `refreshstage`.
    if (isend) this.loadInfo();
  }

  // ---- an attack

  /** Asks who attacks a house, counted from 0, for so many stars. */
  showPveLinePanel(index: number, star: number): void {
    // Kept in fields because `reqFight` runs later, from the callback of the line-up. The index
    // counts from 0, whereas `showChallengePanel` gets a place counted from 1: place 5 is index 4.
    this.curChallengeIndex = index;
    this.curChallengeStar = star;
    const guards = this.pkLeagueBattleInfo?.vpositioninfo[index]?.vpaspkprofilewrapper ?? [];
    const foe = generalFoes(guards.flatMap(({ stgeneraldb }) => stgeneraldb ?? []));
    void commpanelmanager.lineUpAgainst(foe, this, LINEUP_GENERAL_TEAM_LEAGUE_BATTLE, (skip) => this.reqFight(skip));
  }
  onPanelRemoveEvent(name: string): void {
    if (name === 'pveresult') this.loadInfo();
  }
  private reqFight(skip: boolean): void {
    const request = { ipositionidx: this.curChallengeIndex, ipkstar: this.curChallengeStar };
    const fight = { fromscene: 'LeagueWarScene', data: { fighttype: FightType.PveLeagueInstance } };
    // With `skip` false the second argument is simply false; otherwise it carries the result, read
    // from the store only when the answer is here.
    const show = () => this.isValid && showFight(fight, skip && { on: this, result: getUserDb('pkRet') });
    const redraw = whenOvertaken(() => this.isValid && this.loadInfo());
    ask(cmd.CMD_LEAGUE_BATTLE_PK, request, show, { ...redraw, waiting: false });
  }

  // ---- panels

  showSignUpPanel(isViewOnly = false): void {
    void openPanel<leaguewarsignuppanel>(this, 'league/leaguewarsignuppanel', isViewOnly);
  }
  showBattlelogPanel(isEnemy: boolean, isDefence: boolean): void {
    void openPanel<leaguewarattackpanel>(this, 'league/leaguewarattackpanel', isEnemy, isDefence);
  }
  showChallengePanel(place: number, position: TPositionInfo): void {
    const { bEnemyPos, stageType } = this;
    void openPanel<leaguewarchallengepanel>(this, 'league/leaguewarchallengepanel', place, position, bEnemyPos, stageType);
  }

  private get isOfficer(): boolean {
    return getIdentityInLeague() !== LEAGUE_NORMAL_PLAYER;
  }
  protected override readonly taps: Taps = {
    backbtn: () => backScene(),
    detailsbtn: () => openPanel(this, 'league/leaguewarrankpanel'),
    box2: () => openPanel(this, 'league/leaguewarboxpanel'),
    achievementaward: () => openPanel(this, 'league/leaguewarawardpanel'),
    // Ordinary members get a toast here, while `enrollsuccessbtn` still opens the list for them to
    // look at.
    enrolltipbtn: () => (this.isOfficer ? this.showSignUpPanel() : showToast(getTips('leagueenrolltip'))),
    enrollsuccessbtn: () => this.showSignUpPanel(!this.isOfficer),
    battlelog: () => this.showBattlelogPanel(false, false),
    switchformation: () => {
      // In this order, as `buildList` draws the side that `showSide` has just set.
      this.showSide(!this.bEnemyPos);
      this.buildList();
    },
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
}
