/*
 * Shows one privilege bag on a card and sells it, for money or for jade. `updateItem` works out
 * the product and the packet behind the gift, fills the cells and leaves buttons and limits to
 * `showPrice`. A tap on the money button starts a charge; the other asks for confirmation, then
 * sends the purchase to the server. `gift` and `sku` are stored by `updateItem` and read by the
 * later steps, so nothing can be bought before it has run with a gift.
 */
import { showAcquired } from '../../common/awards';
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getItemCF, getSkuCF, getTips } from '../../data/configdata';
import { getItemSpriteFrame, getProfileDb, getServerTime, thingsIn } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { DiffDaysOfUinxTime2, dateOf, formatNaturalDay } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  ITEMID_SOUL_STONE,
  PRIVILEGE_MAIL_SELL_SKU,
  SHOP_BUYLIMITTYPE_DAY,
  SHOP_BUYLIMITTYPE_LIFE,
  SHOP_BUYLIMITTYPE_MONTH,
  SHOP_BUYLIMITTYPE_WEEK,
  type TCommAward,
  type TMailBuyLimitStatusDb,
  type TPrivilegeMailGiftCF,
  type TSkuCF,
} from '../../proto';
import { doCharge } from '../../shell/charge';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { setButtonString } from '../../shell/nodes';
import { currencySign, priceOf } from './prices';
import type { vippanel } from './vippanel';

export interface PrivilegeGift {
  readonly father: vippanel;
  /** Its place in the sale. */
  readonly boxid: number;
  readonly data: TPrivilegeMailGiftCF;
}

/** The last place sells soul stones. */
const SOUL_STONES = 4;
const MONTH = 30;
/** Cells of full size that a card has room for. */
const ON_CARD = 2.4;

const limits: Readonly<Record<number, string>> = {
  [SHOP_BUYLIMITTYPE_DAY]: 'dailylimit',
  [SHOP_BUYLIMITTYPE_WEEK]: 'weeklylimit',
  [SHOP_BUYLIMITTYPE_MONTH]: 'monthlylimit',
  [SHOP_BUYLIMITTYPE_LIFE]: 'lifetimelimit',
};

/** Days until a bag that is sold out comes back. */
const returns: Readonly<Record<number, (bought: TMailBuyLimitStatusDb) => number>> = {
  // Weeks end with Sunday, and that with its night.
  [SHOP_BUYLIMITTYPE_WEEK]: () => 8 - (dateOf(formatNaturalDay(getServerTime())).weekday || 7),
  // A month here is 30 days from the last purchase, whatever the calendar says: bought 10 days
  // ago, the bag is back in 20.
  [SHOP_BUYLIMITTYPE_MONTH]: ({ ilastbuytime }) => MONTH - DiffDaysOfUinxTime2(ilastbuytime, getServerTime()),
};

/** A privilege and what comes with it, for money or for jade. */
export class privilegeshopitem extends Component {
  index = 0;
  box!: Sprite;
  boxes: readonly Picture[] = [];
  lblName!: Label;
  lblDescription!: Label;
  lblLimit!: Label;
  lblReturn!: Label;
  cells!: item[];
  /** The cells' row, which has to fit on the card. */
  things!: Node;
  /** For money, and for jade. */
  buybtn!: Button;
  buybtn2!: Button;
  jade!: Node;
  private gift: PrivilegeGift | null = null;
  private sku: TSkuCF | null = null;

  updateItem(index: number, gift: PrivilegeGift | null): void {
    this.index = index;
    // Without a gift the card takes the new index and otherwise keeps what it showed.
    if (!gift) return;
    const { boxid, data } = gift;
    this.gift = gift;
    const isForMoney = data.imailtype === PRIVILEGE_MAIL_SELL_SKU;
    this.sku = isForMoney ? getSkuCF(data.imailid) : null;
    // `imailid` has two meanings. For money it is a product, whose `isendid` names the packet; for
    // jade it is the packet itself.
    const packet = isForMoney ? (this.sku?.isendid ?? 0) : data.imailid;
    const thing = getItemCF(packet);
    this.box.picture = boxid === SOUL_STONES ? getItemSpriteFrame(ITEMID_SOUL_STONE) : (this.boxes[boxid] ?? null);
    this.lblName.text = thing?.sitemname ?? '';
    this.lblDescription.text = thing?.sdesc ?? '';
    const awards = thingsIn(packet);
    // Three awards give 2.4 / 3 = 0.8, while one or two stay at full size. Awards beyond the
    // number of cells don't shrink the row further. With no awards the division gives infinity,
    // which the outer minimum turns into 1.
    this.things.scale = Math.min(1, ON_CARD / Math.min(awards.length, this.cells.length));
    fillCells(this.cells, awards);
    this.showPrice(data);
  }
  private showPrice({ ilimitbuyperiod: period, ilimitbuynum, iprice }: TPrivilegeMailGiftCF): void {
    // Purchases are recorded by the bag's place in the sale, so `gift` has to be set before this
    // runs.
    const bought = getProfileDb()?.stchargedb?.stprivilegemaildb?.mmailbuylimitstatusdb[this.gift!.boxid];
    // No record means nothing bought yet. With a limit of 2, one purchase leaves the bag open and
    // the second closes it.
    const isLeft = (bought?.iperiodbuynum ?? 0) < ilimitbuynum;
    const isForMoney = this.gift!.data.imailtype === PRIVILEGE_MAIL_SELL_SKU;
    this.buybtn.node.active = isForMoney;
    this.buybtn2.node.active = !isForMoney;
    // A product without config can't be charged, so its button is disabled and its price stays
    // empty.
    this.buybtn.interactable = isLeft && this.sku !== null;
    this.buybtn2.interactable = isLeft;
    const price = this.sku ? `${currencySign()} ${priceOf(this.sku)}` : '';
    setButtonString(this.buybtn, isLeft ? price : getTips('purchased'));
    setButtonString(this.buybtn2, isLeft ? String(iprice) : getTips('purchased'));
    this.jade.active = isLeft;
    // The price moves aside for the jade icon; "purchased" has no icon and is centred.
    this.buybtn2.text!.node.x = isLeft ? 15 : 0;
    this.lblLimit.text = getTips(limits[period] ?? 'nolimit');
    // Just weekly and monthly bags that are sold out have a day to return on. On a Wednesday,
    // weekday 3, a weekly bag shows 8 - 3 = 5 days. Other limits, and a result of 0, leave the
    // label empty.
    const days = !isLeft && bought && returns[period]?.(bought);
    this.lblReturn.text = days ? getTips('remainingdays', days) : '';
  }

  onBtnClick({ target }: ClickEvent): void {
    const { gift } = this;
    if (!gift) return;
    if (target === this.buybtn.node) return this.sku ? doCharge(this.sku.iskuid) : undefined;
    // Jade is spent at once, without a payment dialog of its own, so the purchase is sent from the
    // confirmation's callback.
    void commpanelmanager.showBuyComfirmPanel(gift.father, [ITEMID_SHELL_MONEY, gift.data.iprice], () => this.buy(gift.boxid), {
      content: getTips('buygiftbagtip'),
    });
  }
  private buy(iidx: number): void {
    const onBought = ({ vawardlist }: { vawardlist: TCommAward[] }) => {
      void showAcquired(this.gift!.father, vawardlist);
      // A purchase with jade posts the same event as a charge, so panels that listen for charges
      // refresh after it, too.
      postEvent(userEvent.chargenotify);
    };
    ask(cmd.CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY, { iidx }, onBought, { waiting: false });
  }
}
