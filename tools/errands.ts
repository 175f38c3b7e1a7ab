import { KEEPSAKE } from '../gateway/conf/items';
import { placesOf } from '../gateway/player/constellations';
import type { Player } from '../gateway/player/player';
import { aptitudesOf } from '../gateway/player/strength';
import { taskRow, tasksOf } from '../gateway/player/tasks';
import { byKey, fields, num, rows } from '../gateway/store/tables';
import * as proto from '../src/proto';
import type { Try } from './fair';
import { worthOf } from './worth';

/** From this share of the best gifts on, generals are only washed with the water that keeps better results. */
const GIFTED = 0.72;
const WASHINGS = 20;
/** Wicks for a seat, with some to spare for the array itself. */
const WICKS = 15;
/** How many generals beside the team may be needed in the sacrifice array, or as material. */
const RESERVE = 6;
const BOUNTIES = proto.TASK_TYPE_REWARD_SYSTEM;
/** He needs no more of a thing once he has this many, or as many as are worth this much jade. */
export const PLENTY = { count: 100, worth: 1000 };

/** What the player whom `balance` plays does in passing each day: salary, bounties, a kite, talents and a bath for his best. */
export function runErrands(player: Player, act: Try, team: readonly number[]): void {
  const career = player.profile.stcareerdb?.icareerlv ?? 0;
  for (const icareerlv of [career, career + 1, career + 2]) {
    act('CMD_GET_CAREER_AWARD', { icareerlv, itype: proto.CAREER_LV_AWARD });
    act('CMD_GET_CAREER_AWARD', { icareerlv, itype: proto.CAREER_DAY_AWARD });
  }
  act('CMD_GET_DRAGON_PASS_AWARD', { ilvl: 0 });
  act('CMD_FLYING_KITE_OPEN', { itype: proto.FLYING_KITE_NORMAL, ipublictype: proto.FLYING_KITE_PUBLIC });
  do takeBounties(player, act, team);
  while ((player.profile.strewardsystemdb?.ifreetime ?? 0) > 0 && act('CMD_REFRESH_TASK_LIST', { itasktype: BOUNTIES }));
  for (const { talent_id } of rows('t_talent_base')) while (act('CMD_TALENT_UP_LVL', { italentid: num(talent_id) }));
  for (const number of team) wash(player, act, number);
  shine(player, act);
  seat(player, act, team);
  turn(player, act, team);
}

/** Beauties take their places in the sky, and the brightest are washed. */
function shine(player: Player, act: Try): void {
  for (const row of rows('t_beauty_stars')) {
    const istarsid = num(row.id);
    for (const { place: igridid, beauties } of placesOf(row)) {
      const shining = player.login.mbeautystarsinfo[istarsid]?.mbeautystarsgridinfo[igridid]?.ibeautyid;
      const ibeautyid = beauties.find((id) => player.login.mbeauty[id]);
      if (!shining && (!ibeautyid || !act('CMD_SET_BEAUTY_STARS_GRID', { istarsid, igridid, ibeautyid }))) continue;
      const washing = { istarsid, igridid, irebuildtype: proto.BEAUTY_STARS_REBUILD_NORMAL, irebuildnums: 1 };
      while (act('CMD_REBUILD_BEAUTY_STARS_GRID', washing)) act('CMD_SET_BEAUTY_STARS_ATTR', { istarsid, igridid });
    }
  }
}

/** Wicks open seats at the array for those who come next after his best. */
function seat(player: Player, act: Try, team: readonly number[]): void {
  const seats = player.login.stsacrificematrixdb?.vresonancegrid ?? [];
  const closed = seats.findIndex(({ block }) => block);
  if (player.count(proto.ITEMID_SACRIFICEMATRIX) >= WICKS) act('CMD_SACRIFICEMATRIX_UNLOCK_GRID', { igrididx: closed + 1 });
  // Whoever sits there can't be trained.
  for (const [i, { igeneralinsid }] of seats.entries())
    if (team.includes(igeneralinsid)) act('CMD_SACRIFICEMATRIX_DEL_GENERAL', { igrididx: i + 1 });
  const free = seats.findIndex(({ block, igeneralinsid }) => !block && !igeneralinsid);
  const next = Object.values(player.login.mallgeneral)
    .filter(({ igeneralinsid, shqualitylvl }) => shqualitylvl >= proto.GENERAL_GOLD_LVL && !team.includes(igeneralinsid))
    .sort((a, b) => b.iscore - a.iscore)[RESERVE];
  if (free >= 0 && next) act('CMD_SACRIFICEMATRIX_ADD_GENERAL', { igrididx: free + 1, igeneralinsid: next.igeneralinsid });
}

