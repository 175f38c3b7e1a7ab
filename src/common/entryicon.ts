/*
 * Turns the entrance number of a feature into the picture that stands for it on boards and
 * buttons.
 */
import { emblem } from '../art/emblem';
import type { Picture } from '../engine';

/** Emblems of features, by the number that the tables give their entrance. */
const emblems: Readonly<Record<number, string>> = {
  1: 'swords',
  2: 'helmet',
  3: 'scroll',
  6: 'beauty',
  9: 'lamp',
  11: 'knot',
  12: 'equip',
  15: 'ingot',
  16: 'kite',
  18: 'poster',
  20: 'hall_2',
  21: 'wraith',
  23: 'career',
  26: 'bars',
  27: 'moon',
  28: 'cloud',
  31: 'tower',
  32: 'divin',
  33: 'stars',
  35: 'crown',
  37: 'medal',
  39: 'temple',
  40: 'ladder',
  41: 'sacrifice',
  501: 'people',
  503: 'sitecity',
  504: 'fan',
  507: 'wheel',
  516: 'bounty',
  517: 'horse',
  520: 'slayer',
  521: 'talent',
  522: 'confidante',
  // Parts of the campaign.
  601: 'lantern',
  602: 'letter',
};

/**
 * Ids may come as text, so '12' finds the same emblem as 12. A number missing from the table, or
 * text that is no number, gives the star.
 */
export const entryIcon = (id: number | string): Picture => emblem(emblems[Number(id)] ?? 'star');
