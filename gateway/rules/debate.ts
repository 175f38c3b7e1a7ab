import {
  COMMCONF_SECT_OPEN_LV,
  COMMCONF_SECT_RANK_AWARD_INTERVAL,
  COMMCONF_SECT_RANK_MAX_PK_TIMES,
  HOT_DATA_SECT_RANK,
  ITEMID_HONOR,
  ITEMID_PRESTIGE_VALUE,
  ITEMID_SECTRANK,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_SECT,
  type TCommAward,
  type THotDataInfo,
  type TRankPkDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { argue, placesOf, remember, rowFor, SPEAKERS, sitDown, Tale } from '../contests/debate';
import { around } from '../contests/rungs';
import type { Gateway } from '../gateway';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { isToday, MIDNIGHT } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { byKey, num } from '../store/tables';
import { duel } from '../world/duels';
import { cardByKey } from '../world/people';
import { hearOf } from '../world/schools';

/** How many of the first everybody sees, and who may challenge them: nobody who stands more than so many places below. */
const [BEST, NEAR] = [2, 10];
const ABOVE = 9;
const BELOW = 3;
/** The list of the first. */
const TOP = 100;
/** Honour for every debate; whoever beats somebody behind him has less to be proud of. */
const HONOR = { climbed: 12, won: 8, lost: 5 };
/** Hours of honour that wait for somebody who doesn't come. */
const MOST_HOURS = 8;
/** How likely something happens in a school meanwhile. */
const NEWS = 0.15;

/** What each place brings to whoever reaches it for the first time: all of them honour, the better ones jade. */
const FIRST_HONOR = 4;
const jadeFor = (place: number): number => (place <= 10 ? 10 : place <= 50 ? 3 : place <= 200 ? 1 : 0);

everyMorning((player) => {
  if (player.profile.strankpkdb) player.touch('strankpkdb').iplaytimes = 0;
});

function enter(player: Player): TRankPkDb {
  if (player.level < commonNumber(COMMCONF_SECT_OPEN_LV)) fail('LEVEL_TOO_LOW');
  return sitDown(player);
}
const rankOf = ({ gateway, key }: Player): number => placesOf(gateway).indexOf(key) + 1;

function cardAt(gateway: Gateway, rank: number): THotDataInfo[] {
  const card = cardByKey(gateway, placesOf(gateway)[rank - 1] ?? '');
  if (card) card.mhotdata[HOT_DATA_SECT_RANK] = String(rank);
  return card ? [card] : [];
}

/** The first, some whom the player can reach, he himself, and some behind him for a bad day: the same ones until he moves. */
function offered(player: Player): number[] {
  const own = rankOf(player);
  const ranks = Array.from({ length: BEST }, (_, i) => i + 1);
  const random = randomFrom(seedOf('debate', player.key, own));
  ranks.push(...around(own - 1, placesOf(player.gateway), ABOVE, BELOW, random).map((place) => place + 1), own);
  return [...new Set(ranks)].sort((a, b) => a - b);
}
const view = (player: Player) => ({
  icurrankid: rankOf(player),
  vhotdata: offered(player).flatMap((rank) => cardAt(player.gateway, rank)),
});

/** Pays for places that somebody has never had before, and tells which. */
function reach(player: Player, role: TRankPkDb): { ibeginrankid?: number; iendrankid?: number; vfisrtawardlist?: TCommAward[] } {
  const [before, now] = [role.ihistorymaxrank, rankOf(player)];
  if (now >= before) return {};
  role.ihistorymaxrank = now;
  const known = player.awards;
  player.awards = [];
  let jade = 0;
  for (let place = now; place < before; place++) jade += jadeFor(place);
  player.award(ITEMID_HONOR, FIRST_HONOR * (before - now));
  player.award(ITEMID_SHELL_MONEY, jade);
  const vfisrtawardlist = player.awards;
  player.awards = known;
  return { ibeginrankid: before, iendrankid: now, vfisrtawardlist };
}

commands({
  CMD_GET_RANKPK_VIEW(player) {
    enter(player);
    argue(player.gateway);
    return view(player);
  },

  CMD_PK_SECT(player, { ipkrankid }) {
    enter(player);
    const { gateway, key } = player;
    const [order, own] = [placesOf(gateway), rankOf(player)];
    const other = order[ipkrankid - 1];
    if (!other || (ipkrankid <= BEST && own > ipkrankid + NEAR)) fail('RET_INVALIDPARAM');
    // Places have changed since the player looked.
    if (other === key || !offered(player).includes(ipkrankid)) fail('RET_CHAMPIONSHIPS_RANK_CHG');

    const [zone, uin = ''] = other.split('_');
    const stpkreport = duel(player, [LINEUP_GENERAL_TEAM_SECT], { zone: Number(zone), uin, lineUps: SPEAKERS });
    const role = player.touch('strankpkdb');
    if (role.iplaytimes < commonNumber(COMMCONF_SECT_RANK_MAX_PK_TIMES)) role.iplaytimes++;
    else player.charge(ITEMID_SECTRANK);
    role.itotalpktimes++;

    const won = hasWon(player, stpkreport);
    const climbed = won ? Math.max(0, own - ipkrankid) : 0;
    if (climbed) [order[own - 1], order[ipkrankid - 1]] = [other, key];
    remember(gateway, key, climbed ? Tale.climbed : won ? Tale.won : Tale.lost, other, climbed);
    if (gateway.playerByKey(other)) remember(gateway, other, climbed ? Tale.pushedDown : Tale.kept, key, climbed);
    const vtrigsectevent = hearOf(player, NEWS);
    player.award(ITEMID_HONOR, climbed ? HONOR.climbed : won ? HONOR.won : HONOR.lost);
    did(player, Deed.schoolBattle);
    return { stpkreport, vtrigsectevent, ...reach(player, role), ...view(player) };
  },

  /** Every hour on the platform pays; what somebody leaves lying for too long is gone. */
  CMD_GET_SECT_RANK_CD_AWARD(player) {
    const { ilastgetcdawardtime } = enter(player);
    const interval = commonNumber(COMMCONF_SECT_RANK_AWARD_INTERVAL);
    const hours = Math.floor((player.now - ilastgetcdawardtime) / interval);
    const row = rowFor('t_sectrank_cd_award', rankOf(player));
    if (hours < 1 || !row) fail('PAY_NOT_DUE');
    const paid = Math.min(hours, MOST_HOURS);
    player.touch('strankpkdb').ilastgetcdawardtime = ilastgetcdawardtime + hours * interval;
    player.award(ITEMID_HONOR, paid * num(row.honor_num));
    player.award(ITEMID_PRESTIGE_VALUE, paid * num(row.prestige_num));
    return {};
  },

  CMD_GET_SECT_RANK_DAY_AWARD(player, { iawardid }) {
    const { ilastdayrank, ilastgetdayawardtime } = enter(player);
    const row = rowFor('t_sectrank_day_award', ilastdayrank);
    if (!row || num(row.id) !== iawardid) fail('RET_INVALIDPARAM');
    if (isToday(ilastgetdayawardtime, player.now, MIDNIGHT)) fail('ALREADY_TAKEN');
    player.touch('strankpkdb').ilastgetdayawardtime = player.now;
    unpack(player, num(row.pkt_id));
    return {};
  },

  CMD_GET_SECT_RANK_HISTORY_AWARD(player, { iawardid }) {
    const { ihistorymaxrank, mhistoryrankaward } = enter(player);
    const row = byKey('t_sectrank_history_award').get(iawardid);
    if (!row || num(row.rank) < ihistorymaxrank) fail('RET_INVALIDPARAM');
    if (mhistoryrankaward[iawardid]) fail('ALREADY_TAKEN');
    player.touch('strankpkdb').mhistoryrankaward[iawardid] = 1;
    unpack(player, num(row.pkt_id));
    return {};
  },

  CMD_QUERY_SECT_RANK_PREFIX(player) {
    enter(player);
    const { gateway } = player;
    const itotalnum = argue(gateway).length;
    const ranks = Array.from({ length: Math.min(TOP, itotalnum) }, (_, i) => i + 1);
    return { itotalnum, vhotdata: ranks.flatMap((rank) => cardAt(gateway, rank)) };
  },
});
