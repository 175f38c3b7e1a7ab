import { getCommConf, getConfigStruct, getSkuCF, getTips } from '../../data/configdata';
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
import type { Label, Node } from '../../engine';
import type { pet } from '../../generals/pet';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_COMPLETED,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL,
  COMMCONF_SUPER_FIRST_CHARGE_SECOND_AWARD,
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
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward, showCommAwardPanel } from '../../shell/factories';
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

/** Of the first two amounts. */
const stages = [SUPER_FIRST_CHARGE_TYPE_FIRST, SUPER_FIRST_CHARGE_TYPE_SECOND];
const gifts = [COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD, COMMCONF_SUPER_FIRST_CHARGE_SECOND_AWARD];
const amounts = [COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL, COMMCONF_SUPER_FIRST_CHARGE_SECOND_VAL];
/** What brings a gift. Not every server tells the amount. */
const termOf = (gift: number): string => {
  const amount = getCommConf(amounts[gift]);
  return amount ? `充满${currencySign()}${amount}` : '充够了';
};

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
  /** What each of the first two amounts is, and how its gift comes. */
  terms!: readonly Label[];
  /** What a tap on that gift does. */
  signs!: readonly Label[];
  atOnce!: superfirstchargeitem;
  later!: superfirstchargeitem;

  private stage = SUPER_FIRST_CHARGE_TYPE_THIRD;
  private figure: pet | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.stage = SUPER_FIRST_CHARGE_TYPE_THIRD;
    for (const [gift, label] of this.terms.entries()) label.text = `${termOf(gift)}，三天各一份`;
    this.updateItems();
    this.showGeneral();
    this.listen();
  }
  // ---- what is shown

  private detailOf(stage: number): TSuperFirstChargeDetail | undefined {
    return getProfileDb()?.stchargedb?.stsuperfirstchargedb?.msuperfirstchargedetail[stage];
  }
  /** The first day whose award waits. */
  private dayToClaim(stage: number): string | undefined {
    const days = Object.entries(this.detailOf(stage)?.mawardstatus ?? {});
    return days.find(([, status]) => status === AWARD_GET_STATUS_COMPLETED)?.[0];
  }
  private updateItems(): void {
    const sku = getProduct();
    this.lblRemainNum.text = `${getTips('hadcharge')}: ${this.detailOf(this.stage)?.icurval ?? 0}`;
    for (const [i, sign] of this.signs.entries()) sign.text = getTips(this.dayToClaim(stages[i]) ? 'getlab' : 'detailtip');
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
    this.lblGuest.text = `${termOf(0)}，${getPetName(id)}就来`;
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

  /** Shows how far the player is in a stage, and collects a waiting award, one day's at a time, or tells what there will be. */
  private switchAwards(gift: number): void {
    this.stage = stages[gift];
    this.updateItems();
    const day = this.dayToClaim(this.stage);
    if (day) return this.claim(this.stage, Number(day));
    const things = packetsOf(gifts[gift]).flatMap(thingsIn);
    const awards = things.map(({ id, num }) => makeCommAward(id, num));
    void commpanelmanager.showPveTrophyPanel(this, awards, { title: getTips('detailtip') });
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
