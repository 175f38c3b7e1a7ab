/*
 * Sends changes through `updateNotifyInfo` in the form in which a reply brings them, and checks
 * the player's data, marks and events afterwards. Each test starts from the same log-in record:
 * level 9, general 101, beauty 30001 and gift 7. `notify` builds the texts by kind and key, puts
 * them into `mirror.dataNotify` and applies them at once. `listen` writes events into `heard`
 * together with what the data showed at that moment, which is how the tests check the order of
 * storing and telling.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { reporter } from '../../engine';
import * as proto from '../../proto';
import { getConfigStruct, loadAllTables, setLocalConfig } from '../configdata';
import * as datamanager from '../datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../notification';
import { clearUserDb, getUserDb, setUserDb } from '../userdata';
import { userEvent } from '../userevent';

const { mirror, screens } = datamanager;

/** Events as a screen would hear them, with what it would then see of the data. */
const heard: unknown[][] = [];
/**
 * `look` runs inside the listener, so it catches the state in the middle of an update and not the
 * one after `notify` has returned.
 */
const listen = (name: string, look: () => unknown = () => undefined) =>
  registeNotificationCenter(name, (event) => heard.push([name, event.data, look()]), heard);

beforeAll(loadAllTables);
// User data, listeners and `heard` outlive a single test, so they are cleared here; otherwise
// events and marks of one test would turn up in the next.
beforeEach(() => {
  vi.restoreAllMocks();
  heard.length = 0;
  for (const name of Object.values(userEvent)) removeNotificationCenterEvent(name);
  clearUserDb();
  datamanager.resetData();
  // Item 5 is the one item in this config. The test of first items relies on 6 being absent from
  // it.
  setLocalConfig(proto.create(proto.TConfDataCSSchema, { mitemcf: { 5: { iitemid: 5, shitemtype: proto.ITEMTYPE_NORMAL } } }));
  // What the server sends on entering the game, as it comes off the wire.
  const login = proto.encode(proto.TLoginDataOutSchema, {
    mallgeneral: { 101: { iid: 20001, igeneralinsid: 101, iscore: 40, vfate: [1] } },
    mbeauty: { 30001: { iid: 30001, ifavor: 3 } },
    stprofiledb: {
      shlvl: 9,
      stvipdb: { iviplvl: 1 },
      stfairylanddb: { imainlv: 1, iimagicherb: 4 },
      mstpvestatdb: { 1: { mpvemapdb: { 2: { mstarboxflag: { 3: 1 } } } } },
      stlimittimedb: { vlimitgiftdb: [{ ilimitid: 7 }] },
    },
  });
  setUserDb('loginDataOut', proto.decode(proto.TLoginDataOutSchema, login));
});

type Kinds = Record<number, Record<number, string | number>>;

/** Brings changes in as a reply does. */
function notify(kinds: Kinds): void {
  // Plain numbers become digits here, 12 becoming "12"; records are handed in as encoded text
  // already and pass through unchanged.
  const mdata = Object.fromEntries(
    Object.entries(kinds).map(([kind, changes]) => [
      kind,
      { msubdata: Object.fromEntries(Object.entries(changes).map(([key, value]) => [key, String(value)])) },
    ]),
  );
  // Encoding and decoding once more gives the map the shape it has after a real reply, not that of
  // a handwritten object.
  mirror.dataNotify = proto.decodeText(proto.TDataNotifySchema, proto.encodeText(proto.TDataNotifySchema, { mdata })).mdata;
  datamanager.updateNotifyInfo();
}

