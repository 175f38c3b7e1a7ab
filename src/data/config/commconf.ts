import * as proto from '../../proto';
import { configDb } from './serverconfig';
import { getSpecialStringMap } from './texts';

/** A value of the common configuration, "" when the server has none. */
export const getCommConf = (key: string | null): string => (key && configDb.mzonecommcfMap?.[key]) || '';

/** NaN when missing, so that every comparison with it is false. */
export const getCommConfInt = (key: string): number => Number.parseInt(getCommConf(key), 10);

/**
 * Fills in a text's values of the common configuration: all of `{key}`, a part of `{key/60}`. A sentence about a value that
 * the server doesn't tell is left out.
 */
export const fillCommConf = (text: string): string =>
  text.replace(/[^。<>]+。?/g, (sentence) => {
    const value = (_: string, key: string, part = 1) => String(getCommConfInt(key) / part);
    const filled = sentence.replace(/\{(\w+)(?:\/(\d+))?\}/g, value);
    return filled.includes('NaN') ? '' : filled;
  });

const entries = (key: string): string[][] => {
  const value = getCommConf(key);
  return value ? value.split('|').map((entry) => entry.split(':')) : [];
};
const int = (text: string | undefined) => Number.parseInt(text ?? '', 10);

export const getGenaralRebornConsume = () => getCommConf(proto.COMMCONF_GENERAL_REBORN_CONSUME).split('|');

export const getGenaralCollectList = () => entries(proto.COMMCONF_GENERAL_COLLECT_SORT).map(([id]) => int(id));

export const getGenaralCollectListObj = () =>
  entries(proto.COMMCONF_GENERAL_COLLECT_SORT).map(([general, award, count]) => ({
    pettrationid: int(general),
    awardid: int(award),
    awardnum: int(count),
  }));

const positions = (key: string, first: number): Record<number, number> =>
  Object.fromEntries(entries(key).map(([id], i) => [int(id), i + first]));

export const getNotHavePetSortWeight = () => positions(proto.COMMCONF_GENERAL_DEFAULT_SORT, 1);
export const getBeautySortWeight = () => positions(proto.COMMCONF_BEAUTY_COURTYARD_TIPS, 0);

export const getBeautyCanGetInPveLevel = () => getCommConf(proto.COMMCONF_BEAUTY_COURTYARD_TIPS).split('|').length;

export function getLeagueTaskFixedAward(grade: number) {
  const award = entries(proto.COMMCONF_LEAGUE_TASK_FIXED_AWARD).find(([of]) => int(of) === grade);
  return {
    skillitemnum: award ? int(award[1]) : 0,
    storeitemnum: award ? int(award[2]) : 0,
    buildingnum: award ? int(award[3]) : 0,
  };
}

/** Points that are missing to the next treasure of the journey. */
export function flyingKiteTreasureDistance(score: number): number {
  const next = entries(proto.COMMCONF_FLYING_KITE_SCORE_AWARD).find(([threshold]) => int(threshold) > score);
  return next ? int(next[0]) - score : 0;
}

export interface ShopAttr {
  /** Also the text key of the shop's title. */
  name: string;
  shopPriceType: number;
  /** Item id of the currency. */
  moneyID: number;
  /** Price of a refresh; 0 when the shop has none. */
  moneyValue: number;
  moneytype: number;
}

// Name, price type, currency, shop type.
const shops: [string, number, number, number][] = [
  ['shellshop', proto.SHOP_PRICETYPE_SHELL, proto.ITEMID_SHELL_MONEY, proto.SHOP_TYPE_MIXED],
  ['dowryshop', proto.SHOP_PRICETYPE_BRIDE, proto.ITEMID_TOURNAMENT_BRIDE_SCORE, proto.SHOP_TYPE_BRIDE],
  ['schoolshop', proto.SHOP_PRICETYPE_HONOR, proto.ITEMID_HONOR, proto.SHOP_TYPE_HONOR],
  ['flygledeshop', proto.SHOP_PRICETYPE_FLYING_KITE, proto.ITEMID_FLY_SHOP, proto.SHOP_TYPE_FLYING_KITE],
  ['darknightshop', proto.SHOP_PRICETYPE_CAVE_SPRING, proto.ITEMID_SCORE_CAVE_SPRING, proto.SHOP_TYPE_CAVE_SPRING],
  ['normalshop', proto.SHOP_PRICETYPE_TONGBEI, proto.ITEMID_MONEY, proto.SHOP_TYPE_MIXED],
  ['leagueshop', proto.SHOP_PRICETYPE_LEAGUE_SHOP, proto.ITEMID_LEAGUE_SHOP_MONEY, proto.SHOP_TYPE_LEAGUE],
  ['soulstoneshop', proto.SHOP_PRICETYPE_SOUL_STONE, proto.ITEMID_SOUL_STONE, proto.SHOP_TYPE_SOUL_STONE],
  ['nightpeakshop', proto.SHOP_PRICETYPE_NIGHT_PEAK, proto.ITEMID_NIGHT_PEAK, proto.SHOP_TYPE_NIGHT_PEAK],
  ['kpishop', proto.SHOP_PRICETYPE_OTHER, 0, proto.SHOP_TYPE_MIXED],
  ['luckdialshop', proto.SHOP_PRICETYPE_LUCKY_TURNTABLE, proto.ITEMID_LUCKY_TURNTABLE_SHOP, proto.SHOP_TYPE_LUCKY_TURNTABLE],
  ['divinationshop', proto.SHOP_PRICETYPE_DIVINE, proto.ITEMID_DIVINE_SHOP_COIN, proto.SHOP_TYPE_DIVINE],
  ['beautyskinshop', proto.SHOP_PRICETYPE_SILK, proto.ITEMID_SILK, proto.SHOP_TYPE_BEAUTY_SKIN],
  ['beautyskinshop', proto.SHOP_PRICETYPE_SKY_SILK, proto.ITEMID_SKY_SILK, proto.SHOP_TYPE_BEAUTY_SKIN],
  ['laddershop', proto.SHOP_PRICETYPE_CROSS_LADDER_ITEM, proto.ITEMID_CROSS_LADDER, proto.SHOP_TYPE_CROSS_LADDER],
];

/** Name, currency and refresh price of the shop that sells for this price type. */
export function getShopAttr(priceType: number): ShopAttr | undefined {
  const shop = shops.find(([, type]) => type === Number(priceType));
  if (!shop) return undefined;
  const [name, shopPriceType, moneyID, moneytype] = shop;
  const price = int(getSpecialStringMap(getCommConf(proto.COMMCONF_SHOP_TYPE_RESET_BUY_LIMIT))[moneytype]) || 0;
  return { name, shopPriceType, moneyID, moneyValue: price, moneytype };
}
