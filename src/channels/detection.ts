/*
 * Works out which web channel surrounds the game from three kinds of marks: global objects, query
 * parameters and the origin of the embedding page. The checks run from top to bottom and the first
 * hit is returned, so their order is part of the result. A `qg` object hands the decision to a
 * second step that asks for its provider. Nothing is kept between calls; globals and settings are
 * read anew.
 */
import { SDK_PLATFORM } from '../data/platforms';
import { getUrlParms } from '../shell/webpage';
import { runtime, setting } from './contract';

const P = SDK_PLATFORM;

interface QuickGame {
  getProvider?(): string;
}
const isThere = (name: string): boolean => runtime(name) !== undefined;
/**
 * An empty `value` never matches, so without its setting a check stays off even for an address
 * such as `?gameId=`.
 */
const says = (parameter: string, value: string): boolean => Boolean(value) && getUrlParms(parameter) === value;
/** Whether the page stands inside one of a channel's; its address has a scheme before the channel's name. */
const isWithin = (domain: string): boolean =>
  Boolean(domain) && (globalThis.location?.ancestorOrigins?.[0] ?? '').indexOf(domain) > 0;

function quickGame(qg: QuickGame): number {
  const provider = qg.getProvider?.() ?? '';
  console.info('qg.getProvider', provider);
  if (provider === 'huawei') return P.HUAWEI_WEB;
  // Any other provider counts as OPPO, and so does a `qg` without `getProvider`, which gives ''.
  return provider === 'vivo' ? P.VIVO_WEB : P.OPPO_WEB;
}

/** The web channel inside which the game runs, 0 for none. Marks of several may be there: the first counts. */
export function findWebChannel(): number {
  if (says('gameId', setting('VITE_M4399_GAME_ID'))) return P.M4399_WEB;
  if (isThere('mz_jsb')) return P.MEIZU_WEB;
  const qg = runtime<QuickGame>('qg');
  // Ends the search whatever the provider is: no mark below is looked at once `qg` exists.
  if (qg) return quickGame(qg);
  if (isThere('KSGameGlobal')) return P.KUAI_SHOU_WEB;
  // The object alone is not enough: `qq: {}` without a `login` falls through to the later checks.
  if (runtime<{ login?: unknown }>('qq')?.login) {
    console.info('qq channel ');
    return P.QQ_WEB;
  }
  if (isThere('hbs') || isThere('HwFastappObject')) return P.HUAWEI_WEB;
  if (/^hortor_?$/.test(getUrlParms('originalChannel') ?? '')) return P.CRAZY_WEB;
  if (says('channel', 'hortor') || says('gxgame_channel', 'hortor')) return P.CRAZY_WEB;
  if (isWithin(setting('VITE_XIAOMI_DOMAIN'))) return P.XIAOMI_WEB;
  // Has to stay above the `uc` check, because a page with `gxgame_channel=varnel` may have a `uc`
  // object too.
  if (says('gxgame_channel', 'varnel')) return P.VARNEL_WEB;
  if (isThere('uc')) return P.UC_WEB;
  if (isThere('bl')) return P.BILIBILI_WEB;
  if (says('serverid', '1')) return P.QUNHEI_WEB;
  if (says('appid', setting('VITE_SDW_APP_ID'))) return P.SDW_WEB;
  // Any non-empty `qid` will do, so this weak mark comes after the Xiaomi origin, whose pages may
  // carry a `qid` as well.
  if (getUrlParms('qid')) return P.M360_WEB;
  if (says('pf', '3tang')) return P.M3TANG_WEB;
  if (says('platfrom', 'ludashi')) return P.LUDASHI_WEB;
  return says('platform', 'sogo') || isWithin(setting('VITE_SOGOU_DOMAIN')) ? P.SOGO_WEB : 0;
}
