/*
 * Supplies the builders from which a shop is put together. Shelves, sign, page selecter and
 * entrance bar share SHELF.x as their middle, while the keeper stands to the left. Builders with
 * behaviour attach their component and return it instead of the node, so the shop can talk to it
 * directly. Pages and entrances sink by the same amount on small windows.
 */
import { bubblePicture, signMedal, stripPicture, togglePicture } from '../../../src/art/kit';
import { counterPicture, shelfPicture } from '../../../src/art/shopfront';
import { Label, LEAST_HEIGHT, type Node, stage, type Toggle, ToggleGroup } from '../../../src/engine';
import {
  add,
  button,
  group,
  image,
  label,
  listView,
  type Part,
  pictureButton,
  row,
  titleSign,
  toggle,
  window,
} from '../../../src/kit';
import { refreshbutton } from '../../../src/offers/shops/refreshbutton';
import { shopentrances } from '../../../src/offers/shops/shopentrances';
import { shopindexselecter } from '../../../src/offers/shops/shopindexselecter';
import { shopkeeper } from '../../../src/offers/shops/shopkeeper';
import buildEntrance from './shopenteritem';

/** Parts of which every shop is built: what stands behind the counter, the shelves, their pages, and the street outside. */

/** The shelves begin right of the keeper. */
export const SHELF = { x: 112, width: 912, height: 190 };
/**
 * The rows lie 133 + 57 = 190 apart, exactly SHELF.height, so they meet without a gap. Change the
 * height and these must change too.
 */
export const LINES = [133, -57];
/** On small windows that are higher than a phone's, the fingers get some of the room that is free below. */
const lower = () => (stage.isSmall ? Math.min(24, (stage.size.height - LEAST_HEIGHT) / 2) : 0);
/** Pages and what renews the goods stand between shelves and entrances, where a finger needs room for each. */
export const BELOW = {
  // A getter, because the window's size has to be read when a part is built, not when the module
  // loads. With 20 units to spare on a small window, lower() gives 10 and y is -195; from 48 on it
  // stays at -209. Spreading BELOW copies the number of that moment.
  get y() {
    return -185 - lower();
  },
  height: 56,
};

/** The shelf at each height, with whatever stands on it. */
export const shelves = (...goods: Part[]): Node =>
  group(
    { name: 'shelves', x: SHELF.x },
    ...LINES.map((y) => image(shelfPicture(SHELF.width, SHELF.height), { name: 'shelf', y })),
    ...goods,
  );

/** Over what has gone already. */
export const soldOutMark = (): Node =>
  add(
    image(stripPicture(132, 40), { name: 'soldout', y: 24, width: 132, height: 40, angle: 10 }),
    label({ type: 'title', size: 30, color: '#FFD98A', text: '售罄', y: 2 }),
  ).node;

/**
 * Takes the shelves' x, so the sign stays centred above them.
 */
export function shopSign(): Node {
  return group({ name: 'sign', x: SHELF.x, y: 258, width: 460 }, titleSign('商城'));
}

/**
 * Height of the window that shows the keeper. Its y is STAND / 2 - 288, so the lower edge stays at
 * -288 for any value and the upper one moves: 172 for 460.
 */
const STAND = 460;

export function keeperBehindCounter(): shopkeeper {
  const lblLine = label({ name: 'lblLine', size: 19, lines: 3, width: 200, height: 76, y: 8, align: 'left' });
  const bubble = group(
    { name: 'bubble', x: -470, y: 168 },
    image(bubblePicture('left', 228, 108), { width: 228, height: 108 }),
    lblLine,
  );
  // Puts the figure's origin on the window's lower edge, 230 below its middle.
  const figurenode = group({ name: 'figure', y: -STAND / 2 });
  // Nobody's feet are seen below the counter.
  const stand = window({ name: 'stand', x: -478, y: STAND / 2 - 288, width: 330, height: STAND }, figurenode);
  // The counter follows the stand so that it covers the figure's lower part.
  const keeper = group({ name: 'keeper' }, stand, image(counterPicture(), { x: -478, y: -232 }), bubble);
  return keeper.with(shopkeeper, { figurenode, bubble, lblLine }).getComponent(shopkeeper)!;
}

/**
 * Icon and cost are added to the button beside its own text, and the component sits on the
 * button's node. The height is that of the page numbers, so both match when they stand in one
 * line.
 */
export function refreshButton(place: { x: number; y: number }): refreshbutton {
  const btnRefresh = button('btnRefresh', { kind: 'wood', tip: 'refresh_', width: 184, height: BELOW.height, ...place });
  const costicon = image(null, { name: 'costicon', x: 12, y: 1, width: 34, height: 34 });
  const lblCost = label({
    ...{ name: 'lblCost', type: 'number', size: 20, color: '#FFE6A8' },
    ...{ x: 58, y: 1, width: 54, align: 'left' },
  });
  add(btnRefresh, costicon, lblCost);
  const lblText = btnRefresh.text!.node.getComponent(Label)!;
  return btnRefresh.node.with(refreshbutton, { btnRefresh, lblText, costicon, lblCost }).getComponent(refreshbutton)!;
}

/**
 * The row starts empty: the component is given makeToggle to build the numbers, so pages can be
 * made once their count is known.
 */
export function pageSelecter(): shopindexselecter {
  const arrow = (name: string, sign: 'left' | 'right', x: number) => pictureButton(name, signMedal(sign, 44, 'gold'), { x }).node;
  const [btnLeft, btnRight] = [arrow('btnLeft', 'left', -214), arrow('btnRight', 'right', 214)];
  const numbers = row({ name: 'pages', gap: 0, height: BELOW.height });
  // Every toggle made below joins this group, which ties the pages into one choice.
  const choice = numbers.addComponent(ToggleGroup);
  const makeToggle = (page: number): Toggle => {
    // The picture is the same for both states; opacity alone tells them apart.
    const face = (on: boolean) => image(togglePicture(false, 38), { width: 38, height: 38, opacity: on ? 255 : 130 });
    // Pages count from 0 in code and from 1 on screen: toggle_0 shows 1.
    const number = label({ name: 'lblNum', type: 'number', size: 20, text: String(page + 1) });
    // At 74 by 56 the toggle is larger than its face of 38, which gives a finger more room.
    const result = toggle({ name: `toggle_${page}`, width: 74, height: BELOW.height }, face, number);
    result.group = choice;
    return result;
  };
  return group({ name: 'shopindexselecter', x: SHELF.x, ...BELOW }, numbers, btnLeft, btnRight)
    .with(shopindexselecter, { btnLeft, btnRight, row: numbers, makeToggle })
    .getComponent(shopindexselecter)!;
}

/**
 * Provides two holders for entrances, a scrolling list and a plain row, with the same builder for
 * both. Its y uses lower() as BELOW does, so it stays 253 - 185 = 68 below the pages.
 */
export function entranceBar(): shopentrances {
  const list = listView({ name: 'entrancelist', width: SHELF.width, height: 74, horizontal: true, cell: buildEntrance });
  const layout = row({ name: 'entrances', gap: 8, height: 74 });
  return group({ name: 'shopentrances', x: SHELF.x, y: -253 - lower() }, list, layout)
    .with(shopentrances, { layout, list, makeItem: buildEntrance })
    .getComponent(shopentrances)!;
}
