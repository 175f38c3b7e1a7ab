import {
  COMMCONF_CONFIDANTE_BEAUTY_LIST,
  create,
  GENERAL_GOLD_LVL,
  INSTANCE_FIVE_ELEMENTS_FIRE,
  INSTANCE_FIVE_ELEMENTS_WATER,
  INSTANCE_FIVE_ELEMENTS_WOOD,
  INSTANCE_GHOST_VALLEY,
  ITEMID_CAREER_VALUE,
  NotifyType_Achievement,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_DRAGON_DAILY,
  TASK_TYPE_DRAGON_WEEKLY,
  TASK_TYPE_FAIRYLAND,
  TASK_TYPE_HONOR,
  TASK_TYPE_PVE_PK,
  TASK_TYPE_TREASUER_SHOP_DAILY,
  TASK_TYPE_WEEK,
  TAwardStatusSchema,
  TChampionShipsRoleDbSchema,
  type TGeneralDb,
  type TTaskDetail,
  TTaskDetailSchema,
  type TTaskList,
  TTaskListSchema,
  TTaskScoreSchema,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { commonFields } from '../conf/common';
import { dayOf } from '../store/clock';
import type { Random } from '../store/random';
import { records } from '../store/records';
import { byKey, num, type Row, rows, rowsWith } from '../store/tables';
import { grown } from './camp';
import { charmLevelsOf } from './charms';
import { placesOf } from './constellations';
import { Deed, whenDone } from './deeds';
import { A_DAY, A_WEEK, type Award, whenOver } from './endings';
import { fatesOf } from './fates';
import { contentsOf, unpack } from './packets';
import type { Player } from './player';
import { chapterOf, nextStage } from './progress';
import { ownLevel } from './resonance';
import { powerOf } from './roster';

const layersOf =
  (tower: number) =>
  ({ profile }: Player): number =>
    profile.minstancedb[tower]?.imaxlv ?? 0;

/** Charms of everybody, by their natures: witty, gentle, bold, charming. */
const charmsOf =
  (...natures: number[]) =>
  ({ login }: Player): number =>
    Object.values(login.mbeauty).reduce(
      (sum, { vglamourdb }) => natures.reduce((all, nature) => all + (vglamourdb[nature]?.shlvl ?? 0), sum),
      0,
    );

/** The troupes of the championships by their names; a troupe has up to three grades. */
const troupes = (): string[] => [...new Set(rows('t_championship_grade').map((row) => row.igradename.replace(/I+$/, '')))];
const troupeOf = (player: Player): number => {
  const grade = byKey('t_championship_grade').get(player.record(TChampionShipsRoleDbSchema).igradelvl);
  return 1 + troupes().indexOf(grade?.igradename?.replace(/I+$/, '') ?? '');
};

const isLit = ({ login }: Player, row: Row): boolean =>
  placesOf(row).every(({ place }) => login.mbeautystarsinfo[num(row.id)]?.mbeautystarsgridinfo[place]?.ibeautyid);

/** Stars begin above gold. */
const starsOf = ({ shqualitylvl }: TGeneralDb): number => Math.max(0, shqualitylvl - GENERAL_GOLD_LVL);

/** The window at which the first chapter stops to tell a story. */
const WINDOW = 1004;
const passed = (player: Player): number => {
  const { chapter } = nextStage(player);
  return 1000 * chapter + (chapterOf(player, chapter)?.vpvelvldb.length ?? 0);
};

/** Deeds that are a state rather than a number of times. */
const states: Readonly<Record<number, (player: Player, row: Row) => number>> = {
  [Deed.level]: (player) => player.level,
  [Deed.generals]: (player) => new Set(Object.values(player.login.mallgeneral).map(({ iid }) => iid)).size,
  [Deed.generalLevel]: (player) => Math.max(0, ...Object.values(player.login.mallgeneral).map(ownLevel)),
  [Deed.beauties]: (player) => Object.keys(player.login.mbeauty).length,
  [Deed.skins]: ({ login }) => Object.keys(login.mbeautyskin).length + Object.keys(login.mgeneralskin).length,
  [Deed.power]: powerOf,
  [Deed.valley]: layersOf(INSTANCE_GHOST_VALLEY),
  [Deed.fireTower]: layersOf(INSTANCE_FIVE_ELEMENTS_FIRE),
  [Deed.waterTower]: layersOf(INSTANCE_FIVE_ELEMENTS_WATER),
  [Deed.woodTower]: layersOf(INSTANCE_FIVE_ELEMENTS_WOOD),
  [Deed.charms]: charmLevelsOf,
  [Deed.array]: ({ login }) => login.stsacrificematrixdb?.stfamatrixdb?.icurlvl ?? 0,
  [Deed.leagueJoined]: ({ profile }) => Number(Boolean(profile.stleagueselfdatadb?.stleaguedata?.ileagueid)),
  [Deed.stage]: passed,
  [Deed.story]: (player) => Number(passed(player) >= WINDOW),
  [Deed.fate]: fatesOf,
  [Deed.stars]: (player) => Math.max(0, ...Object.values(player.login.mallgeneral).map(starsOf)),
  [Deed.constellations]: (player) => rows('t_beauty_stars').filter((row) => num(row.usable) && isLit(player, row)).length,
  [Deed.grade]: troupeOf,
  // A better place than the one asked for counts, too.
  [Deed.darkNightPlace]({ profile }, row) {
    const best = profile.stcavespringdb?.ihistorymaxrank ?? 0;
    return best && best <= num(row.icount) ? num(row.icount) : 0;
  },
  [Deed.gentleCharms]: charmsOf(0, 1),
  [Deed.boldCharms]: charmsOf(2, 3),
  [Deed.allCharms]: charmLevelsOf,
  [Deed.confidantes]: ({ login }) =>
    commonFields(COMMCONF_CONFIDANTE_BEAUTY_LIST).filter(([id]) => login.mbeauty[num(id)]).length,
};

/** Whether the deed is something that a player has, rather than does. */
export const isState = (deed: number): boolean => deed in states;

/** Days after which a list begins anew. */
const periods: Readonly<Record<number, number>> = {
  [TASK_TYPE_DAILY]: 1,
  [TASK_TYPE_WEEK]: 7,
  [TASK_TYPE_FAIRYLAND]: 1,
  [TASK_TYPE_DRAGON_DAILY]: 1,
  [TASK_TYPE_TREASUER_SHOP_DAILY]: 1,
  [TASK_TYPE_DRAGON_WEEKLY]: 7,
};
/** Lists that hold a few tasks drawn from many. */
const drawn: Readonly<Record<number, number>> = {
  [TASK_TYPE_FAIRYLAND]: 4,
};

/** What tells a kind of tasks from the others. The file of rules that it belongs to says so: `taskKinds.set(TASK_TYPE_GEN, { … })`. */
interface TaskKind {
  /** The list as it stands now, in place of one that is begun anew by itself. */
  list?(player: Player, known: TTaskList | undefined): TTaskList;
  /** How far a task has come, where that is a state of its own; undefined for one that counts like any other. */
  count?(player: Player, row: Row): number | undefined;
  /** Whether the player has come upon these tasks; there are none before. */
  begins?(player: Player): boolean;
  /** How much a task asks for, where the table has another number in that place. */
  total?(row: Row): number;
  /** Whether deeds count for a task yet. */
  isOpen?(player: Player, row: Row): boolean;
  /** Takes what a task gives; undefined for one that gives nothing now. */
  claim?(player: Player, task: TTaskDetail): Row | undefined;
  /** The player wants other tasks. */
  refresh?(player: Player): void;
  /** Generals are sent to do a task. */
  dispatch?(player: Player, task: TTaskDetail, generals: readonly number[]): void;
}
export const taskKinds = new Map<number, TaskKind>();

/** How far a task has come, if it asks for a state. Lists that begin anew count what happens meanwhile. */
const stateOf = (player: Player, type: number, row: Row | undefined): number | undefined => {
  if (!row) return undefined;
  return taskKinds.get(type)?.count?.(player, row) ?? (periods[type] ? undefined : states[num(row.icategory)]?.(player, row));
};

const defined = (type: number): readonly Row[] => rowsWith('t_task', 'type', type);

let types: readonly number[] | undefined;
export const taskTypes = (): readonly number[] => (types ??= [...new Set(rows('t_task').map((row) => num(row.type)))]);
export const taskRow = (type: number, { itaskid, itaskactualid }: TTaskDetail): Row | undefined =>
  defined(type).find((row) => num(row.iid) === (itaskactualid || itaskid));

const periodOf = (time: number, days: number): number => Math.floor((dayOf(time) + 3) / days);

/** Whether a list has to begin anew. A clock that was set back renews nothing. */
function isOld({ now }: Player, type: number, list: TTaskList | undefined): boolean {
  const days = periods[type];
  return days > 0 && list !== undefined && ![0, 1].includes(periodOf(list.irefreshtime, days) - periodOf(now, days));
}

/** A player's tasks of a type as they stand now. */
export function tasksOf(player: Player, type: number): TTaskList | undefined {
  const all = player.record(TTaskSystemDbSchema).mtaskinfo;
  const { list, begins } = taskKinds.get(type) ?? {};
  if (list) return (all[type] = list(player, all[type]));
  if (!all[type] && begins && !begins(player)) return create(TTaskListSchema);
  if (!all[type] || isOld(player, type, all[type])) {
    if (!defined(type).length) return undefined;
    all[type] = begin(player, type);
  }
  for (const task of Object.values(all[type].mtasklist)) look(player, type, task);
  return all[type];
}

/** Takes some out of many. */
const draw = (from: Row[], count: number, random: Random): Row[] =>
  Array.from({ length: count }, () => from.splice(Math.floor(random() * from.length), 1)[0]);

function begin(player: Player, type: number): TTaskList {
  const pool = [...defined(type)];
  const chosen = drawn[type] ? draw(pool, drawn[type], player.random) : pool;
  const list = create(TTaskListSchema, { irefreshtime: player.now, irefreshcurlv: player.level });
  for (const [i, row] of chosen.entries()) {
    const id = drawn[type] ? i + 1 : num(row.iid);
    list.mtasklist[id] = create(TTaskDetailSchema, {
      itaskid: id,
      itaskactualid: drawn[type] ? num(row.iid) : undefined,
      icurcount: 0,
      itotalcount: taskKinds.get(type)?.total?.(row) ?? num(row.icount),
      istatus: TASK_STATUS_UNCOMPLETED,
    });
  }
  const gifts = rowsWith('t_task_score', 'type', type);
  list.sttaskscore = create(TTaskScoreSchema, {
    iscore: 0,
    mscoregift: Object.fromEntries(
      gifts.map((row) => [
        row.score,
        create(TAwardStatusSchema, {
          stcommaward: { iawardid: num(row.award_id), iawardnums: grown(player, num(row.award_id), num(row.award_num)) },
          istatus: TASK_STATUS_UNCOMPLETED,
        }),
      ]),
    ),
  });
  return list;
}

/** Achievements from this number on are for whoever comes first in a zone. */
const FOR_THE_FIRST = 10_001;
const firsts = records<{ who: string; nick: string; moment: number }>('first-achievements');

/** Whether somebody else has been there before; the player hears who it was, also while he is still on his way. */
function isBeaten({ gateway, zone, key, now, profile }: Player, task: TTaskDetail, isThere: boolean): boolean {
  if (task.itaskid < FOR_THE_FIRST) return false;
  const id = `${zone}/${task.itaskid}`;
  let first = firsts.get(gateway, id);
  if (!first && isThere) first = firsts.put(gateway, id, { who: key, nick: profile.snick, moment: now });
  if (first) Object.assign(task, { snick: first.nick, ifinishtime: first.moment });
  return first !== undefined && first.who !== key;
}

/** Completes a task whose target is reached. */
function look(player: Player, type: number, task: TTaskDetail): void {
  if (task.istatus !== TASK_STATUS_UNCOMPLETED || drawn[type]) return;
  const state = stateOf(player, type, taskRow(type, task));
  if (state !== undefined) task.icurcount = Math.min(state, task.itotalcount);
  const isThere = task.icurcount >= task.itotalcount;
  if ((type === TASK_TYPE_HONOR && isBeaten(player, task, isThere)) || !isThere) return;
  task.istatus = TASK_STATUS_COMPLETED;
  task.ifinishtime = player.now;
  if (type === TASK_TYPE_HONOR) player.changes.note(NotifyType_Achievement, task.itaskid, 1);
}

/** Lets the first task of a list be done, unless there is one to claim already. */
export function finishOne(player: Player, type: number): void {
  const tasks = Object.values(tasksOf(player, type)?.mtasklist ?? {});
  const next = tasks.find(({ istatus }) => istatus === TASK_STATUS_UNCOMPLETED);
  if (!next || tasks.some(({ istatus }) => istatus === TASK_STATUS_COMPLETED)) return;
  next.icurcount = next.itotalcount;
  look(player, type, next);
}

const askers = new Map<number, readonly number[]>();
/** Kinds of tasks with one that asks for a deed. Achievements are told at once, whatever has brought them about. */
function typesFor(deed: number): readonly number[] {
  const known = askers.get(deed);
  if (known) return known;
  const types = new Set(rowsWith('t_task', 'icategory', deed).map((row) => num(row.type)));
  const found = taskTypes().filter((type) => !drawn[type] && (types.has(type) || type === TASK_TYPE_HONOR));
  askers.set(deed, found);
  return found;
}

/** Counts a deed for every task that asks for it. */
whenDone((player, deed, times) => {
  for (const type of typesFor(deed)) {
    const { list: isOwn, isOpen } = taskKinds.get(type) ?? {};
    if (isOwn) continue;
    for (const task of Object.values(tasksOf(player, type)?.mtasklist ?? {})) {
      const row = taskRow(type, task);
      if (!row || task.istatus !== TASK_STATUS_UNCOMPLETED || num(row.icategory) !== deed) continue;
      if (isOpen && !isOpen(player, row)) continue;
      if (stateOf(player, type, row) === undefined) task.icurcount = Math.min(task.icurcount + times, task.itotalcount);
      look(player, type, task);
    }
  }
});

/** How many tasks of a list are done, beside the one that they add up to. */
export const doneBeside = (player: Player, type: number, main: number): number =>
  Object.values(player.record(TTaskSystemDbSchema).mtaskinfo[type]?.mtasklist ?? {}).filter(
    ({ itaskid, icurcount, itotalcount }) => itaskid !== main && icurcount >= itotalcount,
  ).length;

/** Adds to the score of a list and opens its boxes. */
export function score(list: TTaskList, points: number): void {
  const held = (list.sttaskscore ??= create(TTaskScoreSchema));
  held.iscore += points;
  for (const [needed, gift] of Object.entries(held.mscoregift)) {
    if (gift.istatus === TASK_STATUS_UNCOMPLETED && held.iscore >= Number(needed)) gift.istatus = TASK_STATUS_COMPLETED;
  }
}

/** What lies in a list that is over: what its tasks give, done and not yet paid, those of some rows or all of them. */
export function takeLeft(player: Player, type: number, isOver = (_row: Row): boolean => true): Award[] {
  const list = player.record(TTaskSystemDbSchema).mtaskinfo[type];
  const left = Object.values(list?.mtasklist ?? {}).flatMap((task) => {
    const row = task.istatus === TASK_STATUS_COMPLETED ? taskRow(type, task) : undefined;
    if (!row || !isOver(row)) return [];
    task.istatus = TASK_STATUS_OVER;
    score(list, num(row.iscore));
    return [...contentsOf(num(row.iawardid), num(row.iawardnums), player), [ITEMID_CAREER_VALUE, num(row.icareerval)] as const];
  });
  const boxes = Object.values(list?.sttaskscore?.mscoregift ?? {}).filter(({ istatus }) => istatus === TASK_STATUS_COMPLETED);
  for (const box of boxes) box.istatus = TASK_STATUS_OVER;
  return [...left, ...boxes.map(({ stcommaward }) => [stcommaward!.iawardid, stcommaward!.iawardnums] as const)];
}

for (const type of Object.keys(periods).map(Number))
  whenOver(periods[type] === 1 ? A_DAY : A_WEEK, (player) =>
    isOld(player, type, player.record(TTaskSystemDbSchema).mtaskinfo[type]) ? takeLeft(player, type) : [],
  );

/** Takes what a task gives; undefined unless it is completed and not yet paid. */
export function claim(player: Player, type: number, task: TTaskDetail): Row | undefined {
  const row = taskRow(type, task);
  if (!row || task.istatus !== TASK_STATUS_COMPLETED) return undefined;
  task.istatus = TASK_STATUS_OVER;
  const [award, count] = [num(row.iawardid), num(row.iawardnums)];
  // A milestone shows what is in its box.
  if (type === TASK_TYPE_PVE_PK) unpack(player, award, count);
  else if (byKey('t_item').has(award)) player.award(award, count);
  return row;
}
