/*
 * Lets the player choose a number of red flowers with a slider, previews the favour they bring and
 * sends them to the server. The beauty's record and the configuration are read into fields on
 * opening and again after each accepted gift; the slider then changes only the chosen count and
 * the preview. A successful gift shows a popup, posts an event and tells the owner of the panel,
 * if it has the methods for that, before the fields are read anew.
 */
import type { item } from '../../common/item';
import { getConfigStruct, getFavorDesc, getFavorDescColor, getStringValue, getTips } from '../../data/configdata';
import { getBeautyDb, getItemCount } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, ITEMID_REDFLOWER } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { slider } from '../../shell/widgets/slider';
import type { beautyfavorbar } from '../house/beautyfavorbar';
import type { opiniongradectrl } from './opiniongradectrl';

/**
 * From this favour level on the bar counts as full and no more flowers are taken.
 */
const HIGHEST = 3;
const HEARTS = [0.28, 25] as const;
const POPUP = { from: [50, 20], to: [90, 0], after: 0.01 } as const;

/** Her house, which shows her favour, too. */
interface Host extends PanelOwner {
  manageFavor?(force?: boolean): void;
  checkBeautyFavorAndShowTouchTip?(): void;
}

/** Red flowers for a beauty: how fond of the player she is, and how much fonder so many flowers make her. */
export class giveflowerpanel extends panelbase<Host> {
  protected override readonly leavesAnimated = true;
  protected override readonly rise = 22;
  beautyicon!: item;
  hearts!: beautyfavorbar;
  lblFavorDesc!: Label;
  favorBar!: progressbar;
  slider!: slider;
  giveflowerbtn!: Button;
  lblGiveCount!: Label;
  lblGain!: Label;
  lblCost!: Label;
  make!: { popup: () => opiniongradectrl };
  /**
   * Made on the first successful gift and used again for later ones.
   */
  private popup: opiniongradectrl | null = null;

  beautyid = 0;
  favorlv = 0;
  maxFavor = 0;
  curFavor = 0;
  /**
   * Favour that one flower adds; 0 when the configuration has no row for it, and then the slider
   * isn't set up.
   */
  addvalue = 0;
  /**
   * The most flowers that can be given now, limited by both her need and the player's stock.
   */
  max = 0;
  current = 0;

  /**
   * Zero at the highest level, because curFavor is set equal to maxFavor there.
   */
  private get needFavor(): number {
    return this.maxFavor - this.curFavor;
  }
  private get flowers(): number {
    return getItemCount(ITEMID_REDFLOWER);
  }

  override onLoad(): void {
    super.onLoad();
    this.hearts.setHeartStyle(...HEARTS);
    this.slider.setCallBack(this, this.onClickEvent);
  }
  override show(father: PanelOwner | null, beauty = 0): void {
    super.show(father);
    this.beautyid = beauty;
    this.loadInfo();
  }

  /**
   * Without a record of the beauty it returns at once, and the fields keep what they held.
   */
  private loadInfo(): void {
    const own = getBeautyDb(this.beautyid);
    if (!own) return;
    this.favorlv = own.shfavorlvl;
    this.beautyicon.setItem(this.beautyid);
    this.beautyicon.setBgVisible(true);
    this.hearts.setFavor(this.favorlv);
    this.lblFavorDesc.text = getFavorDesc(this.favorlv);
    this.lblFavorDesc.node.color = getFavorDescColor(this.favorlv);
    // The column holds more than this number; parseInt stops at the first character that isn't a
    // digit, and an empty column gives 0.
    this.maxFavor = Number.parseInt(getStringValue('beautybase', this.beautyid, 'favor'), 10) || 0;
    this.curFavor = this.favorlv >= HIGHEST ? this.maxFavor : own.ifavor;
    this.showFavour(this.curFavor);
    this.addvalue = getConfigStruct('mitemcfMap', ITEMID_REDFLOWER)?.iaddvalue ?? 0;
    if (!this.addvalue) return;
    // Rounded up, so that the last flower may overshoot: with 35 of 100 and 10 a flower, 65 are
    // missing and 7 flowers are allowed, or 5 if the player has just 5.
    this.max = Math.min(Math.max(0, Math.ceil(this.needFavor / this.addvalue)), this.flowers);
    this.current = Math.min(1, this.max);
    this.slider.setData(this.max, this.current);
    this.giveflowerbtn.inviting = this.max > 0;
    this.showCount();
  }
  private showFavour(favour: number): void {
    this.favorBar.setMaxAndCurrent(this.maxFavor, favour);
    if (this.favorlv >= HIGHEST) this.favorBar.setLabString(getTips('fulllv'));
  }
  private showCount(): void {
    this.lblGiveCount.text = String(this.current);
    this.lblGain.text = `+${this.current * this.addvalue}`;
    this.lblCost.text = `${this.current}/${this.flowers}`;
  }
  /**
   * The preview stops at the maximum: 7 flowers of 10 bring 70, yet only the missing 65 are added
   * to 35. curFavor itself stays untouched until the server has agreed.
   */
  private onClickEvent(count: number): void {
    this.current = count;
    this.showCount();
    this.showFavour(this.curFavor + Math.min(count * this.addvalue, this.needFavor));
  }

  protected override readonly taps: Taps = {
    giveflowerbtn: () => this.reqGiveFlower(),
  };
  /**
   * Gives the key of the message that explains a refusal, or null if the gift may go out. The
   * stock is checked first, since having no flowers makes max 0 too and would otherwise be
   * reported as full favour.
   */
  private whyNot(): string | null {
    if (!this.flowers) return 'noenoughres';
    if (!this.max) return this.favorlv >= HIGHEST ? 'favoralreadymax' : 'favortips';
    return this.current ? null : 'plsinputright';
  }
  private reqGiveFlower(): void {
    const reason = this.whyNot();
    if (reason) return showToast(getTips(reason));
    // Copied before the request, because the slider can still move while the answer is on its way,
    // and the popup must tell what was really sent.
    const { beautyid, current } = this;
    ask(cmd.CMD_UPGRADE_BEAUTY_FAVOR, { ibeautyid: beautyid, iflowernum: current }, () => {
      if (!this.isValid) return;
      // Must come before loadInfo: the popup adds the gain to curFavor as it was before the gift,
      // and a value already renewed would count it twice.
      this.popUp(this.addvalue * current);
      postEvent(userEvent.favorupdate);
      const host = this.father;
      host?.manageFavor?.();
      host?.checkBeautyFavorAndShowTouchTip?.();
      this.loadInfo();
    });
  }
  /** More than she had room for is told all the same. */
  private popUp(gain: number): void {
    this.popup ??= this.make.popup();
    const { popup } = this;
    popup.node.active = true;
    // Added just once; a popup in use again has its parent already.
    if (!popup.node.parent) this.node.addChild(popup.node);
    popup.node.setPosition(...POPUP.from);
    popup.playAnimation();
    popup.setValueUpData(gain, this.curFavor + gain, this.maxFavor);
    // Follows setValueUpData, which switches the dark background off, while this switches it on
    // again.
    popup.createNpc(this.beautyid);
    popup.scheduleOnce(() => popup.node.setPosition(...POPUP.to), POPUP.after);
  }
}
