/*
 * Paints the faces of two cards from the player's card record and claims a card's daily share.
 * `show` keeps the place and the callback it is given, then repaints. `updateView` walks the table
 * `cards` and takes the face at the same index, so `faces` has to be in the order of that table. A
 * claim goes to the server; its reply shows the awards, repaints the faces and hands the stored
 * place to the callback.
 */
import { getCommConf, getItemCF, getTips } from '../../data/configdata';
import { getLoginDataOut } from '../../data/datamanager';
import { isInToday } from '../../data/times';
import { type Button, Component, type Label, type Node, type ProgressBar, type RichText } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_SUPREME_CARD_LIMIT_DAYS,
  COMMCONF_SUPREME_CARD_MONEY,
  COMMCONF_VIP_CARD_LIMIT_DAYS,
  COMMCONF_VIP_CARD_MONEY,
  ParamWrapper_SORP as cmd,
  ITEMID_MONTH_CARD,
  ITEMID_SUPREME_CARD,
  type TVIPCardDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { colorString, setButtonStringByCfgTips } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';
import type { ChargeModule } from './goodchargepanel';
import { charged, currencySign, inCurrency } from './prices';
import { VIP_VIEW } from './vippanel';

const SUM = '#FFD25A';

/** The widgets of one card. */
export interface CardFace {
  readonly node: Node;
  readonly description: RichText;
  readonly progress: ProgressBar;
  readonly lblProgress: Label;
  readonly lblKeepBuy: RichText;
  readonly lblCountDown: Label;
  readonly btnToBuy: Button;
  readonly btnToGet: Button;
}

const cards = [
  {
    item: ITEMID_MONTH_CARD,
    days: COMMCONF_VIP_CARD_LIMIT_DAYS,
    money: COMMCONF_VIP_CARD_MONEY,
    // The order of the three numbers is a contract with `updateView`: days left, time of the last
    // claim, amount paid so far. Without a record all three are 0, which paints the card as one
    // still to be bought.
    of: (mine?: TVIPCardDb | null) => [mine?.iallgetnums ?? 0, mine?.ilastgetmoneytime ?? 0, mine?.icurcount ?? 0],
  },
  {
    item: ITEMID_SUPREME_CARD,
    days: COMMCONF_SUPREME_CARD_LIMIT_DAYS,
    money: COMMCONF_SUPREME_CARD_MONEY,
    of: (mine?: TVIPCardDb | null) => [
      mine?.iallsupremegetnums ?? 0,
      mine?.ilastsupremegetmoneytime ?? 0,
      mine?.isupremecurcount ?? 0,
    ],
  },
] as const;

const showPrivileges = (view: number): void => void commpanelmanager.showCommonVipPanel(getCurrentSceneScript(), view);

/** Two cards that pay jade every day: what is still to be charged for them, and today's share. */
export class monthcardmodule extends Component implements ChargeModule {
  /** The ordinary card and the supreme one. */
  faces!: readonly CardFace[];
  private place = 0;
  private onChange: ((place: number) => void) | null = null;

  show(_parameters?: object, _owner?: PanelOwner | null, place = 0, onChange?: (place: number) => void): void {
    this.place = place;
    this.onChange = onChange ?? null;
    this.updateView();
  }

  updateView(): void {
    const mine = getLoginDataOut('stvipcarddb');
    for (const [i, card] of cards.entries()) {
      const face = this.faces[i];
      const [left, last, paid] = card.of(mine) as [number, number, number];
      face.lblCountDown.text = left > 0 ? getTips('remainingdays', left) : '';
      face.btnToGet.node.active = left > 0;
      face.btnToBuy.node.active = left <= 0;
      // A share is due while days are left and the last claim was not today. With 12 days left and
      // a claim made today, the get button stays visible but can't be pressed and reads
      // `alreadyreceive`.
      const isDue = left > 0 && !isInToday(last);
      face.btnToGet.interactable = isDue;
      setButtonStringByCfgTips(face.btnToGet, isDue ? 'receive_' : 'alreadyreceive');
      const price = charged(getItemCF(card.item)?.iaddvalue ?? 0);
      // Without a price there is nothing to divide by below. The buttons and the countdown are set
      // by then, while the texts and the bar keep what they had.
      if (!price) continue;
      face.description.text = inCurrency(getTips('monthcard_richtips1', price, getCommConf(card.days), getCommConf(card.money)));
      face.lblKeepBuy.text = getTips('monthcard_6', colorString(SUM, currencySign() + price));
      // Where the channel counts in hundredths, 1500 paid towards 3000 becomes 15 of 30, so the
      // bar stands at 0.5. The bar stops at 1, but the label beside it isn't capped and can read
      // 45/30.
      face.progress.progress = Math.min(1, charged(paid) / price);
      face.lblProgress.text = `${charged(paid)}/${price}`;
    }
  }

  readonly taps: Taps = {
    btnBuy_low: () => showPrivileges(VIP_VIEW.privileges),
    btnBuy_high: () => showPrivileges(VIP_VIEW.privileges),
    btnSearch: () => showPrivileges(VIP_VIEW.levels),
    btnGet_left: () => this.doGetAward(ITEMID_MONTH_CARD),
    btnGet_right: () => this.doGetAward(ITEMID_SUPREME_CARD),
  };
  private doGetAward(itype: number): void {
    // `itype` is the item id of the card, which tells the server which of the two is claimed.
    ask(cmd.CMD_GET_VIPCARD_AWARD, { itype }, ({ vawardlist }) => {
      showAwardAction(vawardlist);
      this.updateView();
      this.onChange?.(this.place);
    });
  }
}
