import { getCommConf, getCommConfInt, getConfigStruct, getSkuCF, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  extractPacketCF,
  getGuideValue,
  getPetCharacter,
  getPetName,
  getProfileDb,
  isGeneralID,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Label, Node, Toggle } from '../../engine';
import type { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_COMPLETED,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL,
  COMMCONF_SUPER_FIRST_CHARGE_SECOND_VAL,
  COMMCONF_SUPER_FIRST_CHARGE_THIRD_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_THIRD_SKUID,
  ParamWrapper_SORP as cmd,
  SUPER_FIRST_CHARGE_TYPE_FIRST,
  SUPER_FIRST_CHARGE_TYPE_SECOND,
  SUPER_FIRST_CHARGE_TYPE_THIRD,
  type TSuperFirstChargeDetail,
} from '../../proto';
import { doCharge, takeBought } from '../../shell/charge';
import { showCommAwardPanel } from '../../shell/factories';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { offerpanel } from '../payments/offerpanel';
import { currencySign, priceOf } from '../payments/prices';
import type { superfirstchargeitem } from './superfirstchargeitem';

/** The general who is shown when the first packets contain none. */
const NOBODY_ELSE = 20_031;
/** Generals who are shown in a costume. */
const COSTUMED = [20_018, 80_018];
const BEST_FORM = 2;

/** By tab. */
const stages = [SUPER_FIRST_CHARGE_TYPE_FIRST, SUPER_FIRST_CHARGE_TYPE_SECOND];
const amountOf = (tab: number): string =>
  currencySign() + getCommConfInt([COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL, COMMCONF_SUPER_FIRST_CHARGE_SECOND_VAL][tab]);

const packetsOf = (key: string): number[] => getCommConf(key).split('|').filter(Boolean).map(Number);
const thingsIn = (packet: number) => extractPacketCF(getConfigStruct('mpacketcfMap', packet));
const getProduct = () => getSkuCF(Number(getCommConf(COMMCONF_SUPER_FIRST_CHARGE_THIRD_SKUID)) || 0);

/** The first charges: gifts for the first two amounts, and an offer that ends them. */
export class superfirstchargepanel extends offerpanel {
  protected override readonly leavesAnimated = true;
  petnode!: Node;
  /** Says how much has to be charged for the general to come. */
  lblGuest!: Label;
  lblPrice!: Label;
  /** What has been charged. */
  lblRemainNum!: Label;
  /** One tab for each of the first two amounts. */
  tabs!: readonly Toggle[];
  /** What each of them is, and how its gift comes. */
  terms!: readonly Label[];
  atOnce!: superfirstchargeitem;
  later!: superfirstchargeitem;

  private stage = SUPER_FIRST_CHARGE_TYPE_THIRD;
  private figure: pet | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.stage = SUPER_FIRST_CHARGE_TYPE_THIRD;
    for (const tab of this.tabs) tab.checked = false;
    for (const [tab, label] of this.terms.entries()) label.text = `充满${amountOf(tab)}，三天各一份`;
    this.updateItems();
    this.showGeneral();
    this.listen();
  }
  // ---- what is shown

  private get detail(): TSuperFirstChargeDetail | undefined {
    return getProfileDb()?.stchargedb?.stsuperfirstchargedb?.msuperfirstchargedetail[this.stage];
  }
  private updateItems(): void {
    const sku = getProduct();
    this.lblRemainNum.text = `${getTips('hadcharge')}: ${this.detail?.icurval ?? 0}`;
    this.lblPrice.text = sku ? `${currencySign()} ${priceOf(sku)}` : '';
    this.atOnce.setData(0, sku?.isendid ?? 0);
    this.later.setData(0, packetsOf(COMMCONF_SUPER_FIRST_CHARGE_THIRD_AWARD)[0] ?? 0);
    postEvent(userEvent.pulse);
  }

  private showGeneral(): void {
    if (this.figure) return;
    const things = packetsOf(COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD).flatMap(thingsIn);
    const id = things.find((thing) => isGeneralID(thing.id))?.id ?? NOBODY_ELSE;
    const node = getPetCharacter(id, petType.petBody);
    this.figure = node?.getComponent<pet>('pet') ?? null;
    if (!node || !this.figure) return;
    this.petnode.addChild(node);
    this.figure.initHero(id, false, 0, COSTUMED.includes(id) ? 1 : 0);
    this.figure.resetSkinByMode(id, BEST_FORM);
    this.lblGuest.text = `充满${amountOf(0)}，${getPetName(id)}就来`;
  }

  // ---- taps

  protected override readonly taps: Taps = {
    btnLow: () => this.switchAwards(0),
    btnHigh: () => {
      if (!getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_SUPERCHARGE)) setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_SUPERCHARGE, true);
      this.switchAwards(1);
    },
    btnGet: () => doCharge(getProduct()?.iskuid ?? 0),
  };

  /** Shows how far the player is in a stage. The same tap collects a waiting award, one day's at a time. */
  private switchAwards(tab: number): void {
    this.stage = stages[tab];
    this.updateItems();
    const days = Object.entries(this.detail?.mawardstatus ?? {});
    const ready = days.find(([, status]) => status === AWARD_GET_STATUS_COMPLETED);
    if (ready) this.claim(this.stage, Number(ready[0]));
  }
  private claim(itype: number, iidx: number): void {
    ask(cmd.CMD_GET_SUPER_FIRST_CHARGE_AWARD, { itype, iidx }, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist);
      this.stage = itype;
      this.updateItems();
    });
  }

  protected chargeSuccess(): void {
    const awards = takeBought(getProduct()?.iskuid);
    if (!awards.length) return this.updateItems();
    void showCommAwardPanel(awards);
    this.hide();
  }
}
