import { getServerTime } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { getActiveSplitTime } from '../data/times';
import { userEvent } from '../data/userevent';
import { Component, type Label, type Node } from '../engine';
import type { openlimit } from '../shell/widgets/openlimit';
import { type Entrance, entrances, isClosed, lockOf } from './entrances';

/** What is still closed to the player stands in the shade. */
const SHADE = 170;
/** Seconds for which the city stays as it is when a day begins: most of what ends then goes on, but that is still to be heard. */
const DAYBREAK = 10;

/** A house or a medal of the city: it comes and goes with its feature, and shows how long it runs or from which level on. */
export class entrance extends Component {
  /** The board or the plate. */
  face!: Node;
  lblName!: Label;
  lblNote?: Label;
  lock?: openlimit;
  /** What comes and goes where the house itself stays: who taps it then is told why it is closed. */
  sign?: Node;
  /** Pictures on the plate, of which one is shown. */
  icons?: readonly Node[];
  /** Where the buttons lead; another city may have other ways. */
  ways: Readonly<Record<string, Entrance>> = entrances;

  override onLoad(): void {
    const follow = () => getServerTime() - getActiveSplitTime(getServerTime()) < DAYBREAK || this.refresh();
    for (const event of [userEvent.pulse, userEvent.refreshDivinationEnter]) registeNotificationCenter(event, follow, this);
  }
  override start(): void {
    this.refresh();
  }

  refresh(): void {
    const way = this.ways[this.node.name];
    if (!way) return;
    const sign = this.sign ?? this.node;
    sign.active = way.shown?.() ?? true;
    if (!sign.active) return;
    this.face.opacity = (isClosed(way) || way.quiet?.()) && !this.isLit ? SHADE : 255;
    if (way.title) this.lblName.text = way.title();
    for (const [i, icon] of this.icons?.entries() ?? []) icon.active = i === (way.icon?.() ?? 0);
    if (this.lblNote) this.showNote(this.lblNote, way.note?.() ?? '');
    if (this.lock) this.showLock(this.lock, this.isLit ? 0 : lockOf(way));
  }
  /** A guide leads there, whatever level it takes otherwise. */
  light(): void {
    this.isLit = true;
    this.refresh();
  }
  private isLit = false;
  private showNote(label: Label, note: string): void {
    label.text = note;
    // Where nothing is written, nothing belongs to the medal.
    label.node.active = note !== '';
  }
  private showLock(lock: openlimit, level: number): void {
    lock.node.active = level > 0;
    lock.node.opacity = SHADE;
    if (level) lock.setData(level);
  }
}
