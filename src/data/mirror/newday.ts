/*
 * Moves the mirrored profile on to a new day in place. Daily counters are reset first, then
 * `turnCalendars` puts a new record where a sign-in or seven-day calendar has run out,
 * `beginRound` points the rankings and the great wheel at what is running now, and last an expired
 * dragon pass starts over. All steps write to the profile from `getProfileDb`, and a record that
 * it lacks is skipped, not created.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  COMMCONF_BLACK_DRAGON_LAST_DAY,
  create,
  MYSTERY_SHOP_TYPE_MAIN,
  TDaySignActiveDbSchema,
  TDragonPassDbSchema,
  TLuckyTurnTableHighDbSchema,
  type TProfileDb,
  TSevenDayLoginActiveDbSchema,
} from '../../proto';
import * as config from '../configdata';
import { DiffDaysOfUinxTime2 } from '../times';
import { getDayFromCreatoRoleDay, isActiveCFinPutOnTime, isActiveCFinPutOnZone } from './activitywindows';
import { getProfileDb } from './records';
import { getServerTime } from './time';

/** The server tells these only at the log-in: for whoever stays, their day begins here as it does there. */
export function beginDay(): void {
  const profile = getProfileDb();
  if (!profile) return;
  const { stcareerdb, strankrecorddb, stcavespringdb, stleagueselfdatadb, stdailygifttypedb } = profile;
  // Just the entry of the current career level goes back to 0; a level of 0 has none to reset.
  if (stcareerdb?.icareerlv) stcareerdb.mdayaward[stcareerdb.icareerlv] = 0;
  if (strankrecorddb) strankrecorddb.mlikeinfo = {};
  // How many are free again is told with the next opponents.
  if (stcavespringdb) stcavespringdb.ifreepknums ||= 1;
  if (stleagueselfdatadb) stleagueselfdatadb.isignnum = 0;
  for (const gift of Object.values(stdailygifttypedb?.mdailygiftdb ?? {})) gift.istatus = AWARD_GET_STATUS_COMPLETED;
  const shop = profile.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN];
  if (shop) shop.ifreerefreshnums = 1;
  turnCalendars(profile);
  beginRound(profile);
  const { stdragonpassdb: watch } = profile;
  const now = getServerTime();
  // With a limit of 7, a difference of 6 days leaves the pass alone and 7 renews it, counting from
  // now.
  if (watch && DiffDaysOfUinxTime2(watch.ibegintime, now) >= config.getCommConfInt(COMMCONF_BLACK_DRAGON_LAST_DAY))
    profile.stdragonpassdb = create(TDragonPassDbSchema, { ibegintime: now });
}

interface Calendar {
  readonly iactiveid: number;
  readonly ibegintime: number;
  readonly iendtime: number;
}
/** The calendar that follows one that is used up: whichever has begun last. Newcomers' own go by their first day. */
function nextAfter(
  mine: { iactiveid: number; bnewzone: boolean } | undefined,
  calendars: { [id: number]: Calendar } | undefined,
  days: number,
): Calendar | undefined {
  const now = getServerTime();
  // A newcomer's calendar ends by age: one of 7 days is over once the day count reaches 7. Others
  // are over after `iendtime`, which itself still belongs to them; an id without a calendar counts
  // as ended at 0.
  const isOver = mine?.bnewzone
    ? getDayFromCreatoRoleDay(true) >= days
    : now > (calendars?.[mine?.iactiveid ?? 0]?.iendtime ?? 0);
  if (!mine || !isOver) return undefined;
  // When nothing is running the result is undefined, and the caller keeps the used-up record.
  const begun = Object.values(calendars ?? {}).filter(({ ibegintime, iendtime }) => ibegintime <= now && now <= iendtime);
  return begun.sort((a, b) => b.ibegintime - a.ibegintime)[0];
}

function turnCalendars(profile: TProfileDb): void {
  const signIn = nextAfter(
    profile.stdaysignactivedb,
    config.getDaySignActiveCF(),
    config.getDaySignActvieDetailMap()?.[0]?.vdetail.length ?? 0,
  );
  if (signIn) profile.stdaysignactivedb = create(TDaySignActiveDbSchema, { iactiveid: signIn.iactiveid });
  const gifts = config.getSevenDayLoginActvieDetail(0)?.vdetail ?? [];
  // A newcomer's lasts a day longer while he has left something behind.
  const hasLeft = gifts.some(({ idayidx }) => !profile.stsevendayloginactivedb?.mpkt[idayidx]);
  // With 7 gifts the limit is 8 while one is untaken, and 7 once `mpkt` has them all.
  const week = nextAfter(
    profile.stsevendayloginactivedb,
    config.getConfDb('mSevenDayLoginActiveCF'),
    gifts.length + Number(hasLeft),
  );
  if (week) profile.stsevendayloginactivedb = create(TSevenDayLoginActiveDbSchema, { iactiveid: week.iactiveid });
}

/** With a new round of activities come other rankings, and another great wheel. */
function beginRound({ strankactivedb, stluckyturntablehighdb }: TProfileDb): void {
  const now = getServerTime();
  for (const [type, { mrankactivecf }] of Object.entries(config.getConfDb('mTypeRankActiveCF') ?? {})) {
    const shown = Object.values(mrankactivecf).find(isActiveCFinPutOnTime);
    // A type with nothing to show gets 0, so that the ranking of the last round doesn't linger.
    if (strankactivedb) strankactivedb.mrankacive[Number(type)] = shown?.iactiveid ?? 0;
  }
  const wheels = Object.values(config.getConfDb('mLuckyTurnTableHighCF') ?? {}).filter(isActiveCFinPutOnZone);
  const wheel = wheels.find(({ ibegintime, iendtime }) => ibegintime <= now && now <= iendtime)?.iactiveid ?? 0;
  // The held record is written into and not replaced, so whoever holds it sees the new wheel. An
  // unchanged wheel keeps its record as it is.
  if (stluckyturntablehighdb && stluckyturntablehighdb.iactiveid !== wheel)
    Object.assign(stluckyturntablehighdb, create(TLuckyTurnTableHighDbSchema, { iactiveid: wheel }));
}
