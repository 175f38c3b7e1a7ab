import { MODULE_ITEM } from '../../src/proto';
import { byKey, lines, num, pairs, rows } from '../tables';
import { keyed, part } from './part';

/** What things are, what packets hold, and what can be made of what. */
export default part(MODULE_ITEM, () => ({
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
      icomposeid: num(row.icomposeid),
      iexpiredate: 0,
      shusetype: num(row.shusetype),
      sdetail: lines(row.sdetail),
      iaddvalue: num(row.iaddvalue),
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
  mcomposeitemcf: Object.fromEntries(
    [...byKey('t_item_compose')].map(([id, row]) => [
      id,
      { iitemid: id, vusegoods: pairs(row.use_goods).map(([iid, inums]) => ({ iid, inums })), itype: num(row.type) },
    ]),
  ),
}));

function packets() {
  const found: Record<number, { iitemid: number; vitemlist: object[] }> = {};
  for (const row of rows('t_item_packet')) {
    const id = num(row.packet_id);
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
