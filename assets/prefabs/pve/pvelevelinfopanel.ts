/*
 * Builds the level panel with a framed landscape, a scrolling list of awards and a row of enemies,
 * beside the ways in from levelways. The landscape and enemy heads are left empty, and the
 * component gets functions to make them for the level at hand.
 */
import { cardPicture, dividerPicture, nameBoard } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvelevelinfopanel } from '../../../src/campaign/level/pvelevelinfopanel';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, paperPanel, row, scrollList, window } from '../../../src/kit';
import { levelways } from './levelways';
import buildHead from './pvelinehead';

const VIEW = { width: 400, height: 190 };

/**
 * Returns two parts to be spread into the panel. With x 214 and width 480, the heading runs from
 * -26 to 94 and the divider from 99 to 449, above a list that spans -26 to 454.
 */
const caption = (words: { tip?: string; text?: string }, x: number, y: number, width: number) => [
  label({ ...words, type: 'heading', size: 20, align: 'left', width: 120, x: x - width / 2 + 60, y }),
  image(dividerPicture(width - 130), { x: x + 60, y }),
];

export default () => {
  // Empty until a picture from make.land is set, which is drawn at this same size.
  const view = image(null, { name: 'view', ...VIEW });
  const lblLevel = label({ name: 'lblLevel', type: 'board', size: 25, width: 190, y: 2 });
  const land = group(
    { name: 'land', x: -262, y: 96 },
    image(cardPicture('normal', VIEW.width + 18, VIEW.height + 20), { width: VIEW.width + 18, height: VIEW.height + 20, y: -1 }),
    window({ name: 'window', ...VIEW }, view),
    group({ x: -84, y: 74 }, image(nameBoard(210, 42), { width: 210, height: 42 }), lblLevel),
  );
  const listAward = scrollList({
    name: 'listAward',
    width: 480,
    height: 100,
    x: 214,
    y: 96,
    kind: 'row',
    gap: 10,
    // The list is given the cell's node, not the cell component.
    cell: () => itemCell({ size: 84 }).node,
  });
  const listEnemy = row({ name: 'listEnemy', anchor: [0, 0.5], x: -470, y: -112, height: 126, spaceX: 8 });
  const ways = levelways(130, -122, { x: 396, width: 140 });
  return paperPanel(
    'pvelevelinfopanel',
    { size: [1000, 470], title: 'levelinfo', valance: 'bamboo' },
    land,
    ...caption({ text: '首胜礼' }, 214, 170, 480),
    listAward,
    ...caption({ tip: 'enemyinfo' }, -180, -34, 560),
    listEnemy,
    ...ways.parts,
  ).with(pvelevelinfopanel, {
    view,
    lblLevel,
    listAward,
    listEnemy,
    ...ways.fields,
    make: { head: buildHead, land: (chapter) => landPicture(chapter, VIEW.width, VIEW.height) },
  });
};
