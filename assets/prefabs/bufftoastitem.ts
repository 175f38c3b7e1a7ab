/*
 * Builds a band with a name and a number side by side. The band's own node is the root and carries
 * bufftoastitem, which gets the two labels.
 */
import { noticeBand } from '../../src/art/kit';
import { bufftoastitem } from '../../src/common/bufftoastitem';
import { image, label, row } from '../../src/kit';

export default () => {
  const namelab = label({ name: 'namelab', type: 'board', size: 22 });
  const numlab = label({ name: 'numlab', type: 'number', size: 24, color: '#9BE08A', outline: true });
  const band = image(noticeBand(340, 46), { name: 'bufftoastitem', width: 340, height: 46 });
  band.node.addChild(row({ gap: 12 }, namelab, numlab));
  return band.node.with(bufftoastitem, { namelab, numlab });
};
