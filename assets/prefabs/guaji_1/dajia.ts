/*
 * Builds a looping brawl: weapons and stars dart out of a cloud of dust one after another. The
 * clip and the nodes are exported separately, so another prefab can play the same movement under
 * another name or without the loop. They fit together by the child names, which brawlers sets and
 * the tracks of the clip use as paths.
 */
import { emblem } from '../../../src/art/emblem';
import { blowStar, dustCloud } from '../../../src/art/map/travel';
import { pvetraveleventfightani } from '../../../src/campaign/travel/pvetraveleventfightani';
import { type Clip, ClipPlayer, type Node } from '../../../src/engine';
import { group, image } from '../../../src/kit';

type Keys = Clip['tracks'][number]['keys'];

/** Comes out of the dust, and goes back in. */
const peek = (path: string, at: number, x: number, y: number): Clip['tracks'] => {
  // Waits at the start value until at, is fully out 0.15 seconds later and back 0.35 seconds after
  // at. For the staff, with at 0.6, that means out at 0.75 and back at 0.95.
  const keys = (from: number, to: number): Keys => [
    [0, from],
    [at, from, 'out'],
    [at + 0.15, to, 'in'],
    [at + 0.35, from],
  ];
  // The angle uses the same number as x, so what flies 92 units to the right also turns by 92
  // degrees, and what flies left turns the other way.
  return [
    { path, property: 'x', keys: keys(0, x) },
    { path, property: 'y', keys: keys(10, y) },
    { path, property: 'angle', keys: keys(0, x) },
  ];
};

/**
 * The last star starts at 0.75 and is back at 1.1, before the loop ends at 1.2. A start later than
 * 0.85 would be cut off by the repeat.
 */
export const brawl: Clip = {
  name: 'dajia',
  seconds: 1.2,
  loop: true,
  tracks: [
    {
      path: 'dust',
      property: 'scaleX',
      keys: [
        [0, 1, 'inout'],
        [0.15, 1.08, 'inout'],
        [0.3, 0.96, 'inout'],
        [0.45, 1.06, 'inout'],
        [0.6, 1, 'inout'],
        [0.75, 1.08, 'inout'],
        [0.9, 0.95, 'inout'],
        [1.2, 1],
      ],
    },
    ...peek('fist', 0, 92, 40),
    ...peek('sword', 0.3, -96, 52),
    ...peek('staff', 0.6, 30, 84),
    ...peek('star0', 0.15, -112, 10),
    ...peek('star1', 0.45, 116, 16),
    ...peek('star2', 0.75, -40, 92),
  ],
};

/** Dust, and whatever comes out of it. */
export function brawlers(name: string): Node {
  const arms = ['fist', 'sword', 'staff'].map((arm) => image(emblem(arm), { name: arm, width: 84, height: 84 }));
  const stars = [0, 1, 2].map((i) => image(blowStar(), { name: `star${i}` }));
  // The dust is the last child, so it covers the arms and stars while they rest near the middle.
  return group({ name, width: 240, height: 190 }, ...arms, ...stars, image(dustCloud(), { name: 'dust' }));
}

/** A brawl in a cloud of dust; it stands on the map at half this size. */
export default () => {
  const node = brawlers('dajia');
  const player = node.addComponent(ClipPlayer);
  player.clips = [brawl];
  player.first = 'dajia';
  return node.with(pvetraveleventfightani);
};
