import {
  COMMCONF_GENERAL_MAX_CLASS_LV,
  COMMCONF_GENERAL_MAX_LV,
  COMMCONF_GENERAL_STAR_OPEN_LV,
  COMMCONF_PET_UP_CLASS_LV_LIMIT,
  create,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_LOCK_OP,
  ITEMID_SOUL_FIRST,
  ITEMID_SOUL_FOUR,
  type TCostList,
  type TGeneralDb,
  TQualityAllConsumeSchema,
  type TUseGoods,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { resonate } from '../player/array';
import { Deed, did } from '../player/deeds';
import { isFree, isOffered, release, standDown } from '../player/duties';
import { formOf } from '../player/goods';
import { learn, regrow } from '../player/growth';
import type { Player } from '../player/player';
import { recruited } from '../player/recruits';
import { type Costs, levelAfter, levelPrice, noteCosts, refund, worthOf } from '../player/refunds';
import { grow, openSkills } from '../player/roster';
import { byKey, fields, list, num, pairs, type Row } from '../store/tables';

/** The value for a step of a list; the first stands for 1. */
const stepOf = (key: string, step: number): number => list(commonText(key))[step - 1] ?? 0;

const grown = (table: string, column: string, general: number, step: number): Row =>
  byKey(table, 'general_id', column).get(1000 * general + step) ?? fail('HIGHEST');

const classRow = ({ iid }: TGeneralDb, step: number): Row => grown('t_general_class', 'class_lvl', iid, step);
const highestClass = (general: TGeneralDb): number => stepOf(COMMCONF_GENERAL_MAX_CLASS_LV, general.shqualitylvl);

/** Up to his highest class a general stops at the end of each; from there on his quality alone sets the limit. */
export function levelCap(general: TGeneralDb): number {
  const most = stepOf(COMMCONF_GENERAL_MAX_LV, general.shqualitylvl);
  return general.shclasslvl < highestClass(general) ? Math.min(most, num(classRow(general, general.shclasslvl).max_lvl)) : most;
}

/** Whether a general is what a row asks for: element, quality, class, profession, himself; 0 is any. */
function suits(general: TGeneralDb, [element, quality, grade, profession, id]: readonly number[]): boolean {
  const base = byKey('t_general_base').get(general.iid);
  return (
    (!element || element === num(base?.attr_category)) &&
    (!quality || quality === general.shqualitylvl) &&
    (!grade || grade === general.shclasslvl) &&
    (!profession || profession === num(base?.profession_type)) &&
    (!id || id === general.iid)
  );
}

/** Some commands send so many souls as 100 more. */
const SOULS = 100;
const soulsOf = (count: number): number => (count > SOULS ? count - SOULS : count);

/** The souls of the four qualities above gold stand for any general of theirs, where nothing else is asked of him; tells how many. */
function paySouls(player: Player, { iid, inums }: TUseGoods, [, quality, ...others]: readonly number[]): number {
  const isSoul =
    iid >= ITEMID_SOUL_FIRST && iid <= ITEMID_SOUL_FOUR && iid - ITEMID_SOUL_FIRST + GENERAL_GOLD_ADD_ONE_LVL === quality;
  const souls = soulsOf(inums);
  if (!isSoul || others.slice(0, 3).some(Boolean) || souls < 1) fail('RET_INVALIDPARAM');
  player.charge(iid, souls);
  return souls;
}

/**
 * Takes the generals and souls that the player has chosen for each place of a recipe, or refuses; tells what they were worth.
 * `raised` is who gains by it: with `takesPart` he fills the first place himself, and stays.
 */
function takeGenerals(
  player: Player,
  recipe: string | undefined,
  chosen: readonly TCostList[],
  raised: TGeneralDb,
  takesPart = false,
): Costs {
  const used = new Set<TGeneralDb>();
  const worth: (readonly [number, number])[] = [];
  for (const [i, text] of fields(recipe).entries()) {
    const asked = text.map(num);
    let missing = asked[5];
    for (const cost of chosen[i]?.vcostlist ?? []) {
      const general = player.login.mallgeneral[cost.iid];
      if (!general) {
        const souls = paySouls(player, cost, asked);
        worth.push([cost.iid, souls]);
        missing -= souls;
        continue;
      }
      const isHimself = general === raised;
      if (used.has(general) || !suits(general, asked) || (isHimself && !(takesPart && i === 0))) fail('RET_INVALIDPARAM');
      if (!isHimself && !isFree(player, general)) fail('GENERAL_BUSY');
      used.add(general);
      missing--;
    }
    if (missing !== 0) fail('CHOOSE_FIRST');
  }
  used.delete(raised);
  refund(player, [...used]);
  for (const general of used) {
    worth.push(...worthOf(player, general));
    release(player, general);
  }
  return worth;
}

const pay = (player: Player, costs: string | undefined): void => {
  for (const [item, count] of pairs(costs)) player.charge(item, count);
};

/** A higher quality can bring a new skill, and a new form. What a star has cost stays with him; turning gold is for good. */
function ennoble(player: Player, general: TGeneralDb, skill: number, costs: Costs): TGeneralDb {
  learn(general, skill);
  general.shshape = formOf(general.iid, general.shqualitylvl + 1);
  player.collect(general);
  regrow(general, () => void general.shqualitylvl++);
  if (general.shqualitylvl < GENERAL_GOLD_ADD_ONE_LVL) noteCosts(player, general, 'himself', costs);
  else {
    const vallconsume = costs.map(([iconsumeid, iconsumenums]) => ({ iconsumeid, iconsumenums }));
    general.vqualityconsume[general.shqualitylvl] = create(TQualityAllConsumeSchema, { vallconsume });
  }
  return grow(player, general);
}

commands({
  CMD_UPGRADE_GENERAL_LVL(player, { igeneralinsid }) {
    const general = player.general(igeneralinsid);
    const cap = levelCap(general);
    if (isOffered(player, general)) fail('GENERAL_BUSY');
    if (general.shlvl >= cap) fail('HIGHEST');
    for (const [item, count] of levelPrice(general.shlvl)) player.charge(item, count);
    general.shlvl = Math.min(cap, levelAfter(general.shlvl));
    resonate(player);
    did(player, Deed.train);
    did(player, Deed.generalLevel);
    return { stgeneraldb: grow(player, general) };
  },

  CMD_UPGRADE_GENERAL_CLASS(player, { igeneralinsid, vspecost }) {
    const general = player.general(igeneralinsid);
    const next = general.shclasslvl + 1;
    if (isOffered(player, general)) fail('GENERAL_BUSY');
    if (next > highestClass(general)) fail('HIGHEST');
    const needed = list(commonText(COMMCONF_PET_UP_CLASS_LV_LIMIT))[general.shclasslvl] ?? 0;
    if (player.level < needed || general.shlvl < levelCap(general)) fail('LEVEL_TOO_LOW');
    const row = classRow(general, next);
    pay(player, row.cost_item);
    noteCosts(player, general, 'training', takeGenerals(player, row.spe_cost_item, vspecost, general));
    general.shclasslvl = next;
    openSkills(general);
    did(player, Deed.train);
    return { stgeneraldb: grow(player, general) };
  },

  CMD_UPGRADE_GENERAL_STAR(player, { igeneralinsid }) {
    const general = player.general(igeneralinsid);
    if (player.level < commonNumber(COMMCONF_GENERAL_STAR_OPEN_LV)) fail('LEVEL_TOO_LOW');
    pay(player, grown('t_general_star', 'star_lvl', general.iid, general.shstarlvl + 1).cost_item);
    general.shstarlvl++;
    did(player, Deed.train);
    did(player, Deed.awaken);
    return { stgeneraldb: grow(player, general) };
  },

  CMD_UPGRADE_GENERAL_QUALITY(player, { igeneralinsid, vspecost }) {
    const general = player.general(igeneralinsid);
    const row = grown('t_general_quality', 'quality_lvl', general.iid, general.shqualitylvl + 1);
    pay(player, row.cost_item);
    const given = takeGenerals(player, row.spe_cost_item, vspecost, general);
    did(player, Deed.train);
    return { stgeneraldb: ennoble(player, general, num(row.skill_id), [...pairs(row.cost_item), ...given]) };
  },

  /** Several become one of a higher quality; the first of them, if it is he, keeps all that he has learned. */
  CMD_GENERAL_SAMSARA(player, { igeneralid, iquality, vspecost }) {
    const row = grown('t_general_quality', 'quality_lvl', igeneralid, iquality);
    if (!vspecost[0]?.vcostlist.length) fail('CHOOSE_FIRST');
    const first = player.login.mallgeneral[vspecost[0].vcostlist[0].iid];
    if (first?.iid !== igeneralid || first.shqualitylvl !== iquality - 1) fail('RET_INVALIDPARAM');
    pay(player, row.cost_item);
    const given = takeGenerals(player, row.spe_cost_item, vspecost, first, true);
    did(player, Deed.compose);
    recruited(player, igeneralid);
    return { stgeneraldb: ennoble(player, first, num(row.skill_id), [...pairs(row.cost_item), ...given]) };
  },

  CMD_LOCK_GENERAL(player, { igeneralinsid, blockup, blineupalldown }) {
    const general = player.general(igeneralinsid);
    if (blineupalldown) standDown(player, general);
    general.ilockflag = blockup ? general.ilockflag | GENERAL_LOCK_OP : general.ilockflag & ~GENERAL_LOCK_OP;
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },
});
