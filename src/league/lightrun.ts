/** Frames a second by which the light's steps are counted, whatever the screen shows. */
const FRAMES = 60;
const START = 5;
const STEADY = 10;
const SLOWEST = 30;

/** A light that runs around some places: it gathers speed, makes a full turn, and slows down to where it is meant to stay. */
export class LightRun {
  isRunning = false;
  private interval = START;
  private phase: 'faster' | 'steady' | 'slower' = 'faster';
  private frames = 0;
  private from = 0;
  private target = 0;
  private turned = false;

  /** `place`: where the light stands. */
  constructor(
    private readonly places: number,
    public place = 0,
  ) {}

  begin(target: number): void {
    Object.assign(this, {
      isRunning: true,
      interval: START,
      phase: 'faster',
      frames: 0,
      turned: false,
      from: this.place,
      target,
    });
  }

  /** True in the moment in which the light has arrived. */
  advance(seconds: number): boolean {
    this.frames += seconds * FRAMES;
    while (this.isRunning && this.frames >= this.interval / 2) {
      this.frames -= this.interval / 2;
      this.step();
    }
    return !this.isRunning;
  }

  private step(): void {
    if (this.phase === 'faster') {
      this.interval = this.interval >= 4 ? this.interval - 3 : STEADY;
      if (this.interval === STEADY) this.phase = 'steady';
    } else if (this.phase === 'slower') this.interval = Math.min(SLOWEST, this.interval + 0.9);
    this.place = (this.place + 1) % this.places;
    this.turned ||= this.place === this.from;
    if (!this.turned) return;
    const slowly = Math.min(15, this.places - 1);
    if (this.phase === 'steady' && this.place === (((this.target - slowly) % this.places) + this.places) % this.places)
      this.phase = 'slower';
    else if (this.phase === 'slower' && this.place === this.target) this.isRunning = false;
  }
}
