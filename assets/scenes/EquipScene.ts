/*
 * Builds the equipment scene as one sheet with two halves: the wardrobe or the training at the
 * left, the store of equipment at the right. Four tabs choose the mode, while tabs and buttons
 * above the store choose place, order and suits. Views that take turns lie on the same spot, and
 * all of them are handed to equipstore and equipscene, which have to show the right one. Only the
 * first tab of each row is chosen here.
 */
import { cardPicture, lockPicture, nameBoard, qualityBoard, signMedal, wellPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { itemlabel } from '../../src/common/itemlabel';
import { getTips } from '../../src/data/configdata';
import { Toggle } from '../../src/engine';
import { petabilityequip } from '../../src/generals/detail/petabilityequip';
import { equipscene } from '../../src/items/equipment/equipscene';
import { equipstore } from '../../src/items/equipment/equipstore';
import { equiptrain } from '../../src/items/equipment/equiptrain';
import { add, button, emptyNote, group, image, label, listView, oneOf, pictureButton, pin, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { itemSheet, modeTabs, SHEET } from '../prefabs/bag/itemsheet';
import { resourceLabel } from '../prefabs/common/itemlabel';
import buildCell from '../prefabs/equip/equipitem';
import buildSuitDetail from '../prefabs/equip/equipsuitdetailItem';
import buildSuit from '../prefabs/equip/equipsuitsimpleItem';
import buildTrain from '../prefabs/equip/equiptrain';
import buildWardrobe from '../prefabs/equip/equipwardrobe';

const LEFT = { x: -262, width: 460, height: 556 };
const RIGHT = { x: 240, width: 512 };
/** Below the tabs, and down to the frame. */
const STORE = { top: 133, foot: -270 };
/** The tabs of the places and of the orders. */
const TABS = { y: 238, height: 50 };
/** The buttons below them. */
const FILTER = { y: 171, height: 60 };
/**
 * Size a cell is built at. The store's grids divide by it to get the scale for their own cells.
 */
const CELL = 92;

const modes = ['assembling_', 'refine_', 'raisestar', 'raiseclass'].map((tip, i) => ({ name: `modetab${i + 1}`, tip }));
const orders = ['class_level', 'star_level', 'level_', 'time_'];
/**
 * The index is the number in the tab's name: postab0 stands for all places, postab1 to postab6 for
 * one each.
 */
const places = ['全部', '盔', '甲', '刃', '带', '靴', '坠'];

/** Flat paper, of which the chosen one is a board. */
function boards(name: string, first: number, texts: readonly string[], width: number) {
  const size = { width, height: TABS.height };
  const toggles = texts.map((text, i) => {
    const word = (color: string) => label({ type: 'board', text, size: 20, color, width: width - 12, y: 2 });
    // Mark and unmark are two full pictures of the same tab, each with its own word, since the
    // colour of the text changes along with the ground.
    const mark = add(image(nameBoard(width, size.height), size), word('#FCFCD4')).node;
    const unmark = add(image(wellPicture(width, size.height), size), word('#717163')).node;
    // Centres the row around 0, with 5 between tabs. Four tabs of 120 stand at -187.5, -62.5, 62.5
    // and 187.5, and take 495 of the 512 at the right; seven of 68 take 506.
    const place = { x: (i - (texts.length - 1) / 2) * (width + 5), ...size };
    // Names count from first, so sorttab starts at 1 and postab at 0, while the returned array
    // starts at 0 for both.
    const node = group({ name: `${name}${i + first}`, ...place }, unmark, mark);
    return Object.assign(node.addComponent(Toggle), { mark, unmark });
  });
  const row = oneOf({ name: `${name}s`, x: RIGHT.x, y: TABS.y }, ...toggles);
  toggles[0].checked = true;
  return { row, toggles };
}

/**
 * Turns two edges into a middle and a height: 133 and -270 give y = -68.5 and height 403.
 */
const between = (top: number, foot: number) => ({ y: (top + foot) / 2, height: top - foot });

/** Both grids, both lists of suits, and what is said when there is nothing. */
function store() {
  const room = between(STORE.top, STORE.foot);
  // Moved 70 to the right to leave the strip beside it to suitSimpleList, which ends at 121, 8
  // before this grid begins at 129.
  const dress = { ...room, x: RIGHT.x + 70, width: 362 };
  const dressgrid = listView({ name: 'dressgrid', ...dress, gridnum: 4, spaceX: 5, spaceY: 8, cell: buildCell, paddingX: 2 });
  // Reaches up to 200, over the height of the filter row, which spans 141 to 201. The two would
  // overlap if shown together.
  const training = { ...between(200, STORE.foot), x: RIGHT.x, width: 500 };
  const traingrid = listView({ name: 'traingrid', ...training, gridnum: 6, spaceX: 5, spaceY: 8, cell: buildCell, paddingX: 2 });
  const suitSimpleList = listView({
    name: 'suitSimpleList',
    ...room,
    x: RIGHT.x - 186,
    width: 134,
    spaceY: 5,
    cell: buildSuit,
    bar: false,
  });
  // As wide as the right half, so it covers both the dress grid and the short list of suits.
  const suitDetailList = listView({
    name: 'suitDetailList',
    ...room,
    x: RIGHT.x,
    width: 500,
    spaceY: 8,
    cell: buildSuitDetail,
  });
  const emptytip = emptyNote({ name: 'emptytip', tip: 'noitemtip', x: RIGHT.x + 70 }).node;
  const onekey = button('btnOneKeySelect', {
    text: '一键选择',
    kind: 'wood',
    x: RIGHT.x,
    y: -248,
    width: 170,
    height: 50,
    size: 21,
  });
  const node = group({ name: 'store' }, dressgrid, traingrid, suitSimpleList, suitDetailList, emptytip, onekey);
  // cellScale fits the cells to the grids: four of 84 with gaps of 5 and padding make 355 of 362,
  // six of 78 make 497 of 500. Changing gridnum or a width means working out these numbers again.
  return node.with(equipstore, {
    dressgrid,
    traingrid,
    suitSimpleList,
    suitDetailList,
    emptytip,
    btnOneKeySelect: onekey.node,
    cellScale: { dress: 84 / CELL, train: 78 / CELL },
  });
}

function purse(right: number) {
  const node = resourceLabel(150, 34);
  pin(node, { top: 1, right });
  return node.getComponent(itemlabel)!;
}

export default () => {
  const modetabs = modeTabs(modes);
  // Only the last two modes get a lock, so modelocks[0] belongs to modetabs[2] and modelocks[1] to
  // modetabs[3].
  const modelocks = modetabs.slice(2).map(({ node }) => {
    const lock = image(lockPicture(), { name: 'lock', x: -42, y: 20, width: 26, height: 26 }).node;
    node.addChild(lock);
    return lock;
  });
  modetabs[0].checked = true;
  const sorts = boards(
    'sorttab',
    1,
    orders.map((key) => getTips(key)),
    120,
  );
  // Stands on the same spot as the sort tabs. Both rows are handed to equipscene, which has to
  // keep one of them hidden.
  const positions = boards('postab', 0, places, 68);

  // The two looks of the suit button. It starts with the first, and equipscene gets both to swap
  // them.
  const suitShiftFrames = [nameBoard(124, FILTER.height), qualityBoard(5, 124, FILTER.height)];
  const suitWord = label({ type: 'board', text: '套装', size: 22, color: '#FCFCD4', width: 100, y: 2 });
  const btnSuitShift = pictureButton('btnSuitShift', suitShiftFrames[0], { x: -190 }, suitWord);
  const sorting = { x: -46, width: 150, height: FILTER.height, size: 22 };
  const btnSortTitle = button('btnSortTitle', { text: '属性筛选', kind: 'wood', ...sorting }).node;
  const lblSort = label({ name: 'lblSort', size: 19, color: '#7A5A38', x: 38, width: 210, anchor: [0, 0.5], align: 'left' });
  const filterrow = group({ name: 'filterrow', x: RIGHT.x, y: FILTER.y }, btnSuitShift, btnSortTitle, lblSort);

  const [wardrobe, train] = [buildWardrobe(), buildTrain()];
  const paper = image(cardPicture('normal', LEFT.width, LEFT.height), { width: LEFT.width, height: LEFT.height });
  // Wardrobe and training share the one paper, so only one of them can be seen properly at a time.
  const left = group({ name: 'left', ...LEFT }, paper, wardrobe, train);
  const help = pictureButton('btnHelp', signMedal('help', 56, 'gold'), { x: -SHEET.width / 2 - 46, y: 36 - SHEET.height / 2 });
  const goods = store();
  const sheet = itemSheet({ title: 'equipment' }, modetabs, left, goods, sorts.row, positions.row, filterrow, help);
  // Measured from the right edge: coins take 20 to 170 and experience 210 to 360, if each is as
  // wide as the 150 asked for.
  const [coins, experience] = [purse(20), purse(210)];

  const node = sceneRoot(scenerybehind(sceneryFor('EquipScene')), sheet, experience, coins);
  return node.with(equipscene, {
    wardrobe: wardrobe.getComponent(petabilityequip)!,
    train: train.getComponent(equiptrain)!,
    store: goods.getComponent(equipstore)!,
    sheet,
    coins,
    experience,
    modetabs,
    modelocks,
    sorttabs: sorts.toggles,
    postabs: positions.toggles,
    sortrow: sorts.row,
    posrow: positions.row,
    filterrow,
    lblSort,
    btnSortTitle,
    btnSuitShift,
    suitShiftFrames,
  });
};
