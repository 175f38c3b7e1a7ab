import {
  AWARD_GET_STATUS_COMPLETED,
  create,
  encodeText,
  type KpiActiveDb,
  KpiActiveDbSchema,
  KpiDbSchema,
  NotifyType_Kpi,
  RankActiveDbSchema,
  TChargeDbSchema,
  TDaySignActiveDbSchema,
  TLuckyTurnTableHighDbSchema,
  TPrivilegeMailDbSchema,
  TScoreAwardSchema,
  TSevenDayLoginActiveDbSchema,
} from '../../src/proto';
import { singleChargeId } from '../conf/charges';
import { dayOf } from '../store/clock';
import { everyMorning } from './daily';
import { unpack } from './packets';
import type { Player } from './player';

/** A player's part in the activities that are running. */

interface Edition {
  iactiveid: number;
  ibegintime: number;
  iendtime: number;
}

const runningAmong = (editions: { [id: number]: Edition } | undefined, now: number): Edition | undefined =>
  Object.values(editions ?? {}).find(({ ibegintime, iendtime }) => ibegintime <= now && now <= iendtime);

/** Days for which a new role has sign-in and log-in gifts of its own. */
const NEWCOMER_DAYS = 7;

/** Takes a player into each activity that has begun; what was reached in the last one no longer counts. */
export function join(player: Player): void {
  const { profile, now } = player;
  const conf = player.gateway.configuration.whole(now);
  const targets = (profile.stkpidb ??= create(KpiDbSchema)).mstkpiactivedb;
  for (const [type, { mkpiactivecf }] of Object.entries(conf.mtypekpiactivecf)) {
    const edition = runningAmong(mkpiactivecf as { [id: number]: Edition }, now);
    if (!edition) delete targets[Number(type)];
    else if (targets[Number(type)]?.iactiveid !== edition.iactiveid) {
      targets[Number(type)] = create(KpiActiveDbSchema, { iactiveid: edition.iactiveid, iround: 1, icurcount: 0 });
    }
  }
  const rankings = (profile.strankactivedb ??= create(RankActiveDbSchema)).mrankacive;
  for (const [type, { mrankactivecf }] of Object.entries(conf.mtyperankactivecf)) {
    rankings[Number(type)] = runningAmong(mrankactivecf as { [id: number]: Edition }, now)?.iactiveid ?? 0;
  }
  const isNew = dayOf(now) - dayOf(profile.icreateroletime) < NEWCOMER_DAYS;
  const id = (editions: { [id: number]: Edition }) => (isNew ? 0 : (runningAmong(editions, now)?.iactiveid ?? 0));
  const signIn = id(conf.mdaysignactivecf as { [id: number]: Edition });
  if (!profile.stdaysignactivedb || profile.stdaysignactivedb.iactiveid !== signIn) {
    profile.stdaysignactivedb = create(TDaySignActiveDbSchema, { iactiveid: signIn, bnewzone: isNew });
  }
  const logIn = id(conf.msevendayloginactivecf as { [id: number]: Edition });
  if (!profile.stsevendayloginactivedb || profile.stsevendayloginactivedb.iactiveid !== logIn) {
    profile.stsevendayloginactivedb = create(TSevenDayLoginActiveDbSchema, { iactiveid: logIn, bnewzone: isNew });
  }
  const dial = runningAmong(conf.mluckyturntablehighcf as { [id: number]: Edition }, now)?.iactiveid ?? 0;
  if (profile.stluckyturntablehighdb?.iactiveid !== dial) {
    profile.stluckyturntablehighdb = create(TLuckyTurnTableHighDbSchema, { iactiveid: dial });
  }
  joinSales(player);
}

/** Records of the paid activities, each for the edition that runs. */
function joinSales(player: Player): void {
  const { profile, now } = player;
  const conf = player.gateway.configuration.whole(now);
  const charge = (profile.stchargedb ??= create(TChargeDbSchema));
  const running = (editions: object) => runningAmong(editions as { [id: number]: Edition }, now)?.iactiveid ?? 0;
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
  const fresh = create(
    TChargeDbSchema,
    Object.fromEntries(Object.entries(sales).map(([name, iactiveid]) => [name, { iactiveid }])),
  );
  // Each day has a gift for everybody.
  Object.assign(fresh.stdailygiftactivedb!, { istatus: AWARD_GET_STATUS_COMPLETED, irefreshtime: now });
  for (const name of Object.keys(sales) as (keyof typeof sales)[]) {
    if (charge[name]?.iactiveid !== sales[name]) Object.assign(charge, { [name]: fresh[name] });
  }
  // Privileges stay; their limits go by periods of their own.
  const privileges = (charge.stprivilegemaildb ??= create(TPrivilegeMailDbSchema));
  privileges.iactiveid = running(conf.mprivilegemailactivecf);
  const month = Object.values(conf.msevenchargeactivecf)[0];
  if (charge.stsevenchargeactivedb?.isevenactiveid !== month?.iid) {
    charge.stsevenchargeactivedb = create(TChargeDbSchema, {
      stsevenchargeactivedb: { isevenactiveid: month?.iid },
    }).stsevenchargeactivedb;
  }
}

everyMorning(join);

const tell = (player: Player, type: number, record: KpiActiveDb): void =>
  player.changes.note(NotifyType_Kpi, type, encodeText(KpiActiveDbSchema, record));

/** Counts towards the targets of an activity; rows that are reached can be collected. */
export function reached(player: Player, type: number, count: number): void {
  const record = player.profile.stkpidb?.mstkpiactivedb[type];
  const edition = player.gateway.configuration.whole(player.now).mtypekpiactivecf[type]?.mkpiactivecf[record?.iactiveid ?? 0];
  if (!record || !edition) return;
  record.icurcount += count;
  for (const [i, row] of edition.vgift.entries()) {
    if (record.icurcount < row.itotalcount || record.mscoreaward[i + 1]) continue;
    record.mscoreaward[i + 1] = create(TScoreAwardSchema, { ipktid: row.igiftid, igettimes: 0, ibuffpktid: 1 });
  }
  tell(player, type, record);
}

/** Collects the award of a row, by its number from 1. */
export function collect(player: Player, type: number, row: number): boolean {
  const record = player.profile.stkpidb?.mstkpiactivedb[type];
  const award = record?.mscoreaward[row];
  if (!record || !award || award.igettimes > 0 || award.ibuffpktid < 1) return false;
  award.igettimes = 1;
  award.ibuffpktid = 0;
  unpack(player, award.ipktid);
  tell(player, type, record);
  return true;
}
