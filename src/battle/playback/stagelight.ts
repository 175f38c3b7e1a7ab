import { Component, fadeTo, type Node, tintTo } from '../../engine';
import { AO_BEAUTY, AO_GENERAL, AO_REBOUND, type TAttackData } from '../../proto';

const CHANGE = 0.2;
const TAG = 990_002;
const [LIT, SHADED] = ['#ffffff', '#a892b4'];

const isSkill = ({ shinitype, iskillid }: TAttackData) => shinitype === AO_REBOUND || (shinitype === AO_GENERAL && iskillid > 0);

/** The dusk over everybody but the two who fight: deeper during a skill; a beauty who sings takes the lamp from her general. */
export class stagelight extends Component {
  rest!: Node;
  skill!: Node;
  /** The lamp stands on the right side's beauty; mirrored, on the left one's. */
  song!: Node;
  private seen: Node | null = null;
  private shaded: Node | null = null;

  /** For a record of a side and its general; without one the evening is calm again. */
  follow(record: TAttackData | null, isLeft = true, general: Node | null = null): void {
    const isSong = record?.shinitype === AO_BEAUTY;
    if (isSong) this.song.scaleX = (isLeft ? -1 : 1) * Math.abs(this.song.scaleX);
    this.show(isSong ? this.song : record && isSkill(record) ? this.skill : this.rest);
    this.shade(isSong ? general : null);
  }
  private show(sheet: Node): void {
    if (sheet === this.seen) return;
    this.seen = sheet;
    for (const node of [this.rest, this.skill, this.song]) this.change(node, fadeTo(CHANGE, node === sheet ? 255 : 0));
  }
  private shade(general: Node | null): void {
    if (general === this.shaded) return;
    if (this.shaded?.isValid) this.change(this.shaded, tintTo(CHANGE, LIT));
    if (general) this.change(general, tintTo(CHANGE, SHADED));
    this.shaded = general;
  }
  private change(node: Node, action: ReturnType<typeof fadeTo>): void {
    node.stopActionByTag(TAG);
    node.runAction(action, TAG);
  }
}
