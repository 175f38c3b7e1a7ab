/** Small enumerations and values that several features share. */

// Time and speed

/** Seconds. */
export const CommonTab = { day_sec: 86400, hour_sec: 3600, min_sec: 60 } as const;
/** Time scale of a battle for the player's speed setting 1 and 2. */
export const FightSpeed = { Normal: 1.8, Speed2: 2.5 } as const;

// Battle

/** Kind of the battle about to be played: it decides where the result panel leads and what it shows. */
export const FightType = {
  Pve: 0,
  Pvp: 1,
  PveFB: 2,
  PveYL: 3,
  PvpMarray: 4,
  PvpDark: 5,
  PveChaseKill: 6,
  PveBOSS: 7,
  PvePlayer: 8,
  PveGV: 9,
  PveLeagueInstance: 10,
  PvpNight: 11,
  PvpFriend: 12,
  PvpIntruder: 13,
  PvpIntruderBoss: 14,
  PvpPrison: 15,
  PvpComm: 16,
  PveWorldBoss: 17,
  PvpChampionships: 18,
  PveWarTemple: 19,
  PvpHighLadder: 20,
  PvpAttGV: 21,
} as const;

export const heroStatus = { Normal: 0, Fighting: 1, Dead: 2, Leave: 3 } as const;
/** Contests that remember the choice to skip the battle. */
export const GB_FIGHT_SKIP_TYPE = {
  MARRY: 1,
  SCHOOL: 2,
  DARK_NIGHT: 3,
  NIGHT_PEAK: 4,
  CHAMPIONSHIPS: 5,
  HIGHLADDER: 6,
  LEAGUE_WAR: 7,
  PRISON: 8,
  NIGHT_PEAK_BOUT: 9,
} as const;
export const MoveDir = { UP: 0, DOWN: 1, LEFT: 2, RIGHT: 3 } as const;
export const Direction = { None: 0, Up: 1, Down: 2, Left: 3, Right: 4 } as const;
/** Layer of the ghost valley from which a battle may be skipped. */
export const GHOST_VALLEY_SKIP_NEED_LAYER = 3;

// Generals, beauties and their pictures

export const petType = { petHead: 1, petBody: 2, petFightBody: 3, petFightSmallBody: 4 } as const;
export const Res_Name = {
  PNG: '.png',
  ROLE: 'role_',
  ROLEHEAD: 'role_head_',
  BEAUTY: 'beauty_',
  BEAUTYHEAD: 'beauty_head_',
  ITEM: 'item_',
  SKILL: 'skill',
  EQUIP: 'equip_',
} as const;
export const PET_TYPE = { TAB_PET: 0, TAB_PIECE: 1, TAB_TOTAL: 2 } as const;
export const PET_HEAD_TYPE = { PET_LIST: 0, PET_LineHead: 1 } as const;
export const PetSearchType = { Search_Self: 100, Search_Other: 101 } as const;
export const OtherTeamDataType = {
  Other_All: 0,
  Other_General: 1,
  Other_Beauty: 2,
  Other_Equip: 3,
  Other_Esoterica: 4,
  Other_Fate: 5,
} as const;
export const SPINE_TYPE = { PET: 0, BEAUTY: 1, MAINSCENE: 2, OTHER: 3 } as const;
/** The ordinary tower of the ghost valley, and those of the elements. */
export const ATT_TYPE = { ATT_ALL: 0, ATT_FIRE: 1, ATT_WOOD: 2, ATT_WATER: 3, ATT_TOTAL: 4 } as const;
/** The filter for those of none of the three elements, and the element that the tables give them. */
export const [ATT_OTHER, ATTR_CATEGORY_OTHER] = [5, 4];
export const CHOOSE_PET_PANEL_TYPE = {
  PANEL_TYPE_CONVERT: 0,
  PANEL_TYPE_COMMON: 1,
  PANEL_TYPE_COMPOSE: 2,
  PANEL_TYPE_8CONVERT: 3,
} as const;
export const PET_TRAIN_TabType = { Tab_Lv: 0, Tab_Class: 1, Tab_Star: 2, Tab_Equip: 3, Tab_ALL: 4 } as const;
export const EMBATTLE_STATUS = { NOT_ABLE: 0, NOT_USE: 1, USING: 2, UNOPEN: 3 } as const;
/** The beauties of the battlefield skill, in the order of their entrance. */
export const EMBATTLE_BEAUTY_IDS = [30005, 30004, 30006, 30007, 30008] as const;

// Items, equipment and bag

