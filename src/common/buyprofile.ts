import { getTips } from '../data/configdata';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import { showToast } from '../shell/toasts';

/**
 * Buys vitality, secret tallies, magic herbs or energy (BUY_VIT and so on). `onBought` comes after the player has it;
 * when the server refuses, the player has been told why and may try again.
 */
export function buyProfileInfo(type: number, units: number, onBought: () => void): void {
  if (!(units > 0)) return showToast(getTips('plsinputright'));
  ask(ParamWrapper_SORP.CMD_BUY_PROFILE_INFO, { ibuytype: type, ibuynums: units }, () => {
    showToast(getTips('buysuccess'));
    onBought();
  });
}
