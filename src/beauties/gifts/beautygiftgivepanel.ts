/*
 * Lets the player feed one of a beauty's charms and shows beforehand what that would bring.
 * Control runs from `setBeautyID` or a change of item counts to `select`, then to `offer`, which
 * works out a fitting number of gifts, then to `onSlide`, which redraws the bar and the gains.
 * These steps share `chosen`, `full` and `current`, which must be stored before the later steps
 * read them. `give` sends the request, then runs the same chain with the new data and announces
 * the difference in strength.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { getBattlePowerOfCampaign, getBeautyDb, getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Label, Node, Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TGlamourDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { slider } from '../../shell/widgets/slider';
import type { beautygiftgiveattrinfo } from './beautygiftgiveattrinfo';
import { attributeText, capOf, charmOf, neededAt, nextLevelOf, wholeName, worthOf } from './charms';

/** What a level changes: its name, the value now, an arrow, and the value after it. */
export interface Gain {
  readonly lblAttrName: Label;
  readonly lblCurValue: Label;
  readonly lblNextValue: Label;
  readonly arrow: Node;
}

/** Gifts for a beauty: choose one of her four charms on the left, and how much of what feeds it on the right. */
export class beautygiftgivepanel extends panelbase {
  protected override readonly rise = 3;
  cells!: beautygiftgiveattrinfo[];
  owned!: Label[];
  ownedPictures!: Sprite[];
  lblPower!: Label;
  selectingIcon!: Sprite;
  giveitem!: item;
  lblSelected!: Label;
  lblLevel!: Label;
  progressBar!: progressbar;
  sliderNode!: slider;
  lblGiveItemNum!: Label;
  gains!: Gain[];

  beautyid = 0;
  /** Stays chosen when the panel opens for somebody else. */
  private chosen = 0;
  /**
   * Experience gathered in the present level, and next to it what the level needs; both are 0
   * while the charm is missing.
   */
  private current = 0;
  private full = 0;

  override onLoad(): void {
    super.onLoad();
    for (const [i, sprite] of this.ownedPictures.entries()) sprite.picture = getItemSpriteFrame(this.cells[i].gift);
    this.sliderNode.setCallBack(this, this.onSlide);
    for (const cell of this.cells) cell.node.listen('touchstart', () => this.select(cell.index));
  }
  override show(father: PanelOwner | null, beauty?: number): void {
    super.show(father);
    registeNotificationCenter(userEvent.upgradeBeautyCharmItemAmount, this.onItemsChanged, this);
    if (beauty) this.setBeautyID(beauty);
  }
  override removePanel(): void {
    removeNotificationCenterEvent(userEvent.upgradeBeautyCharmItemAmount, this.onItemsChanged, this);
    super.removePanel();
  }

  setBeautyID(beauty: number): void {
    this.beautyid = beauty;
    // The cells must be filled first: `select`, reached through `onItemsChanged`, copies their
    // picture and texts.
    for (const cell of this.cells) cell.setGlamourDB(beauty, charmOf(beauty, cell.index));
    this.lblPower.text = String(getBattlePowerOfCampaign());
    this.onItemsChanged();
  }
  /**
   * A field, so that registering and removing pass the same function. It selects the present charm
   * again, since the number of gifts to offer depends on what is owned.
   */
  private readonly onItemsChanged = (): void => {
    for (const [i, label] of this.owned.entries()) label.text = String(getItemCount(this.cells[i].gift));
    this.select(this.chosen);
  };

  // ---- the charm chosen

  private get cell(): beautygiftgiveattrinfo {
    // Each cell's `index` must match its place in `cells`, since `select` marks by the one and
    // this getter looks up by the other.
    return this.cells[this.chosen];
  }
  private select(index: number): void {
    this.chosen = index;
    for (const cell of this.cells) cell.setSelected(cell.index === index);
    const { cell, beautyid } = this;
    this.selectingIcon.picture = cell.natureIcon.picture;
    this.giveitem.setItem(cell.gift);
    this.lblSelected.text = cell.lblNatureName.text;
    this.lblLevel.text = cell.lblLevel.text;
    const charm = charmOf(beautyid, index);
    // A missing charm asks for no gifts: 0 needed less 0 gathered is 0.
    if (!charm) return this.offer(0, 0);
    if (this.isLast(charm)) showToast(getTips('getskinuplv'));
    this.offer(neededAt(charm.shlvl), charm.iexp);
  }

  /** Only another dress lets this charm grow further. */
  private isLast(charm: TGlamourDb | undefined): boolean {
    return charm !== undefined && charm.shlvl >= capOf(this.beautyid, this.chosen, charm);
  }

