/*
 * Checks what datamanager and configdata work out about generals, equipment, beauties and draws
 * from a player's state and the configuration. A test usually sets the common configuration with
 * `configure`, puts a login record in the user data with `enter`, then asks for results. Both
 * stores are module-wide, so they are emptied before each test, while the tables are loaded once
 * for the whole run. Calling `enter` again within a test replaces the login record but leaves
 * other user data, such as the task list, in place.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test } from 'vitest';
import * as proto from '../../proto';
import { configCSV, configDb, getAllBeautySkinList, getBeautyAmount, loadAllTables, setLocalConfig } from '../configdata';
import { ATT_TYPE, PET_TYPE } from '../constants';
import { parseCsv } from '../csvloader';
import * as datamanager from '../datamanager';
import { clearUserDb, setUserDb } from '../userdata';

/**
 * The init shape lets a test name just the fields it needs; the trip through encode and decode in
 * `enter` then fills the rest with the message's defaults, as a real reply would have them.
 */
type Login = proto.MessageInitShape<typeof proto.TLoginDataOutSchema>;

/** Enters the game with such a state, as it comes off the wire. */
const enter = (login: Login) =>
  setUserDb('loginDataOut', proto.decode(proto.TLoginDataOutSchema, proto.encode(proto.TLoginDataOutSchema, login)));

const configure = (init: proto.MessageInitShape<typeof proto.TConfDataCSSchema>) =>
  setLocalConfig(proto.create(proto.TConfDataCSSchema, init));

/** A campaign whose next level is this one. */
const campaign = (chapter: number, level: number) => ({
  mstpvestatdb: {
    [proto.PVE_NORMAL]: {
      mpvemapdb: Object.fromEntries(
        Array.from({ length: chapter }, (_, i) => [i + 1, { imaxlvl: i + 1 === chapter ? level : 10 }]),
      ),
    },
  },
});

beforeAll(loadAllTables);
beforeEach(() => {
  // The keys are deleted in place because other modules hold this same object; a new object here
  // would leave them reading the old one.
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  clearUserDb();
  // Session state lives in closures that neither store reaches, so it needs its own reset.
  datamanager.resetData();
});

// Generals

const generals = {
  7: { igeneralinsid: 7, iid: 20001, shlvl: 10, shqualitylvl: 5, iscore: 500 },
  8: { igeneralinsid: 8, iid: 20001, shlvl: 3, shqualitylvl: 5, iscore: 300 },
  9: { igeneralinsid: 9, iid: 20002, shqualitylvl: 4, iscore: 200 },
  10: { igeneralinsid: 10, iid: 20001, shqualitylvl: 5, iscore: 100 },
};

test('a general is found by all of his numbers', () => {
  enter({ mallgeneral: generals });
  const name = datamanager.getPetName(20001);
  expect(name).not.toBe('');
  // Besides his own number 7, as number or string, the id 20001 may carry one, two or three
  // further digits, and 80001 is the id of his pieces, 20001 + 60000.
  for (const id of [7, '7', 200012, 2000105, 20001003, 80001]) expect(datamanager.getPetName(id)).toBe(name);
  expect(datamanager.getPetName(30001)).toBe('');
  // toBe asks for the very same stored object, so a change made through one lookup is seen through
  // the other.
  expect(datamanager.getGeneralDb('7')).toBe(datamanager.getGeneralDb(7));
});

test('generals are offered for a rise in quality only when there are enough of them', () => {
  enter({ mallgeneral: generals });
  // Generals 7, 8 and 10 have id 20001 and quality 5, and two are asked for, so the first two are
  // offered. The second argument takes generals out: without 7 there are still 8 and 10, without 7
  // and 8 only one is left and the answer is null.
  expect(datamanager.getIsPetUpQualityCostItemEnough('0:5:0:0:20001:2')).toEqual([7, 8]);
  expect(datamanager.getIsPetUpQualityCostItemEnough('0:5:0:0:20001:2', [7])).toEqual([8, 10]);
  expect(datamanager.getIsPetUpQualityCostItemEnough('0:5:0:0:20001:2', [7, 8])).toBeNull();
  expect(datamanager.getIsPetUpQualityCostItemEnough('1:0:0:0:0:1')).toBeNull();
});

