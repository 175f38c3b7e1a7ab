import {
  csvLoaded,
  type ListTable,
  loadCsv,
  loadCsvExtra,
  loadCsvForArray,
  loadCsvNoUniqueKey,
  type RowTable,
  type TextTable,
} from '../csvloader';

export { areTablesLoading } from '../csvloader';

// The shipped tables by store key, in the four stages in which the zone choice loads them.
const stages = [
  {
    errocodestring: [loadCsv, 'errorCodeString'],
    ruleDesc: [loadCsv, 't_rule_desc'],
    plotbg: [loadCsv, 't_plot_bg'],
    plottalk: [loadCsvNoUniqueKey, 't_plot'],
    userLevel: [loadCsv, 't_user_level'],
    guidance: [loadCsvForArray, 't_guidance'],
    newguide: [loadCsv, 't_new_guide'],
    insidenewguide: [loadCsvForArray, 't_inner_guide'],
    pvelevelguide: [loadCsv, 'pve_levelguide'],
    equipbase: [loadCsv, 't_equip'],
    equipstrength: [loadCsvForArray, 't_equip_up_lvl'],
    equipclass: [loadCsvForArray, 't_equip_up_class'],
    equipstar: [loadCsvForArray, 't_equip_up_star'],
    equipsuit: [loadCsv, 't_equip_suit'],
    equipmaster: [loadCsvForArray, 't_equip_master'],
    pvesysopen: [loadCsv, 't_sys_open'],
  },
  {
    baseatt: [loadCsv, 't_att'],
    buff: [loadCsv, 'buff'],
    petskillbase: [loadCsv, 't_skill_base'],
    petskilllv: [loadCsvForArray, 't_skill_lvl'],
    petskillmaxlv: [loadCsvNoUniqueKey, 't_skill_max_lvl'],
    petbase: [loadCsv, 't_general_base'],
    petlv: [loadCsv, 't_general_level'],
    petclass: [loadCsvNoUniqueKey, 't_general_class'],
    petquality: [loadCsvNoUniqueKey, 't_general_quality'],
    petspeciesclass: [loadCsv, 't_species_class'],
    petstar: [loadCsvNoUniqueKey, 't_general_star'],
    petgroup: [loadCsv, 't_fate_conf'],
    petrecommendsuit: [loadCsvForArray, 't_general_recommend_suit'],
    monsterConfig: [loadCsv, 't_monster_conf'],
    activedes: [loadCsv, 't_active_desc'],
    mysteryboxpos: [loadCsvForArray, 'mysterybox_pos'],
    talentbase: [loadCsv, 't_talent_base'],
    talentlv: [loadCsv, 't_talent_lvl'],
  },
  {
    beautybase: [loadCsv, 't_beauty_base'],
    beautyskin: [loadCsvForArray, 't_beauty_skin'],
    petskin: [loadCsvForArray, 't_general_skin'],
    beautymeililv: [loadCsv, 't_glamour_level'],
    beautytalk: [loadCsv, 't_talk'],
    beautychat: [loadCsvNoUniqueKey, 't_beauty_chat'],
    beautybattlefield: [loadCsv, 't_beauty_battlefield'],
    starts: [loadCsv, 't_beauty_stars'],
    startsgrid: [loadCsv, 't_beauty_stars_grid'],
    startsextattr: [loadCsv, 't_beauty_stars_ex_attr'],
    pvemap: [loadCsv, 't_pve_map'],
    pvelevel: [loadCsvNoUniqueKey, 't_pve_lvl'],
    pvefb: [loadCsvForArray, 't_instance'],
    pvebeauty: [loadCsv, 't_pve_beauty_lvl'],
    pvemapopen: [loadCsv, 't_pve_mapopen'],
    itemsAcquireWay: [loadCsvForArray, 't_itemapproach'],
  },
  {
    schoolbase: [loadCsv, 't_sect'],
    schoolprestige: [loadCsvForArray, 't_prestige_lvl'],
    sbcdaward: [loadCsv, 't_sectrank_cd_award'],
    sbdayaward: [loadCsv, 't_sectrank_day_award'],
    sbrankaward: [loadCsv, 't_sectrank_history_award'],
    schoolevent: [loadCsvForArray, 't_sect_event'],
    schooleventitem: [loadCsv, 't_sect_event_item'],
    travelGrid: [loadCsv, 't_travel_grid'],
    travelRandomGrid: [loadCsvForArray, 't_travel_rand_grid'],
    travelBeauty: [loadCsvForArray, 't_travel_beauty'],
    travelspy: [loadCsv, 't_spy'],
    leaguebase: [loadCsv, 't_league_base'],
    leaguebuilding: [loadCsvForArray, 't_league_building'],
    leagueskillup: [loadCsvForArray, 't_league_skill_up'],
    achievebase: [loadCsv, 't_achieve'],
    auraBase: [loadCsv, 't_aura_base'],
    auraLvl: [loadCsvForArray, 't_aura_lvl'],
    leagueinstance: [loadCsvForArray, 't_league_instance'],
    leagueinstancerankaward: [loadCsvForArray, 't_league_instance_rank_award'],
    carnivaldaydesc: [loadCsv, 't_carnival_day_desc'],
    channelskuid: [loadCsv, 't_channel_skuid'],
    fairyland: [loadCsvForArray, 't_fairyland_building'],
    wantstrong: [loadCsv, 't_want_strong'],
    getresources: [loadCsv, 't_get_resources'],
    recommendlineup: [loadCsv, 't_recommend_lineup'],
    faq: [loadCsv, 't_faq'],
    faqcontent: [loadCsv, 't_faq_content'],
    glamouralllevelattr: [loadCsv, 't_glamour_all_level_attr'],
    entershop: [loadCsv, 't_enter_shop'],
    leagueoverlordboss: [loadCsv, 't_league_overlord_boss'],
    sacrificematrix: [loadCsvForArray, 't_sacrifice_matrix'],
  },
] as const;

