import {
  create,
  EQUIPPOSTYPE_NECKLACE,
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_CRITICAL_ADD,
  PK_ATTRTYPE_DEFENCE_ADD,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_MDEFENCE_ADD,
  PK_ATTRTYPE_PROFESSION,
  PK_ATTRTYPE_SPEED_ADD,
  TAbilitySchema,
  type TBeautyDb,
  TBeautyDbSchema,
  TCommAttrSchema,
  type TEquipmentDb,
  TEquipmentDbSchema,
  TEsotericaDbSchema,
  type TGeneralDb,
  TGeneralDbSchema,
} from '../../src/proto';
import { pick, type Random } from '../store/random';
import { byKey, fields, num, pairs, type Row, rowsWith } from '../store/tables';
import { aptitudesOf, type Bonus } from './strength';

/** Makes what players own one by one: generals, beauties, pieces of equipment. Undefined for an id that names none. */

/** The qualities from which a general shows his second and third form, by the quality that he is born with. */
const formQualities: Readonly<Record<number, readonly number[]>> = { 4: [5], 5: [6, 10] };

export const formOf = (id: number, quality: number): number =>
  1 + (formQualities[num(byKey('t_general_base').get(id)?.quality)] ?? []).filter((first) => quality >= first).length;

/** A general as he joins: at his first level, with aptitudes in the lower half of what his quality allows. */
export function newGeneral(id: number, number: number, random: Random, quality = 0): TGeneralDb | undefined {
  const base = byKey('t_general_base').get(id);
  if (!base) return undefined;
  const shqualitylvl = quality || num(base.quality);
  const general = create(TGeneralDbSchema, {
    iid: id,
    igeneralinsid: number,
    shlvl: 1,
    iexp: 0,
    shclasslvl: 0,
    shstarlvl: 0,
    shqualitylvl,
    shshape: formOf(id, shqualitylvl),
    ibeautyid: 0,
    ilockflag: 0,
    iresonancelvl: 0,
    mesoterica: { 1: 0, 2: 0 },
    stsectstudydb: {},
  });
  for (const [i, [skill, grade]] of fields(base.skill).entries()) {
    general.mskill[i + 1] = create(TEsotericaDbSchema, {
      iesotericaid: num(skill),
      shlvl: 1,
      igeneralid: id,
      igeneralinsid: number,
      ipos: i + 1,
      blockup: num(grade) > 0,
    });
  }
  general.stabilily = create(TAbilitySchema, aptitudesOf(general, random() / 2));
  return general;
}

/** A beauty as she is met: no favour yet, and the first level of each of her charms. */
export function newBeauty(id: number, now: number): TBeautyDb | undefined {
  const base = byKey('t_beauty_base').get(id);
  if (!base) return undefined;
  return create(TBeautyDbSchema, {
    iid: id,
    shfavorlvl: 0,
    ifavor: 0,
    imeettime: now,
    shlvup: 0,
    vglamourdb: fields(base.glamour).map(([kind, team, , glamour]) => ({
      shlvl: 1,
      iexp: 0,
      iglamour: num(glamour),
      shattrtype: num(kind),
      ipkattr: num(team),
      iskinupmaxlvl: 0,
    })),
  });
}

interface Training {
  level?: number;
  star?: number;
  grade?: number;
}

/** Steps of stars and classes for the place where a piece is worn. */
const stepsFor = (base: Row) => (table: 't_equip_up_star' | 't_equip_up_class', step: number) =>
  rowsWith(table, 'pos', num(base.pos))[step];

/** A main attribute as far as it has been trained: the piece's own, or one of those that are drawn when it is made. */
function trained(base: Row, { level = 0, star = 0, grade = 0 }: Training, drawn = 0): number {
  const step = stepsFor(base);
  const [stars, grades] = [step('t_equip_up_star', star), step('t_equip_up_class', grade)];
  const [value, growth, ratio] = drawn
    ? [`rand_attr_value${drawn}`, `rand_attr_lv_ratio${drawn}`, `rand_attr_ratio${drawn}`]
    : ['fixed_attr_value', 'lv_ratio', 'main_ratio'];
  const grown = num(base[value]) + Math.floor((num(base[growth]) / 10_000) * level);
  const sum = Math.floor(grown * (1 + num(stars?.[ratio]) / 10_000 + num(grades?.[ratio]) / 10_000));
  return drawn ? sum : sum + num(stars?.main_val) + num(grades?.main_val);
}

/** A new piece has the class whose colour is that of its quality. */
const firstClass = (quality: number): number => Math.max(1, quality - 1);
/** How many further attributes a piece shows; one more opens with every second class. */
const extraLines = (grade: number): number => Math.min(4, Math.floor((grade + 1) / 2));
/** Attributes that may be drawn as the second main one. */
const drawnKinds = [1, 2, 3, 4, 5, 6];
/** What the classes open, in the order of the columns "side_attr_ratio". */
const sideKinds = [
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_DEFENCE_ADD,
  PK_ATTRTYPE_MDEFENCE_ADD,
  PK_ATTRTYPE_SPEED_ADD,
  PK_ATTRTYPE_CRITICAL_ADD,
];
/** Share by which the main attributes grow on somebody of the piece's own profession. */
const OF_HIS_TRADE = 1000;
/** Boots and pendants have a second main attribute. */
const hasSecond = (base: Row): boolean => num(base.pos) >= EQUIPPOSTYPE_NECKLACE - 1;

