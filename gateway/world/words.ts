import { fail } from '../commands';

/** Letters that nobody sees: controls, turns of direction, joiners, fillers. Emoji, which some of them join or colour, are caught whole. */
const unseen =
  /([\p{Extended_Pictographic}\p{Emoji_Modifier}]\ufe0f?(?:\u200d(?=\p{Extended_Pictographic}))?|[\d#*]\ufe0f(?=\u20e3))|[\p{C}\p{Default_Ignorable_Code_Point}\u2800]/gu;
/** Accents beyond these would grow over the lines above and below. */
const piled = /(\p{M}{2})\p{M}+/gu;

/** A player's own words as others may read them: nothing unseen but in emoji, and no markup, with which the system speaks. */
export function cleanWords(words: string): string {
  const seen = words.replace(/\s+/g, ' ').replace(unseen, '$1').replace(piled, '$1');
  return seen
    .replaceAll('<', '＜')
    .replaceAll('>', '＞')
    .replace(/&(?=\w+;)/g, '＆')
    .trim();
}

/** A name that nobody can take for another one: there not even emoji have anything unseen. */
export const cleanName = (name: string): string => cleanWords(name).replace(/[\u200d\ufe0f]/g, '');

/** The letters of `gm` and `admin`, and those of other alphabets that look like them. */
const twins = ['aаαɑ', 'dԁ', 'gԍɡ', 'iіιı', 'mмμ', 'nпոν'];
const offices = /系[统統]|公告|客服|官方|管理[员員]|^gm\d*$|admin/;
/** Whether somebody of this name would be taken for the game itself or for its people. */
export const isOfficial = (name: string): boolean =>
  offices.test(
    name
      .normalize('NFKD')
      .toLowerCase()
      .replace(/[^\p{L}\p{N}]/gu, '')
      .replace(/./gu, (letter) => twins.find((alike) => alike.includes(letter))?.[0] ?? letter),
  );

/** Clean words that must say something, or the command is refused. */
export function lineOf(words: string, longest: number): string {
  const line = cleanWords(words);
  if (!line || [...line].length > longest) fail('RET_INVALIDPARAM');
  return line;
}

/** More than this part of a conversation belongs to nobody. */
const LOUD = 1 / 3;

/** Keeps the newest lines, the oldest first. Whoever has written too many loses his own, and can't drown out the others. */
export function withRoom<T>(lines: readonly T[], most: number, writerOf: (line: T) => string, share = LOUD): T[] {
  const kept = [...lines];
  while (kept.length > most) {
    const counts = new Map<string, number>();
    for (const line of kept) counts.set(writerOf(line), (counts.get(writerOf(line)) ?? 0) + 1);
    const loudest = Math.max(...counts.values());
    const isTooLoud = loudest > share * kept.length;
    kept.splice(isTooLoud ? kept.findIndex((line) => counts.get(writerOf(line)) === loudest) : 0, 1);
  }
  return kept;
}

/** Something in a line that can be tapped: what somebody has shared, or a scene by its skip id. */
export const linkTo = (label: string, target: string | number, color = '#1F6FA8'): string =>
  `<on click="hyperlinkjump" param="${target}"><color=${color}><u>[${label}]</u></color></on>`;
