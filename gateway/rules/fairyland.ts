/*
 * Keeps a player's isles: ground opens, houses are built, raised, hurried and pulled down, and
 * their stores are emptied. The asTimePasses hook settles the isles once the player's level allows
 * it, finishes the houses whose time has come and then lets herbs grow. The commands work on the
 * same stored record: they check, charge, and leave a house under way with its end time, which the
 * hook or a paid speed-up later turns into a level. Level changes and removals happen inside a
 * callback given to rebuild.
 */
import {
  COMMCONF_FAIRYLAND_BUILD_ACCERLATE_COST,
  COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS,
  COMMCONF_FAIRYLAND_MAGIC_HERB_RESUME_INTERVAL,
  COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL,
  COMMCONF_FAIRYLAND_OPEN_LVL,
  COMMCONF_FAIRYLAND_TYPE_BUILDING_MAX,
  create,
  FAIRYLAND_BUILDING_LVL_UPPER_LIMIT,
  FAIRYLAND_BUILDING_MAKE,
  FAIRYLAND_BUILDING_NEED_OTHER_ALL_LVL_LIMIT,
  FAIRYLAND_BUILDING_POS_0,
  FAIRYLAND_BUILDING_POS_9999,
  FAIRYLAND_BUILDING_REMOVE,
  FAIRYLAND_BUILDING_SPEED_UPGRADE,
  FAIRYLAND_BUILDING_STATUS_ALREADY,
  FAIRYLAND_BUILDING_STATUS_CAN,
  FAIRYLAND_BUILDING_STATUS_IN_CD_TIME,
  FAIRYLAND_BUILDING_STATUS_INIT,
  FAIRYLAND_BUILDING_UPGRADE,
  FAIRYLAND_HP_BUILDING,
  FAIRYLAND_JADE_BUILDING,
  FAIRYLAND_MAINCITY_BUILDING,
  FAIRYLAND_MONEY_BUILDING,
  FAIRYLAND_PRODUCE_BUILDING,
  ITEMID_FAIRYLAND_BUILDING_UP,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  NotifySubType_iMagicHerb,
  NotifySubType_LastWriteMagicHerbTime,
  NotifyType_Profile,
  type TFairyLandBuildingDb,
  TFairyLandBuildingDbSchema,
  type TFairyLandDataDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonFields, commonNumber } from '../conf/common';
import { asTimePasses, everyMorning } from '../player/daily';
import { Deed, did } from '../player/deeds';
import { buildingRow, effectAt, empty, hasStore, islesOf, isSchooling, mostHerbs, rebuild, rest } from '../player/isles';
import type { Player } from '../player/player';
import { strengthenAll } from '../player/roster';
import { MINUTE } from '../store/clock';
import { num } from '../store/tables';
import { intrudersOf } from '../world/intruders';

/** The floating isles: houses that grow, and what they bring. */

/** In which order ground opens: some of it at first, and another piece with each level of the main house. */
const GROUND = [10, 11, 13, 1, 2, 3, 12, 4, 5, 14, 6, 8, 15, 7, 9];
const AT_FIRST = 6;
/** From here on stand the houses of the floating isle, before it those of the sanctum. */
const FLOATING = 10;

const isUnderWay = ({ istatus }: TFairyLandBuildingDb): boolean => istatus === FAIRYLAND_BUILDING_STATUS_IN_CD_TIME;

function openGround(isles: TFairyLandDataDb): void {
  // At level 1 of the main house 6 - 1 + 1 = 6 places open, namely 10, 11, 13, 1, 2 and 3; level 2
  // adds 12. Level 10 reaches the end of the list, past which slice yields nothing more.
  for (const place of GROUND.slice(0, AT_FIRST - 1 + isles.imainlv)) {
    const ground = isles.mbuildings[place];
    // A place opened earlier may carry a house by now, so its status must not be touched. This
    // also makes it harmless to call the function again at the same level.
    if (ground.istatus === FAIRYLAND_BUILDING_STATUS_INIT) ground.istatus = FAIRYLAND_BUILDING_STATUS_CAN;
  }
}

