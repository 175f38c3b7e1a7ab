/*
 * Runs the campaign's commands: saving line-ups, fighting a level, opening star chests and paying
 * for answers in stories. A level is found by its chapter and number and compared with the
 * player's next stage, and is then settled by a contest of beauties or by a battle with the
 * campaign team. Both ways end in the same kind of report, so a single path afterwards decides on
 * progress and rewards. Only a first win moves the player on and pays, and that is judged from the
 * stars stored before the fight.
 */
import {
  BEAUTY_NATURE_WITTY,
  COMMCONF_BEAUTY_PVE_COEFFICIENT,
  COMMCONF_MAP_LV_AWARD,
  create,
  ITEMID_USER_EXP,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  LINEUP_GENERAL_TEAM_BOSS_INTRUSION,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  LINEUP_GENERAL_TEAM_FRIEND_PK,
  LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
  LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK,
  LINEUP_GENERAL_TEAM_PVE,
  LINEUP_GENERAL_TEAM_SECT,
  LINEUP_GENERAL_TEAM_TEMPLE,
  NotifySubType_Pve_Box,
  NotifyType_Pve,
  PK_RET_FAIL,
  PK_RET_WIN,
  PVE_NORMAL,
  type TPKReport,
  TPKReportSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { monsters, teamOf } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonFields, commonNumber } from '../conf/common';
import { firstFight } from '../conf/firstfight';
import { spend } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { chapterOf, isBeyond, nextStage, openPlaces, pass, type Stage } from '../player/progress';
import { byKey, list, num, pairs, type Row, rowsWith } from '../store/tables';
import { hearOf } from '../world/schools';
import { goOn } from '../world/travel';

/**
 * The lvl_type that turns a level into a contest of beauties; with any other value it is fought by
 * generals.
 */
const BEAUTY_LEVEL = 3;
/**
 * Every first win brings this same number, however the fight went.
 */
const STARS = 3;
/** How often a won fight brings news of the schools. */
const NEWS = 0.04;

/** Battles that begin with the team of the campaign, until the player chooses another one for them. */
const FOLLOWING = [
  LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  LINEUP_GENERAL_CROSS_LADDER_ATTACK,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  LINEUP_GENERAL_TEAM_FRIEND_PK,
  LINEUP_GENERAL_TEAM_SECT,
  LINEUP_GENERAL_TEAM_LEAGUE_BATTLE,
  LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
  LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  LINEUP_GENERAL_TEAM_TEMPLE,
  LINEUP_GENERAL_TEAM_BOSS_INTRUSION,
];
/**
 * Writes a team as text such as "1:205,2:310", so that two teams can be compared with ===.
 * Whole-number keys are listed in ascending order, so it doesn't matter in which order the places
 * were filled. The aura is left out, and a line-up without members gives an empty text.
 */
const membersOf = ({ login }: Player, type: number): string =>
  Object.entries(login.mtypegeneralteam[type]?.mgeneralteam ?? {})
    .map(([place, { iid }]) => `${place}:${iid}`)
    .join();

/**
 * Chapter and level share one number: chapter 12, level 5 is 12005.
 */
const levelRow = ({ chapter, level }: Stage): Row | undefined =>
  byKey('t_pve_lvl', 'map_id', 'lvl_id').get(1000 * chapter + level);

/** Gives what a list of drops holds, each thing as likely as it says. */
export function drop(player: Player, table: string, id: number): void {
  const { random } = player;
  for (const row of rowsWith(table, 'drop_id', id)) {
    // Rates count in ten-thousandths, so 2500 is a chance of one in four. Each row rolls for
    // itself: one call may give several things or none.
    if (random() * 10_000 < num(row.rate)) player.award(num(row.award_id), num(row.award_num));
  }
}

