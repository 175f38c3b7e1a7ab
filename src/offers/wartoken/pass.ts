import { getCommConfInt, getConfigStruct, getDragonPassCF, getTips } from '../../data/configdata';
import { type AwardEntry, accumulateItemArray, extractPacketCF, getItemCount, getProfileDb } from '../../data/datamanager';
import type { Won } from '../../net/ask';
import { COMMCONF_BLACK_DRAGON_EXP, ITEMID_BLACK_DRAGON_POINTS, type TDragonPassCF } from '../../proto';
import { showGetAwardToast } from '../../shell/toasts';

/** The player's progress in the night watch. His level isn't stored: it is worked out from his points. */
export function readPass() {
  const rows = getDragonPassCF() ?? [];
  const each = getCommConfInt(COMMCONF_BLACK_DRAGON_EXP);
  const points = getItemCount(ITEMID_BLACK_DRAGON_POINTS);
  const reached = Math.floor(points / each) + 1;
  const mine = getProfileDb()?.stdragonpassdb;
  return {
    rows,
    mine,
    isPremium: mine?.bpremium ?? false,
    top: rows.length,
    level: Math.min(reached, rows.length),
    /** Points within the level, and those that it takes. */
    points: points % each,
    each,
    /** The last level is full as well. */
    isComplete: reached > rows.length,
  };
}

const contentsOf = (packet: number): AwardEntry[] => extractPacketCF(getConfigStruct('mpacketcfMap', packet));
/** The awards of a level that are shown: one for everybody, and up to two for those who have paid. */
export const freeAwards = ({ iaward }: TDragonPassCF): AwardEntry[] => contentsOf(iaward).slice(0, 1);
export const premiumAwards = ({ ipremiumaward }: TDragonPassCF): AwardEntry[] => contentsOf(ipremiumaward).slice(0, 2);

/** What these levels give together: one entry for each thing, in the order in which they first come. */
export function totalOf(rows: readonly TDragonPassCF[], awardsOf: typeof freeAwards): AwardEntry[] {
  const awards = rows.flatMap(awardsOf);
  accumulateItemArray(awards);
  return awards;
}
/** Levels after one, up to and with another. */
export const between = (rows: readonly TDragonPassCF[], after: number, to: number): TDragonPassCF[] =>
  rows.filter(({ ilvl }) => ilvl > after && ilvl <= to);

/** Tells of the points that a reply has brought. */
export function announcePoints({ vawardlist: [first] }: Won): void {
  if (first) showGetAwardToast(0, 0, false, undefined, getTips('wartokenscore', first.iawardnums));
}
