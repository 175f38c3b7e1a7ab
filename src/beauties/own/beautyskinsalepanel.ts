import type { item } from '../../common/item';
import { getBeautySkinActiveCF, getBeautySkinCfg, getSkuCF, getTips } from '../../data/configdata';
import { extractIDnum, getProfileDb, getServerTime } from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { dateToString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node, Sprite } from '../../engine';
import type { TSkuCF } from '../../proto';
import { doCharge } from '../../shell/charge';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';

/** Ids between these are costumes; she herself shows them. */
const SKINS = [3_000_000, 4_000_000] as const;
const CLOSER = 62;

const dayOf = (seconds: number): string => dateToString(new Date(seconds * 1000), false, true);

/** One costume for a few days at a lower price, and what comes with it. */
export class beautyskinsalepanel extends panelbase {
  lblActiveTime!: Label;
  lblTips!: Label;
  lblOriPrice!: Label;
  lblCurPrice!: Label;
  /** The costume itself, and she in it. */
  lblName!: Label;
  picture!: Sprite;
  /** Places of what comes with it. */
  nodeItemBg!: Node[];
  cells!: item[];
  offer!: Node;
  /** Prices and the button; they move up where nothing comes with the costume. */
  deal!: Node;
  private sku: TSkuCF | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.setData();
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override hide(): void {
    super.hide(true);
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override onDestroy(): void {
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
    super.onDestroy();
  }

  private setData(): void {
    const sale = getBeautySkinActiveCF(getProfileDb()?.stchargedb?.stbeautyskinactivedb?.iactiveid ?? 0);
    const now = getServerTime();
    const gift = sale && sale.ibegintime < now && now < sale.iendtime ? sale.vgift[0] : undefined;
    this.sku = gift ? getSkuCF(gift.iskuid) : null;
    this.offer.active = this.sku !== null;
    this.lblTips.text = getTips(this.sku ? 'beautyskinsaletips' : 'temporarynotopen');
    if (!sale || !gift || !this.sku) return;
    this.lblActiveTime.text = `${dayOf(sale.ibegintime)} ~ ${dayOf(sale.iendtime)}`;
    this.lblOriPrice.text = String(gift.iorgpirce);
    this.lblCurPrice.text = this.sku.spicres;
    const skin = gift.ibeautyskinid;
    this.lblName.text = getBeautySkinCfg(Math.floor(skin / 100), skin % 100)?.skin_name ?? '';
    resmanager.loadSpriteFrameAsyn(skin, (picture) => (this.picture.picture = picture));
    this.buildList(this.sku);
  }
  private buildList({ isendid, isendnum }: TSkuCF): void {
    const extras = extractIDnum(isendid, isendnum).filter(({ id }) => id <= SKINS[0] || id >= SKINS[1]);
    this.deal.y = extras.length ? 0 : CLOSER;
    for (const [i, place] of this.nodeItemBg.entries()) {
      place.active = extras[i] !== undefined;
      if (extras[i]) this.cells[i].setItem(extras[i].id, extras[i].num);
    }
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide();
    if (event.target.name === 'btnBuy' && this.sku) doCharge(this.sku.iskuid);
  }
  private chargeSuccess(): void {
    if (!this.sku) return;
    postEvent(userEvent.showIDnumAward, { id: this.sku.isendid, num: this.sku.isendnum });
    postEvent(userEvent.refresh);
  }
}
