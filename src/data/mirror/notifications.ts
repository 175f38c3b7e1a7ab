/*
 * Writes the changes that a reply leaves in `mirror.dataNotify` into the mirrored player data.
 * `updateNotifyInfo` takes out one kind after another, and `applyKind` runs the hook before it,
 * the rule for each key and the hook after it. Plain cases are put together from `number`,
 * `record`, `entry`, `within` and `parts`; functions of their own serve where a change also posts
 * an event, marks a picture or depends on the old value. Rules look their target up when a change
 * arrives, and text that can't be read throws and is reported by `applyKind`.
 */
import { reporter } from '../../engine';
import * as proto from '../../proto';
import { getNumberValue } from '../configdata';
import { postEvent } from '../notification';
import { screens } from '../screens';
import { getUserDb, renew, setUserDb } from '../userdata';
import { userEvent } from '../userevent';
import { getPveChapterInfo } from './campaign';
import { getItemCount, getItemIDType, setItemCount } from './items';
import { getLeagueSelfDataDB } from './league';
import { gainNewFaceImage, gainNewHeadFrame } from './newimages';
import {
  getAuraDbMap,
  getEquipByPos,
  getGeneralDb,
  getLineMap,
  getOwnBeauty,
  getOwnEsoterica,
  getOwnPet,
  getTaskInfoByType,
} from './owned';
import { getProfileDb } from './records';
import { mirror } from './session';

/**
 * Changes of the player's data. Nearly every reply brings some: by kind, then by the id or the part that changed, the new
 * value as a text. A number stands in digits, a record in base64.
 */

type Changes = Readonly<Record<string, string>>;
/** Applies one change. What the player doesn't have (a general given away meanwhile) is left alone. */
type Rule = (value: string, key: number) => void;
type Schema = proto.DescMessage;
/**
 * A lookup and not the record itself: the rules are built once, while the module loads, but the
 * log-in data may be set or replaced later. Null or undefined means there is nothing to change.
 */
type Found<T> = () => T | null | undefined;
/** Fields of T that can hold a V. */
type FieldFor<T, V> = { [K in keyof T]-?: V extends NonNullable<T[K]> ? K : never }[keyof T];

const login = () => getUserDb('loginDataOut');
const profile = getProfileDb;

/** A whole number in digits. Anything else is a fault of the server's, and the old value stays. */
function int(text: string): number {
  // Spaces around the digits and a minus sign pass, so " -12 " gives -12, while "1.5", "1e3" and
  // "" throw. The test is needed because `Number('')` is 0 and would wipe a value without a word.
  // `applyKind` catches the error.
  if (!/^\s*-?\d+\s*$/.test(text)) throw new proto.ProtocolError(`"${text}" is no number`);
  return Number(text);
}

/**
 * Writes one field into the existing record, so that screens holding it see the change. Without an
 * owner the text isn't even parsed, and nothing is reported.
 */
const number =
  <T extends object>(owner: Found<T>, field: FieldFor<T, number>): Rule =>
  (value) => {
    const record = owner();
    if (record) Object.assign(record, { [field]: int(value) });
  };

/** A record within another one. The server may leave out an empty one, which then begins with its first change. */
const within =
  <T extends object, S extends Schema>(
    owner: Found<T>,
    field: FieldFor<T, proto.MessageShape<S>>,
    schema: S,
  ): Found<proto.MessageShape<S>> =>
  () => {
    // `??=` puts the new record into its holder, so the next change finds the same one. Lookups
    // can be chained: `fairylandBoss` asks `fairyland`, which asks the profile, and each level is
    // created on the way. If the outermost holder is missing the chain ends there and nothing is
    // created.
    const holder = owner() as { [field: PropertyKey]: proto.MessageShape<S> } | null | undefined;
    return holder && (holder[field] ??= proto.create(schema));
  };

/** The new record takes the place of the old one. */
const record =
  <T extends object, S extends Schema>(owner: Found<T>, field: FieldFor<T, proto.MessageShape<S>>, schema: S): Rule =>
  (value) => {
    // The holder gets a new object here, so a reference to the old sub-record doesn't follow the
    // change; read it from the holder again. Decoding comes before the assignment, and a broken
    // text therefore leaves the old record in place.
    const holder = owner();
    if (holder) Object.assign(holder, { [field]: proto.decodeText(schema, value) });
  };

