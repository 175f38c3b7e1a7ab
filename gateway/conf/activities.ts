import * as proto from '../../src/proto';
import { DAY, type Season, season } from '../store/clock';
import { byKey, num, rowsWith } from '../store/tables';
import { part } from './part';
import { everywhere } from './zones';

/** Activities take turns without a gap: whenever one looks, each kind is running. */

const run = ({ id, begin, end }: Season) => ({
  iactiveid: id,
  ibegintime: begin,
  iendtime: end,
  iputontime: begin,
  iputofftime: end,
  mzoneid: everywhere,
});

type Gift = Partial<Record<'igiftid' | 'imsggiftid' | 'itotalcount' | 'ionecount' | 'iflag', number>>;

/** Reach lists: an award packet for each count reached. */
const reach = (...counts: number[]): Gift[] =>
  counts.map((itotalcount, i) => ({ igiftid: 1002 + Math.min(i, 4), itotalcount, ionecount: 1 }));

const { ITEMID_SANDERS_FAN: FAN, ITEMID_FIRECRACKER: CRACKER } = proto;
const packs = [1102, 1011, 1012, 1013, 1017];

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
  { type: proto.KPI_ACTIVE_SCORE_AWARD, rows: reach(20, 60, 100, 150) },
  { type: proto.KPI_ACTIVE_ADD_UP_CONSUME, rows: reach(200, 600, 1500, 3000, 6000), consumed: proto.ITEMID_SHELL_MONEY },
  { type: proto.KPI_ACTIVE_CONTINUE_LOGIN, rows: reach(1, 2, 3, 5, 7) },
  { type: proto.KPI_ACTIVE_QUICK_KILL, rows: reach(2, 5, 10, 20) },
  { type: proto.KPI_ACTIVE_SSR, rows: reach(1, 2, 4, 8) },
  { type: proto.KPI_ACTIVE_GENERAL_CALL, rows: reach(10, 30, 60).map((row, ionecount) => ({ ...row, ionecount })) },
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
      { igiftid: 16, imsggiftid: 500, itotalcount: 0, ionecount: 5 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_LUCKY_EXCHANGE,
    rounds: proto.ITEMID_LUCKY_TURNTABLE_SHOP,
    rows: [
      { igiftid: 20_031, imsggiftid: 1, itotalcount: 1, ionecount: 300, iflag: 1 },
      { igiftid: 27, imsggiftid: 300, itotalcount: 0, ionecount: 5 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_VIP_BUY_ITEM,
    rows: packs.map((igiftid, i) => ({ igiftid, imsggiftid: 3, itotalcount: 200 + 100 * i, ionecount: 80 + 40 * i, iflag: i })),
  },
  {
    type: proto.KPI_ACTIVE_DIVINE_VIP_BUY_ITEM,
    rows: [{ igiftid: 1017, imsggiftid: 5, itotalcount: 500, ionecount: 200, iflag: 0 }],
  },
  {
    type: proto.KPI_ACTIVE_VIP_ODDS_ITEM,
    rows: Array.from({ length: 13 }, (_, vip) => ({
      igiftid: 1002 + Math.min(4, Math.floor(vip / 3)),
      itotalcount: 100 + 100 * vip,
      ionecount: 30 + 30 * vip,
      iflag: vip,
    })),
  },
  {
    type: proto.KPI_ACTIVE_LIMIT_ODDS_ITEM,
    rows: [
      { igiftid: 53, imsggiftid: 2, itotalcount: 198 },
      { igiftid: 82, imsggiftid: 3, itotalcount: 30 },
      { igiftid: 83, imsggiftid: 2, itotalcount: 68 },
      { igiftid: 84, imsggiftid: 1, itotalcount: 128 },
    ],
  },
  {
    type: proto.KPI_ACTIVE_SKY_FALLING,
    consumed: 30_005,
    rows: [
      { igiftid: 1101, imsggiftid: 2, itotalcount: 52 },
      { igiftid: 1102, imsggiftid: 1, itotalcount: 52 },
      { igiftid: 4, imsggiftid: 50, itotalcount: 52 },
    ],
  },
  { type: proto.KPI_ACTIVE_YEAR_MONSTER, rounds: 3, consumed: CRACKER, rows: reach(5000, 20_000, 60_000) },
];

/** One beauty's charms a day, in the first week of a zone. */
const charms = [
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIRST,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SECOND,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_THIRD,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FOUTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_FIFTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SIXTH,
  proto.KPI_ACTIVE_BEAUTY_GLAMOUR_SEVENTH,
];

const rankings = [
  proto.SCORE_RANK_CAREER,
  proto.SCORE_RANK_GHOST_VALLEY,
  proto.SCORE_RANK_FIGHT_FIVE,
  proto.SCORE_RANK_FLYING_KITE_INCREASE,
  proto.SCORE_RANK_DOT_MORE_HAND,
  proto.SCORE_RANK_CAVE_SPRING_LEAGUE,
  proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR,
  proto.SCORE_RANK_LUCKY_TURNTABLE,
  proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH,
  proto.SCORE_RANK_QUICK_KILL,
  proto.SCORE_RANK_REWARD_SYSTEM,
  ...charms.map((_, day) => proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_FIRST + day),
];

const places = [
  { irankmin: 1, irankmax: 1, igiftid: 1220 },
  { irankmin: 2, irankmax: 3, igiftid: 1219 },
  { irankmin: 4, irankmax: 10, igiftid: 1217 },
  { irankmin: 11, irankmax: 50, igiftid: 1215 },
];

const signIn = [9, 1, 16, 27, 35, 5, 9, 1, 16, 27, 36, 6, 9, 1, 16, 27, 35, 17, 9, 1, 16, 27, 36, 4, 9, 1, 16, 27, 35, 36];
const signInCount: Readonly<Record<number, number>> = { 1: 5000, 4: 5, 5: 2, 6: 2, 9: 20, 16: 500, 17: 5, 27: 200, 35: 2, 36: 1 };

const week = [1531, 1532, 1533, 1534, 1535, 1536, 1537];
/** What a packet is opened for: its first thing. */
const bestOf = (packet: number) =>
  byKey('t_item').get(num(rowsWith('t_item_packet', 'packet_id', packet)[0]?.item_id))?.sitemname;

const wheel = [
  [20_097, 1, 5],
  [36, 5, 200],
  [1006, 1, 300],
  [9, 100, 500],
  [16, 3000, 1500],
  [27, 1000, 1500],
  [4, 10, 2000],
  [1, 50_000, 3995],
] as const;

const grid = [
  [1006, 1, 100],
  [36, 1, 500],
  [9, 50, 800],
  [35, 3, 1500],
  [16, 1000, 1800],
  [27, 500, 1800],
  [4, 5, 1500],
  [1, 20_000, 2000],
] as const;
const surprises = grid.map(([iawardid, iawardnums, icalcrate]) => ({ iawardid, iawardnums, icalcrate }));
const awards = (...ids: number[]) => ids.map((iawardid) => ({ iawardid, iawardnums: 1 }));

export default part(proto.MODULE_STORY, (now, opened) => {
  const [turn, next, fortnight, month] = [season(now, 7), season(now + 7 * DAY, 7), season(now, 14), season(now, 30)];
  const charmDay = (day: number) => ({ id: day + 1, begin: opened + day * DAY, end: opened + (day + 1) * DAY - 1 });
  const dial = (of: Season) => ({
    ...run(of),
    iluckycount: 50,
    iluckyawardid: 1006,
    iluckyawardnum: 1,
    ihightype: 0,
  });
  const prizes = wheel.map(([iitemid, iitemnum, icalcrate], i) => ({
    iitemid,
    iitemnum,
    icalcrate,
    bisfloor: i === 0,
    bisrecord: i < 3,
  }));
  const made = { 1: { vaward: orders([55, 56], 1) }, 2: { vaward: orders([46, 47], 2) } };
  return {
    mtypekpiactivecf: {
      ...Object.fromEntries(
        targets.map(({ type, rows, rounds = 1, consumed = 0 }) => [
          type,
          { mkpiactivecf: { [turn.id]: { ...run(turn), itotalround: rounds, iconsumeid: consumed, vgift: rows } } },
        ]),
      ),
      ...Object.fromEntries(
        charms.map((type, day) => [
          type,
          { mkpiactivecf: { [day + 1]: { ...run(charmDay(day)), vgift: reach(5, 10, 20, 30) } } },
        ]),
      ),
    },
    mtyperankactivecf: Object.fromEntries(
      rankings.map((type) => [type, { mrankactivecf: { [turn.id]: { ...run(turn), vgift: places } } }]),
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
            iawardnum: signInCount[iawardid]!,
            bisdouble: i % 3 === 0,
            iviplvl: i % 3 === 0 ? 1 + Math.floor(i / 6) : 0,
            ieffecttype: i % 7 === 6 ? 1 : 0,
          })),
        },
      ]),
    ),
    msevendayloginactivecf: { [fortnight.id]: run(fortnight) },
    msevendayloginactviedetail: Object.fromEntries(
      [0, fortnight.id].map((iactiveid) => [
        iactiveid,
        {
          vdetail: week.map((iawardid, i) => ({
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
    mluckyturntablehighcf: { [turn.id]: dial(turn), [next.id]: dial(next) },
    mluckyturntablehighdetail: { [turn.id]: { vdetail: prizes }, [next.id]: { vdetail: prizes } },
    msurprisegiftcf: {
      [turn.id]: {
        ...run(turn),
        irefreshnums: 2,
        vgift: surprises,
        vrefreshfirstgift: surprises,
        vrefreshtwogift: surprises,
        ifinaltimes: 8,
        imadeactiveid: 1,
      },
    },
    msurprisemadecf: { [turn.id]: { ...run(turn), imadeactiveid: 2 } },
    msurprisemadedetailcf: made,
  };
});

/** Gifts put together by the buyer: one thing from each list. */
const orders = (skus: number[], imadetype: number) =>
  skus.map((iskuid) => ({
    iskuid,
    ilimitnum: 2,
    vfixedaward: awards(1004),
    vmadeaward1: awards(1011, 1012, 1015),
    vmadeaward2: awards(1013, 1014, 1101),
    vmadeaward3: awards(1016, 1017, 1018),
    imadetype,
  }));
