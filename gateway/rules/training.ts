import {
  COMMCONF_GENERAL_MAX_CLASS_LV,
  COMMCONF_GENERAL_MAX_LV,
  COMMCONF_PET_UP_CLASS_LV_LIMIT,
  create,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_LOCK_OP,
  ITEMID_GANWUDAN,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_SOUL_FIRST,
  ITEMID_SOUL_FOUR,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  TAbilitySchema,
  type TCostList,
  TEsotericaDbSchema,
  type TGeneralDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonText } from '../conf/common';
import { formOf } from '../goods';
import type { Player } from '../player';
import { openSkills, strengthen } from '../roster';
import { aptitudesOf } from '../strength';
import { byKey, fields, list, num, pairs, type Row, rowsWith } from '../tables';
import { Deed, did } from '../tasks';

/** The value for a step of a list; the first stands for 1. */
const stepOf = (key: string, step: number): number => list(commonText(key))[step - 1] ?? 0;

const grown = (table: string, column: string, general: number, step: number): Row =>
  byKey(table, 'general_id', column).get(1000 * general + step) ?? fail('RET_INVALIDPARAM');

const keptTeams = [
  LINEUP_GENERAL_TEAM_PVE,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
];

/** Generals in important line-ups, locked or away are never taken as material. */
function isFree(player: Player, general: TGeneralDb): boolean {
  const stands = keptTeams.some((type) =>
    Object.values(player.login.mtypegeneralteam[type]?.mgeneralteam ?? {}).some(({ iid }) => iid === general.igeneralinsid),
  );
  return !stands && !general.ilockflag && !general.bfly && !general.brewardsystem;
}

/** Whether a general is what a row asks for: element, quality, class, profession, himself; 0 is any. */
function suits(general: TGeneralDb, [element, quality, grade, profession, id]: readonly number[]): boolean {
  const base = byKey('t_general_base').get(general.iid);
  return (
    (!element || element === num(base?.attr_category)) &&
    (!quality || quality === general.shqualitylvl) &&
    (!grade || grade <= general.shclasslvl) &&
    (!profession || profession === num(base?.profession_type)) &&
    (!id || id === general.iid)
  );
}

/** Takes the generals and souls that the player has chosen for each place of a recipe, or refuses. */
function takeGenerals(player: Player, recipe: string | undefined, chosen: readonly TCostList[], raised?: TGeneralDb): void {
  const used = new Set<number>();
  for (const [i, text] of fields(recipe).entries()) {
    const asked = text.map(num);
    let missing = asked[5]!;
    for (const { iid, inums } of chosen[i]?.vcostlist ?? []) {
      const general = player.login.mallgeneral[iid];
      if (general) {
        if (used.has(iid) || !suits(general, asked)) fail('RET_INVALIDPARAM');
        if (general !== raised && !isFree(player, general)) fail('RET_INVALIDPARAM');
        used.add(iid);
        missing--;
      } else {
        // The souls of the four qualities above gold stand for any general of theirs.
        const isSoul = iid >= ITEMID_SOUL_FIRST && iid <= ITEMID_SOUL_FOUR;
        const quality = iid - ITEMID_SOUL_FIRST + GENERAL_GOLD_ADD_ONE_LVL;
        if (!isSoul || quality !== asked[1] || asked[2] || asked[3] || asked[4] || inums < 1) fail('RET_INVALIDPARAM');
        player.charge(iid, inums);
        missing -= inums;
      }
    }
    if (missing !== 0) fail('RET_NOTENOUGHITEM');
  }
  for (const number of used) if (number !== raised?.igeneralinsid) release(player, player.general(number));
}

/** A general leaves: what he wears and who stands by him stay. */
function release(player: Player, general: TGeneralDb): void {
  for (const piece of player.equipment().filter(({ igeneralinsid }) => igeneralinsid === general.igeneralinsid)) {
    Object.assign(piece, { igeneral: 0, igeneralinsid: 0 });
    player.putEquipment(piece);
  }
  if (general.ibeautyid) Object.assign(player.touch('mbeauty', general.ibeautyid), { igeneralid: 0, igeneralinsid: 0 });
  player.removeGeneral(general);
}

const pay = (player: Player, costs: string | undefined): void => {
  for (const [item, count] of pairs(costs)) player.charge(item, count);
};

/** Aptitudes move up with their range; a general keeps his place in it. */
function regrow(player: Player, general: TGeneralDb, change: () => void): TGeneralDb {
  const [low, high] = [aptitudesOf(general, 0), aptitudesOf(general, 1)];
  const place = ((general.stabilily?.ihp ?? 0) - low.ihp) / Math.max(1, high.ihp - low.ihp);
  change();
  general.stabilily = create(TAbilitySchema, aptitudesOf(general, Math.max(0, Math.min(1, place))));
  openSkills(general);
  strengthen(player, general);
  return player.touch('mallgeneral', general.igeneralinsid);
}

/** A higher quality can bring a new skill, and a new form. */
function ennoble(player: Player, general: TGeneralDb, skill: number): TGeneralDb {
  learn(general, skill);
  general.shshape = formOf(general.iid, general.shqualitylvl + 1);
  player.collect(general);
  return regrow(player, general, () => void general.shqualitylvl++);
}

