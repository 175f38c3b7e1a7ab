import { getNightPeakGradeCF } from '../../data/configdata';
import { Component, type Node } from '../../engine';
import { ALTAR } from './seasons';

const SLOTS = 5;
/** An even row of stars stands between the slots. */
const HALF = 16;

/** The stars of a grade, those lit that somebody has won; the altar has none. */
export class nightpeakstaritem extends Component {
  greystar!: readonly Node[];
  lightstar!: readonly Node[];
  starnode!: Node;

  setData(grade: number, stars: number): void {
    const config = getNightPeakGradeCF(grade);
    if (grade < ALTAR && !config) return;
    const count = grade >= ALTAR ? 0 : Math.min(SLOTS, Math.max(0, config!.istar));
    const first = count === 3 || count === 4 ? 1 : 0;
    this.starnode.x = count === 4 ? -HALF : 0;
    for (let i = 0; i < SLOTS; i++) {
      const at = i - first;
      this.greystar[i].active = at >= 0 && at < count;
      this.lightstar[i].active = at >= 0 && at < Math.min(stars, count);
    }
  }
}
