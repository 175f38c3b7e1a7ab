import type { item } from '../../common/item';
import { getBeautyName, getItemColor } from '../../data/datamanager';
import { Component, type Label, type Node, type Point, type TouchEvent } from '../../engine';

export interface Candidate {
  readonly id: number;
  /** Her charm in what the list is sorted by. */
  readonly charm: number;
  readonly chosen: boolean;
  /** A finger rests on her, or has left. */
  readonly onHold: (beauty: number, point: Point | null) => void;
}

const LONG = 0.5;

/** A beauty who may be sent on stage. */
export class pvebeautylistitem extends Component {
  cell!: item;
  namelab!: Label;
  charmlab!: Label;
  clickeff!: Node;

  candidate: Candidate | null = null;
  /** True after a long press, which only shows her details and doesn't choose her. */
  isHeld = false;

  override onLoad(): void {
    this.node.listen('touchstart', ({ point }: TouchEvent) => {
      this.isHeld = false;
      this.scheduleOnce(() => this.hold(point), LONG);
    });
    for (const end of ['touchend', 'touchcancel']) this.node.listen(end, () => this.release());
  }
  private hold(point: Point): void {
    this.isHeld = true;
    this.candidate?.onHold(this.candidate.id, point);
  }
  private release(): void {
    this.unscheduleAll();
    if (this.isHeld) this.candidate?.onHold(this.candidate.id, null);
  }

  updateItem(_index: number, candidate: Candidate): void {
    this.candidate = candidate;
    const { id, charm, chosen } = candidate;
    this.cell.setItem(id);
    this.namelab.text = getBeautyName(id);
    this.namelab.node.color = getItemColor(id);
    this.charmlab.text = String(charm);
    this.clickeff.active = chosen;
  }
}
