import { setPanelTitle } from '../../common/panelframe';
import { getDataBy1Key, type RowObject } from '../../data/configdata';
import { getGeneralDb } from '../../data/datamanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { pageview } from '../../shell/widgets/pageview';

/** Pairs of suits that become a general, one on each page. */
export class equipadvicesuitpanel extends panelbase {
  override bHideClickOut = true;
  pages!: pageview;
  private rows: RowObject[] = [];

  /** By his own number or by the general's id. */
  override show(father: PanelOwner | null, general: number): void {
    super.show(father, true, true);
    this.rows = getDataBy1Key('petrecommendsuit', getGeneralDb(general)?.iid ?? general);
    this.buildPage();
  }
  buildPage(): void {
    this.pages.setScrollEndCallback((index) => this.onScrollPage(index));
    this.pages.show(this.rows, { at: 0 });
  }
  onScrollPage(index: number): void {
    const row = this.rows[index];
    if (row) setPanelTitle(this.node, row.suit_name);
  }
}
