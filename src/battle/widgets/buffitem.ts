import { getNumberValue } from '../../data/configdata';
import { Component, Label, type Node, NodePool, type Sprite } from '../../engine';
import { type Prefab, resmanager } from '../../shell/resmanager';
import { buffattlab } from './buffattlab';

const LABELS = 3;
/** Values in hundredths of a percent, and values that aren't told; others are points. */
const [RATE, UNTOLD] = [2, 3];
const [LOSS, GAIN] = ['#ff0000', '#00ff00'];

/** One icon for all buffs that look alike: the rounds that are left, and what they change. */
export class buffitem extends Component {
  bufficon!: Sprite;
  turnlab!: Label;
  attnode!: Node;
  attlabPrefab?: Prefab;
  iconres = 0;
  /** Rounds of each effect; a list when the same one was put up more than once. */
  buffattmap = new Map<number, number | number[]>();
  maxturnnum = 0;
  private readonly labels = new NodePool();

  getBuffUniqueId(skill: number, buff: number): number {
    return 100 * skill + buff;
  }

  setData(skill: number, buff: number, turns: number, valueKind: number, value: number): void {
    this.resetBuffItem();
    this.iconres = getNumberValue('buff', buff, 'icon');
    const name = `buff${String(this.iconres).padStart(2, '0')}`;
    this.bufficon.picture = resmanager.picture('buff', name);
    this.addOneAttInfo(skill, buff, turns, valueKind, value);
  }
  resetBuffItem(): void {
    this.maxturnnum = 0;
    this.buffattmap.clear();
    for (const label of this.attnode.children.slice()) this.labels.put(label);
    while (this.labels.size < LABELS) this.labels.put(this.attlabPrefab!());
  }

  addOneAttInfo(skill: number, buff: number, turns: number, valueKind: number, value: number): void {
    const key = this.getBuffUniqueId(skill, buff);
    const known = this.buffattmap.get(key);
    this.buffattmap.set(key, known === undefined ? turns : [known, turns].flat());
    const label = this.takeLabel();
    if (label) {
      this.attnode.addChild(label);
      label.getComponent(buffattlab)?.setTag(key);
      this.write(label, valueKind, value);
    }
    this.manageTurn(turns);
  }
  /** A fourth effect takes the place of the oldest. */
  private takeLabel(): Node | null {
    if (!this.labels.size && this.attnode.children.length) this.labels.put(this.attnode.children[0]);
    return this.labels.get();
  }
  private write(node: Node, valueKind: number, value: number): void {
    const label = node.getComponent(Label);
    if (!label) return;
    const shown = valueKind === RATE ? value / 100 : value;
    node.color = shown < 0 ? LOSS : GAIN;
    label.text = !shown || valueKind === UNTOLD ? '' : `${shown > 0 ? '+' : ''}${shown}${valueKind === RATE ? '%' : ''}`;
  }

  checkIfSameTypeBuff(buff: number): boolean {
    return getNumberValue('buff', buff, 'icon') === this.iconres;
  }
  checkIfMutiSameBuff(): boolean {
    return [...this.buffattmap.values()].some(Array.isArray);
  }

  /** What the battle says of a buff's rounds; an icon without any left goes. */
  updateInfo(skill: number, buff: number, turnsLeft: number): void {
    const key = this.getBuffUniqueId(skill, buff);
    if (turnsLeft <= 0) this.removeOneAttInfo(skill, buff);
    if (!this.buffattmap.size) return this.node.removeFromParent();
    if (turnsLeft > 0 && typeof this.buffattmap.get(key) === 'number') this.buffattmap.set(key, turnsLeft);
    this.maxturnnum = this.longestSingle();
    if (!this.checkIfMutiSameBuff()) this.manageTurn(turnsLeft);
  }
  private longestSingle(): number {
    return Math.max(0, ...[...this.buffattmap.values()].filter((turns) => typeof turns === 'number'));
  }

  /** A round is over for effects that were put up more than once. */
  updateSameBuffInfo(): void {
    this.maxturnnum = this.longestSingle();
    for (const [key, turns] of this.buffattmap) {
      if (typeof turns === 'number') continue;
      const left = turns.map((turn) => turn - 1).filter((turn) => turn >= 1);
      this.buffattmap.set(key, left);
      this.maxturnnum = Math.max(this.maxturnnum, ...left);
    }
    this.manageTurn(0);
  }

  removeOneAttInfo(skill: number, buff: number): void {
    const key = this.getBuffUniqueId(skill, buff);
    const turns = this.buffattmap.get(key);
    const over = Array.isArray(turns) ? turns.findIndex((turn) => turn <= 1) : -1;
    const left = Array.isArray(turns) ? turns.filter((_, i) => i !== over) : [];
    if (left.length) this.buffattmap.set(key, left);
    else this.buffattmap.delete(key);
    const labels = this.attnode.children.filter((node) => node.getComponent(buffattlab)?.getTag() === key);
    for (const label of labels.slice(left.length)) this.labels.put(label);
  }

  /** As long as the battle hasn't ended an effect, its last round is on. */
  manageTurn(turns: number): void {
    this.maxturnnum = Math.max(this.maxturnnum, turns);
    this.turnlab.text = String(Math.max(1, this.maxturnnum));
  }

  override onDestroy(): void {
    this.labels.clear();
  }
}
