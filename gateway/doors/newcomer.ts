import {
  create,
  ITEMID_USER_VIP_EXP,
  LINEUP_GENERAL_TEAM_PVE,
  OnlineDbSchema,
  PVE_NORMAL,
  TAbilitySchema,
  type TGeneralDb,
  TGeneralGridInfoSchema,
  TProfileDbSchema,
  TPveIdleDbSchema,
} from '../../src/proto';
import { common, commonFields } from '../conf/common';
import { rested } from '../player/daily';
import type { Player } from '../player/player';
import { openChapter, pass } from '../player/progress';
import { bestOf, openSkills, strengthen } from '../player/roster';
import { aptitudesOf } from '../player/strength';
import { byKey, fields, num, rows, rowsWith } from '../store/tables';
import { foundedBefore } from '../world/leagues';

/** The head frame that everyone has. */
const FIRST_FRAME = 70_001;
/** The first of the built-in faces. */
export const FIRST_FACE = 1;
/** A guide number that lets the client skip the prologue. */
const GUIDE_DONE = 1;
const FIRST_BEAUTY = 30_005;
const GRIDS = 60;

/** Who has joined by the time a player has come this far; for accounts that settings start later in the game. */
const company = [20_035, 20_031, 20_005, 20_018];
const COMPANY_LEVEL = 10;

/** Makes somebody's first state in a zone, as the settings of the server say. */
export function newcomer(player: Player): Player {
  const { settings } = player.gateway;
  const { now } = player;
  const level = Math.min(Math.max(1, settings.level), rows('t_user_level').length);
  const grown = num(byKey('t_user_level').get(level)?.max_vit);
  player.login.stprofiledb = create(TProfileDbSchema, {
    shlvl: level,
    iexp: 0,
    iupvit: grown,
    iheadpic: 0,
    iguideid: 0,
    icreateroletime: now,
    ilastlogintime: now,
    ilastcheckzerotime: 0,
    stvipdb: { iviplvl: 0, ishellmoney: 0 },
    stsysguiderecorddb: { msysguiderecord: taughtBefore(level, now) },
  });
  rested(player);
  player.login.stgeneralgridinfo = create(TGeneralGridInfoSchema, { inormalgridnums: GRIDS, ivipgridnums: 0, ibuytimes: 0 });
  player.login.stonlinedb = create(OnlineDbSchema, { iforeveronlinetime: 0, ionlinetime: 0 });
  player.login.iheadframe = FIRST_FRAME;
  player.award(FIRST_FRAME);
  player.awardAll(fields(common.new_role_award).map(([id, count]) => [num(id), num(count)] as const));
  walk(player, settings.chapter, settings.stage);
  const vip = byKey('t_vip').get(settings.vip);
  if (vip && settings.vip) player.award(ITEMID_USER_VIP_EXP, num(vip.ishellmoney));
  player.awardAll(Object.entries(settings.items).map(([id, count]) => [Number(id), count] as const));
  if (level >= COMPANY_LEVEL) player.awardAll(company.map((id) => [id, 1] as const));
  for (const general of Object.values(player.login.mallgeneral)) train(player, general, level);
  lineUp(player);
  if (settings.nick) {
    player.gateway.rename(player, freeNick(player, settings.nick));
    Object.assign(player.profile, { iheadpic: FIRST_FACE, iguideid: GUIDE_DONE });
    // Much of the city stays hidden until the first beauty has been given a flower.
    const first = player.login.mbeauty[FIRST_BEAUTY];
    if (first) first.ifavor ||= 1;
    if (settings.league) foundedBefore(player, settings.league);
  }
  player.awards = [];
  player.changes.clear();
  return player;
}

/** The name itself for the first account, with a number for the others. */
function freeNick({ gateway, zone }: Player, nick: string): string {
  let free = nick;
  for (let number = 2; gateway.isTaken(zone, free); number++) free = `${nick}${number}`;
  return free;
}

/** Who starts later in the game knows what the city shows on the lower levels. */
const taughtBefore = (level: number, now: number): Record<number, number> =>
  Object.fromEntries(
    rows('t_user_level')
      .slice(0, level - 1)
      .filter((row) => num(row.guide_id))
      .map((row) => [num(row.guide_id), now]),
  );

/** Everything before a level counts as won with three stars. */
function walk(player: Player, chapter: number, stage: number): void {
  openChapter(player, 1);
  for (const row of rows('t_pve_lvl')) {
    const [map, level] = [num(row.map_id), num(row.lvl_id)];
    if (map > chapter || (map === chapter && level >= stage)) continue;
    pass(player, { chapter: map, level }, 3);
    if (num(row.beauty)) player.award(num(row.beauty));
  }
  // He has looked into the chests on his way.
  const chests = commonFields('pve_star_boxes').map(([stars]) => num(stars));
  for (const map of Object.values(player.profile.mstpvestatdb[PVE_NORMAL].mpvemapdb))
    map.mstarboxflag = Object.fromEntries(chests.filter((stars) => stars <= map.istar).map((stars) => [stars, 0]));
  if (chapter > 1 || stage > 1) player.login.stprofiledb!.stpveidledb = camp(chapter, player.now);
}

/** The camp that brings income while the player is away, pitched in the furthest chapter. */
const camp = (icuridlemap: number, now: number) => create(TPveIdleDbSchema, { icuridlemap, ilastawardtime: now, iidletime: now });

/** A general as a player of that level has trained him. */
function train(player: Player, general: TGeneralDb, level: number): void {
  // Beyond the last class only a higher quality leads on.
  const classes = rowsWith('t_general_class', 'general_id', general.iid).filter((row) => num(row.max_lvl));
  const reached = classes.find((row) => num(row.max_lvl) >= level) ?? classes.at(-1)!;
  general.shclasslvl = num(reached.class_lvl);
  general.shlvl = Math.min(level, num(reached.max_lvl));
  general.stabilily = create(TAbilitySchema, aptitudesOf(general, 0.5));
  openSkills(general);
  strengthen(player, general);
}

/** The strongest stand on stage from the start. */
function lineUp(player: Player): void {
  const team = player.touch('mtypegeneralteam', LINEUP_GENERAL_TEAM_PVE);
  for (const [i, general] of bestOf(player).entries()) {
    team.mgeneralteam[i + 1] = { $typeName: 'Google.SORP.TTeamGeneralDb', iid: general.igeneralinsid };
  }
  team.iauraid = 0;
}