type Stages = typeof stages;
type Loads = Stages[0] & Stages[1] & Stages[2] & Stages[3];
type KeyOf<T> = { [K in keyof Loads]: ReturnType<Loads[K][0]> extends T ? K : never }[keyof Loads];

/** Store keys of the tables with one row per key, and of those with a list of rows per key. */
export type RowTableKey = KeyOf<RowTable>;
export type ListTableKey = KeyOf<ListTable>;
export type TableKey = keyof Loads | 'tipsdata';

type ConfigCsv = { [K in RowTableKey]?: RowTable } & { [K in ListTableKey]?: ListTable } & { tipsdata?: TextTable };

/** The shipped tables; an entry appears, still empty, when its load starts. */
export const configCSV: ConfigCsv = {};

/** The texts that the very first screens need. */
export function loadTipsString() {
  configCSV.tipsdata = loadCsvExtra('string');
  configCSV.errocodestring = loadCsv('errorCodeString');
}

function loadStage(stage: number) {
  for (const [key, [loader, name]] of Object.entries(stages[stage] ?? {})) Object.assign(configCSV, { [key]: loader(name) });
}

/** The turn of the stage that was asked for last; all others come before it. */
let lastStage: Promise<unknown> = Promise.resolve();

/** Starts the loads of one stage after half a second; `done` follows at once and doesn't wait for their end. */
export function loadBaseConfData(stage: number, done: () => void) {
  lastStage = new Promise<void>((resolve) => {
    setTimeout(() => {
      loadStage(stage);
      resolve();
      done();
    }, 500);
  });
}

/** Loads every table now and resolves when all are filled: for tests, tools and the local server. */
export async function loadAllTables() {
  loadTipsString();
  stages.forEach((_, stage) => {
    loadStage(stage);
  });
  await csvLoaded();
}

/** Resolves when the tables asked for so far are filled. */
export const tablesLoaded = csvLoaded;

/** Resolves when the stages that still wait for their turn are filled, too. */
export const stagesLoaded = () => lastStage.then(csvLoaded);

/** Store key, loader and file of every stage table, for checks. */
export const shippedTables = (): [TableKey, (name: string) => RowTable | ListTable, string][] =>
  stages.flatMap((stage) => Object.entries(stage).map(([key, [loader, name]]) => [key as TableKey, loader, name] as never));
