/*
 * Checks the shipped CSV tables against the code that reads them, so that a broken row or an id
 * that leads nowhere fails here and not on a screen. The raw texts are tested first, as lines and
 * cells; the later tests work on the parsed tables, which beforeAll fills once for them all. The
 * lists given to test.each are built before that hook runs, so the link checks are functions that
 * look into a table only when called. Where a test collects offenders, it compares them with an
 * empty list, so that a failure names them.
 */
import { beforeAll, expect, test } from 'vitest';
import { configCSV, getDataBy1Key, getRowObject, getStringValue, loadAllTables, shippedTables, tablesLoaded } from './configdata';
import { loadCsv, type Row, type RowTable } from './csvloader';
import { fileLines } from './filelines';
import { MaxSceneID, SceneSkip } from './sceneskip';

/**
 * Eager, because test.each needs the paths while the tests are still being collected, before any
 * hook has run.
 */
const texts = import.meta.glob<string>('/assets/csv/*.csv', { query: '?raw', import: 'default', eager: true });
const code = import.meta.glob<string>('/{src,assets}/**/*.ts', { query: '?raw', import: 'default', eager: true });

let items: RowTable;
beforeAll(async () => {
  items = loadCsv('t_item');
  await loadAllTables();
  await tablesLoaded();
});

test.each(Object.entries(texts))('%s reads without loss', (path, text) => {
  const [header, ...rows] = fileLines(text);
  expect(rows.join()).not.toContain('\r');
  // The last piece must be empty, and pop takes it away before the rows are measured: left in, it
  // would count as a row of one column and fail the width check of any wider table.
  expect(rows.pop(), 'a line feed ends the file').toBe('');
  const columns = header.split(',');
  expect(new Set(columns).size).toBe(columns.length);
  // Cells part at every comma, with no regard to quotes, so a comma inside a text makes its row
  // too wide and is reported.
  expect(rows.filter((row) => row.split(',').length !== columns.length)).toEqual([]);
  expect(rows.length, path).toBeGreaterThan(0);
});

test('no row hides another one', () => {
  // Rows with the same key share one place in tabledata, so fewer keys than size means that a row
  // was lost: three rows with the keys 1, 2 and 2 leave two. A key that is no number ends up under
  // the name "NaN".
  const hidden = shippedTables().filter(([key]) => {
    const table = configCSV[key];
    return !table || table.size !== Object.keys(table.tabledata).length || 'NaN' in table.tabledata;
  });
  expect(hidden.map(([key]) => key)).toEqual([]);
  // A missing table fails as well, since an undefined size is not 0.
  expect(configCSV.tipsdata?.size).toBe(Object.keys(configCSV.tipsdata?.tabledata ?? {}).length);
});

