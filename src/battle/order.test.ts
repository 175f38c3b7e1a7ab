/*
 * Checks the advice on line-ups in two ways. Small teams made by hand go through betterOrder and
 * meetings, and the answers are compared exactly. Then whole battles are fought: contender rates
 * the fighters, betterOrder rearranges their line, and battle plays the old and the new line with
 * the same seeds.
 */
import { expect, test } from 'vitest';
import { battle } from '../../gateway/battle/battle';
import { monsters } from '../../gateway/battle/fighter';
import { PK_RET_WIN } from '../proto';
import { betterOrder, contender, meetings } from './order';

const [WATER, FIRE, WOOD] = [1, 2, 3];
const people = (...list: [element: number, strength: number][]) => list.map(([element, strength]) => ({ element, strength }));

// Places count from 0. In the first case fire goes from 2 to the front to meet wood, and water
// takes his place, hence [0, 2]. The strength 0 in the last case is an empty place, which stays
// where it is.
test.each([
  ['somebody behind beats the foe', people([WATER, 100], [WOOD, 100], [FIRE, 100]), people([WOOD, 110], [WATER, 110]), [0, 2]],
  ['each beats his foe already', people([FIRE, 100], [WOOD, 100]), people([WOOD, 110], [WATER, 110]), null],
  ['the foe is a giant whom nobody reaches', people([WATER, 100], [WOOD, 100], [FIRE, 90]), people([WOOD, 400]), null],
  ['nobody beats anybody', people([0, 120], [0, 100], [0, 80]), people([0, 130], [0, 130]), null],
  [
    'each of three would beat the foe of another',
    people([WATER, 100], [FIRE, 100], [WOOD, 100], [0, 0]),
    people([WATER, 110], [FIRE, 110], [WOOD, 110]),
    [0, 1, 2],
  ],
])('who should change places when %s', (_, ours, foes, places) => {
  expect(betterOrder(ours, foes)?.places ?? null).toEqual(places);
});

test.each([
  ['as strong as each other', 100],
  ['of unknown strength', 0],
])('three meet foes %s one after the other', (_, strength) => {
  // Equal strength makes the first duel a draw: place 0 leaves, and foe 0 stays with no life until
  // place 1 has met him too. Hence [1, 0], and likewise [2, 1].
  const ours = people([WATER, 100], [FIRE, 100], [WOOD, 100]);
  const met = meetings(ours, people([WATER, strength], [FIRE, strength], [WOOD, strength]));
  expect(met.filter(([place], i) => place !== met[i - 1]?.[0])).toEqual([
    [0, 0],
    [1, 0],
    [2, 1],
  ]);
});

test('whoever follows the advice wins more of the same fights', () => {
  // Water, fire and wood, about as strong as each other.
  const foes = monsters('4011|4012|4013').fighters;
  type Line = typeof foes;
  const wins = (fighters: Line) =>
    Array.from({ length: 60 }, (_, seed) => battle({ fighters }, { fighters: foes }, seed)).filter(
      ({ shpkret }) => shpkret === PK_RET_WIN,
    ).length;
  const order = (line: Line) => line.map(({ element, score, attributes }) => contender(element, score, attributes.ihp));
  const advised = [
    [0, 1, 2],
    [0, 2, 1],
    [1, 0, 2],
    [1, 2, 0],
    [2, 0, 1],
    [2, 1, 0],
  ].flatMap((places) => {
    const line = places.map((place) => foes[place]);
    const better = betterOrder(order(line), order(foes));
    // The places in better.from refer to the rearranged line, not to foes. Orders without advice
    // drop out here.
    return better ? [[wins(line), wins(better.from.map((place) => line[place]))]] : [];
  });
  // Without this, a betterOrder that advises nothing would pass, as the loop would have nothing to
  // check.
  expect(advised.length).toBeGreaterThan(2);
  for (const [before, after] of advised) expect(after).toBeGreaterThan(1.4 * before);
});
