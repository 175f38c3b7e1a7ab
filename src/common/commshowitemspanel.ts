import { getTips } from '../data/configdata';
import type { ClickEvent, Label, Node } from '../engine';
import type { TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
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
  override show(father: PanelOwner | null, ...[tips, awards]: unknown[]): void {
    super.show(father);
    const list = (awards ?? []) as readonly TCommAward[];
    this.subtitlelab.text = String(tips ?? '').replaceAll('\\n', '\n');
    this.listnode.buildList(0, [...list], 'item', CELL_SCALE);
    // A row shorter than its list stands in the middle.
    this.listroot.x = Math.max(0, (this.listroot.width - this.listnode.getItemsSpace(list.length)) / 2);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'confirmbtn') this.hide();
  }
}