/** The record goes into a map, under the key of the change. */
const entry =
  <S extends Schema>(map: Found<{ [id: number]: proto.MessageShape<S> }>, schema: S): Rule =>
  (value, key) => {
    // The map itself is not created when it is missing; the change is then dropped.
    const records = map();
    if (records) records[key] = proto.decodeText(schema, value);
  };

/** Some kinds have parts, each with a rule of its own. */
const parts =
  (rules: { readonly [part: number]: Rule }): Rule =>
  (value, key) =>
    rules[key]?.(value, key);

// What the player is

function raiseLevel(value: string): void {
  // A level that is equal or lower is ignored, so a repeated change opens nothing twice. From 9 to
  // 10 the event carries 9 and 10, followed by reports 1 and 10.
  const mine = profile();
  const beforeLv = mine?.shlvl ?? 0;
  const curLv = int(value);
  if (!mine || !(curLv > beforeLv)) return;
  mine.shlvl = curLv;
  // Told after `shlvl` is set, because listeners read the current level from the profile.
  postEvent(userEvent.showlevelup, { beforeLv, curLv });
  screens.uploadPlayInfo(1);
  // Just the level reached counts: a jump from 9 to 11 passes over 10 without this report.
  if (curLv === 10 || curLv === 20 || curLv === 30) screens.uploadPlayInfo(10);
}

/**
 * These are lookups too, so an absent record is created when a change asks for it and not while
 * the module loads.
 */
const vip = within(profile, 'stvipdb', proto.TVipDbSchema);
const fairyland = within(profile, 'stfairylanddb', proto.TFairyLandDataDbSchema);
const fairylandBoss = within(fairyland, 'stfairylandbossdb', proto.TFairyLandBossDbSchema);
const idle = within(profile, 'stpveidledb', proto.TPveIdleDbSchema);
/**
 * Hangs on the league record and not on the profile: where `getLeagueSelfDataDB` finds nothing,
 * hunting points are dropped and no record is made up for them.
 */
const hunt = within(getLeagueSelfDataDB, 'stfatwamyinfo', proto.TFatwaMyInfoSchema);
const leagueWar = within(profile, 'stleaguebattleselfdb', proto.TLeagueBattleSelfDbSchema);
const bounties = within(profile, 'strewardsystemdb', proto.TRewardSystemDbSchema);
const activities = within(profile, 'stkpidb', proto.KpiDbSchema);
const kites = within(profile, 'stflyingkitedb', proto.TFlyingKiteDbSchema);

/**
 * The key of a change picks the field here. Numbers without an entry are passed over in silence by
 * `parts`. The King's Peak record and the designation can also arrive under kinds of their own
 * further down; both ways write to the same field.
 */
