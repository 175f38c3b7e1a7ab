import {
  COMMCONF_EQUIP_MAX_LV,
  create,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  type TCostInfo,
  type TEquipmentDb,
  TEquipmentGridDbSchema,
  type TGeneralDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonText } from '../conf/common';
import { mainAttribute } from '../goods';
import type { Player } from '../player';
import { strengthen } from '../roster';
import { byKey, list, num, type Row, rowsWith } from '../tables';
import { Deed, did } from '../tasks';

const baseOf = (piece: TEquipmentDb): Row => byKey('t_equip').get(piece.iequipmentid)!;
const levelSteps = (piece: TEquipmentDb): readonly Row[] => {
  const base = baseOf(piece);
  return rowsWith('t_equip_up_lvl', 'pos_important', 1000 * num(base.pos) + num(base.important));
};

const pieceOf = (player: Player, number: number): TEquipmentDb =>
  player.equipment().find(({ iuniqid }) => iuniqid === number) ?? fail('RET_INVALIDPARAM');

/** Pieces that go into another one: free, unlocked, each once. */
function materials(player: Player, target: TEquipmentDb, chosen: readonly TCostInfo[]): TEquipmentDb[] {
  const numbers = new Set(chosen.map(({ iuniqid }) => iuniqid));
  if (numbers.size < chosen.length || numbers.has(target.iuniqid)) fail('RET_INVALIDPARAM');
  return [...numbers].map((number) => {
    const piece = pieceOf(player, number);
    if (piece.blockup) fail('RET_EQUIP_LOCK');
    if (piece.igeneralinsid) fail('RET_INVALIDPARAM');
    return piece;
  });
}

function undress(player: Player, general: TGeneralDb, position: number): void {
  const worn = general.mequipgrid[position];
  if (!worn?.iuniqid) return;
  player.putEquipment(Object.assign(pieceOf(player, worn.iuniqid), { igeneral: 0, igeneralinsid: 0 }));
  general.mequipgrid[position] = create(TEquipmentGridDbSchema, { iequipmentid: 0, iuniqid: 0 });
}

/** How many pieces of each suit work together: two and four have an effect. */
function countSuits(general: TGeneralDb): void {
  const worn = Object.values(general.mequipgrid).map(({ iequipmentid }) => num(byKey('t_equip').get(iequipmentid)?.suit_id));
  general.msuit = {};
  for (const suit of new Set(worn)) {
    const pieces = worn.filter((other) => other === suit).length;
    for (const needed of [2, 4]) if (suit > 1 && pieces >= needed) general.msuit[1000 * suit + needed] = 1;
  }
}

function dressed(player: Player, general: TGeneralDb): TGeneralDb {
  countSuits(general);
  strengthen(player, general);
  return player.touch('mallgeneral', general.igeneralinsid);
}

/** A trained piece shows its new strength, and so does whoever wears it. */
function trained(player: Player, piece: TEquipmentDb): { stgeneraldb?: TGeneralDb } {
  const training = { level: piece.ilvl, star: piece.istarlvl, grade: piece.iclasslvl };
  piece.vattr[0]!.ivalue = mainAttribute(piece.iequipmentid, training)![1];
  player.putEquipment(piece);
  did(player, Deed.strengthen);
  const wearer = player.login.mallgeneral[piece.igeneralinsid];
  return wearer ? { stgeneraldb: dressed(player, wearer) } : {};
}

/** Experience that a piece gives as material: all that has gone into it. */
const experienceIn = (piece: TEquipmentDb): number =>
  levelSteps(piece)
    .slice(0, piece.ilvl)
    .reduce((sum, row) => sum + num(row.exp), piece.iupexp) + 10;

commands({
  CMD_SET_EQUIPMENT(player, { igeneralinsid, vcostuniqid }) {
    const general = player.general(igeneralinsid);
    for (const { iuniqid } of vcostuniqid) {
      const piece = pieceOf(player, iuniqid);
      const { pos, ban_dress } = baseOf(piece);
      if (num(ban_dress)) fail('RET_INVALIDPARAM');
      const before = player.login.mallgeneral[piece.igeneralinsid];
      if (before) {
        undress(player, before, num(pos));
        if (before !== general) dressed(player, before);
      }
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
    return { stgeneraldb: dressed(player, general) };
  },

  /** With other pieces as material, or one level for equipment experience. */
  CMD_UP_LVL_EQUIPMENT(player, { iuniqid, vcostuniqid }) {
    const piece = player.equipment().find((owned) => owned.iuniqid === iuniqid) ?? fail('NOT_BUILT');
    const steps = levelSteps(piece);
    const cap = Math.min(steps.length - 1, list(commonText(COMMCONF_EQUIP_MAX_LV))[piece.iclasslvl - 1] ?? 0);
    if (piece.ilvl >= cap) fail('LIMIT_REACHED');
    const used = materials(player, piece, vcostuniqid);
    const missing = num(steps[piece.ilvl]!.exp) - piece.iupexp;
    const each = num(byKey('t_item').get(ITEMID_LVL_EXP_EQUIPMENT)!.iaddvalue) || 1;
    if (!used.length) player.charge(ITEMID_LVL_EXP_EQUIPMENT, Math.ceil(missing / each));
    piece.iupexp += used.length ? used.reduce((sum, material) => sum + experienceIn(material), 0) : missing;
    for (const material of used) player.removeEquipment(material);
    for (let step = steps[piece.ilvl]; piece.ilvl < cap && step && piece.iupexp >= num(step.exp); step = steps[piece.ilvl]) {
      player.charge(ITEMID_MONEY, num(step.money));
      piece.iupexp -= num(step.exp);
      piece.ilvl++;
    }
    return trained(player, piece);
  },

  CMD_UP_CLASS_EQUIPMENT(player, { iuniqid, vcostuniqid }) {
    const piece = pieceOf(player, iuniqid);
    const steps = rowsWith('t_equip_up_class', 'pos', num(baseOf(piece).pos));
    const used = materials(player, piece, vcostuniqid);
    if (!used.length || used.some(({ iequipmentid }) => iequipmentid !== piece.iequipmentid)) fail('RET_INVALIDPARAM');
    for (const material of used) {
      piece.iclassexp += num(steps[material.iclasslvl]?.exp) + material.iclassexp;
      player.removeEquipment(material);
    }
    for (let step = steps[piece.iclasslvl]; num(step?.class_exp) && piece.iclassexp >= num(step!.class_exp); ) {
      player.charge(ITEMID_MONEY, num(step!.class_money));
      piece.iclassexp -= num(step!.class_exp);
      step = steps[++piece.iclasslvl];
    }
    return trained(player, piece);
  },

  CMD_UP_STAR_EQUIPMENT(player, { iuniqid, vcostuniqid }) {
    const piece = pieceOf(player, iuniqid);
    const steps = rowsWith('t_equip_up_star', 'pos', num(baseOf(piece).pos));
    const step = steps[piece.istarlvl];
    if (!step || piece.istarlvl >= steps.length - 1) fail('LIMIT_REACHED');
    const used = materials(player, piece, vcostuniqid);
    const profession = baseOf(piece).pri_profession_type;
    const fit = used.filter((other) => other.istarlvl === piece.istarlvl && baseOf(other).pri_profession_type === profession);
    if (fit.length !== used.length || used.length !== num(step.cost_samestar_num)) fail('RET_NOTENOUGHITEM');
    player.charge(ITEMID_MONEY, num(step.cost_money));
    for (const material of used) player.removeEquipment(material);
    piece.istarlvl++;
    return trained(player, piece);
  },
});
