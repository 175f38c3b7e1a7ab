/*
 * Stacks the states of a skill's icon in one cell and hands them to petskill. It starts as an
 * empty one: the frame with the plus and the small plate for the number are active, while icon,
 * circle, lock and name are hidden.
 */
import { footPlate } from '../../../src/art/cells';
import { framePicture, lockPicture, signMedal } from '../../../src/art/kit';
import { petskill } from '../../../src/generals/growth/petskill';
import { add, group, image, label } from '../../../src/kit';

/** The round icon of a skill, 84 units wide; an empty one has a plus. */
export default () => {
  const emptynode = add(
    image(framePicture('circle_1'), { name: 'emptynode', width: 80, height: 80 }),
    image(signMedal('plus', 44), { width: 44, height: 44 }),
  ).node;
  const icon = image(null, { name: 'icon', width: 74, height: 74, active: false });
  const circlesprite = image(null, { name: 'circlesprite', width: 82, height: 82, active: false });
  const lock = image(lockPicture(), { name: 'lock', width: 36, height: 36, active: false }).node;
  const classlab = label({ name: 'classlab', type: 'number', size: 21, color: '#FFF6DC', outline: true });
  const classnode = add(image(footPlate(40, 26), { name: 'classnode', x: 26, y: -28, width: 40, height: 26 }), classlab).node;
  // The name lies outside the cell: it is centred at y -56, below the edge at -42, and is 120 wide
  // against 84. A row that shows it must leave that room.
  const namelab = label({ name: 'namelab', type: 'board', size: 21, width: 120, y: -56, active: false });
  return group({ name: 'petskill', width: 84, height: 84 }, emptynode, icon, circlesprite, lock, classnode, namelab).with(
    petskill,
    {
      icon,
      circlesprite,
      classnode,
      classlab,
      lock,
      namelab,
      emptynode,
    },
  );
};
