/*
 * Renders sounds by name and measures the samples themselves instead of comparing them with stored
 * recordings. The names come from the tables of effects and tunes, the game's own list and
 * numbered runs; an effect must give one channel and music two. Levels are compared after adding
 * the decibels of the volume in play, so the limits describe the sound as it is played. Other
 * tests cover unknown names, repeatability, tuning and processor time.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { GXMusic } from '../../data/gxmusic';
import { sound } from '.';
import { effects } from './effects';
import { erhu, type Instrument, pipa, qin, xiao, zheng } from './instruments';
import { loudness, onPhone } from './loudness';
import { tunes } from './tunes';

const RATE = 32000;
/** How loud the game plays them. */
const EFFECTS = 1.3;
/**
 * As decibels these are added to the rendered level: 0.2 takes away about 14, 0.8 about 2. A tune
 * without an entry gets NaN for its level, and its checks fail.
 */
const VOLUMES: Record<string, number> = { mainmusic: 0.2, fightmusic: 0.2, pvemusic: 0.8, guidemusic: 0.8, randompetmusic: 1 };

const render = (name: string, rate = RATE) => sound(name).render!(rate);
const decibels = (volume: number) => 20 * Math.log10(volume);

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
/**
 * The lists in voices.ts hold 72 generals and 28 beauties, so the runs of 73 and 29 each reach one
 * id beyond them, where the voice is chosen by number.
 */
const effectNames = [
  ...new Set([...single, ...Object.keys(effects)]),
  ...numbered('attack_', 12),
  ...numbered('hurt_', 12),
  ...numbered('buff_', 12),
  ...numbered('pet_200', 73),
  ...numbered('beautysound_300', 29),
  'beautysound_5',
  'beautysound_205',
];

test('a full-scale tone is as loud as the standard of loudness says', () => {
  // One channel holds the sine and the other is silent. A full-scale sine has a mean power of one
  // half, and 10 * log10(0.5) is -3.01.
  const tone = Float32Array.from({ length: RATE }, (_, i) => Math.sin((2 * Math.PI * 997 * i) / RATE));
  expect(loudness([tone, tone.map(() => 0)], RATE, true)).toBeCloseTo(-3.01, 1);
});

test('effects lie within a narrow range of loudness, are heard on a phone, never clip, and begin and end in silence', () => {
  for (const name of effectNames) {
    const { duration } = sound(name);
    const [samples, ...others] = render(name);
    const level = loudness([samples], RATE) + decibels(EFFECTS);
    expect(others, name).toHaveLength(0);
    expect(samples.length, name).toBe(Math.round(duration * RATE));
    expect(duration, name).toBeLessThan(4);
    // The rounding in finish stays below 0.72 for effects, and 0.72 * 1.3 is 0.936, just under
    // this limit. Raising that ceiling or EFFECTS can break it.
    expect(measure(samples).peak * EFFECTS, name).toBeLessThan(0.95);
    expect(level, name).toBeGreaterThan(-28);
    expect(level, name).toBeLessThan(-14);
    for (const { key } of sound(name).turns?.('home') ?? [{ key: name }]) {
      const [take] = render(key);
      expect(loudness([take], RATE) - loudness([onPhone(take, RATE)], RATE), `${key} on a phone`).toBeLessThan(9);
    }
    expect(Math.abs(samples[0]), name).toBeLessThan(0.03);
    expect(Math.abs(samples.at(-1)!), name).toBeLessThan(0.001);
  }
});

test('whatever the tables play exists', () => {
  const column = (table: string, name: string) => {
    const [head, ...rows] = readFileSync(`assets/csv/${table}.csv`, 'utf8').trim().split('\n');
    // A negative place, counted from the end of the row, so that commas inside the text of an
    // earlier column do not shift it. With five columns and the wanted one fourth, it is 3 - 5 =
    // -2.
    const place = head.trim().split(',').indexOf(name) - head.split(',').length;
    return new Set(rows.map((row) => row.trim().split(',').at(place)!));
  };
  const told = [...column('t_plot', 'sound')].filter(Boolean);
  // Guards against a misspelt column or an empty table, with which the loop below would check
  // nothing and pass.
  expect(told.length).toBeGreaterThan(50);
  for (const name of told) expect(() => sound(name)).not.toThrow();
});

