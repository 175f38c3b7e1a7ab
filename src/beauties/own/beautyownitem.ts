/*
 * Puts a fresh house into each place that has an id in the list; tapping a resident's house opens
 * her scene.
 */
import { Component, type Node } from '../../engine';
import { showScene } from '../../shell/navigation';
import type { Prefab } from '../../shell/resmanager';
import { beautyhouseitem } from './beautyhouseitem';

const enter = (beauty: number) => showScene('BeautyHouseScene', { type: beauty, fromscene: 'BeautyOwnScene' });

/** A court with room for three houses. */
export class beautyownitem extends Component {
  itemnode!: Node[];
  itemprefab?: Prefab;

  setData(beauties: readonly number[]): void {
    for (const [i, place] of this.itemnode.entries()) {
      place.destroyAllChildren();
      // Compares with undefined because 0 is a valid id, the next beauty to come. Places beyond
      // the list stay empty.
      if (beauties[i] === undefined) continue;
      const house = this.itemprefab!();
      place.addChild(house);
      house.getComponent(beautyhouseitem)!.updateItem(i, { beautyid: beauties[i], callback: enter });
    }
  }
}