function settle(player: Player): TFairyLandDataDb {
  const isles = player.touch('stfairylanddb');
  const place = (ibuildingpos: number) =>
    create(TFairyLandBuildingDbSchema, { ibuildingpos, istatus: FAIRYLAND_BUILDING_STATUS_INIT });
  // Position 0 is not part of GROUND and is added by hand. openGround reads the entries without
  // checking, so they must exist before it runs.
  for (const pos of [FAIRYLAND_BUILDING_POS_0, ...GROUND]) isles.mbuildings[pos] = place(pos);
  Object.assign(isles.mbuildings[FAIRYLAND_BUILDING_POS_0], {
    ibuildingtype: FAIRYLAND_MAINCITY_BUILDING,
    icurrlevel: 1,
    istatus: FAIRYLAND_BUILDING_STATUS_ALREADY,
  });
  // The level has to be set before openGround, which reads it. The herbs then start at their full
  // amount, with their clock at now.
  isles.imainlv = 1;
  openGround(isles);
  isles.iimagicherb = mostHerbs(isles);
  isles.ilastwritemagicherbtime = player.now;
  return isles;
}

/** The workmen leave, and the house is a level higher. */
function finish(player: Player, isles: TFairyLandDataDb, building: TFairyLandBuildingDb, moment: number): void {
  // The moment is when the work ended, which can lie well before now if the hook runs late.
  rebuild(isles, moment, () => building.icurrlevel++);
  building.istatus = FAIRYLAND_BUILDING_STATUS_ALREADY;
  building.ilastupgradetime = moment;
  if (building.ibuildingpos === FAIRYLAND_BUILDING_POS_0) {
    isles.imainlv = building.icurrlevel;
    openGround(isles);
  }
  if (isSchooling(building)) strengthenAll(player);
}

/** Herbs come back by themselves. */
function grow({ now, changes }: Player, isles: TFairyLandDataDb): void {
  const interval = commonNumber(COMMCONF_FAIRYLAND_MAGIC_HERB_RESUME_INTERVAL);
  // Whole intervals count, and the clock moves on by just those, so the remainder is kept. With an
  // interval of 300 and 750 gone by, 2 herbs grow, the clock advances by 600, and 150 stay for the
  // next time. A clock set back gives a negative count and changes nothing.
  const grown = Math.floor((now - isles.ilastwritemagicherbtime) / interval);
  if (grown < 1 || isles.iimagicherb >= mostHerbs(isles)) return;
  isles.iimagicherb = Math.min(mostHerbs(isles), isles.iimagicherb + grown);
  isles.ilastwritemagicherbtime += grown * interval;
  changes.note(NotifyType_Profile, NotifySubType_iMagicHerb, isles.iimagicherb);
  changes.note(NotifyType_Profile, NotifySubType_LastWriteMagicHerbTime, isles.ilastwritemagicherbtime);
}

asTimePasses((player) => {
  if (player.level < commonNumber(COMMCONF_FAIRYLAND_OPEN_LVL)) return;
  const isles = player.profile.stfairylanddb ?? settle(player);
  const due = Object.values(isles.mbuildings).filter((house) => isUnderWay(house) && house.ilastupgradetime <= player.now);
  if (due.length) player.touch('stfairylanddb');
  // Sorted by end time, so a main house that was done first has opened its ground before the next
  // house is handled.
  for (const house of due.sort((a, b) => a.ilastupgradetime - b.ilastupgradetime))
    finish(player, isles, house, house.ilastupgradetime);
  // Comes after the finished houses, so that mostHerbs is asked about the isles with their new
  // levels.
  grow(player, isles);
});

everyMorning((player) => {
  // Isles are not settled here; without a record there is nothing to reset.
  if (!player.profile.stfairylanddb) return;
  const isles = player.touch('stfairylanddb');
  isles.ibuymagicherbnums = 0;
  const intruders = intrudersOf(player);
  intruders.iassistnums = commonNumber(COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS);
  intruders.ilastwriteassisttime = player.now;
});

// ---- building

