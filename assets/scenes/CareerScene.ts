/*
 * Builds the career screen: a registry with two tabs and a list on the left, and three pieces that
 * share one place on the right. All three pieces start inactive, and the careerscene component
 * gets them with the tabs and the list's component, so that it can choose what to show. The purse
 * and the level-up tip lie outside the sheet.
 */
import { closeMedal, signMedal } from '../../src/art/kit';
import { lacquerBoard } from '../../src/art/limelight';
import { sceneryFor } from '../../src/art/scenery';
import { careerclasslevel } from '../../src/career/careerclasslevel';
import { careerdailytask } from '../../src/career/careerdailytask';
import { careerhonours } from '../../src/career/careerhonours';
import { careerleveluptip } from '../../src/career/careerleveluptip';
import { careerscene } from '../../src/career/careerscene';
import { careertypes } from '../../src/career/careertypes';
import { itemsheet } from '../../src/items/itemsheet';
import { figureOf, group, image, pictureButton, pin, put, sceneRoot, scrollList, tabs } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildClasses from '../prefabs/career/careerclasslevel';
import buildDaily from '../prefabs/career/careerdailytask';
import buildHonours from '../prefabs/career/careerhonours';
import buildTip from '../prefabs/career/careerleveluptip';
import buildType from '../prefabs/career/careertypeitem';
import { lampBehind } from '../prefabs/charge/bundle';

const SHEET = { width: 1240, height: 620 };
const TYPES = { x: -484, width: 272, height: 620 };
/** With a brush in her hair she writes down who has done what. */
const KEEPER = 30001;
const PIECE_X = 140;
/**
 * High enough to put the tip over the other children of the root, none of which sets a zIndex
 * here.
 */
const ON_TOP = 9999;

/**
 * Returns the toggles in tab order, tasks first and career second, because the scene receives them
 * as a plain list without names.
 */
function registry() {
  const sides = tabs(
    [
      { name: 'toggle1', text: '任务' },
      { name: 'toggle2', text: '生涯' },
    ],
    { y: 270, tabWidth: 120 },
  );
  const list = scrollList({ name: 'types', y: -26, width: 252, height: 516, gap: 4, cell: buildType, bar: false });
  const types = list.node.addComponent(careertypes);
  const keeper = lampBehind({ y: -112, radius: 104 }, figureOf(KEEPER, { tall: 308, y: -168 }));
  // The component sits on the list's own node, so it can only be given the list and the keeper
  // after both exist.
  Object.assign(types, { list, keeper });
  const node = group({ name: 'registry', ...TYPES }, image(lacquerBoard(TYPES.width, TYPES.height)), keeper, sides.node, list);
  return { node, types, toggles: sides.toggles };
}

export default () => {
  const { node: left, types, toggles } = registry();
  // The result order follows the builders, so both lists must change together. Each piece gets the
  // same x of 140 and would overlap the others if two were active.
  const [daily, classes, honours] = [buildDaily, buildClasses, buildHonours].map((build) =>
    put(build(), { x: PIECE_X, active: false }),
  );
  const sheet = group(
    { name: 'careersheet', ...SHEET },
    left,
    daily,
    classes,
    honours,
    pictureButton('btnHelp', signMedal('help', 48, 'gold'), { x: 538, y: 314 }),
    pictureButton('btnClose', closeMedal(56), { x: 606, y: 310 }),
  ).with(itemsheet, {});
  // An empty place of fixed size, pinned to the top right and handed to the scene component.
  const purse = group({ name: 'purse', width: 184, height: 46 });
  pin(purse, { top: 1, right: 210 });
  const tip = put(buildTip(), { zIndex: ON_TOP, active: false });
  const scenery = scenerybehind(sceneryFor('CareerScene'));
  const node = sceneRoot(scenery, sheet, purse, tip);
  return node.with(careerscene, {
    types,
    toggles,
    daily: daily.getComponent(careerdailytask)!,
    classes: classes.getComponent(careerclasslevel)!,
    honours: honours.getComponent(careerhonours)!,
    tip: tip.getComponent(careerleveluptip)!,
    purse,
  });
};
