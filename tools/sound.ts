/*
 * Renders sounds to samples, measures them at the volume the game would use, and prints a line of
 * figures for each. `measure` goes through the names it is given, or through the list from
 * `everything` if there are none; just the given ones also go through `wav` into a file. The
 * volume counts twice: as decibels added to the loudness, and as a factor on the samples.
 */
import { writeFileSync } from 'node:fs';
import type { ViteDevServer } from 'vite';
import { sound } from '../src/art/sound';
import { effects } from '../src/art/sound/effects';
import { loudness, onPhone } from '../src/art/sound/loudness';
import { tunes } from '../src/art/sound/tunes';
import { RATE } from '../src/browser/studio';

/** How loud the game plays music; effects have all the same volume. */
const MUSIC: Record<string, number> = { mainmusic: 0.2, fightmusic: 0.2, pvemusic: 0.8, guidemusic: 0.8, randompetmusic: 1 };
const EFFECTS = 1.3;

function everything(): string[] {
  const chapters = Object.keys(tunes).flatMap((name) =>
    Object.keys(tunes[name]).flatMap((mood) => sound(name).turns!(mood).map(({ key }) => key)),
  );
  const numbered = ['attack_', 'buff_'].flatMap((family) =>
    Array.from({ length: 12 }, (_, i) => family + String(i + 1).padStart(2, '0')),
  );
  return [...chapters, ...Object.keys(effects), ...numbered];
}

/**
 * `node tools/run.mjs sound` tells how loud every sound and every chapter of music is as the game plays it, also on a phone's own
 * speaker, and its highest peak; `node tools/run.mjs sound mainmusic/road/0` also writes it to `.shots/`, to be heard.
 */
export default function measure(_: ViteDevServer, names: string[]): void {
  for (const name of names.length ? names : everything()) {
    const { duration, render, turns } = sound(name);
    // A name without a `render` of its own is judged by the first turn of its mood 'home'.
    const channels = (render ?? turns!('home')[0].render!)(RATE);
    const isMusic = channels.length > 1;
    const volume = isMusic ? MUSIC[name.split('/')[0]] : EFFECTS;
    let peak = 0;
    for (const channel of channels) for (const sample of channel) peak = Math.max(peak, Math.abs(sample) * volume);
    // Loudness is in decibels, so the factor becomes an addend: a volume of 0.2 lowers it by about
    // 14, and 1.3 raises it by about 2.3.
    const [level, phone] = [channels, channels.map((samples) => onPhone(samples, RATE))].map((heard) =>
      (loudness(heard, RATE, isMusic) + 20 * Math.log10(volume)).toFixed(1).padStart(7),
    );
    console.log(
      `${name.padEnd(24)}${duration.toFixed(1).padStart(5)} s${level} LUFS${phone} on a phone  peak ${peak.toFixed(2)}`,
    );
    if (names.length) writeFileSync(`.shots/${name.replaceAll('/', '-')}.wav`, wav(channels, volume));
  }
}

function wav(channels: Float32Array[], volume: number): Buffer {
  const frame = 2 * channels.length;
  const size = channels[0].length * frame;
  const file = Buffer.alloc(44 + size);
  file.write('RIFF    WAVEfmt ', 'latin1');
  file.writeUInt32LE(36 + size, 4);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(channels.length, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * frame, 28);
  file.writeUInt16LE(frame, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36, 'latin1');
  file.writeUInt32LE(size, 40);
  // The channels alternate, two bytes a sample, so a stereo frame has 4 bytes. Clamping is needed
  // because 0.9 at a volume of 1.3 gives 1.17, which wouldn't fit into 16 bits.
  channels.forEach((samples, side) => {
    samples.forEach((sample, i) => {
      file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, sample * volume)) * 32767), 44 + i * frame + side * 2);
    });
  });
  return file;
}
