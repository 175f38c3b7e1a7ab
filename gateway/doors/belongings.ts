import { Gateway } from '../gateway';
import { Player } from '../player/player';
import type { Settings } from '../settings';
import { newcomer } from './newcomer';

/** Nobody could begin with a thing that doesn't exist: the server says so when it starts, and gives the others. */
export function withKnownItems(settings: Settings): Settings {
  const items = Object.entries(settings.items).filter(([id, count]) => {
    const trial = new Gateway({ folder: null, items: { [id]: count } });
    try {
      trial.ledger.run(() => newcomer(new Player(trial, 1, '1')));
      return true;
    } catch {
      console.error(`GAME_ITEMS: nobody can be given ${id}:${count}.`);
      return false;
    }
  });
  return { ...settings, items: Object.fromEntries(items) };
}
