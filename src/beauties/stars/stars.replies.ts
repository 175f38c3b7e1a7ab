/*
 * Registers the reply to setting a battlefield programme, which needs no handling beyond the
 * notify-only parser.
 */
import { handler, parseDataNotifyOnly } from '../../net/reply';
import { ParamWrapper_SORP as cmd } from '../../proto';

export const setBeautyBattleField = handler(cmd.CMD_SET_BEAUTY_BATTLE_FIELD, parseDataNotifyOnly);
