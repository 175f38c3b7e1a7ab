import { scoreOf, together } from '../../src/generals/strength';
import { encodeText, ITEMTYPE_DESIGNATION, type TGeneralDb, type TPkAttr, TPkAttrSchema } from '../../src/proto';
import { byKey, fields, num, rowsWith } from '../store/tables';
import { learnedInSchools } from '../world/schools';
import { lentByBeauties, sumCharms } from './charms';
import { lentByStars } from './constellations';
import { bind, lentByFates, tie } from './fates';
import { bonusesOf, bonusesOfItem, bonusesOfMasters, bonusesOfSuits, writeAttributes } from './goods';
import { lentByIsles } from './isles';
import type { Player } from './player';
import { openPlaces } from './progress';
import { lentByArray } from './resonance';
import { type Bonus, sumsOf } from './strength';

/** The martial wall teaches each profession its own. */
function lentByLeague({ profile }: Player, { iid }: TGeneralDb): Bonus[] {
  const profession = num(byKey('t_general_base').get(iid)?.profession_type);
  return Object.values(profile.stleagueselfdatadb?.mleagueskillup ?? {})
    .filter(({ iskillid }) => Math.floor(iskillid / 1000) - 10 === profession)
    .map(({ iskillid, ilevel }): Bonus => {
      const row = rowsWith('t_league_skill_up', 'skill_id', iskillid).find(({ skill_lvl }) => num(skill_lvl) === ilevel);
      return [num(row?.can_type), num(row?.can_val)];
    });
}

/** What stands behind a general besides himself. A feature that strengthens generals adds its part here. */
const sources: readonly ((player: Player, general: TGeneralDb) => readonly Bonus[])[] = [
  (player, general) => {
    const profession = num(byKey('t_general_base').get(general.iid)?.profession_type);
    const worn = player.equipment().filter((piece) => piece.igeneralinsid === general.igeneralinsid);
    return worn.flatMap((piece) => bonusesOf(piece, profession));
  },
  (_player, { msuit }) => bonusesOfSuits(msuit),
  (_player, { shmasteruplvl, shmasterstarlvl, shmasterclasslvl }) =>
    bonusesOfMasters([shmasteruplvl, shmasterstarlvl, shmasterclasslvl]),
  lentByBeauties,
  lentByStars,
  (player, general) =>
    Object.values(player.login.mgeneralskin)
      .filter((skin) => skin.iid === general.iid)
      .flatMap((skin) => bonusesOfItem(1000 * skin.iid + skin.iskinid)),
  lentByFates,
  // The player's talents strengthen all of his generals.
  (player) =>
    Object.values(player.login.sttalentdb?.mtalenttypedb ?? {})
      .flatMap(({ mtalentinfo }) => Object.values(mtalentinfo))
      .map(({ italentid, italentlvl }): Bonus => {
        const talent = byKey('t_talent_lvl').get(italentid);
        return [num(talent?.effect_type), num(talent?.effect_val) * italentlvl];
      }),
  lentByLeague,
  learnedInSchools,
  lentByIsles,
  lentByArray,
  // Titles count whether they are worn or not.
  ({ login }) =>
    Object.values(login.mitemcategory[ITEMTYPE_DESIGNATION]?.mitem ?? {}).flatMap(({ iitemid, iitemcount }) =>
      iitemcount ? bonusesOfItem(iitemid) : [],
    ),
];

/** What each level beyond the first of a skill that he can use counts for. */
const SKILL_LEVEL = 30;
function skillScore(player: Player, general: TGeneralDb): number {
  const books = Object.values(general.mesoterica).map((id) => player.login.mesotericadb[id]);
  const skills = [...Object.values(general.mskill), ...books];
  return skills.reduce((sum, skill) => sum + (skill && !skill.blockup ? SKILL_LEVEL * Math.max(0, skill.shlvl - 1) : 0), 0);
}

