/*
 * Shows the player's VIP progress and one of four views: level pages, charge tiles, gifts of the
 * day or the shop of privileges. The view field decides which part is active. The method show sets
 * it and fills the view after a short wait, and choose changes it when a tab is tapped; both end
 * in showView. Purchases, awards and the new day come in as events and redraw the progress or the
 * open view, never a hidden one. The box with the free gift is checked along the way and keeps its
 * own state, so that its movement isn't started over.
 */
import { showAcquired } from '../../common/awards';
import { getChargeCF, getTips, getVipPrivilegeCF } from '../../data/configdata';
import {
  getAllSuperFirstChargeAward,
  getProfileDb,
  getVip,
  isDailyGiftActivePuttingOn,
  isPrivilegShopActivePuttingOn,
  isSuperFirstChargeEnable,
} from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  delay,
  type Label,
  type Node,
  type Picture,
  type ProgressBar,
  repeat,
  rotateTo,
  type Sprite,
  sequence,
  type Toggle,
} from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { takeBought } from '../../shell/charge';
import { makeCommAward } from '../../shell/factories';
import { isChargeOpen } from '../../shell/gates';
import { setButtonStringByCfgTips } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import { openStoreEvent } from '../../shell/reports';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { pageview } from '../../shell/widgets/pageview';
import { checkVipFreeGiftRedPoint, levelToShow, recordEnterVipTab } from './awards';
import type { chargeitem } from './chargeitem';
import type { DayGift } from './daygiftitem';
import { offerpanel } from './offerpanel';
import type { PrivilegeGift } from './privilegeshopitem';
import type { vipitem } from './vipitem';

/**
 * The numbers are also the places in toggles and the values that callers pass to show, so the
 * order of all three must stay the same.
 */
export const VIP_VIEW = { levels: 0, charge: 1, dayGifts: 2, privileges: 3 } as const;
const { levels: LEVELS, charge: CHARGE, dayGifts: DAY_GIFTS, privileges: PRIVILEGES } = VIP_VIEW;

/**
 * At most this many entries of a sale are listed; the rest of its gifts are left out.
 */
const [DAY_GIFTS_SHOWN, PRIVILEGES_SHOWN] = [3, 5];
const SOON = 0.1;
/** Size of the cells of the first charge. */
const STRIP = 0.62;
/** Without them the tiles hang in the middle of the room. */
const ALONE = 48;
/** Between one tile and the next. */
const STAGGER = 0.06;

/** Jade, VIP levels, gifts of the day and privileges: where money is spent. */
export class vippanel extends offerpanel {
  protected override readonly leavesAnimated = true;
  header!: Node;
  badge!: vipitem;
  /** What is still needed for the next level; the highest has `lblTop` in its place. */
  missing!: Node;
  lblMissing!: Label;
  lblNext!: Label;
  lblTop!: Label;
  bar!: ProgressBar;
  lblProgress!: Label;
  btnOther!: Button;

  tabrow!: Node;
  /** By view. */
  toggles!: readonly Toggle[];
  pages!: pageview;
  chargenode!: Node;
  /** What the first charges bring, for as long as they are offered. */
  firstCharge!: Node;
  /** All tiles. */
  shelf!: Node;
  strip!: listview;
  tiles!: readonly chargeitem[];
  daygiftnode!: Node;
  dayGifts!: listview;
  /** Stands open and rattles while it is full. */
  freeGift!: Sprite;
  /** Empty, and full. */
  freeGifts: readonly Picture[] = [];
  freegiftbtn!: Button;
  privilegenode!: Node;
  privileges!: listview;

  private view: number = CHARGE;
  /**
   * What the box was last drawn as, or null when that isn't known and the next check must draw it
   * in any case.
   */
  private rattles: boolean | null = null;
  /** The VIP level whose page is open. */
  private page = 0;

  protected override readonly eachMorning = (): void => this.refreshGoods();

  override onLoad(): void {
    super.onLoad();
    // Remembers the page where scrolling ended, so that taking an award can draw that page again.
    this.pages.setScrollEndCallback((level) => (this.page = level));
  }