test('the filter by element reads forms in the collection and own numbers in the list', () => {
  enter({ mallgeneral: generals });
  const { ATT_ALL, ATT_WOOD, ATT_FIRE } = ATT_TYPE;
  const own = [7, 9, 999];
  // The own list heeds only the last argument, so fire in the third place changes nothing and the
  // same array comes back. The collection heeds the third. The unknown number 999 drops out once a
  // filter applies.
  expect(datamanager.attributeSelection(own, PET_TYPE.TAB_PET, ATT_FIRE, ATT_ALL)).toBe(own);
  expect(datamanager.attributeSelection(own, PET_TYPE.TAB_PET, ATT_ALL, ATT_WOOD)).toEqual([7]);
  expect(datamanager.attributeSelection([200011, 200021], PET_TYPE.TAB_PIECE, ATT_WOOD, ATT_ALL)).toEqual([200011]);
});

test('power adds up, and a change of the line-up is noticed', () => {
  const type = proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND;
  configure({ mzonecommcf: { [proto.COMMCONF_LINE_UP_POS_UNLOCK_LV]: '1:0|1:2|1:4|2:2|2:6' } });
  enter({
    mallgeneral: generals,
    mtypegeneralteam: { [type]: { mgeneralteam: { 1: { iid: 7 }, 3: { iid: 9 }, 5: { iid: 8 } }, iauraid: 2 } },
    stprofiledb: campaign(1, 5),
  });
  expect(datamanager.getTotalBattlePower()).toBe(1100);
  // Standing at 1-5 the player has passed 1:0, 1:2 and 1:4 but not 2:2, so three places are open.
  // General 7 in place 1 and 9 in place 3 give 500 + 200; general 8 in place 5 is left out.
  expect(datamanager.getBattlePowerOfDarkNightDefence()).toBe(700);
  const changed = (edited: Record<number, number>, formation = 2) => datamanager.isOnlineListChanged(type, edited, formation);
  // A 0 stands for an empty place and equals a missing one. A different formation, a general taken
  // out, or two that swap places each count as a change.
  expect(changed({ 1: 7, 2: 0, 3: 9, 4: 0, 5: 8 })).toBe(false);
  expect(changed({ 1: 7, 3: 9, 5: 8 }, 3)).toBe(true);
  expect(changed({ 1: 7, 3: 9 })).toBe(true);
  expect(changed({ 1: 9, 3: 7, 5: 8 })).toBe(true);
  // No campaign line-up is stored here, and an edited one without generals or formation counts as
  // equal to that.
  expect(datamanager.isOnlineListChanged(proto.LINEUP_GENERAL_TEAM_PVE, { 1: 0 }, 0)).toBe(false);
});

test('formations tell whether they are learned, used, or can be learned from a book', () => {
  configure({
    mitemcf: { 3002: { iitemid: 3002, shitemtype: proto.ITEMTYPE_AURABOOK, shsubitemtype: 2 } },
  });
  enter({
    mauradb: { 1: { iid: 1, shlvl: 3 } },
    mtypegeneralteam: { 1: { iauraid: 1 } },
    mitemcategory: { [proto.ITEMTYPE_AURABOOK]: { mitem: { 3002: { iitemid: 3002, iitemcount: 4 } } } },
  });
  const all = datamanager.getAllEmbattleData(1)!;
  // The ids must match the positions in the list, which is what lets `all[2]` below stand for
  // formation 2.
  expect(all.map(({ aura_id }) => Number(aura_id))).toEqual(all.map((_, i) => i));
  expect(all.filter(({ isSelected }) => isSelected).map(({ auraDB }) => auraDB?.shlvl)).toEqual([3]);
  // Book 3002 belongs to formation 2 through its shsubitemtype, and its count shows even though
  // the formation isn't learned.
  expect(all[2]).toMatchObject({ auraDB: null, itemAmount: 4, itemCF: { iitemid: 3002 } });
});

