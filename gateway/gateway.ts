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
  type TConfDataCS,
  TServerPackSchema,
  zip,
} from '../src/proto';
import { fail, Refusal, type Rule, ruleAtTheDoor, ruleInGame } from './commands';
import { Configuration } from './conf';
import { type Account, Accounts } from './doors/accounts';
import { newcomer } from './doors/newcomer';
import { countOnline } from './doors/online';
import { keepReply, replyBefore } from './doors/repeats';
import { passTime } from './player/daily';
import { Player } from './player/player';
import { type Settings, settingsWith } from './settings';
import { type Clock, clockFrom, dayOf, dayStart, MIDNIGHT } from './store/clock';
import { type Form, Ledger } from './store/ledger';
import { records } from './store/records';
import { Schedule } from './store/schedule';
import { diskStore, memoryStore } from './store/store';
import { neighbours, showCard } from './world/people';

// Every file of rules registers its commands as it loads.
import.meta.glob(['./rules/*.ts', '!./rules/*.test.ts'], { eager: true });

/** Replies that are longer travel compressed. */
const COMPRESS_FROM = 4096;

/** No list in a request is longer. */
const MOST_ENTRIES = 500;
const isLong = (value: unknown): boolean =>
  typeof value === 'object' && value !== null && Object.keys(value).length > MOST_ENTRIES;

const numbers = records<{ last: number }>('numbers');
const nicks = records<{ who: string }>('nicks');
const world = records<{ opened: number }>('world');

/** A request that comes before its sender is in the game. */
export interface Visit {
  readonly gateway: Gateway;
  readonly request: TClientPack;
  /** The account that sent the request; refuses the command without a valid log-in. */
  account(): Account;
  /** Lets the sender into the zone. */
  enter(): Player;
}

type Info = NonNullable<ReturnType<typeof commandInfo>>;

/**
 * The game server: takes requests as the client sends them and answers in kind. One command at a time; what it has
 * acknowledged is on disk.
 */
export class Gateway {
  readonly settings: Settings;
  readonly ledger: Ledger;
  readonly schedule = new Schedule(this);
  readonly accounts: Accounts;
  readonly configuration: Configuration;
  /** Unix time in seconds. */
  now: Clock;
  /** The address from which the request has come that is being performed. */
  sender = '';
  /** Tests set it to have the same luck every time. */
  seed = Date.now();
  /** When the newest zone opened: on the day on which this server first ran. */
  private readonly opened: number;
  private saving?: Promise<void>;

  constructor(settings: Partial<Settings> = {}) {
    this.settings = settingsWith(settings);
    this.now = clockFrom(this.settings.date);
    this.ledger = new Ledger(this.settings.folder === null ? memoryStore() : diskStore(this.settings.folder));
    [this.opened, this.accounts, this.configuration] = this.ledger.run(() => {
      // In the small hours the game day is still yesterday's, but the first beauty's day goes by the date.
      const today = Math.max(dayStart(dayOf(this.now())), dayStart(dayOf(this.now(), MIDNIGHT), MIDNIGHT));
      const { opened } = world.get(this, 'zones') ?? world.put(this, 'zones', { opened: today });
      return [opened, new Accounts(this), new Configuration(opened)];
    });
    this.ledger.flush();
  }

  /** The configuration of today. */
  get conf(): TConfDataCS {
    return this.configuration.whole(this.now());
  }
  /** Days that people have lived here. */
  get day(): number {
    return Math.max(0, dayOf(this.now()) - dayOf(this.opened));
  }

  /** Answers one request in its envelope. Throws a ProtocolError for what is no envelope. */
  answer(body: string): string {
    const request = decodeText(TClientPackSchema, body);
    try {
      const reply = this.perform(request, body);
      this.ledger.flush();
      return reply;
    } catch (error) {
      return this.apologize(request, error);
    }
  }

  /** The same among many players: their requests of one moment go to disk together, and no password holds others up. */
  async receive(body: string, sender = ''): Promise<string> {
    const request = decodeText(TClientPackSchema, body);
    try {
      // What is wrong with the request is told when it is performed.
      await this.accounts.prepare(request, sender).catch(() => {});
      this.sender = sender;
      const reply = this.perform(request, body);
      await this.save();
      return reply;
    } catch (error) {
      return this.apologize(request, error);
    }
  }

  /** Somebody's state in a zone; undefined when they have never been there. */
  player(zone: number, uin: string): Player | undefined {
    return /^\d{1,12}$/.test(uin) ? this.ledger.take(`players/${zone}_${uin}`, this.formOf(zone, uin)) : undefined;
  }

  /** The same by the key that players know each other by. */
  playerByKey(key: string): Player | undefined {
    const [zone = '', uin = ''] = key.split('_');
    return this.player(Number(zone), uin);
  }

  /** All players who have ever been in a zone: a long list. */
  everyone(zone: number): Player[] {
    const keys = this.ledger.keys(`players/${zone}_`);
    return keys.map((key) => this.playerByKey(key.slice('players/'.length))!);
  }

  /** Does what is due when nobody asks for anything. */
  async passTime(): Promise<void> {
    this.schedule.catchUp();
    await this.save().catch((error) => this.complain(error));
  }

  /** Brings all that this moment has changed to disk. Whoever writes waits for it: when it fails, nothing of it has been. */
  save(): Promise<void> {
    this.saving ??= new Promise(setImmediate).then(() => {
      this.saving = undefined;
      this.ledger.flush();
    });
    return this.saving;
  }

  /** Lets go of the folder. */
  close(): void {
    this.ledger.flush();
    this.ledger.store.close();
  }