  override show(father: PanelOwner | null, view: number = CHARGE): void {
    super.show(father, true, true);
    // While charging is closed the levels are the only view, whatever the caller asks for.
    this.view = isChargeOpen() ? view : LEVELS;
    this.rattles = null;
    this.tabrow.active = isChargeOpen();
    // Everything is hidden until loadView runs, or the view of the last visit would be seen during
    // the wait.
    for (const part of [this.header, this.pages.node, this.chargenode, this.daygiftnode, this.privilegenode]) part.active = false;
    this.refreshData();
    // A second call of show within the wait replaces the first, so the view is filled once. This
    // works because loadView is a field that keeps one and the same function.
    this.unschedule(this.loadView);
    this.scheduleOnce(this.loadView, SOON);
    this.listen();
  }
  protected override listen(on = true): void {
    super.listen(on);
    // Both are removed before they are added, so calling listen twice doesn't make a handler run
    // twice. With `on` false the work ends after the removal.
    removeNotificationCenterEvent(userEvent.getvipaward, this.onLevelAward, this);
    removeNotificationCenterEvent(userEvent.begincharge, this.refreshGoods, this);
    if (!on) return;
    registeNotificationCenter(userEvent.getvipaward, this.onLevelAward, this);
    registeNotificationCenter(userEvent.begincharge, this.refreshGoods, this);
  }

  // ---- the player's level

  private refreshData(): void {
    const table = getVipPrivilegeCF() ?? [];
    const level = getVip();
    const paid = getProfileDb()?.stvipdb?.ishellmoney ?? 0;
    // The table is read by level and begins with VIP 0, so its last index is the highest level:
    // with 13 rows that is 12. An empty table counts as the top too, and then there is no target.
    const isTop = level >= table.length - 1;
    this.badge.setVipData(level);
    this.missing.active = !isTop;
    this.lblTop.node.active = isTop;
    // At the top the player's own level gives the target, since no row follows it.
    const target = table[isTop ? level : level + 1]?.ishellmoney;
    if (target === undefined) return;
    // With 300 paid and 500 needed this reads VIP EXP 200, the progress is 300/500 and the bar
    // stands at 0.6.
    this.lblMissing.text = `VIP EXP ${target - paid}`;
    this.lblNext.text = `VIP${level + 1}`;
    this.lblProgress.text = `${paid}/${target}`;
    // A target of 0 would mean dividing by zero, so the bar is simply full. Whoever has paid more
    // than the target stays at 1.
    this.bar.progress = target ? Math.min(1, paid / target) : 1;
  }

  // ---- views

  private readonly loadView = (): void => this.showView(levelToShow());

  /** `page` is the VIP level to begin with. */
  private showView(page: number): void {
    const { view } = this;
    this.header.active = view === LEVELS || view === CHARGE;
    this.pages.node.active = view === LEVELS;
    this.chargenode.active = view === CHARGE;
    this.daygiftnode.active = view === DAY_GIFTS;
    this.privilegenode.active = view === PRIVILEGES;
    // Sets the tab here as well, because the view may have been chosen by show or by the other
    // button and not by a tap on the tab.
    this.toggles[view].checked = true;
    this.rattle();
    // From the levels this button leads to the charge view, from each of the others to the levels.
    setButtonStringByCfgTips(this.btnOther, view === LEVELS ? 'chargetip' : 'viptip');
    this.btnOther.node.active = isChargeOpen();
    if (view === LEVELS) {
      this.pages.show(getVipPrivilegeCF(), { at: page });
      recordEnterVipTab();
      postEvent(userEvent.pulse);
    }
    if (view === CHARGE) {
      this.showCharge();
      openStoreEvent();
    }
    if (view === DAY_GIFTS) this.showDayGifts();
    if (view === PRIVILEGES) this.showPrivileges();
  }

  private showCharge(): void {
    this.firstCharge.active = isSuperFirstChargeEnable();
    this.shelf.y = this.firstCharge.active ? 0 : ALONE;
    // The awards are built only while the strip is empty; later refreshes of the view keep the
    // cells that are there.
    if (this.strip.isListEmpty()) {
      const awards = getAllSuperFirstChargeAward().map(({ id, num }) => makeCommAward(id, num));
      this.strip.show(awards, { staggered: true, scale: STRIP });
    }
    // Tiles and tiers are paired by place. The tiles are filled one after another, the third after
    // 0.18, and a tile without a tier isn't touched.
    const tiers = getChargeCF() ?? [];
    for (const [i, tile] of this.tiles.entries())
      this.scheduleOnce(() => tiers[i] && tile.setData(this.father, tiers[i]), (i + 1) * STAGGER);
  }
  private showDayGifts(): void {
    const sale = isDailyGiftActivePuttingOn();
    if (!sale) return showToast(getTips('temporarynotopen'));
    // Each entry carries this panel as its father together with its gift.
    this.dayGifts.show(sale.vgift.slice(0, DAY_GIFTS_SHOWN).map((data): DayGift => ({ father: this, data })));
  }
  private showPrivileges(): void {
    const sale = isPrivilegShopActivePuttingOn();
    if (!sale) return showToast(getTips('temporarynotopen'));
    const gifts = sale.vgift.slice(0, PRIVILEGES_SHOWN);
    // The list is cut from the front, so boxid is also the gift's place in the whole sale.
    this.privileges.show(gifts.map((data, boxid): PrivilegeGift => ({ father: this, boxid, data })));
  }

