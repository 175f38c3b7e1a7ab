/** Which resources share a key. A path alone is one resource; a list keeps its order, and callers ask by place. */
type Paths = string | readonly string[];

/**
 * Counts from 1 with at least two digits, while places count from 0: `numbered('effect/buff/buff',
 * 11)` gives `buff01` to `buff11`, and place 0 holds `buff01`.
 */
const numbered = (path: string, count: number): string[] =>
  Array.from({ length: count }, (_, i) => path + String(i + 1).padStart(2, '0'));

/** Atlases, below "atlas/". */
export const atlasTable = {
  incdeceff: 'common/fight/incdeceff',
  buff: 'skill/buff',
  frame: 'common/frame/frame',
  smallicon: 'common/smallicon/smallicon',
  items: ['bag/item01'],
  pethead: ['pethead', 'pethead_2', 'pethead_3'],
  beautyhead: ['beauty/beautyhead'],
  rolehead: ['role'],
  skill: ['skill/skill01'],
  equip: ['equip/equipicon', 'equip/equipitem'],
  embattle: ['embattle/embattle'],
  banner: [
    'banner/activitybanner_1',
    'banner/activitybanner_2',
    'banner/activitybanner_3',
    'banner/noticebanner_2',
    'banner/noticebanner_1',
  ],
  skin: ['skinicon'],
  generalskin: ['generalskin'],
  secret: 'common/secret/secret',
  eventbg: 'common/eventbg/eventbg',
  mysteryboxpiece: 'common/mysteryboxpiece/mysteryboxpetpiece',
  mainscene: 'main/main',
  mainsecond: 'main2/main2',
  chapterbg: 'common/chapterbg/pvechapterbg',
} as const satisfies Record<string, Paths>;
/**
 * The table is checked with `satisfies` instead of being annotated, so its keys and the difference
 * between a path and a list stay in the type. The manager's `AtlasEntry` relies on that to return
 * one atlas or a list.
 */
export type AtlasKey = keyof typeof atlasTable;

/**
 * Filled together in the first loading stage. An atlas outside this list, such as `secret`, reads
 * as null until `getAtlasCacheAsyn` has asked for it.
 */
export const bootAtlases: readonly AtlasKey[] = [
  'incdeceff',
  'buff',
  'frame',
  'smallicon',
  'items',
  'pethead',
  'beautyhead',
  'rolehead',
  'skill',
  'equip',
  'embattle',
  'banner',
  'skin',
  'generalskin',
];

/**
 * Kept by name in the manager's `boot` map, apart from the groups with a capacity, so neither a
 * full group nor a reset between scenes drops them.
 */
export const bootSkeletons = ['beauty_05', 'mainani01', 'mainani02', 'mainani03', 'mainani04', 'mainani05'] as const;

/** Prefabs, below "prefabs/". The early ones come with the logo, the next after the log-in, the late ones while the player signs in. */
export const earlyPrefabs = {
  waiting: 'waiting',
  blacklayer: 'blacklayer',
  clickeffect: 'effect/scene/clickeffect',
  toast: [
    'toastItem',
    'getawardtips',
    'effect/scene/power',
    'effect/scene/petals',
    'achievement/achievetip',
    'toasttips',
    'bufftoastitem',
  ],
  tipspanel: 'common/yesnocommonpanel',
  webviewpanel: 'common/commonwebviewpanel',
} as const satisfies Record<string, Paths>;

/**
 * A list of one is still a list: without a place `getPrefabCache('petSkill')` returns an array,
 * with place 0 the prefab. New paths belong at the end, since callers count on the places before
 * them.
 */
export const loginPrefabs = {
  awardPanel: 'common/commonawardpanel',
  itemlabel: 'common/itemlabel',
  itemlabelmainscene: 'common/itemlabelmainscene',
  redpoint: ['redpoint', 'redpointlight'],
  vip: ['vip/vippanel', 'vip/vipicon'],
  pet: ['pet/petspine', 'pet/pethead'],
  petSkill: ['pet/petskill'],
  beauty: ['beauty/beautyspine'],
  bag: ['bag/giftgotpanel', 'bag/acquirewaypanel'],
  item: ['item/item_new', 'playerhead', 'equip/equipitem'],
  help: ['common/commonhelppanel', 'common/commontipdialog', 'common/commontipdialogpanel'],
  newguide: ['common/newguide', 'common/conversation'],
  commoniteminfo: ['common/commonbeautyinfopanel', 'common/commoniteminfopanel', 'common/commongeneralinfopanel'],
} as const satisfies Record<string, Paths>;

/**
 * Not every list is sorted by name: in `equipeffect` the two `04` effects stand last, so `red04`
 * is place 6 and `jin01` place 3. Sorting them would hand callers other effects.
 */
