import { grownTo } from '../../src/generals/strength';
import {
  COMMCONF_GENERAL_MAX_LV,
  copy,
  create,
  GENERAL_GOLD_LVL,
  PK_ATTRTYPE_ADD_HARM,
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_CRITICAL,
  PK_ATTRTYPE_CRITICAL_ADD,
  PK_ATTRTYPE_CRITICAL_BLOCK,
  PK_ATTRTYPE_CRITICAL_BLOCK_ADD,
  PK_ATTRTYPE_CRITICAL_BLOCK_RATE,
  PK_ATTRTYPE_CRITICAL_DAMAGE,
  PK_ATTRTYPE_CRITICAL_RATE,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_DEFENCE_ADD,
  PK_ATTRTYPE_DODGE,
  PK_ATTRTYPE_DODGE_ADD,
  PK_ATTRTYPE_DODGE_RATE,
  PK_ATTRTYPE_HIT,
  PK_ATTRTYPE_HIT_ADD,
  PK_ATTRTYPE_HIT_RATE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_MDEFENCE_ADD,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_SPEED,
  PK_ATTRTYPE_SPEED_ADD,
  PK_ATTRTYPE_SUB_HARM,
  PK_ATTRTYPE_TENACITY,
  PK_ATTRTYPE_TWOATTACK,
  PK_ATTRTYPE_TWODEFENCE,
  PK_ATTRTYPE_TWODEFENCE_ADD,
  type TAbility,
  type TGeneralDb,
  type TPkAttr,
  TPkAttrSchema,
} from '../../src/proto';
import { commonText } from '../conf/common';
import { byKey, list, num, pairs, type Row, rowsWith } from '../store/tables';

/** How strong a general is: his growth, and whatever else lends him attributes. */

type Attribute = Exclude<keyof TPkAttr, '$typeName' | '$unknown'>;
/** Kind of attribute and value, as all tables give them. */
export type Bonus = readonly [kind: number, value: number];

const plain: Readonly<Record<number, readonly Attribute[]>> = {
  [PK_ATTRTYPE_ATTACK]: ['iattack'],
  [PK_ATTRTYPE_MATTACK]: ['iattack'],
  [PK_ATTRTYPE_TWOATTACK]: ['iattack'],
  [PK_ATTRTYPE_DEFENCE]: ['idefence'],
  [PK_ATTRTYPE_MDEFENCE]: ['imdefence'],
  [PK_ATTRTYPE_TWODEFENCE]: ['idefence', 'imdefence'],
  [PK_ATTRTYPE_HP]: ['ihp'],
  [PK_ATTRTYPE_PENETRATE]: ['ipenetrate'],
  [PK_ATTRTYPE_SPEED]: ['ispeed'],
  [PK_ATTRTYPE_CRITICAL]: ['icritical'],
  [PK_ATTRTYPE_CRITICAL_DAMAGE]: ['icritdamage'],
  [PK_ATTRTYPE_CRITICAL_BLOCK]: ['icritblock'],
  [PK_ATTRTYPE_HIT]: ['ihit'],
  [PK_ATTRTYPE_DODGE]: ['idodge'],
  [PK_ATTRTYPE_TENACITY]: ['itenacity'],
  [PK_ATTRTYPE_ADD_HARM]: ['iaddharm'],
  [PK_ATTRTYPE_SUB_HARM]: ['idecharm'],
  [PK_ATTRTYPE_CRITICAL_RATE]: ['icriticalrate'],
  [PK_ATTRTYPE_CRITICAL_BLOCK_RATE]: ['icritblockrate'],
  [PK_ATTRTYPE_HIT_RATE]: ['ihitrate'],
  [PK_ATTRTYPE_DODGE_RATE]: ['idodgerate'],
};

/** Hundredths of a percent on top of the plain sum. */
const percent: Readonly<Record<number, readonly Attribute[]>> = {
  [PK_ATTRTYPE_ATTACK_ADD]: ['iattack'],
  [PK_ATTRTYPE_HP_ADD]: ['ihp'],
  [PK_ATTRTYPE_DEFENCE_ADD]: ['idefence'],
  [PK_ATTRTYPE_MDEFENCE_ADD]: ['imdefence'],
  [PK_ATTRTYPE_TWODEFENCE_ADD]: ['idefence', 'imdefence'],
  [PK_ATTRTYPE_SPEED_ADD]: ['ispeed'],
  [PK_ATTRTYPE_CRITICAL_ADD]: ['icritical'],
  [PK_ATTRTYPE_CRITICAL_BLOCK_ADD]: ['icritblock'],
  [PK_ATTRTYPE_HIT_ADD]: ['ihit'],
  [PK_ATTRTYPE_DODGE_ADD]: ['idodge'],
};
/** Hardly anybody has points of these, and a share of nothing would be nothing: their shares are chances. */
const chances: Partial<Record<Attribute, Attribute>> = {
  icritical: 'icriticalrate',
  icritblock: 'icritblockrate',
  ihit: 'ihitrate',
  idodge: 'idodgerate',
};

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

/** The attributes of a general in two parts: plain sums, and the hundredths of a percent that come on top of them. */
interface Sums {
  readonly base: TPkAttr;
  readonly rate: TPkAttr;
}

/** Aptitudes at his level, growth, and the bonuses of what he wears and who stands by him. */
export function sumsOf(general: Grown, ability: Partial<TAbility>, bonuses: readonly Bonus[] = []): Sums {
  const sums = { base: create(TPkAttrSchema, grownTo(general.shlvl, ability)), rate: create(TPkAttrSchema) };
  return add(sums, [...growthOf(general), ...bonuses]);
}

function add(sums: Sums, bonuses: readonly Bonus[]): Sums {
  for (const [kind, value] of bonuses) {
    for (const name of plain[kind] ?? []) sums.base[name] += value;
    for (const name of percent[kind] ?? []) sums.rate[name] += value;
  }
  return sums;
}

/** What the two parts make: the attributes with which he fights. */
export function together({ base, rate }: Sums): TPkAttr {
  const sum = create(TPkAttrSchema, base);
  for (const name of new Set(Object.values(percent).flat())) {
    const chance = chances[name];
    if (chance) sum[chance] += rate[name];
    else sum[name] = Math.floor((base[name] * (10_000 + rate[name])) / 10_000);
  }
  return sum;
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
