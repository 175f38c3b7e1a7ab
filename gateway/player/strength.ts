import { add, type Bonus, grownTo, plain, type Sums, together } from '../../src/generals/strength';
import {
  COMMCONF_GENERAL_MAX_LV,
  copy,
  create,
  GENERAL_GOLD_LVL,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_SPEED,
  type TAbility,
  type TGeneralDb,
  type TPkAttr,
  TPkAttrSchema,
} from '../../src/proto';
import { commonText } from '../conf/common';
import { byKey, list, num, pairs, type Row, rowsWith } from '../store/tables';

/** How strong a general is: his growth, and whatever else lends him attributes. */

export type { Bonus };

type Grown = Pick<TGeneralDb, 'iid' | 'shlvl' | 'shclasslvl' | 'shstarlvl' | 'shqualitylvl'>;

/** Generals born with it can rise to any quality; those below it stay what they are. */
const NOBLE = 4;
/** Beyond this level a general of noble birth is taken to be golden. */
const GOLDEN_FROM = 45;
/** What somebody awakens to soon, and the level from which on he goes further. */
const [AWAKE, FURTHER] = [4, 100];

/** How far an ordinary player has brought a general whom he has trained to a level, or as near to it as this one gets. */
export function growthAt(general: number, level: number): Grown {
  const born = num(byKey('t_general_base').get(general)?.quality);
  const limits = list(commonText(COMMCONF_GENERAL_MAX_LV));
  const needed = level > GOLDEN_FROM ? Math.max(GENERAL_GOLD_LVL, 1 + limits.findIndex((most) => most >= level)) : 0;
  const shqualitylvl = born < NOBLE ? born : Math.max(born, needed);
  const shlvl = Math.min(level, limits[shqualitylvl - 1] ?? level);
  const classes = rowsWith('t_general_class', 'general_id', general).filter(({ max_lvl }) => num(max_lvl));
  return {
    iid: general,
    shlvl,
    shclasslvl: Math.max(0, ...classes.filter((_, i) => num(classes[i - 1]?.max_lvl) < shlvl).map((row) => num(row.class_lvl))),
    shstarlvl: Math.min(AWAKE, Math.floor(shlvl / 10)) + Math.max(0, Math.floor((shlvl - FURTHER) / 5)),
    shqualitylvl,
  };
}

/** The row that sets the range of a general's aptitudes: his quality's once he has stars, his class's before. */
function aptitudeRow(general: Grown): Row | undefined {
  const quality = byKey('t_general_quality', 'general_id', 'quality_lvl').get(general.iid * 1000 + general.shqualitylvl);
  return quality ?? byKey('t_general_class', 'general_id', 'class_lvl').get(general.iid * 1000 + general.shclasslvl);
}

/** Aptitudes at a place in their range: 0 the lowest, 1 the highest. */
export function aptitudesOf(general: Grown, place: number): Omit<TAbility, '$typeName' | '$unknown'> {
  const row = aptitudeRow(general);
  const at = (name: string) => {
    const [min, max] = [num(row?.[`${name}_min`]), num(row?.[`${name}_max`])];
    return Math.round(min + (max - min) * place);
  };
  return { ihp: at('hp'), iattack: at('attack'), idefence: at('defence'), imdefence: at('mdefence'), ispeed: at('speed') };
}

/** What classes, qualities and stars add for good. */
function growthOf(general: Grown): Bonus[] {
  const bonuses: Bonus[] = [];
  const classes = byKey('t_general_class', 'general_id', 'class_lvl').get(general.iid * 1000 + general.shclasslvl);
  const quality = byKey('t_general_quality', 'general_id', 'quality_lvl').get(general.iid * 1000 + general.shqualitylvl);
  const star = byKey('t_general_star', 'general_id', 'star_lvl').get(general.iid * 1000 + general.shstarlvl);
  for (const row of [classes, quality]) bonuses.push(...pairs(row?.activate_attr));
  if (star) {
    bonuses.push([PK_ATTRTYPE_HP, num(star.hp)], [PK_ATTRTYPE_ATTACK, num(star.attack)]);
    bonuses.push([PK_ATTRTYPE_DEFENCE, num(star.defence)], [PK_ATTRTYPE_MDEFENCE, num(star.mdefence)]);
    bonuses.push([PK_ATTRTYPE_PENETRATE, num(star.penetrate)], [PK_ATTRTYPE_SPEED, num(star.speed)]);
  }
  return bonuses;
}

/** Aptitudes at his level, growth, and the bonuses of what he wears and who stands by him. */
export function sumsOf(general: Grown, ability: Partial<TAbility>, bonuses: readonly Bonus[] = []): Sums {
  const sums = { base: create(TPkAttrSchema, grownTo(general.shlvl, ability)), rate: create(TPkAttrSchema) };
  return add(sums, [...growthOf(general), ...bonuses]);
}

export const attributesOf = (general: Grown, ability: Partial<TAbility>, bonuses?: readonly Bonus[]): TPkAttr =>
  together(sumsOf(general, ability, bonuses));

/** Attributes with what a fight lends on top. */
export const lent = (attributes: Readonly<TPkAttr>, bonuses: readonly Bonus[]): TPkAttr =>
  together(add({ base: copy(attributes as TPkAttr), rate: create(TPkAttrSchema) }, bonuses));

/** Attributes with shares of themselves on top, in hundredths of a percent. */
export function raised(attributes: Readonly<TPkAttr>, shares: readonly Bonus[]): TPkAttr {
  const sum = copy(attributes as TPkAttr);
  for (const [kind, share] of shares)
    for (const name of plain[kind] ?? []) sum[name] += Math.floor((attributes[name] * share) / 10_000);
  return sum;
}
