import type { SoundData } from '../engine/sounddata';

/** Samples a second of all that is worked out here: as much as a phone lets one hear, in little more than half the memory. */
export const RATE = 32_000;
/** Bytes of short sounds kept ready; what was heard the longest ago goes first. Chapters of music are made again each time. */
const KEPT = 12_000_000;
const kept = new Map<string, Promise<AudioBuffer>>();
const sizes = new Map<string, number>();

/** What a sound or a chapter of music is played from. */
export function bufferOf(sound: SoundData): Promise<AudioBuffer> {
  if (sound.ring) return renderSound(sound);
  const buffer = kept.get(sound.key) ?? (sound.url ? fetchSound(sound.url) : renderSound(sound));
  // Put back at the end: the sound that was heard longest ago is forgotten first.
  kept.delete(sound.key);
  kept.set(sound.key, buffer);
  buffer.then(
    ({ length, numberOfChannels }) => forget(sound.key, length * numberOfChannels * 4),
    () => kept.delete(sound.key),
  );
  return buffer;
}

function forget(key: string, size: number): void {
  sizes.set(key, size);
  let total = 0;
  for (const key of [...kept.keys()].reverse()) {
    total += sizes.get(key) ?? 0;
    if (total > KEPT) kept.delete(key);
  }
}

async function fetchSound(url: string): Promise<AudioBuffer> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`${url}: ${reply.status}`);
  return new OfflineAudioContext(2, 1, RATE).decodeAudioData(await reply.arrayBuffer());
}

async function renderSound(sound: SoundData): Promise<AudioBuffer> {
  if (!sound.render) throw new Error('has neither notes nor file');
  const channels = (await order(sound)) ?? sound.render(RATE);
  const buffer = new AudioBuffer({ numberOfChannels: channels.length, length: channels[0].length, sampleRate: RATE });
  channels.forEach((samples, i) => {
    buffer.copyToChannel(samples as Float32Array<ArrayBuffer>, i);
  });
  return buffer;
}

type Samples = Float32Array[] | null;
interface Studio {
  /** None where the page may have none, or once it has failed. */
  worker: Worker | null;
  readonly orders: Map<string, ((channels: Samples) => void)[]>;
}
/** One for music and one for short sounds, which must not wait until a chapter is done. */
const studios = new Map<boolean, Studio>();

export function openStudio(music: boolean): Studio {
  const open = studios.get(music);
  if (open) return open;
  const studio: Studio = { worker: null, orders: new Map() };
  studios.set(music, studio);
  const deliver = (key: string, channels: Samples) => {
    const waiting = studio.orders.get(key) ?? [];
    studio.orders.delete(key);
    for (const take of waiting) take(channels);
  };
  try {
    const worker = new Worker(new URL('./soundworker.ts', import.meta.url), { type: 'module' });
    worker.onmessage = ({ data }: MessageEvent<{ key: string; channels: Samples }>) => deliver(data.key, data.channels);
    worker.onerror = () => {
      worker.terminate();
      studio.worker = null;
      for (const key of [...studio.orders.keys()]) deliver(key, null);
    };
    studio.worker = worker;
  } catch {
    // Without a worker the page makes its sounds itself.
  }
  return studio;
}

/** Samples from a worker; null when there is none, or it doesn't know the sound by its name. */
function order({ key, ring }: SoundData): Promise<Samples> {
  return new Promise((resolve) => {
    const { worker, orders } = openStudio(ring !== undefined);
    if (!worker) return resolve(null);
    const waiting = orders.get(key);
    if (waiting) return void waiting.push(resolve);
    orders.set(key, [resolve]);
    worker.postMessage({ key, rate: RATE });
  });
}
