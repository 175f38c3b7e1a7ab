import { elementDisc, nameBoard } from '../../../src/art/kit';
import { floorRing } from '../../../src/art/limelight';
import { nightpeaklineup } from '../../../src/contests/nightpeak/nightpeaklineup';
import { stage } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';

/** The names stand below the boards; all of it is a little higher than its holder, so that low screens show the feet. */
const RAISED = 130;
/** On a phone the board with the grade hangs lower: no head may end up behind it. */
const tall = () => (stage.isSmall ? 0.98 : 1.16);

export default () => {
  const generalselectboard = image(floorRing(), { name: 'generalselectboard', x: 35, y: -246, width: 380, height: 82 }).node;
  const beautynode = group({ name: 'beautynode', scale: tall() });
  const petnode = group({ name: 'petnode', scale: tall() });
  const sign = (element: 'water' | 'fire' | 'wood', name: string) =>
    image(elementDisc(element, 40), { name, x: -86, active: false }).node;
  const elements = { 1: sign('water', 'atttype3'), 2: sign('fire', 'atttype2'), 3: sign('wood', 'atttype1') };
  const petname = label({ name: 'petname', type: 'board', size: 22, x: 14, y: 2, width: 150 });
  const playername = label({ name: 'playername', type: 'scenery', size: 21, y: -36, width: 380 });
  const names = group(
    { name: 'names', y: -290 },
    image(nameBoard(220, 42), { width: 220, height: 42 }),
    ...Object.values(elements),
    petname,
    playername,
  );
  return group({ name: 'nightpeaklineup', y: RAISED }, generalselectboard, beautynode, petnode, names).with(nightpeaklineup, {
    ...{ petnode, beautynode, generalselectboard, elements, petname, playername },
  });
};
