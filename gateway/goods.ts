import {
  create,
  PK_ATTRTYPE_PROFESSION,
  TAbilitySchema,
  type TBeautyDb,
  TBeautyDbSchema,
  type TEquipmentDb,
  TEquipmentDbSchema,
  TEsotericaDbSchema,
  type TGeneralDb,
  TGeneralDbSchema,
} from '../src/proto';
import { pick, type Random } from './random';
import { aptitudesOf, type Bonus } from './strength';
import { byKey, fields, num, pairs, rowsWith } from './tables';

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

/** The main attribute of a piece. The client shows the same number before it is trained, so the steps must be these. */
export function mainAttribute(id: number, { level = 0, star = 0, grade = 0 }: Training): Bonus | undefined {
  const base = byKey('t_equip').get(id);
  if (!base) return undefined;
  const stars = rowsWith('t_equip_up_star', 'pos', num(base.pos))[star];
  const grades = rowsWith('t_equip_up_class', 'pos', num(base.pos))[grade];
  const trained = num(base.fixed_attr_value) + Math.floor((num(base.lv_ratio) / 10_000) * level);
  const factor = 1 + num(stars?.main_ratio) / 10_000 + num(grades?.main_ratio) / 10_000;
  return [num(base.fixed_attr_type), Math.floor(trained * factor) + num(stars?.main_val) + num(grades?.main_val)];
}

/** A new piece has the class whose colour is that of its quality. */
const firstClass = (quality: number): number => Math.max(1, quality - 1);
/** How many further attributes a piece shows; one more opens with every second class. */
const extraLines = (grade: number): number => Math.min(4, Math.floor((grade + 1) / 2));
const extraKinds = [1, 2, 3, 4, 5, 6];

export function newEquipment(
  id: number,
  number: number,
  now: number,
  random: Random,
  training: Training = {},
): TEquipmentDb | undefined {
  const base = byKey('t_equip').get(id);
  if (!base) return undefined;
  const grade = training.grade || firstClass(num(base.quality));
  const main = mainAttribute(id, { ...training, grade })!;
  const extra = Array.from({ length: extraLines(grade) }, () => {
    const kind = pick(extraKinds, random);
    return { itype: num(base[`rand_attr_type${kind}`]), ivalue: num(base[`rand_attr_value${kind}`]) };
  });
  return create(TEquipmentDbSchema, {
    iequipmentid: id,
    iuniqid: number,
    ilvl: training.level ?? 0,
    iupexp: 0,
    istarlvl: training.star ?? 0,
    iclasslvl: grade,
    iclassexp: 0,
    igettime: now,
    igeneral: 0,
    igeneralinsid: 0,
    isellprice: num(byKey('t_item').get(id)?.isellunitprice),
    vattr: [{ itype: main[0], ivalue: main[1] }, ...extra],
  });
}

/** What a piece adds to whoever wears it; a bonus for its own profession counts for the main attribute alone. */
export function bonusesOf(piece: TEquipmentDb, profession: number): Bonus[] {
  const main = piece.vattr[0];
  const share = piece.vattr.find((line) => line.itype === PK_ATTRTYPE_PROFESSION)?.ivalue ?? 0;
  const suits = num(byKey('t_equip').get(piece.iequipmentid)?.pri_profession_type) === profession;
  const bonuses: Bonus[] = piece.vattr.map(({ itype, ivalue }) => [itype, ivalue]);
  if (main && suits && share) bonuses.push([main.itype, Math.floor((main.ivalue * share) / 10_000)]);
  return bonuses;
}

/** What the titles, frames and skins that somebody owns add, by item id. */
export const bonusesOfItem = (id: number): Bonus[] => pairs(byKey('t_item').get(id)?.vcommattr);
