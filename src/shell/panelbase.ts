import { GXMusic } from '../data/gxmusic';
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
  type TouchEvent,
  together,
} from '../engine';
import { blacklayer } from './blacklayer';
import { createClickEffect, destroyPanel, getFitViewInfo, getPersistRootComponent } from './commonutils';
import { postEffect } from './music';
import { registeNotificationCenter, removeNotificationCenterEvent } from './notification';
import { resmanager } from './resmanager';

/** What a panel shows on: a scene, or another panel. */
export interface PanelOwner {
  readonly node: Node;
  /** Whether panels take the device's scale. */
  isFitView?(): boolean;
  /** Told shortly after a panel has gone, and when one has popped in, by the panel node's name. */
  onPanelRemoveEvent?(name: string): void;
  onPanelPopEvent?(name: string): void;
}

/** Every dialog, pop-up and window over a scene: it pops in over a dark veil, guards its buttons and goes again. */
export class panelbase extends Component {
  /** A tap beside the panel closes it. */
  bHideClickOut = false;
  /** Leaves by fading; otherwise by shrinking. */
  bFadeTransition = true;
  scale = 1;
  readonly nodepool = new NodePool();
  /** True while the panel is not showing. */
  bExit = true;
  father: PanelOwner | null = null;
  blackbg: blacklayer | null = null;
  bFitview = false;
  playingActionIn = false;
  playingActionOut = false;
  clickbtn: Button | null = null;
  /** Where the panel stood before it slid away. */
  private slidFrom: Point | null = null;

  override onLoad(): void {
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      createClickEffect(event.point.x, event.point.y);
    });
    this.node.listen('touchmove', (event: TouchEvent) => event.stopPropagation());
  }

  show(father: PanelOwner | null, bShadow = true, bNoAction = false, opacity = 150): void {
    if (!father?.node?.isValid || !this.node) return reporter.error('error !! father or node is null');
    this.father = father;
    this.bExit = false;
    // Opened again while it was leaving: it stays.
    if (this.playingActionOut) this.node.stopAllActions();
    this.playingActionOut = false;
    this.slideBack();
    registeNotificationCenter(userEvent.changescene, this.onChangeScene, this);
    this.showShadow(father.node, bShadow ? opacity : 0);
    this.node.removeFromParent();
    father.node.addChild(this.node);
    if (father.isFitView?.() && !this.bFitview) {
      this.bFitview = true;
      const { isneedfit, fitscale } = getFitViewInfo();
      if (isneedfit) this.scale = fitscale;
    }
    this.node.opacity = 0;
    this.scale ||= 1;
    this.scheduleOnce(() => this.playActionIn(bNoAction), 0.02);
  }

  private showShadow(owner: Node, opacity: number): void {
    if (!this.blackbg) {
      const shadow = resmanager.instantiate('blacklayer')?.getComponent(blacklayer);
      if (!shadow) return;
      this.blackbg = shadow;
      if (this.bHideClickOut) shadow.setCallBack(this, this.onClickPanelOut);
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
    if (this.bHideClickOut) this.hide(true);
  }
  onChangeScene(): void {
    this.unscheduleAll();
  }

  /** Leaves at once, or animated, or by sliding to the left. */
  hide(bAction = false, bLeft = false): void {
    if (this.playingActionIn || this.playingActionOut) return;
    this.bExit = true;
    removeNotificationCenterEvent(userEvent.changescene, this.onChangeScene, this);
    if (bLeft) this.playActionLeft();
    else if (bAction) this.playActionOut();
    else this.removePanel();
  }

  playActionIn(bNoAction = false): void {
    this.playingActionIn = true;
    if (this.blackbg) this.blackbg.node.active = true;
    const done = () => {
      this.playingActionIn = false;
      this.notifyPanelPop();
    };
    if (bNoAction) {
      this.node.scale = this.scale;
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
    this.blackbg?.node.removeFromParent();
    this.node.removeFromParent();
    this.slideBack();
  }
  notifyPanelPop(): void {
    if (this.clickbtn?.isValid) this.clickbtn.interactable = true;
    this.father?.onPanelPopEvent?.(this.node.name);
  }

  /** Every click handler calls this first: the ripple, the sound, and a short rest for the button. */
  onBtnClick(event: ClickEvent): void {
    if (event.touch) createClickEffect(event.touch.point.x, event.touch.point.y);
    postEffect(GXMusic.Tap);
    const button = event.target.getComponent(Button);
    if (!button || button.handlers.some((handler) => handler.data === 'nolimit')) return;
    button.interactable = false;
    this.clickbtn = button;
    this.scheduleOnce(() => {
      if (button.isValid) button.interactable = true;
    }, 0.1);
  }

  /** Taps go through the veil, to what an inner panel covers. */
  disableBlackLayerTouch(): void {
    this.blackbg?.node.unlisten('touchend');
    this.blackbg?.node.unlisten('touchmove');
  }

  override onDestroy(): void {
    removeNotificationCenterEvent(userEvent.changescene, this.onChangeScene, this);
    destroyPanel(this, 'blackbg');
    this.nodepool.clear();
  }
}
