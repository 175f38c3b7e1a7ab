import * as proto from '../../proto';

const cmd = proto.ParamWrapper_SORP;

export const NEWS = 0;
export const WORLD = 1;
export const ZONE = 2;
export const LEAGUE = 3;

/** The channels of the chat by their tabs: how they are asked, where a share goes, and from which level one may speak. */
export const channels = {
  [WORLD]: {
    tip: 'world',
    recv: cmd.CMD_RECV_CROSS_CHAT_MSG,
    send: cmd.CMD_SEND_CROSS_CHAT_MSG,
    share: proto.SHARE_CHANNEL_CROSS,
    level: proto.COMMCONF_OPEN_WORLD_SPEAKER_LVL,
  },
  [ZONE]: {
    tip: 'localzone',
    recv: cmd.CMD_RECV_CHAT_MSG,
    send: cmd.CMD_SEND_CHAT_MSG,
    share: proto.SHARE_CHANNEL_WORLD,
    level: proto.COMMCONF_OPEN_SPEAKER_LVL,
  },
  [LEAGUE]: {
    tip: 'league',
    recv: cmd.CMD_RECV_LEAGUE_CHAT_MSG,
    send: cmd.CMD_SEND_LEAGUE_CHAT_MSG,
    share: proto.SHARE_CHANNEL_LEAGUE,
    level: '',
  },
} as const;

export type Channel = keyof typeof channels;
export const isChannel = (tab: number): tab is Channel => tab in channels;
