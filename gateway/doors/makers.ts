import { mustWaitForEvening } from '../../src/login/minors';
import { ProtocolError } from '../../src/proto';
import { fail, Refusal } from '../commands';
import type { Gateway } from '../gateway';
import { isPaid, payOrder } from '../rules/payments';
import { records } from '../store/records';
import { MAKERS } from './accounts';

/**
 * The maker's own platform beside the game: accounts, real names and wallets of builds whose players sign in there. Names
 * and passwords are those of the game's own accounts.
 */

interface Member {
  /** YYYYMMDD; '' until the player has told a real name. */
  birthday: string;
  /** In yuan. */
  coins: number;
  /** Seconds of play that the game has reported. */
  played: number;
  /** Money on its way into the wallet. */
  coming: { yuan: number; at: number }[];
}
const members = records<Member>('members');

type Fields = Readonly<Record<string, string | undefined>>;
type Service = (gateway: Gateway, fields: Fields) => object;

/** What the account platform calls its refusals. */
const FAULTS = {
  FAULT: -1,
  MISMATCH: 6,
  NOT_SIGNED_IN: 8,
  NAME_INVALID: 11,
  NAME_TAKEN: 5,
  ORDER_UNKNOWN: 18,
  TOO_FEW_COINS: 21,
  NO_NAME: 28,
  NO_CARD: 29,
  CARD_INVALID: 30,
  CERTIFIED: 31,
  TIME_OVER: 39,
};
const refuse = (fault: keyof typeof FAULTS) => ({ ret: FAULTS[fault], iRet: FAULTS[fault] });
const done = { ret: 0, iRet: 0 };

const REPORT_SECONDS = 60;
/** Nobody here has a device that could pay: the money comes by itself after so many seconds. */
const SCANNING = 6;

const vouch = (gateway: Gateway, name: string) => {
  const member = members.get(gateway, name) ?? members.put(gateway, name, { birthday: '', coins: 0, played: 0, coming: [] });
  const token = gateway.accounts.channelToken(MAKERS, name);
  return { ...done, loginData: { token, openid: name, username: name, birthday: member.birthday } };
};
const signedIn = (gateway: Gateway, name = '', token = ''): Member | undefined =>
  token === gateway.accounts.channelToken(MAKERS, name) ? members.get(gateway, name) : undefined;

function collect(gateway: Gateway, member: Member): number {
  const arrived = member.coming.filter(({ at }) => at <= gateway.now());
  member.coming = member.coming.filter((money) => !arrived.includes(money));
  for (const { yuan } of arrived) member.coins += yuan;
  return member.coins;
}

const WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
/** The day of birth that stands in an identity number; '' for one that can't be. */
function birthdayIn(card: string): string {
  if (!/^\d{17}[\dX]$/i.test(card)) return '';
  const sum = WEIGHTS.reduce((total, weight, i) => total + weight * Number(card[i]), 0);
  if ('10X98765432'[sum % 11] !== card[17].toUpperCase()) return '';
  const [, year, month, day] = card.match(/^.{6}(\d{4})(\d\d)(\d\d)/)!;
  const date = new Date(`${year}-${month}-${day}T00:00:00Z`);
  return date.getUTCDate() === Number(day) ? year + month + day : '';
}

