import { getGeneralDb, getProfileDb, getSchoolEvent, isOwnZoneIdUin, mirror, ownGenerals } from '../data/datamanager';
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

export const parseResponseSchoolSendItem = handler(cmd.CMD_UPGRADE_SECT_PRESTIGE, (reply) => {
  addEvents(reply);
  parseDataNotifyOnly(reply);
});

export const parseResponseDispatchPetComplete = handler(cmd.CMD_COMPLETE_GENERAL_SECT, (reply) => {
  storeGeneral(reply.stgeneraldb);
  addEvents(reply);
  parseDataNotifyOnly(reply);
});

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

export const sectStudy = handler([cmd.CMD_SEND_GENERAL_SECT, cmd.CMD_CANCEL_GENERAL_SECT, cmd.CMD_QUIT_GENERAL_SECT], (reply) => {
  take(getGeneralDb(reply.igeneralinsid), reply, 'stsectstudydb');
  if ('vawardlist' in reply) keepAwards(reply);
  parseDataNotifyOnly(reply);
});

/** Events are dealt with in the order in which they came. */
export const parseResponseDoSchoolEvent = handler(cmd.CMD_DEAL_SECT_EVENT, (reply) => {
  const profile = getProfileDb();
  if (profile) profile.vsectevent = profile.vsectevent.slice(1);
  notifyAndAward(reply);
});

// Prison

export const parseResponsePrisonPK = handler(cmd.CMD_PRISON_PK, (reply) => {
  setUserDb('prisonRoleInfo', reply.stprisonroleinfo);
  keepReport(reply.stpkreport);
  keepReportOutcome(reply.stpkreport);
  notifyAndAward(reply);
});

export const prisonChange = handler([cmd.CMD_PRISON_GET, cmd.CMD_PRISON_ALTAR, cmd.CMD_PRISON_OPEN_BOX], (reply) => {
  setUserDb('prisonRoleInfo', reply.stprisonroleinfo);
  if ('vawardlist' in reply) keepAwards(reply);
  parseDataNotifyOnly(reply);
});

// Sacrifice array

interface MatrixReply {
  readonly $typeName: string;
  stsacrificematrixdb?: TSacrificeMatrixDb;
  stdatanotify?: TDataNotify;
}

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

function storeKite({
  stflyingkiteinfo,
  stflyingkitedb,
}: {
  stflyingkiteinfo?: TFlyingKiteInfo;
  stflyingkitedb?: TFlyingKiteDb;
}): void {
  setUserDb('flyingKiteInfo', stflyingkiteinfo);
  if (stflyingkitedb?.iid) take(getProfileDb(), { stflyingkitedb }, 'stflyingkitedb');
  // No journey is left, so none of the generals is away.
  if (stflyingkitedb?.iid && !stflyingkitedb.vjourneylist.length) markFlying([]);
}

/** The seats of kites name the generals who are away; what the player has of those generals follows. */
function markFlying(kites: readonly TFlyingKiteInfo[]): void {
  const seats = kites.flatMap(({ mplayer }) => Object.values(mplayer)).filter((seat) => isOwnZoneIdUin(seat.izoneid, seat.suin));
  const away = new Set(seats.map(({ igeneralinsid }) => igeneralinsid));
  for (const general of ownGenerals()) general.bfly = away.has(general.igeneralinsid);
}

export const parseResponseFlyingKiteOpen = handler(cmd.CMD_FLYING_KITE_OPEN, (reply) => {
  storeKite(reply);
  parseDataNotifyOnly(reply);
});

export const parseResponseFlyingKiteJourney = handler(cmd.CMD_FLYING_KITE_JOURNEY, (reply) => {
  storeKite(reply);
  for (const seat of Object.values(reply.stflyingkiteinfo?.mplayer ?? {})) {
    const general = isOwnZoneIdUin(seat.izoneid, seat.suin) ? getGeneralDb(seat.igeneralinsid) : undefined;
    if (general) general.bfly = true;
  }
  notifyAndAward(reply);
});

export const kiteInfo = handler(cmd.CMD_FLYING_KITE_GET_INFO, storeKite);

export const refreshKite = handler(cmd.CMD_FLYING_KITE_REFRESH, (reply) => take(getProfileDb(), reply, 'stflyingkitedb'));

export const kiteJourneys = handler(cmd.CMD_FLYING_KITE_JOURNEY_INFO, ({ vstflyingkiteinfo }) => {
  setUserDb('flyingKiteInfoList', vstflyingkiteinfo);
  markFlying(vstflyingkiteinfo);
});

export const kiteEnemies = handler(cmd.CMD_FLYING_KITE_ENEMY_INFO, ({ venemy }) => {
  const travels = getProfileDb()?.stflyingkitedb;
  if (travels) travels.vmyenemy = venemy;
});

export const kiteChange = handler([cmd.CMD_FLYING_KITE_PUBLIC, cmd.CMD_FLYING_KITE_REVENGE], parseDataNotifyOnly);

// Fairyland

export const fairylandInfo = handler(cmd.CMD_GET_INFO_FAIRYLAND, (reply) => take(getProfileDb(), reply, 'stfairylanddb'));

export const fairylandBoss = handler(cmd.CMD_GET_BOSS_FAIRYLAND, (reply) =>
  take(getProfileDb()?.stfairylanddb, reply, 'stfairylandbossdb'),
);

function storeBuilding(building: TFairyLandBuildingDb | undefined): void {
  const fairyland = getProfileDb()?.stfairylanddb;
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

export const slots = [
  keeps(cmd.CMD_GET_RANKPK_VIEW, { schoolbattlelist: 'vhotdata', myschoolbattlerank: 'icurrankid' }),
  keeps(cmd.CMD_GET_SECT_RANK_DAY_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GET_SECT_RANK_HISTORY_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_FLYING_KITE_SEARCH, { flyingKiteInfo: 'stflyingkiteinfo' }),
  keeps(cmd.CMD_GET_SECT_RANK_CD_AWARD, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_QUERY_SECT_RANK_PREFIX, { schoolbattleranklist: 'vhotdata' }),
];
