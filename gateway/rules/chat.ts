import { SceneSkip } from '../../src/data/sceneskip';
import {
  CHAT_DESIGNATION,
  CHAT_HEAD,
  CHAT_HEAD_FRAME,
  CHAT_KINGS_JUE,
  CHAT_LEAGUE_POS,
  CHAT_LVL,
  CHAT_NICK,
  CHAT_SYSTEM,
  CHAT_VIP,
  CHAT_WORLD,
  CHAT_ZONEID,
  COMMCONF_OPEN_SPEAKER_LVL,
  COMMCONF_OPEN_SPEAKER_OPEN_MAP,
  COMMCONF_OPEN_WORLD_SPEAKER_LVL,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_VIP_LEVEL,
  HOT_DATA_VIP_SHOW,
  LEAGUE_NORMAL_PLAYER,
  type MsgCont,
  MsgContSchema,
  VIP_SHOW_YES,
  WORLD_MSG_LUCKY_TURNTABLE_LOTTERY,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { zoneIds } from '../conf/zones';
import { conditionOf } from '../contests/worldboss';
import { isBlocked } from '../player/friends';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { HOUR, MINUTE } from '../store/clock';
import { pick, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { helpers } from '../world/bosses';
import { type League, memberOf, ownLeague } from '../world/leagues';
import { calledOut, recentNews, textOf } from '../world/news';
import { cardOf, cardOfNeighbour, neighbours } from '../world/people';
import { recentWins } from '../world/wheels';
import { lineOf, linkTo, withRoom } from '../world/words';
import { titleOf, titleOfNeighbour } from './kingspeak';

/** What neighbours say to nobody in particular. */
const smallTalk = [
  '今晚谁在招贤馆？我带了瓜子。',
  '征途第二章那位女寨主，有人打过了吗？',
  '补影铺今天关门，说是去听戏了。',
  '新来的别怕，第一块饼不要钱。',
  '纸鸢坪风正好，还差两个人。',
  '谁家的灯忘了吹？开玩笑的，别吹。',
  '暗夜战场输给一个听力好的，不冤。',
  '集市老板今天又换了张脸。',
  '换装备之前先看品级，别问我怎么知道的。',
  '有没有人教我怎么猜赢她？',
  '联盟收人，每天来坐坐就行。',
  '我的影子又短了一截，是不是该睡了？',
  '锁影塔第九层的灯会眨眼，不骗你们。',
  '昨晚的戏我只看懂了锣。',
  '谁捡到一只左手套？右手的也行。',
  '商城的贝壳是真的贝壳吗？我咬过了。',
  '云梯榜上那位，能不能下来喝口水？',
  '我家猫学会了开门，没学会关。',
  '求一个不踩人脚的舞伴，婚礼上要用。',
  '刚打完一场，赢了，腿还在抖。',
  '桥头的馄饨又涨了一文，汤多了两口。',
  '有人放许愿灯，上面写着我的名字，字写错了。',
  '论灯台吵到第三天，没人记得题目。',
  '今天签到了吗？我替你们问的。',
];
const TALK_EVERY = 420;
/** Walks through the small talk without coming back to a line too soon; no divisor of their number. */
const STRIDE = 7;
/** How far into the list of topics the world's channel begins, and the first league's, so that they don't say the same. */
const [WORLD_TOPICS, LEAGUE_TOPICS] = [16, 8];
const LINES = 30;
/** At most so many of them are announcements. */
const CALLS = 8;
/** One writer may send so many lines in so many seconds. */
const [BREATH, SECONDS] = [5, 15];
const LONGEST = 100;

export type Channel = 'zone' | 'world' | 'league';
/** `said`: how many lines players have ever written there. */
const talks = records<{ lines: MsgCont[]; said?: number }>('chat');

/** Where a channel's talk is kept; a league talks among itself. */
function placeOf({ zone, profile }: Player, channel: Channel): string | number {
  if (channel !== 'league') return channel === 'zone' ? zone : 'world';
  const league = profile.stleagueselfdatadb?.stleaguedata;
  return league?.ileagueid ? `league_${league.izoneid}_${league.ileagueid}` : fail('RET_USER_NOT_IN_LEAGUE');
}
function talkOf(player: Player, channel: Channel) {
  const id = placeOf(player, channel);
  return talks.get(player.gateway, id) ?? talks.put(player.gateway, id, { lines: [] });
}

/** The flag beside the name of whoever holds a title of the king's peak. */
const peakTitle = (title: number): Record<number, string> => (title ? { [CHAT_KINGS_JUE]: String(title) } : {});

/** Among themselves members see who leads them. */
function officeOf(league: League, key: string): Record<number, string> {
  const post = memberOf(league, key)?.itype ?? LEAGUE_NORMAL_PLAYER;
  return post === LEAGUE_NORMAL_PLAYER ? {} : { [CHAT_LEAGUE_POS]: String(post) };
}

/** A neighbour's line for a moment; always the same one. `topic` keeps two channels from saying the same. */
function neighbourLine(zone: number, moment: number, topic: number, people = neighbours(zone)): MsgCont {
  const random = randomFrom(seedOf('talk', zone, moment, topic));
  const person = pick(people, random);
  const { mhotdata } = cardOfNeighbour(person, moment);
  const vip = mhotdata[HOT_DATA_VIP_LEVEL];
  return create(MsgContSchema, {
    uin: BigInt(person.uin),
    time: moment,
    cont: smallTalk[((moment / TALK_EVERY) * STRIDE + topic) % smallTalk.length],
    mextend: {
      [CHAT_ZONEID]: String(zone),
      [CHAT_NICK]: person.nick,
      [CHAT_LVL]: String(person.level),
      [CHAT_HEAD]: mhotdata[HOT_DATA_ALL_HEAD_PIC],
      [CHAT_HEAD_FRAME]: mhotdata[HOT_DATA_HEAD_FRAME],
      ...(Number(vip) > 0 && { [CHAT_VIP]: vip }),
      [CHAT_DESIGNATION]: '0',
      ...peakTitle(titleOfNeighbour(person)),
    },
  });
}

/** Members of a league have less to say. */
const paceOf = (channel: Channel): number => (channel === 'league' ? 5 * TALK_EVERY : TALK_EVERY);

/** What neighbours have said there of late; in a league nothing before they came. */
function neighboursSay(player: Player, channel: Channel): MsgCont[] {
  const every = paceOf(channel);
  const last = Math.floor(player.now / every);
  const moments = Array.from({ length: 12 }, (_, i) => (last - i) * every);
  if (channel === 'zone') return moments.map((moment) => neighbourLine(player.zone, moment, player.zone));
  if (channel === 'world')
    return moments.map((moment) => neighbourLine(zoneIds[(moment / every) % zoneIds.length], moment, WORLD_TOPICS));
  const league = ownLeague(player);
  const members = helpers(player.gateway, league);
  return (members.length ? moments : []).flatMap((moment) => {
    const line = neighbourLine(league.zone, moment, LEAGUE_TOPICS + league.data.ileagueid, members);
    const key = `${league.zone}_${line.uin}`;
    Object.assign(line.mextend, officeOf(league, key));
    return (memberOf(league, key)?.ientertime ?? 0) <= moment ? line : [];
  });
}

/** For how long the channels keep announcements. */
const CALLED = 4 * HOUR;
const SHADOW_CAME = 102;
const goThere = linkTo('去看看', SceneSkip.indexOf('WorldBossScene'), '#9BD8FF');
const callOut = (key: number, { time, text }: { time: number; text: string }): MsgCont =>
  create(MsgContSchema, { uin: 0n, time, cont: text, mextend: { [key]: '1' } });

/** What the town and the world call out between the talk of a channel; a league is left in peace. */
function calls(player: Player, channel: Channel): MsgCont[] {
  if (channel === 'league') return [];
  const { born, left } = conditionOf(player.gateway);
  const shadow =
    left > 0 && player.now - born < CALLED ? [callOut(CHAT_WORLD, { time: born, text: textOf(SHADOW_CAME) + goThere })] : [];
  const town = channel === 'zone' ? calledOut(player, CALLED / MINUTE) : [];
  return [...shadow, ...town.map((call) => callOut(CHAT_SYSTEM, call))];
}

const writerOf = ({ uin, mextend }: MsgCont): string => `${mextend[CHAT_ZONEID]}_${uin}`;
const inOrder = (lines: readonly MsgCont[]): MsgCont[] => lines.toSorted((a, b) => a.time - b.time);

/** The newest lines of a channel, the last one first, and how many there have ever been. */
function answer(player: Player, channel: Channel) {
  const { lines, said = lines.length } = talkOf(player, channel);
  const called = inOrder(calls(player, channel)).slice(-CALLS);
  const heard = [...lines.toReversed(), ...neighboursSay(player, channel)].filter((line) => !isBlocked(player, writerOf(line)));
  const talk = withRoom(inOrder(heard), LINES - called.length, writerOf);
  return { iallcount: Math.floor(player.now / paceOf(channel)) + said, vcontlist: inOrder([...called, ...talk]).reverse() };
}

const levels: Readonly<Record<Channel, string>> = {
  zone: COMMCONF_OPEN_SPEAKER_LVL,
  world: COMMCONF_OPEN_WORLD_SPEAKER_LVL,
  league: '',
};

/** Puts a line of the player's into a channel, if he may speak there; links in it are the server's own. */
export function say(player: Player, channel: Channel, cont: string) {
  const level = levels[channel];
  if (level && (player.level < commonNumber(level) || !hasPassed(player, COMMCONF_OPEN_SPEAKER_OPEN_MAP))) fail('LEVEL_TOO_LOW');
  const talk = talkOf(player, channel);
  const lately = talk.lines.filter((line) => writerOf(line) === player.key && player.now - line.time < SECONDS);
  if (lately.length >= BREATH) fail('TOO_OFTEN');
  const { profile, login } = player;
  const vip = profile.stvipdb?.iviplvl ?? 0;
  const showsVip = vip > 0 && cardOf(player).mhotdata[HOT_DATA_VIP_SHOW] === String(VIP_SHOW_YES);
  const line = create(MsgContSchema, {
    uin: BigInt(player.uin),
    time: player.now,
    cont,
    mextend: {
      [CHAT_ZONEID]: String(player.zone),
      [CHAT_NICK]: profile.snick,
      [CHAT_LVL]: String(profile.shlvl),
      [CHAT_HEAD]: String(profile.iheadpic),
      [CHAT_HEAD_FRAME]: String(login.iheadframe),
      ...(showsVip && { [CHAT_VIP]: String(vip) }),
      [CHAT_DESIGNATION]: String(login.idesignationid),
      ...peakTitle(titleOf(player)),
      ...(channel === 'league' && officeOf(ownLeague(player), player.key)),
    },
  });
  talk.said = (talk.said ?? talk.lines.length) + 1;
  talk.lines = withRoom([line, ...talk.lines].toReversed(), LINES, writerOf).reverse();
  return answer(player, channel);
}

commands({
  CMD_SEND_CHAT_MSG: (player, { scontent }) => say(player, 'zone', lineOf(scontent, LONGEST)),
  CMD_RECV_CHAT_MSG: (player) => answer(player, 'zone'),
  CMD_SEND_CROSS_CHAT_MSG: (player, { scontent }) => say(player, 'world', lineOf(scontent, LONGEST)),
  CMD_RECV_CROSS_CHAT_MSG: (player) => answer(player, 'world'),
  CMD_SEND_LEAGUE_CHAT_MSG: (player, { scontent }) => say(player, 'league', lineOf(scontent, LONGEST)),
  CMD_RECV_LEAGUE_CHAT_MSG: (player) => answer(player, 'league'),
  /** What the zone talks about. */
  CMD_LOAD_WORLD_MSG: (player, { itype, igetnum }) => ({
    vworldmsg:
      itype === WORLD_MSG_LUCKY_TURNTABLE_LOTTERY ? recentWins(player, 'small', igetnum) : recentNews(player, itype, igetnum),
  }),
});
