/*
 * Builds one attribute row of the awakening page: a name, the present value and the green one
 * beside it with an upright arrow. The texts are filled by the upgradestarattitem component; the
 * page uses bg to stripe its rows.
 */
import { growthArrow, rowSheen } from '../../../src/art/limelight';
import { upgradestarattitem } from '../../../src/generals/growth/upgradestarattitem';
import { group, image, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [496, 44];

export default () => {
  const bg = image(rowSheen(WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT }).node;
  const typelab = label({
    name: 'typelab',
    type: 'board',
    size: 24,
    color: '#FFF0CC',
    x: -222,
    anchor: [0, 0.5],
    align: 'left',
    width: 120,
  });
  // Spans -66 to 64, anchored at the right so that the digits of all rows line up.
  const attlab = label({
    name: 'attlab',
    type: 'number',
    size: 27,
    color: '#FFFFFF',
    x: 64,
    anchor: [1, 0.5],
    align: 'right',
    width: 130,
  });
  const addlab = label({
    name: 'addlab',
    type: 'number',
    size: 27,
    color: '#7CE68A',
    x: 226,
    anchor: [1, 0.5],
    align: 'right',
    width: 116,
  });
  // Fits between attlab, which ends at 64, and addlab, which begins at 110.
  const icon = image(growthArrow(true), { name: 'icon', x: 98, width: 22, height: 24 }).node;
  return group({ name: 'upgradestarattitem', width: WIDTH, height: HEIGHT }, bg, typelab, attlab, addlab, icon).with(
    upgradestarattitem,
    { bg, typelab, attlab, addlab, icon },
  );
};
