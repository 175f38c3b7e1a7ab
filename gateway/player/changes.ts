import * as proto from '../../src/proto';
import { type DescMessage, encodeText, type MessageShape, type TLoginDataOut, type TProfileDb } from '../../src/proto';

/**
 * How the client hears of changes. It holds a copy of the player's state, and each reply tells it what is new there: by
 * the kind of change, and a number that stands for the field or for the thing that has changed.
 */

type Told = Record<number, Record<number, string>>;
type Note = (type: number, key: number, value: number | string) => void;
/** Tells the client about a changed record; `key` is its key in a map. */
type Teller<T> = (note: Note, record: T, key: number) => void;

/** What records are told of, by the kind of change, and its number where that stands for a field. */
export const recordForms: Record<string, DescMessage> = {};
function whole<D extends DescMessage>(type: number, schema: D, subType?: number): Teller<MessageShape<D>> {
  recordForms[subType === undefined ? type : `${type}/${subType}`] = schema;
  return (note, record, key) => note(type, subType ?? key, encodeText(schema, record as never));
}

/** For records whose numbers travel one by one. */
const oneByOne =
  <T>(type: number, subTypes: { readonly [K in keyof T]?: number }): Teller<T> =>
  (note, record) => {
    for (const [field, subType] of Object.entries(subTypes) as [keyof T, number][]) {
      if (record[field] !== undefined) note(type, subType, Number(record[field]));
    }
  };

const profileNumbers = {
  ivit: proto.NotifySubType_Vit,
  iupvit: proto.NotifySubType_UpVit,
  ilastwritevittime: proto.NotifySubType_LastWriteVitTime,
  iexp: proto.NotifySubType_UserExp,
  shlvl: proto.NotifySubType_UserLvl,
  iguideid: proto.NotifySubType_GuideId,
  ienergy: proto.NotifySubType_Energy,
  ilastwriteenergytime: proto.NotifySubType_LastWriteEnergyTime,
  idayenergynums: proto.NotifySubType_DayEnergyNums,
  ilastbuyenergytime: proto.NotifySubType_LastBuyEnergyTime,
  isecrettally: proto.NotifySubType_SecretTally,
  ilastwritesecrettallytime: proto.NotifySubType_LastWriteSecretTallyTime,
  ifirstchargetime: proto.NotifySubType_iFirstChargeTime,
  ifirstchargeawardstatus: proto.NotifySubType_iFirstChargeAwardStatus,
  ilasttemplepktime: proto.NotifySubType_TemplePkTime,
} as const satisfies { [K in keyof TProfileDb]?: number };

const ownNumbers = {
  iheadframe: proto.NotifySubType_HeadFrame,
  idesignationid: proto.NotifySubType_Designation,
  ibeautybattlefield: proto.NotifySubType_BeautyBattleField,
} as const satisfies { [K in keyof TLoginDataOut]?: number };

const { NotifyType_Profile: PROFILE } = proto;

const profileRecords = {
  stchargedb: whole(proto.NotifyType_Charge, proto.TChargeDbSchema, proto.NotifySubType_Charge),
  stpktournamentdb: whole(proto.NotifyType_PkTournament, proto.TPkTournamentDbSchema, proto.NotifySubType_PkTournament),
  sttravelgriddb: whole(proto.NotifyType_TravelGrid, proto.TravelGridDbSchema, proto.NotifySubType_TravelGrid),
  stprisondb: whole(proto.NotifyType_Prison, proto.TPrisonDbSchema, proto.NotifySubType_Prison),
  stquickkilldb: whole(proto.NotifyType_QuickKill, proto.TQuickKillDbSchema, proto.NotifySubType_QuickKill),
  stlimittimedb: whole(proto.NotifyType_Limit_Time_Gift, proto.LimitTimeDbSchema, proto.NotifySubType_Limit_Time_Gift),
  stkingspeakdb: whole(PROFILE, proto.TKingsPeakDbSchema, proto.NotifySubType_KingsPeakJue),
  strankpkdb: whole(PROFILE, proto.TRankPkDbSchema, proto.NotifySubType_RankPk),
  stsurprisemadedb: whole(PROFILE, proto.TSurpriseMadeDbSchema, proto.NotifySubType_SurpriseMade),
  stsurprisegiftdb: whole(PROFILE, proto.TSurpriseGiftDbSchema, proto.NotifySubType_SurpriseGift),
  stfairylanddb: whole(proto.NotifyType_FairyLand, proto.TFairyLandDataDbSchema, proto.NotifySubType_FairyLand),
  stvipdb: oneByOne<proto.TVipDb>(PROFILE, {
    ishellmoney: proto.NotifySubType_PayMoney,
    iviplvl: proto.NotifySubType_VipLvl,
  }),
  stpveidledb: oneByOne<proto.TPveIdleDb>(PROFILE, {
    ipvemoney: proto.NotifySubType_PveMoney,
    ipvegeneralexp: proto.NotifySubType_PveGeneralExp,
    ipveequipmentexp: proto.NotifySubType_PveEquipmentExp,
  }),
  strewardsystemdb: oneByOne<proto.TRewardSystemDb>(PROFILE, { ifreetime: proto.NotifySubType_RewardSystemFreeTimes }),
  stleaguebattleselfdb: oneByOne<proto.TLeagueBattleSelfDb>(PROFILE, {
    ialreadypktime: proto.NotifySubType_AlreadyPkLeagueBattleNums,
  }),
} as const satisfies { [K in keyof TProfileDb]?: Teller<NonNullable<TProfileDb[K]>> };

