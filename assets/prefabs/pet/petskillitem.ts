/*
 * Builds a row with a skill's icon, its name, a second short text and a description, and also
 * exports the paragraph helper that another row uses. The builder of the converging row is handed
 * to petskillitem as a function, without being called here.
 */
import { rowSheen } from '../../../src/art/limelight';
import { RichText } from '../../../src/engine';
import { petskill } from '../../../src/generals/growth/petskill';
import { petskillitem } from '../../../src/generals/growth/petskillitem';
import { group, image, label } from '../../../src/kit';
import buildSkill from './petskill';
import convergingPrefab from './petskillconverging';

const [WIDTH, HEIGHT] = [568, 118];

/** A text of several lines that begins at the top of its place. */
export function paragraph(
  name: string,
  place: { x: number; y: number; width: number; height: number },
  size = 21,
  color = '#F4E2C0',
) {
  const node = group({ name, ...place, anchor: [0, 1] });
  node.color = color;
  // Gives back the RichText and not its node, so that a caller can hand it to a component which
  // writes the text. Lines wrap at the width of the place.
  return Object.assign(node.addComponent(RichText), { size, maxWidth: place.width, align: 'left' as const });
}

export default () => {
  const skillcell = buildSkill().setPosition(-232, 0).getComponent(petskill)!;
  const left = { type: 'board', anchor: [0, 0.5], align: 'left' } as const;
  const skillnamelab = label({ ...left, name: 'skillnamelab', size: 26, x: -176, y: 38, width: 210 });
  // The later align replaces the one from the spread, but the anchor stays at the left: the text
  // ends at 46 + 226 = 272, in line with the description's right edge.
  const breaktiplab = label({
    ...left,
    name: 'breaktiplab',
    size: 21,
    color: '#FF9C6A',
    x: 46,
    y: 38,
    width: 226,
    align: 'right',
  });
  const skilldescribelab = paragraph('skilldescribelab', { x: -176, y: 20, width: 448, height: 76 });
  const bg = image(rowSheen(WIDTH, HEIGHT - 8), { name: 'bg', width: WIDTH, height: HEIGHT - 8 }).node;
  // One node holds all of the row's content, so it can be hidden while the outer row stays.
  const nodeBaseInfo = group({ name: 'nodeBaseInfo' }, bg, skillcell, skillnamelab, breaktiplab, skilldescribelab);
  return group({ name: 'petskillitem', width: WIDTH, height: HEIGHT }, nodeBaseInfo).with(petskillitem, {
    skillcell,
    skillnamelab,
    breaktiplab,
    skilldescribelab,
    nodeBaseInfo,
    bg,
    convergingPrefab,
  });
};
