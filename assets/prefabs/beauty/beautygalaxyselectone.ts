/*
 * Builds the panel that offers candidates side by side, with three cards made beforehand and the
 * builder given along with the list.
 */
import { beautygalaxyselectone } from '../../../src/beauties/stars/beautygalaxyselectone';
import { paperPanel, scrollList } from '../../../src/kit';
import buildCell from './beautygalaxyselectitem';

const CANDIDATES = 3;
const GAP = 20;

export default () => {
  const first = Array.from({ length: CANDIDATES }, buildCell);
  // The size is read from a finished card, so list and panel follow any change to it: at 184 wide,
  // 592 inside and 690 outside.
  const { width, height } = first[0];
  const inside = CANDIDATES * (width + GAP) - GAP;
  const cells = scrollList({ name: 'cells', kind: 'row', y: -2, gap: GAP, width: inside, height }, ...first);
  return paperPanel('beautygalaxyselectone', { size: [inside + 98, 390], valance: 'silk' }, cells).with(beautygalaxyselectone, {
    cells,
    cell: buildCell,
  });
};
