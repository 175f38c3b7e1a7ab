import { getTips } from '../data/configdata';
import type { Label, Node } from '../engine';
import type { TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';

const CELL_SCALE = 0.6;

/** A few words, and the small things that come with them. */
export class commshowitemspanel extends panelbase {
  titlelab!: Label;
  subtitlelab!: Label;
  listnode!: listview;
  listroot!: Node;

  override onLoad(): void {
    super.onLoad();
    this.titlelab.text = getTips('tipstitle');
  }
  override show(father: PanelOwner | null, tips = '', awards: readonly TCommAward[] = []): void {
    super.show(father);
    this.subtitlelab.text = tips;
    this.listnode.show(awards, { at: 0, scale: CELL_SCALE });
    // A row shorter than its list stands in the middle.
    this.listroot.x = Math.max(0, (this.listroot.width - this.listnode.getItemsSpace(awards.length)) / 2);
  }
  protected override readonly taps: Taps = {
    confirmbtn: () => this.hide(),
  };
}
