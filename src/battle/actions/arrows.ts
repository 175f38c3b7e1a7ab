import type { Action } from '../../engine';
import type { actionfactory } from './actionfactory';
import type { Side } from './host';

/** An arrow tells that a buff strengthens a side, or weakens it. */
export function createPreBuffAction(factory: actionfactory, isLeft: Side, rising: boolean): Action {
  const { x, y } = factory.getPos(isLeft);
  if (!rising) return factory.effect('prebuffmunis', { x, y: 0 });
  return factory.effect('prebuff', { x, y: factory.mutimode ? y - 125 : -225 });
}
