/*
 * Takes in the server's replies to contest commands and files their contents where the screens
 * read them: the user store, the player's profile and the mirror. Plain copies are tables given to
 * keeps, with the store slot as key and the reply field as value; handler serves where values are
 * nested, conditional or need further steps. Handlers store first and announce or award
 * afterwards. Some slots, such as commawardList and iMyRankIdx, are shared by several commands, so
 * they hold what the latest of those replies brought.
 */
import { getProfileDb, mirror } from '../data/datamanager';
import { setUserDb } from '../data/userdata';
import { handler, keepReport, keepReportOutcome, keeps, notifyAndAward, parseDataNotifyOnly, take } from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  PK_RET_WIN,
  RET_PK_OVER,
  type TBossIntrusionAwardUiInfo,
  type TBossIntrusionDb,
  type TBossIntrusionInfo,
  type TChampionShipsRoleDb,
} from '../proto';

// Dark-night battlefield

export const parseResponseCaveSpringPK = handler(cmd.CMD_CAVE_SPRING_PK, (reply) => {
  setUserDb('caveSpringPkInfo', reply.stpkinfo);
  // The slot is shared with other contests, so a reply without fight info writes an empty list
  // instead of leaving older awards there.
  setUserDb('commawardList', reply.stpkinfo?.vawardlist ?? []);
  take(getProfileDb(), reply, 'stcavespringdb');
  setUserDb('randcommawardList', reply.stcavespringdb?.vrandawardlist ?? []);
  parseDataNotifyOnly(reply);
});

export const parsePesponseCaveSpringPkRandAwardSelect = handler(cmd.CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT, (reply) => {
  take(getProfileDb(), reply, 'stcavespringdb');
  notifyAndAward(reply);
});

export const refreshCaveSpring = handler(cmd.CMD_CAVE_SPRING_REFRESH, (reply) => {
  take(getProfileDb(), reply, 'stcavespringdb');
  parseDataNotifyOnly(reply);
});

// Championships

function keepGrade({ stchampionshipsroledb: role }: { stchampionshipsroledb?: TChampionShipsRoleDb }): void {
  // A reply without a role leaves both the stored role and the mirrored grade as they were.
  if (!role) return;
  setUserDb('championShipsRoleDb', role);
  // The former grade is noted only when the reply itself reports a change: 4 after 3 mirrors 3,
  // while 4 after 4 leaves the earlier note standing.
  if (role.igradelvl !== role.igradelvlold) mirror.championShipsoldgradelvl = role.igradelvlold;
}

export const parsePesponseChampionshipsInfo = handler(cmd.CMD_CHAMPIONSHIPS_INFO, (reply) => {
  keepGrade(reply);
  // Taken over in any case, whereas keepGrade passes over a reply that has no role.
  mirror.champoonShipsGradeNums = reply.igradenums;
  parseDataNotifyOnly(reply);
});

export const parsePesponseChampionshipsPK = handler(cmd.CMD_CHAMPIONSHIPS_PK, (reply) => {
  setUserDb('championShipsPkInfo', reply.stpkinfo);
  keepGrade(reply);
  parseDataNotifyOnly(reply);
});

export const parsePesponseChampionshipsRefresh = handler(cmd.CMD_CHAMPIONSHIPS_REFRESH, (reply) => {
  setUserDb('championShipsMatchInfoList', reply.vstmatchinfo);
  keepGrade(reply);
});

export const parsePesponseChampionshipsBuyPK = handler(cmd.CMD_CHAMPIONSHIPS_BUY_PK, (reply) => {
  keepGrade(reply);
  parseDataNotifyOnly(reply);
});

export const parsePesponseChampionshipsGetGradeAward = handler(cmd.CMD_CHAMPIONSHIPS_GET_GRADE_AWARD, (reply) => {
  keepGrade(reply);
  notifyAndAward(reply);
});

// War temples and high ladder

