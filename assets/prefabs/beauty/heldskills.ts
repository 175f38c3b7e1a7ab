/*
 * Builds a strip with two skills, each a picture, a ring and a caption, and gives heldskills the
 * two icons and the two rings. The icons start without a picture. The rings go over as a pair in
 * the order common, destiny.
 */
import { framePicture } from '../../../src/art/kit';
import { heldskills } from '../../../src/beauties/house/heldskills';
import { answersAt, group, image, label } from '../../../src/kit';

/** Two round pictures with their names beside them. */
export default () => {
  // The caption starts 56 right of the icon's middle, 13 beyond the ring's edge at 43. With its
  // 120 width the first caption ends at 0, before the second ring begins at 17.
  const skill = (name: string, tip: string, x: number) => {
    const icon = image(null, { name, x, width: 76, height: 76 });
    const ring = image(framePicture('circle_1'), { x, width: 86, height: 86 });
    const text = label({ tip, type: 'heading', size: 22, x: x + 56, anchor: [0, 0.5], align: 'left', width: 120 });
    answersAt(icon, text);
    return { icon, ring, text };
  };
  const common = skill('iconCommonSkill', 'commonskill', -176);
  const destiny = skill('iconDestinySkill', 'societyskill', 60);
  return group(
    { name: 'nodeBeautySkill', width: 460, height: 90 },
    ...[common, destiny].flatMap(({ icon, ring, text }) => [icon, ring, text]),
  ).with(heldskills, {
    iconCommonSkill: common.icon,
    iconDestinySkill: destiny.icon,
    petskillcirclesprite: [common.ring, destiny.ring] as const,
  });
};
