/*
 * Shows one row for each gift of the running activity, with the player's own count beside it. show
 * draws the list first and then the background, while updateView alone is enough to bring the
 * counts up to date. Without a running activity or the player's record, the list is left as it is.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getActiveGeneralCompose, getKpiActiveDB } from '../../../data/datamanager';
import { Component, type Node } from '../../../engine';
import { KPI_ACTIVE_GENERAL_COMPOSE } from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import type { listview } from '../../../shell/widgets/listview';
import type { Target } from '../hub/accumulationactiveitem';
import type { ActivityModule } from '../hub/mainactivitypanel';

/** Gifts for generals whom several others have become, each so many times. */
export class activitygeneralcomposemodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;

  show(): void {
    this.updateView();
    const activity = TIME_LIMIT_ACTIVITY_TYPE.GENERAL_COMPOSE;
    commonprefabmanager.createActivityContentBg(this.nodeBg, activity, getActiveGeneralCompose());
  }
  updateView(): void {
    const [running, activeDb] = [getActiveGeneralCompose(), getKpiActiveDB(KPI_ACTIVE_GENERAL_COMPOSE)];
    if (!running || !activeDb) return;
    const rows = running.vgift.map((activegift, i): Target => {
      // The counts are keyed from 1 and the gifts from 0, so the first gift reads mcurcount[1]. A
      // count that isn't there yet is taken as 0.
      return { keyid: KPI_ACTIVE_GENERAL_COMPOSE, curcount: activeDb.mcurcount[i + 1] ?? 0, activegift, activeDb };
    });
    this.list.show(rows, { staggered: true });
  }
}
