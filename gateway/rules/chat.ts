import {
  CHAT_DESIGNATION,
  CHAT_HEAD,
  CHAT_HEAD_FRAME,
  CHAT_LVL,
  CHAT_NICK,
  CHAT_VIP,
  CHAT_ZONEID,
  COMMCONF_OPEN_SPEAKER_LVL,
  COMMCONF_OPEN_SPEAKER_OPEN_MAP,
  COMMCONF_OPEN_WORLD_SPEAKER_LVL,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_VIP_LEVEL,
  type MsgCont,
  MsgContSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { recentNews } from '../news';
import { cardOfNeighbour, neighbours } from '../people';
import type { Player } from '../player';
import { hasPassed } from '../progress';
import { pick, randomFrom, seedOf } from '../random';
import { records } from '../records';
import { lineOf } from '../words';

/** What neighbours say to nobody in particular. */
const smallTalk = [
  '今晚谁在招贤馆？我带了瓜子。',
  '征途第三章那位女将，有人打过了吗？',
  '补影铺今天关门，说是去听戏了。',
  '新来的别怕，第一块饼不要钱。',
  '纸鸢坪风正好，还差两个人。',
  '谁家的灯忘了吹？开玩笑的，别吹。',
  '暗夜战场输给一个听力好的，不冤。',
  '集市老板今天又换了张脸。',
  '换装备之前先看品阶，别问我怎么知道的。',
  '有没有人教我怎么喝赢她？',
  '联盟收人，每天来坐坐就行。',
  '我的影子又短了一截，是不是该睡了。',
];
const TALK_EVERY = 420;
const LINES = 30;
const LONGEST = 100;

type Channel = 'zone' | 'world';
const talks = records<{ lines: MsgCont[] }>('chat');
const talkOf = ({ gateway, zone }: Player, channel: Channel) => {
  const id = channel === 'zone' ? zone : 'world';
  return talks.get(gateway, id) ?? talks.put(gateway, id, { lines: [] });
};

/** A neighbour's line for a moment; always the same one. */
function neighbourLine(zone: number, moment: number): MsgCont {
  const random = randomFrom(seedOf('talk', zone, moment));
  const person = pick(neighbours(zone), random);
  const { mhotdata } = cardOfNeighbour(person, moment);
  return create(MsgContSchema, {
    uin: BigInt(person.uin),
    time: moment,
    cont: pick(smallTalk, random),
    mextend: {
      [CHAT_ZONEID]: String(zone),
      [CHAT_NICK]: person.nick,
      [CHAT_LVL]: String(person.level),
      [CHAT_HEAD]: mhotdata[HOT_DATA_ALL_HEAD_PIC]!,
      [CHAT_HEAD_FRAME]: mhotdata[HOT_DATA_HEAD_FRAME]!,
      [CHAT_VIP]: mhotdata[HOT_DATA_VIP_LEVEL]!,
      [CHAT_DESIGNATION]: '0',
    },
  });
}

/** The lines of a channel, the newest first. */
function linesOf(player: Player, channel: Channel): MsgCont[] {
  const last = Math.floor(player.now / TALK_EVERY);
  const zone = channel === 'zone' ? player.zone : 1;
  const talk = Array.from({ length: 12 }, (_, i) => neighbourLine(zone, (last - i) * TALK_EVERY));
  return [...talkOf(player, channel).lines, ...talk].sort((a, b) => b.time - a.time).slice(0, LINES);
}

const answer = (player: Player, channel: Channel) => {
  const lines = linesOf(player, channel);
  return { iallcount: lines.length, vcontlist: lines };
};

function say(player: Player, channel: Channel, text: string, level: number) {
  if (player.level < level || !hasPassed(player, COMMCONF_OPEN_SPEAKER_OPEN_MAP)) fail('LEVEL_TOO_LOW');
  const cont = lineOf(text, LONGEST);
  const { profile, login } = player;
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
      [CHAT_VIP]: String(profile.stvipdb?.iviplvl ?? 0),
      [CHAT_DESIGNATION]: String(login.idesignationid),
    },
  });
  const talk = talkOf(player, channel);
  talk.lines = [line, ...talk.lines].slice(0, LINES);
  return answer(player, channel);
}

commands({
  CMD_SEND_CHAT_MSG: (player, { scontent }) => say(player, 'zone', scontent, commonNumber(COMMCONF_OPEN_SPEAKER_LVL)),
  CMD_RECV_CHAT_MSG: (player) => answer(player, 'zone'),
  CMD_SEND_CROSS_CHAT_MSG: (player, { scontent }) =>
    say(player, 'world', scontent, commonNumber(COMMCONF_OPEN_WORLD_SPEAKER_LVL)),
  CMD_RECV_CROSS_CHAT_MSG: (player) => answer(player, 'world'),
  /** What the zone talks about. */
  CMD_LOAD_WORLD_MSG: (player, { itype, igetnum }) => ({ vworldmsg: recentNews(player, itype, igetnum) }),
});
