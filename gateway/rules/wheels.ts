/*
 * Runs a small wheel, where each player has a ring of his own, and a great one, which plays for a
 * shared pool. A turn is paid for first, then drawn cell by cell, and its outcome is kept so that
 * a request for 0 turns can hear it again without paying. On the small wheel rare prizes vanish
 * until the ring is renewed, while the great wheel's prizes stay and its count of turns leads to a
 * promised crown and to chests. The turn functions award prizes themselves; the commands do the
 * checks, the charges and the reports of deeds.
 */
import {
  COMMCONF_LUCKY_TURNTABLE_FREE_REFRESH_INTERVAL,
  COMMCONF_LUCKY_TURNTABLE_HIGH_TEN_DISCOUNT,
  COMMCONF_LUCKY_TURNTABLE_OPEN_MAP,
  COMMCONF_LUCKY_TURNTABLE_REFRESH_DEL_NUMS,
  COMMCONF_LUCKY_TURNTABLE_REFRESH_INTERVAL,
  COMMCONF_LUCKY_TURNTABLE_TEN_DISCOUNT,
  COMMCONF_LUCKY_TURNTABLE_TEN_OPEN_LVL,
  create,
  ITEM_NO_TURN,
  ITEMID_LUCKY_TURNTABLE_HIGH,
  ITEMID_LUCKY_TURNTABLE_MYSELF,
  ITEMID_LUCKY_TURNTABLE_SHOP,
  ITEMID_SHELL_MONEY,
  LUCKY_TURNTABLE_MYSELF,
  LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH,
  LUCKY_TURNTABLE_MYSELF_OP_REFRESH,
  type TLuckyTurnTableDb,
  TLuckyTurnTableDbSchema,
  type TLuckyTurnTableHighCF,
  type TLuckyTurnTableHighDb,
  TLuckyTurnTableItemDbSchema,
  VIP_PRIVILEGE_CATEGORY_LUCKY_TURN_TABLE,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { fullLuck, greatPrizes, LUCK_CHEST, newRing } from '../conf/wheels';
import { asTimePasses } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { keepOutcome, tellAgain } from '../player/outcomes';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { pickWeighted, type Random, randomFrom, seedOf } from '../store/random';
import { byKey, pairs } from '../store/tables';
import { tellZone } from '../world/news';
import { fillPool, lookAtPool, recentWins, tellWin, winCrown } from '../world/wheels';

const TEN = 10;
/** Shadow coins for each turn of the small wheel, to be spent in its shop. */
const COINS = 2;
/** What a turn of the great wheel adds to the pool. */
const STAKE = 10;
/** The announcement of a great prize. */
const WON = 108;

const nameOf = (id: number): string => byKey('t_item').get(id)?.sitemname ?? '';

function checkCount(count: number): void {
  // Zero doesn't get this far: the commands answer it before with the last outcome.
  if (count !== 1 && count !== TEN) fail('RET_INVALIDPARAM');
}

// ---- the small wheel

function fillRing(wheel: TLuckyTurnTableDb, random: Random): void {
  // The ids run from 1, but the cell reported to the client is a place in the list, from 0.
  wheel.vluckyturntableitemlist = newRing(random).map((prize, i) =>
    create(TLuckyTurnTableItemDbSchema, { ...prize, iid: i + 1 }),
  );
}

/** The player's own wheel, with the free refresh that has come due. */
function wheelOf(player: Player): TLuckyTurnTableDb {
  const { now, profile, key, gateway } = player;
  let wheel = profile.mluckyturntabledb[LUCKY_TURNTABLE_MYSELF];
  if (!wheel) {
    // The first free refresh is given here, as both clocks start now and the interval has yet to
    // pass.
    wheel = create(TLuckyTurnTableDbSchema, { itype: LUCKY_TURNTABLE_MYSELF, ifreerefreshnums: 1 });
    wheel.ilastrefreshtime = wheel.ilastfrocerefreshtime = now;
    // The first ring comes from a seed of its own, so making it takes nothing from the player's
    // random sequence.
    fillRing(wheel, randomFrom(seedOf(key, gateway.seed, 'ring')));
    profile.mluckyturntabledb[LUCKY_TURNTABLE_MYSELF] = wheel;
  }
  const due = wheel.ilastrefreshtime + commonNumber(COMMCONF_LUCKY_TURNTABLE_FREE_REFRESH_INTERVAL);
  // Free refreshes don't pile up: three intervals of waiting still give one.
  if (now >= due) wheel.ifreerefreshnums = Math.max(1, wheel.ifreerefreshnums);
  return wheel;
}
// Thus the wheel is made and its free refresh noted even if the player sends no wheel command.
asTimePasses(wheelOf);

function openWheel(player: Player, type: number): TLuckyTurnTableDb {
  if (type !== LUCKY_TURNTABLE_MYSELF) fail('RET_INVALIDPARAM');
  if (!hasPassed(player, COMMCONF_LUCKY_TURNTABLE_OPEN_MAP)) fail('LEVEL_TOO_LOW');
  return wheelOf(player);
}

/** One turn; a rare prize is gone afterwards. Gives the cell. */
function turn(player: Player, { vluckyturntableitemlist: ring }: TLuckyTurnTableDb): number {
  // A cell that is gone weighs 0, and the others share its chance: without a cell of 100 out of
  // 10,000, one of 1000 has 1000 in 9900.
  const prize = pickWeighted(ring, ({ istatus, icalcrate }) => (istatus === ITEM_NO_TURN ? 0 : icalcrate), player.random)!;
  player.award(prize.iitemid, prize.iitemnum);
  if (prize.bisrecord) {
    // Marked at once, so that later turns of the same ten can't draw it again.
    prize.istatus = ITEM_NO_TURN;
    tellWin(player, 'small', [prize.iitemid, prize.iitemnum]);
    tellZone(player, WON, { item: nameOf(prize.iitemid) });
  }
  return ring.indexOf(prize);
}

/** The rarest of the cells that were drawn: there the wheel stops. */
const bestOf = (cells: readonly number[], { vluckyturntableitemlist: ring }: TLuckyTurnTableDb): number =>
  cells.reduce((best, cell) => (ring[cell].icalcrate < ring[best].icalcrate ? cell : best));

/**
 * Either will do, the level or the VIP privilege; of the latter only its presence counts, not its
 * value.
 */
const mayTurnTen = (player: Player): boolean =>
  player.level >= commonNumber(COMMCONF_LUCKY_TURNTABLE_TEN_OPEN_LVL) ||
  new Map(pairs(byKey('t_vip').get(player.profile.stvipdb?.iviplvl ?? 0)?.mprivilege)).has(
    VIP_PRIVILEGE_CATEGORY_LUCKY_TURN_TABLE,
  );

// ---- the great wheel

/** The great wheel that the player turns now. */
function greatWheel(player: Player): TLuckyTurnTableHighDb {
  const dial = player.profile.stluckyturntablehighdb;
  const conf: TLuckyTurnTableHighCF | undefined = dial && player.conf.mluckyturntablehighcf[dial.iactiveid];
  // A player without a wheel, a wheel without settings and a time outside its span all get the
  // same answer. The first and the last moment still count as open.
  if (!dial || !conf || player.now < conf.ibegintime || player.now > conf.iendtime) fail('NOT_NOW');
  return dial;
}

/** One turn. The one after luck was full wins the crown. */
function turnGreat(player: Player, dial: TLuckyTurnTableHighDb): number {
  // Kept as a note, not worked out from the count: a fresh wheel's 0 would also divide evenly and
  // promise the crown on the very first turn.
  const promise = player.notes('greatWheel', { due: false });
  const drawn = promise.due ? greatPrizes[0] : pickWeighted(greatPrizes, ({ icalcrate }) => icalcrate, player.random)!;
  // The stake goes in before a crown is paid, so that the winner's own turn is part of the pool he
  // wins from.
  fillPool(player, STAKE);
  if (drawn === greatPrizes[0]) {
    // The crown is paid out of the pool, so the item of its cell is not awarded.
    winCrown(player);
    tellZone(player, WON, { item: '大奖' });
  } else {
    player.award(drawn.iitemid, drawn.iitemnum);
    if (drawn.bisrecord) tellWin(player, 'great', [drawn.iitemid, drawn.iitemnum]);
  }
  dial.ialreadytimes++;
  // With a full luck of 100, turn 100 sets the promise and turn 101 redeems and clears it. A chest
  // takes off exactly one full luck, which leaves the remainder, and so the promise, where it was.
  promise.due = dial.ialreadytimes % fullLuck() === 0;
  return greatPrizes.indexOf(drawn);
}

commands({
  CMD_LUCKY_TURNTABLE(player, { itype, iturnnums }) {
    const wheel = openWheel(player, itype);
    // A function, so that the list is read after the turns and holds what they won.
    const vwinrecord = () => recentWins(player, 'small');
    if (!iturnnums) {
      const { cell, vawardlist } = tellAgain(player, 'wheel', ITEMID_LUCKY_TURNTABLE_MYSELF);
      return { iendidx: cell, vawardlist, stluckyturntabledb: wheel, vwinrecord: vwinrecord() };
    }
    checkCount(iturnnums);
    // Asked before the charge, so that a refusal costs no tickets.
    if (iturnnums === TEN && !mayTurnTen(player)) fail('LEVEL_TOO_LOW');
    player.charge(ITEMID_LUCKY_TURNTABLE_MYSELF, iturnnums === TEN ? commonNumber(COMMCONF_LUCKY_TURNTABLE_TEN_DISCOUNT) : 1);
    // The turns run one after the other on the same ring, each without the rare cells that went
    // before it.
    const cells = Array.from({ length: iturnnums }, () => turn(player, wheel));
    player.award(ITEMID_LUCKY_TURNTABLE_SHOP, COINS * iturnnums);
    wheel.ialreadytimes += iturnnums;
    did(player, Deed.wheel, iturnnums);
    // Chances stay in the cells even when these are gone, so the rarest can still be found after
    // the turns. Of equally rare ones the first drawn is shown.
    return { iendidx: keepOutcome(player, 'wheel', bestOf(cells, wheel)), stluckyturntabledb: wheel, vwinrecord: vwinrecord() };
  },

  /** Free, for jade, or by itself once a day. Whoever asks for the daily one too early hears how things stand. */
  CMD_REFRESH_LUCKY_TURNTABLE_LIST(player, { itype, ioptype }) {
    const wheel = openWheel(player, itype);
    if (ioptype === LUCKY_TURNTABLE_MYSELF_OP_FROCE_REFRESH) {
      // The daily ring has its own clock and leaves ilastrefreshtime alone, so the wait for the
      // free refresh goes on undisturbed.
      if (player.now >= wheel.ilastfrocerefreshtime + commonNumber(COMMCONF_LUCKY_TURNTABLE_REFRESH_INTERVAL)) {
        wheel.ilastfrocerefreshtime = player.now;
        fillRing(wheel, player.random);
      }
      return { stluckyturntabledb: wheel };
    }
    if (ioptype !== LUCKY_TURNTABLE_MYSELF_OP_REFRESH) fail('RET_INVALIDPARAM');
    // A free refresh is used first, and jade is charged only when none is left.
    if (wheel.ifreerefreshnums > 0) wheel.ifreerefreshnums--;
    else player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_LUCKY_TURNTABLE_REFRESH_DEL_NUMS));
    // A paid refresh restarts the wait, too: with an interval of four hours, paying in the third
    // hour after the last one puts off the next free one.
    wheel.ilastrefreshtime = player.now;
    fillRing(wheel, player.random);
    return { stluckyturntabledb: wheel };
  },

  CMD_LUCKY_TURNTABLE_HIGH(player, { iturnnums }) {
    const dial = greatWheel(player);
    // Called only when the reply is built, so the pool and the wins include the turns just made.
    const news = () => ({ stluckyturntablehighdb: dial, vwinrecord: recentWins(player, 'great'), ...lookAtPool(player) });
    if (!iturnnums) {
      const { cell, vawardlist } = tellAgain(player, 'greatWheel', ITEMID_LUCKY_TURNTABLE_HIGH);
      return { iendidx: cell, vawardlist, ...news() };
    }
    checkCount(iturnnums);
    const price = iturnnums === TEN ? commonNumber(COMMCONF_LUCKY_TURNTABLE_HIGH_TEN_DISCOUNT) : 1;
    player.charge(ITEMID_LUCKY_TURNTABLE_HIGH, price);
    const cells = Array.from({ length: iturnnums }, () => turnGreat(player, dial));
    did(player, Deed.greatWheel, iturnnums);
    // The wheel stops at the last cell drawn, not at the rarest as the small one does.
    return { iendidx: keepOutcome(player, 'greatWheel', cells.at(-1)!), ...news() };
  },

  // This doesn't pass through greatWheel, so a player without an open wheel isn't refused with
  // NOT_NOW.
  CMD_LUCKY_TURNTABLE_HIGH_JACKPOT: (player) => ({ vwinrecord: recentWins(player, 'great'), ...lookAtPool(player) }),

  CMD_GET_LUCKY_TURN_TABLE_HIGH_AWARD(player) {
    const dial = greatWheel(player);
    if (dial.ialreadytimes < fullLuck()) fail('RET_INVALIDPARAM');
    // One full luck is taken off, not all of it: 220 turns leave 120 and open a second chest.
    dial.ialreadytimes -= fullLuck();
    player.award(LUCK_CHEST, 1);
    return { stluckyturntablehighdb: dial };
  },
});
