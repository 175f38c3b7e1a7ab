import {
  COMMCONF_DOUBLE_DROP_AWARD_REWARD_ACTIVE_TIME,
  COMMCONF_REWARD_SYSTEM_ACCERLATE_COST,
  COMMCONF_REWARD_SYSTEM_OPEN_MAP,
  COMMCONF_REWARD_SYSTEM_REFRESH_MONEY,
  create,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_GOLD_LVL,
  ITEMID_REWARD_POINTS,
  ITEMID_REWARD_REFRESH_VOLUME,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE,
  PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE,
  REWARD_SYSTEM_TASK_CONDITION_1,
  REWARD_SYSTEM_TASK_CONDITION_2,
  REWARD_SYSTEM_TASK_CONDITION_3,
  REWARD_SYSTEM_TASK_GRADE_EPIC,
  REWARD_SYSTEM_TASK_GRADE_LEGEND,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_REWARD_SYSTEM,
  type TGeneralDb,
  type TTaskDetail,
  TTaskDetailSchema,
  type TTaskList,
  TTaskListSchema,
} from '../../src/proto';
import { fail } from '../commands';
import { commonNumber, commonText, isRunning } from '../conf/common';
import { classExtra } from '../player/classes';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { taskKinds, taskRow, tasksOf } from '../player/tasks';
import { isToday } from '../store/clock';
import { pick, pickWeighted } from '../store/random';
import { byKey, fields, list as listOf, num, type Row, rowsWith } from '../store/tables';

/** Bounties that a day or a refresh puts up; those under way stay beside them. */
const NEW = 5;
const FREE_REFRESHES = 2;
const MOST_GENERALS = 3;
/** Clocks differ: whoever asks a moment early is not made to pay. */
const EARLY = 2;
/** During the guide to the board, tasks ask only for generals whom the player has, and are no harder than this grade. */
const GUIDED = { step: 3304, grade: 1 };
/** How often a grade comes up, from the lowest. */
const WEIGHTS = [40, 28, 18, 9, 4, 1];
/** After so many refreshes without one, an epic and a legend come for certain. */
const PATIENCE = { epic: 5, legend: 15 };
/** The grade that each privilege puts up every day, and its place. */
const PRIVILEGED = [
  { privilege: PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_FIRST_TASK_PURPLE, place: 0, grade: REWARD_SYSTEM_TASK_GRADE_EPIC },
  { privilege: PRIVILEGE_MAIL_CATEGORY_REWARD_SYSTEM_THIRD_TASK_ORANGE, place: 2, grade: REWARD_SYSTEM_TASK_GRADE_LEGEND },
];

const gradeOf = (row: Row): number => num(row.igrade);
const rowOf = (task: TTaskDetail): Row => taskRow(TASK_TYPE_REWARD_SYSTEM, task)!;
const has = (player: Player, privilege: number): boolean =>
  player.profile.stchargedb?.stprivilegemaildb?.mprivilege[privilege] !== undefined;

everyMorning((player) => {
  const record = player.touch('strewardsystemdb');
  record.ifreetime = FREE_REFRESHES + classExtra(player, 'boards');
  record.ilastrefreshtime = player.now;
});

// ---- the board

/** Those that people of the player's standing are asked for: higher levels get harder ones that pay more. */
function known(player: Player): Row[] {
  const all = rowsWith('t_task', 'type', TASK_TYPE_REWARD_SYSTEM);
  const from = Math.max(...all.map((row) => num(row.icondition)).filter((level) => level <= player.level));
  return all.filter((row) => num(row.icondition) === from);
}

/**
 * Puts up new bounties; `least` names the lowest grade at some places, `most` the highest at all of them. Whoever has sent nobody
 * yet can do them all: only what has been promised may ask for more.
 */
