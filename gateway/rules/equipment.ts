/*
 * Dresses generals with equipment and trains the pieces by level, class and star. The commands
 * check the request first, work out the outcome with the growth functions, charge the price, and
 * then change the pieces and use up the material. Every training ends in `trained`, which renews
 * the piece's attributes and reports the deed, and goes on to `dressed` if somebody wears the
 * piece. `dressed` counts suits and masters anew from what is worn before the general's strength
 * is worked out. Who wears what is recorded twice, in the piece's `igeneralinsid` and in the
 * general's `mequipgrid`, and the two must be changed together.
 */
import {
  classPrice,
  experienceIn,
  hardenAll,
  levelPrice,
  reach,
  type Step,
  sameStars,
  starPrice,
} from '../../src/items/equipment/growth';
import {
  COMMCONF_EQUIP_MAX_LV,
  COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
  COMMCONF_EQUIPMENT_STAR_OPEN_LV,
  create,
  EQUIPPOSTYPE_NECKLACE,
  EQUIPPOSTYPE_ONE_KEY_UP_LVL,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  type TCostInfo,
  type TEquipmentDb,
  TEquipmentGridDbSchema,
  type TGeneralDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { Deed, did } from '../player/deeds';
import { writeAttributes } from '../player/goods';
import type { Player } from '../player/player';
import { strengthen } from '../player/roster';
import { byKey, list, num, type Row, rowsWith } from '../store/tables';

/**
 * Callers read fields of the row straight away, so every `iequipmentid` that a player holds needs
 * its row in `t_equip`.
 */
const baseOf = (piece: TEquipmentDb): Row => byKey('t_equip').get(piece.iequipmentid)!;
/**
 * Callers use a star or class as the index into these rows, so the order of the table's rows
 * matters.
 */
const rowsFor = (table: 't_equip_up_star' | 't_equip_up_class', piece: TEquipmentDb): readonly Row[] =>
  rowsWith(table, 'pos', num(baseOf(piece).pos));
/**
 * Place and importance are packed into one key: place 5 with importance 2 looks up 5002. Entry `i`
 * holds what it takes to get from level `i` to the next.
 */
const levelSteps = (piece: TEquipmentDb): readonly Step[] => {
  const { pos, important } = baseOf(piece);
  return rowsWith('t_equip_up_lvl', 'pos_important', 1000 * num(pos) + num(important)).map(({ exp, money }) => ({
    exp: num(exp),
    money: num(money),
  }));
};

/**
 * Searches only the player's own pieces, so a number that belongs to nobody or to another player
 * ends in a refusal.
 */
const pieceOf = (player: Player, number: number): TEquipmentDb =>
  player.equipment().find(({ iuniqid }) => iuniqid === number) ?? fail('RET_INVALIDPARAM');

/** Pieces that go into another one: free, unlocked, each once. */
function materials(player: Player, target: TEquipmentDb, chosen: readonly TCostInfo[]): TEquipmentDb[] {
  // A piece named twice makes the set smaller than the list, and would otherwise count double
  // while being used up once. An empty list passes and gives an empty result, which each caller
  // has to deal with itself.
  const numbers = new Set(chosen.map(({ iuniqid }) => iuniqid));
  if (numbers.size < chosen.length || numbers.has(target.iuniqid)) fail('RET_INVALIDPARAM');
  return [...numbers].map((number) => {
    const piece = pieceOf(player, number);
    if (piece.blockup) fail('RET_EQUIP_LOCK');
    // A number other than 0 here means that a general wears the piece; using it up would leave his
    // grid pointing at nothing.
    if (piece.igeneralinsid) fail('RET_INVALIDPARAM');
    return piece;
  });
}

/**
 * Clears both records of who wears the piece, and does nothing for an empty place. It doesn't
 * renew suits or strength, so the caller must run `dressed` once the changes are done.
 */
function undress(player: Player, general: TGeneralDb, position: number): void {
  const worn = general.mequipgrid[position];
  if (!worn?.iuniqid) return;
  player.putEquipment(Object.assign(pieceOf(player, worn.iuniqid), { igeneral: 0, igeneralinsid: 0 }));
  general.mequipgrid[position] = create(TEquipmentGridDbSchema, { iequipmentid: 0, iuniqid: 0 });
}

/** How many pieces of each suit work together: two and four have an effect, and six the first one once more. */
function countSuits(general: TGeneralDb): void {
  const worn = Object.values(general.mequipgrid).map(({ iequipmentid }) => num(byKey('t_equip').get(iequipmentid)?.suit_id));
  // Starts from nothing, so effects of pieces that were taken off don't linger.
  general.msuit = {};
  for (const suit of new Set(worn)) {
    const pieces = worn.filter((other) => other === suit).length;
    // Six pieces of suit 18 set 18002, 18004 and 18006, while five set just the first two. Suit
    // numbers 0 and 1 have no effect, however many pieces share them.
    for (const needed of [2, 4, 6]) if (suit > 1 && pieces >= needed) general.msuit[1000 * suit + needed] = 1;
  }
}

/** Whoever wears a piece on every place gets a master for the lowest level, star and class among them. */
function countMasters(general: TGeneralDb, worn: readonly TEquipmentDb[]): void {
  // With too few pieces the result is -1, which lies below any level a piece can have. The check
  // also keeps `Math.min` from an empty list, where it would give Infinity and reach every row.
  const lowest = (of: (piece: TEquipmentDb) => number) => (worn.length < EQUIPPOSTYPE_NECKLACE ? -1 : Math.min(...worn.map(of)));
  // A master's level is the number of thresholds reached: with rows at 5, 10 and 15, a lowest
  // level of 12 gives 2.
  const master = (mode: number, reached: number) =>
    rowsWith('t_equip_master', 'mode', mode).filter((row) => num(row.master_lvl) <= reached).length;
  general.shmasteruplvl = master(
    1,
    lowest(({ ilvl }) => ilvl),
  );
  general.shmasterstarlvl = master(
    2,
    lowest(({ istarlvl }) => istarlvl),
  );
  general.shmasterclasslvl = master(
    3,
    lowest(({ iclasslvl }) => iclasslvl),
  );
}

/** What somebody's pieces are together. */
export function match(general: TGeneralDb, worn: readonly TEquipmentDb[]): void {
  // Writes into the general but doesn't work out his strength; that is left to the caller.
  countSuits(general);
  countMasters(general, worn);
}

function dressed(player: Player, general: TGeneralDb): TGeneralDb {
  const worn = player.equipment().filter(({ igeneralinsid }) => igeneralinsid === general.igeneralinsid);
  // Must come before `strengthen`, which would otherwise work with the suits and masters of the
  // former set.
  match(general, worn);
  strengthen(player, general);
  return player.touch('mallgeneral', general.igeneralinsid);
}

/** A trained piece shows its new strength, and so does whoever wears it. */
function trained(player: Player, piece: TEquipmentDb, times = 1): { stgeneraldb?: TGeneralDb } {
  // The new attributes have to be written before the wearer is renewed below, or his strength
  // would still rest on the old ones.
  writeAttributes(piece, player.random);
  player.putEquipment(piece);
  did(player, Deed.strengthen, times);
  // A piece that nobody wears has 0 here and finds no general, so the reply stays empty.
  const wearer = player.login.mallgeneral[piece.igeneralinsid];
  return wearer ? { stgeneraldb: dressed(player, wearer) } : {};
}

/**
 * The lower of two limits: the end of the level table, and the entry for the piece's class.
 * Classes 0 and 1 share the first entry, class 3 takes the third, and a class without an entry
 * gives 0. Below the cap, `levelSteps` is sure to have a row for the current level.
 */
const levelCap = (piece: TEquipmentDb): number =>
  Math.min(levelSteps(piece).length - 1, list(commonText(COMMCONF_EQUIP_MAX_LV))[Math.max(1, piece.iclasslvl) - 1] ?? 0);
/**
 * Used as a divisor, so a missing or zero value counts as 1.
 */
const experiencePerBook = (): number => num(byKey('t_item').get(ITEMID_LVL_EXP_EQUIPMENT)!.iaddvalue) || 1;
/** Equipment experience that lacks to the next level. */
const missingBooks = (piece: TEquipmentDb): number =>
  Math.max(0, Math.ceil((levelSteps(piece)[piece.ilvl].exp - piece.iupexp) / experiencePerBook()));
/** What a piece could not use of its material comes back. */
const giveBack = (player: Player, experience: number): void =>
  player.award(ITEMID_LVL_EXP_EQUIPMENT, Math.floor(experience / experiencePerBook()));
/**
 * Measured by the steps of the piece's own place, which may differ from those of the piece it goes
 * into.
 */
const experienceOf = (piece: TEquipmentDb): number => experienceIn(levelSteps(piece), piece.ilvl, piece.iupexp);

/** Hardens whatever a general wears; each level counts as if it were tapped. */
function hardenWorn(player: Player, general: TGeneralDb): { stgeneraldb?: TGeneralDb } {
  // `filter` makes a new list, so sorting leaves the player's own alone. The order by place
  // carries over to `standings` and `to`, which are matched by index below.
  const worn = player
    .equipment()
    .filter(({ igeneralinsid }) => igeneralinsid === general.igeneralinsid)
    .sort((a, b) => num(baseOf(a).pos) - num(baseOf(b).pos));
  if (!worn.length) fail('NOTHING_WORN');
  const standings = worn.map((piece) => ({
    ...{ at: piece.ilvl, stored: piece.iupexp },
    ...{ steps: levelSteps(piece), most: levelCap(piece) },
  }));
  const purse = { books: player.count(ITEMID_LVL_EXP_EQUIPMENT), coins: player.count(ITEMID_MONEY) };
  const { to, books, coins } = hardenAll(standings, purse, experiencePerBook());
  const raised = worn.map((piece, i) => ({ piece, levels: to[i] - piece.ilvl })).filter(({ levels }) => levels > 0);
  // If some piece is still below its cap, it was books or coins that ran short; if all are at
  // their caps, only a higher class helps.
  if (!raised.length) fail(standings.some(({ at, most }) => at < most) ? 'RET_NOTENOUGHITEM' : 'CLASS_FIRST');
  player.charge(ITEMID_LVL_EXP_EQUIPMENT, books);
  player.charge(ITEMID_MONEY, coins);
  for (const { piece, levels } of raised) {
    // The stored experience was handed to `hardenAll` as part of the standing, so it is spent here
    // and starts again from 0.
    Object.assign(piece, { ilvl: piece.ilvl + levels, iupexp: 0 });
    trained(player, piece, levels);
  }
  return { stgeneraldb: player.touch('mallgeneral', general.igeneralinsid) };
}

commands({
  CMD_SET_EQUIPMENT(player, { igeneralinsid, vcostuniqid }) {
    const general = player.general(igeneralinsid);
    for (const { iuniqid } of vcostuniqid) {
      const piece = pieceOf(player, iuniqid);
      const { pos, ban_dress } = baseOf(piece);
      if (num(ban_dress)) fail('RET_INVALIDPARAM');
      // Whoever wears the piece now, who may be the same general or another one.
      const before = player.login.mallgeneral[piece.igeneralinsid];
      if (before) {
        // Has to happen before the new wearer is written, because `undress` sets the piece's owner
        // to 0.
        undress(player, before, num(pos));
        // Another general loses the piece and needs his strength renewed at once; the receiving
        // one is renewed after the loop, when all pieces are on.
        if (before !== general) dressed(player, before);
      }
      // Frees the place from whatever else was worn there. If the same general already wore this
      // piece, the place is empty by now and nothing happens.
      undress(player, general, num(pos));
      Object.assign(piece, { igeneral: general.iid, igeneralinsid });
      const grid = { iequipmentid: piece.iequipmentid, iuniqid, irandattridx: piece.irandattridx };
      general.mequipgrid[num(pos)] = create(TEquipmentGridDbSchema, grid);
      player.putEquipment(piece);
    }
    did(player, Deed.putOn, vcostuniqid.length);
    return { stgeneraldb: dressed(player, general) };
  },

  CMD_CANCEL_EQUIPMENT(player, { igeneralinsid, vcostuniqid }) {
    const general = player.general(igeneralinsid);
    for (const { iuniqid } of vcostuniqid) undress(player, general, num(baseOf(pieceOf(player, iuniqid)).pos));
    // Renewed once after the loop, as every piece taken off changes suits and masters.
    return { stgeneraldb: dressed(player, general) };
  },

  /** With other pieces as material, or one level for equipment experience. */
  CMD_UP_LVL_EQUIPMENT(player, { ipos, iuniqid, vcostuniqid }) {
    if (ipos === EQUIPPOSTYPE_ONE_KEY_UP_LVL) return hardenWorn(player, player.general(iuniqid));
    const piece = pieceOf(player, iuniqid);
    const steps = levelSteps(piece);
    const cap = levelCap(piece);
    if (piece.ilvl >= cap) fail('CLASS_FIRST');
    const used = materials(player, piece, vcostuniqid);
    // Without material the player pays books for just the next level. If a step takes 100, 30 are
    // stored and a book is worth 20, then 70 are lacking and 4 books are charged.
    if (!used.length) player.charge(ITEMID_LVL_EXP_EQUIPMENT, missingBooks(piece));
    const standing = { at: piece.ilvl, stored: piece.iupexp };
    // Material brings all the experience it holds, while books add exactly what is missing,
    // without the surplus from rounding up.
    const added = used.length
      ? used.reduce((sum, material) => sum + experienceOf(material), 0)
      : steps[piece.ilvl].exp - piece.iupexp;
    const reached = reach(steps, standing, added, cap);
    // The money is charged before any material is removed and before the piece changes.
    player.charge(ITEMID_MONEY, levelPrice(steps, standing, reached, cap));
    for (const material of used) player.removeEquipment(material);
    // If the level stays, `left` is added to what was stored; if it rises, the old store is used
    // up and only `left` remains. With a step of 100 and 30 stored, adding 20 gives 50, and adding
    // 90 gives a new level with 20. This must run before `ilvl` is set, since it compares with the
    // old level.
    piece.iupexp = (reached.to === piece.ilvl ? piece.iupexp : 0) + (reached.to < cap ? reached.left : 0);
    piece.ilvl = reached.to;
    // At the cap nothing can be stored, so the surplus returns as books, rounded down.
    if (reached.to >= cap) giveBack(player, reached.left);
    return trained(player, piece);
  },

  CMD_UP_CLASS_EQUIPMENT(player, { iuniqid, vcostuniqid }) {
    if (player.level < commonNumber(COMMCONF_EQUIPMENT_CLASS_OPEN_LV)) fail('LEVEL_TOO_LOW');
    const piece = pieceOf(player, iuniqid);
    const rows = rowsFor('t_equip_up_class', piece);
    const last = rows.length - 1;
    if (piece.iclasslvl >= last) fail('HIGHEST');
    const used = materials(player, piece, vcostuniqid);
    // Only copies of the very same equipment raise a class, and at least one is needed, as books
    // are no substitute here.
    if (!used.length || used.some(({ iequipmentid }) => iequipmentid !== piece.iequipmentid)) fail('RET_INVALIDPARAM');
    const steps = rows.map(({ class_exp, class_money }) => ({ exp: num(class_exp), money: num(class_money) }));
    const standing = { at: piece.iclasslvl, stored: piece.iclassexp };
    // What a material brings depends on its own class, by the row's `exp`; what the target needs
    // is `class_exp`.
    const added = used.reduce((sum, { iclasslvl }) => sum + num(rows[Math.min(iclasslvl, last)]?.exp), 0);
    const reached = reach(steps, standing, added);
    player.charge(ITEMID_MONEY, classPrice(steps, standing, reached));
    for (const material of used) player.removeEquipment(material);
    piece.iclassexp = (reached.to === piece.iclasslvl ? piece.iclassexp : 0) + (reached.to < last ? reached.left : 0);
    piece.iclasslvl = reached.to;
    // Only the classes of the material went into the piece, so the experience from its levels
    // returns as books.
    giveBack(
      player,
      used.reduce((sum, material) => sum + experienceOf(material), 0),
    );
    return trained(player, piece);
  },

  /** Pieces of the same star, or more of lower ones. */
  CMD_UP_STAR_EQUIPMENT(player, { iuniqid, vcostuniqid }) {
    if (player.level < commonNumber(COMMCONF_EQUIPMENT_STAR_OPEN_LV)) fail('LEVEL_TOO_LOW');
    const piece = pieceOf(player, iuniqid);
    const rows = rowsFor('t_equip_up_star', piece);
    if (piece.istarlvl >= rows.length - 1) fail('HIGHEST');
    const used = materials(player, piece, vcostuniqid);
    const { pri_profession_type: profession } = baseOf(piece);
    // Material may have fewer stars than the target but not more, and must share its profession
    // type.
    const fits = (other: TEquipmentDb) => other.istarlvl <= piece.istarlvl && baseOf(other).pri_profession_type === profession;
    const needed = num(rows[piece.istarlvl].cost_samestar_num);
    const stars = used.map(({ istarlvl }) => istarlvl);
    // The worth of the material, counted in pieces of the target's star, must match `needed`
    // exactly; too much is refused just like too little.
    if (!used.every(fits) || sameStars(stars, piece.istarlvl, needed) !== needed) fail('RET_NOTENOUGHITEM');
    const prices = rows.map(({ cost_money }) => num(cost_money));
    player.charge(ITEMID_MONEY, starPrice(prices, stars, piece.istarlvl));
    for (const material of used) player.removeEquipment(material);
    // One call raises one star, whatever was handed in.
    piece.istarlvl++;
    giveBack(
      player,
      used.reduce((sum, material) => sum + experienceOf(material), 0),
    );
    return trained(player, piece);
  },
});
