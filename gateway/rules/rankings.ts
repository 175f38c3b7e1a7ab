import {
  COMMCONF_RANK_SHOW_NUMS,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  ITEMID_CAREER_VALUE,
  ITEMID_MONEY,
  RankRecordDbSchema,
  SCORE_RANK_BEAUTY_NUM,
  SCORE_RANK_CAREER,
  SCORE_RANK_CAREER_ACTIVE,
  SCORE_RANK_FIGHT,
  SCORE_RANK_FIGHT_CROSS,
  SCORE_RANK_FIGHT_FIVE,
  SCORE_RANK_PVE_PK,
  type TScoreRankPlayer,
  TScoreRankPlayerSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../daily';
import { cardOfNeighbour, type Neighbour, neighboursOf } from '../people';
import type { Player } from '../player';
import { nextStage } from '../progress';
import { randomFrom, seedOf } from '../random';
import { powerOf } from '../roster';
import { num, rows } from '../tables';

/** What a ranking counts for a player; those of other features count their neighbours alone. */
const counted: Readonly<Partial<Record<number, (player: Player) => number>>> = {
  [SCORE_RANK_FIGHT]: powerOf,
  [SCORE_RANK_FIGHT_FIVE]: powerOf,
  [SCORE_RANK_FIGHT_CROSS]: powerOf,
  [SCORE_RANK_PVE_PK]: (player) => {
    const { chapter, level } = nextStage(player);
    return 1000 * chapter + level;
  },
  [SCORE_RANK_BEAUTY_NUM]: (player) => Object.keys(player.login.mbeauty).length,
  [SCORE_RANK_CAREER]: (player) => player.count(ITEMID_CAREER_VALUE),
  [SCORE_RANK_CAREER_ACTIVE]: (player) => player.count(ITEMID_CAREER_VALUE),
};
const ofCareers: readonly number[] = [SCORE_RANK_CAREER, SCORE_RANK_CAREER_ACTIVE];
/** The official class of a neighbour with so many merits. */
const classAt = (merits: number): number => rows('t_career').filter((row) => num(row.icareernums) <= merits).length;

/** A neighbour's value follows from his power, with a talent of his own for each ranking. */
function scoreIn(person: Neighbour, type: number): number {
  if (type === SCORE_RANK_PVE_PK) return 1000 * Math.min(12, 1 + Math.floor(person.level / 6)) + 1 + (person.level % 10);
  if (type === SCORE_RANK_BEAUTY_NUM) return 1 + Math.floor(person.level / 5);
  if (ofCareers.includes(type)) return Math.round(person.level ** 1.9 * (0.7 + 0.6 * randomFrom(seedOf(type, person.uin))()));
  if (counted[type]) return person.power;
  return Math.round((person.power / 50) * (0.7 + 0.6 * randomFrom(seedOf(type, person.uin))()));
}

const entryOf = (person: Neighbour, type: number, now: number): TScoreRankPlayer =>
  create(TScoreRankPlayerSchema, {
    izoneid: person.zone,
    suid: person.uin,
    snick: person.nick,
    iscore: scoreIn(person, type),
    ivisualid: num(cardOfNeighbour(person, now).mhotdata[HOT_DATA_ALL_HEAD_PIC]),
    ipkscore: person.power,
    igeneralvisualid: person.generals[0],
    iheadframe: 70_001,
    iplayerclass: ofCareers.includes(type) ? classAt(scoreIn(person, type)) : 0,
    shlvl: person.level,
    ilikenums: seedOf(person.nick) % 200,
  });

const entryOfPlayer = (player: Player, score: number): TScoreRankPlayer =>
  create(TScoreRankPlayerSchema, {
    izoneid: player.zone,
    suid: player.uin,
    snick: player.profile.snick,
    iscore: score,
    ivisualid: player.profile.iheadpic,
    ipkscore: powerOf(player),
    igeneralvisualid: player.profile.igeneralpic,
    ibeautyvisualid: player.profile.ibeautypic,
    iheadframe: player.login.iheadframe,
    iplayerclass: player.profile.stcareerdb?.icareerlv ?? 0,
    shlvl: player.level,
  });

/** Everyone of the zone, the best first. */
function ranking(player: Player, type: number): TScoreRankPlayer[] {
  const value = counted[type];
  const players = value ? player.gateway.everyone(player.zone).filter(({ profile }) => profile.snick) : [];
  const entries = [
    ...neighboursOf(player).map((person) => entryOf(person, type, player.now)),
    ...players.map((each) => entryOfPlayer(each, value?.(each) ?? 0)),
  ];
  return entries.sort((a, b) => b.iscore - a.iscore);
}

const LIKES = 5;
const LIKE_AWARD = 500;

everyMorning((player) => {
  player.profile.strankrecorddb = create(RankRecordDbSchema, { ifreelikenums: LIKES, ilastrefreshtime: player.now });
});

commands({
  CMD_GET_SCORE_RANK(player, { istart, istop, itype }) {
    const all = ranking(player, itype);
    const from = Math.max(0, istart - 1);
    const to = Math.min(istop, from + Math.max(50, commonNumber(COMMCONF_RANK_SHOW_NUMS)));
    const mine = all.findIndex(({ suid }) => suid === player.uin);
    const sval = ofCareers.includes(itype) ? String(player.profile.stcareerdb?.icareerlv ?? 0) : undefined;
    return { itype, vplayers: all.slice(from, to), imyrank: mine + 1, imyscore: all[mine]?.iscore ?? 0, sval };
  },

  CMD_RANK_LIKE(player, { ilikeranktype }) {
    const record = player.profile.strankrecorddb!;
    if (record.ifreelikenums < 1 || record.mlikeinfo[ilikeranktype]) fail('ALREADY_TAKEN');
    record.ifreelikenums--;
    record.mlikeinfo[ilikeranktype] = 1;
    player.award(ITEMID_MONEY, LIKE_AWARD);
    return { strankrecorddb: record };
  },
});
