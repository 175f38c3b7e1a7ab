import { AlphaFilter, type Container } from 'pixi.js';
import type { Component, Visual } from '../engine/component';
import { Dirty } from '../engine/component';
import type { Node } from '../engine/node';
import { guard } from '../engine/report';
import { stage } from '../engine/stage';
import { Mask } from '../engine/widgets/mask';
import { Pane } from './pane';

/** Shows one visual of a node. */
export interface Part {
  /** What it draws with; stands below the node's children. None for parts that change or paint the node's view itself. */
  readonly display: Container | null;
  /** Brings it in line after the node or the visual has changed. */
  refresh(): void;
  free(): void;
}

type Maker = (visual: never, view: View) => Part;
/** Each file in `visuals` tells which components it shows, and how. */
const makers = Object.values(
  import.meta.glob<Record<string, readonly [new () => Visual, Maker]>>('./visuals/*.ts', { eager: true }),
).flatMap((module) => Object.values(module));

/** Makers by class, subclasses included; null for components that show nothing. */
const known = new Map<unknown, Maker | null>();
function makerOf(component: Component): Maker | null {
  let maker = known.get(component.constructor);
  if (maker === undefined) {
    maker = makers.find(([type]) => component instanceof type)?.[1] ?? null;
    known.set(component.constructor, maker);
  }
  return maker;
}

/** Contents with more children than this are only drawn where their window shows them. */
const LONG = 24;
/** Room around a node's box for what it draws outside of it. */
const MARGIN = 80;

interface Box {
  readonly left: number;
  readonly right: number;
  readonly bottom: number;
  readonly top: number;
}

function isIn(node: Node, box: Box): boolean {
  const { width, height } = node;
  // The children of a node without a size may be anywhere.
  if (width === 0 || height === 0) return true;
  const [w, h] = [width * Math.abs(node.scaleX), height * Math.abs(node.scaleY)];
  const [x, y] = [node.x - node.anchorX * w, node.y - node.anchorY * h];
  return x < box.right && x + w > box.left && y < box.top && y + h > box.bottom;
}

const NONE: readonly never[] = [];

/** A node on the screen. */
export class View extends Pane {
  private parts: readonly Part[] = NONE;
  private shown: readonly Component[] = NONE;
  /** Off the screen since before the last sweep. */
  rested = false;
  /** Fades as a single picture, so that its parts don't show through each other. */
  isSolid = false;
  private veil: AlphaFilter | null = null;

  constructor(readonly node: Node) {
    super();
    node.view = this;
    this.update(Dirty.Place | Dirty.Pose | Dirty.Looks | Dirty.Tree);
  }

  update(changes: number): void {
    const { node } = this;
    let dirty = changes;
    if (dirty & Dirty.Place) this.position.set(node.x, -node.y);
    if (dirty & Dirty.Pose) {
      if (this.scale.x !== node.scaleX || this.scale.y !== node.scaleY) this.scale.set(node.scaleX, node.scaleY);
      if (node.angle !== 0 || this.rotation !== 0) this.rotation = (-node.angle * Math.PI) / 180;
      if (this.alpha === 0 && node.opacity > 0) dirty |= Dirty.Looks;
      this.fade(node.opacity / 255);
      this.visible = node.active;
    }
    if (dirty & Dirty.Looks) {
      this.matchParts();
      for (const part of this.parts) guard(node.name, () => part.refresh());
    }
    if (dirty & Dirty.Tree || (dirty & (Dirty.Place | Dirty.Pose) && this.window())) this.matchChildren();
  }

  /** Follows a node that has moved and not changed otherwise. */
  place(): void {
    const { node } = this;
    this.position.set(node.x, -node.y);
    if (node.children.length >= LONG && this.window()) this.matchChildren();
  }

