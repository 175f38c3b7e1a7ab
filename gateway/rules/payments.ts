import { randomBytes } from 'node:crypto';
import { commands, fail } from '../commands';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { deliver, leftOf } from '../player/purchases';
import { records } from '../store/records';

interface Order {
  readonly who: string;
  readonly sku: number;
  /** In fen. */
  readonly price: number;
}
const orders = records<Order>('orders');

/**
 * A channel tells that an order has been paid; false for what is no open order of this price. The player has the goods at
 * once, wherever in the game he is, and hears of them with the next reply.
 */
export function payOrder(gateway: Gateway, id: string, fen: number): boolean {
  const order = orders.get(gateway, id);
  const player = order && gateway.playerByKey(order.who);
  if (!player || order.price !== fen) return false;
  orders.remove(gateway, id);
  handOver(player, order);
  return true;
}

/** The first purchase of each amount of jade brings more. */
function handOver(player: Player, { sku: id, price }: Order): void {
  const { gateway, profile } = player;
  const { mskucf, vchargecf } = gateway.conf;
  const sku = mskucf[id];
  const tier = vchargecf.find(({ iskuid }) => iskuid === id);
  const yuan = Math.floor(price / 100);
  const bonus = yuan in profile.mfirstchargelvl ? tier?.ipresentmoney : tier?.ifirstpresent;
  deliver(player, sku, bonus);
  if (tier) profile.mfirstchargelvl[yuan] = 1;
}

/** The orders that a player hasn't paid for a product, the latest first. */
const openOrders = (gateway: Gateway, who: string, product: number) =>
  orders
    .all(gateway, `${who}_`)
    .filter(([, { sku }]) => sku === product)
    .sort(([a], [b]) => numberOf(b) - numberOf(a));
/** Some channels hand back no more than what was bought. */
export const lastOrder = (gateway: Gateway, who: string, product: number): string | undefined =>
  openOrders(gateway, who, product)[0]?.[0];
const numberOf = (id: string): number => Number(id.split('_')[2]);

commands({
  CMD_REQUEST_ORDER_ID(player, { iskuid }) {
    const { gateway, key } = player;
    const sku = gateway.conf.mskucf[iskuid];
    if (!sku?.ipaymoney) fail('RET_INVALIDPARAM');
    const left = leftOf(player, iskuid);
    const open = openOrders(gateway, key, iskuid).filter(([, { price }]) => price === sku.ipaymoney);
    // Perhaps the money is on its way. A channel takes an order's money once, so nobody pays for more than there is.
    if (open.length >= left) return { sorderid: open[0][0], spaycallbackurl: '' };
    // Clients remember the orders that they have seen paid, whatever becomes of this world.
    const sorderid = `${key}_${gateway.nextNumber('order')}_${randomBytes(4).toString('hex')}`;
    orders.put(gateway, sorderid, { who: key, sku: iskuid, price: sku.ipaymoney });
    return { sorderid, spaycallbackurl: '' };
  },

  CMD_REFRESH_CHARGE_INFO: ({ profile }) => ({ mfirstchargelvl: profile.mfirstchargelvl, stchargedb: profile.stchargedb }),
});
