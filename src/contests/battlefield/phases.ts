import { getCountDown } from '../../data/countdownmanager';
import { getCaveSpringDB, getCaveSpringServerCF, getItemCount, getServerTime } from '../../data/datamanager';
import { clearTimeKeepDays, DAY, getCountDownTime, HOUR } from '../../data/times';
import { ITEMID_CAVE_SPRING_PK, type TCaveSpringServerCF } from '../../proto';

/** The battlefield's endless cycle: getting ready, fighting, counting. Times are the server's, in seconds. */
export const Phase = { Ready: 0, Dispose: 1, Fight: 2 } as const;

interface PhaseNow {
  readonly phase: number;
  /** The first second of the next phase. */
  readonly end: number;
}
type Cycle = Pick<TCaveSpringServerCF, 'ifirstbeginday' | 'ireadytime' | 'ipktime' | 'idisposetime'>;

/** Null where the configuration knows no cycle, and before the first one has begun. */
export function phaseAt({ ifirstbeginday, ireadytime, ipktime, idisposetime }: Cycle, now: number): PhaseNow | null {
  const period = ireadytime + ipktime + idisposetime;
  if (period <= 0 || now < ifirstbeginday) return null;
  const since = (now - ifirstbeginday) % period;
  const begin = now - since;
  if (since < ireadytime) return { phase: Phase.Ready, end: begin + ireadytime };
  if (since < ireadytime + ipktime) return { phase: Phase.Fight, end: begin + ireadytime + ipktime };
  return { phase: Phase.Dispose, end: begin + period };
}

/** The player has a fight left, and it is time for it. Whoever has never been there can always choose his guards. */
export function canGoIntoTheDark(): boolean {
  const [record, conf] = [getCaveSpringDB(), getCaveSpringServerCF()];
  if (!record || !conf) return true;
  const hasFight = record.ifreepknums > 0 || getItemCount(ITEMID_CAVE_SPRING_PK) > 0;
  return hasFight && phaseAt(conf, getServerTime())?.phase === Phase.Fight;
}

/** When the places of the day are paid next, at that hour; without an hour at midnight. */
export function nextDailyAward(now: number, hour: number): number {
  const today = clearTimeKeepDays(now) + (hour || 0) * HOUR;
  return now < today ? today : today + DAY;
}

/** What is left of a countdown, in days or by the clock; nothing once it has ended. */
export function leftOf(tag: string): string {
  const end = getCountDown(tag)?.endTime;
  const left = end ? getCountDownTime(end, true) : null;
  return left && !left.isend ? left.countdown : '';
}
