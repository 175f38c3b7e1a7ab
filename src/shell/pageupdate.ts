import { getTips } from '../data/configdata';
import { services, stage } from '../engine';
import { fights } from './navigation';
import { resmanager } from './resmanager';
import { getPersistRootComponent, shell } from './shell';
import { showToast } from './toasts';

/** Here nobody has anything to lose. */
const WAY_IN = ['PreloadScene', 'LogoScene', 'LoginScene'];

/** The question's own panel may be among what is gone. */
const canAsk = (): boolean => resmanager.prefabCache.has('tipspanel');

let isOffered = false;
export function offerReload(): void {
  isOffered = true;
  getPersistRootComponent()?.offerReload();
}

/** Between two fights, and once: whoever wants to go on can do so for as long as what he opens has been loaded. */
async function offerSoon(): Promise<void> {
  do await stage.after(1);
  while (!canAsk() || shell.ChangeScene || fights.includes(stage.sceneName));
  if (!isOffered) offerReload();
}

/** A newer build makes the page reload at the log-in and before; players are asked. */
export function watchForUpdate(): void {
  services.device.onUpdate((reloads) => {
    if (reloads && WAY_IN.includes(stage.sceneName)) return false;
    void offerSoon();
    return true;
  });
}

/** What the player has asked for can't be loaded. */
export async function tellUnloaded(): Promise<void> {
  if ((await services.device.lookForUpdate()) && canAsk()) offerReload();
  else showToast(getTips('networkerror'));
}
