/*
 * Settles fights with the guests lying off a player's isles, and opens the chests among them. One
 * command chooses the way by ipkoptype: by hand, with a friend's team, sweeping one guest, or
 * sweeping all mini bosses. All of these end in fight, which strikes, gives a plank if one came
 * loose and pays the reward for a kill. Wounds stay in the guest's icurhp, and one at 0 can't be
 * fought again.
 */
import {
  COMMCONF_FAIRYLAND_ONE_KEY_MOP_UP_OPEN_LVL,
  FAIRYLAND_MONSTER_PK_TYPE_GET_BOX,
  FAIRYLAND_MONSTER_PK_TYPE_HELP,
  FAIRYLAND_MONSTER_PK_TYPE_MOP_UP,
  FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP,
  FAIRYLAND_MONSTER_PK_TYPE_PK,
  FAIRYLAND_MONSTER_TYPE_BOSS,
  FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
  FAIRYLAND_MONSTER_TYPE_TREASURE_BOX,
  ITEMID_FAIRYLAND_BUILDING_UP,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  LINEUP_GENERAL_TEAM_PVE,
  type TFairyLandBossInfo,
  type TPKReport,
} from '../../src/proto';
import type { Team } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { isFriend } from '../player/friends';
import { islesOf, pickHerbs } from '../player/isles';
import type { Player } from '../player/player';
import { strike } from '../world/bosses';
import { teamOfAnybody } from '../world/duels';
import { intruderOf, intrudersOf, leave } from '../world/intruders';

/** Whoever lies off the isles is fought by hand or by a friend for nothing, or swept for herbs, one for each fight. */

/** Loose planks of every ship. A fight, however it ends, brings one home if it has shaken any off. */
const PLANKS = 40;
/**
 * Health left in fortieths, rounded up, so that a guest keeps his last plank until he falls. Of
 * 1000 health, 976 still makes 40 planks, 975 makes 39, and 0 makes none.
 */
const planksOf = ({ icurhp, ifullhp }: TFairyLandBossInfo): number => Math.ceil((PLANKS * icurhp) / ifullhp);

const isMini = ({ ibosstype }: TFairyLandBossInfo): boolean => ibosstype === FAIRYLAND_MONSTER_TYPE_MINI_BOSS;

/** One fight; wounds stay, and whoever falls leaves what he had. */
function fight(player: Player, guest: TFairyLandBossInfo, team: number | Team): TPKReport {
  // Taken before the strike, to be compared with what is left after it.
  const planks = planksOf(guest);
  const { report } = strike(player, team, [guest], () => intruderOf(guest));
  // One plank at most, however many came off: falling from 40 to 12 gives 1, while a scratch that
  // stays within the same fortieth gives none.
  if (planksOf(guest) < planks) player.award(ITEMID_FAIRYLAND_BUILDING_UP, 1);
  // Callers let in only guests with health left, so a kill is paid once.
  if (!guest.icurhp) player.awardAll(guest.vkillbossaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]));
  return report;
}

/** One fight after the other, until he falls or the herbs are gone. */
function sweep(player: Player, guest: TFairyLandBossInfo, most: number): TPKReport | undefined {
  let report: TPKReport | undefined;
  // Health and herbs are read anew each round, since both shrink with the fights.
  for (let fought = 0; fought < most && guest.icurhp > 0 && islesOf(player).iimagicherb > 0; fought++) {
    // The herb is spent before the fight and is gone whatever the outcome.
    pickHerbs(player, 1);
    report = fight(player, guest, LINEUP_GENERAL_TEAM_FAIRYLAND);
  }
  // Only the last fight is reported, and nothing if none took place.
  return report;
}

/**
 * Takes the mini bosses one by one until the herbs run out, and reports the last fight that
 * happened.
 */