function checkGround({ mbuildings }: TFairyLandDataDb, { ibuildingpos, istatus }: TFairyLandBuildingDb, type: number): void {
  // Places from 10 up take the types from money to jade, lower ones those from produce to HP, both
  // ends included.
  const [first, last] =
    ibuildingpos >= FLOATING
      ? [FAIRYLAND_MONEY_BUILDING, FAIRYLAND_JADE_BUILDING]
      : [FAIRYLAND_PRODUCE_BUILDING, FAIRYLAND_HP_BUILDING];
  if (istatus !== FAIRYLAND_BUILDING_STATUS_CAN || type < first || type > last) fail('RET_INVALIDPARAM');
  // If the table names a type twice, its last entry decides. Houses still being built count as
  // standing, since their type is set when the work begins; the one now asked for has no type yet
  // and is not counted.
  const most = commonFields(COMMCONF_FAIRYLAND_TYPE_BUILDING_MAX).findLast(([kind]) => num(kind) === type)?.[1];
  const standing = Object.values(mbuildings).filter(({ ibuildingtype }) => ibuildingtype === type);
  if (standing.length >= num(most)) fail('ISLES_ENOUGH');
}

function checkHeight(isles: TFairyLandDataDb, { ibuildingpos, icurrlevel }: TFairyLandBuildingDb): void {
  const next = icurrlevel + 1;
  if (ibuildingpos !== FAIRYLAND_BUILDING_POS_0) {
    // If the main house's present level allows 5, a step from 4 to 5 passes and one from 5 to 6
    // fails.
    if (next > effectAt(FAIRYLAND_MAINCITY_BUILDING, isles.imainlv, FAIRYLAND_BUILDING_LVL_UPPER_LIMIT)) fail('ISLES_MAIN_LOW');
    return;
  }
  // The main house depends on the sum of the others. Levels 3 and 2 beside bare ground make 5, and
  // a house being raised still counts with its old level, as finish is what changes it.
  const others = Object.values(isles.mbuildings).filter((house) => house.ibuildingpos !== FAIRYLAND_BUILDING_POS_0);
  const sum = others.reduce((all, house) => all + house.icurrlevel, 0);
  if (sum < effectAt(FAIRYLAND_MAINCITY_BUILDING, next, FAIRYLAND_BUILDING_NEED_OTHER_ALL_LVL_LIMIT)) fail('ISLES_OTHERS_LOW');
}

/** Pays for the next level and lets the workmen in. */
function build(player: Player, isles: TFairyLandDataDb, building: TFairyLandBuildingDb, material: number): void {
  // A new house stands at level 0, so the row for level 1 is read. Where no row follows, the call
  // ends before anything is charged.
  const row = buildingRow(building.ibuildingtype, building.icurrlevel + 1) ?? fail('HIGHEST');
  checkHeight(isles, building);
  player.charge(ITEMID_MONEY, num(row.cost_money_nums));
  player.charge(material, num(row.cost_building_nums));
  const end = player.now + num(row.up_cd_time);
  rest(isles, building, player.now, end);
  building.istatus = FAIRYLAND_BUILDING_STATUS_IN_CD_TIME;
  // While work goes on, this field holds its end, which the hook compares with now; finish then
  // stores the moment of completion in it. The status tells which of the two it is.
  building.ilastupgradetime = end;
}

const TEN_THOUSANDTHS = 10_000;
function hurry(player: Player, isles: TFairyLandDataDb, building: TFairyLandBuildingDb): void {
  // A begun minute counts whole, so a minute and a half is paid as two. At a rate of 5000, three
  // minutes come to 1.5 and are cut to 1; one minute is cut to 0, and the minimum of 1 is charged.
  const minutes = Math.ceil((building.ilastupgradetime - player.now) / MINUTE);
  const price = Math.trunc((minutes * commonNumber(COMMCONF_FAIRYLAND_BUILD_ACCERLATE_COST)) / TEN_THOUSANDTHS);
  player.charge(ITEMID_SHELL_MONEY, Math.max(1, price));
  // build handed rest the planned end, but the work ends now, so the idle time is set before
  // finish calls rebuild.
  building.iidletime = player.now;
  finish(player, isles, building, player.now);
}

