import { writeFileSync } from 'node:fs';
import type { ViteDevServer } from 'vite';

const RATE = 32000;
/** How loud the game plays them. */
const EFFECTS = 1.3;
const MUSIC: Record<string, number> = { mainmusic: 0.2, fightmusic: 0.2, pvemusic: 0.8, guidemusic: 0.8 };

/**
 * `node tools/run.mjs sound` tells how loud every sound and every chapter of music is as the game plays it, its highest peak, and
 * how long it took to work out; `node tools/run.mjs sound mainmusic/road/0` also writes it to `.shots/` to be heard.
 */
export default async function measure(server: ViteDevServer, names: string[]): Promise<void> {
  const { sound } = (await server.ssrLoadModule('/src/art/sound/index.ts')) as typeof import('../src/art/sound');
  const { loudness } = (await server.ssrLoadModule('/src/art/sound/loudness.ts')) as typeof import('../src/art/sound/loudness');
  const { effects } = (await server.ssrLoadModule('/src/art/sound/effects.ts')) as typeof import('../src/art/sound/effects');
  const { tunes } = (await server.ssrLoadModule('/src/art/sound/tunes.ts')) as typeof import('../src/art/sound/tunes');
  const chapters = Object.entries(tunes).flatMap(([name, piece]) =>
    Object.entries(piece).flatMap(([mood, scores]) => scores.map((_, n) => `${name}/${mood}/${n}`)),
  );
  const numbered = ['attack_', 'buff_'].flatMap((family) =>
    Array.from({ length: 12 }, (_, i) => family + String(i + 1).padStart(2, '0')),
  );
  const all = [...chapters, ...Object.keys(effects), ...numbered, 'pet_20003', 'pet_20029', 'beautysound_30005'];
  for (const name of names.length ? names : all) {
    const start = performance.now();
    const { duration, render, turns } = sound(name);
    const channels = (render ?? turns!('home')[0].render!)(RATE);
    const spent = performance.now() - start;
    const isMusic = channels.length > 1;
    const volume = isMusic ? (MUSIC[name.split('/')[0]] ?? 1) : EFFECTS;
    let peak = 0;
    for (const channel of channels) for (const sample of channel) peak = Math.max(peak, Math.abs(sample) * volume);
    const level = loudness(channels, RATE, isMusic) + 20 * Math.log10(volume);
    console.log(
      `${name.padEnd(22)} ${duration.toFixed(2).padStart(6)} s ${level.toFixed(1).padStart(6)} LUFS  peak ${peak.toFixed(2)} ${spent.toFixed(0).padStart(5)} ms`,
    );
    if (names.length) writeFileSync(`.shots/${name.replaceAll('/', '-')}.wav`, wav(channels, volume));
  }
}

function wav(channels: Float32Array[], volume: number): Buffer {
  const count = channels[0].length * channels.length;
  const file = Buffer.alloc(44 + count * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + count * 2, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(channels.length, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE * 2 * channels.length, 28);
  file.writeUInt16LE(2 * channels.length, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(count * 2, 40);
  for (let i = 0; i < count; i++) {
    const sample = channels[i % channels.length][Math.floor(i / channels.length)] * volume;
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, sample)) * 32767), 44 + i * 2);
  }
  return file;
}
