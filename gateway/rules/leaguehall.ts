/*
 * Handles the daily life of a league: signing in, timed tasks, raising buildings, learning skills
 * and the shared draw. Loading it registers handlers for commands, the task kind, the draw, the
 * morning reset and the alarm that ends an upgrade. What belongs to one member lies in
 * `selfOf(player)` or his own records, while oil, buildings and the bowl's luck lie in
 * `league.data` and are shared. Signing in and tasks bring oil through `bring`, upgrades spend it,
 * and `tellOil` follows each change. The building levels in turn decide how many tasks there are,
 * how good they are, and how far skills can go.
 */
import {
  COMMCONF_LEAGUE_CORNUCOPIA_LUCKY_MAX,
  COMMCONF_LEAGUE_SKILL_RESET_MONEY,
  COMMCONF_LEAGUE_SKILL_UP_FRONT_LV,
  COMMCONF_LEAGUE_TASK_FIXED_AWARD,
  COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME,
  create,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_MAINCITY_BUILDING,
  LEAGUE_SKILL_BUILDING,
  LEAGUE_TASK_BUILDING,
  LOTTERY_CORNUCOPIA_WANTED,
  NotifySubType_League_Building_Nums,
  NotifyType_League,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_LEAGUE,
  type TLeagueBuildingDb,
  TLeagueSkillUpDbSchema,
  type TTaskDetail,
  TTaskDetailSchema,
  type TTaskList,
  TTaskListSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { grown } from '../player/camp';
import { Changes } from '../player/changes';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { strengthenAll } from '../player/roster';
import { taskKinds, taskRow, tasksOf } from '../player/tasks';
import { HOUR, isToday } from '../store/clock';
import { pickWeighted } from '../store/random';
import { alarm } from '../store/schedule';
import { fields, list, num, type Row, rowsWith } from '../store/tables';
import {
  bring,
  type League,
  lastDraw,
  leagueById,
  levelOf,
  meritsOf,
  ownLeague,
  priceOf,
  raise,
  ruledLeague,
  selfOf,
} from '../world/leagues';
import { otherDraws } from './recruiting';

/** What members do in the hall: a drop of oil a day, tasks, building, practice, and the shared bowl. */

/** Tells the player what the league has to build from. */
const tellOil = ({ changes }: Pick<Player, 'changes'>, { data }: League): void =>
  changes.note(NotifyType_League, NotifySubType_League_Building_Nums, data.ibuildingnums);

// ---- the great lamp

const DROP = 5;
/**
 * Base amounts; each goes through `grown` before it is paid.
 */
const SIGN_AWARDS = [
  [ITEMID_LEAGUE_SHOP_MONEY, 20],
  [ITEMID_LEAGUE_SKILL_MONEY, 20],
  [ITEMID_MONEY, 500],
] as const;

// Clears the mark that `CMD_SIGN_LEAGUE` checks. A player without league data has nothing to
// clear.
everyMorning((player) => {
  const self = player.profile.stleagueselfdatadb;
  if (self) self.isignnum = 0;
});

// ---- building

/** How far a building is, and what there is to go on from. */
function standOf(player: Player, league: League, built: TLeagueBuildingDb) {
  // A separate `Changes` collects the oil count, so that it can travel inside the details of a
  // refusal.
  const changes = new Changes(player);
  tellOil({ changes }, league);
  return { stleaguebuildingdb: built, stdatanotify: changes.tell() };
}

/** An upgrade takes two hours for each level that there is. */
const HOURS_A_LEVEL = 2;

const risen = alarm('leagues/raise', (gateway, value: string) => {
  // The value is what `CMD_BUILDING_UP_LEAGUE` wrote when it set the alarm: '1/7/2' means zone 1,
  // league 7, building 2.
  const [zone, id, building] = value.split('/').map(Number) as [number, number, number];
  const league = leagueById(gateway, zone, id);
  // The league is looked up when the time comes. One that no longer exists, or a building without
  // an upgrade under way, is passed over.
  if (league?.data.mbuildings[building]?.ilastupgradetime) raise(league, building);
});

// ---- the martial wall

const rowOfSkill = (skill: number, level: number): Row | undefined =>
  rowsWith('t_league_skill_up', 'skill_id', skill).find(({ skill_lvl }) => num(skill_lvl) === level);
/**
 * The highest level skills can be raised to, read from the row of the wall's present level.
 */
const capOf = (league: League): number =>
  num(
    rowsWith('t_league_building', 'building_type', LEAGUE_SKILL_BUILDING).find(
      (row) => num(row.building_lv) === levelOf(league, LEAGUE_SKILL_BUILDING),
    )?.can_val,
  );

// ---- tasks

/** Skill money, shop money and oil that a task of this grade brings besides its own award. */
const fixedAward = (grade: number): readonly number[] =>
  fields(commonText(COMMCONF_LEAGUE_TASK_FIXED_AWARD))
    .find(([of]) => num(of) === grade)
    ?.slice(1)
    .map(num) ?? [];

/**
 * How many tasks a full board holds, begun ones included; the tests expect 4 at level 1 and 13 at
 * level 10.
 */
const tasksAt = (league: League): number =>
  num(
    rowsWith('t_league_building', 'building_type', LEAGUE_TASK_BUILDING).find(
      (row) => num(row.building_lv) === levelOf(league, LEAGUE_TASK_BUILDING),
    )?.can_val2,
  );

/** The hall's level at which all grades are equally common; a higher one brings more of the high ones. */
const EVEN = 4;
/** How common tasks of a grade are. */
function gradesAt(league: League): (grade: number) => number {
  // At level 1 the slope is -0.6, so grade 5 weighs about 0.38 against 1 for grade 1. At level 4
  // it is 0 and all weigh 1; at level 10 it is 1.2 and grade 5 weighs about 6.9.
  const slope = (levelOf(league, LEAGUE_TASK_BUILDING) - EVEN) / 5;
  return (grade) => grade ** slope;
}

/** What has run its time is done; the board is empty until the player asks for tasks. */
function boardOf(player: Player, held = create(TTaskListSchema, { irefreshtime: 0 })): TTaskList {
  // For these tasks `itotalcount` is the time at which they end. There is no timer: the state is
  // brought up to date when the board is read.
  for (const task of Object.values(held.mtasklist))
    if (task.istatus === TASK_STATUS_UNCOMPLETED && task.itotalcount <= player.now) task.istatus = TASK_STATUS_COMPLETED;
  return held;
}

// A task goes from EMPTY to UNCOMPLETED when it is dispatched, to COMPLETED when its time has run,
// and to OVER when it is claimed. Each step checks the state before it, so none can be skipped or
// repeated.
taskKinds.set(TASK_TYPE_LEAGUE, {
  list: boardOf,
  refresh(player) {
    const board = tasksOf(player, TASK_TYPE_LEAGUE)!;
    // A board that was never filled has a refresh time of 0, which lets the first refresh through
    // at once.
    if (board.irefreshtime && player.now < board.irefreshtime + commonNumber(COMMCONF_TASK_LEAGUE_REFRESH_CD_TIME))
      fail('TOO_OFTEN');
    // Tasks that somebody has begun stay on the board.
    const kept = Object.values(board.mtasklist).filter(
      ({ istatus }) => istatus === TASK_STATUS_UNCOMPLETED || istatus === TASK_STATUS_COMPLETED,
    );
    // The board is keyed by task id, so a task that stays must not be drawn again: it would share
    // a key with the new one and one of them would be lost.
    const pool = rowsWith('t_task', 'type', TASK_TYPE_LEAGUE).filter(
      (row) => !kept.some((task) => task.itaskid === num(row.iid)),
    );
    const league = ownLeague(player);
    const weight = gradesAt(league);
    // With room for 4 and one task begun, 3 are drawn. If more are kept than there is room for,
    // the negative length counts as 0.
    const fresh = Array.from({ length: Math.min(pool.length, tasksAt(league) - kept.length) }, () => {
      const row = pickWeighted(pool, ({ igrade }) => weight(num(igrade)), player.random)!;
      // Taken out of the pool, so one refresh doesn't draw the same task twice.
      pool.splice(pool.indexOf(row), 1);
      return create(TTaskDetailSchema, { itaskid: num(row.iid), icurcount: 0, itotalcount: 0, istatus: TASK_STATUS_EMPTY });
    });
    // Tasks not begun and tasks already paid are dropped here.
    board.mtasklist = Object.fromEntries([...kept, ...fresh].map((task) => [task.itaskid, task]));
    board.irefreshtime = player.now;
  },
  dispatch(player, task) {
    if (task.istatus !== TASK_STATUS_EMPTY) fail('RET_INVALIDPARAM');
    task.istatus = TASK_STATUS_UNCOMPLETED;
    // The two counters hold the start and the end of the task as times, not progress.
    task.icurcount = player.now;
    task.itotalcount = player.now + num(taskRow(TASK_TYPE_LEAGUE, task)?.icount);
  },
  claim(player, task: TTaskDetail) {
    const row = taskRow(TASK_TYPE_LEAGUE, task);
    // Nothing is paid before the task is COMPLETED, and it is set to OVER before the awards, so a
    // second claim ends here.
    if (!row || task.istatus !== TASK_STATUS_COMPLETED) return undefined;
    const league = ownLeague(player);
    const [skill = 0, shop = 0, oil = 0] = fixedAward(num(row.igrade));
    task.istatus = TASK_STATUS_OVER;
    // The task's own award goes through `grown`; the fixed amounts for its grade are paid as they
    // stand.
    player.award(num(row.iawardid), grown(player, num(row.iawardid), num(row.iawardnums)));
    player.award(ITEMID_LEAGUE_SKILL_MONEY, skill);
    player.award(ITEMID_LEAGUE_SHOP_MONEY, shop);
    bring(league, player.key, oil);
    tellOil(player, league);
    did(player, Deed.leagueTask);
    return row;
  },
});

// ---- the shared bowl

/** Full luck of the whole league, and what a draw adds to it. */
const WHOLE = 10_000;
/**
 * At this rate 200 draws in a row without a great find fill the league's luck.
 */
const SIP = 50;
/** With full luck of one's own and of the league, the great finds weigh so many times more. */
const FAVOUR = 4;

otherDraws.set(LOTTERY_CORNUCOPIA_WANTED, (player) => {
  const league = ownLeague(player);
  const merits = meritsOf(league, player.key);
  const mine = lastDraw(player, merits);
  if (isToday(mine.drawn, player.now)) fail('ALREADY_TAKEN');
  // The time goes into both records. The tests expect that a change of league on the same day
  // brings no second draw.
  mine.drawn = merits.drawn = player.now;
  did(player, Deed.bowl);
  const record = player.touch('mlotterydb', LOTTERY_CORNUCOPIA_WANTED);
  record.itype = LOTTERY_CORNUCOPIA_WANTED;
  const full = commonNumber(COMMCONF_LEAGUE_CORNUCOPIA_LUCKY_MAX);
  const bowl = league.data.stcornucopiainfo!;
  // The mean of two shares from 0 to 1. Full luck of one's own with an empty bowl gives 0.5, so a
  // great find weighs 1 + 3 × 0.5 = 2.5 times its rate.
  const luck = (record.iacmtimes / full + bowl.ifaterate / WHOLE) / 2;
  // The pool changes with the league's level, which is added to a thousand times the lottery type.
  const pool = rowsWith('t_lottery_pool', 'pool_id', 1000 * LOTTERY_CORNUCOPIA_WANTED + league.data.ileaguelevel);
  const weight = (row: Row) => num(row.rate) * (row.gold === '1' ? 1 + (FAVOUR - 1) * luck : 1);
  const found = pickWeighted(pool, weight, player.random) ?? fail('NOT_BUILT');
  const isGreat = found.gold === '1';
  record.ilifetimes++;
  // A great find empties the player's own luck and, below, that of the whole league. Otherwise
  // both rise, each up to its own limit.
  record.iacmtimes = isGreat ? 0 : Math.min(full, record.iacmtimes + 5);
  merits.fate = record.iacmtimes;
  bowl.ifaterate = isGreat ? 0 : Math.min(WHOLE, bowl.ifaterate + SIP);
  player.award(num(found.award_id), grown(player, num(found.award_id), num(found.award_num)));
  return { stlotterydb: record };
});

commands({
  CMD_SIGN_LEAGUE(player) {
    const league = ownLeague(player);
    const self = selfOf(player);
    if (self.isignnum) fail('ALREADY_TAKEN');
    self.isignnum = 1;
    self.ilastsigntime = player.now;
    league.data.itotalsignnum++;
    bring(league, player.key, DROP);
    tellOil(player, league);
    for (const [id, count] of SIGN_AWARDS) player.award(id, grown(player, id, count));
    return { stleagueselfdatadb: self };
  },

  CMD_BUILDING_UP_LEAGUE(player, { ibuildingtype }) {
    const league = ruledLeague(player);
    const built = league.data.mbuildings[ibuildingtype] ?? fail('RET_INVALIDPARAM');
    // A price of 0 counts as no further level, so `||` is needed here where `??` would let it
    // pass.
    const price = priceOf(ibuildingtype, built.icurrlevel) || fail('HIGHEST');
    if (built.ilastupgradetime) fail('BEING_BUILT', standOf(player, league, built));
    // The main building goes first: another one at level 1 can rise only when the main one is at
    // least at level 2.
    if (ibuildingtype !== LEAGUE_MAINCITY_BUILDING && levelOf(league, LEAGUE_MAINCITY_BUILDING) <= built.icurrlevel)
      fail('TERMS_UNMET');
    if (league.data.ibuildingnums < price) fail('OIL_SHORT', standOf(player, league, built));
    // Oil is taken at the start. The level itself changes when the alarm calls `raise`.
    league.data.ibuildingnums -= price;
    // From level 3 an upgrade takes 2 × 3 = 6 hours. While this time is set, another upgrade of
    // the same building is refused.
    built.ilastupgradetime = player.now + HOURS_A_LEVEL * built.icurrlevel * HOUR;
    risen.set(player.gateway, built.ilastupgradetime, `${league.zone}/${league.data.ileagueid}/${ibuildingtype}`);
    tellOil(player, league);
    return { stleaguebuildingdb: built };
  },

  CMD_UP_LEAGUE_SKILL_LV(player, { iskillid }) {
    const league = ownLeague(player);
    const skills = selfOf(player).mleagueskillup;
    const level = skills[iskillid]?.ilevel ?? 0;
    // The row of the present level holds the price of the next, so a skill not yet learnt needs a
    // row for level 0.
    const row = rowOfSkill(iskillid, level) ?? fail('RET_INVALIDPARAM');
    if (!rowOfSkill(iskillid, level + 1)) fail('HIGHEST');
    if (level >= capOf(league)) fail('HIGHEST');
    // A skill whose number less one is also a skill builds on it: 11002 asks for enough levels in
    // 11001.
    const follows = rowOfSkill(iskillid - 1, 0) !== undefined;
    if (follows && (skills[iskillid - 1]?.ilevel ?? 0) < commonNumber(COMMCONF_LEAGUE_SKILL_UP_FRONT_LV)) fail('TERMS_UNMET');
    player.charge(ITEMID_MONEY, num(row.next_money));
    player.charge(ITEMID_LEAGUE_SKILL_MONEY, num(row.next_skill_money));
    const raised = (skills[iskillid] ??= create(TLeagueSkillUpDbSchema, { iskillid, ilevel: 0 }));
    raised.ilevel = level + 1;
    // The generals' strength depends on these levels and has to be worked out again after each
    // change.
    strengthenAll(player);
    return { stleagueskillupdb: raised };
  },

  /** Whatever a profession has learnt comes back in skill money. */
  CMD_RESET_LEAGUE_SKILL_LV(player, { iprofessiontype }) {
    const self = selfOf(player);
    // The profession is read from the skill's number: 11001 gives 11 - 10 = 1. Skills already back
    // at 0 don't count, so a second reset in a row is refused without a charge.
    const learnt = Object.values(self.mleagueskillup).filter(
      ({ iskillid, ilevel }) => Math.floor(iskillid / 1000) - 10 === iprofessiontype && ilevel > 0,
    );
    if (!learnt.length) fail('NOTHING_LEARNT');
    const prices = list(commonText(COMMCONF_LEAGUE_SKILL_RESET_MONEY));
    // The price rises with the resets made so far and stays at the last entry of the list once
    // that is reached.
    player.charge(ITEMID_SHELL_MONEY, prices[Math.min(self.iretskilllifenums, prices.length - 1)]);
    self.iretskilllifenums++;
    for (const skill of learnt) {
      // A skill at level 3 was paid for with the rows of levels 0, 1 and 2. This must be read
      // before the level is cleared below. Ordinary money isn't returned.
      const paid = rowsWith('t_league_skill_up', 'skill_id', skill.iskillid).filter((row) => num(row.skill_lvl) < skill.ilevel);
      player.award(
        ITEMID_LEAGUE_SKILL_MONEY,
        paid.reduce((sum, row) => sum + num(row.next_skill_money), 0),
      );
      skill.ilevel = 0;
    }
    strengthenAll(player);
    // The reply holds just the skills that were reset, now at level 0.
    const mleagueskillup = Object.fromEntries(learnt.map((skill) => [skill.iskillid, skill]));
    return { mleagueskillup, iretskilllifenums: self.iretskilllifenums };
  },
});