const profileRule = parts({
  [proto.NotifySubType_KingsPeakJue]: record(profile, 'stkingspeakdb', proto.TKingsPeakDbSchema),
  [proto.NotifySubType_RankPk]: record(profile, 'strankpkdb', proto.TRankPkDbSchema),
  [proto.NotifySubType_Vit]: number(profile, 'ivit'),
  [proto.NotifySubType_UpVit]: number(profile, 'iupvit'),
  [proto.NotifySubType_LastWriteVitTime]: number(profile, 'ilastwritevittime'),
  [proto.NotifySubType_UserExp]: number(profile, 'iexp'),
  [proto.NotifySubType_UserLvl]: raiseLevel,
  [proto.NotifySubType_GuideId]: number(profile, 'iguideid'),
  [proto.NotifySubType_PayMoney]: number(vip, 'ishellmoney'),
  [proto.NotifySubType_VipLvl]: number(vip, 'iviplvl'),
  [proto.NotifySubType_Energy]: number(profile, 'ienergy'),
  [proto.NotifySubType_SecretTally]: number(profile, 'isecrettally'),
  [proto.NotifySubType_LastWriteSecretTallyTime]: number(profile, 'ilastwritesecrettallytime'),
  [proto.NotifySubType_DayEnergyNums]: number(profile, 'idayenergynums'),
  [proto.NotifySubType_LastBuyEnergyTime]: number(profile, 'ilastbuyenergytime'),
  [proto.NotifySubType_LastWriteEnergyTime]: number(profile, 'ilastwriteenergytime'),
  [proto.NotifySubType_ActPoint]: number(hunt, 'iactpoint'),
  [proto.NotifySubType_LastWriteActPointTime]: number(hunt, 'ilastwriteactpointtime'),
  [proto.NotifySubType_iFirstChargeTime]: number(profile, 'ifirstchargetime'),
  [proto.NotifySubType_iFirstChargeAwardStatus]: number(profile, 'ifirstchargeawardstatus'),
  [proto.NotifySubType_iMagicHerb]: number(fairyland, 'iimagicherb'),
  [proto.NotifySubType_LastWriteMagicHerbTime]: number(fairyland, 'ilastwritemagicherbtime'),
  [proto.NotifySubType_DayMagicHerbNums]: number(fairyland, 'ibuymagicherbnums'),
  [proto.NotifySubType_LastBuyMagicHerbTime]: number(fairyland, 'ilastbuymagicherbtime'),
  [proto.NotifySubType_FairyLandAssistNums]: number(fairylandBoss, 'iassistnums'),
  [proto.NotifySubType_LastFairyLandAssistTime]: number(fairylandBoss, 'ilastwriteassisttime'),
  [proto.NotifySubType_PveMoney]: number(idle, 'ipvemoney'),
  [proto.NotifySubType_PveGeneralExp]: number(idle, 'ipvegeneralexp'),
  [proto.NotifySubType_PveEquipmentExp]: number(idle, 'ipveequipmentexp'),
  [proto.NotifySubType_AlreadyPkLeagueBattleNums]: number(leagueWar, 'ialreadypktime'),
  [proto.NotifySubType_RewardSystemFreeTimes]: number(bounties, 'ifreetime'),
  [proto.NotifySubType_TemplePkTime]: number(profile, 'ilasttemplepktime'),
  [proto.NotifySubType_Designation]: number(login, 'idesignationid'),
  [proto.NotifySubType_SurpriseMade]: record(profile, 'stsurprisemadedb', proto.TSurpriseMadeDbSchema),
  [proto.NotifySubType_SurpriseGift]: record(profile, 'stsurprisegiftdb', proto.TSurpriseGiftDbSchema),
});

// Generals, beauties and equipment

function gainGeneral(value: string, key: number): void {
  // `key` is the number of this one general, under which he is stored, while `iid` says which
  // general he is and may occur under several keys.
  const general = proto.decodeText(proto.TGeneralDbSchema, value);
  const owned = getOwnPet();
  if (!owned) return;
  // Screens hold the record of a general who is known already, so it is changed and not replaced.
  if (key in owned) return void renew(owned[key], general);
  // The picture number is the general's id followed by his shape: 20002 in shape 1 gives 200021.
  // `gainNewFaceImage` divides by 10 to get back to the general for his figure's mark.
  gainNewFaceImage(10 * general.iid + general.shshape);
  owned[key] = general;
  // Gathers the newcomers of one batch; the hook in `before` starts a new list with the next batch
  // of generals.
  mirror.curcomposepet.push(general.iid);
}

/**
 * The number to delete comes from the decoded record and not from the key of the change. He has to
 * leave the cache as well as the owned generals, and both are done before the event, so listeners
 * no longer find him.
 */
function loseGeneral(value: string): void {
  const { igeneralinsid } = proto.decodeText(proto.TGeneralDbSchema, value);
  delete getOwnPet()?.[igeneralinsid];
  delete login()?.mallcachegeneral[igeneralinsid];
  postEvent(userEvent.lostgeneral);
}

function gainBeauty(value: string, key: number): void {
  const beauty = proto.decodeText(proto.TBeautyDbSchema, value);
  const owned = getOwnBeauty();
  if (!owned) return;
  // All this has to happen before she is stored. `gainNewFaceImage` marks a beauty only while
  // `getBeautyDb` doesn't find her, and listeners of the event can still tell that she is new. One
  // who is known already gets her new record without event or mark.
  if (!(key in owned)) {
    mirror.beautyGotId = key;
    postEvent(userEvent.gotbeauty, key);
    gainNewFaceImage(key);
  }
  owned[key] = beauty;
}

function gainBeautySkin(value: string, key: number): void {
  entry(() => login()?.mbeautyskin, proto.TBeautySkinDbSchema)(value, key);
  // Posted after the skin is stored, so listeners can read it; without log-in data there was
  // nothing to store and nothing is told.
  if (login()) postEvent(userEvent.gotbeautyskin, key);
}

