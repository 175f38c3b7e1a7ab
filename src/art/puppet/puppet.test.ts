/*
 * Builds the figures of the whole cast, and some for ids outside it, and checks their data without
 * drawing anything. `faults` gathers readable lines instead of stopping at the first, so a failed
 * comparison with an empty list tells which figure is broken and where.
 */
import { expect, test } from 'vitest';
import type { FigureData } from '../../engine/figuredata';
import { beautyFigure, CAST, generalFigure } from './index';

/** What would leave a hole in a figure: a slot without bone or picture, a motion that moves nothing that exists. */
function faults(data: FigureData): string[] {
  // Filled while walking the bones, so a parent must be listed before its children; one that comes
  // later counts as a fault.
  const bones = new Set<string>();
  const found: string[] = [];
  for (const { name, parent } of data.bones) {
    if (parent !== undefined && !bones.has(parent)) found.push(`${name} hangs on ${parent}`);
    bones.add(name);
  }
  const slots = new Set(data.slots.map((slot) => slot.name));
  // Any one skin that has the picture is enough here, while a swap below needs it in the default
  // skin.
  for (const { name, bone, picture } of data.slots)
    if (!bones.has(bone) || !Object.values(data.skins).some((skin) => skin[picture!])) found.push(`slot ${name}`);
  for (const [name, { tracks, swaps = [], duration, events = [] }] of Object.entries(data.animations)) {
    for (const track of tracks) if (!bones.has(track.bone)) found.push(`${name} moves ${track.bone}`);
    // A key without a picture passes, as long as its slot exists.
    for (const { slot, keys } of swaps)
      for (const [, picture] of keys)
        if (!slots.has(slot) || (picture && !data.skins.default[picture])) found.push(`${name} shows ${picture} in ${slot}`);
    // An event exactly at the end counts as too late: time 0.5 in a duration of 0.5 is a fault.
    if (events.some((event) => event.time >= duration)) found.push(`${name} ends before it hits`);
  }
  return found;
}

test('every general and beauty of the world is a whole figure', () => {
  const figures = [...CAST.generals.map((id) => generalFigure(id)), ...CAST.beauties.map((id) => beautyFigure(id))];
  expect(figures.flatMap((data) => faults(data).map((fault) => `${data.key}: ${fault}`))).toEqual([]);
  expect(figures.filter(({ animations }) => !animations.attack01.events?.some((event) => event.name === 'onAttack'))).toEqual([]);
});

test('ids that no table knows get a figure too, and an id always the same one', () => {
  for (const id of [0, 1, 20999, 999999]) {
    for (const build of [generalFigure, beautyFigure]) {
      expect(faults(build(id, 3, 'battle'))).toEqual([]);
      expect(JSON.stringify(build(id))).toBe(JSON.stringify(build(id)));
    }
  }
});

test('no two generals look alike', () => {
  // A look is the joined picture keys of the default skin; two equal ones would leave the set
  // smaller than the cast.
  const looks = CAST.generals.map((id) =>
    Object.values(generalFigure(id).skins.default)
      .map((part) => part.picture.key)
      .join(),
  );
  expect(new Set(looks).size).toBe(CAST.generals.length);
});