  private fade(opacity: number): void {
    const veiled = this.isSolid && opacity > 0 && opacity < 1;
    this.alpha = veiled ? 1 : opacity;
    if (veiled !== Boolean(this.veil)) {
      this.veil = veiled ? new AlphaFilter({ alpha: opacity, resolution: 'inherit', antialias: 'inherit' }) : null;
      this.filters = this.veil ? [this.veil] : [];
    }
    if (this.veil) this.veil.alpha = opacity;
  }

  /** The part of a long content that its window shows, in the content's space; null when all of it is drawn. */
  private window(): Box | null {
    const { node } = this;
    const frame = node.parent;
    if (node.children.length < LONG || node.angle !== 0 || !frame?.getComponent(Mask)) return null;
    const left = (-frame.anchorX * frame.width - node.x) / node.scaleX;
    const bottom = (-frame.anchorY * frame.height - node.y) / node.scaleY;
    return {
      left: left - MARGIN,
      bottom: bottom - MARGIN,
      right: left + frame.width / node.scaleX + MARGIN,
      top: bottom + frame.height / node.scaleY + MARGIN,
    };
  }

  /** A child that has no view has changed: it may have come into sight. */
  childChanged(): void {
    if (this.window()) this.matchChildren();
  }

  private matchParts(): void {
    const { components } = this.node;
    let count = 0;
    for (const component of components) {
      if (component.enabled && makerOf(component) && this.shown[count++] !== component) count = -1e9;
    }
    if (count === this.shown.length) return;
    for (const part of this.parts) {
      part.display?.removeFromParent();
      part.free();
    }
    this.shown = components.filter((component) => component.enabled && makerOf(component));
    this.parts = this.shown.map((component) => makerOf(component)!(component as never, this));
    this.hangParts();
  }

  /** Puts what the parts draw with in the right order, also after a part has replaced it. */
  hangParts(): void {
    let at = 0;
    for (const part of this.parts) if (part.display) this.addChildAt(part.display, at++);
  }
  isLowest(part: Part): boolean {
    return part === this.parts[0];
  }

  /** Only what is active has a place on the screen; the rest needs neither pictures nor letters. */
  private matchChildren(): void {
    const window = this.window();
    const isWanted = (child: Node) => child.active && (!window || isIn(child, window));
    const wanted = this.node.children.filter(isWanted);
    const first = this.parts.reduce((count, part) => count + (part.display ? 1 : 0), 0);
    for (let i = this.children.length - 1; i >= first; i--) {
      const child = this.children[i];
      if (child instanceof View && (child.node.parent !== this.node || !isWanted(child.node))) {
        this.removeChildAt(i);
        child.leave();
      }
    }
    for (let i = 0; i < wanted.length; i++) {
      const view = viewOf(wanted[i]);
      if (this.children[first + i] !== view) this.addChildAt(view, first + i);
    }
  }

  /** Taken off the screen: nodes that live on (in a pool, say) keep their view for a while. */
  leave(): void {
    this.rested = false;
    if (this.node.isValid) resting.add(this);
    else this.free();
  }

  free(): void {
    for (const part of this.parts) part.free();
    this.parts = NONE;
    for (const child of this.children.slice()) if (child instanceof View && child.node.view === child) child.free();
    if (this.node.view === this) this.node.view = null;
    resting.delete(this);
    this.destroy({ children: true });
  }
}

export function viewOf(node: Node): View {
  return node.view instanceof View ? node.view : new View(node);
}

const resting = new Set<View>();

/** Whether the node outlives scenes. Such nodes appear between two scenes, when there is the least time to paint them. */
const outlivesScenes = (node: Node): boolean => (node.parent ? outlivesScenes(node.parent) : stage.persistent.includes(node));

/**
 * Frees the views of nodes that are gone or have been off the screen since the last call; with `all`, of all that are off it.
 * Returns the views that are off the screen but kept.
 */
export function sweepViews(all = false): readonly View[] {
  for (const view of [...resting]) {
    if (view.parent) resting.delete(view);
    else if (!view.node.isValid || ((all || view.rested) && !outlivesScenes(view.node))) view.free();
    else view.rested = true;
  }
  return [...resting];
}
