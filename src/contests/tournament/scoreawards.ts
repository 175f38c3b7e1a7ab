import { getVpktournamentscoreawardList } from '../../data/configdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, SCORE_RANK_BRIDE_PRICE, type TPkTournamentScoreAwardCF } from '../../proto';
import { showAwardAction } from '../../shell/toasts';
import { ownTournament } from './phases';

/** Awards for reaching a score: one of bride prices, the other of the melee. */

/** In the order in which lists show them. */
export const AwardState = { waiting: -1, ahead: 0, taken: 1 } as const;
export type AwardState = (typeof AwardState)[keyof typeof AwardState];
type Row = Readonly<TPkTournamentScoreAwardCF>;

export function stateOf({ iranktype, iscore }: Row): AwardState {
  const mine = ownTournament();
  const award = (iranktype === SCORE_RANK_BRIDE_PRICE ? mine?.mbridescoreaward : mine?.mscoreaward)?.[iscore];
  if (!award) return AwardState.ahead;
  return award.igettimes ? AwardState.taken : AwardState.waiting;
}
export const scoreFor = ({ iranktype }: Row): number =>
  (iranktype === SCORE_RANK_BRIDE_PRICE ? ownTournament()?.imybridescore : ownTournament()?.imyscore) ?? 0;

/** The awards of a ranking: what can be collected first, what has been last. A tournament of one type has only its own. */
export const scoreAwardsOf = (ranking: number, type?: number): Row[] =>
  (getVpktournamentscoreawardList() ?? [])
    .filter(({ iranktype, itype }) => iranktype === ranking && (type === undefined || itype === type))
    .sort((a, b) => stateOf(a) - stateOf(b));

/** Collects one and shows what was in it. */
export function collect({ iranktype, iscore }: Row, onOk: () => void): void {
  ask(cmd.CMD_GET_SCORE_AWARD, { iscore, itype: iranktype }, ({ vawardlist }) => {
    showAwardAction(vawardlist);
    onOk();
  });
}
