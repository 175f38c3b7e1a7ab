import { createHash } from 'node:crypto';
import type { TClientPack } from '../../src/proto';
import { fail } from '../commands';
import type { Gateway } from '../gateway';
import { records } from '../store/records';
import type { Account } from './accounts';

interface Answered {
  /** Checksum of the request. */
  sum: string;
  /** The log-in that it belongs to. */
  session: string;
  number: number;
  time: number;
  reply: string;
}

/**
 * The last answers to each command of a player: when one has got lost, he may ask for it again after the game has sent the
 * same command by itself.
 */
const KEPT = 4;
const answers = records<Answered>('answers');
const idOf = ({ shzoneid, suid, shcmd, imsgseq }: TClientPack): string => `${shzoneid}_${suid}/${shcmd}/${imsgseq % KEPT}`;
const sumOf = (body: string): string => createHash('sha256').update(body).digest('base64');

/** The reply to a request that has come before, as a network may bring one twice; undefined for a new one. */
export function replyBefore(gateway: Gateway, request: TClientPack, body: string, { token }: Account): string | undefined {
  const last = answers.get(gateway, idOf(request));
  if (last?.sum === sumOf(body)) return last.reply;
  // After a page is loaded again, numbers begin anew; time doesn't.
  const isLate = last?.session === token && request.imsgseq < last.number && request.itimestamp <= last.time;
  return isLate ? fail('RET_PARSE_ERR') : undefined;
}

export function keepReply(gateway: Gateway, request: TClientPack, body: string, { token }: Account, reply: string): void {
  const { imsgseq: number, itimestamp: time } = request;
  answers.put(gateway, idOf(request), { sum: sumOf(body), session: token, number, time, reply });
}