export const parseResponseWartemplepk = handler(cmd.CMD_TEMPLE_PK, (reply) => {
  // Either level may be absent; the report is then undefined, and the win test at the end fails.
  const report = reply.stpkinfo?.stpkreport;
  setUserDb('iMyRankIdx', reply.imyrankidx);
  setUserDb('templePlayerInfo', reply.sttempledb);
  setUserDb('wartemplePkInfo', reply.stpkinfo);
  keepReportOutcome(report);
  keepReport(report);
  parseDataNotifyOnly(reply);
  // Only a win leaves awards in the shared slot. Any other result, or no report, empties it, so
  // that awards of an earlier contest don't pass for this one's.
  setUserDb('commawardList', report?.shpkret === PK_RET_WIN ? reply.vawardlist : []);
});

export const parsePesponseHighLadderInfo = keeps(cmd.CMD_CROSS_LADDER_INFO, {
  stCrossLadderRoleDb: 'stcrossladderroledb',
  highLadderMatchInfoList: 'vstmatchinfo',
});

/**
 * Unlike the temple fight, this one leaves commawardList alone and hands the whole reply to
 * notifyAndAward, whatever the result.
 */
export const parsePesponseHighLadderPk = handler(cmd.CMD_CROSS_LADDER_PK, (reply) => {
  const report = reply.stpkinfo?.stpkreport;
  setUserDb('stCrossLadderRoleDb', reply.stcrossladderroledb);
  setUserDb('highLadderPkInfo', reply.stpkinfo);
  keepReportOutcome(report);
  keepReport(report);
  notifyAndAward(reply);
});

/**
 * The like brings a fresh hall of fame too, which goes into the same slot that the hall's own
 * command fills.
 */
export const parsePesponseHighLadderClickLike = keeps(cmd.CMD_CROSS_LADDER_LIKE, {
  stCrossLadderRoleDb: 'stcrossladderroledb',
  highLadderHallOfFame: 'vhotdata',
  commawardList: 'vawardlist',
});

// Night peak

export const parseResponseNightPeakPk = handler(
  cmd.CMD_NIGHT_PEAK_PK,
  (reply) => {
    setUserDb('nightPeakRoleInfo', reply.stroleinfo);
    setUserDb('nightPeakPkReport', reply.streport);
    setUserDb('nightPeakMatchInfo', reply.vmatchinfo);
    // The night peak wraps its report: the wrapper was stored whole above, and the fight inside it
    // goes where other contests' reports go.
    keepReport(reply.streport?.stpkreport);
    parseDataNotifyOnly(reply);
  },
  [RET_PK_OVER],
);

/**
 * Shared by the two commands that bring both the role and its matches. The const assertion keeps
 * the field names as literal types; without it they would widen to string.
 */
const nightPeakRole = { nightPeakRoleInfo: 'stroleinfo', nightPeakMatchInfo: 'vmatchinfo' } as const;
export const parseResponseNightPeakSelGeneral = keeps(cmd.CMD_NIGHT_PEAK_SEL_GENERAL, nightPeakRole);
export const parseResponseNightPeakGetRoleInfo = keeps(cmd.CMD_NIGHT_PEAK_GET_ROLE_INFO, nightPeakRole);
export const parseResponseNightPeakGetDayAward = keeps(cmd.CMD_NIGHT_PEAK_GET_DAY_AWARD, {
  nightPeakRoleInfo: 'stroleinfo',
  commawardList: 'vawardlist',
});

// World boss

interface WorldBossReply {
  /**
   * The part that the three boss replies have in common, all of it optional, so that one function
   * can store any of them.
   */
  stintrusiondb?: TBossIntrusionDb;
  stbossinfo?: TBossIntrusionInfo;
  stawarduiinfo?: TBossIntrusionAwardUiInfo;
}