/** Turns purple generals who aren't in the team into others. */
function turn(player: Player, act: Try, team: readonly number[]): void {
  const others = Object.values(player.login.mallgeneral).filter(({ igeneralinsid }) => !team.includes(igeneralinsid));
  for (const { igeneralinsid, shqualitylvl } of others)
    if (shqualitylvl === proto.GENERAL_PURPLE_LVL && act('CMD_GENERAL_DISPLACE', { igeneralinsid }))
      act('CMD_SET_GENERAL_DISPLACE', { igeneralinsid, ioptype: proto.OP_SET });
}

/** Sends generals who aren't in the team on bounties, the best paid ones first. */
function takeBounties(player: Player, act: Try, team: readonly number[]): void {
  const rowOf = (task: proto.TTaskDetail) => taskRow(BOUNTIES, task)!;
  const open = Object.values(tasksOf(player, BOUNTIES)?.mtasklist ?? {})
    .filter(({ istatus }) => istatus === proto.TASK_STATUS_EMPTY)
    .sort((a, b) => num(rowOf(b).igrade) - num(rowOf(a).igrade));
  for (const task of open) {
    const here = Object.values(player.login.mallgeneral)
      .filter(({ brewardsystem, igeneralinsid }) => !brewardsystem && !team.includes(igeneralinsid))
      .sort((a, b) => a.shqualitylvl - b.shqualitylvl);
    const suited = ([kind, , value]: number[]) =>
      here.find(({ iid, shqualitylvl }) =>
        kind === proto.REWARD_SYSTEM_TASK_CONDITION_1
          ? num(byKey('t_general_base').get(iid)?.attr_category) === value
          : shqualitylvl >= (kind === proto.REWARD_SYSTEM_TASK_CONDITION_2 ? value! : proto.GENERAL_GOLD_ADD_ONE_LVL),
      )?.igeneralinsid;
    const sent = new Set(fields(rowOf(task).vtaskneed).map((need) => suited(need.map(num)) ?? 0));
    if (!sent.has(0)) act('CMD_DO_TASK_COUNT', { itasktype: BOUNTIES, itaskid: task.itaskid, vupbeauty: [...sent] });
  }
}

function wash(player: Player, act: Try, igeneralinsid: number): void {
  const general = player.login.mallgeneral[igeneralinsid];
  const gifts = (): number => {
    const [low, high] = [aptitudesOf(general, 0), aptitudesOf(general, 1)];
    const names = Object.keys(low) as (keyof typeof low)[];
    const parts = names.map((name) => ((general.stabilily?.[name] ?? 0) - low[name]) / Math.max(1, high[name] - low[name]));
    return parts.reduce((sum, part) => sum + part, 0) / parts.length;
  };
  for (let i = 0; i < WASHINGS && gifts() < GIFTED; i++)
    if (!act('CMD_GENERAL_PULP_WASHING', { igeneralinsid, bhigh: false })) return;
  while (gifts() < 0.99 && act('CMD_GENERAL_PULP_WASHING', { igeneralinsid, bhigh: true }));
}

/** What is left over of things that his team has outgrown or that he can't use up. */
export function sellRest(player: Player, act: Try, team: readonly number[]): void {
  const elementOf = (id: number) => byKey('t_general_base').get(id)?.attr_category;
  const own = new Set(team.map((number) => player.login.mallgeneral[number].iid));
  const elements = new Set([...own].map(elementOf));
  for (const { iitemid, iitemcount } of Object.values(player.login.mitemcategory).flatMap(({ mitem }) => Object.values(mitem))) {
    const general = byKey('t_general_base').get(iitemid - KEEPSAKE);
    const item = byKey('t_item').get(iitemid);
    // Pieces of something are kept until it is whole.
    const isPiece = num(item?.icomposeid) > 0 || own.has(iitemid - KEEPSAKE);
    const kept = general
      ? (elements.has(general.attr_category) ? 2 : 1) * num(general.chip_need)
      : Math.min(PLENTY.count, Math.ceil(PLENTY.worth / (worthOf(iitemid) || 1)));
    if (iitemcount > kept && num(item?.isellunitprice) && !isPiece)
      act('CMD_SELL_ITEM', { isellid: iitemid, isellnum: iitemcount - kept });
  }
}
