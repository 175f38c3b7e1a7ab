/*
 * Builds a square buff cell from the shared buffParts, and passes the same parts on to the
 * buffitem component.
 */
import { buffitem } from '../../../src/battle/widgets/buffitem';
import { buffParts } from '../../../src/battle/widgets/looks';
import { group } from '../../../src/kit';

const SIDE = 33;

/** A buff in its side's row. */
export default () => {
  const parts = buffParts(SIDE);
  const { bufficon, turnlab, attnode } = parts;
  return group({ name: 'buffitem', width: SIDE, height: SIDE }, bufficon, turnlab, attnode).with(buffitem, parts);
};