/**
 * The target depends on the key, so the rule is made afresh for each change. For a general who
 * isn't owned the lookup finds nothing and the change is dropped.
 */
const generalNumber =
  (field: FieldFor<proto.TGeneralDb, number>): Rule =>
  (value, key) =>
    number(() => getGeneralDb(key), field)(value, key);

function setFates(value: string, key: number): void {
  const general = getGeneralDb(key);
  // "4|5" becomes [4, 5]. The empty text stands for no fates and is handled apart, since `int`
  // would refuse it. With "4||5" the error comes before the assignment, and the old list stays
  // whole.
  if (general) general.vfate = value === '' ? [] : value.split('|').map(int);
}

/** The server tells of it before the general himself, who would then look like an old acquaintance: his picture is marked here. */
function collectForm(value: string, key: number): void {
  const collected = login()?.mcollectgeneral;
  if (!collected) return;
  // The order matters twice. Parsing first keeps an unreadable value from leaving a mark behind,
  // and marking comes before storing because a form already in `mcollectgeneral` counts as owned
  // and would get none.
  const form = int(value);
  gainNewFaceImage(key);
  collected[key] = form;
}

function countItem(value: string, key: number): void {
  const count = int(value);
  // Has to be worked out before `setItemCount` overwrites the old count. From 0 to 1 is a first
  // gain; from 1 to 3, or down to 0, is not.
  const isFirst = count > 0 && getItemCount(key) === 0;
  if (isFirst && getItemIDType(key) === proto.ITEMTYPE_HEADFRAME) gainNewHeadFrame(key);
  setItemCount(key, count);
}

const positionOf = (piece: proto.TEquipmentDb): number => getNumberValue('equipbase', piece.iequipmentid, 'pos');

function gainEquipment(value: string): void {
  const piece = proto.decodeText(proto.TEquipmentDbSchema, value);
  const stores = login()?.mequipstore;
  const position = positionOf(piece);
  // A piece for which the table gives no position has no store to go into and is left out.
  if (!stores || !position) return;
  // The first piece of a position creates its store; later ones join it under their unique number.
  stores[position] ??= proto.create(proto.TEquipmentStoreDbSchema);
  stores[position].mequipstoredb[piece.iuniqid] = piece;
}

function loseEquipment(value: string): void {
  const piece = proto.decodeText(proto.TEquipmentDbSchema, value);
  // The store stays when its last piece goes, so the position then reads as empty and not as
  // missing.
  delete getEquipByPos(positionOf(piece))?.[piece.iuniqid];
}

function setTalent(value: string): void {
  const mine = login();
  if (!mine) return;
  const talent = proto.decodeText(proto.TalentDbSchema, value);
  // The same change may be told twice, so only the difference counts.
  mirror.talentpointadded += talent.italentnums - (mine.sttalentdb?.italentnums ?? 0);
  // Stored after the subtraction, which needs the old total: 4 held and 6 told add 2, and 6 told
  // again adds 0.
  mine.sttalentdb = talent;
}

// Red dots, boxes and news

/** "kind:event:status" */
function setGeneralRedDot(value: string): void {
  // "3:12:1" sets the event 12 of kind 3 to status 1. An event that isn't held is not created. A
  // text without exactly three fields is dropped quietly, while a field that is no number throws
  // and gets reported.
  const fields = value.split(':');
  if (fields.length !== 3) return;
  const [kind, event, status] = fields.map(int);
  const held = profile()?.stgentypedb?.mgendb[kind]?.mgenevent[event];
  if (held) held.istatus = status;
}

/** "…:player key:state" */
function setChatRedDot(value: string): void {
  // "0:5_77:2" gives the kept messages of player 5_77 the state 2. The first field isn't used. The
  // friend is found by joining his `izoneid` and `suin` in the same way, and either part is
  // skipped if there is nothing to match.
  const fields = value.split(':');
  if (fields.length !== 3) return;
  const [, player] = fields;
  const nstate = int(fields[2]);
  for (const message of getUserDb('chatRecords')?.[player] ?? []) message.nstate = nstate;
  const friend = getUserDb('friendHotDataList')?.find(({ izoneid, suin }) => `${izoneid}_${suin}` === player);
  if (friend) friend.hasUnreadRecord = false;
}