const ownRecords = {
  stonlinedb: whole(proto.NotifyType_Online, proto.OnlineDbSchema, proto.NotifySubType_OnlineTime),
  stgeneralgridinfo: whole(proto.NotifyType_General_Grid, proto.TGeneralGridInfoSchema, proto.NotifySubType_General_Grid),
  stbeautyglamour: whole(proto.NotifyType_BeautyGlamour, proto.TBeautyGlamourSchema, proto.NotifySubType_BeautyGlamour),
  sttalentdb: whole(proto.NotifyType_Talent, proto.TalentDbSchema, proto.NotifySubType_Talent),
  stsacrificematrixdb: whole(
    proto.NotifyType_SacrificeMatrix,
    proto.TSacrificeMatrixDbSchema,
    proto.NotifySubType_SacrificeMatrix,
  ),
  stvipcarddb: oneByOne<proto.TVIPCardDb>(proto.NotifyType_VIPCard, {
    iallgetnums: proto.NotifySubType_iVIPCardAllGetNums,
    ilastgetmoneytime: proto.NotifySubType_iLastGetMoneyTime,
    icurcount: proto.NotifySubType_iVIPCardCurCount,
    istatus: proto.NotifySubType_iVIPCardStatus,
    iallsupremegetnums: proto.NotifySubType_iSupremeCardAllGetNums,
    ilastsupremegetmoneytime: proto.NotifySubType_iLastSupremeGetMoneyTime,
    isupremecurcount: proto.NotifySubType_iSupremeCurCount,
    isupremestatus: proto.NotifySubType_iSupremeStatus,
  }),
} as const satisfies { [K in keyof TLoginDataOut]?: Teller<NonNullable<TLoginDataOut[K]>> };

/** What a general feels of the others: where all of them do, their whole records would make a long reply. */
const strength: Teller<proto.TGeneralDb> = (note, general, number) => {
  note(proto.NotifyType_GeneralScore, number, general.iscore);
  note(proto.NotifyType_GeneralFate, number, general.vfate.join('|'));
  if (general.stpkattr) note(proto.NotifyType_GeneralPkAttr, number, encodeText(proto.TPkAttrSchema, general.stpkattr));
};

const profileMaps = {
  minstancedb: whole(proto.NotifyType_Instance, proto.TInstanceDbSchema),
  mlotterydb: whole(proto.NotifyType_Lottery, proto.TLotteryDbSchema),
} as const;

const ownMaps = {
  mallgeneral: whole(proto.NotifyType_General, proto.TGeneralDbSchema),
  mbeauty: whole(proto.NotifyType_Beauty, proto.TBeautyDbSchema),
  msectdb: whole(proto.NotifyType_Sect, proto.TSectDbSchema),
  mesotericadb: whole(proto.NotifyType_Esoterica, proto.TEsotericaDbSchema),
  mtypegeneralteam: whole(proto.NotifyType_LineUpTeam, proto.TLineUpTeamGeneralDbSchema),
  mfate: whole(proto.NotifyType_Fate, proto.TFateInfoSchema),
  mauradb: whole(proto.NotifyType_Aura, proto.TAuraDbSchema),
  mbeautyskin: whole(proto.NotifyType_BeautySkin, proto.TBeautySkinDbSchema),
  mgeneralskin: whole(proto.NotifyType_GeneralSkin, proto.TGeneralSkinDbSchema),
  mbuylimitstatusdb: whole(proto.NotifyType_Shop, proto.TBuyLimitStatusDbSchema),
} as const;

