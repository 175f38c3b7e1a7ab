import type { beauty } from '../beauties/beauty';
import { getTips } from '../data/configdata';
import { petType } from '../data/constants';
import { getBeautyCharacter } from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { Component, type Label, type Node, type TouchEvent } from '../engine';
import { getBeautyBareLevelFlag, getBeautyTouchFlag, setButtonString } from '../shell/commonutils';
import { postEffect } from '../shell/music';
import type { spinectrl } from '../shell/widgets/spinectrl';

const SIZE = 0.85;
/** Colours of the leather: under dust, in the light, and wiped clean. */
const DUST = { dim: '#7d7266', lit: '#b3a897', clean: '#ffffff' };

/** One of three faces that the player may remember. */
export class selectbeautyitem extends Component {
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
    this.figure.setNodeColor(DUST.dim);
    this.figure.setData(id);
  }
  getBeautyId(): string {
    return this.id;
  }
  get ctrl(): spinectrl | null {
    return this.figure?.getComponent<spinectrl>('spinectrl') ?? null;
  }

  setActive(active: boolean): void {
    this.okbtn.active = active;
    this.figure?.setNodeColor(active ? DUST.lit : DUST.dim, true);
  }
  /** The dust is gone: she stands there in her colours, and in another dress. */
  wear(skin: string): void {
    this.figure?.setNodeColor(DUST.clean, true);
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
  /** She answers a touch, by the half of her that was meant. */
  react(event: TouchEvent): void {
    if (!getBeautyTouchFlag()) return;
    const { y } = this.beautypos.toNode(event.point);
    const upper = y + this.beautypos.anchorY * this.beautypos.height > this.beautypos.height / 2;
    if (getBeautyBareLevelFlag() >= (upper ? 1 : 2)) return;
    this.ctrl?.playAni(upper ? 'putoff02' : 'putoff03', true, true);
  }

  onBtnClick(): void {
    postEffect(GXMusic.Tap);
    this.okbtn.active = false;
    postEffect('beautysound_5', true);
    this.beautypos.unlisten('touchend', this.onTouched, this);
    this.callback?.call(this.target, this.idx, true);
  }
}
