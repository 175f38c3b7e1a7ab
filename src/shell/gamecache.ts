import { resetData } from '../data/datamanager';
import { clearUserDb } from '../data/userdata';
import { getPersistRootComponent, shell } from './shell';

/** A new log-in starts with nothing of the last player. */
export function clearGameCache(): void {
  clearUserDb();
  resetData();
  // Was loaded for the last player.
  shell.FirstFightLoaded = false;
  shell.OldSceneData = [];
  getPersistRootComponent()?.forgetPlayer();
}
