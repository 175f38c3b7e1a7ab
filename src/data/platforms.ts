/** The channels through which the game reaches players, by the platform id of a build. */
export const SDK_PLATFORM = {
  VARNEL_ANDROID: 2020,
  CHUANG_KU_ANDROID: 2021,
  CHUANG_KU_ANDROID_MAINLAND: 2022,
  UC_ANDROID: 2023,
  VIVO_ANDROID: 2024,
  OPPO_ANDROID: 2025,
  YYB_ANDROID: 2026,
  XIAOMI_ANDROID: 2027,
  HUAWEI_ANDROID: 2028,
  MEIZU_ANDROID: 2029,
  QIHOO_ANDROID: 2030,
  QUICK_ANDROID: 2031,
  QIANGUO_ANDROID: 2032,
  YAYAWAN_ANDROID: 2033,
  M4399_WEB: 3020,
  VIVO_WEB: 3021,
  OPPO_WEB: 3022,
  WX_WEB: 3023,
  QQ_WEB: 3024,
  HUAWEI_WEB: 3025,
  TOUTIAO_WEB: 3026,
  CRAZY_WEB: 3027,
  XIAOMI_WEB: 3028,
  MEIZU_WEB: 3029,
  VARNEL_WEB: 3030,
  UC_WEB: 3031,
  BILIBILI_WEB: 3032,
  QUNHEI_WEB: 3033,
  SDW_WEB: 3034,
  M360_WEB: 3035,
  M3TANG_WEB: 3036,
  LUDASHI_WEB: 3037,
  SOGO_WEB: 3038,
  KUAI_SHOU_WEB: 3039,
  CHUANG_KU_IOS: 5020,
  CHUANG_KU_ANDROID_MAINLAND_IOS: 5021,
  VARNEL_IOS: 5022,
  YAYAWAN_IOS: 5023,
} as const;

/** Here prices are in dollars, and the server tells in hundredths what somebody has charged or has to. */
export const CENT_PLATFORMS: readonly number[] = [SDK_PLATFORM.CHUANG_KU_ANDROID, SDK_PLATFORM.CHUANG_KU_IOS];

/** Campaign milestones that a channel is told of: level 1 of chapter 3, 5, 7, 10, 20 and 30 passed. */
export const CK_SDK_USER_EVENT = {
  P3_1: 'CK_import_LV3_1',
  P5_1: 'CK_import_LV5_1',
  P7_1: 'CK_import_LV7_1',
  P10_1: 'CK_import_LV10_1',
  P20_1: 'CK_import_LV20_1',
  P30_1: 'CK_import_LV30_1',
} as const;
