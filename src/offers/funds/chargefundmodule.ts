/*
 * Draws one of two funds from the player's profile, as an offer before the purchase and as a daily
 * claim after it. `show` stores which fund it is, the owner and the callback, then calls
 * `updateView`, which can be repeated and switches between the two halves by the time of purchase.
 * `showClaims` works out the day that can be claimed and leaves it in `due`, and `claim` sends
 * that day. When the answer comes, the view is drawn again and the owner is told through
 * `onChange`.
 */
import type { item } from '../../common/item';
import { getSkuCF, getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { DAY, dateToString } from '../../data/times';
import { type Button, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_OVER,
  ParamWrapper_SORP as cmd,
  type TFundActiveDb,
  TYPE_MAX_FUND_CHARGE,
  TYPE_MIN_FUND_CHARGE,
} from '../../proto';
import { doCharge } from '../../shell/charge';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonString, setButtonStringByCfgTips } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { ChargeModule } from '../payments/goodchargepanel';
import { currencySign, priceOf } from '../payments/prices';
import { showFundAward } from './awardcell';
import type { chargefunditem } from './chargefunditem';

/**
 * The `fundtype` that selects the big fund; any other value, or none, gives the small one.
 */
const BIG = 1;

const dateText = (time: number): string => dateToString(time, true, true);

/** Days whose awards have this state, the first one first. */
const daysWith = ({ mrecord }: TFundActiveDb, status: number): number[] =>
  Object.keys(mrecord)
    .map(Number)
    .filter((day) => mrecord[day] === status)
    .sort((a, b) => a - b);

/** A fund that is bought once and then pays every day. */
export class chargefundmodule extends Component implements ChargeModule {
  banner!: Sprite;
  /** The small fund's and the big one's. */
  banners: readonly Picture[] = [];
  heap!: Sprite;
  heaps: readonly Picture[] = [];
  badge!: Node;
  lblTotal!: Label;
  lblLength!: Label;
  days!: readonly chargefunditem[];

  /** Before the purchase. */
  nodeBuy!: Node;
  lblAtOnce!: Label;
  lblVip!: Label;
  btnBuy!: Button;
  /** And after it. */
  nodeGet!: Node;
  lblDays!: Label;
  lblPeriod!: Label;
  next!: item;
  btnGet!: Button;

  private isBig = false;
  /**
   * Handed back unchanged through `onChange`, to tell the owner which entry has changed.
   */
  private place = 0;
  private owner: PanelOwner | null = null;
  private onChange: ((place: number) => void) | null = null;
  /** The day whose award comes with the next tap. */
  private due = 0;

  private get fund(): TFundActiveDb | undefined {
    const charges = getProfileDb()?.stchargedb;
    return this.isBig ? charges?.stmaxfundactivedb : charges?.stminfundactivedb;
  }

  show(parameters?: { fundtype?: number }, owner?: PanelOwner | null, place = 0, onChange?: (place: number) => void): void {
    this.isBig = parameters?.fundtype === BIG;
    this.owner = owner ?? null;
    this.place = place;
    this.onChange = onChange ?? null;
    this.updateView();
  }

  updateView(): void {
    // `false` becomes 0 and `true` becomes 1, so the small fund's picture has to come first in
    // both arrays.
    this.banner.picture = this.banners[Number(this.isBig)];
    this.heap.picture = this.heaps[Number(this.isBig)];
    this.badge.active = this.isBig;
    const { fund } = this;
    if (!fund) return;
    const sku = getSkuCF(fund.iskuid);
    if (sku) {
      this.lblVip.text = `+${sku.ivipshellmoney}`;
      setButtonString(this.btnBuy, currencySign() + priceOf(sku));
      this.lblAtOnce.text = String(sku.isendnum);
    }
    this.lblTotal.text = String(fund.itotalval);
    this.lblLength.text = getTips('chargefund_3', fund.vaward.length);
    // When there are more cells than shown awards, the index gives `undefined` and the cell hides
    // itself.
    for (const [i, day] of this.days.entries()) day.setData(fund.vshowaward[i]);
    const isBought = fund.iactivetime > 0;
    this.nodeBuy.active = !isBought;
    this.nodeGet.active = isBought;
    if (isBought) this.showClaims(fund);
  }

  private showClaims(fund: TFundActiveDb): void {
    const { iactivetime: begin, iaddupdays, vaward } = fund;
    this.lblDays.text = iaddupdays + getTips('day');
    // The end is counted from the purchase, whatever has been claimed: with 30 awards it is 30
    // days after `begin`.
    this.lblPeriod.text = `${dateText(begin)}-${dateText(begin + vaward.length * DAY)}`;
    // The earliest unclaimed day goes first: if day 1 is taken while 2 and 3 wait, `due` becomes
    // 2. Days count from 1, so 0 can stand for none.
    const [first] = daysWith(fund, AWARD_GET_STATUS_COMPLETED);
    this.due = first ?? 0;
    // What has been taken last stays in sight until the next one comes.
    const award = vaward[(first ?? daysWith(fund, AWARD_GET_STATUS_OVER).at(-1) ?? 0) - 1];
    // Day 2 is `vaward[1]`. When nothing waits and nothing has been taken, the index is -1, the
    // award is `undefined` and the cell is hidden.
    this.next.node.active = award !== undefined;
    if (award) showFundAward(this.next, award);
    this.btnGet.interactable = first !== undefined;
    setButtonStringByCfgTips(this.btnGet, first ? 'receive_2' : 'alreadyreceive');
  }

  readonly taps: Taps = {
    btnPreview: () => this.preview(),
    // No charge is started unless the fund is in the profile and its product in the configuration.
    btnBuy: () => this.fund && getSkuCF(this.fund.iskuid) && doCharge(this.fund.iskuid),
    btnGet: () => this.claim(),
  };
  private preview(): void {
    const { fund } = this;
    if (!fund) return;
    const taken = daysWith(fund, AWARD_GET_STATUS_OVER);
    void commpanelmanager.showFundAwardPanel(this.owner, fund.vaward, { taken, title: getTips('awardpreview') });
  }
  private claim(): void {
    const itype = this.isBig ? TYPE_MAX_FUND_CHARGE : TYPE_MIN_FUND_CHARGE;
    ask(cmd.CMD_GET_FUND_AWARD, { itype, iidx: this.due }, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist);
      // Reads the profile anew, so the next waiting day moves into `due` and several waiting days
      // are collected with one tap each.
      this.updateView();
      this.onChange?.(this.place);
    });
  }
}
