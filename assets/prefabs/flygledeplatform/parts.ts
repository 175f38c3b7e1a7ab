import { group, label } from '../../../src/kit';

/** What the columns of a list are called. */
export const columns = (y: number, names: readonly (readonly [tip: string, x: number])[]) =>
  group(
    { name: 'nodeTitle', y },
    ...names.map(([tip, x]) => label({ type: 'heading', size: 20, color: '#7A5A38', tip, x, width: 180 })),
  );
