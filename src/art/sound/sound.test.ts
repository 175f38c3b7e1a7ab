import { describe, expect, test } from 'vitest';
import { GXMusic } from '../../data/gxmusic';
import { sound } from '.';
import { erhu, type Instrument, pipa, qin, xiao, zheng } from './instruments';
import { read } from './score';
import { tunes } from './tunes';

const RATE = 32000;
const render = (name: string, rate = RATE) => sound(name).render!(rate);

function measure(samples: Float32Array) {
  let peak = 0;
  let power = 0;
  for (const sample of samples) {
    peak = Math.max(peak, Math.abs(sample));
    power += sample * sample;
  }
  return { peak, rms: Math.sqrt(power / samples.length) };
}

const numbered = (prefix: string, last: number) =>
  Array.from({ length: last }, (_, i) => `${prefix}${String(i + 1).padStart(2, '0')}`);
const music = Object.keys(tunes);
const single = Object.values(GXMusic).filter((name) => !name.endsWith('_') && !music.includes(name));
const effects = [
  ...single,
  'systemunlock',
  ...numbered('attack_', 11),
  ...numbered('hurt_', 11),
  ...numbered('buff_', 12),
  ...numbered('pet_200', 73),
  ...numbered('beautysound_300', 29),
  'beautysound_5',
  'beautysound_205',
];

test('effects are heard, never clip at their playing volume of 1.3, and begin and end in silence', () => {
  for (const name of effects) {
    const { duration, loop } = sound(name);
    const [samples, ...others] = render(name);
    const { peak, rms } = measure(samples);
    expect(others, name).toHaveLength(0);
    expect(loop, name).toBe(false);
    expect(samples.length, name).toBe(Math.round(duration * RATE));
    expect(duration, name).toBeLessThan(4);
    expect(peak * 1.3, name).toBeLessThan(0.95);
    expect(rms, name).toBeGreaterThan(0.015);
    expect(Math.abs(samples[0]), name).toBeLessThan(0.03);
    expect(Math.abs(samples.at(-1)!), name).toBeLessThan(0.001);
  }
});

describe.each(music)('%s', (name) => {
  const channels = render(name);

  test('is as loud all the way through as music should be', () => {
    expect(channels).toHaveLength(2);
    for (const samples of channels) {
      expect(samples.length).toBe(Math.round(sound(name).duration * RATE));
      expect(measure(samples).peak).toBeLessThan(0.98);
      for (let start = 0; start < samples.length; start += 4 * RATE) {
        expect(measure(samples.subarray(start, start + 4 * RATE)).rms).toBeGreaterThan(0.015);
      }
    }
  });

  test('runs from its end into its beginning like from any other bar to the next', () => {
    // The last notes must ring on over the seam: a gap or a jump there would be heard once a minute.
    for (const samples of channels) {
      const jump = (i: number) => Math.abs(samples[(i + 1) % samples.length] - samples[i]);
      expect(jump(samples.length - 1)).toBeLessThan(0.03);
      expect(measure(samples.subarray(0, 40)).rms).toBeGreaterThan(0.0005);
    }
  });

  test('has parts that fit into it a whole number of times', () => {
    const lengths = tunes[name].parts.map(([, notes]) => read(notes).steps);
    for (const length of lengths) expect(Math.max(...lengths) % length).toBe(0);
    expect(Math.max(...lengths) % 8).toBe(0);
  });
});

test('the same name always sounds the same, other ids sound different', () => {
  const samples = (name: string) => Buffer.concat(render(name, 16000).map(({ buffer }) => Buffer.from(buffer)));
  for (const name of ['guidemusic', 'tap', 'attack_07', 'pet_20029'])
    expect(samples(name).equals(samples(name)), name).toBe(true);
  for (const [one, other] of [
    ['attack_01', 'attack_11'],
    ['pet_20003', 'pet_20006'],
    ['beautysound_5', 'beautysound_105'],
  ]) {
    expect(samples(one).equals(samples(other)), one).toBe(false);
  }
});

test.each(['nosuchsound', 'attack', 'constructor', 'pet_x', 'toString_1'])('an unknown name "%s" throws', (name) => {
  expect(() => sound(name)).toThrow(name);
});

/** Cents by which a note is off, from the distance of equal waves. */
function detune(instrument: Instrument, hz: number) {
  const samples = instrument.play(hz, 1, RATE);
  const from = Math.round(RATE * 0.12);
  const likeness = (lag: number) => {
    let sum = 0;
    for (let i = from; i < from + 6000; i++) sum += samples[i] * samples[i + lag];
    return sum;
  };
  const period = (4 * RATE) / hz;
  let best = Math.floor(period * 0.97);
  for (let lag = best; lag <= period * 1.03; lag++) if (likeness(lag) > likeness(best)) best = lag;
  const [before, top, after] = [best - 1, best, best + 1].map(likeness);
  const lag = best + (before - after) / (2 * (before - 2 * top + after));
  return 1200 * Math.log2(period / lag);
}

test('strings and flutes are in tune with each other', () => {
  for (const instrument of [zheng, qin, pipa, erhu, xiao]) {
    for (const hz of [293.66, 440, 987.77]) expect(Math.abs(detune(instrument, hz))).toBeLessThan(12);
  }
});

// On an idle machine 12 ms and 300 ms; the limits leave room for a busy one.
test('effects and music are worked out quickly', () => {
  const fastest = (name: string, times: number) => {
    const spent = Array.from({ length: times }, () => {
      // Time of the processor, so that a busy machine does not count.
      const start = process.cpuUsage();
      render(name, 48000);
      return process.cpuUsage(start).user / 1000;
    });
    return Math.min(...spent);
  };
  for (const name of single) expect(fastest(name, 4), name).toBeLessThan(80);
  for (const name of music) expect(fastest(name, 2), name).toBeLessThan(2500);
});
