/*
 * Steps through a turn as a small state machine: doTurnLogic acts on turnStatus and does nothing
 * while it is Idle or Preparing. Begin picks the first attack record, Running passes each step on
 * to fightattack, and nextAttack moves to the following record. Once none is left the status is
 * Over, and the next step hands over to fightround. The turn data must be set before that first
 * step.
 */
import { Component } from '../../engine';
import type { TPkSingleData } from '../../proto';
import { fightattack } from './fightattack';
import type { fightround } from './fightround';
import type { fightscene } from './fightscene';
import { State, type StateValue } from './state';

/** Plays a turn: its attack records, each to its end before the next. */
export class fightturn extends Component {
  turnStatus: StateValue = State.Idle;
  currentStepInTurn = 0;
  turnData: TPkSingleData | null = null;

  private get attack(): fightattack {
    return this.getComponent(fightattack)!;
  }

  initTurn(): void {
    this.turnStatus = State.Idle;
    this.currentStepInTurn = 0;
    this.attack.initAttack();
  }
  setTurnData(turn: TPkSingleData | null): void {
    this.turnData = turn;
  }
  turnBegin(): void {
    this.turnStatus = State.Begin;
  }

  doTurnLogic(): void {
    if (this.turnStatus === State.Begin) this.turnPrepareStart();
    else if (this.turnStatus === State.Running) this.attack.doAttackLogic();
    else if (this.turnStatus === State.Over) this.turnOver();
  }
  turnPrepareStart(): void {
    this.turnStatus = State.Preparing;
    this.prepareOver();
  }
  prepareOver(): void {
    // With two records, indexes 0 and 1 are played and index 2 finds nothing, which ends the turn.
    // A null turn ends the same way at once.
    const next = this.turnData?.vattack[this.currentStepInTurn];
    this.turnStatus = next ? State.Running : State.Over;
    if (!next) {
      this.currentStepInTurn = 0;
      return;
    }
    this.attack.setAttackData(next);
    this.attack.attackBegin();
  }
  nextAttack(): void {
    this.currentStepInTurn++;
    this.prepareOver();
  }
  turnOver(): void {
    if (this.attack.attackData) this.getComponent<fightscene>('fightscene')!.updateSameBuffItems(this.attack.getIsMe(0));
    this.getComponent<fightround>('fightround')!.nextTurn();
  }
}
