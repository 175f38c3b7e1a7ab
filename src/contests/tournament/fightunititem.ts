import { Component, type Label, type Node } from '../../engine';

/** A match of the list: who meets whom, and who has won. */
export interface MatchEntry {
  readonly name1: string;
  readonly name2: string;
  /** 0 nobody yet, 1 the left one, 2 the right one. */
  readonly wintag: 0 | 1 | 2;
  readonly isSelect: boolean;
  readonly select: (index: number) => void;
}

export class fightunititem extends Component {
  namelabs!: readonly [Label, Label];
  winflags!: readonly [Node, Node];
  glow!: Node;
  index = 0;
  private entry!: MatchEntry;

  updateItem(index: number, entry: MatchEntry): void {
    Object.assign(this, { index, entry });
    this.namelabs[0].text = entry.name1;
    this.namelabs[1].text = entry.name2;
    for (const [i, flag] of this.winflags.entries()) flag.active = entry.wintag === i + 1;
    this.glow.active = entry.isSelect;
  }
  onBtnClick(): void {
    this.entry.select(this.index);
  }
}
