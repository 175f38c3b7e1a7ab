import { reporter, services } from '../../engine';
import { create, decode, encode, has, type TConfDataCS, TConfDataCSSchema } from '../../proto';
import { getStoragePath } from '../../shell/evnconf';
import { CONF_DATA_FILE_NAME, GB_H5_CHANNEL_SAVE_CONF_MIN_LOGIN_TIMES } from '../constants';
import { configCSV } from './tables';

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

const cacheFile = () => `${getStoragePath()}/${CONF_DATA_FILE_NAME}`;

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

/** Field number in a configuration block to store key. */
export const getConfIndexList = (): Record<number, ConfKey> =>
  Object.fromEntries((Object.keys(kept) as ConfKey[]).map((key) => [TConfDataCSSchema.field[kept[key]].number, key]));

export function getConfIndex(key: ConfKey): string | undefined {
  const index = Object.entries(getConfIndexList()).find(([, stored]) => stored === key)?.[0];
  if (index === undefined) reporter.error('something error here', key);
  return index;
}

/** A block with everything that the store holds; it shares the records. */
export function createConfDataCS(): TConfDataCS {
  const block = create(TConfDataCSSchema);
  for (const key of Object.keys(kept) as ConfKey[]) {
    if (configDb[key] !== undefined) Object.assign(block, { [kept[key]]: configDb[key] });
  }
  return block;
}

export async function saveConfDb() {
  await services.files.write(cacheFile(), encode(TConfDataCSSchema, createConfDataCS()));
}

/** Brings back what the last run knew, so that the server need not send it again. */
export async function loadConfDb() {
  try {
    const bytes = await services.files.read(cacheFile());
    if (!bytes) return console.info('loadConfDb nodata');
    setLocalConfig(decode(TConfDataCSSchema, bytes));
  } catch (error) {
    reporter.error('loadConfDb error', error);
  }
}

const logins = () => Number.parseInt(services.storage.get('logintimes') ?? '', 10) || 0;

export const ableToSaveConfDb = () => logins() >= GB_H5_CHANNEL_SAVE_CONF_MIN_LOGIN_TIMES;

export const increaseLoginTimeRecord = () => services.storage.set('logintimes', String(Math.max(logins(), 0) + 1));

/** Puts one entry into the server's store, or into the shipped tables. */
export function setConfigTab(server: boolean, key: string | null, value: unknown) {
  if (key) Object.assign(server ? configDb : configCSV, { [key]: value });
}
