import { Component, type Label, type Node, type Sprite, type TouchEvent } from '../../engine';
import { type Prefab, resmanager } from '../../shell/resmanager';
import { beats } from '../elements';
import { clearBonuses, writeBonus } from './bonuslines';
import { pvelinehead } from './pvelinehead';

export type DragPhase = 'touchstart' | 'touchmove' | 'touchend';
/** From so many moves on a touch is a drag, a finger's trembling not counted. */
const DRAGGED = 4;

/** A place of the line-up: a general who can be dragged away, or an invitation, or a lock. */
export class pvelineitem extends Component {
  headholder!: Node;
  emptymark!: Node;
  lockicon!: Node;
  locklab!: Label;
  effect!: Node;
  /** Captions of the formation's bonuses. */
  abilities!: Label[];
  bonusnode!: Node;
  /** Signs that he beats the element of the foe whom he meets, or fears it. */
  beatsnode!: Node;
  fearsnode!: Node;
  foeicon!: Sprite;
  foeturn!: Label;
  headPrefab?: Prefab;
  bEffClicked = false;
  private position = -1;
  private petid = 0;
  private locked = false;
  private moves = 0;
  private head: pvelinehead | null = null;
  private onTap: ((cell: pvelineitem) => void) | null = null;
  private onDrag: ((cell: pvelineitem, phase: DragPhase, event: TouchEvent) => void) | null = null;

  setCallBack(target: unknown, callback: (cell: pvelineitem) => void): void {
    this.onTap = callback.bind(target);
  }
  setMoveCallBack(target: unknown, callback: (cell: pvelineitem, phase: DragPhase, event: TouchEvent) => void): void {
    this.onDrag = callback.bind(target);
  }
  getIdx(): number {
    return this.position;
  }
  getPetId(): number {
    return this.petid;
  }
  getPetInsId(): number {
    return this.petid;
  }

  setData(position: number, petid: number, showHp = false): void {
    this.position = position;
    this.petid = petid;
    this.showEffect(false);
    this.headholder.active = petid > 0;
    this.emptymark.active = !petid && !this.locked;
    this.bonusnode.y = showHp ? -13 : 0;
    if (!petid) return;
    this.head ??= this.makeHead();
    this.head.setData(petid);
    if (showHp) this.head.showPrisonLife();
    else this.head.hideProgress();
  }
  private makeHead(): pvelinehead {
    const node = this.headPrefab!();
    this.headholder.addChild(node);
    const head = node.getComponent(pvelinehead)!;
    head.setCallBack(this, () => this.onClickEvent());
    const drag = (phase: DragPhase) =>
      node.listen(phase, (event: TouchEvent) => {
        // Where a touch begins, others may want to know: it closes an open menu.
        if (phase !== 'touchstart') event.stopPropagation();
        if (phase === 'touchmove' && event.isTap) return;
        if (phase === 'touchstart') this.moves = 0;
        // Out of the place, even the hastiest finger drags.
        if (phase === 'touchmove') this.moves = this.node.hits(event.point) ? this.moves + 1 : DRAGGED;
        const { x, y } = phase === 'touchend' ? { x: 0, y: 0 } : this.headholder.toNode(event.point);
        if (phase !== 'touchstart') node.setPosition(x, y);
        this.onDrag?.(this, phase, event);
      });
    for (const phase of ['touchstart', 'touchmove', 'touchend'] as const) drag(phase);
    node.listen('touchcancel', (event: TouchEvent) => {
      node.setPosition(0, 0);
      this.onDrag?.(this, 'touchend', event);
    });
    return head;
  }

  setLockState(locked: boolean, need = ''): void {
    this.locked = locked;
    this.lockicon.active = locked;
    if (locked) this.emptymark.active = false;
    const [chapter, level] = need.split(':').map(Number);
    this.locklab.text = locked && chapter && level ? `${chapter}-${level}后开` : '';
  }

  onClickEvent(_event?: unknown, forced = false): void {
    if (this.locked || (this.petid && !forced && this.moves >= DRAGGED)) return;
    const occupied = this.petid > 0;
    this.onTap?.(this);
    if (occupied) this.setData(this.position, 0);
    else this.showEffect(!this.bEffClicked);
  }
  showEffect(shown: boolean): void {
    this.bEffClicked = shown;
    this.effect.active = shown;
  }

  /** Elements of whoever goes from here and of the foe whom he meets, 0 for nobody, and that foe's turn. */
  showEdge(own: number, foe: number, turn: number): void {
    this.beatsnode.active = beats(own, foe);
    this.fearsnode.active = beats(foe, own);
    this.foeicon.node.active = this.beatsnode.active || this.fearsnode.active;
    if (!this.foeicon.node.active) return;
    this.foeicon.picture = resmanager.elementPicture(foe);
    this.foeturn.text = String(turn);
  }

  clearAbilityData(): void {
    clearBonuses(this.abilities);
  }
  setAbilityData(line: number, attribute: number, value: number): void {
    writeBonus(this.abilities, line, attribute, value);
  }
}
