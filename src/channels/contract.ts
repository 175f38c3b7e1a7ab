import { hostOf } from '../data/evnconf';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { reporter } from '../engine';
import { loadScript } from '../shell/webpage';

/**
 * What the game and a channel's adapter expect of each other. An adapter is `adapters/<name>.ts`, which exports a
 * `ChannelAdapter` under that name, and is loaded once its channel is detected. It ends a sign-in with `signedIn` or
 * `signInFailed`, and a payment with `paymentStarted`, `paymentCancelled` or `paymentFailed`.
 */
export interface ChannelAdapter {
  /** Once, when the channel is detected. */
  doInit?(): void;
  /** Some channels want to see the query of the page's address. */
  doLogin(query?: string): void;
  /** Pays: at once, or after an order from the platform server. An adapter has one of the two. */
  doCharge?(...order: ChargeOrder): void;
  preOrder?(...order: ChargeOrder): void;
  doCustomAction?(kind: number, role: RoleReport): void;
}

/** Price in fen. `extra` comes back to the server with the channel's message that the order is paid. */
export type ChargeOrder = [
  price: number,
  orderId: string,
  goodsName: string,
  extra: string,
  callbackUrl: string,
  channelSku: number | string,
  skuId: number | string,
];

/**
 * Kinds: 0 entered the game, 1 level up, 2 guide finished, 3 role created, 10 level 10, 20 or 30 reached. Single channels
 * get more fields than these.
 */
export interface RoleReport {
  readonly roleId: string;
  readonly roleName: string;
  readonly roleLevel: number;
  readonly zoneId: number;
  readonly zoneName: string;
  readonly regTime: number;
  readonly [field: string]: string | number;
}

/** What a channel knows of somebody who has signed in; fields that it has no use for are empty. */
export interface LoginInfo {
  readonly uid: string;
  readonly accesstoken: string;
  readonly token: string;
  readonly sid: string;
}
export interface LoginNotice {
  /** 0 for success. */
  readonly ret: number;
  readonly logininfo: LoginInfo;
}

// ---- results

const notify = (ret: number, info?: Partial<LoginInfo>): void => {
  const notice: LoginNotice = { ret, logininfo: { uid: '', accesstoken: '', token: '', sid: '', ...info } };
  postEvent(userEvent.loginnotify, notice);
};
export const signedIn = (info: Partial<LoginInfo>): void => notify(0, info);
export const signInFailed = (code = -1): void => notify(code);

/**
 * The channel has taken the payment: from now on the server is asked whether it has arrived. The order tells whose it was, as
 * another player may have signed in meanwhile; a channel that names none means the last one.
 */
export const paymentStarted = (order?: string): void => postEvent(userEvent.begincharge, { order });
/** The entry point that native shells call, too. */
const chargeEnded = (code: number): void => runtime<(code: number) => void>('onChargeNotify')?.(code);
export const paymentCancelled = (): void => chargeEnded(1);
export const paymentFailed = (): void => chargeEnded(2);

// ---- surroundings

/** A global object that the channel's page or runtime brings along: `runtime<UcRuntime>('uc')`. */
export const runtime = <T>(name: string): T | undefined => (globalThis as Record<string, unknown>)[name] as T | undefined;

/** A setting of the build: ids, addresses, digests of scripts. '' without one. Read it when it's needed, not at load. */
export const setting = (name: `VITE_${string}`): string => import.meta.env?.[name] ?? '';

/** Runs a channel's script of a fixed version, and only what the digest (`sha384-…`) belongs to. */
export function loadFixedScript(address: string, digest: string, onLoaded: () => void): void {
  if (digest) return loadScript(address, onLoaded, undefined, digest);
  reporter.error(`${address}: a script without a digest is not run`);
}

/** Addresses at the maker's own servers; without a setting for the host, the local gateway answers. */
export const platformServer = (path: string): string => hostOf('VITE_MAIN_HOST', 'https') + path;
export const accountServer = (path: string): string => hostOf('VITE_ACCOUNT_HOST', 'https') + path;

/** Fields as these servers read them: `name=value&…`, in order, each value as it stands. */
export const form = (fields: Readonly<Record<string, string | number>>): string =>
  Object.entries(fields)
    .map(([name, value]) => `${name}=${value}`)
    .join('&');
