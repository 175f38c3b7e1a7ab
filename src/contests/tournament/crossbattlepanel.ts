import type { paibain } from '../../common/paibain';
import { getTips } from '../../data/configdata';
import { getServerTime, getUin, getZoneID, isManned } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { type ClickEvent, Component, type Label, moveTo, type Node } from '../../engine';
import { LINEUP_GENERAL_TEAM_PK_TOURNAMENT, type TPkTournamentMatchPlayerDb } from '../../proto';
import type { PanelOwner } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { MatchEntry } from './fightunititem';
import type { marryfightunit } from './marryfightunit';
import { fullName, isFought, isMine, leftOf, matchesOf, rightOf, roundTitle, turnsOf, winnerOf } from './matches';
import { knownResults, ROUNDS, roundAt, TURNS, tournamentTimes, turnBegins } from './phases';

/** How they come in: from both sides. */
const ENTRIES = [
  { x: -360, scale: 0.76 },
  { x: 360, scale: -0.76 },
] as const;
const ARRIVES = 0.8;

/** The ground of the contests, which shows what the knockout opens. */
interface KnockoutOwner extends PanelOwner {
  showMyQuizPanel(match: TPkTournamentMatchPlayerDb, round: number): void;
  showLinePanel(lineUp: number): void;
  setBottomBtnStatus(place: number): void;
  showBigGameAndQuizResultPanel(kind: number): void;
  showBigGameTotalValuePanel(): void;
  showBigGameAwardPanel(): void;
  showBattleInfoPanel(): void;
}

/** The knockout: the matches of a round, the two who meet in one of them, and its five turns. */
export class crossbattlepanel extends Component {
  /** Names the round that is running. */
  plate!: paibain;
  /** Above the list: the round on show. */
  turntitle!: Label;
  list!: listview;
  units!: readonly [marryfightunit, marryfightunit];
  records!: scrollview;
  guessbtn!: Node;
  countlab!: Label;
  private fatherscene!: KnockoutOwner;
  /** The round on show, and the one that is fought or guessed at; 6 after the last one. */
  private round = 1;
  private realround = 1;
  private selected = 0;
  private guessendtime = 0;
  /** The round on show has just been fought: the next one takes its place as soon as it is drawn. */
  private goesOn = false;

  /** Round 0 is the one that is running. */
  showPanel(scene: KnockoutOwner, round: number): void {
    this.fatherscene = scene;
    this.node.active = true;
    this.manageTime(getServerTime());
    this.round = round || this.realround;
    this.goesOn = false;
    this.showRounds();
    const matches = matchesOf(this.round);
    this.select(Math.max(0, matches.findLastIndex(isMine)), true);
  }
  /** What has been fought meanwhile; nobody walks in again for it. */
  refresh(): void {
    if (this.goesOn && matchesOf(this.realround).length) return this.showPanel(this.fatherscene, this.realround);
    this.showMatches();
    this.openGuesses();
  }
  hidePanel(): void {
    this.node.active = false;
  }
  private showRounds(): void {
    const [running, shown] = [this.realround, this.round].map((round) => roundTitle(Math.min(ROUNDS, round)));
    this.plate.setData(running, this.round, this.fatherscene);
    this.turntitle.text = shown;
  }

  private get match(): TPkTournamentMatchPlayerDb | undefined {
    return matchesOf(this.round)[this.selected];
  }
  private readonly choose = (index: number) => {
    if (index !== this.selected) this.select(index);
  };
  private select(index: number, isNew = false): void {
    this.selected = index;
    this.showMatches(isNew ? { at: index } : {});
    this.showFighters(this.match);
    this.openGuesses();
  }
  private showMatches(options: { at?: number } = {}): void {
    const entries = matchesOf(this.round).map(
      (match, i): MatchEntry => ({
        name1: fullName(leftOf(match)),
        name2: fullName(rightOf(match)),
        wintag: winnerOf(match),
        isSelect: i === this.selected,
        select: this.choose,
      }),
    );
    this.list.show(entries, options);
    this.records.show(this.match ? turnsOf(this.match, this.round) : []);
  }
  private showFighters(match: TPkTournamentMatchPlayerDb | undefined): void {
    for (const [i, unit] of this.units.entries()) {
      const player = match && (i === 0 ? leftOf(match) : rightOf(match));
      unit.node.active = player !== undefined;
      if (!player) continue;
      const { x, scale } = ENTRIES[i];
      unit.setData(false, scale, player);
      unit.node.stopAllActions();
      unit.node.x = x;
      unit.node.runAction(moveTo(ARRIVES, 0, unit.node.y, 'backOut'));
    }
  }

  // Guessing: until the first turn of the round that comes next

  private openGuesses(): void {
    const times = tournamentTimes();
    const now = getServerTime();
    this.guessendtime = times && this.realround <= ROUNDS ? turnBegins(times, this.realround, 1) : 0;
    const { match } = this;
    const isOpen = this.round >= this.realround && now < this.guessendtime && match !== undefined && isFought(match);
    this.guessbtn.active = isOpen && now < turnBegins(times!, this.round, TURNS + 1);
    this.countDown();
  }
  manageTime(now: number): void {
    const times = tournamentTimes();
    const before = this.realround;
    if (times) this.realround = roundAt(times, now);
    if (before !== this.realround) {
      this.goesOn ||= before === this.round;
      this.showRounds();
    }
    this.countDown();
  }
  private countDown(): void {
    if (!this.guessbtn.active) return;
    const { isend, countdown } = getCountDownTime(this.guessendtime);
    this.countlab.text = countdown;
    this.guessbtn.active = !isend;
  }

  /** The player fights in the round that is running, and hasn't said with whom. */
  get needsTeam(): boolean {
    return matchesOf(this.realround).some(isMine) && !isManned(LINEUP_GENERAL_TEAM_PK_TOURNAMENT);
  }
  private showLineUp(): void {
    const shortlist = knownResults()?.vplayershortlist ?? [];
    const isListed = shortlist.some(({ suin, izoneid }) => suin === getUin() && izoneid === getZoneID());
    if (isListed) return this.fatherscene.showLinePanel(LINEUP_GENERAL_TEAM_PK_TOURNAMENT);
    showToast(getTips('notinmarrybattleshortlist'));
    this.fatherscene.setBottomBtnStatus(-1);
  }
  private readonly foot: Readonly<Record<string, () => void>> = {
    linebtn: () => this.showLineUp(),
    guessresultbtn: () => this.fatherscene.showBigGameAndQuizResultPanel(1),
    matchbtn: () => this.fatherscene.showBigGameAndQuizResultPanel(2),
    rankbtn: () => this.fatherscene.showBigGameTotalValuePanel(),
    awardbtn: () => this.fatherscene.showBigGameAwardPanel(),
  };
  /** The scene hands its taps on. */
  onTap({ target: { name } }: ClickEvent): void {
    const place = Object.keys(this.foot).indexOf(name);
    if (place >= 0) this.fatherscene.setBottomBtnStatus(place);
    this.foot[name]?.();
    if (name === 'btnbattleinfo') this.fatherscene.showBattleInfoPanel();
    if (name === 'guessbtn' && this.match) this.fatherscene.showMyQuizPanel(this.match, this.realround);
  }
}
