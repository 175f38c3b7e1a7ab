import { Dirty } from '../engine/component';
import type { Node } from '../engine/node';
import { stage } from '../engine/stage';
import { Label } from '../engine/widgets/label';

/** What has moved in so many frames, with pauses of at most `PAUSE` seconds, counts as moving by itself for ever. */
const MANY = 20;
const PAUSE = 3;

interface Move {
  count: number;
  time: number;
  /** Whether the node lies below the veil; null until it has moved often enough to be checked. */
  below: boolean | null;
}

/** While a panel's veil covers the scene, things below it that move by themselves are held still. Single changes still show. */
class Stillness {
  private veil: Node | null = null;
  private moves = new WeakMap<Node, Move>();
  private readonly held = new Map<Node, number>();

  /** Whether the change waits until the veil lifts. */
  holds(node: Node, changes: number): boolean {
    if (!this.veil || changes & Dirty.Tree) return false;
    let move = this.moves.get(node);
    if (!move) this.moves.set(node, (move = { count: 0, time: stage.time, below: null }));
    if (move.below === null) {
      move.count = stage.time - move.time > PAUSE ? 1 : move.count + 1;
      move.time = stage.time;
      if (move.count >= MANY) move.below = liesBelow(node, this.veil);
    }
    // A changed text below the panel may answer what the player does in it, so it is drawn.
    if (move.below && changes & Dirty.Looks && node.getComponent(Label)) return false;
    if (move.below) this.held.set(node, changes | (this.held.get(node) ?? 0));
    return move.below ?? false;
  }

  /** Gives the changes that were held back, once the topmost veil is another one or gone. */
  catchUp(): Iterable<[Node, number]> {
    // Fights go on below an open panel, so nothing is held still there.
    const veil = (stage.isLively ? null : stage.veils.at(-1)) ?? null;
    if (veil === this.veil) return [];
    this.veil = veil;
    this.moves = new WeakMap();
    const held = [...this.held];
    this.held.clear();
    return held;
  }

  /** Whether a node that moves in the renderer only is to stand still, too. */
  covers(node: Node): boolean {
    return this.veil !== null && liesBelow(node, this.veil);
  }
}
export const stillness = new Stillness();

function liesBelow(node: Node, veil: Node): boolean {
  const way: Node[] = [];
  for (let at: Node | null = veil; at; at = at.parent) way.push(at);
  let child = node;
  for (let at: Node | null = node; at; at = at.parent) {
    const step = way.indexOf(at);
    if (step >= 0) return at !== node && step > 0 && at.children.indexOf(child) < at.children.indexOf(way[step - 1]);
    child = at;
  }
  const trees = stage.trees();
  return trees.indexOf(child) < trees.indexOf(way.at(-1)!);
}
