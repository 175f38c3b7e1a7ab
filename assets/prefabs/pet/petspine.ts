/*
 * Builds an empty node that carries Figure, spinectrl, pet and hero together, anchored at the
 * middle of its bottom edge, and returns the node itself.
 */
import { hero } from '../../../src/battle/widgets/hero';
import { Figure } from '../../../src/engine';
import { pet } from '../../../src/generals/pet';
import { group } from '../../../src/kit';
import { spinectrl } from '../../../src/shell/widgets/spinectrl';

export default () => {
  const node = group({ name: 'petspine', anchor: [0.5, 0] });
  node.addComponent(Figure);
  node.addComponent(spinectrl);
  node.addComponent(pet);
  node.addComponent(hero);
  return node;
};
