import { button, group } from '../../../src/kit';
import { leaguelevelitem } from '../../../src/league/bosses/leaguelevelitem';

export default () => {
  const choose = button('choose', { kind: 'wood', width: 300, height: 54, size: 22 });
  return group({ name: 'leaguelevelitem', width: 320, height: 58 }, choose).with(leaguelevelitem, { choose });
};
