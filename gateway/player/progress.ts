import {
  COMMCONF_LINE_UP_POS_UNLOCK_LV,
  create,
  PVE_NORMAL,
  TPveLvlDbSchema,
  type TPveMapDb,
  TPveMapDbSchema,
  TPveStatDbSchema,
} from '../../src/proto';
import { commonFields } from '../conf/common';
import { num, rowsWith } from '../store/tables';
import type { Player } from './player';

/** How far a player has come in the campaign. */
export interface Stage {
  readonly chapter: number;
  readonly level: number;
}

const levelsOf = (chapter: number): number => rowsWith('t_pve_lvl', 'map_id', chapter).length;

export function chapterOf(player: Player, chapter: number, type = PVE_NORMAL): TPveMapDb | undefined {
  return player.profile.mstpvestatdb[type]?.mpvemapdb[chapter];
}

/** The level that the player fights next. */
export function nextStage(player: Player): Stage {
  const chapters = player.profile.mstpvestatdb[PVE_NORMAL]?.mpvemapdb ?? {};
  const chapter = Math.max(1, Object.keys(chapters).length);
  return { chapter, level: chapters[chapter]?.imaxlvl || 1 };
}

export const isBeyond = (a: Stage, b: Stage): boolean => a.chapter > b.chapter || (a.chapter === b.chapter && a.level > b.level);

/** Whether a feature is open whose common configuration names a chapter and a level. */
export function hasPassed(player: Player, key: string): boolean {
  const [chapter, level] = commonFields(key)[0].map(num);
  return isBeyond(nextStage(player), { chapter: chapter!, level: level! });
}

/** How many places of a line-up are open: at least the first. */
export function openPlaces(player: Player): number {
  const stages = commonFields(COMMCONF_LINE_UP_POS_UNLOCK_LV).map(([chapter, level]) => ({
    chapter: num(chapter),
    level: num(level),
  }));
  const at = nextStage(player);
  return Math.max(1, stages.findLastIndex((stage) => isBeyond(at, stage)) + 1);
}

export function openChapter(player: Player, chapter: number, type = PVE_NORMAL): TPveMapDb {
  const stat = (player.profile.mstpvestatdb[type] ??= create(TPveStatDbSchema));
  return (stat.mpvemapdb[chapter] ??= create(TPveMapDbSchema, { imaxlvl: 1, imaxboss: 0, istar: 0 }));
}

/** Enters a level as won; the next one opens. */
export function pass(player: Player, { chapter, level }: Stage, stars: number): void {
  const map = openChapter(player, chapter);
  while (map.vpvelvldb.length < level) map.vpvelvldb.push(create(TPveLvlDbSchema, { shlvl: map.vpvelvldb.length + 1 }));
  const won = map.vpvelvldb[level - 1];
  map.istar += Math.max(0, stars - won.istarlvl);
  won.istarlvl = Math.max(won.istarlvl, stars);
  won.itimes++;
  const last = levelsOf(chapter);
  const leadsOn = level === last && levelsOf(chapter + 1) > 0;
  // Behind the last level of all stands one that nobody can fight.
  map.imaxlvl = Math.max(map.imaxlvl, leadsOn ? last : level + 1);
  if (leadsOn) openChapter(player, chapter + 1);
}
/** Nobody has a level that he has won before him: at the end of the road he stands behind it. */
export function leaveWon(player: Player): void {
  const { chapter, level } = nextStage(player);
  const map = chapterOf(player, chapter);
  if (map?.vpvelvldb[level - 1]?.istarlvl) map.imaxlvl = level + 1;
}
