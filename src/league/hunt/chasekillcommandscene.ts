/*
 * Runs the hunt in two views that share their nodes: the killers, turned through one by one, and
 * their master. refreshKillers() and refreshOverlord() pick the prey, draw it and call showView(),
 * which sets ofOverlord; fights, strength and buttons branch on that flag. A fight passes from
 * challenge() through the choice of a count to onChallengeConfirm(), then to fight() and
 * showFight(), which redraws the view. Meanwhile the tick forgets killers whose time is over, and
 * update() counts down to the next searches.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import { getCommConf, getCommConfInt, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import {
  getIdentityInLeague,
  getLeagueHotData,
  getLeagueSelfDataDB,
  getOverLordTimesDb,
  getServerTime,
  getUin,
  getZoneID,
} from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { Reminder } from '../../data/reminder';
import { DAY, getActiveSplitTime, getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node, ProgressBar } from '../../engine';
import { type AskOptions, ask } from '../../net/ask';
import { reqGetHotData, reqGetScoreRank } from '../../net/requestprotocol';
import { showErrMsg } from '../../net/resultcodes';
import {
  COMMCONF_LEAGUE_ACT_POINT_RESUME_INTERVAL,
  COMMCONF_LEAGUE_ACT_POINT_UP_LIMIT,
  COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES,
  COMMCONF_LEAGUE_OVERLORD_KILL_VAL,
  ParamWrapper_SORP as cmd,
  HOT_DATA_NICK,
  LEAGUE_FATWA_NO_SKIP_PK,
  LEAGUE_FATWA_PK_OWN,
  LEAGUE_FATWA_PK_SEARCH,
  LEAGUE_FATWA_SKIP_PK,
  LEAGUE_NORMAL_PLAYER,
  LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK,
  LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK,
  RET_INIPKTEAMEMPTY,
  RET_LEAGUE_FATWA_NO_BOSS,
  RET_PK_TOURNAMENT_NO_ENOUGH_PK,
  SCORE_RANK_LEAGUE_FATWA,
  type TFatwaBossInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { zoneIDuin } from '../../shell/gamerules';
import { backScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { partOf } from '../../shell/numbers';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { checkLeagueSearchBoss } from '../league.dots';
import type { killercalls } from './killercalls';
import type { leaguechallengetimespanel } from './leaguechallengetimespanel';
import type { leaguechasekilldamagedetailpanel } from './leaguechasekilldamagedetailpanel';
import type { leaguechasekillrankpanel } from './leaguechasekillrankpanel';
import type { leagueseekawardpanel } from './leagueseekawardpanel';
import type { overlordshare } from './overlordshare';
import { forget, killers, livingOverlord, overlordOf, shownKillers } from './prey';
import type { wantedkiller } from './wantedkiller';

const SCENE = 'ChaseKillCommandScene';
const RANKING = 'league/leaguechasekillrankpanel';
const COUNT = 'league/leaguechallengetimespanel';
const HELP = 38;
const PLACES = 100;

/**
 * killers() holds a killer under this key. His izoneid and suin are those of the player who found
 * him, so the same key also serves to ask for that player's hot data.
 */
const keyOf = ({ izoneid, suin }: { izoneid: number; suin: string }): string => zoneIDuin(izoneid, suin)!;

/** The roofs on which the league hunts the killers of the tower, one after the other, and behind them their master. */
export class chasekillcommandscene extends scenebase {
  override readonly isOfLeague = true;
  override readonly mood = 'road';
  wanted!: wantedkiller;
  calls!: killercalls;
  share!: overlordshare;
  redmoon!: Node;
  leftArrow!: Node;
  rightArrow!: Node;
  btnExclamationMark!: Node;
  btnRankList!: Node;
  btnChallenge!: Button;
  /** The strength that is left, with its sign. */
  strength!: Node;
  lblStrength!: Label;
  /** How near the master is: the way to him. */
  overlord!: Node;
  overlordlooks!: readonly [Node, Node];
  killvalue!: ProgressBar;
  lblKillValue!: Label;

