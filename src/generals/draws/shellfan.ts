import { ClipPlayer, Component } from '../../engine';

/** What happens to a shell, by the ends of its clips' names. */
export const Cast = { Choose: '01', Wait: '02', Ten: '03', Leave: '04', GreatTen: '05', One: '06', GreatOne: '07' } as const;

/** A shell of one element: chosen, it opens and somebody's shadow waits in it. */
export class shellfan extends Component {
  /** What the names of its clips begin with. */
  base = '';

  /** Once, and then on to whatever follows. */
  play(cast: string, onEnd: (() => void) | null = null): void {
    const player = this.getComponent(ClipPlayer)!;
    player.onFinished = onEnd;
    player.play(this.base + cast);
  }
}