function hang(
  player: Player,
  board: TTaskList,
  least: { readonly [place: number]: number | undefined },
  most = Number.POSITIVE_INFINITY,
): void {
  const { random } = player;
  const kept = Object.values(board.mtasklist).filter(
    ({ istatus }) => istatus === TASK_STATUS_UNCOMPLETED || istatus === TASK_STATUS_COMPLETED,
  );
  const all = known(player);
  const able = player.profile.stsysguiderecorddb?.msysguiderecord[GUIDED.step]
    ? []
    : all.filter((row) => isMet(row, mine(player)));
  const taken = new Set(kept.map(rowOf));
  const pool = (able.length ? able : all).filter((row) => gradeOf(row) <= most);
  // Numbers never come again: somebody may still be looking at the old board.
  const last = Math.max(0, ...Object.keys(board.mtasklist).map(Number));
  board.mtasklist = Object.fromEntries(kept.map((task) => [task.itaskid, task]));
  for (let place = 0; place < NEW + classExtra(player, 'bounties'); place++) {
    const id = last + 1 + place;
    const promised = least[place] ?? 0;
    const isOpen = (row: Row) => !taken.has(row) && gradeOf(row) >= promised;
    const open = (promised && !pool.some(isOpen) ? all : pool).filter(isOpen);
    if (!open.length) break;
    const grades = [...new Set(open.map(gradeOf))];
    const grade = pickWeighted(grades, (each) => WEIGHTS[each] ?? 0, random);
    const row = pick(
      open.filter((each) => gradeOf(each) === grade),
      random,
    );
    taken.add(row);
    board.mtasklist[id] = poster(id, row);
  }
  board.irefreshtime = player.now;
}
const poster = (itaskid: number, row: Row): TTaskDetail =>
  create(TTaskDetailSchema, { itaskid, itaskactualid: num(row.iid), icurcount: 0, itotalcount: 0, istatus: TASK_STATUS_EMPTY });

/** The guide takes on the greatest one that hangs there: it shall neither cost all that he has nor keep his people all day. */
export const hangFirstBounties = (player: Player): void =>
  hang(player, tasksOf(player, TASK_TYPE_REWARD_SYSTEM)!, {}, GUIDED.grade);

/** Privileges, or the one that is `bought`, hold at once: their bounties come beside what hangs there, unless it has such a one. */
export function hangPrivileged(player: Player, bought?: number): void {
  const { mtasklist } = tasksOf(player, TASK_TYPE_REWARD_SYSTEM)!;
  for (const { privilege, grade } of PRIVILEGED) {
    if (!has(player, privilege) || (bought && bought !== privilege)) continue;
    const tasks = Object.values(mtasklist);
    const isGreat = (row: Row) => gradeOf(row) === grade;
    if (tasks.some((task) => task.istatus === TASK_STATUS_EMPTY && isGreat(rowOf(task)))) continue;
    const seen = new Set(tasks.map(rowOf));
    const fresh = known(player).filter((row) => isGreat(row) && !seen.has(row));
    const id = Math.max(0, ...Object.keys(mtasklist).map(Number)) + 1;
    if (fresh.length) mtasklist[id] = poster(id, pick(fresh, player.random));
  }
}

function boardOf(player: Player, held: TTaskList | undefined): TTaskList {
  const board = held ?? create(TTaskListSchema, { irefreshtime: 0 });
  if (!isToday(board.irefreshtime, player.now)) {
    const owned = PRIVILEGED.filter(({ privilege }) => has(player, privilege));
    hang(player, board, Object.fromEntries(owned.map(({ place, grade }) => [place, grade])));
  }
  for (const task of Object.values(board.mtasklist)) {
    if (task.istatus === TASK_STATUS_UNCOMPLETED && task.itotalcount <= player.now + EARLY) task.istatus = TASK_STATUS_COMPLETED;
  }
  return board;
}

/** Free at first, then for a ticket, then for jade. */
function refresh(player: Player): void {
  const record = player.touch('strewardsystemdb');
  if (record.ifreetime > 0) record.ifreetime--;
  else if (player.count(ITEMID_REWARD_REFRESH_VOLUME)) player.charge(ITEMID_REWARD_REFRESH_VOLUME);
  else player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_REWARD_SYSTEM_REFRESH_MONEY));
  record.iliferefreshnum++;
  const epic = ++record.ihandrefreshpurpletasknum >= PATIENCE.epic;
  const legend = ++record.ihandrefreshorangetasknum >= PATIENCE.legend;
  const board = tasksOf(player, TASK_TYPE_REWARD_SYSTEM)!;
  hang(player, board, { 0: legend ? REWARD_SYSTEM_TASK_GRADE_LEGEND : epic ? REWARD_SYSTEM_TASK_GRADE_EPIC : 0 });
  const fresh = Object.values(board.mtasklist).filter(({ istatus }) => istatus === TASK_STATUS_EMPTY);
  const best = Math.max(...fresh.map((task) => gradeOf(rowOf(task))));
  if (best >= REWARD_SYSTEM_TASK_GRADE_EPIC) record.ihandrefreshpurpletasknum = 0;
  if (best >= REWARD_SYSTEM_TASK_GRADE_LEGEND) record.ihandrefreshorangetasknum = 0;
}

