import {
  CAVE_SPRING_AWARD_DAY,
  CAVE_SPRING_AWARD_HISTORY,
  CAVE_SPRING_AWARD_LEAUGE,
  CAVE_SPRING_AWARD_SEASON,
  MODULE_PVP,
  RANK_TYPE_CROSS_LADDER,
  RANK_TYPE_FIGHT_DAY,
  RANK_TYPE_LEAGUE_FATWA,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_TOURNAMENT,
} from '../../src/proto';
import { DAY, HOUR, SEASONS_BEGAN, season } from '../clock';
import { num, pairs, rows } from '../tables';
import { part } from './part';
import { everywhere, zoneIds } from './zones';

/** Award packets by place, from the first: last place of the band and packet. */
type Bands = readonly (readonly [last: number, packet: number])[];

const bands = <T>(from: Bands, row: (first: number, last: number, packet: number) => T): T[] =>
  from.map(([last, packet], i) => row((from[i - 1]?.[0] ?? 0) + 1, last, packet));
const places = (from: Bands) => bands(from, (irankmin, irankmax, igiftid) => ({ irankmin, irankmax, igiftid }));

const daily: Bands = [
  [1, 1207],
  [3, 1206],
  [10, 1205],
  [50, 1204],
  [100, 1203],
  [500, 1202],
];
const seasonal: Bands = [
  [1, 1220],
  [2, 1219],
  [3, 1219],
  [5, 1218],
  [10, 1217],
  [20, 1216],
  [50, 1215],
  [100, 1214],
];

/** Rankings that pay by place at the turn of the day or of their season. */
const rankings = [RANK_TYPE_FIGHT_DAY, RANK_TYPE_LEAGUE_FATWA, RANK_TYPE_CROSS_LADDER];

/** Bosses of the world by their rows in the table of monsters. */
const bosses = [900_001, 900_002, 900_003, 900_004, 900_005, 900_006];

/** The tournament for the hand of a beauty: a week from the first gift to the last red packet. */
export function tournament(now: number) {
  const { id, begin, end } = season(now, 7, 3);
  const at = (days: number, hours = 0) => begin + days * DAY + hours * HOUR;
  const brides = rows('t_beauty_base').map((row) => num(row.beauty_id));
  const bride = brides[id % brides.length]!;
  const awards = bands(seasonal, (irankstart, irankend, ipktid) => ({ irankstart, irankend, ipktid }));
  return {
    iid: id,
    itype: 1,
    ibridebegintime: begin,
    ibrideendtime: at(2),
    ipkbegintime: at(2),
    ipkendtime: at(4),
    ipublishtime: at(4),
    istakebegintime: at(4, 6),
    ibegin32time: at(4, 16),
    iweddingbegintime: at(5),
    iweddingendtime: at(6),
    iredpagbegintime: at(6),
    iredpagendtime: at(6, 20),
    iendtime: end,
    ishowbeautyid: bride,
    iaddbeautyid: 0,
    mzoneid: everywhere,
    vtpktournamentrankawards: awards,
    vrankawards: awards,
  };
}

/** The seven lands play against each other for so long, and begin anew at once. */
export const CHAMPIONSHIP_DAYS = 14;

const bridePrices = [100, 300, 600, 1000, 1600, 2500];
const meleeScores = [10, 30, 60, 100, 150, 220];

