/*
 * Lists the targets of an activity with the player's progress towards them. updateView joins the
 * configured gifts and the player's record into Target rows for the list, and leaves the page as
 * it is while either is missing. show must run first: it sets the activity that updateView looks
 * up, and the panel from which onBtnClick opens the rankings.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getCommConfInt, getTips } from '../../../data/configdata';
import {
  getKpiActiveCF,
  getKpiActiveDB,
  getMainActivitySORPType,
  reachAllPeopleRushRankLevelLimit,
} from '../../../data/datamanager';
import { type ClickEvent, Component, type Label, type Node } from '../../../engine';
import * as proto from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { openPanel } from '../../../shell/openpanel';
import type { PanelOwner } from '../../../shell/panelbase';
import type { listview } from '../../../shell/widgets/listview';
import type { Target } from './accumulationactiveitem';
import type { ActivityModule, mainactivitypanel } from './mainactivitypanel';
import type { ModuleParameters } from './modules';

/**
 * Two numbers for related pages: the first decides whether the ranking button shows, the second is
 * the page it leads to.
 */
const { DOT_MORE_HAND, SCORE_RANK_DOT_MORE_HAND } = TIME_LIMIT_ACTIVITY_TYPE;
const RANKINGS = 3;
/** Activities that count the player's progress separately for each target. */
const countedApart: readonly (number | null)[] = [proto.KPI_ACTIVE_GENERAL_CALL, proto.KPI_ACTIVE_GENERAL_COMPOSE];

/** Numbers to be reached while an activity lasts, each with its award. */
export class activityflyingkitemodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;
  lblFinishAmount!: Label;
  btnGoldFingerRank!: Node;
  private activity = -1;
  private centre: mainactivitypanel | null = null;

  /**
   * The parameters with an underscore are unused but keep centre in its position.
   */
  show(
    parameters: ModuleParameters | undefined,
    _owner: PanelOwner | null,
    _place: number,
    _onChange: (place: number) => void,
    centre: mainactivitypanel,
  ): void {
    this.activity = parameters?.activeType ?? -1;
    this.centre = centre;
    this.btnGoldFingerRank.active = this.activity === DOT_MORE_HAND;
    this.updateView();
    commonprefabmanager.createActivityContentBg(this.nodeBg, this.activity, getKpiActiveCF(this.activity));
  }
  updateView(): void {
    const type = getMainActivitySORPType(this.activity);
    const [running, mine] = [getKpiActiveCF(this.activity), getKpiActiveDB(type)];
    if (type === null || !running || !mine) return;
    // With a setting of 500 and 300 paid, a target of 500 is listed and one of 1000 is not; once
    // 500 is paid, both are. A value of 0 turns the hiding off, and so does NaN, because NaN > 0
    // is false.
    const most = type === proto.KPI_ACTIVE_ADD_UP_RECHARGE ? getCommConfInt(proto.COMMCONF_ADD_UP_CHARGE_SHOW_ALL_VAL) : 0;
    const targets = running.vgift.map((activegift, i): Target => {
      // The map of separate counts starts at 1, and a target without an entry has no progress yet.
      const curcount = countedApart.includes(type) ? (mine.mcurcount[i + 1] ?? 0) : mine.icurcount;
      return { keyid: type, curcount, activegift, activeDb: mine };
    });
    // Targets above `most` stay hidden until the player has reached that sum.
    this.list.show(targets.filter(({ activegift }) => !(most > 0 && mine.icurcount < most && activegift.itotalcount > most)));
    const rounds = getTips('turntip', mine.iround, running.itotalround);
    this.lblFinishAmount.text = type === proto.KPI_ACTIVE_CONTINUE_LOGIN ? '' : rounds;
  }

  async onBtnClick(event: ClickEvent): Promise<void> {
    // The name is tested first, so taps on other buttons don't reach the level check.
    if (event.target.name !== 'btnGoldFingerRank' || !reachAllPeopleRushRankLevelLimit(true)) return;
    // Opens another activity centre above this one.
    const rankings = await openPanel<mainactivitypanel>(this.centre, 'mainactivity/mainactivitypanel', RANKINGS);
    // The jump has to wait for the new panel, and is left out if none was opened.
    rankings?.jumpSubMode(SCORE_RANK_DOT_MORE_HAND);
  }
}
