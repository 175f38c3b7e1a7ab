import {
  AWARD_GET_STATUS_COMPLETED,
  create,
  KPI_ACTIVE_ADD_UP_RECHARGE,
  KPI_ACTIVE_YEAR_MONSTER,
  KpiActiveDbSchema,
  KpiDbSchema,
  RankActiveDbSchema,
  TChargeDbSchema,
  TDaySignActiveDbSchema,
  TLuckyTurnTableHighDbSchema,
  TPrivilegeMailDbSchema,
  TSevenDayLoginActiveDbSchema,
} from '../../src/proto';
import { logInGifts } from '../conf/activities';
import { BOUGHT_GIFTS, singleChargeId } from '../conf/charges';
import { fullLuck, LUCK_CHEST } from '../conf/wheels';
import { DAY, dayOf } from '../store/clock';
import { asTimePasses, everyMorning } from './daily';
import { Deed, did } from './deeds';
import { whenOver } from './endings';
import { contentsOf } from './packets';
import type { Player } from './player';
import { tell } from './targets';

/** A player's part in the activities that are running. */

interface Edition {
  iactiveid: number;
  ibegintime: number;
  iendtime: number;
}
type Editions = { readonly [id: number]: Edition };

const runningAmong = (editions: Editions, now: number): Edition | undefined =>
  Object.values(editions).find(({ ibegintime, iendtime }) => ibegintime <= now && now <= iendtime);

const entriesOf = <T>(byType: { [type: number]: T }) =>
  Object.entries(byType).map(([type, value]) => [Number(type), value] as const);

/** Days for which a new role has a calendar of its own. */
const FIRST_MONTH = 30;

/** Takes a player into each activity that has begun; what was reached in the last one no longer counts. */
export function join(player: Player): void {
  joinTargets(player);
  joinRankings(player);
  joinSignIn(player);
  joinLogIns(player);
  joinDial(player);
}

function joinTargets(player: Player): void {
  const { conf, profile, now } = player;
  const isKnown = profile.stkpidb !== undefined;
  const targets = (profile.stkpidb ??= create(KpiDbSchema)).mstkpiactivedb;
  for (const [type, { mkpiactivecf }] of entriesOf(conf.mtypekpiactivecf)) {
    const edition = runningAmong(mkpiactivecf, now);
    const last = targets[type];
    if (!edition) {
      // Changes take nothing out of the client's map: there an empty record lies in its place.
      if (last) tell(player, type, create(KpiActiveDbSchema));
      delete targets[type];
    } else if (last?.iactiveid !== edition.iactiveid) {
      // For the year beast this counts how often it has gone home, for all others the rounds from 1.
      const iround = type === KPI_ACTIVE_YEAR_MONSTER ? 0 : 1;
      targets[type] = create(KpiActiveDbSchema, { iactiveid: edition.iactiveid, iround, icurcount: 0 });
      // Whoever is playing now is told of the new one.
      if (isKnown) tell(player, type, targets[type]);
    }
  }
}

/** What was reached in editions that are over, by what has been paid or by all other deeds. */
const reached = (byPaying: boolean) => (player: Player) => {
  const { conf, profile, now } = player;
  return entriesOf(profile.stkpidb?.mstkpiactivedb ?? {}).flatMap(([type, { iactiveid, mscoreaward }]) => {
    if ((type === KPI_ACTIVE_ADD_UP_RECHARGE) !== byPaying) return [];
    if (runningAmong(conf.mtypekpiactivecf[type]?.mkpiactivecf ?? {}, now)?.iactiveid === iactiveid) return [];
    const left = Object.values(mscoreaward).filter(({ igettimes, ibuffpktid }) => igettimes < 1 && ibuffpktid > 0);
    return left.flatMap((award) => {
      const awards = contentsOf(award.ipktid, award.ibuffpktid, player);
      award.igettimes = 1;
      return awards;
    });
  });
};
whenOver('这一轮活动', reached(false));
whenOver('这一轮累计充值', reached(true), BOUGHT_GIFTS);

function joinRankings({ conf, profile, now }: Player): void {
  const rankings = (profile.strankactivedb ??= create(RankActiveDbSchema)).mrankacive;
  for (const [type, { mrankactivecf }] of entriesOf(conf.mtyperankactivecf)) {
    // A ranking stays on show after its end, so that players can see who has won.
    const shown = Object.values(mrankactivecf).find(({ iputontime, iputofftime }) => iputontime <= now && now <= iputofftime);
    rankings[type] = shown?.iactiveid ?? 0;
  }
}

/** Gifts for coming each day of a month. */
function joinSignIn({ conf, profile, now }: Player): void {
  const isFirstMonth = dayOf(now) - dayOf(profile.icreateroletime) < FIRST_MONTH;
  const signIn = isFirstMonth ? 0 : (runningAmong(conf.mdaysignactivecf, now)?.iactiveid ?? 0);
  if (profile.stdaysignactivedb?.iactiveid !== signIn || profile.stdaysignactivedb.bnewzone !== isFirstMonth) {
    profile.stdaysignactivedb = create(TDaySignActiveDbSchema, { iactiveid: signIn, bnewzone: isFirstMonth });
  }
}

