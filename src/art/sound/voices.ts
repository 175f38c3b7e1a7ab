import { effect } from './effects';
import { anvil, bangu, bell, block, chime, dizi, drum, erhu, type Instrument, pipa, qin, xiao, zheng } from './instruments';
import type { Part } from './score';

/*
 * Nobody on this stage speaks aloud: as in the shadow theatre, every figure has an instrument and a turn of its own.
 * The instrument tells the trade or the temper, the turn belongs to the id.
 */

const turns = [
  '1 3 5 6 - -',
  '6 5 3 5 - -',
  "3 5 6 1' - -",
  '5 3 2 3 5 -',
  "1' 6 5 6 - -",
  '2 3 5 3 2 -',
  "6 1' 2' 1' 6 -",
  '3 2 1 2 3 -',
  "5 6 1' 5 - -",
  '2 5 3 6 - -',
  "5 - 6 3' - -",
];

type Figure = readonly [instrument: Instrument, loudness: number, beat?: Part];

/** Generals by profession: vanguard, guard, sage, ranger. */
const professions: Record<string, Figure> = {
  f: [pipa, 0.8, [drum, '1 . . . 1!', 0.7]],
  g: [zheng, 0.8, [drum, '1!', 0.9]],
  s: [qin, 0.9, [block, '. . . . 5', 0.3]],
  r: [dizi, 0.5, [block, "5 . 5 . 1'", 0.3]],
};

/** The profession of every general from 20001 on; one who is not here yet is given one by his number. */
const generals = 'gsfrfsgfrssfsfgfrggfrrgsfrggsgfgrrgrsfrsgsffrgfgsssrrggfgsgfrrsrsg..ffff';

/** Beauties by nature: witty, gentle, bold, charming. */
const natures: Record<string, Figure> = {
  w: [pipa, 0.8],
  g: [xiao, 0.6],
  b: [zheng, 0.8, [drum, '. . . . 3', 0.4]],
  c: [erhu, 0.6],
};

/** The nature of every beauty from 30001 on. */
const beauties = 'wbgwwgbcwccbgcbcwgwggcbbgcbw';

/** Those whose trade makes a sound of its own. */
const trades: Record<number, Figure> = {
  20014: [drum, 0.7, [bangu, "1'! . 1' 1' . 1'!", 0.9]],
  20019: [anvil, 0.6, [drum, '1', 0.6]],
  20042: [block, 0.9, [block, '. . . . . 1,!', 1]],
  20054: [bell, 0.8],
  20056: [drum, 0.7, [block, "5' . 5' 5'", 1.2]],
  30004: [pipa, 0.7, [block, "1' . 1' . 5", 0.5]],
  30008: [zheng, 0.6, [drum, '3 . 5 3 . 5', 0.7]],
  30015: [zheng, 0.7, [anvil, '1 . . . 1', 0.3]],
  30016: [erhu, 0.5, [chime, "5'' . 5'' 5'' . 3''", 0.3]],
  30020: [qin, 0.9],
};

function voice(id: number, line: number, [instrument, loudness, beat]: Figure) {
  const turn = turns[(id * 3 + line) % turns.length];
  return effect(0.11, beat ? [[instrument, turn, loudness], beat] : [[instrument, turn, loudness]], {
    level: -21,
    tail: 0.6,
    hall: 0.2,
  });
}

export function generalVoice(id: number) {
  return voice(id, 0, trades[id] ?? professions[generals[id - 20001]] ?? professions['fgsr'[id % 4]]);
}

/** The last two digits name the beauty, those before them one of her lines: 5, 30005 and 205 are the same voice. */
export function beautyVoice(number: number) {
  const id = 30000 + (number % 100);
  return voice(id, Math.floor(number / 100), trades[id] ?? natures[beauties[id - 30001]] ?? natures['wgbc'[id % 4]]);
}