/** "campaign|chapter|box" */
function emptyStarBox(value: string): void {
  // "1|2|3" sets box 3 in chapter 2 of campaign 1 to 0. A chapter without a record stays without
  // one.
  const fields = value.split('|');
  if (fields.length !== 3) return;
  const [type, chapter, box] = fields.map(int);
  const info = getPveChapterInfo(type, chapter);
  if (info) info.mstarboxflag[box] = 0;
}

function setOnlineTime(value: string): void {
  const mine = login();
  if (!mine) return;
  mine.stonlinedb = proto.decodeText(proto.OnlineDbSchema, value);
  // The record and its copy in `mirror` are both set before the event, so a listener reads the
  // same time from either.
  mirror.myonlinetime = mine.stonlinedb.ionlinetime;
  postEvent(userEvent.onlinegift);
}

function queueWorldMessages(value: string): void {
  const { vworldmsg } = proto.decodeText(proto.TWorldMsgZoneDbSchema, value);
  const waiting = getUserDb('vWorldRunHorseMsg');
  // Messages still waiting stay in front and the new ones join behind them in the same array; just
  // the first batch becomes the list itself.
  if (waiting) waiting.push(...vworldmsg);
  else setUserDb('vWorldRunHorseMsg', vworldmsg);
  postEvent(userEvent.worldrunhorse);
}

function setQuickKill(value: string): void {
  const mine = profile();
  if (!mine) return;
  mine.stquickkilldb = proto.decodeText(proto.TQuickKillDbSchema, value);
  postEvent(userEvent.refreshquickkill);
}

function setLimitedGifts(value: string): void {
  const mine = profile();
  if (!mine) return;
  const gifts = proto.decodeText(proto.LimitTimeDbSchema, value);
  const known = mine.stlimittimedb?.vlimitgiftdb ?? [];
  // Compared by id and not by number, as one gift may run out while another comes: held 7 and told
  // 8 announces 8. If several are new the first in the list is announced; if none is, the
  // announced id stays as it was. Without an earlier record they all count as new.
  const fresh = gifts.vlimitgiftdb.find(({ ilimitid }) => !known.some((gift) => gift.ilimitid === ilimitid));
  if (fresh) setUserDb('subLimitGiftID', fresh.ilimitid);
  mine.stlimittimedb = gifts;
}

function setFairylandTask(value: string): void {
  const tasks = getTaskInfoByType(proto.TASK_TYPE_FAIRYLAND)?.mtasklist;
  const task = proto.decodeText(proto.TTaskDetailSchema, value);
  // Filed under the task's own id from the record; the key of the change isn't used.
  if (tasks) tasks[task.itaskid] = task;
}

function setHeadFrame(value: string): void {
  const mine = login();
  if (!mine) return;
  mine.iheadframe = int(value);
}

/**
 * The card hangs directly on the log-in data and not on the profile. Its changes share this
 * lookup, so the first to arrive creates the record and the rest fill it.
 */
const card = within(login, 'stvipcarddb', proto.TVIPCardDbSchema);

/**
 * One rule for each kind, called with the text and the key as a number. What the key means depends
 * on the kind: an id for `entry`, a field for `parts`, and nothing to rules that take the value
 * alone. A kind that isn't listed changes no data, but its hooks still run.
 */
