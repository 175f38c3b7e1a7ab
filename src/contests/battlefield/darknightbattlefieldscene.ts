/*
 * Shows the current phase of a repeating contest with the time left, the ranking and the player's
 * own card, and leads from choosing a foe to the fight. startCycle works out the phase and its
 * countdowns, and tickCallback runs it again once `nextTurn` is reached. The ranking that the
 * server sends is kept in `ranking`, from which the card is drawn. An attack goes through
 * showPanel_PveLine, attack, reqCaveSpringPK and showFight. `pkType`, `guards` and `signsUp` must
 * be set before the line-up panel reports back, because its callbacks decide by them. Answers to
 * requests are dropped once the scene is no longer valid.
 */
import { innerguide, lessonFor } from '../../common/innerguide';
import { getCommConfInt, getTips } from '../../data/configdata';
import { BuyType, FightType } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import {
  getCaveSpringActiveCF,
  getCaveSpringActiveOf,
  getCaveSpringDB,
  getCaveSpringServerCF,
  getServerTime,
  getZoneID_Uin,
  isManned,
  setGuideValue,
} from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { registeNotificationCenter } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import { reqCaveSprintSignUp, reqGetHotData, reqGetScoreRank } from '../../net/requestprotocol';
import {
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_NO_SKIP_PK,
  CAVE_SPRING_PK_RECORD,
  CAVE_SPRING_REVENGE_PK,
  CAVE_SPRING_SKIP_PK,
  COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR,
  ParamWrapper_SORP as cmd,
  ITEMID_CAVE_SPRING_PK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  RET_INVALIDPARAM,
  SCORE_RANK_CAVE_SPRING,
  SHOP_PRICETYPE_CAVE_SPRING,
  type TGetScoreRankParamOut,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { CommSkipSceneByName } from '../../shell/gates';
import { backScene, showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import type { devicemotion } from '../../shell/widgets/devicemotion';
import type { listview } from '../../shell/widgets/listview';
import type { darknightbattlefieldrecordpanel } from '../championships/darknightbattlefieldrecordpanel';
import type { selectopponentpanel } from '../championships/selectopponentpanel';
import type { battlefieldcard } from './battlefieldcard';
import type { darknightbattlefieldalliancerankinglistpanel } from './darknightbattlefieldalliancerankinglistpanel';
import type { darknightbattlefieldawardpanel } from './darknightbattlefieldawardpanel';
import { inPlaces } from './darknightbattlefieldrankitem';
import { canGoIntoTheDark, leftOf, nextDailyAward, Phase, phaseAt } from './phases';

const SCENE = 'DarkNightBattleFieldScene';
/**
 * These paths serve openPanel and panelOf alike, so a panel is found again under the constant that
 * opened it.
 */
const OPPONENTS = 'championships/selectopponentpanel';
const RECORDS = 'championships/darknightbattlefieldrecordpanel';
const LEAGUES = 'darknightbattlefield/darknightbattlefieldalliancerankinglistpanel';
const AWARDS = 'darknightbattlefield/darknightbattlefieldawardpanel';

const PLACES = 100;
const HELP = 2;
/** Whoever has no guards yet is shown how to choose them, and then whom to fight. */
const FIRST_VISIT = 44;
const GUIDE_AFTER = 0.3;

/**
 * Keys for getTips, looked up by phase number. The numbers don't follow the order in time: Fight
 * is 2 and comes before Dispose, which is 1.
 */
const phaseTips: Readonly<Record<number, string>> = {
  [Phase.Ready]: 'preparation',
  [Phase.Fight]: 'remaintime',
  [Phase.Dispose]: 'balance',
};

/** The plain without a lamp: who has stolen the most points, what the player has, and the ways into the dark. */
export class darknightbattlefieldscene extends scenebase {
  override readonly mood = 'contest';
  /** Countdowns that the award panel shows, too. */
  readonly cdTagDisposeEnd = 'DisposeEnd';
  readonly cdTagDailyAward = 'DailyAward';
  readonly cdTagAllianceAward = 'AllianceAward';

  lblRemainTime!: Label;
  listViewRank!: listview;
  nobody!: Node;
  card!: battlefieldcard;
  tilting!: devicemotion;

  /** The player among everybody, as the server has told it last. Other rankings are asked for in between. */
  ranking: TGetScoreRankParamOut | null = null;
  /**
   * Keeps its last value when phaseAt finds no phase. No DisposeEnd countdown is added then, so
   * the label isn't written with a phase that doesn't apply.
   */
  private phase: number = Phase.Fight;
  /** When something of the cycle changes next. */
  private nextTurn = 0;
  /** How the fight that is being prepared was asked for. */
  private pkType: number = CAVE_SPRING_NO_SKIP_PK;
  /**
   * True from the guide's first step until the guards are chosen. While it is set, closing the
   * line-up with guards in place also signs the player up.
   */
  private signsUp = false;
  /** The line-up on show is that of the guards. */
  private guards = false;

  protected override readonly eachMorning = (): void => this.refreshRankList();

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.onRankingListItemClick, this.showRankingListPanel, this);
    this.tilting.setDeviceMotionOpen({ x: -50, y: -50 }, { x: 50, y: 50 });
  }
  /**
   * The card is drawn at once with whatever `ranking` holds, null at first. startCycle has to run
   * before tickCallback, which reads the countdown that it adds. The ranking is asked for here
   * only if no lesson is due and guards exist; on a first visit it follows the sign-up.
   */
  override start(): void {
    super.start();
    // Whichever way he came, the city has no need to point here any more.
    setGuideValue(WAKE_GUIDE_KEY.GUIDE_PVP_FIRST, true);
    setUserDb('leaguehotData', null);
    this.refreshPersonalInfo();
    countdownmanager.setTickCallback(() => this.tickCallback());
    this.startCycle();
    this.tickCallback();
    const lesson = lessonFor(GuideSceneType.DarkNightBattleFieldFirstGuide);
    if (lesson) this.scheduleOnce(() => this.guide.begin(lesson), GUIDE_AFTER);
    else if (this.hasGuards) this.refreshRankList();
    else this.scheduleOnce(() => this.guide.begin(FIRST_VISIT), GUIDE_AFTER);
  }
  /**
   * Drives the countdown manager, which in turn calls the tick callback set in start.
   */
  override update(): void {
    countdownmanager.update();
  }
  private get hasGuards(): boolean {
    return isManned(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND);
  }

  // ---- the cycle

  private startCycle(): void {
    const conf = getCaveSpringServerCF();
    // Without a configuration `nextTurn` stays 0, and tickCallback takes that as nothing to wait
    // for.
    if (!conf) return;
    countdownmanager.clearCountDown();
    const now = getServerTime();
    // With 100 seconds to get ready, 300 to fight, 100 to count and a first beginning at 1000, the
    // time 1650 is 150 into the cycle that began at 1500. That is Fight, and it ends at 1900.
    const current = phaseAt(conf, now);
    if (current) {
      this.phase = current.phase;
      countdownmanager.addCountDown(this.cdTagDisposeEnd, current.end);
    }
    // Lies after `now` even on the very second of the award: with the hour 5, 03:00 gives 05:00
    // today, and 05:00 gives 05:00 tomorrow.
    const daily = nextDailyAward(now, getCommConfInt(COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR));
    countdownmanager.addCountDown(this.cdTagDailyAward, daily);
    // Without a league, the contest of the player's own zone is shown.
    const activity = getCaveSpringActiveCF() ?? getCaveSpringActiveOf(getCaveSpringDB()?.igroupid);
    if (activity) countdownmanager.addCountDown(this.cdTagAllianceAward, activity.iendtime);
    // The earlier of the two wins: a phase that ends at 10000 and an award at 12000 give 10000.
    // Without a phase the award alone decides. Both lie ahead of `now`, so the next tick doesn't
    // start the cycle over again.
    this.nextTurn = Math.min(current?.end ?? daily, daily);
  }
  /** Once a second. The clock skips seconds while the page sleeps, so whatever has ended meanwhile is noticed here. */
  private tickCallback(): void {
    if (this.nextTurn && getServerTime() >= this.nextTurn) {
      // Remembered first because startCycle overwrites the phase. The ranking is asked for again
      // only when getting ready is over, not at each turn.
      const before = this.phase;
      this.startCycle();
      if (before === Phase.Ready && this.phase !== before) this.refreshRankList();
    }
    const left = leftOf(this.cdTagDisposeEnd);
    // leftOf gives an empty string for a countdown that is missing or over, and the label then
    // keeps its last text.
    if (left) this.lblRemainTime.text = `${getTips(phaseTips[this.phase])}:${left}`;
    // The award panel has its clock from here, and is skipped while there is none.
    panelOf<darknightbattlefieldawardpanel>(this, AWARDS)?.tickCallback();
  }

  // ---- the ranking and the player on it

  refreshPersonalInfo(): void {
    this.card.show(this.ranking);
  }
  refreshRankList(): void {
    const group = getCaveSpringServerCF()?.igroupid;
    // Compared with undefined, so that a group numbered 0 would still be asked for.
    if (group === undefined) return;
    reqGetScoreRank(group, 1, PLACES, SCORE_RANK_CAVE_SPRING, (ranking) => {
      if (!this.isValid) return;
      // Stored before refreshPersonalInfo, which draws the card from this field and not from the
      // answer.
      this.ranking = ranking;
      const { vplayers: players } = ranking;
      this.listViewRank.show(inPlaces(players));
      this.nobody.active = !players.length;
      this.refreshPersonalInfo();
    });
  }
  showRankingListPanel(): void {
    const group = getCaveSpringServerCF()?.igroupid;
    if (group !== undefined) void openPanel<darknightbattlefieldalliancerankinglistpanel>(this, LEAGUES, group);
  }

  // ---- the road to a fight

  showPanel_PveLine(lineUpType: number, signsUp = false): void {
    // Both flags are set before the panel opens. `done` reads `guards` only when the line-up is
    // confirmed, and onPanelRemoveEvent reads it when the panel goes, so one panel serves defence
    // and attack.
    this.signsUp = signsUp;
    this.guards = lineUpType === LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND;
    const done = () => (this.guards ? this.onGuardsSaved() : this.attack());
    void commpanelmanager.showPveLinePanel(this, lineUpType, done).then((panel) => {
      const { foe } = this.chosen;
      if (!this.guards && foe) panel?.showFoe(foe);
    });
  }
  showPanel_CommonBuy(): void {
    const onBought = () => this.isValid && this.refreshPersonalInfo();
    void commpanelmanager.showCommonBuyPanel(this, BuyType.BuyItem, ITEMID_CAVE_SPRING_PK, { onBought });
  }
  showSelectOpponentPanel(): void {
    // Decides in which panel `chosen` looks for the foe. Without it a foe from the records would
    // be taken after an earlier revenge.
    this.pkType = CAVE_SPRING_NO_SKIP_PK;
    void openPanel<selectopponentpanel>(this, OPPONENTS).then((panel) => panel?.reqCaveSpringRefresh());
  }
  private showRecords(): void {
    this.pkType = CAVE_SPRING_REVENGE_PK;
    void openPanel<darknightbattlefieldrecordpanel>(this, RECORDS).then((panel) =>
      panel?.reqCaveSpringInfo(CAVE_SPRING_PK_RECORD),
    );
  }

  /**
   * `kind` goes to the server and also decides what follows: whether showFight gets the outcome
   * directly, and which list lookAgain loads anew. Of the failures, only RET_INVALIDPARAM is
   * handled here.
   */
  reqCaveSpringPK(kind: number, zone: number, uin: string): void {
    const fight = { ipktype: kind, ipkzoneid: zone, spkuin: uin };
    ask(cmd.CMD_CAVE_SPRING_PK, fight, () => this.isValid && this.showFight(kind), {
      onFail: ({ shresultid }) => this.isValid && shresultid === RET_INVALIDPARAM && this.lookAgain(kind),
    });
  }
  /** Whom the player has chosen isn't there any more: they have met already, and the answer got lost. */
  private lookAgain(kind: number): void {
    // If the lost answer belonged to a fight that did take place, the points may have changed as
    // well as the list of foes.
    this.refreshRankList();
    if (kind === CAVE_SPRING_REVENGE_PK)
      panelOf<darknightbattlefieldrecordpanel>(this, RECORDS)?.reqCaveSpringInfo(CAVE_SPRING_ENEMY_RECORD);
    else panelOf<selectopponentpanel>(this, OPPONENTS)?.reqCaveSpringRefresh();
  }
  /**
   * Called without `this`, showFight is the imported function and not this method. It gets the
   * outcome only for a skipped fight, and false otherwise. Afterwards everything that the fight
   * may have changed is brought up to date: card, ranking, opponents if they are on show, and the
   * cache of the league list.
   */
  private showFight(kind: number): void {
    const fight = getUserDb('caveSpringPkInfo');
    setUserDb('pkReport', fight?.stpkreport);
    const outcome = { on: this, result: fight?.shpkret };
    showFight({ fromscene: SCENE, data: { fighttype: FightType.PvpDark } }, kind === CAVE_SPRING_SKIP_PK && outcome);
    this.refreshPersonalInfo();
    this.refreshRankList();
    const opponents = panelOf<selectopponentpanel>(this, OPPONENTS);
    if (opponents?.isShowing()) opponents.refreshOpponents();
    panelOf<darknightbattlefieldalliancerankinglistpanel>(this, LEAGUES)?.clearCache();
  }

  /**
   * Runs when the line-up panel goes, whereas onGuardsSaved runs when it is confirmed. After an
   * attack `guards` is false and nothing happens here.
   */
  onPanelRemoveEvent(name: string): void {
    if (name === 'pvelinepanel' && this.guards) this.onGuardsChosen();
  }
  /** Whom the player has chosen, among those offered or among his enemies, and how he fights him. */
  private get chosen() {
    const isRevenge = this.pkType === CAVE_SPRING_REVENGE_PK;
    const panel = isRevenge
      ? panelOf<darknightbattlefieldrecordpanel>(this, RECORDS)
      : panelOf<selectopponentpanel>(this, OPPONENTS);
    const foe = panel?.currentMatchInfo;
    // A match without `izoneid` counts as no foe, and a missing panel gives the kind -1. attack
    // sends nothing in either case.
    return { foe: foe && 'izoneid' in foe ? foe : null, kind: panel?.pkType ?? -1 };
  }
  private attack(): void {
    const { foe, kind } = this.chosen;
    if (foe && kind >= 0) this.reqCaveSpringPK(kind, foe.izoneid, foe.suin);
  }
  private onGuardsSaved(): void {
    // Asks for the player's own figures so that the card can show the new power. On signing up
    // this isn't needed, as the ranking is fetched and the card drawn again.
    if (!this.signsUp) reqGetHotData([getZoneID_Uin()], () => this.isValid && this.card.showPower());
  }
  private onGuardsChosen(): void {
    // Whoever closes the line-up without choosing guards leaves the scene, so the guide can't be
    // passed by without them.
    if (!this.hasGuards) return backScene();
    if (!this.signsUp) return;
    // Cleared before the request, so that closing the panel another time doesn't sign up twice.
    // The guide goes on without waiting for the answer.
    this.signsUp = false;
    reqCaveSprintSignUp(() => this.isValid && this.refreshRankList());
    this.guide.goOn();
  }

  // ---- the guide

  readonly guide = new innerguide(this, {
    [FIRST_VISIT]: [
      // The next step follows when the guards have been chosen.
      { at: 'btnDefFormation', awaits: () => this.showPanel_PveLine(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, true) },
      { at: 'btnBattle', isVain: () => !canGoIntoTheDark(), run: () => this.showSelectOpponentPanel() },
    ],
  });

  protected override readonly taps: Taps = {
    btnClose: () => backScene(true),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    btnAdd: () => this.showPanel_CommonBuy(),
    btnBattle: () => this.showSelectOpponentPanel(),
    btnExchangeMarket: () => showScene('ShopScene', { fromscene: SCENE, data: { type: SHOP_PRICETYPE_CAVE_SPRING } }),
    btnAward: () => openPanel<darknightbattlefieldawardpanel>(this, AWARDS),
    btnRecord: () => this.showRecords(),
    // Without the second argument `signsUp` becomes false: the guards are changed, and nobody is
    // signed up.
    btnDefFormation: () => this.showPanel_PveLine(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND),
    btnwartemple: () => CommSkipSceneByName(this, 'WarTempleScene', true),
  };
}
