/*
 * Lays out four ways to go on one sheet: a large gate at the left and three smaller towers beside
 * it. door builds a tower and returns its button together with the veil, plate and label that mark
 * it closed, and the panel component receives these sets as doors, next to the main button.
 */
import { FONT_BRUSH } from '../../../src/art/brush';
import { closedVeil, towerCard } from '../../../src/art/ghostvalley/tower';
import { nameBoard } from '../../../src/art/kit';
import { ghostvalleyselectpanel } from '../../../src/contests/ghostvalley/ghostvalleyselectpanel';
import { ATT_TYPE } from '../../../src/data/constants';
import { group, image, label, paperPanel, pictureButton } from '../../../src/kit';

const VALLEY = [296, 412] as const;
const TOWER = [216, 372] as const;

const name = (text: string, y: number, size: number) =>
  label({ type: 'title', text, size, y, style: { font: FONT_BRUSH, outline: { color: '#2A120A', width: 6 } } });

/** A tower of an element: its days stand at its foot while it is closed. */
function door(button: string, text: string, kind: number, x: number) {
  // The veil joins the button before the day text and the name, so both of them stay above it.
  // Only the button takes x; the parts inside are placed around its own centre.
  const [width, height] = TOWER;
  const blacklayer = image(closedVeil(width, height), { name: 'blacklayer' }).node;
  const timebg = image(nameBoard(width - 16, 44), { name: 'timebg', width: width - 16, height: 44, y: -130 }).node;
  const timelabel = label({ name: 'timelabel', type: 'scenery', size: 21, width: width - 34, y: -130 });
  const enterbtn = pictureButton(
    button,
    towerCard(kind, width, height),
    { x, y: -8 },
    blacklayer,
    timebg,
    timelabel,
    name(text, 120, 38),
  );
  return { enterbtn, timelabel, timebg, blacklayer };
}

export default () => {
  const { ATT_ALL, ATT_WATER, ATT_FIRE, ATT_WOOD } = ATT_TYPE;
  // Unwrapped to its node here, while each door hands over the button object itself, so the
  // component gets two different kinds of value.
  const mainbtn = pictureButton('mainbtn', towerCard(ATT_ALL, ...VALLEY), { x: -372, y: -8 }, name('鬼谷', 134, 50)).node;
  // The component sees the towers in this order. Their centres lie 234 apart, which leaves 18
  // between cards 216 wide.
  const doors = [
    door('waterbtn', '沉水塔', ATT_WATER, -92),
    door('firebtn', '流火塔', ATT_FIRE, 142),
    door('woodbtn', '生木塔', ATT_WOOD, 376),
  ];
  return paperPanel(
    'ghostvalleyselectpanel',
    { size: [1080, 490], title: 'ghostvalley', valance: 'night' },
    group({ name: 'ways' }, mainbtn, ...doors.map(({ enterbtn }) => enterbtn)),
  ).with(ghostvalleyselectpanel, { mainbtn, doors });
};
