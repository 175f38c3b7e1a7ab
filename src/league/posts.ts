import { getTips } from '../data/configdata';
import { LEAGUE_KING_PLAYER, LEAGUE_KINGASSIST_PLAYER } from '../proto';

/** Offices of a league, in the order of their weight. */
const tips: Readonly<Record<number, string>> = {
  [LEAGUE_KING_PLAYER]: 'leagueking',
  [LEAGUE_KINGASSIST_PLAYER]: 'leaguekingassist',
};

export const nameOfPost = (post: number): string => getTips(tips[post] ?? 'leaguenormal');
