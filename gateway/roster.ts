import type { TGeneralDb } from '../src/proto';
import { bonusesOf, bonusesOfItem } from './goods';
import type { Player } from './player';
import { attributesOf, type Bonus, scoreOf } from './strength';
import { byKey, fields, num } from './tables';

/** What stands behind a general besides himself. A feature that strengthens generals adds its part here. */
const sources: readonly ((player: Player, general: TGeneralDb) => readonly Bonus[])[] = [
  (player, general) => {
    const profession = num(byKey('t_general_base').get(general.iid)?.profession_type);
    const worn = player.equipment().filter((piece) => piece.igeneralinsid === general.igeneralinsid);
    return worn.flatMap((piece) => bonusesOf(piece, profession));
  },
  // Every beauty's charms help the whole troupe.
  (player) =>
    Object.values(player.login.mbeauty).flatMap((beauty) =>
      beauty.vglamourdb.map(({ shattrtype, ipkattr }): Bonus => [shattrtype, ipkattr]),
    ),
  (player, general) =>
    Object.values(player.login.mgeneralskin)
      .filter((skin) => skin.iid === general.iid)
      .flatMap((skin) => bonusesOfItem(1000 * skin.iid + skin.iskinid)),
  (_player, general) => general.vfate.flatMap((fate) => fateBonus(fate)),
];

function fateBonus(id: number): Bonus[] {
  const fate = byKey('t_fate_conf').get(id);
  return fate ? [[num(fate.attr_type), num(fate.addratio_0)]] : [];
}

/** Brings a general's attributes and battle power up to date. Call it after anything that they follow from. */
export function strengthen(player: Player, general: TGeneralDb): void {
  const bonuses = sources.flatMap((source) => source(player, general));
  general.stbasepkattr = attributesOf(general, general.stabilily ?? {});
  general.stpkattr = attributesOf(general, general.stabilily ?? {}, bonuses);
  general.iscore = scoreOf(general.stpkattr);
}

/** The same for everyone, after a change that all of them feel. */
export function strengthenAll(player: Player): void {
  for (const general of Object.values(player.login.mallgeneral)) {
    const before = general.iscore;
    strengthen(player, general);
    if (general.iscore !== before) player.touch('mallgeneral', general.igeneralinsid);
  }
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
