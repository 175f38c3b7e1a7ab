/** The band: each instrument turns one note into samples. The same note always gives the same samples. */

export interface Instrument {
  /** Seconds that a note rings on; a sustaining instrument plays the written length first. */
  readonly ring: number;
  readonly sustains?: boolean;
  readonly play: (hz: number, seconds: number, rate: number) => Float32Array;
}

/** White noise between -1 and 1 that starts over with every call. */
function noise(seed = 1) {
  let state = Math.imul(seed, 0x9e3779b1) | 1;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) | 0;
    return state / 0x80000000;
  };
}

const buffer = (seconds: number, rate: number) => new Float32Array(Math.max(64, Math.round(seconds * rate)));

/** Takes the end down to silence, so that a cut note does not click. */
function fadeOut(samples: Float32Array, rate: number, seconds = 0.04) {
  const length = Math.min(samples.length, Math.round(seconds * rate));
  const start = samples.length - length;
  for (let i = 0; i < length; i++) samples[start + i] *= 1 - (i + 1) / length;
  return samples;
}

/** Plays samples at a changing speed: `semitones(second)` is the deviation from their own pitch. */
export function bend(samples: Float32Array, rate: number, semitones: (second: number) => number) {
  const out = new Float32Array(samples.length);
  let position = 0;
  let speed = 1;
  for (let i = 0; i < out.length && position < samples.length - 2; i++) {
    if (i % 64 === 0) speed = 2 ** (semitones(i / rate) / 12);
    const whole = position | 0;
    out[i] = samples[whole] + (samples[whole + 1] - samples[whole]) * (position - whole);
    position += speed;
  }
  return out;
}

interface StringOptions {
  /** Hertz up to which the plectrum excites the string. */
  bright: number;
  /** Seconds until the string is silent. */
  decay: number;
  /** Where it is plucked, as a part of its length: near the bridge sounds thin. */
  at: number;
  /** Scratch of the nail, 0 to 1. */
  nail: number;
  /** Damping of the high partials, up to 0.5. */
  damp: number;
}

/** A plucked string: one period of excitation runs round and round and loses its brightness on the way. */
function pluck(hz: number, seconds: number, rate: number, { bright, decay, at, nail, damp }: StringOptions) {
  const out = buffer(seconds, rate);
  const period = rate / hz;
  // The damping filter delays by `damp` samples; the rest below one sample is left to an all-pass, or high notes are out of tune.
  const whole = Math.floor(period - damp - 0.3);
  const fraction = period - damp - whole;
  const allpass = (1 - fraction) / (1 + fraction);
  const loss = 10 ** (-3 / (decay * hz));

  const scratch = noise(Math.round(hz));
  const soften = Math.exp((-2 * Math.PI * bright) / rate);
  const raw = new Float32Array(whole);
  let low = 0;
  for (let i = 0; i < whole; i++) {
    const pull = 1 - (2 * i) / whole;
    low += (1 - soften) * (pull * (1 - nail) + scratch() * nail - low);
    raw[i] = low;
  }
  const offset = Math.max(1, Math.round(whole * at));
  let mean = 0;
  let power = 0;
  for (let i = 0; i < whole; i++) {
    out[i] = raw[i] - raw[(i + whole - offset) % whole];
    mean += out[i] / whole;
  }
  for (let i = 0; i < whole; i++) power += (out[i] - mean) ** 2 / whole;
  const scale = 0.3 / Math.sqrt(power || 1);
  for (let i = 0; i < whole; i++) out[i] = (out[i] - mean) * scale;

  let before = 0;
  let filtered = 0;
  let last = 0;
  for (let i = whole; i < out.length; i++) {
    const read = out[i - whole];
    const dull = loss * (read + damp * (before - read));
    before = read;
    filtered = allpass * (dull - filtered) + last;
    last = dull;
    out[i] = filtered;
  }
  const onset = Math.round(rate * 0.001);
  for (let i = 0; i < onset; i++) out[i] *= i / onset;
  return fadeOut(out, rate);
}

