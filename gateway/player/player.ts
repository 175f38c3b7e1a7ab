import {
  create,
  type DescMessage,
  decodeText,
  encodeText,
  ITEMID_KINGS_JUE_EXP,
  ITEMID_MONEY,
  ITEMID_SECRET_TALLY,
  ITEMID_SHELL_MONEY,
  ITEMID_TALENT_POINT,
  ITEMID_USER_EXP,
  ITEMID_USER_VIP_EXP,
  ITEMTYPE_EQUIP,
  type MessageShape,
  NotifyType_Collect_General,
  NotifyType_DelEquip,
  NotifyType_DelGeneral,
  NotifyType_Equip,
  NotifyType_Item,
  type TBeautyDb,
  TBeautySkinDbSchema,
  type TCommAward,
  TCommAwardSchema,
  type TConfDataCS,
  type TEquipmentDb,
  TEquipmentDbSchema,
  TEquipmentStoreDbSchema,
  type TGeneralDb,
  TGeneralDbSchema,
  TGeneralSkinDbSchema,
  TItemCategorySchema,
  TItemDbSchema,
  type TLoginDataOut,
  TLoginDataOutSchema,
  type TProfileDb,
  TProfileDbSchema,
  VIP_PRIVILEGE_CATEGORY_GENERAL_GRID_NUMS,
} from '../../src/proto';
import { fail } from '../commands';
import { commonFields } from '../conf/common';
import type { Gateway } from '../gateway';
import { type Random, randomFrom, seedOf } from '../store/random';
import { fromText, toText } from '../store/records';
import { byKey, num, pairs, rows } from '../store/tables';
import { credit, isOfSchools } from '../world/schools';
import {
  Changes,
  type EntryOf,
  isOfProfile,
  type MapField,
  type NumberField,
  type RecordField,
  type RecordOf,
  type Untold,
} from './changes';
import { Deed, did } from './deeds';
import { newBeauty, newEquipment, newGeneral } from './goods';
import { strengthen, strengthenAll, tieBonds } from './roster';
import { widenCharms } from './wardrobe';

/** The most of anything; counts travel in 32 bits. */
const MOST = 2_147_483_647;
const FIRST_GENERAL = 100_000_001;
const FIRST_EQUIPMENT = 500_000_001;

/** A player's save: messages as base64 texts. */
interface Save {
  login: string;
  records: Record<string, string>;
  notes: Record<string, object>;
  changes: Untold;
}

/**
 * Somebody in a zone, with all that is theirs. `login` is the very state that entering the game sends; a change made with
 * the helpers here also reaches the client, within the reply to the command that made it.
 */
export class Player {
  login: TLoginDataOut = create(TLoginDataOutSchema, { stprofiledb: {} });
  changes = new Changes(this);
  /** What the current command has awarded. */
  awards: TCommAward[] = [];
  private records = new Map<string, { schema: DescMessage; record: object }>();
  /** Records that nobody has asked for since the save was read. */
  private closed: Record<string, string> = {};
  private noted: Record<string, object> = {};

  constructor(
    readonly gateway: Gateway,
    readonly zone: number,
    readonly uin: string,
  ) {}

  /** By which players know each other. */
  get key(): string {
    return `${this.zone}_${this.uin}`;
  }
  get profile(): TProfileDb {
    return this.login.stprofiledb!;
  }
  get level(): number {
    return this.profile.shlvl;
  }
  get now(): number {
    return this.gateway.now();
  }
  /** When this zone opened. */
  get opened(): number {
    return this.conf.mserverinfo[this.zone]?.iopentime ?? 0;
  }
  /** Goods, activities and awards as they are today. */
  get conf(): TConfDataCS {
    return this.gateway.configuration.whole(this.now, this.perYuan);
  }
  /** How many of the units in which this player's channel counts charges make a yuan. */
  get perYuan(): number {
    return this.gateway.accounts.perYuan(this.uin);
  }
  /** Chance for what happens to this player; never the same twice. */
  get random(): Random {
    const luck = this.notes('luck', { drawn: 0 });
    return randomFrom(seedOf(this.key, this.gateway.seed, luck.drawn++));
  }

  // State

  /** A record of a feature that entering the game doesn't send, kept with the player. */
  record<D extends DescMessage>(schema: D): MessageShape<D> {
    let kept = this.records.get(schema.name);
    if (!kept) {
      const text = this.closed[schema.name];
      kept = { schema, record: text === undefined ? create(schema) : decodeText(schema, text) };
      this.records.set(schema.name, kept);
    }
    return kept.record as MessageShape<D>;
  }