  /** The box of the day can't keep still while something is in it. */
  private rattle(): void {
    const isFull = checkVipFreeGiftRedPoint();
    // This runs at every change of view and every refresh. Without the early return the box would
    // start its movement over each time.
    if (isFull === this.rattles) return;
    this.rattles = isFull;
    const { node } = this.freeGift;
    // False becomes 0 and true becomes 1, which fits the order of empty and full.
    this.freeGift.picture = this.freeGifts[Number(isFull)] ?? null;
    this.freegiftbtn.interactable = isFull;
    setButtonStringByCfgTips(this.freegiftbtn, isFull ? 'receive_' : 'alreadyreceive');
    // The running turn is stopped before the angle is reset, or the emptied box could be left
    // standing askew.
    node.stopAllActions();
    node.angle = 0;
    if (!isFull) return;
    const turn = (angle: number) => rotateTo(0.09, angle, 'sineInOut');
    // Five turns of 0.09 and the rest of 1.4 make a round of 1.85, so the box is still for most of
    // it.
    node.runAction(repeat(sequence(turn(5), turn(-5), turn(4), turn(-3), turn(0), delay(1.4))));
  }

  // ---- taps

  protected override readonly taps: Taps = {
    freegiftbtn: () => this.takeFreeGift(),
    btnOther: () => this.choose(this.view === LEVELS ? CHARGE : LEVELS),
    toggle_vip: () => this.choose(LEVELS),
    toggle_charge: () => this.choose(CHARGE),
    toggle_daygift: () => this.choose(DAY_GIFTS),
    toggle_privilegeshop: () => this.choose(PRIVILEGES),
  };
  private choose(view: number): void {
    // Only the gifts of the day and the privileges depend on a running sale; levels and charge can
    // be chosen at any time.
    const isOn = view === DAY_GIFTS ? isDailyGiftActivePuttingOn() : view !== PRIVILEGES || isPrivilegShopActivePuttingOn();
    if (!isOn) {
      showToast(getTips('temporarynotopen'));
      // The view hasn't changed, so the check goes back to the tab that belongs to it.
      this.toggles[this.view].checked = true;
      return;
    }
    // Must come before loadView, because showView reads the view from this field.
    this.view = view;
    this.loadView();
  }
  private takeFreeGift(): void {
    ask(
      cmd.CMD_GET_DAILY_GIFT_AWARD,
      {},
      ({ vawardlist }) => {
        // Checked only once the answer is there: until then the box stays full and the button can
        // still be tapped.
        this.rattle();
        postEvent(userEvent.pulse);
        showAwardAction(vawardlist);
      },
      { waiting: false },
    );
  }

  // ---- what has been got

  private onLevelAward(): void {
    this.refreshData();
    // Begins with the remembered page. Going through loadView would pick a page by levelToShow and
    // could carry the player away from the award just taken.
    this.showView(this.page);
    postEvent(userEvent.pulse);
  }

  protected chargeSuccess(): void {
    this.refreshData();
    postEvent(userEvent.pulse);
    // With the levels open only their page is refreshed, so that the award of a new level can be
    // taken at once. Neither the goods nor the panel of acquired things is shown then.
    if (this.view === LEVELS) return this.pages.refreshPage(getVipPrivilegeCF() ?? []);
    this.refreshGoods();
    void showAcquired(this, takeBought());
  }
  private refreshGoods(): void {
    // The box is checked in every view, but only the goods of the open one are filled again.
    this.rattle();
    if (this.view === CHARGE) this.showCharge();
    if (this.view === DAY_GIFTS) this.showDayGifts();
    if (this.view === PRIVILEGES) this.showPrivileges();
  }
}