  /** Turns the clock forward; what falls into that time happens. */
  wait(seconds: number): void {
    const { now } = this;
    this.now = () => now() + seconds;
    this.schedule.catchUp();
  }

  /** Whether somebody in the zone bears a name. */
  isTaken(zone: number, nick: string): boolean {
    return nicks.get(this, `${zone}/${nick}`) !== undefined || neighbours(zone).some((person) => person.nick === nick);
  }

  /** The key of the player who bears a name in the zone. */
  keyByNick(zone: number, nick: string): string | undefined {
    return nicks.get(this, `${zone}/${nick}`)?.who;
  }

  /** Gives a player a name, which is theirs alone in the zone. */
  rename({ zone, key, profile }: Player, nick: string): void {
    if (nicks.get(this, `${zone}/${profile.snick}`)?.who === key) nicks.remove(this, `${zone}/${profile.snick}`);
    nicks.put(this, `${zone}/${nick}`, { who: key });
    profile.snick = nick;
  }

  /** 1, 2, 3 … for each kind of thing, never the same twice. */
  nextNumber(kind: string): number {
    const number = numbers.get(this, kind) ?? numbers.put(this, kind, { last: 0 });
    return ++number.last;
  }

  private formOf(zone: number, uin: string): Form<Player> {
    return {
      read: (text) => new Player(this, zone, uin).read(text),
      write: (player) => player.write(),
      restore: (player, text) => void player.read(text),
    };
  }

  private perform(request: TClientPack, body: string): string {
    this.schedule.catchUp();
    const info = commandInfo(request.shcmd);
    try {
      if (!info) fail('NOT_BUILT');
      const parameter = decodeText(info.request, request.scmdparam);
      if (Object.values(parameter).some((value) => isLong(value))) fail('RET_INVALIDPARAM');
      const door = ruleAtTheDoor(request.shcmd);
      return door ? this.atTheDoor(request, door, parameter, info) : this.inGame(request, body, parameter, info);
    } catch (error) {
      const told = error instanceof Refusal && error.reply && info ? encode(info.reply, error.reply as never) : undefined;
      return this.wrap(request, this.reason(error, info?.name ?? `command ${request.shcmd}`), told);
    }
  }

  private atTheDoor(request: TClientPack, rule: Rule<Visit>, parameter: object, info: Info): string {
    return this.ledger.run(() => {
      const account = () => this.accounts.check(request.suid, request.ssignature);
      let entered: Player | undefined;
      const enter = () => (entered = this.enter(account(), request.shzoneid));
      const reply = rule({ gateway: this, request, account, enter }, parameter as never);
      // The reply carries the whole state; there is nothing left to tell.
      entered?.changes.clear();
      if (entered) showCard(entered);
      return this.wrap(request, RET_OK, encode(info.reply, reply as never));
    });
  }

  private enter(account: Account, zone: number): Player {
    const opened = this.conf.mserverinfo[zone]?.iopentime ?? Number.POSITIVE_INFINITY;
    if (opened > this.now()) fail('RET_NOT_OPEN_ZONE');
    const { uin } = account;
    this.accounts.playedIn(account, zone);
    const known = this.player(zone, uin);
    if (known) return known;
    const player = newcomer(new Player(this, zone, uin));
    return this.ledger.put(`players/${player.key}`, this.formOf(zone, uin), player);
  }

  private inGame(request: TClientPack, body: string, parameter: object, info: Info): string {
    const account = () => this.accounts.check(request.suid, request.ssignature);
    try {
      return this.ledger.run(() => {
        const known = replyBefore(this, request, body, account());
        if (known) return known;
        const player = this.present(request, account());
        const rule = ruleInGame(request.shcmd) ?? this.miss(info.name);
        const reply = this.complete(rule(player, parameter as never), info.reply, player);
        showCard(player);
        const answer = this.wrap(request, RET_OK, encode(info.reply, reply as never));
        keepReply(this, request, body, account(), answer);
        return answer;
      });
    } catch (error) {
      // Also a refused request brings its player up to the present time.
      this.ledger.run(() => void this.present(request, account()));
      throw error;
    }
  }

  /** The sender of a request, brought up to the present. */
  private present({ shzoneid }: TClientPack, { uin }: Account): Player {
    const player = this.player(shzoneid, uin) ?? fail('RET_SESSION_ERROR');
    player.awards = [];
    passTime(player);
    countOnline(player);
    return player;
  }

  private miss(command: string): never {
    console.info(`gateway: no rule for ${command}`);
    fail('NOT_BUILT');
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
    return complete;
  }

  private wrap({ imsgseq, shcmd }: TClientPack, shresultid: number, parameter?: Uint8Array): string {
    const bcompress = parameter !== undefined && parameter.length > COMPRESS_FROM;
    const scmdparam = parameter && bytesToBase64(bcompress ? zip(parameter) : parameter);
    return bytesToBase64(encode(TServerPackSchema, { imsgseq, shcmd, shresultid, scmdparam, bcompress }));
  }

  private reason(error: unknown, command: string): number {
    if (error instanceof Refusal) return error.code;
    console.error(`gateway: ${command}:`, error);
    return error instanceof ProtocolError ? RET_PARSE_ERR : new Refusal('RET_INVALIDPARAM').code;
  }

  private complain(error: unknown): void {
    console.error(`gateway: ${this.settings.folder} can’t be written, so nothing has been done:`, error);
    // What was due hasn't been done either: the schedule has to look again.
    this.schedule.expect(0);
  }

  /** The answer when the disk has refused. */
  private apologize(request: TClientPack, error: unknown): string {
    this.complain(error);
    return this.wrap(request, new Refusal('RET_MAINTENANCE_ZONE').code);
  }
}
