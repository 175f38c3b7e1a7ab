import {
  base64ToBytes,
  type CommandName,
  commandInfo,
  decode,
  decodeText,
  encodeText,
  type MessageInitShape,
  ParamWrapper_SORP,
  RET_OK,
  type ReplyOf,
  type RequestSchemaOf,
  TClientPackSchema,
  TServerPackSchema,
  textToBytes,
  unzip,
} from '../../src/proto';
import { reasonOf } from '../commands';
import { Gateway } from '../gateway';
import type { Player } from '../player/player';
import type { Settings } from '../settings';

type Numbers = typeof ParamWrapper_SORP;
type Request<N extends CommandName> = MessageInitShape<RequestSchemaOf<Numbers[N]>>;

/** Sends commands as the game does, without the game: for tests of the rules. */
export class Client {
  uin = '1';
  token = '';
  zone = 1;

  constructor(readonly gateway: Gateway) {}

  /** Numbers go on from client to client, as those of one program do. */
  private static sequence = 0;

  /** A request as it travels. */
  write<N extends CommandName>(name: N, request: Request<N>): string {
    const shcmd = ParamWrapper_SORP[name];
    return encodeText(TClientPackSchema, {
      shzoneid: this.zone,
      suid: this.uin,
      ssignature: this.token,
      itimestamp: Math.floor(Date.now() / 1000),
      imsgseq: ++Client.sequence,
      shcmd,
      scmdparam: encodeText(commandInfo(shcmd)!.request, request as never),
    });
  }

  /** The result code and, on success, the reply. */
  read<N extends CommandName>(name: N, text: string): { code: number; reply: ReplyOf<Numbers[N]> } {
    const answer = decodeText(TServerPackSchema, text);
    const bytes = base64ToBytes(answer.scmdparam);
    const reply = decode(commandInfo(ParamWrapper_SORP[name])!.reply, answer.bcompress ? textToBytes(unzip(bytes)) : bytes);
    return { code: answer.shresultid, reply: reply as unknown as ReplyOf<Numbers[N]> };
  }

  send<N extends CommandName>(name: N, request: Request<N>): { code: number; reply: ReplyOf<Numbers[N]> } {
    return this.read(name, this.gateway.answer(this.write(name, request)));
  }

  /** The reply to a command that has to succeed. */
  do<N extends CommandName>(name: N, request: Request<N> = {} as Request<N>): ReplyOf<Numbers[N]> {
    const { code, reply } = this.send(name, request);
    if (code !== RET_OK) throw new Error(`${name} was refused: ${reasonOf(code)}`);
    return reply;
  }

  /** The player's state on the server, to look at or to prepare. */
  get player(): Player {
    return this.gateway.player(this.zone, this.uin)!;
  }

  /** A second player of the same world. */
  another(nick: string): Client {
    const other = enter(this.gateway, `guest${Client.sequence}`);
    this.gateway.ledger.run(() => this.gateway.rename(other.player, nick));
    return other;
  }

  wait(seconds: number): void {
    this.gateway.wait(seconds);
  }

  signIn(name: string, password: string, command: 'CMD_DO_LOGIN' | 'CMD_DO_REGISTRY' = 'CMD_DO_LOGIN'): void {
    const reply = this.do(command, { suid: name, spwd: password, spwdconfirm: password });
    Object.assign(this, { uin: reply.suin, token: reply.mlogindata.token });
  }
}

function enter(gateway: Gateway, name: string): Client {
  const client = new Client(gateway);
  client.signIn(name, 'secret', 'CMD_DO_REGISTRY');
  client.do('CMD_ENTER_GAME', { suin: client.uin });
  return client;
}

/** A Friday afternoon when nothing turns: what somebody plays doesn't depend on the day and hour on which he does. */
export const AFTERNOON = '2026-12-25T15:41:17+08:00';

/** Somebody new, already in the game: `play({ level: 20, items: { [ITEMID_MONEY]: 500 } })`. */
export function play(settings: Partial<Settings> = {}): Client {
  const gateway = new Gateway({ folder: null, nick: '阿试', date: AFTERNOON, ...settings });
  gateway.seed = 1;
  // Time passes only when a test says so.
  const now = gateway.now();
  gateway.now = () => now;
  return enter(gateway, 'tester');
}
