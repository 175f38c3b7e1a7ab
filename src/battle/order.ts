import { PK_RET_WIN, type TPKReport } from '../proto';
import { beats } from './elements';

/** One of a team, as far as it matters who meets whom. */
export interface Contender {
  readonly element: number;
  readonly strength: number;
}

/** How strong the better element has to be beside the friend whose place it takes, and beside the foe: it is worth no more. */
const [BESIDE_FRIEND, BESIDE_FOE] = [0.77, 0.5];

/**
 * Who should change places after a lost battle, by places from 0: somebody who fell to a foe while both were fresh, and one
 * behind him whose element beats that foe. Null when the order wasn't at fault: before a giant only strength counts.
 */
export function betterOrder(
  { vonerounddata: duels }: Pick<TPKReport, 'vonerounddata'>,
  ours: readonly Contender[],
  theirs: readonly Contender[],
): readonly [place: number, other: number] | null {
  const met = { ours: new Set<number>(), theirs: new Set<number>() };
  for (const { shinipos, shpaspos, shpkret } of duels) {
    const isFresh = !met.ours.has(shinipos) && !met.theirs.has(shpaspos);
    met.ours.add(shinipos);
    met.theirs.add(shpaspos);
    const [fallen, foe] = [ours[shinipos - 1], theirs[shpaspos - 1]];
    if (!isFresh || shpkret === PK_RET_WIN || !fallen || !foe || beats(fallen.element, foe.element)) continue;
    const least = Math.max(BESIDE_FRIEND * fallen.strength, BESIDE_FOE * foe.strength);
    const other = ours.findIndex((one, i) => i >= shinipos && beats(one.element, foe.element) && one.strength >= least);
    if (other >= 0) return [shinipos - 1, other];
  }
  return null;
}
