import { MODULE_PVP } from '../../src/proto';
import { DAY, season } from '../store/clock';
import { num, pairs, rows } from '../store/tables';
import { part } from './part';
import { everywhere } from './zones';

/** The seven lands play against each other for so long, and begin anew at once. */
export const CHAMPIONSHIP_DAYS = 14;

/** The packet that legends get on top of their grade's; those of the grades follow it, and each comes by letter. */
export const LEGENDARY = 1610;

export const grades = rows('t_championship_grade').map((row) => ({
  igradelvl: num(row.igradelvl),
  igradename: row.igradename,
  iminscores: num(row.iminscores),
  iupscores: num(row.iupscores),
  iunlocknum: num(row.iunlocknum),
  imaxnum: num(row.imaxnum),
  iinheritgradelvl: num(row.iinheritgradelvl),
  vgradeaward: pairs(row.vgradeaward).map(([iawardid, iawardnums]) => ({ iawardid, iawardnums })),
}));

export const championshipPackets = [LEGENDARY, ...grades.map(({ igradelvl }) => LEGENDARY + igradelvl)];

/** The grades, and one group for all zones. The next season is sent along, for players who are still here when it begins. */
export default part(MODULE_PVP, (now) => {
  const seasons = [now, now + CHAMPIONSHIP_DAYS * DAY].map((time) => season(time, CHAMPIONSHIP_DAYS));
  const vseasonawardcf = grades.map(({ igradelvl }) => ({ igradelvl, igiftid: LEGENDARY + igradelvl }));
  return {
    mchampionshipsservercf: Object.fromEntries(
      seasons.map(({ id: igroupid, begin: ibegintime, end: iendtime }) => [
        igroupid,
        {
          ...{ igroupid, ibegintime, iendtime, mzoneid: everywhere },
          // The best are the first to be read.
          vseasonawardcf: vseasonawardcf.toReversed(),
          ...{ ilegendgiftid: LEGENDARY, ilegendmsggiftid: LEGENDARY },
        },
      ]),
    ),
    mchampionshipsgradecf: Object.fromEntries(grades.map((grade) => [grade.igradelvl, grade])),
  };
});
