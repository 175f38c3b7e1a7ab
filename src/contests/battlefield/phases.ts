import { getCountDown } from '../../data/countdownmanager';
import { clearTimeKeepDays, DAY, getCountDownTime, HOUR } from '../../data/times';
import type { TCaveSpringServerCF } from '../../proto';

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
