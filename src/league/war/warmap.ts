import { sessionState } from '../../data/mirror/session';
import { Component, type Node, type ScrollView, stage } from '../../engine';
import type { TPositionInfo } from '../../proto';
import type { Prefab } from '../../shell/widgets/cells';
import { leaguewarhouseitem } from './leaguewarhouseitem';

/** Width of the lake by the least number of houses on it. */
const widths = [
  [20, 3840],
  [16, 3100],
  [12, 2310],
  [6, 1280],
] as const;

/** On a small screen the houses make way for what is at the foot. */
const LIFTED = 12;

/** How far the map was scrolled when the scene was left. */
const left = sessionState(() => ({ x: 0 }));

/** The lake with the houses: as wide as they need, to be drawn along by a finger. */
export class warmap extends Component {
  view!: ScrollView;
  listcontent!: Node;
  posnode!: Node;
  /** The water lies in the middle of a screen that is wider than it. */
  land!: Node;
  cell?: Prefab;
  private readonly houseitem: leaguewarhouseitem[] = [];
  private width = 1280;

  /** Remembers how far the map was scrolled, for the way back from a fight. */
  override onDestroy(): void {
    left.x = this.view.getScrollOffset().x;
  }
  turnBack(): void {
    this.view.scrollToOffset({ x: left.x });
  }

  override onResize(): void {
    const { width, height } = stage.size;
    for (const node of [this.view.node, this.view.view!]) node.setSize(width, height);
    this.listcontent.width = Math.max(this.width, width);
    this.posnode.x = this.land.x = (this.listcontent.width - this.width) / 2;
    this.posnode.y = stage.isSmall ? LIFTED : 0;
    this.view.place();
  }

  setGroup(size: number): void {
    this.width = widths.find(([least]) => size >= least)?.[1] ?? this.width;
    this.onResize();
  }

  show(father: Parameters<leaguewarhouseitem['setData']>[0], positions: readonly TPositionInfo[], isEnemy: boolean): void {
    for (const [i, { node }] of this.houseitem.entries()) node.active = i < positions.length;
    for (const [i, position] of positions.entries()) {
      let house = this.houseitem[i];
      if (!house) {
        const place = this.posnode.getChild(`pos${i + 1}`);
        if (!place) return;
        house = this.houseitem[i] = this.cell!().getComponent(leaguewarhouseitem)!;
        place.addChild(house.node);
      }
      house.setData(father, i, position, isEnemy);
    }
  }
}
