/*
 * Runs `Piece` against a fake sound card and fake timers, and checks which chapters began and at
 * what second. The fake sources write into `card.heard`, while `wait` moves clock and timers
 * together, or the timers alone. Whose turn it is in a row outlives a test, so each test uses
 * chapter names of its own.
 */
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
  private at = 0;
  private get name(): string {
    return `${this.options.buffer} ${this.at}`;
  }
  start(at: number): void {
    this.at = at;
    card.heard.push(this.name);
  }
  /** Stopped before its beginning, it isn't heard. */
  stop(at: number): void {
    if (at <= this.at) card.heard = card.heard.filter((name) => name !== this.name);
  }
}

// The buffer is just the sound's key, which is how a chapter's name gets into `card.heard`.
vi.mock('./studio', () => ({ bufferOf: async ({ key }: SoundData) => key }));
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('AudioBufferSourceNode', Source);
  // A plain function, since `new` fails on an arrow; the object it returns becomes the node.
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
    // Moved before the timers, so that what fires in this step sees the new time. Rounding keeps
    // the tenths from drifting.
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
  // The first piece stopped at 30, before home3 was handed over at 34, so its turn is still to
  // come.
  await play().goOn(output);
  expect(card.heard).toEqual(['home1 0', 'home2 20', 'home3 90']);
});

/** A piece with chapters for these moods, and what turns it to one of them. */
function music(...moods: string[]) {
  const rows = Object.fromEntries(moods.map((mood) => [mood, chapters(mood, 2)]));
  let [mood] = moods;
  const piece = new Piece(
    (mood) => rows[mood],
    () => mood,
    () => {},
  );
  return (to: string) => {
    mood = to;
    return piece.goOn(output);
  };
}

test('the music turns to a new mood at a bar, and not at all for a short look', async () => {
  const turn = music('city', 'fair');
  await turn('city');
  await turn('city');
  await wait(5);
  await turn('fair');
  await wait(0.5);
  await turn('city');
  await wait(4);
  expect(card.heard).toEqual(['city1 0']);
  // At 9.5 the bar is ceil((9.5 + 0.5 + 1) / 2) = 6, so fair1 begins at 12. From there, the turn
  // at 14.5 gives 12 + 2 * 2 = 16.
  await turn('fair');
  await wait(5);
  await turn('city');
  await wait(5);
  expect(card.heard).toEqual(['city1 0', 'fair1 12', 'city2 16']);
});

test('what a call interrupts in the last bars of a chapter goes on there, in the mood of that moment', async () => {
  const turn = music('road', 'cell');
  await turn('road');
  await wait(16);
  await wait(60, true);
  // By now road2 is set to begin at 20. Bars counted from there give ceil((16 + 1.5 - 20) / 2) =
  // -1, so cell1 begins at 18 and road2 is stopped unheard.
  await turn('cell');
  await wait(60, true);
  await wait(10);
  expect(card.heard).toEqual(['road1 0', 'cell1 18']);
});
