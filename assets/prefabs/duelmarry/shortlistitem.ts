/*
 * Builds one shortlist cell, a player's head above a name label, and hands both nodes to the
 * shortlistitem component that works with them.
 */
import { playerHead } from '../../../src/common/cells';
import { shortlistitem } from '../../../src/contests/tournament/shortlistitem';
import { group, label } from '../../../src/kit';

export default () => {
  const head = playerHead({ size: 92, y: 16 });
  head.setBgVisible(true);
  const namelab = label({ name: 'namelab', size: 21, width: 164, y: -56 });
  return group({ name: 'shortlistitem', width: 166, height: 142 }, head, namelab).with(shortlistitem, { head, namelab });
};
