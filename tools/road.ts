import type { Stage } from '../gateway/player/progress';
import { type Clock, DAY } from '../gateway/store/clock';
import { PK_RET_WIN, type TPKReport } from '../src/proto';

interface Level {
  readonly chapter: number;
  /** In days since he set out. */
  readonly begun: number;
  won?: number;
  readonly isLostFirst: boolean;
  /** Of the first try: how often both sides have struck; 0 where beauties compete. */
  readonly exchanges: number;
}

/** What the campaign was like for somebody: where he lost, how long he fought, and which days brought him no further. */
export class Road {
  private readonly levels = new Map<string, Level>();
  /** Days by the chapter whose level was still closed in the evening. */
  private readonly shut = new Map<number, number>();
  private readonly start: number;

  constructor(private readonly now: Clock) {
    this.start = now();
  }
  private get days(): number {
    return (this.now() - this.start) / DAY;
  }

  fought({ chapter, level }: Stage, { shpkret, vonerounddata }: Pick<TPKReport, 'shpkret' | 'vonerounddata'>): void {
    const won = shpkret === PK_RET_WIN;
    const known = this.levels.get(`${chapter}-${level}`);
    const exchanges = vonerounddata.reduce((sum, { vpksingle }) => sum + vpksingle.length / 2, 0);
    const entry = known ?? { chapter, begun: this.days, isLostFirst: !won, exchanges };
    if (won) entry.won = this.days;
    this.levels.set(`${chapter}-${level}`, entry);
    this.shut.delete(Math.floor(this.days));
  }
  meetGate({ chapter }: Stage): void {
    this.shut.set(Math.floor(this.days), chapter);
  }

  /** On which days until the last level was won he stood in the evening where he had begun. */
  private stillDays(): number[] {
    const steps = new Set([...this.levels.values()].flatMap(({ won }) => (won === undefined ? [] : Math.floor(won))));
    const isOver = [...this.levels.values()].every(({ won }) => won !== undefined);
    const days = isOver ? Math.max(...steps) + 1 : Math.floor(this.days);
    return Array.from({ length: days }, (_, day) => day).filter((day) => !steps.has(day));
  }

  /** A line for each chapter, one for all, and what the evenings were like. */
  summary(): string[] {
    const still = this.stillDays();
    const lost = [...this.levels.values()].filter(({ isLostFirst }) => isLostFirst);
    const soon = lost.filter(({ begun, won }) => won !== undefined && Math.floor(won) - Math.floor(begun) <= 1);
    const gates = [...this.shut.values()];
    const chapters = [...new Set([...this.levels.values()].map(({ chapter }) => chapter))];
    return [
      'chapter  days first lost exchanges longest wait gates  lost at the first try',
      ...chapters.map((chapter) => {
        const own = [...this.levels].filter(([, level]) => level.chapter === chapter);
        return this.line(String(chapter), own, gates.filter((at) => at === chapter).length);
      }),
      this.line('all', [...this.levels], gates.length),
      `days without a step: ${still.length}, ${still.map((day) => day + 1).join(' ') || 'none'}`,
      `of ${lost.length} levels lost at first, won the same or the next day: ${soon.length}`,
    ];
  }
  private line(name: string, levels: readonly (readonly [string, Level])[], gates: number): string {
    const wait = ([, { begun, won = this.days }]: (typeof levels)[number]) => won - begun;
    const longest = levels.reduce((a, b) => (wait(b) > wait(a) ? b : a));
    const [first, last] = [levels[0][1].begun, levels.at(-1)![1].won ?? this.days].map((day) => 1 + Math.floor(day));
    const lost = levels.filter(([, { isLostFirst }]) => isLostFirst).map(([stage]) => stage);
    const fights = levels.map(([, { exchanges }]) => exchanges).filter(Boolean);
    return [
      name.padStart(7),
      `${first}–${last}`.padStart(6),
      `${lost.length} of ${levels.length}`.padStart(11),
      (fights.reduce((sum, exchanges) => sum + exchanges, 0) / Math.max(1, fights.length)).toFixed(0).padStart(10),
      `${wait(longest).toFixed(1)} ${longest[0]}`.padStart(13),
      `${gates}`.padStart(6),
      `  ${name === 'all' ? '' : lost.join(' ')}`,
    ].join('');
  }
}
