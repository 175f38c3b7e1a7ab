import { create, MSG_STATE_HANDLE, MSG_STATE_UNREAD, type TTitleRecordDb, TTitleRecordDbSchema } from '../../src/proto';
import { DAY } from '../store/clock';
import { records } from '../store/records';
import type { Player } from './player';

interface Box {
  /** Number of the last letter. */
  last: number;
  /** When the player last looked into it. Older boxes don't know. */
  read?: number;
  letters: TTitleRecordDb[];
}

/** By the keys of the players. */
const boxes = records<Box>('mail');

const KEPT_FOR = 30 * DAY;
/**
 * Gifts don't go before the day that their letters name: a month after the end of this one. Letters name it anew whenever they
 * are read.
 */
const WAITING_FOR = 60 * DAY;
const MOST = 100;

/** Gifts that nobody has taken out yet. */
const waits = ({ nstate, vaward }: TTitleRecordDb): boolean => nstate !== MSG_STATE_HANDLE && vaward.length > 0;

/** A player's box, the newest letter first. What is old is gone; only what is empty makes room for more. */
function boxOf({ gateway, key, now, conf }: Player): Box {
  const box = boxes.get(gateway, key) ?? boxes.put(gateway, key, { last: 0, read: 0, letters: [] });
  const read = (box.read ??= now);
  const letters = box.letters.filter((letter) => {
    if (!waits(letter)) return letter.itimestamp > now - KEPT_FOR;
    const isLasting = conf.mgiftmsginfo[letter.igiftid]?.iovertime === 0;
    return isLasting || Math.max(letter.itimestamp, read) > now - WAITING_FOR;
  });
  let room = MOST - letters.filter(waits).length;
  box.letters = letters.filter((letter) => waits(letter) || room-- > 0);
  return box;
}

/** What is kept of other kinds of messages, the latest first: `shelves.set(MSG_SECT, (player) => …)`. */
export const shelves = new Map<number, (player: Player) => readonly TTitleRecordDb[]>();

/** The letters that a player finds when he looks. */
export function lettersOf(player: Player): TTitleRecordDb[] {
  const box = boxOf(player);
  box.read = player.now;
  return box.letters;
}

/**
 * Sends a gift of the configuration by letter, with values for the places that its text leaves open. `awards` stand in for
 * those of the configuration where everybody gets something else; what is in them several times comes in one heap.
 */
export function send(
  player: Player,
  gift: number,
  values: Readonly<Record<string, string>> = {},
  awards?: readonly (readonly [id: number, count: number])[],
): void {
  const definition = player.conf.mgiftmsginfo[gift];
  if (!definition) throw new Error(`there is no gift ${gift}`);
  const heaps = awards && new Map<number, number>();
  for (const [id, count] of awards ?? []) heaps!.set(id, (heaps!.get(id) ?? 0) + count);
  const box = boxOf(player);
  const letter = create(TTitleRecordDbSchema, {
    ititleid: ++box.last,
    stmsgtitle: { ntemplateid: definition.itemplateid, mparam: { nick: player.profile.snick, ...values } },
    itimestamp: player.now,
    igiftid: gift,
    nstate: MSG_STATE_UNREAD,
    vaward: heaps ? [...heaps].map(([iid, ivalue]) => ({ iid, ivalue, icalcrate: 10_000 })) : definition.vaward,
  });
  box.letters.unshift(letter);
}
