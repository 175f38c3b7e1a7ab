import * as proto from '../../proto';
import { getCommConfInt } from '../configdata';
import { WAKE_GUIDE_KEY } from '../guidekeys';
import { getGuideValue } from './guide';
import { getItemCount } from './items';
import { getCurrentLv, getGoldNum } from './profile';
import { getProfileDb } from './records';
import { getServerTime } from './time';

/** What drawing generals costs. */
export interface DrawCost {
  isFree: boolean;
  /** What is paid, and how much of it. */
  itemID: number;
  amount: number;
  /** The player can't pay it. */
  isLack: boolean;
}

/** What each kind of draw takes, and how many for one. */
const prices: Readonly<Record<number, readonly [item: number, each: number]>> = {
  [proto.LOTTERY_PRIMARY_WANTED]: [proto.ITEMID_PRIMARY_WANTED, 1],
  [proto.LOTTERY_ADVANCED_WANTED]: [proto.ITEMID_ADVANCED_WANTED, 1],
  [proto.LOTTERY_FRIENDSHIP_POINT_WANTED]: [proto.ITEMID_FRIENDSHIP_LOTTERY, 10],
};

const TEN = 10;

/** What ten advanced posters cost now, counted in single prices. */
function getAdvanceDiscountCost(): number {
  const now = getServerTime();
  const inEvent =
    now >= getCommConfInt(proto.COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN) &&
    now < getCommConfInt(proto.COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END);
  return getCommConfInt(
    inEvent
      ? proto.COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_DISCOUNT
      : proto.COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_NOR_DISCOUNT,
  );
}

const getPosterPrice = (): number => getCommConfInt(proto.COMMCONF_LOTTERY_ADVANCED_WANTED_SHELL_MONEY);

/** Jade for each poster that lacks for ten draws. */
export const getAdvanceDiscountUnitPriceCost = (): number => (getPosterPrice() * getAdvanceDiscountCost()) / TEN;

/** The cost of one draw or of ten; null for a kind that the player can't draw. */
export function getDrawGeneralConsumeParam(type: number, draws: number): DrawCost | null {
  const state = getProfileDb()?.mlotterydb[type];
  if (!state) return null;
  const [itemID, each] = prices[type] ?? [0, 0];
  const cost: DrawCost = { isFree: state.ifreetimes > 0, itemID, amount: draws * each, isLack: false };
  const owned = getItemCount(itemID);
  if ((cost.isFree && cost.amount === 1) || owned >= cost.amount) return cost;
  if (type !== proto.LOTTERY_ADVANCED_WANTED) return { ...cost, isLack: true };
  // Jade pays for missing posters.
  const amount = draws > 1 ? getAdvanceDiscountUnitPriceCost() * (TEN - owned) : getPosterPrice();
  return { ...cost, itemID: proto.ITEMID_SHELL_MONEY, amount, isLack: getGoldNum() < amount };
}

/** A free draw or a ticket is left: it costs no jade. */
export function canDrawForNothing(type: number): boolean {
  const cost = getDrawGeneralConsumeParam(type, 1);
  return cost !== null && !cost.isLack && cost.itemID !== proto.ITEMID_SHELL_MONEY;
}

/** The first ten golden posters bring somebody great. */
export const awaitsFirstGift = (): boolean => (getProfileDb()?.mlotterydb[proto.LOTTERY_ADVANCED_WANTED]?.ilifetimes ?? 0) < TEN;

/** Whether to show a new player his first ten draws at once. */
export const checkCanTenLottery = (): boolean =>
  getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV &&
  getItemCount(proto.ITEMID_ADVANCED_WANTED) >= TEN &&
  !getGuideValue(WAKE_GUIDE_KEY.GUIDE_TEN_LOTTERY_FIRST);
