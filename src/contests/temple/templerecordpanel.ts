import { getUserDb } from '../../data/userdata';
import type { Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';

/** The last fights about a candle, the newest first. */
export class templerecordpanel extends panelbase {
  records!: scrollview;
  lblNoRecord!: Node;

  reqTempleRecordInfoList(index: number): void {
    // Those of another candle could be taken for these.
    this.records.show([]);
    this.lblNoRecord.active = false;
    ask(cmd.CMD_TEMPLE_RECORD, { iidx: index }, () => {
      if (!this.isValid) return;
      const fights = getUserDb('templeRecordInfoList') ?? [];
      this.lblNoRecord.active = !fights.length;
      this.records.show(fights.toReversed(), { at: 0 });
    });
  }
}