/** Seasons, hours and awards of everything in which players meet. */
export default part(MODULE_PVP, (now) => {
  const contest = tournament(now);
  const championship = season(now, CHAMPIONSHIP_DAYS);
  const cave = season(now, 7);
  return {
    mpktournamentactivecf: { [contest.iid]: contest },
    vpktournamentscoreaward: [
      ...bridePrices.map((iscore, i) => ({
        itype: 1,
        iscore,
        ipktid: 1002 + Math.min(i, 4),
        iranktype: SCORE_RANK_BRIDE_PRICE,
        ibuffpktid: 1101,
      })),
      ...meleeScores.map((iscore, i) => ({
        itype: 1,
        iscore,
        ipktid: 1002 + Math.min(i, 4),
        iranktype: SCORE_RANK_PK_TOURNAMENT,
      })),
    ],
    mtyperankawardcf: Object.fromEntries(rankings.map((type) => [type, { vrankawardcf: places(seasonal) }])),
    mcavespringservercf: {
      1: {
        igroupid: 1,
        vservers: [...zoneIds],
        ifirstbeginday: SEASONS_BEGAN,
        ireadytime: 2 * HOUR,
        ipktime: 7 * DAY - 4 * HOUR,
        idisposetime: 2 * HOUR,
        irankmaxnums: 1000,
        mtypeawardcf: {
          [CAVE_SPRING_AWARD_DAY]: { vrankawardcf: places(daily) },
          [CAVE_SPRING_AWARD_SEASON]: { vrankawardcf: places(seasonal) },
          [CAVE_SPRING_AWARD_LEAUGE]: { vrankawardcf: places(seasonal.slice(0, 5)) },
          [CAVE_SPRING_AWARD_HISTORY]: { vrankawardcf: places(seasonal) },
        },
        vtemplecf: [3, 10, 20, 40, 70, 100].map((iminrankidx) => ({ iawardid: 50_001, iminrankidx })),
      },
    },
    mcavespringactivecf: {
      1: { igroupid: 1, ibegintime: cave.begin, iendtime: cave.end, iputontime: cave.begin, iputofftime: cave.end },
    },
    mnightpeakserverscf: {
      1: {
        igroupid: 1,
        vservers: [...zoneIds],
        ifirstbeginday: SEASONS_BEGAN,
        ifirstbegintime: 0,
        ifirstendtime: 12 * HOUR,
        isecondbegintime: 12 * HOUR,
        isecondendtime: DAY,
        iintervaltime: 14 * DAY,
        vseasonaward: [1206, 1207, 1220].map((iawardid) => ({ iawardid, iawardnums: 1 })),
        iseasoncondition1: 4,
        iseasoncondition2: 10,
        valtarrankawardcf: places(seasonal),
        vdayaward: [
          { idaywin: 1, iawardid: 55, iawardnums: 20 },
          { idaywin: 3, iawardid: 55, iawardnums: 40 },
          { idaywin: 5, iawardid: 9, iawardnums: 20 },
        ],
      },
    },
    mnightpeakgradecf: Object.fromEntries(
      rows('t_night_grade').map((row) => [
        num(row.igradelvl),
        {
          igradelvl: num(row.igradelvl),
          igradename: row.igradename,
          istar: num(row.istar),
          iwinscore: num(row.iwinscore),
          ifailscore: num(row.ifailscore),
          ifailstar: num(row.ifailstar),
          iinheritgradelvl: Math.max(1, num(row.igradelvl) - 4),
        },
      ]),
    ),
    mchampionshipsservercf: {
      1: {
        igroupid: 1,
        ibegintime: championship.begin,
        iendtime: championship.end,
        vseasonawardcf: rows('t_championship_grade').map((row, i) => ({
          igradelvl: num(row.igradelvl),
          igiftid: 1211 + Math.min(9, Math.floor(i * 0.7)),
        })),
        ilegendgiftid: 1220,
        mzoneid: everywhere,
      },
    },
    mchampionshipsgradecf: Object.fromEntries(
      rows('t_championship_grade').map((row) => [
        num(row.igradelvl),
        {
          igradelvl: num(row.igradelvl),
          igradename: row.igradename,
          iminscores: num(row.iminscores),
          iupscores: num(row.iupscores),
          iunlocknum: num(row.iunlocknum),
          imaxnum: num(row.imaxnum),
          iinheritgradelvl: num(row.iinheritgradelvl),
          vgradeaward: pairs(row.vgradeaward).map(([iawardid, iawardnums]) => ({ iawardid, iawardnums })),
        },
      ]),
    ),
    mbossintrusionservercf: {
      1: {
        igroupid: 1,
        vservers: [...zoneIds],
        ifirstbeginday: SEASONS_BEGAN,
        ibegintime: 0,
        iendtime: DAY,
        iintervaltime: 4 * HOUR,
        vbossgrade: [{ vboss: bosses }],
      },
    },
    mbossintrusionbosscf: Object.fromEntries(
      bosses.map((ibossid, grade) => [
        ibossid,
        {
          ibossid,
          irecommendscore: 5000 * (grade + 1) ** 2,
          vreachaward: [1, 3, 6, 10, 20].map((share, i) => ({
            ihurtreach: share * 20_000 * (grade + 1),
            iawardid: 1002 + i,
          })),
          vhurtaward: places(seasonal),
          vleagueaward: places(seasonal.slice(0, 5)),
          vgroupaward: places(seasonal.slice(0, 3)),
        },
      ]),
    ),
    mleaguebattleservercf: {
      1: {
        iid: 1,
        itype: 1,
        iregisterbegintime: 0,
        iregisterendtime: 9 * HOUR,
        imatchbegintime: 9 * HOUR,
        imatchendtime: 10 * HOUR,
        ireadybegintime: 10 * HOUR,
        ireadyendtime: 12 * HOUR,
        ipkbegintime: 12 * HOUR,
        ipkendtime: 22 * HOUR,
        idisposebegintime: 22 * HOUR,
        idisposeendtime: DAY,
        mzoneid: everywhere,
        vrankawardcf: places(seasonal),
        mvictoryboxcf: { 1: { viteminfo: [{ iid: 1, iitemid: 53, iitemnum: 50, icalcrate: 10_000 }] } },
        vrecordpkawardcf: Array.from({ length: 20 }, (_, i) => ({
          irankidx: i + 1,
          iaddrecord: 60 - 2 * i,
          vaward: [{ iawardid: 53, iawardnums: 40 - i }],
        })),
      },
    },
    mcrossladderlist: everywhere,
  };
});
