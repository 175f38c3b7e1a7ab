import {
  type MessageInitShape,
  SHARE_CHANNEL_CROSS,
  SHARE_CHANNEL_LEAGUE,
  SHARE_CHANNEL_WORLD,
  SHARE_TYPE_BEAUTY,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_GENEAL,
  SHARE_TYPE_HONOR,
  TASK_STATUS_OVER,
  TASK_TYPE_HONOR,
  type TShareInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import type { Player } from '../player';
import { byKey, num } from '../tables';
import { taskRow, tasksOf } from '../tasks';
import { type Channel, say } from './chat';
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
  show(player: Player, main: number, sub: number): MessageInitShape<typeof TShareInfoSchema>;
}

function pieceOf(player: Player, position: number, number: number) {
  const piece = player.equipment().find(({ iuniqid }) => iuniqid === number) ?? fail('RET_INVALIDPARAM');
  return num(byKey('t_equip').get(piece.iequipmentid)?.pos) === position ? piece : fail('RET_INVALIDPARAM');
}

/** An achievement whose award has been taken. */
function honourOf(player: Player, id: number) {
  const task = tasksOf(player, TASK_TYPE_HONOR)?.mtasklist[id];
  return task?.istatus === TASK_STATUS_OVER ? task : fail('RET_INVALIDPARAM');
}
const nameOf = (item: number) => byKey('t_item').get(item)?.sitemname;

const kinds: Readonly<Record<number, Kind>> = {
  [SHARE_TYPE_GENEAL]: {
    words: '见过我家这位吗？',
    name: (player, main) => nameOf(player.general(main).iid),
    show: (player, main) => ({ stgeneraldbinfo: dressed(player, player.general(main)) }),
  },
  [SHARE_TYPE_BEAUTY]: {
    words: '今晚有她作陪：',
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

commands({
  /** Kites are shared once there are some. */
  CMD_SHARE(player, { isharechannel, isharetype, isharemainid, isharesubid }) {
    const kind = kinds[isharetype] ?? fail('NOT_BUILT');
    const channel = channels[isharechannel] ?? fail('NOT_BUILT');
    const name = kind.name(player, isharemainid, isharesubid) ?? '';
    const link = [player.key, isharetype, isharemainid, isharesubid].join('_');
    say(player, channel, `${kind.words}<on click="hyperlinkjump" param="${link}"><color=#1F6FA8><u>[${name}]</u></color></on>`);
    return {};
  },

  /** A thing is seen as it is now; what its owner no longer has can't be looked at. */
  CMD_LOOK_SHARE_INFO({ gateway }, { sshareinfo }) {
    const [zone, uin, isharetype, main, sub] = sshareinfo.split('_');
    const owner = gateway.player(Number(zone), uin ?? '') ?? fail('RET_INVALIDPARAM');
    const kind = kinds[Number(isharetype)] ?? fail('RET_INVALIDPARAM');
    return { isharetype: Number(isharetype), stshareinfo: kind.show(owner, Number(main), Number(sub)) };
  },
});
