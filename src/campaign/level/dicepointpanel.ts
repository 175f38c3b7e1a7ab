import type { Sprite } from '../../engine';
import { randomNum } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

const HIGH = [11, 17] as const;
const LOW = [4, 10] as const;

/** Three faces that add up to a sum from 4 to 17. */
function facesOf(total: number): [number, number, number] {
  const first = randomNum(Math.max(1, total - 12), Math.min(6, total - 2));
  const rest = total - first;
  const second = randomNum(Math.max(1, rest - 6), Math.min(6, rest - 1));
  return [first, second, rest - second];
}

/** What lies under the cup: a sum that proves the guess right or wrong. */
export class dicepointpanel extends panelbase {
  dice?: readonly Sprite[];
  /** Pictures of the faces, the one with a single point first. */
  faces?: readonly Sprite['picture'][];

  override show(father: PanelOwner | null, guessedHigh: boolean, won: boolean): void {
    super.show(father);
    const points = facesOf(randomNum(...(guessedHigh === won ? HIGH : LOW)));
    for (const [i, face] of points.entries()) this.dice![i].picture = this.faces![face - 1];
  }
  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
  };
}
