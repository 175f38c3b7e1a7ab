/*
 * Runs the kite activity for players: launching, boarding, looking for other kites, landing and
 * revenge. The kites themselves live in the world module, found by their owner's key, while each
 * player's travels record keeps his limits, journeys, past flights and foes. Launching and
 * boarding both set an alarm for the end of the flight; it takes the kite down, sends the guests
 * home and then pays the owner. Loot from troublemakers waits in the player's notes until he takes
 * it back. Two rankings and a list of kites on offer are built from the same data.
 */
import {
  COMMCONF_FLYING_KITE_JOURNEY_NUMS,
  COMMCONF_FLYING_KITE_LUXURY_PERFECT_OVER_FLY_SHOP_NUMS,
  COMMCONF_FLYING_KITE_LUXURY_USE_ITEM,
  COMMCONF_FLYING_KITE_NORMAL_PERFECT_OVER_FLY_SHOP_NUMS,
  COMMCONF_FLYING_KITE_NORMAL_USE_ITEM,
  COMMCONF_FLYING_KITE_OPEN_LV,
  COMMCONF_FLYING_KITE_SCORE_AWARD,
  COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS,
  COMMCONF_FLYING_KITE_SEAT_NORMAL_MONEY_NUMS,
  create,
  FLYING_KITE_ALREADY_REVENGE,
  FLYING_KITE_CAN_REVENGE,
  FLYING_KITE_CLOSE,
  FLYING_KITE_LUXURY,
  FLYING_KITE_NO_PUBLIC,
  FLYING_KITE_NORMAL,
  FLYING_KITE_OPEN,
  FLYING_KITE_POP_AWARD_UI,
  FLYING_KITE_PUBLIC,
  HOT_DATA_FLYING_KITE_JOIN_TIP,
  HOT_DATA_FLYING_KITE_LEAGUE_TIP,
  HOT_DATA_FLYING_KITE_MEMBER_CNT,
  HOT_DATA_FLYING_KITE_OVER_TIME,
  HOT_DATA_FLYING_KITE_PLAYER_ID,
  HOT_DATA_FLYING_KITE_PLAYER_NAME,
  HOT_DATA_FLYING_KITE_PLAYER_ZONE,
  HOT_DATA_FLYING_KITE_PUBILC,
  HOT_DATA_FLYING_KITE_TOTAL_CNT,
  HOT_DATA_FLYING_KITE_TYPE,
  ITEMID_FLY_SHOP,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  NotifyType_RedDot,
  RED_DOT_TYPE_FLY,
  SCORE_RANK_FLYING_KITE,
  SCORE_RANK_FLYING_KITE_INCREASE,
  SORT_LIST_FLYING_KITE_TYPE_ASC,
  type TFlyingKiteDb,
  TFlyingKiteDbSchema,
  type TFlyingKiteInfo,
  TFlyingKiteJourneyListSchema,
  TFlyingKiteJourneySchema,
  TFlyingKiteListSchema,
  type THotDataInfo,
  THotDataInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields, commonNumber, commonText } from '../conf/common';
import type { Gateway } from '../gateway';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { isFriend } from '../player/friends';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { MINUTE } from '../store/clock';
import { alarm } from '../store/schedule';
import { sortedList } from '../store/sortedlists';
import { byKey, pairs } from '../store/tables';
import { flying, isFull, type Kite, keep, kindOf, kiteOf, land, launch, seat, seatsOf, welcomes } from '../world/kites';
import { isMate } from '../world/leagues';
import { findNeighbour, keyOf } from '../world/people';
import { ranked } from '../world/standings';

/** What a seat on somebody's kite costs. */
const FARE = 50;
/** Kites that pass before the player's eyes, and how often a day he may look for others. */
const IN_SIGHT = 8;
/**
 * The tenth look leaves 0, and the next is refused until the morning.
 */
const REFRESHES = 10;
/**
 * The newest stay: the 21st flight pushes out the first.
 */
const JOURNEYS_KEPT = 20;
/**
 * A foe pushed off the list can no longer be paid back, because revenge searches this list.
 */
const FOES_KEPT = 30;
/** A letter with feathers for those who were aboard. */
const SHARE_OF_FEATHERS = 106;

