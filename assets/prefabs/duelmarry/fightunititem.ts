/*
 * Builds one match of the knockout: two names, one above the other, each with a seal for the
 * winner, on a touchable row. The glow lies over the ground in the same size and is a node of its
 * own, so that fightunititem can switch it.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { fightunititem } from '../../../src/contests/tournament/fightunititem';
import { group, image, label, touchable } from '../../../src/kit';

const ROW = { width: 290, height: 84 };

export default () => {
  const namelabs = [18, -18].map((y) => label({ name: 'namelab', size: 20, x: 16, y, width: 214 }));
  // Uses the same heights in the same order as the names, so index 0 is the upper fighter in both
  // pairs and index 1 the lower. Both seals start hidden.
  const winflags = [18, -18].map((y) => image(sealPicture('胜', 30), { name: 'winflag', x: -116, y, active: false }).node);
  const glow = image(rowPicture(true, ROW.width, ROW.height - 4), {
    name: 'glow',
    width: ROW.width,
    height: ROW.height - 4,
  }).node;
  const bg = image(rowPicture(false, ROW.width, ROW.height - 4), { name: 'bg', width: ROW.width, height: ROW.height - 4 });
  const node = group({ name: 'fightunititem', ...ROW }, bg, glow, ...namelabs, ...winflags);
  touchable(node);
  return node.with(fightunititem, { namelabs: [namelabs[0], namelabs[1]], winflags: [winflags[0], winflags[1]], glow });
};
