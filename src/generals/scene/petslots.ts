/*
 * Shows owned generals against camp size and sells further places. A tap looks up the current
 * price, fills a confirmation panel and, on agreement, sends the request, whose callback redraws
 * the label, as does the pulse event. No count is kept here: sizes and past purchases are read
 * from shared data at each use.
 */
import { getBuyTournamentTimesCF, getCommConfInt, getTips, getVipPrivilegeCF } from '../../data/configdata';
import { campSize, getLoginDataOut, getProfileDb, ownGenerals } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_GENERAL_GRID_SINGLE_BUY_NUMS,
  ParamWrapper_SORP as cmd,
  GENERAL_GRID_BUY_TIMES,
  ITEMID_SHELL_MONEY,
  VIP_PRIVILEGE_CATEGORY_GENERAL_GRID_NUMS,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { hasNewPrice } from '../../shell/habit';
import { getCurrentSceneScript } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';

/** No rank above this one is announced. */
const LAST_VIP = 13;
/**
 * The number of purchases made is the index into the price list: none made, or no login data yet,
 * gives entry 0. Past the last entry the result is undefined, which buyPetGridNum takes as the
 * limit.
 */
const priceNow = (): number | undefined =>
  getBuyTournamentTimesCF(GENERAL_GRID_BUY_TIMES)?.[getLoginDataOut('stgeneralgridinfo')?.ibuytimes ?? 0]?.ishellmoney;

/** How many generals the camp has room for; a tap buys more room. */
export class petslots extends Component {
  petlistmynumandgridnum!: Label;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
    this.refresh();
  }
  refresh(): void {
    this.petlistmynumandgridnum.text = `${ownGenerals().length}/${campSize()}`;
  }

  onBtnClick(): void {
    void this.buyPetGridNum();
  }
  /** Each purchase costs more than the one before, and after the last price there is none. */
  async buyPetGridNum(): Promise<void> {
    const price = priceNow();
    if (price === undefined) return showToast(getTips('buytipstitle') + getTips('reachlimittip'));
    // The price is read again on agreement, since the count may have moved while the panel was
    // open; a truthy hasNewPrice stops the request.
    const agree = () => hasNewPrice(price, priceNow()) || this.onBuyGridNumConfirm();
    const panel = await commpanelmanager.showOkCancelPanel(getCurrentSceneScript(), '', agree);
    panel?.showBuyGridNumComfirm(ITEMID_SHELL_MONEY, price, getCommConfInt(COMMCONF_GENERAL_GRID_SINGLE_BUY_NUMS));
    // A missing profile counts as level 0, so the note speaks of level 1; at level 13 next is 14
    // and no note appears.
    const next = (getProfileDb()?.stvipdb?.iviplvl ?? 0) + 1;
    const room = getVipPrivilegeCF()?.[next]?.mprivilege[VIP_PRIVILEGE_CATEGORY_GENERAL_GRID_NUMS];
    if (room && next <= LAST_VIP) panel?.setNotesString(getTips('petcarryingquantitynotes', next, room));
  }
  private onBuyGridNumConfirm(): void {
    ask(cmd.CMD_GENERAL_GRID_BUY, { itimes: 1 }, () => this.refresh());
  }
}
