/*
 * Builds a place-award row 460 wide, with counts at usual size and a format for ranges of places.
 */
import { trankawardcf } from '../../../src/contests/battlefield/trankawardcf';
import { rankAwardRow } from './rankaward';

export default () => {
  const { node, parts } = rankAwardRow('trankawardcf', { width: 460, rank: -160, cells: [-65, 41, 146], count: 1 });
  return node.with(trankawardcf, { ...parts, rankFormat: '%s～%s名' });
};