function sweepAll(player: Player): TPKReport | undefined {
  if (player.level < commonNumber(COMMCONF_FAIRYLAND_ONE_KEY_MOP_UP_OPEN_LVL)) fail('LEVEL_TOO_LOW');
  const boats = Object.values(intrudersOf(player).mbossinfo).filter((guest) => isMini(guest) && guest.icurhp > 0);
  if (!boats.length) fail('RET_FAIRYLAND_NO_MIN_BOSS');
  if (!islesOf(player).iimagicherb) fail('NO_HERBS');
  let last: TPKReport | undefined;
  // Without a limit on fights, only health and herbs end each sweep. Once the herbs are gone, the
  // remaining boats give no report, and the earlier one is kept.
  for (const boat of boats) last = sweep(player, boat, Number.POSITIVE_INFINITY) ?? last;
  return last;
}

/**
 * Only a full boss can be met with a friend's team. It costs one assist and no herb, and the
 * rewards go to the player who called.
 */
function callFriend(player: Player, guest: TFairyLandBossInfo, zone: number, uin: string): TPKReport {
  const guests = intrudersOf(player);
  if (guest.ibosstype !== FAIRYLAND_MONSTER_TYPE_BOSS || !isFriend(player, `${zone}_${uin}`)) fail('RET_INVALIDPARAM');
  if (guests.iassistnums <= 0) fail('RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS');
  const lineUps = [LINEUP_GENERAL_TEAM_FAIRYLAND, LINEUP_GENERAL_TEAM_PVE];
  const team = teamOfAnybody(player.gateway, zone, uin, lineUps) ?? fail('RET_INIPKTEAMEMPTY');
  // Taken only once a team has been found, so a friend without one costs no assist.
  guests.iassistnums--;
  guests.ilastwriteassisttime = player.now;
  return fight(player, guest, team);
}

commands({
  CMD_GET_BOSS_FAIRYLAND(player) {
    islesOf(player);
    return { stfairylandbossdb: intrudersOf(player) };
  },

  CMD_PK_BOSS_FAIRYLAND(player, { iidx, ipkoptype, ipknums, ifrienderzoneid, sfrienderuin, ipktype }) {
    islesOf(player);
    const stfairylandbossdb = intrudersOf(player);
    const answer = (stpkreport?: TPKReport) => ({ stfairylandbossdb, iidx, ipkoptype, ipktype, stpkreport });
    // Comes before the search for a guest, because it concerns no single one.
    if (ipkoptype === FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP) return answer(sweepAll(player));
    const guest = stfairylandbossdb.mbossinfo[iidx];
    if (!guest?.icurhp) fail('RET_FAIRYLAND_NO_MIN_BOSS');
    const isChest = guest.ibosstype === FAIRYLAND_MONSTER_TYPE_TREASURE_BOX;
    // Chests and the opening of chests belong together: a chest can't be fought, nor a boss
    // opened.
    if (isChest !== (ipkoptype === FAIRYLAND_MONSTER_PK_TYPE_GET_BOX)) fail('RET_INVALIDPARAM');
    if (isChest) {
      player.awardAll(guest.vkillbossaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]));
      leave(stfairylandbossdb, iidx);
      // A chest is opened without a fight, so there is no report.
      return answer();
    }
    if (ipkoptype === FAIRYLAND_MONSTER_PK_TYPE_HELP) return answer(callFriend(player, guest, ifrienderzoneid, sfrienderuin));
    if (ipkoptype === FAIRYLAND_MONSTER_PK_TYPE_PK) return answer(fight(player, guest, LINEUP_GENERAL_TEAM_FAIRYLAND));
    if (ipkoptype !== FAIRYLAND_MONSTER_PK_TYPE_MOP_UP || ipknums < 1) fail('RET_INVALIDPARAM');
    // Herbs for all the fights asked for must be there, though fewer may be spent: if he falls in
    // the third of 5, two stay.
    if (islesOf(player).iimagicherb < ipknums) fail('NO_HERBS');
    return answer(sweep(player, guest, ipknums));
  },
});
