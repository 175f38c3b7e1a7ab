import {
  COMMCONF_GENERAL_CLASS_UP_RETURN_RATE,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_CLASS_UP,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_GENERAL_PULP_WASHING,
  ITEMID_GENERAL_PULP_WASHING_HIGH,
  ITEMID_MONEY,
  type TGeneralDb,
} from '../../src/proto';
import { commonNumber } from '../conf/common';
import { KEEPSAKE } from '../conf/items';
import { byKey, num, pairs } from '../store/tables';
import type { Player } from './player';
import { ownLevel } from './resonance';

/** What has been spent on a general, and how much of it comes back when he leaves or begins anew. */

/** Below this level a general rises to the next multiple of five at once, at one price. */
const ALONE = 60;
const AT_ONCE = 5;
export const levelAfter = (level: number): number => (level < ALONE ? (Math.floor(level / AT_ONCE) + 1) * AT_ONCE : level + 1);

/** The step on which somebody stands who has come as far as this level. */
export const levelReached = (level: number): number => Math.max(1, level < ALONE ? level - (level % AT_ONCE) : level);

export type Costs = readonly (readonly [item: number, count: number])[];

/** The price of the step that begins at a level. */
export function levelPrice(level: number): Costs {
  const row = byKey('t_general_level').get(level);
  const stones = num(row?.cost_stone);
  const material = stones ? [ITEMID_GENERAL_CLASS_UP, stones] : [ITEMID_GENERAL_EXP_STUFF, num(row?.cost_item)];
  return [[ITEMID_MONEY, num(row?.cost_money)], material as [number, number]];
}

/** Each thing once, with all of its counts. */
function sum(costs: Costs): Costs {
  const counts = new Map<number, number>();
  for (const [item, count] of costs) if (count) counts.set(item, (counts.get(item) ?? 0) + count);
  return [...counts];
}
export const share = (costs: Costs, percent: number): Costs =>
  costs.map(([item, count]) => [item, Math.floor((count * percent) / 100)] as const).filter(([, count]) => count > 0);

// ---- what his record doesn't tell

/** Costs of his training, or of himself: those stay with him when he begins anew. */
type Purpose = 'training' | 'himself';
const notesOf = (player: Player, purpose: Purpose) =>
  player.notes<Record<number, Record<number, number>>>(`spent on ${purpose}`, {});

export function noteCosts(player: Player, { igeneralinsid }: TGeneralDb, purpose: Purpose, costs: Costs): void {
  const noted = (notesOf(player, purpose)[igeneralinsid] ??= {});
  for (const [item, count] of costs) if (count) noted[item] = (noted[item] ?? 0) + count;
}
export const forgetCosts = (player: Player, { igeneralinsid }: TGeneralDb, purpose: Purpose): void =>
  void delete notesOf(player, purpose)[igeneralinsid];
const notedCosts = (player: Player, { igeneralinsid }: TGeneralDb, purpose: Purpose): Costs =>
  Object.entries(notesOf(player, purpose)[igeneralinsid] ?? {}).map(([item, count]) => [Number(item), count]);

// ---- sums

/** Everything that his levels, classes, stars, skills and washings have taken so far. */
export function trainingOf(player: Player, general: TGeneralDb): Costs {
  const { iid, shclasslvl, shstarlvl, ignosisdancount, iwashingcount, ihighwashingcount } = general;
  const costs = [
    [ITEMID_GANWUDAN, ignosisdancount],
    [ITEMID_GENERAL_PULP_WASHING, iwashingcount + ihighwashingcount],
    [ITEMID_GENERAL_PULP_WASHING_HIGH, ihighwashingcount],
    ...notedCosts(player, general, 'training'),
  ] as (readonly [number, number])[];
  for (let level = 1; level < ownLevel(general); level = levelAfter(level)) costs.push(...levelPrice(level));
  for (let step = 1; step <= shclasslvl; step++) {
    costs.push(...pairs(byKey('t_general_class', 'general_id', 'class_lvl').get(1000 * iid + step)?.cost_item));
  }
  for (let step = 1; step <= shstarlvl; step++) {
    costs.push(...pairs(byKey('t_general_star', 'general_id', 'star_lvl').get(1000 * iid + step)?.cost_item));
  }
  return sum(costs);
}

/** What his stars above gold have taken. */
export const starsOf = ({ vqualityconsume }: TGeneralDb): Costs =>
  sum(
    Object.values(vqualityconsume).flatMap(({ vallconsume }) =>
      vallconsume.map(({ iconsumeid, iconsumenums }) => [iconsumeid, iconsumenums] as const),
    ),
  );

/** What somebody is worth untrained: the keepsakes that call him, and all that has raised his quality. */
export function worthOf(player: Player, general: TGeneralDb): Costs {
  const keepsake = general.iid + KEEPSAKE;
  const needed = byKey('t_item').has(keepsake) ? num(byKey('t_general_base').get(general.iid)?.chip_need) : 0;
  return sum([[keepsake, needed], ...notedCosts(player, general, 'himself'), ...starsOf(general)]);
}

/** Gives back a share, in percent, of the training of those who have been given for somebody else. */
export function refund(
  player: Player,
  generals: readonly TGeneralDb[],
  percent = commonNumber(COMMCONF_GENERAL_CLASS_UP_RETURN_RATE),
): void {
  for (const general of generals) player.awardAll(share(trainingOf(player, general), percent));
}
