import { mix } from '../art/brush';
import type { beauty } from '../beauties/beauty';
import { getTips } from '../data/configdata';
import { petType } from '../data/constants';
import { getBeautyCharacter } from '../data/datamanager';
import { Component, fadeIn, fadeOut, holdWhile, type Label, type Node, sequence, stage, type TouchEvent } from '../engine';
import { getBeautyBareLevelFlag, getBeautyTouchFlag } from '../shell/gates';
import { postEffect } from '../shell/music';
import { setButtonString } from '../shell/nodes';
import type { spinectrl } from '../shell/widgets/spinectrl';

const SIZE = 0.85;
/** Tints of a window and of the beauty in it while another window is chosen. */
const DUSK = { things: '#7d726e', guest: '#b0a49c' };
/** Tint of the leather while it is dusty, and after it has been wiped clean. */
const DUST = '#b8a898';
const CLEAN = '#ffffff';
/** Seconds that the button waits for its picture at most. */
const PATIENCE = 1;

/** One of three faces that the player may remember. */
export class selectbeautyitem extends Component {
  windowbg!: Node;
  scroll!: Node;
  beautypos!: Node;
  namelbl!: Label;
  wordslbl!: Label;
  okbtn!: Node;
  private idx = 0;
  private id = '';
  private figure: beauty | null = null;
  private finished = false;
  private target: unknown;
  private callback: ((idx: number, confirmed: boolean) => void) | undefined;

  override onLoad(): void {
    this.wordslbl.node.active = false;
    setButtonString(this.okbtn, getTips('selectbeautyok'));
    this.beautypos.listen('touchend', this.onTouched, this);
  }

  /** Slots count from 1. */
  setData(idx: number, id: string): void {
    this.idx = idx;
    this.id = id;
    this.namelbl.text = getTips(`selectbeautyname_${idx - 1}`);
    const node = getBeautyCharacter(id, petType.petBody);
    this.figure = node?.getComponent<beauty>('beauty') ?? null;
    if (!node || !this.figure) return;
    this.beautypos.addChild(node);
    node.scale *= SIZE;
    this.figure.setData(id);
  }
  getBeautyId(): string {
    return this.id;
  }
  get ctrl(): spinectrl | null {
    return this.figure?.getComponent<spinectrl>('spinectrl') ?? null;
  }

  /** Her window stays lit, or waits in the dusk. */
  setActive(active: boolean): void {
    if (active && !this.okbtn.active) {
      // Its word would be there before its board.
      this.okbtn.opacity = 0;
      this.okbtn.runAction(sequence(holdWhile(stage.awaitPictures(PATIENCE)), fadeIn(0.1)));
    }
    this.okbtn.active = active;
    for (const thing of [this.windowbg, this.scroll]) thing.color = active ? CLEAN : DUSK.things;
    this.figure?.setNodeColor(active ? CLEAN : DUSK.guest, true);
  }
  /** She steps out of her window; in the light one sees how long she has stood there. */
  stepOut(): void {
    for (const thing of [this.windowbg, this.scroll]) thing.runAction(fadeOut(1));
    this.clean(0);
  }
  /** Shows how much of the dust has been wiped off. */
  clean(share: number): void {
    this.figure?.setNodeColor(mix(DUST, CLEAN, share), true);
  }
  wear(skin: string): void {
    this.figure?.setSkin(skin);
  }

  setCallBack(target: unknown, callback: (idx: number, confirmed: boolean) => void): void {
    this.target = target;
    this.callback = callback;
  }
  /** The choice has been made, here or elsewhere. */
  setFinish(): void {
    this.finished = true;
  }

  private onTouched(event: TouchEvent): void {
    event.stopPropagation();
    if (this.finished) return;
    this.callback?.call(this.target, this.idx, false);
    this.react(event);
  }
  /** Plays the beauty's reaction to a touch: one for her upper half, another for the lower. */
  react(event: TouchEvent): void {
    if (!getBeautyTouchFlag()) return;
    const { y } = this.beautypos.toNode(event.point);
    const upper = y + this.beautypos.anchorY * this.beautypos.height > this.beautypos.height / 2;
    if (getBeautyBareLevelFlag() >= (upper ? 1 : 2)) return;
    this.ctrl?.playAni(upper ? 'putoff02' : 'putoff03', true, true);
  }

  onBtnClick(): void {
    this.okbtn.active = false;
    postEffect('beautysound_5', true);
    this.beautypos.unlisten('touchend', this.onTouched, this);
    this.callback?.call(this.target, this.idx, true);
  }
}
