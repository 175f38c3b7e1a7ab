import {
  COMMCONF_FRIEND_NUMS_LIMIT,
  COMMCONF_FRIEND_OPEN_LV,
  COMMCONF_FRIEND_RECOMMEND_CD_TIME,
  create,
  FRIEND_MSG_TYPE_RECV,
  FRIEND_MSG_TYPE_SEND,
  FRIEND_POINT_RECV,
  FRIEND_POINT_SEND,
  HOT_DATA_FRIENDSHIP_POINT,
  HOT_DATA_RECV_FRIENDSHIP_POINT,
  HOT_DATA_SEND_FRIENDSHIP_POINT,
  ITEMID_FRIENDSHIP_LOTTERY,
  LINEUP_GENERAL_TEAM_FRIEND_PK,
  LINEUP_GENERAL_TEAM_PVE,
  NotifyType_RedDot,
  RED_DOT_ALREADY_LOOK,
  RED_DOT_NO_LOOK,
  RED_DOT_TYPE_FLY,
  RED_DOT_TYPE_GEN,
  RED_DOT_TYPE_PRIVATE_CHAT,
  SORT_LIST_FRIEND_RECOMMEND,
  type THotDataInfo,
  type TPrivateMsg,
  TPrivateMsgSchema,
  TUserPrivateMsgInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { friendsOf, isFriend } from '../player/friends';
import type { Player } from '../player/player';
import { dayOf, isToday } from '../store/clock';
import { pick, randomFrom, seedOf } from '../store/random';
import { alarm } from '../store/schedule';
import { sortedList } from '../store/sortedlists';
import { duel } from '../world/duels';
import { cardByKey, cardOfNeighbour, keyOf, neighboursOf } from '../world/people';
import { lineOf, withRoom } from '../world/words';
import { readLetter } from './intelligence';
import { sawLanding } from './kites';

/** Points that a friend gives each day, good for friendly posters. */
const POINTS = 5;
const TAKEN = 999;
const LONGEST = 100;
const KEPT = 200;

/** All friends share the room: whoever has taken more than this part of it makes place for the others. */
const SHARE = 1 / 10;
const withLine = (lines: readonly TPrivateMsg[], line: TPrivateMsg) => withRoom([...lines, line], KEPT, keyOf, SHARE);

/** Most requests that wait at a time, and how often somebody sends one. */
const REQUESTS = 5;
const ASKS = 0.4;
/** How often a friend thinks of the player in the morning. */
const GIVES = 0.7;

function cardOfFriend(player: Player, key: string): THotDataInfo | undefined {
  const card = cardByKey(player.gateway, key);
  const friend = friendsOf(player).friends[key];
  if (!card || !friend) return card;
  card.mhotdata[HOT_DATA_FRIENDSHIP_POINT] = String(friend.points);
  card.mhotdata[HOT_DATA_SEND_FRIENDSHIP_POINT] = friend.sent ? '0' : '1';
  card.mhotdata[HOT_DATA_RECV_FRIENDSHIP_POINT] = String(friend.taken ? TAKEN : friend.given ? POINTS : 0);
  return card;
}

function lists(player: Player) {
  const { friends, requests, blocked } = friendsOf(player);
  const cards = (keys: readonly string[]) => keys.map((key) => cardOfFriend(player, key)).filter((card) => card !== undefined);
  return {
    vfriendhotdatalist: cards(Object.keys(friends)),
    vrequesthotdatalist: cards(requests),
    vblackhotdatalist: cards(blocked),
  };
}

const most = (): number => commonNumber(COMMCONF_FRIEND_NUMS_LIMIT);
const todayOf = (player: Player) => (friendsOf(player).today ??= { sent: [], taken: [] });

function befriend(player: Player, key: string, full: 'FRIENDS_FULL' | 'THEIRS_FULL' = 'FRIENDS_FULL'): void {
  const { friends } = friendsOf(player);
  if (!cardByKey(player.gateway, key)) fail('RET_INVALIDPARAM');
  if (!friends[key] && Object.keys(friends).length >= most()) fail(full);
  const { sent, taken } = todayOf(player);
  const given = !player.gateway.playerByKey(key) && taken.length < most();
  friends[key] ??= { points: 0, sent: sent.includes(key), given, taken: taken.includes(key) };
}

/** Another player decides himself whether he would like to be a friend. */
function askToBeFriend(player: Player, other: Player): void {
  const theirs = friendsOf(other);
  if (!theirs.blocked.includes(player.key) && !theirs.requests.includes(player.key)) theirs.requests.push(player.key);
}

/** Gives or takes the day's points; false when that is done. */
function exchange(player: Player, key: string, operation: number): boolean {
  const friend = friendsOf(player).friends[key] ?? fail('NOT_FRIENDS', { ifspointstatus: pointStatus(player) });
  const today = todayOf(player);
  const done = operation === FRIEND_POINT_SEND ? friend.sent : friend.taken || !friend.given;
  const exchanged = operation === FRIEND_POINT_SEND ? today.sent : today.taken;
  // A day has room for all friends, and not for everybody who was one for a moment.
  if (done || exchanged.length >= most()) return false;
  exchanged.push(key);
  if (operation === FRIEND_POINT_SEND) {
    Object.assign(friend, { sent: true, sentAt: player.now, points: friend.points + 1 });
    const other = player.gateway.playerByKey(key);
    const mine = other && friendsOf(other).friends[player.key];
    if (mine) mine.given = true;
    did(player, Deed.friendPoint);
  } else {
    friend.taken = true;
    player.award(ITEMID_FRIENDSHIP_LOTTERY, POINTS);
  }
  return true;
}

/** Lights the red point while a friend's points wait. */
const pointStatus = (player: Player): number =>
  Object.values(friendsOf(player).friends).some(({ given, taken }) => given && !taken) ? RED_DOT_NO_LOOK : RED_DOT_ALREADY_LOOK;

/** Friends send their points, and now and then a neighbour would like to be one. */
everyMorning((player) => {
  const known = friendsOf(player);
  known.today = { sent: [], taken: [] };
  const random = randomFrom(seedOf(player.key, 'friends', dayOf(player.now)));
  for (const [key, friend] of Object.entries(known.friends)) {
    const other = player.gateway.playerByKey(key);
    const sentAt = other && (friendsOf(other).friends[player.key]?.sentAt ?? 0);
    const given = sentAt === undefined ? random() < GIVES : isToday(sentAt, player.now);
    Object.assign(friend, { sent: false, given, taken: false });
  }
  if (player.profile.shlvl < commonNumber(COMMCONF_FRIEND_OPEN_LV) || known.requests.length >= REQUESTS || random() > ASKS)
    return;
  const admirers = strangersTo(player);
  if (admirers.length) known.requests.push(pick(admirers.slice(0, 10), random));
});

/** Keys of the neighbours who are no friends, haven't asked to be and aren't blocked, those of about the player's level first. */
function strangersTo(player: Player): string[] {
  const { friends, requests, blocked } = friendsOf(player);
  return neighboursOf(player)
    .toSorted((a, b) => Math.abs(a.level - player.level) - Math.abs(b.level - player.level))
    .map(({ zone, uin }) => `${zone}_${uin}`)
    .filter((key) => !friends[key] && !requests.includes(key) && !blocked.includes(key));
}

/**
 * Recommends neighbours of about the same level. The city asks from time to time; whoever asks sooner wants to see others.
 * Later the first come again, unless they are those who were shown last.
 */
sortedList(SORT_LIST_FRIEND_RECOMMEND, (player, place, size) => {
  const strangers = strangersTo(player);
  const known = friendsOf(player);
  const { at = 0, next = 0 } = known.recommended ?? {};
  const isSoon = player.now - at <= commonNumber(COMMCONF_FRIEND_RECOMMEND_CD_TIME);
  const from = place || isSoon || next === size ? next : 0;
  // After the last page comes the first again.
  const first = strangers.length ? from % (size * Math.ceil(strangers.length / size)) : 0;
  known.recommended = { at: player.now, next: first + size };
  const shown = strangers.slice(first, first + size);
  return shown.map((key) => cardByKey(player.gateway, key)).filter((card) => card !== undefined);
});

/** Puts a line from somebody before the player, who knows of it until he has read it. */
function hear(player: Player, scontext: string, izoneid: number, suin: string): void {
  const talk = player.record(TUserPrivateMsgInfoSchema);
  const heard = { scontext, itimestamp: player.now, nstate: RED_DOT_NO_LOOK, itype: FRIEND_MSG_TYPE_RECV, izoneid, suin };
  talk.vmsg = withLine(talk.vmsg, create(TPrivateMsgSchema, heard));
}

/** What neighbours say to a question, and to anything else. */
const answers = {
  asked: [
    '容我问问隔壁，隔壁比较懂。',
    '这个嘛，等我把面吃完再想。',
    '是。不是。要看哪天问。',
    '我也想知道，知道了告诉我一声。',
    '问得好，我假装没看见。',
    '去招贤馆门口站一会儿，总有人会说。',
    '别急，灯亮了就有答案。',
  ],
  told: [
    '哈哈，这话我要记在墙上。',
    '刚打完一场，手还抖，晚点细说。',
    '收到，瓜子给你留了一半。',
    '你这么一说，我家猫都抬头了。',
    '行，桥头见，谁晚到谁请馄饨。',
    '我在擦刀，听着呢。',
    '说得对，我明天再反对。',
    '路上小心，灯别落下。',
  ],
};
/** Seconds that a neighbour takes to write back: at least so many, and up to as many more. */
const WRITES = 15;

/** One answer to however many lines came meanwhile. The value: who waits for it, and from whom. */
const writeBack = alarm('writeback', (gateway, value: string) => {
  const [key = '', from = ''] = value.split('>');
  const [zone, uin = ''] = key.split('_');
  const [izoneid, suin = ''] = from.split('_');
  const player = gateway.player(Number(zone), uin);
  if (!player || friendsOf(player).blocked.includes(from)) return;
  const last = player.record(TUserPrivateMsgInfoSchema).mvmsg.findLast((line) => keyOf(line) === from);
  const kind = /[?？吗呢]/.test(last?.scontext ?? '') ? answers.asked : answers.told;
  hear(player, pick(kind, randomFrom(seedOf(value, player.now))), Number(izoneid), suin);
});

/** Puts a line of the player's before somebody; false when that is a neighbour, who hears it all the same. */
export function whisper(player: Player, key: string, scontext: string): boolean {
  const [zone = '', suin = ''] = key.split('_');
  const mine = { scontext, itimestamp: player.now, nstate: RED_DOT_ALREADY_LOOK, itype: FRIEND_MSG_TYPE_SEND };
  const talk = player.record(TUserPrivateMsgInfoSchema);
  talk.mvmsg = withLine(talk.mvmsg, create(TPrivateMsgSchema, { ...mine, izoneid: Number(zone), suin }));
  const other = player.gateway.playerByKey(key);
  if (other && !friendsOf(other).blocked.includes(player.key)) hear(other, scontext, player.zone, player.uin);
  return other !== undefined;
}

/** Everything that the player has written and been written, as the client wants it with every reply. */
const talkOf = (player: Player) => ({ vcontlist: player.record(TUserPrivateMsgInfoSchema) });

commands({
  CMD_FRIEND_GET_LIST: (player) => ({ stfriendshotdata: lists(player), ifspointstatus: pointStatus(player) }),

  /** Two flags select one of four: ask, accept, refuse, part. Neighbours say yes at once. */
  CMD_FRIEND_PROC_REQUEST(player, { brequest, mrequest }) {
    const known = friendsOf(player);
    for (const [key, value] of Object.entries(mrequest)) {
      if (key === player.key) fail('RET_INVALIDPARAM');
      const other = player.gateway.playerByKey(key);
      const isWelcome = !other || known.requests.includes(key) || player.key in friendsOf(other).friends;
      if (value && !isWelcome) askToBeFriend(player, other);
      else if (value) {
        befriend(player, key);
        if (other) befriend(other, player.key, 'THEIRS_FULL');
      } else if (!brequest) {
        delete known.friends[key];
        if (other) delete friendsOf(other).friends[player.key];
      }
      known.requests = known.requests.filter((each) => each !== key);
    }
    return {};
  },

  CMD_FRIEND_PROC_BLACK(player, { mblack }) {
    const known = friendsOf(player);
    for (const [key, block] of Object.entries(mblack)) {
      known.blocked = known.blocked.filter((other) => other !== key);
      if (block && cardByKey(player.gateway, key)) known.blocked.push(key);
    }
    return {};
  },

  CMD_SEARCH_FRIEND(player, { ssearchuin }) {
    const { gateway, zone, now } = player;
    const wanted = ssearchuin.trim();
    const neighbour = neighboursOf(player).find(({ nick }) => nick === wanted);
    const named = neighbour ? cardOfNeighbour(neighbour, now) : cardByKey(gateway, gateway.keyByNick(zone, wanted) ?? '');
    const found = [cardByKey(gateway, `${zone}_${wanted}`), named];
    return { vhotdata: found.filter((card) => card !== undefined).filter((card) => keyOf(card) !== player.key) };
  },

  CMD_SEND_AND_RECV_FRIENDSHIP_POINT(player) {
    for (const key of Object.keys(friendsOf(player).friends)) {
      exchange(player, key, FRIEND_POINT_SEND);
      exchange(player, key, FRIEND_POINT_RECV);
    }
    return { vfriendhotdatalist: lists(player).vfriendhotdatalist, ifspointstatus: pointStatus(player) };
  },

  CMD_SEND_OR_RECV_FRIENDSHIP_POINT(player, { ifspointop, ifriendzoneid, sfrienduin }) {
    const key = `${ifriendzoneid}_${sfrienduin}`;
    if (!exchange(player, key, ifspointop)) fail('ALREADY_TAKEN');
    return { stfriendhotdata: cardOfFriend(player, key), ifspointstatus: pointStatus(player) };
  },

  CMD_PRIVATE_CHAT_SEND(player, { smsgcontext, itargetzoneid, stargetuin }) {
    const text = lineOf(smsgcontext, LONGEST);
    const key = `${itargetzoneid}_${stargetuin}`;
    if (!isFriend(player, key)) fail('NOT_FRIENDS', talkOf(player));
    if (!whisper(player, key, text))
      writeBack.set(player.gateway, player.now + Math.ceil(WRITES * (1 + player.random())), `${player.key}>${key}`);
    return talkOf(player);
  },

  CMD_PRIVATE_CHAT_RECV: talkOf,

  CMD_LOOK_RED_DOT(player, { itype, vval }) {
    const [first = ''] = vval;
    if (itype === RED_DOT_TYPE_GEN) {
      readLetter(player, first);
      return {};
    }
    if (itype === RED_DOT_TYPE_FLY) sawLanding(player);
    if (itype !== RED_DOT_TYPE_PRIVATE_CHAT) return {};
    for (const line of player.record(TUserPrivateMsgInfoSchema).vmsg) {
      if (keyOf(line) === first) line.nstate = RED_DOT_ALREADY_LOOK;
    }
    player.changes.note(NotifyType_RedDot, itype, `${itype}:${first}:${RED_DOT_ALREADY_LOOK}`);
    return {};
  },

  /** A friendly fight costs nothing and gains nothing. */
  CMD_FRIEND_PK(player, { ipkzoneid, spkuin }) {
    const foe = { zone: ipkzoneid, uin: spkuin, lineUps: [LINEUP_GENERAL_TEAM_PVE] };
    return { stpkreport: duel(player, [LINEUP_GENERAL_TEAM_FRIEND_PK, LINEUP_GENERAL_TEAM_PVE], foe) };
  },
});
