import { overtaken } from '../../src/net/overtaken';
import {
  base64ToBytes,
  bytesToBase64,
  type CommandName,
  commandInfo,
  create,
  decode,
  decodeText,
  type EnemyInfo,
  encode,
  encodeText,
  FAIRYLAND_BUILDING_POS_0,
  HOT_DATA_ENEMY_TIME,
  HOT_DATA_LAST_LOGIN_TIME,
  ITEMID_FIVE_ELE_STONE,
  NotifyType_Collect_General,
  type ParamWrapper_SORP,
  RET_INVALIDPARAM,
  RET_OK,
  type RequestOf,
  TClientPackSchema,
  type TCommAward,
  TCommAwardSchema,
  TConfDataCSSchema,
  type TDataNotify,
  type TFairyLandBossDb,
  type TFairyLandDataDb,
  type TGeneralDb,
  type THotDataInfo,
  type TItemCF,
  type TLoginDataOut,
  TServerPackSchema,
  textToBytes,
  unzip,
  ZONE_MODULE_ITEM,
  ZONE_MODULE_KERNEL_NUMBER,
  ZONE_MODULE_MAP,
  ZONE_MODULE_MESSAGE,
  zip,
} from '../../src/proto';
import { Gateway } from '../gateway';
import { recordForms } from '../player/changes';
import { byKey, num } from '../store/tables';
import { keysOnly, unread } from './unread';

/** Values of the common configuration that only our own server sends. */
const OWN_SETTINGS = [
  'repeats_known',
  'gifts_grow',
  'pve_star_boxes',
  'new_role_award',
  'guide_award',
  'level_award',
  'map_lv_letter',
  'super_first_charge_first_val',
  'super_first_charge_second_val',
  'quick_kill_free_times',
  'divine_floor_num',
];

const ZONE_MODULES = [ZONE_MODULE_ITEM, ZONE_MODULE_KERNEL_NUMBER, ZONE_MODULE_MESSAGE, ZONE_MODULE_MAP];

type Requests = { [N in CommandName]?: (request: RequestOf<(typeof ParamWrapper_SORP)[N]>) => boolean };
const draws = (count: number) => count === 1 || count === 10;
/** What it understands of commands with which our own server can do more. */
const understood: Requests = {
  CMD_ENTER_GAME: ({ mmoduleinfo }) => String(Object.keys(mmoduleinfo)) === String(ZONE_MODULES),
  CMD_GET_MODULE_CONF: ({ mmoduleinfo }) => Object.keys(mmoduleinfo).length > 0,
  CMD_FLYING_KITE_JOURNEY_INFO: () => false,
  CMD_FLYING_KITE_ENEMY_INFO: () => false,
  CMD_FLYING_KITE_REVENGE: () => false,
  CMD_REFRESH_CHARGE_INFO: ({ iskuid }) => iskuid > 0,
  CMD_SET_GUID_ID: ({ iguideid }) => iguideid === 1,
  CMD_LUCKY_TURNTABLE: ({ iturnnums }) => draws(iturnnums),
  CMD_LUCKY_TURNTABLE_HIGH: ({ iturnnums }) => draws(iturnnums),
  CMD_LOTTERY: ({ ilotterynums }) => ilotterynums > 0,
};

/** Only our own server tells how things stand when somebody else was faster. */
const ownRefusals: readonly number[] = Object.values(overtaken);

/** Bytes that are no message at all to whoever takes them for another one. */
const UNKNOWN_FORM = bytesToBase64(Uint8Array.of(0x0f));

type Fields = Record<string, unknown>;

/** Of these only the result code counts. What else it replies has a form that our client doesn't know. */
const codeOnly: readonly CommandName[] = [
  'CMD_DO_REGISTRY',
  'CMD_CREATE_ROLE',
  'CMD_CHANGE_ROLE_NAME',
  'CMD_CHANGE_HEAD_PIC',
  'CMD_UPDATE_HOT_DATA',
  'CMD_SHARE',
  'CMD_FRIEND_PROC_REQUEST',
  'CMD_FRIEND_PROC_BLACK',
  'CMD_CLEAR_MSG',
  'CMD_CAVE_SPRING_SIGN_UP',
  'CMD_QUICK_APPLY_SETTING_LEAGUE',
  'CMD_DISSOLUTION_LEAGUE',
  'CMD_BOUNTY_HUNTER_UPGRADE',
];

