/*
 * Builds two ribbons in the same place, one blue and one green, with a label for the name and one
 * for the level above them. All four go to skillnamectrl.
 */
import { FONT_BRUSH } from '../../../src/art/brush';
import { skillRibbon } from '../../../src/art/fight';
import { skillnamectrl } from '../../../src/battle/widgets/skillnamectrl';
import { group, image, label } from '../../../src/kit';

/** The ribbon hangs above its node, clear of the numbers that come with it. */
const Y = 44;

export default () => {
  const bgblue = image(skillRibbon('blue'), { name: 'bgblue', y: Y }).node;
  // Hidden at the start, so only one ribbon shows until that is changed.
  const bggreen = image(skillRibbon('green'), { name: 'bggreen', y: Y, active: false }).node;
  const font = { font: FONT_BRUSH };
  const namelab = label({ name: 'namelab', size: 36, color: '#FFF8E0', x: -18, y: Y + 2, width: 164, height: 48, style: font });
  const lvlab = label({ name: 'lvlab', size: 25, color: '#FFE9A6', x: 88, y: Y - 3, width: 48, height: 32, style: font });
  return group({ name: 'skillname' }, bgblue, bggreen, namelab, lvlab).with(skillnamectrl, { namelab, lvlab, bgblue, bggreen });
};
