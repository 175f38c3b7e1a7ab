import { titleIcon } from '../../common/titleicon';
import { getTips } from '../../data/configdata';
import { getAttName, isAttRate } from '../../data/datamanager';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import type { TItemCF } from '../../proto';

export interface TitleEntry {
  readonly config: TItemCF;
  readonly activated: boolean;
  /** Server time of its end; 0 for ever. */
  readonly iovertm: number;
  selected: boolean;
  readonly callback: (index: number, entry: TitleEntry) => void;
}

/** A title in the list: its medal, what it adds, and how it is won. */
export class headimageselecttitleitem extends Component {
  icon!: Sprite;
  lblName!: Label;
  lblGain!: Label;
  /** A name and a value for each attribute that fits into the row. */
  lblAttrs!: Label[];
  selectBg!: Node;
  mask!: Node;
  index = -1;
  private entry: TitleEntry | null = null;

  updateItem(index: number, entry: TitleEntry): void {
    this.index = index;
    this.entry = entry;
    const { config, activated } = entry;
    this.mask.active = !activated;
    this.icon.picture = titleIcon(config);
    this.lblName.text = config.sitemname;
    this.lblGain.text = getTips('gainconditions') + getTips('colon') + config.sdetail;
    this.lblAttrs.forEach((label, i) => {
      const attribute = config.vcommattr[i];
      label.node.active = attribute !== undefined;
      if (!attribute) return;
      const { itype, ivalue } = attribute;
      label.text = `${getAttName(itype)}：${isAttRate(itype) ? `${ivalue / 100}%` : ivalue}`;
    });
    this.updateSelect();
  }
  updateSelect(): void {
    this.selectBg.active = this.entry?.selected ?? false;
  }

  onClick(): void {
    if (this.entry) this.entry.callback(this.index, this.entry);
  }
}
