/*
 * Holds the built configuration against itself and against the tables behind it. One block, made
 * for a fixed moment, serves the checks of ids and products; the checks of time build
 * configurations of their own and ask them about later days. Most checks collect the offenders and
 * expect an empty list, so that a failure names what is wrong, often with its path.
 */
import { describe, expect, it } from 'vitest';
import {
  base64ToBytes,
  decode,
  encode,
  SHOP_BUYLIMITTYPE_WEEK,
  SHOP_TYPE_MIXED,
  TConfDataCSSchema,
  textToBytes,
  unzip,
} from '../../src/proto';
import { formOf } from '../player/goods';
import { DAY } from '../store/clock';
import { byKey, num, pairs, rows } from '../store/tables';
import { common, isRunning } from './common';
import { Configuration } from './index';

/**
 * A fixed moment keeps the results the same whenever the tests run. Date.parse gives milliseconds,
 * while the clock here counts seconds.
 */
const now = Date.parse('2026-03-05T12:00:00Z') / 1000;
const block = new Configuration(now - DAY).whole(now);

/** Sent by the server, kept by no client. */
const unused = ['iversion', 'mmoduleversion', 'mweddingredpagcf', 'mlimittimetrigcf', 'mcombinelist'];
const unusedToo = ['mcombineserverlist', 'mcrossladderserverlist'];

/** All values of the named fields, however deep. */
function* valuesOf(record: unknown, names: readonly string[], path = ''): Generator<[string, number]> {
  // null is an object to typeof, and Object.entries would throw on it. Arrays pass and are walked
  // by index.
  if (typeof record !== 'object' || record === null) return;
  for (const [name, value] of Object.entries(record)) {
    // The path tells where a value stands: product 10 yields ".mskucf.10.isendid" with 1021.
    if (typeof value === 'number' && names.includes(name)) yield [`${path}.${name}`, value];
    yield* valuesOf(value, names, `${path}.${name}`);
  }
}

/**
 * A thing is an item, or a general with a quality in the last two digits: 3421 is general 34 with
 * quality 21. 3400 and 3422 fall outside 1 to 21 and pass only as items.
 */
const isThing = (id: number): boolean => {
  const [general, quality] = [Math.floor(id / 100), id % 100];
  return id in block.mitemcf || (general in block.mitemcf && quality > 0 && quality < 22);
};

