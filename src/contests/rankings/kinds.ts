import { getTips } from '../../data/configdata';
import {
  SCORE_RANK_BEAUTY_TOTAL,
  SCORE_RANK_BEAUTY_TOTAL_CROSS,
  SCORE_RANK_CAREER,
  SCORE_RANK_CAVE_SPRING,
  SCORE_RANK_CROSS_LEAGUE,
  SCORE_RANK_FIGHT,
  SCORE_RANK_FIGHT_CROSS,
  SCORE_RANK_GHOST_VALLEY,
  SCORE_RANK_GHOST_VALLEY_CROSS,
  SCORE_RANK_PVE_PK,
  SCORE_RANK_PVE_PK_CROSS,
} from '../../proto';

/** What people are ranked by, and how it is written. */
interface Kind {
  /** Number of its painted banner. */
  readonly banner: number;
  /** Head of the column with the values: keys of the texts table. */
  readonly column: readonly string[];
  /** Before the leader's value: a word, a sign, or both. */
  readonly word?: string;
  readonly sign?: 'career' | 'glamour' | 'power';
}

const passed: Kind = { banner: 1, column: ['passlevel', 'chapterlevel'], word: 'customspass' };
const valley: Kind = { banner: 2, column: ['layeramount'], word: 'layerpass' };
const power: Kind = { banner: 3, column: ['combatforce'], sign: 'power' };
const glamour: Kind = { banner: 4, column: ['glamourvalue'], sign: 'glamour' };

export const kinds: Readonly<Record<number, Kind>> = {
  [SCORE_RANK_PVE_PK]: passed,
  [SCORE_RANK_GHOST_VALLEY]: valley,
  [SCORE_RANK_FIGHT]: power,
  [SCORE_RANK_BEAUTY_TOTAL]: glamour,
  [SCORE_RANK_CAVE_SPRING]: { banner: 5, column: ['score'], word: 'score' },
  [SCORE_RANK_CAREER]: { banner: 6, column: ['careerpoint'], sign: 'career' },
  [SCORE_RANK_PVE_PK_CROSS]: passed,
  [SCORE_RANK_CROSS_LEAGUE]: { banner: 7, column: ['allpower'], sign: 'power', word: 'allpower' },
  [SCORE_RANK_GHOST_VALLEY_CROSS]: valley,
  [SCORE_RANK_FIGHT_CROSS]: power,
  [SCORE_RANK_BEAUTY_TOTAL_CROSS]: glamour,
};

const OF_CAMPAIGN: readonly number[] = [SCORE_RANK_PVE_PK, SCORE_RANK_PVE_PK_CROSS];
export const ofPower: readonly number[] = [SCORE_RANK_FIGHT, SCORE_RANK_FIGHT_CROSS];
export const ofBeauties: readonly number[] = [SCORE_RANK_BEAUTY_TOTAL, SCORE_RANK_BEAUTY_TOTAL_CROSS];

/** Levels of the campaign travel as chapter × 1000 + level. */
export const scoreText = (type: number | undefined, score: number): string =>
  type !== undefined && OF_CAMPAIGN.includes(type) ? `${Math.floor(score / 1000)}-${score % 1000}` : String(score);

export const columnOf = (type: number): string => (kinds[type]?.column ?? []).map((tip) => getTips(tip)).join('');