interface WindOptions {
  /** Loudness of the partial with this number at this frequency. */
  partial: (n: number, hz: number) => number;
  attack: number;
  release: number;
  /** Semitones and beats a second of the vibrato, which sets in late. */
  vibrato: [number, number];
  /** Semitones below the note at which it begins. */
  scoop: number;
  /** Breath or hair on the string, 0 to 1. */
  air: number;
}

const TABLE = 1024;

function waveform(hz: number, rate: number, partial: WindOptions['partial']) {
  const table = new Float32Array(TABLE + 1);
  const partials = Math.min(24, Math.floor((rate * 0.45) / hz));
  let power = 0;
  for (let n = 1; n <= partials; n++) {
    const loudness = partial(n, n * hz);
    power += loudness ** 2 / 2;
    const turn = 2 * Math.cos((2 * Math.PI * n) / TABLE);
    let previous = -Math.sin((2 * Math.PI * n) / TABLE);
    let current = 0;
    for (let i = 0; i <= TABLE; i++) {
      table[i] += current * loudness;
      [previous, current] = [current, turn * current - previous];
    }
  }
  const scale = 0.2 / Math.sqrt(power);
  return table.map((sample) => sample * scale);
}

/** A held note of a flute or a bowed string. */
function sustain(hz: number, seconds: number, rate: number, options: WindOptions) {
  const { attack, release, scoop, air } = options;
  const [depth, beat] = options.vibrato;
  const out = buffer(seconds, rate);
  const table = waveform(hz, rate, options.partial);
  const breath = noise(Math.round(hz) + 7);
  // The breath is noise that the tube colours around the octave; scaled so that it is as soft below as above.
  const ringing = Math.exp(-720 / rate);
  const octave = (2 * Math.PI * Math.min(hz * 2, rate / 4)) / rate;
  const colour = 2 * ringing * Math.cos(octave);
  const hush = 0.07 * Math.sqrt(1 - ringing ** 2) * Math.sin(octave);
  let air1 = 0;
  let air2 = 0;
  let phase = 0;
  let step = 0;
  let level = 0;
  let slope = 0;
  const loudness = (t: number) => {
    const rise = Math.min(1, t / attack);
    const fall = Math.min(1, Math.max(0, (seconds - t) / release));
    return rise * rise * (3 - 2 * rise) * fall * fall * (3 - 2 * fall) * (0.88 + 0.12 * Math.min(1, t * 2));
  };
  for (let i = 0; i < out.length; i++) {
    if (i % 32 === 0) {
      const t = i / rate;
      const late = Math.min(1, Math.max(0, t - 0.22) * 2.5);
      const semitones = depth * late * Math.sin(2 * Math.PI * beat * t) - scoop * Math.exp(-t * 24);
      step = (TABLE * hz * 2 ** (semitones / 12)) / rate;
      slope = (loudness((i + 32) / rate) - level) / 32;
    }
    level += slope;
    const whole = phase | 0;
    const wave = table[whole] + (table[whole + 1] - table[whole]) * (phase - whole);
    const hiss = breath() * hush + colour * air1 - ringing * ringing * air2;
    air2 = air1;
    air1 = hiss;
    out[i] = level * (wave + air * hiss);
    phase += step;
    if (phase >= TABLE) phase -= TABLE;
  }
  return out;
}

/** One partial of a struck body: frequency as a multiple of the note, loudness, seconds until it is silent. */
type Mode = readonly [ratio: number, loudness: number, decay: number];

