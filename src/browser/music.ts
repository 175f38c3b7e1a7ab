import type { SoundData } from '../engine/sounddata';
import { bufferOf } from './studio';

/** Seconds before the end of a chapter at which the next one is made. */
const AHEAD = 6;
/** Seconds before its beginning at which a new mood is handed to the sound card: the page may be busy when it is due. */
const HANDOVER = 0.5;
/** A mood that lasts for less isn't worth turning to. */
const PATIENCE = 1;
/** Seconds in which the old mood dies away to about a third. */
const TURNING = 0.5;

/** The next sound of each row, as an index, by the key of the row's first sound. */
const places = new Map<string, number>();
const nextOf = (row: readonly SoundData[]): SoundData => row[places.get(row[0].key) ?? 0];
const pass = (row: readonly SoundData[], sound: SoundData): void =>
  void places.set(row[0].key, (row.indexOf(sound) + 1) % row.length);

/** The sound whose turn it is; the next time it's another's. */
export function takeTurn(row: readonly SoundData[]): SoundData {
  const sound = nextOf(row);
  pass(row, sound);
  return sound;
}
const lengthOf = ({ duration, ring = 0 }: SoundData): number => duration - ring;

interface Chapter {
  readonly sound: SoundData;
  readonly row: readonly SoundData[];
  readonly began: number;
  readonly source: AudioBufferSourceNode;
  readonly gain: GainNode;
}

/**
 * A piece of music in chapters: each is set onto the last notes of the one before, and whoever comes back hears the next one.
 * When the mood changes, the piece turns to a chapter of the new one at the next bar.
 */
export class Piece {
  /** The latest that the sound card has; its beginning may be still to come, while the one before sounds. */
  private now: Chapter | null = null;
  private before: Chapter | null = null;
  /** Made and not yet begun. */
  private ready: { readonly sound: SoundData; readonly buffer: Promise<AudioBuffer> } | null = null;
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** Counts what was decided: only the latest holds. */
  private plan = 0;

  constructor(
    private readonly turns: NonNullable<SoundData['turns']>,
    private readonly mood: () => string,
    private readonly onEnd: (error?: unknown) => void,
  ) {
    // Browsers play nothing before the first touch, but the music can be made meanwhile.
    this.make(nextOf(turns(mood())));
  }

  private make(sound: SoundData): Promise<AudioBuffer> {
    if (this.ready?.sound !== sound) this.ready = { sound, buffer: bufferOf(sound) };
    this.ready.buffer.catch(() => {});
    return this.ready.buffer;
  }

  /** Sees what comes next, and when: at the beginning, when the mood has changed, and shortly before a chapter's end. */
  async goOn(output: GainNode): Promise<void> {
    clearTimeout(this.timer);
    const plan = ++this.plan;
    const context = output.context;
    const row = this.turns(this.mood());
    const { now } = this;
    const turns = now !== null && row !== now.row;
    const end = now ? now.began + lengthOf(now.sound) : 0;
    const later = (seconds: number, what: () => void) => {
      this.timer = setTimeout(what, Math.max(20, seconds * 1000));
    };
    const early = end - AHEAD - context.currentTime;
    if (now && !turns && early > 0.1) return later(early, () => void this.goOn(output));

    const sound = nextOf(row);
    let buffer: AudioBuffer;
    try {
      buffer = await this.make(sound);
    } catch (error) {
      if (this.plan === plan) this.onEnd(error);
      return;
    }
    // Meanwhile it was stopped, or the mood has changed once more.
    if (this.plan !== plan) return;
    const bar = now?.sound.bar ?? 1;
    const bars = now ? Math.ceil((context.currentTime + HANDOVER + PATIENCE - now.began) / bar) : 0;
    const at = !now ? context.currentTime : turns ? Math.min(end, now.began + bars * bar) : end;
    const begin = () => {
      const early = at - HANDOVER - context.currentTime;
      // The card's clock stands still while the system keeps the sound to itself.
      if (turns && early > 0) later(early, begin);
      else this.begin(output, row, sound, buffer, at);
    };
    begin();
  }

  private begin(output: GainNode, row: readonly SoundData[], sound: SoundData, buffer: AudioBuffer, at: number): void {
    const { context } = output;
    const { now, before } = this;
    const began = Math.max(at, context.currentTime);
    for (const old of now && now.row !== row ? [now, before] : []) {
      old?.gain.gain.setTargetAtTime(0, began, TURNING);
      old?.source.stop(old.began < began ? began + TURNING * 6 : began);
    }
    const source = new AudioBufferSourceNode(context, { buffer });
    const gain = new GainNode(context);
    source.connect(gain).connect(output);
    source.start(began);
    source.onended = () => {
      gain.disconnect();
      if (this.before?.source === source) this.before = null;
    };
    pass(row, sound);
    this.ready = null;
    this.before = now;
    this.now = { sound, row, began, source, gain };
    void this.goOn(output);
  }

  /** Stops the music; what is sounding may ring on until `at`. */
  stop(at: number): void {
    this.plan++;
    clearTimeout(this.timer);
    for (const chapter of [this.now, this.before]) chapter?.source.stop(at);
  }
}
