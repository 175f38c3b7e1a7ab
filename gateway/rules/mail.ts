import { MSG_GIFT, MSG_STATE_HANDLE, type TTitleRecordDb } from '../../src/proto';
import { commands, fail } from '../commands';
import { everyMorning } from '../player/daily';
import { lettersOf, send, shelves } from '../player/letters';
import { contentsOf, givesAll } from '../player/packets';
import type { Player } from '../player/player';
import { dayOf } from '../store/clock';

const LANDLORD = 2;

/** The landlord passes by on the player's second day, and once a week from then on. */
everyMorning((player) => {
  const { icreateroletime } = player.profile;
  if (icreateroletime && (dayOf(player.now) - dayOf(icreateroletime)) % 7 === 1) send(player, LANDLORD);
});

/** What a letter brings, out of its packets. */
const giftsIn = (player: Player, { vaward }: TTitleRecordDb) =>
  vaward.flatMap(({ iid, ivalue }) => (givesAll(iid) ? contentsOf(iid, ivalue, player) : [[iid, ivalue] as const]));

function canKeep(player: Player, letter: TTitleRecordDb): boolean {
  const heaps = new Map<number, number>();
  for (const [id, count] of giftsIn(player, letter)) heaps.set(id, (heaps.get(id) ?? 0) + count);
  return [...heaps].every(([id, count]) => count <= player.roomFor(id));
}

commands({
  CMD_READ_MSG(player, { nmsgtype, igetnum, bnewonly }) {
    if (nmsgtype !== MSG_GIFT) {
      const kept = shelves.get(nmsgtype)?.(player) ?? [];
      // The newest comes last, as it was written.
      return { nmsgtype, vnewmsg: kept.slice(0, Math.max(0, igetnum)).reverse() };
    }
    const isNew = ({ nstate }: TTitleRecordDb) => nstate !== MSG_STATE_HANDLE;
    // Those that wait don't hide behind the others.
    const letters = lettersOf(player)
      .toSorted((a, b) => Number(isNew(b)) - Number(isNew(a)))
      .slice(0, Math.max(0, igetnum));
    return { nmsgtype, vnewmsg: letters.filter(isNew), voldmsg: bnewonly ? [] : letters.filter((letter) => !isNew(letter)) };
  },

  /** Takes the gifts of one letter, or of all for number 0. What the player couldn't keep stays where it is. */
  CMD_HANDLE_GIFT_MSG(player, { imsgid }) {
    const closed = lettersOf(player).filter(({ nstate }) => nstate !== MSG_STATE_HANDLE);
    const chosen = closed.filter(({ ititleid }) => !imsgid || ititleid === imsgid);
    if (imsgid && !chosen.length) fail('RET_ERRHANDLEGIFTMSG');
    const taken = chosen.filter((letter) => {
      if (!canKeep(player, letter)) return false;
      player.awardAll(giftsIn(player, letter));
      return true;
    });
    if (chosen.length && !taken.length) fail('FULL');
    const vvawardlist = taken.map((letter) => {
      letter.nstate = MSG_STATE_HANDLE;
      // The letter shows what is in its packets.
      return { vawardlist: letter.vaward.map(({ iid, ivalue }) => ({ iawardid: iid, iawardnums: ivalue, itargetid: iid })) };
    });
    return { vvawardlist };
  },

  CMD_CLEAR_MSG(player, { nmsgtype, imsgid }) {
    const letters = lettersOf(player);
    const at = letters.findIndex(({ ititleid }) => ititleid === imsgid);
    if (nmsgtype !== MSG_GIFT || letters[at]?.nstate !== MSG_STATE_HANDLE) fail('RET_INVALIDPARAM');
    letters.splice(at, 1);
    return {};
  },
});
