/*
 * Shows a house on its isle above two lines, each a pair of a name and a value. The component gets
 * the pairs, while the panel gets them flattened.
 */
import { label, paperPanel } from '../../../src/kit';
import { fairylandpreviewpanel } from '../../../src/outings/fairyland/fairylandpreviewpanel';
import { houseOnIsle } from './pieces';

export default () => {
  const { node: isle, house: buildsprite } = houseOnIsle(310, 330, 1.2);
  isle.setPosition(0, 48);
  // Names end at x 30 and values begin at 40, so the gap of 10 stays whatever the texts are.
  const lines = [-152, -196].map((y) => {
    const name = label({ name: 'attname', size: 22, align: 'right', anchor: [1, 0.5], x: 30, y, width: 200 });
    const value = label({
      name: 'attvalue',
      type: 'number',
      size: 22,
      color: '#2F7A34',
      align: 'left',
      anchor: [0, 0.5],
      x: 40,
      y,
      width: 130,
    });
    return [name, value] as const;
  });
  return paperPanel(
    'fairylandpreviewpanel',
    { size: [460, 540], title: 'fairylandname2', valance: 'water' },
    isle,
    ...lines.flat(),
  ).with(fairylandpreviewpanel, { buildsprite, lines });
};
