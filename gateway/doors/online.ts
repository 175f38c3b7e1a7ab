import { everyMorning } from '../player/daily';
import type { Player } from '../player/player';
import { isToday } from '../store/clock';

/** A longer silence means that the player was away. */
const AWAY = 180;

const seenOf = (player: Player) => player.notes('online', { last: 0 });
export const lastSeen = (player: Player): number => seenOf(player).last;
export const wasHereToday = (player: Player): boolean => isToday(lastSeen(player), player.now);

/** Seconds of today that the player has been in the game, up to now. */
export function countOnline(player: Player): number {
  const seen = seenOf(player);
  const passed = player.now - seen.last;
  const online = player.login.stonlinedb!;
  if (passed > 0 && passed <= AWAY) {
    online.ionlinetime += passed;
    online.iforeveronlinetime += passed;
  }
  seen.last = player.now;
  return online.ionlinetime;
}

everyMorning((player) => {
  const online = player.touch('stonlinedb');
  online.ionlinetime = 0;
  online.mscoreaward = {};
});
