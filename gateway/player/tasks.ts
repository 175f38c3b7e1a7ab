import {
  create,
  INSTANCE_FIVE_ELEMENTS_FIRE,
  INSTANCE_FIVE_ELEMENTS_WATER,
  INSTANCE_FIVE_ELEMENTS_WOOD,
  INSTANCE_GHOST_VALLEY,
  NotifyType_Achievement,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_DRAGON_DAILY,
  TASK_TYPE_DRAGON_WEEKLY,
  TASK_TYPE_FAIRYLAND,
  TASK_TYPE_HONOR,
  TASK_TYPE_WEEK,
  TAwardStatusSchema,
  type TTaskDetail,
  TTaskDetailSchema,
  type TTaskList,
  TTaskListSchema,
  TTaskScoreSchema,
  TTaskSystemDbSchema,
} from '../../src/proto';
import { dayOf } from '../store/clock';
import { byKey, num, type Row, rows, rowsWith } from '../store/tables';
import { charmLevelsOf } from './charms';
import type { Player } from './player';
import { chapterOf, nextStage } from './progress';
import { powerOf } from './roster';

/** What tasks count, by the numbers of t_task_category.csv. */
export const Deed = {
  level: 1,
  campaignWin: 2,
  poster: 3,
  generals: 4,
  generalLevel: 5,
  strengthen: 6,
  beauties: 7,
  drink: 8,
  gift: 9,
  travelEvent: 10,
  quickKill: 11,
  goldFinger: 12,
  friendPoint: 13,
  instance: 14,
  valley: 15,
  study: 16,
  leagueTask: 17,
  darkNight: 18,
  kite: 19,
  bounty: 21,
  letter: 22,
  idleIncome: 23,
  skins: 25,
  nightPeakWin: 27,
  championship: 28,
  jadeSpent: 30,
  train: 31,
  power: 32,
  fireTower: 33,
  waterTower: 34,
  woodTower: 35,
  charms: 38,
  leagueJoined: 43,
  lanternStolen: 47,
  kiteFull: 50,
  logIn: 110,
  putOn: 242,
  stage: 280,
  divine: 307,
  visit: 308,
  dailyTasks: 314,
} as const;

const layersOf =
  (tower: number) =>
  ({ profile }: Player): number =>
    profile.minstancedb[tower]?.imaxlv ?? 0;

/** Deeds that are a state rather than a number of times. */
const states: Readonly<Record<number, (player: Player) => number>> = {
  [Deed.level]: (player) => player.level,
  [Deed.generals]: (player) => new Set(Object.values(player.login.mallgeneral).map(({ iid }) => iid)).size,
  [Deed.generalLevel]: (player) => Math.max(0, ...Object.values(player.login.mallgeneral).map(({ shlvl }) => shlvl)),
  [Deed.beauties]: (player) => Object.keys(player.login.mbeauty).length,
  [Deed.skins]: ({ login }) => Object.keys(login.mbeautyskin).length + Object.keys(login.mgeneralskin).length,
  [Deed.power]: powerOf,
  [Deed.valley]: layersOf(INSTANCE_GHOST_VALLEY),
  [Deed.fireTower]: layersOf(INSTANCE_FIVE_ELEMENTS_FIRE),
  [Deed.waterTower]: layersOf(INSTANCE_FIVE_ELEMENTS_WATER),
  [Deed.woodTower]: layersOf(INSTANCE_FIVE_ELEMENTS_WOOD),
  [Deed.charms]: charmLevelsOf,
  [Deed.leagueJoined]: ({ profile }) => Number(Boolean(profile.stleagueselfdatadb?.stleaguedata?.ileagueid)),
  [Deed.stage]: (player) => {
    const { chapter } = nextStage(player);
    return 1000 * chapter + (chapterOf(player, chapter)?.vpvelvldb.length ?? 0);
  },
};

/** Days after which a list begins anew. */
const periods: Readonly<Record<number, number>> = {
  [TASK_TYPE_DAILY]: 1,
  [TASK_TYPE_WEEK]: 7,
  [TASK_TYPE_FAIRYLAND]: 1,
  [TASK_TYPE_DRAGON_DAILY]: 1,
  [TASK_TYPE_DRAGON_WEEKLY]: 7,
};
/** Lists that hold a few tasks drawn from many. */
const drawn: Readonly<Record<number, number>> = {
  [TASK_TYPE_FAIRYLAND]: 4,
};