describe('the configuration', () => {
  it('has content in every field that clients keep', () => {
    // A plain number has no keys and would count as empty, so iversion has to be among the
    // exceptions.
    const empty = TConfDataCSSchema.fields
      .map(({ localName }) => localName as keyof typeof block)
      .filter((name) => ![...unused, ...unusedToo].includes(name) && Object.keys(block[name] as object).length === 0);
    expect(empty).toEqual([]);
    expect(encode(TConfDataCSSchema, block).length).toBeLessThan(1_000_000);
  });

  it('awards and sells only what exists', () => {
    const awards = [...valuesOf(block, ['iawardid', 'isendid', 'iitemid', 'ivipawardid', 'idayawardid', 'iluckyawardid'])];
    // 0 stands for no award and is passed over.
    expect(awards.filter(([, id]) => id !== 0 && !isThing(id))).toEqual([]);
  });

  it('pays places and levels with packets that hold something', () => {
    const packets = [...valuesOf(block, ['ipktid', 'iawardpktid', 'iaward', 'ipremiumaward'])];
    // igiftid is read from these records alone, because the gifts on sale for two hours use the
    // same name for ids that products sell as goods.
    const ranks = [...valuesOf([block.mtyperankawardcf, block.mtyperankactivecf, block.mcavespringservercf], ['igiftid'])];
    // A packet that doesn't exist and one with an empty list both fail here, and 0 is not excused.
    expect([...packets, ...ranks].filter(([, id]) => !block.mpacketcf[id]?.vitemlist.length)).toEqual([]);
    // A 0 becomes an empty list, which flatMap drops. The rest are looked up among the items, as
    // they must carry attributes.
    const branches = block.vpktournamentscoreaward.flatMap(({ ibuffpktid }) => ibuffpktid || []);
    expect(branches.filter((id) => !block.mitemcf[id]?.vcommattr.length)).toEqual([]);
  });

  it('has the numbers that help names', () => {
    const texts = [...rows('t_rule_desc'), ...rows('t_faq_content')].map(({ content }) => content!);
    // Takes the key out of the braces without a slash and number at its end: "{some_key/60}" gives
    // "some_key".
    const keys = texts.flatMap((text) => [...text.matchAll(/\{(.*?)(?:\/\d+)?\}/g)].map(([, key]) => key!));
    expect(keys.filter((key) => !/^\d+$/.test(common[key] ?? ''))).toEqual([]);
  });

  it('offers only products that there are', () => {
    // The products' own ids are left out, since they would find themselves.
    const products = [...valuesOf({ ...block, mskucf: {}, msaleitemcf: {} }, ['iskuid'])];
    expect(products.filter(([, id]) => id !== 0 && !block.mskucf[id])).toEqual([]);
  });

  // 29 days is longer than the longest season in charges.ts, 28 days, so even those activities
  // have turned by then.
  it.each([0, 1, 6, 13, 29])('has every activity running %i days later', (days) => {
    const then = now + days * DAY;
    const { mtypekpiactivecf, msigchargeactivecf, msurprisegiftcf, mdaysignactivecf } = new Configuration(now).whole(then);
    const runs = (records: object) =>
      Object.values(records).some(({ ibegintime, iendtime }) => ibegintime <= then && then <= iendtime);
    // Keys of a record are text, so the type is made a number before it is compared.
    const idle = Object.entries(mtypekpiactivecf).filter(([type, { mkpiactivecf }]) => num(type) > 207 && !runs(mkpiactivecf));
    expect([idle, runs(msigchargeactivecf), runs(msurprisegiftcf), runs(mdaysignactivecf)]).toEqual([[], true, true, true]);
  });

  it('only brings what is new', () => {
    const conf = new Configuration(now);
    const all = conf.newerThan({ 1: '', 9: 'old' }, now);
    // Handing back the versions just received must leave nothing to send.
    expect(conf.newerThan(all.versions, now)).toEqual({ versions: {}, block: '' });
  });

  it('lets players stay over the turn of a day: they know the next activities, and aren’t asked to restart', () => {
    const conf = new Configuration(now);
    for (let day = 0; day < 30; day++) {
      const then = now + (day + 1) * DAY;
      // Records fetched on one day are tried against the same hour of the next, so whatever begins
      // in between must already be in them.
      const held = conf.whole(now + day * DAY);
      const contests = [held.mchampionshipsservercf, held.mcavespringactivecf];
      const activities = [held.mdailygiftactivecf, held.mweekwelfareactivecf, held.msurprisegiftcf, held.mdaysignactivecf];
      // The battlefield's record ends after 2 hours and 7 days less 4 hours, two hours before its
      // week does. An hour of the day inside that gap would find nothing running on the week's
      // last day.
      for (const activity of [...activities, ...contests]) {
        expect(Object.values(activity).some(({ ibegintime, iendtime }) => ibegintime <= then && then <= iendtime)).toBe(true);
      }
    }
    const { block } = conf.newerThan({ 1: '' }, now + 40 * DAY);
    // The block is undone from the inside out: base64, zip, text, record. Its version must equal
    // that of a configuration just made, though 40 days have gone by.
    expect(decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(block)))).iversion).toBe(new Configuration(now).version);
  });
});

