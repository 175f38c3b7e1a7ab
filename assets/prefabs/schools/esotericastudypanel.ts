/*
 * Builds a panel with four empty places in a row. The books and the effect are passed as builders,
 * so none is made here.
 */
import { group, paperPanel } from '../../../src/kit';
import { esotericastudypanel } from '../../../src/outings/schools/esotericastudypanel';
import buildItem from './esotericastudyitem';
import buildEffect from './trial02';

export default () => {
  // Subtracting 1.5 centres the four places, at x -354, -118, 118 and 354.
  const books = [0, 1, 2, 3].map((i) => group({ name: `book${i + 1}`, x: (i - 1.5) * 236, y: -8 }));
  return paperPanel('esotericastudypanel', { size: [1010, 500], title: 'esoterica', valance: 'water' }, ...books).with(
    esotericastudypanel,
    {
      books,
      itemPrefab: buildItem,
      effectPrefab: buildEffect,
    },
  );
};
