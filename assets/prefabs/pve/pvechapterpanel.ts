/*
 * Builds the chapter panel: a list whose wide cells each present one chapter. chapter puts a cell
 * together from the chapter card, nine plots, four outputs and eight drops, then hands their
 * components to pvechapteritem. These counts are fixed while building, so a cell has no room for
 * more. A cell can also show a lock or a highlight, both hidden at first.
 */
import { emblem } from '../../../src/art/emblem';
import { buttonPicture, lockPicture, rowPicture, signMedal } from '../../../src/art/kit';
import { chapterinfoitem } from '../../../src/campaign/idle/chapterinfoitem';
import { chapterplotitem } from '../../../src/campaign/idle/chapterplotitem';
import { pvechapteritem } from '../../../src/campaign/idle/pvechapteritem';
import { pvechapterpanel } from '../../../src/campaign/idle/pvechapterpanel';
import { pveoutputitem } from '../../../src/campaign/idle/pveoutputitem';
import { itemCell } from '../../../src/common/cells';
import type { Node } from '../../../src/engine';
import { column, grid, group, image, label, listView, paperPanel, pictureButton, touchable } from '../../../src/kit';
import buildCard from './chapterinfoitem';

const CELL = { width: 948, height: 206 };
/**
 * The part to the right of the card: it runs from -179 to 471, just inside the cell's edge at 474.
 */
const REST = { width: 650, x: 146 };

const caption = (tip: string, x: number) => label({ tip, type: 'heading', size: 17, x, y: 80, width: 170 });

/** A small plate in a larger place, so that a finger hits it. */
function story(): Node {
  const plate = { width: 62, height: 46 };
  const lblLevel = label({ name: 'lblLevel', type: 'button', size: 17, y: 2 });
  const node = group(
    { name: 'plot', width: 67, height: 54 },
    image(buttonPicture('wood', 'normal', plate.width, plate.height), plate),
    lblLevel,
  );
  // The component is attached in the next statement, so the lookup has to wait until the touch.
  touchable(node, () => node.getComponent(chapterplotitem)!.onClickEvent());
  return node.with(chapterplotitem, { lblLevel });
}
/**
 * Builds one plate with an icon and a rate. The icon has no picture until one is set from outside.
 * Exported so that other builders can use the same plate.
 */
export function output(): Node {
  const plate = { width: 122, height: 32 };
  const icon = image(null, { name: 'icon', x: -44, width: 24, height: 24 });
  const lblRate = label({ name: 'lblRate', type: 'number', size: 17, x: 14, width: 82 });
  return group({ name: 'output', ...plate }, image(rowPicture(false, plate.width, plate.height), plate), icon, lblRate).with(
    pveoutputitem,
    { icon, lblRate },
  );
}

function chapter(): Node {
  const card = buildCard();
  card.setPosition(-326, 0);
  // Nine places of 67 by 54 fit the grid of 204 by 162 as three columns (201) and three lines
  // (162). A larger place would break that.
  const plots = Array.from({ length: 9 }, story);
  // Four plates of 32 and three gaps of 6 need 146 of the column's 150.
  const outputs = Array.from({ length: 4 }, output);
  // Cells of 55 with gaps of 7 go four to a line, 241 of the 252, so eight make two lines, 117 of
  // the 126.
  const drops = Array.from({ length: 8 }, () => itemCell({ size: 55 }));
  const nextbtn = pictureButton('nextbtn', signMedal('right', 36, 'gold'), { x: 304 }).node;
  const starbox = pictureButton('starbox', emblem('chest_3'), { x: 294, y: 70, width: 48, height: 48 }).node;
  // Holds all that stands beside the card, so the component can switch it as a whole. Positions
  // inside count from the body's centre: nextbtn at 304 lies at 146 + 304 = 450 in the cell.
  const body = group(
    { name: 'body', ...REST, height: CELL.height },
    caption('plotreview', -222),
    grid({ name: 'plots', x: -222, y: -18, width: 204, height: 162 }, ...plots),
    caption('chapterproduce', -40),
    column({ name: 'outputs', x: -40, y: -16, width: 122, height: 150, spaceY: 6 }, ...outputs),
    caption('chapterdropout', 158),
    grid({ name: 'drops', x: 158, y: -16, width: 252, height: 126, gap: 7 }, ...drops),
    nextbtn,
    starbox,
  );
  const lblLock = label({ name: 'lblLock', size: 20, x: REST.x, y: -24, width: 520 });
  const lock = group({ name: 'lock', ...CELL, active: false }, image(lockPicture(), { x: REST.x, y: 20, scale: 1.2 }), lblLock);
  // The lock is as large as the cell and its last child, so while active it lies over the card and
  // the buttons. Being touchable, it puts a touch target in front of them.
  touchable(lock);
  // Lies directly above the plain row picture and below everything else, so the highlight never
  // hides the contents.
  const clickeff = image(rowPicture(true, CELL.width, CELL.height), { name: 'clickeff', ...CELL, active: false }).node;
  return group(
    { name: 'pvechapteritem', ...CELL },
    image(rowPicture(false, CELL.width, CELL.height), CELL),
    clickeff,
    card,
    body,
    lock,
  ).with(pvechapteritem, {
    card: card.getComponent(chapterinfoitem)!,
    plots: plots.map((node) => node.getComponent(chapterplotitem)!),
    outputs: outputs.map((node) => node.getComponent(pveoutputitem)!),
    drops,
    nextbtn,
    starbox,
    clickeff,
    lock,
    lblLock,
    body,
  });
}

export default () => {
  // The height of 424 shows two cells of 206 at once.
  const list = listView({ name: 'list', width: 956, height: 424, y: -12, cell: chapter });
  const help = pictureButton('btnHelp', signMedal('help', 44), { x: -488, y: 226 });
  return paperPanel('pvechapterpanel', { size: [1000, 476], title: 'chapterinfo', valance: 'bamboo' }, list, help).with(
    pvechapterpanel,
    { list },
  );
};
