import { getTips } from '../data/configdata';
import { getItemCount, getUin } from '../data/datamanager';
import { getUserDb } from '../data/userdata';
import type { Button, ClickEvent, Label } from '../engine';
import { sendRequest } from '../net/requestprotocol';
import { ITEMSUBTYPE_COMBRAND, ParamWrapper_SORP, type TItemCF } from '../proto';
import { setButtonString } from '../shell/commonutils';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { selectcountctrl } from '../shell/widgets/selectcountctrl';
import { showAcquired } from './commonawardpanel';
import type { item } from './item';
import { setPanelTitle } from './panelframe';

type Call = (...values: never[]) => unknown;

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
  private target: unknown = null;
  private callback: Call | null = null;

  override onLoad(): void {
    super.onLoad();
    setButtonString(this.openbtn, getTips('openlab'));
  }
  override show(father: PanelOwner | null, ...[itemCF]: unknown[]): void {
    super.show(father);
    if (itemCF) this.setItemCF(itemCF as TItemCF);
  }
  setItemCF(itemCF: TItemCF): void {
    this.itemCF = itemCF;
    const { iitemid, sitemname, shsubitemtype, sdetail, sdesc } = itemCF;
    const owned = getItemCount(iitemid);
    setPanelTitle(this.node, sitemname);
    this.packet.setItem(iitemid, owned);
    this.lblDesc.text = sdetail || sdesc;
    this.selectctrl.setData(shsubitemtype === ITEMSUBTYPE_COMBRAND ? Math.min(MOST_AT_ONCE, owned) : owned, 1);
  }
  setCallBack(target: unknown, callback?: Call | null): void {
    this.target = target;
    this.callback = callback ?? null;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.openbtn.node) this.reqOpenPack();
    else this.hide(true);
  }
  private reqOpenPack(): void {
    const pack = this.itemCF;
    if (!pack) return;
    const request = { suin: getUin(), igiftid: pack.iitemid, igiftnum: this.selectctrl.current };
    sendRequest(request, ParamWrapper_SORP.CMD_OPEN_GIFT, () => {
      this.callback?.call(this.target);
      showAcquired(this.father, getUserDb('awardList'), false);
      if (getItemCount(pack.iitemid)) this.setItemCF(pack);
      else this.hide();
    });
  }
}