function strike(hz: number, seconds: number, rate: number, modes: readonly Mode[]) {
  const out = buffer(seconds, rate);
  for (const [ratio, loudness, decay] of modes) {
    const angle = (2 * Math.PI * hz * ratio) / rate;
    if (angle > 2.8) continue;
    const loss = 10 ** (-3 / (decay * rate));
    const turn = 2 * loss * Math.cos(angle);
    const lossSquared = loss * loss;
    const end = Math.min(out.length, Math.round(decay * rate * 1.2));
    let previous = (-loudness * Math.sin(angle)) / loss;
    let current = 0;
    for (let i = 0; i < end; i++) {
      out[i] += current;
      const next = turn * current - lossSquared * previous;
      previous = current;
      current = next;
    }
  }
  return out;
}

/** Adds a short burst of noise at the start: the stick that meets the body. */
function withStick(samples: Float32Array, rate: number, loudness: number, decay: number, bright: number) {
  const stick = noise(3);
  const soften = 1 - Math.exp((-2 * Math.PI * bright) / rate);
  const end = Math.min(samples.length, Math.round(decay * rate));
  let low = 0;
  for (let i = 0; i < end; i++) {
    low += soften * (stick() - low);
    samples[i] += low * loudness * (1 - i / end) ** 3 * Math.min(1, i / 12);
  }
  return samples;
}

function skin(hz: number, seconds: number, rate: number, decay: number, stick: number) {
  const out = strike(hz, seconds, rate, [
    [1, 0.62, decay],
    [1.59, 0.3, decay * 0.5],
    [2.14, 0.16, decay * 0.35],
    [2.65, 0.08, decay * 0.25],
  ]);
  // A skin is tighter at the moment of the blow and sinks to its own note.
  const tense = bend(out, rate, (t) => 5 * Math.exp(-t * 28));
  return fadeOut(withStick(tense, rate, stick, 0.035, 2600), rate);
}

/** Noise whose colour wanders from one frequency to another: blades, wind, fire, water, paper. */
export function rush(from: number, to: number, { width = 0.6, peak = 0.35, grain = 0 } = {}): Instrument {
  return {
    ring: 0,
    sustains: true,
    play: (_hz, seconds, rate) => {
      const out = buffer(seconds, rate);
      const source = noise(from + to);
      const grains = noise(5);
      let low = 0;
      let band = 0;
      let f = 0;
      let open = 1;
      let target = 1;
      for (let i = 0; i < out.length; i++) {
        const t = i / out.length;
        if (i % 32 === 0) {
          f = 2 * Math.sin((Math.PI * Math.min(from * (to / from) ** t, rate / 6.5)) / rate);
          if (grain && i % 256 === 0) target = grains() > grain * 2 - 1 ? 1 : 0.08;
        }
        open += (target - open) * 0.02;
        const high = source() - low - width * band;
        band += f * high;
        low += f * band;
        const swell = t < peak ? t / peak : (1 - t) / (1 - peak);
        out[i] = band * swell * swell * open * 0.6;
      }
      return out;
    },
  };
}

const bump = (hz: number, centre: number, width: number) => Math.exp(-(((hz - centre) / width) ** 2));

const zhengString: StringOptions = { bright: 4800, decay: 5, at: 0.16, nail: 0.26, damp: 0.28 };

/** Long zither with bright, ringing strings; a held note trembles under the left hand. */
export const zheng: Instrument = {
  ring: 2.4,
  play: (hz, seconds, rate) => {
    const note = pluck(hz, seconds, rate, zhengString);
    return hz < 280 ? note : bend(note, rate, (t) => 0.14 * Math.min(1, Math.max(0, t - 0.25) * 3) * Math.sin(t * 33));
  },
};

/** Old seven-string zither: dark and calm. */
export const qin: Instrument = {
  ring: 3.2,
  play: (hz, seconds, rate) => pluck(hz, seconds, rate, { bright: 2200, decay: 6, at: 0.2, nail: 0.08, damp: 0.4 }),
};

/** Lute: short and lively. */
export const pipa: Instrument = {
  ring: 0.9,
  play: (hz, seconds, rate) => pluck(hz, seconds, rate, { bright: 4200, decay: 1.3, at: 0.1, nail: 0.35, damp: 0.42 }),
};

