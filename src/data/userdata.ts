import type {
  EnemyInfo,
  MsgCont,
  ParamWrapper_SORP,
  PveRandDb,
  ReplyOf,
  TAllPkTournamentWinnerDb,
  TBossIntrusionAwardUiInfo,
  TBossIntrusionInfo,
  TCaveSpringInfo,
  TCaveSpringPkInfo,
  TChampionShipsInfo,
  TChampionShipsMatchInfo,
  TChampionShipsPkInfo,
  TChampionShipsRoleDb,
  TCommAward,
  TCommAwardList,
  TCrossLadderInfo,
  TCrossLadderPkInfo,
  TCrossLadderRoleDb,
  TFlyingKiteInfo,
  TGeneralDb,
  TGeneralScoreDb,
  TGhostValleyPkReportDb,
  THotDataInfo,
  TItemChangeLog,
  TLeagueBattleInfo,
  TLeagueDataDb,
  TLoginDataOut,
  TLookShareInfoParamOut,
  TLuckyTurnTableHighPool,
  TMsgTitleDb,
  TNightPeakReport,
  TNightPeakRoleInfo,
  TPKReport,
  TPositionInfo,
  TPrisonRoleInfo,
  TPrivateMsg,
  TPveLvlOut,
  TReadMsgParamOut,
  TRebateRecord,
  TravelGridBeautyFavor,
  TravelGridMove,
  TreasureGridDb,
  TScoreRankPlayer,
  TTaskDetail,
  TTaskList,
  TTempleDb,
  TTemplePkInfo,
  TTemplePkReportInfo,
  TTitleRecordDb,
} from '../proto';
import type { OtherTeam } from './mirror/otherteams';

type Reply<C extends keyof typeof ParamWrapper_SORP> = ReplyOf<(typeof ParamWrapper_SORP)[C]>;

/** What the session store holds under each name. Any other name can be used too; its value is unknown to the compiler. */
export interface UserDb {
  // The account
  lastZoneInfo: number[];
  loginHotDataList: THotDataInfo[];
  loginDataOut: TLoginDataOut;
  randomNameList: string[];
  receivenewconfig: boolean;
  /** "1" when the player should restart for a new configuration. */
  needtorestart: string;

  // Battles
  pkReport: TPKReport;
  /** PK_RET_WIN or PK_RET_FAIL of a fight whose report alone doesn't tell. */
  pkRet: number;
  /** Cards of the two players of a fight, as texts by their keys. */
  pkingPlayerHotDataMap: Record<number, string>;
  iniPlayerHotDataMap: Record<number, string>;
  reviewStoryMode: boolean;

  // Awards just won
  commawardList: TCommAward[];
  awardList: TCommAward[];
  vectorTCommAwardList: TCommAwardList[];
  vectorTItemChangeLog: TItemChangeLog[];
  randcommawardList: TCommAward[];
  pkSectFirstAwardList: TCommAward[];

  // Campaign
  pveLevelOut: TPveLvlOut;
  pveRandPlayerDB: PveRandDb;
  treasureMove: TravelGridMove;
  beautyFavorDB: TravelGridBeautyFavor;
  revengeList: EnemyInfo[];
  idleexpbeforeget: number[];
  idleexpafterget: number[];
  iscollectingidleaward: boolean;
  trycollectidleexp: number[];
  fakeplayerPos: { uin: string; pos: { x: number; y: number } }[];
  playerpos: { x: number; y: number };
  fbremaintimes: number;
  /** The level above the one just fought can be fought, too. */
  fbhasnext: boolean;

  // Schools and prison
  schoolbattlelist: THotDataInfo[];
  myschoolbattlerank: number;
  schoolbattleranklist: THotDataInfo[];
  schoolBattleReqFinish: boolean;
  prisonRoleInfo: TPrisonRoleInfo;

  // Friends, chat and mail
  /** What the screens note on a card lasts until the server sends a newer one. */
  friendHotDataList: (THotDataInfo & { hasUnreadRecord?: boolean; isOnline?: boolean; isSelected?: boolean })[];
  requestHotDataList: THotDataInfo[];
  blackHotDataList: THotDataInfo[];
  recommendfriendhotData: THotDataInfo[];
  fsPointStatus: number;
  /** Private messages by player key. */
  chatRecords: Record<string, TPrivateMsg[]>;
  chatmsgConlist: MsgCont[];
  msglist: (TMsgTitleDb | TTitleRecordDb)[];
  TReadMsgParamOut: TReadMsgParamOut;
  TLookShareInfoParamOut: TLookShareInfoParamOut;
  vWorldRunHorseMsg: TMsgTitleDb[];
  /** Teams of other players by player key, in the order of their coming. */
  otherTeamInfolist: Map<string, OtherTeam>;