  /** As many gifts as the level still asks for, if the player has them. */
  private offer(full: number, current: number): void {
    Object.assign(this, { full, current });
    this.progressBar.setMaxAndCurrent(full, current, true);
    const worth = worthOf(this.cell.gift);
    const isAsked = worth > 0 && !this.isLast(charmOf(this.beautyid, this.chosen));
    // Rounded up, then held to the stock: 100 needed, 30 gathered and gifts worth 20 ask for 70 /
    // 20 = 3.5, so 4, or 3 if only 3 are owned. A charm at its cap, or a gift worth nothing, gives
    // 0.
    const wanted = isAsked ? Math.min(Math.ceil(Math.max(0, full - current) / worth), getItemCount(this.cell.gift)) : 0;
    this.sliderNode.setData(wanted, wanted);
    this.onSlide(wanted);
  }
  private onSlide(count: number): void {
    // What goes beyond the level is cut off: 4 gifts worth 20 bring 80, but with 30 of 100
    // gathered only 70 are counted, and the bar reads `30+70/100`.
    const gain = Math.min(count * worthOf(this.cell.gift), Math.max(0, this.full - this.current));
    // What the gifts would bring lies paler ahead: the bar itself moves when they have been given.
    this.progressBar.setFrontPercent(this.full && (this.current + gain) / this.full, true);
    if (this.full) this.progressBar.setLabString(`${this.current}${gain ? `+${gain}` : ''}/${this.full}`);
    this.lblGiveItemNum.text = String(count);
    this.showGains();
  }

  private showGains(): void {
    const charm = charmOf(this.beautyid, this.chosen);
    if (!charm) return;
    const { team, glamour } = nextLevelOf(this.beautyid, this.chosen, charm);
    const { shlvl, iglamour, ipkattr, shattrtype } = charm;
    const colon = getTips('colon');
    const rows = [
      [getTips('level') + colon, `Lv.${shlvl}`, this.isLast(charm) ? '' : `Lv.${shlvl + 1}`],
      [this.cell.lblNatureName.text + colon, String(iglamour), glamour ? String(glamour) : ''],
      [wholeName(shattrtype), attributeText(shattrtype, ipkattr), team ? attributeText(shattrtype, team) : ''],
    ];
    // The rows go to `gains` by position, so the order of both must match. An empty next value
    // hides the arrow as well.
    for (const [i, [name, now, next]] of rows.entries()) {
      const { lblAttrName, lblCurValue, lblNextValue, arrow } = this.gains[i];
      lblAttrName.text = name;
      lblCurValue.text = now;
      lblNextValue.text = next;
      lblNextValue.node.active = arrow.active = next !== '';
    }
  }

  // ---- giving

  protected override readonly taps: Taps = {
    btnGiftGive: () => this.give(),
  };
  private give(): void {
    const { beautyid, chosen } = this;
    // Must come before the check of the count: at the cap the slider is set to 0, and the player
    // would be told that he lacks gifts.
    if (this.isLast(charmOf(beautyid, chosen))) return showToast(getTips('getskinuplv'));
    const count = this.sliderNode.current;
    if (count <= 0) return this.lackGifts();
    const before = this.teamValues();
    // `shtype` counts from 1, `chosen` from 0.
    ask(cmd.CMD_UPGRADE_BEAUTY_GLAMOUR, { ibeautyid: beautyid, shtype: chosen + 1, iitemnum: count }, () => {
      if (!this.isValid) return;
      // Puts the panel back on the beauty who got the gift, so that `teamValues` below reads the
      // same one as `before`.
      this.setBeautyID(beautyid);
      postEvent(userEvent.refresh, beautyid);
      // From 120 before to 150 after gives 30; a kind that wasn't there before counts from 0.
      // `Object.entries` gives the keys as strings, hence `Number`.
      const gains = Object.entries(this.teamValues()).map(([kind, value]) => [kind, value - (before[Number(kind)] ?? 0)]);
      // Gains in strength are announced by themselves; without any, a toast thanks for the gift.
      if (gains.every(([, gain]) => !gain)) showToast(getTips('sendsuccess'));
      postEvent(userEvent.upgradeBeautyGlamour, Object.fromEntries(gains));
    });
  }
  /** What each kind of attribute gets from her. */
  private teamValues(): Record<number, number> {
    const charms = getBeautyDb(this.beautyid)?.vglamourdb ?? [];
    return Object.fromEntries(charms.map(({ shattrtype, ipkattr }) => [shattrtype, ipkattr]));
  }
  private lackGifts(): void {
    showToast(getTips('noenoughres'));
    // Read now, since another charm may be selected in the half second before the packs are shown.
    const { gift } = this.cell;
    this.scheduleOnce(() => void commpanelmanager.showBeautyCharmPackagePanel(getCurrentSceneScript(), gift), 0.5);
  }
}
