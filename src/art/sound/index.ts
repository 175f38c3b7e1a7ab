import type { SoundData } from '../../engine/sounddata';
import { attackEffect, buffEffect, type Effect, effects, hurtEffect } from './effects';
import { BAR, RING } from './phrases';
import { perform, type Score, secondsOf } from './score';
import { type Mood, tunes } from './tunes';
import { beautyVoice, generalVoice } from './voices';

/** Sounds whose names end in a number. */
const families: Record<string, (number: number) => Effect> = {
  attack_: attackEffect,
  hurt_: hurtEffect,
  buff_: buffEffect,
  pet_: generalVoice,
  beautysound_: beautyVoice,
};

function findEffect(name: string): Effect | undefined {
  if (Object.hasOwn(effects, name)) return effects[name];
  const [, family, number] = /^([a-z]+_)(\d*)$/.exec(name) ?? [];
  if (family && Object.hasOwn(families, family)) return families[family](Number(number));
}

const chapter = (key: string, score: Score): SoundData => ({
  key,
  duration: secondsOf(score),
  bar: BAR * score.step,
  ring: RING,
  render: (rate) => perform(score, rate, true),
});

function music(name: string): SoundData {
  const piece = tunes[name];
  const moods = Object.entries(piece).map(([mood, scores]) => [
    mood,
    scores.map((score, n) => chapter(`${name}/${mood}/${n}`, score)),
  ]);
  const chapters: Partial<Record<string, SoundData[]>> = Object.fromEntries(moods);
  return { key: name, duration: 0, turns: (mood) => chapters[mood] ?? chapters.home! };
}

const take = (key: string, { loose, solo, ...score }: Effect): SoundData => ({
  key,
  duration: secondsOf(score),
  loose,
  solo,
  render: (rate) => perform(score, rate, false),
});

/**
 * The sound of this name, as `GXMusic` lists it or built from an id; a name that nothing belongs to throws. Chapters of music
 * have names of their own, by mood and number, and so have the takes of an effect.
 */
export function sound(name: string): SoundData {
  const [title, mood, place] = name.split('/');
  if (Object.hasOwn(tunes, title)) {
    const piece = music(title);
    return mood ? piece.turns!(mood as Mood)[Number(place)] : piece;
  }
  const effect = findEffect(title);
  if (!effect) throw new Error(`there is no sound "${name}"`);
  const { takes } = effect;
  if (mood) return take(name, takes![Number(mood)]);
  if (!takes) return take(name, effect);
  const turns = takes.map((score, n) => take(`${name}/${n}`, score));
  return { ...turns[0], key: name, turns: () => turns };
}
