/*
 * Builds one record of a fight as a touchable board with the turn, a name, a seal for the winner
 * and a play mark. Marks and cords reach the fightrecorditem component as nodes, ready to be shown
 * or hidden for each record.
 */
import { rowPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { cordsPicture } from '../../../src/art/tablet';
import { fightrecorditem } from '../../../src/contests/tournament/fightrecorditem';
import { group, image, label, touchable } from '../../../src/kit';

const ROW = { width: 290, height: 63 };
/** The five boards hang from each other. */
const CORDS = { width: 200, height: 24, y: -33 };

export default () => {
  const turnlab = label({ name: 'turnlab', type: 'heading', size: 18, x: -110, width: 52 });
  const namelab = label({ name: 'namelab', size: 19, x: 22, width: 146 });
  const playmark = image(signMedal('right', 34), { name: 'playmark', x: 116 }).node;
  const winmark = image(sealPicture('胜', 26), { name: 'winmark', x: -69 }).node;
  // Spans -21 to -45, so it starts behind this board, whose lower edge is at -26, and reaches
  // below the row's own end at -31.5 towards the next one.
  const line = image(cordsPicture(CORDS.width, CORDS.height), { name: 'line', y: CORDS.y }).node;
  const bg = image(rowPicture(false, ROW.width, ROW.height - 11), { name: 'bg' });
  // The cords come first and so lie behind the board, which covers their upper ends.
  const node = group({ name: 'fightrecorditem', ...ROW }, line, bg, turnlab, winmark, namelab, playmark);
  touchable(node);
  return node.with(fightrecorditem, { turnlab, namelab, playmark, winmark, line });
};
