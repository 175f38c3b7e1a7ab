/*
 * Builds the plate that shows what a place has earned while idle: a rocking cart, four outputs, a
 * bar with percentage and countdown, and a button to harvest. The cart carries four load pictures
 * and one clip for each, so choosing a clip chooses the load that is seen. The chapteridleitem
 * component gets the cart's player along with the outputs and the labels.
 */
import { nameBoard, sealPicture } from '../../../src/art/kit';
import { CART, cartPicture } from '../../../src/art/map/cart';
import { chapteridleitem } from '../../../src/campaign/idle/chapteridleitem';
import { pveoutputamountitem } from '../../../src/campaign/idle/pveoutputamountitem';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { button, grid, group, image, label, progressBar } from '../../../src/kit';

const SIZE = { width: 344, height: 104 };
/**
 * These numbers name the children load0 to load3 as well as the clips' tracks; the two must agree,
 * or a track finds no picture.
 */
const LOADS = [0, 1, 2, 3];

/**
 * One output, an icon and its amount; it takes no arguments, so the index that map passes is
 * ignored.
 */
function amount() {
  const icon = image(null, { name: 'icon', x: -27, width: 22, height: 22 });
  const lblAmount = label({ name: 'lblAmount', type: 'number', size: 16, color: '#FFF0CC', x: 12, width: 52, align: 'left' });
  return group({ name: 'output', width: 77, height: 28 }, icon, lblAmount).with(pveoutputamountitem, { icon, lblAmount });
}

/** The cart rocks; of its loads one is seen. */
const rocks = (load: number): Clip => ({
  name: `caibao_${load + 1}`,
  seconds: 3.2,
  loop: true,
  tracks: [
    ...LOADS.map((other) => ({
      path: `load${other}`,
      property: 'opacity' as const,
      keys: [[0, other === load ? 255 : 0]] as const,
    })),
    {
      path: '',
      property: 'angle',
      keys: [
        [0, -1],
        [1.6, 1, 'inout'],
        [3.2, -1, 'inout'],
      ],
    },
  ],
});

/** The badge says where the income comes from: a camp on the map, or stages along a list. */
export default (badge = '营') => {
  const rows = [0, 1, 2, 3].map(amount);
  const getbtn = button('getbtn', { kind: 'jade', tip: 'harvest', width: 80, height: 50, x: 126, y: 16 });
  // Shared by percentage and countdown to keep both on one line under the bar.
  const below = { size: 14, y: -33 };
  const lblPercent = label({ ...below, name: 'lblPercent', type: 'number', color: '#FFE6A8', x: -28, width: 46, align: 'left' });
  const lblCountdown = label({
    ...below,
    name: 'lblCountdown',
    type: 'note',
    color: '#F0DDB4',
    x: 62,
    width: 190,
    align: 'right',
  });
  const bar = progressBar('gold', { width: 214, height: 6, x: 56, y: -17 });
  // Load 0 alone is visible until a clip sets the opacities.
  const cart = group(
    { name: 'carriage', ...CART, x: -120, y: 12, scale: 0.8 },
    ...LOADS.map((load) => image(cartPicture(load), { name: `load${load}`, opacity: load ? 0 : 255 })),
  );
  const carriage = cart.addComponent(ClipPlayer);
  // Clips are numbered from 1: index 2 holds caibao_3, which shows load2 and hides the other
  // three.
  carriage.clips = LOADS.map(rocks);
  return group(
    { name: 'chapteridleitem', ...SIZE },
    image(nameBoard(SIZE.width, SIZE.height), SIZE),
    cart,
    image(sealPicture(badge, 30), { x: -154, y: 34, width: 30, height: 30 }),
    grid({ name: 'outputs', width: 156, height: 58, x: 6, y: 18 }, ...rows),
    getbtn,
    bar,
    lblPercent,
    lblCountdown,
  ).with(chapteridleitem, {
    rows: rows.map((row) => row.getComponent(pveoutputamountitem)!),
    getbtn: getbtn.node,
    lblCountdown,
    lblPercent,
    bar,
    carriage,
  });
};
