import { getCommConf, getTips } from '../../data/configdata';
import { isToStartTime } from '../../data/datamanager';
import { DAY, HOUR } from '../../data/times';
import { COMMCONF_CROSS_LADDER_OPEN_DAY_TIME } from '../../proto';
import { getChineseNumber } from '../../shell/numbers';
import { showToast } from '../../shell/toasts';

/** The weekly hours of the ladder as players read them. */

/** The day without a number, which ends the week. */
const SUNDAY = 100;
const wordOf = (weekday: number): string => getChineseNumber(weekday % 7 || SUNDAY);

const opening = () => getCommConf(COMMCONF_CROSS_LADDER_OPEN_DAY_TIME).split('|').map(Number);

export function startText(): string {
  const [day = 0, hour = 0] = opening();
  return `${wordOf(day)} ${hour}:00`;
}

export function endText(): string {
  const [day = 0, hour = 0, length = 0] = opening();
  const end = hour * HOUR + length;
  const minute = Math.floor((end % HOUR) / 60);
  return `${wordOf(day + Math.floor(end / DAY))} ${Math.floor((end % DAY) / HOUR)}:${String(minute).padStart(2, '0')}`;
}

/** Whether the ladder is open now; tells the player when it opens if it isn't. */
export function checkOpening(): boolean {
  const open = isToStartTime();
  if (!open) showToast(getTips('notopentips', startText().replace(' ', '')));
  return open;
}
