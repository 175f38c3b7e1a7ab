/*
 * Checks when something is reported as waiting for the player's generals: steps in training, a
 * free beauty, a better line-up, an award of the collection. Each case builds a small player,
 * stores him as the login data through enter, and then asks the functions under test, which read
 * that shared state instead of taking it as an argument. So enter has to run before the question,
 * and a second call replaces the player of the first. Prices come from the game's own tables,
 * while levels, ids and expected answers are written out here.
 */
import { beforeAll, expect, test } from 'vitest';
import { ready } from '../../tests/fixtures/ready';
import { hasBetterLine } from '../battle/lineup/places';
import { configDb, getStringValue } from '../data/configdata';
import { getLoginDataOut, setItemCount } from '../data/datamanager';
import { setUserDb } from '../data/userdata';
import * as proto from '../proto';
import { canAwaken, canClassUp, canLevelUp, canRaiseQuality, canTakeBeauty, collectionWaits, costsOf, lineWaits } from './dues';

type Login = proto.MessageInitShape<typeof proto.TLoginDataOutSchema>;

const HERO = 7;
const LOCKED = 11;
/**
 * The iid that leads to rows of the tables. HERO and LOCKED are instance ids, which tell apart
 * generals of this one kind.
 */
const KIND = 20001;
/** Of the same element. */
const ANOTHER = 20010;
const PVE = proto.LINEUP_GENERAL_TEAM_PVE;
type Growth = Partial<Pick<proto.TGeneralDb, 'shlvl' | 'shclasslvl' | 'shqualitylvl' | 'shstarlvl' | 'iscore' | 'ibeautyid'>>;
/** Generals of one kind, by instance id. */
const crowd = (grown: Readonly<Record<number, Growth>>): Record<number, proto.TGeneralDb> =>
  Object.fromEntries(
    Object.entries(grown).map(([id, growth]) => [
      id,
      proto.create(proto.TGeneralDbSchema, { igeneralinsid: Number(id), iid: KIND, ...growth }),
    ]),
  );
/**
 * Places count from 1, so line(7, 8) gives { 1: { iid: 7 }, 2: { iid: 8 } }. Here iid holds an
 * instance id, not a kind.
 */
const line = (...members: number[]) => ({ mgeneralteam: Object.fromEntries(members.map((iid, i) => [i + 1, { iid }])) });

/** A player who has won two levels, and his things. */
function enter(login: Login, items: Readonly<Record<number, number>> = {}, shlvl = 60): void {
  const stprofiledb = proto.create(proto.TProfileDbSchema, {
    shlvl,
    mstpvestatdb: { [proto.PVE_NORMAL]: { mpvemapdb: { 1: { imaxlvl: 3 } } } },
  });
  // The login comes last in the spread, so a profile of its own would replace the one built above.
  setUserDb('loginDataOut', proto.create(proto.TLoginDataOutSchema, { stprofiledb, ...login }));
  for (const [item, count] of Object.entries(items)) setItemCount(Number(item), count);
}
/**
 * Rows are keyed by kind and step: step 4 of kind 20001 is row 20001004. The step is the one to be
 * reached, one above what the general has.
 */
const priceOf = (table: 'petstar' | 'petquality', step: number) =>
  Object.fromEntries(costsOf(getStringValue(table, 1000 * KIND + step, 'cost_item')));
/**
 * Covers both forms of a level's price, with stones or with experience, but brings no other
 * generals for a class that takes them.
 */
const rich = { [proto.ITEMID_MONEY]: 1e7, [proto.ITEMID_GENERAL_EXP_STUFF]: 1e7, [proto.ITEMID_GENERAL_CLASS_UP]: 1e7 };

// The lists given to test.each are built before this hook runs, so priceOf is called only inside
// the test bodies.
beforeAll(() => ready());

test.each([
  ['within his class', { shlvl: 30, shclasslvl: 1, shqualitylvl: 5 }, 60, 'level'],
  ['at its end', { shlvl: 40, shclasslvl: 1, shqualitylvl: 5 }, 60, 'class'],
  ['at its end, while the player is too young', { shlvl: 40, shclasslvl: 1, shqualitylvl: 5 }, 7, ''],
  ['at the end of his quality', { shlvl: 50, shclasslvl: 2, shqualitylvl: 2 }, 60, ''],
  ['at the end of the highest class of his quality', { shlvl: 90, shclasslvl: 4, shqualitylvl: 4 }, 60, ''],
  ['at the end of the last class, whose quality lets him rise', { shlvl: 100, shclasslvl: 5, shqualitylvl: 6 }, 60, 'level'],
  ['there as far as his quality goes', { shlvl: 110, shclasslvl: 5, shqualitylvl: 6 }, 60, ''],
  ['before a class that takes others, who are missing', { shlvl: 80, shclasslvl: 3, shqualitylvl: 5 }, 60, ''],
])('a general %s', (_name, growth, player, step) => {
  const mallgeneral = crowd({ [HERO]: growth });
  enter({ mallgeneral }, rich, player);
  // An empty string means that neither step is open; both at once would read "level,class" and
  // match no case.
  expect([canLevelUp(HERO) && 'level', canClassUp(HERO) && 'class'].filter(Boolean).join()).toBe(step);
  // The same general without any things: whatever step was open has to close for want of its
  // price.
  enter({ mallgeneral }, {}, player);
  expect([canLevelUp(HERO), canClassUp(HERO)]).toEqual([false, false]);
});