function sideAttribute(base: Row, side: number, { star = 0, grade = 0 }: Training): number {
  const step = stepsFor(base);
  const ratio = (row: Row | undefined) => num(row?.[`side_attr_ratio${side}`]);
  const [stars, grades] = [step('t_equip_up_star', star), step('t_equip_up_class', grade)];
  return Math.floor(ratio(step('t_equip_up_class', 0)) * (1 + ratio(stars) / 10_000 + ratio(grades) / 10_000));
}

/** Writes what a piece gives as it is now, with whatever its class has opened. */
export function writeAttributes(piece: TEquipmentDb, random: Random): void {
  const base = byKey('t_equip').get(piece.iequipmentid)!;
  const training = { level: piece.ilvl, star: piece.istarlvl, grade: piece.iclasslvl };
  while (piece.vclassattr.length < extraLines(piece.iclasslvl)) {
    const closed = sideKinds.map((_, i) => i + 1).filter((side) => !piece.vclassattr.includes(side));
    piece.vclassattr.push(pick(closed, random));
  }
  const lines: Bonus[] = [[num(base.fixed_attr_type), trained(base, training)]];
  if (hasSecond(base)) {
    const own = num(base.fixed_attr_type);
    piece.irandattridx ||= pick(
      drawnKinds.filter((kind) => num(base[`rand_attr_type${kind}`]) !== own),
      random,
    );
    lines.push([num(base[`rand_attr_type${piece.irandattridx}`]), trained(base, training, piece.irandattridx)]);
  }
  for (const side of piece.vclassattr) lines.push([sideKinds[side - 1], sideAttribute(base, side, training)]);
  lines.push([PK_ATTRTYPE_PROFESSION, OF_HIS_TRADE]);
  piece.vattr = lines.map(([itype, ivalue]) => create(TCommAttrSchema, { itype, ivalue }));
}

export function newEquipment(
  id: number,
  number: number,
  now: number,
  random: Random,
  training: Training = {},
): TEquipmentDb | undefined {
  const base = byKey('t_equip').get(id);
  if (!base) return undefined;
  const piece = create(TEquipmentDbSchema, {
    iequipmentid: id,
    iuniqid: number,
    ilvl: training.level ?? 1,
    iupexp: 0,
    istarlvl: training.star ?? 0,
    iclasslvl: training.grade || firstClass(num(base.quality)),
    iclassexp: 0,
    igettime: now,
    igeneral: 0,
    igeneralinsid: 0,
    isellprice: num(byKey('t_item').get(id)?.isellunitprice),
  });
  writeAttributes(piece, random);
  return piece;
}

/** What a piece adds to whoever wears it; a bonus for its own profession counts for the main attributes alone. */
export function bonusesOf(piece: TEquipmentDb, profession: number): Bonus[] {
  const base = byKey('t_equip').get(piece.iequipmentid);
  const bonuses: Bonus[] = piece.vattr.map(({ itype, ivalue }) => [itype, ivalue]);
  const share = piece.vattr.find((line) => line.itype === PK_ATTRTYPE_PROFESSION)?.ivalue ?? 0;
  if (!base || !share || num(base.pri_profession_type) !== profession) return bonuses;
  const mains = bonuses.slice(0, hasSecond(base) ? 2 : 1);
  return [...bonuses, ...mains.map(([kind, value]): Bonus => [kind, Math.floor((value * share) / 10_000)])];
}

/** What the suits that somebody wears add; a whole suit doubles the effect of its first pair. */
export const bonusesOfSuits = (suits: Readonly<Record<number, number>>): Bonus[] =>
  Object.keys(suits).flatMap((key): Bonus[] => {
    const [suit, pieces] = [Math.floor(Number(key) / 1000), Number(key) % 10];
    const row = pieces === 4 ? undefined : byKey('t_equip_suit').get(suit);
    return row ? [[num(row.two_effect_attr), num(row.two_effect_val)]] : [];
  });

/** Masters of levels, stars and classes, in the order of their table. */
export const bonusesOfMasters = (levels: readonly number[]): Bonus[] =>
  levels.flatMap((level, i) => {
    const row = rowsWith('t_equip_master', 'mode', i + 1)[level - 1];
    return [1, 2, 3].map((n): Bonus => [num(row?.[`attr_type${n}`]), num(row?.[`attr_value${n}`])]);
  });

/** What the titles, frames and skins that somebody owns add, by item id. */
export const bonusesOfItem = (id: number): Bonus[] => pairs(byKey('t_item').get(id)?.vcommattr);