/** Columns that the screens read by name. */
const columns = {
  errocodestring: 'desc',
  ruleDesc: 'content',
  plotbg: 'bg_url',
  plottalk: 'a_answer a_next award b_answer b_next bg c_answer content npc_ani role role_l role_m role_name role_r sound',
  userLevel: 'dotmore_hand exp guide_id max_vit pic_url sys_condition sys_desc sys_title',
  newguide:
    'beauty_coo fin_coo fin_coo_b fin_coo_l fin_coo_r fin_coo_t inside_guideid log_direction log_pos_coo next_id plot_id scene_id sys_id sys_quote',
  insidenewguide:
    'beauty_coo beauty_show fin_coo fin_coo_b fin_coo_l fin_coo_r fin_coo_t finger_show log_direction log_pos_coo sys_quote',
  pvelevelguide: 'guide_id pk_ret',
  pvesysopen: 'guideScene id open_lvl open_map pic_url sys_name',
  monsterConfig: 'attr_category general_id lvl name quality_lvl skill score class_lvl',
  activedes: 'active_content active_titlename pic_id',
  mysteryboxpos: 'id rightpos',
  beautytalk: 'dialogue sound type',
  pvemap: 'cost_vit equipment_exp general_exp map_name money reward_points scene_id user_exp',
  pvelevel: 'beauty lvl_flag lvl_id lvl_type map_id monster open_lv plot plot_end plot_type res_id scene_id sub_title user_exp',
  pvefb: 'aura award lvl lvl_desc lvl_flag monster open_fight_score open_lv',
  pvebeauty: 'beauty client_id client_name client_msg glamour1 glamour2 score beauty_1 beauty_2 beauty_3',
  travelRandomGrid:
    'id idx part actual_type title pic_id grid_desc left_btn_desc right_btn_desc award_id award_num strategy_award bounty_hunter_extra option_a option_b option_c main_material assist_material true_material true_suspect right_award_id del_award_id del_award_num',
  travelBeauty: 'content part selectionA selectionB answerWhenSelectA answerWhenSelectB',
  travelspy: 'tit-desc title',
  leaguebase: 'cornucopia_lvl member_max',
  leaguebuilding: 'building_lv can_val can_val2 cost_building_nums',
  leagueskillup: 'can_type can_val next_money next_skill_money skill_lvl',
  achievebase: 'name type',
  leagueinstance: 'lvl monster',
  leagueinstancerankaward: 'gift_id lvl rank_no_min rank_no_max',
  carnivaldaydesc: 'type_desc',
  channelskuid: 'apple_id',
  fairyland: 'building_lv can_type_val cost_building_nums cost_money_nums pic_url up_cd_time',
  wantstrong: 'guide_scene pic_url score_desc score_type title_name',
  getresources: 'item_id',
  recommendlineup: 'book_desc book_name core_hero lineup lineup_name',
  faq: 'contentid title',
  faqcontent: 'content title',
  entershop: 'guideScene id pic_url shop_name',
  guidance: 'stepid talkid roleid rolename content',
  itemsAcquireWay: 'item_id name_desc name_detail scene_name difficulty chapter level showtag',
  sacrificematrix: 'sub_lvl cost_item attack hp',
} as const;

test.each(Object.entries(columns))('%s has the columns that its readers ask for', (key, names) => {
  const table = configCSV[key as keyof typeof columns];
  // A table that did not load counts as one without columns, so all its names are listed as
  // missing.
  expect(names.split(' ').filter((name) => !(name in (table?.tablekey ?? {})))).toEqual([]);
});

