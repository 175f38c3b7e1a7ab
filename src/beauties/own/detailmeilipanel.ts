/*
 * Shows the heads of at most four generals from a beauty's configuration, and her charms in two
 * columns. loadInfo clears and rebuilds both; the heads come at once, the charms when their prefab
 * has loaded.
 */
import { getStringValue } from '../../data/configdata';
import { Component, type Node } from '../../engine';
import { createItemIcon } from '../../shell/factories';
import { resmanager } from '../../shell/resmanager';
import { NATURES } from '../gifts/charms';
import type { meiliitem } from '../gifts/meiliitem';

const BONDS = 4;
const HEAD = { scale: 0.86, step: 108 };
const CELL = { width: 256, height: 188 };

/** Whom a beauty is meant for, and her four charms to be raised. */
export class detailmeilipanel extends Component {
  headnode!: Node;
  meilinode!: Node;
  private beauty = 0;

  showPanel(beauty: number): void {
    this.node.active = true;
    this.beauty = beauty;
    this.loadInfo();
  }
  hidePanel(): void {
    this.node.active = false;
  }

  loadInfo(): void {
    // Empty pieces are dropped, since they would otherwise become heads with the id 0.
    const generals = getStringValue('beautybase', this.beauty, 'fate_id').split('|').filter(Boolean).slice(0, BONDS);
    this.headnode.destroyAllChildren();
    for (const [i, general] of generals.entries()) {
      // Spread evenly around the middle: three heads stand at -108, 0 and 108, two at -54 and 54.
      const head = createItemIcon(this.headnode, (i - (generals.length - 1) / 2) * HEAD.step);
      head.node.scale = HEAD.scale;
      head.setItem(Number(general));
      head.setBgVisible(true);
    }
    this.meilinode.destroyAllChildren();
    resmanager.loadPrefabAsyn('beauty/meiliitem', (prefab) => {
      // The panel may be gone when the prefab arrives, or an earlier call may have filled the node
      // already; a second filling would double the charms.
      if (!this.isValid || this.meilinode.children.length) return;
      for (let nature = 0; nature < NATURES; nature++) {
        const node = prefab();
        // Nature 0 stands at (-128, 94), nature 3 at (128, -94).
        node.setPosition((nature % 2 ? 0.5 : -0.5) * CELL.width, (nature > 1 ? -0.5 : 0.5) * CELL.height);
        this.meilinode.addChild(node);
        node.getComponent<meiliitem>('meiliitem')?.setData(nature, this.beauty);
      }
    });
  }
}
