import { MODULE_MAP } from '../../src/proto';
import { DAY, SEASONS_BEGAN } from '../store/clock';
import { num, pairs, rows } from '../store/tables';
import { part } from './part';
import { everywhere } from './zones';

/** What the roads of the campaign yield, and the floors of the prison. */
export default part(MODULE_MAP, () => ({
  mfwinpvedropcf: drops('t_pve_first_drop'),
  mpvedropcf: drops('t_pve_drop'),
  melitepvedropcf: drops('t_pve_drop'),
  mpveidledropcf: drops('t_pve_idle_drop'),
  mprisonservercf: {
    1: { iid: 1, ifirstbeginday: SEASONS_BEGAN, ipktime: 6 * DAY, iresttime: DAY, mzoneid: everywhere },
  },
  mprisonalllvlcf: {
    1: {
      vlvl: rows('t_prison_lvl').map((row) => ({
        shlvl: num(row.lvl),
        vfixedaward: pairs(row.award).map(([iawardid, iawardnums]) => ({ iawardid, iawardnums })),
      })),
    },
  },
}));

function drops(table: string) {
  const lists: Record<number, { vpvedropmetacf: object[] }> = {};
  for (const row of rows(table)) {
    const id = num(row.drop_id);
    lists[id] ??= { vpvedropmetacf: [] };
    const count = num(row.award_num);
    lists[id].vpvedropmetacf.push({
      iawardid: num(row.award_id),
      iawardnum: count,
      icalcrate: num(row.rate),
      iawardnummin: count,
      iawardnummax: count,
    });
  }
  return lists;
}