/** The player's travels. */
function travelsOf(player: Player): TFlyingKiteDb {
  const { profile, now } = player;
  // A new record starts with the full number of looks, so the player need not wait for a morning.
  profile.stflyingkitedb ??= create(TFlyingKiteDbSchema, { iid: 1, irefreshnums: REFRESHES, ilastrefreshtime: now });
  profile.stflyingkitedb.iid ||= 1;
  // Done on every access, so that no caller sees flights of an old save uncounted; after the first
  // time it returns at once.
  countGuests(player, profile.stflyingkitedb);
  return profile.stflyingkitedb;
}
/** Flights in older saves tell which one it was, and not how many were aboard: their feathers do, but for those stolen. */
function countGuests(player: Player, { vmyjourney }: TFlyingKiteDb): void {
  const log = player.notes('flights', { areCounted: false });
  if (log.areCounted) return;
  const each = commonNumber(COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS);
  // At 10 feathers a seat, 70 make 7 guests and 65 also make 7: rounding up covers a theft smaller
  // than one seat's share.
  for (const flight of vmyjourney) flight.ijourneynums = Math.ceil(flight.igamescore / each);
  // Later flights store the true number of seats. Without this mark the next call would overwrite
  // it with the estimate.
  log.areCounted = true;
}

everyMorning((player) => {
  // Players who have not taken part get no record from this; their first visit makes one.
  if (player.profile.stflyingkitedb) Object.assign(travelsOf(player), { ijourneynums: 0, irefreshnums: REFRESHES });
});

function enter(player: Player): TFlyingKiteDb {
  // The level is checked before the record is made, so a refusal leaves nothing behind.
  if (player.level < commonNumber(COMMCONF_FLYING_KITE_OPEN_LV)) fail('LEVEL_TOO_LOW');
  return travelsOf(player);
}

/**
 * At the very second of iovertime the kite counts as landed, even if its alarm has not run yet.
 * The check also spares callers a separate test for a missing kite.
 */
const isFlying = (kite: Kite | undefined, now: number): kite is Kite => kite !== undefined && kite.info.iovertime > now;

/** Kites that others may board, those with room for the player first. */
const offered = (player: Player): Kite[] =>
  flying(player.gateway, player.zone).filter(
    (kite) => keyOf(kite.info) !== player.key && welcomes(player.gateway, kite, player.key),
  );

/**
 * Builds a new list of passing kites from those on offer, at most one of them picked for being a
 * friend's with a free seat; the rest are drawn by chance.
 */
function look(player: Player, travels: TFlyingKiteDb): void {
  const kites = offered(player);
  const { random } = player;
  // A friend flies by close enough to call.
  const friend = kites.findIndex(({ info }) => isFriend(player, keyOf(info)) && !isFull(info));
  // The friend's kite is cut out of the pool, so it cannot be drawn a second time below.
  const chosen = friend < 0 ? [] : kites.splice(friend, 1);
  // Each draw removes its kite from the pool, and the loop ends at 8 or when the pool is empty:
  // with five kites on offer, all five are shown.
  while (chosen.length < IN_SIGHT && kites.length) chosen.push(...kites.splice(Math.floor(random() * kites.length), 1));
  // Entries hold just the owner and the kind of kite, so its present state has to be looked up by
  // key.
  travels.vflylist = chosen.map(({ info: { izoneid, suin, snick, itype } }) =>
    create(TFlyingKiteListSchema, { izoneid, suin, snick, itype }),
  );
}

/** The player's travels as they stand now. */
function tell(player: Player): TFlyingKiteDb {
  const travels = travelsOf(player);
  const { gateway, now } = player;
  // Kites that have landed since the list was made drop out of sight.
  travels.vflylist = travels.vflylist.filter((entry) => isFlying(kiteOf(gateway, keyOf(entry)), now));
  // A new look is taken only when nothing is left. Otherwise the list stays the same from one
  // reply to the next, and looking again costs a refresh.
  if (!travels.vflylist.length) look(player, travels);
  // A copy of the feathers in the bag, so commands that award some call this afterwards.
  travels.iscore = player.count(ITEMID_FLY_SHOP);
  return travels;
}

/** The kites that carry people of the player's. */
const journeysOf = (player: Player): TFlyingKiteInfo[] =>
  travelsOf(player).vjourneylist.flatMap((entry) => {
    const kite = kiteOf(player.gateway, keyOf(entry));
    // Kites are found by owner, and he may have launched another since. The iid tells whether this
    // is still the one that was boarded.
    return kite?.info.iid === entry.iid ? [kite.info] : [];
  });

// Landing

const prices = {
  [FLYING_KITE_NORMAL]: COMMCONF_FLYING_KITE_NORMAL_USE_ITEM,
  [FLYING_KITE_LUXURY]: COMMCONF_FLYING_KITE_LUXURY_USE_ITEM,
};
/**
 * The bonus for a full kite of this kind, which is also the base for the guests' share.
 */
