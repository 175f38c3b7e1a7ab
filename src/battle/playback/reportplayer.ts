import { Component, stage } from '../../engine';
import type { TPKReport } from '../../proto';
import { State, type StateValue } from './state';

/** Walks through a battle report, a step at a time, at the battle's speed; each kind of stage has steps of its own. */
export abstract class reportplayer extends Component {
  fightStatus: StateValue = State.Idle;
  pkReport: TPKReport | null = null;
  speed = 1;
  /** Between start and stop the steps are taken twice a frame, so that hand-overs cost less. */
  private eager = false;

  protected abstract readonly scene: { getPlaySpeed(): number };
  /** One step. */
  abstract fightLogic(): void;

  initManager(report: TPKReport | null): void {
    this.eager = true;
    this.fightStatus = State.Idle;
    this.pkReport = report;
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
}
