/*
 * Builds the bag scene: a grid of items in a well on the left and a card about the chosen one on
 * the right. The function things makes the grid, its tabs and the empty notice; card makes the
 * details with two pages and a line of buttons. The scene puts them on one sheet and wires three
 * components: baglist on the sheet, itemcard on the card and bagscene on the root, which holds the
 * other two. No item is loaded here.
 */
import { emblem } from '../../src/art/emblem';
import { cardPicture, currencyBar, dividerPicture, lockPicture, nameBoard, wellPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { itemCell } from '../../src/common/cells';
import { getItemSpriteFrame } from '../../src/data/datamanager';
import { baglist } from '../../src/items/bag/baglist';
import { bagscene } from '../../src/items/bag/bagscene';
import { bagTabs } from '../../src/items/bag/contents';
import { itemcard } from '../../src/items/bag/itemcard';
import { add, button, group, image, label, left, listView, oneOf, pin, sceneRoot, scrollList, toggle } from '../../src/kit';
import { ITEMID_MONEY } from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import buildWay from '../prefabs/bag/acquirewayitemnew';
import { itemSheet, modeTabs } from '../prefabs/bag/itemsheet';
import buildItem from '../prefabs/item/item_new';

const WELL = { x: -221, y: 26, width: 540, height: 500 };
const CARD = { x: 276, width: 430, height: 556 };
/**
 * The usable width inside the card, 390, with 20 free on either side. The texts, the effect well
 * and the price line are measured from it.
 */
const INNER = CARD.width - 40;

function things() {
  // WELL gives the place, and the later width and height replace its own, so the list is 522 by
  // 484 inside a well of 540 by 500 and does not touch the rim.
  const list = listView({
    ...WELL,
    width: 522,
    height: WELL.height - 16,
    gridnum: 5,
    spaceX: 10,
    spaceY: 22,
    paddingX: 10,
    paddingY: 8,
    cell: buildItem,
    bar: false,
  });
  const pouch = (side: number, place: { x?: number; y?: number }) =>
    image(emblem('bag'), { ...place, width: side, height: side, opacity: 70 });
  // Covers both halves of the sheet, the well's and the card's, because an empty bag has no item
  // to describe either. It starts hidden.
  const emptytip = group(
    { name: 'emptytip', active: false },
    pouch(150, { x: WELL.x, y: WELL.y + 56 }),
    label({ type: 'heading', tip: 'noitemtip', x: WELL.x, y: WELL.y - 56 }),
    pouch(220, { x: CARD.x }),
  );
  const toggles = modeTabs(bagTabs);
  return { list, emptytip, toggles };
}

/** Two boards of which the chosen one is wood. */
function pageTabs() {
  const toggles = ['baseinfo', 'acquireway'].map((tip, i) => {
    const size = { width: 186, height: 50 };
    // Called with true and with false to make the two looks of a tab. Both have the same size, so
    // the words do not move when the choice changes.
    const face = (chosen: boolean) =>
      add(
        image(chosen ? nameBoard(size.width, size.height) : wellPicture(size.width, size.height), size),
        label({ type: 'board', tip, size: 20, color: chosen ? '#FCFCD4' : '#717163', width: 160, y: 2 }),
      );
    return toggle({ name: `page${i}`, x: i ? 99 : -99, y: 96, ...size }, face);
  });
  // Binds the two toggles so that choosing one releases the other.
  const row = oneOf({ name: 'pagetabs' }, ...toggles);
  return { row, toggles };
}

/**
 * Builds the card about one item. The parts for every kind of item are made at once, and the
 * itemcard component gets references to them so that it can show those that suit the item and hide
 * the rest.
 */
function card() {
  const icon = itemCell({ name: 'icon', size: 118, x: -138, y: 194, tells: false });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 27, x: -62, y: 222, width: 240 });
  const lblAmount = label({ ...left, name: 'lblAmount', size: 19, weight: 700, x: -62, y: 172, width: 240 });
  const lock = image(lockPicture(), { name: 'lock', x: 178, y: 172, width: 30, height: 30 }).node;

  const lblIntro = label({ name: 'lblIntro', width: INNER, height: 84, lines: 3, size: 19, y: 14, align: 'left', valign: 'top' });
  const lblEffect = label({ name: 'lblEffect', width: INNER - 40, height: 64, lines: 2, size: 19, align: 'left' });
  // Two lines of a name at the left and a number flush right, at -173 and 173 from the middle. No
  // y is given, so both lines begin at the same height, across lblEffect; they need placing before
  // they are shown together.
  const attributes = [0, 1].map((i) => ({
    name: label({ ...left, name: `attribute${i}`, size: 19, x: -INNER / 2 + 22, width: 170 }),
    value: label({
      type: 'number',
      name: `value${i}`,
      size: 20,
      x: INNER / 2 - 22,
      width: 130,
      anchor: [1, 0.5],
      align: 'right',
    }),
  }));
  // The plain effect text and the attribute lines lie in the same well, as alternatives.
  const effect = add(
    image(wellPicture(INNER, 88), { name: 'effect', y: -82, width: INNER, height: 88 }),
    lblEffect,
    ...attributes.flatMap(({ name, value }) => [name, value]),
  );
  const lblPrice = label({ ...left, name: 'lblPrice', type: 'number', size: 21, color: '#FFF0CC', x: 14, width: 110 });
  const price = group(
    { name: 'price', y: -150 },
    label({ ...left, tip: 'sellprice', size: 18, color: '#7A5A38', x: -INNER / 2, width: 120 }),
    image(currencyBar(150, 32), { x: 52, width: 150, height: 32 }),
    image(getItemSpriteFrame(ITEMID_MONEY), { x: -14, width: 40, height: 40 }),
    lblPrice,
  );

  // Effect and price are grouped so that they can be moved or hidden together, apart from the
  // intro above them.
  const facts = group({ name: 'facts' }, effect, price);
  const ways = scrollList({ name: 'ways', width: 300, height: 230, y: -62, gap: 10, cell: buildWay });
  const noWay = label({ name: 'noWay', tip: 'noacquireway', color: '#7A5A38', size: 20, y: -50 }).node;
  const { row, toggles } = pageTabs();
  // The order must match the tabs in pageTabs: index 0 is baseinfo and index 1 is acquireway. Both
  // pages start active and overlap until one is hidden.
  const pages = [group({ name: 'page_base' }, lblIntro, facts), group({ name: 'page_ways' }, ways, noWay)];

  const does = (name: string, tip: string, kind: 'red' | 'wood' | 'jade' = 'wood') =>
    button(name, { tip, kind, width: 160, height: 54, size: 23 });
  // These keys become properties of itemcard through the spread below, so renaming one here breaks
  // the component. No button has an x, so the five lie on one spot until they are spread along the
  // line.
  const buttons = {
    btnSell: does('btnSell', 'sell'),
    btnUse: does('btnUse', 'use', 'red'),
    btnStrengthen: does('btnStrengthen', 'strengthen', 'red'),
    btnRaiseClass: does('btnRaiseClass', 'raiseclass', 'jade'),
    btnRaiseStar: does('btnRaiseStar', 'raisestar', 'jade'),
  };
  const line = group({ name: 'buttons', y: -228 }, ...Object.values(buttons));
  const divider = image(dividerPicture(230), { x: 58, y: 198 });
  const about = group({ name: 'about' }, icon, lblName, divider, lblAmount, lock, row, ...pages, line);
  const paper = image(cardPicture('normal', CARD.width, CARD.height), { width: CARD.width, height: CARD.height });
  const words = { about, icon, lblName, lblAmount, lock, lblIntro, lblEffect, attributes, facts, price, lblPrice };
  return group({ name: 'card', ...CARD }, paper, about).with(itemcard, {
    ...words,
    ...buttons,
    buttons: line,
    ways,
    noWay,
    toggles,
    pages,
  });
}

export default () => {
  // These toggles choose the kind of item and go to baglist. The card has toggles of its own for
  // its pages.
  const { list, emptytip, toggles } = things();
  const well = image(wellPicture(WELL.width, WELL.height), { ...WELL, name: 'well' });
  const btnSort = button('btnSort', { tip: 'sort', kind: 'wood', width: 128, height: 44, size: 20, x: -15, y: -262 });
  const detail = card();
  const sheet = itemSheet({}, toggles, well, list, btnSort, detail, emptytip);
  // Just an empty frame held to the top right corner; bagscene gets it as the place for the money
  // display.
  const purse = group({ name: 'purse', width: 184, height: 46 });
  pin(purse, { top: 1, right: 20 });
  const node = sceneRoot(scenerybehind(sceneryFor('BagScene')), sheet, purse);
  // The baglist component is added to the sheet here, while itemcard was already attached inside
  // card and is fetched from its node.
  return node.with(bagscene, {
    list: Object.assign(sheet.addComponent(baglist), { list, emptytip, toggles }),
    card: detail.getComponent(itemcard)!,
    purse,
    btnSort,
  });
};