const rules: { readonly [kind: number]: Rule } = {
  [proto.NotifyType_Profile]: profileRule,
  [proto.NotifyType_Item]: countItem,
  [proto.NotifyType_Equip]: gainEquipment,
  [proto.NotifyType_DelEquip]: loseEquipment,

  [proto.NotifyType_General]: gainGeneral,
  [proto.NotifyType_DelGeneral]: loseGeneral,
  [proto.NotifyType_GeneralExp]: generalNumber('iexp'),
  [proto.NotifyType_General_Lvl]: generalNumber('shlvl'),
  [proto.NotifyType_GeneralScore]: generalNumber('iscore'),
  [proto.NotifyType_General_Lock_Flag]: generalNumber('ilockflag'),
  [proto.NotifyType_General_ResonanceLvl]: generalNumber('iresonancelvl'),
  // Built for each change like `generalNumber`, because the key decides which general is meant.
  [proto.NotifyType_GeneralPkAttr]: (value, key) => record(() => getGeneralDb(key), 'stpkattr', proto.TPkAttrSchema)(value, key),
  [proto.NotifyType_GeneralFate]: setFates,
  [proto.NotifyType_GeneralSkin]: entry(() => login()?.mgeneralskin, proto.TGeneralSkinDbSchema),
  [proto.NotifyType_General_Grid]: parts({
    [proto.NotifySubType_General_Grid]: record(login, 'stgeneralgridinfo', proto.TGeneralGridInfoSchema),
  }),
  [proto.NotifyType_Collect_General]: collectForm,
  [proto.NotifyType_Fate]: entry(() => login()?.mfate, proto.TFateInfoSchema),
  [proto.NotifyType_Esoterica]: entry(getOwnEsoterica, proto.TEsotericaDbSchema),
  [proto.NotifyType_LineUpTeam]: entry(getLineMap, proto.TLineUpTeamGeneralDbSchema),
  [proto.NotifyType_Aura]: entry(getAuraDbMap, proto.TAuraDbSchema),
  [proto.NotifyType_Talent]: parts({ [proto.NotifySubType_Talent]: setTalent }),
  [proto.NotifyType_Lottery]: entry(() => profile()?.mlotterydb, proto.TLotteryDbSchema),
  [proto.NotifyType_SacrificeMatrix]: parts({
    [proto.NotifySubType_SacrificeMatrix]: record(login, 'stsacrificematrixdb', proto.TSacrificeMatrixDbSchema),
  }),

  [proto.NotifyType_Beauty]: gainBeauty,
  [proto.NotifyType_BeautySkin]: gainBeautySkin,
  [proto.NotifyType_BeautyGlamour]: parts({
    [proto.NotifySubType_BeautyGlamour]: record(login, 'stbeautyglamour', proto.TBeautyGlamourSchema),
  }),
  [proto.NotifyType_Container]: parts({
    [proto.NotifySubType_HeadFrame]: setHeadFrame,
    [proto.NotifySubType_Designation]: number(login, 'idesignationid'),
    [proto.NotifySubType_BeautyBattleField]: number(login, 'ibeautybattlefield'),
  }),

  [proto.NotifyType_Pve]: parts({ [proto.NotifySubType_Pve_Box]: emptyStarBox }),
  [proto.NotifyType_Instance]: entry(() => profile()?.minstancedb, proto.TInstanceDbSchema),
  [proto.NotifyType_QuickKill]: parts({ [proto.NotifySubType_QuickKill]: setQuickKill }),
  [proto.NotifyType_TravelGrid]: parts({
    [proto.NotifySubType_TravelGrid]: record(profile, 'sttravelgriddb', proto.TravelGridDbSchema),
  }),
  [proto.NotifyType_Sect]: entry(() => login()?.msectdb, proto.TSectDbSchema),
  [proto.NotifyType_Prison]: parts({ [proto.NotifySubType_Prison]: record(profile, 'stprisondb', proto.TPrisonDbSchema) }),
  [proto.NotifyType_FairyLand]: parts({
    [proto.NotifySubType_FairyLand]: record(profile, 'stfairylanddb', proto.TFairyLandDataDbSchema),
  }),
  [proto.NotifyType_FairyLand_Task]: setFairylandTask,
  [proto.NotifyType_PkTournament]: parts({
    [proto.NotifySubType_PkTournament]: record(profile, 'stpktournamentdb', proto.TPkTournamentDbSchema),
  }),
  [proto.NotifyType_KingsPeakJue]: parts({
    [proto.NotifySubType_KingsPeakJue]: record(profile, 'stkingspeakdb', proto.TKingsPeakDbSchema),
  }),
  [proto.NotifyType_League]: parts({
    [proto.NotifySubType_League_Building_Nums]: number(() => getUserDb('leagueDataDB'), 'ibuildingnums'),
  }),

  [proto.NotifyType_Charge]: parts({ [proto.NotifySubType_Charge]: record(profile, 'stchargedb', proto.TChargeDbSchema) }),
  [proto.NotifyType_VIPCard]: parts({
    [proto.NotifySubType_iVIPCardAllGetNums]: number(card, 'iallgetnums'),
    [proto.NotifySubType_iLastGetMoneyTime]: number(card, 'ilastgetmoneytime'),
    [proto.NotifySubType_iVIPCardCurCount]: number(card, 'icurcount'),
    [proto.NotifySubType_iVIPCardStatus]: number(card, 'istatus'),
    [proto.NotifySubType_iSupremeCardAllGetNums]: number(card, 'iallsupremegetnums'),
    [proto.NotifySubType_iLastSupremeGetMoneyTime]: number(card, 'ilastsupremegetmoneytime'),
    [proto.NotifySubType_iSupremeCurCount]: number(card, 'isupremecurcount'),
    [proto.NotifySubType_iSupremeStatus]: number(card, 'isupremestatus'),
  }),
  // Goods whose limit begins anew have larger numbers than the currencies.
  [proto.NotifyType_Shop]: (value, key) =>
    key === proto.SHOP_PRICETYPE_FLYING_KITE
      ? number(kites, 'iscore')(value, key)
      : entry(() => login()?.mbuylimitstatusdb, proto.TBuyLimitStatusDbSchema)(value, key),
  [proto.NotifyType_Kpi]: entry(() => activities()?.mstkpiactivedb, proto.KpiActiveDbSchema),
  [proto.NotifyType_Limit_Time_Gift]: parts({ [proto.NotifySubType_Limit_Time_Gift]: setLimitedGifts }),

  [proto.NotifyType_RedDot]: parts({
    [proto.RED_DOT_TYPE_GEN]: setGeneralRedDot,
    [proto.RED_DOT_TYPE_PRIVATE_CHAT]: setChatRedDot,
    [proto.RED_DOT_TYPE_FLY]: number(kites, 'ipopawardui'),
  }),
  [proto.NotifyType_Online]: parts({ [proto.NotifySubType_OnlineTime]: setOnlineTime }),
  [proto.NotifyType_WolrdMsgZone]: parts({ [proto.NotifySubType_WolrdMsgZone]: queueWorldMessages }),
};

