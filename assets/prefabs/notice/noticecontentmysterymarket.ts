/*
 * Builds the market notice as a cart with its keeper at the left and six goods on two shelves at
 * the right. Goods come from the shop's own item builder, and the refresh button from the shop
 * front, so they look and work as they do there. The counter line below carries the texts and the
 * refresh button. The component receives the six item components as one flat list.
 */
import { CART, cartPicture } from '../../../src/art/fair/cart';
import { closeMedal } from '../../../src/art/kit';
import { shelfPicture } from '../../../src/art/shopfront';
import { figureOf, group, image, label, pictureButton, titleSign } from '../../../src/kit';
import { mysteryshopitem } from '../../../src/offers/shops/mysteryshopitem';
import { noticecontentmysterymarket } from '../../../src/offers/shops/noticecontentmysterymarket';
import { lampBehind } from '../charge/bundle';
import buildItem from '../shop/mysteryshopitem';
import { refreshButton } from '../shop/shopfront';
import { PLACE } from '../shop/shopitem';

const KEEPER = 30026;
const PLACES = [0, 1, 2];
/**
 * One item's width and a gap of 2; cells and shelf both rest on it, so they widen together.
 */
const STEP = PLACE.width + 2;
const LINES = [95, -95];
/**
 * Three steps and a margin of 8: for an item 150 wide, a step is 152 and the shelf 464.
 */
const SHELF = PLACES.length * STEP + 8;
/** What is written on the counter. */
const COUNTER = -198;

export default () => {
  // Upper shelf first, then the lower, each from left to right at -STEP, 0 and STEP. Index 3 is
  // therefore the left item of the lower shelf. The chain relies on setPosition returning the
  // node.
  const cells = LINES.flatMap((y) => PLACES.map((i) => buildItem().setPosition((i - 1) * STEP, y)));
  // Shelves come before the cells, so the goods stand in front. Scaling the stall shrinks both by
  // the same 0.9.
  const stall = group(
    { name: 'stall', x: 152, y: 18, scale: 0.9 },
    ...LINES.map((y) => image(shelfPicture(SHELF, PLACE.height, PLACES.length), { name: 'shelf', y })),
    ...cells,
  );
  const refresher = refreshButton({ x: 396, y: COUNTER });
  const lblRefresh = label({ name: 'lblRefresh', size: 20, color: '#FFE6A8', x: -60, y: COUNTER, width: 300 });
  const lblTimes = label({ name: 'lblTimes', type: 'board', size: 21, x: -370, y: COUNTER, width: 230 });
  return group(
    { name: 'noticecontentmysterymarket', ...CART },
    image(cartPicture(), { name: 'bg', ...CART }),
    lampBehind({ x: -332, y: 20, radius: 148 }),
    figureOf(KEEPER, { tall: 350, facing: 'left', x: -332, y: -158 }).node,
    stall,
    lblRefresh,
    lblTimes,
    refresher,
    titleSign('神秘集市', { y: CART.height / 2 - 22 }),
    pictureButton('btnclose', closeMedal(), { x: CART.width / 2 - 34, y: CART.height / 2 - 26 }),
  ).with(noticecontentmysterymarket, {
    ...{ refresher, lblRefresh, lblTimes },
    allShopItems: cells.map((cell) => cell.getComponent(mysteryshopitem)!),
  });
};
