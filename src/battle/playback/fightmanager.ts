/*
 * Walks a battle report round by round as a small state machine. fightLogic reads fightStatus and
 * opens the first round, hands on to fightround, or asks the scene for the result. When a duel is
 * done, fightround calls nextRound, which moves currentStep on and loads the next round or ends
 * the fight.
 */
import type { TPKReport } from '../../proto';
import { fightround } from './fightround';
import type { fightscene } from './fightscene';
import { reportplayer } from './reportplayer';
import { State } from './state';

/** Plays a battle report round by round. */
export class fightmanager extends reportplayer {
  currentStep = 0;

  protected get scene(): fightscene {
    return this.getComponent<fightscene>('fightscene')!;
  }
  private get round(): fightround {
    return this.getComponent(fightround)!;
  }

  override initManager(report: TPKReport | null): void {
    super.initManager(report);
    this.currentStep = 0;
    this.round.initRound();
  }

  fightLogic(): void {
    if (this.fightStatus === State.Begin) this.fightPrepare();
    else if (this.fightStatus === State.Running) this.round.doRoundLogic();
    else if (this.fightStatus === State.Over) this.scene.showFightResult();
  }
  private fightPrepare(): void {
    this.fightStatus = State.Preparing;
    if (this.enterRound()) this.scene.setRound(this.currentStep + 1);
  }

  /** Answers whether the report is over. */
  nextRound(): boolean {
    this.currentStep++;
    return !this.enterRound();
  }
  private enterRound(): boolean {
    const rounds = this.pkReport?.vonerounddata ?? [];
    const next = rounds[this.currentStep];
    this.fightStatus = next ? State.Running : State.Over;
    if (next) {
      this.round.setRoundData(next);
      this.round.roundBegin();
    }
    // By now currentStep has moved on, so this is the round just played, whose scores fightround
    // shows. After three rounds, step 3 finds no next and passes rounds[2]; at step 0 it is the
    // first round itself.
    this.round.setLastTimeRoundData(rounds[Math.max(0, this.currentStep - 1)] ?? null);
    return next !== undefined;
  }
}
