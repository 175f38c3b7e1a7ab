/*
 * Runs through the duels of one lane turn by turn and decides when it has to wait. After opening,
 * it plays turns until one with a leading record comes up, and pauses before it. When the manager
 * resumes it, it plays on until the slice is used up and another leading turn is next. The turn
 * object calls nextTurn whenever it has finished, so the lane advances only through that call.
 */
import { AO_BEAUTY, AO_PLOT, type TOneRoundData, type TPkSingleData } from '../../proto';
import { isRealAttack } from './mutifightattack';
import type { mutifightmanager } from './mutifightmanager';
import type { mutifightscene } from './mutifightscene';
import { mutifightturn } from './mutifightturn';

const Status = { Idle: -1, Begin: 0, Preparing: 1, Running: 2, Over: 3, Paused: 4 } as const;
/** Real attacks in a row before another lane has its turn. */
const SLICE = 2;

/** The record for which a lane waits until all eyes are on it. */
const leading = (turn: TPkSingleData | undefined) =>
  turn?.vattack.find((record) => isRealAttack(record) || record.shinitype === AO_PLOT || record.shinitype === AO_BEAUTY);

/** A lane: the duels of one place, played in slices between those of the others. */
export class mutifightround {
  roundStatus: number = Status.Idle;
  fightturnnum = 0;
  currentStepInRound = -1;
  /**
   * While true, the lane pauses before the next turn that has a leading record; other turns are
   * still played.
   */
  findRealAttackStop = true;
  fightcnt = 0;
  totalattackcnt: number;
  playedattackcnt = 0;
  readonly fightTurn: mutifightturn;

  constructor(
    scene: mutifightscene,
    private readonly manager: mutifightmanager,
    readonly idx: number,
    readonly roundData: readonly TOneRoundData[],
  ) {
    // One turn object serves the whole lane and is loaded anew for each turn.
    this.fightTurn = new mutifightturn(scene, this);
    const records = roundData.flatMap(({ vpksingle }) => vpksingle.flatMap(({ vattack }) => vattack));
    this.totalattackcnt = records.filter(isRealAttack).length;
  }
  getLeftAttackCnt(): number {
    return this.totalattackcnt - this.playedattackcnt;
  }
  isLastTurn(): boolean {
    return this.fightturnnum === this.roundData.length - 1;
  }
  getCurrentRoundData(): TOneRoundData | undefined {
    return this.roundData[this.fightturnnum];
  }
  isRounding(): boolean {
    return this.roundStatus === Status.Running;
  }
  isRoundPause(): boolean {
    return this.roundStatus === Status.Paused;
  }
  isRoundOver(): boolean {
    return this.roundStatus === Status.Over;
  }

  roundBegin(): void {
    this.roundStatus = Status.Begin;
  }
  roundResume(): void {
    // Must be cleared before nextTurn, or the lane would pause again before the very turn it was
    // waiting for.
    this.findRealAttackStop = false;
    this.fightcnt = 0;
    this.nextTurn();
  }
  doRoundLogic(): void {
    if (this.roundStatus === Status.Begin) this.open();
    else if (this.roundStatus === Status.Running) this.fightTurn.doTurnLogic();
    else if (this.roundStatus === Status.Over) this.manager.notifyRoundOver(this.idx, true);
  }
  /** What comes before the first blow is played in all lanes at once. */
  private open(): void {
    this.currentStepInRound = -1;
    this.fightturnnum = 0;
    this.findRealAttackStop = true;
    this.fightcnt = 1;
    this.nextTurn();
  }

  nextTurn(): void {
    for (;;) {
      const round = this.getCurrentRoundData();
      // A lane without duels ends here, since isLastTurn can't be true for an empty list.
      if (!round) {
        this.roundStatus = Status.Over;
        return;
      }
      const turn = round.vpksingle[this.currentStepInRound + 1];
      const first = leading(turn);
      // The check comes before the step is counted, so the turn that caused the pause is the first
      // one played after resuming.
      if (first && this.findRealAttackStop) {
        this.roundStatus = Status.Paused;
        return;
      }
      this.currentStepInRound++;
      // Without a turn the duel is used up, and the loop goes on to the next one; duels that have
      // no turns at all are passed over in the same way.
      if (turn) return this.play(round, turn, first !== undefined && isRealAttack(first));
      if (this.isLastTurn()) {
        this.roundStatus = Status.Over;
        return;
      }
      this.fightturnnum++;
      this.currentStepInRound = -1;
    }
  }
  private play(round: TOneRoundData, turn: TPkSingleData, counts: boolean): void {
    this.roundStatus = Status.Running;
    this.fightTurn.setTurnData(turn, round.shinipos, round.shpaspos);
    this.fightTurn.turnBegin();
    if (!counts) return;
    this.playedattackcnt++;
    // With turns blow, buff, blow, buff, blow, the second blow sets the flag; the buff after it is
    // still played, and the lane pauses before the third blow. A turn led by a plot or beauty
    // record doesn't use up the slice.
    if (++this.fightcnt >= SLICE) this.findRealAttackStop = true;
  }
}
