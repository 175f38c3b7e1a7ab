/*
 * Answers the ranking commands: a stretch of a list with the reader's own place, the leaders of a
 * tab, and likes. Lists come from ranking, which takes the places from the board of that type or
 * else from the standings of the player's zone, and write turns a place into the row that is sent.
 * Likes are looked up under the key that a place carries. Foreign leagues and memberships are
 * remembered per gateway for an hour, and the daily record of likes must exist before
 * CMD_RANK_LIKE runs.
 */
import {
  COMMCONF_RANK_SHOW_NUMS,
  create,
  ITEMID_MONEY,
  RankRecordDbSchema,
  rankingTabs,
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_CAREER,
  SCORE_RANK_CAREER_ACTIVE,
  SCORE_RANK_CROSS_LEAGUE,
  SCORE_RANK_FIGHT,
  type TScoreRankPlayer,
  TScoreRankPlayerSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { grown } from '../player/camp';
import { everyMorning } from '../player/daily';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { HOUR } from '../store/clock';
import { applaud, like, likesOf, sumOf } from '../world/applause';
import { board, boardOf, keyOfOwnLeague, type Place, placeOf, placeOfLeague } from '../world/boards';
import { leaguesOf } from '../world/leagues';
import { cardByKey, keyOf } from '../world/people';
import { standingsIn } from '../world/standings';

const ofCareers: readonly number[] = [SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE];

/** Their readers want to know how often the player has been liked; those of all others, how strong he is. */
const ofLikes: readonly number[] = [
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
];

/** The leagues of a zone by what their members can do together. */
function leaguesIn(gateway: Gateway, zone: number): Place[] {
  // Zone and uin are joined into the form that keyOf has to return for a member; otherwise no
  // power would be found.
  const powers = new Map(standingsIn(gateway, zone, SCORE_RANK_FIGHT).map(({ uin, score }) => [`${zone}_${uin}`, score]));
  return leaguesOf(gateway, zone).map((league) => {
    // A member without a standing adds 0: powers of 300 and 200 and one unknown make 500.
    const power = league.data.vplayers.reduce((sum, member) => sum + (powers.get(keyOf(member)) ?? 0), 0);
    return placeOfLeague(gateway, league, power);
  });
}

/** From other zones word comes once an hour. */
const abroad = new WeakMap<Gateway, { hour: number; places: Map<number, Place[]> }>();
function leagues({ gateway, zone: home, now }: Player): Place[] {
  const hour = Math.floor(now / HOUR);
  let word = abroad.get(gateway);
  // A new hour drops the word of every zone at once, so the foreign leagues in a list are all of
  // the same hour.
  if (word?.hour !== hour) abroad.set(gateway, (word = { hour, places: new Map() }));
  const { places } = word;
  // The home zone is counted anew at each call, so changes there show at once.
  for (const zone of zoneIds) if (zone === home || !places.has(zone)) places.set(zone, leaguesIn(gateway, zone));
  // flat makes a new array, so sorting leaves the remembered ones as they are.
  return [...places.values()].flat().sort((a, b) => b.score - a.score);
}

/** Who belongs to which league of a zone; it may be an hour old. */
const memberships = new WeakMap<Gateway, Map<number, { hour: number; names: Map<string, string> }>>();
function leagueOf(gateway: Gateway, zone: number, key: string): string {
  const known = memberships.get(gateway) ?? new Map();
  memberships.set(gateway, known);
  const hour = Math.floor(gateway.now() / HOUR);
  if (known.get(zone)?.hour !== hour) {
    const members = leaguesOf(gateway, zone).flatMap(({ data }) =>
      data.vplayers.map((member) => [keyOf(member), data.sleaguename] as const),
    );
    known.set(zone, { hour, names: new Map(members) });
  }
  return known.get(zone)!.names.get(key) ?? '';
}

board(SCORE_RANK_CROSS_LEAGUE, {
  places: leagues,
  mine: keyOfOwnLeague,
  /** The league's name, its chief and how full it is. */
  about(_player, own) {
    // Without a listed league there is no place to write, and both numbers become 0. Otherwise 12
    // members of 30 give 300012, which can be taken apart as long as icurval stays below 10000.
    const { sleaguename = '', snick = '', icurval = 0, imaxval = 0 } = own?.write() ?? {};
    return { imylikenums: 10_000 * imaxval + icurval, sval: sleaguename, sval2: snick };
  },
});

/**
 * An empty list from a board is kept as it is; the standings step in when the board offers no
 * places at all.
 */
const ranking = (player: Player, type: number, id = 0): Place[] =>
  boardOf(type).places?.(player, id) ?? standingsIn(player.gateway, player.zone, type).map(placeOf);

/**
 * The write among the parameters hides this function, so the call below makes the place's own row
 * and is no recursion. Score and likes are set after the spread and win over what the row says.
 */
function write(gateway: Gateway, { key, score, write }: Place): TScoreRankPlayer {
  const mlikenums = { ...likesOf(gateway, key) };
  const row = write();
  const sleaguename = row.sleaguename ?? leagueOf(gateway, row.izoneid ?? 0, key);
  return create(TScoreRankPlayerSchema, { ...row, sleaguename, iscore: score, mlikenums, ilikenums: sumOf(mlikenums) });
}

/** Likes or power, and the class: what a ranking tells of the player besides place and score, unless it tells something else. */
function aboutMe(player: Player, type: number) {
  const sval = ofCareers.includes(type) ? String(player.profile.stcareerdb?.icareerlv ?? 0) : '';
  return { imylikenums: ofLikes.includes(type) ? sumOf(likesOf(player.gateway, player.key)) : powerOf(player), sval };
}

/** The battlefield shows the most. */
const MOST_PLACES = 100;
const FREE_LIKES = 5;
const LIKE_AWARD = 500;

// The whole record is replaced, which also clears mlikeinfo and so frees the like of each ranking
// again.
everyMorning((player) => {
  player.profile.strankrecorddb = create(RankRecordDbSchema, { ifreelikenums: FREE_LIKES, ilastrefreshtime: player.now });
});

commands({
  CMD_GET_SCORE_RANK(player, { iid, istart, istop, itype }) {
    const all = ranking(player, itype, iid);
    const from = Math.max(0, istart - 1);
    // With istart 1, istop 500 and a configured 50 the list ends at 100: the configuration can
    // raise that bound but not lower it.
    const to = Math.min(istop, from + Math.max(MOST_PLACES, commonNumber(COMMCONF_RANK_SHOW_NUMS)));
    const { mine, about } = boardOf(itype);
    const key = mine?.(player) ?? player.key;
    // Searched in the whole list, not in the stretch that is sent. Whoever is missing gets -1,
    // which becomes rank 0 and score 0.
    const at = all.findIndex((place) => place.key === key);
    return {
      itype,
      vplayers: all.slice(from, to).map((place) => write(player.gateway, place)),
      imyrank: at + 1,
      imyscore: all[at]?.score ?? 0,
      ...aboutMe(player, itype),
      ...about?.(player, all[at], at + 1),
    };
  },

  CMD_GET_MULTI_RANK_FIRST(player, { itype }) {
    const { gateway, zone } = player;
    const first = (rankingTabs[itype] ?? fail('RET_INVALIDPARAM')).flatMap((type) => {
      const [leader] = ranking(player, type);
      if (!leader) return [];
      // Tab 0 applauds within the player's zone, other tabs everywhere. It runs before write,
      // which reads the likes.
      applaud(gateway, itype ? 'everywhere' : zone, type, leader.key);
      return [[type, write(gateway, leader)] as const];
    });
    return { mfirstrankplayer: Object.fromEntries(first) };
  },

  /** Every ranking has one like a day; those that belong to no ranking are counted. */
  CMD_RANK_LIKE(player, { ilikezoneid, slikeuin, ilikeranktype }) {
    const record = player.profile.strankrecorddb!;
    const liked = `${ilikezoneid}_${slikeuin}`;
    if (ilikeranktype) {
      if (record.mlikeinfo[ilikeranktype]) fail('ALREADY_TAKEN');
      // Checked before the ranking is marked, so a wrong target does not use up the day's like.
      if (!ranking(player, ilikeranktype).some(({ key }) => key === liked)) fail('RET_INVALIDPARAM');
      record.mlikeinfo[ilikeranktype] = 1;
    } else {
      if (record.ifreelikenums < 1) fail('LIMIT_REACHED');
      if (!cardByKey(player.gateway, liked)) fail('RET_INVALIDPARAM');
      record.ifreelikenums--;
    }
    like(player.gateway, liked, ilikeranktype);
    player.award(ITEMID_MONEY, grown(player, ITEMID_MONEY, LIKE_AWARD));
    return { strankrecorddb: record };
  },
});
