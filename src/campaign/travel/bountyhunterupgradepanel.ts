/*
 * Sets the equipment that bounties gave one level ago beside what they give at the level just
 * reached. Both rows are worked out from one base piece found in the row's reward; without it the
 * panel closes at once.
 */
import type { item } from '../../common/item';
import type { RowObject } from '../../data/config/rows';
import { extractIDnum } from '../../data/datamanager';
import { delay, fadeIn, type Node, sequence } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { simpleani } from '../../shell/widgets/simpleani';
import { getRealItemId } from './hunterequipment';

/** The bounty hunter has risen: what his bounties brought before, and what they bring now. */
export class bountyhunterupgradepanel extends panelbase {
  override bHideClickOut = true;
  /** The three classes of awards, before and after. */
  oldpos!: item[];
  newpos!: item[];
  aninode!: Node;
  underbg!: Node;

  override show(father: PanelOwner | null, level = 0, row: RowObject = {}): void {
    super.show(father);
    // Only the first entry's second number counts: "5:7001|6:7002" gives 7001, and an empty column
    // gives no gift.
    const [, gift] = (row.bounty_hunter_extra ?? '').split('|')[0].split(':').map(Number);
    const things = gift ? extractIDnum(gift, 1) : [];
    const base = things.map(({ id }, i) => getRealItemId(id, i, level)).find((id) => id > 0);
    if (!base) return this.hide();
    // The last two digits of an id are dropped before grade and step are added: 12345 counts from
    // 12300, so the grade already in base isn't added twice.
    for (const [i, cell] of this.oldpos.entries()) cell.setItem(getRealItemId(base, i, level - 1), 1);
    for (const [i, cell] of this.newpos.entries()) cell.setItem(getRealItemId(base, i, level), 1);
    this.celebrate();
  }
  private celebrate(): void {
    const light = this.aninode.getComponentInChildren(simpleani);
    if (light) light.node.runAction(light.createTimeAnimation('shengji', true));
    // A fade left over from an earlier show would otherwise run along with this one.
    this.underbg.stopAllActions();
    this.underbg.opacity = 0;
    this.underbg.runAction(sequence(delay(0.1), fadeIn(0.3)));
  }
}
