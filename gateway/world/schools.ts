import { COMMCONF_SECT_OPEN_LV, ITEMID_PRESTIGE_VALUE, ITEMID_WENMO_VALUE, type TGeneralDb, type TSectDb } from '../../src/proto';
import { commonNumber } from '../conf/common';
import type { Player } from '../player/player';
import { chapterOf, isBeyond, nextStage } from '../player/progress';
import type { Bonus } from '../player/strength';
import { byKey, num, rows, rowsWith } from '../store/tables';

/** The eight schools: who may come in, how they think of somebody, and what happens there. */

/** They open in their own order, one for each of their levels that is passed. */
export function openSchools(player: Player): number {
  if (player.level < commonNumber(COMMCONF_SECT_OPEN_LV)) return 0;
  const at = nextStage(player);
  const isPassed = (chapter: number, level: number) =>
    isBeyond(at, { chapter, level }) || Boolean(chapterOf(player, chapter)?.vpvelvldb[level - 1]?.istarlvl);
  return rows('t_sect').filter((row) => isPassed(num(row.map_id), num(row.lvl_id))).length;
}

const prestigeRows = (school: number) => rowsWith('t_prestige_lvl', 'sect_id', school);

/** Levels are reached one after the other. */
export function standingIn(player: Player, school: number): number {
  const { iprestige = 0 } = player.login.msectdb[school] ?? {};
  const levels = prestigeRows(school);
  const next = levels.findIndex((row) => num(row.prestige_value) > iprestige);
  return next < 0 ? levels.length : next;
}

/** Books that the school teaches to somebody of this standing. */
export const booksFor = (player: Player, school: number): number[] =>
  prestigeRows(school)
    .slice(0, standingIn(player, school))
    .map((row) => num(row.esoterica_id));

/** Where the player is best known; the first school while nobody knows them. */
function friendliest({ login }: Player): number {
  const known = Object.entries(login.msectdb).sort(([, a], [, b]) => b.iprestige - a.iprestige);
  return Number(known[0]?.[0] ?? 1);
}

export const isOfSchools = (item: number): boolean => item === ITEMID_PRESTIGE_VALUE || item === ITEMID_WENMO_VALUE;

/** Prestige and lamp flowers aren't carried: a school keeps them for the player. */
export function credit(player: Player, item: number, count: number, school = friendliest(player)): void {
  const standing: TSectDb = player.touch('msectdb', school);
  if (item === ITEMID_PRESTIGE_VALUE) standing.iprestige += count;
  else standing.isp += count;
}

/** What a general has learned strengthens him for good. */
export const learnedInSchools = (_player: Player, { stsectstudydb }: TGeneralDb): Bonus[] =>
  Object.entries(stsectstudydb?.msectsp ?? {}).map(([school, points]): Bonus => {
    const row = byKey('t_sect').get(Number(school));
    return [num(row?.attr_type), points * num(row?.add_attr)];
  });

/** No school waits for somebody who has gone home or forgotten everything. */
export function leaveSchools(player: Player, { igeneralinsid }: TGeneralDb): void {
  for (const [school, { vgeneral }] of Object.entries(player.login.msectdb)) {
    if (!vgeneral.includes(igeneralinsid)) continue;
    player.touch('msectdb', Number(school)).vgeneral = vgeneral.filter((number) => number !== igeneralinsid);
  }
}

/** Stories that may wait for the player at one time. */
const MOST_EVENTS = 5;

/** Something may happen in a school, as likely as that; gives back what has. */
export function happen(player: Player, school: number, chance: number): number[] {
  const waiting = player.profile.vsectevent;
  const stories = rowsWith('t_sect_event', 'sect_id', school)
    .map((row) => num(row.event_id))
    .filter((story) => !waiting.includes(story));
  const { random } = player;
  if (!stories.length || waiting.length >= MOST_EVENTS || random() >= chance) return [];
  const story = stories[Math.floor(random() * stories.length)];
  waiting.push(story);
  return [story];
}

/** News of any school that the player may enter, heard on the road. */
export function hearOf(player: Player, chance: number): number[] {
  const schools = openSchools(player);
  return schools ? happen(player, 1 + (player.now % schools), chance) : [];
}
