/*
 * Works out the tournament's phase from its times and the server's clock, and lays out the square
 * to match. Once a second update compares that phase with the one entered last; a change goes
 * through enter, which sets the light and the countdown, to loadInfo, which redraws the square
 * from the fields phase, round and times. A new knockout round or an answer from the server simply
 * calls loadInfo again. Speech runs on a timer of its own, steered by talks, talkCycle and
 * talkIndex, which loadInfo and showChampion set. What many of the taps do depends on the phase
 * entered last.
 */
import type { Scenery } from '../../art/scenery';
import type { Hour } from '../../art/tournament/scenery';
import { innerguide } from '../../common/innerguide';
import { getCommConfInt, getStringValue, getTips } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { Button, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_PK_TOURNAMENT_WEDDING_RED_PAG_INTERVAL,
  ParamWrapper_SORP as cmd,
  RET_PK_TOURNAMENT_STATE_BRIDE_RANK,
  SHOP_PRICETYPE_BRIDE,
  type TPkTournamentActiveCF,
} from '../../proto';
import type { backdrop } from '../../shell/backdrop';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { strFormat } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { ownLantern } from './lanterns';
import { BRIDE, type marrystage } from './marrystage';
import { type marrytimeline, startOf } from './marrytimeline';
import {
  championOf,
  countdownOf,
  isFighting,
  isMe,
  knockoutPace,
  ownTournament,
  phaseAt,
  ROUNDS,
  roundAt,
  TournamentPhase,
  TURNS,
  tournamentTimes,
  turnBegins,
} from './phases';
import type { statusitem } from './statusitem';
import type { talkboard } from './talkboard';

/**
 * These phases are compared by size as well as by equality, as in phase >= knockout and phase <
 * melee, so their order in the enum matters to the code below.
 */
const { ahead, away, ended, gifts, melee, published, knockout, wedding, redPackets } = TournamentPhase;

/** Each phase has its light; whatever isn't named here is seen at dawn. */
const HOURS: Partial<Record<TournamentPhase, Hour>> = {
  [melee]: 'noon',
  [published]: 'noon',
  [knockout]: 'sunset',
  [wedding]: 'night',
  [redPackets]: 'night',
};

const HELP = 26;
/**
 * Steps count from one across two scenes: step 1 is taken here, 2 to 4 in the gift scene, which
 * sends the player back with step 5. The empty entries in this scene's guide hold those places, so
 * that 5 lands on doingnode.
 */
const GUIDE = { id: 52, record: 5201, wait: 0.3 };
const TALK_EVERY = 5;
const BEHIND_CHAMPION = [-325, 108] as const;
/** Rows of her lines: while others fight, and at her wedding, to the runner-up. */
const LINES = { fight: 9000, wedding: 7000 } as const;
const SEVERAL = 3;
const FIGHT_LINES = 10;
const GIFT_SCENE = 'BattleMarryGiftScene';
const CONTEST_SCENE = 'BattleMarryScene';

/** What the stage's plate says in each round of the knockout, and when the last one is over. */
const rounds = [
  ...['pktournamentprocess1', 'pktournamentprocess2', 'pktournamentprocess3', 'pktournament4', 'pktournament5'],
  'processname4',
];

interface EntryData {
  /** Straight into the melee, if there is one. */
  autogofight?: boolean;
  indeguideid?: number;
  indeguidestep?: number;
}

/** The square below the bride's tower: how far the tournament has come, and the way to everything in it. */
export class battlemarrymainscene extends scenebase {
  override readonly mood = 'contest';
  scenery!: { readonly behind: backdrop; at(hour: Hour): Scenery };
  timeline!: marrytimeline;
  stand!: marrystage;
  /** On the stage, and at the matchmaker's. */
  plates!: readonly [statusitem, statusitem];
  idlenode!: Node;
  /** Below the drum while nobody may beat it yet. */
  staytuned!: Node;
  yuelaonode!: Node;
  brideTalk!: talkboard;
  matchmakerTalk!: talkboard;
  marrynode!: Node;
  marrynamebg!: Node;
  namelab!: Label;
  lblBridePrice!: Label;
  selectWeddingbtn!: Node;
  selectweddingtimelab!: Label;
  announcebtn!: Button;
  getredpackettimelab!: Label;

  private phase: TournamentPhase = TournamentPhase.none;
  private hour: Hour | null = null;
  private round = 0;
  private endTime = 0;
  private lastSecond = 0;
  private times: Readonly<TPkTournamentActiveCF> | null = null;
  private autogofight = false;
  private talks = false;
  private talkCycle = SEVERAL;
  private talkIndex = 1;
  private runnerUp = '';
  private choosing = false;

