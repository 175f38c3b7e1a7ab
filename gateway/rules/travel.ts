import {
  COMMCONF_TRAVEL_BOSS_ASSIST_NUMS,
  COMMCONF_TRAVEL_BOSS_PK_NUMS,
  COMMCONF_TRAVEL_GRID_OPEN_MAP,
  create,
  LINEUP_GENERAL_TEAM_PVE,
  TRAVEL_GRID_BOSS,
  TRAVEL_GRID_ONE,
  TRAVEL_GRID_ONE_KEY,
  type TravelBossDb,
  TravelBossDbSchema,
  type TravelGridDb,
} from '../../src/proto';
import type { Team } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { isFriend } from '../player/friends';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { hasPassed, nextStage } from '../player/progress';
import { HOUR } from '../store/clock';
import { rows } from '../store/tables';
import { giant, strike } from '../world/bosses';
import { firstTeam, teamOfAnybody } from '../world/duels';
import { bossOf, isLate, MOST_WAITING, meet } from '../world/travel';

/** Steps that a new day brings; each second level that is won for the first time brings one more. */
const STEPS = 6;
/** Grids of the track, which goes round. */
const TRACK = 40;

/** Bosses by their first monster; each has one for every chapter after it. */
const BOSSES = [920_000, 920_100, 920_200, 920_300, 920_400];
const BOSS_STAYS = 4 * HOUR;
/** What a boss guards: silver in the first lands, gold from this chapter on. */
const CHESTS = { silver: 1005, gold: 1006, from: 7 };

/** By how much the boss's life is multiplied, so that it takes more than one fight. */
const GIANT = 5;

everyMorning((player) => {
  const travel = player.touch('sttravelgriddb');
  travel.istilltravelnums = Math.max(travel.istilltravelnums, STEPS);
  travel.ilastrefreshtime = player.now;
});

/** Somebody new blocks the way. */
function summon(player: Player): TravelBossDb {
  const { chapter } = nextStage(player);
  const id = BOSSES[Math.floor(player.random() * BOSSES.length)] + Math.min(chapter, rows('t_pve_map').length);
  const { level, attributes } = giant(id, GIANT);
  return (player.profile.sttravelbossdb = create(TravelBossDbSchema, {
    imapid: chapter,
    ipknums: commonNumber(COMMCONF_TRAVEL_BOSS_PK_NUMS),
    iassistnums: commonNumber(COMMCONF_TRAVEL_BOSS_ASSIST_NUMS),
    stbossinfo: {
      ibossid: id,
      ibosslv: level,
      ibosslifetime: player.now + BOSS_STAYS,
      ifullhp: attributes.ihp,
      icurhp: attributes.ihp,
    },
    staward: { iawardid: chapter < CHESTS.from ? CHESTS.silver : CHESTS.gold, iawardnums: 1 },
  }));
}

/** One step on; whoever stands in the way announces himself only to those who walk step by step. */
function walk(player: Player, travel: TravelGridDb, alone: boolean): void {
  travel.istilltravelnums--;
  travel.ilifetimes++;
  travel.icurgrid = (travel.icurgrid % TRACK) + 1;
  const event = meet(player, travel.isendnums++);
  if (!event) return;
  const isBoss = event.iactualtype === TRAVEL_GRID_BOSS;
  if (isBoss) summon(player);
  if (isBoss && !alone) return;
  travel.vevent.push(event);
  // Whoever wants no answer counts as soon as he is met.
  if (isBoss) did(player, Deed.travelEvent);
}

/** Who fights the boss: the player, or a friend in his place. */
function fighters(player: Player, zone: number, uin: string): Team | undefined {
  if (`${zone}_${uin}` === player.key) return firstTeam(player, [LINEUP_GENERAL_TEAM_PVE]);
  if (!isFriend(player, `${zone}_${uin}`)) fail('RET_INVALIDPARAM');
  return teamOfAnybody(player.gateway, zone, uin, [LINEUP_GENERAL_TEAM_PVE]);
}

commands({
  CMD_TRAVEL_GRID(player, { ionekey }) {
    if (ionekey !== TRAVEL_GRID_ONE && ionekey !== TRAVEL_GRID_ONE_KEY) fail('RET_INVALIDPARAM');
    const travel = player.touch('sttravelgriddb');
    travel.vevent = travel.vevent.filter((event) => event.iactualtype !== TRAVEL_GRID_BOSS && !isLate(event, player.now));
    const room = MOST_WAITING - travel.vevent.length;
    const steps = Math.min(travel.istilltravelnums, room, ionekey === TRAVEL_GRID_ONE ? 1 : TRACK);
    if (steps <= 0 || !hasPassed(player, COMMCONF_TRAVEL_GRID_OPEN_MAP)) fail('RET_TRAVEL_GRID_NO_MOVE_TIMES');
    const istargrid = travel.icurgrid;
    for (let step = 0; step < steps; step++) walk(player, travel, ionekey === TRAVEL_GRID_ONE);
    const { irandtype, irandidx } = travel.vevent.at(-1) ?? {};
    return {
      sttreasuremove: { istargrid, iendgrid: travel.icurgrid, irandtype, irandidx },
      stgentypedb: player.profile.stgentypedb,
      sttravelbossdb: player.profile.sttravelbossdb,
    };
  },

  /** The boss keeps the wounds of each fight. */
  CMD_PK_TRAVEL_BOSS(player, { ipkzoneid, spkuin, ipknums }) {
    const state = player.profile.sttravelbossdb;
    const boss = bossOf(player);
    if (!state || !boss) fail('RET_TRAVEL_GRID_NO_EVENT');
    if (ipknums !== 1) fail('RET_INVALIDPARAM');
    const isOwn = `${ipkzoneid}_${spkuin}` === player.key;
    if (isOwn && state.ipknums-- <= 0) fail('RET_PVE_TRAVEL_BOSS_NO_PK_NUMS');
    if (!isOwn && state.iassistnums-- <= 0) fail('RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS');
    const team = fighters(player, ipkzoneid, spkuin) ?? fail('RET_INIPKTEAMEMPTY');
    const { report: stpkreport } = strike(player, team, [boss], () => giant(boss.ibossid, GIANT));
    if (!boss.icurhp) {
      unpack(player, state.staward!.iawardid, state.staward!.iawardnums);
      did(player, Deed.travelEvent);
    }
    return { sttravelbossdb: state, stpkreport };
  },
});
