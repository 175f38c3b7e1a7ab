/*
 * Sells and renews privileges, extends subscriptions and hands out the daily gift, all kept in the
 * player's stchargedb. A privilege gift is bought either with shell money through a command or as
 * a paid product through the purchase hooks; both ways end in grant, which counts the purchase and
 * switches the privilege on. As time passes, limits that have run out are reset and their
 * privileges removed, so that they can be bought again.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  create,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_QUICK_KILL,
  PRIVILEGE_MAIL_SELL_SKU,
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_MONTH,
  SHOP_BUYLIMITTYPE_WEEK,
  TMailBuyLimitStatusDbSchema,
  type TPrivilegeMailGiftCF,
  TSubscribeDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { asTimePasses, everyMorning } from '../player/daily';
import type { Player } from '../player/player';
import { onlyOnce, whenPaid } from '../player/purchases';
import { DAY, dayOf, isToday, weekOf } from '../store/clock';
import { hangPrivileged } from './bounties';
import { addPrivilegedFights } from './idle';

/** What the VIP panel gives and sells beside its levels: the gift of the day, privileges and subscriptions. */

const FREE_GIFT = 1002;

// ---- privileges

const privilegesOf = (player: Player) => {
  // Fails for a player without privilege data, so code that runs for everybody has to check first.
  // A sale missing from the configuration gives an empty list of gifts.
  const mine = player.profile.stchargedb?.stprivilegemaildb ?? fail('RET_INVALIDPARAM');
  const sale = player.conf.mprivilegemailactivecf[mine.iactiveid];
  return { mine, gifts: sale?.vgift ?? [] };
};
const MONTH = 30;
/** Whether a limit has begun anew since the last purchase. */
const renewals: Readonly<Record<number, (last: number, now: number) => boolean>> = {
  [SHOP_BUYLIMITTYPE_DAY]: (last, now) => !isToday(last, now),
  // A clock that was set back renews nothing.
  [SHOP_BUYLIMITTYPE_WEEK]: (last, now) => ![0, 1].includes(weekOf(last) - weekOf(now)),
  // Counts days, not calendar months: bought on day 100, it renews on day 130 and not on 129. A
  // clock set back gives a negative difference and renews nothing.
  [SHOP_BUYLIMITTYPE_MONTH]: (last, now) => dayOf(now) - dayOf(last) >= MONTH,
};

/** A month's privilege ends when it can be bought again. */
asTimePasses((player) => {
  if (!player.profile.stchargedb?.stprivilegemaildb) return;
  const { mine, gifts } = privilegesOf(player);
  for (const [place, bought] of Object.entries(mine.mmailbuylimitstatusdb)) {
    const { ilimitbuyperiod = 0, iprivilegetype = 0 } = gifts[Number(place)] ?? {};
    // A period without an entry in renewals gives undefined, and the purchase then stays counted.
    if (!bought.iperiodbuynum || !renewals[ilimitbuyperiod]?.(bought.ilastbuytime, player.now)) continue;
    bought.iperiodbuynum = 0;
    // While the entry stands, grant skips the privilege, so it must go for the next purchase to
    // take effect.
    delete mine.mprivilege[iprivilegetype];
    player.touch('stchargedb');
  }
});

/**
 * A place never bought counts as 0; a gift whose limit is 0 is therefore sold out from the start.
 */
const isSoldOut = (player: Player, place: number, { ilimitbuynum }: TPrivilegeMailGiftCF): boolean =>
  (privilegesOf(player).mine.mmailbuylimitstatusdb[place]?.iperiodbuynum ?? 0) >= ilimitbuynum;

/**
 * Doesn't check the limit itself. The count and time are written first, so gifts without a
 * privilege, or with one already held, use up the limit too.
 */
function grant(player: Player, place: number, { iprivilegetype: privilege }: TPrivilegeMailGiftCF): void {
  const { mine } = privilegesOf(player);
  const bought = (mine.mmailbuylimitstatusdb[place] ??= create(TMailBuyLimitStatusDbSchema));
  bought.iperiodbuynum++;
  bought.ilastbuytime = player.now;
  if (!privilege || mine.mprivilege[privilege]) return;
  mine.mprivilege[privilege] = 1;
  if (privilege === PRIVILEGE_MAIL_CATEGORY_QUICK_KILL) addPrivilegedFights(player);
  hangPrivileged(player, privilege);
}

/**
 * The index in gifts is also the key of the purchase counts; -1 means the product isn't sold here.
 */
const placeOf = (player: Player, product: number): number =>
  privilegesOf(player).gifts.findIndex(({ imailtype, imailid }) => imailtype === PRIVILEGE_MAIL_SELL_SKU && imailid === product);

onlyOnce((player, product) => {
  const place = placeOf(player, product);
  // undefined leaves products of other panels undecided; true or false speaks only for the gifts
  // of this one.
  return place < 0 ? undefined : isSoldOut(player, place, privilegesOf(player).gifts[place]);
});
whenPaid((player, { iskuid }) => {
  const place = placeOf(player, iskuid);
  if (place >= 0) grant(player, place, privilegesOf(player).gifts[place]);
});

// ---- subscriptions

/** Days that each product lasts. */
const subscriptions: Readonly<Record<number, number>> = { 43: 7, 44: 30, 45: 90 };

whenPaid((player, { iskuid }) => {
  const days = subscriptions[iskuid];
  if (!days) return;
  const { stsubscribedb: mine } = player.profile.stchargedb!;
  // Time left is kept: 10 days remaining plus product 44 makes 40 days from now. After the end,
  // counting starts from now.
  const iovertime = Math.max(player.now, mine?.iovertime ?? 0) + days * DAY;
  player.profile.stchargedb!.stsubscribedb = create(TSubscribeDbSchema, {
    iifsubscribe: 1,
    iovertime,
    icursubscribetype: iskuid,
  });
});
everyMorning(({ profile, now }) => {
  const mine = profile.stchargedb?.stsubscribedb;
  // Only the flag is cleared, and not before this hook next runs after the end; iovertime stays.
  if (mine?.iifsubscribe && mine.iovertime <= now) mine.iifsubscribe = 0;
});

commands({
  CMD_GET_DAILY_GIFT_AWARD(player) {
    const mine = player.profile.stchargedb?.stdailygiftactivedb;
    // Any status but completed is refused with this code, a missing record included.
    if (mine?.istatus !== AWARD_GET_STATUS_COMPLETED) fail('ALREADY_TAKEN');
    mine.istatus = AWARD_GET_STATUS_OVER;
    player.award(FREE_GIFT);
    return { stdailygiftactivedb: mine };
  },

  CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY(player, { iidx }) {
    const { mine, gifts } = privilegesOf(player);
    const gift = gifts[iidx];
    // Gifts sold as paid products can't be had for shell money; they come through whenPaid.
    if (!gift || gift.imailtype === PRIVILEGE_MAIL_SELL_SKU) fail('RET_INVALIDPARAM');
    if (isSoldOut(player, iidx, gift)) fail('LIMIT_REACHED');
    // Both refusals stand before the charge, so a gift that is unknown or sold out costs nothing.
    player.charge(ITEMID_SHELL_MONEY, gift.iprice);
    player.deliver(gift.imailid);
    grant(player, iidx, gift);
    // The same object that grant has just changed, so the reply carries the new count.
    return { stprivilegemaildb: mine };
  },
});
