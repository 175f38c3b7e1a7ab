import { ownGenerals } from '../../data/datamanager';
import { GENERAL_LOCK_OP, GENERAL_LOCK_SEND_SECT, type TGeneralDb } from '../../proto';
import { inKeptLines } from '../dues';
import { fits, type Need } from '../growth/steps';
import { byWorth } from '../growth/upgradechoosepetpanel';

/**
 * Proposes whom to give for each place that names somebody: the best trained for the first, who stays; for the others those
 * who have learned least, and nobody who is needed. The rest is the player's choice.
 */
export function propose(needs: readonly Need[]): Map<number, number>[] {
  const kept = inKeptLines();
  const all = ownGenerals().sort(byWorth());
  const taken = new Set<number>();
  return needs.map((need, place) => {
    const isFree = ({ igeneralinsid, ilockflag }: TGeneralDb) =>
      place === 0 || !(kept.has(igeneralinsid) || ilockflag & (GENERAL_LOCK_OP | GENERAL_LOCK_SEND_SECT));
    const found = all.filter(
      (general) => general.iid === need.needpetid && !taken.has(general.igeneralinsid) && fits(general, need) && isFree(general),
    );
    if (found.length > need.neednum) found.sort((a, b) => (place === 0 ? b.shlvl - a.shlvl : a.shlvl - b.shlvl));
    const given = found.slice(0, need.neednum);
    for (const { igeneralinsid } of given) taken.add(igeneralinsid);
    return new Map(given.map(({ igeneralinsid }) => [igeneralinsid, 1]));
  });
}
