/*
 * Lets the player pick an amount of one owned item and sends the request to use it. show gives the
 * held count to the slider and the item's table row to the labels. The slider reports through
 * sliderCallBack, which keeps the chosen amount until buybtn sends it. When the request calls
 * back, the opener's callback runs first and the panel hides last.
 */
import { getAuraBase, getItemCF, getTips } from '../data/configdata';
import { getItemColor, getItemCount } from '../data/datamanager';
import type { Button, ClickEvent, Label, Node } from '../engine';
import { reqUseItem } from '../net/requestprotocol';
import { ITEMTYPE_AURABOOK, ITEMTYPE_NORMAL, type TItemCF } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import type { slider } from '../shell/widgets/slider';
import type { item } from './item';
import { setPanelTitle } from './panelframe';

/** The amount moves up where there is no thing above it. */
const RAISED = 60;

/** Uses an amount of one thing that the player has. */
export class commonusepanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  /** The thing, its name and what it is good for. */
  itemnode!: Node;
  itemBG!: item;
  lblItemName!: Label;
  lblTips!: Label;
  slidernode!: slider;
  nodeBuyNum!: Node;
  costlab!: Label;
  btnBuy!: Button;

  private itemCF: TItemCF | null = null;
  private ownnum = 0;
  private current = 0;
  private trayY = 0;
  private onUsed: (() => void) | null | undefined;

  override onLoad(): void {
    super.onLoad();
    // The resting height is read once, because showItem places the tray relative to it. Adding to
    // the current y instead would lift the tray by another 60 at each opening without a table row.
    this.trayY = this.nodeBuyNum.y;
    this.slidernode.setCallBack(this, this.sliderCallBack);
  }

  override show(father: PanelOwner | null, itemId: number, onUsed?: (() => void) | null): void {
    super.show(father);
    this.onUsed = onUsed;
    this.ownnum = getItemCount(itemId);
    // One is preselected; a player who has none starts at 0, which showPanel_Use refuses.
    const start = Math.min(1, this.ownnum);
    this.slidernode.setChangeNum(start);
    this.slidernode.setData(this.ownnum, start);
    // Sets current and the label for this opening, whether or not the slider reports values set
    // from code.
    this.sliderCallBack(start);
    this.showItem((this.itemCF = getItemCF(itemId) ?? null));
  }
  private showItem(config: TItemCF | null): void {
    this.itemnode.active = config !== null;
    this.nodeBuyNum.y = this.trayY + (config ? 0 : RAISED);
    setPanelTitle(this.node, config ? getTips('use_') + config.sitemname : getTips('buytipstitle'));
    if (!config) return;
    this.itemBG.setItem(config.iitemid);
    this.lblItemName.text = config.sitemname;
    this.lblItemName.node.color = getItemColor(config.iitemid);
    // Cuts only a 。 at the very end; those between sentences stay.
    this.lblTips.text = config.sdetail.replace(/。$/, '');
  }

  sliderCallBack(amount: number): void {
    this.current = amount;
    this.costlab.text = `${amount}/${this.ownnum}`;
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
    buybtn: () => this.showPanel_Use(this.itemCF),
  };
  override onBtnClick(event: ClickEvent): void {
    if (!this.bExit) super.onBtnClick(event);
  }
  showPanel_Use(config: TItemCF | null): void {
    const isUsable = config?.shitemtype === ITEMTYPE_NORMAL || config?.shitemtype === ITEMTYPE_AURABOOK;
    if (!config || !isUsable || this.current < 1) return;
    reqUseItem(config.iitemid, this.current, () => {
      this.onUsed?.();
      // False for a normal item, so only an aura book is looked up by its subtype and can bring
      // the toast.
      const formation = config.shitemtype === ITEMTYPE_AURABOOK && getAuraBase(config.shsubitemtype);
      if (formation) showToast(getTips('successlearn') + formation.name);
      this.hide();
    });
  }
}
