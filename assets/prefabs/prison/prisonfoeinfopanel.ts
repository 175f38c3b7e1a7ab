/*
 * Builds a paper about a floor's foes: a framed view of the tower with its floor number and level,
 * a list of awards, a row of enemies and a button to confirm. Scenery, captions and frames are
 * finished here; the lists start empty. The prisonfoeinfopanel component gets the lists, both
 * labels and the builder of enemy heads.
 */
import { cardPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { LAMP, lampPicture } from '../../../src/art/prison/lamps';
import { towerScenery } from '../../../src/art/prison/tower';
import { flat } from '../../../src/art/scenery';
import { itemCell } from '../../../src/common/cells';
import { button, group, image, label, paperPanel, row, scrollList, window } from '../../../src/kit';
import { prisonfoeinfopanel } from '../../../src/outings/prison/prisonfoeinfopanel';
import buildHead from '../pve/pvelinehead';

const VIEW = { width: 400, height: 190 };

/**
 * Puts a heading and a rule on one line within the given width. For x 214 and width 480 the
 * heading spans -26 to 104 and the rule 109 to 449.
 */
const caption = (words: { tip?: string; text?: string }, x: number, y: number, width: number) => [
  label({ ...words, type: 'heading', size: 22, align: 'left', width: 130, x: x - width / 2 + 65, y }),
  image(dividerPicture(width - 140), { x: x + 65, y }),
];

export default () => {
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 23, width: 290, y: 2, style: { shortens: true } });
  const lblFloor = label({ name: 'lblFloor', type: 'number', size: 30, color: '#5A1E12', x: 60, y: -34 });
  // The scenery is about 794 by 446, far larger than the window of 400 by 190, so just a part of
  // it shows. The card behind is 18 wider and 20 higher, which makes the frame.
  const floor = group(
    { name: 'floor', x: -262, y: 96 },
    image(cardPicture('normal', VIEW.width + 18, VIEW.height + 20), { width: VIEW.width + 18, height: VIEW.height + 20, y: -1 }),
    window(
      { name: 'window', ...VIEW },
      image(flat(towerScenery(), 1280 * 0.62, 720 * 0.62), { y: -70 }),
      image(lampPicture('here'), { x: 60, y: -16, width: LAMP.width * 1.3, height: LAMP.height * 1.3 }),
      lblFloor,
    ),
    group({ x: -34, y: 74 }, image(nameBoard(320, 42), { width: 320, height: 42 }), lblLevel),
  );
  const listAward = scrollList({
    name: 'listAward',
    width: 480,
    height: 100,
    x: 214,
    y: 96,
    kind: 'row',
    gap: 10,
    // The list wants a node, so the cell's component is unwrapped here.
    cell: () => itemCell({ size: 84 }).node,
  });
  // Anchored at its left end, so heads added later line up from x -470 towards the right.
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -470, y: -116, height: 126, spaceX: 10 });
  return paperPanel(
    'prisonfoeinfopanel',
    { size: [1000, 470], title: 'foe', valance: 'night' },
    floor,
    ...caption({ tip: 'awardtitle' }, 214, 170, 480),
    listAward,
    ...caption({ tip: 'enemyinfo' }, -120, -34, 700),
    listEnemy,
    button('confirmbtn2', { tip: 'assassination_', x: 344, y: -122, width: 220, height: 74, size: 32 }),
  ).with(prisonfoeinfopanel, { listAward, listEnemy, lblLevel, lblFloor, petHeadPrefab: buildHead });
};
