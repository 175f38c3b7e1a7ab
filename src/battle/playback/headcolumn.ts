import { heroStatus } from '../../data/constants';
import { type Action, Component, call, delay, moveTo, type Node, on, scaleTo, sequence, together } from '../../engine';
import type { actionfactory } from '../actions/actionfactory';
import { facing } from '../actions/places';
import { pause } from '../actions/steps';
import { head } from '../widgets/head';
import type { hero } from '../widgets/hero';

/** Heights of the places; who fights now has the first, larger one. */
const SLOTS = [295, 177, 75, -28, -131] as const;
const X = 2;
const LARGE = 1.37;
const MOVE = 0.2;

const scaleOfSlot = (slot: number): number => (slot === 0 ? LARGE : 1);

/** The heads of a side, in the order in which they fight: the first is on stage, the fallen gather at the end. */
export class headcolumn extends Component {
  isLeft = true;
  /** Tells who comes next, as long as there is somebody. */
  next!: Node;
  /** By place in the column. */
  private heads: Node[] = [];
  factory!: actionfactory;
  unitAt!: (index: number) => hero | null;

  override update(): void {
    this.next.active = this.headAt(1)?.isDied() === false;
  }
  all(): readonly Node[] {
    return this.heads;
  }
  add(face: Node): void {
    this.node.addChild(face);
    this.heads.push(face);
  }
  private headAt(slot: number): head | null {
    return this.heads[slot]?.getComponent(head) ?? null;
  }
  private unitOf(slot: number): hero | null {
    const found = this.headAt(slot);
    return found && this.unitAt(found.getFightIdx());
  }
  /** Where the head of a unit hangs now; -1 when it has none. */
  slotOf(index: number): number {
    return this.heads.findIndex((node) => node.getComponent(head)?.getFightIdx() === index);
  }
  place(node: Node, slot: number): void {
    node.setPosition(X, SLOTS[slot] ?? 0);
    node.scale = scaleOfSlot(slot);
  }
  setProgress(slot: number, ratio: number): void {
    const known = this.headAt(slot);
    known?.setProgress(ratio);
    // The first fighter's life is shown by the large bar above.
    if (slot === 0 && ratio > 0) known?.showProgress(false);
  }

  /** The last place before the fallen. */
  getLeavePos(): number {
    const last = this.heads.length - 1;
    const living = last - this.heads.filter((node) => node.getComponent(head)?.isDied()).length;
    return living < 0 ? last : living;
  }

  private moveHead(node: Node, slot: number, then: () => void): Action {
    const motion = together(moveTo(MOVE, X, SLOTS[slot] ?? 0), scaleTo(MOVE, scaleOfSlot(slot)));
    return sequence(on(node, motion), call(then));
  }

  /** Whoever fought last makes room for the next, unless he stays. Two who fell together go together. */
  rotate(): Action {
    const before = this.unitOf(0);
    const status = before?.getHeroStatus();
    if (status !== heroStatus.Dead && status !== heroStatus.Leave) return pause();
    const dead = status === heroStatus.Dead;
    const last = dead ? this.heads.length - 1 : this.getLeavePos();
    const going = this.heads.length > 1 && this.unitOf(1)?.getHeroStatus() === heroStatus.Dead ? 2 : 1;
    const old = this.heads.slice(0, last + 1);
    const rest = this.heads.slice(last + 1);
    const order = [...old.slice(going), ...old.slice(0, going)];
    this.heads = [...order, ...rest];
    const moves = order.map((node, slot) =>
      this.moveHead(node, slot, () => {
        const face = node.getComponent(head)!;
        if (node === old[0]) {
          face.showProgress(true);
          if (dead) face.setProgress(0);
          else face.setLeave();
        } else if (going === 2 && node === old[1]) face.setProgress(0);
        else if (slot === 0) {
          if (face.isLeave()) face.reRoundIn();
          face.showProgress(false);
        }
      }),
    );
    return together(dead ? this.change(2) : pause(), ...moves, this.change(1));
  }
  /** Light runs over the first place. */
  private change(kind: 1 | 2): Action {
    const place = { x: 0, y: SLOTS[0] };
    return this.factory.effect(`changehead0${kind}`, place, { parent: this.node, scaleX: facing(this.isLeft), noFade: true });
  }

  /** An effect over a place of the column, in the factory's space. */
  private over(slot: number, name: string, looks: Parameters<actionfactory['effect']>[2] = {}): Action {
    return this.factory.effect(name, { x: X + this.node.x, y: SLOTS[slot] + this.node.y }, { noFade: true, ...looks });
  }
  private pop(slot: number, effect: Action): Action {
    if (slot === 0) return effect;
    const node = this.heads[slot];
    return sequence(together(on(node, scaleTo(MOVE, LARGE)), effect), on(node, scaleTo(MOVE, 1)));
  }
  private help(slot: number, small = slot > 0): Action {
    return this.over(slot, small ? 'block02' : 'block', { key: 'headhelpani', index: small ? 1 : 0 });
  }

  helpAction(current: number, helper: number): Action {
    const [a, b] = [this.slotOf(current), this.slotOf(helper)];
    if (a < 0 || b < 0 || a === b) return pause();
    const popping = a === 0 ? b : a;
    return together(this.pop(popping, this.help(popping)), this.help(popping === a ? b : a));
  }
  recoverAction(index: number, help = false, revival = false): Action {
    const slot = this.slotOf(index);
    if (slot < 0) return pause();
    if (revival) return this.pop(slot, this.over(slot, 'grouprevive02', { key: 'groupreviveani', index: 1 }));
    return this.pop(slot, help ? this.help(slot, true) : this.over(slot, 'groupblood', { key: 'recoverhp' }));
  }
  /** The next in line takes part of a blow. */
  shareAction(sharedHp: number): Action {
    const node = this.heads[1];
    if (!node) return pause();
    const aside = { x: 50 * facing(this.isLeft), y: -50 };
    const effect = this.factory.effect(
      'diversion',
      { x: 0, y: 0 },
      { key: 'diversioneff', scaleX: facing(this.isLeft), noFade: true },
    );
    const number = this.factory.createNumberAction(node, sharedHp, this.isLeft, false, aside);
    return sequence(together(on(node, scaleTo(MOVE, LARGE)), effect, number), on(node, scaleTo(MOVE, 1)));
  }
  /** One comes on in the place of another. */
  exchangeAction(outgoing: number, incoming: number): Action {
    const [o, i] = [this.slotOf(outgoing), this.slotOf(incoming)];
    if (o < 0 || i < 0 || o === i) return pause();
    const [out, into] = [this.heads[o], this.heads[i]];
    [this.heads[o], this.heads[i]] = [into, out];
    const swap = (node: Node, from: number, to: number) => {
      const size = from === 0 ? 1.3 : 1;
      const effect = this.over(from, 'exchangearrry', { key: 'exchangeeff', scaleX: size, scaleY: size, noFade: false });
      const settle = () => {
        const face = node.getComponent(head)!;
        if (to !== 0) face.showProgress(true);
        if (from === 0) face.setLeave();
        if (to !== 0) return;
        if (face.isLeave()) face.reRoundIn();
        face.showProgress(false);
      };
      return sequence(
        together(
          effect,
          sequence(
            delay(0.1),
            this.moveHead(node, to, () => {}),
          ),
        ),
        call(settle),
      );
    };
    return together(swap(out, o, i), swap(into, i, o));
  }
}
