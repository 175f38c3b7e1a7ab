import { getLocalUserData, saveLocalUserData } from '../data/localrecords';
import type { AskOptions } from '../net/ask';
import { knowsRepeats } from '../net/prototransmanager';
import type { TCommAward } from '../proto';
import { showCommAwardPanel } from '../shell/factories';
import { getCurrentSceneScript } from '../shell/navigation';
import { getPersistRootComponent, shell } from '../shell/shell';

const LOOK_AGAIN = 0.5;

/** Shows what was won as soon as there is a scene to show it on: the player may have gone elsewhere meanwhile. */
export function showWon(awards: readonly TCommAward[]): void {
  if (!shell.ChangeScene && getCurrentSceneScript()) return void showCommAwardPanel(awards);
  getPersistRootComponent()?.scheduleOnce(() => showWon(awards), LOOK_AGAIN);
}

/** Draws that were asked for, and how many there had been before. */
interface Asked {
  readonly count: number;
  readonly before: number;
}

/** A kind of draw, as it is asked for and told. */
export interface Draw {
  /** The name under which the device remembers these draws. */
  readonly name: string;
  /** How many the player has had, as the server counts. */
  had(): number;
  /** Asks the server to draw; with a `count` of 0 it repeats the last awards. `cell` is where a wheel stops. */
  send(count: number, onOk: (awards: readonly TCommAward[], cell: number) => void, options?: AskOptions): void;
  show(count: number, awards: readonly TCommAward[], cell: number): void;
}

/**
 * Draws whose awards are always seen. The device remembers what was asked for until it has been shown: when the answer got
 * lost, or the whole game, it comes first the next time, and nothing is paid again.
 */
export class Unseen {
  constructor(private readonly draw: Draw) {}

  /** Nothing where a server doesn't tell a draw again. */
  private get asked(): Asked | null {
    if (!knowsRepeats()) return null;
    return JSON.parse(getLocalUserData(this.draw.name) ?? 'null');
  }
  private remember(asked: Asked | null): void {
    saveLocalUserData(this.draw.name, asked);
  }

  ask(count: number): void {
    const { draw } = this;
    if (this.asked) return this.recall(() => this.ask(count));
    this.remember({ count, before: draw.had() });
    draw.send(count, (awards, cell) => draw.show(count, awards, cell), { onFail: () => this.seen() });
  }
  /** Shows what is still unseen, if anything is. */
  recall(otherwise: () => void = () => {}): void {
    const { asked, draw } = this;
    if (!asked) return;
    draw.send(0, (awards, cell) => {
      if (draw.had() > asked.before) return draw.show(asked.count, awards, cell);
      this.seen();
      otherwise();
    });
  }
  seen(): void {
    this.remember(null);
  }
}
