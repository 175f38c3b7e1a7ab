/*
 * Builds a small row with three texts, a name, a value and a percentage, for the abilitysubitem
 * component. Each is anchored at its left edge, so the columns begin at -140, -72 and -14 whatever
 * the length of the words.
 */
import { abilitysubitem } from '../../../../src/generals/detail/abilitysubitem';
import { group, label } from '../../../../src/kit';

export default () => {
  const text = { anchor: [0, 0.5], align: 'left' } as const;
  const lblName = label({ ...text, name: 'lblName', type: 'board', size: 22, color: '#E8C890', x: -140, width: 62 });
  const lblValue = label({ ...text, name: 'lblValue', type: 'number', size: 22, color: '#FFF8E6', x: -72, width: 70 });
  const lblPercent = label({
    ...text,
    name: 'lblPercent',
    type: 'number',
    size: 21,
    weight: 400,
    color: '#8FD08A',
    x: -14,
    width: 98,
  });
  return group({ name: 'abilitysubitem', width: 240, height: 40 }, lblName, lblValue, lblPercent).with(abilitysubitem, {
    lblName,
    lblValue,
    lblPercent,
  });
};
