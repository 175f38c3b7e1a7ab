import type { item } from '../../common/item';
import { getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { type Button, Component, type Label, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import type { Prefab } from '../../shell/resmanager';
import type { pethead } from '../pethead';

type Heard = (cell: petdismissitem) => void;

/** Somebody's place in a list of them. */
export interface PlaceEntry {
  readonly index: number;
  /** Who is there, whether it is still locked, and until when it rests. */
  readonly data: { readonly igeneralinsid: number; readonly block?: boolean; readonly ilocktime?: number };
  readonly this: unknown;
  readonly petItemCallBack: Heard;
  /** The next place that can be opened: only its lock answers. */
  readonly bfirstLock?: boolean;
  readonly bShowCdTime?: boolean;
  /** He shows the level that he has by resonance, not his own. */
  readonly resonance?: boolean;
}

const DIM = '#969696';
const LIT = '#ffffff';

/** A place for somebody or something: a general's head, a thing, or nothing yet; it may be locked, or rest for a while. */
export class petdismissitem extends Component {
  nodePetHeadPos!: Node;
  awardbg!: Node;
  lockiconbtn!: Button;
  lockicon!: Node;
  cdtimebtn!: Node;
  cdtimelab!: Label;
  prfbPetHead?: Prefab;

  private idx = 0;
  private petid = 0;
  private id = 0;
  private num = 0;
  private locked = false;
  private touchEnable = true;
  private endCdTime = 0;
  private shownSecond = 0;
  private entry: PlaceEntry | null = null;
  private target: unknown = null;
  private callback: Heard | null = null;
  private head: pethead | null = null;
  private thing: item | null = null;

  // ---- who or what is there

  /** One of the player's own generals; 0 for nobody. */
  setData(index: number, petid: number): void {
    Object.assign(this, { idx: index, petid, id: 0, num: 0 });
    this.nodePetHeadPos.active = petid > 0;
    if (!petid) return;
    if (!this.head) {
      this.head = this.prefabHead();
      this.nodePetHeadPos.addChild(this.head.node);
      this.head.setDismissCallBack(this, this.onClickEvent);
    }
    this.head.node.active = true;
    if (this.thing) this.thing.node.active = false;
    this.head.setData(petid, true, this.entry?.resonance);
  }
  private prefabHead(): pethead {
    return this.prfbPetHead!().getComponent<pethead>('pethead')!;
  }

  /** A thing; 0 for none. */
  setItemData(id: number, num = 0, showLocked = false, noCallback = false): void {
    Object.assign(this, { id, num, petid: 0, locked: showLocked });
    this.nodePetHeadPos.active = id > 0;
    if (!id) return;
    if (!this.thing) {
      this.thing = createItemIcon(this.nodePetHeadPos);
      this.thing.setCanClickShowDetail(false);
    }
    this.thing.node.active = true;
    if (this.head) this.head.node.active = false;
    this.thing.setItem(id, num);
    this.thing.showLocked(showLocked);
    this.thing.setCallBack(this, noCallback ? null : () => this.onClickEvent());
  }

  /** Entry point of the lists. */
  updateItem(_index: number, data: unknown): void {
    const entry = data as PlaceEntry;
    const { block = false, igeneralinsid, ilocktime = 0 } = entry.data;
    this.entry = entry;
    this.setData(entry.index, igeneralinsid);
    this.setCallBack(entry.this, entry.petItemCallBack);
    this.setShowLock(block);
    this.showLockShade(block && !entry.bfirstLock);
    this.setCDTime(entry.bShowCdTime ? ilocktime : 0);
  }

  getIdx(): number {
    return this.idx;
  }
  getId(): number {
    return this.id;
  }
  getPetId(): number {
    return this.petid;
  }

  // ---- touch

  setCallBack(target: unknown, callback: Heard | null): void {
    this.target = target;
    this.callback = callback;
  }
  setTouchEnable(enable: boolean): void {
    this.touchEnable = enable;
  }
  /** Called while a tap is handled: the cell then keeps its general. */
  keep(): void {
    this.num = -1;
  }
  setEnableLongClick(enable: boolean): void {
    this.thing?.setLongEnable(enable);
  }
  /** Tells the owner of the tap. A general is then taken out of the cell, unless the owner has changed it. */
  onClickEvent(): void {
    if (!this.touchEnable) return;
    const { idx, id, num, petid, locked } = this;
    this.callback?.call(this.target, this);
    // The owner may have kept him there, or have put somebody else in his place.
    if (!this.nodePetHeadPos.active || num || this.num || this.petid !== petid) return;
    if (id) this.setItemData(id, num, locked);
    else this.setData(idx, 0);
  }

  isLocked(): boolean {
    return this.lockiconbtn.node.active;
  }

  // ---- marks

  setShowLock(visible: boolean): void {
    this.lockiconbtn.node.active = visible;
  }
  /** A shaded lock doesn't answer. */
  showLockShade(shaded: boolean): void {
    this.lockicon.color = shaded ? DIM : LIT;
    this.lockiconbtn.interactable = !shaded;
  }
  setShowAwardBg(visible: boolean): void {
    this.awardbg.active = visible;
  }
  /** The coloured tile behind a thing. */
  setBgVisible(visible: boolean): void {
    this.thing?.setBgVisible(visible);
  }
  setCDTime(endTime: number): void {
    this.endCdTime = endTime;
    this.shownSecond = 0;
    this.cdtimebtn.active = endTime > getServerTime();
  }
  override update(): void {
    const now = getServerTime();
    if (!this.endCdTime || now === this.shownSecond) return;
    this.shownSecond = now;
    this.cdtimelab.text = getCountDownTime(this.endCdTime).countdown;
    if (now >= this.endCdTime) this.setCDTime(0);
  }

  // ---- marks of whatever is there

  showChangeSpr(visible: boolean): void {
    this.head?.showChangeSpr(visible);
    this.thing?.showChangeSpr(visible);
  }
  showEffect(visible: boolean): void {
    this.head?.showEffect(visible);
    this.thing?.showEffect(visible);
  }
  showSelectStatusNode(visible: boolean): void {
    this.thing?.showSelectStatusNode(visible);
  }
  showEquipEffect(visible: boolean): void {
    this.thing?.showEquipEffect(visible);
  }
  showShadeLayer(visible: boolean): void {
    this.thing?.showShadeLayer(visible);
  }
  setNumLabel(visible: boolean, current = 0, max = 0): void {
    this.thing?.setNumLabel(visible, current, max);
  }
  setLayerUnlockLabel(visible: boolean, text = ''): void {
    this.thing?.setLayerUnlockLabel(visible, text);
  }
}
