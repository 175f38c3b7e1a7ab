/*
 * Sells further tries for three kinds of contest in one panel. `setBuyType` reads the price steps
 * and what was bought before, and works out how many may still be bought. The buttons then move
 * the amount within that limit, and the label follows with cost and gold held. On confirming, the
 * cost is worked out again from the present records, since the numbers on show date from the last
 * `setBuyType`.
 */
import { getBuyTournamentTimesCF, getCommConfInt, getTips } from '../data/configdata';
import { getGoldNum, getItemCount, getProfileDb } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import type { Button, ClickEvent, Label } from '../engine';
import { ask, isAsking } from '../net/ask';
import {
  CHAMPIONSHIPS_PK_BUY_TIMES,
  COMMCONF_CHAMPIONSHIPS_BUY_CHALLENGE_TIMES,
  ParamWrapper_SORP as cmd,
  ITEMID_CHAMPIONSHIPS_PK,
  PK_TOURNAMENT_PK_TIMES,
  PK_TOURNAMENT_REFRESH_TIMES,
} from '../proto';
import { hasNewPrice } from '../shell/habit';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { showToast } from '../shell/toasts';
import { setPanelTitle } from './panelframe';
import { caculateBuyMaxAmount, caculateTotalPrice, type PriceSteps } from './tieredprices';

/**
 * The values are places in `kinds`, so the order there must stay the same.
 */
export const BuyTimesType = { BuyTimes_Refresh: 0, BuyTimes_Challenge: 1, BuyTimes_Championships: 2 } as const;

/**
 * Tries held in the bag count towards this, not just those bought here.
 */
const MOST_CHALLENGES_HELD = 20;

const championship = () => getUserDb('championShipsRoleDb');
/** Where the prices stand, what was bought before, and the title; by kind. */
const kinds = [
  [PK_TOURNAMENT_REFRESH_TIMES, () => getProfileDb()?.stpktournamentdb?.ibuyrefreshtimes, 'buyrefreshtimes'],
  [PK_TOURNAMENT_PK_TIMES, () => getProfileDb()?.stpktournamentdb?.ibuypktimes, 'buychallengetimes'],
  [CHAMPIONSHIPS_PK_BUY_TIMES, () => championship()?.ipaytimes, 'buy'],
] as const;

/**
 * Looked at together: a purchase of one kind that is still on its way holds up the others too.
 */
const purchases = [cmd.CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES, cmd.CMD_PK_TOURNAMENT_BUY_PK_TIMES, cmd.CMD_CHAMPIONSHIPS_BUY_PK];

/** Buys further tries of a contest; each costs more than the one before. */
export class buytimespanel extends panelbase {
  override bHideClickOut = true;
  button_Minus!: Button;
  button_Add!: Button;
  button_Max!: Button;
  button_Confirm!: Button;
  label_Amount!: Label;
  label_CostValue!: Label;

  private buyType = 0;
  private buyTypeArray: PriceSteps = null;
  /**
   * As it was when the prices were put up; `boughtNow` reads the record afresh.
   */
  private boughtAmount = 0;
  private buyableAmount = 0;
  private buyAmount = 0;

  override show(father: PanelOwner | null, buyType: number): void {
    super.show(father, true, true);
    this.setBuyType(buyType);
  }
  /**
   * Also called again by the confirm button when the price has changed, which sets the amount back
   * to one.
   */
  setBuyType(buyType: number): void {
    const [prices, , title] = kinds[buyType] ?? kinds[0];
    this.buyType = buyType;
    this.buyTypeArray = getBuyTournamentTimesCF(prices);
    this.boughtAmount = this.boughtNow;
    setPanelTitle(this.node, getTips(title));
    // Without price steps nothing is for sale. The room for championship tries can fall below
    // zero, which counts as none.
    this.buyableAmount = this.buyTypeArray ? Math.max(0, this.countBuyable()) : 0;
    // Starts with one try, or with zero when none may be bought; then the confirm button is off as
    // well.
    this.setAmount(Math.min(1, this.buyableAmount));
    this.button_Confirm.interactable = this.buyableAmount > 0;
  }
  private get boughtNow(): number {
    return (kinds[this.buyType] ?? kinds[0])[1]() ?? 0;
  }
  private countBuyable(): number {
    if (this.buyType !== BuyTimesType.BuyTimes_Championships)
      return caculateBuyMaxAmount(this.buyTypeArray, this.boughtAmount, getGoldNum());
    // With 15 held there is room for 5; with a limit of 10 and 7 bought, 3 are left, so 3 may be
    // bought. Gold isn't looked at here, so the cost may go beyond it and then stands in red.
    const room = MOST_CHALLENGES_HELD - getItemCount(ITEMID_CHAMPIONSHIPS_PK);
    return Math.min(room, getCommConfInt(COMMCONF_CHAMPIONSHIPS_BUY_CHALLENGE_TIMES) - this.boughtAmount);
  }

  private setAmount(amount: number): void {
    this.buyAmount = amount;
    this.refresh_LabelAmount();
  }
  /**
   * What the chosen amount costs after `bought` earlier tries. If tries cost 10, 20 and 30 in
   * turn, two of them cost 30 from the start but 50 after one.
   */
  private costAfter(bought: number): number {
    return caculateTotalPrice(this.buyTypeArray, bought, this.buyAmount);
  }
  private refresh_LabelAmount(): void {
    const cost = this.costAfter(this.boughtAmount);
    const held = getGoldNum();
    this.label_Amount.text = String(this.buyAmount);
    this.label_CostValue.text = `:${cost}/${held}`;
    this.label_CostValue.node.color = cost > held ? '#b8200f' : '#3e2415';
  }

  /**
   * The amount buttons return early and leave the panel open, as does a confirmation that is held
   * up or finds a new price. A confirmed purchase and other buttons go on to close it.
   */
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { button_Minus, button_Add, button_Max, button_Confirm, buyAmount, buyableAmount } = this;
    switch (event.target) {
      case button_Minus.node:
        // Stops at one, and leaves a zero as it is.
        return this.setAmount(buyAmount > 1 ? buyAmount - 1 : buyAmount);
      case button_Add.node:
        return this.setAmount(Math.min(buyableAmount, buyAmount + 1));
      case button_Max.node:
        return this.setAmount(buyableAmount);
      case button_Confirm.node:
        // After those on their way further ones cost more than stands there.
        if (isAsking(...purchases)) return;
        // Others may have been bought, or the day may have turned, since the panel opened.
        if (hasNewPrice(this.costAfter(this.boughtAmount), this.costAfter(this.boughtNow))) return this.setBuyType(this.buyType);
        this.confirm();
    }
    this.hide(true);
  }
  /**
   * Sends the request without waiting for the answer; the panel closes meanwhile. The message of
   * success is shown here for championship tries alone.
   */
  private confirm(): void {
    const times = { itimes: this.buyAmount };
    const { buyType } = this;
    if (buyType === BuyTimesType.BuyTimes_Refresh) ask(cmd.CMD_PK_TOURNAMENT_BUY_REFRESH_TIMES, times);
    else if (buyType === BuyTimesType.BuyTimes_Challenge) ask(cmd.CMD_PK_TOURNAMENT_BUY_PK_TIMES, times);
    else ask(cmd.CMD_CHAMPIONSHIPS_BUY_PK, times, () => showToast(getTips('buysuccess')));
  }
}
