/*
 * Builds the awakening page: a row of four lamps, the present name and the next with an arrow
 * between, five attribute rows, and six places for what is spent. Lamps are drawn twice, unlit
 * ones below and coloured ones above. The petupgradestar component gets the coloured lamps with
 * their five possible pictures, the rows, the empty places and the item builder to fill them with.
 */
import { awakenLamp } from '../../../src/art/growth';
import { dividerPicture } from '../../../src/art/kit';
import { growthArrow } from '../../../src/art/limelight';
import { petupgradestar } from '../../../src/generals/growth/petupgradestar';
import { upgradestarattitem } from '../../../src/generals/growth/upgradestarattitem';
import { button, group, image, label } from '../../../src/kit';
import buildItem from '../pet/upgradeitem';
import buildRow from './upgradestarattitem';

/**
 * The middle of the board, from the screen's left edge; the lamps and the item places are spread
 * evenly around it or to its left.
 */
const MIDDLE = 274;
/** Two rows of three. */
const PLACES = [98, 206, 314].flatMap((x) => [{ x, y: -152 }]).concat([98, 206, 314].map((x) => ({ x, y: -266 })));

/** Four lamps above two names, what the next one adds, and what it burns. */
export default () => {
  const bgFrames = [0, 1, 2, 3, 4].map((colour) => awakenLamp(colour));
  // Kept out of bgFrames, so an index into that list is the number of a colour.
  const unlit = awakenLamp(-1);
  // Gives 118, 222, 326 and 430, whose middle is 274.
  const lamps = [0, 1, 2, 3].map((i) => 118 + i * 104);
  // Each lies exactly over an unlit lamp, so hiding one lets the unlit lamp show.
  const framebgs = lamps.map((x) => image(bgFrames[0], { name: 'framebg', x, y: 238, width: 92, height: 92 }));
  const name = (field: string, x: number) => label({ name: field, type: 'board', size: 30, x, width: 190 });
  const [curdeslab, nextdeslab] = [name('curdeslab', -142), name('nextdeslab', 122)];
  const guide = image(growthArrow(true), { name: 'guide', x: -10, angle: -90, width: 26, height: 28 }).node;
  const rows = [0, 1, 2, 3, 4].map(
    (i) =>
      buildRow()
        .setPosition(MIDDLE, 112 - i * 43)
        .getComponent(upgradestarattitem)!,
  );
  // Every other row keeps its sheen, here rows 0, 2 and 4, so that neighbours can be told apart.
  for (const [i, row] of rows.entries()) row.bg.active = i % 2 === 0;
  const costlab = label({
    tip: 'consume',
    type: 'board',
    size: 22,
    color: '#E8C890',
    x: 36,
    y: -94,
    width: 60,
    anchor: [0, 0.5],
    align: 'left',
  }).node;
  // Only empty places, in the order upper row then lower row: index 3 is the left one at -266.
  const itempos = PLACES.map(({ x, y }) => group({ name: 'itempos', x, y, width: 84, height: 84 }));
  const itemsnode = group({ name: 'itemsnode' }, costlab, ...itempos);
  const upgradebtn = button('upgradebtn', { tip: 'awaken_', size: 32, x: 440, y: -284, width: 156, height: 76, zIndex: 2 }).node;
  // At -210 it lies between the two rows of places, in the space that itemsnode leaves when
  // hidden.
  const maxlabel = label({ name: 'maxlabel', type: 'board', size: 28, text: '已达觉醒最高等级', x: MIDDLE, y: -210, width: 420 });
  return group(
    { name: 'petupgradestar' },
    ...lamps.map((x) => image(unlit, { x, y: 238, width: 92, height: 92 })),
    ...framebgs,
    group({ name: 'names', x: MIDDLE + 10, y: 166 }, curdeslab, guide, nextdeslab),
    ...rows,
    image(dividerPicture(440), { x: MIDDLE, y: -82, width: 440, opacity: 150 }),
    itemsnode,
    upgradebtn,
    maxlabel,
  ).with(petupgradestar, {
    framebgs,
    bgFrames,
    curdeslab,
    nextdeslab,
    guide,
    rows,
    itempos,
    itemsnode,
    costlab,
    upgradebtn,
    maxlabel,
    itemPrefab: buildItem,
  });
};
