import { emblem } from '../../../src/art/emblem';
import type { MedalRing } from '../../../src/art/kit';
import { row } from '../../../src/kit';
import { medal } from './medal';

const entry = (name: string, emblemName: string, ring: MedalRing, words: { text?: string; tip?: string; note?: boolean }) =>
  medal(name, { pictures: [emblem(emblemName)], ring, side: 58, size: 17, ...words });

/** What the player owns, hears and reads, on the quay before the harbour city. */
export default () =>
  row(
    { name: 'boards', anchor: [1, 0], height: 84, gap: 36 },
    entry('btn_career', 'medal', 'plum', { text: '官衔', note: true }),
    entry('bagbtn', 'bag', 'green', { tip: 'knapsack' }),
    entry('pai_2', 'people', 'teal', { tip: 'goodfriends' }),
    entry('mailbtn', 'letter', 'red', { tip: 'mail' }),
    entry('pai_1', 'bars', 'wood', { tip: 'rank' }),
    entry('pai_3', 'rise', 'blue', { tip: 'iwantstrong2' }),
    entry('pai_0', 'scroll', 'green', { tip: 'notice' }),
  );
