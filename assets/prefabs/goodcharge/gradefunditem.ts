/*
 * Builds a level row with a progress bar, three item cells and a button. Positions are counted
 * from the row's edges, so the same builder serves lists of different widths.
 */
import { rowPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, row, valueBar } from '../../../src/kit';
import { gradefunditem } from '../../../src/offers/funds/gradefunditem';

const LEVEL = { width: 760, height: 88 };

export default (width = LEVEL.width) => {
  const left = -width / 2;
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 30, color: '#B8200F' });
  const bar = valueBar('jade', { x: left + 128, y: -22, width: 196, height: 20, text: true });
  // Rows narrower than 760 start their cells a little nearer to the edge. At 760 the cells stand
  // at -80, 10 and 100; at 548 the first stands at 0.
  const first = left + (width < LEVEL.width ? 274 : 300);
  const cells = [0, 1, 2].map((i) => itemCell({ size: 74, x: first + 90 * i }));
  // Equals half the width less 88, so a button 140 wide keeps 18 from the right edge at any width.
  const btnGet = button('btnGet', { kind: 'jade', tip: 'notreach', x: -left - 88, width: 140, height: 54, size: 23 });
  return group(
    { name: 'gradefunditem', width, height: LEVEL.height },
    image(rowPicture(false, width, LEVEL.height), { width, height: LEVEL.height }),
    row({ x: left + 128, y: 14, gap: 6 }, label({ size: 20, tip: 'gradereach' }), lblLevel, label({ size: 20, tip: 'lvl' })),
    bar,
    ...cells,
    btnGet,
  ).with(gradefunditem, { lblLevel, bar, cells, btnGet });
};
