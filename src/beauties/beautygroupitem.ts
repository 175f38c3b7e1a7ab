/*
 * Shows a general's beauties as a row of small item icons, or a tip when there are none. The row
 * is rebuilt from scratch on every call, so a new list can be given at any time.
 */
import { getConfigStruct } from '../data/configdata';
import { FontColor } from '../data/constants';
import { Component, type Node } from '../engine';
import { createItemIcon } from '../shell/factories';

const HEAD = { scale: 0.78, step: 128, y: 8, letters: 27 };

/** The beauties who care for a general. */
export class beautygroupitem extends Component {
  headnode!: Node;
  nobeautytip!: Node;

  setData(beauties: readonly string[]): void {
    this.nobeautytip.active = beauties.length === 0;
    this.headnode.destroyAllChildren();
    for (const [i, beauty] of beauties.entries()) {
      // Cells stand side by side at a fixed step: the third, i = 2, lands at x = 256.
      const cell = createItemIcon(this.headnode, i * HEAD.step, HEAD.y);
      cell.setItem(Number(beauty));
      cell.setCanClickShowDetail(false);
      cell.node.scale = HEAD.scale;
      cell.showItemName(true);
      cell.setNamelabColor(FontColor.WHITE);
      cell.namelab.setStyle({ size: HEAD.letters });
      cell.setBgVisible(true);
      cell.setItemName(getConfigStruct('mitemcfMap', Number(beauty))?.sitemname ?? '');
    }
  }
}