  /**
   * Written by showView() alone, so a view is changed by calling one of the two refresh methods,
   * not by setting this.
   */
  private ofOverlord = false;
  /**
   * Place of the killer within shown. It may be pushed out of range, as turn() does, because
   * refreshKillers() brings it back.
   */
  private index = 0;
  private shown: readonly TFatwaBossInfo[] = [];
  /**
   * Null in the master's view and when there is no killer to show.
   */
  private killer: TFatwaBossInfo | null = null;
  /** Whom the player has challenged; none for their master. Others may be on show by the time his team stands. */
  private challenged: TFatwaBossInfo | null = null;
  /** Server time of the last look at who has got away. */
  private looked = getServerTime();
  /** Server time at which everybody may search again. */
  private dawn = 0;
  /**
   * showStrength() tells it when the next point of strength is due, or null when none is awaited.
   */
  private readonly rest = new Reminder(() => ask(cmd.CMD_HEARTBEAT, {}, undefined, { waiting: false }));

  /** There are new tries against the master. */
  protected override readonly eachMorning = (): void => this.refresh();

  // ---- life

  override onLoad(): void {
    super.onLoad();
    countdownmanager.reset();
    // update() drives this manager, which is shared by the whole module, and through it
    // eachSecond().
    countdownmanager.setTickCallback(() => this.eachSecond());
    registeNotificationCenter(userEvent.leaguememberupdate, this.refreshOverlord, this);
    registeNotificationCenter(userEvent.leagueOverlordPpen, this.refreshOverlord, this);
    this.wanted.show(null, null);
    // Whatever belongs to one of the views starts hidden; start() brings up the killers once the
    // hot data has come.
    this.calls.node.active = this.overlord.active = this.share.node.active = this.redmoon.active = false;
  }
  override start(): void {
    super.start();
    const league = getUserDb('leagueDataDB');
    if (!league) return;
    // The finder's name on the notice comes from this data, so the first draw waits for the
    // answer, by which time the scene may have been left.
    reqGetHotData(league.vplayers.map(keyOf), () => this.isValid && this.refreshKillers());
    // Without league data dawn stays 0, and update() then leaves the countdown alone.
    this.dawn = getActiveSplitTime(getServerTime()) + DAY;
  }
  override update(): void {
    countdownmanager.update();
    // While a search is still open there is nothing to count down to, and the label is not
    // touched.
    if (!this.dawn || checkLeagueSearchBoss()) return;
    const { isend, countdown } = getCountDownTime(this.dawn);
    this.calls.lblSearch.text = countdown;
    const self = getLeagueSelfDataDB();
    if (!isend || !self) return;
    // Moving on by a day keeps the next frame from finding the time over again. Without the
    // player's data the method has returned above, and dawn waits.
    this.dawn += DAY;
    // The count is put back here on the player's side, so the calls can be redrawn at once without
    // asking the server.
    self.isearchfatwadaynums = 0;
    this.calls.refresh();
  }
  private eachSecond(): void {
    const now = getServerTime();
    // Whose time was over when the scene began is still there: the server knows better.
    const gone = Object.entries(killers()).filter(([, { ibosslifetime: end }]) => this.looked < end && end <= now);
    // This must move on before anything is redrawn. With looked at 100 and now at 101, an end of
    // 101 is found gone; at the next look 101 < 101 fails, so nobody is reported twice.
    this.looked = now;
    for (const [finder] of gone) forget(finder);
    // The master's view is left alone here, because refreshKillers() would switch away from it.
    if (gone.length && !this.ofOverlord) {
      // Whoever is on show stays when others go.
      const at = this.killer ? shownKillers().indexOf(this.killer) : -1;
      // If the killer on show was third and the first one goes, he is now at index 1. If he has
      // gone himself, the index stays and refreshKillers() fits it to the shorter list.
      if (at >= 0) this.index = at;
      // This comes back to eachSecond() by way of showView(). The second pass finds those killers
      // forgotten and looked moved on, so it goes on to the labels instead of round again.
      return this.refreshKillers();
    }
    if (this.killer) this.wanted.lblLife.text = getCountDownTime(this.killer.ibosslifetime).countdown;
    this.showStrength();
    panelOf<leaguechasekillrankpanel>(this, RANKING)?.tickCallback();
  }

