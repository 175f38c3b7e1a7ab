import { MSG_GIFT, MSG_STATE_HANDLE } from '../../src/proto';
import { commands, fail } from '../commands';
import { everyMorning } from '../player/daily';
import { lettersOf, send, shelves } from '../player/letters';
import { givesAll, unpack } from '../player/packets';
import { dayOf } from '../store/clock';

const LANDLORD = 2;

/** The landlord passes by on the player's second day, and once a week from then on. */
everyMorning((player) => {
  const { icreateroletime } = player.profile;
  if (icreateroletime && (dayOf(player.now) - dayOf(icreateroletime)) % 7 === 1) send(player, LANDLORD);
});

commands({
  CMD_READ_MSG(player, { nmsgtype, igetnum, bnewonly }) {
    if (nmsgtype !== MSG_GIFT) {
      const kept = shelves.get(nmsgtype)?.(player) ?? [];
      // The newest comes last, as it was written.
      return { nmsgtype, vnewmsg: kept.slice(0, Math.max(0, igetnum)).reverse() };
    }
    const letters = lettersOf(player).slice(0, Math.max(0, igetnum));
    const isNew = letters.filter(({ nstate }) => nstate !== MSG_STATE_HANDLE);
    return { nmsgtype, vnewmsg: isNew, voldmsg: bnewonly ? [] : letters.filter((letter) => !isNew.includes(letter)) };
  },

  /** Takes the gifts of one letter, or of all for number 0. */
  CMD_HANDLE_GIFT_MSG(player, { imsgid }) {
    const closed = lettersOf(player).filter(({ nstate }) => nstate !== MSG_STATE_HANDLE);
    const chosen = closed.filter(({ ititleid }) => !imsgid || ititleid === imsgid);
    if (imsgid && !chosen.length) fail('RET_ERRHANDLEGIFTMSG');
    const vvawardlist = chosen.map((letter) => {
      letter.nstate = MSG_STATE_HANDLE;
      // The letter shows what is in its packets.
      for (const { iid, ivalue } of letter.vaward) {
        if (givesAll(iid)) unpack(player, iid, ivalue);
        else player.award(iid, ivalue);
      }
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
