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
} from '../src/proto';
import { Gateway } from './gateway';
import type { Player } from './player';
import type { Settings } from './settings';

type Numbers = typeof ParamWrapper_SORP;
type Request<N extends CommandName> = MessageInitShape<RequestSchemaOf<Numbers[N]>>;

/** Sends commands as the game does, without the game: for tests of the rules. */
export class Client {
  uin = '1';
  token = '';
  zone = 1;
  private sequence = 0;

  constructor(readonly gateway: Gateway) {}

  /** The result code and, on success, the reply. */
  send<N extends CommandName>(name: N, request: Request<N>): { code: number; reply: ReplyOf<Numbers[N]> } {
    const info = commandInfo(ParamWrapper_SORP[name])!;
    const envelope = {
      shzoneid: this.zone,
      suid: this.uin,
      ssignature: this.token,
      imsgseq: ++this.sequence,
      shcmd: ParamWrapper_SORP[name],
      scmdparam: encodeText(info.request, request as never),
    };
    const answer = decodeText(TServerPackSchema, this.gateway.answer(encodeText(TClientPackSchema, envelope)));
    const bytes = base64ToBytes(answer.scmdparam);
    const reply = decode(info.reply, answer.bcompress ? textToBytes(unzip(bytes)) : bytes);
    return { code: answer.shresultid, reply: reply as unknown as ReplyOf<Numbers[N]> };
  }

  /** The reply to a command that has to succeed. */
  do<N extends CommandName>(name: N, request: Request<N> = {} as Request<N>): ReplyOf<Numbers[N]> {
    const { code, reply } = this.send(name, request);
    if (code !== RET_OK) throw new Error(`${name} was refused with ${code}`);
    return reply;
  }

  /** The player's state on the server, to look at or to prepare. */
  get player(): Player {
    return this.gateway.player(this.zone, this.uin)!;
  }

  signIn(name: string, password: string, command: 'CMD_DO_LOGIN' | 'CMD_DO_REGISTRY' = 'CMD_DO_LOGIN'): void {
    const reply = this.do(command, { suid: name, spwd: password, spwdconfirm: password });
    Object.assign(this, { uin: reply.suin, token: reply.mlogindata.token });
  }
}

/** Somebody new, already in the game: `play({ level: 20, items: { [ITEMID_MONEY]: 500 } })`. */
export function play(settings: Partial<Settings> = {}): Client {
  const gateway = new Gateway({ folder: null, nick: '阿试', ...settings });
  gateway.seed = 1;
  const client = new Client(gateway);
  client.signIn('tester', 'secret', 'CMD_DO_REGISTRY');
  client.do('CMD_ENTER_GAME', { suin: client.uin });
  return client;
}
