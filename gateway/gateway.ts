import {
  bytesToBase64,
  commandInfo,
  type DescMessage,
  decodeText,
  encode,
  ProtocolError,
  RET_OK,
  RET_PARSE_ERR,
  type TClientPack,
  TClientPackSchema,
  TServerPackSchema,
  zip,
} from '../src/proto';
import { type Account, Accounts } from './accounts';
import { type Clock, clockFrom, dayOf, dayStart } from './clock';
import { fail, Refusal, ruleAtTheDoor, ruleInGame } from './commands';
import { Configuration } from './conf';
import { passTime } from './daily';
import { newcomer } from './newcomer';
import { countOnline } from './online';
import { neighbours } from './people';
import { Player } from './player';
import { type Settings, settingsWith } from './settings';
import { diskStore, memoryStore, type Store } from './store';

// Every file of rules registers its commands as it loads.
import.meta.glob(['./rules/*.ts', '!./rules/*.test.ts'], { eager: true });

/** Replies that are longer travel compressed. */
const COMPRESS_FROM = 4096;

/** A request that comes before its sender is in the game. */
export interface Visit {
  readonly gateway: Gateway;
  readonly request: TClientPack;
  /** Who it speaks for; refuses the command without a valid log-in. */
  account(): Account;
  /** Lets the sender into the zone. */
  enter(): Player;
}

/**
 * The game server: takes requests as the client sends them and answers in kind. One command at a time; what it has
 * acknowledged is on disk.
 */
export class Gateway {
  readonly settings: Settings;
  readonly store: Store;
  readonly accounts: Accounts;
  readonly configuration: Configuration;
  /** Unix time in seconds. */
  now: Clock;
  /** Tests set it to have the same luck every time. */
  seed = Date.now();
  private readonly players = new Map<string, Player>();

  constructor(settings: Partial<Settings> = {}) {
    this.settings = settingsWith(settings);
    this.store = this.settings.folder === null ? memoryStore() : diskStore(this.settings.folder);
    this.accounts = new Accounts(this.store);
    this.now = clockFrom(this.settings.date);
    this.configuration = new Configuration(this.firstDay());
  }

  /** The newest zone opened on the day on which this server first ran. */
  private firstDay(): number {
    const known = this.store.read('world/first-day', (document) => (document as { time: number }).time);
    if (known) return known;
    const time = dayStart(dayOf(this.now()));
    this.store.write('world/first-day', { time });
    return time;
  }

  /** Answers one request in its envelope. Throws a ProtocolError for what is no envelope. */
  answer(body: string): string {
    const request = decodeText(TClientPackSchema, body);
    const { imsgseq, shcmd } = request;
    const info = commandInfo(shcmd);
    try {
      if (!info) fail('NOT_BUILT');
      const reply = this.obey(request, decodeText(info.request, request.scmdparam), info);
      return this.wrap({ imsgseq, shcmd, shresultid: RET_OK }, encode(info.reply, reply as never));
    } catch (error) {
      const told = error instanceof Refusal && error.reply && info ? encode(info.reply, error.reply as never) : undefined;
      return this.wrap({ imsgseq, shcmd, shresultid: this.reason(error, info?.name ?? `command ${shcmd}`) }, told);
    }
  }

  /** Somebody's state in a zone; undefined when they have never been there. */
  player(zone: number, uin: string): Player | undefined {
    if (!/^\d{1,12}$/.test(uin)) return undefined;
    const key = `${zone}_${uin}`;
    const known = this.players.get(key);
    if (known) return known;
    const player = this.store.read(`players/${key}`, (document) => new Player(this, zone, uin).load(document));
    if (player) this.players.set(key, player);
    return player;
  }

  /** Whether somebody in the zone bears a name. */
  isTaken(zone: number, nick: string): boolean {
    if (neighbours(zone).some((person) => person.nick === nick)) return true;
    return this.everyone(zone).some((player) => player.profile.snick === nick);
  }

  /** All players who have ever been in a zone. */
  everyone(zone: number): Player[] {
    const uins = this.store.names('players').map((name) => name.split('/')[1]!.split('_') as [string, string]);
    return uins
      .filter(([of]) => Number(of) === zone)
      .map(([, uin]) => this.player(zone, uin))
      .filter((player) => player !== undefined);
  }

  private enter(account: Account, zone: number): Player {
    const opened = this.configuration.whole(this.now()).mserverinfo[zone]?.iopentime ?? Number.POSITIVE_INFINITY;
    if (opened > this.now()) fail('RET_NOT_OPEN_ZONE');
    const { uin } = account;
    let player = this.player(zone, uin);
    if (!player) {
      player = newcomer(new Player(this, zone, uin));
      this.players.set(player.key, player);
    }
    this.accounts.playedIn(account, zone);
    return player;
  }

  private obey(request: TClientPack, parameter: object, info: { name: string; reply: DescMessage }): object {
    const door = ruleAtTheDoor(request.shcmd);
    if (door) {
      const account = () => this.accounts.check(request.suid, request.ssignature);
      let entered: Player | undefined;
      const enter = () => (entered = this.enter(account(), request.shzoneid));
      const reply = door({ gateway: this, request, account, enter }, parameter as never);
      // The reply carries the whole state; there is nothing left to tell.
      entered?.changes.clear();
      entered?.keep();
      return reply;
    }
    const { uin } = this.accounts.check(request.suid, request.ssignature);
    const player = this.player(request.shzoneid, uin) ?? fail('RET_SESSION_ERROR');
    const rule = ruleInGame(request.shcmd);
    if (!rule) {
      console.info(`gateway: no rule for ${info.name}`);
      fail('NOT_BUILT');
    }
    // Time passes also for those whose wishes are refused.
    passTime(player);
    countOnline(player);
    const before = player.mark();
    try {
      const reply = this.complete(rule(player, parameter as never), info.reply, player);
      player.keep();
      return reply;
    } catch (error) {
      player.undo(before);
      throw error;
    }
  }

  /**
   * Adds the changes and awards that the rule has made, where the reply has room for them. Changes wait for the next reply
   * when the rule gives `stdatanotify` itself.
   */
  private complete(reply: object, { field }: DescMessage, player: Player): object {
    const complete: Record<string, unknown> = { ...reply };
    if ('vawardlist' in field) complete.vawardlist ??= player.awards;
    if ('stdatanotify' in field && !('stdatanotify' in reply)) {
      complete.stdatanotify = player.changes.tell();
      player.changes.clear();
    }
    player.awards = [];
    return complete;
  }

  private wrap(envelope: { imsgseq: number; shcmd: number; shresultid: number }, parameter?: Uint8Array): string {
    const bcompress = parameter !== undefined && parameter.length > COMPRESS_FROM;
    const scmdparam = parameter && bytesToBase64(bcompress ? zip(parameter) : parameter);
    return bytesToBase64(encode(TServerPackSchema, { ...envelope, scmdparam, bcompress }));
  }

  private reason(error: unknown, command: string): number {
    if (error instanceof Refusal) return error.code;
    console.error(`gateway: ${command}:`, error);
    return error instanceof ProtocolError ? RET_PARSE_ERR : new Refusal('RET_INVALIDPARAM').code;
  }
}
