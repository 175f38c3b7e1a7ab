/*
 * Builds the row of medals for the harbour scene, anchored at its lower right corner so that it
 * extends to the left.
 */
import { emblem } from '../../../src/art/emblem';
import type { MedalRing } from '../../../src/art/kit';
import { row } from '../../../src/kit';
import { medal } from './medal';

/**
 * A side of 58 is below the least width of a medal, so each one takes 61 in the row, while its
 * plate stays 58.
 */
const entry = (name: string, emblemName: string, ring: MedalRing, tip: string) =>
  medal(name, { pictures: [emblem(emblemName)], ring, side: 58, size: 17, tip });

/** What the player owns, hears and reads, on the quay before the harbour city. */
export default () =>
  row(
    { name: 'boards', anchor: [1, 0], height: 84, gap: 36 },
    entry('bagbtn', 'bag', 'green', 'knapsack'),
    entry('pai_2', 'people', 'teal', 'goodfriends'),
    entry('mailbtn', 'letter', 'red', 'mail'),
    entry('pai_1', 'bars', 'wood', 'rank'),
    entry('pai_3', 'rise', 'blue', 'iwantstrong2'),
    entry('pai_0', 'scroll', 'green', 'notice'),
  );
