import { commpanelmanager } from './commpanelmanager';
import { showScene } from './navigation';
import type { PanelOwner } from './panelbase';
import { type SceneRequest, shell } from './shell';

/** A fight that the server has decided, and the scene to which it leads back. */
interface Fight extends SceneRequest {
  readonly fromscene: string;
  readonly data: { readonly fighttype: number; readonly again?: boolean };
}
/** How it ended, for those who don't want to watch it. */
interface Outcome {
  /** Where the result shows. */
  readonly on: PanelOwner | null;
  readonly result: number | null | undefined;
  readonly hidePlayAgain?: boolean;
  /** What "again" does in place of the same fight. */
  readonly again?: () => void;
  /** Everything was won twice. */
  readonly doubled?: boolean;
}

/** Plays a fight on its stage, or tells only its outcome: `showFight(fight, skips && { on: this, result })`. */
export function showFight(fight: Fight, skipped?: Outcome | false): void {
  if (!skipped) return showScene('FightScene', fight, true);
  const { fromscene, data } = fight;
  const { on, result, hidePlayAgain, again: rightAction, doubled: bonus } = skipped;
  Object.assign(shell.SceneData, { enable: true, fromscene });
  void commpanelmanager.showPveResultPanel(on, data.fighttype, result ?? 0, { hidePlayAgain, rightAction, bonus });
}
