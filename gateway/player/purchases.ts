import { ITEMID_USER_VIP_EXP, KPI_ACTIVE_ADD_UP_RECHARGE, type TConfDataCS, type TSkuCF } from '../../src/proto';
import { fail } from '../commands';
import { homeDay } from '../store/clock';
import { reached } from './activities';
import type { Player } from './player';

/**
 * Products and what becomes of them: `deliver(player, product)`. Features that care for more than the goods listen with
 * `whenPaid`.
 */

type Bought = { [product: number]: number };
interface Gift {
  readonly iskuid: number;
  readonly ilimittimes: number;
}
type Offers = (player: Player, conf: TConfDataCS) => readonly [bought: Bought | undefined, gifts: readonly Gift[] | undefined];

const singles = [
  'stsigchargeactivedb',
  'stlimitsigchargeactivedb',
  'stlimitshopchargeactivedb',
  'sttreasureshopchargeactivedb',
] as const;

/** Sales that count what each player buys, and sell no more than their limits. */
const sales: readonly Offers[] = [
  ...singles.map(
    (name): Offers =>
      ({ profile }, { msigchargeactivecf }) => {
        const mine = profile.stchargedb?.[name];
        return [mine?.msigchargerecord, msigchargeactivecf[mine?.iactiveid ?? 0]?.vgift];
      },
  ),
  ({ profile }, { mdailygiftactivecf }) => {
    const mine = profile.stchargedb?.stdailygiftactivedb;
    return [mine?.mrecord, mdailygiftactivecf[mine?.iactiveid ?? 0]?.vgift];
  },
  ({ profile }, { mweekwelfareactivecf }) => {
    const mine = profile.stchargedb?.stweekwelfareactivedb;
    return [mine?.mrecord, mweekwelfareactivecf[mine?.iactiveid ?? 0]?.vgift];
  },
  ({ profile }, { mmonthwelfareactivecf }) => {
    const mine = profile.stchargedb?.stmonthwelfareactivedb;
    return [mine?.mrecord, mmonthwelfareactivecf[mine?.iactiveid ?? 0]?.vgift];
  },
  // A zone's first days have bags of their own; those of other days aren't for sale.
  ({ profile, zone, now }, { mnewzonelimitactivecf, mserverinfo }) => {
    const mine = profile.stchargedb?.stnewzonelimitactivedb;
    const today = homeDay(now) - homeDay(mserverinfo[zone]?.iopentime ?? 0);
    const days = mnewzonelimitactivecf[mine?.iactiveid ?? 0]?.vday ?? [];
    const bags = days.flatMap(({ vgift }, day) =>
      vgift.map(({ iskuid, ilimittimes }) => ({ iskuid, ilimittimes: day === today ? ilimittimes : 0 })),
    );
    return [mine?.mrecord, bags];
  },
];

/** The sales of a product, each with what the player may still buy there. */
const offersOf = (player: Player, product: number) =>
  sales.flatMap((offers) => {
    const [bought, gifts] = offers(player, player.gateway.configuration.whole(player.now));
    const gift = gifts?.find(({ iskuid }) => iskuid === product);
    return bought && gift ? [{ bought, left: gift.ilimittimes - (bought[product] ?? 0) }] : [];
  });

/** Whether a sale counts the product; everything else can be bought without end. */
export const isCounted = (player: Player, product: number): boolean => offersOf(player, product).length > 0;

const refusals: ((player: Player, product: number) => boolean)[] = [];
/** Registers who may refuse an order before it is paid. */
export const whenOrdered = (isSoldOut: (player: Player, product: number) => boolean): void => void refusals.push(isSoldOut);

/** Refuses what is sold out for this player. */
export function checkOrder(player: Player, product: number): void {
  const offers = offersOf(player, product);
  if (offers.length && offers.every(({ left }) => left <= 0)) fail('LIMIT_REACHED');
  if (refusals.some((isSoldOut) => isSoldOut(player, product))) fail('LIMIT_REACHED');
}

/** `yuan` is 0 for a gift. */
type Listener = (player: Player, product: TSkuCF, yuan: number) => void;
const listeners: Listener[] = [];
export const whenPaid = (hear: Listener): void => void listeners.push(hear);

/** Hands over what has been paid, or costs nothing; `bonus` comes on top of it. */
export function deliver(player: Player, product: TSkuCF, bonus = 0): void {
  const offers = offersOf(player, product.iskuid);
  // Who has paid for two orders at once gets both.
  const offer = offers.find(({ left }) => left > 0) ?? offers[0];
  if (offer) offer.bought[product.iskuid] = (offer.bought[product.iskuid] ?? 0) + 1;
  player.award(product.isendid, product.isendnum + bonus);
  if (product.ivipshellmoney) player.award(ITEMID_USER_VIP_EXP, product.ivipshellmoney);
  const yuan = Math.floor(product.ipaymoney / 100);
  if (yuan) reached(player, KPI_ACTIVE_ADD_UP_RECHARGE, yuan);
  for (const hear of listeners) hear(player, product, yuan);
  player.touch('stchargedb');
}
