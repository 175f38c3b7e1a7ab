/*
 * Lays out an activity page over one wide scene: a beauty at the left, a slip of text along the
 * top and five lamps climbing to the right. Each lamp is a record of its cell, labels and touch
 * area together with the node that holds them. The nodes become children of the page, and the same
 * records go to the component, which fills them in. The main target stands below the lamps, and
 * the gift button sits under the beauty.
 */
import { cardPicture, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, left, redDot, touchable } from '../../../src/kit';
import { activitybeautycharmnewkpimodule, type Lamp } from '../../../src/offers/activities/tasks/activitybeautycharmnewkpimodule';
import { PAGE } from '../goodcharge/goodchargepanel';

/**
 * With no x or y given, the scene and its frame stay in the middle of the page.
 */
const STAGE = { width: 760, height: 460 };
/**
 * The button reuses this x, so it stays centred under her when she is moved.
 */
const FEET = { x: -250, y: -162 };
/** What it is about. */
const SLIP = { x: 57, y: 160, width: 540, height: 122 };
/** The lamps rise from her hand to the sky. */
const PLACES = [
  [-72, -112],
  [26, -70],
  [124, -26],
  [222, 24],
  [326, 60],
] as const;

export default () => {
  // The result is wider than Lamp because the page also needs the node to place each lamp. Array
  // order is lamp order, from the lowest at the left to the highest at the right.
  const lamps = PLACES.map(([x, y], i): Lamp & { node: ReturnType<typeof group> } => {
    const cell = itemCell({ size: 70 });
    const numlab = label({ name: 'numlab', type: 'scenery', size: 17, x: 8, y: -25, width: 82 });
    const targetlab = label({ name: 'targetlab', type: 'scenery', size: 20, y: -52, width: 80 });
    // This hidden area is 84 wide over a 70 cell, so it reaches 7 past each edge. Its names count
    // from 1 while the lamps count from 0: lamp0 holds clicktask1.
    const tasknode = group({ name: `clicktask${i + 1}`, width: 84, height: 84, active: false }, redDot({ x: 34, y: 34 }));
    touchable(tasknode);
    return { cell, numlab, targetlab, tasknode, node: group({ name: `lamp${i}`, x, y }, cell, numlab, targetlab, tasknode) };
  });
  const beautyposnode = group({ name: 'beautyposnode', ...FEET });
  const natureicon = image(null, { name: 'natureicon', x: SLIP.x - 243, y: 201, width: 30, height: 30 });
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 24, x: SLIP.x - 223, y: 201, width: 92 });
  const lblActivityTime = label({
    ...{ ...left, name: 'lblActivityTime', type: 'note', size: 16, color: '#2F7A34' },
    ...{ x: SLIP.x - 125, y: 201, width: 384 },
  });
  // The slip spans x -213 to 327. Text starting at -202 and 518 wide ends at 316, which leaves 11
  // at both edges. The time line above also ends at 316, starting from -68 with a width of 384.
  const line = { ...left, x: SLIP.x - 259, width: 518 } as const;
  const lblActivityContent = label({ ...line, name: 'lblActivityContent', size: 17, y: 172 });
  const lblActivityContent3 = label({ ...line, name: 'lblActivityContent3', type: 'note', size: 16, y: 134, lines: 2 });
  const maintargetlab = label({ name: 'maintargetlab', type: 'scenery', size: 40, x: 270, y: -182, width: 220 });
  return group(
    { name: 'activitybeautycharmnewkpimodule', ...PAGE },
    image(flat(sceneryFor('BeautyHouseScene', true), STAGE.width, STAGE.height), STAGE),
    image(stageFrame(STAGE.width + 20, STAGE.height + 20)),
    beautyposnode,
    image(cardPicture('normal', SLIP.width, SLIP.height), SLIP),
    ...[natureicon, namelab, lblActivityTime, lblActivityContent, lblActivityContent3],
    ...lamps.map(({ node }) => node),
    maintargetlab,
    button('circlebg', { kind: 'red', tip: 'giftgive', width: 136, height: 52, size: 23, x: FEET.x, y: -194 }),
  ).with(activitybeautycharmnewkpimodule, {
    ...{ beautyposnode, natureicon, namelab, lblActivityTime, lblActivityContent, lblActivityContent3, maintargetlab, lamps },
  });
};
