type Pace = 'faster' | 'steady' | 'slower';

const [FIRST, FASTEST, SLOWEST] = [5, 5, 20];
/** How many places before its goal the light slows down. */
const RANGE = 15;

/** A light that runs round some places, at least once past all of them, and stops at one. Its pace is counted in frames. */
export class Roll {
  position = 0;
  private pace: Pace = 'faster';
  /** Half of it is the number of frames from place to place. */
  private speed = FIRST;
  private frames = 0;
  private rounds = 0;
  private readonly range: number;

  constructor(
    private readonly places: number,
    readonly target: number,
  ) {
    this.range = RANGE > places ? places - 1 : RANGE;
  }

  /** One frame on; tells whether the light stands still now. */
  frame(): boolean {
    if (++this.frames < this.speed / 2) return false;
    this.frames = 0;
    if (this.pace === 'faster') {
      this.speed = this.speed >= 4 ? this.speed - 3 : FASTEST;
      if (this.speed === FASTEST) this.pace = 'steady';
    } else if (this.pace === 'slower') this.speed = this.speed <= SLOWEST ? this.speed + 0.9 : SLOWEST;
    this.position = (this.position + 1) % this.places;
    if (this.position === 0) this.rounds++;
    if (!this.rounds) return false;
    const brake = this.target - this.range;
    if (this.pace === 'steady' && (this.position === brake || this.position === brake + this.places)) this.pace = 'slower';
    return this.pace === 'slower' && this.position === this.target;
  }
}
