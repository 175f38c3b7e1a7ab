import { aside, reporter, services, track } from '../../engine';
import { has, type MessageInitShape, type TConfDataCS, type TConfDataCSSchema } from '../../proto';

// What the store keeps of a configuration block: its own key and the block's field.
const kept = {
  iversion: 'iversion',
  mmoduleversionMap: 'mmoduleversion',
  mitemcfMap: 'mitemcf',
  mcomposeitemcfMap: 'mcomposeitemcf',
  mpacketcfMap: 'mpacketcf',
  vPkTournamentScoreAward: 'vpktournamentscoreaward',
  mPkTournamentActiveCfMap: 'mpktournamentactivecf',
  mzonecommcfMap: 'mzonecommcf',
  buytournamenttimescfMap: 'mbuytournamenttimescf',
  msaleitemcfMap: 'msaleitemcf',
  mserverinfoMap: 'mserverinfo',
  mgiftmsginfoMap: 'mgiftmsginfo',
  mtitletemplateMap: 'mtitletemplate',
  mpvedropcfMap: 'mpvedropcf',
  melitepvedropcfMap: 'melitepvedropcf',
  mCaveSpringServerCFmap: 'mcavespringservercf',
  mPveidledropcfMap: 'mpveidledropcf',
  malltaskcfMap: 'malltaskcf',
  mTypeRankAwardCF: 'mtyperankawardcf',
  vVipPrivilegeCF: 'vvipprivilegecf',
  mDaySignActiveCF: 'mdaysignactivecf',
  mDaySignActvieDetailMap: 'mdaysignactviedetail',
  mScrollMsgCF: 'mscrollmsgcf',
  mScrollSubMsgCF: 'mscrollsubmsgcf',
  mpvefwindropcfMap: 'mfwinpvedropcf',
  mskucfMap: 'mskucf',
  vchargecfList: 'vchargecf',
  mSevenChargeActiveCF: 'msevenchargeactivecf',
  mSigChargeActiveCF: 'msigchargeactivecf',
  mTypeKpiActiveCF: 'mtypekpiactivecf',
  mCaveSpringActiveCF: 'mcavespringactivecf',
  vCareerPrivilegeCF: 'vcareerprivilegecf',
  mTypeRankActiveCF: 'mtyperankactivecf',
  mNightPeakServersCF: 'mnightpeakserverscf',
  mNightPeakGradeCF: 'mnightpeakgradecf',
  mLimitTimeGiftCF: 'mlimittimegiftcf',
  mWeekWelfareActiveCF: 'mweekwelfareactivecf',
  mMonthWelfareActiveCF: 'mmonthwelfareactivecf',
  mFakeReport: 'mfakereport',
  mLuckyTurnTableHighCF: 'mluckyturntablehighcf',
  mLuckyTurnTableHighDetailMap: 'mluckyturntablehighdetail',
  mPrisonServerCF: 'mprisonservercf',
  mPrisonAllLvlCF: 'mprisonalllvlcf',
  mLeagueBattleServerCF: 'mleaguebattleservercf',
  mSevenDayLoginActiveCF: 'msevendayloginactivecf',
  mSevenDayLoginActvieDetail: 'msevendayloginactviedetail',
  mNewZoneLimitActiveCF: 'mnewzonelimitactivecf',
  mDailyGiftActiveCF: 'mdailygiftactivecf',
  mPrivilegeMailActiveCF: 'mprivilegemailactivecf',
  mLotteryPoolAllCsCF: 'mlotterypoolallcscf',
  vDragonPassCF: 'vdragonpasscf',
  mBeautySkinActiveCF: 'mbeautyskinactivecf',
  mKingsPeakJueCF: 'mkingspeakjuecf',
  mBossIntrusionServerCF: 'mbossintrusionservercf',
  mBossIntrusionBossCF: 'mbossintrusionbosscf',
  mChampionShipsServerCF: 'mchampionshipsservercf',
  mChampionShipsGradeCF: 'mchampionshipsgradecf',
  mCrossLadderListCF: 'mcrossladderlist',
  mSurpriseGiftCF: 'msurprisegiftcf',
  mSurpriseMadeCF: 'msurprisemadecf',
  mSurpriseMadeDetailCF: 'msurprisemadedetailcf',
  mRebateCF: 'mrebatecf',
} as const;

type Kept = typeof kept;
export type ConfKey = keyof Kept;
/** The server's configuration, by store key; an entry is missing until the server or the cache brought it. */
export type ConfDb = { [K in ConfKey]?: TConfDataCS[Kept[K]] };

export const configDb: ConfDb = { iversion: 0 };

export const getConfDb = <K extends ConfKey>(key: K): ConfDb[K] => configDb[key];

/** Merges a block: what it leaves empty stays as it was. The store keeps the block's own maps and lists. */
export function setLocalConfig(block: TConfDataCS) {
  if (has(block, 'iversion') && block.iversion > 0) configDb.iversion = block.iversion;
  for (const key of Object.keys(kept) as ConfKey[]) {
    if (key === 'iversion') continue;
    const entry = block[kept[key]] as object;
    if (Object.keys(entry).length === 0) continue;
    const merged = key === 'mmoduleversionMap' && configDb[key] ? Object.assign(configDb[key], entry) : entry;
    Object.assign(configDb, { [key]: merged });
  }
}

/** A block with everything that the store holds; it shares the records. */
function createConfDataCS(): MessageInitShape<typeof TConfDataCSSchema> {
  return Object.fromEntries((Object.keys(kept) as ConfKey[]).map((key) => [kept[key], configDb[key]]));
}

/** Apart, as it knows the messages, which are loaded with the log-in only. */
const openCache = () => aside(() => track(import('./confcache')));

export async function saveConfDb() {
  const { writeCache } = await openCache();
  await writeCache(createConfDataCS());
}

/** Brings back what the last run knew, so that the server need not send it again. */
export async function loadConfDb() {
  try {
    const { readCache } = await openCache();
    const block = await readCache();
    if (block) setLocalConfig(block);
    else console.info('loadConfDb nodata');
  } catch (error) {
    reporter.error('loadConfDb error', error);
  }
}

/** How often the game has been entered on this device, whoever played. */
const getLoginTimes = (): number => Math.max(Number.parseInt(services.storage.get('logintimes') ?? '', 10) || 0, 0);
export const increaseLoginTimeRecord = (): void => services.storage.set('logintimes', String(getLoginTimes() + 1));

/** Devices on which the game is entered again and again; for channels whose pages have little room to keep things. */
const GB_H5_CHANNEL_SAVE_CONF_MIN_LOGIN_TIMES = 3;
export const ableToSaveConfDb = (): boolean => getLoginTimes() >= GB_H5_CHANNEL_SAVE_CONF_MIN_LOGIN_TIMES;
