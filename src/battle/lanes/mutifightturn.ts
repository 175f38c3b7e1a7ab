/*
 * Hands the records of one turn to the attack, one at a time. The lane loads a turn and begins it;
 * ticks then pass through to the attack, which asks for the next record when one has ended. After
 * the last record the turn is over, and one tick later the lane is asked to go on.
 */
import type { TPkSingleData } from '../../proto';
import { State, type StateValue } from '../playback/state';
import { mutifightattack } from './mutifightattack';
import type { mutifightround } from './mutifightround';
import type { mutifightscene } from './mutifightscene';

/** Plays a turn of a lane, record after record. */
export class mutifightturn {
  turnStatus: StateValue = State.Idle;
  turnData: TPkSingleData | null = null;
  iniPos = 0;
  pasPos = 0;
  currentStepInTurn = 0;
  readonly fightAttack: mutifightattack;

  constructor(
    scene: mutifightscene,
    private readonly lane: mutifightround,
  ) {
    this.fightAttack = new mutifightattack(scene, this);
  }
  setTurnData(turn: TPkSingleData, iniPos: number, pasPos: number): void {
    // The positions still count from 1 here; setAttackData converts them.
    Object.assign(this, { turnData: turn, iniPos, pasPos });
  }
  turnBegin(): void {
    this.turnStatus = State.Begin;
  }
  doTurnLogic(): void {
    if (this.turnStatus === State.Begin) this.hand();
    else if (this.turnStatus === State.Running) this.fightAttack.doAttackLogic();
    else if (this.turnStatus === State.Over) this.lane.nextTurn();
  }
  nextAttack(): void {
    this.currentStepInTurn++;
    this.hand();
  }
  private hand(): void {
    const next = this.turnData?.vattack[this.currentStepInTurn];
    this.turnStatus = next ? State.Running : State.Over;
    if (!next) {
      // The object is reused and setTurnData leaves the step alone, so without this the next turn
      // would start behind its first records.
      this.currentStepInTurn = 0;
      return;
    }
    this.fightAttack.setAttackData(next, this.iniPos, this.pasPos);
    this.fightAttack.attackBegin();
  }
}
