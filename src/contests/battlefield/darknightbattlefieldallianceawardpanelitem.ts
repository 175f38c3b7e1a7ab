import type { AwardEntry } from '../../data/datamanager';
import { tcavespringrankawardcf } from './tcavespringrankawardcf';

/** What the place of a league brings to each of its members; the things stand at the right. */
export class darknightbattlefieldallianceawardpanelitem extends tcavespringrankawardcf {
  protected override showItems(entries: readonly AwardEntry[]): void {
    const free = Math.max(0, this.allItems.length - entries.length);
    super.showItems([...Array<undefined>(free), ...entries]);
  }
}
