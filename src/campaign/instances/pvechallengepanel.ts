/*
 * Shows a list of trial tabs with the page of the chosen trial beside it. Opening it builds the
 * tabs from the fixed table of trials; a tap, a notification or a new morning ends in the same
 * refresh, which reads the chosen tab to decide which page is seen. Pages are made at the first
 * visit, kept by challenge type and afterwards only updated. The tabs have to exist before that
 * refresh runs, so listening begins after they are built.
 */
import { getTips } from '../../data/configdata';
import { getDoubleActivityIsInTime } from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Node } from '../../engine';
import type { ActivityTab } from '../../offers/activities/mainactivitytypeitem';
import {
  COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME,
  INSTANCE_LUBAN_A,
  INSTANCE_LUBAN_B,
  INSTANCE_LUBAN_C,
  INSTANCE_LUBAN_D,
  INSTANCE_MECHANIC_CITY,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { openStoreEvent } from '../../shell/reports';
import type { Prefab } from '../../shell/resmanager';
import type { listview } from '../../shell/widgets/listview';
import { hasFreeTry } from './ladder';
import type { pvechallengemodule } from './pvechallengemodule';

/** The picture of each trial says what it gives. */
const trials = [
  [INSTANCE_MECHANIC_CITY, 'sitecitytitle', 'gear'],
  [INSTANCE_LUBAN_A, 'cointitle', '1'],
  [INSTANCE_LUBAN_B, 'expsecret', '16'],
  [INSTANCE_LUBAN_C, 'equipsecret', '40'],
  [INSTANCE_LUBAN_D, 'beautysecret', '4'],
] as const;

type TrialTab = ActivityTab & { readonly params: { readonly challengeType: number } };

/** The daily trials: a tab for each, and the page of the chosen one. */
export class pvechallengepanel extends panelbase {
  lblTips!: Node;
  list!: listview;
  nodeRight!: Node;
  /** Builds the page of a trial. */
  pagePrefab?: Prefab;

  private tabs: TrialTab[] = [];
  private readonly pages = new Map<number, pvechallengemodule>();
  private chosen = 0;

  /** With `isShowDouble` the tabs say when there is twice as much to win; `type` names the trial to begin with. */
  override show(father: PanelOwner | null, isShowDouble = false, type: number = INSTANCE_MECHANIC_CITY): void {
    super.show(father, true, true);
    // Pages survive hiding, so one from the last visit could still be active; the refresh at the
    // end of buildTabs brings back the right one.
    for (const page of this.pages.values()) page.node.active = false;
    // findIndex gives -1 for a type that has no row in the table, and Math.max turns that into 0,
    // the first tab; INSTANCE_LUBAN_B is found at 2.
    const first = Math.max(
      0,
      trials.findIndex(([each]) => each === type),
    );
    this.buildTabs(isShowDouble, first);
    this.listen(true);
    openStoreEvent();
  }
  override hide(): void {
    super.hide();
    this.listen(false);
  }
  /** Fights and purchases change what can be done here. */
  private listen(on: boolean): void {
    for (const event of [userEvent.refreshactivitycontent, userEvent.chargenotify]) {
      // Removed first even when switching on, so that a second show without a hide between them
      // doesn't register the handler twice.
      removeNotificationCenterEvent(event, this.updateContent, this);
      if (on) registeNotificationCenter(event, this.updateContent, this);
    }
  }
  protected override readonly eachMorning = (): void => this.updateContent();

  private buildTabs(isShowDouble: boolean, first: number): void {
    const callback = (index: number) => this.onTypeClick(index);
    this.chosen = first;
    this.tabs = trials.map(([challengeType, tip, iconName], id): TrialTab => {
      const redPoint = hasFreeTry([challengeType]);
      const look = { id, name: getTips(tip), iconName, isSelect: id === first, redPoint, isShowDouble };
      return { ...look, callback, params: { challengeType } };
    });
    this.list.show(this.tabs, { at: 0 });
    this.updateContent();
  }
  private onTypeClick(index: number): void {
    for (const [i, tab] of this.tabs.entries()) tab.isSelect = i === index;
    this.chosen = index;
    this.updateContent();
  }
  private updateContent(): void {
    this.lblTips.active = getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_INSTANCE_ACTIVE_TIME);
    const { params } = this.tabs[this.chosen];
    for (const [type, page] of this.pages) page.node.active = type === params.challengeType;
    // A kept page got its params when it was made and needs only fresh data; pages are looked up
    // by type, not by tab index.
    const page = this.pages.get(params.challengeType);
    if (page) page.updateView();
    else this.createPage(params);
    postEvent(userEvent.clickedLimitTimeActiveLabelItem);
    // The points are worked out again on the same tab objects, since the event that led here may
    // have used up a free try.
    for (const tab of this.tabs) tab.redPoint = hasFreeTry([tab.params.challengeType]);
    this.list.show(this.tabs);
  }
  private createPage(params: TrialTab['params']): void {
    const page = this.pagePrefab!().getComponent<pvechallengemodule>('pvechallengemodule')!;
    this.nodeRight.addChild(page.node);
    this.pages.set(params.challengeType, page);
    page.show(params, this.father);
  }
}
