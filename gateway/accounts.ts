import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { fail } from './commands';
import type { Store } from './store';

/** Whoever may play: a name with a password, or somebody whom a channel vouches for. */
export interface Account {
  /** The number by which every request names the account; a text of digits. */
  uin: string;
  salt: string;
  /** Slow salted hash of the password, '' for an account of a channel. */
  password: string;
  /** Hash of the token that the last log-in gave out. */
  token: string;
  /** Zones with a role, the one played last first. */
  zones: number[];
}

const FIRST_UIN = 10001;
const nameRule = /^[a-z][a-z0-9]{3,15}$/;
const passwordLength = { min: 1, max: 64 };

const slowHash = (password: string, salt: string): string => scryptSync(password.normalize(), salt, 32).toString('hex');
const hashOf = (text: string): string => createHash('sha256').update(text).digest('hex');
const same = (a: string, b: string): boolean => a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

function revive(document: unknown): Account {
  const account = document as Account;
  const whole = /^\d+$/.test(account.uin) && Array.isArray(account.zones) && typeof account.password === 'string';
  if (!whole) throw new Error('this is no account');
  return account;
}

export class Accounts {
  private readonly byName = new Map<string, Account>();
  private readonly byUin = new Map<string, string>();

  constructor(private readonly store: Store) {
    for (const name of store.names('accounts')) {
      const account = store.read(name, revive);
      if (account) this.keep(name, account);
    }
  }

  register(name: string, password: string, repeated: string): Account {
    if (!nameRule.test(name) || password !== repeated) fail('ACCOUNT_INVALID');
    if (password.length < passwordLength.min || password.length > passwordLength.max) fail('ACCOUNT_INVALID');
    if (this.byName.has(`accounts/${name}`)) fail('ACCOUNT_TAKEN');
    return this.open(`accounts/${name}`, password);
  }

  logIn(name: string, password: string): Account {
    const account = this.byName.get(`accounts/${name}`);
    // Unknown names cost the same time, so that nobody finds out which names exist.
    const hash = slowHash(password.slice(0, passwordLength.max), account?.salt ?? 'nobody');
    if (!account?.password || !same(hash, account.password)) fail('WRONG_PASSWORD');
    return account;
  }

  /** Somebody whom a distribution channel has signed in; `identity` is the channel's own. */
  channelLogIn(platform: number, identity: string): Account {
    if (!identity) fail('WRONG_PASSWORD');
    // No name that a player can register has an underscore.
    const name = `accounts/channel_${hashOf(`${platform}/${identity}`).slice(0, 32)}`;
    return this.byName.get(name) ?? this.open(name, '');
  }

  /** A new token; the one before it no longer counts. */
  giveToken(account: Account): string {
    const token = randomBytes(24).toString('base64url');
    account.token = hashOf(token);
    this.save(account);
    return token;
  }

  /** The account that a request speaks for. */
  check(uin: string, token: string): Account {
    const account = this.byName.get(this.byUin.get(uin) ?? '');
    if (!account?.token || !same(hashOf(token), account.token)) fail('RET_SESSION_EXPIRE');
    return account;
  }

  playedIn(account: Account, zone: number): void {
    if (account.zones[0] === zone) return;
    account.zones = [zone, ...account.zones.filter((other) => other !== zone)];
    this.save(account);
  }

  private open(name: string, password: string): Account {
    const taken = [...this.byUin.keys()].map(Number);
    const salt = randomBytes(16).toString('hex');
    const uin = String(Math.max(FIRST_UIN - 1, ...taken) + 1);
    const account = { uin, salt, password: password && slowHash(password, salt), token: '', zones: [] };
    this.keep(name, account);
    this.save(account);
    return account;
  }

  private keep(name: string, account: Account): void {
    this.byName.set(name, account);
    this.byUin.set(account.uin, name);
  }

  private save(account: Account): void {
    this.store.write(this.byUin.get(account.uin)!, account);
  }
}
