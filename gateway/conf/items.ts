/*
 * Turns the tables of items, packets and recipes into the records that the item module sends.
 * Items and packets are copied row by row, while recipes come from two sources: the compose table,
 * and the chips that each general's row asks for. The map of keepsakes links the two sides, since
 * both the item records and the recipes read it.
 */
import { ITEMID_MONTH_CARD, ITEMID_SUPREME_CARD, MODULE_ITEM } from '../../src/proto';
import { byKey, lines, num, pairs, rows } from '../store/tables';
import { keyed, part } from './part';

/** From a general's id to that of his keepsakes. */
export const KEEPSAKE = 60_000;

/** Their value is what has to be charged for them. */
const cards: readonly number[] = [ITEMID_MONTH_CARD, ITEMID_SUPREME_CARD];

/** What things are, what packets hold, and what can be made of what. */
export default part(MODULE_ITEM, (_now, _opened, perYuan) => {
  // Made once for both uses: a keepsake without a compose id of its own gets its general's, and
  // that same id names the recipe below. General recipes are spread last, so they replace a table
  // recipe with an equal id.
  const called = keepsakes();
  return {
    mitemcf: keyed(
      rows('t_item').map((row) => ({
        iitemid: num(row.iitemid),
        shitemtype: num(row.shitemtype),
        shsubitemtype: num(row.shsubitemtype),
        sitemname: row.sitemname,
        sasseturl: row.sasseturl,
        sdesc: lines(row.sdesc),
        shsortlvl: num(row.shsortlvl),
        iheapsize: num(row.iheapsize),
        bdisplay: row.bdisplay === '1',
        shquality: num(row.shquality),
        shselltype: 0,
        isellunitprice: num(row.isellunitprice),
        icomposeid: num(row.icomposeid) || (called.get(num(row.iitemid))?.general ?? 0),
        iexpiredate: 0,
        shusetype: num(row.shusetype),
        sdetail: lines(row.sdetail),
        iaddvalue: num(row.iaddvalue) * (cards.includes(num(row.iitemid)) ? perYuan : 1),
        isaleid: num(row.isaleid),
        iadditemid: 0,
        iminrandval: 0,
        imaxrandval: 0,
        iflag: num(row.iflag),
        vcommattr: pairs(row.vcommattr).map(([itype, ivalue]) => ({ itype, ivalue })),
      })),
      (item) => item.iitemid,
    ),
    mpacketcf: packets(),
    mcomposeitemcf: Object.fromEntries([
      ...[...byKey('t_item_compose')].map(([id, row]) => [id, recipe(id, pairs(row.use_goods), num(row.type))]),
      ...[...called].map(([chip, { general, need }]) => [general, recipe(general, [[chip, need]])]),
    ]),
  };
});

/**
 * Stands below the export that uses it, which works because `part` only stores `make`; running
 * `make` while this module still loads would throw.
 */
const recipe = (iitemid: number, goods: readonly (readonly [number, number])[], itype = 0) => ({
  iitemid,
  vusegoods: goods.map(([iid, inums]) => ({ iid, inums })),
  itype,
});

/** Keepsakes call the one they tell of; his own row says how many it takes. */
function keepsakes(): ReadonlyMap<number, { general: number; need: number }> {
  const items = byKey('t_item');
  const found = rows('t_general_base').map((row) => ({ general: num(row.general_id), need: num(row.chip_need) }));
  // Keyed by the keepsake, not the general: 20_003 is found under 80_003. Generals who need no
  // chips, or whose keepsake is no item, are left out.
  return new Map(
    found.filter(({ general, need }) => need && items.has(general + KEEPSAKE)).map((row) => [row.general + KEEPSAKE, row]),
  );
}

function packets() {
  const found: Record<number, { iitemid: number; vitemlist: object[] }> = {};
  for (const row of rows('t_item_packet')) {
    const id = num(row.packet_id);
    // The first row of a packet opens its record, so rows of one packet need not stand together.
    found[id] ??= { iitemid: id, vitemlist: [] };
    found[id].vitemlist.push({
      iitemid: num(row.item_id),
      iitemnum: num(row.item_num),
      icalcrate: num(row.rate),
      isortlvl: num(row.sort_lvl),
    });
  }
  return found;
}
