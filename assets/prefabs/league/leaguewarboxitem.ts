import { emblem } from '../../../src/art/emblem';
import { cardPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { group, image, label, touchable } from '../../../src/kit';
import { leaguewarboxitem } from '../../../src/league/war/leaguewarboxitem';

const CELL = { width: 150, height: 168 };

export default () => {
  const boxnode = group(
    { name: 'boxnode' },
    image(emblem('treasure'), { y: 14, width: 104, height: 104 }),
    label({ type: 'heading', size: 20, text: '点开看看', y: -58 }),
  );
  const thing = itemCell({ name: 'itempos', size: 92, y: 20 });
  const lblname = label({ name: 'lblname', size: 19, width: 136, y: -58 });
  const opennode = group({ name: 'opennode' }, thing, lblname);
  const node = group(
    { name: 'leaguewarboxitem', ...CELL },
    image(cardPicture('normal', CELL.width, CELL.height)),
    boxnode,
    opennode,
  );
  touchable(node, () => node.getComponent(leaguewarboxitem)?.onBtnClick());
  return node.with(leaguewarboxitem, { boxnode, opennode, lblname, thing });
};
