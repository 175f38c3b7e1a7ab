/*
 * Turns tables into the map module's records: what fights and idle time drop, and a single prison
 * with its timing and floors. Ordinary and elite drops both come from t_pve_drop, so a change to
 * that table shifts both. The builder takes no time, so the prison gets its first day and the
 * lengths of fights and rest, not the dates of a current season.
 */
import { MODULE_MAP } from '../../src/proto';
import { DAY, SEASONS_BEGAN } from '../store/clock';
import { num, pairs, rows } from '../store/tables';
import { part } from './part';
import { everywhere } from './zones';

/** Each season of the prison has its fights, and then a rest. */
export const prisonSeasons = { iid: 1, begin: SEASONS_BEGAN, fights: 6 * DAY, rest: DAY } as const;

/** What the roads of the campaign yield, and the floors of the prison. */
export default part(MODULE_MAP, () => ({
  mfwinpvedropcf: drops('t_pve_first_drop'),
  mpvedropcf: drops('t_pve_drop'),
  melitepvedropcf: drops('t_pve_drop'),
  mpveidledropcf: drops('t_pve_idle_drop'),
  mprisonservercf: {
    [prisonSeasons.iid]: {
      iid: prisonSeasons.iid,
      ifirstbeginday: prisonSeasons.begin,
      ipktime: prisonSeasons.fights,
      iresttime: prisonSeasons.rest,
      mzoneid: everywhere,
    },
  },
  mprisonalllvlcf: {
    [prisonSeasons.iid]: {
      vlvl: rows('t_prison_lvl').map((row) => ({
        shlvl: num(row.lvl),
        vfixedaward: awards(row.award),
        vextraaward: awards(row.extra),
      })),
    },
  },
}));

/**
 * As a const below the export, it is there only once the module has loaded; a builder that ran at
 * once would throw.
 */
const awards = (text: string | undefined) => pairs(text).map(([iawardid, iawardnums]) => ({ iawardid, iawardnums }));

/**
 * Gathers rows by drop_id, so rows of one id needn't stand together: two rows with id 5 become one
 * list of two, in table order. Least and most are the same count, which leaves no range.
 */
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
