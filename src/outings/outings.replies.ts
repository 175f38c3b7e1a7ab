/*
 * Stores what the server answers about schools, the prison, the sacrifice array, kite travel and
 * the fairyland. Each handler is tied to one command or several, and copies the reply's records
 * into the profile, the user data or a general, where panels read them later. Where a reply also
 * carries a fight report, awards or notifications, the records are stored first and the notifying
 * call comes last. The handlers share no state of their own, only those stores. Replies that need
 * nothing but copying are declared as a table at the end.
 */
import { getGeneralDb, getProfileDb, getSchoolEvent, isOwnZoneIdUin, mirror } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import {
  handler,
  keepAwards,
  keepReport,
  keepReportOutcome,
  keeps,
  notifyAndAward,
  parseDataNotifyOnly,
  storeGeneral,
  take,
  withPowerChange,
} from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  type TDataNotify,
  type TFairyLandBuildingDb,
  type TFlyingKiteDb,
  type TFlyingKiteInfo,
  type TSacrificeMatrixDb,
} from '../proto';

// Schools

const addEvents = ({ vtrigsectevent }: { vtrigsectevent: number[] }) => getSchoolEvent()?.push(...vtrigsectevent);

/**
 * New events are appended, so those already waiting stay ahead of them: [a, b] and a reply with
 * [c] give [a, b, c]. If getSchoolEvent returns no list, the new events are dropped.
 */
export const parseResponseSchoolSendItem = handler(cmd.CMD_UPGRADE_SECT_PRESTIGE, (reply) => {
  addEvents(reply);
  parseDataNotifyOnly(reply);
});

export const parseResponseDispatchPetComplete = handler(cmd.CMD_COMPLETE_GENERAL_SECT, (reply) => {
  storeGeneral(reply.stgeneraldb);
  addEvents(reply);
  parseDataNotifyOnly(reply);
});

/**
 * The ranking goes under the same two user data keys that the CMD_GET_RANKPK_VIEW slot fills
 * below, so a fight refreshes the list that a plain view request would have fetched.
 */
export const parseResponseSchoolBattle = handler(cmd.CMD_PK_SECT, (reply) => {
  keepReport(reply.stpkreport);
  setUserDb('schoolbattlelist', reply.vhotdata);
  setUserDb('myschoolbattlerank', reply.icurrankid);
  setUserDb('pkSectFirstAwardList', reply.vfisrtawardlist);
  mirror.beginRankId = reply.ibeginrankid;
  mirror.endRankId = reply.iendrankid;
  addEvents(reply);
  notifyAndAward(reply);
});

/**
 * One handler serves sending, cancelling and quitting, since each reply carries the study record
 * of one general. The `in` check asks whether the reply has an award field, not whether it is
 * filled, so an empty list is still passed on.
 */
export const sectStudy = handler([cmd.CMD_SEND_GENERAL_SECT, cmd.CMD_CANCEL_GENERAL_SECT, cmd.CMD_QUIT_GENERAL_SECT], (reply) => {
  take(getGeneralDb(reply.igeneralinsid), reply, 'stsectstudydb');
  if ('vawardlist' in reply) keepAwards(reply);
  parseDataNotifyOnly(reply);
});

/** Events are dealt with in the order in which they came. */
export const parseResponseDoSchoolEvent = handler(cmd.CMD_DEAL_SECT_EVENT, (reply) => {
  const profile = getProfileDb();
  // The reply isn't asked which event was dealt with: the first one goes, and [a, b, c] becomes
  // [b, c]. The list is replaced, not shortened in place, so an array fetched earlier still holds
  // the old event. An empty list stays empty.
  if (profile) profile.vsectevent = profile.vsectevent.slice(1);
  notifyAndAward(reply);
});

// Prison

export const parseResponsePrisonPK = handler(cmd.CMD_PRISON_PK, (reply) => {
  // The role info is replaced as a whole after each fight. Code that needs the current floor or
  // boxes has to read prisonRoleInfo again and not keep an old object.
  setUserDb('prisonRoleInfo', reply.stprisonroleinfo);
  keepReport(reply.stpkreport);
  keepReportOutcome(reply.stpkreport);
  notifyAndAward(reply);
});

/**
 * The prison panels redraw from prisonRoleInfo once their request is answered, so altar and box
 * replies must store it here too and not only the plain fetch.
 */
export const prisonChange = handler([cmd.CMD_PRISON_GET, cmd.CMD_PRISON_ALTAR, cmd.CMD_PRISON_OPEN_BOX], (reply) => {
  setUserDb('prisonRoleInfo', reply.stprisonroleinfo);
  if ('vawardlist' in reply) keepAwards(reply);
  parseDataNotifyOnly(reply);
});

// Sacrifice array

interface MatrixReply {
  /**
   * The replies of all five sacrifice array commands fit this shape, which lets storeMatrix serve
   * every one of them.
   */
  readonly $typeName: string;
  stsacrificematrixdb?: TSacrificeMatrixDb;
  stdatanotify?: TDataNotify;
}

/**
 * Both steps run inside the callback of withPowerChange. Moved outside, the new array or the
 * notified changes would no longer be covered by it.
 */
const storeMatrix = (reply: MatrixReply): void =>
  withPowerChange(() => {
    take(getUserDb('loginDataOut'), reply, 'stsacrificematrixdb');
    parseDataNotifyOnly(reply);
  });

