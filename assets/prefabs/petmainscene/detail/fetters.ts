/*
 * Builds the bonds page, one scrolling list whose first child is a fixed block with the synopsis,
 * the place for the beauty's bond and the headings. The rows are not built here: the page
 * component gets the bond builder, and each bond in turn gets the level builder for its attribute
 * lines.
 */
import { dividerPicture } from '../../../../src/art/kit';
import { lacquerWell } from '../../../../src/art/limelight';
import type { Node } from '../../../../src/engine';
import { petgroupattitem } from '../../../../src/generals/detail/petgroupattitem';
import { petgroupitem } from '../../../../src/generals/detail/petgroupitem';
import { petgrouppanel } from '../../../../src/generals/detail/petgrouppanel';
import { grid, group, image, label, scrollList, touchable } from '../../../../src/kit';

const WIDTH = 560;
/**
 * Every heading starts 12 units inside the left edge, at -268, and takes only its words and its
 * height.
 */
const heading = (tip: string, y: number) =>
  label({ type: 'heading', tip, size: 26, color: '#FFD98A', x: -WIDTH / 2 + 12, y, anchor: [0, 0.5] });

/**
 * One line of what a bond gives. At 250 wide, two of them and the gap of 10 take 510 of the 520
 * units of attnode, so they stand in two columns.
 */
function level(): Node {
  const text = label({ size: 21, width: 244, align: 'left' });
  return group({ name: 'petgroupattitem', width: 250, height: 32 }, text).with(petgroupattitem, { text });
}
/** A bond with its heads; turned over, with what it gives. */
export function bond(): Node {
  // Both sides have the same ground and size. The first one is shown at the start and the second
  // hidden, so exactly one is active when the bond is built.
  const [bgnode2, bgnode3] = [true, false].map((heads) => image(lacquerWell(WIDTH, 158), { active: heads }).node);
  const namelab = label({
    name: 'namelab',
    type: 'heading',
    size: 24,
    color: '#FFF0CC',
    x: -262,
    y: 54,
    anchor: [0, 0.5],
    align: 'left',
    width: 240,
  });
  // Mirrors the name: anchored at the right edge, it fills 22 to 262 while the name fills -262 to
  // -22, so the two cannot meet.
  const addattlab = label({
    name: 'addattlab',
    type: 'number',
    size: 22,
    color: '#8FE08A',
    x: 262,
    y: 54,
    anchor: [1, 0.5],
    align: 'right',
    width: 240,
  });
  const headnode = group({ name: 'headnode', x: -218, y: -20 });
  const attnode = grid({ name: 'attnode', y: -22, width: 520, height: 100, spaceX: 10, fits: false });
  const node = group(
    { name: 'petgroupitem', width: WIDTH, height: 158 },
    bgnode2,
    bgnode3,
    namelab,
    addattlab,
    headnode,
    attnode,
  );
  // The whole bond takes the tap, not a button inside it.
  touchable(node);
  return node.with(petgroupitem, { namelab, addattlab, headnode, attnode, bgnode2, bgnode3, make: { level } });
}

export default (): Node => {
  // The box runs from 154 down to 30, between the synopsis heading at 176 and the divider at 18.
  // Text is set from the top, so a short one stays close to its heading.
  const desclab = label({
    name: 'desclab',
    size: 22,
    color: '#FFF0CC',
    y: 92,
    width: WIDTH - 24,
    lines: 4,
    height: 124,
    align: 'left',
    valign: 'top',
  });
  const nodeBetterBeauty = group({ name: 'nodeBetterBeauty', y: -78 });
  const headings = [heading('societybeauty', -8), heading('assassinfetters', -174)];
  // Grouped so that everything below the synopsis can be hidden in one go.
  const bonds = group({ name: 'bonds' }, image(dividerPicture(540), { y: 18 }), ...headings, nodeBetterBeauty);
  // Lies inside the list and scrolls with it. Its last heading, at -174, is near the lower edge of
  // -198, so it stands right above the rows that follow.
  const addcontent = group({ name: 'addcontent', width: WIDTH, height: 396 }, heading('synopsis', 176), desclab, bonds);
  const list = scrollList({ name: 'list', width: WIDTH, height: 544, gap: 10 }, addcontent);
  return group({ name: 'petgrouppanel' }, list).with(petgrouppanel, {
    list,
    desclab,
    bonds,
    nodeBetterBeauty,
    make: { bond },
  });
};