const bonusOf = ({ itype }: TFlyingKiteInfo): number =>
  commonNumber(
    itype === FLYING_KITE_LUXURY
      ? COMMCONF_FLYING_KITE_LUXURY_PERFECT_OVER_FLY_SHOP_NUMS
      : COMMCONF_FLYING_KITE_NORMAL_PERFECT_OVER_FLY_SHOP_NUMS,
  );

/** The owner gets what the kite has brought together, and a letter for each chest on its way. */
function bringHome(owner: Player, { info, launched, loot }: Kite): void {
  // Works on a kite that has already been taken down and moves its results into the owner's
  // record, bag, letters and notes.
  const travels = travelsOf(owner);
  const { igamegrade, igamescore, itotalscore, itroublenums, itype, mplayer, vnewenemy } = info;
  // The score is paid in any case, the bonus only when every seat was taken.
  owner.award(ITEMID_FLY_SHOP, igamescore + (isFull(info) ? bonusOf(info) : 0));
  for (const [threshold, gift] of commonFields(COMMCONF_FLYING_KITE_SCORE_AWARD))
    if (itotalscore >= Number(threshold)) send(owner, Number(gift));
  // Until this is set, the next launch is refused as still in the air.
  travels.iifopen = FLYING_KITE_CLOSE;
  travels.igamegrade += igamegrade;
  // Counts seats and not people: a guest with three generals counts three times.
  const ijourneynums = Object.keys(mplayer).length;
  const journey = { ijourneynums, itroublenums, iopentime: launched, igamegrade, igamescore, itype };
  travels.vmyjourney = [...travels.vmyjourney, create(TFlyingKiteJourneySchema, journey)].slice(-JOURNEYS_KEPT);
  travels.vmyenemy = [...travels.vmyenemy, ...vnewenemy].slice(-FOES_KEPT);
  // A flight without trouble has 0 here and keeps the time of the last one that had some.
  travels.ilastenemytime = info.ilastenemytime || travels.ilastenemytime;
  // Loot is filed under the moment of the trouble, the same number that the foe's entry carries,
  // and is added to what earlier flights left.
  Object.assign(owner.notes('kiteloot', {}), loot);
  travels.ipopawardui = FLYING_KITE_POP_AWARD_UI;
  owner.changes.note(NotifyType_RedDot, RED_DOT_TYPE_FLY, FLYING_KITE_POP_AWARD_UI);
}

/** The award panel has been opened. */
export function sawLanding(player: Player): void {
  // A player without travels has no panel to close, and no record is made for him.
  if (!player.profile.stflyingkitedb) return;
  player.profile.stflyingkitedb.ipopawardui = 0;
  player.changes.note(NotifyType_RedDot, RED_DOT_TYPE_FLY, 0);
}

/** Everybody who was aboard goes home; the fuller the kite, the more feathers for each. */
function leave(gateway: Gateway, kite: Kite): void {
  // Goes through the passengers' keys, frees their generals, strikes the journey from their lists
  // and sends each player one letter.
  const { info } = kite;
  // With a bonus of 100 and 7 of 10 seats taken, each guest gets 70 feathers. The full kite gives
  // each the whole bonus.
  const feathers = Math.round((bonusOf(info) * Object.keys(info.mplayer).length) / kindOf(info).seats);
  // The set makes a guest with several seats appear once, so he gets one letter and not one for
  // each general.
  for (const key of new Set(Object.values(info.mplayer).map(keyOf))) {
    const guest = gateway.playerByKey(key);
    // Neighbours have no player record, and so nothing to bring up to date.
    if (!guest) continue;
    for (const { igeneralinsid } of seatsOf(kite, key)) {
      // The general may have left the player's service during the flight, so he is looked up
      // first.
      if (guest.login.mallgeneral[igeneralinsid]) guest.touch('mallgeneral', igeneralinsid).bfly = false;
    }
    const travels = travelsOf(guest);
    // Compares both owner and iid, so journeys on other kites stay in the list.
    travels.vjourneylist = travels.vjourneylist.filter(({ iid, suin }) => iid !== info.iid || suin !== info.suin);
    send(guest, SHARE_OF_FEATHERS, { name: info.snick }, [[ITEMID_FLY_SHOP, feathers]]);
    if (isFull(info)) did(guest, Deed.kiteFull);
  }
}

