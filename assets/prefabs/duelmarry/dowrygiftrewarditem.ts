/*
 * Builds an award row for bride prices from a set of measures: two item cells, a title over a
 * progress bar, and a button to receive the award. Callers describe the look, and the same parts
 * reach the dowrygiftrewarditem component in either size. The default builder gives the wide row
 * of the panel.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { dowrygiftrewarditem } from '../../../src/contests/tournament/dowrygiftrewarditem';
import { button, group, image, label, valueBar } from '../../../src/kit';

interface Look {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  /** Middles of the cells, the title with the bar below it, and the button. */
  readonly columns: readonly [packet: number, branch: number, text: number, button: number];
  /**
   * Side of the square cells; `bar` is the length of the progress bar, and also sets the title's
   * width.
   */
  readonly cell: number;
  readonly bar: number;
  /**
   * Key of a tip. It goes to the component as it is, and the title label gets no text here.
   */
  readonly title: string;
  /** Lines that the title may take. */
  readonly lines?: number;
}

/** A row of awards for bride prices: wide in the panel, narrow beside the bride. */
export function bridePriceAward({ name, width, height, columns, cell, bar, title, lines = 1 }: Look) {
  const packet = itemCell({ size: cell, x: columns[0] });
  const branch = itemCell({ size: cell, x: columns[1] });
  // More lines mean smaller letters: size 20 for one line, 18 for two.
  const titlelab = label({ name: 'titlelab', size: 22 - 2 * lines, x: columns[2], y: 18, width: bar + 8, lines });
  const progress = valueBar('gold', { width: bar, height: 20, x: columns[2], y: -16, text: true });
  const receivebtn = button('receivebtn', { kind: 'jade', tip: 'othergetlab', width: 100, height: 50, size: 21, x: columns[3] });
  // The button makes its own caption, so it has to be found among the children by the name
  // `Label`. The component needs it to change the text; without such a child this throws while the
  // row is built.
  const btnlab = receivebtn.node.children
    .find((child) => child.name === 'Label')!
    .getComponent<dowrygiftrewarditem['btnlab']>('Label')!;
  return group(
    { name, width, height },
    image(rowPicture(false, width, height), { name: 'bg' }),
    packet,
    branch,
    titlelab,
    progress,
    receivebtn,
  ).with(dowrygiftrewarditem, { packet, branch, titlelab, bar: progress, receivebtn, btnlab, title });
}

/**
 * The bar of 250 around 0 runs from -125 to 125, clear of the second cell, which ends at -162, and
 * of the button, which begins at 220.
 */
export default () =>
  bridePriceAward({
    ...{ name: 'dowrygiftrewarditem', width: 690, height: 96, cell: 76, bar: 250 },
    ...{ columns: [-288, -200, 0, 270], title: 'scorereachtip' },
  });