test('a star is lit for its price, up to the last one', () => {
  const mallgeneral = crowd({ [HERO]: { shstarlvl: 3 }, 8: { shstarlvl: 26 } });
  const price = priceOf('petstar', 4);
  // Integer keys are listed in ascending order, so this is the lowest item id in the price. One
  // piece less of it must be enough to refuse.
  const [dearest] = Object.keys(price).map(Number);
  const tries: [Record<number, number>, number][] = [
    [price, 60],
    [{ ...price, [dearest]: price[dearest] - 1 }, 60],
    [price, 11],
  ];
  const answers = tries.map(([items, level]) => {
    // General 8 has 26 stars and no row for a 27th, so he is refused even when the price is there.
    enter({ mallgeneral }, items, level);
    return [canAwaken(HERO), canAwaken(8)];
  });
  expect(answers).toEqual([
    [true, false],
    [false, false],
    [false, false],
  ]);
});

// Besides himself he asks for a golden and a purple one of his element.
test.each([
  ['everybody is there', { 8: 5, 9: 4 }, {}, true],
  ['the golden one is of another kind', { 10: 5, 9: 4 }, {}, true],
  ['only he himself is golden', { 9: 4 }, {}, false],
  ['the purple one stands in a line-up that is kept', { 8: 5, 9: 4 }, { 2: line(9) }, false],
  ['he stands in another', { 8: 5, 9: 4 }, { 4: line(9) }, true],
  ['he is locked', { 8: 5, [LOCKED]: 4 }, {}, false],
])('a rise in quality when %s', (_name, others, mtypegeneralteam, due) => {
  const grown = Object.entries({ [HERO]: 5, ...others }).map(([id, shqualitylvl]) => [id, { shqualitylvl }]);
  const mallgeneral = crowd(Object.fromEntries(grown));
  // Still accepted, since the recipe asks for the element and not for the kind.
  if (mallgeneral[10]) mallgeneral[10].iid = ANOTHER;
  if (mallgeneral[LOCKED]) mallgeneral[LOCKED].ilockflag = proto.GENERAL_LOCK_OP;
  // Quality 5 rises to 6, hence the price of step 6. It is always paid in full, so only the people
  // decide.
  enter({ mallgeneral, mtypegeneralteam }, priceOf('petquality', 6));
  expect(canRaiseQuality(HERO)).toBe(due);
});

test.each([
  ['free and fond', { shfavorlvl: 1 }, {}, true],
  ['free and cool', { shfavorlvl: 0 }, {}, false],
  ["somebody else's", { shfavorlvl: 1, igeneralid: 8 }, {}, false],
  ['free, but he has one', { shfavorlvl: 1 }, { ibeautyid: 30002 }, false],
])('a beauty is %s', (_name, beauty, growth, due) => {
  enter({
    // Without money nothing else can be done for him.
    mallgeneral: crowd({ [HERO]: { shlvl: 30, shclasslvl: 1, shqualitylvl: 5, ...growth } }),
    mbeauty: { 30001: { iid: 30001, ...beauty } },
    mtypegeneralteam: { [PVE]: line(HERO) },
  });
  // The line-up waits only because of the beauty, so the first three answers agree. General 8
  // isn't a member, and naming him gives false in each case.
  expect([canTakeBeauty(HERO), lineWaits(PVE), lineWaits(PVE, HERO), lineWaits(PVE, 8)]).toEqual([due, due, due, false]);
});

test.each([
  ['a free place and somebody for it', '1:0|1:1|1:2|2:1|2:2', [7, 8], true],
  ['the free place still closed', '1:0|1:1|1:3|2:1|2:2', [7, 8], false],
  ['a place that opens with a level of the player', '1:0|1:1|60|2:1|2:2', [7, 8], true],
  ['a stronger one at home', '1:0|1:1|1:3|2:1|2:2', [7, 9], true],
  ['fewer places named than there are', '1:0|1:1', [7, 8], false],
])('a line-up with %s', (_name, places, members, due) => {
  const key = proto.COMMCONF_LINE_UP_POS_UNLOCK_LV;
  const before = configDb.mzonecommcfMap![key];
  // The configuration is shared by all tests, so the old value is put back before the expectation,
  // which throws when it fails.
  configDb.mzonecommcfMap![key] = places;
  enter({
    mallgeneral: crowd({ 7: { iscore: 500 }, 8: { iscore: 300 }, 9: { iscore: 200 } }),
    mtypegeneralteam: { [PVE]: line(...members) },
  });
  const isBetter = hasBetterLine(PVE);
  configDb.mzonecommcfMap![key] = before;
  expect(isBetter).toBe(due);
});

test('an award of the collection waits under the element of its general', () => {
  // The key is the kind times ten plus a digit: 200011 divided by ten and rounded down gives
  // 20001, whose element is then looked up. State 1 means that the award waits.
  enter({ mcollectgeneral: { [10 * KIND + 1]: 1 } });
  const elements = [proto.ATTR_CATEGORY_FIRE, proto.ATTR_CATEGORY_WOOD, proto.ATTR_CATEGORY_WATER];
  expect([collectionWaits(), ...elements.map(collectionWaits)]).toEqual([true, false, true, false]);
  // Changes the stored login data in place, without another enter; any state but 1 no longer
  // waits.
  getLoginDataOut('mcollectgeneral')![10 * KIND + 1] = 2;
  expect(collectionWaits()).toBe(false);
});
