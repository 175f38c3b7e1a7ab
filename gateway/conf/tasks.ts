/*
 * Turns table rows into the configuration for tasks, careers, VIP levels and jue, with num, lines,
 * pairs and fields reading the cells that are not passed on as they stand. Careers and VIP levels
 * stay lists in the order of their rows. Tasks and jue become objects under numeric keys, where a
 * later row with the same key replaces an earlier one.
 */
import { MODULE_PROFILE } from '../../src/proto';
import { fields, lines, num, pairs, rows } from '../store/tables';
import { part } from './part';

/**
 * Both halves of a pair go out just as pairs yields them, without num, unlike the single award
 * columns.
 */
const awards = (text: string | undefined) => pairs(text).map(([iawardid, iawardnums]) => ({ iawardid, iawardnums }));

/** Tasks of all kinds, and the ranks that they and charges lead to. */
export default part(MODULE_PROFILE, () => ({
  malltaskcf: tasks(),
  vcareerprivilegecf: rows('t_career').map((row) => ({
    icareerlvl: num(row.icareerlvl),
    scareerdesc: row.scareerdesc,
    icareernums: num(row.icareernums),
    iawardid: num(row.iawardid),
    iawardnums: num(row.iawardnums),
    idayawardid: num(row.idayawardid),
    idayawardnums: num(row.idayawardnums),
    sasseturl: row.sasseturl,
    sprivilegedesc: lines(row.sprivilegedesc),
    mprivilege: Object.fromEntries(pairs(row.mprivilege)),
    sdegree: row.sdegree,
    iopenzoneawardid: num(row.iopenzoneawardid),
    iopenzoneawardnums: num(row.iopenzoneawardnums),
  })),
  vvipprivilegecf: rows('t_vip').map((row) => ({
    iviplvl: num(row.iviplvl),
    ishellmoney: num(row.ishellmoney),
    ivipawardid: num(row.ivipawardid),
    ivipawardnums: num(row.ivipawardnums),
    svipdesc: lines(row.svipdesc),
    vmonthaward: awards(row.vmonthaward),
    mprivilege: Object.fromEntries(pairs(row.mprivilege)),
  })),
  mkingspeakjuecf: Object.fromEntries(
    rows('t_kings_jue').map((row) => [
      num(row.ijuelvl),
      {
        ijuelvl: num(row.ijuelvl),
        ijuename: row.ijuename,
        ijueexp: num(row.ijueexp),
        iawardpktid: num(row.iawardpktid),
        vjueneedcf: fields(row.vjueneedcf).map(([type, x, y]) => ({ ineedtype: num(type), ineedx: num(x), ineedy: num(y) })),
        idayawardid: num(row.idayawardid),
        idayawardnums: num(row.idayawardnums),
      },
    ]),
  ),
}));

function tasks() {
  const types: Record<number, { mtaskcf: Record<number, object> }> = {};
  for (const row of rows('t_task')) {
    const type = num(row.type);
    // The first row of a type opens its group, and later rows must find it instead of starting
    // anew: iid 5 and 6 of type 2 end up as types[2].mtaskcf[5] and types[2].mtaskcf[6].
    types[type] ??= { mtaskcf: {} };
    // An iid has to be unique only within its type; a repeated one there would overwrite the
    // earlier task.
    types[type].mtaskcf[num(row.iid)] = {
      iid: num(row.iid),
      sname: row.sname,
      icategory: num(row.icategory),
      sinfodesc: lines(row.sinfodesc),
      icount: num(row.icount),
      iscore: num(row.iscore),
      iawardid: num(row.iawardid),
      iawardnums: num(row.iawardnums),
      iguidescene: num(row.iguidescene),
      isortweight: num(row.isortweight),
      igrade: num(row.igrade),
      isongrade: num(row.isongrade),
      icareerval: num(row.icareerval),
      sasseturl: row.sasseturl,
      vtaskneed: fields(row.vtaskneed).map(([type, x, y]) => ({ itype: num(type), ixval: num(x), iyval: num(y) })),
      icondition: num(row.icondition),
    };
  }
  return types;
}
