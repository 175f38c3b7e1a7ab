/*
 * Builds a small box that shows an award and has two touch areas, one under nodeShowPanel and one
 * under nodeGet. Touches on the areas go to onBtnClick of the levelpassawardfloatbox component,
 * and a touch on lblGet goes to its take method.
 */
import { halo } from '../../../src/art/shell';
import { levelpassawardfloatbox } from '../../../src/common/levelpassawardfloatbox';
import { answersAt, group, image, label, row, touchable } from '../../../src/kit';

const SIZE = { width: 70, height: 78 };

/** The next award and what it takes; its word stands at one side. */
export default () => {
  const glow = image(halo(), { name: 'glow', width: 110, height: 110, active: false }).node;
  const nodeItems = row({ name: 'nodeItems', height: 70, scale: 0.86 });
  const lblTitle = label({ name: 'lblTitle', type: 'scenery', size: 14, y: -40, width: 156 });
  const lblGet = label({ name: 'lblGet', type: 'scenery', tip: 'othergetlab', size: 18, color: '#FFE08A' });
  const nodeGet = group({ name: 'nodeGet' });
  const node = group({ name: 'levelpassawardfloatbox', ...SIZE }, glow, nodeItems, lblTitle, nodeGet);
  // The component is looked up when the touch comes, not here, because it is attached to node only
  // by the last statement of the builder.
  const press = (name: string) => {
    const area = group({ name, ...SIZE });
    touchable(area, ({ target }) => node.getComponent(levelpassawardfloatbox)!.onBtnClick({ target }));
    return answersAt(area, lblTitle);
  };
  // The order matters: index 0 goes under nodeShowPanel and index 1 under nodeGet, and the
  // component receives the array in the same order.
  const areas = ['btnShowPanel', 'btnGet'].map(press);
  const nodeShowPanel = group({ name: 'nodeShowPanel' }, areas[0]);
  // The area goes in before lblGet, so the label lies over it and has its own touch.
  nodeGet.addChild(areas[1]);
  nodeGet.addChild(lblGet.node);
  touchable(lblGet.node, () => node.getComponent(levelpassawardfloatbox)!.take());
  node.addChild(nodeShowPanel);
  return node.with(levelpassawardfloatbox, { lblTitle, nodeItems, lblGet, nodeGet, nodeShowPanel, areas, glow });
};