/** A contest of charms in place of a fight: the chosen beauties against what the level demands. */
function charm(player: Player, { chapter, level }: Stage, beauties: readonly number[]): TPKReport {
  // Without the check for duplicates, one strong beauty could be counted up to three times.
  if (beauties.length > 3 || new Set(beauties).size < beauties.length) fail('RET_INVALIDPARAM');
  if (!beauties.length) fail('NOBODY_CHOSEN');
  // This table packs its key with 100, not with 1000 as levelRow does: chapter 3, level 7 is 307
  // here.
  const row = byKey('t_pve_beauty_lvl').get(100 * chapter + level) ?? fail('RET_INVALIDPARAM');
  const favoured = list(row.beauty);
  const points = beauties.map((id) => {
    const charms = player.beauty(id).vglamourdb;
    // The row names two natures, and the distance from the first nature is the index of the charm.
    // A charm she doesn't have counts as 0.
    const counted = [row.glamour1, row.glamour2].map((nature) => charms[num(nature) - BEAUTY_NATURE_WITTY]?.iglamour ?? 0);
    // The coefficient is in ten-thousandths. With 15000, a favoured beauty whose two charms are
    // 300 and 200 brings 750 points instead of 500.
    const factor = favoured.includes(id) ? commonNumber(COMMCONF_BEAUTY_PVE_COEFFICIENT) / 10_000 : 1;
    return (counted[0] + counted[1]) * factor;
  });
  // Reaching the score exactly is a win.
  const enough = points.reduce((sum, charmed) => sum + charmed, 0) >= num(row.score);
  return create(TPKReportSchema, { shpkret: enough ? PK_RET_WIN : PK_RET_FAIL });
}

function fight(player: Player, row: Row, { chapter, level }: Stage): TPKReport {
  const foes = monsters(row.monster);
  // A level without monsters is won at once, even by a player who has set no team, so this has to
  // come before the check of the team.
  if (!foes.fighters.length) return create(TPKReportSchema, { shpkret: PK_RET_WIN });
  const team = teamOf(player, LINEUP_GENERAL_TEAM_PVE);
  if (!team.fighters.length) fail('RET_INIPKTEAMEMPTY');
  return battle(team, foes, Math.floor(player.random() * 2 ** 31) + chapter * 100 + level);
}

/** What the campaign gives for passing a level for the first time. */
function reward(player: Player, row: Row, { chapter, level }: Stage): void {
  player.award(ITEMID_USER_EXP, num(row.user_exp));
  drop(player, 't_pve_first_drop', num(row.res_id));
  for (const beauty of list(row.beauty)) if (beauty) player.award(beauty);
  // Only even levels move the journey on.
  if (level % 2 === 0) goOn(player);
  for (const [step, award, count] of commonFields(COMMCONF_MAP_LV_AWARD)) {
    const isBeauty = byKey('t_beauty_base').has(num(award));
    // Beauties listed in this table are passed over; those a level gives come from its own row,
    // above.
    if (num(step) === 1000 * chapter + level && !isBeauty) player.award(num(award), num(count));
  }
  for (const [step, letter] of commonFields('map_lv_letter')) if (num(step) === 1000 * chapter + level) send(player, num(letter));
}

/** The stories around a fight: the type of the plot stands before the one that is told first. */
const storiesOf = (row: Row): number[] => [num(row.plot), ...list(row.plot_type).slice(1), ...list(row.plot_end)];

