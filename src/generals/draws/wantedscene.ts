import { getCommConfInt, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import {
  campHasRoomFor,
  checkCanTenLottery,
  getCurrentLv,
  getDrawGeneralConsumeParam,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Node, TouchEvent } from '../../engine';
import { isAsking, otherwise } from '../../net/ask';
import { reqLottery } from '../../net/requestprotocol';
import { showErrMsg } from '../../net/resultcodes';
import {
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN,
  COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END,
  ParamWrapper_SORP as cmd,
  ITEMID_ADVANCED_WANTED,
  ITEMID_FIVE_ELE_STONE,
  ITEMID_SHELL_MONEY,
  LOTTERY_ADVANCED_WANTED,
  LOTTERY_FRIENDSHIP_POINT_WANTED,
  LOTTERY_OP_LOTTERY,
  LOTTERY_PRIMARY_WANTED,
  RET_NOTENOUGHITEM,
  type TCommAward,
  type TLotteryParamIn,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { paysByHabit, uncoverPrice } from '../../shell/habit';
import { postEffect } from '../../shell/music';
import { backScene, showScene } from '../../shell/navigation';
import { pLength, pointMinus } from '../../shell/nodes';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { drawgeneral1 } from './drawgeneral1';
import type { drawgeneral10 } from './drawgeneral10';
import { drawguide } from './drawguide';
import type { drawnews } from './drawnews';
import type { drawtips } from './drawtips';
import { payInJade } from './missing';
import type { privilegebox } from './privilegebox';
import type { tearing } from './tearing';
import type { wallposter } from './wallposter';

const TEN = 10;
/** A swipe tears the sheet from this length on. */
const SWIPE = 64;
/** Help about the draws. */
const HELP = 1;
/** Seconds in which no second tap counts. */
const PATIENCE = 2;
/** The same after a result has been closed. */
const SETTLED = 0.4;
const ONE_RESULT = 'wantedscene/drawgeneral1';
/** Height of the new general's feet: messages appear there, so that they don't cover him. */
const FOOT = -320;
const TEN_RESULTS = 'wantedscene/drawgeneral10';

const buttons: Readonly<Record<string, readonly [type: number, count: 1 | 10]>> = {
  btnPrimaryTear1: [LOTTERY_PRIMARY_WANTED, 1],
  btnPrimaryTear10: [LOTTERY_PRIMARY_WANTED, TEN],
  btnAdvanceTear1: [LOTTERY_ADVANCED_WANTED, 1],
  btnAdvanceTear10: [LOTTERY_ADVANCED_WANTED, TEN],
  btnCoinTear1: [LOTTERY_FRIENDSHIP_POINT_WANTED, 1],
  btnCoinTear10: [LOTTERY_FRIENDSHIP_POINT_WANTED, TEN],
};

/** Three walls of wanted posters: whoever tears one off finds the person who was looked for. */
export class wantedscene extends scenebase {
  walls!: wallposter[];
  tearing!: tearing;
  box!: privilegebox;
  tips!: drawtips;
  news!: drawnews;
  readonly guide = new drawguide(this);
  costnode!: Node;
  nodeTouchArea!: Node;

  override isfitView = false;
  /** The last draw that was sent, for those who want another of its kind. */
  paramIn: TLotteryParamIn | null = null;
  /** How many the last result was about. */
  private panelType = 1;
  private animfinished = false;
  private networkfinish = false;
  /** Result panels that the scene itself has closed. Only a panel closed by the player ends the draw. */
  private readonly putAway = new Set<string>();

  get isNewguide(): boolean {
    return this.guide.isNewguide;
  }

  // ---- life

  override onLoad(): void {
    super.onLoad();
    countdownmanager.setTickCallback(() => this.onSecond());
    const refreshPrices = () => this.refreshLotteryDBmap();
    for (const [tag, key] of [
      ['DiscountBegin', COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_BEGIN],
      ['DiscountEnd', COMMCONF_LOTTERY_ADVANCED_WANTED_TEN_ACTIVE_END],
    ])
      countdownmanager.addCountDown(tag, getCommConfInt(key), refreshPrices);
    commonprefabmanager.createItemLabel(ITEMID_FIVE_ELE_STONE, this.costnode, { x: -190, small: true })?.setBtnAddVisible(false);
    commonprefabmanager.createItemLabel(ITEMID_SHELL_MONEY, this.costnode);
    this.tearing.veil.listen('touchend', () => this.resetPaperAnimation(true));
    this.nodeTouchArea.listen('touchmove', (touch: TouchEvent) => this.onGestureMoved(touch));
    this.nodeTouchArea.listen('touchend', (touch: TouchEvent) => touch.stopPropagation());
    registeNotificationCenter(userEvent.connecttimeout, this.timeOutNotify, this);
    registeNotificationCenter(userEvent.pulse, this.refreshLotteryDBmap, this);
    this.useToastAward();
  }
  protected override readonly eachMorning = () => this.tips.refreshGift();
  override start(): void {
    super.start();
    this.playBackGroundSound(GXMusic.RandompetBgMusic);
    this.resetPaperAnimation();
    this.refreshLotteryDBmap();
    this.scheduleOnce(() => this.afterLoad(), 0.3);
  }
  private afterLoad(): void {
    this.guide.welcome();
    this.tips.begin(this.isNewguide);
    this.news.begin(this.isNewguide);
    if (!this.isNewguide && checkCanTenLottery()) commonprefabmanager.createClickGuide(this.btnTen, 0, 0, 1, true);
  }
  private get btnTen(): Node {
    return this.walls[1].ten.node;
  }

  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }
  private onSecond(): void {
    for (const wall of this.walls) wall.onSecond();
    this.tips.onSecond();
  }

  /** The connection has failed: what hangs in the air goes back to its wall. */
  timeOutNotify(): void {
    this.resetPaperAnimation();
    this.refreshLotteryDBmap();
  }
  refreshLotteryDBmap(): void {
    for (const wall of this.walls) wall.refresh();
    this.box.refresh();
  }

  // ---- taps

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    gotoaltarbtn: () => showScene('PetSamsaraScene'),
    boxbtn: () => this.box.press(this),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    const draw = buttons[name];
    if (draw) this.onDrawButton(...draw);
  }

  private onDrawButton(type: number, count: 1 | 10): void {
    if (!this.hasRoomFor(count)) return;
    if (count === 1) {
      if (!this.showToastIfNotEnough(type, count)) this.pay(type, count, () => this.movePaperToCenter(type));
      return;
    }
    if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(WAKE_GUIDE_KEY.GUIDE_TEN_LOTTERY_FIRST, true);
    commonprefabmanager.removeClickGuide(this.btnTen);
    this.reqLottery(LOTTERY_OP_LOTTERY, type, count);
  }

  /** Whoever is found needs a place to stay. */
  private hasRoomFor(count: number): boolean {
    if (campHasRoomFor(count)) return true;
    commpanelmanager.showCampIsFull(this, 'WantedScene');
    return false;
  }

  /** Golden posters that lack can be paid in jade. */
  private pay(type: number, count: number, draw: () => void): void {
    const offer = { ticket: ITEMID_ADVANCED_WANTED, tip: 'advancednotenoughtip', flag: 'AdvancedNotEnoughDoNotTip' } as const;
    const cost = getDrawGeneralConsumeParam(type, count);
    if (count === 1 && cost && !this.isNewguide && paysByHabit(`draw ${type}`, cost.isFree)) return;
    if (cost) payInJade(this, () => getDrawGeneralConsumeParam(type, count) ?? cost, offer, draw);
    else draw();
  }

  /** Tells what is lacking, if anything is. */
  showToastIfNotEnough(type: number, count: number): boolean {
    if (!getDrawGeneralConsumeParam(type, count)?.isLack) return false;
    if (type === LOTTERY_FRIENDSHIP_POINT_WANTED) showToast(getTips('friendshippointnotenough'));
    else showErrMsg(RET_NOTENOUGHITEM);
    return true;
  }

  // ---- drawing

  /** Only one request of a kind travels: a draw waits until the server has looked at the free ones. */
  private send(operation: number, type: number, count: number, onOk: () => void): void {
    if (isAsking(cmd.CMD_LOTTERY)) {
      this.scheduleOnce(() => this.send(operation, type, count, onOk), 0.1);
      return;
    }
    this.paramIn = reqLottery(
      operation,
      type,
      count,
      () => {
        if (!this.isValid) return;
        this.awards = getUserDb('commawardList') ?? [];
        this.stones = getUserDb('pkSectFirstAwardList') ?? [];
        onOk();
      },
      otherwise(() => this.timeOutNotify()),
    );
  }

  /** What the latest draw has brought, and the stones that lay beside it. */
  private awards: readonly TCommAward[] = [];
  private stones: readonly TCommAward[] = [];

  /** Draws without a sheet in the air: ten at once, or another one from a result. */
  reqLottery(operation: number, type: number, count: number): void {
    if (!this.hasRoomFor(count) || this.showToastIfNotEnough(type, count) || this.isBlocking()) return;
    this.pay(type, count, () => this.drawAtOnce(operation, type, count));
  }
  private drawAtOnce(operation: number, type: number, count: number): void {
    this.beginBlock();
    this.scheduleOnce(this.release, PATIENCE);
    this.send(operation, type, count, () => {
      this.panelType = count;
      this.refreshLotteryDBmap();
      if (count === 1) this.showSingleDrawResult();
      else this.showPanelDrawGeneral10();
    });
  }
  private readonly release = (): void => this.endBlock();

  /** The sheet comes off its wall, and is torn as soon as it is near. */
  movePaperToCenter(type: number): void {
    if (this.isBlocking()) return;
    this.beginBlock();
    this.putResultAway(ONE_RESULT);
    this.putResultAway(TEN_RESULTS);
    this.tearing.fly(type, this.walls[type - 1].sheet, () => {
      this.endBlock();
      this.onGestureMoved();
    });
  }
  onGestureMoved(touch?: TouchEvent): void {
    if (this.isBlocking() || (touch && pLength(pointMinus(touch.point, touch.begin)) < SWIPE)) return;
    const { wall } = this.tearing;
    if (!wall) return this.resetPaperAnimation();
    this.beginBlock();
    postEffect(GXMusic.Rip);
    this.awards = [];
    this.animfinished = this.networkfinish = false;
    this.tearing.rip(() => {
      this.animfinished = true;
      if (this.networkfinish) this.showSingleDrawResult();
    });
    this.send(LOTTERY_OP_LOTTERY, wall, 1, () => {
      this.panelType = 1;
      this.networkfinish = true;
      this.refreshLotteryDBmap();
      if (this.animfinished) this.showSingleDrawResult();
    });
  }
  /** A guide needs its sheet: a tap beside it doesn't put it back. */
  resetPaperAnimation(tapped = false): void {
    if (tapped && this.guide.newguideCannothide) return;
    this.unschedule(this.release);
    this.endBlock();
    this.tearing.reset();
  }

  // ---- results

  showSingleDrawResult(): void {
    const [award] = this.awards;
    if (!award) return this.resetPaperAnimation();
    this.putResultAway(TEN_RESULTS);
    this.showPanelDrawGeneral1(award, this.paramIn ?? undefined);
  }
  /** Introduces somebody; without a request he is one of ten. */
  async showPanelDrawGeneral1(award: TCommAward, request?: TLotteryParamIn): Promise<void> {
    const panel = await openPanel<drawgeneral1>(this, ONE_RESULT);
    if (!panel) return this.resetPaperAnimation();
    panel.wantedScenePanel = this;
    panel.setGeneralData(award, request, undefined, this.isNewguide);
    panel.playDrawGeneralEffect();
    this.guide.onResult(panel);
    postEffect(GXMusic.PetRandom);
    this.resetPaperAnimation();
  }
  private async showPanelDrawGeneral10(): Promise<void> {
    const { paramIn } = this;
    const panel = await openPanel<drawgeneral10>(this, TEN_RESULTS);
    if (!panel || !paramIn) return;
    panel.wantedScenePanel = this;
    panel.refreshGeneralData(paramIn, this.awards);
    this.resetPaperAnimation();
  }
  /** Whoever has just stepped out isn't covered by what he brings along. */
  protected override get toastHeight(): number {
    return panelOf<drawgeneral1>(this, ONE_RESULT)?.isShowing() ? FOOT : 0;
  }
  get drawGeneral10(): drawgeneral10 | null {
    return panelOf<drawgeneral10>(this, TEN_RESULTS);
  }
  private putResultAway(path: typeof ONE_RESULT | typeof TEN_RESULTS): void {
    const panel = panelOf<drawgeneral1 | drawgeneral10>(this, path);
    if (!panel?.isShowing()) return;
    this.putAway.add(panel.node.name);
    panel.hide();
  }

  onPanelRemoveEvent(name: string): void {
    if (name !== 'drawgeneral1' && name !== 'drawgeneral10') return;
    if (this.putAway.delete(name)) return;
    if (name === 'drawgeneral1' && this.panelType === TEN) return;
    uncoverPrice();
    this.endDraw();
    // A second tap on the result's button would tear the next sheet below it.
    this.beginBlock();
    this.scheduleOnce(this.release, SETTLED);
  }
  /** The result has been seen: the town hears of it, and what came along is shown. */
  private endDraw(): void {
    const { awards, stones } = this;
    const drawn = this.paramIn?.ilotterynums ?? awards.length;
    this.news.announce(awards.slice(0, drawn));
    const extras = [...awards.slice(drawn), ...stones];
    postEvent(userEvent.showCommAwardArray, extras);
    this.tips.refreshGift();
  }
}
