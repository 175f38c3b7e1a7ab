/*
 * Builds one row that shows a skill with its name, its description and two buttons, and hands
 * these parts to petaddskillitem. The skill cell comes from the petskill builder and is passed on
 * as its component, not as a node.
 */
import { rowSheen } from '../../../src/art/limelight';
import { petaddskillitem } from '../../../src/generals/growth/petaddskillitem';
import { petskill } from '../../../src/generals/growth/petskill';
import { button, group, image, label } from '../../../src/kit';
import buildSkill from './petskill';
import { paragraph } from './petskillitem';

const [WIDTH, HEIGHT] = [520, 136];

export default () => {
  const bg = image(rowSheen(WIDTH, HEIGHT - 8), { name: 'bg', width: WIDTH, height: HEIGHT - 8 }).node;
  const skillcell = buildSkill().setPosition(-207, 0).getComponent(petskill)!;
  const skillnamelab = label({
    name: 'skillnamelab',
    type: 'board',
    size: 26,
    x: -154,
    y: 44,
    width: 250,
    anchor: [0, 0.5],
    align: 'left',
  });
  // The place is the text's top left corner, so it runs from y 24 down to -62, just above the
  // row's lower edge at -68.
  const skilldescribelab = paragraph('skilldescribelab', { x: -154, y: 24, width: 286, height: 86 });
  // Both buttons take the same place, so the later one covers the other while both are active.
  const [putonbtn, putoffbtn] = (['red', 'wood'] as const).map(
    (kind, i) =>
      button(['putonbtn', 'putoffbtn'][i], { kind, tip: ['changeup', 'changedown'][i], x: 196, width: 110, height: 60, size: 25 })
        .node,
  );
  return group(
    { name: 'petaddskillitem', width: WIDTH, height: HEIGHT },
    bg,
    skillcell,
    skillnamelab,
    skilldescribelab,
    putonbtn,
    putoffbtn,
  ).with(petaddskillitem, { bg, skillcell, skillnamelab, skilldescribelab, putonbtn, putoffbtn });
};
