/*
 * Sells a featured general or beauty together with one gift out of several. Showing it reads the
 * running activity and the player's record: the figure is placed once, while the price, the gift
 * and the buy button are set again on each refresh. Choosing opens a panel whose answer comes back
 * through onClickCertain and redraws the gift, and buying charges for that gift. The buy button's
 * interactable flag also remembers whether a purchase is on record, so it has to be set before
 * showChoice or choose reads it.
 */
import type { beauty } from '../../../beauties/beauty';
import type { item } from '../../../common/item';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getSkuCF, getTips } from '../../../data/configdata';
import { CommAwardType, commonAwardDataType, petType } from '../../../data/constants';
import {
  getBeautyCharacter,
  getBeautyName,
  getKpiActiveCF,
  getKpiActiveDB,
  getMainActivitySORPType,
  getPetCharacter,
  getPetName,
} from '../../../data/datamanager';
import { momentText } from '../../../data/times';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../../engine';
import type { pet } from '../../../generals/pet';
import type { TKpiActiveGiftCF } from '../../../proto';
import { doCharge, isSoldHere } from '../../../shell/charge';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { makeCommAward } from '../../../shell/factories';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { showToast } from '../../../shell/toasts';
import { currencySign, priceOf } from '../../payments/prices';
import type { ActivityModule } from '../hub/mainactivitypanel';

const ACTIVITY = TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_SKY_FALLING;

/** For costume pieces and for keepsakes with a quality, the general or beauty they belong to is shown. */
const [KEEPSAKES, COSTUMES, APART] = [8_000_000, 9_000_000, 6_000_000];
const isBeauty = (id: number): boolean => Math.floor(id / 10_000) === 3 || id > COSTUMES;
/**
 * An id of 8,020,005 becomes 2,020,005, while 20,005 and exactly 9,000,000 pass through unchanged.
 */
const whoIs = (id: number): number => (id > KEEPSAKES && id !== COSTUMES ? id - APART : id);

/** Somebody who comes for a price, and one gift of several along with him. */
export class skyfallingmodule extends Component implements ActivityModule {
  beautynode!: Node;
  lblbeautyname!: Label;
  lblTime!: Label;
  /** Who comes, and what has been chosen. */
  itemNode1!: item;
  itemNode2!: item;
  btnChoose!: Node;
  btnbuy!: Button;
  lblMoney!: Label;
  /** The gift that the player has chosen but not yet paid for. */
  private choice: TKpiActiveGiftCF | null = null;
  /**
   * Keeps later refreshes from adding a second figure to beautynode.
   */
  private isShown = false;

  show(): void {
    this.updateView();
  }
  updateView(): void {
    const running = getKpiActiveCF(ACTIVITY);
    if (!running) return;
    this.meet(running.iconsumeid);
    this.lblTime.text = `${momentText(running.ibegintime)}~${momentText(running.iendtime)}`;
    const mine = getKpiActiveDB(getMainActivitySORPType(ACTIVITY));
    if (!mine) return;
    // Any key in the record counts as a purchase. With none, a choice made before this refresh
    // survives.
    const bought = Object.keys(mine.mrecord)[0];
    this.btnbuy.interactable = bought === undefined;
    // Record keys count from 1 and gifts from 0, so key 2 selects vgift[1]; a number beyond the
    // list leaves no choice.
    if (bought !== undefined) this.choice = running.vgift[Number(bought) - 1] ?? null;
    this.itemNode1.setItem(running.iconsumeid);
    this.showChoice();
  }
  private meet(featured: number): void {
    if (this.isShown) return;
    this.isShown = true;
    const id = whoIs(featured);
    const figure = isBeauty(featured) ? getBeautyCharacter(id, petType.petBody) : getPetCharacter(id, petType.petBody);
    if (figure) this.beautynode.addChild(figure);
    // Whichever of the two components the figure lacks is passed over by the optional calls.
    figure?.getComponent<beauty>('beauty')?.setData(id);
    figure?.getComponent<pet>('pet')?.initHero(id, true);
    this.lblbeautyname.text = isBeauty(featured) ? getBeautyName(id) : getPetName(id);
  }
  private showChoice(): void {
    const { choice, itemNode2 } = this;
    // The gift's itotalcount serves as the key of its price entry, and buy charges by the same
    // number.
    const sku = choice && getSkuCF(choice.itotalcount);
    this.lblMoney.text = sku ? currencySign() + priceOf(sku) : `${currencySign()} ?`;
    itemNode2.node.active = choice !== null;
    if (!choice) return;
    itemNode2.setItem(choice.igiftid, choice.imsggiftid);
    const canChange = this.btnbuy.interactable;
    // Before a purchase a tap on the gift reopens the choice; afterwards it shows the gift's
    // details.
    itemNode2.setCanClickShowDetail(!canChange);
    itemNode2.setCallBack(this, canChange ? this.choose : null);
  }

  private choose(): void {
    const gifts = getKpiActiveCF(ACTIVITY)?.vgift ?? [];
    if (!this.btnbuy.interactable || !gifts.length) return;
    const awardList = gifts.map(({ igiftid, imsggiftid }) => makeCommAward(igiftid, imsggiftid));
    const data = { dataType: commonAwardDataType.skyFallingData, isDailyBox: true, awardList };
    // The awards keep the order of vgift, so the index fits both lists; a confirmation without one
    // takes the first gift.
    const onConfirm = (index?: number) => this.onClickCertain(index ?? 0);
    void commpanelmanager.showCommonAwardPanel(getCurrentSceneScript(), CommAwardType.Choose, null, { data, onConfirm });
  }
  onClickCertain(index: number): void {
    // The panel's answer can come after this module has been destroyed.
    if (!this.isValid) return;
    this.choice = getKpiActiveCF(ACTIVITY)?.vgift[index] ?? null;
    this.showChoice();
  }
  private buy(): void {
    const { choice } = this;
    if (!choice) return void (isSoldHere() && showToast(getTips('notchooseaward')));
    doCharge(choice.itotalcount);
  }
  onBtnClick({ target }: ClickEvent): void {
    if (target === this.btnChoose) this.choose();
    if (target === this.btnbuy.node) this.buy();
  }
}
