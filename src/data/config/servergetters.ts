/*
 * Looks up records of the server's configuration in `configDb`, which `setLocalConfig` fills from
 * the blocks it is given. Most getters are built from a store key by `stored` or `copied`: the
 * first hands out the record in the store, the second a deep copy. The rest return whole maps and
 * lists or derive a single value, such as a price or a product id. Nothing is cached here, so a
 * getter sees a new block at its next call. Whatever isn't a copy is shared with all other readers
 * and with the cache that is written from the store.
 */
import {
  ITEMTYPE_AURABOOK,
  ZONE_MODULE_ITEM,
  ZONE_MODULE_KERNEL_NUMBER,
  ZONE_MODULE_MAP,
  ZONE_MODULE_MESSAGE,
} from '../../proto';
import { getStringValue } from './rows';
import { type ConfDb, type ConfKey, configDb } from './serverconfig';
import { getTips } from './texts';

/**
 * The store keys whose entry is a map from id to record; the version number, the lists and the map
 * of version texts drop out, so the compiler refuses them in `getConfigStruct`.
 */
type MapKey = { [K in ConfKey]: NonNullable<ConfDb[K]> extends { [id: string]: object } ? K : never }[ConfKey];
/**
 * The record type inside such a map, which gives each getter below its exact result type without
 * writing it out.
 */
type RecordOf<K extends MapKey> = NonNullable<ConfDb[K]> extends { [id: string]: infer R } ? R : never;
type Id = number | string | null | undefined;

/** The stored record of an id, or null. */
export function getConfigStruct<K extends MapKey>(key: K, id: Id): RecordOf<K> | null {
  // The entry is undefined until a block has brought it; the optional access below then leads to
  // null.
  const map = configDb[key] as { [id: string]: RecordOf<K> } | undefined;
  // Only null and undefined are turned away as ids, so id 0 is still looked up.
  return (id != null && map?.[id]) || null;
}

/** As `getConfigStruct`, but a copy that may be changed. */
function getConfigObject<K extends MapKey>(key: K, id: Id): RecordOf<K> | null {
  return copyAll(getConfigStruct(key, id));
}

/** Unset fields of a record read their defaults from its prototype, which a plain copy would lose. */
function copyAll<T>(value: T): T {
  // Byte arrays are passed on as they are, so a copied record still shares them with the store.
  if (value === null || typeof value !== 'object' || value instanceof Uint8Array) return value;
  if (Array.isArray(value)) return value.map(copyAll) as T;
  // `Object.keys` below lists own fields only, so a field that was never set stays unset in the
  // copy and goes on reading its default through this prototype.
  const result = Object.create(Object.getPrototypeOf(value));
  for (const key of Object.keys(value)) result[key] = copyAll(value[key as keyof T]);
  return result;
}

/**
 * Fixes the store key once and leaves the id for later. The map is fetched inside the inner call,
 * so getters made while the store is still empty work as soon as it fills.
 */
const stored =
  <K extends MapKey>(key: K) =>
  (id: Id) =>
    getConfigStruct(key, id);
/**
 * Each call copies the whole record with everything nested in it, so take the result once instead
 * of calling repeatedly in a loop. Two calls with the same id give different objects.
 */
const copied =
  <K extends MapKey>(key: K) =>
  (id: Id) =>
    getConfigObject(key, id);

// Copies: a screen may change what it gets.
export const getItemCF = copied('mitemcfMap');
export const getComposeItemCF = copied('mcomposeitemcfMap');
export const getPacketCF = copied('mpacketcfMap');
export const getPkTournamentActiveCF = copied('mPkTournamentActiveCfMap');
export const getSaleItemCF = copied('msaleitemcfMap');
export const getServerCF = copied('mserverinfoMap');
export const getGiftMsgCF = copied('mgiftmsginfoMap');
export const getTitleTemplateCF = copied('mtitletemplateMap');
export const getSkuCF = copied('mskucfMap');
export const getSevenChargeActiveCF = copied('mSevenChargeActiveCF');
export const getBeautySkinActiveCF = copied('mBeautySkinActiveCF');

