import { bend, type Instrument } from './instruments';
import { loudness as loudnessOf } from './loudness';

/**
 * Notes in numbered notation, one token a step: 1 to 7 are the notes of the scale, ' and , raise and lower them by an octave,
 * - holds, . is silent, + joins notes that are plucked together, / slides into a note from below, ! stresses it. Bars | are for the reader.
 * In music a part that is shorter than the longest one begins again.
 */
export type Part = readonly [instrument: Instrument, notes: string, loudness: number, pan?: number];

export interface Score {
  /** Hertz of the note 1. */
  readonly key: number;
  /** Seconds of one step. */
  readonly step: number;
  readonly parts: readonly Part[];
  /** Loudness units below full scale: of an effect's loudest moment, of all of a chapter of music. */
  readonly level: number;
  /** Share of the hall in the sound. */
  readonly hall: number;
  /** Seconds in which it rings out after its last step. */
  readonly tail: number;
}

interface Note {
  /** In steps. */
  start: number;
  length: number;
  semitones: number;
  slides: boolean;
  loudness: number;
  /** Place within a chord, from the lowest. */
  finger: number;
}

const SEMITONES = [0, 0, 2, 4, 5, 7, 9, 11];

/** Splits a line of notation into notes; `steps` is how long it lasts. */
export function read(line: string) {
  const notes: Note[] = [];
  let steps = 0;
  let sounding: Note[] = [];
  for (const token of line.split(/[\s|]+/).filter(Boolean)) {
    if (token === '-') for (const note of sounding) note.length++;
    else if (token === '.') sounding = [];
    else {
      sounding = token.split('+').map((text, finger) => {
        const [, slide, degree, octaves, stress] = /^(\/?)([1-7])('*|,*)(!?)$/.exec(text) ?? [];
        if (!degree) throw new Error(`no note: ${text}`);
        const octave = octaves.startsWith(',') ? -octaves.length : octaves.length;
        return {
          start: steps,
          length: 1,
          semitones: SEMITONES[Number(degree)] + 12 * octave,
          slides: slide !== '',
          loudness: stress ? 1.4 : 1,
          finger,
        };
      });
      notes.push(...sounding);
    }
    steps++;
  }
  return { notes, steps };
}

const stepsOf = (score: Score) => Math.max(...score.parts.map(([, notes]) => read(notes).steps));

export const secondsOf = (score: Score) => stepsOf(score) * score.step + score.tail;

/** A number between -1 and 1 that seems random but belongs to the note: nobody plays like a clock. */
const whim = (n: number) => ((Math.imul(n + 1, 0x9e3779b1) >>> 8) / 0x800000 - 1) * 0.999;

/** Plays an effect into one channel, or music into two. */
export function perform(score: Score, rate: number, music: boolean): Float32Array[] {
  const length = Math.round(secondsOf(score) * rate);
  const steps = stepsOf(score);
  const channels = Array.from({ length: music ? 2 : 1 }, () => new Float32Array(length));

  score.parts.forEach(([instrument, line, loudness, pan = 0], voice) => {
    const part = read(line);
    const played = new Map<string, Float32Array>();
    const sides = music ? [Math.sqrt((1 - pan) / 2), Math.sqrt((1 + pan) / 2)] : [1];
    const end = music ? steps : 1;
    for (let round = 0; round < end; round += part.steps) {
      part.notes.forEach((note, n) => {
        const loose = whim(n * 7 + round * 31 + voice * 1009);
        const at = (round + note.start) * score.step + note.finger * 0.028 + (music ? loose * 0.007 : 0);
        const start = Math.max(0, Math.round(at * rate));
        const wished = instrument.ring + (instrument.sustains ? note.length * score.step : 0);
        const seconds = Math.min(wished, (length - start) / rate);

        const key = `${note.semitones} ${note.slides} ${seconds}`;
        let samples = played.get(key);
        if (!samples) {
          samples = instrument.play(score.key * 2 ** (note.semitones / 12), seconds, rate);
          if (note.slides) samples = bend(samples, rate, (t) => -2 / (1 + Math.exp((t - 0.11) * 60)));
          played.set(key, samples);
        }
        const touch = loudness * note.loudness * (1 + 0.14 * loose);
        channels.forEach((channel, side) => void mix(channel, samples, start, touch * sides[side]));
      });
    }
  });

  addHall(channels, rate, score.hall);
  const gain = 10 ** ((score.level - loudnessOf(channels, rate, music)) / 20);
  for (const channel of channels) finish(channel, rate, gain, music);
  return channels;
}

function mix(channel: Float32Array, samples: Float32Array, start: number, loudness: number) {
  const count = Math.min(samples.length, channel.length - start);
  for (let i = 0; i < count; i++) channel[start + i] += samples[i] * loudness;
}

const ECHOES = [0.0297, 0.0371, 0.0411, 0.0437];
const HALL_SECONDS = 1.6;

/** The hall around the players. It is dark enough to be worked out at half the rate. */
function addHall(channels: Float32Array[], rate: number, share: number) {
  const [first, second = first] = channels;
  const half = first.length >> 1;
  const dry = new Float32Array(half);
  for (let i = 0; i < half; i++) dry[i] = (first[2 * i] + first[2 * i + 1] + second[2 * i] + second[2 * i + 1]) / 4;

  channels.forEach((channel, side) => {
    const wet = new Float32Array(half);
    for (const echo of ECHOES) {
      const line = new Float32Array(Math.round(((echo + side * 0.0011) * rate) / 2));
      const feedback = 10 ** ((-3 * echo) / HALL_SECONDS);
      let place = 0;
      let dull = 0;
      for (let i = 0; i < half; i++) {
        const heard = line[place];
        dull += (heard - dull) * 0.6;
        line[place] = dry[i] + dull * feedback;
        if (++place === line.length) place = 0;
        wet[i] += heard;
      }
    }
    const loudness = share * 0.5;
    for (let i = 0; i < half; i++) {
      const now = wet[i] * loudness;
      const then = (wet[i + 1] ?? 0) * loudness;
      channel[2 * i] += now;
      channel[2 * i + 1] += (now + then) / 2;
    }
  });
}

/** Samples louder than this are rounded off. Music may be louder, since scenes play it at a fifth of its volume. */
const CEILING = { effect: 0.72, music: 3 };

/** Brings it to its level and lets its end die away. */
function finish(samples: Float32Array, rate: number, gain: number, music: boolean) {
  const ceiling = music ? CEILING.music : CEILING.effect;
  const knee = ceiling * 0.6;
  const room = ceiling - knee;
  const fade = Math.min(samples.length >> 1, Math.round(rate * (music ? 1 : 0.25)));
  const start = samples.length - fade;
  for (let i = 0; i < samples.length; i++) {
    const value = samples[i] * gain;
    const over = Math.abs(value) - knee;
    const round = over > 0 ? Math.sign(value) * (knee + (room * over) / (room + over)) : value;
    samples[i] = i < start ? round : round * ((samples.length - 1 - i) / fade) ** 1.5;
  }
}
