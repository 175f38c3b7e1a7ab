/*
 * Builds the page of information about a beauty, top to bottom: introduction, destinies, four
 * charms and skills, each under a caption and parted by divider lines or a board. Destinies,
 * charms and skills come from their own builders. The page's component is given their components
 * and not their nodes, so each builder must attach the component that is looked up here.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { natureName } from '../../../src/beauties/gifts/charms';
import { glamouritem } from '../../../src/beauties/gifts/glamouritem';
import { beautydestinytemplateitem } from '../../../src/beauties/house/beautydestinytemplateitem';
import { heldskills } from '../../../src/beauties/house/heldskills';
import { commonbeautyinfotemplate } from '../../../src/common/commonbeautyinfotemplate';
import { group, image, label, left, put } from '../../../src/kit';
import { caption, FATES } from '../beauty/beautydestinytemplate';
import buildDestiny from '../beauty/beautydestinytemplateitem';
import buildSkills from '../beauty/heldskills';

const WIDTH = 540;
/**
 * Captions start 10 in from the left edge: -540 / 2 + 10 = -260.
 */
const LEFT = -WIDTH / 2 + 10;
/**
 * Centres of the charm cells, two by two. The place in this list is also the charm's index, so
 * reordering it moves the charms. The rows are 58 apart, which leaves 2 between cells 56 high.
 */
const CHARMS = [
  [-122, 29],
  [130, 29],
  [-122, -29],
  [130, -29],
] as const;

/** A charm: how strong it is, and below it what it gives to all generals. */
function charm([x, y]: (typeof CHARMS)[number], i: number): glamouritem {
  const natureIcon = image(null, { name: 'natureIcon', x: -106, width: 44, height: 44 });
  const lblNatureName = label({
    ...left,
    name: 'lblNatureName',
    type: 'heading',
    size: 21,
    color: '#FFF0CC',
    x: -78,
    y: 13,
    text: natureName(i),
  });
  const lblGlamour = label({ ...left, name: 'lblGlamour', type: 'number', size: 22, color: '#FFE08A', x: -24, y: 13, width: 60 });
  const lblLevel = label({ ...left, name: 'lblLevel', type: 'note', size: 21, color: '#E8C890', x: 40, y: 13, width: 84 });
  // Texts are anchored by their left edge: this one runs from -78 to 46, and the value beside it
  // starts at 50.
  const lblAttName = label({ ...left, name: 'lblAttName', size: 21, x: -78, y: -14, width: 124 });
  const lblAttValue = label({
    ...left,
    name: 'lblAttValue',
    type: 'number',
    size: 21,
    color: '#FFF0CC',
    x: 50,
    y: -14,
    width: 74,
  });
  // The keys serve twice: the values become children of the node, and the same names become fields
  // of glamouritem.
  const texts = { lblNatureName, lblGlamour, lblLevel, lblAttName, lblAttValue };
  const node = group({ name: 'glamouritem', x, y, width: 260, height: 56 }, natureIcon, ...Object.values(texts));
  // Natures count from 0 in the list but from 1 in the picture names, so charm 0 has its frame in
  // beautynature1. Every cell gets all four frames.
  const iconFrames = CHARMS.map((_, nature) => emblem(`beautynature${nature + 1}`));
  const cell = node.with(glamouritem, { natureIcon, ...texts, iconFrames }).getComponent(glamouritem)!;
  // The index is set only after the labels and frames have been handed over, so that the cell has
  // them when it is called.
  cell.setGlamourIndex(i);
  return cell;
}

export default () => {
  const lblIntroduce = label({
    name: 'lblIntroduce',
    size: 21,
    y: 226,
    width: WIDTH - 20,
    lines: 2,
    height: 60,
    align: 'left',
    valign: 'top',
  });
  // The positions in FATES are spread by a fifth for this page; a destiny at x = 100 would stand
  // at 120.
  const destinies = FATES.map((x) => put(buildDestiny(), { x: x * 1.2 }));
  const glamours = CHARMS.map(charm);
  const skills = put(buildSkills(), { y: -232 });
  const rule = (y: number) => image(dividerPicture(WIDTH - 20), { y, width: WIDTH - 20, opacity: 180 });
  return group(
    { name: 'commonbeautyinfotemplate', width: WIDTH, height: 590 },
    caption('beautyintroduce', LEFT, 274),
    lblIntroduce,
    rule(188),
    caption('societyassassin', LEFT, 166),
    group({ name: 'nodeDestinyAssassin', y: 94 }, ...destinies),
    rule(26),
    caption('glamourattribute', LEFT, 6),
    group({ name: 'nodeGlamour', y: -84 }, image(lacquerBoard(WIDTH - 6, 146)), ...glamours),
    caption('beautyskill', LEFT, -174),
    skills,
  ).with(commonbeautyinfotemplate, {
    lblIntroduce,
    destinies: destinies.map((cell) => cell.getComponent(beautydestinytemplateitem)!),
    glamours,
    skills: skills.getComponent(heldskills)!,
  });
};
