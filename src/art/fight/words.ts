import type { Picture } from '../../engine/picture';
import { wordArt } from '../cells/words';

/** What a buff can raise or lower, by its number. */
const CHANGES = ['', '气血', '攻击', '双防', '速度', '暴击', '命中', '闪避', '怒气', '增伤', '减伤', '眩晕', '护盾', '反弹'];
const [RISEN, LOWERED] = ['#5FD268', '#F0503A'];
const SIZE = 46;

/** "inc2", "dec4": the word for a change, green or red. */
export function changeWord(name: string): Picture {
  const [, way, number] = /^(inc|dec)(\d+)$/.exec(name) ?? [];
  return wordArt(CHANGES[Number(number)] || '属性', way === 'dec' ? LOWERED : RISEN, SIZE);
}