// The stored records themselves: read only.
export const getSigChargeActiveCF = stored('mSigChargeActiveCF');
export const getTypeRankActiveCF = stored('mTypeRankActiveCF');
export const getTypeRankAwardCF = stored('mTypeRankAwardCF');
export const getSevenDayLoginActiveCF = stored('mSevenDayLoginActiveCF');
export const getSevenDayLoginActvieDetail = stored('mSevenDayLoginActvieDetail');
export const getNewZoneLimitActvieCF = stored('mNewZoneLimitActiveCF');
export const getDailyGiftActiveCF = stored('mDailyGiftActiveCF');
export const getPrivilegShopActiveCF = stored('mPrivilegeMailActiveCF');
export const getLimitTimeGiftCF = stored('mLimitTimeGiftCF');
export const getSurpriseGiftActivityCF = stored('mSurpriseGiftCF');
export const getSurpriseMadeActivityCF = stored('mSurpriseMadeCF');
export const getSurpriseMadeDetialActivityCF = stored('mSurpriseMadeDetailCF');
export const getLotteryPoolAllCsCF = stored('mLotteryPoolAllCsCF');
export const getLuckTurnTabelHighCF = stored('mLuckyTurnTableHighCF');
export const getLuckTurnTabelHighDetail = stored('mLuckyTurnTableHighDetailMap');
export const getCaveSpringActiveCF = stored('mCaveSpringActiveCF');
export const getCaveSpringServerCF = stored('mCaveSpringServerCFmap');
export const getNightPeakServersCF = stored('mNightPeakServersCF');
export const getNightPeakGradeCF = stored('mNightPeakGradeCF');
export const getKingPeakLevelCF = stored('mKingsPeakJueCF');
export const getWorldBossServerCF = stored('mBossIntrusionServerCF');
export const getWorldBossMonsterCF = stored('mBossIntrusionBossCF');
export const getChampionShipsServerCF = stored('mChampionShipsServerCF');
export const getChampionShipsGradeCF = stored('mChampionShipsGradeCF');
export const getPrisonServerCF = stored('mPrisonServerCF');
export const getPrisonAllLvlCF = stored('mPrisonAllLvlCF');
export const getLeagueBattleServerCF = stored('mLeagueBattleServerCF');
export const getFakeReport = stored('mFakeReport');

// Whole maps and lists, undefined until the server sent them.
export const getVpktournamentscoreawardList = () => configDb.vPkTournamentScoreAward;
/**
 * A later block that brings this map replaces it as a whole, so a reference kept from before goes
 * stale; call again instead. Changes made to the map would reach every other reader.
 */
export const getAllSaleItemCF = () => configDb.msaleitemcfMap;
export const getChargeCF = () => configDb.vchargecfList;
export const getVipPrivilegeCF = () => configDb.vVipPrivilegeCF;
export const getDaySignActiveCF = () => configDb.mDaySignActiveCF;
export const getDaySignActvieDetailMap = () => configDb.mDaySignActvieDetailMap;
export const getNoticeScrollMsgCF = () => configDb.mScrollMsgCF;
export const getNoticeContentCF = () => configDb.mScrollSubMsgCF;
export const getTWeekWelfareActiveCF = () => configDb.mWeekWelfareActiveCF;
export const getTMonthWelfareActiveCF = () => configDb.mMonthWelfareActiveCF;
export const getDragonPassCF = () => configDb.vDragonPassCF;
export const getRebateCF = () => configDb.mRebateCF;
export const getCaveSpringServerAllCF = () => configDb.mCaveSpringServerCFmap;
export const getNightPeakServersAllCF = () => configDb.mNightPeakServersCF;
export const getAllChampionShipsServerCF = () => configDb.mChampionShipsServerCF;
export const getAllChampionShipsGradeCF = () => configDb.mChampionShipsGradeCF;

/**
 * The version map is the one entry that `setLocalConfig` merges instead of replacing, so modules
 * missing from a later block keep their version. '' means that none is known.
 */
export const getModuleVersion = (module: number): string => configDb.mmoduleversionMap?.[module] ?? '';
/**
 * `zoneModules` makes an entry for each of these even when no version is stored; its value is then
 * ''.
 */
