/*
 * Builds one attribute row for the views of levels, classes and stars: an icon on a tile, the
 * attribute's name, the value before, an arrow and the value after. Names and numbers are left
 * empty for the upgradelevelattitem component, which also gets the list of icon pictures to choose
 * from.
 */
import { emblem } from '../../../src/art/emblem';
import { tilePicture } from '../../../src/art/kit';
import { growthArrow, rowSheen } from '../../../src/art/limelight';
import { upgradelevelattitem } from '../../../src/generals/growth/upgradelevelattitem';
import { group, image, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [496, 44];
/** Life, attack, outer and inner defence, speed, armour piercing. */
const ICONS = ['buff_107', 'buff_101', 'buff_104', 'buff_105', 'buff_109', 'buff_108'];

/** A row of a general's attributes: before a step on the left, after it on the right. */
export default () => {
  const bg = image(rowSheen(WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT }).node;
  // Has no picture at first; the ones it can show go to the component as iconframes, in the order
  // of ICONS.
  const icon = image(null, { name: 'icon', width: 28, height: 28 });
  const tile = group({ x: -222 }, image(tilePicture(1, 36)), icon);
  const typelab = label({
    name: 'typelab',
    type: 'board',
    size: 24,
    color: '#FFF0CC',
    x: -192,
    anchor: [0, 0.5],
    align: 'left',
    width: 134,
  });
  const number = (name: string, x: number) =>
    label({ name, type: 'number', size: 27, color: '#FFFFFF', x, anchor: [1, 0.5], align: 'right', width: 112 });
  // Numbers are anchored at their right ends, so they grow to the left and their last digits stay
  // in line from row to row. The first takes -38 to 74, clear of typelab, which ends at -58.
  const [curlab, nextlab] = [number('curlab', 74), number('nextlab', 226)];
  const jiantou = image(growthArrow(true), { name: 'jiantou', x: 102, angle: -90, width: 22, height: 24 }).node;
  // Ends at 84, over the space of curlab and just short of the arrow, and so starts hidden.
  const gainlab = label({
    name: 'gainlab',
    type: 'number',
    size: 25,
    color: '#7CE68A',
    x: 84,
    anchor: [1, 0.5],
    align: 'right',
    active: false,
  });
  const parts = { bg, icon, typelab, curlab, nextlab, jiantou, gainlab, iconframes: ICONS.map(emblem) };
  return group(
    { name: 'upgradelevelattitem', width: WIDTH, height: HEIGHT },
    bg,
    tile,
    typelab,
    curlab,
    nextlab,
    jiantou,
    gainlab,
  ).with(upgradelevelattitem, parts);
};
