import { getTips } from '../../data/configdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TCommAward } from '../../proto';
import { getPersistRootComponent, shell } from '../../shell/shell';
import { showAwardAction, showToast } from '../../shell/toasts';

/** Seconds until the next scene can be seen. */
const CURTAIN = 2;

/** Tells of what was won on a page that the player has left meanwhile. */
export function tellLeftover(awards: readonly TCommAward[] | null | undefined): void {
  if (!awards?.length) return;
  getPersistRootComponent()?.scheduleOnce(() => showAwardAction(awards), shell.ChangeScene ? CURTAIN : 0.1);
}

/** Tells the player that the activity he is looking at is over, and hears from the server what runs now. */
export function tellOver(onNews: () => void): void {
  showToast(getTips('activityisover'));
  ask(cmd.CMD_HEARTBEAT, {}, onNews, { waiting: false });
}
