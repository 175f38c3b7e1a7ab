/*
 * Builds a beauty's animated figure, anchored at the bottom centre. Figure, spinectrl and
 * beautyfight are added before beauty, on one node, so they can reach each other there.
 */
import { beautyfight } from '../../../src/battle/widgets/beautyfight';
import { beauty } from '../../../src/beauties/beauty';
import { Figure } from '../../../src/engine';
import { group, touchable } from '../../../src/kit';
import { spinectrl } from '../../../src/shell/widgets/spinectrl';

export default () => {
  const btn = group({ name: 'btn', width: 140, height: 300, y: 150, active: false });
  touchable(btn);
  const node = group({ name: 'beautyspine', anchor: [0.5, 0] }, btn);
  node.addComponent(Figure);
  node.addComponent(spinectrl);
  node.addComponent(beautyfight);
  return node.with(beauty, { btn });
};
