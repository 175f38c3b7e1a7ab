/*
 * Builds a row that describes something about a general: text at the left, a title at the right
 * and a holder for a skill. The component receives the parts and the builder for the skill.
 */
import { rowPicture } from '../../../src/art/kit';
import { deslabitem } from '../../../src/generals/growth/deslabitem';
import { group, image, label } from '../../../src/kit';
import buildSkill from './upgradeskill';

const [WIDTH, HEIGHT] = [500, 96];

export default () => {
  const title = label({ name: 'title', type: 'heading', size: 26, color: '#A8231A', x: 176, width: 110 });
  const content = label({
    name: 'content',
    type: 'body',
    size: 22,
    x: -226,
    width: 290,
    lines: 3,
    anchor: [0, 0.5],
    align: 'left',
  });
  // Left empty: skillprefab is the builder itself, uncalled, so a row without a skill costs no
  // extra nodes.
  const skillnode = group({ name: 'skillnode', x: -202 });
  return group(
    { name: 'deslabitem', width: WIDTH, height: HEIGHT },
    image(rowPicture(false, WIDTH, HEIGHT - 6), { width: WIDTH, height: HEIGHT - 6 }),
    title,
    content,
    skillnode,
  ).with(deslabitem, { title, content, skillnode, skillprefab: buildSkill });
};
