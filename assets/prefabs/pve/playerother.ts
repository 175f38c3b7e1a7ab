/*
 * Builds another player's figure for the map, with name and level in a group that starts hidden.
 * It runs on the same player component as the hero's figure, but hands over the labels too and
 * passes touches on to that component.
 */
import { mapwriting } from '../../../src/campaign/map/mapwriting';
import { player } from '../../../src/campaign/map/player';
import { figureOf, group, label, touchable } from '../../../src/kit';

/** Somebody else on the road, with name and level. */
export default () => {
  const playerani = figureOf(20_008, { name: 'playerani', tall: 92 });
  const lblNickName = label({ name: 'lblNickName', type: 'scenery', size: 16, y: 112, width: 126 });
  const lblPlayerLevel = label({ name: 'lblPlayerLevel', type: 'scenery', size: 15, y: -12 });
  const nodeName = group({ name: 'nodeName', active: false }, lblNickName, lblPlayerLevel);
  for (const { node } of [lblNickName, lblPlayerLevel]) node.addComponent(mapwriting);
  const node = group({ name: 'playerother', width: 74, height: 100, anchor: [0.5, 0] }, playerani, nodeName);
  // The component is attached only in the next statement, so it is looked up at the moment of the
  // touch; a lookup made here would find none.
  touchable(node, () => node.getComponent(player)!.onBtnClick());
  return node.with(player, { playerani, nodeName, lblNickName, lblPlayerLevel });
};
