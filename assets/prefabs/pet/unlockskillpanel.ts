/*
 * Builds the notice that presents a skill: two layers of rays at the bottom, then a dark band with
 * the title sign, the skill's name and its description. The place of the skill itself is an empty
 * node. The component gets that node together with the skill builder as skillprefab, so no skill
 * is built here.
 */
import { skillRays } from '../../../src/art/growth';
import { noticeBand } from '../../../src/art/kit';
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { unlockskillpanel } from '../../../src/generals/growth/unlockskillpanel';
import { group, image, label, titleSign } from '../../../src/kit';
import buildSkill from './upgradeskill';

/** A skill in full light on the darkened stage. */
export default () => {
  const [skillbgnode, skillbgnode2] = [0, 1].map(
    (i) => image(skillRays(i), { y: 60, width: 440, height: 440, additive: true }).node,
  );
  const skillnode = group({ name: 'skillnode', y: 60, scale: 1.25 });
  const skillnamelab = label({ type: 'title', size: 46, y: -76, width: 420 });
  // The anchor at the top edge makes the text hang from -116 and grow downwards only. Its 120
  // units end at -236, just above the hint at -256.
  const text = group({ name: 'rchTxtDescription', y: -116, width: 560, height: 120, anchor: [0.5, 1] });
  const rchTxtDescription = Object.assign(text.addComponent(RichText), { size: 25, maxWidth: 560, align: 'center' as const });
  // It has no width: all taps reach the veil.
  return group(
    { name: 'unlockskillpanel', width: 0, height: 540 },
    skillbgnode,
    skillbgnode2,
    image(noticeBand(900, 200), { y: -128, width: 900, height: 200 }),
    titleSign(getTips('skillunlock'), { y: 230 }),
    skillnode,
    skillnamelab,
    rchTxtDescription,
    label({ name: 'hint', type: 'scenery', tip: 'tapspacehide', y: -256 }),
  ).with(unlockskillpanel, { skillnamelab, rchTxtDescription, skillnode, skillbgnode, skillbgnode2, skillprefab: buildSkill });
};
