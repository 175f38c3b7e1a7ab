import * as proto from '../../src/proto';
import { DAY, dayOf, dayStart, MIDNIGHT, type Season, season } from '../store/clock';
import { byKey, num, rowsWith } from '../store/tables';
import { goodsOf, run } from './charges';
import { part } from './part';
import { zoneIds } from './zones';

/** Activities take turns without a gap: whenever one looks, each kind is running. */

type Gift = Partial<Record<'igiftid' | 'imsggiftid' | 'itotalcount' | 'ionecount' | 'iflag', number>>;

/** Reach lists: an award packet for each count reached. */
const reach = (...counts: number[]): Gift[] => counts.map((itotalcount, i) => ({ igiftid: 1002 + Math.min(i, 4), itotalcount }));
/** The entrance by its skip id where jade is spent. */
const SHOP = 19;

const { ITEMID_SANDERS_FAN: FAN, ITEMID_FIRECRACKER: CRACKER } = proto;
/** Packs for jade, by the VIP level that may buy them. */
const packs = [
  [1102, 40],
  [1022, 60],
  [1023, 60],
  [1013, 180],
  [1017, 360],
] as const;
/** The bags of the VIP levels, three after three. */
const levelBags = [
  [1104, 20],
  [1022, 60],
  [1014, 100],
  [1005, 300],
  [1006, 680],
] as const;

