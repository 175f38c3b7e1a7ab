/*
 * Builds the pop-up that describes one formation: a name, a level and a result label on a small
 * dialog board, with five empty places below them. The rows are not built here. The component
 * receives the row builder as attitemPrefab together with the places, in order from pos1 to pos5.
 */
import { INK } from '../../../src/art/brush';
import { fightlineinfopanel } from '../../../src/battle/widgets/fightlineinfopanel';
import { dialogPanel, group, label } from '../../../src/kit';
import buildLine from './lineattitem';

const [WIDTH, HEIGHT] = [318, 300];
const GAP = 33;

/** A formation: its name and level, how it fares against the other one, and what it gives to each place. */
export default () => {
  const namelab = label({ name: 'namelab', type: 'heading', size: 24, text: '一字长蛇阵', y: 104, width: 200 });
  const lvlab = label({ name: 'lvlab', type: 'number', size: 17, text: 'Lv.1', x: 118, y: 103 });
  const resultlab = label({
    name: 'resultlab',
    size: 19,
    weight: 700,
    text: '（克制结果+6%）',
    y: 70,
    style: { outline: { color: INK, width: 2 } },
  });
  // Places run downwards in steps of 33: pos1 sits at y 28 and pos5 at 28 - 4 * 33 = -104, still
  // above the board's lower edge at -150.
  const posnode = [1, 2, 3, 4, 5].map((i) => group({ name: `pos${i}`, x: -6, y: 28 - (i - 1) * GAP }));
  const node = dialogPanel('fightlineinfopanel', { size: [WIDTH, HEIGHT], close: false }, namelab, lvlab, resultlab, ...posnode);
  return node.with(fightlineinfopanel, { namelab, lvlab, resultlab, posnode, attitemPrefab: buildLine, bHideClickOut: true });
};
