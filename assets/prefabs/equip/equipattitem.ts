/*
 * Lays out one attribute row, with the name at the left and the value at the right, and gives its
 * labels to the component.
 */
import { equipattitem } from '../../../src/items/equipattitem';
import { group, label } from '../../../src/kit';

export default () => {
  const lblName = label({
    name: 'lblName',
    type: 'board',
    size: 22,
    color: '#E8C890',
    x: -104,
    anchor: [0, 0.5],
    align: 'left',
    width: 106,
  });
  const lblValue = label({
    name: 'lblValue',
    type: 'number',
    size: 22,
    color: '#FFF8E6',
    x: 104,
    anchor: [1, 0.5],
    align: 'right',
    width: 96,
  });
  // Starts at 108, past the row's half width of 106, so it sticks out at the right without
  // squeezing the value. It is hidden at first.
  const lblAdd = label({
    name: 'lblAdd',
    type: 'number',
    size: 21,
    color: '#8FE08A',
    x: 108,
    anchor: [0, 0.5],
    align: 'left',
    width: 80,
    active: false,
  });
  return group({ name: 'equipattitem', width: 212, height: 40 }, lblName, lblValue, lblAdd).with(equipattitem, {
    lblName,
    lblValue,
    lblAdd,
  });
};
