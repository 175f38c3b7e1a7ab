/*
 * Builds a figure in a node anchored at its bottom middle, so the node's position marks the ground
 * under it, not its centre.
 */
import { pvemonster } from '../../../src/campaign/map/pvemonster';
import { figureOf, group } from '../../../src/kit';

export default () => {
  const playerani = figureOf(20_008, { name: 'playerani', tall: 96 });
  return group({ name: 'pvemonster', width: 74, height: 100, anchor: [0.5, 0] }, playerani).with(pvemonster, { playerani });
};
