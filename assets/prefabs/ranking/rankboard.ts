/*
 * Builds a ranking board that other panels can embed: the podium at the left and a sheet with
 * column heads, the list and the player's own row at the right. The list and the own row use the
 * same builder, and the heads take their x from its COLUMN, so the columns stay in line. The
 * caller gets the node, the component and the heads, and can reword the heads for another ranking.
 */
import { panelPicture } from '../../../src/art/kit';
import { ghostvalleyrankitem } from '../../../src/contests/rankings/ghostvalleyrankitem';
import { podium } from '../../../src/contests/rankings/podium';
import { rankboard } from '../../../src/contests/rankings/rankboard';
import { getTips } from '../../../src/data/configdata';
import { add, group, image, label, listView } from '../../../src/kit';
import buildRow, { COLUMN, ROW } from '../ghostvalley/ghostvalleyrankitem';
import buildPodium from './podium';

const LIST_X = 196;
const SHEET = { width: 564, height: 620 };

/** The first three beside the list, with heads over its columns; `plain` lies on a panel's own paper. */
export function rankBoard(plain = false) {
  const column = (name: string, x: number, tip: string) =>
    label({ name, type: 'heading', size: 19, color: '#7A5A38', text: getTips(tip), x, y: 276, width: 104 });
  const heads = {
    lblrank: column('lblrank', COLUMN.rank, 'ranking'),
    lblhead: column('lblhead', COLUMN.head, 'headimage'),
    lblname: column('lblname', COLUMN.name, 'playernickname'),
    lblvalue: column('lblvalue', COLUMN.value, 'passlevel'),
  };
  const list = listView({
    name: 'ranks',
    y: 44,
    width: ROW.width + 4,
    height: 430,
    // The wrapper calls the builder without arguments, so nothing the list may pass can land in
    // the flag that marks the player's own row.
    cell: () => buildRow(),
    spaceY: 4,
    paddingY: 2,
  });
  const own = buildRow(true);
  const mine = group(
    { name: 'mynode', y: -246 },
    add(label({ type: 'heading', size: 19, color: '#7A5A38', text: '我的排名', y: 54 })),
    own,
  );
  // Hides the row but not the heading over it, which is a sibling in the same group.
  own.active = false;
  const stage = buildPodium();
  stage.x = -286;
  // On a panel's own paper the first child is false instead of a picture, so group has to accept
  // and skip such a value. The sheet begins at -86 and the podium ends at -96.
  const sheet = group(
    { name: 'ranking', x: LIST_X },
    !plain && image(panelPicture(SHEET.width, SHEET.height), SHEET),
    ...Object.values(heads),
    list,
    mine,
  );
  const node = group({ name: 'rankboard' }, stage, sheet).with(rankboard, {
    stage: stage.getComponent(podium)!,
    list,
    mine: own.getComponent(ghostvalleyrankitem)!,
  });
  return { node, board: node.getComponent(rankboard)!, ...heads };
}
