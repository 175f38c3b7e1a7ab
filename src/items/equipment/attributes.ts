import { getDataBy1Key, getEquipmentCF, getNumberValue, type RowObject } from '../../data/configdata';
import { isAttRate, isSpecialEquip } from '../../data/datamanager';
import { copy, PK_ATTRTYPE_PROFESSION, type TCommAttr, type TEquipmentDb } from '../../proto';

/** What a piece gives at any level, star and class; the server reckons in the same steps. */

export interface Training {
  readonly level: number;
  readonly star: number;
  readonly grade: number;
}
export const trainingOf = ({ ilvl, istarlvl, iclasslvl }: TEquipmentDb): Training => ({
  level: ilvl,
  star: istarlvl,
  grade: iclasslvl,
});

const whole = (text: string | undefined): number => Number.parseInt(text ?? '', 10) || 0;
const SHARE = 10_000;

/** The main attribute, or with `drawn` the second one, which is one of the columns of that number. */
export function getEquipTrainAtt(id: number, index: number, { level, star, grade }: Training, drawn = false): number | undefined {
  const base = getEquipmentCF(id);
  if (!base) return undefined;
  const isMain = base.fixed_attr_type !== '0' && !drawn;
  const [value, growth, ratio] = isMain
    ? ['fixed_attr_value', 'lv_ratio', 'main_ratio']
    : [`rand_attr_value${index}`, `rand_attr_lv_ratio${index}`, `rand_attr_ratio${index}`];
  const stars = getDataBy1Key('equipstar', base.pos)[star] as RowObject | undefined;
  const grades = getDataBy1Key('equipclass', base.pos)[grade] as RowObject | undefined;
  const grown = whole(base[value]) + Math.floor((whole(base[growth]) / SHARE) * level);
  const sum = Math.floor(grown * (1 + whole(stars?.[ratio]) / SHARE + whole(grades?.[ratio]) / SHARE));
  return isMain ? sum + whole(stars?.main_val) + whole(grades?.main_val) : sum;
}

/** One of the attributes that classes open, by its number in the columns "side_attr_ratio". */
export function getEquipTrainSideAtt(side: number, id: number, { star, grade }: Training): number {
  const place = getNumberValue('equipbase', id, 'pos');
  const ratio = (row: RowObject | undefined) => whole(row?.[`side_attr_ratio${side}`]);
  const [stars, grades] = [getDataBy1Key('equipstar', place), getDataBy1Key('equipclass', place)];
  return Math.floor(ratio(grades[0]) * (1 + ratio(stars[star]) / SHARE + ratio(grades[grade]) / SHARE));
}

/** Rates are kept in hundredths of a percent. */
export const written = (type: number, value: number): string => (isAttRate(type) ? `${value / 100}%` : String(value));

/** The attributes of a piece as every screen groups them. */
interface Lines {
  readonly main: readonly TCommAttr[];
  readonly sides: readonly TCommAttr[];
  /** Share by which the main ones grow on somebody of the piece's profession. */
  readonly profession: number;
}
export function linesOf({ iequipmentid, vattr }: TEquipmentDb): Lines {
  const mains = isSpecialEquip(getNumberValue('equipbase', iequipmentid, 'pos')) ? 2 : 1;
  const shown = vattr.filter(({ itype }) => itype !== PK_ATTRTYPE_PROFESSION);
  const profession = vattr.find(({ itype }) => itype === PK_ATTRTYPE_PROFESSION)?.ivalue ?? 0;
  return { main: shown.slice(0, mains), sides: shown.slice(mains), profession };
}

/** The piece as it will be at a level. */
export function hardenedTo(piece: TEquipmentDb, level: number): TEquipmentDb {
  const then = { ...trainingOf(piece), level };
  const mains = linesOf(piece).main.length;
  const valueAt = (i: number) => getEquipTrainAtt(piece.iequipmentid, piece.irandattridx, then, i > 0) ?? 0;
  const vattr = piece.vattr.map((line, i) => (i < mains ? copy(line, { ivalue: valueAt(i) }) : line));
  return copy(piece, { ilvl: level, vattr });
}
