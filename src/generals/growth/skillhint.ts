import type { beautyskilldialog } from '../../beauties/beautyskilldialog';
import { type Node, type Point, stage } from '../../engine';
import { resmanager } from '../../shell/resmanager';

const DIALOG = 'beauty/beautyskilldialog';
/** How far it stands above the finger, and from the screen's edge. */
const [GAP, EDGE] = [20, 12];
const ABOVE = 100;

/** The note on a skill, beside the finger for as long as it rests there. Made when it is first wanted. */
export class skillhint {
  private dialog: beautyskilldialog | null = null;
  private wanted = false;

  get isShown(): boolean {
    return this.dialog?.node.active ?? false;
  }

  show(host: Node, point: Point, ...skill: Parameters<beautyskilldialog['setSkillID']>): void {
    this.wanted = true;
    resmanager.loadPrefabAsyn(DIALOG, (prefab) => {
      if (!this.wanted || !host.isValid) return;
      if (!this.dialog?.isValid) this.dialog = prefab().getComponent<beautyskilldialog>('beautyskilldialog')!;
      const { node } = this.dialog;
      if (node.parent !== host) host.addChild(node, ABOVE);
      node.active = true;
      this.dialog.setSkillID(...skill);
      this.place(host, point);
    });
  }
  /** To the upper right of the finger, but always on the screen. */
  private place(host: Node, { x, y }: Point): void {
    const { node } = this.dialog!;
    const room = (half: number, whole: number) => whole / 2 - half - EDGE;
    const [right, top] = [room(node.width / 2, stage.size.width), room(node.height / 2, stage.size.height)];
    const at = { x: Math.min(right, x + node.width / 2), y: Math.max(-top, Math.min(top, y + node.height / 2 + GAP)) };
    const { x: left, y: low } = host.toNode(at);
    node.setPosition(left, low);
  }
  hide(): void {
    this.wanted = false;
    if (this.dialog?.isValid) this.dialog.node.active = false;
  }
}
