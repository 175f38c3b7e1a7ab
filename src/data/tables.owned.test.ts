/*
 * Reads the CSV tables of items, generals, skills, beauties and the like from the assets and lists
 * what is wrong in them. `keys` names the tables that are checked for their shape, doubled keys
 * and empty cells; `links` names the columns whose ids must exist in another table; the last tests
 * follow rules that span several rows. All of them get their data from `rows`, which parses a
 * table once and gives its cells as text by column name.
 */
import { describe, expect, test } from 'vitest';
import { parseCsv, type Row, type Table } from './csvloader';
import { fileLines } from './filelines';

// Walks the tables of everything one can own or train: a slip of the pen in a CSV file shows up here with its row.

const texts = import.meta.glob<string>('/assets/csv/*.csv', { query: '?raw', import: 'default', eager: true });

type Cells = Record<string, string>;
/**
 * Parsed tables by name, shared by all tests, so no test may change the rows it gets.
 */
const read = new Map<string, Cells[]>();

function rows(name: string): Cells[] {
  const known = read.get(name);
  if (known) return known;
  const table = parseCsv(texts[`/assets/csv/${name}.csv`] ?? '', 'list') as Table<Row[]>;
  const columns = Object.keys(table.tablekey);
  const all = Object.values(table.tabledata).flat();
  // Cells are matched to columns by their place. One that a short row lacks becomes 'no cell', so
  // that it isn't taken for a cell that is there but empty.
  const found = all.map((row) => Object.fromEntries(columns.map((column, i) => [column, row[i] ?? 'no cell'])));
  read.set(name, found);
  return found;
}

/**
 * The columns are joined in the order that `keys` gives: level 3 of skill 7 in t_skill_lvl becomes
 * "7,3".
 */
const keyOf = (name: string, row: Cells) => keys[name].map((column) => row[column]).join(',');
const where = (name: string, row: Cells) => `${name} ${Object.values(row).slice(0, 2).join(',')}`;
/** "7:3|9:1" names the ids 7 and 9; empty and 0 name none. */
const idsIn = (cell: string) => cell.split('|').flatMap((part) => (Number(part.split(':')[0]) ? [part.split(':')[0]] : []));

/** What makes a row unique. */
const keys: Record<string, string[]> = {
  t_item: ['iitemid'],
  t_item_packet: ['packet_id', 'item_id'],
  t_item_compose: ['item_id'],
  t_sale_item: ['isaleid'],
  t_lottery_pool: ['pool_id', 'award_id', 'award_num'],
  t_equip: ['equip_id'],
  t_equip_suit: ['suit_id'],
  t_equip_up_lvl: ['pos_important', 'lvl'],
  t_equip_up_class: ['pos', 'class_lv'],
  t_equip_up_star: ['pos', 'star_lv'],
  t_equip_master: ['mode', 'master_lvl'],
  t_att: ['att_type'],
  buff: ['buff_id'],
  t_skill_base: ['skill_id'],
  t_skill_lvl: ['skill_id', 'skill_lvl'],
  t_skill_max_lvl: ['skill_pos', 'quality'],
  t_general_base: ['general_id'],
  t_general_level: ['lvl'],
  t_general_class: ['general_id', 'class_lvl'],
  t_general_quality: ['general_id', 'quality_lvl'],
  t_general_star: ['general_id', 'star_lvl'],
  t_general_skin: ['general_id', 'skin_id'],
  t_general_recommend_suit: ['general_id', 'suit_name'],
  t_species_class: ['star_lvl'],
  t_fate_conf: ['fate_id'],
  t_talent_base: ['id'],
  t_talent_lvl: ['talent_id'],
  t_beauty_base: ['beauty_id'],
  t_beauty_skin: ['beauty_id', 'skin_id'],
  t_beauty_chat: ['beauty_id', 'step'],
  t_beauty_battlefield: ['battle_id'],
  t_beauty_stars: ['id'],
  t_beauty_stars_grid: ['grid_id'],
  t_beauty_stars_ex_attr: ['id'],
  t_glamour_level: ['lvl'],
  t_glamour_all_level_attr: ['id'],
  t_sect: ['sect_id'],
  t_prestige_lvl: ['sect_id', 'prestige_lvl'],
  t_sect_event: ['event_id'],
  t_sect_event_item: ['id'],
  t_sectrank_cd_award: ['id'],
  t_sectrank_day_award: ['id'],
  t_sectrank_history_award: ['id'],
  t_aura_base: ['aura_id'],
  t_aura_lvl: ['aura_id', 'lvl'],
  t_name_word: ['id'],
};

