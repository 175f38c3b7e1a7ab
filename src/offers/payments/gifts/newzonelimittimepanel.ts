/*
 * Offers the bags of the zone's present day and counts down to midnight, when others take their
 * place. Showing the panel, a change of day and a payment all lead to refresh, which reads the
 * player's record and the day's gifts and fills the slots. The gifts and the day kept from then
 * are what taps and the day check go by.
 */
import { showAcquired } from '../../../common/awards';
import { getNewZoneLimitActvieCF } from '../../../data/configdata';
import { getProfileDb, getZoneDay } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { getCountDownTime, getMidNightTimeOfTomorrow } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import type { ClickEvent, Label, Node } from '../../../engine';
import type { TNewZoneLimitGiftCF } from '../../../proto';
import { doCharge, takeBought } from '../../../shell/charge';
import type { PanelOwner } from '../../../shell/panelbase';
import { offerpanel } from '../offerpanel';
import type { newzonelimittimeitem } from './newzonelimittimeitem';

const TICK = 1 / 6;

/** Three bags a day, in the first days of a zone. */
export class newzonelimittimepanel extends offerpanel {
  protected override readonly leavesAnimated = true;
  slots!: readonly newzonelimittimeitem[];
  lblCountDown!: Label;
  /** Until when there are other bags, with its caption. */
  countdown!: Node;
  /** In place of bags, after the last day. */
  lblOver!: Label;
  private gifts: readonly TNewZoneLimitGiftCF[] = [];
  /** Of the zone, whose bags are shown. */
  private day = -1;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.refresh();
    this.schedule(this.countDown, TICK);
    this.listen();
  }
  private refresh(): void {
    const mine = getProfileDb()?.stchargedb?.stnewzonelimitactivedb;
    this.day = getZoneDay();
    // No record, an unknown sale or a day past the last one all end in an empty list, which hides
    // the slots and puts lblOver in place of the countdown.
    this.gifts = getNewZoneLimitActvieCF(mine?.iactiveid)?.vday[this.day]?.vgift ?? [];
    this.countdown.active = this.gifts.length > 0;
    this.lblOver.node.active = !this.countdown.active;
    for (const [i, slot] of this.slots.entries()) {
      slot.node.active = this.gifts[i] !== undefined;
      if (mine && this.gifts[i]) slot.setData(this.gifts[i], mine);
    }
  }
  private readonly countDown = (): void => {
    // Yesterday's bags can't be had any more.
    if (this.day !== getZoneDay()) this.refresh();
    this.lblCountDown.text = getCountDownTime(getMidNightTimeOfTomorrow()).countdown;
  };

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    // The last digit of the button's name is an index into the gifts, counted from 0 like the
    // slots: btnGet_2 charges for gifts[2]. Where no gift has that index, nothing is charged.
    const gift = name.startsWith('btnGet_') ? this.gifts[Number(name.slice(-1))] : undefined;
    if (gift) doCharge(gift.iskuid);
  }
  protected chargeSuccess(): void {
    showAcquired(this, takeBought());
    this.refresh();
    postEvent(userEvent.refresh);
  }
}
