import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component, call, input, moveTo, type Node, type RichText, sequence, stage } from '../engine';
import type { TMsgTitleDb } from '../proto';
import { isSceneCovered } from '../shell/blacklayer';
import { isHonorShown } from '../shell/factories';
import { textOf } from '../shell/widgets/runhorselab';
import { findClearing } from './clearing';

const PASSES = 3;
const HEIGHT = 2;
/** Of the window over the text. */
const [LEAST, MOST] = [200, 560];
/** What the bar has beside it, half of it for the drum. */
const ENDS = 60;
/** Seconds until a scene has put up what it shows at once, and what follows it; and after which it may have put up something else. */
const [BUILT, COMPLETE, CHANGED] = [0.4, 1, 3];

/** News of the zone that cross the screen where they cover least, each of them three times. They stay over all scenes. */
export class worldrunhorse extends Component {
  runhorsenode!: Node;
  runhorselab!: RichText;
  /** Window over the text; its right edge is where a message starts. */
  runhorselabnode!: Node;
  /** The window's left edge. */
  left!: Node;
  drum!: Node;
  /** Twice the seconds of one pass. */
  rate = 25;
  private queue: TMsgTitleDb[] | null = null;
  private running: TMsgTitleDb | null = null;
  private startX = 0;
  /** The next message may start. */
  private armed = false;
  private started = false;
  /** The scene on which there is a place for the bar. */
  private placedOn: Node | null = null;
  /** When its place was looked over, by the stage's clock. */
  private lookedAt = 0;

  /** New messages, or a scene that shows them. What is on its way goes on. */
  showRunhorse(): void {
    this.queue = getUserDb('vWorldRunHorseMsg');
    const waits = Boolean(this.queue?.length);
    this.runhorsenode.active = waits;
    if (!waits) return;
    postEvent(userEvent.beginStateWorldrunhorse);
    this.schedule(this.place, CHANGED, undefined, BUILT);
    this.scheduleOnce(() => this.place(), COMPLETE);
    this.rate = 25;
    if (this.started) return;
    this.started = true;
    this.armed = true;
    this.startX = this.runhorselabnode.width;
    this.runhorselab.node.stopAllActions();
    this.runhorselab.node.setPosition(this.startX, HEIGHT);
  }

  override update(): void {
    this.makeWay();
    if (!this.armed || !this.queue) return;
    if (this.queue.length) return this.run();
    if (!this.runhorsenode.active) return;
    this.runhorsenode.active = false;
    postEvent(userEvent.endStateWorldrunhorse);
  }

  /** Neither what the player has opened nor what he has achieved is covered; the news go on behind it. */
  private makeWay(): void {
    const isHidden = isSceneCovered() || isHonorShown() || this.placedOn !== stage.scene;
    const comesBack = !isHidden && !this.runhorsenode.opacity;
    this.runhorsenode.opacity = isHidden ? 0 : 255;
    this.runhorselabnode.active = !isHidden;
    // The scene may have put up more since it was covered, or a touch may have opened something, which stands by now.
    const opened = input.lastTouch + BUILT;
    if (comesBack || (this.lookedAt < opened && opened < stage.time)) this.place();
  }

  private readonly place = (): void => {
    this.lookedAt = stage.time;
    const { node, runhorsenode } = this;
    const hasPlace = this.placedOn === stage.scene;
    if (hasPlace && !(runhorsenode.active && runhorsenode.opacity)) return;
    const { x, y } = findClearing(runhorsenode.width, runhorsenode.height, hasPlace ? node : null);
    node.setPosition(x, y);
    this.placedOn = stage.scene;
  };
  /** The bar is as long as what it says. */
  private fit(words: number): void {
    const width = Math.max(LEAST, Math.min(MOST, words));
    this.startX = this.runhorselabnode.width = width;
    this.runhorsenode.width = width + ENDS;
    this.left.x = -width / 2;
    this.drum.x = (ENDS - 8 - this.runhorsenode.width) / 2;
  }

  private run(): void {
    this.armed = false;
    this.running = this.queue?.[0] ?? null;
    const text = this.getContent();
    // Nothing to read: the next one gets its turn.
    if (!text) return this.next();
    this.runhorselab.text = text;
    const { node } = this.runhorselab;
    // The message lies over everything, and lets touches through.
    node.unlisten('touchend');
    this.fit(node.width);
    node.setPosition(this.startX, HEIGHT);
    if (this.placedOn === stage.scene) this.place();
    const back = call(() => void node.setPosition(this.startX, HEIGHT));
    const pass = () => [moveTo(this.rate / 2, this.startX - node.width - this.runhorselabnode.width, HEIGHT), back];
    node.runAction(
      sequence(
        ...Array.from({ length: PASSES }, pass).flat(),
        call(() => this.next()),
      ),
    );
  }
  private next(): void {
    // After a new log-in the queue is another one, whose first message hasn't been shown yet.
    if (this.queue?.[0] === this.running) this.queue?.shift();
    this.armed = true;
  }

  /** What the first message says; empty when nobody knows its template. */
  getContent(): string {
    return this.queue?.length ? textOf(this.queue[0]) : '';
  }
}
