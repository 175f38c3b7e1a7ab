import { createHash, createHmac, randomBytes, type ScryptOptions, scrypt, scryptSync, timingSafeEqual } from 'node:crypto';
import { CENT_PLATFORMS, SDK_PLATFORM } from '../../src/data/platforms';
import { decodeText, ParamWrapper_SORP, type TClientPack, TLoginParamInSchema } from '../../src/proto';
import { fail } from '../commands';
import type { Gateway } from '../gateway';
import { records } from '../store/records';

/** Whoever may play: somebody with a name and a password, or somebody whom a channel vouches for. */
export interface Account {
  /** The number by which every request names the account; a text of digits. */
  uin: string;
  /** Slow salted hash of the password, '' for an account of a channel. */
  password: string;
  /** Hash of the token that the last log-in gave out. */
  token: string;
  /** Zones that were entered, the last one first. */
  zones: number[];
  /** The channel that vouches for its player; none without one. */
  platform?: number;
}

/** Where the maker's own platform signs players in. Whoever has an account there has it in the browser and on iOS. */
export const MAKERS = SDK_PLATFORM.VARNEL_WEB * 100;
const MAKERS_IOS = SDK_PLATFORM.VARNEL_IOS * 100;

const accounts = records<Account>('accounts');
/** Whose account it is, by the name with which its player signs in. */
const names = records<{ uin: string }>('names');
const secrets = records<{ key: string }>('secrets');

const { CMD_DO_LOGIN, CMD_DO_REGISTRY } = ParamWrapper_SORP;

const BEFORE_FIRST = 10_000;
const nameRule = /^[a-z][a-z0-9]{3,15}$/;
const LONGEST = 64;
const HASH_BYTES = 32;

/** Wrong passwords in a row without a wait; each further one doubles it. */
const FREE_TRIES = 5;
const LONGEST_WAIT = 300;
const TRIED_NAMES = 10_000;

const hashOf = (text: string): string => createHash('sha256').update(text).digest('hex');
const same = (a: string, b: string): boolean => a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

export class Accounts {
  private readonly key: string;
  /** Wrong passwords, counted by sender and account: others' tries don't lock the owner out. */
  private readonly wrong = new Map<string, { times: number; last: number }>();
  /** Slow, so that nobody tries many passwords on a stolen file; a world without a folder has none. */
  private readonly effort: ScryptOptions;
  /** A hash that was reckoned ahead. */
  private reckoned = { name: '', password: '', hash: '' };

  constructor(private readonly gateway: Gateway) {
    this.effort = gateway.settings.folder === null ? { cost: 2 } : {};
    this.key = (secrets.get(gateway, 'key') ?? secrets.put(gateway, 'key', { key: randomBytes(32).toString('hex') })).key;
  }

  register(name: string, password: string, repeated: string): Account {
    if (!nameRule.test(name) || password !== repeated || !password || password.length > LONGEST) fail('ACCOUNT_INVALID');
    const known = names.get(this.gateway, name);
    if (!known) return this.open(name, this.slowHash(name, password));
    // Whoever asks twice has missed the first answer.
    return this.matches(name, password) ?? fail('ACCOUNT_TAKEN');
  }

  logIn(name: string, password: string): Account {
    return this.matches(name, password) ?? fail('WRONG_PASSWORD');
  }

  /** Somebody whom a distribution channel has signed in, by the token that it gave them. */
  channelLogIn(from: number, identity: string, token: string): Account {
    const platform = from === MAKERS_IOS ? MAKERS : from;
    const signed = token.slice(0, Math.max(0, token.lastIndexOf('.')));
    if (!signed || (identity && identity !== signed)) fail('SIGN_IN_STALE');
    if (!same(token, this.channelToken(platform, signed))) fail('SIGN_IN_STALE');
    // No name that a player can register has a line in it.
    const name = `channel/${hashOf(`${platform}/${signed}`)}`;
    const known = names.get(this.gateway, name);
    const account = known ? accounts.get(this.gateway, known.uin)! : this.open(name, '');
    // Of the number that came, the last two digits tell parts of a channel from each other.
    account.platform = Math.floor(platform / 100);
    return account;
  }

