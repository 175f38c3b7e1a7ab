/*
 * Builds the training screen: four upright tabs at the right edge of a board, a medal that leads
 * to the talents, and four pages laid on each other. The pages for breakthrough and stars come
 * from one builder, awakening from another, and the equipment page holds only its counters here.
 * The pettrainpanel component gets toggles and pages as two lists in the same order.
 */
import { emblem } from '../../../src/art/emblem';
import { sideTab } from '../../../src/art/growth';
import { lockPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { getTips } from '../../../src/data/configdata';
import { pettrainpanel } from '../../../src/generals/growth/pettrainpanel';
import { add, group, image, label, oneOf, toggle } from '../../../src/kit';
import { ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY } from '../../../src/proto';
import { medal } from '../mainscene/medal';
import { countersOf, trainingPage } from './petupgradelv';
import buildAwakening from './petupgradestar';

/** The board, and the tabs upright on its edge; places are counted from the screen's left edge and its middle. */
const BOARD = { x: 274, y: -24, width: 520, height: 648 };
/**
 * The order must agree with the pages below, and the last entry is the one that bears the lock.
 */
const TABS = ['anotherbreaktip', 'raisestar', 'awaken_', 'puton'];
const [WIDTH, HEIGHT] = [82, 92];

export default () => {
  const toggles = TABS.map((tip, i) => {
    const face = (chosen: boolean) =>
      add(
        image(sideTab(chosen), { width: WIDTH, height: HEIGHT }),
        label({
          text: getTips(tip).replace(' ', ''),
          type: 'board',
          size: 27,
          color: chosen ? '#B8200F' : '#F4D8A0',
          width: 60,
          style: { spacing: 0 },
        }),
      ).node;
    // Tabs go down by 104 from 226 to -86, which leaves 12 units between faces of 92.
    return toggle({ name: `toggle${i + 1}`, x: 572, y: 226 - i * 104, width: WIDTH, height: HEIGHT }, face);
  });
  const upequiplocknode = image(lockPicture(), {
    name: 'upequiplocknode',
    x: 26,
    y: 30,
    width: 30,
    height: 30,
    active: false,
  }).node;
  // As a child of the fourth tab the lock moves with it, and its place is counted from the tab's
  // middle.
  toggles[3].node.addChild(upequiplocknode);
  const tabs = oneOf({ name: 'trainTab' }, ...toggles);
  const talents = medal('pettalentbtn', {
    pictures: [emblem('talent')],
    tip: 'talentpoint',
    side: 66,
    size: 21,
    x: 580,
    y: -200,
  });
  const pages = [
    trainingPage(false),
    trainingPage(true),
    buildAwakening(),
    group({ name: 'equippage' }, ...countersOf([ITEMID_MONEY, ITEMID_LVL_EXP_EQUIPMENT])),
  ];
  // The tabs come before the board. Their left edge is at 531 and the board ends at 534, so the
  // board covers the seam.
  return group({ name: 'pettrainui' }, tabs, talents, image(lacquerBoard(BOARD.width, BOARD.height), BOARD), ...pages).with(
    pettrainpanel,
    {
      toggles,
      pages,
      upequiplocknode,
      pettalentbtn: talents,
    },
  );
};
