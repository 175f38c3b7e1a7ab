import { getTips } from '../data/configdata';
import { getUin } from '../data/datamanager';
import { sendmessageEx } from '../net/sendmessage';
import { ParamWrapper_SORP, RET_OK } from '../proto';
import { showErrorToast } from '../shell/commonutils';

/**
 * Buys vitality, secret tallies, magic herbs or energy (BUY_VIT and so on). `onBought` comes after the player has it;
 * when the server refuses, the player has been told why and may try again.
 */
export function buyProfileInfo(type: number, units: number, onBought: () => void): void {
  if (!(units > 0)) return showErrorToast(getTips('plsinputright'));
  const request = { suin: getUin(), ibuytype: type, ibuynums: units };
  const onReply = ({ shresultid, shcmd }: { shresultid: number; shcmd: number }) => {
    if (shresultid !== RET_OK || shcmd !== ParamWrapper_SORP.CMD_BUY_PROFILE_INFO) return;
    showErrorToast(getTips('buysuccess'));
    onBought();
  };
  sendmessageEx(ParamWrapper_SORP.CMD_BUY_PROFILE_INFO, request, onReply, true);
}
