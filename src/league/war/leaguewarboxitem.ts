import type { item } from '../../common/item';
import { Component, type Label, type Node } from '../../engine';
import type { TVictoryBoxInfo } from '../../proto';

interface BoxEntry {
  readonly info: TVictoryBoxInfo;
  readonly onOpen: (index: number) => void;
}

/** A box of the last war: closed, or with what was in it and who has opened it. */
export class leaguewarboxitem extends Component {
  boxnode!: Node;
  opennode!: Node;
  lblname!: Label;
  thing!: item;
  index = 0;
  private entry: BoxEntry | null = null;

  updateItem(index: number, entry: BoxEntry): void {
    this.entry = entry;
    const { suin, snick, iawardid, iawardnum } = entry.info;
    this.boxnode.active = !suin;
    this.opennode.active = suin !== '';
    this.index = index;
    if (!suin) return;
    this.lblname.text = snick;
    this.thing.setItem(iawardid, iawardnum);
  }
  onBtnClick(): void {
    if (this.entry && !this.entry.info.suin) this.entry.onOpen(this.index);
  }
}
