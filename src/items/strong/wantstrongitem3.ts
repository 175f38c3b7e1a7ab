/*
 * Shows a recommended line-up as a row of heads. A tap on a general whom the player has chooses
 * the line-up, while a tap on one he lacks opens the panel about getting him.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { ownGenerals } from '../../data/datamanager';
import type { Label } from '../../engine';
import { pethead } from '../../generals/pethead';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import { choiceitem } from './choicelist';

export interface LineupRow {
  readonly lineup_name: string;
  readonly lineup: string;
  readonly core_hero: string;
  readonly book_name: string;
  readonly book_desc: string;
  readonly panel: PanelOwner;
}

/** A line-up that others have done well with; whom the player lacks is grey. */
export class wantstrongitem3 extends choiceitem<LineupRow> {
  lblName!: Label;
  heads!: readonly pvelinehead[];

  setData({ lineup_name, lineup, panel }: LineupRow): void {
    this.lblName.text = lineup_name;
    // '3|8' becomes [3, 8]; the heads from the third on find no id and are hidden.
    const ids = lineup.split('|').map(Number);
    // Compared by the id of the configuration, since a recommended line-up knows no instances.
    const owned = new Set(ownGenerals().map(({ iid }) => iid));
    for (const [i, head] of this.heads.entries()) {
      const id = ids[i];
      head.node.active = Boolean(id);
      if (!id) continue;
      head.setData(id);
      head.showLevel(false);
      const lacks = !owned.has(id);
      head.getComponent(pethead)!.setGray(lacks);
      // Set anew with each row, because `lacks`, `id` and `panel` belong to this row.
      head.setCallBack(this, () => {
        if (lacks) void commpanelmanager.showCommonItemNotEnoughPanel(panel, id);
        else this.choose();
      });
    }
  }
}