/** The rows of each kind of target, exchange and sale. */
const targets: readonly { type: number; rows: Gift[]; rounds?: number; consumed?: number }[] = [
  { type: proto.KPI_ACTIVE_LOTTERY_ADVANCED_WANTED, rows: reach(10, 30, 60, 100, 200) },
  { type: proto.KPI_ACTIVE_FLYING_KITE_FLY, rows: reach(1, 3, 6, 10) },
  { type: proto.KPI_ACTIVE_CAVE_SPRING_SCORE, rows: reach(50, 150, 300, 600) },
  { type: proto.KPI_ACTIVE_ADD_UP_RECHARGE, rows: reach(6, 30, 98, 198, 328) },
  { type: proto.KPI_ACTIVE_LUCKY_TURNTABLE, rows: reach(10, 30, 60, 100) },
  { type: proto.KPI_ACTIVE_LUCKY_TURNTABLE_HIGH, rows: reach(10, 30, 60, 100) },
  { type: proto.KPI_ACTIVE_DOT_MORE_HAND, rows: reach(5, 15, 30, 50) },
  { type: proto.KPI_ACTIVE_REWARD_SYSTEM, rows: reach(3, 10, 20, 40) },
  { type: proto.KPI_ACTIVE_DIVINE, rows: reach(10, 30, 60, 100) },
  { type: proto.KPI_ACTIVE_SCORE_AWARD, rows: reach(100, 250, 450, 700) },
  {
    type: proto.KPI_ACTIVE_ADD_UP_CONSUME,
    rows: reach(200, 600, 1500, 3000, 6000).map((row) => ({ ...row, ionecount: SHOP })),
    consumed: proto.ITEMID_SHELL_MONEY,
  },
  { type: proto.KPI_ACTIVE_CONTINUE_LOGIN, rows: reach(1, 2, 3, 5, 7) },
  { type: proto.KPI_ACTIVE_QUICK_KILL, rows: reach(2, 5, 10, 20) },
  { type: proto.KPI_ACTIVE_SSR, rows: reach(1, 2, 4, 8) },
  // One of each element, then so many of each.
  { type: proto.KPI_ACTIVE_GENERAL_CALL, rows: reach(3, 10, 10, 10).map((row, ionecount) => ({ ...row, ionecount })) },
  {
    type: proto.KPI_ACTIVE_GENERAL_COMPOSE,
    rows: [1, 3].map((itotalcount, i) => ({ igiftid: 1004 + i, itotalcount, ionecount: 3 })),
  },
  {
    type: proto.KPI_ACTIVE_ITEM_EXCHANGE,
    rounds: FAN,
    rows: [
      { igiftid: 20_035, imsggiftid: 1, itotalcount: 1, ionecount: 200, iflag: 1 },
      { igiftid: 36, imsggiftid: 1, itotalcount: 10, ionecount: 20 },
      { igiftid: 39, imsggiftid: 2, itotalcount: 10, ionecount: 12 },
      { igiftid: 35, imsggiftid: 1, itotalcount: 20, ionecount: 4 },
      { igiftid: 4, imsggiftid: 10, itotalcount: 20, ionecount: 5 },
      { igiftid: 16, imsggiftid: 500, itotalcount: 0, ionecount: 5 },
      { igiftid: 27, imsggiftid: 300, itotalcount: 0, ionecount: 5 },
      { igiftid: 1, imsggiftid: 20_000, itotalcount: 0, ionecount: 2 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_LUCKY_EXCHANGE,
    rounds: proto.ITEMID_LUCKY_TURNTABLE_SHOP,
    rows: [
      { igiftid: 20_031, imsggiftid: 1, itotalcount: 1, ionecount: 300, iflag: 1 },
      { igiftid: 80_031, imsggiftid: 5, itotalcount: 6, ionecount: 40 },
      { igiftid: 36, imsggiftid: 1, itotalcount: 10, ionecount: 20 },
      { igiftid: 17, imsggiftid: 20, itotalcount: 20, ionecount: 6 },
      { igiftid: 27, imsggiftid: 300, itotalcount: 0, ionecount: 5 },
      { igiftid: 16, imsggiftid: 500, itotalcount: 0, ionecount: 5 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_VIP_BUY_ITEM,
    rows: packs.map(([igiftid, ionecount], iflag) => ({
      ...{ igiftid, imsggiftid: 3, itotalcount: 2 * ionecount, ionecount, iflag },
    })),
  },
  {
    type: proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
    rows: [
      { igiftid: 1017, imsggiftid: 5, itotalcount: 600, ionecount: 300, iflag: 0 },
      { igiftid: 1024, imsggiftid: 3, itotalcount: 300, ionecount: 200, iflag: 2 },
      { igiftid: 1006, imsggiftid: 2, itotalcount: 1200, ionecount: 600, iflag: 4 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_VIP_ODDS_ITEM,
    rows: Array.from({ length: 13 }, (_, iflag) => {
      const [igiftid, ionecount] = levelBags[Math.floor(iflag / 3)];
      return { igiftid, itotalcount: 2 * ionecount, ionecount, iflag };
    }),
  },
  {
    type: proto.KPI_ACTIVE_LIMIT_ODDS_ITEM,
    rows: [
      { igiftid: 53, imsggiftid: 2, itotalcount: 160 },
      { igiftid: 82, imsggiftid: 3, itotalcount: 30 },
      { igiftid: 83, imsggiftid: 2, itotalcount: 68 },
      { igiftid: 84, imsggiftid: 1, itotalcount: 128 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_SKY_FALLING,
    consumed: 20_033,
    rows: [52, 88, 89, 90].map((product) => {
      const { iawardid, iawardnums } = goodsOf(product);
      return { igiftid: iawardid, imsggiftid: iawardnums, itotalcount: product };
    }),
  },
  {
    type: proto.KPI_ACTIVE_YEAR_MONSTER,
    rounds: 3,
    consumed: CRACKER,
    rows: [1003, 1004, 1005, 1006, 1106].map((igiftid, i) => ({
      igiftid,
      itotalcount: [1000, 2500, 4500, 7000, 10_000][i],
      ionecount: 1,
    })),
  },
];

/** Packets with pieces of a costume, by the day on which the town talks of its beauty. */
const thanks = [1571, 1575, 1573, 1572, 1574, 1576, 1577];

/** One beauty's charms a day, in the first week of a zone. */
export const charmDays = [
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIRST,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SECOND,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FOUTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIFTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SIXTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SEVENTH,
];

/**
 * Rankings of the hub: the list that is shown while one runs, the one that shows how it has ended, and the row of
 * t_active_desc.csv that names it.
 */
export const rankings = [
  { type: proto.SCORE_RANK_CAREER, live: proto.SCORE_RANK_CAREER, ended: proto.SCORE_RANK_CAREER_ACTIVE, about: 6 },
  {
    type: proto.SCORE_RANK_GHOST_VALLEY,
    live: proto.SCORE_RANK_GHOST_VALLEY,
    ended: proto.SCORE_RANK_GHOST_VALLEY_ACTIVE,
    about: 9,
  },
  { type: proto.SCORE_RANK_FIGHT_FIVE, live: proto.SCORE_RANK_FIGHT, ended: proto.SCORE_RANK_FIGHT_ACTIVE, about: 13 },
  {
    type: proto.SCORE_RANK_FLYING_KITE_INCREASE,
    live: proto.SCORE_RANK_FLYING_KITE_INCREASE,
    ended: proto.SCORE_RANK_FLYING_KITE_INCREASE_ACTIVE,
    about: 14,
  },
  {
    type: proto.SCORE_RANK_DOT_MORE_HAND,
    live: proto.SCORE_RANK_DOT_MORE_HAND,
    ended: proto.SCORE_RANK_DOT_MORE_HAND_ACTIVE,
    about: 18,
  },
  {
    type: proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR,
    live: proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR,
    ended: proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_ACTIVE,
    about: 41,
  },
  {
    type: proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
    live: proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
    ended: proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH_ACTIVE,
    about: 53,
  },
  { type: proto.SCORE_RANK_QUICK_KILL, live: proto.SCORE_RANK_QUICK_KILL, ended: proto.SCORE_RANK_QUICK_KILL_ACTIVE, about: 54 },
  {
    type: proto.SCORE_RANK_REWARD_SYSTEM,
    live: proto.SCORE_RANK_REWARD_SYSTEM,
    ended: proto.SCORE_RANK_REWARD_SYSTEM_ACTIVE,
    about: 55,
  },
  {
    type: proto.SCORE_RANK_LUCKY_TURNTABLE,
    live: proto.SCORE_RANK_LUCKY_TURNTABLE,
    ended: proto.SCORE_RANK_LUCKY_TURNTABLE_ACTIVE,
    about: 58,
  },
] as const;

/** On its last day everybody can see how a ranking has ended. */
const ranking = (of: Season) => ({ ...run(of), iendtime: of.end - DAY, vgift: places });

/** The letter that brings what a place is worth. */
export const PLACE_LETTER = 120;
export const activityLetters = [{ id: PLACE_LETTER, template: 13, title: '排行奖励', awards: '' }];

const places = [
  { irankmin: 1, irankmax: 1, igiftid: 1220 },
  { irankmin: 2, irankmax: 3, igiftid: 1219 },
  { irankmin: 4, irankmax: 10, igiftid: 1217 },
  { irankmin: 11, irankmax: 50, igiftid: 1215 },
];

const signIn = [9, 1, 16, 27, 35, 5, 9, 1, 16, 27, 36, 6, 9, 1, 16, 27, 35, 17, 9, 1, 16, 27, 36, 4, 9, 1, 16, 27, 35, 36];
const signInCount: Readonly<Record<number, number>> = { 1: 5000, 4: 5, 5: 2, 6: 2, 9: 20, 16: 500, 17: 5, 27: 200, 35: 2, 36: 1 };

/** Gifts of seven days of log-ins: a newcomer's, and those that follow. */
export const logInGifts = {
  first: [1531, 1532, 1533, 1534, 1535, 1536, 1537],
  later: [1544, 1545, 1546, 1547, 1548, 1549, 1550],
};
/** What a packet is opened for: its first thing. Of keepsakes it holds a few: nobody shall expect their owner. */
const bestOf = (packet: number) =>
  byKey('t_item')
    .get(num(rowsWith('t_item_packet', 'packet_id', packet)[0]?.item_id))
    ?.sitemname?.replace(/^.+(?=信物$)/, '');

/** Seven days, by the number of the first. */
const weekFrom = (id: number): Season => ({ id, begin: dayStart(id), end: dayStart(id + 7) - 1 });

export default part(proto.MODULE_STORY, (now, opened, perYuan) => {
  const [turn, month] = [season(now, 7), season(now, 30)];
  // Beauties' days turn at midnight.
  const firstDay = dayOf(opened, MIDNIGHT);
  const charmDay = (day: number) => ({
    ...{ id: day + 1, begin: dayStart(firstDay + day, MIDNIGHT), end: dayStart(firstDay + day + 1, MIDNIGHT) - 1 },
  });
  // They begin every day, so that nobody comes in the middle.
  const logIns = logInGifts.later.map((_, ago) => weekFrom(dayOf(now) - ago));
  const firstWeek = { ...run({ ...weekFrom(firstDay), id: 1, begin: opened }), iendtime: dayStart(firstDay + 7, MIDNIGHT) - 1 };
  return {
    mtypekpiactivecf: {
      ...Object.fromEntries(
        targets.map(({ type, rows, rounds = 1, consumed = 0 }) => {
          const unit = type === proto.KPI_ACTIVE_ADD_UP_RECHARGE ? perYuan : 1;
          const vgift = rows.map((row) => ({ ...row, itotalcount: row.itotalcount && unit * row.itotalcount }));
          return [type, { mkpiactivecf: { [turn.id]: { ...run(turn), itotalround: rounds, iconsumeid: consumed, vgift } } }];
        }),
      ),
      ...Object.fromEntries(
        charmDays.map((type, day) => [
          type,
          {
            mkpiactivecf: {
              [day + 1]: { ...run(charmDay(day)), vgift: [...reach(5, 10, 15, 20), { igiftid: thanks[day], itotalcount: 30 }] },
            },
          },
        ]),
      ),
    },
    mtyperankactivecf: Object.fromEntries(
      rankings.map(({ type }) => {
        // The beauties are courted for a week when a zone has opened. The last one's day counts, too.
        const isFirst = type === proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR;
        const edition = isFirst ? { ...firstWeek, vgift: places, mzoneid: { [zoneIds.length]: 1 } } : ranking(turn);
        return [type, { mrankactivecf: { [edition.iactiveid]: edition } }];
      }),
    ),
    mdaysignactivecf: { [month.id]: run(month) },
    mdaysignactviedetail: Object.fromEntries(
      [0, month.id].map((iactiveid) => [
        iactiveid,
        {
          vdetail: signIn.map((iawardid, i) => ({
            iactiveid,
            idayidx: i + 1,
            iawardid,
            iawardnum: signInCount[iawardid],
            bisdouble: i % 3 === 0,
            iviplvl: i % 3 === 0 ? 1 + Math.floor(i / 6) : 0,
            ieffecttype: i % 7 === 6 ? 1 : 0,
          })),
        },
      ]),
    ),
    msevendayloginactivecf: Object.fromEntries(logIns.map((week) => [week.id, { ...run(week), iputontime: week.begin - 1 }])),
    msevendayloginactviedetail: Object.fromEntries(
      [0, ...logIns.map(({ id }) => id)].map((iactiveid) => [
        iactiveid,
        {
          vdetail: (iactiveid ? logInGifts.later : logInGifts.first).map((iawardid, i) => ({
            iactiveid,
            idayidx: i + 1,
            iawardid,
            iawardnum: 1,
            ieffecttype: 0,
            sdesc: bestOf(iawardid),
          })),
        },
      ]),
    ),
  };
});