commands({
  CMD_LINEUP_GENERAL_TEAM(player, { itype, mindexidlist, iauraid }) {
    // A place sent with 0 is an empty one and is dropped before the checks.
    const chosen = Object.entries(mindexidlist).filter(([, number]) => number > 0);
    const numbers = chosen.map(([, number]) => player.general(number));
    const places = chosen.every(([place]) => Number(place) >= 1 && Number(place) <= openPlaces(player));
    const once = new Set(numbers).size === numbers.length;
    // An aura of 0 means none; any other must be one that the player holds.
    if (itype < 1 || !places || !once || (iauraid && !player.login.mauradb[iauraid])) fail('RET_INVALIDPARAM');
    if (!chosen.length) fail('RET_INIPKTEAMEMPTY');
    // Has to be read before the loop below overwrites the team, since followers are recognised by
    // still matching the old one.
    const before = membersOf(player, itype);
    // Line-ups that were never set follow this one, but for the battlefield's guards: those the player chooses himself.
    const follow = (type: number) => {
      const members = membersOf(player, type);
      return members ? members === before : type !== LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND;
    };
    // The whole list is worked out before the first team is written. If the campaign team was
    // "1:205", a line-up that also reads "1:205" changes with it, while one that reads "1:310"
    // stays as it is.
    for (const type of [itype, ...(itype === LINEUP_GENERAL_TEAM_PVE ? FOLLOWING.filter(follow) : [])]) {
      const team = player.touch('mtypegeneralteam', type);
      team.mgeneralteam = Object.fromEntries(
        chosen.map(([place, iid]) => [place, { $typeName: 'Google.SORP.TTeamGeneralDb' as const, iid }]),
      );
      team.iauraid = iauraid;
    }
    return { itype, stlineupteamgeneraldb: player.login.mtypegeneralteam[itype] };
  },

  CMD_PK_PVE_LVL(player, { imaptype, imapid, ilvl, vbeauty }) {
    const stage = { chapter: imapid, level: ilvl };
    const next = nextStage(player);
    // The prologue breaks into the second level before the first is won; nothing is gained there yet.
    if (imapid === 1 && ilvl === 2 && next.chapter === 1 && next.level === 1) {
      return { stpkreport: firstFight(), stpvelvlout: { imapid, ilvl, imaxlvl: 1, stpvelvldb: undefined } };
    }
    const row = imaptype === PVE_NORMAL ? levelRow(stage) : undefined;
    if (!row || isBeyond(stage, next)) fail('RET_INVALIDPARAM', { stpvelvlout: { imapid: next.chapter, imaxlvl: next.level } });
    // Levels count from 1, the stored list from 0. No entry, or one with no stars, means not won
    // yet.
    const first = !chapterOf(player, imapid)?.vpvelvldb[ilvl - 1]?.istarlvl;
    if (first && player.level < num(row.open_lv)) fail('LEVEL_TOO_LOW');
    const contest = num(row.lvl_type) === BEAUTY_LEVEL;
    // Paid before the outcome is known, so a lost contest costs as much as a won one.
    if (contest) spend(player, 'ivit', num(byKey('t_pve_map').get(imapid)?.cost_vit));
    const report = contest ? charm(player, stage, vbeauty) : fight(player, row, stage);
    const won = report.shpkret === PK_RET_WIN;
    // Counted before pass can add a chapter. With 3 before and 4 after, iopenmapid is 4; without a
    // new chapter it is 0.
    const chapters = Object.keys(player.profile.mstpvestatdb[PVE_NORMAL].mpvemapdb).length;
    // A level that has been won before may be fought again, for nothing.
    if (won && first) {
      pass(player, stage, STARS);
      reward(player, row, stage);
      did(player, Deed.win);
      did(player, Deed.stage);
    }
    const map = chapterOf(player, imapid)!;
    const opened = Object.keys(player.profile.mstpvestatdb[PVE_NORMAL].mpvemapdb).length;
    return {
      stpkreport: report,
      stpvelvlout: {
        imapid,
        ilvl,
        imaxlvl: map.imaxlvl,
        ilastpvedate: player.now,
        vawardlist: player.awards,
        stpvelvldb: won ? map.vpvelvldb[ilvl - 1] : undefined,
        iopenmapid: opened > chapters ? opened : 0,
        bfwin: won && first,
        istar: map.istar,
        vtriggersectevent: won ? hearOf(player, NEWS) : [],
      },
    };
  },

  /** The chests of a land, each once; what the land's stars have opened is kept until somebody looks. */
  CMD_GET_PVE_MAP_AWARD(player, { imaptype, imapid, istarawardidx }) {
    const map = chapterOf(player, imapid, imaptype);
    // A chest is found by the number of stars it asks for, not by its position in the table.
    const [, item, count] =
      commonFields('pve_star_boxes').find(([stars]) => num(stars) === istarawardidx) ?? fail('RET_INVALIDPARAM');
    if (!map || map.istar < istarawardidx) fail('TERMS_UNMET');
    if (istarawardidx in map.mstarboxflag) fail('ALREADY_TAKEN');
    // The presence of the key marks the chest as taken, not its value, which is why 0 is enough.
    map.mstarboxflag[istarawardidx] = 0;
    player.changes.note(NotifyType_Pve, NotifySubType_Pve_Box, `${imaptype}|${imapid}|${istarawardidx}`);
    player.award(num(item), num(count));
    return {};
  },

  /** An answer in a story pays once, however often the story is told. */
  CMD_GET_PVE_PLOT_AWARD(player, { imapid, ilvl, istepid }) {
    const stage = { chapter: imapid, level: ilvl };
    const row = levelRow(stage);
    if (!row || isBeyond(stage, nextStage(player))) fail('RET_INVALIDPARAM');
    const lines = byKey('t_plot', 'plot_id', 'step');
    const line = storiesOf(row)
      .map((story) => 1000 * story + istepid)
      .find((key) => pairs(lines.get(key)?.award).length > 0);
    if (!line) fail('RET_INVALIDPARAM');
    const { paid } = player.notes('stories', { paid: [] as number[] });
    // A repeated answer succeeds with nothing instead of failing, so a story can be replayed to
    // its end. Lines are remembered, not levels, so a story shared by two levels pays once for
    // each line.
    if (paid.includes(line)) return {};
    paid.push(line);
    for (const [id, count] of pairs(lines.get(line)?.award)) player.award(id, count);
    return {};
  },
});
