import type { TAbility, TPkAttr } from '../proto';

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
