/*
 * Lays out an activity page with a beauty on a stage at the left and a tabbed list of awards at
 * the right. The stage side holds an empty node for her figure, her name and nature icon, and four
 * charm readouts that are built as components first and then placed as children. The right side
 * has tabs with a red dot each, the current target, the time and the list. Everything that changes
 * at run time is handed to the page's component at the end, while the captions and pictures stay
 * fixed here.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, signMedal, stageFrame } from '../../../src/art/kit';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { glamouritem } from '../../../src/beauties/gifts/glamouritem';
import { getTips } from '../../../src/data/configdata';
import { Label } from '../../../src/engine';
import { add, group, image, label, left, listView, pictureButton, redDot, right, tabs } from '../../../src/kit';
import { activitybeautycharmkpimodule } from '../../../src/offers/activities/tasks/activitybeautycharmkpimodule';
import { PAGE } from '../goodcharge/goodchargepanel';
import buildAward, { AWARD } from './activitybeautycharmkpiawarditem';

const STAGE = { x: -248, y: 46, width: 260, height: 362 };
/**
 * The right half is placed relative to this x, which is also the centre of the list, so moving it
 * shifts the tabs, the labels and the list together.
 */
const RIGHT = 146;
const PARTS = 3;
const CHARMS = [
  [-64, 21],
  [64, 21],
  [-64, -19],
  [64, -19],
] as const;
/**
 * Drawn once when the module loads and shared by all four charms. The index is shifted by one, so
 * charm 0 pairs with beautynature1 and charm 3 with beautynature4.
 */
const natures = CHARMS.map((_, nature) => emblem(`beautynature${nature + 1}`));

/** One of her charms: its seal, how strong it is, and its level. */
function charm([x, y]: readonly [number, number], i: number): glamouritem {
  const natureIcon = image(null, { name: 'natureIcon', x: -50, width: 28, height: 28 });
  const lblGlamour = label({ ...left, name: 'lblGlamour', type: 'number', size: 18, x: -34, width: 36 });
  const lblLevel = label({ ...left, name: 'lblLevel', type: 'note', size: 16, x: 2, width: 64 });
  const node = group({ name: 'glamouritem', x, y }, natureIcon, lblGlamour, lblLevel);
  // The component receives this label as a field, but it is not added to the node, so the seal
  // alone tells which charm it is.
  const lblNatureName = label({ active: false });
  const result = node.with(glamouritem, { natureIcon, lblNatureName, lblGlamour, lblLevel, iconFrames: natures });
  const cell = result.getComponent(glamouritem)!;
  // This needs the component with its fields filled, so it comes after with. The index is the
  // charm's place in CHARMS, the same order as the frames in natures.
  cell.setGlamourIndex(i);
  return cell;
}

export default () => {
  const nodeBeauty = group({ name: 'nodeBeauty', x: STAGE.x, y: -122, scale: 0.92 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 22, x: STAGE.x + 14, y: -112, width: 110 });
  const natureicon = image(null, { name: 'natureicon', x: STAGE.x - 52, y: -112, width: 32, height: 32 });
  const glamours = CHARMS.map(charm);
  // The tabs start with blank text. Their labels are collected per toggle and passed on as
  // tabLabels, so the component can write the captions.
  const parts = Array.from({ length: PARTS }, (_, i) => ({ name: `part${i}`, text: '' }));
  const choice = tabs(parts, { x: RIGHT - 34, y: 206, tabWidth: 126 });
  // One hidden dot per toggle, in toggle order, so tabDots[i] belongs to tabs[i]. As a child of
  // the toggle it moves with it.
  const tabDots = choice.toggles.map(({ node }) => {
    const dot = redDot({ x: 55, y: 16, active: false });
    add(node, dot);
    return dot;
  });
  const lblCurTarget = label({
    ...left,
    name: 'lblCurTarget',
    type: 'heading',
    size: 20,
    color: '#8A2E26',
    x: RIGHT - 226,
    y: 160,
    width: 250,
  });
  // The fixed caption is placed at x 282 and the changing time at x 284, so the two read as one
  // line.
  const lblActiveTime = label({
    ...right,
    text: getTips('activitytime') + getTips('colon'),
    x: RIGHT + 136,
    y: 160,
    width: 106,
  });
  const lblActiveTimeNum = label({
    ...left,
    name: 'lblActiveTimeNum',
    type: 'number',
    size: 18,
    color: '#2F7A34',
    x: RIGHT + 138,
    y: 160,
    width: 98,
  });
  const list = listView({
    ...{ name: 'nodeAwardList', width: AWARD.width, height: 368, x: RIGHT, y: -46, spaceY: 6 },
    ...{ cell: buildAward, bar: false },
  });
  // Children are listed from back to front: the figure comes after the scene and its frame but
  // before the name card, which therefore covers her feet.
  return group(
    { name: 'activitybeautycharmkpimodule', ...PAGE },
    image(flat(sceneryFor('BeautyHouseScene'), STAGE.width, STAGE.height), STAGE),
    image(stageFrame(STAGE.width + 20, STAGE.height + 20), { x: STAGE.x, y: STAGE.y }),
    nodeBeauty,
    image(cardPicture('normal', 164, 42), { x: STAGE.x, y: -112 }),
    ...[namelab, natureicon],
    image(cardPicture('normal', 276, 84), { x: STAGE.x, y: -190 }),
    group({ name: 'nodeBeautyInfo', x: STAGE.x, y: -190 }, ...glamours),
    ...[choice.node, lblCurTarget, lblActiveTime, lblActiveTimeNum, list],
    pictureButton('btnHelp', signMedal('help', 44), { x: 362, y: 206 }),
  ).with(activitybeautycharmkpimodule, {
    ...{ nodeBeauty, glamours, namelab, natureicon, lblCurTarget, lblActiveTimeNum, list, tabDots },
    tabs: choice.toggles,
    tabLabels: choice.toggles.map(({ node }) => node.getComponentsInChildren(Label)),
  });
};
