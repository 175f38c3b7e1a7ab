import type { awardrow } from '../../career/awardrow';
import { getAllTaskCF } from '../../data/configdata';
import { extractIDnum } from '../../data/datamanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { inOrder, TASKS, typeOf, WELFARE } from './carnival';
import { getBargains } from './carnivaltaskpanel';

/** What a day of the feast will bring. */
export class carnivaltaskawardpanel extends panelbase {
  /** Rows of awards: the first and the second gift for being there, those of the tasks, and what is on sale. */
  awardlist!: readonly awardrow[];

  override show(owner: PanelOwner, day: number): void {
    super.show(owner);
    const awardsOf = (kind: number) =>
      inOrder(getAllTaskCF(typeOf(kind, day))).map(({ iawardid, iawardnums }) => extractIDnum(iawardid, iawardnums));
    const [first = [], second = []] = awardsOf(WELFARE);
    const bargains = getBargains(day).map(({ iitemid, iitemnum }) => ({ id: iitemid, num: iitemnum }));
    for (const [i, things] of [first, second, awardsOf(TASKS).flat(), bargains].entries()) this.awardlist[i].show(things);
  }
}
