/*
 * Shows the confidantes on cards side by side together with their common gift. Opening the panel
 * fills the cards from the confidante list, and each card then decides for itself whether it may
 * be visited. A tap on an open card refreshes the confidante tasks first and changes panels when
 * the answer is there. The gift is either claimed or only shown, depending on isGiftDue, and a
 * claim redraws it here and on the panel below.
 */
import { getCommConf, getPacketCF, getTips } from '../../data/configdata';
import { extractPacketCF, getConfidantes } from '../../data/datamanager';
import { delay, type Node, repeat, rotateTo, sequence } from '../../engine';
import { ask, type Won } from '../../net/ask';
import { COMMCONF_SEVEN_BEAUTY_FINISHED_AWARD, ParamWrapper_SORP as cmd, TASK_TYPE_CONFIDANTE } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward, showCommAwardPanel } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { hasTakenGift, isGiftDue } from './confidantes';
import { pveconfidantepreviewitem } from './pveconfidantepreviewitem';

interface Father extends PanelOwner {
  refreshPveAwardPreview?(): void;
}

/** All seven confidantes side by side, and the gift that waits for whoever has won them all. */
export class pveconfidantepreviewpanel extends panelbase<Father> {
  cards!: readonly pveconfidantepreviewitem[];
  /** The gift, and the light behind it. */
  nodeDailyGiftItem!: Node;
  nodeLight!: Node;

  /** Leads back to the panel of a single one. */
  private returns = false;

  override show(father: PanelOwner | null, returns = false): void {
    super.show(father);
    this.returns = returns;
    this.loadInfo();
  }
  override hide(): void {
    // Goes through leave, which closes without the way back. visit calls leave directly, because
    // otherwise a panel opened with returns set would show the single panel twice.
    this.leave();
    if (this.returns) void commpanelmanager.showConfidantePanel(this.father);
  }
  private leave(): void {
    super.hide(true);
  }

  private loadInfo(): void {
    const all = getConfidantes();
    for (const [i, card] of this.cards.entries()) {
      // Cards beyond the end of the list are hidden, and a hidden card keeps its old data.
      card.node.active = i < all.length;
      if (all[i]) card.setData(all[i]);
    }
    this.showGift();
  }
  /** Shows the common gift, which shakes and shines while it can be taken. */
  private showGift(): void {
    const { nodeDailyGiftItem: gift, nodeLight } = this;
    const isDue = isGiftDue();
    nodeLight.active = isDue;
    // A round takes 1.02 seconds, 0.32 of shaking and 0.7 of rest. Stopping it can leave the gift
    // tilted, so the angle is set back before anything starts again.
    gift.stopAllActions();
    gift.angle = 0;
    if (isDue) gift.runAction(repeat(sequence(rotateTo(0.08, 6), rotateTo(0.16, -6), rotateTo(0.08, 0), delay(0.7))));
  }

  // ---- taps

  private visit(card: pveconfidantepreviewitem): void {
    if (!card.isOpen) return showToast(card.togettips2.text);
    ask(cmd.CMD_REFRESH_TASK_LIST, { itasktype: TASK_TYPE_CONFIDANTE }, () => {
      this.leave();
      void commpanelmanager.showConfidantePanel(this.father, card.beautyid);
    });
  }
  private openGift(): void {
    if (isGiftDue()) return this.reqGet();
    const packet = getPacketCF(Number.parseInt(getCommConf(COMMCONF_SEVEN_BEAUTY_FINISHED_AWARD), 10));
    const title = getTips(hasTakenGift() ? 'alreadyreceive' : 'detailtip');
    const awards = extractPacketCF(packet).map(({ id, num }) => makeCommAward(id, num));
    void commpanelmanager.showPveTrophyPanel(this, awards, { title });
  }
  private reqGet(): void {
    const onOk = ({ vawardlist }: Won) => {
      void showCommAwardPanel(vawardlist);
      this.showGift();
      // Not every father has such a preview, hence both question marks.
      this.father?.refreshPveAwardPreview?.();
    };
    ask(cmd.CMD_GET_SEVEN_BEAUTY_AWARD, {}, onOk, { waiting: false });
  }
  protected override readonly taps: Taps = {
    pveconfidantepreviewitem: ({ target }) => this.visit(target.getComponent(pveconfidantepreviewitem)!),
    boxbtn: () => this.openGift(),
  };
}
