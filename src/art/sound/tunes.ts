import { fight } from './fight';
import { home } from './home';
import { almostWon, cell, contest, fair, road, wonder } from './moods';
import { chapters } from './phrases';
import type { Score } from './score';
import { behindAFan, byLamplight, longShadows, moonOnTheSill, morningMarket } from './stories';

/** The kind of place in which music is played. A piece without music for that place plays what it has for `home`. */
export type Mood = 'home' | 'road' | 'contest' | 'wonder' | 'cell' | 'fair';

type Piece = { readonly home: readonly Score[] } & { readonly [mood in Mood]?: readonly Score[] };

/**
 * Scenes play the music of the city and of battles at a fifth of its volume, that of stories nearly in full. With these levels
 * both sound about equally loud.
 */
const SOFT = -11;
const FULL = -24;

export const tunes: Record<string, Piece> = {
  mainmusic: {
    home: chapters(SOFT, ...home),
    road: chapters(SOFT, ...road),
    contest: chapters(SOFT, ...contest),
    wonder: chapters(SOFT, ...wonder),
    cell: chapters(SOFT, ...cell, longShadows),
    fair: chapters(SOFT, ...fair, morningMarket),
  },
  fightmusic: { home: chapters(SOFT + 2, ...fight) },
  pvemusic: { home: chapters(FULL, byLamplight, behindAFan, moonOnTheSill) },
  // Phones give back little of its low strings.
  guidemusic: { home: chapters(FULL + 1.5, longShadows, ...cell) },
  randompetmusic: { home: chapters(FULL, morningMarket, almostWon) },
};
