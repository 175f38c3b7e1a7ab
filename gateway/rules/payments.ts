import { randomBytes } from 'node:crypto';
import { commands, fail } from '../commands';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { deliver, leftOf, payBack, takeBonus } from '../player/purchases';
import { DAY } from '../store/clock';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';

interface Order {
  readonly who: string;
  readonly sku: number;
  /** In fen. */
  readonly price: number;
  /** When it was given out; orders of earlier versions don't tell. */
  since?: number;
  isPaid?: boolean;
}
const orders = records<Order>('orders');
/** No channel brings money for an order that is older. */
const KEPT_FOR = 30 * DAY;

everyDay('04:00', 'orders/end', (gateway, moment) => {
  for (const [id, order] of orders.all(gateway)) {
    order.since ??= moment;
    if (order.since <= moment - KEPT_FOR) orders.remove(gateway, id);
  }
});

export const isPaid = (gateway: Gateway, id: string): boolean => orders.get(gateway, id)?.isPaid ?? false;

/**
 * A channel tells of a payment, once for each; false for what is no order of this price. The player has the goods at once,
 * wherever in the game he is, and hears of them with the next reply. Whoever pays for an order twice gets the second payment
 * back.
 */
export function payOrder(gateway: Gateway, id: string, fen: number): boolean {
  const order = orders.get(gateway, id);
  const player = order && gateway.playerByKey(order.who);
  if (!player || order.price !== fen) return false;
  if (order.isPaid) payBack(player, gateway.conf.mskucf[order.sku]);
  else handOver(player, order.sku);
  order.isPaid = true;
  return true;
}

function handOver(player: Player, product: number): void {
  const { mskucf, vchargecf } = player.gateway.conf;
  const tier = vchargecf.find(({ iskuid }) => iskuid === product);
  deliver(player, mskucf[product], tier && takeBonus(player, tier));
}

/** The orders that a player hasn't paid for a product, the latest first. */
const openOrders = (gateway: Gateway, who: string, product: number) =>
  orders
    .all(gateway, `${who}_${product}_`)
    .filter(([, order]) => order.sku === product && !order.isPaid)
    .sort(([a], [b]) => numberOf(b) - numberOf(a));
/** Some channels hand back no more than what was bought. */
export const lastOrder = (gateway: Gateway, who: string, product: number): string | undefined =>
  openOrders(gateway, who, product)[0]?.[0];
const numberOf = (id: string): number => Number(id.split('_').at(-2));

commands({
  CMD_REQUEST_ORDER_ID(player, { iskuid }) {
    const { gateway, key, now } = player;
    const sku = gateway.conf.mskucf[iskuid];
    if (!sku?.ipaymoney) fail('RET_INVALIDPARAM');
    const left = leftOf(player, iskuid);
    if (Number.isFinite(left)) {
      const open = openOrders(gateway, key, iskuid).filter(([, { price }]) => price === sku.ipaymoney);
      // Perhaps the money is on its way: by its number the client knows the order, and nobody pays for more than there is.
      if (open.length >= left) return { sorderid: open[0][0], spaycallbackurl: '' };
    }
    // Clients remember the orders that they have seen paid, whatever becomes of this world.
    const sorderid = `${key}_${iskuid}_${gateway.nextNumber('order')}_${randomBytes(4).toString('hex')}`;
    orders.put(gateway, sorderid, { who: key, sku: iskuid, price: sku.ipaymoney, since: now });
    return { sorderid, spaycallbackurl: '' };
  },

  CMD_REFRESH_CHARGE_INFO: ({ profile }) => ({ mfirstchargelvl: profile.mfirstchargelvl, stchargedb: profile.stchargedb }),
});
