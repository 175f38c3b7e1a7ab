/*
 * Builds a panel with a skill's icon, name and description at the top, a place for its levels in
 * the middle, and the practice with its bar, chance, two prices and button below. The parts go to
 * petskillbornpanel, which also receives the builder of a level. Bar, chance and prices stand
 * together in contentnode, so they can be hidden in one step, apart from the buttons.
 */
import { dividerPicture, framePicture, lockPicture } from '../../../src/art/kit';
import { growthArrow } from '../../../src/art/limelight';
import { RichText } from '../../../src/engine';
import { petskillbornpanel } from '../../../src/generals/growth/petskillbornpanel';
import { button, group, image, label, left, touchable, valueBar } from '../../../src/kit';
import buildLevel from './petskilllvdescribe';

/** A board of 560 × 600: the skill above, what it does in the middle, and the practice below. */
export default () => {
  const icon = image(null, { name: 'icon', x: -196, y: 222, width: 92, height: 92 });
  const circlesprite = image(framePicture('circle_1'), { x: -196, y: 222, width: 102, height: 102 });
  const locknode = image(lockPicture(), { name: 'locknode', x: -196, y: 222, width: 42, height: 42, active: false }).node;
  const namelab = label({ ...left, type: 'board', size: 32, x: -128, y: 248, width: 220 });
  const limitlab = label({ ...left, type: 'number', size: 25, color: '#FFD98A', x: 96, y: 248, width: 120 });
  const describelab = label({ ...left, type: 'note', size: 21, color: '#D8BC94', x: -128, y: 202, width: 366, lines: 2 });
  const hint = group({ name: 'hintlab', y: -266, width: 500, height: 28 });
  hint.color = '#FFB43C';
  const hintlab = Object.assign(hint.addComponent(RichText), { size: 22, maxWidth: 500, align: 'center' as const });

  // Stays empty here; petskillbornpanel receives it together with levelPrefab.
  const levels = group({ name: 'levels', y: 32 });
  const arrow = image(growthArrow(true), { name: 'arrow', y: 32, angle: -90, width: 26, height: 28 }).node;
  // Stands at y -130, between the bar at -110 and the prices at -145, so it overlaps contentnode
  // when both are shown.
  const maxskilllab = label({ tip: 'maxskilltip', type: 'board', size: 28, y: -130, width: 460 }).node;

  const caption = (text: { tip: string }, x: number, y: number, width: number) =>
    label({ ...left, ...text, type: 'board', size: 22, color: '#E8C890', x, y, width });
  const gnosisbar = valueBar('gold', { name: 'gnosisbar', x: 40, y: -110, width: 380, height: 24, text: true });
  const chancelab = label({ ...left, type: 'board', size: 26, x: -136, y: -145, width: 110 });
  const priceicons = [0, 1].map((i) => image(null, { width: 38, height: 38, name: `price${i}` }));
  // Each number begins one unit after the area of its icon: the first area runs from x 19 to 69
  // and the number starts at 70, the second ends at 199 and its number starts at 200.
  const prices = [0, 1].map((i) =>
    label({ ...left, type: 'number', size: 25, color: '#FFFFFF', x: 70 + i * 130, y: -145, width: 90 }),
  );
  // The panel is declared further down, so it must not be read yet. The outer call just keeps the
  // place, 0 or 1, and the inner function reads the panel when the touch comes; reading it at once
  // would throw.
  const open = (place: number) => () => panel.getComponent(petskillbornpanel)!.onItemClick(place);
  const things = priceicons.map((price, i) => {
    const area = group({ name: `costicon${i}`, x: 44 + i * 130, y: -145, width: 50, height: 50 }, price);
    touchable(area, open(i));
    return area;
  });
  const contentnode = group(
    { name: 'contentnode' },
    caption({ tip: 'gnosisvalue' }, -244, -110, 80),
    gnosisbar,
    caption({ tip: 'successrate' }, -244, -145, 104),
    chancelab,
    ...things,
    ...prices,
  );
  const upgradebtn = button('upgradebtn', { tip: 'practice_', size: 32, y: -208, width: 220, height: 76 });
  const off = (name: string, x: number, y: number) =>
    button(name, { kind: 'wood', tip: 'putoff', size: 26, x, y, width: 140, height: 66, active: false }).node;
  // The first leaves room for the practice button, ending at x -118 where that one begins at -110.
  // The second has the same centre as the practice button and overlaps it if both are shown.
  const [cancelbtn, cancelbtn2] = [off('cancelbtn', -188, -208), off('cancelbtn2', 0, -208)];
  const uplab = label({ name: 'uplab', type: 'title', size: 44, y: 58, outline: true, active: false });
  const panel = group(
    { name: 'petskillbornpanel', width: 560, height: 600 },
    icon,
    circlesprite,
    locknode,
    namelab,
    limitlab,
    describelab,
    image(dividerPicture(480), { y: 164, width: 480, opacity: 150 }),
    levels,
    arrow,
    maxskilllab,
    contentnode,
    upgradebtn,
    cancelbtn,
    cancelbtn2,
    hint,
    uplab,
  );
  return panel.with(petskillbornpanel, {
    icon,
    circlesprite,
    locknode,
    namelab,
    describelab,
    limitlab,
    hintlab,
    levels,
    arrow,
    contentnode,
    maxskilllab,
    prices,
    priceicons,
    chancelab,
    gnosisbar,
    upgradebtn,
    cancelbtn,
    cancelbtn2,
    uplab,
    levelPrefab: buildLevel,
  });
};