/** Cells that may stay empty; every other cell holds something. */
const mayBeEmpty: Record<string, string[]> = {
  t_item: ['vcommattr', 'sdetail'],
  t_sale_item: ['ssalename', 'ssaledesc', 'sectprestigelimit'],
  t_skill_base: ['co_desc', 'counter_desc'],
  t_beauty_chat: ['a_next', 'b_next'],
  t_beauty_stars: ['beautys', 'ex_attrs', 'attr_list'],
  t_aura_base: ['counter_rate'],
  t_aura_lvl: ['first_attr', 'second_attr', 'third_attr', 'fourth_attr', 'fifth_attr'],
};

/** Columns that name rows of another table. */
const links: [table: string, columns: string[], target: string][] = [
  ['t_item', ['isaleid'], 't_sale_item'],
  ['t_item', ['icomposeid'], 't_item_compose'],
  ['t_item', ['vcommattr'], 't_att'],
  ['t_item_packet', ['packet_id', 'item_id'], 't_item'],
  ['t_item_compose', ['item_id', 'use_goods'], 't_item'],
  ['t_sale_item', ['iitemid'], 't_item'],
  ['t_lottery_pool', ['award_id'], 't_item'],
  ['t_equip', ['equip_id'], 't_item'],
  ['t_equip', ['suit_id'], 't_equip_suit'],
  ['t_equip', ['fixed_attr_type'], 't_att'],
  ['t_equip_suit', ['vEquip'], 't_equip'],
  ['t_general_recommend_suit', ['vEquip_1', 'vEquip_2'], 't_equip'],
  ['t_general_recommend_suit', ['general_id'], 't_general_base'],
  ['t_skill_base', ['buffid'], 'buff'],
  ['t_skill_base', ['main_general', 'sup_general'], 't_general_base'],
  ['t_skill_lvl', ['skill_id'], 't_skill_base'],
  ['t_general_base', ['general_id'], 't_item'],
  ['t_general_base', ['general_id'], 't_general_class'],
  ['t_general_base', ['skill', 'combo_skill'], 't_skill_base'],
  ['t_general_base', ['fate'], 't_fate_conf'],
  ['t_general_class', ['cost_item'], 't_item'],
  ['t_general_quality', ['cost_item'], 't_item'],
  ['t_general_quality', ['skill_id'], 't_skill_base'],
  ['t_general_quality', ['activate_attr'], 't_att'],
  ['t_general_star', ['cost_item'], 't_item'],
  ['t_fate_conf', ['general_id'], 't_general_base'],
  ['t_fate_conf', ['attr_type'], 't_att'],
  ['t_talent_base', ['talent_id'], 't_talent_lvl'],
  ['t_beauty_base', ['beauty_id'], 't_item'],
  ['t_beauty_base', ['fate_id'], 't_general_base'],
  ['t_beauty_base', ['skill_id', 'pri_skill'], 't_skill_base'],
  ['t_beauty_base', ['sale_id'], 't_sale_item'],
  ['t_beauty_base', ['talk_id'], 't_talk'],
  ['t_beauty_stars', ['beautys'], 't_beauty_stars_grid'],
  ['t_beauty_stars', ['ex_attrs'], 't_beauty_stars_ex_attr'],
  ['t_beauty_stars_grid', ['items', 'best_items'], 't_item'],
  ['t_prestige_lvl', ['esoterica_id'], 't_skill_base'],
  ['t_sect_event', ['answer_a', 'answer_b'], 't_sect_event_item'],
  ['t_sect_event_item', ['normal_award_id', 'full_award_id'], 't_item'],
  ['t_sectrank_day_award', ['pkt_id'], 't_item_packet'],
  ['t_sectrank_history_award', ['pkt_id'], 't_item_packet'],
];

