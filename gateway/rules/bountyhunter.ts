import {
  COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE,
  create,
  GREEN_EQUIP_LVL,
  ITEMID_SHELL_MONEY,
  ITEMSUBTYPE_SPE_EQUIP,
  ITEMTYPE_EQUIP,
  type TBountyHunterUpgradeDb,
  TBountyHunterUpgradeDbSchema,
  type TravelGridEventDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields } from '../conf/common';
import { grown } from '../player/camp';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { byKey, num, pairs, type Row } from '../store/tables';

/** The player hunts people with a price on their heads, and makes a name for himself. */

/** Experience that a bounty brings; each class of extra awards brings as much again. */
const HUNTED = 10;
/** From this level on his equipment stays as good as it is. */
const MASTER = 5;

const hunterOf = (player: Player): TBountyHunterUpgradeDb =>
  (player.touch('sttravelgriddb').stbountyhunterupgradedb ??= create(TBountyHunterUpgradeDbSchema, { ilvl: 0, icurval: 0 }));

/** Special equipment comes in a class that rises with the hunter's level, and by one with each extra award. */
function graded(id: number, level: number, step: number): number {
  const { shitemtype, shsubitemtype } = byKey('t_item').get(id) ?? {};
  if (num(shitemtype) !== ITEMTYPE_EQUIP || num(shsubitemtype) !== ITEMSUBTYPE_SPE_EQUIP) return id;
  return id - (id % 100) + GREEN_EQUIP_LVL + Math.min(level, MASTER) + step;
}

/** The price on a head, and for a fee one of the extra awards that were offered: 1 to 3, or 0 for none. */
export function hunt(player: Player, { ihunterrandgrade }: TravelGridEventDb, row: Row, extra: number): void {
  const hunter = hunterOf(player);
  unpack(player, num(row.award_id), grown(player, num(row.award_id), num(row.award_num)));
  if (extra) {
    const offered = pairs(row.bounty_hunter_extra).slice(0, ihunterrandgrade);
    const [price, prize] = offered[extra - 1] ?? fail('RET_INVALIDPARAM');
    player.charge(ITEMID_SHELL_MONEY, price);
    unpack(player, prize, 1, (id) => graded(id, hunter.ilvl, extra - 1));
  }
  hunter.icurval += HUNTED * (extra + 1);
}

commands({
  CMD_BOUNTY_HUNTER_UPGRADE(player) {
    const hunter = hunterOf(player);
    const needed = num(commonFields(COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE)[hunter.ilvl]?.[0]);
    if (!needed) fail('HIGHEST');
    if (hunter.icurval < needed) fail('UNPROVEN');
    hunter.icurval -= needed;
    hunter.ilvl++;
    return {};
  },
});
