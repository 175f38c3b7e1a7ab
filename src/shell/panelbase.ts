import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import {
  Button,
  type ClickEvent,
  Component,
  call,
  fadeIn,
  fadeOut,
  moveTo,
  type Node,
  NodePool,
  type Point,
  reporter,
  scaleTo,
  sequence,
  stage,
  type TouchEvent,
  together,
} from '../engine';
import { blacklayer } from './blacklayer';
import { learnHouse } from './lessons';
import { getFitViewInfo, placeOnSmallScreen } from './navigation';
import { destroyPanel } from './release';
import { resmanager } from './resmanager';
import { getPersistRootComponent, outlivesScenes } from './shell';
import { createClickEffect, missHearer, type Taps } from './taps';
import { hideWaiting, showWaiting } from './waiting';
import { arrangeTitles, coverTitles, uncoverTitles } from './widgets/titlesign';

/** Seconds that a panel waits for its pictures, so that no words stand there before their boards. */
const PATIENCE = 1;
/** Seconds after which a sign tells that one is coming. */
const SLOW = 1;

/** What a panel shows on: a scene, or another panel. */
export interface PanelOwner {
  readonly node: Node;
  /** Whether panels take the device's scale. */
  isFitView?(): boolean;
  /** Told shortly after a panel has gone, and when one has popped in, by the panel node's name. */
  onPanelRemoveEvent?(name: string): void;
  onPanelPopEvent?(name: string): void;
}

/**
 * Every dialog, pop-up and window over a scene: it pops in over a dark veil, guards its buttons and goes again. One that asks
 * something of its owner says of whom: `extends panelbase<bagscene>`.
 */
export class panelbase<Owner extends PanelOwner = PanelOwner> extends Component {
  /** What its cells say is heard by the panel, not by what lies below it. */
  readonly keepsEvents = true;
  /** A tap beside the panel closes it. */
  bHideClickOut = false;
  /** What its buttons do; the cross closes it without an entry of its own. */
  protected readonly taps: Taps = {};
  /** What it does when the game day turns while it is open: counts begin anew. */
  protected readonly eachMorning: () => void = () => {};
  /** Leaves by fading; otherwise by shrinking. */
  bFadeTransition = true;
  /** What `hide()` does when it isn't told: it leaves with its animation, or at once. */
  protected readonly leavesAnimated: boolean = false;
  scale = 1;
  /** How far above the middle it stands on a large screen. */
  protected readonly rise: number = 0;
  /** Waits for its pictures also when it doesn't pop in. */
  protected readonly appearsWhole: boolean = false;
  readonly nodepool = new NodePool();
  /** True while the panel is not showing. */
  bExit = true;
  father: Owner | null = null;
  blackbg: blacklayer | null = null;
  bFitview = false;
  playingActionIn = false;
  playingActionOut = false;
  /** How far the title moves the panel down on a small screen. */
  private lowered = 0;
  /** Where the panel stood before it slid away. */
  private slidFrom: Point | null = null;

  override onLoad(): void {
    if (this.node.width) this.holdTouches();
    registeNotificationCenter(userEvent.morning, () => this.node.activeInHierarchy && this.eachMorning(), this);
  }