  override onLoad(): void {
    super.onLoad();
    const { autogofight = false, indeguideid, indeguidestep } = sceneData<EntryData>() ?? {};
    this.autogofight = autogofight;
    this.times = tournamentTimes();
    this.light(this.times ? phaseAt(this.times, getServerTime()) : away);
    // During onLoad phase is still none, so the unasked start of the guide is delayed by 0.3 to
    // let update enter a phase first. If that isn't the melee, the delayed call does nothing.
    if (this.times && knockoutPace()) {
      if (indeguideid && indeguidestep && !shell.SceneData.isbackscene) this.guide.begin(indeguideid, indeguidestep);
      else if (getProfileDb()?.stsysguiderecorddb?.msysguiderecord[GUIDE.record] === undefined)
        this.scheduleOnce(() => this.phase === melee && this.guide.begin(GUIDE.id), GUIDE.wait);
    }
    this.schedule(() => this.talk(), TALK_EVERY);
  }

  // Time

  /** On Mondays another tournament begins. */
  protected override readonly eachMorning = (): void => {
    // Only the times are exchanged; the next update derives the phase from them and calls enter if
    // it differs. Without times update stops early, and the square keeps its last look.
    this.times = tournamentTimes();
  };
  override update(): void {
    const now = getServerTime();
    if (now === this.lastSecond || !this.times) return;
    this.lastSecond = now;
    const phase = phaseAt(this.times, now);
    // The order counts: enter sets phase and endTime, follow sets the round, and count reads all
    // three. When the knockout is first entered, round is still 0 and the plate falls back to
    // 'doing', until follow draws the square again in the same update.
    if (phase !== this.phase) this.enter(phase);
    if (phase === knockout) this.follow(roundAt(this.times, now));
    if (this.endTime >= now) this.count();
  }
  private light(phase: TournamentPhase): void {
    const hour = HOURS[phase] ?? 'dawn';
    if (hour === this.hour) return;
    this.hour = hour;
    this.scenery.behind.setScenery(this.scenery.at(hour));
  }
  private enter(phase: TournamentPhase): void {
    this.phase = phase;
    this.light(phase);
    this.endTime = countdownOf(this.times!, phase);
    // Until there is an answer, the square is as it was known.
    this.loadInfo();
    if (phase >= knockout) ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, () => this.loadInfo(), { waiting: false });
  }
  private follow(round: number): void {
    if (round === this.round) return;
    this.round = round;
    this.loadInfo();
  }
  private count(): void {
    const { isend, countdown } = getCountDownTime(this.endTime);
    const left = this.phase === knockout ? this.untilFights() : isend ? getTips('hasend') : countdown;
    for (const plate of this.plates) if (plate.isDoing()) plate.setCountDown(left);
    if (this.choosing) this.selectweddingtimelab.text = isend ? '00:00:00' : countdown;
    if (this.phase === redPackets) this.countToRedPacket();
  }
  /** Until a round's first fight, and then until its end; after the last one until the wedding. */
  private untilFights(): string {
    if (this.round > ROUNDS) return `${getCountDownTime(this.endTime, true).countdown}后${getTips('startmission')}`;
    const begins = getCountDownTime(turnBegins(this.times!, this.round, 1), true);
    if (!begins.isend) return `${begins.countdown}后${getTips('fightstart')}`;
    // Turns run from 1 to TURNS, so the beginning of turn TURNS + 1 stands for the end of the
    // round.
    const ends = getCountDownTime(turnBegins(this.times!, this.round, TURNS + 1));
    return ends.isend ? getTips('hasend') : ends.countdown;
  }
  private countToRedPacket(): void {
    const pause = getCommConfInt(COMMCONF_PK_TOURNAMENT_WEDDING_RED_PAG_INTERVAL) || 0;
    // The pause runs from the last packet taken; with none on record the start counts as 0. This
    // method only switches the label off, and reqWeddingRedPacket switches it on.
    const { isend, countdown } = getCountDownTime((ownTournament()?.igetredpagtime ?? 0) + pause);
    this.getredpackettimelab.text = countdown;
    if (isend) this.getredpackettimelab.node.active = false;
  }

  // What can be seen

  /** Shows the phase as it is now. */
  loadInfo(): void {
    const { phase, times } = this;
    if (!times) return;
    const fighting = isFighting(phase);
    // loadInfo can run many times in one visit, and showWedding changes these nodes, so each run
    // first puts them back to their plain state. showChampion has to come later, or its changes
    // would be lost.
    this.marrynode.active = this.marrynamebg.active = this.getredpackettimelab.node.active = false;
    this.idlenode.active = this.yuelaonode.active = true;
    [this.talks, this.talkCycle] = [fighting, SEVERAL];
    this.timeline.show(times, phase, phase === knockout && this.round > ROUNDS);

    const brideId = times.ishowbeautyid || BRIDE;
    this.stand.arrange(brideId, fighting);
    this.lblBridePrice.text = getStringValue('beautybase', brideId, 'name');
    this.staytuned.active = phase < melee && phase !== ended;
    this.setPlates();
    if (phase === wedding || phase === redPackets) this.showChampion();
    // Has to follow showChampion, which can turn talks on; asked earlier, this could silence a
    // bride who is about to speak the champion's words.
    if (!this.talks) this.brideTalk.hush();

    if (phase === redPackets) this.matchmakerTalk.say(getTips('redpackettip'), true);
    else this.matchmakerTalk.hush();
    // If the matchmaker isn't shown, his words stand beside the champion.
    if (!this.yuelaonode.active) this.matchmakerTalk.node.setPosition(...BEHIND_CHAMPION);
    // The wish for the melee is kept until that phase is entered, and dropped before the fight is
    // asked for, so later redraws don't ask again.
    if (!this.autogofight || phase !== melee) return;
    this.autogofight = false;
    this.doFightClick();
  }

  private setPlates(): void {
    const [stand, matchmaker] = this.plates;
    // waiting is set only for the three phases named here, and then labels both plates. In round 2
    // of the knockout it is undefined, so the stage shows rounds[1], 'pktournamentprocess2', and
    // is marked as under way.
    const waiting = { [away]: 'staytuned', [ended]: 'hasend', [ahead]: 'noopen' }[this.phase as number];
    const current = { [published]: 'publicitynamelist', [knockout]: rounds[this.round - 1] }[this.phase as number];
    stand.node.active = true;
    stand.setData(getTips(waiting ?? current ?? 'doing'), !waiting);
    if (this.phase === melee) matchmaker.setData(getTips('processname1'), true);
    else matchmaker.setData(getTips(waiting ?? (this.phase === gifts ? 'noopen' : 'hasend')), false);
  }

  private showChampion(): void {
    const champion = championOf();
    // Without a known champion the stage stays as loadInfo arranged it; the answer to enter's
    // request runs loadInfo and so comes here again.
    if (!champion) return;
    const { stsecondwinner, sdeclaration = '', iweddinglevel = 0 } = getUserDb('winnerDB') ?? {};
    this.stand.showCouple(champion);
    this.marrynamebg.active = true;
    // setPlates has switched this plate on, so showChampion must run after it.
    this.plates[0].node.active = false;
    this.namelab.text = getTips('zone', champion.izoneid, champion.snick);
    this.showWedding(isMe(champion), iweddinglevel);
    this.runnerUp = stsecondwinner?.snick ?? '';
    this.talks = true;
    [this.talkIndex, this.talkCycle] = [1, sdeclaration ? 1 : SEVERAL];
    if (sdeclaration) this.sayForBride(sdeclaration);
  }
  private showWedding(isMine: boolean, level: number): void {
    // Everybody may look at the weddings, but only the champion has the word.
    this.selectWeddingbtn.active = this.announcebtn.node.active = this.phase === wedding;
    this.announcebtn.interactable = isMine;
    this.marrynode.active = true;
    this.stand.celebrate(level);
    this.choosing = true;
    if (isMine && level === 0 && this.phase === wedding) this.chooseWedding();
    // The greatest wedding fills the square with lanterns, so others are hidden.
    if (level === 3) this.idlenode.active = this.yuelaonode.active = false;
  }
  /** The champion's words have changed. */
  resetCrossbattleDb(): void {
    // Has to be set first: sayForBride passes on whether the cycle is 1, and from then on nextLine
    // repeats the champion's words instead of the wedding rows.
    this.talkCycle = 1;
    this.sayForBride(getUserDb('winnerDB')?.sdeclaration ?? '');
  }

  // What is said

  private talk(): void {
    // With a cycle of 3 the index goes 1, 2, 3, becomes 4 and is set back to 1 at the next beat,
    // so the wedding rows are 7001 to 7003. With a cycle of 1 it is set back at each further beat.
    if (!this.talks) return;
    if (this.talkIndex > this.talkCycle) this.talkIndex = 1;
    this.sayForBride(this.nextLine());
    this.talkIndex++;
  }
  private nextLine(): string {
    // Math.floor gives 0 to 9 here, so a random row from 9001 to 9010 is picked, and talkIndex
    // plays no part.
    if (isFighting(this.phase)) return lineOf(LINES.fight + 1 + Math.floor(Math.random() * FIGHT_LINES));
    if (this.talkCycle === 1) return getUserDb('winnerDB')?.sdeclaration ?? '';
    return strFormat(lineOf(LINES.wedding + this.talkIndex), this.runnerUp);
  }
  private sayForBride(text: string): void {
    this.brideTalk.speaker = this.stand.mouth();
    this.brideTalk.say(text, this.talkCycle === 1);
  }

  // What can be done

  private doFightClick(): void {
    const onFail = ({ shresultid }: { shresultid: number }) => {
      if (shresultid === RET_PK_TOURNAMENT_STATE_BRIDE_RANK) this.askForGift();
    };
    // Read before the request goes out, so the contest scene learns whether the player had no
    // lantern at the moment of asking.
    const hasDrawn = !ownLantern();
    const go = () => showScene(CONTEST_SCENE, { type: 0, data: { hasDrawn } });
    ask(cmd.CMD_PK_TOURNAMENT_GET_MATCH_PLAYERS, {}, go, { waiting: false, onFail });
  }
  private askForGift(): void {
    // The phase is checked when the player agrees, not when the question appears, because update
    // may enter another phase while the question stands open.
    const go = () => this.phase >= melee && showScene(GIFT_SCENE, { data: { mustsendgift: true } });
    const question = { title: getTips('moonold'), okText: getTips('goimmediately'), noTapOutside: true };
    void commpanelmanager.showOkCancelPanel(this, getTips('givegiftfirst'), go, question);
  }
  private reqWeddingRedPacket(): void {
    ask(cmd.CMD_PK_TOURNAMENT_WEDDING_RED_PAG, {}, () => {
      void openPanel(this, 'duelmarry/redpacket', getUserDb('awardList') ?? []);
      this.getredpackettimelab.node.active = true;
      this.countToRedPacket();
    });
  }
  /**
   * onStage and taps read these fields while the object is being built, and fields are set in the
   * order they are written, so these must stay above both.
   */
  private readonly chooseWedding = () => void openPanel(this, 'duelmarry/battlemarryselectpanel');
  private readonly showShortlist = () => void openPanel(this, 'duelmarry/shortlistpanel');
  private readonly showProgress = () => void openPanel(this, 'duelmarry/biggameprocesspanel');
  private readonly goToGifts = () => showScene(GIFT_SCENE);

  /** Before and after the tournament everybody tells when it will be. */
  private tellWhen(): void {
    if (this.phase === away) showToast(getTips('staytuned'));
    else if (this.phase === ahead && this.times) showToast(startOf(this.times, 2));
  }
  private readonly onStage: Partial<Record<TournamentPhase, () => void>> = {
    [gifts]: this.goToGifts,
    [melee]: () => this.doFightClick(),
    [published]: this.showShortlist,
    [knockout]: this.showProgress,
    [redPackets]: () => this.reqWeddingRedPacket(),
  };
  protected override readonly taps: Taps = {
    closebtn: () => backScene(true),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
    btnExchangeMarket: () => showScene('ShopScene', { data: { type: SHOP_PRICETYPE_BRIDE } }),
    giftbtn: this.goToGifts,
    fightbtn: () => (this.phase === melee ? this.doFightClick() : showScene(CONTEST_SCENE, { type: 0 })),
    crossfightbtn: () => (this.phase === published ? this.showShortlist() : this.showProgress()),
    selectWeddingbtn: this.chooseWedding,
    announcebtn: () => void openPanel(this, 'duelmarry/battleannouncepanel'),
    doingnode: () => (this.onStage[this.phase] ?? (() => this.tellWhen()))(),
    idlenode: () => this.tellWhen(),
    yuelao: () => (this.phase >= melee ? this.goToGifts() : this.tellWhen()),
  };

  // The guide

  /** First to the gifts; the player comes back from there for the last step, which leads into the melee. */
  readonly guide = new innerguide(this, {
    [GUIDE.id]: [
      { at: 'giftbtn', run: () => showScene(GIFT_SCENE, { data: { indeguideid: GUIDE.id, indeguidestep: 2 } }) },
      ...[{}, {}, {}],
      { at: 'doingnode', run: () => this.doFightClick() },
    ],
  });
}

/**
 * It can stand below the class that uses it, because no line is looked up before the whole module
 * has been evaluated.
 */
const lineOf = (row: number): string => getStringValue('beautytalk', row, 'dialogue');