/** What lies in the store is saved. */
function pullDown(player: Player, isles: TFairyLandDataDb, building: TFairyLandBuildingDb): void {
  // One house under way anywhere blocks the removal. If it is at level 0 it is a new one,
  // otherwise it is being raised, and the error tells the two apart.
  const busy = Object.values(isles.mbuildings).find(isUnderWay);
  if (busy) fail(busy.icurrlevel ? 'RET_FAIRYLAND_UPGRADE_UP_BUILDING_LIMIT' : 'RET_FAIRYLAND_UPGRADE_BUILDING_LIMIT');
  if (hasStore(building)) harvest(player, isles, [building]);
  // Has to be asked before the reset, which leaves neither type nor level.
  const lent = isSchooling(building);
  rebuild(isles, player.now, () => {
    const { ibuildingpos } = building;
    const ground = create(TFairyLandBuildingDbSchema, { ibuildingpos, istatus: FAIRYLAND_BUILDING_STATUS_CAN });
    // The object itself stays, so the map and the command's reply both show bare ground.
    // Object.assign copies own properties and no inherited defaults, so the zeroes are spelled out
    // to overwrite the old values.
    Object.assign(building, ground, { ibuildingtype: 0, icurrlevel: 0, iidletime: 0, icurawardval: 0 });
  });
  if (lent) strengthenAll(player);
}

// ---- harvest

/** How many stores had something in them. */
function harvest(player: Player, isles: TFairyLandDataDb, houses: readonly TFairyLandBuildingDb[]): number {
  let [full, jade] = [0, 0];
  for (const house of houses) {
    // Three jade houses that give 0, 40 and 25 make two full stores and 65 jade. The deeds are
    // told once with these sums, not once per house.
    const gained = empty(player, isles, house);
    house.ilastawardtime = player.now;
    if (gained) full++;
    if (house.ibuildingtype === FAIRYLAND_JADE_BUILDING) jade += gained;
  }
  if (full) did(player, Deed.fairylandHarvest, full);
  if (jade) did(player, Deed.fairylandJade, jade);
  return full;
}

commands({
  CMD_GET_INFO_FAIRYLAND(player) {
    const stfairylanddb = islesOf(player);
    intrudersOf(player);
    return { stfairylanddb };
  },

  CMD_OP_FAIRYLAND(player, { ibuildingpos, ibuildingop, ibuildingtype }) {
    const isles = islesOf(player);
    const building = isles.mbuildings[ibuildingpos] ?? fail('RET_INVALIDPARAM');
    if (ibuildingop === FAIRYLAND_BUILDING_MAKE) {
      checkGround(isles, building, ibuildingtype);
      // build finds its row by the type of the house, so the type must be set first.
      building.ibuildingtype = ibuildingtype;
      build(player, isles, building, ITEMID_SHELL_MONEY);
    } else if (ibuildingop === FAIRYLAND_BUILDING_SPEED_UPGRADE) {
      // The workmen may have left while the player made up his mind.
      if (isUnderWay(building)) hurry(player, isles, building);
      else if (!building.icurrlevel) fail('RET_INVALIDPARAM');
    } else {
      // Raising and pulling down both need a finished house. The main house can be raised but not
      // removed, since its position 0 fails the test below.
      if (building.istatus !== FAIRYLAND_BUILDING_STATUS_ALREADY) fail('RET_INVALIDPARAM');
      if (ibuildingop === FAIRYLAND_BUILDING_UPGRADE) build(player, isles, building, ITEMID_FAIRYLAND_BUILDING_UP);
      else if (ibuildingop === FAIRYLAND_BUILDING_REMOVE && ibuildingpos) pullDown(player, isles, building);
      else fail('RET_INVALIDPARAM');
    }
    return { ibuildingop, stfairylandbuildingdb: building };
  },

  CMD_HARVEST_FAIRYLAND(player, { ibuildingpos }) {
    const isles = islesOf(player);
    const isAll = ibuildingpos === FAIRYLAND_BUILDING_POS_9999;
    if (isAll && player.level < commonNumber(COMMCONF_FAIRYLAND_ONE_KEY_HARVEST_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    const houses = isAll ? Object.values(isles.mbuildings) : [isles.mbuildings[ibuildingpos] ?? fail('RET_INVALIDPARAM')];
    // Houses without a store or with workmen in them are left out, so asking for one of them by
    // position ends in the same error as an empty store.
    if (
      !harvest(
        player,
        isles,
        houses.filter((house) => hasStore(house) && !isUnderWay(house)),
      )
    )
      fail('ISLES_UNRIPE');
    return { stfairylandbuildingdb: isAll ? undefined : houses[0] };
  },
});