export const parsePesponseSacrificematrixAddGeneral = handler(cmd.CMD_SACRIFICEMATRIX_ADD_GENERAL, storeMatrix);
export const parsePesponseSacrificematrixLvUp = handler(cmd.CMD_SACRIFICEMATRIX_LV_UP, storeMatrix);
export const matrixChange = handler(
  [cmd.CMD_SACRIFICEMATRIX_DEL_GENERAL, cmd.CMD_SACRIFICEMATRIX_GRID_DELCD, cmd.CMD_SACRIFICEMATRIX_UNLOCK_GRID],
  storeMatrix,
);

// Kite travel

interface KiteReply {
  readonly stflyingkiteinfo?: TFlyingKiteInfo;
  readonly stflyingkitedb?: TFlyingKiteDb;
}

/** After a launch or a boarding, travels without a number say nothing. */
function storeKite(reply: KiteReply): void {
  setUserDb('flyingKiteInfo', reply.stflyingkiteinfo);
  // An absent record or an iid of 0 leaves the stored travels alone, while the kite info above is
  // written in either case. Without this check an empty record would replace the player's real
  // travels.
  if (reply.stflyingkitedb?.iid) take(getProfileDb(), reply, 'stflyingkitedb');
}

export const parseResponseFlyingKiteOpen = handler(cmd.CMD_FLYING_KITE_OPEN, (reply) => {
  storeKite(reply);
  parseDataNotifyOnly(reply);
});

export const parseResponseFlyingKiteJourney = handler(cmd.CMD_FLYING_KITE_JOURNEY, (reply) => {
  storeKite(reply);
  notifyAndAward(reply);
});

/** Somebody else's kite may bring his travels along. */
export const kiteInfo = handler(cmd.CMD_FLYING_KITE_GET_INFO, (reply) => {
  const { stflyingkiteinfo: kite } = reply;
  setUserDb('flyingKiteInfo', kite);
  // A kite without a suin belongs to nobody else, so the travels are the player's own. With one,
  // zone and suin must both be his; otherwise a look at another player's kite would overwrite his
  // profile.
  if (!kite?.suin || isOwnZoneIdUin(kite.izoneid, kite.suin)) take(getProfileDb(), reply, 'stflyingkitedb');
});

export const refreshKite = handler(cmd.CMD_FLYING_KITE_REFRESH, (reply) => take(getProfileDb(), reply, 'stflyingkitedb'));

export const kiteEnemies = handler(cmd.CMD_FLYING_KITE_ENEMY_INFO, ({ venemy }) => {
  const travels = getProfileDb()?.stflyingkitedb;
  // Only the enemy list changes, inside travels that are already stored. If there are none yet,
  // the reply is dropped.
  if (travels) travels.vmyenemy = venemy;
});

export const kiteChange = handler([cmd.CMD_FLYING_KITE_PUBLIC, cmd.CMD_FLYING_KITE_REVENGE], parseDataNotifyOnly);

// Fairyland

export const fairylandInfo = handler(cmd.CMD_GET_INFO_FAIRYLAND, (reply) => take(getProfileDb(), reply, 'stfairylanddb'));

/**
 * The boss hangs inside the fairyland record, so fairylandInfo has to have stored that record
 * before there is a place for the boss.
 */
export const fairylandBoss = handler(cmd.CMD_GET_BOSS_FAIRYLAND, (reply) =>
  take(getProfileDb()?.stfairylanddb, reply, 'stfairylandbossdb'),
);

function storeBuilding(building: TFairyLandBuildingDb | undefined): void {
  const fairyland = getProfileDb()?.stfairylanddb;
  // Buildings are keyed by their position, so a reply about position 3 replaces whatever was
  // stored at 3 and touches no other. Without a fairyland record or a building in the reply,
  // nothing happens.
  if (fairyland && building) fairyland.mbuildings[building.ibuildingpos] = building;
}

export const parseResponseOpFairyland = handler(cmd.CMD_OP_FAIRYLAND, (reply) => {
  storeBuilding(reply.stfairylandbuildingdb);
  notifyAndAward(reply);
});

export const parseResponseHarvestFairyland = handler(cmd.CMD_HARVEST_FAIRYLAND, (reply) => {
  storeBuilding(reply.stfairylandbuildingdb);
  notifyAndAward(reply);
});

export const parseResponsePkBossFairyland = handler(cmd.CMD_PK_BOSS_FAIRYLAND, (reply) => {
  take(getProfileDb()?.stfairylanddb, reply, 'stfairylandbossdb');
  keepReport(reply.stpkreport);
  // A chest is no fight.
  if (reply.stpkreport) keepReportOutcome(reply.stpkreport);
  notifyAndAward(reply);
});

/**
 * Each entry maps a user data key to the reply field that fills it. Three award commands share
 * commawardList, so a reader finds the awards of whichever was answered last.
 */
export const slots = [
  keeps(cmd.CMD_GET_RANKPK_VIEW, { schoolbattlelist: 'vhotdata', myschoolbattlerank: 'icurrankid' }),
  keeps(cmd.CMD_GET_SECT_RANK_DAY_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GET_SECT_RANK_HISTORY_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_FLYING_KITE_SEARCH, { flyingKiteInfo: 'stflyingkiteinfo' }),
  keeps(cmd.CMD_FLYING_KITE_JOURNEY_INFO, { flyingKiteInfoList: 'vstflyingkiteinfo' }),
  keeps(cmd.CMD_GET_SECT_RANK_CD_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_QUERY_SECT_RANK_PREFIX, { schoolbattleranklist: 'vhotdata' }),
];
