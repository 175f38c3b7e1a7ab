import { reporter } from '../engine';
import {
  base64ToBytes,
  commandInfo,
  type DescMessage,
  decode,
  type MessageShape,
  ProtocolError,
  RET_OK,
  RET_PARSE_ERR,
  type TServerPack,
  textToBytes,
  unzip,
} from '../proto';
import { parseDataNotifyOnly, type ReplyHandler } from './reply';
import { showErrMsg } from './resultcodes';

const files = import.meta.glob<Record<string, ReplyHandler | readonly ReplyHandler[]>>('../**/*.replies.ts', { eager: true });

/** Gathered with the first reply: while the modules still load, some of the files may not be there yet. */
let handlers: Map<number, ReplyHandler> | null = null;

function handlerOf(command: number): ReplyHandler | undefined {
  handlers ??= new Map(
    Object.values(files)
      .flatMap((file) => Object.values(file).flat())
      .flatMap((handler) => handler.commands.map((handled) => [handled, handler] as const)),
  );
  return handlers.get(command);
}

/** Decodes the payload of a reply, compressed or not. */
export function deserializeBinaryInfo<D extends DescMessage>(schema: D, pack: TServerPack): MessageShape<D> {
  const bytes = base64ToBytes(pack.scmdparam);
  return decode(schema, pack.bcompress ? textToBytes(unzip(bytes)) : bytes);
}

/** Takes a reply into the player's data. One that can't be read counts as refused: its sender sees RET_PARSE_ERR. */
export function parseResponse(pack: TServerPack): void {
  const info = commandInfo(pack.shcmd);
  if (!info) return;
  const handler = handlerOf(pack.shcmd);
  const code = pack.shresultid;
  if (code !== RET_OK && !handler?.accepted.includes(code)) return;
  try {
    const reply = deserializeBinaryInfo(info.reply, pack);
    if (handler) handler.run(reply as never, code, pack);
    else parseDataNotifyOnly(reply);
  } catch (error) {
    reporter.error(`reply to ${info.name}:`, error);
    if (!(error instanceof ProtocolError)) return;
    pack.shresultid = RET_PARSE_ERR;
    showErrMsg(RET_PARSE_ERR);
  }
}
