import { getRowNum, getRowObject } from '../../data/configdata';
import { Component, Layout, type Node, stage } from '../../engine';
import { getSceneSkipIsOpen } from '../../shell/gates';
import type { Prefab } from '../../shell/widgets/cells';
import type { listview } from '../../shell/widgets/listview';
import type { ShopEntrance, shopenteritem } from './shopenteritem';

/** The list scrolls when there are more entrances than this. */
const MOST_STANDING = 5;
/** Entrances that remain in sight before the chosen one. */
const BEFORE = 3;

/** The street of shops along the lower edge: all that are open for the player. */
export class shopentrances extends Component {
  layout!: Node;
  list!: listview;
  makeItem?: Prefab;

  private entrances: ShopEntrance[] = [];
  private lastIndex = -1;
  /** The name of the shop that the player is in. */
  here = '';

  /** `isHere` tells the shop that the player is in by its skip id; `go` leads to another one. */
  build(isHere: (skipId: number) => boolean, go: (skipId: number) => void): void {
    const onTap = (index: number, entrance: ShopEntrance) => {
      if (index === this.lastIndex) return;
      this.select(index);
      go(entrance.guideScene);
    };
    const all = Array.from({ length: getRowNum('entershop') }, (_, i) => {
      const row = getRowObject('entershop', i + 1)!;
      return { id: i + 1, shop_name: row.shop_name, guideScene: Number(row.guideScene), isSelect: false, onTap };
    });
    const here = all.find(({ guideScene }) => isHere(guideScene)) ?? all[0];
    if (here) here.isSelect = true;
    this.here = here?.shop_name ?? '';
    this.entrances = all.filter(
      // Numbers above 1000 are other shelves of the same scene, which is there.
      ({ guideScene }) => getSceneSkipIsOpen(guideScene) && (guideScene > 1000 || stage.hasScene('MysteryShopScene')),
    );
    this.lastIndex = this.entrances.findIndex(({ isSelect }) => isSelect);
    this.layout.destroyAllChildren();
    const stands = this.entrances.length <= MOST_STANDING;
    this.layout.active = stands;
    this.list.node.active = !stands;
    if (!stands) return this.list.show(this.entrances, { at: Math.max(0, this.lastIndex - BEFORE), staggered: true });
    for (const [i, entrance] of this.entrances.entries()) {
      const node = this.makeItem!();
      this.layout.addChild(node);
      node.getComponent<shopenteritem>('shopenteritem')!.updateItem(i, entrance);
    }
    this.layout.getComponent(Layout)?.refresh();
  }

  private select(index: number): void {
    for (const [at, isSelect] of [
      [this.lastIndex, false],
      [index, true],
    ] as const) {
      const entrance = this.entrances[at];
      if (entrance) entrance.isSelect = isSelect;
      this.cellAt(at)?.updateSelect();
    }
    this.lastIndex = index;
  }
  private cellAt(index: number): shopenteritem | null {
    const node = this.layout.active ? this.layout.children[index] : this.list.getListItem(index)?.node;
    return node?.getComponent<shopenteritem>('shopenteritem') ?? null;
  }
}