/** Gifts for coming each day of a week. A newcomer's lasts a day longer while he has left something behind. */
function logInsOf({ profile, now }: Player) {
  const week = profile.stsevendayloginactivedb;
  const gifts = logInGifts[week?.iactiveid ? 'later' : 'first'];
  const left = gifts.map((_, i) => i + 1).filter((day) => !week?.mpkt[day]);
  const days = gifts.length + Number(!week?.iactiveid && left.length > 0);
  const day = dayOf(now) - (week?.iactiveid || dayOf(profile.icreateroletime)) + 1;
  return { week, gifts, left, day, isOver: day > days };
}
/** The day of the week on which the player was here last. */
const visitsOf = (player: Player) => player.notes('log-ins', { day: 0 });

whenOver('七日有礼', (player) => {
  const { week, gifts, left, isOver } = logInsOf(player);
  const had = week && isOver ? left.filter((day) => day <= visitsOf(player).day) : [];
  for (const day of had) week!.mpkt[day] = 1;
  return had.flatMap((day) => contentsOf(gifts[day - 1]));
});

function joinLogIns(player: Player): void {
  const { profile, now } = player;
  const { week, day, isOver } = logInsOf(player);
  visitsOf(player).day = week && !isOver ? day : 1;
  if (week && !isOver) return;
  const bnewzone = !week && !isOver;
  profile.stsevendayloginactivedb = create(TSevenDayLoginActiveDbSchema, { iactiveid: bnewzone ? 0 : dayOf(now), bnewzone });
}

function joinDial(player: Player): void {
  const { conf, profile, now } = player;
  const iactiveid = runningAmong(conf.mluckyturntablehighcf, now)?.iactiveid ?? 0;
  if (profile.stluckyturntablehighdb?.iactiveid !== iactiveid)
    profile.stluckyturntablehighdb = create(TLuckyTurnTableHighDbSchema, { iactiveid });
}

whenOver('大走马灯', ({ conf, profile, now }) => {
  const dial = profile.stluckyturntablehighdb;
  if (!dial || dial.iactiveid === (runningAmong(conf.mluckyturntablehighcf, now)?.iactiveid ?? 0)) return [];
  const chests = Math.floor(dial.ialreadytimes / fullLuck());
  dial.ialreadytimes = 0;
  return [[LUCK_CHEST, chests]];
});

/** The editions of the paid activities that run at a time. */
function salesAt({ conf }: Player, time: number) {
  const running = (editions: Editions) => runningAmong(editions, time)?.iactiveid ?? 0;
  return {
    stsigchargeactivedb: singleChargeId('single', time),
    stlimitsigchargeactivedb: singleChargeId('limited', time),
    stlimitshopchargeactivedb: singleChargeId('shop', time),
    sttreasureshopchargeactivedb: singleChargeId('treasure', time),
    stweekwelfareactivedb: running(conf.mweekwelfareactivecf),
    stmonthwelfareactivedb: running(conf.mmonthwelfareactivecf),
    stdailygiftactivedb: running(conf.mdailygiftactivecf),
    stbeautyskinactivedb: running(conf.mbeautyskinactivecf),
    stnewzonelimitactivedb: 1,
  } as const;
}

/** Records of the paid activities, each for the edition that runs; true when another one has begun. */
function joinSales(player: Player): boolean {
  const { conf, profile, now } = player;
  const charge = (profile.stchargedb ??= create(TChargeDbSchema));
  const [sales, next] = [salesAt(player, now), salesAt(player, now + DAY)];
  // Tomorrow's editions count, too: then the clock was set back.
  const begun = (Object.keys(sales) as (keyof typeof sales)[]).filter(
    (name) => ![sales[name], next[name]].includes(charge[name]?.iactiveid ?? -1),
  );
  const fresh = create(TChargeDbSchema, Object.fromEntries(begun.map((name) => [name, { iactiveid: sales[name] }])));
  // Each day has a gift for everybody.
  if (fresh.stdailygiftactivedb)
    Object.assign(fresh.stdailygiftactivedb, { istatus: AWARD_GET_STATUS_COMPLETED, irefreshtime: now });
  for (const name of begun) Object.assign(charge, { [name]: fresh[name] });
  // Privileges stay; their limits go by periods of their own.
  const privileges = (charge.stprivilegemaildb ??= create(TPrivilegeMailDbSchema));
  privileges.iactiveid = runningAmong(conf.mprivilegemailactivecf, now)?.iactiveid ?? 0;
  return begun.length > 0;
}

everyMorning(join);
// Some begin at midnight.
asTimePasses((player) => {
  if (joinSales(player)) player.touch('stchargedb');
});
everyMorning((player) => did(player, Deed.logIn));
