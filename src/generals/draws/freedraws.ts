import { getCommConfInt } from '../../data/configdata';
import { getCurrentLv, getProfileDb, getServerTime } from '../../data/datamanager';
import { isAsking } from '../../net/ask';
import { reqLottery } from '../../net/requestprotocol';
import {
  COMMCONF_LOTTERY_ADVANCED_WANTED_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_ADVANCED_WANTED_FIRST_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_ADVANCED_WANTED_SECOND_CD_FREE_INTERVAL,
  COMMCONF_LOTTERY_PRIMARY_WANTED_CD_FREE_INTERVAL,
  COMMCONF_WANTED_POSTER_OPEN_LV,
  ParamWrapper_SORP as cmd,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_OP_UPDATE,
  LOTTERY_PRIMARY_WANTED,
} from '../../proto';

/** Seconds from one free draw to the next, by those taken so far; the last one stays. */
const waits: Readonly<Record<number, readonly string[]>> = {
  [LOTTERY_PRIMARY_WANTED]: [COMMCONF_LOTTERY_PRIMARY_WANTED_CD_FREE_INTERVAL],
  [LOTTERY_ADVANCED_WANTED]: [
    COMMCONF_LOTTERY_ADVANCED_WANTED_FIRST_CD_FREE_INTERVAL,
    COMMCONF_LOTTERY_ADVANCED_WANTED_SECOND_CD_FREE_INTERVAL,
    COMMCONF_LOTTERY_ADVANCED_WANTED_CD_FREE_INTERVAL,
  ],
};

export const hasFreeDraw = (type: number): boolean => (getProfileDb()?.mlotterydb[type]?.ifreetimes ?? 0) > 0;

/** When the server gives the next free draw; null while there is one, or for a wall that never has any. */
export function nextFreeDraw(type: number): number | null {
  const record = getProfileDb()?.mlotterydb[type];
  const steps = waits[type];
  if (!record || !steps || record.ifreetimes > 0) return null;
  return record.ilastfreetime + getCommConfInt(steps[Math.min(record.ifreeyettimes, steps.length - 1)]);
}

/** One has come due, and the server doesn't know yet that anybody wants it. */
const isDue = (type: number): boolean => (nextFreeDraw(type) ?? Number.POSITIVE_INFINITY) <= getServerTime();
/** Whoever goes to this wall now finds a free draw. */
export const canDrawFree = (type: number): boolean => hasFreeDraw(type) || isDue(type);

/** Has the server look at a free draw that is due, unless another draw is on its way. */
export function askForFreeDraw(type: number, onOk?: () => void): void {
  if (!isAsking(cmd.CMD_LOTTERY)) reqLottery(LOTTERY_OP_UPDATE, type, 1, onOk, { waiting: false });
}

/** The city tells of free draws that came due while nobody looked: one at a time, as only one such request travels. */
export function lookForFreeDraws(): void {
  if (getCurrentLv() < getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV)) return;
  const due = Object.keys(waits).map(Number).find(isDue);
  if (due !== undefined) askForFreeDraw(due, () => hasFreeDraw(due) && lookForFreeDraws());
}