  /** Whatever else the rules of a feature remember of the player: plain data under a name of its own. */
  notes<T extends object>(name: string, first: T): T {
    return (this.noted[name] ??= structuredClone(first)) as T;
  }

  /** Sets a number that the client keeps current. */
  set(field: NumberField, value: number): void {
    Object.assign(isOfProfile(field) ? this.profile : this.login, { [field]: value });
    this.changes.number(field, value);
  }

  /** A record to be changed, or an entry of a map by its key; made when it is missing. */
  touch<F extends RecordField>(field: F): RecordOf<F>;
  touch<F extends MapField>(field: F, key: number): EntryOf<F>;
  touch(field: RecordField | MapField, key?: number): unknown {
    const [owner, schema] = isOfProfile(field) ? [this.profile, TProfileDbSchema] : [this.login, TLoginDataOutSchema];
    const home = (key === undefined ? owner : owner[field as keyof typeof owner]) as unknown as Record<string | number, object>;
    const place = key ?? field;
    home[place] ??= create((schema.field as Record<string, { message?: DescMessage }>)[field].message!);
    this.changes.record(field, key);
    return home[place];
  }

  // Things owned

  /** How many of an item the player has. */
  count(id: number): number {
    const type = num(byKey('t_item').get(id)?.shitemtype);
    if (type === ITEMTYPE_EQUIP) return this.equipment().filter((piece) => piece.iequipmentid === id).length;
    return this.login.mitemcategory[type]?.mitem[id]?.iitemcount ?? 0;
  }

  /** How many more of something the player could keep; what can be had once never fills anything up. */
  roomFor(id: number): number {
    return mostOf(id) > 1 ? Math.max(0, mostOf(id) - this.count(id)) : Number.POSITIVE_INFINITY;
  }

  /** Takes a price, or refuses the command when the player can't pay it. */
  charge(id: number, count = 1): void {
    if (!Number.isSafeInteger(count) || count < 0) fail('RET_INVALIDPARAM');
    const owned = this.count(id);
    if (owned < count) {
      if (id === ITEMID_SHELL_MONEY) fail('RET_SHELL_MONEY_NO_ENOUGH');
      if (id === ITEMID_MONEY) fail('COINS_SHORT');
      fail(id === ITEMID_SECRET_TALLY ? 'RET_SECRET_TALLY_NOT_ENOUGH' : 'RET_NOTENOUGHITEM');
    }
    if (count) this.setCount(id, owned - count);
    if (count && id === ITEMID_SHELL_MONEY) did(this, Deed.jadeSpent, count);
  }

  /** Gives anything that has an id; the reply tells the player about it. */
  award(id: number, count = 1): void {
    if (!Number.isSafeInteger(count) || count < 0) fail('RET_INVALIDPARAM');
    if (!count) return;
    const target = this.give(id, count);
    const known = this.awards.find((award) => award.iawardid === id && award.itargetid === target);
    if (known) known.iawardnums += count;
    else this.awards.push(create(TCommAwardSchema, { iawardid: id, iawardnums: count, itargetid: target }));
  }

  /** Gives what the player pays for, or refuses the command when they couldn't keep all of it. */
  deliver(id: number, count = 1): void {
    const { mbeauty, mbeautyskin, mgeneralskin } = this.login;
    const isMet = [mbeauty, mbeautyskin, mgeneralskin].some((met) => met[id] !== undefined);
    if (Number(isMet) + this.count(id) + count > mostOf(id)) fail(mostOf(id) > 1 ? 'FULL' : 'OWNED');
    this.award(id, count);
  }

  awardAll(awards: readonly (readonly [id: number, count: number])[]): void {
    for (const [id, count] of awards) this.award(id, count);
  }

  /** Takes back a title that somebody else has earned now. */
  loseTitle(id: number): void {
    if (!this.count(id)) return;
    this.setCount(id, 0);
    if (this.login.idesignationid === id) this.set('idesignationid', 0);
    strengthenAll(this);
  }

  /** An owned general, or a refusal. */
  general(number: number): TGeneralDb {
    return this.login.mallgeneral[number] ?? fail('RET_NO_GENERAL');
  }

  /** An owned beauty, or a refusal. */
  beauty(id: number): TBeautyDb {
    return this.login.mbeauty[id] ?? fail('RET_INVALIDPARAM');
  }

