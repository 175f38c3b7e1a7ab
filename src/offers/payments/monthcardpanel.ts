/*
 * Shows the ordinary month card in one of three states: to be bought, to be collected, or done for
 * today. `updateView` derives the state from the card record and sets the button, the labels and
 * the award list by it; a tap then acts on the stored state. While the panel is open, a charge
 * notification runs `updateView` again, so a purchase turns the button from buying to collecting.
 * A successful claim shows its awards and hides the panel.
 */
import { getChargeCF, getCommConf, getItemCF, getPacketCF, getSkuCF, getTips, getVipPrivilegeCF } from '../../data/configdata';
import { getLoginDataOut, getServerTime, getVip } from '../../data/datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { DiffDaysOfUinxTime } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_VIP_CARD_MONEY,
  ParamWrapper_SORP as cmd,
  ITEMSUBTYPE_COMBRAND,
  ITEMTYPE_PACKET,
  type TCommAward,
} from '../../proto';
import { doCharge } from '../../shell/charge';
import { makeCommAward } from '../../shell/factories';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { bonusOf } from './prices';

const CARD = 7;
const DAYS = 30;
/** Size of the cells. */
const CELL = 0.62;

const captions = { buy: 'buysoon', get: 'getlab', done: 'alreadyget' } as const;

/** The things in an award. A packet is replaced by its contents, unless the player chooses from them. */
function thingsIn({ iawardid, iawardnums }: TCommAward): TCommAward[] {
  const thing = getItemCF(iawardid);
  if (thing?.shitemtype !== ITEMTYPE_PACKET || thing.shsubitemtype === ITEMSUBTYPE_COMBRAND)
    return [makeCommAward(iawardid, iawardnums)];
  // Sorting works in place, so the list is copied first; otherwise the shared config would be
  // reordered. A packet without config gives no things.
  const items = [...(getPacketCF(iawardid)?.vitemlist ?? [])].sort((a, b) => a.isortlvl - b.isortlvl);
  return items.map(({ iitemid, iitemnum }) => makeCommAward(iitemid, iitemnum));
}

/** The jade that comes with the card: as much as its price buys in the store. */
function jadeWithCard(): number {
  // The store's tier is found by price, not by product id: the first tier whose product costs the
  // same as the card. That product's amount plus its present bonus is the answer, or 0 if no tier
  // matches.
  const price = getSkuCF(CARD)?.ipaymoney;
  const tier = getChargeCF()?.find(({ iskuid }) => getSkuCF(iskuid)?.ipaymoney === price);
  const amount = tier && getSkuCF(tier.iskuid);
  return amount ? amount.isendnum + bonusOf(amount, tier).bonus : 0;
}

/** The ordinary month card alone: buy it, or take what it pays today. */
export class monthcardpanel extends panelbase {
  /** What is there at once. */
  nodeNow!: Node;
  lblNow!: Label;
  lblDaily!: Label;
  lblMonthly!: Label;
  lblVip!: Label;
  awards!: listview;
  nodeLastDays!: Node;
  lblLastDays!: Label;
  rechargebtn!: Button;
  private state: keyof typeof captions = 'buy';

  protected override readonly eachMorning = (): void => this.updateView();

  override show(father: PanelOwner | null, shadow = true, still = false, opacity?: number): void {
    super.show(father, shadow, still, opacity);
    this.updateView();
    // Taking the listener off first keeps a second `show` without a `hide` between from
    // registering it twice.
    removeNotificationCenterEvent(userEvent.chargenotify, this.updateView, this);
    registeNotificationCenter(userEvent.chargenotify, this.updateView, this);
  }
  override hide(): void {
    super.hide(true);
    removeNotificationCenterEvent(userEvent.chargenotify, this.updateView, this);
  }

  private updateView(): void {
    const { iallgetnums: left = 0, ilastgetmoneytime: last = 0 } = getLoginDataOut('stvipcarddb') ?? {};
    const money = getCommConf(COMMCONF_VIP_CARD_MONEY);
    this.lblDaily.text = `x${money}`;
    // The config value is text, so "100" gives 30 * 100 = x3000, and text that isn't a number
    // gives x0.
    this.lblMonthly.text = `x${DAYS * (Number.parseInt(money, 10) || 0)}`;
    // The days left decide first, so a used-up card is for sale again even if it paid today. With
    // days left, a last claim on an earlier day gives `get`, and one from today gives `done`.
    if (left <= 0) this.state = 'buy';
    else this.state = DiffDaysOfUinxTime(last, getServerTime()) > 0 ? 'get' : 'done';
    setButtonStringByCfgTips(this.rechargebtn, captions[this.state]);
    this.rechargebtn.interactable = this.state !== 'done';
    this.nodeNow.active = left <= 0;
    this.lblNow.text = `x${jadeWithCard()}`;
    this.nodeLastDays.active = left > 0;
    // Collecting today's jade uses up one of the days.
    this.lblLastDays.text = String(this.state === 'get' ? left - 1 : left);
    // While today's jade waits to be collected, this passes false, so that a stray click beside
    // the panel doesn't dismiss it.
    this.setEnableClickOutHide(this.state !== 'get');
    // The tip has to hold exactly one bar, which marks where the VIP level goes: "a|b" at level 3
    // becomes "a3b". With any other number of bars the label keeps its text.
    const words = getTips('monthcardviptips').split('|');
    if (words.length === 2) this.lblVip.text = words.join(String(getVip()));
    this.awards.show((getVipPrivilegeCF()?.[getVip()]?.vmonthaward ?? []).flatMap(thingsIn), { scale: CELL });
  }

  protected override readonly taps: Taps = { rechargebtn: () => (this.state === 'buy' ? doCharge(CARD) : this.take()) };
  private take(): void {
    // The button's other two states end here or in `doCharge`; a claim is sent for `get` alone.
    if (this.state !== 'get') return;
    ask(cmd.CMD_GET_VIPCARD_AWARD, {}, ({ vawardlist }) => {
      showAwardAction(vawardlist);
      setButtonStringByCfgTips(this.rechargebtn, captions.done);
      this.hide();
    });
  }
}
