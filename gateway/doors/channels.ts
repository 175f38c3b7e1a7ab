import { ProtocolError } from '../../src/proto';
import type { Gateway } from '../gateway';
import { lastOrder, payOrder } from '../rules/payments';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { MAKERS } from './accounts';

/**
 * Servers of the channels that bring players to the game. The real ones are elsewhere: these let every step of a log-in
 * and of a payment be tried. They belong to the local server, where nobody pays with real money.
 */

type Fields = Readonly<Record<string, string>>;
type Service = (gateway: Gateway, fields: Fields) => object;

/** What has been bought at the store of phones; a receipt is good once, for the order that it was shown with. */
const receipts = records<{ product: string; order?: string }>('receipts');
const productOf = (fen: number): string => `com.pelm.${fen / 100}yuansp`;

/** The value: order, price, and a number of its own, since an order may be paid twice. */
const news = alarm('channels/paid', (gateway, payment: string) => {
  const [order, fen] = payment.split('/');
  payOrder(gateway, order, Number(fen));
});

const services: Readonly<Record<string, Service>> = {
  /** Vouches for somebody. The name is a secret of the device, as long as a password; the maker's players have real ones. */
  '/channel/signin': (gateway, { platform, name }) => ({
    token:
      Number(platform) !== MAKERS && /^[\w-]{16,64}$/.test(name) ? gateway.accounts.channelToken(Number(platform), name) : '',
  }),
  /** The game's server hears of a payment at once, or `late` by so many seconds. */
  '/channel/pay'(gateway, { order, fen, late = '0' }) {
    const seconds = Math.max(0, Number.parseInt(late, 10) || 0);
    news.set(gateway, gateway.now() + seconds, `${order}/${fen}/${gateway.nextNumber('payment')}`);
    return {};
  },
  '/channel/buy'(gateway, { product }) {
    const receipt = `receipt-${gateway.nextNumber('receipt')}`;
    receipts.put(gateway, receipt, { product });
    return { receipt };
  },

  /** An order at UC. Of what the game has to say, only `ext` comes back with it. */
  '/sorpplatform/uch5order'(gateway, { ext = '', total_amount }) {
    const [zone, uin, product] = ext.split('|');
    const order = lastOrder(gateway, `${zone}_${uin}`, Number(product));
    return order ? { order_id: order, biz_id: total_amount, token: 'local' } : {};
  },

  /** Looks at a receipt of the iOS store, which is shown again until there is an answer. Its money is counted in tenths of a fen. */
  '/sorpplatform/varnelIospay'(gateway, { sOrder, amount, receipt_data }) {
    const fen = Number(amount) / 10;
    const receipt = receipts.get(gateway, receipt_data);
    if (receipt?.order) return { result: receipt.order === sOrder ? 'OK' : 'FAIL' };
    if (receipt?.product !== productOf(fen) || !payOrder(gateway, sOrder, fen)) return { result: 'FAIL' };
    receipt.order = sOrder;
    return { result: 'OK' };
  },
};

/** Answers a request to a channel's server; undefined for an address that none has. */
export function atChannels(gateway: Gateway, pathname: string, body: string): string | undefined {
  const service = Object.entries(services).find(([path]) => pathname.endsWith(path))?.[1];
  if (!service) return undefined;
  if (body.startsWith('{')) throw new ProtocolError('not a form');
  return JSON.stringify(gateway.ledger.run(() => service(gateway, Object.fromEntries(new URLSearchParams(body)))));
}
