import type { Mood } from '../art/sound/tunes';
import { aside, type Component, reporter, type SoundData, services, track } from '../engine';

const EFFECT_VOLUME = 1.3;

/** Sound files under assets/sound win over the synthesiser. */
const files = import.meta.glob<string>('/assets/sound/*.{mp3,ogg,wav}', { query: '?url', import: 'default' });

async function loadSound(name: string): Promise<SoundData> {
  await services.sound.opened;
  const path = Object.keys(files).find((file) => file.slice(file.lastIndexOf('/') + 1).replace(/\.\w+$/, '') === name);
  if (path) return { key: name, duration: 0, url: await files[path]() };
  const { sound } = await aside(() => track(import('../art/sound')));
  return sound(name);
}

/** What is on the stage and gives the music its mood; the last one to come is heard. */
const moods = new Map<Component, Mood>();

/** Music follows the mood of whoever says so in `onEnable`, until he leaves: `playMood(this, null)` in `onDisable`. */
export function playMood(whose: Component, mood: Mood | null): void {
  moods.delete(whose);
  if (mood) moods.set(whose, mood);
  tellMood();
}
function tellMood(): void {
  const mood = [...moods.values()].at(-1);
  if (mood) services.sound.mood(mood);
}

/** All sounds of the game: one piece of music at a time, and short effects of which each cuts the one before. */
export const audiomanager = {
  musicIsEnable: true,
  effectIsEnable: true,
  /** The piece on the music channel; '' for none. */
  name: '',
  loop: false,
  volume: 1,
  /** What would play now, had the player not switched music off. */
  lastMusic: '',
  currentmusic: 0,
  cureffect: -1,
  soundcache: new Map<string, SoundData>(),

  playSound(name: string, loop = false, volume = 1, isMusic = false, keepEffect = false): void {
    if (isMusic) this.playMusic(name, loop, volume);
    else this.playEffect(name, loop, keepEffect);
  },

  playMusic(name: string, loop: boolean, volume: number): void {
    if (!this.musicIsEnable) return void Object.assign(this, { lastMusic: name, loop, volume });
    if (name === this.name) return;
    this.stopTrack();
    Object.assign(this, { name, loop, volume });
    this.withClip(name, 'playSound music, but loadRes error', (clip) => {
      // Loaded too late: another piece has been asked for meanwhile, or silence.
      if (this.name !== name || this.currentmusic) return;
      tellMood();
      this.currentmusic = services.sound.play(clip, { loop: this.loop, volume: this.volume });
    });
  },

  playEffect(name: string, loop: boolean, keepEffect: boolean): void {
    if (!this.effectIsEnable) return;
    if (!keepEffect) this.stopSoundEffect();
    this.withClip(name, 'playSound, but loadRes error', (clip) => {
      // Another effect may have begun while this one was loading.
      if (!keepEffect) this.stopSoundEffect();
      this.cureffect = services.sound.play(clip, { loop, volume: EFFECT_VOLUME });
    });
  },

  /** At once when the clip is known; otherwise when it has loaded. */
  withClip(name: string, complaint: string, play: (clip: SoundData) => void): void {
    const known = this.soundcache.get(name);
    if (known) return play(known);
    loadSound(name).then(
      (clip) => {
        this.soundcache.set(name, clip);
        play(clip);
      },
      (error) => reporter.error(`${complaint} ${name}`, error),
    );
  },

  /** What will soon be heard need not be worked out then. */
  prepare(...names: string[]): void {
    for (const name of names) this.withClip(name, 'prepare, but loadRes error', services.sound.prepare);
  },

  stopMusic(): void {
    this.stopTrack();
    this.name = this.lastMusic = '';
  },
  stopTrack(): void {
    if (this.currentmusic) services.sound.stop(this.currentmusic);
    this.currentmusic = 0;
  },
  stopSoundEffect(): void {
    if (this.cureffect > 0) services.sound.stop(this.cureffect);
    this.cureffect = -1;
  },

  /** Takes over the switches that the player left. */
  initStatus(): void {
    this.enableMusic(this.dataToBool(services.storage.get('musicIsEnable')));
    this.enableEffect(this.dataToBool(services.storage.get('effectIsEnable')));
  },
  /** A switch that was never touched is on. */
  dataToBool: (text: string | null | undefined): boolean => (text ?? 'null') === 'null' || text === 'true',

  enableMusic(on: boolean): void {
    services.storage.set('musicIsEnable', String(on));
    if (on === this.musicIsEnable) return;
    this.musicIsEnable = on;
    if (on) {
      if (this.lastMusic) this.playMusic(this.lastMusic, this.loop, this.volume);
      return;
    }
    const { name } = this;
    this.stopMusic();
    this.lastMusic = name;
  },
  enableEffect(on: boolean): void {
    this.effectIsEnable = on;
    services.storage.set('effectIsEnable', String(on));
  },
};

/** Plays an effect once; `keep` lets the one before sound on. */
export const postEffect = (name: string, keep = false): void => audiomanager.playSound(name, false, 1, false, keep);
