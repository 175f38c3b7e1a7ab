import { reporter } from '../engine/report';
import type { Services } from '../engine/services';
import type { SoundData } from '../engine/sounddata';
import { Piece, takeTurn } from './music';
import { bufferOf, openStudio, RATE } from './studio';

/** Seconds in which a sound that is stopped dies away to about a third; a gong or a fanfare takes its time. */
const DYING = { effect: 0.07, solo: 0.4, music: 0.2 };
/** How far music steps back for a fanfare. */
const BACKGROUND = 0.35;

interface Voice {
  readonly sound: SoundData;
  readonly loop: boolean;
  readonly onEnd?: () => void;
  readonly piece?: Piece;
  readonly volume: number;
  gain: GainNode | null;
  source: AudioBufferSourceNode | null;
  began: number;
}

/** Where all sounds go; there is none before the player has touched the page. */
interface Desk {
  readonly context: AudioContext;
  readonly music: GainNode;
  readonly effects: AudioNode;
}

const state = {
  desk: null as Desk | null,
  voices: new Map<number, Voice>(),
  next: 1,
  mood: '',
};

function openContext(): AudioContext {
  try {
    return new AudioContext({ sampleRate: RATE });
  } catch {
    return new AudioContext();
  }
}

/** Several loud sounds at once are rounded off together; what stays below the knee passes untouched. */
const KNEE = 0.7;
const LOUDEST = 4;
function ceiling(context: AudioContext): AudioNode {
  const curve = Float32Array.from({ length: 2049 }, (_, i) => {
    const value = (i / 1024 - 1) * LOUDEST;
    const over = Math.max(0, Math.abs(value) - KNEE);
    return Math.sign(value) * (Math.min(Math.abs(value), KNEE) + 0.28 * Math.tanh(over / 0.28));
  });
  const shaper = new WaveShaperNode(context, { curve });
  shaper.connect(context.destination);
  const gain = new GainNode(context, { gain: 1 / LOUDEST });
  gain.connect(shaper);
  return gain;
}

function openDesk(): Desk | null {
  try {
    const context = openContext();
    const effects = ceiling(context);
    const music = new GainNode(context);
    music.connect(effects);
    return { context, music, effects };
  } catch {
    return null;
  }
}

/** Music that was asked for earlier begins now. */
function unlock(): void {
  state.desk = openDesk();
  if (!state.desk) return;
  // The first click's sound should not wait for its worker.
  openStudio(false);
  for (const [id, voice] of state.voices) void begin(id, voice);
}

async function begin(id: number, voice: Voice): Promise<void> {
  const { desk } = state;
  if (!desk) return;
  const { context } = desk;
  const { sound, piece, loop } = voice;
  if (piece) {
    voice.gain = new GainNode(context, { gain: voice.volume });
    voice.gain.connect(desk.music);
    return piece.goOn(voice.gain);
  }
  try {
    const buffer = await bufferOf(sound);
    if (state.voices.get(id) !== voice || voice.source) return;
    const source = new AudioBufferSourceNode(context, { buffer, loop });
    // A blow never sounds like the one before.
    if (sound.loose) source.playbackRate.value = 0.94 + 0.12 * Math.random();
    voice.gain = new GainNode(context, { gain: voice.volume });
    source.connect(voice.gain).connect(loop ? desk.music : desk.effects);
    source.onended = () => end(id, voice);
    voice.source = source;
    voice.began = context.currentTime;
    source.start();
    if (sound.solo) stepBack(desk, buffer.duration);
  } catch (error) {
    end(id, voice, error);
  }
}

function end(id: number, voice: Voice, error?: unknown): void {
  if (error) reporter.error(`sound ${voice.sound.key}:`, error);
  voice.gain?.disconnect();
  if (state.voices.get(id) !== voice) return;
  state.voices.delete(id);
  voice.onEnd?.();
}

function stepBack({ context: { currentTime }, music: { gain } }: Desk, seconds: number): void {
  gain.cancelScheduledValues(currentTime);
  gain.setTargetAtTime(BACKGROUND, currentTime, 0.08);
  gain.setTargetAtTime(1, currentTime + seconds * 0.7, 0.5);
}

/**
 * What is begun now is heard now. The system may keep the sound to itself, as in a call; before a desk has ever run, the first
 * touch is just waking it.
 */
const isHeard = ({ context: { state, currentTime } }: Desk): boolean => state === 'running' || currentTime === 0;

/** What just ends would leave a click. */
function fade({ gain, source, piece, sound, began }: Voice): void {
  if (!state.desk || !gain) return;
  const { currentTime } = state.desk.context;
  // Two that come at once must not be twice as loud.
  const seconds = piece ? DYING.music : Math.min(sound.solo ? DYING.solo : DYING.effect, currentTime - began + 0.003);
  const silent = currentTime + seconds * 6;
  gain.gain.setTargetAtTime(0, currentTime, seconds);
  source?.stop(silent);
  piece?.stop(silent);
}

export const sound: Services['sound'] = {
  play(data, { loop, volume, onEnd }) {
    // An effect that nobody could hear must not sound late.
    if (!loop && !(state.desk && isHeard(state.desk))) return 0;
    const id = state.next++;
    const { turns } = data;
    const piece =
      loop && turns
        ? new Piece(
            turns,
            () => state.mood,
            (error) => end(id, voice, error),
          )
        : undefined;
    const one = turns && !loop ? takeTurn(turns(state.mood)) : data;
    const voice: Voice = { sound: one, loop, volume, onEnd, piece, gain: null, source: null, began: 0 };
    state.voices.set(id, voice);
    void begin(id, voice);
    return id;
  },
  stop(id) {
    const voice = state.voices.get(id);
    if (!voice) return;
    state.voices.delete(id);
    fade(voice);
  },
  mood(mood) {
    state.mood = mood;
    for (const { piece, gain } of state.voices.values()) if (gain) void piece?.goOn(gain);
  },
  prepare(data) {
    for (const one of data.turns?.(state.mood) ?? [data]) bufferOf(one).catch(() => {});
  },
};

const SIGNS_OF_LIFE = ['pointerdown', 'pointerup', 'touchend', 'keydown'] as const;

/**
 * A browser plays nothing before the player touched the page, and some only once the finger is lifted again. After a call or an
 * alarm phones leave the page silent, and some let it sound again only from within a touch: so every one wakes it.
 */
export function openSound(): void {
  const resume = () => void state.desk?.context.resume().catch(() => {});
  const wake = () => {
    if (navigator.userActivation?.hasBeenActive === false) return;
    if (!state.desk) unlock();
    resume();
  };
  for (const sign of SIGNS_OF_LIFE) document.addEventListener(sign, wake, true);
  if (navigator.userActivation?.hasBeenActive) wake();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) state.desk?.context.suspend().catch(() => {});
    else resume();
  });
}