const accounts: Record<string, Service> = {
  CMD_INIT_SDK: () => ({ ...done, iCertifiSwitch: 1, iIndulgeSwitch: 1 }),
  doInitSDK: () => ({ ...done, iCertifiSwitch: 1, iIndulgeSwitch: 1 }),

  CMD_DO_REGISTRY(gateway, { uid = '', pwd = '', pwdconfirm = '' }) {
    if (pwd !== pwdconfirm) return refuse('MISMATCH');
    gateway.accounts.register(uid, pwd, pwdconfirm);
    return vouch(gateway, uid);
  },
  CMD_DO_LOGIN(gateway, { uid = '', pwd = '' }) {
    gateway.accounts.logIn(uid, pwd);
    return vouch(gateway, uid);
  },

  CMD_CERTIFICATION(gateway, { uid, token, sFullName, sIdCard }) {
    const member = signedIn(gateway, uid, token);
    if (!member) return refuse('NOT_SIGNED_IN');
    if (member.birthday) return refuse('CERTIFIED');
    if (!sFullName?.trim()) return refuse('NO_NAME');
    if (!sIdCard) return refuse('NO_CARD');
    member.birthday = birthdayIn(sIdCard);
    return member.birthday ? { ...done, sBirthDay: member.birthday } : refuse('CARD_INVALID');
  },
  CMD_REPORT_TIME(gateway, { uid, token }) {
    const member = signedIn(gateway, uid, token);
    if (!member) return refuse('NOT_SIGNED_IN');
    if (mustWaitForEvening(member.birthday, gateway.now())) return refuse('TIME_OVER');
    member.played += REPORT_SECONDS;
    return { ...done, iTotalTime: member.played };
  },
  queryBalance(gateway, { sUserName, token }) {
    const member = signedIn(gateway, sUserName, token);
    return member ? { ...done, iBalance: collect(gateway, member) } : refuse('NOT_SIGNED_IN');
  },
};

const USERS = '/gxsdkgate/UserServer';
const services: Record<string, Service> = {
  [USERS](gateway, fields) {
    const { cmd = '' } = fields;
    return Object.hasOwn(accounts, cmd) ? accounts[cmd](gateway, fields) : fail('NOT_BUILT');
  },

  /** Money for the wallet; the reply says where to pay. */
  '/gxsdk/getorder'(gateway, { orderinfo = '{}' }) {
    const { openid, token, amount } = read(orderinfo);
    const member = signedIn(gateway, openid, token);
    if (!member) return refuse('NOT_SIGNED_IN');
    if (!(Number(amount) > 0)) return refuse('ORDER_UNKNOWN');
    member.coming.push({ yuan: Number(amount), at: gateway.now() + SCANNING });
    const code_url = `https://wallet.invalid/pay?order=${gateway.nextNumber('wallet')}`;
    return { ...done, orderinfo: JSON.stringify({ code_url }) };
  },

  '/sorpplatform/varnelh5pay'(gateway, { openid, accesstoken, cporder = '', amount }) {
    const member = signedIn(gateway, openid, accesstoken);
    if (!member) return refuse('NOT_SIGNED_IN');
    // Whoever asks twice has missed the first answer.
    if (isPaid(gateway, cporder)) return done;
    if (!(collect(gateway, member) >= Number(amount))) return refuse('TOO_FEW_COINS');
    if (!payOrder(gateway, cporder, Math.round(Number(amount) * 100))) return refuse('ORDER_UNKNOWN');
    member.coins -= Number(amount);
    return done;
  },
};

const REASONS: Partial<Record<Refusal['reason'], keyof typeof FAULTS>> = {
  ACCOUNT_INVALID: 'NAME_INVALID',
  ACCOUNT_TAKEN: 'NAME_TAKEN',
  WRONG_PASSWORD: 'MISMATCH',
  TOO_OFTEN: 'NOT_SIGNED_IN',
};

function read(body: string): Fields {
  if (!body.startsWith('{')) return Object.fromEntries(new URLSearchParams(body));
  try {
    return Object.fromEntries(Object.entries(JSON.parse(body)).map(([name, value]) => [name, String(value ?? '')]));
  } catch {
    throw new ProtocolError('unreadable JSON');
  }
}

/** Reckons the password of who signs in beside the server's other work. His request has to be answered right after it. */
export async function prepareMember(gateway: Gateway, address: string, body: string, sender: string): Promise<void> {
  if (!new URL(address).pathname.endsWith(USERS)) return;
  const { uid = '', pwd = '' } = read(body);
  if (pwd) await gateway.accounts.reckon(uid, pwd, sender);
}

/** Answers a request to the platform, in a form or in JSON; undefined for an address that it doesn't have. */
export function atMakers(gateway: Gateway, pathname: string, body: string): string | undefined {
  const service = Object.entries(services).find(([path]) => pathname.endsWith(path))?.[1];
  if (!service) return undefined;
  const fields = read(body);
  try {
    return JSON.stringify(gateway.ledger.run(() => service(gateway, fields)));
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return JSON.stringify(refuse(REASONS[error.reason] ?? 'FAULT'));
  }
}
