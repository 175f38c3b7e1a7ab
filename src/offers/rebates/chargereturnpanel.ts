/*
 * Lets the player draw for a part of the money charged. The panel is filled twice: at once from
 * the player's own record, then from the server's answer. Each draw updates the ratio, the draws
 * left and the next amount, and opens a notice that holds back all other taps until it is
 * confirmed. A timer counts down to the end of the offer for as long as the panel is shown.
 * Answers are read from the user data and not from what the callback is given.
 */
import { getRebateCF, getTips } from '../../data/configdata';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Button, ClickEvent, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TRebateCF, type TRebateDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSkipScene } from '../../shell/gates';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { chargereturnlogpanel } from './chargereturnlogpanel';

const HELP = 49;
const TO_CHARGE = 505;
/** Shell money for a yuan. */
const PER_YUAN = 10;

/**
 * Two digits for the clock: 7 becomes 07, while longer numbers stay as they are.
 */
const two = (count: number): string => String(count).padStart(2, '0');

/** Draws that pay back a part of what the player has charged. */
export class chargereturnpanel extends panelbase {
  btnGotoGacha!: Button;
  /** Lies over the ratio until the first draw. */
  markNode!: Node;
  lblCurrentCount!: Label;
  lblLeftGachaCount!: Label;
  lblTime!: Label;
  /** The next amount, and the most that can come back of it: while there is one. */
  nextRows!: readonly Node[];
  lblShowcount!: Label;
  lblReturnCount!: Label;
  lblTotalCount!: Label;
  /** Tells what a draw has brought; nothing else can be tapped meanwhile. */
  tipsNode!: Node;
  lbltipsNum!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.tipsNode.active = false;
    this.requestFirstData();
  }
  override hide(): void {
    super.hide(true);
    // Without this the countdown would go on writing to a panel that is hidden.
    this.unschedule(this.updateTimer);
  }

  // ---- what is shown

  private get tiers(): TRebateCF[] {
    // Read from the table at each use; without a table the list is empty, and both the timer and
    // the next amount cope with that.
    return Object.values(getRebateCF() ?? {});
  }

  private requestFirstData(): void {
    // Until the answer comes, the player's own record tells what it knows.
    this.fill(getProfileDb()?.stchargedb?.strebatedb);
    // The answer replaces what was shown from the player's record; if there is none, fill leaves
    // that in place.
    const known = () => this.fill(getUserDb('chargeReturnPanelInfoData')?.strebatedb);
    ask(cmd.CMD_REBATE_GET_MSG, {}, known, { waiting: false });
  }
  private fill(state: TRebateDb | undefined): void {
    if (!state) return;
    this.lblTotalCount.text = String(state.iamountsum);
    this.showDraws(state.ilefttimes);
    this.updateNextShow(state.inextid);
    // As fill usually runs twice per opening, the old timer is taken away first.
    this.unschedule(this.updateTimer);
    this.schedule(this.updateTimer, 1);
    // Called at once, or the time would be missing or out of date for the first second.
    this.updateTimer();
  }
  private showDraws(count: number): void {
    this.lblLeftGachaCount.text = getTips('chargegacha', count);
    // Without draws left the button is off, so that no request is sent in vain.
    this.btnGotoGacha.interactable = count > 0;
  }
  private updateNextShow(id: number): void {
    // An id that no tier has means that there is no further amount, and the rows for it are
    // hidden.
    const tier = this.tiers.find(({ irechargeid }) => irechargeid === id);
    for (const row of this.nextRows) row.active = tier !== undefined;
    if (!tier) return;
    this.lblShowcount.text = String(tier.irechargemoney);
    // The ratio imax is in percent: for 30 yuan and 120 it gives 10 * 30 * 120 / 100 = 360.
    this.lblReturnCount.text = String((PER_YUAN * tier.irechargemoney * tier.imax) / 100);
  }

  private readonly updateTimer = (): void => {
    // The closing time of the first tier stands for the whole offer.
    const [first] = this.tiers;
    if (!first) return;
    // Reckoned from the server's clock each time instead of counted down, so it is right again
    // after a pause. Past the end it stays at 0.
    const left = Math.max(0, first.iclosetime - getServerTime());
    const minutes = Math.floor(left / 60);
    const hours = Math.floor(minutes / 60);
    // With 93784 seconds left there are 1563 full minutes and 26 full hours, which reads as 1 day
    // and 02, 03 and 04.
    this.lblTime.text = getTips('timetip', Math.floor(hours / 24), two(hours % 24), two(minutes % 60), two(left % 60));
  };

  // ---- taps

  /** What has come back is read before anything else can be tapped. */
  override onBtnClick(event: ClickEvent): void {
    // The button that closes the panel is held back as well, so the result can't be missed.
    if (!this.tipsNode.active || event.target.name === 'okbtn') super.onBtnClick(event);
  }
  protected override readonly taps: Taps = {
    btn_gacha: () => this.dogacha(),
    btn_record: () => this.requestRecord(),
    btn_help: () => void commpanelmanager.showHelpPanel(this, HELP),
    btn_gotoCharge: () => {
      CommSkipScene(this.father, TO_CHARGE);
      this.hide();
    },
    okbtn: () => {
      this.tipsNode.active = false;
    },
  };

  private dogacha(): void {
    const drawn = () => {
      const reply = getUserDb('chargeReturnGachaData');
      // Without a reply the panel stays as it was, and no notice blocks the taps.
      if (!reply) return;
      this.markNode.active = false;
      this.lblCurrentCount.node.active = true;
      this.lblCurrentCount.text = `${reply.irebateratio}%`;
      // The reply also tells the draws left and the next amount, so the panel needn't ask for its
      // whole state again.
      this.showDraws(reply.ilefttimes);
      this.updateNextShow(reply.inextid);
      // From here on onBtnClick lets only okbtn through.
      this.tipsNode.active = true;
      this.lbltipsNum.text = getTips('chargereturntipsnum', reply.strebaterecord?.ishellmoneynum ?? 0);
    };
    ask(cmd.CMD_REBATE_LOTTERY, {}, drawn, { waiting: false });
  }
  private requestRecord(): void {
    const known = () => {
      const records = getUserDb('chargeReturnRecordList');
      // No list and an empty one are treated alike: a short message instead of an empty panel.
      if (!records?.length) return showToast(getTips('chargereturnlogtips'));
      void openPanel<chargereturnlogpanel>(this, 'charge/chargereturnlogpanel', records);
    };
    ask(cmd.CMD_REBATE_GET_RECORD, {}, known, { waiting: false });
  }
}