/** The skill that comes with a quality takes the next free place. */
function learn(general: TGeneralDb, skill: number): void {
  if (!skill) return;
  const position = Object.keys(general.mskill).length + 1;
  general.mskill[position] = create(TEsotericaDbSchema, {
    iesotericaid: skill,
    shlvl: 1,
    igeneralid: general.iid,
    igeneralinsid: general.igeneralinsid,
    ipos: position,
  });
}

commands({
  CMD_UPGRADE_GENERAL_LVL(player, { igeneralinsid }) {
    const general = player.general(igeneralinsid);
    const cap = num(grown('t_general_class', 'class_lvl', general.iid, general.shclasslvl).max_lvl);
    if (general.shlvl >= Math.min(cap || Number.POSITIVE_INFINITY, stepOf(COMMCONF_GENERAL_MAX_LV, general.shqualitylvl))) {
      fail('LIMIT_REACHED');
    }
    const price = byKey('t_general_level').get(general.shlvl) ?? fail('LIMIT_REACHED');
    player.charge(ITEMID_MONEY, num(price.cost_money));
    if (num(price.cost_stone)) player.charge(ITEMID_GANWUDAN, num(price.cost_stone));
    else player.charge(ITEMID_GENERAL_EXP_STUFF, num(price.cost_item));
    general.shlvl++;
    strengthen(player, general);
    did(player, Deed.train);
    did(player, Deed.generalLevel);
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },

  CMD_UPGRADE_GENERAL_CLASS(player, { igeneralinsid, vspecost }) {
    const general = player.general(igeneralinsid);
    const next = general.shclasslvl + 1;
    const cap = num(grown('t_general_class', 'class_lvl', general.iid, general.shclasslvl).max_lvl);
    const needed = list(commonText(COMMCONF_PET_UP_CLASS_LV_LIMIT))[general.shclasslvl] ?? 0;
    if (next > stepOf(COMMCONF_GENERAL_MAX_CLASS_LV, general.shqualitylvl) || general.shlvl < cap) fail('LIMIT_REACHED');
    if (player.level < needed) fail('LEVEL_TOO_LOW');
    const row = grown('t_general_class', 'class_lvl', general.iid, next);
    pay(player, row.cost_item);
    takeGenerals(player, row.spe_cost_item, vspecost);
    return { stgeneraldb: regrow(player, general, () => void (general.shclasslvl = next)) };
  },

  CMD_UPGRADE_GENERAL_STAR(player, { igeneralinsid }) {
    const general = player.general(igeneralinsid);
    pay(player, grown('t_general_star', 'star_lvl', general.iid, general.shstarlvl + 1).cost_item);
    general.shstarlvl++;
    strengthen(player, general);
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },

  CMD_UPGRADE_GENERAL_QUALITY(player, { igeneralinsid, vspecost }) {
    const general = player.general(igeneralinsid);
    const row = grown('t_general_quality', 'quality_lvl', general.iid, general.shqualitylvl + 1);
    pay(player, row.cost_item);
    takeGenerals(player, row.spe_cost_item, vspecost, general);
    return { stgeneraldb: ennoble(player, general, num(row.skill_id)) };
  },

  /** Several become one of a higher quality; the first of them, if it is he, keeps all that he has learned. */
  CMD_GENERAL_SAMSARA(player, { igeneralid, iquality, vspecost }) {
    const row = grown('t_general_quality', 'quality_lvl', igeneralid, iquality);
    const first = player.login.mallgeneral[vspecost[0]?.vcostlist[0]?.iid ?? 0];
    if (first?.iid !== igeneralid || first.shqualitylvl !== iquality - 1) fail('RET_INVALIDPARAM');
    pay(player, row.cost_item);
    takeGenerals(player, row.spe_cost_item, vspecost, first);
    return { stgeneraldb: ennoble(player, first, num(row.skill_id)) };
  },

  CMD_LOCK_GENERAL(player, { igeneralinsid, blockup }) {
    const general = player.general(igeneralinsid);
    general.ilockflag = blockup ? general.ilockflag | GENERAL_LOCK_OP : general.ilockflag & ~GENERAL_LOCK_OP;
    return { stgeneraldb: player.touch('mallgeneral', igeneralinsid) };
  },

  CMD_UP_LVL_SKILL(player, { igeneralinsid, skillid }) {
    const general = player.general(igeneralinsid);
    const skill = Object.values(general.mskill).find((own) => own.iesotericaid === skillid);
    if (!skill || skill.blockup) fail('RET_INVALIDPARAM');
    const next = (level: number) => rowsWith('t_skill_lvl', 'skill_id', skillid).find((row) => num(row.skill_lvl) === level);
    const quality = Math.min(general.shqualitylvl, GENERAL_GOLD_ADD_ONE_LVL);
    const most = num(byKey('t_skill_max_lvl', 'skill_pos', 'quality').get(1000 * skill.ipos + quality)?.skill_max_lvl);
    const price = next(skill.shlvl);
    if (!price || !next(skill.shlvl + 1) || (most && skill.shlvl >= most)) fail('LIMIT_REACHED');
    player.charge(ITEMID_MONEY, num(price.money));
    player.charge(ITEMID_GANWUDAN, num(price.gnosis_dan));
    skill.shlvl++;
    skill.ignosisval = 0;
    general.ignosisdancount += num(price.gnosis_dan);
    player.touch('mallgeneral', igeneralinsid);
    return { nupgradestatus: 1, stesotericadb: skill };
  },
});
