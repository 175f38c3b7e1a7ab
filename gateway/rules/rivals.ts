/*
 * Keeps two lists for a player: rivals drawn by his own strength, and enemies who have beaten him.
 * Each morning gives back the fights and lets a few neighbours battle his guards, which fills the
 * second list; another player's victory over him does so, too. A fight is accepted only against
 * somebody on the list that its type names, so a listing has to draw the rivals first.
 */
import {
  COMMCONF_PVE_ROBOT_OPEN_MAP,
  create,
  HOT_DATA_ENEMY_TIME,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_FAIL,
  PVE_PK_PLAYER,
  PVE_PK_REVENGE,
  type PveRandDb,
  PveRandDbSchema,
  PveRandPlayerDbSchema,
  TPveRandEnemyExtDbSchema,
  TPveRandEnemyInfoSchema,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { everyMorning } from '../player/daily';
import { hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { hasPassed } from '../player/progress';
import { powerOf } from '../player/roster';
import { HOUR } from '../store/clock';
import { num, rowsWith } from '../store/tables';
import { duel, equalsOf, firstTeam, seedFor } from '../world/duels';
import { cardByKey, keyOf, neighboursEverywhere } from '../world/people';
import { drop } from './campaign';

/** Others on the campaign map, whom a player may challenge, and those who have beaten him. */

const FIGHTS = 5;
const STAY = 4 * HOUR;
/** What a victory brings: the list of drops that the map shows beforehand. */
const PRIZES = 3;
const ENEMIES = 20;
/** How strong they are who walk the map, and who try their luck against a player each day: as parts of his own strength. */
const RIVALS = [0.74, 0.82, 0.9, 0.95, 1];
const ATTACKERS = [0.9, 1];

/**
 * Made at first use. With the refresh time at 0 and no rivals in it, the first listing draws at
 * once.
 */
const rivalsOf = (player: Player): PveRandDb =>
  (player.profile.stpveranddb ??= create(PveRandDbSchema, { ipknums: FIGHTS, ilastrefreshtime: 0 }));
const enemiesOf = (player: Player) => player.record(TPveRandEnemyExtDbSchema);

const peersOf = (player: Player, wanted: readonly number[]) =>
  equalsOf(powerOf(player), neighboursEverywhere(player.gateway), wanted, player.random);

/**
 * Replaces all rivals and starts their stay anew. The prize is only for show, from the first row
 * of the drop list; a victory pays through drop. The key must keep the form that CMD_PVE_PK_PLAYER
 * builds from its request.
 */
function draw(player: Player): void {
  const rivals = rivalsOf(player);
  rivals.ilastrefreshtime = player.now;
  rivals.mpverandplayer = {};
  const [sure] = rowsWith('t_pve_drop', 'drop_id', PRIZES);
  const prize = { iawardid: num(sure?.award_id), iawardnums: num(sure?.award_num) };
  for (const { zone, uin } of peersOf(player, RIVALS)) {
    const key = `${zone}_${uin}`;
    const sthotdatainfo = cardByKey(player.gateway, key);
    rivals.mpverandplayer[key] = create(PveRandPlayerDbSchema, { sthotdatainfo, staward: prize });
  }
}

/** Who guards somebody's camp: the team for defence, or the one of the campaign. */
const GUARDS = [LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, LINEUP_GENERAL_TEAM_PVE];

/** Remembers who has beaten the player; the latest comes first. */
function remember(player: Player, izoneid: number, suin: string): void {
  const enemies = enemiesOf(player);
  // Somebody listed already is taken out first, so he moves to the front with a new time and isn't
  // there twice. With 20 others a newcomer makes 21, and the oldest falls off.
  const others = enemies.venemyinfo.filter((enemy) => enemy.izoneid !== izoneid || enemy.suin !== suin);
  const enemy = create(TPveRandEnemyInfoSchema, { izoneid, suin, ifailtime: player.now });
  enemies.venemyinfo = [enemy, ...others].slice(0, ENEMIES);
}

/** Neighbours challenge players, too. */
everyMorning((player) => {
  // Set, not added: unused fights don't pile up. It stands before the returns, so that players
  // without an open map or a team get theirs, too.
  rivalsOf(player).ipknums = FIGHTS;
  if (!hasPassed(player, COMMCONF_PVE_ROBOT_OPEN_MAP)) return;
  const ours = firstTeam(player, GUARDS);
  if (!ours) return;
  for (const person of peersOf(player, ATTACKERS)) {
    const { shpkret } = battle(ours, teamOfNeighbour(person), seedFor(player));
    // The player's team is the first side of the battle, so a failure here is his own defeat.
    if (shpkret === PK_RET_FAIL) remember(player, person.zone, person.uin);
  }
});

commands({
  CMD_PVE_RAND_PLAYER(player) {
    if (!hasPassed(player, COMMCONF_PVE_ROBOT_OPEN_MAP)) return { stpveranddb: rivalsOf(player) };
    const { ilastrefreshtime, mpverandplayer } = rivalsOf(player);
    // After exactly four hours they are still there; once all are beaten, new ones come without
    // waiting.
    if (player.now - ilastrefreshtime > STAY || !Object.keys(mpverandplayer).length) draw(player);
    return { stpveranddb: rivalsOf(player) };
  },

  CMD_PVE_PK_PLAYER(player, { ipktype, ipkzoneid, spkuin }) {
    const key = `${ipkzoneid}_${spkuin}`;
    const rivals = rivalsOf(player);
    const enemies = enemiesOf(player);
    const isRival = ipktype === PVE_PK_PLAYER && rivals.mpverandplayer[key] !== undefined;
    const isEnemy = ipktype === PVE_PK_REVENGE && enemies.venemyinfo.some((who) => keyOf(who) === key);
    if (!isRival && !isEnemy) fail('RET_INVALIDPARAM');
    // Spent before the duel, so a lost one counts as well: at 1 the fight goes ahead and leaves 0,
    // at 0 it is refused. Revenge costs nothing.
    if (isRival && rivals.ipknums-- <= 0) fail('LIMIT_REACHED');
    const stpkreport = duel(player, [LINEUP_GENERAL_TEAM_PVE], { zone: ipkzoneid, uin: spkuin, lineUps: GUARDS });
    if (hasWon(player, stpkreport)) {
      drop(player, 't_pve_drop', PRIZES);
      delete rivals.mpverandplayer[key];
      // Whichever type the fight had, the beaten one leaves both lists.
      enemies.venemyinfo = enemies.venemyinfo.filter((who) => keyOf(who) !== key);
      const other = player.gateway.player(ipkzoneid, spkuin);
      if (other) remember(other, player.zone, player.uin);
    }
    return { stpveranddb: rivals, stpkreport };
  },

  CMD_PVE_GET_REVENGE_LIST: (player) => ({
    venemydata: enemiesOf(player).venemyinfo.flatMap(({ izoneid, suin, ifailtime, staward }) => {
      const sthotdata = cardByKey(player.gateway, `${izoneid}_${suin}`);
      // Who has no card is left out of the reply but stays in the record.
      if (!sthotdata) return [];
      sthotdata.mhotdata[HOT_DATA_ENEMY_TIME] = String(ifailtime);
      return [{ sthotdata, staward }];
    }),
  }),
});
