/*
 * Builds the enemy line-up as a strip: a caption and five heads in a row on a name board. Each
 * head comes from the pvelinehead builder and gets a disc with its turn number. The foeline
 * component receives the heads' own components in the same order, so index 0 is turn 1.
 */
import { charDisc, nameBoard } from '../../../src/art/kit';
import { foeline } from '../../../src/battle/lineup/foeline';
import type { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import type { pethead } from '../../../src/generals/pethead';
import { add, group, image, label, row } from '../../../src/kit';
import buildHead from './pvelinehead';

const SIZE = { width: 522, height: 62 };
const HEAD = 0.56;
/** Elements decide the fight: their signs stay as large as on the player's own heads. */
const ELEMENT = { x: -38, y: 30, scale: 1.4 };
const TURN = { x: 40, y: -34, width: 44, height: 44 };

export default () => {
  const heads = ['1', '2', '3', '4', '5'].map((turn) => {
    const head = add(buildHead(), image(charDisc(turn, '#3E5A78', '#16243A', 28), { name: 'turn', ...TURN }));
    // The head is shrunk to 0.56 right after this, and what belongs to it shrinks too. The sign's
    // 1.4 therefore ends up as 1.4 * 0.56, about 0.78.
    Object.assign(head.getComponent<pethead>('pethead')!.attributebg.node, ELEMENT);
    head.scale = HEAD;
    return head;
  });
  return group(
    { name: 'foeline', ...SIZE },
    image(nameBoard(SIZE.width, SIZE.height)),
    label({ type: 'board', size: 19, tip: 'enemylineup', x: -208, width: 88 }),
    row({ name: 'heads', x: 42, gap: 18 }, ...heads),
  ).with(foeline, { heads: heads.map((head) => head.getComponent<pvelinehead>('pvelinehead')!) });
};
