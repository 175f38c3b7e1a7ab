import { rowPicture, signMedal } from '../../../src/art/kit';
import { fightrecorditem } from '../../../src/contests/tournament/fightrecorditem';
import { group, image, label, touchable } from '../../../src/kit';

const ROW = { width: 290, height: 63 };

export default () => {
  const turnlab = label({ name: 'turnlab', type: 'heading', size: 19, x: -106, width: 64 });
  const namelab = label({ name: 'namelab', size: 19, x: 8, width: 156 });
  const playmark = image(signMedal('right', 34), { name: 'playmark', x: 116 }).node;
  const node = group(
    { name: 'fightrecorditem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 4), { name: 'bg' }),
    turnlab,
    namelab,
    playmark,
  );
  touchable(node);
  return node.with(fightrecorditem, { turnlab, namelab, playmark });
};
