import { getTips } from '../../data/configdata';
import { clockOf, dateOf } from '../../data/times';
import { Component } from '../../engine';
import type { TPkTournamentActiveCF } from '../../proto';
import type { processitem } from '../../shell/widgets/processitem';
import type { progressbar } from '../../shell/widgets/progressbar';
import { TournamentPhase } from './phases';

/** The step that a phase belongs to, and how far the bar has come. */
const way: Partial<Record<TournamentPhase, readonly [step: number, share: number]>> = {
  [TournamentPhase.ended]: [0, 1],
  [TournamentPhase.gifts]: [1, 0.23],
  [TournamentPhase.melee]: [2, 0.3],
  [TournamentPhase.published]: [3, 0.5],
  [TournamentPhase.knockout]: [3, 0.5],
  [TournamentPhase.wedding]: [4, 0.75],
  [TournamentPhase.redPackets]: [4, 0.75],
};
const starts = ['ibridebegintime', 'ipkbegintime', 'ipublishtime', 'iweddingbegintime'] as const;

/** When a step of the tournament begins, counted from 1; only the melee does so with a fight. */
export function startOf(times: Readonly<TPkTournamentActiveCF>, step: number): string {
  const begins = times[starts[step - 1]];
  const { month, day } = dateOf(begins);
  return getTips('timeformat', month, day, ` ${clockOf(begins)}`) + getTips(step === 2 ? 'fightstart' : 'startmission');
}

/** Gifts, melee, knockout, wedding: what has been, what is, and when the rest will be. */
export class marrytimeline extends Component {
  steps!: processitem[];
  bar!: progressbar;

  /** When the last fight is over before the wedding begins, the current step `isDecided`. */
  show(times: Readonly<TPkTournamentActiveCF>, phase: TournamentPhase, isDecided: boolean): void {
    const [current, share] = way[phase] ?? [0, 0];
    const statusOf = (step: number): string => {
      if (phase === TournamentPhase.away) return getTips('staytuned');
      // Gifts can still be given while the first fights go on.
      if ((step === current && !isDecided) || (step === 1 && phase === TournamentPhase.melee)) return getTips('doing');
      return phase === TournamentPhase.ended || step <= current ? getTips('hasend') : startOf(times, step);
    };
    for (const [i, item] of this.steps.entries()) item.setData(i + 1 <= current, getTips(`processname${i + 1}`), statusOf(i + 1));
    this.bar.setMaxAndCurrent(100, 100 * share);
  }
}
