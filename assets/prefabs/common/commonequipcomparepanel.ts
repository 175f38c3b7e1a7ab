/*
 * Builds two full equipment panels and gives them to equipcomparepanel as sides. The order
 * matters: index 0 is the candidate, index 1 the worn piece.
 */
import { equipcomparepanel } from '../../../src/items/equipment/equipcomparepanel';
import { equipinfopanel } from '../../../src/items/equipment/equipinfopanel';
import { group } from '../../../src/kit';
import buildInfo from './commonequipinfopanel';

export default () => {
  const sides = [0, 1].map((i) => {
    const node = buildInfo();
    node.name = i ? 'worn' : 'candidate';
    return node.getComponent(equipinfopanel)!;
  });
  return group({ name: 'equipcomparepanel', width: 1110, height: 576 }).with(equipcomparepanel, { sides, apart: 282 });
};