test('the best form of a general counts his class, star, quality and level', () => {
  configure({ mzonecommcf: { [proto.COMMCONF_GENERAL_MAX_LV]: '30|50|70|90|100|110|120' } });
  const first = datamanager.getCollectPetMaxAttValue(20001, 5, 1);
  const second = datamanager.getCollectPetMaxAttValue(20001, 6, 2);
  expect(first).toHaveLength(5);
  // Life by hand: 100 levels of aptitude 2548, and what class 5 and star 25 add.
  const fixed = first[0] - Math.floor((200 * 102 * 2548) / 3285);
  // The fifth and sixth entries of the configured list are 100 and 110, and the formula takes the
  // level + 2, hence 102 and 112. The level's part rises from 15823 to 18765; the fixed part
  // stays, apart from the 1600 that the second form adds.
  expect(second[0]).toBe(Math.floor((200 * 112 * 2752) / 3285) + fixed + 1600);
  expect([5, 6, 9, 10].map((quality) => datamanager.getShapeByPetQuality(20001, quality))).toEqual([1, 2, 2, 3]);
});

// Equipment

/** An important piece, unless `more` says another. */
const piece = (iuniqid: number, more: object = {}) => ({ iuniqid, iequipmentid: 40141, igettime: 50, ...more });

test('the best free piece of each position is found, and a worn one stays when it is as good', () => {
  enter({
    mallgeneral: { 7: { igeneralinsid: 7, iid: 20001, mequipgrid: { 1: { iequipmentid: 40141, iuniqid: 1 }, 2: {} } } },
    mequipstore: {
      1: {
        mequipstoredb: {
          1: piece(1, { iclasslvl: 2, igeneralinsid: 7 }),
          2: piece(2, { iclasslvl: 1, istarlvl: 9, ilvl: 90 }),
          3: piece(3, { iclasslvl: 2 }),
          // More stars don't make up for a lesser kind.
          4: piece(4, { iclasslvl: 2, iequipmentid: 40021, istarlvl: 5 }),
          5: piece(5, { iclasslvl: 2, igettime: 60 }),
        },
      },
      2: { mequipstoredb: { 6: piece(6, { iequipmentid: 40022, igeneralinsid: 9 }) } },
    },
  });
  const best = datamanager.getOwnTopClassEquipment();
  // Position 2 is missing because its only piece is worn by general 9.
  expect(Object.keys(best)).toEqual(['1']);
  // Piece 1 is worn, piece 2 has the lower class in spite of its stars and level, and piece 4 is
  // of a lesser kind. Pieces 3 and 5 are equal but for the time they were got, and the earlier one
  // wins.
  expect(best[1].iuniqid).toBe(3);
  const worn = datamanager.getEquipInfo(1)!;
  // The comparison means "at least as good", so equal pieces give true both ways round. That is
  // why a worn piece isn't exchanged for its equal.
  expect(datamanager.compareTwoEquipOneKeyClass(worn, best[1])).toBe(true);
  expect(datamanager.compareTwoEquipOneKeyClass(best[1], worn)).toBe(true);
  expect(datamanager.compareTwoEquipOneKeyClass(datamanager.getEquipInfo(2, 1)!, worn)).toBe(false);
  expect(datamanager.getEquipPosByUniqid(7, 1)).toBe(1);
  expect(Object.values(datamanager.getGeneralEquippedCostInfoList(7))).toMatchObject([{ ipos: 1, iuniqid: 1 }]);
});