  // ---- both views

  private readonly refresh = (): void => (this.ofOverlord ? this.refreshOverlord() : this.refreshKillers());

  private refreshKillers(): void {
    this.shown = shownKillers();
    const last = this.shown.length - 1;
    // With nobody left, last is -1 and the outer max lifts the index to 0; shown[0] is then
    // undefined and the killer becomes null.
    this.index = Math.max(0, Math.min(this.index, last));
    this.killer = this.shown[this.index] ?? null;
    const { killer } = this;
    const finder = killer && getLeagueHotData(killer.izoneid, killer.suin)?.mhotdata[HOT_DATA_NICK];
    this.wanted.show(killer, finder ?? null);
    this.leftArrow.active = this.index > 0;
    this.rightArrow.active = this.index < last;
    // This follows the choice of the killer because showView() reads him for the label of his
    // remaining time.
    this.showView(false, killer !== null);
    this.showKillValue();
  }
  private refreshOverlord(): void {
    const overlord = livingOverlord() ?? null;
    // Cleared before showView(), which would otherwise keep the last killer's remaining time on
    // show beside the master.
    this.killer = null;
    this.wanted.show(overlord, null);
    this.leftArrow.active = this.rightArrow.active = false;
    this.showView(true, overlord !== null);
    this.share.refresh();
  }
  private showView(ofOverlord: boolean, hasPrey: boolean): void {
    // Set first, since showChallenge() and eachSecond() below depend on the view.
    this.ofOverlord = ofOverlord;
    this.calls.node.active = this.btnRankList.active = this.overlord.active = !ofOverlord;
    this.share.node.active = this.redmoon.active = ofOverlord;
    this.btnExclamationMark.active = hasPrey;
    this.wanted.lblLife.node.active = this.killer !== null && getServerTime() < this.killer.ibosslifetime;
    this.calls.refresh();
    this.showChallenge();
    this.eachSecond();
  }
  private showKillValue(): void {
    const { ileaguelevel = 1 } = getUserDb('leagueDataDB') ?? {};
    // The configuration has one value for each league level, beginning with level 1: "100|200|300"
    // at level 2 gives 200. Without league data level 1 is assumed.
    const needed = Number(getCommConf(COMMCONF_LEAGUE_OVERLORD_KILL_VAL).split('|')[ileaguelevel - 1]);
    const { part, text } = partOf(overlordOf()?.ikillval ?? 0, needed);
    // More kills than needed would push the bar past its end, so it stops at 1.
    this.killvalue.progress = Math.min(1, part);
    this.lblKillValue.text = text;
    // The comparison becomes 0 or 1: the first look while the value falls short, the second once
    // it is reached.
    for (const [i, look] of this.overlordlooks.entries()) look.active = i === Number(part >= 1);
  }

