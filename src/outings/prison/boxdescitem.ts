/*
 * Draws one row of the box list and sees to opening that box. The list's data arrives through
 * updateItem, which also works out the currency and whether the player can pay. A tap relies on
 * those stored results, asks for consent and only then sends the request. Once it is answered, the
 * owning panel reloads, which gives the rows fresh entries and prices.
 */
import type { item } from '../../common/item';
import { getConfigStruct, getTips } from '../../data/configdata';
import { getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { ask, isAsking } from '../../net/ask';
import { showErrMsg } from '../../net/resultcodes';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_MONEY,
  ITEMID_PRISON_COIN,
  ITEMID_SHELL_MONEY,
  PRISON_BOX_MONEY,
  PRISON_BOX_SHELL_MONEY,
  RET_NOTENOUGHITEM,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { numbertoChange } from '../../shell/numbers';
import { showAwardAction } from '../../shell/toasts';
import type { BoxEntry } from './boxdescpanel';

/**
 * Open types that are missing here are paid in prison coins, through the fallback in updateItem.
 */
const currencies: Readonly<Record<number, number>> = {
  [PRISON_BOX_SHELL_MONEY]: ITEMID_SHELL_MONEY,
  [PRISON_BOX_MONEY]: ITEMID_MONEY,
};
const [ENOUGH, SHORT] = ['#FFF0CC', '#FF9A84'];

/** A box of the tower, and what is known of it. */
export class boxdescitem extends Component {
  chest!: Sprite;
  chests!: readonly Picture[];
  award!: item;
  lblName!: Label;
  currency!: Sprite;
  lblPrice!: Label;
  index = 0;
  private entry: BoxEntry | null = null;
  private currencyId = 0;
  private canPay = false;

  updateItem(index: number, entry: BoxEntry | null): void {
    this.index = index;
    // Without an entry only the index changes; the row keeps what it last showed.
    if (!entry) return;
    this.entry = entry;
    const { iawardid, iawardnum, iopentype, iopenprice } = entry.info;
    // Kinds count from 1 and pictures from 0, so kind 2 takes chests[1]. A kind without a picture
    // leaves the chest blank.
    this.chest.picture = this.chests[entry.kind - 1] ?? null;
    this.award.setItem(iawardid, iawardnum);
    this.lblName.text = getConfigStruct('mitemcfMap', iawardid)?.sitemname ?? '';
    this.currencyId = currencies[iopentype] ?? ITEMID_PRISON_COIN;
    this.currency.picture = getItemSpriteFrame(this.currencyId);
    // Worked out when the row is drawn and reused by the tap, so the row must be drawn again after
    // the purse changes. Holding exactly the price is enough: 500 coins pay for a box that costs
    // 500.
    this.canPay = getItemCount(this.currencyId) >= iopenprice;
    this.lblPrice.text = numbertoChange(iopenprice);
    this.lblPrice.node.color = this.canPay ? ENOUGH : SHORT;
  }

  /**
   * The entry is taken into a local constant, so consent given later still opens the box that was
   * tapped, even if this row has been given another entry meanwhile.
   */
  onBtnClick(): void {
    const { entry, currencyId, canPay } = this;
    // Boxes move up when one of them has been opened.
    if (!entry || isAsking(cmd.CMD_PRISON_OPEN_BOX)) return;
    if (!canPay) return showErrMsg(RET_NOTENOUGHITEM);
    const { iopenprice } = entry.info;
    void commpanelmanager.showBuyComfirmPanel(entry.owner, [currencyId, iopenprice], () => this.open(entry), {
      content: getTips('spendstoopenbox'),
    });
  }
  /**
   * The request names the box by its place in the server's list, not by its row on screen. With
   * places 0, 1 and 2, opening 0 turns the old 1 into 0. The awards are shown even if the panel
   * has been closed by then; only the refresh needs it alive.
   */
  private open({ owner, kind, place }: BoxEntry): void {
    const tell = ({ vawardlist }: { vawardlist: Parameters<typeof showAwardAction>[0] }) => {
      showAwardAction(vawardlist);
      if (owner.isValid) owner.refresh();
    };
    ask(cmd.CMD_PRISON_OPEN_BOX, { itype: kind, iidx: place }, tell, { waiting: false });
  }
}
