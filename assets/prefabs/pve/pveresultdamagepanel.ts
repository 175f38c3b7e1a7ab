/*
 * Builds the statistics panel, with two tabs for the kind of figure and an empty column for each
 * side. pveresultdamagepanel gets the toggles, the columns with the left one first, and the row
 * builder to fill them.
 */
import { wellPicture } from '../../../src/art/kit';
import { pveresultdamagepanel } from '../../../src/battle/result/pveresultdamagepanel';
import { column, group, image, label, paperPanel, tabs } from '../../../src/kit';
import buildRow from './pveresultdamageitem';

const WELL = { width: 430, height: 392 };

/** Both sides' fighters with what they have done. */
export default () => {
  const choice = tabs(
    [
      { name: 'toggle1', tip: 'output' },
      { name: 'toggle2', tip: 'healing' },
    ],
    { y: 196 },
  );
  // Anchored at the top, a column grows down from 140, which is 20 below the well's upper edge.
  // Five rows of 70 with gaps of 4 take 366 and end at -226, still inside the well, whose foot is
  // at -232.
  const columns = [-1, 1].map((side) =>
    column({ name: side < 0 ? 'left' : 'right', x: 228 * side, y: 140, width: WELL.width, anchor: [0.5, 1], gap: 4 }),
  );
  const wells = [-1, 1].map((side) => image(wellPicture(WELL.width, WELL.height), { ...WELL, x: 228 * side, y: -36 }));
  const caption = (tip: string, x: number) => label({ tip, type: 'heading', size: 20, x, y: 178 });
  const parts = { toggles: choice.toggles, columns, rowPrefab: buildRow };
  return paperPanel(
    'pveresultdamagepanel',
    { size: [960, 520], title: '统计', valance: 'bamboo' },
    choice.node,
    group({ name: 'captions' }, caption('attacker', -228)),
    ...wells,
    ...columns,
  ).with(pveresultdamagepanel, parts);
};
