/*
 * Carries out what players do with their belongings: using, opening, choosing, selling and
 * composing items, and selling or locking equipment. Commands that give something in return check
 * the request against the item's row or the piece itself, take the cost, and then hand over the
 * result. Packets of all kinds draw on the same contents and pass through takeOut, which guards
 * the room for generals. Equipment is handled piece by piece through its own id, not by count.
 */
import {
  create,
  ITEM_FLAG_USE,
  ITEMID_ENERGY,
  ITEMID_MAGIC_HERB,
  ITEMID_MONEY,
  ITEMID_SECRET_TALLY,
  ITEMID_VIT,
  ITEMSUBTYPE_COMBRAND,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
  ITEMSUBTYPE_SINGLERAND,
  ITEMTYPE_AURABOOK,
  ITEMTYPE_EQUIP,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_PACKET,
  TAuraDbSchema,
  TItemChangeLogSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { refresh, type Strength } from '../player/daily';
import { countIn } from '../player/packets';
import type { Player } from '../player/player';
import { recruited } from '../player/recruits';
import { useOf } from '../player/uses';
import { pickWeighted } from '../store/random';
import { byKey, num, pairs, type Row, rowsWith } from '../store/tables';

/** Panels offer all that a player has; packets are opened one by one. */
const MOST_AT_ONCE = 9999;
/** Random packets show each thing on its own. */
const MOST_RANDOM = 20;

/**
 * Which strength an item refills. Items outside this list need another way to be used.
 */
const strengthIn: Readonly<Record<number, Strength>> = {
  [ITEMID_VIT]: 'ivit',
  [ITEMID_ENERGY]: 'ienergy',
  [ITEMID_SECRET_TALLY]: 'isecrettally',
};

/**
 * An unknown id ends the command here, so callers can rely on a row.
 */
const itemRow = (id: number): Row => byKey('t_item').get(id) ?? fail('RET_INVALIDPARAM');

function checkCount(count: number, most = MOST_AT_ONCE): void {
  // Counts come from the client, so fractions and NaN are refused along with zero and negative
  // numbers.
  if (!Number.isInteger(count) || count < 1 || count > most) fail('RET_INVALIDPARAM');
}

const contentsOf = (packet: number): readonly Row[] => rowsWith('t_item_packet', 'packet_id', packet);

/** What comes out of a packet; one whose contents the player couldn't keep stays closed. */
function takeOut(player: Player, row: Row, packets = 1): void {
  const [id, count] = [num(row.item_id), packets * countIn(row, player)];
  // Ids above 100,000 lose their last two digits before the search: 150,001 is looked up as 1500,
  // and 100,000 as it stands.
  const isGeneral = byKey('t_general_base').has(id > 100_000 ? Math.floor(id / 100) : id);
  // Each general needs a free place of his own, so 3 packets of 2 need 6.
  if (isGeneral && player.freeGrids() < count) fail('ROSTER_FULL');
  player.deliver(id, count);
}

/** Opens a packet that the player has paid with: one thing, each by its chance, or all. */
function open(player: Player, packet: number): void {
  const kind = num(itemRow(packet).shsubitemtype);
  const contents = contentsOf(packet);
  const { random } = player;
  if (kind === ITEMSUBTYPE_SINGLERAND || kind === ITEMSUBTYPE_COMBRAND) {
    const one = pickWeighted(contents, (row) => num(row.rate), random);
    // When nothing is picked, nothing comes out.
    if (one) takeOut(player, one);
    return;
  }
  // Any other kind gives its whole contents.
  for (const row of contents) takeOut(player, row);
}

/** Keepsakes of one general call him without a recipe: his row tells how many it takes. */
function recipeOf(chip: number): { product: number; costs: [number, number][] } {
  const row = itemRow(chip);
  // Keepsake and general are 60,000 apart: item 60,123 looks for general 123. The type of the item
  // is checked as well, since the number alone could match by chance.
  const general = byKey('t_general_base').get(chip - 60_000);
  if (num(row.shitemtype) === ITEMTYPE_GENERALCHIP && general) {
    return { product: num(general.general_id), costs: [[chip, num(general.chip_need)]] };
  }
  const product = num(row.icomposeid);
  const costs = pairs(byKey('t_item_compose').get(product)?.use_goods);
  // Without this, an item that has no recipe would be composed for nothing.
  if (!product || !costs.length) fail('RET_INVALIDPARAM');
  return { product, costs };
}

commands({
  CMD_USE_ITEM(player, { iitemid, inums }) {
    checkCount(inums);
    const row = itemRow(iitemid);
    const use = useOf(iitemid);
    // An item with a use of its own stops here, before the rules for books, herbs and strengths.
    if (use) {
      player.charge(iitemid, inums);
      use(player, inums);
      return {};
    }
    const strength = strengthIn[iitemid];
    if (num(row.shitemtype) === ITEMTYPE_AURABOOK) {
      const formation = num(row.shsubitemtype);
      // A book teaches its formation once, starting at level 1, so it is checked before the book
      // is spent and the number asked for has no say.
      if (player.login.mauradb[formation]) fail('ALREADY_TAKEN');
      player.charge(iitemid);
      Object.assign(player.touch('mauradb', formation), create(TAuraDbSchema, { iid: formation, shlvl: 1, iexp: 0 }));
      return {};
    }
    if (iitemid === ITEMID_MAGIC_HERB) {
      // Herbs are added to the record of the isles, so they are kept until that exists.
      if (!player.profile.stfairylanddb) fail('LEVEL_TOO_LOW');
      player.charge(iitemid, inums);
      // 3 herbs with a value of 5 add 15.
      player.touch('stfairylanddb').iimagicherb += inums * num(row.iaddvalue);
      return {};
    }
    // Both are needed: a strength to refill, and the bit in the row that allows use.
    if (!strength || !(num(row.iflag) & ITEM_FLAG_USE)) fail('RET_INVALIDPARAM');
    player.charge(iitemid, inums);
    refresh(player, strength, inums * num(row.iaddvalue));
    return {};
  },

  CMD_OPEN_GIFT(player, { igiftid, igiftnum }) {
    const row = itemRow(igiftid);
    const kind = num(row.shsubitemtype);
    // Packets with a choice need to know which item is wanted, and have their own command below.
    const chosen = kind === ITEMSUBTYPE_MULITSELECT_ONE || kind === ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW;
    if (num(row.shitemtype) !== ITEMTYPE_PACKET || chosen) fail('RET_INVALIDPARAM');
    checkCount(igiftnum, kind === ITEMSUBTYPE_COMBRAND ? MOST_RANDOM : MOST_AT_ONCE);
    player.charge(igiftid, igiftnum);
    // One at a time, so that random packets draw anew for each.
    for (let i = 0; i < igiftnum; i++) open(player, igiftid);
    return {};
  },

  CMD_GIFT_MULTISELECT_ONE(player, { igiftid, iitemid, igiftnum }) {
    checkCount(igiftnum);
    const kind = num(itemRow(igiftid).shsubitemtype);
    // The item must be among the packet's contents; the client's word alone doesn't do.
    const wanted = contentsOf(igiftid).find((row) => num(row.item_id) === iitemid);
    if (!wanted || (kind !== ITEMSUBTYPE_MULITSELECT_ONE && kind !== ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW)) {
      fail('RET_INVALIDPARAM');
    }
    player.charge(igiftid, igiftnum);
    // All packets at once, so the check for room sees the whole number of generals.
    takeOut(player, wanted, igiftnum);
    return {};
  },

  CMD_SELL_ITEM(player, { isellid, isellnum }) {
    // Selling has a far higher limit than the usual one.
    checkCount(isellnum, 1_000_000);
    const row = itemRow(isellid);
    const price = num(row.isellunitprice);
    // No price means not for sale. Equipment is sold by piece, as each carries its own price.
    if (!price || num(row.shitemtype) === ITEMTYPE_EQUIP) fail('RET_INVALIDPARAM');
    player.charge(isellid, isellnum);
    player.deliver(ITEMID_MONEY, isellnum * price);
    return {};
  },

  CMD_COMPOSE_ITEM(player, { isrcid, igoalnum }) {
    checkCount(igoalnum);
    const { product, costs } = recipeOf(isrcid);
    const isGeneral = byKey('t_general_base').has(product);
    // Room is checked before the costs are taken, one place for each general.
    if (isGeneral && player.freeGrids() < igoalnum) fail('ROSTER_FULL');
    // Costs grow with the number made: a recipe of 4 and 2 for 3 products takes 12 and 6.
    for (const [item, count] of costs) player.charge(item, count * igoalnum);
    player.deliver(product, igoalnum);
    if (isGeneral) recruited(player, product, igoalnum);
    const made = create(TItemChangeLogSchema, { shoptype: 0, iitemid: product, iitemnum: igoalnum });
    return { vitemchangelist: [made] };
  },

  CMD_SELL_EQUIPMENT(player, { iuniqid }) {
    const piece = player.equipment().find((owned) => owned.iuniqid === iuniqid) ?? fail('RET_INVALIDPARAM');
    if (piece.blockup) fail('RET_EQUIP_LOCK');
    // A piece that a general wears must be taken off before it can be sold.
    if (piece.igeneralinsid) fail('EQUIP_WORN');
    player.removeEquipment(piece);
    player.award(ITEMID_MONEY, piece.isellprice);
    return {};
  },

  CMD_LOCK_EQUIPMENT(player, { iuniqid, blockup }) {
    const piece = player.equipment().find((owned) => owned.iuniqid === iuniqid) ?? fail('RET_INVALIDPARAM');
    // The same command locks and unlocks, depending on the value sent. A locked piece is refused
    // by the sale above.
    piece.blockup = blockup;
    player.putEquipment(piece);
    return {};
  },
});
