import { type Action, Component, fadeTo, moveTo, type Node, tintTo } from '../../engine';

const CHANGE = 0.2;
const TAG = 990_003;
const [LIT, SHADED] = ['#ffffff', '#b29ec0'];
/** The middle of a body above its feet. */
const WAIST = 90;

/** While somebody strikes, the lamp stands on him and on his foe, and everybody else in the dusk. */
export class lanelight extends Component {
  dusk!: Node;
  /** For whoever acts, and for whom it is meant. */
  lamps!: readonly Node[];

  shine(acting: readonly (Node | null)[], everybody: readonly Node[]): void {
    this.change(this.dusk, fadeTo(CHANGE, 255));
    const seen = [...new Set(acting)];
    this.lamps.forEach((lamp, i) => {
      const holder = seen[i]?.parent;
      this.change(lamp, fadeTo(CHANGE, holder ? 255 : 0));
      if (holder) lamp.runAction(moveTo(CHANGE, holder.x, holder.y + WAIST), TAG);
    });
    for (const unit of everybody) this.tint(unit, seen.includes(unit) ? LIT : SHADED);
  }
  /** The evening is calm again. */
  rest(everybody: readonly Node[]): void {
    for (const node of [this.dusk, ...this.lamps]) this.change(node, fadeTo(CHANGE, 0));
    for (const unit of everybody) this.tint(unit, LIT);
  }
  private tint(unit: Node, colour: string): void {
    if (unit.color !== colour) this.change(unit, tintTo(CHANGE, colour));
  }
  private change(node: Node, action: Action): void {
    node.stopActionByTag(TAG);
    node.runAction(action, TAG);
  }
}