  // League
  leagueDataDB: TLeagueDataDb;
  leaguehotData: THotDataInfo[];
  leagueBattleInfo: TLeagueBattleInfo;
  pkLeagueBattleInfo: TLeagueBattleInfo;
  positionInfoList: TPositionInfo[];

  // Tasks and generals
  maintaskinfo: TTaskDetail;
  /** Task lists by task type. */
  alltask: Record<number, TTaskList>;
  oldGeneralDB: TGeneralDb;
  /** By general. */
  generalScoreDbList: Record<number, TGeneralScoreDb>;
  pettalentupmap: Record<number, number>;
  /** New head image marks by head image or frame. */
  newfaceimagemap: Record<string, boolean>;

  // Contests and rankings
  TGetScoreRankParamOut: Reply<'CMD_GET_SCORE_RANK'>;
  mFirstRankPlayer: Record<number, TScoreRankPlayer>;
  winnerDB: TAllPkTournamentWinnerDb;
  marrypkplaylistchange: boolean;
  caveSpringPkInfo: TCaveSpringPkInfo;
  caveSpringInfoList: TCaveSpringInfo[];
  nightPeakRoleInfo: TNightPeakRoleInfo;
  nightPeakPkReport: TNightPeakReport;
  nightPeakMatchInfo: THotDataInfo[];
  nightPeakFameInfo: THotDataInfo[];
  championShipsRoleDb: TChampionShipsRoleDb;
  championShipsPkInfo: TChampionShipsPkInfo;
  championShipsMatchInfoList: TChampionShipsMatchInfo[];
  championShipsInfoList: TChampionShipsInfo[];
  championShipsSeasonInfoData: Reply<'CMD_CHAMPION_GET_SEASON'>;
  templeInfoList: THotDataInfo[];
  iMyRankIdx: number;
  templePlayerInfo: TTempleDb;
  templeRecordInfoList: TTemplePkReportInfo[];
  wartemplePkInfo: TTemplePkInfo;
  stCrossLadderRoleDb: TCrossLadderRoleDb;
  highLadderMatchInfoList: THotDataInfo[];
  highLadderPkInfo: TCrossLadderPkInfo;
  highLadderRecordInfoList: TCrossLadderInfo[];
  highLadderHallOfFame: THotDataInfo[];
  worldbossinfo: TBossIntrusionInfo;
  worldbossawarduiinfo: TBossIntrusionAwardUiInfo;
  ghostpkReportdb: TGhostValleyPkReportDb;

  // Kites, treasure house, wheels and other activities
  flyingKiteInfo: TFlyingKiteInfo;
  /** Those that carry the player's people. */
  flyingKiteInfoList: TFlyingKiteInfo[];
  treasureGridInfoList: TreasureGridDb[];
  oldTreasureGridInfoList: TreasureGridDb[];
  gridIdx: number;
  luckdialawardpool: TLuckyTurnTableHighPool;
  luckdialendindex: number;
  luckdialhighendindex: number;
  luckdialpoolrecord: TMsgTitleDb[];
  luckdialwinrecord: TMsgTitleDb[];
  totalHurt: number;
  critType: number;
  chargeReturnPanelInfoData: Reply<'CMD_REBATE_GET_MSG'>;
  chargeReturnGachaData: Reply<'CMD_REBATE_LOTTERY'>;
  chargeReturnRecordList: TRebateRecord[];
  /** A limited-time gift that has just appeared; its panel opens once no guide runs. */
  subLimitGiftID: number;
  welcomeCarnivalTaskData: Record<number, true>;

  // Not to be asked again until the next log-in
  refreshcomfirm: boolean;
  shellexchangedontshowdoubleconfirm: boolean;
  upgradedespanelnevertipduringthislogin: boolean;
}

type Held<K extends string> = K extends keyof UserDb ? UserDb[K] | null : unknown;

const userDb: Record<string, unknown> = {};

/** The stored value itself, not a copy; null when there is none. */
export const getUserDb = <K extends string>(slot: K): Held<K> => (userDb[slot] ?? null) as Held<K>;

/** The last writer wins; null empties the slot. */
export function setUserDb<K extends string>(slot: K, value: Held<K> | undefined): void {
  userDb[slot] = value;
}

export function clearUserDb(): void {
  for (const slot in userDb) userDb[slot] = null;
}

/** Becomes what `fresh` is, and so does every record in it: whoever holds one sees how it is now. */
export function renew<T extends object>(held: T, fresh: T): T {
  if (Array.isArray(held)) {
    held.splice(0, held.length, ...(fresh as typeof held));
    return held;
  }
  const [old, now] = [held, fresh] as Record<string, unknown>[];
  for (const key of Object.keys(old)) if (!Object.hasOwn(now, key)) delete old[key];
  for (const [key, value] of Object.entries(now)) {
    const before = Object.hasOwn(old, key) ? old[key] : null;
    old[key] = isRecord(before) && isRecord(value) ? renew(before, value) : value;
  }
  return held;
}
const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;