/** What its replies leave out or say in another way. */
const silences: { [N in CommandName]?: (reply: Fields) => Fields } = {
  // A throw may win nothing.
  CMD_BOMB_YEARMONSTER: (reply) => ({ ...reply, vawardlist: [] }),
  CMD_CHAMPIONSHIPS_REFRESH: (reply) => ({ ...reply, stchampionshipsroledb: undefined }),
  CMD_COLLECT_GENERAL_GET_AWARD: (reply) => {
    delete (reply.stdatanotify as TDataNotify).mdata[NotifyType_Collect_General];
    return reply;
  },
  // Travels come with every kite, those of its owner, and need no number.
  CMD_FLYING_KITE_GET_INFO: ({ stflyingkiteinfo, stflyingkitedb }) => ({
    stflyingkiteinfo,
    stflyingkitedb: { ...(stflyingkitedb ?? { ijourneynums: 99 }), iid: 0 },
  }),
  CMD_FRIEND_GET_LIST: (reply) => {
    leaveOutEmpty(reply);
    return reply;
  },
  // Whoever is offered has a number of his own.
  CMD_GENERAL_DISPLACE: (reply) => {
    (reply.stgeneraldb as TGeneralDb).igeneralinsid = 999_999;
    return reply;
  },
  CMD_GET_BOSS_FAIRYLAND: (reply) => {
    for (const guest of Object.values((reply.stfairylandbossdb as TFairyLandBossDb).mbossinfo))
      if (!guest.ibosstype) guest.ibosslifetime = 0;
    return reply;
  },
  CMD_GET_HOT_DATA: (reply) => {
    for (const { mhotdata } of reply.vhotdata as THotDataInfo[]) delete mhotdata[HOT_DATA_LAST_LOGIN_TIME];
    return reply;
  },
  CMD_GET_INFO_FAIRYLAND: (reply) => {
    (reply.stfairylanddb as TFairyLandDataDb).mbuildings[FAIRYLAND_BUILDING_POS_0].ibuildingtype = 0;
    return reply;
  },
  // Stones come first, even if there are none, and generals are named with their quality.
  CMD_LOTTERY: (reply) => {
    const awards = reply.vawardlist as TCommAward[];
    for (const award of awards) {
      const quality = num(byKey('t_general_base').get(award.iawardid)?.quality);
      if (quality) award.iawardid = 100 * award.iawardid + quality;
    }
    return { ...reply, vawardlist: [create(TCommAwardSchema, { iawardid: ITEMID_FIVE_ELE_STONE }), ...awards] };
  },
  CMD_PVE_GET_REVENGE_LIST: (reply) => {
    for (const { sthotdata } of reply.venemydata as EnemyInfo[]) delete sthotdata!.mhotdata[HOT_DATA_ENEMY_TIME];
    return reply;
  },
  CMD_REFRESH_CHARGE_INFO: (reply) => ({ ...reply, vorderstate: [] }),
  CMD_GET_MODULE_CONF: (reply) => ({ ...reply, iservertime: 0, sconfdata: withoutOwn(String(reply.sconfdata)) }),
  CMD_ENTER_GAME: (reply) => {
    const own = reply.stlogindataout as TLoginDataOut | undefined;
    for (const state of [own, own?.stprofiledb]) leaveOutEmpty(state ?? {});
    return { ...reply, sconfdata: withoutOwn(String(reply.sconfdata)) };
  },
};
function withoutOwn(block: string): string {
  if (!block) return '';
  const conf = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(block))));
  for (const key of OWN_SETTINGS) delete conf.mzonecommcf[key];
  leaveOut(conf);
  // What isn't hidden needn't say so.
  for (const item of Object.values(conf.mitemcf) as Partial<TItemCF>[]) if (item.bdisplay) delete item.bdisplay;
  return bytesToBase64(zip(encode(TConfDataCSSchema, conf)));
}

