/*
 * Turns plain arguments into the field objects of server commands and hands them to `ask`, so that
 * features needn't know the field names. Most functions do nothing else, and results come back
 * through callbacks. Some do more: equipment requests with no pieces are dropped, list and letter
 * requests put their reply into session slots before the caller's callback runs, and friend
 * decisions are followed by a fresh friend list. Where a function takes no `options`, how it waits
 * is settled here or left to `ask`.
 */
import { getServerTime, getUin, mirror } from '../data/datamanager';
import { setUserDb } from '../data/userdata';
import {
  type Command,
  ParamWrapper_SORP as cmd,
  EQUIPPOSTYPE_ONE_KEY_UP_LVL,
  MSG_GIFT,
  type ReplyOf,
  SORT_LIST_FRIEND_RECOMMEND,
  type TCostInfo,
  type TLotteryParamIn,
  type TUseGoods,
} from '../proto';
import { type AskOptions, ask } from './ask';

// The requests that several features send. `onOk` gets the reply when the server did it, as with `ask`.

type OnOk<C extends Command> = (reply: ReplyOf<C>) => void;

/** Letters or places that are asked for where the server's configuration names no number. */
const MANY = 50;

// Generals and beauties

export const reqUpgradeBeautyFavorLvl = (
  beautyId: number,
  onOk?: OnOk<typeof cmd.CMD_UPGRADE_BEAUTY_FAVOR_LVL>,
  options?: AskOptions,
): void => ask(cmd.CMD_UPGRADE_BEAUTY_FAVOR_LVL, { ibeautyid: beautyId }, onOk, { ...options, waiting: false });

export const reqLineUpGeneralTeam = (
  teamType: number,
  positions: { [position: number]: number },
  auraId: number,
  onOk?: OnOk<typeof cmd.CMD_LINEUP_GENERAL_TEAM>,
): void => ask(cmd.CMD_LINEUP_GENERAL_TEAM, { itype: teamType, mindexidlist: positions, iauraid: auraId }, onOk);

/**
 * An ordinary refusal of this command can bring up a message only when `showErrMsg` is told that
 * the request is awaited; in the background it stays silent, though session errors are still
 * posted.
 */
export const reqGetLineUpTeam = (
  teamType: number,
  zoneId: number,
  uin: string,
  onOk?: OnOk<typeof cmd.CMD_GET_LINEUP_TEAM>,
  options?: AskOptions,
): void => ask(cmd.CMD_GET_LINEUP_TEAM, { itype: teamType, ipkzoneid: zoneId, spkuin: uin }, onOk, options);

/**
 * Without `goods` an empty list is sent, so the field is present either way.
 */
export const reqUpgradeAuraLvl = (
  auraId: number,
  goods?: TUseGoods[],
  onOk?: OnOk<typeof cmd.CMD_UPGRADE_AURA_LVL>,
  options?: AskOptions,
): void => ask(cmd.CMD_UPGRADE_AURA_LVL, { iauraid: auraId, vusegoods: goods ?? [] }, onOk, options);

/** Draws, or has the server look whether a free draw is due; gives the request back for a repetition. */
export function reqLottery(
  opType: number,
  type: number,
  count: number,
  onOk?: OnOk<typeof cmd.CMD_LOTTERY>,
  options?: AskOptions,
): TLotteryParamIn {
  // Held in a constant because the same fields are both sent and given back.
  const request = { suin: getUin(), ioptype: opType, itype: type, ilotterynums: count };
  ask(cmd.CMD_LOTTERY, request, onOk, options);
  // A new object, so a caller that changes it doesn't touch what was handed to `ask`. It tells
  // what was asked, not that the server agreed: that comes through `onOk`.
  return { $typeName: 'Google.SORP.TLotteryParamIn', ...request };
}

// Things and equipment

export const reqUseItem = (itemId: number, count: number, onOk?: OnOk<typeof cmd.CMD_USE_ITEM>): void =>
  ask(cmd.CMD_USE_ITEM, { iitemid: itemId, inums: count }, onOk);

export const reqItemExchange = (index: number, copies: number, type: number, onOk?: OnOk<typeof cmd.CMD_ITEM_EXCHANGE>): void =>
  ask(cmd.CMD_ITEM_EXCHANGE, { iidx: index, itype: type, icopies: copies }, onOk);

/**
 * Shares its command with `reqItemExchange` but leaves `icopies` unset, so the caller has no
 * number of copies to choose.
 */
export const reqItemVipBuy = (index: number, type: number, onOk?: OnOk<typeof cmd.CMD_ITEM_EXCHANGE>): void =>
  ask(cmd.CMD_ITEM_EXCHANGE, { iidx: index, itype: type }, onOk);

/**
 * The constant takes the place of a single position in `ipos`; which equipment is meant comes from
 * `uniqueId` alone.
 */