  /** What a channel gives somebody who has signed in there. The channels' own software isn't here: this stands for it. */
  channelToken(platform: number, identity: string): string {
    return `${identity}.${this.sign(`channel/${platform}/${identity}`)}`;
  }

  /** A new token; the one before it no longer counts. */
  giveToken(account: Account): string {
    const token = randomBytes(24).toString('base64url');
    account.token = hashOf(token);
    return token;
  }

  /** The account that a request speaks for. */
  check(uin: string, token: string): Account {
    const account = /^\d{1,12}$/.test(uin) ? accounts.get(this.gateway, uin) : undefined;
    if (!account?.token) fail('RET_SESSION_ERROR');
    // A token lasts until the next log-in.
    if (!same(hashOf(token), account.token)) fail('RET_SESSION_EXPIRE');
    return account;
  }

  /** How many of the units in which an account's channel counts charges make a yuan. */
  perYuan(uin: string): number {
    return CENT_PLATFORMS.includes(accounts.get(this.gateway, uin)?.platform ?? 0) ? 100 : 1;
  }

  playedIn(account: Account, zone: number): void {
    account.zones = [zone, ...account.zones.filter((other) => other !== zone)];
  }

  /** Prepares a request, if it is a log-in. */
  async prepare({ shcmd, scmdparam }: TClientPack, sender: string): Promise<void> {
    if (shcmd !== CMD_DO_LOGIN && shcmd !== CMD_DO_REGISTRY) return;
    // Both begin with name and password.
    const { suid, spwd } = decodeText(TLoginParamInSchema, scmdparam);
    await this.reckon(suid, spwd, sender);
  }

  /** Reckons the hash for a log-in beside the server's other work. It has to be performed right after it. */
  async reckon(name: string, password: string, sender: string): Promise<void> {
    if (!nameRule.test(name) || password.length > LONGEST || this.waitFor(`${sender} ${name}`)) return;
    const hash = await new Promise<string>((resolve, reject) =>
      scrypt(password.normalize(), this.sign(name), HASH_BYTES, this.effort, (error, bytes) =>
        error ? reject(error) : resolve(bytes.toString('hex')),
      ),
    );
    this.reckoned = { name, password, hash };
  }

  /** The account with this name and password. Unknown names cost the same time, so that nobody finds out which exist. */
  private matches(name: string, password: string): Account | undefined {
    if (!nameRule.test(name) || password.length > LONGEST) return undefined;
    const trial = `${this.gateway.sender} ${name}`;
    if (this.waitFor(trial)) fail('TOO_OFTEN');
    const hash = this.slowHash(name, password);
    const known = names.get(this.gateway, name);
    const account = known && accounts.get(this.gateway, known.uin);
    if (account && same(hash, account.password)) {
      this.wrong.delete(trial);
      return account;
    }
    if (this.wrong.size > TRIED_NAMES) this.wrong.clear();
    this.wrong.set(trial, { times: (this.wrong.get(trial)?.times ?? 0) + 1, last: this.gateway.now() });
    return undefined;
  }

  /** Seconds until somebody may try a name again. */
  private waitFor(trial: string): number {
    const { times, last } = this.wrong.get(trial) ?? { times: 0, last: 0 };
    const wait = times < FREE_TRIES ? 0 : Math.min(2 ** (times - FREE_TRIES), LONGEST_WAIT);
    return Math.max(0, last + wait - this.gateway.now());
  }

  private slowHash(name: string, password: string): string {
    const { reckoned } = this;
    if (reckoned.name === name && reckoned.password === password) return reckoned.hash;
    return scryptSync(password.normalize(), this.sign(name), HASH_BYTES, this.effort).toString('hex');
  }

  private sign(text: string): string {
    return createHmac('sha256', this.key).update(text).digest('hex');
  }

  private open(name: string, password: string): Account {
    const uin = String(BEFORE_FIRST + this.gateway.nextNumber('account'));
    names.put(this.gateway, name, { uin });
    return accounts.put(this.gateway, uin, { uin, password, token: '', zones: [] });
  }
}
