import type { Client } from '../gateway/doors/client';
import type { Player } from '../gateway/player/player';
import * as proto from '../src/proto';

const TEN = 10;
/** The keepsake of the general whom the player wishes for. */
const WISH = 80_035;
/** Surprise gifts to open: further ones cost more fans than they are worth, so the remaining fans are swapped. */
const SURPRISES = 6;
const LAYERS = 20;
const SWAPS = [
  [proto.KPI_ITEM_EXCHAGE, proto.KPI_ACTIVE_ITEM_EXCHANGE],
  [proto.KPI_LUCKY_EXCHAGE, proto.KPI_ACTIVE_LUCKY_EXCHANGE],
] as const;
const { LOTTERY_WISHCALL_WANTED, LUCKY_TURNTABLE_MYSELF } = proto;

/** Sends a command, and tells whether it was done. */
export type Try = (...request: Parameters<Client['send']>) => boolean;

/** Spends what is good for nothing but the fair: slips, tickets, crackers, maps, fans and the wheel's coins. */
export function visitFair(player: Player, act: Try): void {
  /** In tens, then one by one, as long as there is any. */
  const spend = (id: number, use: (times: number) => boolean) => {
    for (const times of [TEN, 1]) while (player.count(id) >= times && use(times));
  };
  const draw = (ioptype: number, ilotterynums: number) =>
    act('CMD_LOTTERY', { ioptype, itype: LOTTERY_WISHCALL_WANTED, ilotterynums });
  if (player.count(proto.ITEMID_WISHCALL)) draw(proto.LOTTERY_OP_WISHCALL, WISH);
  spend(proto.ITEMID_WISHCALL, (times) => draw(proto.LOTTERY_OP_LOTTERY, times));
  spend(proto.ITEMID_LUCKY_TURNTABLE_MYSELF, (iturnnums) =>
    act('CMD_LUCKY_TURNTABLE', { itype: LUCKY_TURNTABLE_MYSELF, iturnnums }),
  );
  spend(proto.ITEMID_LUCKY_TURNTABLE_HIGH, (iturnnums) => act('CMD_LUCKY_TURNTABLE_HIGH', { iturnnums }));
  act('CMD_GET_LUCKY_TURN_TABLE_HIGH_AWARD', {});
  spend(proto.ITEMID_FIRECRACKER, (itimes) => act('CMD_BOMB_YEARMONSTER', { itimes }));
  for (let layer = 0; layer < LAYERS && searchLayer(player, act); layer++);
  for (let i = 0; i < SURPRISES && act('CMD_SURPRISE_GIFT_LOTTERY', {}); i++);
  for (const [itype, activity] of SWAPS) swap(player, act, itype, activity);
}

/** Opens boxes until the wish is found; false when the maps give out before. */
function searchLayer(player: Player, act: Try): boolean {
  const house = () => player.profile.sttreasuredb;
  if (!player.count(proto.ITEMID_TREASURE_MAP)) return false;
  for (let ifinalidx = house()?.vfinalaward.length ?? 0; ifinalidx && !house()?.icurfinalidx; ifinalidx--)
    act('CMD_TREASURE_SELECT_FINAL', { ifinalidx });
  act('CMD_TREASURE_OPEN', {});
  for (const { igrididx, bopen } of house()?.vgridinfo ?? []) {
    if (house()?.icurstatus === proto.TREASURE_STATUS_FIND) break;
    if (!bopen && !act('CMD_TREASURE_CLICK_GRID', { igrididx })) return false;
  }
  return act('CMD_TREASURE_NEXT_LAYER', {});
}

/** The best first, and of it as much as there may be. */
function swap(player: Player, act: Try, itype: number, activity: number): void {
  const edition = player.profile.stkpidb?.mstkpiactivedb[activity]?.iactiveid ?? 0;
  const goods = player.conf.mtypekpiactivecf[activity]?.mkpiactivecf[edition];
  for (const [iidx, { itotalcount, ionecount }] of (goods?.vgift ?? []).entries()) {
    const most = Math.min(itotalcount || TEN, Math.floor(player.count(goods!.itotalround) / ionecount));
    for (let icopies = most; icopies > 0 && !act('CMD_ITEM_EXCHANGE', { itype, iidx, icopies }); icopies--);
  }
}