const isEmpty = (value: unknown): boolean =>
  typeof value === 'object' && value !== null
    ? Object.entries(value).every(([field, part]) => field === '$typeName' || isEmpty(part))
    : !value;
/** A record in which nothing has happened yet isn't told. */
function leaveOutEmpty(state: object): void {
  const fields = state as Fields;
  for (const field of Object.keys(fields)) if (field.startsWith('st') && isEmpty(fields[field])) delete fields[field];
}

/** Empties what no client reads, in a message and all its parts. */
function leaveOut(message: unknown): void {
  if (typeof message !== 'object' || message === null) return;
  const fields = message as Fields;
  const name = String(fields.$typeName).split('.').at(-1)!;
  for (const field of keysOnly[name] ?? [])
    for (const key of Object.keys(fields[field] as Fields)) (fields[field] as Fields)[key] = 0;
  for (const field of unread[name] ?? []) {
    if (typeof fields[field] === 'object' && !(fields[field] as Fields).$typeName)
      fields[field] = Array.isArray(fields[field]) ? [] : {};
    else delete fields[field];
  }
  if (fields.$typeName === 'Google.SORP.TDataNotify') leaveOutOfChanges(message as TDataNotify);
  else for (const part of Object.values(fields)) leaveOut(part);
}
function leaveOutOfChanges({ mdata }: TDataNotify): void {
  for (const [type, { msubdata }] of Object.entries(mdata))
    for (const [key, value] of Object.entries(msubdata)) {
      const form = recordForms[`${type}/${key}`] ?? recordForms[type];
      // Some kinds tell numbers, too.
      if (!form || /^\d+$/.test(value)) continue;
      const record = decodeText(form, value);
      leaveOut(record);
      msubdata[Number(key)] = encodeText(form, record);
    }
}

/**
 * Somebody else's server, for tests: it speaks the protocol and does nothing beyond it. A request is done as often as it
 * comes, and what only our own client and server have agreed on is unknown there.
 */
export class PlainServer extends Gateway {
  private received = 0;

  override answer(body: string): string {
    return this.refusal(body) ?? this.plain(body, super.answer(this.renumbered(body)));
  }
  override async receive(body: string, sender?: string): Promise<string> {
    return this.refusal(body) ?? this.plain(body, await super.receive(this.renumbered(body), sender));
  }

  private refusal(body: string): string | undefined {
    const { shcmd, imsgseq, scmdparam } = decodeText(TClientPackSchema, body);
    const info = commandInfo(shcmd);
    const isUnderstood = info && (understood[info.name as CommandName] as ((request: unknown) => boolean) | undefined);
    if (!isUnderstood || isUnderstood(decodeText(info.request, scmdparam))) return undefined;
    return encodeText(TServerPackSchema, { shcmd, imsgseq, shresultid: RET_INVALIDPARAM });
  }

  /** No two requests look the same to our own server, which would know a repetition. */
  private renumbered(body: string): string {
    return encodeText(TClientPackSchema, { ...decodeText(TClientPackSchema, body), imsgseq: ++this.received });
  }

  private plain(body: string, answer: string): string {
    const { imsgseq } = decodeText(TClientPackSchema, body);
    const { shcmd, shresultid, scmdparam, bcompress } = decodeText(TServerPackSchema, answer);
    const envelope = { imsgseq, shcmd, shresultid };
    if (ownRefusals.includes(shresultid)) return encodeText(TServerPackSchema, envelope);
    const info = commandInfo(shcmd)!;
    if (shresultid !== RET_OK) return encodeText(TServerPackSchema, { ...envelope, scmdparam, bcompress });
    if (codeOnly.includes(info.name as CommandName))
      return encodeText(TServerPackSchema, { ...envelope, scmdparam: UNKNOWN_FORM });
    const bytes = base64ToBytes(scmdparam);
    const reply = decode(info.reply, bcompress ? textToBytes(unzip(bytes)) : bytes) as unknown as Fields;
    leaveOut(reply);
    const told = silences[info.name as CommandName]?.(reply) ?? reply;
    return encodeText(TServerPackSchema, { ...envelope, scmdparam: encodeText(info.reply, told as never) });
  }
}
