import {
  getClientVersion,
  getPatchVersion,
  getPlatformChannelID,
  getServerTime,
  getToken,
  getUin,
  getZoneID,
} from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import {
  bytesToBase64,
  type Command,
  commandInfo,
  decodeText,
  encode,
  encodeText,
  type MessageInitShape,
  type RequestSchemaOf,
  TClientPackSchema,
  type TServerPack,
  TServerPackSchema,
} from '../proto';

/** The last second that an envelope can name. A device whose clock is beyond it learns the time at the log-in. */
const LATEST = 2 ** 31 - 1;

/** The last sequence number of each command. It lives as long as the program: the server answers to it across log-ins. */
export const REQUESTID = new Map<number, number>();

export const base64encode = (bytes: Uint8Array, start = 0, end = bytes.length): string =>
  bytesToBase64(bytes.subarray(start, end));

/** A request as it travels inside its envelope. Throws when a field can't hold its value. */
export const encodeRequest = <C extends Command>(cmd: C, message: MessageInitShape<RequestSchemaOf<C>>): string =>
  base64encode(encode(commandInfo(cmd)!.request, message));

/** Wraps an encoded request for its journey and gives the request its number; '' when there is no such command. */
export function genReqString(cmd: number, paramText: string): string {
  if (!cmd) {
    console.warn('global.genReqString cmd invalid......');
    return '';
  }
  const sequence = (REQUESTID.get(cmd) ?? 0) + 1;
  REQUESTID.set(cmd, sequence);
  return encodeText(TClientPackSchema, {
    shzoneid: getZoneID(),
    suid: getUin(),
    ssignature: getToken() || undefined,
    itimestamp: Math.min(getServerTime(), LATEST),
    imsgseq: sequence,
    iclientversion: getClientVersion(),
    iplatformid: getPlatformChannelID(),
    ipatchversion: getPatchVersion(),
    shcmd: cmd,
    scmdparam: paramText,
    sdeviceid: String(evnconf.deviceinfo ?? '') || undefined,
  });
}

/** A reply's envelope. Throws when the text holds none. */
export const openReply = (text: string): TServerPack => decodeText(TServerPackSchema, text);

/** Whether a reply answers the latest request of its command. */
export const checkRequestValide = (cmd: number, sequence: number): boolean => REQUESTID.get(cmd) === sequence;