const ZONE_MODULES = [ZONE_MODULE_ITEM, ZONE_MODULE_KERNEL_NUMBER, ZONE_MODULE_MESSAGE, ZONE_MODULE_MAP];
/** Versions of the zone's configuration that this device already has: those that whoever enters a zone names. */
export const zoneModules = (): Record<number, string> =>
  Object.fromEntries(ZONE_MODULES.map((module) => [module, getModuleVersion(module)]));

/** The book that teaches a formation. */
export function getItemCFbyEmbattleID(formation: number) {
  // Goes through the item map until the first match, so the cost grows with the number of items.
  // Before the items arrive it searches an empty object and finds nothing.
  const book = Object.values(configDb.mitemcfMap ?? {}).find(
    (item) => item.shitemtype === ITEMTYPE_AURABOOK && item.shsubitemtype === formation,
  );
  // The match is the store's own record, hence the copy. Without a match the result is undefined,
  // not null as from `getItemCF`.
  return book && copyAll(book);
}

/** The rising prices of bought attempts. */
export const getBuyTournamentTimesCF = (kind: number) => getConfigStruct('buytournamenttimescfMap', kind)?.vbuytimes ?? null;

/**
 * An unknown sale also gives 0, so 0 alone doesn't tell whether the sale exists.
 */
export const getItemPrice = (sale: number): number => getConfigStruct('msaleitemcfMap', sale)?.irawsalemoney ?? 0;

/**
 * The three maps differ in their ids but keep the drops in the same field, so one reader serves
 * them all. It returns the stored value, not a copy.
 */
const drops = (key: 'mpvedropcfMap' | 'mpvefwindropcfMap' | 'mPveidledropcfMap') => (id: Id) =>
  getConfigStruct(key, id)?.vpvedropmetacf ?? null;
export const getDropInfoCF = drops('mpvedropcfMap');
export const getFWinPveDropInfoCF = drops('mpvefwindropcfMap');
export const getIdleDropInfoCF = drops('mPveidledropcfMap');

export const getAllTaskCF = (type: number) => getConfigStruct('malltaskcfMap', type)?.mtaskcf ?? null;
/**
 * Copies just the one task, while `getAllTaskCF` hands out the stored map of its type. A missing
 * type or task gives null.
 */
export const getTaskInfoCF = (type: number, task: number) => copyAll(getAllTaskCF(type)?.[task] ?? null);

/** The channel's own product id of an offer. */
export const getChannelSkuid = (sku: number) => getConfigStruct('mskucfMap', sku)?.ichannelidskuid;

/** What the App Store calls the first offers, by their ids; 0 where it has none. */
const appleProducts = [0, 1, 2, 3, 4, 5, 6, 7, 0, 0, 8, 9, 10, 11, 8, 9, 10, 11, 11, 11, 11];
/** The App Store's product id of an offer; '' for what isn't sold there. */
export function getAppleSkuid(sku: number): string {
  // An offer without a record in the store is looked up under row 0; a missing row gives '', which
  // leads to the fallback below.
  const listed = getStringValue('channelskuid', getChannelSkuid(sku) ?? 0, 'apple_id');
  // Several offers can share a product: 10 and 14 both give 8. Offers past the end of the list
  // give undefined and are treated like those with 0.
  const product = appleProducts[sku];
  // The table's id wins over the built one. The number is padded to three digits, so product 8
  // ends in 008.
  return listed || (product ? `ruvik_gx${String(product).padStart(3, '0')}` : '');
}

export const getmTypeKpiActiveCF = (type: number) => getConfigStruct('mTypeKpiActiveCF', type)?.mkpiactivecf ?? null;

/** The newest great wheel and its prizes. */
export const getLastLuckTurnTabelHighCFAndDetail = () =>
  [
    Object.values(configDb.mLuckyTurnTableHighCF ?? {}).at(-1),
    Object.values(configDb.mLuckyTurnTableHighDetailMap ?? {}).at(-1),
  ] as const;

/**
 * Levels count from 1 and the list from 0, so level 1 reads entry 0. Level 0 or one past the end
 * gets the fallback text.
 */
export const getCareerClassName = (level: number): string =>
  configDb.vCareerPrivilegeCF?.[level - 1]?.scareerdesc ?? getTips('nohistory');
