/*
 * Runs the draws of three elements and hosts the view in which generals are exchanged. The chosen
 * element in `curWantedType` decides both which shell moves and what is asked of the server. A
 * draw goes from draw through payInJade to reqLottery; onPlayEnd then takes the results from the
 * user data, plays the shell, and showAward presents them when it has finished. `casting` holds
 * back further draws and choices while the shell plays. Two toggles switch the views, and a
 * pending exchange must be given back before the player returns to the shells or closes the panel.
 */
import { levelpassawardfloatbox } from '../../common/levelpassawardfloatbox';
import { getItemCF, getNumberValue, getSaleItemCF, getTips } from '../../data/configdata';
import { type DrawCost, getItemCount, isRightLotteyType, mergeAward, mirror } from '../../data/datamanager';
import { GXMusic } from '../../data/gxmusic';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqGetTaskListInfo, reqLottery } from '../../net/requestprotocol';
import {
  ParamWrapper_SORP as cmd,
  GENERAL_GOLD_LVL,
  ITEMID_DIVINE_JADE,
  ITEMID_DIVINE_SHOP_COIN,
  ITEMID_SHELL_MONEY,
  ITEMTYPE_GENERAL,
  LOTTERY_FIRE_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_WATER_WANTED,
  LOTTERY_WOOD_WANTED,
  OP_CANCEL,
  SHOP_PRICETYPE_DIVINE,
  TASK_TYPE_DAILY_DIVENE,
  type TCommAward,
} from '../../proto';
import { hasPrefab } from '../../resources';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { postEffect } from '../../shell/music';
import { backScene, getCurrentSceneScript, showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { petconver } from '../samsara/petconver';
import type { drawbutton } from './drawbutton';
import { payInJade } from './missing';
import { Cast, type shellfan } from './shellfan';

const TEN = 10;
const HELP = 28;
/** Help page of the view in which generals are exchanged. */
const CONVERSION_HELP = 16;
const CONVERSION = 'pet/petconver';

/**
 * Keyed by the names of the tapped nodes; onBtnClick finds the "_detail" buttons through the same
 * keys.
 */
const shells: Readonly<Record<string, number>> = {
  btn_water: LOTTERY_WATER_WANTED,
  btn_fire: LOTTERY_FIRE_WANTED,
  btn_wood: LOTTERY_WOOD_WANTED,
};

/** Where the player goes after giving back an exchanged general: to the shells, or out of the panel. */
type FollowUp = 'divine' | 'leave';

/** Keepsakes that count as a great find: of a golden general above the lowest grade. */
function isSpecial({ iawardid }: TCommAward): boolean {
  // A keepsake's id is its general's id plus a fixed interval, so the tables are asked about the
  // general. The range, both ends included, is tested first, and awards outside it cause no
  // lookups.
  const general = iawardid - mirror.petidinterval;
  return (
    iawardid >= 80_000 &&
    iawardid <= 90_000 &&
    getItemCF(general)?.shitemtype === ITEMTYPE_GENERAL &&
    getNumberValue('petbase', general, 'quality') === GENERAL_GOLD_LVL &&
    getNumberValue('petbase', general, 'grade') > 1
  );
}

/** Three shells: the player chooses an element, pours oil once or ten times, and sees who is thinking of him. */
export class divinationpanel extends panelbase {
  /** Water, fire, wood. */
  animShell!: shellfan[];
  btn_one!: drawbutton;
  btn_ten!: drawbutton;
  nodeItemLabel!: Node[];
  nodeDivination!: Node;
  nodePetConver!: Node;
  nodeLevelPassFloatBox!: Node;
  btnShop!: Node;
  /** The house around the shells. */
  room!: Node;
  btn_divination!: Toggle;
  btn_assassin!: Toggle;

  /** The chosen element; 0 at first. */
  curWantedType = 0;
  /** A shell is telling its result: nothing else is cast or chosen meanwhile. */
  private casting = false;
  /**
   * Made when first needed, then only hidden and shown again, so it keeps its state between
   * visits.
   */
  private petconverview: petconver | null = null;
  private levelpassawardFloatBox: levelpassawardfloatbox | null = null;

  // ---- life

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
    registeNotificationCenter(userEvent.pulse, this.refreshButtonIconLabel, this);
    this.btn_divination.onChange = () => this.onToggleClick(false);
    this.btn_assassin.onChange = () => this.onToggleClick(true);
  }
  override start(): void {
    // The nodes must be arranged in this order: jade, shell money, shop coin.
    const [jade, money, coin] = this.nodeItemLabel;
    commonprefabmanager.createItemLabel(ITEMID_DIVINE_JADE, jade, { onBought: () => this.refreshButtonIconLabel() });
    commonprefabmanager.createItemLabel(ITEMID_SHELL_MONEY, money);
    commonprefabmanager.createItemLabel(ITEMID_DIVINE_SHOP_COIN, coin)?.setBtnAddVisible(false);
    this.reloadTask();
    this.refreshButtonIconLabel();
  }
  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
  }
  /** Over another scene the panel is made to fit a small screen; the house still fills it. */
  override onResize(): void {
    // Undoes the panel's own scale and shift. At scale 0.8 and y 40 the room gets scale 1.25 and y
    // -50, which comes out as full size and 0.8 * -50 + 40 = 0.
    Object.assign(this.room, { scale: 1 / this.scale, y: -this.node.y / this.scale });
  }
  private chargeSuccess(): void {
    this.refreshButtonIconLabel();
    postEvent(userEvent.refresh);
  }

  /** The next milestone of today's divinations. */
  reloadTask(): void {
    // The reply can arrive after the panel is gone, hence the check before touching it.
    reqGetTaskListInfo(TASK_TYPE_DAILY_DIVENE, () => this.isValid && this.updateLevelPassAwardBox());
  }
  /**
   * May run twice for one box: if the prefab isn't at hand, the first call ends early and the
   * loader's callback calls again. Once the box exists, later calls just update it.
   */
  private updateLevelPassAwardBox(): void {
    if (!this.levelpassawardFloatBox) {
      const prefab = resmanager.loadPrefab(
        'ghostvalley/levelpassawardfloatbox',
        () => this.isValid && this.updateLevelPassAwardBox(),
      );
      this.levelpassawardFloatBox = prefab?.().getComponent(levelpassawardfloatbox) ?? null;
      if (!this.levelpassawardFloatBox) return;
      this.nodeLevelPassFloatBox.addChild(this.levelpassawardFloatBox.node);
    }
    this.levelpassawardFloatBox.updateData(TASK_TYPE_DAILY_DIVENE, true);
    this.levelpassawardFloatBox.setGetLabelRight(false);
  }

  // ---- prices

  /** Shell money for a drop of oil that lacks. */
  private getAuguryDiscountUnitPriceCost(): number {
    // Goes from the item to its sale entry and that entry's price; a missing link makes the price
    // 0.
    return getSaleItemCF(getItemCF(ITEMID_DIVINE_JADE)?.isaleid ?? 0)?.irawsalemoney ?? 0;
  }
  /**
   * Enough jade pays for everything. Otherwise the amount is the shell money for the missing drops
   * alone: with 4 owned, 10 wanted and a price of 20, it is 6 * 20 = 120, and `isLack` tells
   * whether the player has less than that. The 4 drops don't appear in the result.
   */
  private costOf(count: number): DrawCost {
    const owned = getItemCount(ITEMID_DIVINE_JADE);
    if (owned >= count) return { isFree: false, itemID: ITEMID_DIVINE_JADE, amount: count, isLack: false };
    const amount = (count - owned) * this.getAuguryDiscountUnitPriceCost();
    return { isFree: false, itemID: ITEMID_SHELL_MONEY, amount, isLack: getItemCount(ITEMID_SHELL_MONEY) < amount };
  }
  refreshButtonIconLabel(): void {
    this.btn_one.show(this.costOf(1));
    this.btn_ten.show(this.costOf(TEN));
  }

  // ---- casting

  private draw(count: 1 | 10): void {
    const { curWantedType: type } = this;
    if (this.casting) return;
    // Catches the initial 0, so nothing is paid or requested before an element is chosen.
    if (!isRightLotteyType(type)) return showToast(getTips('pleaseselectoneattr'));
    // The request is wrapped up and left to payInJade to start. The price is passed as a function
    // too, so that each call works it out from what the player owns at that moment.
    const cast = () => reqLottery(LOTTERY_OP_LOTTERY, type, count, () => this.isValid && this.onPlayEnd(count === 1));
    const offer = { ticket: ITEMID_DIVINE_JADE, tip: 'augurynotenoughtip', flag: 'AuguryNotEnoughDoNotTip' } as const;
    payInJade(getCurrentSceneScript(), () => this.costOf(count), offer, cast);
  }
  private get shell(): shellfan | undefined {
    // Relies on the three element constants being consecutive, in the order water, fire, wood,
    // like `animShell`. An index without a shell gives undefined, which callers pass over with
    // `?.`.
    return this.animShell[this.curWantedType - LOTTERY_WATER_WANTED];
  }
  private onPlayEnd(isOne: boolean): void {
    // The callback brings no awards itself; they are picked up here and held until the animation
    // ends.
    const found = getUserDb('commawardList') ?? [];
    const stones = getUserDb('pkSectFirstAwardList') ?? [];
    const isGreat = found.some(isSpecial);
    const { shell } = this;
    // One special find among ten is enough for the great version.
    const cast = isOne ? (isGreat ? Cast.GreatOne : Cast.One) : isGreat ? Cast.GreatTen : Cast.Ten;
    // Stays set until the shell reports its end, so the element can't change under a running cast.
    this.casting = true;
    postEffect(GXMusic.HEXAGRAM);
    shell?.play(cast, () => {
      this.casting = false;
      this.showAward(found, stones);
      shell.play(Cast.Wait);
    });
  }
  /** What was found, and then the stones that lay beside it. */
  private showAward(found: readonly TCommAward[], stones: TCommAward[]): void {
    // Handed to the award panel as its follow-up, so that the stones come second. If nothing else
    // was found they are shown at once.
    const showStones = () => postEvent(userEvent.showCommAwardArray, mergeAward(stones));
    if (!found.length) return showStones();
    this.refreshButtonIconLabel();
    showCommAwardPanel(found, showStones);
  }

  private choose(type: number): void {
    if (type === this.curWantedType || this.casting) return;
    // Must come before the assignment: `shell` is looked up from curWantedType, and afterwards it
    // would be the new one. On the first choice there is no old shell and nothing happens.
    this.shell?.play(Cast.Leave);
    this.curWantedType = type;
    const { shell } = this;
    shell?.play(Cast.Choose, () => shell.play(Cast.Wait));
  }

  // ---- the other view

  private get isPending(): boolean {
    // The exchange view's cancel button serves as the sign: while it is active, an exchange awaits
    // a decision. A view that was never opened has nothing pending.
    return this.petconverview?.btncancel.active ?? false;
  }
  private onToggleClick(converts: boolean): void {
    if (converts) return this.showPetConver();
    if (!this.isPending) return this.returnToShells();
    // The tap has already moved the toggles, so they are set back to the exchange while the
    // question is open. Only returnToShells moves them over again.
    this.setMode(true);
    this.askToGiveBack('divine');
  }
  private setMode(converts: boolean): void {
    this.btn_assassin.checked = converts;
    this.btn_divination.checked = !converts;
  }
  /** Balances, shop and milestones belong to the shells. */
  private showBtns(visible: boolean): void {
    for (const node of [this.nodeLevelPassFloatBox, this.btnShop, this.nodeDivination, ...this.nodeItemLabel])
      node.active = visible;
  }

  private showPetConver(): void {
    // Only asked until the view exists. The toggle goes back first, so that it doesn't point to a
    // view that can't be opened.
    if (!this.petconverview && !hasPrefab(CONVERSION)) {
      this.setMode(false);
      return showToast(getTips('temporarynotopen'));
    }
    this.showBtns(false);
    resmanager.loadPrefabAsyn(CONVERSION, (prefab) => {
      // Loading takes time, and the player may have gone back to the shells meanwhile; the view
      // must not appear over them then.
      if (!this.isValid || !this.btn_assassin.checked) return;
      // Checked again at this point because switching to and fro can leave several loads under
      // way; the first to arrive creates the view and the others reuse it.
      if (!this.petconverview) {
        this.petconverview = prefab().getComponent<petconver>('petconver');
        if (this.petconverview) this.nodePetConver.addChild(this.petconverview.node);
      }
      if (this.petconverview) this.petconverview.node.active = true;
    });
  }
  private returnToShells(): void {
    this.setMode(false);
    this.showBtns(true);
    if (!this.petconverview) return;
    this.petconverview.node.active = false;
    this.petconverview.setConvertPetItem();
  }

  /** An exchanged general must be kept or given back before the player can leave the view. */
  private askToGiveBack(then: FollowUp): void {
    // Runs on confirmation. The view changes in the request's callback rather than at the tap, and
    // `then` picks between closing the panel and going back to the shells.
    const giveBack = () =>
      ask(
        cmd.CMD_SET_GENERAL_DISPLACE,
        { igeneralinsid: this.petconverview?.petuid ?? 0, ioptype: OP_CANCEL },
        () => (then === 'leave' ? this.leave() : this.returnToShells()),
        { waiting: false },
      );
    void commpanelmanager.showOkCancelPanel(getCurrentSceneScript(), getTips('petconvertcanceltip'), giveBack);
  }

  // ---- taps

  protected override readonly taps: Taps = {
    btn_one: () => this.draw(1),
    btn_ten: () => this.draw(TEN),
    btnShop: () => showScene('ShopScene', { fromscene: 'MainScene', type: SHOP_PRICETYPE_DIVINE }),
    btnHelp: () => commpanelmanager.showHelpPanel(getCurrentSceneScript(), this.btn_assassin.checked ? CONVERSION_HELP : HELP),
    // The same rule as for the toggle: with an exchange pending the player is asked first, and
    // leaving follows from giving the general back.
    closebtn: () => (this.isPending ? this.askToGiveBack('leave') : this.leave()),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    // "btn_fire_detail" becomes "btn_fire" and yields its element. A plain "btn_fire" yields it as
    // well, so the exact name has to be tested first, or choosing a shell would open its
    // probabilities. Names like "btnShop" match neither and are left to `taps`.
    const detail = shells[name.replace('_detail', '')];
    if (shells[name]) this.choose(shells[name]);
    else if (detail) void commpanelmanager.showLotteryProbabilityPanel(getCurrentSceneScript(), detail);
  }
  /** Over another scene it just closes. */
  private leave(): void {
    if (this.father) this.hide();
    else backScene();
  }
}
