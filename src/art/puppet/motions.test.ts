/*
 * Plays the motions of the generals and measures where their joints end up. Each test builds fresh
 * figures, takes the untouched pose as its yardstick where it needs one, then moves time on with
 * play and update and compares. The limits are loose on purpose of measure: they bound what may be
 * seen, not exact numbers.
 */
import { expect, test } from 'vitest';
import { Node } from '../../engine/node';
import { Figure } from '../../engine/widgets/figure';
import { CAST, generalFigure } from './index';

/**
 * Nothing has been played yet, so the poses read from this figure first are those of its rest.
 */
function standing(id: number): Figure {
  const figure = new Node('general').addComponent(Figure);
  figure.data = generalFigure(id);
  return figure;
}
/**
 * Relies on poses having the order of data.bones. An unknown bone name gives index -1 and so
 * undefined.
 */
const placeOf = ({ data, poses }: Figure, bone: string) => poses[data!.bones.findIndex(({ name }) => name === bone)];
/** Where every joint is and where it points, rounded to what an eye sees. */
const stateOf = ({ poses }: Figure) =>
  poses.map(({ a, b, tx, ty }) => [a * 40, b * 40, tx, ty].map((value) => Math.round(value / 3)));
/**
 * The largest single difference between two states of the same figure. One unit stands for 3 in
 * place, or for 3 / 40 = 0.075 in a and b.
 */
const far = (one: number[][], other: number[][]) =>
  Math.max(...one.flatMap((row, i) => row.map((value, j) => Math.abs(value - other[i][j]))));

test('everybody comes back to where the next motion begins', () => {
  for (const id of CAST.generals) {
    const figure = standing(id);
    const rest = stateOf(figure);
    for (const name of [
      'idle',
      'attack01',
      'attack02',
      'cast',
      'hurt',
      'beattack01',
      'block',
      'dodge',
      'revive',
      'victory',
      'drink',
    ]) {
      figure.play(name);
      // One update as long as the whole motion leads to its last key, which has to match the rest.
      figure.update(figure.data!.animations[name].duration);
      expect(far(stateOf(figure), rest), `${id} after ${name}`).toBeLessThanOrEqual(1);
    }
    // Dying is tested apart, because it ends on the ground and has to match the start of fallen
    // instead of the rest.
    figure.play('dead');
    figure.update(figure.data!.animations.dead.duration);
    const lying = stateOf(figure);
    figure.play('fallen');
    expect(far(stateOf(figure), lying), `${id} lies`).toBeLessThanOrEqual(1);
  }
});

test('one foot is always on the ground when a blow lands, in a walk and behind a shield', () => {
  for (const id of CAST.generals) {
    const figure = standing(id);
    // The smaller of the two heights counts, so one foot may be lifted as long as the other stays
    // down.
    const ankle = () => Math.min(placeOf(figure, 'foot').ty, placeOf(figure, 'farfoot').ty);
    const ground = ankle();
    for (const [name, time] of [
      ['attack01', figure.eventTime('attack01', 'onAttack')],
      ['block', 0.2],
      ['walk', 0.1],
      ['walk', 0.4],
    ] as const) {
      figure.play(name);
      figure.update(time);
      expect(Math.abs(ankle() - ground), `${id} in ${name} at ${time}`).toBeLessThan(5);
    }
  }
});

test('the smear of a blade shows with its hit, and not for long', () => {
  const figure = standing(20005);
  const hit = figure.eventTime('attack01', 'onAttack');
  const smear = figure.data!.slots.find(({ name }) => name === 'smear')!;
  const shown = () => figure.partOf(smear)!.picture.key.includes('smear');
  figure.play('attack01');
  // Updates add up: this one stops 0.02 before the hit, the next lands on it, and the last goes
  // 0.13 beyond.
  figure.update(hit - 0.02);
  expect(shown()).toBe(false);
  figure.update(0.02);
  expect(shown()).toBe(true);
  figure.update(0.13);
  expect(shown()).toBe(false);
});

test('a great attack has hit a second before it ends, when the battle goes on', () => {
  for (const id of CAST.generals) {
    const { duration, events } = generalFigure(id).animations.attack02;
    // The motion ends heldUntil + 1 - lands seconds after the hit, so this holds as long as the
    // blow's heldUntil is later than its lands.
    expect(events![0].time, String(id)).toBeLessThan(duration - 1);
  }
});

test('both hands hold a spear while it thrusts', () => {
  const spear = standing(20043);
  spear.play('attack01');
  spear.update(spear.eventTime('attack01', 'onAttack'));
  const [pole, hand] = [placeOf(spear, 'weapon'), placeOf(spear, 'farweapon')];
  // Distance of the far palm from the line of the pole, whose upward axis is (c, d).
  const off = ((hand.tx - pole.tx) * pole.d - (hand.ty - pole.ty) * pole.c) / Math.hypot(pole.c, pole.d);
  // The cross product gives a signed distance, whose sign only tells on which side of the pole the
  // palm is.
  expect(Math.abs(off)).toBeLessThan(4);
});

test('a blade that has swung full circle does not spin back when the next motion melts in', () => {
  const figure = standing(20005);
  const rest = stateOf(figure);
  figure.setFade('attack01', 'idle', 0.2);
  figure.play('attack01');
  figure.update(figure.data!.animations.attack01.duration);
  figure.play('idle');
  // Halfway through the fade of 0.2 seconds. Tilts of 360 and 0 look alike, but their plain
  // average of 180 would point the blade the other way.
  figure.update(0.1);
  expect(far(stateOf(figure), rest)).toBeLessThanOrEqual(2);
});
