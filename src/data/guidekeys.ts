/** The scripted guides for first-time players. */
export const GuideSceneType = {
  DailyTaskGuide: 0,
  PveOpenLvGuide: 1,
  PetFirstGuide: 2,
  PveFirstGuide: 3,
  BeautyFirstGuide: 4,
  CareerFirstGuide: 5,
  SchoolFirstGuide: 6,
  SchoolSecondStepGuide: 7,
  PveBackMainSceneAfterFight: 8,
  WantedFirstGuide: 9,
  BagFirstGuide: 10,
  PetSamsaraFirstGuide: 11,
  MysteryShopFirstGuide: 12,
  DarkNightBattleFieldFirstGuide: 13,
  FlyGledeFirstGuide: 14,
} as const;

/** Hints of first use that the device remembers for each player; they show up to level `GUIDE_MAX_LV`. */
export const WAKE_GUIDE_KEY = {
  GUIDE_MAX_LV: 50,
  GUIDE_BEAUTY_NPC_ID: 'guide_beauty_npc_id',
  GUIDE_BEAUTY_GALAXY: 'guide_beauty_galaxy',
  GUIDE_PVE_FIRST_FAIL: 'guide_pve_first_fail',
  GUIDE_GHOST_VALLEY_FIRST: 'guide_ghost_valley_first',
  GUIDE_FAIRYLAND_FIRST: 'guide_fairyland_first',
  GUIDE_EQUIP_FIRST: 'guide_equip_first',
  GUIDE_OFFLINE_GAINS: 'guide_offline_gains',
  GUIDE_BAG_FIRST: 'guide_bag_first',
  GUIDE_ALTAR_FIRST: 'guide_altar_first',
  GUIDE_LUCKDIAL_FIRST: 'guide_luckdial_first',
  GUIDE_EVENT_FIRST: 'guide_event_first',
  GUIDE_SSR_IN_TEAM: 'guide_ssr_in_team',
  GUIDE_FIRST_BEAUTY_FAIL: 'guide_first_beauty_fail',
  GUIDE_FIRST_BEAUTY_FIELD: 'guide_first_beauty_field',
  GUIDE_FIRST_BEAUTY_GUESS: 'guide_first_beauty_guess',
  GUIDE_FIRST_QUICK_KILL: 'guide_first_quick_kill',
  GUIDE_FIRST_TALENT: 'guide_first_talent',
  GUIDE_FIRST_KING_PEAK: 'guide_first_king_peak',
  GUIDE_FIRST_WORLD_BOSS: 'guide_first_world_boss',
  GUIDE_FIRST_DIVINATION: 'guide_first_divination',
  GUIDE_FIRST_SUPERCHARGE: 'guide_first_supercharge',
  GUIDE_FIRST_SUPERCHARGE_SHOW: 'guide_first_supercharge_show',
  GUIDE_PVP_FIRST: 'guide_pvp_first',
  GUIDE_PET_UPGRADE_FIRST: 'guide_pet_upgrade_first',
  GUIDE_TEN_LOTTERY_FIRST: 'guide_ten_lottery_first',
  GUIDE_PRIVACY_FIRST: 'guide_privacy_first',
  GUIDE_FIRST_MATRIX: 'guide_first_matrix',
} as const;

/** The device remembers under this name which beauty has introduced herself last. */
export const INTRODUCED = 'introduced';
/** And under this one the achievements of which the player hasn't heard. */
export const UNTOLD = 'untoldhonors';
/** The system guide whose record means that the player has been here today. */
export const GB_HAD_LOGIN_TODAY = 9999;
