import { overtaken } from '../../src/net/overtaken';
import {
  base64ToBytes,
  bytesToBase64,
  type CommandName,
  clearField,
  codeOnly,
  commandInfo,
  create,
  decode,
  decodeText,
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
  type ReplyOf,
  type RequestOf,
  TClientPackSchema,
  TCommAwardSchema,
  TConfDataCSSchema,
  type TDataNotify,
  TFlyingKiteDbSchema,
  TItemCFSchema,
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

/** Somebody else's server: ours, less what only our own client and server have agreed on. First all that it does otherwise. */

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

type Replies = { [N in CommandName]?: (reply: ReplyOf<(typeof ParamWrapper_SORP)[N]>) => void };
/** What its replies leave out or say in another way. */
const silences: Replies = {
  CMD_ENTER_GAME(reply) {
    const { stlogindataout: own } = reply;
    for (const state of [own, own?.stprofiledb]) if (state) leaveOutEmpty(state);
    reply.sconfdata = withoutOwn(reply.sconfdata);
  },
  CMD_GET_MODULE_CONF(reply) {
    reply.iservertime = 0;
    reply.sconfdata = withoutOwn(reply.sconfdata);
  },
  // A throw may win nothing.
  CMD_BOMB_YEARMONSTER(reply) {
    reply.vawardlist = [];
  },
  CMD_CHAMPIONSHIPS_REFRESH(reply) {
    delete reply.stchampionshipsroledb;
  },
  CMD_COLLECT_GENERAL_GET_AWARD({ stdatanotify }) {
    delete stdatanotify!.mdata[NotifyType_Collect_General];
  },
  // Travels come with every kite, those of its owner, and need no number.
  CMD_FLYING_KITE_GET_INFO(reply) {
    reply.stflyingkitedb ??= create(TFlyingKiteDbSchema, { ijourneynums: 99 });
    reply.stflyingkitedb.iid = 0;
  },
  CMD_FRIEND_GET_LIST: leaveOutEmpty,
  // Whoever is offered has a number of his own.
  CMD_GENERAL_DISPLACE({ stgeneraldb }) {
    stgeneraldb!.igeneralinsid = 999_999;
  },
  CMD_GET_BOSS_FAIRYLAND({ stfairylandbossdb }) {
    for (const guest of Object.values(stfairylandbossdb!.mbossinfo)) if (!guest.ibosstype) guest.ibosslifetime = 0;
  },
  CMD_GET_HOT_DATA({ vhotdata }) {
    for (const { mhotdata } of vhotdata) delete mhotdata[HOT_DATA_LAST_LOGIN_TIME];
  },
  CMD_GET_INFO_FAIRYLAND({ stfairylanddb }) {
    stfairylanddb!.mbuildings[FAIRYLAND_BUILDING_POS_0].ibuildingtype = 0;
  },
  // Stones come first, even if there are none, and generals are named with their quality.
  CMD_LOTTERY({ vawardlist }) {
    for (const award of vawardlist) {
      const quality = num(byKey('t_general_base').get(award.iawardid)?.quality);
      if (quality) award.iawardid = 100 * award.iawardid + quality;
    }
    vawardlist.unshift(create(TCommAwardSchema, { iawardid: ITEMID_FIVE_ELE_STONE }));
  },
  CMD_PVE_GET_REVENGE_LIST({ venemydata }) {
    for (const { sthotdata } of venemydata) delete sthotdata!.mhotdata[HOT_DATA_ENEMY_TIME];
  },
  CMD_REFRESH_CHARGE_INFO(reply) {
    reply.vorderstate = [];
  },
};
function withoutOwn(block: string): string {
  if (!block) return '';
  const conf = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(block))));
  for (const key of OWN_SETTINGS) delete conf.mzonecommcf[key];
  leaveOut(conf);
  // What isn't hidden needn't say so.
  for (const item of Object.values(conf.mitemcf)) if (item.bdisplay) clearField(item, TItemCFSchema.field.bdisplay);
  return bytesToBase64(zip(encode(TConfDataCSSchema, conf)));
}

type Fields = Record<string, unknown>;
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
  if (name === 'TDataNotify') leaveOutOfChanges(message as TDataNotify);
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
 * For tests, `play({ level: 20 }, PlainServer)`: it speaks the protocol and does nothing beyond it. A request is done as often
 * as it comes.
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
    if (codeOnly.includes(shcmd)) return encodeText(TServerPackSchema, { ...envelope, scmdparam: UNKNOWN_FORM });
    const bytes = base64ToBytes(scmdparam);
    const reply = decode(info.reply, bcompress ? textToBytes(unzip(bytes)) : bytes);
    leaveOut(reply);
    (silences[info.name as CommandName] as ((reply: unknown) => void) | undefined)?.(reply);
    return encodeText(TServerPackSchema, { ...envelope, scmdparam: encodeText(info.reply, reply) });
  }
}