  /** Fights left: strength for killers, tries for their master. */
  private get fights(): number {
    return this.ofOverlord ? getOverLordTimesDb() : (getLeagueSelfDataDB()?.stfatwamyinfo?.iactpoint ?? 0);
  }
  /** Who has none left sees when it comes back. */
  private showStrength(): void {
    const { fights, ofOverlord } = this;
    const mine = getLeagueSelfDataDB()?.stfatwamyinfo;
    const most = getCommConf(ofOverlord ? COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES : COMMCONF_LEAGUE_ACT_POINT_UP_LIMIT);
    // Strength comes back with time, but just for killers and just below the limit. The tries
    // against the master have no such countdown here.
    const isResting = !ofOverlord && mine !== undefined && fights < Number(most);
    // The next point is due one interval after the last one was written: written at 1000 with an
    // interval of 600, it comes at 1600.
    const next = isResting ? mine.ilastwriteactpointtime + getCommConfInt(COMMCONF_LEAGUE_ACT_POINT_RESUME_INTERVAL) : null;
    this.rest.look(next);
    // With 3 of 10 left the text is "3/10" even while a point is on its way; the countdown takes
    // its place at 0.
    this.lblStrength.text = next !== null && fights <= 0 ? getCountDownTime(next).countdown : `${fights}/${most}`;
  }
  /** Another player has brought the killer down first. */
  private lose(killer: { izoneid: number; suin: string }): void {
    // The killer is forgotten even if the scene has been left, since the list of killers lies
    // outside it. Just the drawing needs the scene.
    forget(keyOf(killer));
    if (this.isValid) this.refreshKillers();
  }

  private showChallenge(): void {
    // Without a living master the button stays, with another text, because challenge() then leads
    // to callOverlord().
    const isThere = !this.ofOverlord || livingOverlord() !== undefined;
    const otherwise = getIdentityInLeague() === LEAGUE_NORMAL_PLAYER ? 'noopen' : 'summon';
    setButtonString(this.btnChallenge, getTips(isThere ? 'challenge_' : otherwise));
    this.strength.active = isThere;
  }

  // ---- fights

  private challenge(): void {
    if (this.ofOverlord && !livingOverlord()) return this.callOverlord();
    // This catches both an empty notice and a killer without life; tellWhyNot() tells them apart.
    if (!this.ofOverlord && !this.killer?.icurhp) return this.tellWhyNot();
    if (!getLeagueSelfDataDB()) return;
    // Without strength or tries the player sees the message for that result code, and no request
    // is sent.
    if (this.fights <= 0) return showErrMsg(RET_PK_TOURNAMENT_NO_ENOUGH_PK);
    this.challenged = this.killer;
    void openPanel<leaguechallengetimespanel>(this, COUNT).then((panel) => panel?.refreshMaxValue(this.ofOverlord));
  }
  /** There is nobody to fight. */
  private tellWhyNot(): void {
    // A search that is still open comes before the other two texts, even if a fallen killer is on
    // show.
    if (checkLeagueSearchBoss()) return showToast('附近没有人影，先搜一搜');
    showToast(getTips(this.killer ? 'killerhasfallen' : 'noothersassassinspleasewait'));
  }
  private callOverlord(): void {
    if (getIdentityInLeague() === LEAGUE_NORMAL_PLAYER) return showToast(getTips('overlordchallengeisnotopen'));
    void commpanelmanager.showLeagueSetMessagePanel(this, { isSummonOverload: true });
  }
  private get count(): number {
    // Read from the panel while it can be found; without it, one fight is assumed.
    return panelOf<leaguechallengetimespanel>(this, COUNT)?.currentValue ?? 1;
  }
  /** The number of fights has been chosen; several are never watched. */
  async onChallengeConfirm(): Promise<void> {
    const team = this.ofOverlord ? LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK : LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK;
    const panel = await commpanelmanager.showPveLinePanel(this, team, (skips: boolean) => this.fight(skips));
    panel?.setSkipFightStatus(true, this.count <= 1);
    const prey = this.ofOverlord ? livingOverlord() : this.challenged;
    if (prey) panel?.showFoe(monsterFoes(prey.ibossid));
  }
  private fight(skips: boolean): void {
    // Both are fixed before the request, so the answer is handled for this killer and this count
    // even if another challenge has begun since.
    const { count: ipknums, challenged: killer } = this;
    const ipktype = skips ? LEAGUE_FATWA_SKIP_PK : LEAGUE_FATWA_NO_SKIP_PK;
    const won = () => this.showFight(skips, ipknums);
    // Builds the handler for both requests. An empty team opens the line-up again; prey that is no
    // longer there runs gone, which redraws the view for the master and forgets the killer in the
    // other case.
    const onFail = (gone: () => void): AskOptions => ({
      onFail: ({ shresultid }) => {
        if (shresultid === RET_INIPKTEAMEMPTY) void this.onChallengeConfirm();
        if (shresultid === RET_LEAGUE_FATWA_NO_BOSS) gone();
      },
    });
    if (this.ofOverlord) return ask(cmd.CMD_LEAGUE_OVERLORD_PK, { ipknums, ipktype }, won, onFail(this.refresh));
    if (!killer) return this.tellWhyNot();
    const { izoneid: ifinderzoneid, suin: sfinderuin } = killer;
    // Zone and player must both match for the killer to count as the player's own find.
    const isOwn = ifinderzoneid === getZoneID() && sfinderuin === getUin();
    const ifatwapktype = isOwn ? LEAGUE_FATWA_PK_OWN : LEAGUE_FATWA_PK_SEARCH;
    const request = { ifatwapktype, ifinderzoneid, sfinderuin, ipknums, ipktype };
    ask(
      cmd.CMD_LEAGUE_FATWA_PK,
      request,
      won,
      onFail(() => this.lose(killer)),
    );
  }
  private showFight(skips: boolean, count: number): void {
    const outcome = { on: this, result: getUserDb('pkRet'), hidePlayAgain: count > 1 };
    // For a watched fight the second argument is false; for a skipped one it is the outcome, taken
    // from the result in the user data.
    showFight({ fromscene: SCENE, data: { fighttype: FightType.PveChaseKill } }, skips && outcome);
    if (this.isValid) this.refresh();
  }

