import { getTips } from '../data/configdata';
import { getUin } from '../data/datamanager';
import { services, stage } from '../engine';
import { resmanager } from './resmanager';
import { fights, getPersistRootComponent, shell } from './shell';
import { showToast } from './toasts';

/** Here nobody has anything to lose. */
const WAY_IN = ['PreloadScene', 'LogoScene', 'LoginScene', 'SelectZoneScene'];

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

/** Set once a player who has signed in is told that he must do so again: he goes no further in the old page. */
export const farewell = { isTold: false, isHeard: false };
function sayFarewell(): boolean {
  const hasSignedIn = farewell.isTold || Number(getUin()) > 1;
  if (farewell.isHeard || !hasSignedIn || !canAsk()) return false;
  const root = getPersistRootComponent();
  // Each missing file asks once more.
  if (farewell.isTold && root?.isTelling) return true;
  farewell.isTold = true;
  const leave = () => {
    farewell.isHeard = true;
    void services.device.lookForUpdate();
  };
  root?.tell(getTips('settingschangeneedrestart'), leave);
  return true;
}

/** A newer build makes the page reload on the way in; whoever plays is asked. */
export function watchForUpdate(): void {
  services.device.onUpdate((reloads) => {
    if (reloads && WAY_IN.includes(stage.sceneName)) return sayFarewell();
    void offerSoon();
    return true;
  });
}

/** What the player has asked for can't be loaded. */
export async function tellUnloaded(): Promise<void> {
  if ((await services.device.lookForUpdate()) && canAsk()) offerReload();
  else showToast(getTips('networkerror'));
}