export const latePrefabs = {
  equipstar: ['equip/equipstar', 'pet/middlestar', 'pet/petstaritem', 'pet/emptystar', 'staritem'],
  equipeffect: [
    'effect/scene/equipmenteffect_red01',
    'effect/scene/equipmenteffect_red02',
    'effect/scene/equipmenteffect_red03',
    'effect/scene/equipmenteffect_jin01',
    'effect/scene/equipmenteffect_jin02',
    'effect/scene/equipmenteffect_jin03',
    'effect/scene/equipmenteffect_red04',
    'effect/scene/equipmenteffect_jin04',
  ],
  equipattitem: 'equip/equipattitem',
  equippanel: 'common/commonequipinfopanel',
  equipcomparepanel: 'common/commonequipcomparepanel',
  pveLinePanel: 'pve/pvelinepanel',
  generalNameLabel: 'common/generalnamelabel',
  pveresult: 'pve/pveresult',
  noticepanel: 'notice/noticepanel',
  chatsys: ['chatsystem/chatsysitem', 'chatsystem/chatsyspanel'],
  eventani: ['guaji_1/qiyu_01', 'guaji_1/qiyu_04'],
  mainactivity: ['mainactivity/activitycontentbg'],
} as const satisfies Record<string, Paths>;

/** What the actions of every battle are made of; each is kept under its own name. */
const ACTIONS = [
  'hpnumber',
  'hpgreen',
  'hpcrit',
  'die',
  'relive',
  'roundIn_01',
  'roundIn_02',
  'roundIn_03',
  'preattack',
  'normalAttack',
  'hurt',
  'prebuff',
  'prebuffmunis',
  'incbuffitem',
  'decbuffitem',
  'skillname',
  'specialskill',
];

/** What the battle's scene asks for by itself. */
export const battleIcons = ['effect/buffitem', 'effect/embattlebuffitem', 'pve/fighthead'] as const;

/** Effects of every battle, loaded in this order. */
export const battlePrefabs = {
  ...(Object.fromEntries(ACTIONS.map((name) => [name, `effect/${name}`])) as Record<never, string>),
  changehead01: 'effect/changehead01',
  changehead02: 'effect/changehead02',
  exchangeeff: 'effect/exchangearrry',
  revivehpeff: 'effect/blood',
  diversioneff: 'effect/diversion',
  rebound02: 'effect/rebound02',
  recoverhp: 'effect/groupblood',
  headhelpani: ['effect/block', 'effect/block02'],
  groupreviveani: ['effect/grouprevive01', 'effect/grouprevive02'],
  fightstart: ['effect/fightstart/fightstart', 'effect/fightstart/fightstart_01'],
  buff: numbered('effect/buff/buff', 11),
  bigskill: ['effect/bigskill/bigskill_01', 'effect/bigskill/bigskill_02', 'effect/bigskill/bigskill_03'],
  helpsmoke: ['effect/helpsmoke01', 'effect/helpsmoke02'],
  verdict: 'effect/scene/fightresult',
  naturetype: ['effect/restraint_posui', 'effect/restraint_shui', 'effect/restraint_huo', 'effect/restraint_mu'],
} as const satisfies Record<string, Paths>;

/**
 * The numbers have gaps, and each becomes a key of its own: 2 gives `skillhurt02` at
 * `effect/skillhurt/skillhurt02`. A number left out, such as 15, has no paths; the battle's loader
 * then reports an error and counts the key as done, so that loading still ends.
 */
const hurtEffects = [2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 17, 18, 19, 22, 24, 26, 28, 32, 33, 35, 36, 37, 42, 43, 47, 48];

/** Effects of single skills, loaded when a battle report names them. */
const skillPrefabs: Record<string, Paths> = {
  beatyfieldskill1: 'effect/bigskill/bigskill_04',
  ...Object.fromEntries(numbered('skill', 9).map((key) => [key, `effect/skill/${key}`])),
  ...Object.fromEntries(
    hurtEffects.map((number) => `skillhurt${String(number).padStart(2, '0')}`).map((key) => [key, `effect/skillhurt/${key}`]),
  ),
};

/**
 * In no batch that is loaded ahead; it is here so that `getPrefabCacheAsyn` finds its path when
 * somebody first asks.
 */
const onDemand = { loading: 'common/loading' } as const;

/**
 * With a key in two tables the later one would win here, yet both batches would write to the same
 * cache entry. Keys must also differ from those of `battlePrefabs`, because the end of a battle
 * deletes these from the shared cache.
 */
const sharedPrefabs = { ...onDemand, ...earlyPrefabs, ...loginPrefabs, ...latePrefabs };
/**
 * Names from `ACTIONS` and the keys of single skills are missing from this type, as their tables
 * are built at run time. That is why the manager's methods accept other strings as well.
 */
export type PrefabKey = keyof typeof sharedPrefabs | keyof typeof battlePrefabs;

/**
 * Undefined for keys of battles and skills; `getPrefabCacheAsyn` then takes the key itself as the
 * path below "prefabs/".
 */
export const sharedPaths = (key: string): Paths | undefined => (sharedPrefabs as Record<string, Paths>)[key];
/**
 * Looks among the effects of every battle first, then among those of single skills; undefined when
 * neither knows the key, which callers have to handle.
 */
export const battlePaths = (key: string): Paths | undefined => (battlePrefabs as Record<string, Paths>)[key] ?? skillPrefabs[key];
