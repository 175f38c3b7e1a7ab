import { getServerTime, getUin, mirror } from '../data/datamanager';
import {
  type Command,
  ParamWrapper_SORP as cmd,
  create,
  EQUIPPOSTYPE_ONE_KEY_UP_LVL,
  type MessageInitShape,
  RET_OK,
  type RequestSchemaOf,
  SORT_LIST_FRIEND_RECOMMEND,
  type TCostInfo,
  type TLotteryParamIn,
  TLotteryParamInSchema,
  type TServerPack,
  type TUseGoods,
} from '../proto';
import { sendmessageEx } from './sendmessage';

// The requests that several features send. Their callbacks: `onOk` when the server did it (what it did stands in the
// player's data then), `onFail` when it refused (the player has been told), `onDone` after either. A request that is
// still on its way is not sent again, and calls nothing back.

type OnOk = () => void;
type OnFail = (reply: TServerPack) => void;
type OnReply = (reply: TServerPack) => void;

/** Sends a request and splits its reply; the waiting indicator shows unless `waiting` is false. */
export function sendRequest<C extends Command>(
  message: MessageInitShape<RequestSchemaOf<C>>,
  command: C,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void {
  const onReply = (reply: TServerPack) => {
    if (reply.shcmd !== command) return;
    if (reply.shresultid === RET_OK) onOk?.();
    else onFail?.(reply);
    onDone?.();
  };
  sendmessageEx(command, message, onReply, waiting ?? true);
}

export const reqUpgradeBeautyFavorLvl = (beautyId: number, onOk?: OnOk, onFail?: OnFail, onDone?: OnOk): void =>
  sendRequest({ suin: getUin(), ibeautyid: beautyId }, cmd.CMD_UPGRADE_BEAUTY_FAVOR_LVL, onOk, onFail, onDone, false);

export const reqLineUpGeneralTeam = (
  teamType: number,
  positions: { [position: number]: number },
  auraId: number,
  onOk?: OnOk,
): void =>
  sendRequest({ suin: getUin(), itype: teamType, mindexidlist: positions, iauraid: auraId }, cmd.CMD_LINEUP_GENERAL_TEAM, onOk);

export const reqGetScoreRank = (
  rankId: number,
  start: number,
  stop: number,
  rankType: number,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void =>
  sendRequest(
    { suin: getUin(), iid: rankId, istart: start, istop: stop, itype: rankType },
    cmd.CMD_GET_SCORE_RANK,
    onOk,
    onFail,
    onDone,
    waiting,
  );

export const reqGetScoreAward = (score: number, type: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), iscore: score, itype: type }, cmd.CMD_GET_SCORE_AWARD, onOk);

export const reqUseItem = (itemId: number, count: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), iitemid: itemId, inums: count }, cmd.CMD_USE_ITEM, onOk);

export const reqReadMsg = (
  messageType: number,
  count: number,
  newOnly: boolean,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void =>
  sendRequest(
    { suin: getUin(), nmsgtype: messageType, igetnum: count, bnewonly: newOnly },
    cmd.CMD_READ_MSG,
    onOk,
    onFail,
    onDone,
    waiting,
  );

export const reqPrivateChatSend = (
  text: string,
  targetZoneId: number,
  targetUin: string,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
): void =>
  sendRequest(
    { suin: getUin(), smsgcontext: text, itargetzoneid: targetZoneId, stargetuin: targetUin },
    cmd.CMD_PRIVATE_CHAT_SEND,
    onOk,
    onFail,
    onDone,
  );

export const reqPrivateChatRecv = (onOk?: OnOk): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_PRIVATE_CHAT_RECV, onOk, undefined, undefined, false);

export const reqShare = (
  channel: number,
  zoneId: number,
  uin: string,
  friendUins: string[],
  shareType: number,
  mainId: number,
  subId: number,
  onOk?: OnOk,
): void =>
  sendRequest(
    {
      suin: getUin(),
      isharechannel: channel,
      isharezoneid: zoneId,
      sshareuin: uin,
      vfriendrealuin: friendUins,
      isharetype: shareType,
      isharemainid: mainId,
      isharesubid: subId,
    },
    cmd.CMD_SHARE,
    onOk,
  );

