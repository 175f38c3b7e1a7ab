import { getNumberValue, getStringValue } from '../data/configdata';
import { getItemCount } from '../data/datamanager';
import { create, type TGeneralDb, TPkAttrSchema } from '../proto';
import { type Cost, canAwaken, canClassUp, canGild, canLevelUp, canRaiseQuality, costsOf, levelCosts } from './dues';
import { fieldOf } from './growth/steps';
import { grownTo, scoreOf } from './strength';

/** A step of somebody's growth that the player can pay for now. */
export interface Gain {
  readonly step: 'level' | 'class' | 'awakening' | 'gold' | 'star';
  /** Battle power that it brings. */
  readonly power: number;
  /** The largest part of any of the player's stocks that the step uses up: 1 means all of it. */
  readonly share: number;
}

type Attributes = Partial<Record<ReturnType<typeof fieldOf>, number>>;
const powerOf = (attributes: Attributes): number => scoreOf(create(TPkAttrSchema, attributes));
/** Of bonuses as the tables write them, "kind:value|kind:value". */
const powerIn = (bonuses: string): number =>
  costsOf(bonuses).reduce((sum, [kind, value]) => sum + powerOf({ [fieldOf(kind)]: value }), 0);
const shareOf = (costs: readonly Cost[]): number =>
  Math.max(0, ...costs.map(([item, count]) => count / Math.max(1, getItemCount(item))));

/** Awakenings give plain points. */
const POINTS = ['hp', 'attack', 'defence', 'mdefence', 'speed', 'penetrate'] as const;
/** Stars raise the aptitudes, and with these all that his levels have brought. */
const APTITUDES = ['hp', 'attack', 'defence', 'mdefence', 'speed'] as const;

/** Everything by which he could grow at once. */
export function gainsOf({
  igeneralinsid: insId,
  iid,
  shlvl,
  shclasslvl,
  shstarlvl,
  shqualitylvl,
  stabilily,
}: TGeneralDb): Gain[] {
  const ability = stabilily ?? {};
  const levels = (more: number) => powerOf(grownTo(shlvl + more, ability)) - powerOf(grownTo(shlvl, ability));
  /** How much more the next row of a table gives than the present one. */
  const next = (table: 'petclass' | 'petquality', grade: number) => {
    const at = (row: number) => powerIn(getStringValue(table, 1000 * iid + row, 'activate_attr'));
    return { power: at(grade + 1) - at(grade), costs: costsOf(getStringValue(table, 1000 * iid + grade + 1, 'cost_item')) };
  };
  const gains: Gain[] = [];
  if (canLevelUp(insId)) gains.push({ step: 'level', power: levels(1), share: shareOf(levelCosts(shlvl)) });
  if (canClassUp(insId)) {
    const { power, costs } = next('petclass', shclasslvl);
    // The next class also unlocks the next level, so the power of that level is added.
    gains.push({ step: 'class', power: power + levels(1), share: shareOf(costs) });
  }
  if (canAwaken(insId)) {
    const at = (star: number) =>
      powerOf(Object.fromEntries(POINTS.map((name) => [`i${name}`, getNumberValue('petstar', 1000 * iid + star, name) || 0])));
    const costs = costsOf(getStringValue('petstar', 1000 * iid + shstarlvl + 1, 'cost_item'));
    gains.push({ step: 'awakening', power: at(shstarlvl + 1) - at(shstarlvl), share: shareOf(costs) });
  }
  const quality = canGild(insId) ? 'gold' : canRaiseQuality(insId) ? 'star' : null;
  if (quality) {
    const { power, costs } = next('petquality', shqualitylvl);
    const most = (table: 'petclass' | 'petquality', grade: number) =>
      powerOf(
        grownTo(
          shlvl,
          Object.fromEntries(
            APTITUDES.map((name) => [`i${name}`, getNumberValue(table, 1000 * iid + grade, `${name}_max`) || 0]),
          ),
        ),
      );
    const now = most('petquality', shqualitylvl) || most('petclass', shclasslvl);
    gains.push({ step: quality, power: power + most('petquality', shqualitylvl + 1) - now, share: shareOf(costs) });
  }
  return gains;
}
