/*
 * Builds a paper with three blessing rows beside a niche picture, a note beneath them and the
 * altar's foot. Each row keeps its cell, name, description and count together in one record,
 * through which the mechanismpanel3 component reaches them.
 */
import { rowPicture } from '../../../src/art/kit';
import { nichePicture } from '../../../src/art/prison/altar';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, paperPanel } from '../../../src/kit';
import { mechanismpanel3 } from '../../../src/outings/prison/mechanismpanel3';
import { altarFoot } from './altar';

const ROW = { width: 560, height: 88 };

export default () => {
  // The centres stand at y 152, 54 and -44, so rows 88 high are 10 apart. All three nodes share
  // one name, so tell them apart by their index in the array.
  const rows = [0, 1, 2].map((i) => {
    const cell = itemCell({ size: 70, x: -230 });
    // The left anchor lines up name and description at x -182; they end at 208, short of the count
    // at 244.
    const text = { width: 390, align: 'left', anchor: [0, 0.5], x: -182 } as const;
    const name = label({ ...text, type: 'heading', size: 24, y: 17 });
    const desc = label({ ...text, size: 20, y: -17 });
    const count = label({ type: 'number', size: 27, x: 244 });
    const node = group({ name: 'blessing', x: 152, y: 152 - i * 98 }, image(rowPicture(false, ROW.width, ROW.height), ROW));
    for (const part of [cell, name, desc, count]) node.addChild(part.node);
    return { cell, name, desc, count, node };
  });
  const { costnode, parts } = altarFoot('equiptrain1');
  return paperPanel(
    'mechanismpanel3',
    { size: [940, 500], title: 'mechanism3', valance: 'night' },
    image(nichePicture('bless'), { name: 'niche', x: -308, y: 34, width: 280, height: 330 }),
    ...rows.map(({ node }) => node),
    label({ name: 'lblTips', type: 'note', size: 20, tip: 'mechanism3tip', x: 152, y: -117, width: 570 }),
    ...parts,
  ).with(mechanismpanel3, { costnode, rows });
};
