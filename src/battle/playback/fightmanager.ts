import { Component, stage } from '../../engine';
import type { TPKReport } from '../../proto';
import { fightround } from './fightround';
import type { fightscene } from './fightscene';
import { State, type StateValue } from './state';

/** Plays a battle report: one round after the other, each step on the frame clock at the battle's speed. */
export class fightmanager extends Component {
  fightStatus: StateValue = State.Idle;
  currentStep = 0;
  pkReport: TPKReport | null = null;
  speed = 1;
  /** Between start and stop the steps are taken twice a frame, so that hand-overs cost less. */
  private eager = false;

  private get scene(): fightscene {
    return this.getComponent<fightscene>('fightscene')!;
  }
  private get round(): fightround {
    return this.getComponent(fightround)!;
  }

  initManager(report: TPKReport | null): void {
    this.eager = true;
    this.fightStatus = State.Idle;
    this.currentStep = 0;
    this.pkReport = report;
    this.round.initRound();
    this.setSchedulerSpeed(this.scene.getPlaySpeed());
  }
  /** Ready to play the same report again. */
  reset(): void {
    this.initManager(this.pkReport);
  }
  setSchedulerSpeed(speed: number): void {
    this.speed = speed;
    stage.timeScale = speed;
  }
  getFightResult(): number {
    return this.pkReport?.shpkret ?? 0;
  }

  fightbegin(): void {
    this.fightStatus = State.Begin;
  }
  fightStop(): void {
    this.fightStatus = State.Idle;
    this.eager = false;
    this.setSchedulerSpeed(1);
  }

  override update(): void {
    this.fightLogic();
    if (this.eager) this.fightLogic();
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
    this.round.setLastTimeRoundData(rounds[Math.max(0, this.currentStep - 1)] ?? null);
    return next !== undefined;
  }
}
