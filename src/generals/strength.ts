import {
  copy,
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
  type TPkAttr,
} from '../proto';

/** How a general's aptitudes and his level make his attributes, and these his power. The server counts the same way. */

const weights = { ihp: 200, iattack: 160, idefence: 100, imdefence: 100, ispeed: 60 } as const;
const APTITUDE_UNIT = 3285;

type Grown = Record<keyof typeof weights, number>;

export const grownTo = (level: number, ability: Partial<TAbility>): Grown =>
  Object.fromEntries(
    Object.entries(weights).map(([name, weight]) => [
      name,
      Math.round((weight * (level + 2) * (ability[name as keyof Grown] ?? 0)) / APTITUDE_UNIT),
    ]),
  ) as Grown;

/** Battle power, the one number by which players compare. */
export const scoreOf = (attributes: TPkAttr): number =>
  Math.round(
    attributes.ihp / 5 +
      attributes.iattack +
      (attributes.idefence + attributes.imdefence + attributes.ispeed) / 2 +
      (attributes.icritical + attributes.icritblock + attributes.ihit + attributes.idodge + attributes.ipenetrate) / 2 +
      (attributes.icritdamage + attributes.itenacity + attributes.iaddharm + attributes.idecharm) / 10,
  );

type Attribute = Exclude<keyof TPkAttr, '$typeName' | '$unknown'>;
/** Kind of attribute and value, as all tables give them. */
export type Bonus = readonly [kind: number, value: number];

export const plain: Readonly<Record<number, readonly Attribute[]>> = {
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

/** The attributes of a general in two parts: plain sums, and the hundredths of a percent that come on top of them. */
export interface Sums {
  readonly base: TPkAttr;
  readonly rate: TPkAttr;
}

/** Adds bonuses to the two parts. */
export function add(sums: Sums, bonuses: readonly Bonus[]): Sums {
  for (const [kind, value] of bonuses) {
    for (const name of plain[kind] ?? []) sums.base[name] += value;
    for (const name of percent[kind] ?? []) sums.rate[name] += value;
  }
  return sums;
}

/** What the two parts make: the attributes with which he fights. */
export function together({ base, rate }: Sums): TPkAttr {
  const sum = copy(base);
  for (const name of new Set(Object.values(percent).flat())) {
    const chance = chances[name];
    if (chance) sum[chance] += rate[name];
    else sum[name] = Math.floor((base[name] * (10_000 + rate[name])) / 10_000);
  }
  return sum;
}