function storeWorldBoss({ stintrusiondb, stbossinfo, stawarduiinfo }: WorldBossReply): void {
  // The reply and the profile name this record differently, and take works with a single key, so
  // the record is first wrapped under the profile's name.
  take(getProfileDb(), { stbossintrusiondb: stintrusiondb }, 'stbossintrusiondb');
  setUserDb('worldbossinfo', stbossinfo);
  setUserDb('worldbossawarduiinfo', stawarduiinfo);
}

export const parseResponseBossIntrusionInfo = handler(cmd.CMD_BOSS_INTRUSION_INFO, (reply) => {
  storeWorldBoss(reply);
  parseDataNotifyOnly(reply);
});

export const parseResponseBossIntrusionPK = handler(cmd.CMD_BOSS_INTRUSION_PK, (reply) => {
  storeWorldBoss(reply);
  // Here the report lies directly on the reply, not within a stpkinfo as in the temple and ladder
  // fights.
  keepReport(reply.stpkreport);
  parseDataNotifyOnly(reply);
});

export const parseResponseBossIntrusionReachAward = handler(cmd.CMD_BOSS_INTRUSION_REACH_AWARD_GET, (reply) => {
  storeWorldBoss(reply);
  notifyAndAward(reply);
});

// Rankings, records and halls of fame

export const rankLike = handler(cmd.CMD_RANK_LIKE, (reply) => {
  take(getProfileDb(), reply, 'strankrecorddb');
  notifyAndAward(reply);
});

/**
 * Replies that need no more than storing. The temple's record is the one that can't be a table
 * entry: its list lies a level deeper and falls back to an empty one.
 */
export const slots = [
  keeps(cmd.CMD_GET_SCORE_RANK, { TGetScoreRankParamOut: 'reply' }),
  keeps(cmd.CMD_GET_MULTI_RANK_FIRST, { mFirstRankPlayer: 'mfirstrankplayer' }),
  keeps(cmd.CMD_CAVE_SPRING_INFO, { caveSpringInfoList: 'vinfolist' }),
  keeps(cmd.CMD_CHAMPIONSHIPS_RECORD, { championShipsInfoList: 'vinfolist' }),
  keeps(cmd.CMD_CHAMPION_GET_SEASON, { championShipsSeasonInfoData: 'reply' }),
  keeps(cmd.CMD_GET_TEMPLE_LIST, { templeInfoList: 'vhotdata' }),
  keeps(cmd.CMD_GET_TEMPLE_INFO, { iMyRankIdx: 'imyrankidx', templePlayerInfo: 'sttempledb' }),
  keeps(cmd.CMD_CROSS_LADDER_BUY_PK, { stCrossLadderRoleDb: 'stcrossladderroledb' }),
  keeps(cmd.CMD_CROSS_LADDER_HALL_OF_FAME, { highLadderHallOfFame: 'vhotdata' }),
  keeps(cmd.CMD_CROSS_LADDER_RECORD, { highLadderRecordInfoList: 'vinfolist' }),
  keeps(cmd.CMD_NIGHT_PEAK_WORSHIP, { nightPeakRoleInfo: 'stroleinfo' }),
  keeps(cmd.CMD_NIGHT_PEAK_BUY_PK_TIMES, { nightPeakRoleInfo: 'stroleinfo' }),
  keeps(cmd.CMD_NIGHT_PEAK_GET_SEASON_AWARD, { nightPeakRoleInfo: 'stroleinfo', commawardList: 'vawardlist' }),
  keeps(cmd.CMD_NIGHT_PEAK_HALL_OF_FAME, { nightPeakFameInfo: 'vhotdata' }),
  keeps(cmd.CMD_GET_GHOST_PK_REPORT, { ghostpkReportdb: 'stpkreport' }),
  keeps(cmd.CMD_KINGS_PEAK_JUE_AWARD_GET, { commawardList: 'vawardlist' }),
  handler(cmd.CMD_TEMPLE_RECORD, (reply) => setUserDb('templeRecordInfoList', reply.sttemplepkreportdb?.vpkreport ?? [])),
];
