import {
  COMMCONF_RANK_SHOW_NUMS,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_HEAD_PIC,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  ITEMID_MONEY,
  type MessageInitShape,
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
import { applaud, like, likesOf, sumOf } from '../applause';
import { HOUR } from '../clock';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { zoneIds } from '../conf/zones';
import { everyMorning } from '../daily';
import type { Gateway } from '../gateway';
import { keyOf, type League, leaguesOf, roomOf } from '../leagues';
import { cardByKey } from '../people';
import type { Player } from '../player';
import { powerOf } from '../roster';
import { type Entry, standingsIn } from '../standings';
import { num } from '../tables';

const ofCareers: readonly number[] = [SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE];

/** Their readers want to know how often the player has been liked; those of all others, how strong he is. */
const ofLikes: readonly number[] = [
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_BEAUTY_WITTY,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_BEAUTY_BOLD,
  SCORE_RANK_BEAUTY_CHARM,
];

/** Somebody or a league on a list. */
interface Place {
  readonly key: string;
  readonly score: number;
  /** The row as it travels. */
  write(): MessageInitShape<typeof TScoreRankPlayerSchema>;
}

const placeOf = ({ zone, uin, score, tell }: Entry): Place => ({
  key: `${zone}_${uin}`,
  score,
  write() {
    const { nick, level, power, face, frame, general, beauty, rank } = tell();
    return {
      ...{ izoneid: zone, suid: uin, snick: nick, shlvl: level, ivisualid: face, iheadframe: frame, iplayerclass: rank },
      ...{ ipkscore: power, icavespringscore: power, igeneralvisualid: general, ibeautyvisualid: beauty },
      ...{ ibeautytotalattr: score, ibeautynums: score },
      ...{ ibeautywitty: score, ibeautygentle: score, ibeautybold: score, ibeautycharm: score },
    };
  },
});

/** Rankings write a letter before a league's number. */
const idOf = ({ data }: League): string => `L${data.ileagueid}`;

function placeOfLeague(gateway: Gateway, league: League, score: number): Place {
  const { zone, data } = league;
  return {
    key: `${zone}_${idOf(league)}`,
    score,
    write() {
      const chief = cardByKey(gateway, data.sleaguechief)?.mhotdata ?? {};
      return {
        ...{ izoneid: zone, ileaguezoneid: zone, sleagueid: idOf(league), sleaguename: data.sleaguename },
        ...{ icurval: data.vplayers.length, imaxval: roomOf(league), suid: data.sleaguechief.split('_')[1] },
        ...{ snick: chief[HOT_DATA_NICK], shlvl: num(chief[HOT_DATA_LVL]) },
        ...{ ivisualid: num(chief[HOT_DATA_ALL_HEAD_PIC]), iheadframe: num(chief[HOT_DATA_HEAD_FRAME]) },
        igeneralvisualid: num(chief[HOT_DATA_HEAD_PIC]),
      };
    },
  };
}

/** The leagues of a zone by what their members can do together. */
function leaguesIn(gateway: Gateway, zone: number): Place[] {
  const powers = new Map(standingsIn(gateway, zone, SCORE_RANK_FIGHT).map(({ uin, score }) => [`${zone}_${uin}`, score]));
  return leaguesOf(gateway, zone).map((league) => {
    const power = league.data.vplayers.reduce((sum, member) => sum + (powers.get(keyOf(member)) ?? 0), 0);
    return placeOfLeague(gateway, league, power);
  });
}

/** From other zones word comes once an hour. */
const abroad = new WeakMap<Gateway, { hour: number; places: Map<number, Place[]> }>();
function leagues({ gateway, zone: home, now }: Player): Place[] {
  const hour = Math.floor(now / HOUR);
  let word = abroad.get(gateway);
  if (word?.hour !== hour) abroad.set(gateway, (word = { hour, places: new Map() }));
  const { places } = word;
  for (const zone of zoneIds) if (zone === home || !places.has(zone)) places.set(zone, leaguesIn(gateway, zone));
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

const ranking = (player: Player, type: number): Place[] =>
  type === SCORE_RANK_CROSS_LEAGUE ? leagues(player) : standingsIn(player.gateway, player.zone, type).map(placeOf);

function write(gateway: Gateway, { key, score, write }: Place): TScoreRankPlayer {
  const mlikenums = { ...likesOf(gateway, key) };
  const row = write();
  const sleaguename = row.sleaguename ?? leagueOf(gateway, row.izoneid ?? 0, key);
  return create(TScoreRankPlayerSchema, { ...row, sleaguename, iscore: score, mlikenums, ilikenums: sumOf(mlikenums) });
}

/** What a ranking tells of the player besides place and score: the league's name, its chief and how full it is, or the class. */
function aboutMe(player: Player, type: number, own: Place | undefined) {
  if (type === SCORE_RANK_CROSS_LEAGUE) {
    const { sleaguename = '', snick = '', icurval = 0, imaxval = 0 } = own?.write() ?? {};
    return { imylikenums: 10_000 * imaxval + icurval, sval: sleaguename, sval2: snick };
  }
  const sval = ofCareers.includes(type) ? String(player.profile.stcareerdb?.icareerlv ?? 0) : '';
  return { imylikenums: ofLikes.includes(type) ? sumOf(likesOf(player.gateway, player.key)) : powerOf(player), sval };
}

const FREE_LIKES = 5;
const LIKE_AWARD = 500;

everyMorning((player) => {
  player.profile.strankrecorddb = create(RankRecordDbSchema, { ifreelikenums: FREE_LIKES, ilastrefreshtime: player.now });
});

commands({
  CMD_GET_SCORE_RANK(player, { istart, istop, itype }) {
    const all = ranking(player, itype);
    const from = Math.max(0, istart - 1);
    const to = Math.min(istop, from + Math.max(50, commonNumber(COMMCONF_RANK_SHOW_NUMS)));
    const league = player.profile.stleagueselfdatadb?.stleaguedata;
    const key = itype === SCORE_RANK_CROSS_LEAGUE ? `${league?.izoneid}_L${league?.ileagueid}` : player.key;
    const mine = all.findIndex((place) => place.key === key);
    return {
      itype,
      vplayers: all.slice(from, to).map((place) => write(player.gateway, place)),
      imyrank: mine + 1,
      imyscore: all[mine]?.score ?? 0,
      ...aboutMe(player, itype, all[mine]),
    };
  },

  CMD_GET_MULTI_RANK_FIRST(player, { itype }) {
    const { gateway, zone } = player;
    const first = (rankingTabs[itype] ?? fail('RET_INVALIDPARAM')).flatMap((type) => {
      const [leader] = ranking(player, type);
      if (!leader) return [];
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
      if (!ranking(player, ilikeranktype).some(({ key }) => key === liked)) fail('RET_INVALIDPARAM');
      record.mlikeinfo[ilikeranktype] = 1;
    } else {
      if (record.ifreelikenums < 1) fail('LIMIT_REACHED');
      if (!cardByKey(player.gateway, liked)) fail('RET_INVALIDPARAM');
      record.ifreelikenums--;
    }
    like(player.gateway, liked, ilikeranktype);
    player.award(ITEMID_MONEY, LIKE_AWARD);
    return { strankrecorddb: record };
  },
});
