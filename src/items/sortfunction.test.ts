/*
 * Checks the comparators on small named sets: `named` sorts the keys of a record and joins them,
 * so that an expected order reads as one word. The entries hold just the fields that the
 * comparators read; ids of things are looked up in the real configuration, which `ready` has to
 * load first.
 */
import { beforeAll, expect, test } from 'vitest';
import { ready } from '../../tests/fixtures/ready';
import { getItemCF } from '../data/configdata';
import { mirror } from '../data/datamanager';
import { type Sortable, sortfunction } from './sortfunction';

beforeAll(() => ready());

const named = (entries: Readonly<Record<string, Sortable>>, order: keyof typeof sortfunction): string =>
  Object.keys(entries)
    .sort((a, b) => sortfunction[order](entries[a], entries[b]))
    .join('');
const thing = (id: number, iitemcount: number, igettm = 0): Sortable => ({ iitemcount, igettm, itemCF: getItemCF(id) });
/**
 * Same level, stars and time by default, so that wearer, class and id decide.
 */
const piece = (iequipmentid: number, iclasslvl: number, igeneralinsid = 0, ilvl = 1): Sortable => ({
  iequipmentid,
  iclasslvl,
  igeneralinsid,
  ilvl,
  istarlvl: 0,
  igettime: 5,
});

test('packets stand before everything else, then what came last', () => {
  const entries = { a: thing(31, 1, 900), b: thing(1001, 1, 1), c: thing(32, 1, 950), d: thing(1011, 1, 2) };
  // Falling order swaps the arguments: packets d and b lead by their times 2 and 1, then c with
  // 950 and a with 900.
  expect(named(entries, 'gotTimeDec')).toBe('dbca');
  // A thing has `igettm` and a piece `igettime`; without a time in common they count as equal.
  expect(sortfunction.gotTimeInc(thing(31, 1, 900), piece(40211, 3))).toBe(0);
});

test('keepsakes that are enough come first, the finest in front; nothing is lacking where nothing is asked for', () => {
  const entries = { a: thing(80001, 5), b: thing(80020, 999), c: thing(80012, 999), d: thing(2001, 1), e: thing(2001, 999) };
  expect(named(entries, 'petCanComposeDec')).toBe('cbead');
  // Without a recipe the need is 0, and 0 <= 0 is enough, so the second entry goes first.
  expect(sortfunction.petCanComposeDec(thing(80001, 0), { iitemcount: 0, itemCF: { iitemid: 80_999, shitemtype: 1 } })).toBe(1);
});

test.each([
  [0, 'abdc'],
  [7, 'badc'],
  [9, 'abdc'],
])('pieces that somebody wears come before free ones, those of general %i first of all', (target, expected) => {
  mirror.GB_SORT_TARGET_PET_ID = target;
  const entries = { a: piece(40211, 6, 9), b: piece(40211, 2, 7), c: piece(40211, 9), d: piece(40212, 9) };
  // With target 7, b goes before a in spite of class 2 against 6. Free pieces c and d stay last
  // even with class 9, and between them the higher id wins.
  expect(named(entries, 'classLevelDec')).toBe(expected);
  mirror.GB_SORT_TARGET_PET_ID = 0;
});
