/*
 * Takes the server's replies about friends, chat and other players' cards and puts them where the
 * panels read them. Handlers mostly write fields of a reply into the user data under fixed keys,
 * replacing what stood there; line-ups and shared items go into the list of other teams instead.
 * Replies on friendship points are the exception, as they change single cards within the stored
 * friend list. Simple replies, whose fields are kept as they come, are declared as slots at the
 * end.
 */
import { OtherTeamDataType } from '../data/constants';
import { insertToOtherTeamInfolist, keepLeagueHotData, mirror } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import { handler, keepAwards, keeps, parseDataNotifyOnly } from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  create,
  SHARE_TYPE_EQUIP,
  SHARE_TYPE_GENEAL,
  TFriendsHotDataSchema,
  type THotDataInfo,
  TLineUpTeamInfoSchema,
  type TPrivateMsg,
} from '../proto';
import { zoneIDuin } from '../shell/gamerules';
import { isSame } from './friends/friends';

// Friends

/** Brings cards of the friend list up to date; it keeps its order. */
function updateFriends(cards: readonly THotDataInfo[]): void {
  const friends = getUserDb('friendHotDataList') ?? [];
  // Writes into the stored array itself, so no setUserDb follows. A card that matches no friend is
  // dropped: with friends A, B and cards B2, C the list becomes A, B2.
  for (const [i, friend] of friends.entries()) friends[i] = cards.find((card) => isSame(card, friend)) ?? friend;
}

export const parseResponseFriendGetList = handler(cmd.CMD_FRIEND_GET_LIST, (reply) => {
  parseDataNotifyOnly(reply);
  // Whoever knows nobody may get no lists at all.
  const { vfriendhotdatalist, vrequesthotdatalist, vblackhotdatalist } = reply.stfriendshotdata ?? create(TFriendsHotDataSchema);
  // Without hot data these are the empty lists of the fresh message, so old entries are cleared
  // rather than left standing.
  setUserDb('friendHotDataList', vfriendhotdatalist);
  setUserDb('requestHotDataList', vrequesthotdatalist);
  setUserDb('blackHotDataList', vblackhotdatalist);
  setUserDb('fsPointStatus', reply.ifspointstatus);
});

export const parseResponseSendOrRecvFriendshipPoint = handler(cmd.CMD_SEND_OR_RECV_FRIENDSHIP_POINT, (reply) => {
  parseDataNotifyOnly(reply);
  if (reply.stfriendhotdata) updateFriends([reply.stfriendhotdata]);
  setUserDb('fsPointStatus', reply.ifspointstatus);
  keepAwards(reply);
});

export const allFriendshipPoints = handler(cmd.CMD_SEND_AND_RECV_FRIENDSHIP_POINT, (reply) => {
  parseDataNotifyOnly(reply);
  updateFriends(reply.vfriendhotdatalist);
  setUserDb('fsPointStatus', reply.ifspointstatus);
  keepAwards(reply);
});

// Chat

/** The lines of the channel that the chat shows. */
export const chat = handler(
  [
    cmd.CMD_SEND_CHAT_MSG,
    cmd.CMD_RECV_CHAT_MSG,
    cmd.CMD_SEND_LEAGUE_CHAT_MSG,
    cmd.CMD_RECV_LEAGUE_CHAT_MSG,
    cmd.CMD_SEND_CROSS_CHAT_MSG,
    cmd.CMD_RECV_CROSS_CHAT_MSG,
  ],
  (reply) => {
    // All six commands share this key, so the latest reply decides which channel's lines are
    // stored.
    setUserDb('chatmsgConlist', reply.vcontlist);
    mirror.worldChatMsgContAllCount = reply.iallcount;
    parseDataNotifyOnly(reply);
  },
);

/** Private messages by the other player's key, oldest first. */
export const parseResponsePrivateChat = handler([cmd.CMD_PRIVATE_CHAT_SEND, cmd.CMD_PRIVATE_CHAT_RECV], ({ vcontlist }) => {
  // Built anew for each reply: a player without messages in it has no entry afterwards.
  const records: Record<string, TPrivateMsg[]> = {};
  for (const message of [...(vcontlist?.vmsg ?? []), ...(vcontlist?.mvmsg ?? [])]) {
    (records[zoneIDuin(message.izoneid, message.suin)!] ??= []).push(message);
  }
  // Needed because two lists were joined: times 5, 9 from one and 7 from the other become 5, 7, 9.
  for (const messages of Object.values(records)) messages.sort((a, b) => a.itimestamp - b.itimestamp);
  setUserDb('chatRecords', records);
});

/** A shared general or piece of equipment is stored like a line-up of one, with a mark that it isn't the real one. */
export const parseResponseLookShareInfo = handler(cmd.CMD_LOOK_SHARE_INFO, (reply) => {
  setUserDb('TLookShareInfoParamOut', reply);
  const { stgeneraldbinfo, stequipmentdb } = reply.stshareinfo ?? {};
  const isGeneral = reply.isharetype === SHARE_TYPE_GENEAL;
  // Stays without a value for another share type or an absent item, and then no team is inserted.
  const shared = isGeneral
    ? stgeneraldbinfo
    : reply.isharetype === SHARE_TYPE_EQUIP && stequipmentdb
      ? { mequipmentgrid: { 1: stequipmentdb } }
      : undefined;
  const kind = isGeneral ? OtherTeamDataType.Other_General : OtherTeamDataType.Other_Equip;
  if (shared) insertToOtherTeamInfolist(kind, create(TLineUpTeamInfoSchema, { mgeneralteam: { 1: shared } }));
});

// Cards of other players

export const lineUpTeam = handler(cmd.CMD_GET_LINEUP_TEAM, (reply) => {
  if (reply.stlineupteaminfo) insertToOtherTeamInfolist(OtherTeamDataType.Other_All, reply.stlineupteaminfo);
});

export const hotData = handler(cmd.CMD_GET_HOT_DATA, ({ vhotdata }) => {
  setUserDb('leaguehotData', vhotdata);
  keepLeagueHotData(vhotdata);
});

/**
 * A friend search fills the same key as hotData above, so the later reply wins. The mail panel
 * reads the gift awards from vectorTCommAwardList.
 */
export const slots = [
  keeps(cmd.CMD_SEARCH_FRIEND, { leaguehotData: 'vhotdata' }),
  keeps(cmd.CMD_FRIEND_PK, { pkReport: 'stpkreport' }),
  keeps(cmd.CMD_LOAD_WORLD_MSG, { msglist: 'vworldmsg' }),
  keeps(cmd.CMD_HANDLE_GIFT_MSG, { vectorTCommAwardList: 'vvawardlist' }),
];