  /** Touches on the panel don't reach what lies below it. Panels without a size leave that to the veil. */
  private holdTouches(): void {
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      createClickEffect(event.point.x, event.point.y);
    });
    this.node.listen('touchmove', (event: TouchEvent) => event.stopPropagation());
  }

  /** A panel that overrides it takes what it is about after its owner: `show(father: PanelOwner | null, riddleId: number)`. */
  // biome-ignore lint/suspicious/noExplicitAny: those values are each panel's own matter
  show(father: PanelOwner | null, ...[bShadow = true, bNoAction = false, opacity = 150]: any[]): void {
    if (!father?.node?.isValid || !this.node) return reporter.error('error !! father or node is null');
    learnHouse(this.node.name);
    this.father = father as Owner;
    this.bExit = false;
    this.leaveLater = null;
    this.unschedule(this.appear);
    // Opened again while it was coming or leaving: it starts over.
    if (this.playingActionIn || this.playingActionOut) this.node.stopAllActions();
    this.playingActionIn = this.playingActionOut = false;
    this.slideBack();
    registeNotificationCenter(userEvent.changescene, this.onChangeScene, this);
    this.showShadow(father.node, bShadow ? opacity : 0);
    this.node.removeFromParent();
    this.fitScreen();
    father.node.addChild(this.node);
    stage.resizeListeners.add(this.fitScreen);
    this.node.listen('resize', this.fitScreen);
    this.node.opacity = 0;
    this.noteSight(Number.POSITIVE_INFINITY);
    // Meanwhile the scene stays in sight: some veils are black.
    if (this.appearsWhole && this.blackbg) this.blackbg.node.opacity = 0;
    this.scale ||= 1;
    // A panel without a background waits longer for its pictures: text alone would be unreadable.
    const patience = this.appearsWhole ? 4 * PATIENCE : PATIENCE;
    const lacksPictures = stage.awaitPictures(patience);
    const isEarly = stage.awaitPictures(SLOW);
    this.appear = () => {
      const waits = !bNoAction || this.appearsWhole;
      if (waits && lacksPictures()) {
        this.showSign(!isEarly());
        return this.scheduleOnce(this.appear, 0.02);
      }
      this.showSign(false);
      this.noteSight(stage.time);
      if (this.blackbg) this.blackbg.node.opacity = 255;
      this.playActionIn(bNoAction);
    };
    this.scheduleOnce(this.appear, 0.02);
  }
  private appear = (): void => {};
  private hasSign = false;
  private showSign(wanted: boolean): void {
    if (wanted === this.hasSign) return;
    this.hasSign = wanted;
    if (wanted) showWaiting(true);
    else hideWaiting();
  }
  /** When it and its veil can be seen: before, no finger means them. */
  private noteSight(time: number): void {
    for (const node of [this.node, this.blackbg?.node]) if (node) node.shownAt = time;
  }

  /** Takes the device's scale from a scene that has it; on a small screen every panel is as large as it can be. */
  private readonly fitScreen = (): void => {
    const { father, node } = this;
    if (!father?.node.isValid) return;
    this.bFitview ||= father.isFitView?.() ?? false;
    const fitted = { scale: this.bFitview ? getFitViewInfo().fitscale : 1, y: this.rise };
    const { scale, y } = stage.isSmall ? this.fillScreen(father.node) : fitted;
    this.scale = scale;
    // A panel that somebody has moved keeps its place.
    if (node.y === this.lowered) node.y = y;
    this.lowered = y;
    if (!this.playingActionIn && !this.playingActionOut) node.scale = scale;
  };

  /** Its scale and height on a small screen. */
  protected fillScreen(owner: Node): { scale: number; y: number } {
    return placeOnSmallScreen(this.node, owner);
  }

  private showShadow(owner: Node, opacity: number): void {
    if (!this.blackbg) {
      const shadow = resmanager.instantiate('blacklayer')?.getComponent(blacklayer);
      if (!shadow) return;
      this.blackbg = shadow;
      shadow.setCallBack(this, this.onClickPanelOut);
      shadow.addShadow(opacity);
    }
    this.blackbg.node.removeFromParent();
    owner.addChild(this.blackbg.node);
  }

  isShowing(): boolean {
    return !this.bExit;
  }
  setEnableClickOutHide(enable: boolean): void {
    this.bHideClickOut = enable;
  }
  onClickPanelOut(): void {
    // While the panel comes in, a tap beside it is a second tap on the button that opened it.
    if (this.bHideClickOut && !this.playingActionIn) this.hide(true);
  }
  onChangeScene(): void {
    if (!outlivesScenes(this.father)) this.unscheduleAll();
  }

  /** Leaves at once, or animated, or by sliding to the left; one that still comes leaves when it is there. */
  hide(bAction = this.leavesAnimated, bLeft = false): void {
    if (this.playingActionOut) return;
    this.bExit = true;
    if (this.playingActionIn) this.leaveLater = () => this.depart(bAction, bLeft);
    else this.depart(bAction, bLeft);
  }
  private leaveLater: (() => void) | null = null;
  private depart(bAction: boolean, bLeft: boolean): void {
    this.leaveLater = null;
    uncoverTitles(this.node);
    this.unschedule(this.appear);
    this.showSign(false);
    removeNotificationCenterEvent(userEvent.changescene, this.onChangeScene, this);
    if (bLeft) this.playActionLeft();
    else if (bAction) this.playActionOut();
    else this.removePanel();
  }

  playActionIn(bNoAction = false): void {
    this.playingActionIn = true;
    coverTitles(this.node);
    if (this.blackbg) this.blackbg.node.active = true;
    const done = () => {
      this.playingActionIn = false;
      this.node.scale = this.scale;
      // Who came meanwhile has taken it for smaller than it is.
      arrangeTitles();
      this.notifyPanelPop();
      this.leaveLater?.();
    };
    if (bNoAction) {
      this.node.opacity = 255;
      return done();
    }
    this.node.scale = 0.4;
    this.node.runAction(sequence(together(fadeIn(0.3), scaleTo(0.35, this.scale, this.scale, 'backOut')), call(done)));
  }
  playActionOut(): void {
    this.playingActionOut = true;
    const out = this.bFadeTransition ? fadeOut(0.15) : scaleTo(0.35, 0.2, 0.2, 'backIn');
    this.node.runAction(
      sequence(
        out,
        call(() => this.removePanel()),
      ),
    );
  }
  playActionLeft(): void {
    this.playingActionOut = true;
    const { x, y } = this.node;
    this.slidFrom = { x, y };
    this.node.runAction(
      sequence(
        moveTo(0.3, -1300, 0),
        call(() => this.removePanel()),
      ),
    );
  }
  /** Back from beside the screen, or the next show would not be seen. */
  private slideBack(): void {
    if (this.slidFrom) this.node.setPosition(this.slidFrom.x, this.slidFrom.y);
    this.slidFrom = null;
  }

  /** Takes the panel off its owner; it keeps its state for the next time. */
  removePanel(): void {
    this.playingActionOut = false;
    this.unscheduleAll();
    const { father } = this;
    const { name } = this.node;
    // Told by the persistent root, since the panel's own timers stop with it.
    getPersistRootComponent()?.scheduleOnce(() => {
      if (this.isValid && father?.node?.isValid) father.onPanelRemoveEvent?.(name);
    }, 0.02);
    stage.resizeListeners.delete(this.fitScreen);
    this.blackbg?.node.removeFromParent();
    this.node.removeFromParent();
    arrangeTitles();
    this.slideBack();
  }
  notifyPanelPop(): void {
    this.father?.onPanelPopEvent?.(this.node.name);
  }

  /** The ripple, the sound, a short rest for the button, and its deed. Overridden only for buttons without a name of their own. */
  onBtnClick(event: ClickEvent): void {
    const { target } = event;
    target.getComponent(Button)?.rest(0.1);
    if (Object.hasOwn(this.taps, target.name)) this.taps[target.name](event);
    else if (target.name === 'btnclose') this.hide(true);
    else if (this.onBtnClick === panelbase.prototype.onBtnClick) missHearer(event);
  }

  /** Taps go through the veil, to what an inner panel covers. */
  disableBlackLayerTouch(): void {
    this.blackbg?.node.unlisten('touchend');
    this.blackbg?.node.unlisten('touchmove');
  }

  override onDestroy(): void {
    uncoverTitles(this.node);
    stage.resizeListeners.delete(this.fitScreen);
    destroyPanel(this, 'blackbg');
    this.nodepool.clear();
  }
}