/** What tells a kind of tasks from the others. The file of rules that it belongs to says so: `taskKinds.set(TASK_TYPE_GEN, { … })`. */
export interface TaskKind {
  /** The list as it stands now, in place of one that is begun anew by itself. */
  list?(player: Player, known: TTaskList | undefined): TTaskList;
  /** How far a task has come, where that is a state of its own; undefined for one that counts like any other. */
  count?(player: Player, row: Row): number | undefined;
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
  return taskKinds.get(type)?.count?.(player, row) ?? (periods[type] ? undefined : states[num(row.icategory)]?.(player));
};

const defined = (type: number): readonly Row[] => rowsWith('t_task', 'type', type);

let types: readonly number[] | undefined;
export const taskTypes = (): readonly number[] => (types ??= [...new Set(rows('t_task').map((row) => num(row.type)))]);
export const taskRow = (type: number, { itaskid, itaskactualid }: TTaskDetail): Row | undefined =>
  defined(type).find((row) => num(row.iid) === (itaskactualid || itaskid));

const periodOf = (time: number, days: number): number => Math.floor((dayOf(time) + 3) / days);

/** A player's tasks of a type as they stand now. */
export function tasksOf(player: Player, type: number): TTaskList | undefined {
  const all = player.record(TTaskSystemDbSchema).mtaskinfo;
  const { list } = taskKinds.get(type) ?? {};
  if (list) return (all[type] = list(player, all[type]));
  const days = periods[type];
  const old = all[type] && days && periodOf(all[type].irefreshtime, days) !== periodOf(player.now, days);
  if (!all[type] || old) {
    if (!defined(type).length) return undefined;
    all[type] = begin(player, type);
  }
  for (const task of Object.values(all[type].mtasklist)) look(player, type, task);
  return all[type];
}

function begin(player: Player, type: number): TTaskList {
  const { random } = player;
  const pool = [...defined(type)];
  const chosen = drawn[type]
    ? Array.from({ length: drawn[type] }, () => pool.splice(Math.floor(random() * pool.length), 1)[0]!)
    : pool;
  const list = create(TTaskListSchema, { irefreshtime: player.now, irefreshcurlv: player.level });
  for (const [i, row] of chosen.entries()) {
    const id = drawn[type] ? i + 1 : num(row.iid);
    list.mtasklist[id] = create(TTaskDetailSchema, {
      itaskid: id,
      itaskactualid: drawn[type] ? num(row.iid) : undefined,
      icurcount: 0,
      itotalcount: num(row.icount),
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
          stcommaward: { iawardid: num(row.award_id), iawardnums: num(row.award_num) },
          istatus: TASK_STATUS_UNCOMPLETED,
        }),
      ]),
    ),
  });
  return list;
}

/** Completes a task whose target is reached. */
function look(player: Player, type: number, task: TTaskDetail): void {
  if (task.istatus !== TASK_STATUS_UNCOMPLETED || drawn[type]) return;
  const state = stateOf(player, type, taskRow(type, task));
  if (state !== undefined) task.icurcount = Math.min(state, task.itotalcount);
  if (task.icurcount < task.itotalcount) return;
  task.istatus = TASK_STATUS_COMPLETED;
  task.ifinishtime = player.now;
  if (type === TASK_TYPE_HONOR) player.changes.note(NotifyType_Achievement, task.itaskid, 1);
}

/** Counts a deed for every task that asks for it. */
export function did(player: Player, deed: number, times = 1): void {
  for (const type of taskTypes()) {
    const { list: isOwn, isOpen } = taskKinds.get(type) ?? {};
    if (isOwn) continue;
    for (const task of Object.values(tasksOf(player, type)?.mtasklist ?? {})) {
      const row = taskRow(type, task);
      if (!row || task.istatus !== TASK_STATUS_UNCOMPLETED || num(row.icategory) !== deed) continue;
      if (isOpen && !isOpen(player, row)) continue;
      if (stateOf(player, type, row) === undefined) task.icurcount += times;
      look(player, type, task);
    }
  }
}

/** Adds to the score of a list and opens its boxes. */
export function score(list: TTaskList, points: number): void {
  const held = (list.sttaskscore ??= create(TTaskScoreSchema));
  held.iscore += points;
  for (const [needed, gift] of Object.entries(held.mscoregift)) {
    if (gift.istatus === TASK_STATUS_UNCOMPLETED && held.iscore >= Number(needed)) gift.istatus = TASK_STATUS_COMPLETED;
  }
}

/** Takes what a task gives; undefined unless it is completed and not yet paid. */
export function claim(player: Player, type: number, task: TTaskDetail): Row | undefined {
  const row = taskRow(type, task);
  if (!row || task.istatus !== TASK_STATUS_COMPLETED) return undefined;
  task.istatus = TASK_STATUS_OVER;
  if (byKey('t_item').has(num(row.iawardid))) player.award(num(row.iawardid), num(row.iawardnums));
  return row;
}
