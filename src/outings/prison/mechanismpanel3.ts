/*
 * Shows the three blessings with the number held of each, and asks the altar for another. The
 * request doesn't say which blessing is wanted, so the panel learns the outcome only by counting
 * the items again. After an answer it redraws its rows and has its parent refresh the buff icon.
 */
import type { item } from '../../common/item';
import { getConfigStruct, getTips } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_PRISON_CURE_BADGE,
  ITEMID_PRISON_FURY,
  ITEMID_PRISON_GALE,
  ITEMID_PRISON_ROCK,
  PRISON_ALTAR_BLESSING,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';

/**
 * The order matches the rows: row 0 shows the first id, row 2 the third. Changing one means
 * changing the other.
 */
const BLESSINGS = [ITEMID_PRISON_FURY, ITEMID_PRISON_ROCK, ITEMID_PRISON_GALE];

interface BlessingRow {
  readonly cell: item;
  readonly name: Label;
  readonly desc: Label;
  readonly count: Label;
}

/** One of three lights, by chance, that burns for the next fight. */
export class mechanismpanel3 extends panelbase {
  override bHideClickOut = true;
  costnode!: Node;
  rows!: readonly BlessingRow[];

  override onLoad(): void {
    super.onLoad();
    commonprefabmanager.createItemLabel(ITEMID_PRISON_CURE_BADGE, this.costnode);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private loadInfo(): void {
    for (const [i, { cell, name, desc, count }] of this.rows.entries()) {
      const id = BLESSINGS[i];
      const config = getConfigStruct('mitemcfMap', id);
      // A row whose item has no config is skipped and keeps what it showed before.
      if (!config) continue;
      const held = getItemCount(id);
      cell.setItem(id);
      // Blanks the number on the cell, as the row has a label of its own for it. It has to follow
      // setItem, which fills the cell.
      cell.setItemNum('');
      // A blessing of which none is held is drawn grey, with a count of 0.
      if (held) cell.setBgAndIconColor_white();
      else cell.setShaderGray();
      name.text = config.sitemname;
      desc.text = config.sdesc;
      count.text = String(held);
    }
  }
  private reqPrisonAltar(): void {
    const tell = () => {
      showToast(getTips('strengthensuccess'));
      // The message above is shown in any case, but the rows can only be redrawn while the panel
      // exists.
      if (!this.isValid) return;
      this.loadInfo();
      // PanelOwner doesn't declare refreshBuffIcon, hence the cast. Whoever opens this panel must
      // have that method or pass null. The panel with the niches hands on its own parent here, not
      // itself.
      (this.father as (PanelOwner & { refreshBuffIcon(): void }) | null)?.refreshBuffIcon();
    };
    ask(cmd.CMD_PRISON_ALTAR, { itype: PRISON_ALTAR_BLESSING }, tell, { waiting: false });
  }
  protected override readonly taps: Taps = {
    resurrectionbtn: () => this.reqPrisonAltar(),
  };
}
