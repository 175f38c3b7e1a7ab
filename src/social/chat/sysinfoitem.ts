/*
 * Shows one system line as a row of the talk list. Measuring writes the text into the label, so
 * updateItem gets the content and the height from the same heightOf call.
 */
import { getTips } from '../../data/configdata';
import { Component, type Node, type RichText } from '../../engine';
import { fillPlaces } from '../../shell/widgets/runhorselab';
import type { TalkRow } from './talklist';

export interface SystemInfo {
  readonly content: string;
  readonly paramMap: { readonly [place: string]: string };
}

const AIR = 20;

/** What the town tells about somebody, on a board of its own. */
export class sysinfoitem extends Component implements TalkRow {
  index = 0;
  board!: Node;
  lab!: RichText;

  heightOf({ content, paramMap }: SystemInfo): number {
    this.lab.text = getTips('sysinfotip', fillPlaces(content, paramMap));
    return this.lab.node.height + AIR;
  }
  updateItem(_index: number, info: SystemInfo): void {
    this.node.height = this.board.height = this.heightOf(info);
    // A text 40 high gives 40 + 20 = 60, so the board sits at -30.
    this.board.y = -this.node.height / 2;
  }
}
