import type { SoundData } from '../../engine/sounddata';
import { attackEffect, buffEffect, effects, hurtEffect } from './effects';
import { perform, type Score, secondsOf } from './score';
import { tunes } from './tunes';
import { beautyVoice, generalVoice } from './voices';

/** Sounds whose names end in a number. */
const families: Record<string, (number: number) => Score> = {
  attack_: attackEffect,
  hurt_: hurtEffect,
  buff_: buffEffect,
  pet_: generalVoice,
  beautysound_: beautyVoice,
};

function findScore(name: string): Score | undefined {
  if (Object.hasOwn(effects, name)) return effects[name];
  const [, family, number] = /^([a-z]+_)(\d*)$/.exec(name) ?? [];
  if (family && Object.hasOwn(families, family)) return families[family](Number(number));
}

/** The sound of this name, as `GXMusic` lists it or built from an id. Music loops; a name that nothing belongs to throws. */
export function sound(name: string): SoundData {
  const loop = Object.hasOwn(tunes, name);
  const score = loop ? tunes[name] : findScore(name);
  if (!score) throw new Error(`there is no sound "${name}"`);
  return { key: name, duration: secondsOf(score), loop, render: (rate) => perform(score, rate, loop) };
}
