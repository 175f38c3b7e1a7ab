/*
 * Exercises the configuration layer: parsing tables, filling texts, merging what the server sends,
 * caching it on the device and answering getters. The shipped tables are loaded once for all
 * tests, while the server's part, `configDb`, is emptied before each one. Both are shared module
 * state, so a test that swaps a table in `configCSV` puts the old one back.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { reporter, services } from '../engine';
import { COMMCONF_FLYING_KITE_SCORE_AWARD, COMMCONF_SHOP_TYPE_RESET_BUY_LIMIT, create, TConfDataCSSchema } from '../proto';
import * as config from './configdata';
import { parseCsv } from './csvloader';
import { getStoragePath } from './evnconf';

const { configCSV, configDb, getTips, setLocalConfig } = config;

beforeAll(config.loadAllTables);
beforeEach(() => {
  // The object is emptied in place, since the getters and this test hold the same one.
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  configDb.iversion = 0;
});

test('each kind of table forms its keys in its own way', () => {
  const text = 'id,step,text\n2,1,b\n1,5,a\n\nno comma\n1,7,c\n';
  const rows = parseCsv(text, 'row');
  // Counts stored lines, not keys: the two rows of id 1 share a key and the later one wins, while
  // the empty line and the one without a comma are skipped.
  expect(rows.size).toBe(3);
  expect(Object.keys(rows.tabledata)).toEqual(['1', '2']);
  expect(rows.tabledata[1]).toEqual(['1', '7', 'c']);
  // 1000 × 1 + 5 gives 1005, so both rows of id 1 survive.
  expect(Object.keys(parseCsv(text, 'pair').tabledata)).toEqual(['1005', '1007', '2001']);
  const lists = parseCsv(text, 'list');
  // Here the size counts keys, and the rows of id 1 keep the order of the file.
  expect([lists.size, (lists.tabledata[1] as string[][]).map((row) => row[2])]).toEqual([2, ['a', 'c']]);
  expect(parseCsv(text, 'text').tabledata[2]).toBe('1');
});

test('help names the numbers that the server plays by, and nothing about those that it doesn’t tell', () => {
  configDb.mzonecommcfMap = { temple_pk_cd_time: '900', sect_rank_max_pk_times: '12' };
  expect(config.getRuleDesc(40)?.content).toContain('要歇15分钟');
  expect(config.getRuleDesc(4)?.content).toContain('挑战12次');
  expect(config.getRuleDesc(28)?.content).toMatch(/或是其他道具。<br\/>占卜所得的卦签/);
  expect(config.getRuleDesc(9999)).toBeNull();
});

// A number takes a place of either kind, a text just `%s`: in the third case 5 fills `%s`, and the
// word, left with `%d` alone, goes to the end. In the fifth, the nickname `%s` is not filled again
// by the next value.
test.each([
  ['no place', ['明日', 3], 'no place 明日 3'],
  ['%s有%s盏', ['檐雨', 5], '檐雨有5盏'],
  ['%s then %d', [5, 'word'], '5 then %d word'],
  ['%d then %s', ['word', 5], '5 then word'],
  ['%s和%s', ['%s', '我'], '%s和我'],
  ['no values', [], 'no values'],
])('a tip takes its values: %s', (text, values, result) => {
  const texts = configCSV.tipsdata;
  configCSV.tipsdata = { tabledata: { tip: text }, size: 1 };
  expect(getTips('tip', ...values)).toBe(result);
  configCSV.tipsdata = texts;
});

test('what is missing reads as not found, never as an error', () => {
  // The table has no prototype, so the inherited name isn't found.
  expect(getTips('constructor')).toBe('');
  expect(config.getStringValue('userLevel', 1, 'nocolumn')).toBe('');
  expect(config.getNumberValue('userLevel', 99999, 'exp')).toBe(0);
  expect(config.getRowObject('pvemap', 99999)).toBeNull();
  expect(config.getItemCF(1)).toBeNull();
  expect(config.getCommConfInt('nokey')).toBeNaN();
});

test('a block of the server replaces what it brings and leaves the rest', () => {
  const block = (init: object) => setLocalConfig(create(TConfDataCSSchema, init));
  block({ iversion: 7, mitemcf: { 1: { iitemid: 1 }, 2: { iitemid: 2 } }, mmoduleversion: { 1: 'a', 2: 'b' } });
  // An empty map and an unset version count as not brought: the items and version 7 stay. Module
  // versions are merged key by key, whereas a filled item map replaces the old one whole.
  block({ mitemcf: {}, mmoduleversion: { 2: 'c' } });
  expect([configDb.iversion, Object.keys(configDb.mitemcfMap ?? {})]).toEqual([7, ['1', '2']]);
  expect([config.getModuleVersion(1), config.getModuleVersion(2)]).toEqual(['a', 'c']);
  block({ mitemcf: { 3: { iitemid: 3 } } });
  expect(config.getItemCF(1)).toBeNull();
});

test('a copied record keeps its defaults and leaves the stored one alone', () => {
  setLocalConfig(create(TConfDataCSSchema, { mitemcf: { 3: { iitemid: 3 } } }));
  const item = config.getItemCF(3);
  if (!item) throw new Error('no item');
  expect(item.shitemtype).toBe(0);
  item.iitemid = 9;
  expect(config.getItemCF(3)?.iitemid).toBe(3);
});

test('the cache gives everything back on the next run', async () => {
  setLocalConfig(create(TConfDataCSSchema, { iversion: 3, mzonecommcf: { some_key: '5' }, mmoduleversion: { 1: 'a' } }));
  await config.saveConfDb();
  // With memory emptied, the values can come from the cache alone.
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  await config.loadConfDb();
  expect([configDb.iversion, config.getCommConf('some_key'), config.getModuleVersion(1)]).toEqual([3, '5', 'a']);
});

test('a device on which the game has been entered three times may keep the configuration', () => {
  services.storage.set('logintimes', '0');
  const enter = () => {
    // Counting comes before asking, so the third entry is the first with a count of 3.
    config.increaseLoginTimeRecord();
    return config.ableToSaveConfDb();
  };
  expect([enter(), enter(), enter()]).toEqual([false, false, true]);
});

test.each([
  [7, '', 'ruvik_gx007'],
  [8, '', ''],
  [14, '', 'ruvik_gx008'],
  [20, '', 'ruvik_gx011'],
  [21, '', ''],
  [21, 'own', 'own'],
])('offer %i, listed as "%s", is "%s" in the App Store', (sku, listed, id) => {
  const products = configCSV.channelskuid;
  configCSV.channelskuid = parseCsv(`channel_skuid,apple_id,note\n900,${listed},\n`, 'row') as typeof products;
  // Runs even when the expectation fails, so later tests get the shipped table back.
  onTestFinished(() => void (configCSV.channelskuid = products));
  setLocalConfig(create(TConfDataCSSchema, { mskucf: { [sku]: { iskuid: sku, ichannelidskuid: 900 } } }));
  expect(config.getAppleSkuid(sku)).toBe(id);
});

test('a damaged cache is reported and changes nothing', async () => {
  setLocalConfig(create(TConfDataCSSchema, { iversion: 3, mzonecommcf: { some_key: '5' } }));
  await config.saveConfDb();
  const file = `${getStoragePath()}/confdata.bin`;
  const bytes = (await services.files.read(file))!;
  await services.files.write(file, bytes.subarray(0, bytes.length - 1));
  // Differs from the saved 5, so a partly applied cache would show.
  configDb.mzonecommcfMap = { some_key: '6' };
  reporter.error = vi.fn();
  await config.loadConfDb();
  expect(reporter.error).toHaveBeenCalledOnce();
  expect(config.getCommConf('some_key')).toBe('6');
});

test('shops and journeys read their numbers from the common configuration', () => {
  const values = { [COMMCONF_FLYING_KITE_SCORE_AWARD]: '100:1|300:2', [COMMCONF_SHOP_TYPE_RESET_BUY_LIMIT]: '1:50|7:80' };
  setLocalConfig(create(TConfDataCSSchema, { mzonecommcf: values }));
  // Distance to the next step: 299 lacks 1 to 300, and at the last step it is 0.
  expect([0, 100, 299, 300].map(config.flyingKiteTreasureDistance)).toEqual([100, 200, 1, 0]);
  expect(config.getShopAttr(7)).toMatchObject({ name: 'leagueshop', moneyValue: 80 });
  expect(config.getShopAttr(10)).toBeUndefined();
});
