/*
 * Builds the sheet of a beauty's ties: four fate cells, her skills, and what she adds in the
 * line-up, parted by thin lines. It also lends its gain and caption helpers to the description
 * sheet, so a change to either shows in both places. The beautydestinytemplate component gets the
 * cells and skills as components and the gains as label pairs.
 */
import { dividerPicture } from '../../../src/art/kit';
import { beautydestinytemplate } from '../../../src/beauties/house/beautydestinytemplate';
import { beautydestinytemplateitem } from '../../../src/beauties/house/beautydestinytemplateitem';
import type { Gain } from '../../../src/beauties/house/gains';
import { heldskills } from '../../../src/beauties/house/heldskills';
import { group, image, label, left, put } from '../../../src/kit';
import buildFate from './beautydestinytemplateitem';
import buildSkills from './heldskills';

/** Where the four fate cells stand. */
export const FATES = [-153, -51, 51, 153];
const LEFT = -234;

/** An attribute and what she adds to it, side by side. */
export function gain(x: number, y: number): Gain {
  // The name fills 0 to 66 and the value starts at 70, so x is the left edge of the pair and not
  // its middle.
  const name = label({ ...left, name: 'lblAbility', size: 22, width: 66 });
  const value = label({ ...left, name: 'lblValue', type: 'number', size: 23, color: '#2F7A34', x: 70, width: 80 });
  // The labels go along with the node, so the owner can write to them without searching for them.
  return { node: group({ name: 'gain', x, y }, name, value), name, value };
}

/** What a part of the sheet is about. */
export const caption = (tip: string, x: number, y: number) =>
  label({ tip, type: 'heading', size: 23, color: '#8A2E26', anchor: [0, 0.5], align: 'left', width: 180, x, y });

export default () => {
  // Cells 98 wide stand 102 apart, which leaves 4 between them. Their order, left to right, is
  // also the order in which the component gets them.
  const cells = FATES.map((x) => put(buildFate(), { x, y: -5 }));
  const skills = put(buildSkills(), { y: -22 });
  // Both gains share one line, the first flush with the captions.
  const lblAbility = [gain(LEFT, -214), gain(10, -214)];
  const rule = (y: number) => image(dividerPicture(470), { y, width: 470, opacity: 180 });
  return group(
    { name: 'beautydestinytemplate', width: 528, height: 540 },
    caption('societyassassin', LEFT, 226),
    group({ name: 'nodeDestinyAssassin', y: 146 }, ...cells),
    rule(66),
    caption('beautyskill', LEFT, 42),
    skills,
    rule(-90),
    caption('embattleeffect', LEFT, -118),
    label({ tip: 'embattleeffectdesc', size: 21, x: LEFT, y: -162, anchor: [0, 0.5], align: 'left', width: 468, lines: 2 }),
    ...lblAbility.map(({ node }) => node),
  ).with(beautydestinytemplate, {
    nodeDestinyAssassin: cells.map((cell) => cell.getComponent(beautydestinytemplateitem)!),
    nodeBeautySkill: skills.getComponent(heldskills)!,
    lblAbility,
  });
};