/** Moon lute: round and dry, a little cheeky. */
export const yueqin: Instrument = {
  ring: 0.7,
  play: (hz, seconds, rate) => pluck(hz, seconds, rate, { bright: 2600, decay: 0.9, at: 0.22, nail: 0.2, damp: 0.45 }),
};

/** Lute with five fingers rolling over the string for as long as the note is held. */
export const pipaRoll: Instrument = {
  ring: 0.35,
  sustains: true,
  play: (hz, seconds, rate) => {
    const finger = pipa.play(hz, Math.min(0.4, seconds), rate);
    const out = buffer(seconds, rate);
    const last = out.length - finger.length;
    for (let n = 0, start = 0; start <= last; n++, start += Math.round(rate * (n % 5 ? 0.066 : 0.074))) {
      const touch = n % 5 ? 0.5 : 0.62;
      for (let i = 0; i < finger.length; i++) out[start + i] += finger[i] * touch;
    }
    return out;
  },
};

/** Two-string fiddle, close to a human voice. */
export const erhu: Instrument = {
  ring: 0.14,
  sustains: true,
  play: (hz, seconds, rate) =>
    sustain(hz, seconds, rate, {
      partial: (n, f) => (0.55 + 1.3 * bump(f, 750, 380) + 0.9 * bump(f, 1900, 600) + 0.35 * bump(f, 3300, 900)) / n ** 1.15,
      attack: 0.09,
      release: 0.16,
      vibrato: [0.24, 5.6],
      scoop: 0.7,
      air: 0.25,
    }),
};

/** End-blown flute: soft, breathy, low. */
export const xiao: Instrument = {
  ring: 0.16,
  sustains: true,
  play: (hz, seconds, rate) =>
    sustain(hz, seconds, rate, {
      partial: (n) => [0, 1, 0.22, 0.16, 0.05, 0.025][n] ?? 0,
      attack: 0.11,
      release: 0.2,
      vibrato: [0.13, 4.6],
      scoop: 0.3,
      air: 0.8,
    }),
};

/** Side-blown flute with its buzzing skin: bright and cheerful. */
export const dizi: Instrument = {
  ring: 0.09,
  sustains: true,
  play: (hz, seconds, rate) =>
    sustain(hz, seconds, rate, {
      partial: (n, f) => (n === 1 ? 1 : 0.75 / n + 0.3 * bump(f, 3200, 1200)),
      attack: 0.035,
      release: 0.1,
      vibrato: [0.16, 5.8],
      scoop: 0.5,
      air: 0.5,
    }),
};

/** Shawm with its flared bell: weddings, funerals and battles can't do without it. */
export const suona: Instrument = {
  ring: 0.08,
  sustains: true,
  play: (hz, seconds, rate) =>
    sustain(hz, seconds, rate, {
      partial: (n, f) => (0.3 + 1.5 * bump(f, 1150, 450) + 1.1 * bump(f, 2700, 800)) / n ** 0.4,
      attack: 0.03,
      release: 0.07,
      vibrato: [0.22, 6.2],
      scoop: 0.9,
      air: 0.12,
    }),
};

/** Bronze bell with a long hum. */
export const bell: Instrument = {
  ring: 3,
  play: (hz, seconds, rate) =>
    fadeOut(
      strike(hz, seconds, rate, [
        [0.5, 0.12, 3.4],
        [1, 0.3, 2.8],
        [1.19, 0.12, 2],
        [2.01, 0.16, 1.5],
        [2.74, 0.09, 0.9],
        [4.1, 0.05, 0.5],
      ]),
      rate,
      0.2,
    ),
};

