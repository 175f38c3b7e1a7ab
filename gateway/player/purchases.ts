import {
  COMMCONF_SPROU_NEW_ACTIVE_SKU,
  COMMCONF_SPROU_NEW_CONTINUE_DAY,
  create,
  ITEMID_SHELL_MONEY,
  ITEMID_USER_VIP_EXP,
  type TChargeCF,
  type TChargeDb,
  TChargeDbSchema,
  type TConfDataCS,
  type TSkuCF,
  TSproutNewActiveDbSchema,
} from '../../src/proto';
import { fail } from '../commands';
import { NO_ROOM, PAID_BACK } from '../conf/charges';
import { commonFields, commonNumber } from '../conf/common';
import { dayOf, MIDNIGHT } from '../store/clock';
import { num } from '../store/tables';
import { Deed, did } from './deeds';
import { send } from './letters';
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

const singleCharges = [
  'stsigchargeactivedb',
  'stlimitsigchargeactivedb',
  'stlimitshopchargeactivedb',
  'sttreasureshopchargeactivedb',
] as const;

/** Sales that count what each player buys, and sell no more than their limits. */
const sales: readonly Offers[] = [
  ...singleCharges.map(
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
  // Each of a zone's first days has bags of its own, which are sold on that day only.
  ({ profile, opened, now }, { mnewzonelimitactivecf }) => {
    const mine = profile.stchargedb?.stnewzonelimitactivedb;
    const today = dayOf(now, MIDNIGHT) - dayOf(opened, MIDNIGHT);
    const days = mnewzonelimitactivecf[mine?.iactiveid ?? 0]?.vday ?? [];
    const bags = days.flatMap(({ vgift }, day) =>
      vgift.map(({ iskuid, ilimittimes }) => ({ iskuid, ilimittimes: day === today ? ilimittimes : 0 })),
    );
    return [mine?.mrecord, bags];
  },
  // Some bags are sold to new players only.
  ({ profile, now }) => {
    const days = dayOf(now) - dayOf(profile.icreateroletime);
    const isNew = days < commonNumber(COMMCONF_SPROU_NEW_CONTINUE_DAY);
    const gifts = commonFields(COMMCONF_SPROU_NEW_ACTIVE_SKU).map(([sku, limit]) => ({
      iskuid: num(sku),
      ilimittimes: isNew ? num(limit) : 0,
    }));
    const charges = profile.stchargedb;
    return [charges && (charges.stsproutnewactivedb ??= create(TSproutNewActiveDbSchema)).mrecord, gifts];
  },
];

/** The sales of a product, each with what the player may still buy there. */
const offersOf = (player: Player, product: number) =>
  sales.flatMap((offers) => {
    const [bought, gifts] = offers(player, player.conf);
    const gift = gifts?.find(({ iskuid }) => iskuid === product);
    return bought && gift ? [{ bought, left: gift.ilimittimes - (bought[product] ?? 0) }] : [];
  });

/** Whether a sale counts the product; everything else can be bought without end. */
export const isCounted = (player: Player, product: number): boolean => offersOf(player, product).length > 0;

/** How many more of a product the player may have; undefined for what the feature doesn't sell. */
type Limit = (player: Player, product: number) => number | undefined;
const limits: Limit[] = [];
/** Registers who limits what may be ordered. Whoever has paid for more all the same gets the goods. */
export const whenOrdered = (left: Limit): void => void limits.push(left);

/** Whether the player has something that can be had once; undefined for any other product. */
type Single = (player: Player, product: number) => boolean | undefined;
const singles: Single[] = [];
/** Registers what can be had once: nobody orders it again, and whoever pays for it twice gets his money back. */
export function onlyOnce(has: Single): void {
  singles.push(has);
  whenOrdered((player, product) => (has(player, product) === undefined ? undefined : 1));
}

const isOwned = (player: Player, product: number): boolean => singles.some((has) => has(player, product));

/** How many more of a product the player may order; refuses what is sold out for him. */
export function leftOf(player: Player, product: number): number {
  if (isOwned(player, product)) fail('OWNED');
  const offers = offersOf(player, product);
  const inSales = offers.length ? offers.reduce((sum, { left }) => sum + Math.max(0, left), 0) : undefined;
  const counts = [inSales, ...limits.map((limit) => limit(player, product))].filter((count) => count !== undefined);
  const left = Math.min(Number.POSITIVE_INFINITY, ...counts);
  return left > 0 ? left : fail('LIMIT_REACHED');
}

/** What a buyer has put together himself, beside the goods of the product. */
export type Choice = readonly (readonly [id: number, count: number])[];
const choices: ((player: Player, product: number) => Choice | undefined)[] = [];
/** Registers what a product is ordered with. The order remembers it: its buyer may choose anew before the money comes. */
export const whenChosen = (choose: (typeof choices)[number]): void => void choices.push(choose);
export const choiceOf = (player: Player, product: number): Choice => choices.flatMap((choose) => choose(player, product) ?? []);

const givers: ((player: Player, product: TSkuCF) => void)[] = [];
/** Registers what a product brings beside its goods, also as a gift. */
export const whenPaid = (give: (typeof givers)[number]): void => void givers.push(give);

const counters: ((player: Player, yuan: number, product?: TSkuCF) => void)[] = [];
/** Registers what goes by the money, whatever it has bought. Money that is paid back has been charged, too, for no product. */
export const whenCharged = (count: (typeof counters)[number]): void => void counters.push(count);

const yuanFor = ({ ipaymoney }: TSkuCF): number => Math.floor(ipaymoney / 100);

function countPayment(player: Player, product: TSkuCF, bought?: TSkuCF): void {
  if (product.ivipshellmoney) player.award(ITEMID_USER_VIP_EXP, product.ivipshellmoney);
  const yuan = yuanFor(product);
  if (!yuan) return;
  did(player, Deed.charged, yuan);
  for (const count of counters) count(player, yuan, bought);
}

/** The channel's money is out of reach from here: jade for as much stands for it. */
export function payBack(player: Player, product: TSkuCF): void {
  send(player, PAID_BACK, { name: product.sskuname }, [[ITEMID_SHELL_MONEY, product.ivipshellmoney]]);
  countPayment(player, product);
  player.touch('stchargedb');
}

/** Gives goods that have been paid. Those for which there is no room wait in a letter. */
export function giveBought(player: Player, { sskuname: name }: TSkuCF, id: number, count: number): void {
  const fits = Math.min(count, player.roomFor(id));
  player.award(id, fits);
  if (fits < count) send(player, NO_ROOM, { name }, [[id, count - fits]]);
}

/** What comes on top of an amount of jade. Its first purchase brings more; this was it. */
export function takeBonus({ conf, profile, perYuan }: Player, { iskuid, ifirstpresent, ipresentmoney }: TChargeCF): number {
  const level = yuanFor(conf.mskucf[iskuid]) * perYuan;
  const isFirst = !(level in profile.mfirstchargelvl);
  profile.mfirstchargelvl[level] = 1;
  return isFirst ? ifirstpresent : ipresentmoney;
}

/**
 * Hands over what has been paid, or costs nothing, with what its buyer has chosen; `bonus` comes on top of it. What the player
 * has already is paid back.
 */
export function deliver(player: Player, product: TSkuCF, bonus = 0, chosen: Choice = []): void {
  if (isOwned(player, product.iskuid)) return payBack(player, product);
  const offers = offersOf(player, product.iskuid);
  // Who has paid for two orders at once gets both.
  const offer = offers.find(({ left }) => left > 0) ?? offers[0];
  if (offer) offer.bought[product.iskuid] = (offer.bought[product.iskuid] ?? 0) + 1;
  giveBought(player, product, product.isendid, product.isendnum + bonus);
  for (const [id, count] of chosen) giveBought(player, product, id, count);
  countPayment(player, product, product);
  for (const give of givers) give(player, product);
  player.touch('stchargedb');
}

/** What the player has paid for, offer by offer. */
export const chargesOf = ({ profile }: Player): TChargeDb => (profile.stchargedb ??= create(TChargeDbSchema));
