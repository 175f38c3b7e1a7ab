import { input } from '../engine/input';
import { reporter } from '../engine/report';
import type { Services } from '../engine/services';
import type { SoundData } from '../engine/sounddata';

/** Seconds of sound kept ready; what was heard the longest ago goes first. */
const KEPT_SECONDS = 400;
const MUSIC_SECONDS = 5;

interface Voice {
  readonly sound: SoundData;
  readonly loop: boolean;
  readonly onEnd?: () => void;
  volume: number;
  gain: GainNode | null;
  source: AudioBufferSourceNode | null;
  /** Where in the sound it was paused, or null while it plays. */
  pausedAt: number | null;
  startedAt: number;
}

const state = {
  context: null as AudioContext | null,
  voices: new Map<number, Voice>(),
  buffers: new Map<string, Promise<AudioBuffer>>(),
  next: 1,
};

/** A browser plays nothing before the player touched the page; loops that were started earlier begin then. */
function unlock(): void {
  if (state.context) return;
  try {
    state.context = new AudioContext();
  } catch {
    return;
  }
  state.context.resume().catch(() => {});
  // The first click's sound should not wait for its worker.
  for (const music of [false, true]) openStudio(music);
  for (const [id, voice] of [...state.voices]) if (voice.loop) void begin(id, voice);
}

function bufferOf(context: AudioContext, sound: SoundData): Promise<AudioBuffer> {
  let buffer = state.buffers.get(sound.key);
  if (buffer) {
    // The last one heard stands at the end of the line to be forgotten.
    state.buffers.delete(sound.key);
  } else {
    buffer = sound.url ? fetchSound(context, sound.url) : renderSound(context, sound);
    buffer.catch(() => state.buffers.delete(sound.key));
  }
  state.buffers.set(sound.key, buffer);
  forget();
  return buffer;
}

async function fetchSound(context: AudioContext, url: string): Promise<AudioBuffer> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`${url}: ${reply.status}`);
  return context.decodeAudioData(await reply.arrayBuffer());
}

interface Studio {
  readonly worker: Worker;
  readonly orders: Map<string, (channels: Float32Array[] | null) => void>;
}
/** One for music and one for short sounds, which must not wait until a long piece is done. */
const studios = new Map<boolean, Studio>();

function openStudio(music: boolean): Studio {
  const worker = new Worker(new URL('./soundworker.ts', import.meta.url), { type: 'module' });
  const studio: Studio = { worker, orders: new Map() };
  const deliver = (key: string, channels: Float32Array[] | null) => {
    studio.orders.get(key)?.(channels);
    studio.orders.delete(key);
  };
  worker.onmessage = ({ data }: MessageEvent<{ key: string; channels: Float32Array[] | null }>) =>
    deliver(data.key, data.channels);
  worker.onerror = () => {
    for (const key of [...studio.orders.keys()]) deliver(key, null);
  };
  studios.set(music, studio);
  return studio;
}

/** Samples from a worker; null when it doesn't know the sound by its name. */
function order(sound: SoundData, rate: number): Promise<Float32Array[] | null> {
  return new Promise((resolve) => {
    const music = sound.duration > MUSIC_SECONDS;
    const studio = studios.get(music) ?? openStudio(music);
    studio.orders.set(sound.key, resolve);
    studio.worker.postMessage({ key: sound.key, rate });
  });
}

async function renderSound(context: AudioContext, sound: SoundData): Promise<AudioBuffer> {
  if (!sound.render) throw new Error('has neither notes nor file');
  const channels = (await order(sound, context.sampleRate)) ?? sound.render(context.sampleRate);
  const buffer = context.createBuffer(channels.length, channels[0].length, context.sampleRate);
  channels.forEach((samples, i) => {
    buffer.getChannelData(i).set(samples);
  });
  return buffer;
}

const lengths = new Map<string, number>();
function forget(): void {
  let total = 0;
  for (const key of [...state.buffers.keys()].reverse()) {
    total += lengths.get(key) ?? 0;
    if (total > KEPT_SECONDS) state.buffers.delete(key);
  }
}

async function begin(id: number, voice: Voice): Promise<void> {
  const { context } = state;
  if (!context) return;
  lengths.set(voice.sound.key, voice.sound.duration);
  try {
    const buffer = await bufferOf(context, voice.sound);
    if (state.voices.get(id) !== voice || voice.pausedAt !== null || voice.source) return;
    start(id, voice, buffer, 0);
  } catch (error) {
    reporter.error(`sound ${voice.sound.key}:`, error);
    if (state.voices.delete(id)) voice.onEnd?.();
  }
}

function start(id: number, voice: Voice, buffer: AudioBuffer, from: number): void {
  const context = state.context!;
  const source = context.createBufferSource();
  source.buffer = buffer;
  source.loop = voice.loop;
  voice.gain = context.createGain();
  voice.gain.gain.value = voice.volume;
  source.connect(voice.gain).connect(context.destination);
  source.onended = () => {
    if (voice.source !== source) return;
    state.voices.delete(id);
    voice.onEnd?.();
  };
  voice.source = source;
  voice.startedAt = context.currentTime - from;
  source.start(0, from);
}

function silence(voice: Voice): void {
  const { source } = voice;
  voice.source = null;
  source?.stop();
  source?.disconnect();
  voice.gain?.disconnect();
}

export const sound: Services['sound'] = {
  play(data, { loop, volume, onEnd }) {
    // An effect that nobody could hear must not sound late.
    if (!state.context && !loop) return 0;
    const id = state.next++;
    const voice: Voice = { sound: data, loop, volume, onEnd, gain: null, source: null, pausedAt: null, startedAt: 0 };
    state.voices.set(id, voice);
    void begin(id, voice);
    return id;
  },
  stop(id) {
    const voice = state.voices.get(id);
    if (!voice) return;
    state.voices.delete(id);
    silence(voice);
  },
  pause(id) {
    const voice = state.voices.get(id);
    if (!voice || voice.pausedAt !== null) return;
    voice.pausedAt = voice.source ? (state.context!.currentTime - voice.startedAt) % (voice.source.buffer?.duration || 1) : 0;
    silence(voice);
  },
  resume(id) {
    const voice = state.voices.get(id);
    if (!voice || voice.pausedAt === null) return;
    const from = voice.pausedAt;
    voice.pausedAt = null;
    const { context } = state;
    if (!context) return;
    bufferOf(context, voice.sound).then(
      (buffer) => {
        if (state.voices.get(id) === voice && voice.pausedAt === null && !voice.source) start(id, voice, buffer, from);
      },
      () => {},
    );
  },
  volume(id, volume) {
    const voice = state.voices.get(id);
    if (!voice) return;
    voice.volume = volume;
    // A jump in volume would click.
    voice.gain?.gain.setTargetAtTime(volume, state.context!.currentTime, 0.02);
  },
};

/** Waits for the first touch; silent while the page is out of sight. */
export function openSound(): void {
  input.firstTouch.add(unlock);
  document.addEventListener('visibilitychange', () => {
    const { context } = state;
    if (!context) return;
    (document.hidden ? context.suspend() : context.resume()).catch(() => {});
  });
}
