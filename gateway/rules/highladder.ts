/*
 * Lets players climb a shared ranking by beating opponents offered to them from it.
 * CMD_CROSS_LADDER_INFO draws up the offer and keeps it in the player's role record, and
 * CMD_CROSS_LADDER_PK accepts just those who stand in it, so a client has to ask for an offer
 * before it can fight. The ranking is an array of player keys with the first place at index 0,
 * while requests and replies count places from 1 and use 0 for somebody who is not on it. Free
 * fights, purchases and likes are counted in the role record, which two time hooks renew by day
 * and by week.
 */
import {
  CAVE_SPRING_ENEMY_RECORD,
  COMMCONF_CROSS_LADDER_OPEN_LVL,
  COMMCONF_CROSS_LADDER_RANKING_CAVESPRING,
  CROSS_LADDER_PK_BUY_TIMES,
  create,
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_RANK,
  HOT_DATA_CROSS_LADDER_RANK_LIKE,
  HOT_DATA_FIGHT_SCORE,
  ITEMID_CROSS_LADDER,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_FAIL,
  PK_RET_WIN,
  SCORE_RANK_CAVE_SPRING,
  TCrossLadderOpponentSchema,
  type TCrossLadderRoleDb,
  TCrossLadderRoleDbSchema,
  type THotDataInfo,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { risingPrice } from '../conf/shops';
import { climb, isLadderOpen, LADDER_GUARDS, ladderEnds, ladderFights, ladderOf, note } from '../contests/ladder';
import { around } from '../contests/rungs';
import type { Gateway } from '../gateway';
import { grown } from '../player/camp';
import { asTimePasses, everyMorning } from '../player/daily';
import { hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { type Random, randomFrom, seedOf } from '../store/random';
import { duel } from '../world/duels';
import { cardByKey, keyOf } from '../world/people';
import { placeIn } from '../world/standings';

/**
 * A floor to which the morning lifts the free fights, not an amount that is added.
 */
const FIGHTS = 5;
/** How many are offered to a player, himself among them. */
const OFFERED = 10;
/** How many of them stand below the player, so that somebody weaker is there, too. */
const BELOW = 3;
/** A tag for every fight, and some more for those that lead up. */
const TAGS = { won: 20, lost: 8 };
/**
 * The amount before grown() adapts it to the player.
 */
const LIKE_AWARD = 500;

/** What the player has left to do there this week. */
function roleOf(player: Player): TCrossLadderRoleDb {
  // Created at the first access and kept in the profile, so callers may change the result
  // directly.
  player.profile.stcrossladderroledb ??= create(TCrossLadderRoleDbSchema, {
    ...{ igroupid: 1, ifreetimes: FIGHTS, ipaytimes: 0, iseasonendtime: ladderEnds(player.now) },
  });
  return player.profile.stcrossladderroledb;
}

// Bought fights outlast the night: 8 left stay 8, while 2 left become 5. The count of purchases
// goes back to 0, so that the rising price starts over.
everyMorning(({ profile, now }) => {
  const role = profile.stcrossladderroledb;
  if (role) Object.assign(role, { ifreetimes: Math.max(FIGHTS, role.ifreetimes), ipaytimes: 0, ilastrefreshtime: now });
});
/** A new week has new heroes. */
asTimePasses(({ profile, now }) => {
  // Somebody without a record is skipped here, as roleOf gives a fresh one the right end of the
  // week anyway. Clearing mlikeinfo is what lets a player applaud again.
  const role = profile.stcrossladderroledb;
  if (role && role.iseasonendtime <= now) Object.assign(role, { mlikeinfo: {}, iseasonendtime: ladderEnds(now) });
});

/** The player's own record as things stand now. */
function mine(player: Player): TCrossLadderRoleDb {
  // indexOf gives -1 for somebody who is not on the ladder, which turns into rank 0. The rank is a
  // snapshot, so it has to be taken again after the order has changed.
  const { order } = ladderOf(player.gateway);
  return Object.assign(roleOf(player), { irankidx: order.indexOf(player.key) + 1, ipkscore: powerOf(player) });
}

function enter(player: Player): void {
  if (player.level < commonNumber(COMMCONF_CROSS_LADDER_OPEN_LVL)) fail('LEVEL_TOO_LOW');
}

/** Only who has made a name in the dark may climb. */
function isKnown({ gateway, zone, uin }: Player): boolean {
  const place = placeIn(gateway, zone, SCORE_RANK_CAVE_SPRING, uin);
  return place > 0 && place <= commonNumber(COMMCONF_CROSS_LADDER_RANKING_CAVESPRING);
}

/** Some whom the player can reach, from the top. */
function offer(order: readonly string[], key: string, random: Random): number[] {
  // Whoever is not on the ladder is treated as standing just behind its last place. His own index
  // is then left out of the offer, because nobody is there yet.
  const known = order.indexOf(key);
  const at = known < 0 ? order.length : known;
  const others = around(at, order, OFFERED - 1 - BELOW, BELOW, random);
  const places = new Set(known < 0 ? others : [...others, at]);
  // Near the top there are too few above to fill the offer, so it is filled up with those right
  // below the player. The set drops whoever was drawn already. For a newcomer the loop does not
  // run, and a short ladder gives fewer than ten.
  for (let below = at + 1; places.size < OFFERED && below < order.length; below++) places.add(below);
  return [...places].sort((a, b) => a - b);
}

/**
 * Gives a list of one card or none, so that flatMap in the callers drops keys for which there is
 * no card.
 */
function cardAt(gateway: Gateway, key: string, rank: number): THotDataInfo[] {
  const card = cardByKey(gateway, key);
  if (!card) return [];
  const { mhotdata } = card;
  mhotdata[HOT_DATA_CROSS_LADDER_RANK] = String(rank);
  // Without a defence score of either kind the general fight score takes its place, or an empty
  // text if that is missing, too.
  if (!mhotdata[HOT_DATA_CROSS_LADDER_DEFEND_SCORE] && !mhotdata[HOT_DATA_CAVE_SPRING_DEFEND_SCORE])
    mhotdata[HOT_DATA_CROSS_LADDER_DEFEND_SCORE] = mhotdata[HOT_DATA_FIGHT_SCORE] ?? '';
  return [card];
}

/** The wall of heroes: last week's best three with their applause. */
const wall = (gateway: Gateway): THotDataInfo[] =>
  ladderOf(gateway).heroes.flatMap(({ key, likes }, i) =>
    cardAt(gateway, key, i + 1).map((card) => {
      card.mhotdata[HOT_DATA_CROSS_LADDER_RANK_LIKE] = String(likes);
      return card;
    }),
  );

commands({
  CMD_CROSS_LADDER_INFO(player) {
    enter(player);
    const { gateway, key } = player;
    const { order } = climb(gateway);
    // The seed makes the draw repeatable: asking again on the same day gives the same opponents as
    // long as the ladder stands still. A fight or a purchase changes ifreetimes and with it the
    // draw.
    const random = randomFrom(seedOf('ladder', key, gateway.day, roleOf(player).ifreetimes));
    const vstmatchinfo = offer(order, key, random).flatMap((at) => cardAt(gateway, order[at], at + 1));
    // The offer is stored with the role because CMD_CROSS_LADDER_PK looks the opponent up in it.
    const role = mine(player);
    role.vmatchinfo = vstmatchinfo.map(({ izoneid, suin, mhotdata }) =>
      create(TCrossLadderOpponentSchema, { izoneid, suin, ipkrankidx: Number(mhotdata[HOT_DATA_CROSS_LADDER_RANK]) }),
    );
    return { stcrossladderroledb: role, vstmatchinfo };
  },

  CMD_CROSS_LADDER_PK(player, { ipktype, ipkzoneid, spkuin, imyrankidx, ipkrankidx }) {
    enter(player);
    const { gateway, key, now } = player;
    // Brings irankidx up to date before it is compared with the place which the client believes to
    // hold.
    const role = mine(player);
    const { order } = ladderOf(gateway);
    const other = `${ipkzoneid}_${spkuin}`;
    // From here on every condition is checked before the duel, so a refused request costs no
    // fight.
    if (!isLadderOpen(now)) fail('NOT_NOW');
    if (other === key || !role.vmatchinfo.some((offered) => keyOf(offered) === other)) fail('RET_INVALIDPARAM');
    if (!isKnown(player)) fail('RET_TEMPLE_CONDITION');
    if (role.ifreetimes < 1) fail('LIMIT_REACHED');
    // Places have changed since the player looked.
    if (role.irankidx !== imyrankidx || order[ipkrankidx - 1] !== other) fail('RET_CAV_RANK_IDX');

    const attackers = [LINEUP_GENERAL_CROSS_LADDER_ATTACK, LINEUP_GENERAL_TEAM_PVE];
    const stpkreport = duel(player, attackers, { zone: ipkzoneid, uin: spkuin, lineUps: LADDER_GUARDS });
    const won = hasWon(player, stpkreport);
    role.ifreetimes--;
    // Whoever climbs for the first time begins at the last place.
    if (!role.irankidx) order.push(key);
    // Both are indexes from 0. A player of rank 12 who beats rank 9 has from 11 and to 8, climbs 3
    // places and swaps with the loser. Beating somebody below gives a negative difference, which
    // becomes 0 and leaves the order alone. A newcomer who loses still keeps the last place he was
    // just given.
    const [from, to] = [order.indexOf(key), ipkrankidx - 1];
    const climbed = won ? Math.max(0, from - to) : 0;
    if (climbed) [order[from], order[to]] = [other, key];
    const [stinihotdatainfo, stpashotdatainfo] = [cardByKey(gateway, key), cardByKey(gateway, other)];
    note(gateway, key, 'own', { stpashotdatainfo, itime: now, ichgrank: climbed, shpkret: won ? PK_RET_WIN : PK_RET_FAIL });
    // The other side gets the same fight mirrored, with the opposite result and the places lost as
    // a negative number, but only if a player is found under that key.
    if (gateway.playerByKey(other)) {
      const outcome = { ichgrank: -climbed, shpkret: won ? PK_RET_FAIL : PK_RET_WIN };
      note(gateway, other, 'foes', { stpashotdatainfo: stinihotdatainfo, itime: now, ...outcome });
    }
    player.award(ITEMID_CROSS_LADDER, won ? TAGS.won : TAGS.lost);
    // mine() is called once more since the swap has made the earlier rank stale.
    return { stpkinfo: { ipktype, stpkreport, stinihotdatainfo, stpashotdatainfo }, stcrossladderroledb: mine(player) };
  },

  CMD_CROSS_LADDER_RECORD({ gateway, key }, { igettype }) {
    // The result is not needed here; climb is called for what it does to the ladder before the
    // fights are read.
    climb(gateway);
    const { own, foes } = ladderFights(gateway, key);
    return { vinfolist: igettype === CAVE_SPRING_ENEMY_RECORD ? foes : own };
  },

  CMD_CROSS_LADDER_BUY_PK(player, { itimes }) {
    enter(player);
    if (itimes < 1) fail('RET_INVALIDPARAM');
    if (!isKnown(player)) fail('RET_CAV_RANK_IDX');
    if (!isLadderOpen(player.now)) fail('NOT_NOW');
    const role = mine(player);
    // Each fight is paid at its own step of the rising price: with 2 bought today, an order of 3
    // pays the steps 2, 3 and 4 and leaves the counter at 5. Where the price list has no further
    // step, the order is refused.
    for (let i = 0; i < itimes; i++)
      player.charge(ITEMID_SHELL_MONEY, risingPrice(CROSS_LADDER_PK_BUY_TIMES, role.ipaytimes++) ?? fail('LIMIT_REACHED'));
    role.ifreetimes += itimes;
    return { stcrossladderroledb: role };
  },

  CMD_CROSS_LADDER_HALL_OF_FAME: ({ gateway }) => ({ vhotdata: wall(gateway) }),

  CMD_CROSS_LADDER_LIKE(player, { ilikezoneid, slikeuin, iobjtype: place }) {
    // Places count from 1, and the key must match as well, so a like meant for a hero who has been
    // replaced meanwhile is refused. A place outside the list finds no hero and fails in the same
    // way.
    const hero = ladderOf(player.gateway).heroes[place - 1];
    if (hero?.key !== `${ilikezoneid}_${slikeuin}`) fail('RET_INVALIDPARAM');
    const role = mine(player);
    // Likes are remembered by place, which allows one for each of the heroes until the week ends.
    if (role.mlikeinfo[place]) fail('ALREADY_TAKEN');
    role.mlikeinfo[place] = 1;
    hero.likes++;
    player.award(ITEMID_MONEY, grown(player, ITEMID_MONEY, LIKE_AWARD));
    // The wall is built after the like was counted, so the reply already shows it.
    return { stcrossladderroledb: role, vhotdata: wall(player.gateway) };
  },
});
