import { group, label } from '../../../src/kit';

/** What the columns of a list are called. */
export const columns = (y: number, names: readonly (readonly [tip: string, x: number])[]) =>
  group(
    { name: 'nodeTitle', y },
    ...names.map(([tip, x]) => label({ type: 'heading', size: 20, color: '#8A6A44', tip, x, width: 180 })),
  );

/** Stands where a list has nothing to show. */
export const emptyNote = (tip = 'nodata') =>
  label({ name: 'lblNoInfo', type: 'note', size: 23, tip, width: 420, active: false }).node;