function measure(player: Player, general: TGeneralDb): ReturnType<typeof sumsOf> {
  const sums = sumsOf(
    general,
    general.stabilily ?? {},
    sources.flatMap((source) => source(player, general)),
  );
  general.stpkattr = together(sums);
  general.iscore = scoreOf(general.stpkattr) + skillScore(player, general);
  return sums;
}

/** The same, with what his attributes are made of. */
function weigh(player: Player, general: TGeneralDb): void {
  const { base, rate } = measure(player, general);
  Object.assign(general, { stbasepkattr: base, stbasepkattrrate: rate });
}

const written = (rate: TPkAttr | undefined): string => encodeText(TPkAttrSchema, rate ?? {});

/**
 * Brings somebody up to date who feels what others have become. His whole record would make a long reply where all of them
 * do, so it travels only with new percentages: what his next step promises goes by them.
 */
function feel(player: Player, general: TGeneralDb): void {
  const before = general.iscore;
  const { base, rate } = measure(player, general);
  if (written(rate) !== written(general.stbasepkattrrate)) {
    Object.assign(general, { stbasepkattr: base, stbasepkattrrate: rate });
    player.changes.record('mallgeneral', general.igeneralinsid);
  } else if (general.iscore !== before) player.changes.strength(general.igeneralinsid);
}

/** Bonds that have tied or broken are felt by everybody in them. */
export function tieBonds(player: Player, except?: TGeneralDb): void {
  for (const general of tie(player)) {
    if (general === except) continue;
    player.changes.strength(general.igeneralinsid);
    feel(player, general);
  }
}

/** Brings a general's attributes and battle power up to date. Call it after anything that they follow from. */
export function strengthen(player: Player, general: TGeneralDb): void {
  tieBonds(player, general);
  bind(player, general);
  weigh(player, general);
}
/** The same for somebody who has just grown, and the player's client hears of it. */
export function grow(player: Player, general: TGeneralDb): TGeneralDb {
  strengthen(player, general);
  return player.touch('mallgeneral', general.igeneralinsid);
}

/** The same for everyone, after a change that all of them feel. */
export function strengthenAll(player: Player): void {
  sumCharms(player);
  tieBonds(player);
  for (const general of Object.values(player.login.mallgeneral)) feel(player, general);
}

/**
 * Brings everybody up to date for a player who comes in, and who is told all of it. Pieces keep what they give: those that
 * were made when the tables said otherwise count anew.
 */
export function countAnew(player: Player): void {
  for (const piece of player.equipment()) writeAttributes(piece, () => player.random());
  for (const general of Object.values(player.login.mallgeneral)) weigh(player, general);
}

/** Opens the skills of the classes reached. */
export function openSkills(general: TGeneralDb): void {
  const skills = fields(byKey('t_general_base').get(general.iid)?.skill);
  for (const [i, [, grade]] of skills.entries()) {
    const skill = general.mskill[i + 1];
    if (skill) skill.blockup = num(grade) > general.shclasslvl;
  }
}

/** The best five together; what contests and requirements go by. */
export const powerOf = (player: Player): number =>
  Object.values(player.login.mallgeneral)
    .map((general) => general.iscore)
    .sort((a, b) => b - a)
    .slice(0, 5)
    .reduce((sum, score) => sum + score, 0);

/** The strongest, as many as a line-up has places for. */
export const bestOf = (player: Player): TGeneralDb[] =>
  Object.values(player.login.mallgeneral)
    .sort((a, b) => b.iscore - a.iscore)
    .slice(0, openPlaces(player));

/** How cards name a general: his form is the last digit. */
export const inForm = (iid: number, shshape = 1): number => 10 * iid + shshape;

/** Stands for who has chosen no general for it, in his form. */
export function strongestOf({ login }: Player): number {
  const [best] = Object.values(login.mallgeneral).sort((a, b) => b.iscore - a.iscore);
  return best ? inForm(best.iid, best.shshape) : 0;
}
