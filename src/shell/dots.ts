import { getProfileDb } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Button, Component, fetchFile, guard, type Node, stage } from '../engine';
import { hasPrefab } from '../resources';
import type { Rule } from './dotrules';
import { createRedPoint } from './factories';

/**
 * Red points: the name of a button, and whether something waits behind it. A feature has its own in
 * src/<feature>/<feature>.dots.ts:
 *
 *   export const dots: DotRules = {
 *     btn_riddle: () => !hasGuessedToday(),
 *     'riddlepanel/btnAward': () => lamps() >= 10,
 *   };
 *
 * A name with a slash is a button's below a node of the other name: where the name alone could be anybody's. Where each row
 * has such a button, the rule is told whose it is asked about:
 *
 *     'riddlerow/btnAward': (button) => componentAbove<riddlerow>(button, 'riddlerow')?.isSolved ?? false,
 *
 * What a rule has to remember it keeps in a `sessionState`, which starts anew with the next log-in.
 */
export type DotRules = Readonly<Record<string, (button?: Node) => boolean>>;

/** Stays dark while nobody has built what opens behind the button: a scene, or a panel by its path below assets/prefabs. */
export const behind =
  (place: string, isDue: () => boolean): (() => boolean) =>
  () =>
    (stage.hasScene(place) || hasPrefab(place)) && isDue();

function isBelow(node: Node, name: string): boolean {
  for (let at = node.parent; at; at = at.parent) if (at.name === name) return true;
  return false;
}
/** The rule of a button that stands somewhere special comes before the one for all of its name. */
function ruleOf(node: Node, all: readonly Rule[] | undefined): Rule | undefined {
  return all?.find(({ above }) => above && isBelow(node, above)) ?? all?.find(({ above }) => !above);
}

/** Seconds in which a point appears on what has just come up. */
const LOOK = 0.2;
/** Share of a button's shorter side by which the point stands inside its corner. */
const INSET = 0.12;

/** Keeps the red points of whatever is on the screen: buttons are found by their names, so that no scene or panel calls it. */
export class dots extends Component {
  /** They know all features, so they are loaded with the player and not before. */
  private rules: ReadonlyMap<string, readonly Rule[]> | null = null;
  private loading = false;
  /** Something has changed since the last look: every rule is asked anew. */
  private changed = true;
  /** The points made so far, null where none was needed yet. */
  private readonly points = new WeakMap<Node, Node | null>();

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.onPulse, this);
    this.schedule(this.look, LOOK);
  }
  private onPulse(): void {
    this.changed = true;
  }

  private readonly look = (): void => {
    if (!stage.scene || !getProfileDb()) return;
    if (!this.rules) return this.load();
    this.visit(stage.scene, this.changed);
    this.changed = false;
  };
  private load(): void {
    if (this.loading) return;
    this.loading = true;
    void fetchFile(() => import('./dotrules')).then(({ rules }) => (this.rules = rules));
  }
  private visit(node: Node, all: boolean): void {
    if (!node.active) return;
    const rule = ruleOf(node, this.rules?.get(node.name));
    // A rule that looks at its node is asked each time, since a list's row may show something else by now.
    if (rule && (all || !this.points.has(node) || rule.isDue.length))
      this.show(node, guard(`the red point of ${node.name}`, () => rule.isDue(node)) ?? false);
    for (const child of node.children) this.visit(child, all);
  }
  private show(button: Node, isDue: boolean): void {
    let point = this.points.get(button) ?? null;
    if (isDue && !point) point = place(button);
    this.points.set(button, point);
    if (point) point.active = isDue;
  }
}

/** On the upper right corner of what the player sees as the button. */
function place(button: Node): Node | null {
  const face = button.getComponent(Button)?.sprite?.node ?? button;
  const { width, height, anchorX, anchorY } = face;
  const inset = INSET * Math.min(width, height);
  const corner = { x: width * (1 - anchorX) - inset, y: height * (1 - anchorY) - inset };
  const { x, y } = face === button ? corner : button.toNode(face.toWorld(corner));
  return createRedPoint(button, x, y);
}
