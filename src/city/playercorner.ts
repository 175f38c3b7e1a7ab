/*
 * Shows the player's head, nickname, fighting power, VIP level and money in a corner of the city.
 * The pieces are made and their taps wired in build, which ends with a first refresh; later
 * refreshes come with each pulse notification and read the data afresh. Both meet in the stored
 * head, so a refresh before build changes nothing.
 */
import type { playerhead } from '../common/playerhead';
import { getCommConf } from '../data/configdata';
import { getBattlePowerOfDarkNightDefence, getProfileDb, getTopFiveFightScore, getVip } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node } from '../engine';
import { answersAt } from '../kit';
import type { vipicon } from '../offers/payments/vipicon';
import { COMMCONF_LINE_UP_POS_UNLOCK_LV } from '../proto';
import { commonprefabmanager } from '../shell/commonprefabmanager';
import { commpanelmanager } from '../shell/commpanelmanager';
import { createPlayerHead } from '../shell/factories';
import { numbertoChange } from '../shell/numbers';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';

/** Upper left: who the player is, how strong, and what he can spend. */
export class playercorner extends Component {
  nodeHeadImage!: Node;
  lblNick!: Label;
  powernum!: Label;
  vip!: vipicon;
  costnode!: Node;

  /**
   * Null until build has run, which is how refresh knows that there is nothing to fill yet.
   */
  private head: playerhead | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }

  /** Taps open panels over the city. */
  build(city: PanelOwner): void {
    const head = createPlayerHead(this.nodeHeadImage);
    head.node.scale = 0.82;
    head.setCallBack(this, () => openPanel(city, 'mainscene/personalinfopanel'));
    answersAt(head.touch, this.nodeHeadImage.getChild('plate'));
    this.head = head;
    this.vip.setCallBack(this, () => void commpanelmanager.showCommonVipPanel(city, 0));
    commonprefabmanager.createJadeMoneyLabelMainScene(city, this.costnode, { x: 84, y: 11, small: true });
    const copper = commonprefabmanager.createCopperMoneyLabelMainScene(this.costnode, { x: 281, y: 11, small: true });
    copper?.setBtnAddCallback(() => commpanelmanager.showGoldFingerPanel(city));
    // Must come after this.head is set, or refresh would return early and the labels would wait
    // for the next pulse.
    this.refresh();
  }

  /**
   * Without a profile everything keeps what it last showed. The power is written only if the
   * configured list has at least five entries between its bars; with four, powernum keeps its old
   * text.
   */
  refresh(): void {
    const profile = getProfileDb();
    if (!profile || !this.head) return;
    this.lblNick.text = profile.snick;
    this.vip.setData(getVip());
    // Without a defence of his own, the power of the player's best five is shown.
    if (getCommConf(COMMCONF_LINE_UP_POS_UNLOCK_LV).split('|').length >= 5)
      this.powernum.text = numbertoChange(getBattlePowerOfDarkNightDefence() || getTopFiveFightScore());
    this.head.createMyself();
  }
}