/** Oil lamp's bowl, stroked by its wick knife: two notes so close that they breathe. */
export const bowl: Instrument = {
  ring: 3,
  play: (hz, seconds, rate) =>
    fadeOut(
      strike(hz, seconds, rate, [
        [1, 0.24, 5],
        [1.004, 0.16, 5],
        [2.72, 0.1, 2.6],
        [2.73, 0.05, 2.6],
        [5.12, 0.03, 0.9],
      ]),
      rate,
      0.6,
    ),
};

/** Small high chime: wind at the eaves, coins, stars. */
export const chime: Instrument = {
  ring: 1.3,
  play: (hz, seconds, rate) =>
    fadeOut(
      strike(hz, seconds, rate, [
        [1, 0.3, 1.3],
        [2.76, 0.12, 0.5],
        [5.4, 0.05, 0.2],
      ]),
      rate,
      0.1,
    ),
};

/** Hammer on iron. */
export const anvil: Instrument = {
  ring: 0.8,
  play: (hz, seconds, rate) =>
    fadeOut(
      withStick(
        strike(hz, seconds, rate, [
          [1, 0.14, 0.35],
          [2.32, 0.2, 0.8],
          [3.87, 0.14, 0.6],
          [5.13, 0.1, 0.45],
        ]),
        rate,
        0.5,
        0.02,
        7000,
      ),
      rate,
    ),
};

/** Wood block; low notes are a table, high ones a clapper. */
export const block: Instrument = {
  ring: 0.16,
  play: (hz, seconds, rate) =>
    fadeOut(
      withStick(
        strike(hz, seconds, rate, [
          [1, 0.5, 0.11],
          [2.57, 0.22, 0.05],
          [4.2, 0.08, 0.03],
        ]),
        rate,
        0.16,
        0.006,
        5000,
      ),
      rate,
      0.02,
    ),
};

/** Hall drum; it sounds more than an octave below its written note. */
export const drum: Instrument = { ring: 0.9, play: (hz, seconds, rate) => skin(hz * 0.38, seconds, rate, 0.85, 0.35) };

/** Small hard drum that leads the others. */
export const bangu: Instrument = { ring: 0.2, play: (hz, seconds, rate) => skin(hz, seconds, rate, 0.16, 0.7) };

const brass = (spread: number, decay: number): Mode[] =>
  Array.from({ length: 14 }, (_, i) => [
    1 + spread * (i + 0.31 * Math.sin(i * 2.4)),
    0.2 / (1 + i * 0.16),
    decay / (1 + i * 0.17),
  ]);

/** Opera gong: its note bends upward after the blow. */
export const gong: Instrument = {
  ring: 1.1,
  play: (hz, seconds, rate) =>
    fadeOut(
      bend(
        withStick(strike(hz, seconds, rate, brass(0.52, 1.1)), rate, 0.3, 0.03, 3000),
        rate,
        (t) => 2.2 * (1 - Math.exp(-t * 7)) - 1,
      ),
      rate,
      0.1,
    ),
};

/** Great gong: opens slowly and sinks. */
export const tamtam: Instrument = {
  ring: 3.6,
  play: (hz, seconds, rate) => {
    const out = strike(hz, seconds, rate, brass(0.37, 4));
    const opening = Math.min(out.length, Math.round(rate * 0.12));
    for (let i = 0; i < opening; i++) out[i] *= 0.35 + (0.65 * i) / opening;
    return fadeOut(
      bend(out, rate, (t) => 0.8 * Math.exp(-t * 3)),
      rate,
      0.4,
    );
  },
};

/** Pair of cymbals. */
export const cymbal: Instrument = {
  ring: 0.7,
  play: (hz, seconds, rate) => {
    const out = strike(hz * 4, seconds, rate, brass(0.43, 0.6));
    const hiss = noise(11);
    let previous = 0;
    for (let i = 0; i < out.length; i++) {
      const value = hiss();
      out[i] = out[i] * 0.5 + (value - previous) * 0.16 * Math.exp((-i / rate) * 9);
      previous = value;
    }
    return fadeOut(out, rate);
  },
};
