/*
 * Sets six labels in a row and lets them hop one after another in an endless clip. Labels are
 * named from lab1, and the tracks use the same numbering.
 */
import { type Clip, ClipPlayer, type Key } from '../../../../src/engine';
import { group, label } from '../../../../src/kit';
import { search_01 } from '../../../../src/league/war/search_01';

const LETTERS = ['搜', '索', '对', '手', '中', '...'];
const APART = 56;
/**
 * The last letter lands at 0.2 * 5 + 0.4 = 1.4, which leaves a second of rest before the next
 * round.
 */
const ROUND = 2.4;

/** Each letter hops when its turn comes. */
const hop: Clip = {
  name: 'search_01',
  seconds: ROUND,
  loop: true,
  tracks: LETTERS.map((_, i) => ({
    path: `lab${i + 1}`,
    property: 'y' as const,
    keys: [
      [0, 0],
      [0.2 * i, 0, 'out'],
      [0.2 * i + 0.2, 16, 'in'],
      [0.2 * i + 0.4, 0],
      [ROUND, 0],
    ] as Key[],
  })),
};

export default () => {
  // Centred on the node: six letters 56 apart stand from -140 to 140.
  const letters = LETTERS.map((text, i) =>
    label({
      name: `lab${i + 1}`,
      type: 'title',
      size: 46,
      color: '#8A1E14',
      text,
      x: APART * (i - (LETTERS.length - 1) / 2),
    }),
  );
  const node = group({ name: 'search_01', width: APART * LETTERS.length, height: 90 }, ...letters);
  const player = node.addComponent(ClipPlayer);
  player.clips = [hop];
  player.first = 'search_01';
  // Names count from one and the array from zero, so lab3 is letters[2].
  return node.with(search_01, { lab3: letters[2] });
};