const landing = alarm('kites/land', (gateway, key: string) => {
  // Without a kite to land the alarm ends here, before anything is paid.
  const kite = land(gateway, key);
  if (!kite) return;
  // Guests come first and do not depend on the owner: a neighbour's kite has no player behind it,
  // yet its passengers must get their generals back.
  leave(gateway, kite);
  const owner = gateway.playerByKey(key);
  if (!owner) return;
  bringHome(owner, kite);
  if (isFull(kite.info)) did(owner, Deed.kiteFull);
});

commands({
  CMD_FLYING_KITE_GET_INFO(player, { igetzoneid, sgetuin }) {
    // Both zone and id must match, since a kite's key is made of the two.
    const own = sgetuin === player.uin && igetzoneid === player.zone;
    const kite = kiteOf(player.gateway, `${igetzoneid}_${sgetuin}`);
    // Somebody else's kite must still be flying and needs the opening level. One's own may be
    // missing: the reply then has the travels without a kite.
    if (!own) {
      enter(player);
      if (!isFlying(kite, player.now)) fail('KITE_LANDED');
    }
    return { stflyingkiteinfo: kite?.info, stflyingkitedb: own ? tell(player) : undefined };
  },

  CMD_FLYING_KITE_SEARCH(player, { ssearchuin }) {
    enter(player);
    // Searches the player's own zone only, and forgives spaces around the typed id.
    const kite = kiteOf(player.gateway, `${player.zone}_${ssearchuin.trim()}`);
    return { stflyingkiteinfo: isFlying(kite, player.now) ? kite.info : fail('KITE_LANDED') };
  },

  CMD_FLYING_KITE_OPEN(player, { itype, ipublictype }) {
    const travels = enter(player);
    // A kind without a price is unknown and is refused before anything is charged.
    const price = prices[itype as keyof typeof prices] ?? fail('RET_INVALIDPARAM');
    if (travels.iifopen === FLYING_KITE_OPEN) fail('IN_THE_AIR');
    for (const [id, count] of pairs(commonText(price))) player.charge(id, count);
    // The luxury kite is open to everybody, whatever was asked for.
    const isOpen = itype === FLYING_KITE_LUXURY || ipublictype === FLYING_KITE_PUBLIC;
    const owner = { zone: player.zone, uin: player.uin, nick: player.profile.snick };
    const { info } = launch(player.gateway, owner, itype, isOpen ? FLYING_KITE_PUBLIC : FLYING_KITE_NO_PUBLIC);
    // The alarm carries the owner's key, by which the landing finds the kite.
    landing.set(player.gateway, info.iovertime, player.key);
    travels.iifopen = FLYING_KITE_OPEN;
    did(player, Deed.kite);
    return { stflyingkiteinfo: info, stflyingkitedb: tell(player) };
  },

  CMD_FLYING_KITE_PUBLIC(player, { ipublictype }) {
    const kite = kiteOf(player.gateway, player.key);
    if (!isFlying(kite, player.now)) return fail('KITE_LANDED');
    // Only the normal kite may change who is let aboard.
    if (kite.info.itype !== FLYING_KITE_NORMAL) fail('RET_INVALIDPARAM');
    // Any value other than public is read as private.
    kite.info.ipublictype = ipublictype === FLYING_KITE_PUBLIC ? FLYING_KITE_PUBLIC : FLYING_KITE_NO_PUBLIC;
    return { stflyingkiteinfo: kite.info };
  },

  CMD_FLYING_KITE_REFRESH(player) {
    const travels = enter(player);
    if (travels.irefreshnums < 1) fail('LIMIT_REACHED');
    travels.irefreshnums--;
    travels.ilastrefreshtime = player.now;
    // Replaces the list even if its kites are still flying. The call to tell below then finds a
    // fresh one and leaves it alone.
    look(player, travels);
    return { stflyingkitedb: tell(player) };
  },

  /** A general takes a seat; `iseattype` names him. */
  CMD_FLYING_KITE_JOURNEY(player, { ijourneyzoneid, sjourneyuin, iseattype, iseatidx }) {
    // The checks run from here down to the limits, and the fare is charged only after the last of
    // them. A new condition belongs above the charge, so that a refused player loses nothing.
    const travels = enter(player);
    const { gateway, key, now, profile, login } = player;
    const kite = kiteOf(gateway, `${ijourneyzoneid}_${sjourneyuin}`);
    if (!isFlying(kite, now)) return fail('KITE_LANDED');
    const { info } = kite;
    const { seats, quality, each } = kindOf(info);
    const general = player.general(iseattype);
    // Seats run from 1 to the number the kind of kite has, and the kind also sets the lowest grade
    // a general needs.
    if (keyOf(info) === key || iseatidx < 1 || iseatidx > seats || general.shqualitylvl < quality) fail('RET_INVALIDPARAM');
    if (info.mplayer[iseatidx]) fail('SEAT_TAKEN');
    if (general.bfly) fail('GENERAL_BUSY');
    if (!welcomes(gateway, kite, key)) fail('NOT_INVITED');
    // Two limits: seats held on this kite, and seats taken today on all kites. Three generals on
    // one kite use up three of the day's journeys.
    if (seatsOf(kite, key).length >= each || travels.ijourneynums >= commonNumber(COMMCONF_FLYING_KITE_JOURNEY_NUMS))
      fail('LIMIT_REACHED');
    player.charge(ITEMID_SHELL_MONEY, FARE);
    // The score that the seat adds goes to the passenger's grade at once. In the stored seat
    // iseattype is the place, whereas in the request it names the general.
    travels.igamegrade += seat(kite, iseatidx, {
      ...{ izoneid: player.zone, suin: player.uin, snick: profile.snick, ivisualid: profile.iheadpic, icostyb: FARE },
      ...{ iseattype: iseatidx, iheadframe: login.iheadframe, shlvl: profile.shlvl, shqualitylvl: general.shqualitylvl },
      ...{ igeneralvisualid: general.iid, igeneralid: general.iid, igeneralinsid: general.igeneralinsid },
      sgeneralnick: byKey('t_item').get(general.iid)?.sitemname ?? '',
    });
    // Stays set until the landing clears it, and keeps the general off other kites meanwhile.
    player.touch('mallgeneral', general.igeneralinsid).bfly = true;
    travels.ijourneynums++;
    // One entry for each kite, however many seats the player takes, because the landing strikes it
    // out once.
    const entry = { izoneid: info.izoneid, suin: info.suin, iid: info.iid };
    if (!travels.vjourneylist.some(({ iid, suin }) => iid === info.iid && suin === info.suin))
      travels.vjourneylist.push(create(TFlyingKiteJourneyListSchema, entry));
    // Stores the kite with its new passenger, which matters for a neighbour's kite: it must be the
    // same one at the next visit.
    keep(gateway, kite);
    // A neighbour's kite was not launched by the command above, so boarding has to make sure that
    // its landing is on the schedule.
    landing.set(gateway, info.iovertime, keyOf(info));
    player.award(ITEMID_FLY_SHOP, commonNumber(COMMCONF_FLYING_KITE_SEAT_GENERAL_FLY_SHOP_NUMS));
    player.award(ITEMID_MONEY, commonNumber(COMMCONF_FLYING_KITE_SEAT_NORMAL_MONEY_NUMS));
    did(player, Deed.kite);
    // Comes after the awards, so that the reply shows the feathers just earned.
    return { stflyingkiteinfo: info, stflyingkitedb: tell(player) };
  },

  CMD_FLYING_KITE_JOURNEY_INFO: (player) => ({ vstflyingkiteinfo: journeysOf(player) }),

  CMD_FLYING_KITE_ENEMY_INFO: (player) => ({ venemy: travelsOf(player).vmyenemy }),

  /** For one unlucky copper coin the player takes back what was taken from him. */
  CMD_FLYING_KITE_REVENGE(player, { irevengezoneid, srevengeuin, itroubletime }) {
    // The moment is part of the match because the same foe may be on the list several times.
    const foe = travelsOf(player).vmyenemy.find(
      ({ izoneid, suin, itroubletime: moment }) => izoneid === irevengezoneid && suin === srevengeuin && moment === itroubletime,
    );
    if (!foe) return fail('RET_INVALIDPARAM');
    if (foe.istatus !== FLYING_KITE_CAN_REVENGE) fail('ALREADY_TAKEN');
    const loot = player.notes<Record<number, number>>('kiteloot', {});
    // The coin is charged before the feathers are given and the state changes.
    player.charge(ITEMID_MONEY, 1);
    // If no loot is noted for that moment, the award is 0 feathers and the foe still counts as
    // paid back.
    player.award(ITEMID_FLY_SHOP, loot[itroubletime] ?? 0);
    delete loot[itroubletime];
    foe.istatus = FLYING_KITE_ALREADY_REVENGE;
    return { stflyingkiteinfo: kiteOf(player.gateway, player.key)?.info };
  },
});