// Both records are fetched before the changes arrive and read again through the same references,
// so a rule that replaced them would fail here. General 999 isn't owned, and his score has to be
// dropped without harm. "1|2|3" names campaign 1, chapter 2, box 3, which the log-in record had at
// 1.
test('what was handed out before shows the change', () => {
  const profile = datamanager.getProfileDb()!;
  const general = datamanager.getGeneralDb(101)!;
  notify({
    [proto.NotifyType_Profile]: { [proto.NotifySubType_Vit]: 12, [proto.NotifySubType_iMagicHerb]: 9 },
    [proto.NotifyType_GeneralScore]: { 101: 55, 999: 1 },
    [proto.NotifyType_GeneralFate]: { 101: '4|5' },
    [proto.NotifyType_Pve]: { [proto.NotifySubType_Pve_Box]: '1|2|3' },
  });
  expect([profile.ivit, profile.stfairylanddb?.iimagicherb]).toEqual([12, 9]);
  expect([general.iscore, general.vfate]).toEqual([55, [4, 5]]);
  expect(profile.mstpvestatdb[1].mpvemapdb[2].mstarboxflag[3]).toBe(0);
});

// Whichever of money and VIP level is applied first has to create the missing record, and the
// other has to add to it and not start another. For the fairyland the outer record exists and the
// boss record doesn't: 3 assists must appear without losing the 4 herbs.
test('a record that was empty, and left out, begins with its first change', () => {
  const profile = datamanager.getProfileDb()!;
  profile.stvipdb = undefined;
  notify({
    [proto.NotifyType_Profile]: {
      [proto.NotifySubType_PayMoney]: 60,
      [proto.NotifySubType_VipLvl]: 1,
      [proto.NotifySubType_AlreadyPkLeagueBattleNums]: 2,
      [proto.NotifySubType_RewardSystemFreeTimes]: 1,
      [proto.NotifySubType_FairyLandAssistNums]: 3,
      [proto.NotifySubType_ActPoint]: 5,
    },
    [proto.NotifyType_Kpi]: { 7: proto.encodeText(proto.KpiActiveDbSchema, { mrecord: { 1: 2 } }) },
    [proto.NotifyType_RedDot]: { [proto.RED_DOT_TYPE_FLY]: proto.FLYING_KITE_POP_AWARD_UI },
  });
  expect(profile.stvipdb).toMatchObject({ ishellmoney: 60, iviplvl: 1 });
  expect([profile.stleaguebattleselfdb?.ialreadypktime, profile.strewardsystemdb?.ifreetime]).toEqual([2, 1]);
  expect(profile.stfairylanddb).toMatchObject({ iimagicherb: 4, stfairylandbossdb: { iassistnums: 3 } });
  expect(datamanager.getKpiActiveDB(7)?.mrecord).toEqual({ 1: 2 });
  expect(profile.stflyingkitedb?.ipopawardui).toBe(proto.FLYING_KITE_POP_AWARD_UI);
  // Who is in no league has nothing to hunt with.
  expect(profile.stleagueselfdatadb).toBeUndefined();
});

// Two items come in one batch, yet the labels are refreshed once, since that is done per kind and
// not per change. Item 6 has no config and its count stays 0.
test('a first item of its kind gets its place, and the labels are told once', () => {
  vi.spyOn(screens, 'refreshItemLabels').mockReturnValue();
  expect(datamanager.getItemsByType(getConfigStruct('mitemcfMap', 5)!.shitemtype)).toBeNull();
  notify({ [proto.NotifyType_Item]: { 5: 30, 6: 1 } });
  expect([datamanager.getItemCount(5), datamanager.getItemCount(6)]).toEqual([30, 0]);
  expect(screens.refreshItemLabels).toHaveBeenCalledOnce();
});

// The `false` in `heard` is what `getBeautyDb` gave while the event was being told. Beauty 30001
// merely has her favour changed from 3 to 8, with no event and no mark.
test('a new beauty is announced before she is there, one already known is not', () => {
  listen(userEvent.gotbeauty, () => Boolean(datamanager.getBeautyDb(30002)));
  const beauty = (iid: number) => proto.encodeText(proto.TBeautyDbSchema, { iid, ifavor: 8 });
  notify({ [proto.NotifyType_Beauty]: { 30001: beauty(30001), 30002: beauty(30002) } });
  expect(heard).toEqual([[userEvent.gotbeauty, 30002, false]]);
  expect([datamanager.getBeautyDb(30001)?.ifavor, mirror.beautyGotId]).toEqual([8, 30002]);
  expect([datamanager.isGainNewFaceImage(30001), datamanager.isGainNewFaceImage(30002)]).toEqual([false, true]);
});