describe.each(music)('%s', (name) => {
  const moods = Object.keys(tunes[name]);
  const chapters = moods.flatMap((mood) => sound(name).turns!(mood));

  test('has chapters that are equally loud, also on a phone, without a gap, and ring on at their end', () => {
    for (const { key, duration, ring, bar, render } of chapters) {
      const channels = render!(RATE);
      const level = loudness(channels, RATE, true) + decibels(VOLUMES[name]);
      expect(channels, key).toHaveLength(2);
      // For mainmusic the chapters are made at -11, and the volume of 0.2 brings that to about
      // -25, half a unit from the middle.
      expect(Math.abs(level + 24.5), key).toBeLessThan(2);
      const phone = channels.map((samples) => onPhone(samples, RATE));
      expect(level - loudness(phone, RATE, true) - decibels(VOLUMES[name]), `${key} on a phone`).toBeLessThan(6.5);
      expect((duration - ring!) / bar!, key).toBeCloseTo(8);
      for (const samples of channels) {
        expect(samples.length, key).toBe(Math.round(duration * RATE));
        expect(measure(samples).peak * VOLUMES[name], key).toBeLessThan(0.7);
        expect(Math.abs(samples.at(-1)!), key).toBeLessThan(0.001);
        // Here the eight bars end and the next chapter would begin. The quarter second after it
        // must still sound, or the ring would leave a gap.
        const seam = Math.round((duration - ring!) * RATE);
        expect(measure(samples.subarray(seam, seam + RATE / 4)).rms * VOLUMES[name], key).toBeGreaterThan(0.0001);
        for (let start = 0; start + 4 * RATE < seam; start += 4 * RATE)
          expect(measure(samples.subarray(start, start + 4 * RATE)).rms * VOLUMES[name], key).toBeGreaterThan(0.004);
      }
    }
  });
});

test('the same name always sounds the same, other ids sound different', () => {
  const samples = (name: string) => Buffer.concat(render(name, 16000).map(({ buffer }) => Buffer.from(buffer)));
  for (const name of ['guidemusic/home/0', 'tap', 'attack_07', 'pet_20029'])
    expect(samples(name).equals(samples(name)), name).toBe(true);
  for (const [one, other] of [
    ['attack_01', 'attack_11'],
    ['pet_20003', 'pet_20006'],
    ['beautysound_5', 'beautysound_105'],
  ]) {
    expect(samples(one).equals(samples(other)), one).toBe(false);
  }
});

// Plain objects inherit constructor and toString, so a bare lookup in a table would find something
// for them. The message must also contain the name.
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
  // Four waves are compared instead of one for a finer result: at 440 Hz a lag of one sample is
  // about 6 cents, against 24 for a single wave. The search covers 3% to either side, about 50
  // cents, so a note further off is not measured correctly.
  const period = (4 * RATE) / hz;
  let best = Math.floor(period * 0.97);
  for (let lag = best; lag <= period * 1.03; lag++) if (likeness(lag) > likeness(best)) best = lag;
  const [before, top, after] = [best - 1, best, best + 1].map(likeness);
  // Lays a parabola through the best lag and its neighbours and takes its top, which gives
  // fractions of a sample.
  const lag = best + (before - after) / (2 * (before - 2 * top + after));
  return 1200 * Math.log2(period / lag);
}

test('strings and flutes are in tune with each other', () => {
  for (const instrument of [zheng, qin, pipa, erhu, xiao]) {
    for (const hz of [293.66, 440, 987.77]) expect(Math.abs(detune(instrument, hz))).toBeLessThan(12);
  }
});

// On an idle machine 12 ms and 100 ms; the limits leave room for a busy one.
test('effects and music are worked out quickly', () => {
  const fastest = (name: string, times: number) => {
    const spent = Array.from({ length: times }, () => {
      // Time of the processor, so that a busy machine does not count.
      const start = process.cpuUsage();
      render(name, 48000);
      return process.cpuUsage(start).user / 1000;
    });
    // Warming up and disturbances only add time, so the smallest value is the steadiest.
    return Math.min(...spent);
  };
  for (const name of single) expect(fastest(name, 4), name).toBeLessThan(80);
  for (const name of music) expect(fastest(`${name}/home/0`, 2), name).toBeLessThan(1200);
});
