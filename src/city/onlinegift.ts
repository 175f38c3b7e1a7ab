import { getCommConf } from '../data/configdata';
import { getLoginDataOut, mirror } from '../data/datamanager';
import { COMMCONF_ONLINE_GIFT } from '../proto';

/** A gift for time spent in the game. */
interface OnlineGiftDue {
  /** Its number, from 1. */
  readonly number: number;
  readonly item: number;
  readonly count: number;
  /** Seconds to wait; 0 or less when it can be taken. */
  readonly seconds: number;
}

/** Reads "60:9:20|300:16:500": seconds online, item and count of each gift. */
export const parseOnlineGifts = (schedule: string): Omit<OnlineGiftDue, 'number'>[] =>
  schedule
    .split('|')
    .filter(Boolean)
    .map((entry) => {
      const [seconds, item, count] = entry.split(':').map(Number);
      return { seconds, item, count };
    });

/** The gift that comes next; null when all are taken. A gift that was taken out of turn is passed over. */
export function nextOnlineGift(
  schedule: string,
  taken: Readonly<Record<number, { readonly igettimes: number }>>,
  online: number,
): OnlineGiftDue | null {
  const gifts = parseOnlineGifts(schedule);
  let number = 1 + Object.values(taken).filter(({ igettimes }) => igettimes > 0).length;
  const isReady = taken[number]?.igettimes === 0;
  if (taken[number] && !isReady) number++;
  const gift = gifts[number - 1];
  return gift ? { ...gift, number, seconds: isReady ? 0 : gift.seconds - online } : null;
}

/** The player's next gift; null when he has them all today. */
export function ownOnlineGift(): OnlineGiftDue | null {
  const record = getLoginDataOut('stonlinedb');
  return record ? nextOnlineGift(getCommConf(COMMCONF_ONLINE_GIFT), record.mscoreaward, mirror.myonlinetime) : null;
}