// Standing before 3-5 isn't enough: it must be won. The chapter is compared first, so 4-1 is open
// and 2-9 is not, although 9 is more than 5.
test.each([
  [3, 5, false],
  [3, 6, true],
  [4, 1, true],
  [2, 9, false],
])('standing before %i-%i, equipment behind 3-5 is open: %s', (chapter, level, open) => {
  configure({ mzonecommcf: { [proto.COMMCONF_EQUIPMENT_OPEN_MAP]: '3:5' } });
  enter({ stprofiledb: campaign(chapter, level) });
  expect(datamanager.ableToEnterEquip()).toBe(open);
});

// Beauties

test('the next date opens by favour, by the campaign, then by glamour', () => {
  const glamour = (shlvl: number) => [{ shlvl, iglamour: 7 }, { iglamour: 1 }];
  const meets = (beauty: object, level = 1) => {
    enter({ mbeauty: { 30001: { iid: 30001, ...beauty } }, stprofiledb: campaign(5, level) });
    return datamanager.checkNewBeautyDatingEvent(30001);
  };
  // Half of 300, then level 5-5, then 20 levels of wit.
  expect([meets({ ifavor: 149 }), meets({ ifavor: 150 })]).toEqual([false, true]);
  expect([meets({ shlvup: 1 }, 4), meets({ shlvup: 1 }, 5)]).toEqual([false, true]);
  expect([19, 20].map((level) => meets({ shlvup: 2, vglamourdb: glamour(level) }))).toEqual([false, true]);
  // After the third step no date is left to open, however high favour and glamour are.
  expect(meets({ shlvup: 3, ifavor: 300, vglamourdb: glamour(99) })).toBe(false);
  // The state of the last `meets` call is still entered. Without a second argument the values add
  // up, 7 + 1; with 2 the second entry alone is read, and 5 lies beyond the end and gives 0.
  expect([datamanager.getMeiliValue(30001), datamanager.getMeiliValue(30001, 2)]).toEqual([8, 1]);
  expect(datamanager.getMeiliValue(30001, 5)).toBe(0);
});

// A choice of 0 falls back to the first entry. An offer of one beauty gives undefined, even when
// the choice names her.
test.each([
  ['30001:1|30002:2', 30002, ['30002', '2']],
  ['30001:1|30002:2', 0, ['30001', '1']],
  ['30002:2', 30002, undefined],
])('of the offer "%s" the choice of %i is %j', (offer, iselectbeautyid, entry) => {
  configure({ mzonecommcf: { [proto.COMMCONF_BEAUTY_THREE_SELECT_ONE]: offer } });
  enter({ stprofiledb: { iselectbeautyid } });
  expect(datamanager.getThreeBeautySelected()).toEqual(entry);
});

test('whoever has no bond isn’t counted, and the looks are all dresses before all beauties', () => {
  const { beautybase, beautyskin } = configCSV;
  // configCSV isn't emptied before each test and its tables are loaded only once, so the replaced
  // ones must be put back even when an expectation fails.
  onTestFinished(() => void Object.assign(configCSV, { beautybase, beautyskin }));
  Object.assign(configCSV, {
    beautybase: parseCsv('beauty_id,name,fate_id\n30002,b,20001|20002\n30001,a,0\n30003,c,\n', 'row'),
    beautyskin: parseCsv('beauty_id,skin_id\n30002,1\n30001,2\n30001,1\n', 'list'),
  });
  // A fate_id of 0 counts as no bond just as an empty one does, which leaves only 30002.
  expect(getBeautyAmount()).toBe(1);
  // A look is the beauty's id times 100 plus the skin, with 00 for the beauty herself. Beauties
  // come in order of id although the table begins with 30002, while the dresses of one beauty keep
  // the table's order, 2 before 1.
  expect(getAllBeautySkinList()).toEqual([3000102, 3000101, 3000201, 3000100, 3000200, 3000300]);
});