export const reqOneKeyEquipLevelUp = (
  uniqueId: number,
  onOk?: OnOk<typeof cmd.CMD_UP_LVL_EQUIPMENT>,
  options?: AskOptions,
): void => ask(cmd.CMD_UP_LVL_EQUIPMENT, { ipos: EQUIPPOSTYPE_ONE_KEY_UP_LVL, iuniqid: uniqueId }, onOk, options);

/**
 * Takes just the failure callback instead of whole options, so a caller can't change the waiting
 * here.
 */
export const reqMakeKeepsake = (
  makeId: number,
  count: number,
  onOk?: OnOk<typeof cmd.CMD_MAKE_KEEPSAKE>,
  onFail?: AskOptions['onFail'],
): void => ask(cmd.CMD_MAKE_KEEPSAKE, { imakeid: makeId, imakenums: count }, onOk, { onFail });

export function reqOneKeyEquipTakeOff(
  generalInstanceId: number,
  pieces: TCostInfo[],
  onOk?: OnOk<typeof cmd.CMD_CANCEL_EQUIPMENT>,
): void {
  // With no pieces nothing is sent and `onOk` doesn't run. A caller that hangs its next step on
  // `onOk` must deal with an empty list itself.
  if (pieces.length) ask(cmd.CMD_CANCEL_EQUIPMENT, { igeneralinsid: generalInstanceId, vcostuniqid: pieces }, onOk);
}

export function reqOneKeyEquipDoEquip(
  generalInstanceId: number,
  pieces: TCostInfo[],
  onOk?: OnOk<typeof cmd.CMD_SET_EQUIPMENT>,
): void {
  // The same rule as for taking off: an empty list ends here, without a callback.
  if (pieces.length) ask(cmd.CMD_SET_EQUIPMENT, { igeneralinsid: generalInstanceId, vcostuniqid: pieces }, onOk);
}

// Tasks, scores and awards

export const reqAllTaskInfo = (onOk?: OnOk<typeof cmd.CMD_GET_ALL_TASK_LIST>): void =>
  ask(cmd.CMD_GET_ALL_TASK_LIST, {}, onOk, { waiting: false });

export const reqGetTaskListInfo = (taskType: number, onOk?: OnOk<typeof cmd.CMD_GET_TASK_LIST>): void =>
  ask(cmd.CMD_GET_TASK_LIST, { itasktype: taskType }, onOk);

export const reqGetTaskAward = (
  taskType: number,
  taskId: number,
  onOk?: OnOk<typeof cmd.CMD_GET_TASK_AWARD>,
  options?: AskOptions,
): void => ask(cmd.CMD_GET_TASK_AWARD, { itasktype: taskType, itaskid: taskId }, onOk, options);

/**
 * A `stop` of 0 becomes `MANY`, which is not added to `start`: start 1 and stop 0 send 1 and 50.
 * Whoever begins further down the list has to name the stop.
 */
export const reqGetScoreRank = (
  rankId: number,
  start: number,
  stop: number,
  rankType: number,
  onOk?: OnOk<typeof cmd.CMD_GET_SCORE_RANK>,
  options?: AskOptions,
): void => ask(cmd.CMD_GET_SCORE_RANK, { iid: rankId, istart: start, istop: stop || MANY, itype: rankType }, onOk, options);

export const reqGetScoreAward = (score: number, type: number, onOk?: OnOk<typeof cmd.CMD_GET_SCORE_AWARD>): void =>
  ask(cmd.CMD_GET_SCORE_AWARD, { iscore: score, itype: type }, onOk);

export const reqGetCareerAward = (careerLevel: number, type: number, onOk?: OnOk<typeof cmd.CMD_GET_CAREER_AWARD>): void =>
  ask(cmd.CMD_GET_CAREER_AWARD, { icareerlv: careerLevel, itype: type }, onOk);

export const reqBombYearMonster = (times: number, onOk?: OnOk<typeof cmd.CMD_BOMB_YEARMONSTER>): void =>
  ask(cmd.CMD_BOMB_YEARMONSTER, { itimes: times }, onOk);

export const reqDotmoreHand = (
  opType: number,
  index: number,
  onOk?: OnOk<typeof cmd.CMD_DOTMORE_HAND>,
  options?: AskOptions,
): void => ask(cmd.CMD_DOTMORE_HAND, { ioptype: opType, iidx: index }, onOk, options);

export const reqLookRedDot = (
  type: number,
  values: string[],
  onOk?: OnOk<typeof cmd.CMD_LOOK_RED_DOT>,
  options?: AskOptions,
): void => ask(cmd.CMD_LOOK_RED_DOT, { itype: type, vval: values }, onOk, options);

// Contests and modes