test('every text that the code asks for exists', () => {
  const known = configCSV.tipsdata?.tabledata ?? {};
  // Only keys written as literals in single quotes are found, after getTips( or tip:, so a key put
  // together at run time goes unchecked. Each match fills just one of the two groups, hence the
  // fallback from m[1] to m[2].
  const asked = Object.entries(code).flatMap(([path, source]) =>
    path.endsWith('.test.ts') ? [] : [...source.matchAll(/\bgetTips\(\s*'([^']+)'|\btip: '([^']+)'/g)].map((m) => m[1] ?? m[2]),
  );
  expect([...new Set(asked)].filter((key) => !known[key])).toEqual([]);
  // Texts of blanks alone are reported, and so are placeholders such as %d, %2d and %%. A %s
  // passes, even with a d right after it, because the optional character may not be an s.
  expect(Object.keys(known).filter((key) => !known[key].trim() || /%[^s]?d|%%/.test(known[key]))).toEqual([]);
});

/** Rows of a table as objects, whatever its key. */
function rowsOf(key: keyof typeof columns | 'petbase'): Record<string, string>[] {
  const table = configCSV[key];
  const rows = Object.values(table?.tabledata ?? {}) as (Row | Row[])[];
  const names = Object.entries(table?.tablekey ?? {});
  // A table with one key holds a row under it, one with two keys a list of rows. The first element
  // tells them apart: in a row it is a cell, in a list it is itself an array. Each name in
  // tablekey gives the index of its cell.
  return rows
    .flatMap((row) => (Array.isArray(row[0]) ? (row as Row[]) : [row as Row]))
    .map((row) => Object.fromEntries(names.map(([name, i]) => [name, row[i]])));
}

/**
 * Takes the table first and the id later, so the list of links can name tables that are not loaded
 * yet. A missing table has no ids.
 */
const has = (key: keyof typeof configCSV) => (id: string) => id in (configCSV[key]?.tabledata ?? {});
const item = (id: string) => id in items.tabledata;
const figure = (id: string) => has('petbase')(id) || has('beautybase')(id);
/**
 * A line of a story has the key 1000 * story + line, so story 7 exists when its first line, 7001,
 * does.
 */
const story = (id: string) => has('plottalk')(String(1000 * Number(id) + 1));

/** Scenes have low numbers; panels and shops have the others. */
const destination = (id: string) => Number(id) >= MaxSceneID || SceneSkip[Number(id)] !== undefined;

/** Where the ids of a column point. Lists part at "|"; of a pair "id:number" the id counts. */
const links: [keyof typeof columns, string, (id: string) => boolean][] = [
  ['pvelevel', 'map_id', has('pvemap')],
  ['pvelevel', 'monster', has('monsterConfig')],
  ['pvelevel', 'beauty', has('beautybase')],
  ['pvelevel', 'plot_end', story],
  ['pvebeauty', 'beauty', has('beautybase')],
  ['pvebeauty', 'client_id', figure],
  ['pvelevelguide', 'guide_id', has('insidenewguide')],
  ['monsterConfig', 'general_id', has('petbase')],
  ['monsterConfig', 'skill', has('petskillbase')],
  ['plottalk', 'role_l', figure],
  ['plottalk', 'role_m', figure],
  ['plottalk', 'role_r', figure],
  ['plottalk', 'npc_ani', figure],
  ['newguide', 'inside_guideid', has('insidenewguide')],
  ['newguide', 'next_id', has('newguide')],
  ['newguide', 'plot_id', story],
  ['userLevel', 'dotmore_hand', item],
  ['userLevel', 'guide_id', has('newguide')],
  ['newguide', 'scene_id', (id) => ['-1', '-2'].includes(id) || destination(id)],
  ['pvesysopen', 'guideScene', destination],
  ['entershop', 'guideScene', destination],
  ['wantstrong', 'guide_scene', destination],
  ['itemsAcquireWay', 'scene_name', destination],
  ['pvefb', 'monster', has('monsterConfig')],
  ['pvefb', 'award', item],
  ['pvefb', 'aura', has('auraBase')],
  ['leaguebase', 'overlord_boss_id', (id) => has('leagueoverlordboss')(id) && has('monsterConfig')(id)],
  ['leagueskillup', 'skill_id', has('petskillbase')],
  ['leagueinstance', 'monster', has('monsterConfig')],
  ['leagueinstancerankaward', 'gift_id', item],
  ['sacrificematrix', 'cost_item', item],
  ['travelRandomGrid', 'award_id', item],
  ['travelRandomGrid', 'strategy_award', (id) => Number(id) > 0],
  ['travelRandomGrid', 'main_material', item],
  ['travelRandomGrid', 'assist_material', item],
  ['travelRandomGrid', 'suspects', has('petbase')],
  ['travelRandomGrid', 'monster', has('monsterConfig')],
  ['travelBeauty', 'id', has('beautybase')],
  ['getresources', 'item_id', item],
  ['recommendlineup', 'lineup', has('petbase')],
  ['recommendlineup', 'core_hero', has('petbase')],
  ['faq', 'contentid', has('faqcontent')],
  ['itemsAcquireWay', 'item_id', item],
];

test.each(links)('%s.%s points to something', (key, column, exists) => {
  // From "3:10|5:2" come the ids 3 and 5. A column that the table lacks makes split throw, so a
  // misspelt name in the list of links can't pass unnoticed.
  const ids = rowsOf(key).flatMap((row) => row[column].split('|').map((entry) => entry.split(':')[0]));
  expect(ids.length).toBeGreaterThan(0);
  // An empty cell and "0" both mean that there is no link. The set names a wrong id once, however
  // many rows use it.
  expect([...new Set(ids)].filter((id) => id !== '' && id !== '0' && !exists(id))).toEqual([]);
});

test('whoever speaks in a story stands there', () => {
  // Ids that petbase doesn't know are looked up in beautybase. The table is chosen by the whole
  // id, the name read by its first five characters.
  const nameOf = (id: string) => getStringValue(has('petbase')(id) ? 'petbase' : 'beautybase', id.slice(0, 5), 'name');
  const tables = [configCSV.petbase, configCSV.beautybase];
  const people = new Set(tables.flatMap((table) => Object.keys(table!.tabledata).map(nameOf)));
  // Compares names and not ids, so a figure counts as present under any id that bears the
  // speaker's name. Speakers whose name is in neither table are left out, as there is no figure to
  // look for.
  const unseen = rowsOf('plottalk')
    .filter(({ role, role_name }) => role === '2' && people.has(role_name))
    .filter(({ role_name, role_l, role_m, role_r }) => ![role_l, role_m, role_r].map(nameOf).includes(role_name));
  expect(unseen.map(({ role_name, content }) => `${role_name}: ${content}`)).toEqual([]);
});

test('every story leads from its first line to its last', () => {
  const lines = configCSV.plottalk?.tabledata ?? {};
  const stories = new Set(Object.keys(lines).map((key) => Math.floor(Number(key) / 1000)));
  for (const id of stories) {
    const seen = new Set<number>();
    const ends: number[] = [];
    // Walks both answers of a line, where "0" means no further line. Steps already seen are
    // skipped, which ends loops and counts a line once where branches meet: if 1 leads to 2 and 3,
    // and both lead to 4, the end 4 is noted a single time.
    const follow = (step: number) => {
      if (seen.has(step)) return;
      seen.add(step);
      const line = getRowObject('plottalk', 1000 * id + step);
      expect(line, `story ${id} has no line ${step}`).not.toBeNull();
      if (line?.c_answer === '1') ends.push(step);
      else for (const next of [line?.a_answer, line?.b_answer]) if (next !== '0') follow(Number(next));
    };
    follow(1);
    expect(ends.length, `ends of story ${id}`).toBe(1);
    // As many lines must be reached as the story has keys; a lower number means that some line
    // can't be reached from the first.
    expect(seen.size, `lines of story ${id}`).toBe(
      Object.keys(lines).filter((key) => Math.floor(Number(key) / 1000) === id).length,
    );
  }
});

test('the campaign has every level, and one that can be fought', () => {
  const chapters = Object.keys(configCSV.pvemap?.tabledata ?? {}).map(Number);
  // Whole-number keys come in ascending order, so this finds gaps: chapters 1, 2, 4 would be
  // compared with 1, 2, 3.
  expect(chapters).toEqual(chapters.map((_, i) => i + 1));
  for (const chapter of chapters) {
    for (let level = 1; level <= 10; level++) {
      const row = getRowObject('pvelevel', 1000 * chapter + level);
      // A level of type 3 has its opponent in pvebeauty, under the id in plot; any other needs a
      // monster that is neither empty nor "0". A level without a row has no foe and fails too.
      const contest = row?.lvl_type === '3';
      const foe = contest ? has('pvebeauty')(row.plot) : row?.monster && row.monster !== '0';
      expect(foe, `${chapter}-${level}`).toBeTruthy();
    }
  }
});

test('the story of a level is told where its battle takes place', () => {
  // In the last story the windows around it light up.
  const [CURFEW, WINDOWS] = ['23', '24'];
  // The first part of plot_type is no story id and is dropped: "4|12|13" gives 12 and 13. Stories
  // without a background of their own fit any scene.
  const elsewhere = rowsOf('pvelevel').flatMap(({ map_id, lvl_id, scene_id, plot_type, plot_end }) =>
    [...plot_type.split('|').slice(1), ...plot_end.split('|')]
      .map((id) => getStringValue('plotbg', id, 'bg_url'))
      .filter((ground) => ground && ground !== scene_id && !(scene_id === CURFEW && ground === WINDOWS))
      .map((ground) => `${map_id}-${lvl_id}: ${ground}`),
  );
  expect(elsewhere).toEqual([]);
});

test('a meeting offers a right answer to each of her lines', () => {
  for (const id of Object.keys(configCSV.travelBeauty?.tabledata ?? {})) {
    for (const talk of getDataBy1Key('travelBeauty', id)) {
      // The lists run in parallel, one entry for each of her lines. Three lines need three entries
      // in both selections and three letters, such as "A|B|A"; one entry too few would shift the
      // answers.
      const counts = [talk.content, talk.selectionA, talk.selectionB, talk.answerWhenSelectA].map(
        (list) => list.split('|').length,
      );
      expect(new Set(counts).size, id).toBe(1);
      expect(talk.answerWhenSelectA).toMatch(/^[AB](\|[AB])*$/);
    }
  }
});
