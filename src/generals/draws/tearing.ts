import { Component, call, Figure, fadeTo, moveTo, type Node, place, scaleTo, sequence, together } from '../../engine';

const FLIGHT = 0.5;
/** The sheet is ripped off briskly. */
const HASTE = 2;
const VEIL = 170;

/** The sheet that is torn off: it flies from its wall to the middle of the darkened screen, and rips. */
export class tearing extends Component {
  veil!: Node;
  /** By the number of their wall, from 1. */
  papers!: Node[];
  /** The wall whose sheet is here; 0 for none. */
  wall = 0;
  private onRipped: (() => void) | null = null;
  /** Where the sheet has hung. */
  private gap: Node | null = null;

  override onLoad(): void {
    for (const paper of this.papers) paper.getComponent(Figure)!.timeScale = HASTE;
    for (const paper of this.papers) paper.listen('complete', () => this.onRipped?.());
  }

  /** Lifts the sheet off its place on the wall. */
  fly(wall: number, from: Node, onArrived: () => void): void {
    this.reset();
    this.wall = wall;
    this.gap = from;
    from.opacity = 0;
    this.node.active = true;
    this.veil.opacity = 0;
    this.veil.runAction(fadeTo(FLIGHT, VEIL));
    const paper = this.papers[wall - 1];
    paper.active = true;
    const { x, y } = this.node.toNode(from.toWorld({ x: 0, y: 0 }));
    const { width } = paper.getComponent(Figure)!.data ?? paper;
    paper.scale = from.width / width;
    paper.runAction(
      sequence(place(x, y), together(moveTo(FLIGHT, 0, 0, 'sineInOut'), scaleTo(FLIGHT, 1, 1, 'sineInOut')), call(onArrived)),
    );
  }

  rip(onRipped: () => void): void {
    this.onRipped = onRipped;
    this.papers[this.wall - 1]?.getComponent(Figure)?.play('dilacerate');
  }

  /** All sheets hang on their walls again. */
  reset(): void {
    this.onRipped = null;
    this.wall = 0;
    this.gap?.runAction(fadeTo(0.3, 255));
    this.gap = null;
    this.node.active = false;
    for (const paper of this.papers) {
      paper.stopAllActions();
      paper.getComponent(Figure)?.stop();
      paper.active = false;
    }
  }
}
