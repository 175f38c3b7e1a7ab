/** Both wheels go by steps of a sixtieth of a second, on slow machines several in a frame. */
export class Frames {
  private owed = 0;
  /** A tap hurries the wheel. */
  private haste = 1;

  begin(): void {
    this.owed = 0;
    this.haste = 1;
  }
  hurry(): void {
    this.haste = 7;
  }
  /** Does the steps that are due, as long as there is something to do. */
  run(dt: number, step: () => boolean): void {
    this.owed += dt * 60 * this.haste;
    while (this.owed > 0.999) {
      this.owed--;
      if (!step()) return;
    }
  }
}