export const reqFlyingKiteGetInfo = (
  zoneId: number,
  uin: string,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void =>
  sendRequest({ suin: getUin(), igetzoneid: zoneId, sgetuin: uin }, cmd.CMD_FLYING_KITE_GET_INFO, onOk, onFail, onDone, waiting);

export const reqFlyingKiteIspublic = (publicType: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), ipublictype: publicType }, cmd.CMD_FLYING_KITE_PUBLIC, onOk);

export const reqFriendGetList = (onOk?: OnOk): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_FRIEND_GET_LIST, onOk, undefined, undefined, false);

export const reqFriendProcRequest = (accept: boolean, requests: { [playerKey: string]: boolean }, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), brequest: accept, mrequest: requests }, cmd.CMD_FRIEND_PROC_REQUEST, onOk);

export const reqGetLineUpTeam = (
  teamType: number,
  zoneId: number,
  uin: string,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void =>
  sendRequest(
    { suin: getUin(), itype: teamType, ipkzoneid: zoneId, spkuin: uin },
    cmd.CMD_GET_LINEUP_TEAM,
    onOk,
    onFail,
    onDone,
    waiting,
  );

export const reqCaveSprintSignUp = (onOk?: OnOk): void => sendRequest({ suin: getUin() }, cmd.CMD_CAVE_SPRING_SIGN_UP, onOk);

export const reqLeagueMine = (onOk?: OnOk, onFail?: OnFail, onDone?: OnOk): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_QUERY_MY_LEAGUE, onOk, onFail, onDone);

export const reqLookRedDot = (
  type: number,
  values: string[],
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void => sendRequest({ suin: getUin(), itype: type, vval: values }, cmd.CMD_LOOK_RED_DOT, onOk, onFail, onDone, waiting);

export const reqSendAndRecvFriendShipPoint = (onOk?: OnOk): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_SEND_AND_RECV_FRIENDSHIP_POINT, onOk);

export const reqSendOrRecvFriendShipPoint = (onOk: OnOk | undefined, op: number, friendZoneId: number, friendUin: string): void =>
  sendRequest(
    { suin: getUin(), ifspointop: op, ifriendzoneid: friendZoneId, sfrienduin: friendUin },
    cmd.CMD_SEND_OR_RECV_FRIENDSHIP_POINT,
    onOk,
  );

export const reqRankLike = (
  zoneId: number,
  uin: string,
  rankType: number,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): void =>
  sendRequest(
    { suin: getUin(), ilikezoneid: zoneId, slikeuin: uin, ilikeranktype: rankType },
    cmd.CMD_RANK_LIKE,
    onOk,
    onFail,
    onDone,
    waiting,
  );

export const reqStakeRecord = (onOk?: OnOk, waiting?: boolean): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_PK_TOURNAMENT_MY_STAKE, onOk, undefined, undefined, waiting);

export const reqUpgradeAuraLvl = (auraId: number, goods?: TUseGoods[], onOk?: OnOk, onFail?: OnFail, onDone?: OnOk): void =>
  sendRequest({ suin: getUin(), iauraid: auraId, vusegoods: goods ?? [] }, cmd.CMD_UPGRADE_AURA_LVL, onOk, onFail, onDone);

export const reqGetCareerAward = (careerLevel: number, type: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), icareerlv: careerLevel, itype: type }, cmd.CMD_GET_CAREER_AWARD, onOk);

export const reqItemExchange = (index: number, copies: number, type: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), iidx: index, itype: type, icopies: copies }, cmd.CMD_ITEM_EXCHANGE, onOk);

export const reqItemVipBuy = (index: number, type: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), iidx: index, itype: type }, cmd.CMD_ITEM_EXCHANGE, onOk);

export const reqLookShareInfo = (shareInfo: string, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), sshareinfo: shareInfo }, cmd.CMD_LOOK_SHARE_INFO, onOk);

export const reqBombYearMonster = (times: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), itimes: times }, cmd.CMD_BOMB_YEARMONSTER, onOk);

export const reqDotmoreHand = (opType: number, index: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), ioptype: opType, iidx: index }, cmd.CMD_DOTMORE_HAND, onOk);

