/*
 * Builds one row of the charm level table, with the level at the left and what it adds at the
 * right.
 */
import { rowSheen } from '../../../src/art/limelight';
import { beautycharmpreviewitem } from '../../../src/beauties/gifts/beautycharmpreviewitem';
import { group, image, label } from '../../../src/kit';

export const ROW = { width: 690, height: 56 };

export default () => {
  // Shared by the caption and the level, so both are set from their left edge.
  const text = { size: 23, anchor: [0, 0.5], align: 'left' } as const;
  const bg = image(rowSheen(ROW.width, ROW.height), { name: 'bg' }).node;
  const charmleveltip = label({ name: 'charmleveltip', ...text, tip: 'totallevelcharm', x: -316 });
  const levelbl = label({ name: 'levelbl', ...text, weight: 700, x: -180 });
  // Anchored on its right at 316, as far from the middle as the caption's start at -316, so longer
  // text grows inward.
  const extralbl = label({ name: 'extralbl', size: 23, weight: 700, anchor: [1, 0.5], align: 'right', x: 316 });
  return group({ name: 'beautycharmpreviewitem', ...ROW }, bg, charmleveltip, levelbl, extralbl).with(beautycharmpreviewitem, {
    bg,
    charmleveltip,
    levelbl,
    extralbl,
  });
};
