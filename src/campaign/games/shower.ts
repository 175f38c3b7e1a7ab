import { type ParticleRules, Particles, type Picture } from '../../engine';
import { group, type Place } from '../../kit';

/** Petals, sparks or leaves that wait until somebody calls `play`. */
export function shower(picture: Picture, rules: Partial<ParticleRules>, place: Place = {}): Particles {
  const result = group({ name: 'shower', ...place }).addComponent(Particles);
  result.picture = picture;
  result.rules = { ...result.rules, ...rules };
  result.playing = false;
  return result;
}
