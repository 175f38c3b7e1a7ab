import { sound } from '../art/sound';

/** Plays a score into samples, away from the thread that draws. */
self.onmessage = ({ data: { key, rate } }: MessageEvent<{ key: string; rate: number }>) => {
  try {
    const channels = sound(key).render!(rate);
    self.postMessage({ key, channels }, { transfer: channels.map((channel) => channel.buffer) });
  } catch {
    self.postMessage({ key, channels: null });
  }
};
