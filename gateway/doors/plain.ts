import { overtaken } from '../../src/net/overtaken';
import {
  base64ToBytes,
  bytesToBase64,
  type CommandName,
  commandInfo,
  decode,
  decodeText,
  encode,
  encodeText,
  type ParamWrapper_SORP,
  RET_INVALIDPARAM,
  RET_OK,
  type RequestOf,
  TClientPackSchema,
  TConfDataCSSchema,
  TServerPackSchema,
  textToBytes,
  unzip,
  zip,
} from '../../src/proto';
import { Gateway } from '../gateway';

/** Values of the common configuration that only our own server sends. */
const OWN_SETTINGS = ['repeats_known', 'pve_star_boxes', 'new_role_award', 'guide_award', 'level_award', 'map_lv_letter'];

type Requests = { [N in CommandName]?: (request: RequestOf<(typeof ParamWrapper_SORP)[N]>) => boolean };
const draws = (count: number) => count === 1 || count === 10;
/** What it understands of commands with which our own server can do more. */
const understood: Requests = {
  CMD_FLYING_KITE_JOURNEY_INFO: () => false,
  CMD_FLYING_KITE_ENEMY_INFO: () => false,
  CMD_FLYING_KITE_REVENGE: () => false,
  CMD_SET_GUID_ID: ({ iguideid }) => iguideid === 1,
  CMD_LUCKY_TURNTABLE: ({ iturnnums }) => draws(iturnnums),
  CMD_LUCKY_TURNTABLE_HIGH: ({ iturnnums }) => draws(iturnnums),
  CMD_LOTTERY: ({ ilotterynums }) => ilotterynums > 0,
};

/** Only our own server tells how things stand when somebody else was faster. */
const ownRefusals: readonly number[] = Object.values(overtaken);

type Fields = Record<string, unknown>;
/** What its replies leave out. */
const silences: { [N in CommandName]?: (reply: Fields) => Fields } = {
  CMD_REFRESH_CHARGE_INFO: (reply) => ({ ...reply, vorderstate: [] }),
  CMD_GET_MODULE_CONF: (reply) => ({ ...reply, iservertime: 0, sconfdata: withoutOwn(String(reply.sconfdata)) }),
  CMD_ENTER_GAME: (reply) => ({ ...reply, sconfdata: withoutOwn(String(reply.sconfdata)) }),
};
function withoutOwn(block: string): string {
  if (!block) return '';
  const conf = decode(TConfDataCSSchema, textToBytes(unzip(base64ToBytes(block))));
  for (const key of OWN_SETTINGS) delete conf.mzonecommcf[key];
  return bytesToBase64(zip(encode(TConfDataCSSchema, conf)));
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
    const silence = silences[info.name as CommandName];
    if (!silence || shresultid !== RET_OK) return encodeText(TServerPackSchema, { ...envelope, scmdparam, bcompress });
    const bytes = base64ToBytes(scmdparam);
    const reply = decode(info.reply, bcompress ? textToBytes(unzip(bytes)) : bytes) as unknown as Fields;
    return encodeText(TServerPackSchema, { ...envelope, scmdparam: encodeText(info.reply, silence(reply) as never) });
  }
}