  /** All pieces of equipment, worn or not. */
  equipment(): TEquipmentDb[] {
    return Object.values(this.login.mequipstore).flatMap((store) => Object.values(store.mequipstoredb));
  }

  putEquipment(piece: TEquipmentDb): void {
    const position = num(byKey('t_equip').get(piece.iequipmentid)?.pos);
    this.login.mequipstore[position] ??= create(TEquipmentStoreDbSchema);
    this.login.mequipstore[position].mequipstoredb[piece.iuniqid] = piece;
    this.changes.note(NotifyType_Equip, piece.iuniqid, encodeText(TEquipmentDbSchema, piece));
  }

  removeEquipment(piece: TEquipmentDb): void {
    for (const store of Object.values(this.login.mequipstore)) delete store.mequipstoredb[piece.iuniqid];
    this.changes.forget(NotifyType_Equip, piece.iuniqid);
    this.changes.note(NotifyType_DelEquip, piece.iuniqid, encodeText(TEquipmentDbSchema, piece));
  }

  removeGeneral(general: TGeneralDb): void {
    delete this.login.mallgeneral[general.igeneralinsid];
    tieBonds(this);
    this.changes.note(NotifyType_DelGeneral, general.igeneralinsid, encodeText(TGeneralDbSchema, general));
  }

  /** Room for generals that is still free. */
  freeGrids(): number {
    const grids = this.login.stgeneralgridinfo;
    return (grids?.inormalgridnums ?? 0) + (grids?.ivipgridnums ?? 0) - Object.keys(this.login.mallgeneral).length;
  }

  // Keeping

  /** Everything as a text. */
  write(): string {
    const records = { ...this.closed };
    for (const [name, { schema, record }] of this.records) records[name] = encodeText(schema, record as never);
    const login = encodeText(TLoginDataOutSchema, this.login);
    return toText({
      login,
      records,
      notes: this.noted,
      changes: this.changes.untold,
    } satisfies Save);
  }

  /** Becomes what was written. */
  read(text: string): this {
    const { login, records, notes, changes } = fromText(text) as Save;
    this.login = decodeText(TLoginDataOutSchema, login);
    this.records = new Map();
    this.closed = records;
    this.noted = notes;
    this.changes = new Changes(this, changes);
    this.awards = [];
    return this;
  }

  private setCount(id: number, count: number): void {
    const item = byKey('t_item').get(id) ?? fail('RET_INVALIDPARAM');
    const type = num(item.shitemtype);
    this.login.mitemcategory[type] ??= create(TItemCategorySchema);
    const items = this.login.mitemcategory[type].mitem;
    items[id] ??= create(TItemDbSchema, { iitemid: id });
    if (!items[id].iitemcount) items[id].igettm = this.now;
    items[id].iitemcount = Math.min(count, mostOf(id));
    this.changes.note(NotifyType_Item, id, items[id].iitemcount);
  }

  /** The number by which a new thing is told from its like; used once only. */
  private nextNumber(kind: 'general' | 'equipment'): number {
    return this.notes('numbers', { general: FIRST_GENERAL, equipment: FIRST_EQUIPMENT })[kind]++;
  }

  /** Gives without telling; the result is the award's target: the thing itself where things are kept one by one. */
  private give(id: number, count: number): number {
    if (id === ITEMID_USER_EXP) this.gainExperience(count);
    else if (id === ITEMID_USER_VIP_EXP) this.gainVip(count);
    else if (isOfSchools(id)) credit(this, id, count);
    else if (id === ITEMID_TALENT_POINT) this.touch('sttalentdb').italentnums += count;
    else if (id === ITEMID_KINGS_JUE_EXP) this.touch('stkingspeakdb').ikingsjueexp += count;
    else if (inRange(id, 20_001, 30_000)) return this.repeat(count, () => this.giveGeneral(id, 0));
    else if (inRange(id, 2_000_100, 3_000_000)) return this.repeat(count, () => this.giveGeneral(Math.floor(id / 100), id % 100));
    else if (isBeauty(id)) this.giveBeauty(id);
    else if (isTitle(id)) {
      this.setCount(id, 1);
      strengthenAll(this);
    } else if (inRange(id, 40_001, 50_000)) return this.repeat(count, () => this.giveEquipment(id, 0, 0));
    else if (inRange(id, 40_001_000, 50_000_000)) {
      return this.repeat(count, () => this.giveEquipment(Math.floor(id / 1000), Math.floor(id / 100) % 10, id % 100));
    } else if (isBeautySkin(id)) {
      const skin = { iid: Math.floor(id / 100), iskinid: id % 100, igettime: this.now };
      Object.assign(this.touch('mbeautyskin', id), create(TBeautySkinDbSchema, skin));
      widenCharms(this, skin.iid);
    } else if (isGeneralSkin(id)) {
      const skin = { iid: Math.floor(id / 1000), iskinid: id % 1000, igettime: this.now };
      Object.assign(this.touch('mgeneralskin', id), create(TGeneralSkinDbSchema, skin));
    } else this.setCount(id, this.count(id) + count);
    return id;
  }

