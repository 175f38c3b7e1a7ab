import { FORGOTTEN_GIFTS } from '../conf/charges';
import type { League } from '../world/leagues';
import { send } from './letters';
import type { Player } from './player';

/** Whatever ends: an activity, a season, a day, a place in a league. What was earned there and not fetched comes by letter. */

export type Award = readonly [id: number, count: number];
/** Takes what a player has left lying there, once; nothing as long as it goes on. `left` is the league that he has just left. */
type Take = (player: Player, left?: League) => readonly Award[];

const endings: { readonly name: string; readonly take: Take; readonly gift: number }[] = [];

/**
 * Registers something with awards to fetch that ends, by the name that the letter gives it. Every player is asked before
 * anything begins anew for him, so the records are still those of what has ended.
 */
export const whenOver = (name: string, take: Take, gift = FORGOTTEN_GIFTS): void => void endings.push({ name, take, gift });

/** What ends with a day or a week has one letter for all of it. */
export const [A_DAY, A_WEEK] = ['这一天', '这一周'];

/** Sends what a player has left behind wherever something is over for him by now. */
export function sendLeft(player: Player, left?: League): void {
  const letters = new Map<string, { gift: number; awards: Award[] }>();
  for (const { name, take, gift } of endings) {
    const letter = letters.get(name) ?? { gift, awards: [] };
    letter.awards.push(...take(player, left));
    letters.set(name, letter);
  }
  for (const [name, { gift, awards }] of letters) sendForgotten(player, name, awards, gift);
}

/** The letter itself, also for what a player ends on his own. */
export function sendForgotten(player: Player, name: string, awards: readonly Award[], gift = FORGOTTEN_GIFTS): void {
  const left = awards.filter(([, count]) => count > 0);
  if (left.length) send(player, gift, { name }, left);
}
