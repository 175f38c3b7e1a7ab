import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { SoundData } from '../engine/sounddata';
import { Piece } from './music';

/** The sound card's clock, and what began on it. */
const card = { currentTime: 0, heard: [] as string[] };
const slider = () => ({ setTargetAtTime: () => {}, value: 1 });
const socket = () => ({ connect: socket, disconnect: () => {} });
class Source {
  constructor(
    _: unknown,
    private readonly options: { buffer: string },
  ) {}
  connect = socket;
  start = (at: number) => void card.heard.push(`${this.options.buffer} ${at}`);
  stop = () => {};
}

vi.mock('./studio', () => ({ bufferOf: async ({ key }: SoundData) => key }));
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('AudioBufferSourceNode', Source);
  vi.stubGlobal('GainNode', function gain() {
    return { ...socket(), gain: slider() };
  });
  Object.assign(card, { currentTime: 0, heard: [] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Bars of two seconds, chapters of ten bars that ring on for three seconds. */
const chapters = (name: string, count: number): SoundData[] =>
  Array.from({ length: count }, (_, i) => ({ key: `${name}${i + 1}`, duration: 23, ring: 3, bar: 2 }));
const output = { context: card, connect: socket } as unknown as GainNode;

async function wait(seconds: number, silent = false): Promise<void> {
  for (let i = 0; i < seconds * 10; i++) {
    if (!silent) card.currentTime = Math.round((card.currentTime + 0.1) * 10) / 10;
    await vi.advanceTimersByTimeAsync(100);
  }
}

test('chapters follow each other on the beat, also after the page was out of sight, and whoever comes back hears the next one', async () => {
  const row = chapters('home', 3);
  const play = () =>
    new Piece(
      () => row,
      () => '',
      () => {},
    );
  const evening = play();
  await evening.goOn(output);
  await wait(25);
  await wait(100, true);
  await wait(5);
  evening.stop(card.currentTime);
  await wait(60);
  await play().goOn(output);
  expect(card.heard).toEqual(['home1 0', 'home2 20', 'home3 90']);
});

test('the music turns to a new mood at a bar, and not at all for a short look', async () => {
  const rows: Record<string, SoundData[]> = { city: chapters('city', 2), fair: chapters('fair', 2) };
  let mood = 'city';
  const piece = new Piece(
    (mood) => rows[mood],
    () => mood,
    () => {},
  );
  const turn = (to: string) => {
    mood = to;
    void piece.goOn(output);
  };
  await piece.goOn(output);
  turn('city');
  await wait(5);
  turn('fair');
  await wait(0.5);
  turn('city');
  await wait(4);
  expect(card.heard).toEqual(['city1 0']);
  turn('fair');
  await wait(5);
  turn('city');
  await wait(5);
  expect(card.heard).toEqual(['city1 0', 'fair1 12', 'city2 16']);
});
