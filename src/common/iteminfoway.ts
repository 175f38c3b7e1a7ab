import { type Button, Component, type Node } from '../engine';
import type { JumpRow } from '../shell/gates';
import { setButtonString } from '../shell/nodes';

/** A row of the table of ways to get things. */
export interface AcquireWay extends JumpRow {
  readonly name_desc?: string;
  readonly showtag?: string;
}

/** One way to get a thing, as a button that leads there. */
export class iteminfoway extends Component {
  btnGoToSource!: Button;
  jiao!: Node;
  index = 0;
  way: AcquireWay | null = null;

  updateItem(index: number, way: AcquireWay): void {
    this.index = index;
    this.way = way;
    setButtonString(this.btnGoToSource, way.name_desc ?? '');
    this.jiao.active = way.showtag === '1';
  }
}