// ---- generals under way

/** Whether a general is what a bounty asks for. */
const fits: Readonly<Record<number, (general: TGeneralDb, value: number) => boolean>> = {
  [REWARD_SYSTEM_TASK_CONDITION_1]: ({ iid }, element) => num(byKey('t_general_base').get(iid)?.attr_category) === element,
  [REWARD_SYSTEM_TASK_CONDITION_2]: ({ shqualitylvl }, quality) => shqualitylvl >= Math.min(quality, GENERAL_GOLD_LVL),
  [REWARD_SYSTEM_TASK_CONDITION_3]: ({ shqualitylvl }) => shqualitylvl >= GENERAL_GOLD_ADD_ONE_LVL,
};

const isMet = (row: Row, generals: readonly TGeneralDb[]): boolean =>
  fields(row.vtaskneed).every(([kind, , value]) => generals.some((general) => fits[num(kind)]?.(general, num(value))));
const mine = (player: Player): TGeneralDb[] => Object.values(player.login.mallgeneral);

function dispatch(player: Player, task: TTaskDetail, numbers: readonly number[]): void {
  if (!hasPassed(player, COMMCONF_REWARD_SYSTEM_OPEN_MAP)) fail('LEVEL_TOO_LOW');
  const generals = numbers.map((number) => player.general(number));
  const isOnce = new Set(numbers).size === numbers.length && numbers.length <= MOST_GENERALS;
  if (task.istatus !== TASK_STATUS_EMPTY || !isOnce) fail('RET_INVALIDPARAM');
  if (generals.some(({ brewardsystem }) => brewardsystem)) fail('GENERAL_BUSY');
  const row = rowOf(task);
  if (!generals.length || !isMet(row, generals)) fail('RET_REWARD_SYSTEM_NO_CONDITION');
  player.charge(ITEMID_REWARD_POINTS, num(row.iscore));
  for (const number of numbers) player.touch('mallgeneral', number).brewardsystem = true;
  task.muniqinfo = Object.fromEntries(numbers.map((number, i) => [i + 1, number]));
  task.istatus = TASK_STATUS_UNCOMPLETED;
  task.itotalcount = player.now + num(row.icount);
}

/** Pays for a bounty and lets its generals come home. One that is still under way costs what its grade says. */
function claim(player: Player, task: TTaskDetail): Row | undefined {
  const row = rowOf(task);
  if (task.istatus === TASK_STATUS_UNCOMPLETED) {
    const prices = listOf(commonText(COMMCONF_REWARD_SYSTEM_ACCERLATE_COST));
    player.charge(ITEMID_SHELL_MONEY, prices[gradeOf(row)] ?? prices.at(-1)!);
  } else if (task.istatus !== TASK_STATUS_COMPLETED) return undefined;
  const times = isRunning(COMMCONF_DOUBLE_DROP_AWARD_REWARD_ACTIVE_TIME, player.now) ? 2 : 1;
  player.award(num(row.iawardid), times * num(row.iawardnums));
  // Places are the keys, generals the values. Older saves have generals as keys; none has a number as small as a place.
  for (const number of Object.entries(task.muniqinfo).flat().map(Number)) {
    if (player.login.mallgeneral[number]) player.touch('mallgeneral', number).brewardsystem = false;
  }
  task.muniqinfo = {};
  task.istatus = TASK_STATUS_OVER;
  task.ifinishtime = player.now;
  did(player, Deed.bounty);
  return row;
}

taskKinds.set(TASK_TYPE_REWARD_SYSTEM, { list: boardOf, refresh, dispatch, claim });

/** All that are finished, at once. */
export function claimBounties(player: Player): TTaskList {
  const board = tasksOf(player, TASK_TYPE_REWARD_SYSTEM)!;
  for (const task of Object.values(board.mtasklist)) if (task.istatus === TASK_STATUS_COMPLETED) claim(player, task);
  return board;
}
