import { reporter } from '../engine';
import {
  base64ToBytes,
  codeOnly,
  commandInfo,
  create,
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
import { isOvertaken } from './overtaken';
import { parseDataNotifyOnly, type ReplyHandler } from './reply';
import { showErrMsg } from './resultcodes';

type HandlerFile = Readonly<Record<string, ReplyHandler | readonly ReplyHandler[]>>;

/** The handler of each command. Two for one command are a mistake: only one of them would ever run. */
export function gatherHandlers(files: Readonly<Record<string, HandlerFile>>): Map<number, ReplyHandler> {
  const handlers = new Map<number, ReplyHandler>();
  for (const [path, file] of Object.entries(files)) {
    for (const handler of Object.values(file).flat()) {
      for (const command of handler.commands) {
        if (handlers.has(command)) reporter.error(`${path}: ${commandInfo(command)?.name} has a reply handler already`);
        handlers.set(command, handler);
      }
    }
  }
  return handlers;
}

const handlers = gatherHandlers(import.meta.glob<HandlerFile>('../**/*.replies.ts', { eager: true }));

/**
 * Whether a command may change what the player has: then its reply has room to say so. Some replies to mere looks have it, too;
 * these are known by their names.
 */
export function mayChangePlayer(command: number): boolean {
  const { name = '', reply } = commandInfo(command) ?? {};
  const isLook = /GET|LOOK|HEARTBEAT|SEARCH_FRIEND|_(INFO|UI)$/.test(name) && !/AWARD|BUY/.test(name);
  return !isLook && 'stdatanotify' in (reply?.field ?? {});
}

/** Decodes the payload of a reply, compressed or not. */
function deserializeBinaryInfo<D extends DescMessage>(schema: D, pack: TServerPack): MessageShape<D> {
  try {
    const bytes = base64ToBytes(pack.scmdparam);
    return decode(schema, pack.bcompress ? textToBytes(unzip(bytes)) : bytes);
  } catch (error) {
    if (codeOnly.includes(pack.shcmd)) return create(schema);
    throw error;
  }
}

/**
 * Takes a reply into the player's data and gives it back. One that can't be read counts as refused, and its sender sees
 * RET_PARSE_ERR; where only the result code counts, it has told nothing.
 */
export function parseResponse(pack: TServerPack): unknown {
  const info = commandInfo(pack.shcmd);
  if (!info) return undefined;
  const handler = handlers.get(pack.shcmd);
  const code = pack.shresultid;
  // Other servers mean something else by our own numbers, and bring nothing.
  const tells = isOvertaken(code) && pack.scmdparam !== '';
  if (code !== RET_OK && !handler?.accepted.includes(code) && !tells) return undefined;
  let reply: MessageShape<DescMessage> | undefined;
  try {
    reply = deserializeBinaryInfo(info.reply, pack);
    if (handler) handler.run(reply as never, code, pack);
    else parseDataNotifyOnly(reply);
  } catch (error) {
    reporter.error(`reply to ${info.name}:`, error);
    if (error instanceof ProtocolError) {
      pack.shresultid = RET_PARSE_ERR;
      showErrMsg(RET_PARSE_ERR);
    }
  }
  return reply;
}