  // ---- killers of one's own

  private search(): void {
    if (!this.calls.maySearch()) return;
    ask(cmd.CMD_LEAGUE_FATWA_SEARCH, {}, ({ vawardlist }) => {
      const awards = vawardlist;
      const show = (panel: leagueseekawardpanel | null) => panel?.setAwardList(awards ?? []);
      if (awards?.length) void openPanel<leagueseekawardpanel>(this, 'league/leagueseekawardpanel').then(show);
      // The killers are redrawn with or without awards, since the search may have found somebody.
      if (this.isValid) this.refreshKillers();
    });
  }
  /** The player has agreed to pluck a string. */
  startSummon(): void {
    ask(cmd.CMD_LEAGUE_FATWA_CALL_OWN, {}, () => this.isValid && this.refreshKillers());
  }

  // ---- taps

  private turn(by: number): void {
    // A step too far does no harm: at index 0, -1 is brought back to 0.
    this.index += by;
    this.refreshKillers();
  }
  private showRanking(): void {
    reqGetScoreRank(0, 1, PLACES, SCORE_RANK_LEAGUE_FATWA, (ranking) =>
      openPanel<leaguechasekillrankpanel>(this, RANKING, ranking),
    );
  }
  private showDamage(): void {
    // Chosen at the tap, not when the panel has loaded, so the damage belongs to the prey that was
    // on show then.
    const prey = this.ofOverlord ? livingOverlord() : this.killer;
    void openPanel<leaguechasekilldamagedetailpanel>(this, 'league/leaguechasekilldamagedetailpanel').then((panel) =>
      panel?.setBossInfo(prey ?? null),
    );
  }
  protected override readonly taps: Taps = {
    // From the master's view this goes back to the killers, and a second tap leaves the scene.
    btnClose: () => (this.ofOverlord ? this.refreshKillers() : backScene()),
    leftArrow: () => this.turn(-1),
    rightArrow: () => this.turn(1),
    btnExclamationMark: () => this.showDamage(),
    btnRankList: () => this.showRanking(),
    btnSearchFor: () => this.search(),
    btnSummon: () => this.calls.maySummon() && openPanel(this, 'league/leaguesummonconfirmpanel'),
    btnChallenge: () => this.challenge(),
    btnOverload: () => this.refreshOverlord(),
    btnGet: () => this.share.collect(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
}
