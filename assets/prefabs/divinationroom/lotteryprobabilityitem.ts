/*
 * Builds one prize with its chance: an item cell above a number that reads 0% until the component,
 * which gets both, writes another.
 */
import { itemCell } from '../../../src/common/cells';
import { lotteryprobabilityitem } from '../../../src/generals/draws/lotteryprobabilityitem';
import { group, label } from '../../../src/kit';

export default () => {
  const cell = itemCell({ size: 90, y: 15 });
  const lblOdds = label({ name: 'lblOdds', type: 'number', size: 21, y: -47, text: '0%' });
  return group({ name: 'lotteryprobabilityitem', width: 122, height: 125 }, cell, lblOdds).with(lotteryprobabilityitem, {
    cell,
    lblOdds,
  });
};
