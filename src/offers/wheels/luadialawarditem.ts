import type { item } from '../../common/item';
import { Component, type Node, type Picture, type Sprite } from '../../engine';
import { add, image } from '../../kit';
import type { TLuckyTurnTableHighDetail } from '../../proto';

/** The crown stands so far beside the middle of its place. */
const ASIDE = -7.8;

/** One place on the square of lamps, with its prize; the first is the crown, on which the panel itself draws. */
export class luadialawarditem extends Component {
  nodeBotton!: Node;
  nodeItem!: Node;
  nodeTop!: Node;
  nodeJiao!: Node;
  cell!: item;
  sprfBigAwardBg!: Picture;
  /** Lamps of the crown and of the other places, and the ground of an ordinary place. */
  sprfSelectFrame!: readonly [Picture, Picture, Picture];
  sprfFloorBg!: Picture;
  private lamp!: Sprite;

  setItem(index: number, { iitemid, iitemnum, bisfloor }: TLuckyTurnTableHighDetail): void {
    const [crownLamp, lamp, ground] = this.sprfSelectFrame;
    const isCrown = index === 0;
    add(this.nodeBotton, !bisfloor && image(ground));
    this.lamp = image(isCrown ? crownLamp : lamp, { name: 'lamp', x: isCrown ? ASIDE : 0 });
    add(isCrown ? this.nodeBotton : this.nodeTop, this.lamp);
    add(this.nodeBotton, isCrown && image(this.sprfBigAwardBg), bisfloor && image(this.sprfFloorBg));
    this.nodeJiao.active = bisfloor;
    this.cell.node.active = !isCrown;
    if (!isCrown) {
      this.cell.setItem(iitemid, iitemnum);
      this.cell.setBgVisible(true);
    }
    this.setSelect(false);
  }
  setSelect(on: boolean): void {
    this.lamp.node.active = on;
  }
  getTop(): Node {
    return this.nodeTop;
  }
  getBotton(): Node {
    return this.nodeBotton;
  }
  getItem(): Node {
    return this.nodeItem;
  }
}
