/*
 * Builds a row with a holder for a face at both ends and a bar between them, and gives
 * pveresultdamageitem the head builder to fill the holders with.
 */
import { pveresultdamageitem } from '../../../src/battle/result/pveresultdamageitem';
import { group, valueBar } from '../../../src/kit';
import buildHead from '../pet/pethead';

const [WIDTH, HEIGHT] = [400, 70];

/** A fighter's face at the outer end, and his bar beside it. */
export default () => {
  // At -200 + 34 = -166 the holder's middle lies 16 outside the bar, which covers -150 to 150.
  const leftholder = group({ name: 'leftholder', x: -WIDTH / 2 + 34 });
  const rightholder = group({ name: 'rightholder', x: WIDTH / 2 - 34 });
  const bar = valueBar('gold', { name: 'bar', width: 300, height: 22, text: true });
  const parts = { leftholder, rightholder, bar, headPrefab: buildHead };
  return group({ name: 'pveresultdamageitem', width: WIDTH, height: HEIGHT }, leftholder, rightholder, bar).with(
    pveresultdamageitem,
    parts,
  );
};
