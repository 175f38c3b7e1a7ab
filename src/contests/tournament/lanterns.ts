import { getTips } from '../../data/configdata';
import type { AskOptions } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { SCORE_RANK_PK_RANK_DRAGON, type TGetScoreRankParamOut } from '../../proto';
import { ownTournament } from './phases';

/** The four groups of the melee, by the lanterns that suitors draw. */

const LANTERNS = 4;

/** Empty for who has drawn none. */
export const lanternName = (group: number): string => (group >= 1 && group <= LANTERNS ? getTips(`pkrankgrouptip${group}`) : '');
export const ownLantern = (): number => ownTournament()?.igroupid ?? 0;

/** The best of a group. */
export function askLantern(
  group: number,
  count: number,
  onOk: (reply: TGetScoreRankParamOut) => void,
  options?: AskOptions,
): void {
  const id = ownTournament()?.iid;
  if (!id || group < 1) return;
  reqGetScoreRank(id, 1, count, SCORE_RANK_PK_RANK_DRAGON + group - 1, onOk, options);
}