/** What precedes and follows all changes of a kind. */
const before: { readonly [kind: number]: () => void } = {
  // The list is replaced and not emptied, so whoever took the previous one keeps its names. This
  // runs even if the generals told are all known already.
  [proto.NotifyType_General]: () => {
    // What he has brought along is told after him.
    Object.assign(mirror, { curcomposepet: [], talentpointadded: 0 });
  },
};
/**
 * Run once for a kind however many changes it had: thirty items lead to one refresh of the labels.
 */
const after: { readonly [kind: number]: (changes: Changes) => void } = {
  [proto.NotifyType_Profile]: () => screens.refreshEnergyLabels(),
  [proto.NotifyType_Item]: () => screens.refreshItemLabels(),
  // Achievements have no rule, so their texts are not read. The keys are the whole message: 5 and
  // 7 are told together as [5, 7].
  [proto.NotifyType_Achievement]: (changes) => postEvent(userEvent.honorComplete, Object.keys(changes).map(Number)),
};

function applyKind(kind: number, changes: Changes): void {
  before[kind]?.();
  for (const key of Object.keys(changes)) {
    try {
      // The `try` stands inside the loop, so the next key gets its turn after a failure. Keys are
      // texts in the map and become numbers here, which is what the rules compare and store by.
      rules[kind]?.(changes[key], Number(key));
    } catch (error) {
      // One value that can't be read must not cost the player the others.
      reporter.error(`change ${kind}/${key}:`, error);
    }
  }
  // Reached even if some values failed, so the screens still show those that were applied.
  after[kind]?.(changes);
}

/** Applies what the last reply has brought into `mirror.dataNotify`, once. */
export function updateNotifyInfo(): void {
  // The map is emptied as it is worked through, so a further call without a new reply finds
  // nothing left to apply.
  const kinds = mirror.dataNotify;
  if (!kinds) return;
  // Whole-number keys are listed in rising order, so kinds are applied by their number and not by
  // their place in the message. The count of talent points needs this: generals have to come
  // before talents, or the hook of the generals would wipe what was just added.
  for (const kind of Object.keys(kinds)) {
    const changes = kinds[Number(kind)].msubdata;
    // Taken out first, since its events may lead to another reply with changes of this kind.
    delete kinds[Number(kind)];
    // The changes were put aside in a variable before the kind was deleted, so they can still be
    // applied here.
    applyKind(Number(kind), changes);
  }
}