// General 20002 in shape 1 has the picture 10 * 20002 + 1 = 200021, the same number as the
// collected form, so both changes speak of one picture. Later the head frame goes from 1 to 1,
// which is no first gain, and the mark that was taken away must not come back.
test('what a new player can wear is marked: a form that the same reply counts as collected, and a head frame', () => {
  const mzonecommcf = { [proto.COMMCONF_GENERAL_COLLECT_SORT]: '200021:5:1' };
  setLocalConfig(proto.create(proto.TConfDataCSSchema, { mzonecommcf }));
  const general = proto.encodeText(proto.TGeneralDbSchema, { iid: 20002, igeneralinsid: 102, shshape: 1 });
  notify({ [proto.NotifyType_Collect_General]: { 200021: 1 }, [proto.NotifyType_General]: { 102: general } });
  expect([datamanager.isGainNewFaceImage(200021), datamanager.isGainNewGeneral(20002)]).toEqual([true, true]);
  const frame = { iitemid: 70002, shitemtype: proto.ITEMTYPE_HEADFRAME };
  setLocalConfig(proto.create(proto.TConfDataCSSchema, { mitemcf: { 70002: frame } }));
  notify({ [proto.NotifyType_Item]: { 70002: 1 } });
  expect(datamanager.isGainNewHeadFrame(70002)).toBe(true);
  datamanager.gainNewHeadFrame(70002, true);
  notify({ [proto.NotifyType_Item]: { 70002: 1 }, [proto.NotifyType_Collect_General]: { 200021: 2 } });
  expect(datamanager.isGainNewHeadFrame(70002)).toBe(false);
});

// Level 9 is no rise and tells nothing. Reaching 10 reports 1 and then 10, while 11 passes over
// the milestone and reports 1 alone. The event carries the old and new level, and the data already
// shows the new one when it is heard.
test.each([
  [9, undefined, []],
  [10, { beforeLv: 9, curLv: 10 }, [1, 10]],
  [11, { beforeLv: 9, curLv: 11 }, [1]],
])('level %i after level 9', (level, data, reports) => {
  vi.spyOn(screens, 'uploadPlayInfo').mockReturnValue();
  listen(userEvent.showlevelup, datamanager.getCurrentLv);
  notify({ [proto.NotifyType_Profile]: { [proto.NotifySubType_UserLvl]: level } });
  expect(heard).toEqual(data ? [[userEvent.showlevelup, data, level]] : []);
  expect(vi.mocked(screens.uploadPlayInfo).mock.calls.flat()).toEqual(reports);
});

// The first piece creates the store of its position, which comes from the equipment table and not
// from the record. Taking the piece out leaves an empty store behind, hence `{}` and not
// undefined.
test('equipment goes into the store of its position and out again', () => {
  const helmet = { [proto.EQUIPPOSTYPE_HELMET]: 40021 };
  const piece = proto.encodeText(proto.TEquipmentDbSchema, { iequipmentid: 40021, iuniqid: 77 });
  notify({ [proto.NotifyType_Equip]: { 77: piece } });
  expect(datamanager.getEquipByPos(proto.EQUIPPOSTYPE_HELMET)?.[77].iequipmentid).toBe(Object.values(helmet)[0]);
  notify({ [proto.NotifyType_DelEquip]: { 77: piece } });
  expect(datamanager.getEquipByPos(proto.EQUIPPOSTYPE_HELMET)).toEqual({});
});

// The first round counts 4 - 0 = 4. The second starts from 0 again because generals are told, and
// adds 6 - 4 = 2. Points told without generals add 6 - 6 = 0 and keep the 2; generals without
// points bring it back to 0.
test('newcomers’ talent points are known until others come, however often they are told', () => {
  const points = (italentnums: number) => ({
    [proto.NotifyType_Talent]: { [proto.NotifySubType_Talent]: proto.encodeText(proto.TalentDbSchema, { italentnums }) },
  });
  const newcomer = { [proto.NotifyType_General]: { 103: proto.encodeText(proto.TGeneralDbSchema, { iid: 20003 }) } };
  notify({ ...newcomer, ...points(4) });
  notify({ ...newcomer, ...points(6) });
  notify(points(6));
  expect(mirror.talentpointadded).toBe(2);
  notify(newcomer);
  expect(mirror.talentpointadded).toBe(0);
});

