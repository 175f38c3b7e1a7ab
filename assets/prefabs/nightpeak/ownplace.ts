import { getTips } from '../../../src/data/configdata';
import { label } from '../../../src/kit';

/** A caption and its value in the line at the foot of a ranking. */
export function ownValue(name: string, tip: string, x: number, y: number) {
  const left = { y, anchor: [0, 0.5], align: 'left' } as const;
  const caption = label({
    name: `${name}Caption`,
    size: 20,
    color: '#7A5A38',
    text: `${getTips(tip)}：`,
    x,
    width: 150,
    ...left,
  });
  const value = label({ name, type: 'number', size: 22, color: '#B8391C', x: x + 152, width: 110, ...left });
  return { caption, value };
}