// Who flies, and how far

function cardOf(player: Player, { info }: Kite): THotDataInfo {
  const { izoneid, suin, snick, itype, iovertime, ipublictype, mplayer } = info;
  // The two tips depend on who is asking: 1 when the player is aboard, and 1 when the owner is of
  // his league. A card is therefore made for one player and cannot be shared.
  const data = {
    [HOT_DATA_FLYING_KITE_PLAYER_ZONE]: izoneid,
    [HOT_DATA_FLYING_KITE_PLAYER_ID]: suin,
    [HOT_DATA_FLYING_KITE_PLAYER_NAME]: snick,
    [HOT_DATA_FLYING_KITE_TYPE]: itype,
    [HOT_DATA_FLYING_KITE_MEMBER_CNT]: Object.keys(mplayer).length,
    [HOT_DATA_FLYING_KITE_TOTAL_CNT]: kindOf(info).seats,
    [HOT_DATA_FLYING_KITE_OVER_TIME]: iovertime,
    [HOT_DATA_FLYING_KITE_PUBILC]: ipublictype,
    [HOT_DATA_FLYING_KITE_JOIN_TIP]: Number(Object.values(mplayer).some((seat) => keyOf(seat) === player.key)),
    [HOT_DATA_FLYING_KITE_LEAGUE_TIP]: Number(isMate(player, keyOf(info))),
  };
  // The message holds strings only, so numbers such as the seat count are written out as text.
  const mhotdata = Object.fromEntries(Object.entries(data).map(([key, value]) => [key, String(value)]));
  return create(THotDataInfoSchema, { izoneid, suin, mhotdata });
}

