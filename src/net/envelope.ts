import {
  getClientVersion,
  getPatchVersion,
  getPlatformChannelID,
  getServerTime,
  getToken,
  getUin,
  getZoneID,
} from '../data/datamanager';
import { bytesToBase64, encodeText, TClientPackSchema } from '../proto';
import { evnconf } from '../shell/evnconf';

/** The last sequence number of each command. It lives as long as the program: the server answers to it across log-ins. */
export const REQUESTID = new Map<number, number>();

export const base64encode = (bytes: Uint8Array, start = 0, end = bytes.length): string =>
  bytesToBase64(bytes.subarray(start, end));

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
    itimestamp: getServerTime(),
    imsgseq: sequence,
    iclientversion: getClientVersion(),
    iplatformid: getPlatformChannelID(),
    ipatchversion: getPatchVersion(),
    shcmd: cmd,
    scmdparam: paramText,
    sdeviceid: String(evnconf.deviceinfo ?? '') || undefined,
  });
}

/** Whether a reply answers the latest request of its command. */
export const checkRequestValide = (cmd: number, sequence: number): boolean => REQUESTID.get(cmd) === sequence;