export const reqLeagueMine = (onOk?: OnOk<typeof cmd.CMD_QUERY_MY_LEAGUE>, options?: AskOptions): void =>
  ask(cmd.CMD_QUERY_MY_LEAGUE, {}, onOk, options);

export const reqCaveSprintSignUp = (onOk?: OnOk<typeof cmd.CMD_CAVE_SPRING_SIGN_UP>): void =>
  ask(cmd.CMD_CAVE_SPRING_SIGN_UP, {}, onOk);

export const reqPrisonGetInfo = (onOk?: OnOk<typeof cmd.CMD_PRISON_GET>, options?: AskOptions): void =>
  ask(cmd.CMD_PRISON_GET, {}, onOk, options);

export const reqNightPeakGetRoleInfo = (onOk?: OnOk<typeof cmd.CMD_NIGHT_PEAK_GET_ROLE_INFO>): void =>
  ask(cmd.CMD_NIGHT_PEAK_GET_ROLE_INFO, {}, onOk);

export const reqGetNightPeakDayilyAward = (grade: number, onOk?: OnOk<typeof cmd.CMD_NIGHT_PEAK_GET_DAY_AWARD>): void =>
  ask(cmd.CMD_NIGHT_PEAK_GET_DAY_AWARD, { iclass: grade }, onOk);

export const reqGetWorldBossReachAward = (reachIndex: number, onOk?: OnOk<typeof cmd.CMD_BOSS_INTRUSION_REACH_AWARD_GET>): void =>
  ask(cmd.CMD_BOSS_INTRUSION_REACH_AWARD_GET, { ireachidx: reachIndex }, onOk, { waiting: false });

export const reqStakeRecord = (onOk?: OnOk<typeof cmd.CMD_PK_TOURNAMENT_MY_STAKE>, options?: AskOptions): void =>
  ask(cmd.CMD_PK_TOURNAMENT_MY_STAKE, {}, onOk, options);

export const reqFlyingKiteGetInfo = (
  zoneId: number,
  uin: string,
  onOk?: OnOk<typeof cmd.CMD_FLYING_KITE_GET_INFO>,
  options?: AskOptions,
): void => ask(cmd.CMD_FLYING_KITE_GET_INFO, { igetzoneid: zoneId, sgetuin: uin }, onOk, options);

export const reqFlyingKiteIspublic = (
  publicType: number,
  onOk?: OnOk<typeof cmd.CMD_FLYING_KITE_PUBLIC>,
  options?: AskOptions,
): void => ask(cmd.CMD_FLYING_KITE_PUBLIC, { ipublictype: publicType }, onOk, options);

// Other players

/** Cards of other players, by their keys. */
export const reqGetHotData = (uins: string[], onOk?: OnOk<typeof cmd.CMD_GET_HOT_DATA>, options?: AskOptions): void =>
  ask(cmd.CMD_GET_HOT_DATA, { vrealuin: uins }, onOk, options);

/** A list of players or leagues, kept where its kind belongs: friends may be proposed while a league's list is on its way. */
export function reqGetSortList(
  sortType: number,
  page: number,
  pageSize: number,
  onOk?: OnOk<typeof cmd.CMD_GET_SORT_LIST>,
  options?: AskOptions,
): void {
  // Settled before sending and kept by the callback below, so a reply goes to the slot of the kind
  // it was asked for, even if another kind has been requested since.
  const isProposal = sortType === SORT_LIST_FRIEND_RECOMMEND;
  // Noted when asking, not when the reply comes, so a refused proposal request counts as well.
  // Server time keeps it independent of the device's clock.
  if (isProposal) mirror.lastfriendCdtime = getServerTime();
  const keep = (reply: ReplyOf<typeof cmd.CMD_GET_SORT_LIST>) => {
    // Holds the entries of this reply alone: after page 2, those of page 1 are no longer in it.
    // All kinds but the proposals share `leaguehotData`, where the latest reply wins.
    setUserDb(isProposal ? 'recommendfriendhotData' : 'leaguehotData', reply.vhotdata);
    // Comes after the slot is filled, so the callback may read either the slot or the reply.
    onOk?.(reply);
  };
  ask(cmd.CMD_GET_SORT_LIST, { isorttype: sortType, ipagenum: page, ipagesize: pageSize }, keep, options);
}

export const reqRankLike = (
  zoneId: number,
  uin: string,
  rankType: number,
  onOk?: OnOk<typeof cmd.CMD_RANK_LIKE>,
  options?: AskOptions,
): void => ask(cmd.CMD_RANK_LIKE, { ilikezoneid: zoneId, slikeuin: uin, ilikeranktype: rankType }, onOk, options);

/**
 * The default stands for the whole object and isn't merged: a caller that passes options of its
 * own must repeat `waiting: false` to keep it, as `thenLook` does.
 */