/** Small kites first, and of each kind those with a free seat. */
sortedList(SORT_LIST_FLYING_KITE_TYPE_ASC, (player, from, size) =>
  offered(player)
    .sort((a, b) => Number(isFull(a.info)) - Number(isFull(b.info)) || a.info.itype - b.info.itype || b.launched - a.launched)
    .slice(from, from + size)
    .map((kite) => cardOf(player, kite)),
);

/** What an ordinary traveller has earned by a level. */
const earnedAt = (progress: number): number => 220 * Math.max(0, progress - commonNumber(COMMCONF_FLYING_KITE_OPEN_LV)) ** 1.55;

ranked({
  lists: [SCORE_RANK_FLYING_KITE],
  // Whoever has not flown yet ranks with 0.
  player: ({ profile }) => profile.stflyingkitedb?.igamegrade ?? 0,
  // Ten levels above the opening one, 220 * 10 ** 1.55 comes to about 7806, which is then
  // multiplied by the neighbour's talent.
  neighbour: ({ progress }, talent) => Math.round(earnedAt(progress) * talent),
});

/** Since the activity began. */
function increaseOf(player: Player): number {
  const { strankactivedb, stflyingkitedb } = player.profile;
  // Edition 0 stands for no running activity, and the increase is then 0.
  const edition = strankactivedb?.mrankacive[SCORE_RANK_FLYING_KITE_INCREASE] ?? 0;
  const grade = stflyingkitedb?.igamegrade ?? 0;
  const since = player.notes('kiterace', { edition: 0, grade: 0 });
  // The first call in a new edition notes the present grade as the starting point. Noted at 5000,
  // a grade of 5600 later makes an increase of 600.
  if (since.edition !== edition) Object.assign(since, { edition, grade });
  return edition ? grade - since.grade : 0;
}
const A_WEEK = 2800;
ranked({
  lists: [SCORE_RANK_FLYING_KITE_INCREASE],
  player: increaseOf,
  // A talent of 1.2 gives 2800 * 0.5 * 2 = 2800, and 0.7 gives 0. Neighbours who have earned
  // nothing yet stay at 0.
  neighbour: ({ progress }, talent) => (earnedAt(progress) ? Math.round(A_WEEK * (talent - 0.7) * 2) : 0),
});

/**
 * Notes for each invited neighbour the time from which he may come; keys are written as zone_uin.
 */
export function invite(player: Player, kite: Kite, guests: readonly string[]): void {
  const { gateway, now } = player;
  for (const [i, key] of guests.entries()) {
    const [zone = '', uin = ''] = key.split('_');
    // Keys that belong to no neighbour are passed over but still count in the order: the second
    // key is due after two minutes even if the first was skipped.
    if (findNeighbour(gateway, Number(zone), uin)) kite.invited[key] = now + (i + 1) * MINUTE;
  }
  keep(gateway, kite);
}
