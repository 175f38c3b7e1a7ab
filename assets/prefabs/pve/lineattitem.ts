import { lineattitem } from '../../../src/battle/lineup/lineattitem';
import { group, label } from '../../../src/kit';

/** One place of a formation: its number, then what it gains and loses; it begins at its left end. */
export default () => {
  const text = { size: 16, align: 'left', anchor: [0, 0.5] } as const;
  const lblname = label({ ...text, name: 'lblname', width: 62 });
  const lbladd = label({ ...text, name: 'lbladd', x: 66, width: 104, weight: 600, color: '#2F7A34' });
  const lblsub = label({ ...text, name: 'lblsub', x: 174, width: 90, weight: 600, color: '#B8200F' });
  return group({ name: 'lineattitem' }, lblname, lbladd, lblsub).with(lineattitem, { lblname, lbladd, lblsub });
};