type Profile = Required<TProfileDb>;
type Own = Required<TLoginDataOut>;
type Entry<M> = M extends { [id: number]: infer E } ? E : never;

export type NumberField = keyof typeof profileNumbers | keyof typeof ownNumbers;
export type RecordField = keyof typeof profileRecords | keyof typeof ownRecords;
export type MapField = keyof typeof profileMaps | keyof typeof ownMaps;
export type RecordOf<F extends RecordField> = F extends keyof Profile ? Profile[F] : F extends keyof Own ? Own[F] : never;
export type EntryOf<F extends MapField> = Entry<F extends keyof Profile ? Profile[F] : F extends keyof Own ? Own[F] : never>;

const tellers: Readonly<Record<string, Teller<never>>> = { ...profileRecords, ...ownRecords, ...profileMaps, ...ownMaps };

export const isOfProfile = (field: string): boolean => field in profileNumbers || field in profileRecords || field in profileMaps;

/** Where the records of a player are found. */
interface Owner {
  readonly login: TLoginDataOut;
}

type Change = { type: number; key: number; value: string } | { field: RecordField | MapField; key?: number } | { feels: number };

/** Changes by what they are about, as a save keeps those that their player hasn't heard of yet. */
export type Untold = [about: string, change: Change][];

/** Gathers what has changed. Records are read when the reply is written, so it never matters what was touched first. */
export class Changes {
  private readonly changes: Map<string, Change>;

  constructor(
    private readonly owner: Owner,
    untold: Untold = [],
  ) {
    this.changes = new Map(untold);
  }

  get untold(): Untold {
    return [...this.changes];
  }

  /** The reply with all of them is on its way. Whoever doesn't get it asks for the whole state. */
  clear(): void {
    this.changes.clear();
  }

  /** Any kind of change by its numbers, for those without a helper. */
  note(type: number, key: number, value: number | string): void {
    this.changes.set(`${type}/${key}`, { type, key, value: String(value) });
  }

  forget(type: number, key: number): void {
    this.changes.delete(`${type}/${key}`);
  }

  number(field: NumberField, value: number): void {
    if (field in profileNumbers) this.note(PROFILE, profileNumbers[field as keyof typeof profileNumbers], value);
    else this.note(proto.NotifyType_Container, ownNumbers[field as keyof typeof ownNumbers], value);
  }

  record(field: RecordField | MapField, key?: number): void {
    this.changes.set(`${field}/${key}`, { field, key });
  }

  /** A general is as strong as the others make him, and otherwise who he was. */
  strength(general: number): void {
    this.changes.set(`strength/${general}`, { feels: general });
  }

  /** The changes as they go into a reply. */
  tell(): { mdata: { [type: number]: { msubdata: { [key: number]: string } } } } {
    const told: Told = {};
    const note: Note = (type, key, value) => {
      (told[type] ??= {})[key] = String(value);
    };
    for (const change of this.changes.values()) {
      if ('type' in change) note(change.type, change.key, change.value);
      else if ('field' in change) this.tellRecord(note, change.field, change.key);
      else this.tellStrength(note, change.feels);
    }
    return { mdata: Object.fromEntries(Object.entries(told).map(([type, msubdata]) => [type, { msubdata }])) };
  }

  private tellStrength(note: Note, general: number): void {
    const record = this.owner.login.mallgeneral[general];
    if (record) strength(note, record, general);
  }

  private tellRecord(note: Note, field: RecordField | MapField, key: number | undefined): void {
    const { login } = this.owner;
    const home = (isOfProfile(field) ? login.stprofiledb : login) as unknown as Record<string, Record<number, never>>;
    const record = key === undefined ? home[field] : home[field]?.[key];
    if (record) tellers[field](note, record as never, key ?? 0);
  }
}