  private repeat(count: number, give: () => number): number {
    if (count > 1000) fail('RET_INVALIDPARAM');
    let last = 0;
    for (let i = 0; i < count; i++) last = give();
    return last;
  }

  private giveGeneral(id: number, quality: number): number {
    const number = this.nextNumber('general');
    const general = newGeneral(id, number, this.random, quality) ?? fail('RET_INVALIDPARAM');
    this.login.mallgeneral[number] = general;
    strengthen(this, general);
    this.changes.record('mallgeneral', number);
    this.collect(general);
    return number;
  }

  /** Every form in which a general has ever been had stays in the collection; each new one brings a talent point. */
  collect({ iid, shshape }: TGeneralDb): void {
    const form = 10 * iid + shshape;
    if (this.login.mcollectgeneral[form] !== undefined) return;
    this.give(ITEMID_TALENT_POINT, 1);
    this.login.mcollectgeneral[form] = 1;
    this.changes.note(NotifyType_Collect_General, form, 1);
  }

  private giveBeauty(id: number): void {
    if (this.login.mbeauty[id]) return;
    Object.assign(this.touch('mbeauty', id), newBeauty(id, this.now) ?? fail('RET_INVALIDPARAM'));
    widenCharms(this, id);
    strengthenAll(this);
  }

  private giveEquipment(id: number, star: number, grade: number): number {
    const number = this.nextNumber('equipment');
    this.putEquipment(newEquipment(id, number, this.now, this.random, { star, grade }) ?? fail('RET_INVALIDPARAM'));
    return number;
  }

  private gainExperience(count: number): void {
    const levels = byKey('t_user_level');
    let [level, exp] = [this.level, this.profile.iexp + count];
    for (let needed = num(levels.get(level)?.exp); needed && exp >= needed && levels.has(level + 1); ) {
      exp -= needed;
      needed = num(levels.get(++level)?.exp);
    }
    this.set('iexp', exp);
    if (level === this.level) return;
    for (const [at, id, gift] of commonFields('level_award').map((field) => field.map(num)))
      if (at! > this.level && at! <= level) this.give(id!, gift!);
    const grown = num(levels.get(level)?.max_vit) - this.profile.iupvit;
    this.set('shlvl', level);
    this.set('iupvit', this.profile.iupvit + grown);
    this.set('ivit', this.profile.ivit + grown);
  }

  /** VIP levels follow from all shell money ever charged. */
  private gainVip(count: number): void {
    const vip = this.touch('stvipdb');
    vip.ishellmoney += count;
    const reached = rows('t_vip').filter((row) => num(row.ishellmoney) <= vip.ishellmoney);
    vip.iviplvl = Math.max(vip.iviplvl, num(reached.at(-1)?.iviplvl));
    this.touch('stgeneralgridinfo').ivipgridnums = bedsOf(vip.iviplvl) - bedsOf(0);
  }
}

/** Room for generals that a VIP level promises, everybody's own included. */
const bedsOf = (level: number): number =>
  new Map(pairs(byKey('t_vip').get(level)?.mprivilege)).get(VIP_PRIVILEGE_CATEGORY_GENERAL_GRID_NUMS) ?? 0;

const inRange = (id: number, from: number, below: number): boolean => id >= from && id < below;
const isTitle = (id: number): boolean => inRange(id, 50_001, 50_100);
const isBeauty = (id: number): boolean => inRange(id, 30_001, 40_000);
const isBeautySkin = (id: number): boolean => inRange(id, 3_000_101, 3_010_000);
const isGeneralSkin = (id: number): boolean => inRange(id, 20_001_001, 30_000_000);

/** How many of something a player can have. */
function mostOf(id: number): number {
  if (isBeauty(id) || isBeautySkin(id) || isGeneralSkin(id)) return 1;
  return Math.min(num(byKey('t_item').get(id)?.iheapsize) || MOST, MOST);
}