test('confidantes show themselves one after another, and some early', () => {
  configure({
    mzonecommcf: { [proto.COMMCONF_CONFIDANTE_BEAUTY_LIST]: '30001:5:0|30002:5:0|30003:6:1' },
    malltaskcf: {
      [proto.TASK_TYPE_CONFIDANTE]: { mtaskcf: { 1: { igrade: 30002 }, 2: { igrade: 30002 }, 3: { igrade: 30001 } } },
    },
  });
  const [done, over] = [{ istatus: proto.TASK_STATUS_COMPLETED }, { istatus: proto.TASK_STATUS_OVER }];
  const tasks = { 1: over, 2: done, 3: over };
  setUserDb('alltask', { [proto.TASK_TYPE_CONFIDANTE]: proto.create(proto.TTaskListSchema, { mtasklist: tasks }) });
  enter({});
  // 30003 shows early through the 1 in her entry. 30002 stays hidden until 30001 is owned, and so
  // her completed task offers no award yet.
  expect(datamanager.getAll7KingdenBeautyCanSeeList()).toEqual([30001, 30003]);
  expect(datamanager.getCan7KingdenBeautyTaskGetAward()).toBe(0);
  enter({ mbeauty: { 30001: {} } });
  expect(datamanager.getAll7KingdenBeautyCanSeeList()).toEqual([30001, 30002, 30003]);
  expect(datamanager.getCan7KingdenBeautyTaskGetAward()).toBe(30002);
  // Two tasks carry her id as igrade; one is over and the other completed, and finishCount is 1.
  // needCount is the 5 from her entry in the list.
  expect(datamanager.get7KingdenBeautyTaskCurStatus(30002)).toEqual({ totalCount: 2, finishCount: 1, needCount: 5 });
});

// Draws

test('posters that lack for ten draws are paid in jade, at the discount', () => {
  const item = (id: number, type: number) => ({ iitemid: id, shitemtype: type });
  configure({
    mitemcf: {
      [proto.ITEMID_ADVANCED_WANTED]: item(proto.ITEMID_ADVANCED_WANTED, 2),
      [proto.ITEMID_SHELL_MONEY]: item(proto.ITEMID_SHELL_MONEY, 2),
    },
    mzonecommcf: {
      [proto.COMMCONF_LOTTERY_ADVANCED_WANTED_SHELL_MONEY]: '100',
      [proto.COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_NOR_DISCOUNT]: '8',
    },
  });
  const type = proto.LOTTERY_ADVANCED_WANTED;
  const have = (posters: number, jade: number, ifreetimes = 0) => {
    const mitem = {
      [proto.ITEMID_ADVANCED_WANTED]: { iitemcount: posters },
      [proto.ITEMID_SHELL_MONEY]: { iitemcount: jade },
    };
    enter({ mitemcategory: { 2: { mitem } }, stprofiledb: { mlotterydb: { [type]: { ifreetimes } } } });
  };
  // Seven posters are lacking for ten draws: 7 × 100 jade × 8/10 = 560, exactly what is there, so
  // nothing lacks.
  have(3, 560);
  expect(datamanager.getDrawGeneralConsumeParam(type, 10)).toMatchObject({
    itemID: proto.ITEMID_SHELL_MONEY,
    amount: 560,
    isLack: false,
  });
  // A single draw gets no discount and costs the full 100, one more than the player has.
  have(0, 99);
  expect(datamanager.getDrawGeneralConsumeParam(type, 1)).toMatchObject({
    itemID: proto.ITEMID_SHELL_MONEY,
    amount: 100,
    isLack: true,
  });
  // A free draw names the poster as its item and lacks nothing, even with both counts at 0.
  have(0, 0, 1);
  expect(datamanager.getDrawGeneralConsumeParam(type, 1)).toMatchObject({
    isFree: true,
    itemID: proto.ITEMID_ADVANCED_WANTED,
    isLack: false,
  });
  have(10, 0);
  expect(datamanager.getDrawGeneralConsumeParam(type, 10)).toMatchObject({
    itemID: proto.ITEMID_ADVANCED_WANTED,
    amount: 10,
    isLack: false,
  });
});