export const reqOneKeyEquipLevelUp = (uniqueId: number, onOk?: OnOk): void =>
  sendRequest({ suin: getUin(), ipos: EQUIPPOSTYPE_ONE_KEY_UP_LVL, iuniqid: uniqueId }, cmd.CMD_UP_LVL_EQUIPMENT, onOk);

export const reqPrisonGetInfo = (onOk?: OnOk): void => sendRequest({ suin: getUin() }, cmd.CMD_PRISON_GET, onOk);

export const reqNightPeakGetRoleInfo = (onOk?: OnOk): void =>
  sendRequest({ suin: getUin() }, cmd.CMD_NIGHT_PEAK_GET_ROLE_INFO, onOk);

export const reqSendEMail = (giftMessageId: number, onReply?: OnReply): void =>
  sendmessageEx(cmd.CMD_SEND_GIFT_MSG, { suin: getUin(), igiftmsgid: giftMessageId }, onReply);

export function reqLottery(
  opType: number,
  type: number,
  count: number,
  onOk?: OnOk,
  onFail?: OnFail,
  onDone?: OnOk,
  waiting?: boolean,
): TLotteryParamIn {
  const request = create(TLotteryParamInSchema, { suin: getUin(), ioptype: opType, itype: type, ilotterynums: count });
  sendRequest(request, cmd.CMD_LOTTERY, onOk, onFail, onDone, waiting);
  return request;
}

export function reqGetSortList(sortType: number, page: number, pageSize: number, onOk?: OnOk, waiting?: boolean): void {
  mirror.sortListSortType = sortType;
  if (sortType === SORT_LIST_FRIEND_RECOMMEND) mirror.lastfriendCdtime = getServerTime();
  const request = { suin: getUin(), isorttype: sortType, ipagenum: page, ipagesize: pageSize };
  sendRequest(request, cmd.CMD_GET_SORT_LIST, onOk, undefined, undefined, waiting);
}

/** Cards of other players, by their keys. */
export const reqGetHotData = (uins: string[], onOk?: OnOk, waiting?: boolean): void =>
  sendRequest({ vrealuin: uins }, cmd.CMD_GET_HOT_DATA, onOk, undefined, undefined, waiting);

export function reqOneKeyEquipTakeOff(generalInstanceId: number, pieces: TCostInfo[], onOk?: OnOk): void {
  if (pieces.length === 0) return;
  sendRequest({ suin: getUin(), igeneralinsid: generalInstanceId, vcostuniqid: pieces }, cmd.CMD_CANCEL_EQUIPMENT, onOk);
}

export function reqOneKeyEquipDoEquip(generalInstanceId: number, pieces: TCostInfo[], onOk?: OnOk): void {
  if (pieces.length === 0) return;
  sendRequest({ suin: getUin(), igeneralinsid: generalInstanceId, vcostuniqid: pieces }, cmd.CMD_SET_EQUIPMENT, onOk);
}

// These give their caller the reply itself, also a refusal.

export const reqGetTaskListInfo = (taskType: number, onReply?: OnReply): void =>
  sendmessageEx(cmd.CMD_GET_TASK_LIST, { suin: getUin(), itasktype: taskType }, onReply, true);

export const reqGetTaskAward = (taskType: number, taskId: number, onReply?: OnReply): void =>
  sendmessageEx(cmd.CMD_GET_TASK_AWARD, { suin: getUin(), itasktype: taskType, itaskid: taskId }, onReply, true);

export const reqGetNightPeakDayilyAward = (grade: number, onReply?: OnReply): void =>
  sendmessageEx(cmd.CMD_NIGHT_PEAK_GET_DAY_AWARD, { suin: getUin(), iclass: grade }, onReply, true);

export const reqGetWorldBossReachAward = (reachIndex: number, onReply?: OnReply): void =>
  sendmessageEx(cmd.CMD_BOSS_INTRUSION_REACH_AWARD_GET, { suin: getUin(), ireachidx: reachIndex }, onReply);

export const reqAllTaskInfo = (onReply?: OnReply): void => sendmessageEx(cmd.CMD_GET_ALL_TASK_LIST, { suin: getUin() }, onReply);
