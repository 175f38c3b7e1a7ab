/*
 * Builds a plate of two boards: at the left the land where the player is, at the right the camp's
 * output rates with a button to harvest. The left card carries its own chapterinfoitem component,
 * which is passed on to chapteridlerateitem with the four rates. The sign for a full store and the
 * collecting effect are built inactive.
 */
import { nameBoard, rowPicture, sealPicture } from '../../../src/art/kit';
import { chapteridlerateitem } from '../../../src/campaign/idle/chapteridlerateitem';
import { chapterinfoitem } from '../../../src/campaign/idle/chapterinfoitem';
import { chapteroutputrateitem } from '../../../src/campaign/idle/chapteroutputrateitem';
import { beautycangetitem } from '../../../src/campaign/map/beautycangetitem';
import { stage } from '../../../src/engine';
import { button, column, group, image, label, touchable, window } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';
import buildBeauty from './beautycangetitem';

/**
 * The two boards below fill this width: one spans -148 to -18, the other -16 to 148.
 */
const SIZE = { width: 296, height: 104 };
const CARD = { width: 112, height: 64 };
/** Where the player is stands on a board of its own; the other one bears the seal of the camp, whose cart waits at the right. */
const [PLACE, CAMP] = [
  { width: 130, height: 104, x: -83 },
  { width: 164, height: 104, x: 66 },
];

/** Where the player is: the land, and below it the level with its title. */
function place() {
  // Slightly wider than the card's 112, so the window cuts 1 off each side.
  const view = image(null, { name: 'view', width: 114, height: 64 });
  const lblTitle = label({ name: 'lblTitle', type: 'scenery', size: 14, tip: 'currentposition', x: -14, y: 20 });
  // Common to level and name, which share the line at y -45.
  const text = { type: 'note', size: 15, color: '#FFE6A8', y: -45 } as const;
  // A phone's large letters leave room for the title alone; the level stands at the top of the map, too.
  const lblLevel = label({ ...text, name: 'lblLevel', x: -34, width: 44, align: 'right', active: !stage.isSmall });
  // On a small stage the name takes the whole width in the middle. Otherwise it starts at -8, just
  // right of the level, which ends at -12. The choice is made once, when the node is built.
  const lblName = label({ ...text, name: 'lblName', ...(stage.isSmall ? { width: 112 } : { x: 26, width: 68, align: 'left' }) });
  const beauty = buildBeauty();
  beauty.setPosition(38, 8).scale = 0.34;
  // The caption would be too small to read at this scale, so it is made transparent; the lookup
  // relies on the child's name in beautycangetitem.
  beauty.getChild('lab')!.opacity = 0;
  // An empty stand for a reference that the component takes; this card has no such sign to show.
  const curIdleIcon = group({ name: 'curIdleIcon' });
  // Leaves a border of 4 around the card.
  const frame = { width: CARD.width + 8, height: CARD.height + 8 };
  const node = group(
    { name: 'chapterinfoitem', ...CARD, x: -84, y: 12 },
    image(rowPicture(true, frame.width, frame.height), frame),
    window({ name: 'window', ...CARD }, view),
    beauty,
    lblTitle,
    lblLevel,
    lblName,
  );
  // The component is added only after this, so the handler looks it up at the tap, not now.
  const touch = touchable(node, () => node.getComponent(chapterinfoitem)!.onClickEvent());
  const card = { view, lblTitle, lblLevel, lblName, beauty: beauty.getComponent(beautycangetitem)!, curIdleIcon, touch };
  // Returns the component rather than the node, since the plate needs it as a reference and can
  // place it as a child all the same.
  return node.with(chapterinfoitem, card).getComponent(chapterinfoitem)!;
}

/**
 * One output rate: an icon with the figure to its right. Four of them, 22 high each, fill 88 of
 * the column's 96.
 */
function rate() {
  const icon = image(null, { name: 'icon', x: -34, width: 20, height: 20 });
  const lblRate = label({ name: 'lblRate', type: 'number', size: 15, color: '#FFF0CC', x: 14, width: 70, align: 'left' });
  return group({ name: 'output', width: 92, height: 22 }, icon, lblRate).with(chapteroutputrateitem, { icon, lblRate });
}

export default () => {
  const card = place();
  const rows = [0, 1, 2, 3].map(rate);
  // Stands just left of the camp's seal, with 1 between them.
  const fullSign = image(sealPicture('满', 34), { name: 'full', x: 95, y: 33, width: 30, height: 30, active: false }).node;
  const getbtn = button('getbtn', { kind: 'wood', tip: 'harvest', width: 66, height: 54, size: 18, x: 106, y: -15 });
  // Shares the button's place, so collecting plays right over it; the two must be moved together.
  const effect = effectPrefab('effect/scene/collect').setPosition(106, -15);
  effect.active = false;
  return group(
    { name: 'chapteridlerateitem', ...SIZE },
    image(nameBoard(PLACE.width, PLACE.height), { name: 'platebg', ...PLACE }),
    image(nameBoard(CAMP.width, CAMP.height), CAMP),
    image(sealPicture('营', 28), { x: 125, y: 33, width: 28, height: 28 }),
    card,
    column({ name: 'outputs', width: 92, height: 96, x: 34 }, ...rows),
    getbtn,
    fullSign,
    effect,
  ).with(chapteridlerateitem, {
    card,
    rows: rows.map((row) => row.getComponent(chapteroutputrateitem)!),
    fullSign,
    effect: effect.getComponent(simpleani)!,
  });
};
