import type { beauty } from '../../beauties/beauty';
import { EMBATTLE_BEAUTY_IDS, petType } from '../../data/constants';
import { getBeautyCharacter } from '../../data/datamanager';
import type { Node } from '../../engine';
import { bigskillctrl } from './bigskillctrl';

const SIZE = 0.8;
const RING_X = 482;

/** The cut-in of the meteor battlefield: its five beauties, and a ring on the side that they sing for. */
export class embattlemeteorctrl extends bigskillctrl {
  nodeHuan!: Node[];
  /** By their anchors, and used again. */
  private readonly singers: (beauty | null)[] = [];

  override onLoad(): void {
    this.setBeautyList(EMBATTLE_BEAUTY_IDS);
  }

  setBeautyList(ids: readonly number[]): void {
    for (const [i, anchor] of this.posnode.entries()) {
      if (!ids[i]) return;
      this.singers[i] ??= this.invite(ids[i], anchor);
      const singer = this.singers[i];
      if (!singer) continue;
      singer.setData(ids[i]);
      singer.node.active = true;
    }
  }
  private invite(id: number, anchor: Node): beauty | null {
    const node = getBeautyCharacter(id, petType.petBody);
    if (!node) return null;
    node.scale = SIZE;
    anchor.addChild(node);
    return node.getComponent<beauty>('beauty');
  }

  setIsRight(isRight: boolean): void {
    for (const ring of this.nodeHuan) ring.x = isRight ? RING_X : -RING_X;
  }
  playAnim(): void {}
}
