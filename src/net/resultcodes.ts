import { getCommConfInt, getTips } from '../data/configdata';
import { getServerErrorCodeMsg, isInLeague, mirror } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { screens } from '../data/screens';
import { userEvent } from '../data/userevent';
import {
  COMMCONF_CROSS_LADDER_RANKING_CAVESPRING,
  ParamWrapper_SORP,
  RET_CAV_RANK_IDX,
  RET_ERRHANDLEGIFTMSG,
  RET_PK_TOURNAMENT_STATE_BRIDE_RANK,
  RET_SESSION_ERROR,
  RET_SESSION_EXPIRE,
  RET_TEMPLE_CONDITION,
  RET_TRAVEL_GRID_NO_MOVE_TIMES,
  RET_USER_NOT_IN_LEAGUE,
} from '../proto';

const { CMD_CROSS_LADDER_BUY_PK, CMD_CROSS_LADDER_PK, CMD_FLYING_KITE_JOURNEY_INFO } = ParamWrapper_SORP;
const { CMD_GET_LINEUP_TEAM, CMD_GET_MODULE_CONF, CMD_SHARE } = ParamWrapper_SORP;

/** A request that got no usable answer. */
export const CONNECTION_FAILED = -1;

/** Codes that the screens handle themselves, without a message. */
const silent = new Set<number>([
  RET_PK_TOURNAMENT_STATE_BRIDE_RANK,
  RET_USER_NOT_IN_LEAGUE,
  RET_TRAVEL_GRID_NO_MOVE_TIMES,
  RET_ERRHANDLEGIFTMSG,
]);

const isLadderRankTooLow = (code: number, cmd?: number) =>
  (code === RET_TEMPLE_CONDITION && cmd === CMD_CROSS_LADDER_PK) ||
  (code === RET_CAV_RANK_IDX && cmd === CMD_CROSS_LADDER_BUY_PK);

/**
 * Not every server knows of the kites that carry the player's people; without it, none are listed. Nor does every one tell the
 * time or the configuration of a new day to who is in the game, or a foe's line-up to who chooses his own.
 */
const isSilent = (code: number, cmd: number | undefined, isAwaited: boolean) =>
  cmd === CMD_FLYING_KITE_JOURNEY_INFO ||
  (cmd === CMD_GET_LINEUP_TEAM && !isAwaited) ||
  (cmd === CMD_GET_MODULE_CONF && mirror.isEnterGame) ||
  (silent.has(code) && !(code === RET_USER_NOT_IN_LEAGUE && cmd === CMD_SHARE && !isInLeague()));

/** Tells the player, or the scene that can do something about it, why a request was refused or failed. */
export function showErrMsg(code?: number, cmd?: number, isAwaited = true): void {
  if (screens.isChangingScene()) return;
  const result = code || CONNECTION_FAILED;
  if (result === CONNECTION_FAILED) postEvent(userEvent.connecttimeout);
  const text = getServerErrorCodeMsg(result) || getTips('opterror', result);
  if (result === RET_SESSION_EXPIRE || result === RET_SESSION_ERROR) postEvent(userEvent.sessionerror, { msg: text });
  else if (isLadderRankTooLow(result, cmd)) {
    screens.showToast(getTips('challengeerrortip', getCommConfInt(COMMCONF_CROSS_LADDER_RANKING_CAVESPRING)));
  } else if (!isSilent(result, cmd, isAwaited)) screens.showToast(text);
  if (result === RET_USER_NOT_IN_LEAGUE) postEvent(userEvent.leaguelost);
  screens.hideWaiting();
}