// General 101 can't be decoded and keeps his score of 40, while 102 from the same batch still
// arrives. The second `updateNotifyInfo` finds the kinds taken out already, so neither the event
// nor the error comes twice.
test('a value that can’t be read costs only itself, and nothing is applied twice', () => {
  reporter.error = vi.fn();
  listen(userEvent.honorComplete);
  notify({
    [proto.NotifyType_General]: { 101: 'broken', 102: proto.encodeText(proto.TGeneralDbSchema, { iid: 20002 }) },
    [proto.NotifyType_Achievement]: { 5: '', 7: '' },
  });
  datamanager.updateNotifyInfo();
  expect(reporter.error).toHaveBeenCalledOnce();
  expect([datamanager.getGeneralDb(101)?.iscore, mirror.curcomposepet]).toEqual([40, [20002]]);
  expect(heard).toEqual([[userEvent.honorComplete, [5, 7], undefined]]);
});

// Item 5 is set to 30 first, so that the fraction has a value it could spoil. The empty level
// matters because `Number('')` is 0, and "4||5" because a list read halfway must not replace the
// old one. Each case has to be reported exactly once.
test.each([
  ['a word', proto.NotifyType_Profile, proto.NotifySubType_Vit, 'many'],
  ['nothing', proto.NotifyType_Profile, proto.NotifySubType_UserLvl, ''],
  ['a fraction', proto.NotifyType_Item, 5, '1.5'],
  ['a record', proto.NotifyType_GeneralScore, 101, proto.encodeText(proto.TGeneralDbSchema, { iid: 20002 })],
  ['a hole in a list', proto.NotifyType_GeneralFate, 101, '4||5'],
])('%s in the place of a number leaves what was there', (_, kind, key, value) => {
  const held = () => JSON.stringify(getUserDb('loginDataOut'));
  reporter.error = vi.fn();
  notify({ [proto.NotifyType_Item]: { 5: 30 } });
  const before = held();
  notify({ [kind]: { [key]: value } });
  expect(held()).toBe(before);
  expect(reporter.error).toHaveBeenCalledOnce();
});

// The list holds one gift each time, so a comparison of lengths would miss the change from 7 to 8
// and from 8 to 9. Sending 9 again must leave the cleared id at null.
test('a gift that wasn’t there before is told, also when another one has run out', () => {
  const gifts = (...ids: number[]) => ({
    [proto.NotifySubType_Limit_Time_Gift]: proto.encodeText(proto.LimitTimeDbSchema, {
      vlimitgiftdb: ids.map((ilimitid) => ({ ilimitid })),
    }),
  });
  notify({ [proto.NotifyType_Limit_Time_Gift]: gifts(8) });
  expect(getUserDb('subLimitGiftID')).toBe(8);
  notify({ [proto.NotifyType_Limit_Time_Gift]: gifts(9) });
  expect(getUserDb('subLimitGiftID')).toBe(9);
  setUserDb('subLimitGiftID', null);
  notify({ [proto.NotifyType_Limit_Time_Gift]: gifts(9) });
  expect(getUserDb('subLimitGiftID')).toBeNull();
});

// The middle field "5_77" has to match the friend's `izoneid` and `suin` joined by an underscore.
test('a read private chat takes the friend’s dot away', () => {
  setUserDb('friendHotDataList', [
    { ...proto.create(proto.THotDataInfoSchema, { izoneid: 5, suin: '77' }), hasUnreadRecord: true },
  ]);
  notify({ [proto.NotifyType_RedDot]: { [proto.RED_DOT_TYPE_PRIVATE_CHAT]: '0:5_77:2' } });
  expect(getUserDb('friendHotDataList')?.[0].hasUnreadRecord).toBe(false);
});
