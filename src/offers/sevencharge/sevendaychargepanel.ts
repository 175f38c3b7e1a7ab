/*
 * Presents the seven day event in a panel of its own: a figure, the count of charged days, the
 * list of packets and a countdown. show redraws through setData, which also stores the event, and
 * update reads that stored event for the remaining time. A tap on a completed row collects it and
 * redraws after the reply; a tap on another row opens the VIP panel and hides this one.
 */
import type { beauty } from '../../beauties/beauty';
import { petType } from '../../data/constants';
import { getBeautyCharacter, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import type { Label, Node } from '../../engine';
import { AWARD_GET_STATUS_COMPLETED, type TSevenChargeActiveCF } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { chargedDays, collectDay, daysOf, runningDays } from './days';
import type { sevendayawarditem } from './sevendayawarditem';

const KEEPER = 30_014;
const RULES = 25;

/** A packet for each of seven days on which the player charges, told by 鲛绡. */
export class sevendaychargepanel extends panelbase {
  protected override readonly leavesAnimated = true;
  petnode!: Node;
  listnode!: listview;
  chargedaylab!: Label;
  endtimetiplab_2!: Label;
  private event: TSevenChargeActiveCF | null = null;
  private figure: Node | null = null;

  protected override readonly taps: Taps = {
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, RULES),
  };

  override show(father: PanelOwner | null): void {
    super.show(father);
    // The figure is built once and kept for later shows; if none could be made, the next show
    // tries again.
    if (!this.figure) {
      this.figure = getBeautyCharacter(KEEPER, petType.petBody);
      if (this.figure) this.petnode.addChild(this.figure);
      this.figure?.getComponent<beauty>('beauty')?.setData(KEEPER);
    }
    // Cleared here because setData returns early when no event runs, which would leave old rows
    // standing.
    this.listnode.clearList();
    this.setData();
  }
  setData(): void {
    const event = runningDays();
    if (!event) return;
    this.event = event;
    this.chargedaylab.text = String(chargedDays());
    this.listnode.show(daysOf(event), { target: this, callback: this.sevenChargeItemCallBack });
  }
  override update(): void {
    // From the end time on, the text is no longer written and keeps its last value.
    if (!this.event || this.event.iendtime <= getServerTime()) return;
    this.endtimetiplab_2.text = getCountDownTime(this.event.iendtime, true).countdown;
  }

  sevenChargeItemCallBack(row: sevendayawarditem): void {
    if (row.getStatus() === AWARD_GET_STATUS_COMPLETED) return this.ReqGetAward(row.getAwardIndex());
    void commpanelmanager.showCommonVipPanel(this.father, 1);
    this.hide();
  }
  ReqGetAward(day: number): void {
    collectDay(day, () => this.isValid && this.setData());
  }
}
