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
const starts = ['ibridebegintime', 'ipkbegintime', 'ibegin32time', 'iweddingbegintime'] as const;

/** When a step of the tournament begins, counted from 1; gifts and weddings are no fights. */
export function startOf(times: Readonly<TPkTournamentActiveCF>, step: number): string {
  const begins = times[starts[step - 1]];
  const { month, day } = dateOf(begins);
  const isFight = step === 2 || step === 3;
  return getTips('timeformat', month, day, ` ${clockOf(begins)}`) + getTips(isFight ? 'fightstart' : 'startmission');
}

/** Gifts, melee, knockout, wedding: what has been, what is, and when the rest will be. */
export class marrytimeline extends Component {
  steps!: processitem[];
  bar!: progressbar;

  show(times: Readonly<TPkTournamentActiveCF>, phase: TournamentPhase): void {
    const [current, share] = way[phase] ?? [0, 0];
    for (const [i, item] of this.steps.entries()) {
      const step = i + 1;
      item.setData(step <= current, getTips(`processname${step}`), this.statusOf(times, phase, step, current));
    }
    this.bar.setMaxAndCurrent(100, 100 * share);
  }
  private statusOf(times: Readonly<TPkTournamentActiveCF>, phase: TournamentPhase, step: number, current: number): string {
    if (phase === TournamentPhase.away) return getTips('staytuned');
    // Who comes late can still bring his gift.
    const isOpen = step === current || (step === 1 && phase === TournamentPhase.melee);
    if (phase === TournamentPhase.ended || (step < current && !isOpen)) return getTips('hasend');
    return isOpen ? getTips('doing') : startOf(times, step);
  }
}
