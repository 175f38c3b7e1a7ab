import { randomBytes } from 'node:crypto';
import { ITEMID_USER_VIP_EXP, type TCommAward } from '../../src/proto';
import { commands, fail } from '../commands';
import { lastSeen } from '../doors/online';
import type { Gateway } from '../gateway';
import { passTime } from '../player/daily';
import type { Player } from '../player/player';
import { type Choice, choiceOf, deliver, leftOf, payBack, takeBonus } from '../player/purchases';
import { DAY } from '../store/clock';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';

interface Order {
  readonly who: string;
  readonly sku: number;
  /** In fen. */
  readonly price: number;
  /** When it was given out. */
  readonly since: number;
  /** What its buyer has put together. */
  readonly chosen: Choice;
  isPaid?: boolean;
  /** What its money has brought, but for what came by letter. */
  brought?: TCommAward[];
}
const orders = records<Order>('orders');
/** No channel brings money for an order that is older. */
const KEPT_FOR = 30 * DAY;

everyDay('04:00', 'orders/end', (gateway, moment) => {
  for (const [id, order] of orders.all(gateway)) {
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
  // The week may have turned since the order: then the goods count for the new one. Late news find him further on already.
  if (player.now >= lastSeen(player)) passTime(player);
  if (order.isPaid) payBack(player, gateway.conf.mskucf[order.sku]);
  else order.brought = handOver(player, order);
  order.isPaid = true;
  return true;
}

/** Gives what was ordered, and tells what that was. */
function handOver(player: Player, { sku, chosen }: Order): TCommAward[] {
  const { mskucf, vchargecf } = player.gateway.conf;
  const tier = vchargecf.find(({ iskuid }) => iskuid === sku);
  const known = player.awards;
  player.awards = [];
  deliver(player, mskucf[sku], tier && takeBonus(player, tier), chosen);
  const brought = player.awards.filter(({ iawardid }) => iawardid !== ITEMID_USER_VIP_EXP);
  player.awards = known;
  return brought;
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
    const chosen = choiceOf(player, iskuid);
    if (Number.isFinite(left)) {
      const isSame = ({ price, chosen: before }: Order) => price === sku.ipaymoney && `${before}` === `${chosen}`;
      const open = openOrders(gateway, key, iskuid).filter(([, order]) => isSame(order));
      // Money for an earlier order may still be on its way: the client gets that order's number again, and nobody pays twice.
      if (open.length >= left) return { sorderid: open[0][0], spaycallbackurl: '' };
    }
    // Clients remember the orders that they have seen paid, whatever becomes of this world.
    const sorderid = `${key}_${iskuid}_${gateway.nextNumber('order')}_${randomBytes(4).toString('hex')}`;
    orders.put(gateway, sorderid, { who: key, sku: iskuid, price: sku.ipaymoney, since: now, chosen });
    return { sorderid, spaycallbackurl: '' };
  },

  /** Of each order that the client names, it hears whether it has been paid. Without an answer it would guess. */
  CMD_REFRESH_CHARGE_INFO({ gateway, key, profile: { mfirstchargelvl, stchargedb } }, { vorderid }) {
    const vorderstate = vorderid.map((sorderid) => {
      const order = orders.get(gateway, sorderid);
      return order?.isPaid && order.who === key ? { sorderid, bpaid: true, vawardlist: order.brought } : { sorderid };
    });
    return { mfirstchargelvl, stchargedb, vorderstate };
  },
});
