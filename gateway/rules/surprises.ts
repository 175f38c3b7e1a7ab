/*
 * Runs two offers that share their packages. In the gift, the player pays to open boxes drawn at
 * random, and may move on to a new round with all boxes closed. A package needs a choice first:
 * the command stores it, the order checks that it is there, the chosen awards are added to the
 * product, and the payment counts the purchase. As time passes, a new edition replaces the
 * player's record, and with it the boxes, choices and counts of the old one.
 */
import {
  create,
  ITEMID_SANDERS_FAN,
  SURPRISE_GIFT_BUY_TIMES,
  type TCommAward,
  type TMadeAwardDb,
  TMadeAwardDbSchema,
  type TSurpriseGiftCF,
  type TSurpriseGiftDb,
  TSurpriseGiftDbSchema,
  type TSurpriseMadeAwardCF,
  TSurpriseMadeDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { risingPrice } from '../conf/shops';
import { asTimePasses } from '../player/daily';
import type { Player } from '../player/player';
import { whenChosen, whenOrdered, whenPaid } from '../player/purchases';
import { pickWeighted } from '../store/random';

/** Surprise gifts: a round of boxes that open one after the other. And packages that the buyer puts together. */

const OPENED = 1;
/** Packages with this mark belong to the surprise gift, all others to the shop of their own. */
const OF_THE_GIFT = 1;

/**
 * Both ends belong to the edition, so it still runs at iendtime itself. Of several that overlap,
 * the first in the table is taken.
 */
const runningAmong = <T extends { ibegintime: number; iendtime: number }>(editions: { [id: number]: T }, now: number) =>
  Object.values(editions).find(({ ibegintime, iendtime }) => ibegintime <= now && now <= iendtime);

/** Takes the player into the editions that run now. */
asTimePasses((player) => {
  const { profile, now } = player;
  const { msurprisegiftcf, msurprisemadecf } = player.conf;
  // When nothing runs, the old record simply stays; it is replaced only by an edition with another
  // id.
  const gift = runningAmong(msurprisegiftcf, now);
  if (gift && profile.stsurprisegiftdb?.iid !== gift.iactiveid) {
    profile.stsurprisegiftdb = create(TSurpriseGiftDbSchema, { iid: gift.iactiveid });
    begin(player.touch('stsurprisegiftdb'), gift, 0);
  }
  const shop = runningAmong(msurprisemadecf, now);
  if (shop && profile.stsurprisemadedb?.iid !== shop.iactiveid) {
    profile.stsurprisemadedb = create(TSurpriseMadeDbSchema, { iid: shop.iactiveid });
    player.touch('stsurprisemadedb');
  }
});

// ---- rounds

const giftsOf = ({ vgift, vrefreshfirstgift, vrefreshtwogift }: TSurpriseGiftCF, round: number) =>
  [vgift, vrefreshfirstgift][round] ?? vrefreshtwogift;

/**
 * Opened boxes and the number of draws start from nothing in each round, so the rising price
 * starts again too. The grid gets one 0 for each gift of that round, as rounds may differ in
 * length.
 */
function begin(record: TSurpriseGiftDb, gift: TSurpriseGiftCF, round: number): void {
  Object.assign(record, { irefreshnums: round, itimes: 0, vgridinfo: giftsOf(gift, round).map(() => 0) });
}

function surpriseOf(player: Player): { record: TSurpriseGiftDb; gift: TSurpriseGiftCF } {
  const record = player.profile.stsurprisegiftdb;
  // The edition is looked up through the record, not through the clock, so boxes and gifts belong
  // together. Past its end it is refused, even if the record is still there.
  const gift = player.conf.msurprisegiftcf[record?.iid ?? 0];
  return record && gift && player.now <= gift.iendtime ? { record, gift } : fail('NOT_NOW');
}

commands({
  CMD_SURPRISE_GIFT_LOTTERY(player) {
    const { record, gift } = surpriseOf(player);
    const gifts = giftsOf(gift, record.irefreshnums);
    const closed = [...gifts.keys()].filter((i) => record.vgridinfo[i] !== OPENED);
    if (!closed.length) fail('LIMIT_REACHED');
    // The price depends on the draws already made in this round, so it has to be read before
    // itimes goes up. No price for that number means no further draw.
    player.charge(ITEMID_SANDERS_FAN, risingPrice(SURPRISE_GIFT_BUY_TIMES, record.itimes) ?? fail('LIMIT_REACHED'));
    record.itimes++;
    // The first box is the one that is assured. With ifinaltimes 5 and that box still closed after
    // four draws, the fifth opens it; if chance has opened it earlier, all draws stay weighted.
    // The closed places are in rising order, so looking at the first is enough.
    const isDue = closed[0] === 0 && record.itimes >= gift.ifinaltimes;
    const won = isDue ? 0 : pickWeighted(closed, (i) => gifts[i].icalcrate, player.random)!;
    record.vgridinfo[won] = OPENED;
    player.award(gifts[won].iawardid, gifts[won].iawardnums);
    return { igrididx: won + 1, stsurprisegiftdb: record };
  },

  CMD_SURPRISE_GIFT_REFRESH(player) {
    const { record, gift } = surpriseOf(player);
    // Rounds count from 0: with a limit of 2, the player can go on to rounds 1 and 2, and is then
    // refused.
    if (record.irefreshnums >= gift.irefreshnums) fail('LIMIT_REACHED');
    begin(record, gift, record.irefreshnums + 1);
    return { stsurprisegiftdb: record };
  },

  CMD_SURPRISE_MADE(player, { iskuid, vmade }) {
    const offer = packageOf(player, iskuid) ?? fail('NOT_NOW');
    // One award from each list that isn't empty, in the order of the lists. What is stored is the
    // configured award, not the one that was sent, which serves only for comparison.
    const chosen = listsOf(offer).map((list, i) => list.find((award) => isSame(award, vmade[i])) ?? fail('CHOOSE_FIRST'));
    // Surplus choices are refused, and so is a package without lists, where there is nothing to
    // choose.
    if (!chosen.length || vmade.length > chosen.length) fail('RET_INVALIDPARAM');
    recordOf(player, offer).vmadeaward = chosen;
    const { stsurprisegiftdb, stsurprisemadedb } = player.profile;
    return { stsurprisegiftdb, stsurprisemadedb };
  },
});

// ---- packages

const listsOf = ({ vmadeaward1, vmadeaward2, vmadeaward3 }: TSurpriseMadeAwardCF): TCommAward[][] =>
  [vmadeaward1, vmadeaward2, vmadeaward3].filter((list) => list.length > 0);
const isSame = (one: TCommAward, other?: TCommAward): boolean =>
  one.iawardid === other?.iawardid && one.iawardnums === other.iawardnums;

/** The package of a product, in the shops that are open. */
function packageOf(player: Player, product: number): TSurpriseMadeAwardCF | undefined {
  const { msurprisegiftcf, msurprisemadecf, msurprisemadedetailcf } = player.conf;
  // Both shops may be open at once; the gift's packages are searched first.
  const shops = [runningAmong(msurprisegiftcf, player.now), runningAmong(msurprisemadecf, player.now)];
  return shops
    .flatMap((shop) => msurprisemadedetailcf[shop?.imadeactiveid ?? 0]?.vaward ?? [])
    .find(({ iskuid }) => iskuid === product);
}

/** What the player has bought of a package, and chosen for it. */
function recordOf(player: Player, { iskuid, imadetype }: TSurpriseMadeAwardCF): TMadeAwardDb {
  const records =
    imadetype === OF_THE_GIFT ? player.touch('stsurprisegiftdb').mgiftmade : player.touch('stsurprisemadedb').mactivemade;
  // Created on first use, so reading a package that was never bought gives 0 purchases and no
  // choice.
  return (records[iskuid] ??= create(TMadeAwardDbSchema));
}

whenOrdered((player, product) => {
  const offer = packageOf(player, product);
  if (!offer) return undefined;
  const { ibuytimes, vmadeaward } = recordOf(player, offer);
  // Only somebody who may still buy is asked to choose. With the limit used up the check is
  // skipped, and the answer is simply that 0 are left.
  if (ibuytimes < offer.ilimitnum && vmadeaward.length < listsOf(offer).length) fail('CHOOSE_FIRST');
  return offer.ilimitnum - ibuytimes;
});

/** The product itself is the fixed part. */
whenChosen((player, product) => {
  const offer = packageOf(player, product);
  return offer && recordOf(player, offer).vmadeaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums] as const);
});
whenPaid((player, { iskuid }) => {
  const offer = packageOf(player, iskuid);
  // The choice stays in the record, so a further purchase brings the same awards unless the player
  // chooses again.
  if (offer) recordOf(player, offer).ibuytimes++;
});
