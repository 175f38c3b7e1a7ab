import {
  type MessageInitShape,
  SHARE_CHANNEL_CROSS,
  SHARE_CHANNEL_LEAGUE,
  SHARE_CHANNEL_WORLD,
  SHARE_TYPE_BEAUTY,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_GENEAL,
  type TShareInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import type { Player } from '../player';
import { byKey, num } from '../tables';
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
  /** The thing's id in the table of items, or a refusal when the player hasn't got it. */
  item(player: Player, main: number, sub: number): number;
  show(player: Player, main: number, sub: number): MessageInitShape<typeof TShareInfoSchema>;
}

function pieceOf(player: Player, position: number, number: number) {
  const piece = player.equipment().find(({ iuniqid }) => iuniqid === number) ?? fail('RET_INVALIDPARAM');
  return num(byKey('t_equip').get(piece.iequipmentid)?.pos) === position ? piece : fail('RET_INVALIDPARAM');
}

const kinds: Readonly<Record<number, Kind>> = {
  [SHARE_TYPE_GENEAL]: {
    words: '见过我家这位吗？',
    item: (player, main) => player.general(main).iid,
    show: (player, main) => ({ stgeneraldbinfo: dressed(player, player.general(main)) }),
  },
  [SHARE_TYPE_BEAUTY]: {
    words: '今晚有她作陪：',
    item: (player, main) => player.beauty(main).iid,
    show: (player, main) => ({ stbeautydb: player.beauty(main) }),
  },
  [SHARE_TYPE_EQUIP]: {
    words: '刚擦亮的，来看看：',
    item: (player, main, sub) => pieceOf(player, main, sub).iequipmentid,
    show: (player, main, sub) => ({ stequipmentdb: pieceOf(player, main, sub) }),
  },
};

commands({
  /** Achievements and kites are shared once somebody can look at them. */
  CMD_SHARE(player, { isharechannel, isharetype, isharemainid, isharesubid }) {
    const kind = kinds[isharetype] ?? fail('NOT_BUILT');
    const channel = channels[isharechannel] ?? fail('NOT_BUILT');
    const name = byKey('t_item').get(kind.item(player, isharemainid, isharesubid))?.sitemname ?? '';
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