describe('tables of what one owns and trains', () => {
  test.each(Object.keys(keys))('%s can be read: whole rows, no key twice, no cell forgotten', (name) => {
    const lines = fileLines(texts[`/assets/csv/${name}.csv`] ?? '').slice(0, -1);
    const width = lines[0]?.split(',').length;
    // Commas are counted in the raw text and held against the first line, so a comma inside a cell
    // counts as one more column. A carriage return fails as well.
    expect(lines.filter((line) => line.split(',').length !== width || line.includes('\r'))).toEqual([]);

    const found = rows(name).map((row) => keyOf(name, row));
    // Without this a missing or empty table could pass, as the other checks would have nothing to
    // compare.
    expect(found.length).toBeGreaterThan(0);
    expect(found.filter((key, i) => found.indexOf(key) !== i)).toEqual([]);

    // Only empty text counts: 0 is a filled cell. A table without an entry in `mayBeEmpty` may
    // leave no cell empty.
    const empty = rows(name).flatMap((row) =>
      Object.keys(row)
        .filter((column) => row[column] === '' && !mayBeEmpty[name]?.includes(column))
        .map((column) => `${where(name, row)}: ${column}`),
    );
    expect(empty).toEqual([]);
  });

  test.each(links)('%s %s points to rows of %s', (name, columns, target) => {
    // The ids are taken from the first column of the target, whatever its name, so a table that is
    // linked to must have them there. Repeated ones, such as a general's in t_general_class, fall
    // together in the set.
    const known = new Set(rows(target).map((row) => Object.values(row)[0]));
    // Ids are compared as text. A column that `links` names but the table lacks makes `idsIn`
    // throw, so a misspelt name doesn't pass unnoticed.
    const lost = rows(name).flatMap((row) =>
      columns.flatMap((column) =>
        idsIn(row[column])
          .filter((id) => !known.has(id))
          .map((id) => `${where(name, row)}: ${column} ${id}`),
      ),
    );
    expect(lost).toEqual([]);
  });

  test('every skill has its levels, one after the other', () => {
    const levels = new Map<string, number[]>();
    for (const { skill_id, skill_lvl } of rows('t_skill_lvl'))
      levels.set(skill_id, [...(levels.get(skill_id) ?? []), Number(skill_lvl)]);
    for (const { skill_id } of rows('t_skill_base')) {
      const found = levels.get(skill_id);
      // Levels stand in the order of their rows, unsorted: 1, 2, 4 is held against 1, 2, 3 and
      // fails, and so does 2, 1. A skill without any level gives undefined, which doesn't equal
      // [1], and the message names the skill.
      expect(found, `skill ${skill_id}`).toEqual(found ? found.map((_, i) => i + 1) : [1]);
    }
  });

  test('whoever can be recruited can also be put together from keepsakes', () => {
    const items = new Set(rows('t_item').map((row) => Number(row.iitemid)));
    const recruited = rows('t_lottery_pool')
      .map((row) => Number(row.award_id))
      .filter((id) => id > 20000 && id < 30000);
    // The item that belongs to a general has his id plus 60000: 20001 needs 80001. Awards outside
    // the range above are no generals and are left out.
    expect(recruited.filter((id) => !items.has(id + 60000))).toEqual([]);
  });

  test('every date can be won, lost and left in no dead end', () => {
    const steps = new Map(rows('t_beauty_chat').map((row) => [`${row.beauty_id},${row.step}`, row]));
    for (const { beauty_id } of rows('t_beauty_base')) {
      // Each beauty has three dates, which start at steps 1, 71 and 141. Each is walked by itself
      // and has to reach both ends.
      for (const first of [1, 71, 141]) {
        const ends = new Set<string>();
        const open = [String(first)];
        // The loop also visits what is pushed into `open` while it runs, so it goes on until no
        // new step turns up. `includes` keeps a step from being entered twice; without it a talk
        // that leads back to an earlier step would never end.
        for (const step of open) {
          const row = steps.get(`${beauty_id},${step}`);
          if (!row) throw new Error(`beauty ${beauty_id} has no step ${step}`);
          // 1 and 2 in c_answer are the two ends. With any other value the walk goes on to the
          // steps in a_answer and b_answer, where 0 names none.
          if (row.c_answer === '1' || row.c_answer === '2') ends.add(row.c_answer);
          else for (const next of [row.a_answer, row.b_answer]) if (next !== '0' && !open.includes(next)) open.push(next);
        }
        expect([...ends].sort(), `beauty ${beauty_id}, date from step ${first}`).toEqual(['1', '2']);
      }
    }
  });

  test('places of the constellations are numbered five by five', () => {
    const open = rows('t_beauty_stars').filter((row) => row.usable !== '0');
    // Two open pages must give 1 to 10 in just this order, five to a page, with no gap and no
    // repeat. Pages whose `usable` is 0 don't count.
    expect(open.flatMap((row) => idsIn(row.beautys).map(Number))).toEqual(
      Array.from({ length: 5 * open.length }, (_, i) => i + 1),
    );
    // Opening the last page makes this fail, even if its places are numbered rightly.
    expect(rows('t_beauty_stars').at(-1)?.usable, 'the last page is still closed').toBe('0');
  });
});
