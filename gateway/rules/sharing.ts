/*
 * Turns something a player owns into a chat line with a link, and answers whoever follows that
 * link. The link holds no copy, only the owner, the kind and two numbers, so looking at it runs
 * the owner's lookup again. For ordinary things the table of kinds supplies both halves: the name
 * when sharing and the contents when looking. Kites go their own way, since anybody may share
 * them, and friends can be told one by one and invited.
 */
import {
  FLYING_KITE_LUXURY,
  FLYING_KITE_NORMAL,
  type MessageInitShape,
  SHARE_CHANNEL_CROSS,
  SHARE_CHANNEL_FRIEND,
  SHARE_CHANNEL_LEAGUE,
  SHARE_CHANNEL_WORLD,
  SHARE_TYPE_BEAUTY,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_FLY,
  SHARE_TYPE_GENEAL,
  SHARE_TYPE_HONOR,
  TASK_STATUS_OVER,
  TASK_TYPE_HONOR,
  type TShareInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { isFriend } from '../player/friends';
import type { Player } from '../player/player';
import { taskRow, tasksOf } from '../player/tasks';
import { byKey, num } from '../store/tables';
import { type Kite, kiteOf } from '../world/kites';
import { linkTo } from '../world/words';
import { type Channel, say } from './chat';
import { whisper } from './friends';
import { invite } from './kites';
import { dressed } from './lineups';

/** Things that players show each other in the chat: a line with a link, and what is seen behind it. */

const channels: Readonly<Record<number, Channel>> = {
  [SHARE_CHANNEL_WORLD]: 'zone',
  [SHARE_CHANNEL_CROSS]: 'world',
  [SHARE_CHANNEL_LEAGUE]: 'league',
};

interface Kind {
  readonly words: string;
  /** What the thing is called, or a refusal when the player hasn't got it. */
  name(player: Player, main: number, sub: number): string | undefined;
  /**
   * Called with the owner, not with the one who looks. It has to refuse what is gone, as the link
   * may be older than the loss.
   */
  show(player: Player, main: number, sub: number): MessageInitShape<typeof TShareInfoSchema>;
}

/**
 * Both numbers come from outside, so the piece must be among the player's own and also belong to
 * the position named; a right number with a wrong position is refused.
 */
function pieceOf(player: Player, position: number, number: number) {
  const piece = player.equipment().find(({ iuniqid }) => iuniqid === number) ?? fail('RET_INVALIDPARAM');
  return num(byKey('t_equip').get(piece.iequipmentid)?.pos) === position ? piece : fail('RET_INVALIDPARAM');
}

/** An achievement whose award has been taken. */
function honourOf(player: Player, id: number) {
  // An achievement that is merely under way is refused like an unknown one; only the status "over"
  // counts.
  const task = tasksOf(player, TASK_TYPE_HONOR)?.mtasklist[id];
  return task?.istatus === TASK_STATUS_OVER ? task : fail('RET_INVALIDPARAM');
}
const nameOf = (item: number) => byKey('t_item').get(item)?.sitemname;

const kinds: Readonly<Record<number, Kind>> = {
  [SHARE_TYPE_GENEAL]: {
    words: '见过我营里这位吗？',
    name: (player, main) => nameOf(player.general(main).iid),
    show: (player, main) => ({ stgeneraldbinfo: dressed(player, player.general(main)) }),
  },
  [SHARE_TYPE_BEAUTY]: {
    words: '今晚同她看灯：',
    name: (player, main) => nameOf(player.beauty(main).iid),
    show: (player, main) => ({ stbeautydb: player.beauty(main) }),
  },
  [SHARE_TYPE_EQUIP]: {
    words: '刚擦亮的，来看看：',
    name: (player, main, sub) => nameOf(pieceOf(player, main, sub).iequipmentid),
    show: (player, main, sub) => ({ stequipmentdb: pieceOf(player, main, sub) }),
  },
  [SHARE_TYPE_HONOR]: {
    words: '这件事算我办成了：',
    name: (player, main) => taskRow(TASK_TYPE_HONOR, honourOf(player, main))?.sname,
    show: (player, main) => ({ sttaskdetail: honourOf(player, main) }),
  },
};

/** A line with a link to whatever `subject` says: whose it is, of which kind, and which one. */
const lineWith = (words: string, name: string, ...subject: readonly (string | number)[]): string =>
  words + linkTo(name, subject.join('_'));

const kites: Readonly<Record<number, string>> = { [FLYING_KITE_NORMAL]: '青竹鸢', [FLYING_KITE_LUXURY]: '画舫鸢' };
const kiteInTheAir = (player: Player, key: string): Kite => {
  // The landing time itself no longer counts as flying: a kite with iovertime equal to now is
  // refused.
  const kite = kiteOf(player.gateway, key);
  return kite && kite.info.iovertime > player.now ? kite : fail('KITE_LANDED');
};

/** Anybody's kite, told to everybody or to some friends, who are asked to come along. */
function shareKite(player: Player, owner: string, channel: number, friends: readonly string[]): void {
  const kite = kiteInTheAir(player, owner);
  const { snick, itype } = kite.info;
  const line = lineWith('风正好，还有空座：', `${snick}的${kites[itype]}`, owner, SHARE_TYPE_FLY, 0, 0);
  // Everything but the friends' channel ends here with one public line. A channel without an entry
  // in the table is refused before anything is said.
  if (channel !== SHARE_CHANNEL_FRIEND) return void say(player, channels[channel] ?? fail('RET_INVALIDPARAM'), line);
  // All friends are checked before the first whisper, so one stranger in the list means that
  // nobody hears anything.
  if (!friends.every((key) => isFriend(player, key))) fail('RET_INVALIDPARAM');
  for (const key of friends) whisper(player, key, line);
  invite(player, kite, friends);
}

commands({
  CMD_SHARE(player, { isharechannel, isharezoneid, sshareuin, vfriendrealuin, isharetype, isharemainid, isharesubid }) {
    if (isharetype === SHARE_TYPE_FLY) {
      shareKite(player, `${isharezoneid}_${sshareuin}`, isharechannel, vfriendrealuin);
      return {};
    }
    // Kind, channel and name are settled before the line is said. A player who lacks the thing is
    // refused by the name lookup, and the chat stays silent.
    const kind = kinds[isharetype] ?? fail('NOT_BUILT');
    const channel = channels[isharechannel] ?? fail('NOT_BUILT');
    const name = kind.name(player, isharemainid, isharesubid) ?? '';
    say(player, channel, lineWith(kind.words, name, player.key, isharetype, isharemainid, isharesubid));
    return {};
  },

  /** A thing is seen as it is now; what its owner no longer has can't be looked at. */
  CMD_LOOK_SHARE_INFO(player, { sshareinfo }) {
    // The reverse of what lineWith joins; the owner's key fills the first two parts. So
    // 2_abc_5_31_0 is read as zone 2, uin abc, kind 5, main 31 and sub 0.
    const [zone, uin, isharetype, main, sub] = sshareinfo.split('_');
    if (Number(isharetype) === SHARE_TYPE_FLY) {
      const { info } = kiteInTheAir(player, `${zone}_${uin}`);
      return { isharetype: SHARE_TYPE_FLY, stshareinfo: { stflyingkiteinfo: info } };
    }
    const owner = player.gateway.player(Number(zone), uin ?? '') ?? fail('RET_INVALIDPARAM');
    const kind = kinds[Number(isharetype)] ?? fail('RET_INVALIDPARAM');
    return { isharetype: Number(isharetype), stshareinfo: kind.show(owner, Number(main), Number(sub)) };
  },
});