export const reqFriendGetList = (onOk?: OnOk<typeof cmd.CMD_FRIEND_GET_LIST>, options: AskOptions = { waiting: false }): void =>
  ask(cmd.CMD_FRIEND_GET_LIST, {}, onOk, options);

/** Answers only say that it was done: `then` runs when the lists show it, which come once for several taps in a row. */
const thenLook = (then?: () => void) => () => reqFriendGetList(undefined, { onDone: then, waiting: false });
/**
 * One `accept` holds for all the players in `requests`. A refusal asks for no list, so `then`
 * doesn't run by this way.
 */
export const reqFriendProcRequest = (accept: boolean, requests: { [playerKey: string]: boolean }, then?: () => void): void =>
  ask(cmd.CMD_FRIEND_PROC_REQUEST, { brequest: accept, mrequest: requests }, thenLook(then));
/**
 * Follows the same chain as `reqFriendProcRequest`, but here the first request, too, goes without
 * waiting.
 */
export const reqFriendProcBlack = (requests: { [playerKey: string]: boolean }, then?: () => void): void =>
  ask(cmd.CMD_FRIEND_PROC_BLACK, { mblack: requests }, thenLook(then), { waiting: false });

export const reqSendAndRecvFriendShipPoint = (onOk?: OnOk<typeof cmd.CMD_SEND_AND_RECV_FRIENDSHIP_POINT>): void =>
  ask(cmd.CMD_SEND_AND_RECV_FRIENDSHIP_POINT, {}, onOk);

/**
 * Unlike its neighbours it takes `onOk` first, and it must be given, if only as undefined.
 */
export const reqSendOrRecvFriendShipPoint = (
  onOk: OnOk<typeof cmd.CMD_SEND_OR_RECV_FRIENDSHIP_POINT> | undefined,
  op: number,
  friendZoneId: number,
  friendUin: string,
  options?: AskOptions,
): void =>
  ask(
    cmd.CMD_SEND_OR_RECV_FRIENDSHIP_POINT,
    { ifspointop: op, ifriendzoneid: friendZoneId, sfrienduin: friendUin },
    onOk,
    options,
  );

/** Letters or records, kept where their kind belongs. */
export function reqReadMsg(
  messageType: number,
  count: number,
  newOnly: boolean,
  onOk?: OnOk<typeof cmd.CMD_READ_MSG>,
  options?: AskOptions,
): void {
  const keep = (reply: ReplyOf<typeof cmd.CMD_READ_MSG>) => {
    // Gifts keep the whole reply, old and new letters apart. Other kinds are joined into one list,
    // old ones first: two old and three new give five, the new ones from index 2. These kinds
    // share `msglist`, so each reply replaces the last.
    if (messageType === MSG_GIFT) setUserDb('TReadMsgParamOut', reply);
    else setUserDb('msglist', [...reply.voldmsg, ...reply.vnewmsg]);
    onOk?.(reply);
  };
  // A `count` of 0 asks for `MANY`, 50 letters. `keep` is passed even without an `onOk`, so the
  // slot is filled for callers that only read it there.
  ask(cmd.CMD_READ_MSG, { nmsgtype: messageType, igetnum: count || MANY, bnewonly: newOnly }, keep, options);
}

export const reqPrivateChatSend = (
  text: string,
  zoneId: number,
  uin: string,
  onOk?: OnOk<typeof cmd.CMD_PRIVATE_CHAT_SEND>,
  options?: AskOptions,
): void => ask(cmd.CMD_PRIVATE_CHAT_SEND, { smsgcontext: text, itargetzoneid: zoneId, stargetuin: uin }, onOk, options);

export const reqPrivateChatRecv = (onOk?: OnOk<typeof cmd.CMD_PRIVATE_CHAT_RECV>): void =>
  ask(cmd.CMD_PRIVATE_CHAT_RECV, {}, onOk, { waiting: false });

/**
 * Five of the arguments are plain numbers, so swapping two of them still compiles; check the order
 * against the fields below. When the server answers that the player is in no league, `showErrMsg`
 * shows this for a share if `isInLeague` agrees, while for other commands it stays silent.
 */
export const reqShare = (
  channel: number,
  zoneId: number,
  uin: string,
  friendUins: string[],
  shareType: number,
  mainId: number,
  subId: number,
  onOk?: OnOk<typeof cmd.CMD_SHARE>,
): void =>
  ask(
    cmd.CMD_SHARE,
    {
      isharechannel: channel,
      isharezoneid: zoneId,
      sshareuin: uin,
      vfriendrealuin: friendUins,
      isharetype: shareType,
      isharemainid: mainId,
      isharesubid: subId,
    },
    onOk,
  );

export const reqLookShareInfo = (shareInfo: string, onOk?: OnOk<typeof cmd.CMD_LOOK_SHARE_INFO>): void =>
  ask(cmd.CMD_LOOK_SHARE_INFO, { sshareinfo: shareInfo }, onOk);
