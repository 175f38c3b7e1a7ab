/*
 * Builds the band that tells of a change of grade: the old badge at the left, a mark between, the
 * new and larger badge at the right, and a line of text below. `promoted` and `failed` hold a
 * banner each in the same spot, so the component has to show one of them. The turning rays belong
 * to `promoted` and go with it.
 */
import { awardBand } from '../../../src/art/awards';
import { rayFan } from '../../../src/art/draws/reveal';
import { becomesMark } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/limelight';
import { championshipsresult } from '../../../src/contests/championships/championshipsresult';
import { repeat, rotateBy } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';
import { gradeBadge } from './championshipsrankicon';

const BAND = { width: 1100, height: 330 };
const APART = 170;

export default () => {
  const rays = image(rayFan('#FFD98A'), { x: APART, y: 14, width: 460, height: 460, additive: true, opacity: 120 });
  // Each round is a full turn, so the endless repeat shows no jump.
  rays.node.runAction(repeat(rotateBy(24, 360)));
  const promoted = group({ name: 'promoted' }, rays, image(silkBanner('晋升', 'red'), { x: -430 }));
  const failed = group({ name: 'failed' }, image(silkBanner('降级', 'jade'), { x: -430 }));
  const lefticon = gradeBadge({ name: 'lefticon', size: 150, x: -APART, y: 24 });
  const righticon = gradeBadge({ name: 'righticon', size: 190, x: APART, y: 30 });
  const guide = image(becomesMark(72), { name: 'guide', x: -14, y: 14 }).node;
  const lblTip = label({ name: 'lblTip', type: 'board', size: 27, y: -122, width: 700 });
  // A node without a picture that takes touches over 1100 by 480, more than the band's height of
  // 330. It comes first, behind everything else.
  const all = group({ name: 'all', ...BAND, height: 480 });
  touchable(all);
  return group(
    { name: 'championshipsresult', width: BAND.width, height: 480 },
    all,
    image(awardBand(BAND.width, BAND.height), BAND),
    ...[promoted, failed, lefticon, righticon, guide, lblTip],
  ).with(championshipsresult, { promoted, failed, guide, lblTip, lefticon, righticon });
};
