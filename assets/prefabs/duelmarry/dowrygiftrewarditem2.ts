/*
 * Builds the narrow award row, with smaller cells, a shorter bar and a two-line title.
 */
import { bridePriceAward } from './dowrygiftrewarditem';

export default () =>
  bridePriceAward({
    ...{ name: 'dowrygiftrewarditem2', width: 392, height: 88, cell: 60, bar: 126 },
    ...{ columns: [-160, -96, 14, 138], title: 'scorereachtip2', lines: 2 },
  });