describe('the common configuration', () => {
  /** Entries "thing:count" and lists of things, by key. */
  const counted = Object.entries(common).filter(([key]) =>
    /_(award|award_item|use_item)$|^wish_call_show_list|new_role/.test(key),
  );
  // These hold bare ids without counts, so each entry is a thing as a whole.
  const lists = ['general_default_sort', 'wish_call_wish_list', 'beauty_pictorial_book', 'beauty_glamour_lvl_beauty'];

  it('names only things that exist', () => {
    // The keys left out don't start their entries with an item's id; map_lv_award has it in second
    // place and is read separately below.
    const things = counted
      .filter(([key]) => !/score_award|map_lv|fixed|collect|guide|worship/.test(key))
      .flatMap(([key, text]) => text.split('|').map((entry) => [key, num(entry.split(':')[0])] as const));
    const listed = lists.flatMap((key) => common[key].split('|').map((id) => [key, num(id)] as const));
    const steps = common.map_lv_award.split('|').map((entry) => ['map_lv_award', num(entry.split(':')[1])] as const);
    expect([...things, ...listed, ...steps].filter(([, id]) => !byKey('t_item').has(id))).toEqual([]);
  });

  it('shows every beauty in the handbook, once', () => {
    // Both sides must agree in order too: the ids are sorted as text, so the table has to list its
    // beauties that way. A beauty named twice makes the lists differ in length.
    expect(common.beauty_pictorial_book.split('|').sort()).toEqual(rows('t_beauty_base').map((row) => row.beauty_id));
  });

  it('tells when goods come back in every shop that sells by the week', () => {
    const weekly = rows('t_sale_item').filter((row) => num(row.ilimitbuyperiod) === SHOP_BUYLIMITTYPE_WEEK);
    const shops = new Set(weekly.map((row) => num(row.ishoptype)).filter((shop) => shop !== SHOP_TYPE_MIXED));
    const told = new Map(pairs(common.shop_refresh_day));
    // A shop without an entry gives undefined and is reported like one with another number.
    expect([...shops].filter((shop) => told.get(shop) !== 7)).toEqual([]);
  });

  it('names only forms of generals that there are', () => {
    const forms = common.general_collect_sort.split('|').map((entry) => num(entry.split(':')[0]));
    const highest = Math.max(...rows('t_general_quality').map((row) => num(row.quality_lvl)));
    // The last digit of an entry is the form and the rest the general: 342 is form 2 of general
    // 34. The id is a default worked out from the form, so pass `exists` one argument only; given
    // straight to filter, it would take the index for the id.
    const exists = (form: number, id = Math.floor(form / 10)) =>
      byKey('t_general_base').has(id) && form % 10 <= formOf(id, highest);
    expect(forms.filter((form) => !exists(form))).toEqual([]);
  });

  it('has one thing worth more each weekend, all in turn, and clients know it days before', () => {
    const kinds = ['instance', 'reward', 'prison', 'drop'].map((kind) => `double_drop_award_${kind}_active_time`);
    const saturday = Date.parse('2026-03-07T12:00:00+08:00') / 1000;
    const told = (time: number) => new Configuration(time).whole(time).mzonecommcf;
    // Ten Saturdays are two full rounds of the five kinds: the four double drops and the discount.
    const weeks = Array.from({ length: 10 }, (_, week) => {
      const time = saturday + 7 * week * DAY;
      const running = kinds.filter((key) => isRunning(key, time));
      const [begin, end] = ['begin', 'end'].map((edge) => num(told(time)[`lottery_advanced_wanted_ten_active_${edge}`]));
      // On the Wednesday before, clients must already hold the same times as on the Saturday.
      expect(running.map((key) => told(time - 3 * DAY)[key])).toEqual(running.map((key) => told(time)[key]));
      // On the Thursday nothing may be running yet, so a span that covered the whole week would
      // fail.
      expect(kinds.some((key) => isRunning(key, time - 2 * DAY))).toBe(false);
      return begin! <= time && time < end! ? [...running, 'discount'] : running;
    });
    expect(weeks.map(({ length }) => length)).toEqual(Array(10).fill(1));
    // One each weekend would also hold if a single kind always ran; five different names show that
    // each gets its turn.
    expect(new Set(weeks.flat()).size).toBe(5);
  });
});
