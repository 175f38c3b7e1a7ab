/*
 * Builds a place-award row 420 wide, with three cells 106 apart and the shared larger counts.
 */
import { tcavespringrankawardcf } from '../../../src/contests/battlefield/tcavespringrankawardcf';
import { rankAwardRow } from './rankaward';

export default () => {
  const { node, parts } = rankAwardRow('tcavespringrankawardcf', { width: 420, rank: -168, cells: [-92, 14, 120] });
  return node.with(tcavespringrankawardcf, parts);
};
