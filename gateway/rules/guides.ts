import { create, ITEM_CAN_BUY, MYSTERY_SHOP_TYPE_MAIN, SysGuideRecordDbSchema, TASK_TYPE_DAILY } from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields } from '../conf/common';
import type { Player } from '../player/player';
import { finishOne } from '../player/tasks';
import { num } from '../store/tables';
import { hangFirstBounties, hangPrivileged } from './bounties';
import { shopOf } from './mysteryshops';
import { currencyOf } from './shops';

/** The log-in panels of the day have been shown. */
const SHOWN_TODAY = 9999;
const MAX_GUIDE = 9899;

/** What a guide brings: things and how many. */
const awardsOf = (guide: number): [id: number, count: number][] =>
  commonFields('guide_award')
    .filter(([of]) => num(of) === guide)
    .map(([, id, count]) => [num(id), num(count)]);

/** What a guide brings. People join only once. */
function give(player: Player, guide: number): void {
  const people = Object.values(player.login.mallgeneral);
  for (const [id, count] of awardsOf(guide)) if (!people.some(({ iid }) => iid === id)) player.award(id, count);
}

/** The market, where somebody joins the player. */
const MARKET = 12;

/** Guides whose lessons take something that depends on the player; what is the same for all stands in common.tsv. */
const lessons: Readonly<Record<number, (player: Player) => void>> = {
  /** Whoever came to the market when nobody waited there yet still lacks him. */
  13: (player) => give(player, MARKET),
  /** One of the day's tasks is done, to see what comes of it. */
  14: (player) => finishOne(player, TASK_TYPE_DAILY),
  /** The shop's first offer that the player doesn't have yet is on the house. */
  15(player) {
    const offers = Object.values(shopOf(player, MYSTERY_SHOP_TYPE_MAIN).mmysteryshopitemlist);
    const offer = offers.find(({ istatus }) => istatus === ITEM_CAN_BUY);
    if (offer) player.award(currencyOf(offer.ipricetype), offer.iprice);
  },
  3301: hangFirstBounties,
  3304: (player) => hangPrivileged(player),
};

commands({
  /** The player has seen the prologue. */
  CMD_SET_GUID_ID(player, { iguideid }) {
    if (iguideid < player.profile.iguideid) fail('RET_INVALIDPARAM');
    player.set('iguideid', iguideid);
    return {};
  },

  /** Whoever begins a guide is given what its lesson takes. */
  CMD_SYS_GUIDE_RECORD(player, { isysguideid }) {
    if (isysguideid < 1 || (isysguideid > MAX_GUIDE && isysguideid !== SHOWN_TODAY)) fail('RET_INVALIDPARAM');
    const record = (player.profile.stsysguiderecorddb ??= create(SysGuideRecordDbSchema));
    const isFirst = record.msysguiderecord[isysguideid] === undefined;
    record.msysguiderecord[isysguideid] = player.now;
    if (isFirst) {
      lessons[isysguideid]?.(player);
      give(player, isysguideid);
    }
    return { stsysguiderecorddb: record };
  },
});
