/*
 * Moves a node and its descendants along keyed tracks. Starting a clip looks up the node of each
 * track once, in track order, and shows the pose at time zero. Each update then advances the time,
 * tells the events, wraps or ends the clip and writes the sampled values to the nodes. Without a
 * current clip an update does nothing.
 */
import { Component } from '../component';
import type { Ease } from '../figuredata';
import type { Node } from '../node';
import { guard } from '../report';
import { sample } from './figure';

type Animated = 'x' | 'y' | 'scaleX' | 'scaleY' | 'scale' | 'angle' | 'opacity' | 'width' | 'height';

/** How one property goes. */
export interface Course {
  /** Names of children, divided by slashes; '' is the node itself. */
  readonly path: string;
  readonly property: Animated;
  /**
   * At least one key, times ascending; an ease shapes the stretch from its own key to the next.
   */
  readonly keys: readonly (readonly [time: number, value: number, ease?: Ease])[];
}
export const course = (path: string, property: Animated, ...keys: Course['keys']): Course => ({ path, property, keys });

/** A motion of a node and its children, written down as keys. */
export interface Clip {
  readonly name: string;
  readonly seconds: number;
  readonly loop?: boolean;
  readonly tracks: readonly Course[];
  readonly events?: readonly { readonly time: number; readonly name: string }[];
}

/** Plays clips on its node. */
export class ClipPlayer extends Component {
  clips: Clip[] = [];
  /** Starts with the node. */
  first = '';
  speed = 1;
  onFinished: ((clip: string) => void) | null = null;
  onEvent: ((event: string) => void) | null = null;
  private clip: Clip | null = null;
  private time = 0;
  private nodes: (Node | null)[] = [];

  override onLoad(): void {
    if (this.first && !this.clip) this.play(this.first);
  }
  get playing(): string {
    return this.clip?.name ?? '';
  }
  play(name: string): boolean {
    const clip = this.clips.find((entry) => entry.name === name);
    if (!clip) return false;
    this.clip = clip;
    this.time = 0;
    // The empty path splits into one empty step, which keeps the node itself; a missing child
    // gives null, and its track is skipped.
    this.nodes = clip.tracks.map(({ path }) =>
      path.split('/').reduce<Node | null>((node, step) => (step ? (node?.getChild(step) ?? null) : node), this.node),
    );
    this.apply();
    return true;
  }
  stop(): void {
    this.clip = null;
  }
  override update(dt: number): void {
    const clip = this.clip;
    if (!clip) return;
    const from = this.time;
    this.time += dt * this.speed;
    for (const event of clip.events ?? []) {
      if (event.time >= from && event.time < this.time) guard(this.node.name, () => this.onEvent?.(event.name));
      // The handler may have stopped the clip or started another, whose time must not be touched
      // here.
      if (this.clip !== clip) return;
    }
    const ends = this.time >= clip.seconds && !clip.loop;
    // With a clip of 1 s, 1.05 becomes 0.05 in a loop and exactly 1 at the end; the 1 avoids a
    // remainder by zero.
    this.time = ends ? clip.seconds : this.time % (clip.seconds || 1);
    this.apply();
    if (!ends) return;
    // Cleared before the call, so that the handler can start the next clip.
    this.clip = null;
    this.onFinished?.(clip.name);
  }
  private apply(): void {
    this.clip!.tracks.forEach((track, i) => {
      const node = this.nodes[i];
      if (node) node[track.property] = sample(track.keys, this.time);
    });
  }
}
