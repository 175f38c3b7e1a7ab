/*
 * Builds the same kind of cell as buffitem from buffParts, slightly larger, and hands the parts to
 * the embattlebuffitem component instead.
 */
import { embattlebuffitem } from '../../../src/battle/widgets/embattlebuffitem';
import { buffParts } from '../../../src/battle/widgets/looks';
import { group } from '../../../src/kit';

const SIDE = 36;

/** The beauty battlefield of a side, beside its bars. */
export default () => {
  const parts = buffParts(SIDE);
  const { bufficon, turnlab, attnode } = parts;
  return group({ name: 'embattlebuffitem', width: SIDE, height: SIDE }, bufficon, turnlab, attnode).with(embattlebuffitem, parts);
};