/** Kinds of ids beside the item types of the protocol. */
export const ITEM_TYPE = { UNDEFINED: -1, SPECIAL_GENERAL: -2, SPECIAL_GENERAL_CHIP: -3, SPECIAL_EQUIPMENT: -4 } as const;
/** The material for training equipment, and its key among chosen pieces of equipment, where it must not meet their ids. */
export const ITEM_YUN_TIE = 27;
export const ITEM_YUN_TIE_ALIAS = -27;
export const EquipPanelType = {
  EquipPutOn: 1,
  EquipPutOff: 2,
  EquipOnlyTrain: 3,
  EquipSearch: 4,
  EquipOwnButNotEquiped: 5,
  EquipExhibition: 6,
} as const;
export const EQUIP_INFO_MODE = {
  DEFAULT: 0,
  PUT_IN: 1,
  STRENG_ENABLE_SHOW: 2,
  STRENG_ENABLE_NOTSHOW: 3,
  NO_BUTTON: 4,
} as const;
/** Text key and id of each way to sort equipment. */
export const EQUIP_SORT_SPEC_MODE = {
  ALL: ['sortall', 100],
  LEVEL: ['sortlevel', 101],
  STAR: ['sortstar', 102],
  CLASS: ['sortclass', 103],
} as const;
export const EQUIP_TRANS_TYPE = { LEVEL: 1, STAR: 2, CLASS: 3 } as const;
export const SortMenuType = {
  AllSort: 0,
  EquipmentSort: 1,
  MaterialSort: 2,
  DebrisSort: 3,
  OthersSort: 4,
  Sort_All: 5,
} as const;
/** Category of the main tasks that end the guide to equipment. */
export const TASK_CATEGORY_EQUIP = 242;

// Buying and awards

export const BuyType = {
  BuyVit: 1,
  BuySecretTally: 2,
  BuyItem: 3,
  BuySaleItem: 4,
  BuyCateGory: 5,
  BuyMagicHerb: 6,
  ExchangeKpi: 7,
  BuyPrisonCureBadge: 8,
  LuckyExchangeKpi: 9,
  BuyHighLadderChallengeTimes: 10,
} as const;
export const CommAwardType = { Open: 1, Buy: 2, Preview: 3, Choose: 4, PrestigeScore: 20 } as const;
export const commonAwardDataType = {
  pveBoxData: 0,
  dailyBoxData: 1,
  vipGiftData: 2,
  packetItemData: 3,
  DismissGeneralPreviewData: 4,
  DismissGeneralData: 5,
  itemrestore: 6,
  weeklyBoxData: 7,
  treasureData: 8,
  skyFallingData: 9,
} as const;
export const RECEIVE_STATUS = { HAS_NOT_RECEIVED: 0, CAN_RECEIVE: 1, HAS_RECEIVED: 2 } as const;
export const FontColor = {
  WHITE: '#FFFFFF',
  GREEN: '#4EEA6B',
  BLUE: '#24B1FF',
  PURPLE: '#A338AA',
  GOLD: '#F9B522',
  RED: '#FF411C',
  GREEN_LIGHT: '#5C8F6C',
  BLUE_LIGHT: '#5AA3E7',
  PURPLE_LIGHT: '#B37ACE',
  GOLD_LIGHT: '#D8B63C',
  FONT_GOLD: '#FFEDD0',
  GREEN_DEEP: '#00FF00',
  BLUE_DEEP: '#3366FF',
  PURPLE_DEEP: '#C12FDB',
  GOLD_DEEP: '#6E2A09',
} as const;

// Loading

export const LoadingCfgStatus = { CfgStatus_1: 0, CfgStatus_2: 1, CfgStatus_3: 2, CfgStatus_4: 3, CfgStatus_ALL: 4 } as const;
export const LoadingResStatus = {
  ResStatus_1: 0,
  ResStatus_2: 1,
  ResStatus_3: 2,
  ResStatus_4: 3,
  ResStatus_5: 4,
  ResStatus_ALL: 5,
} as const;
export const ServerCfgStatus = {
  SCfgStatus_None: 0,
  SCfgStatus_1: 1,
  SCfgStatus_2: 2,
  SCfgStatus_3: 3,
  SCfgStatus_ALL: 4,
} as const;
export const CONF_DATA_FILE_NAME = 'confdata.bin';

// Other features

/** Places among the badges of a notice. */
export const NOTICE_TITLE_STATUS = { NEW: 0, HOT: 1, IMPORTANT: 2 } as const;
/** Kinds of rows below a notice, as the server numbers them. */
export const NOTICE_EXT_DATA_TYPE = { RICH_TEXT: 0, BUTTON: 1, URL: 2 } as const;
export const GHOST_VALLEY_MODE = { PASSED: 0, CURRENT: 1, LOCK: 2, CLOUD: 3 } as const;
export const LEAGUEWAR_STAGE_TYPE = {
  TYPE_SIGNUP: 1,
  TYPE_MATCHING: 2,
  TYPE_PREPARE: 3,
  TYPE_FIGHT: 4,
  TYPE_END: 5,
  TYPE_ERROR: 6,
  TYPE_CLOSE: 7,
  TYPE_NOSIGNUP: 8,
} as const;
export const WORLD_BOSS_RANK_TYPE = { HURT: 0, LEAGUE: 1, GROUP: 2 } as const;
export const PLAYER_ATTR_TYPE = { ENERGY: 1, SECRETTALLY: 2, ACT_POINT: 3, IDLE_AWARD: 4 } as const;
/** Where the second city map starts when it is entered anew. */
export const SECOND_SCENE_DEFAULT_POS = -980;

/** What loading and screens set for others to read. */
export const shared = {
  LOCAL_RES_INIT_FINISH: false,
  FIGHT_SCENE_RES_LOAD_FINISH: false,
};
