/*
 * Lets the player set an amount of one pack and sends it to be opened. `show` stores the callback
 * and hands the pack to `setItemCF`, which fills the parts from it; after an opening the same
 * method runs again with the new count, until none are left and the panel closes.
 */
import { getTips } from '../data/configdata';
import { getItemCount } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import type { Button, ClickEvent, Label } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd, ITEMSUBTYPE_COMBRAND, type TItemCF } from '../proto';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { selectcountctrl } from '../shell/widgets/selectcountctrl';
import { showAcquired } from './awards';
import type { item } from './item';
import { setPanelTitle } from './panelframe';

/** Each of these packs holds somebody else: so many at once and no more. */
const MOST_AT_ONCE = 20;

/** Opens packs whose content nobody knows before, as many as the player wants. */
export class commawardrandompanel extends panelbase {
  override bHideClickOut = true;
  packet!: item;
  lblDesc!: Label;
  selectctrl!: selectcountctrl;
  openbtn!: Button;
  private itemCF: TItemCF | null = null;
  private onOpened: (() => void) | null | undefined;

  override onLoad(): void {
    super.onLoad();
    setButtonString(this.openbtn, getTips('openlab'));
  }
  override show(father: PanelOwner | null, pack: TItemCF, onOpened?: (() => void) | null): void {
    super.show(father);
    this.onOpened = onOpened;
    this.setItemCF(pack);
  }
  setItemCF(itemCF: TItemCF): void {
    this.itemCF = itemCF;
    const { iitemid, sitemname, shsubitemtype, sdetail, sdesc } = itemCF;
    const owned = getItemCount(iitemid);
    setPanelTitle(this.node, sitemname);
    this.packet.setItem(iitemid, owned);
    this.lblDesc.text = sdetail || sdesc;
    // Owning 35 gives a top of 20 for ITEMSUBTYPE_COMBRAND and of 35 for other packs; the amount
    // goes back to 1 each time.
    this.selectctrl.setData(shsubitemtype === ITEMSUBTYPE_COMBRAND ? Math.min(MOST_AT_ONCE, owned) : owned, 1);
  }
  setCallBack(target: unknown, callback?: (() => void) | null): void {
    this.onOpened = callback?.bind(target);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.openbtn.node) this.reqOpenPack();
    else this.hide(true);
  }
  private reqOpenPack(): void {
    // Held in a local, so the reply deals with the pack that was asked for even if another one is
    // set meanwhile.
    const pack = this.itemCF;
    if (!pack) return;
    ask(cmd.CMD_OPEN_GIFT, { igiftid: pack.iitemid, igiftnum: this.selectctrl.current }, () => {
      // The caller hears of the opening before the awards show and before the panel refreshes or
      // hides.
      this.onOpened?.();
      showAcquired(this.father, getUserDb('awardList'));
      if (getItemCount(pack.iitemid)) this.setItemCF(pack);
      else this.hide();
    });
  }
}
