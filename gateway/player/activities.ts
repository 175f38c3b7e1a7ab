import {
  AWARD_GET_STATUS_COMPLETED,
  create,
  KPI_ACTIVE_YEAR_MONSTER,
  type KpiActiveDb,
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
import { FORGOTTEN_GIFTS, singleChargeId } from '../conf/charges';
import { fullLuck, LUCK_CHEST } from '../conf/wheels';
import { dayOf } from '../store/clock';
import { asTimePasses, everyMorning } from './daily';
import { Deed, did } from './deeds';
import { send } from './letters';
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
    if (last && last.iactiveid !== edition?.iactiveid) sendForgotten(player, last);
    if (!edition) delete targets[type];
    else if (last?.iactiveid !== edition.iactiveid) {
      // The beast counts the times that it has gone home.
      const iround = type === KPI_ACTIVE_YEAR_MONSTER ? 0 : 1;
      targets[type] = create(KpiActiveDbSchema, { iactiveid: edition.iactiveid, iround, icurcount: 0 });
      // Whoever is playing now goes on in the new one.
      if (isKnown) tell(player, type, targets[type]);
    }
  }
}

function joinRankings({ conf, profile, now }: Player): void {
  const rankings = (profile.strankactivedb ??= create(RankActiveDbSchema)).mrankacive;
  for (const [type, { mrankactivecf }] of entriesOf(conf.mtyperankactivecf)) {
    // The last day belongs to those who come to see who has won.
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
function joinLogIns(player: Player): void {
  const { profile, now } = player;
  const week = profile.stsevendayloginactivedb;
  const gifts = logInGifts[week?.iactiveid ? 'later' : 'first'];
  const left = gifts.map((_, i) => i + 1).filter((day) => !week?.mpkt[day]);
  const days = gifts.length + Number(!week?.iactiveid && left.length > 0);
  const firstDay = week?.iactiveid || dayOf(profile.icreateroletime);
  const visits = player.notes('log-ins', { day: 0 });
  if (week && dayOf(now) < firstDay + days) {
    visits.day = dayOf(now) - firstDay + 1;
    return;
  }
  // What he could have had when he was here last.
  const forgotten = left.filter((day) => day <= visits.day).flatMap((day) => contentsOf(gifts[day - 1]));
  if (forgotten.length) send(player, FORGOTTEN_GIFTS, { name: '七日有礼' }, forgotten);
  visits.day = 1;
  const bnewzone = !week && dayOf(now) < firstDay + days;
  profile.stsevendayloginactivedb = create(TSevenDayLoginActiveDbSchema, { iactiveid: bnewzone ? 0 : dayOf(now), bnewzone });
}

function joinDial(player: Player): void {
  const { conf, profile, now } = player;
  const iactiveid = runningAmong(conf.mluckyturntablehighcf, now)?.iactiveid ?? 0;
  const last = profile.stluckyturntablehighdb;
  if (last?.iactiveid === iactiveid) return;
  const chests = Math.floor((last?.ialreadytimes ?? 0) / fullLuck());
  if (chests) send(player, FORGOTTEN_GIFTS, { name: '大走马灯' }, [[LUCK_CHEST, chests]]);
  profile.stluckyturntablehighdb = create(TLuckyTurnTableHighDbSchema, { iactiveid });
}

/** What was reached and not collected follows by letter. */
function sendForgotten(player: Player, { mscoreaward }: KpiActiveDb): void {
  const left = Object.values(mscoreaward).filter(({ igettimes, ibuffpktid }) => igettimes < 1 && ibuffpktid > 0);
  const awards = left.flatMap(({ ipktid, ibuffpktid }) => contentsOf(ipktid, ibuffpktid));
  if (awards.length) send(player, FORGOTTEN_GIFTS, { name: '这一轮活动' }, awards);
}

/** Records of the paid activities, each for the edition that runs; true when another one has begun. */
function joinSales(player: Player): boolean {
  const { conf, profile, now } = player;
  const charge = (profile.stchargedb ??= create(TChargeDbSchema));
  const running = (editions: Editions) => runningAmong(editions, now)?.iactiveid ?? 0;
  const sales = {
    stsigchargeactivedb: singleChargeId('single', now),
    stlimitsigchargeactivedb: singleChargeId('limited', now),
    stlimitshopchargeactivedb: singleChargeId('shop', now),
    sttreasureshopchargeactivedb: singleChargeId('treasure', now),
    stweekwelfareactivedb: running(conf.mweekwelfareactivecf),
    stmonthwelfareactivedb: running(conf.mmonthwelfareactivecf),
    stdailygiftactivedb: running(conf.mdailygiftactivecf),
    stbeautyskinactivedb: running(conf.mbeautyskinactivecf),
    stnewzonelimitactivedb: 1,
  } as const;
  const begun = Object.entries(sales).filter(([name, id]) => charge[name as keyof typeof sales]?.iactiveid !== id);
  const fresh = create(TChargeDbSchema, Object.fromEntries(begun.map(([name, iactiveid]) => [name, { iactiveid }])));
  // Each day has a gift for everybody.
  if (fresh.stdailygiftactivedb)
    Object.assign(fresh.stdailygiftactivedb, { istatus: AWARD_GET_STATUS_COMPLETED, irefreshtime: now });
  for (const [name] of begun) Object.assign(charge, { [name]: fresh[name as keyof typeof sales] });
  // Privileges stay; their limits go by periods of their own.
  const privileges = (charge.stprivilegemaildb ??= create(TPrivilegeMailDbSchema));
  privileges.iactiveid = running(conf.mprivilegemailactivecf);
  return begun.length > 0;
}

everyMorning(join);
// Some begin at midnight.
asTimePasses((player) => {
  if (joinSales(player)) player.touch('stchargedb');
});
everyMorning((player) => did(player, Deed.logIn));
