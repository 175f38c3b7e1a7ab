import type { Part, Score } from './score';

/*
 * Every tune is written in eighths, eight to a bar, in the five notes 1 2 3 5 6, so that any two lines sound well together.
 * One that comes home on 6 is sad or grim. Effects are in D, so tunes are, too, or in a key that has nearly the same notes.
 */

export const D = 293.66;
export const G = 392;
export const A = 440;

/** Any number of chapters, eight bars each. */
export type Tune = Omit<Score, 'level' | 'tail'>;

const FIVE = '12356';

/** Raises a note by steps of the five-note scale. */
function climb(note: string, steps: number) {
  const octave = note.split("'").length - note.split(',').length;
  const place = FIVE.indexOf(note[0]) + 5 * octave + steps;
  const height = Math.floor(place / 5);
  return FIVE[place - 5 * height] + (height < 0 ? ',' : "'").repeat(Math.abs(height));
}

/** Breaks a chord over every root: the figure tells how many steps of the scale each note lies above it. */
export function broken(roots: string, figure: string) {
  const steps = figure.split(' ');
  const bar = (root: string) => steps.map((step) => (/\d/.test(step) ? climb(root, Number(step)) : step)).join(' ');
  return roots.split(' ').map(bar).join(' | ');
}

export const silence = (bars: number) => '. . . . . . . . '.repeat(bars);

export const BAR = 8;
const CHAPTER = 8 * BAR;
/** Seconds in which a chapter's last notes ring on into the next one. */
export const RING = 3;

/** Cuts tunes into their chapters. A part that is shorter than the longest one begins again. */
export function chapters(level: number, ...tunes: Tune[]): Score[] {
  return tunes.flatMap((tune) => {
    const lines = tune.parts.map(([, line]) => line.split(/[\s|]+/).filter(Boolean));
    const steps = Math.max(...lines.map((line) => line.length));
    const odd = lines.findIndex((line) => steps % line.length);
    if (steps % CHAPTER || odd >= 0) throw new Error(`part ${odd} breaks its bars: ${tune.parts[Math.max(0, odd)][1]}`);
    return Array.from({ length: steps / CHAPTER }, (_, n) => {
      const parts = tune.parts.flatMap(([instrument, , loudness, pan], i): Part[] => {
        const notes = Array.from({ length: CHAPTER }, (_, step) => lines[i][(n * CHAPTER + step) % lines[i].length]);
        return notes.every((note) => note === '.') ? [] : [[instrument, notes.join(' '), loudness, pan]];
      });
      return { ...tune, parts, level, tail: RING };
    });
  });
}
