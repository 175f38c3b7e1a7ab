import * as lists from '../../../data/activitykinds';
import { getTips } from '../../../data/configdata';
import { getServerTime, isPlayerInNoviceLevel } from '../../../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../../data/notification';
import { clearTimeKeepDays } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import type { ClickEvent, Component, Node, Toggle } from '../../../engine';
import { ask } from '../../../net/ask';
import { ITEMID_MONEY, ITEMID_SHELL_MONEY, ParamWrapper_SORP } from '../../../proto';
import { takeBought } from '../../../shell/charge';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { showCommAwardPanel } from '../../../shell/factories';
import { isChargeOpen } from '../../../shell/gates';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import { openStoreEvent } from '../../../shell/reports';
import { resmanager } from '../../../shell/resmanager';
import { showToast } from '../../../shell/toasts';
import type { listview } from '../../../shell/widgets/listview';

import { checkLimitTimeAcitvity, isActivityNew, isMainActivityOnline } from '../clickwarnings';
import type { ActivityTab, mainactivitytypeitem } from '../mainactivitytypeitem';
import { checkMainActivityStatus } from '../status';
import { findModule, type ModuleEntry, type ModuleParameters } from './modules';

/** A page of the activity centre: made when its tab is first chosen, and kept. */
export interface ActivityModule extends Component {
  /** After something was collected it calls `onChange` with its place among the tabs. */
  show(
    parameters: ModuleParameters | undefined,
    owner: PanelOwner | null,
    place: number,
    onChange: (place: number) => void,
    centre: mainactivitypanel,
  ): void;
  updateView?(): void;
}

interface Tab extends ActivityTab {
  readonly entry: ModuleEntry;
}

/** The groups between which the player switches; rankings and wishes are opened by their own buttons. */
const SWITCHED = 3;
const activitiesOf = (group: number): readonly number[] =>
  [
    isPlayerInNoviceLevel() ? lists.NICE_NOVICE_ACTIVITY_LIST : lists.NICE_ACTIVITY_LIST,
    lists.MONTHLY_ACTIVITY_LIST,
    lists.GOOD_CHARGE_ACTIVITY_LIST,
    lists.RANK_ACTIVITY_LIST,
    lists.WISH_ACTIVITY_LIST,
  ][group] ?? [];

const sales: readonly number[] = [
  lists.TIME_LIMIT_ACTIVITY_TYPE.SINGLE_CHARGE,
  lists.TIME_LIMIT_ACTIVITY_TYPE.LIMIT_SINGLE_CHARGE,
];

/** Red calls to what can be had. */
const marksOf = (activity: number) => ({
  redPoint: checkMainActivityStatus(activity).ableToGet,
  isNew: isActivityNew(activity),
});
const endOf = ({ params, linkCfg }: ModuleEntry): number => params?.endTime || linkCfg?.iendtime || linkCfg?.iovertime || 0;

/** From left to right. */
const PLACES = [-145, 57, 252];
const TICK = 100 / 60;
/** Seconds by which the server's clock may be late. */
const BEHIND = 3;

/** Everything that lasts only for some time: its tabs at the left, the chosen one's page at the right. */
export class mainactivitypanel extends panelbase {
  nodeTypeList!: listview;
  /** The pages stand in its middle. */
  nodeRight!: Node;
  nodeToggles!: Node;
  toggles!: readonly Toggle[];
  nodeRedPoint!: readonly Node[];
  nodeMoney!: readonly Node[];

  private readonly groups = new Map<number, readonly ModuleEntry[]>();
  private readonly modules = new Map<ModuleEntry, ActivityModule | null>();
  private readonly loading = new Set<ModuleEntry>();
  private tabs: Tab[] = [];
  private chosen: Tab | null = null;
  private group = 0;
  private lastTick = 0;

  protected override readonly eachMorning = (): void => this.turnPages();

  override onLoad(): void {
    super.onLoad();
    for (const [i, id] of [ITEMID_MONEY, ITEMID_SHELL_MONEY].entries())
      commonprefabmanager.createItemLabel(id, this.nodeMoney[i]);
  }
  /** Without a group the player switches between three of them. */
  override show(father: PanelOwner | null, group?: number): void {
    super.show(father, true, true);
    if (!father?.node.isValid) return;
    checkLimitTimeAcitvity();
    this.forgetEnded();
    this.nodeToggles.active = group === undefined;
    this.selectGroup(group ?? this.placeToggles());
    this.listen(false);
    this.listen(true);
    this.lastTick = getServerTime();
    this.schedule(this.countDown, TICK);
    openStoreEvent();
  }
  override hide(): void {
    super.hide();
    this.listen(false);
  }
  override onDestroy(): void {
    this.listen(false);
    super.onDestroy();
  }
  private listen(on: boolean): void {
    const change = on ? registeNotificationCenter : removeNotificationCenterEvent;
    change(userEvent.mainactivitypanel, this.onJump, this);
    change(userEvent.chargenotify, this.chargeSuccess, this);
    change(userEvent.refreshactivitycontent, this.updateCurModule, this);
    change(userEvent.confirmawardgift, this.updateCurModule, this);
    change(userEvent.getdailygift, this.seen, this);
  }
  private onJump({ data }: BusEvent<number>): void {
    this.jumpSubMode(Number(data) % 10_000);
  }

  // ---- groups

  /** If an activity has ended since the last visit, all pages are made anew. */
  private forgetEnded(): void {
    const now = getServerTime();
    const hasEnded = (entry: ModuleEntry) => endOf(entry) > 0 && endOf(entry) < now;
    if (![...this.groups.values()].flat().some(hasEnded)) return;
    for (const module of this.modules.values()) module?.node.destroy();
    this.modules.clear();
    this.groups.clear();
    this.chosen = null;
  }
  private entriesOf(group: number): readonly ModuleEntry[] {
    let entries = this.groups.get(group);
    if (!entries) this.groups.set(group, (entries = activitiesOf(group).flatMap((activity) => findModule(activity) ?? [])));
    return entries;
  }
  /** Shows the groups in which something runs, and tells the first of them. */
  private placeToggles(): number {
    const runs = this.toggles.map((_, group) => isMainActivityOnline(activitiesOf(group)) && (group !== 1 || isChargeOpen()));
    let place = 0;
    for (const [group, { node }] of this.toggles.entries()) {
      node.active = runs[group];
      if (runs[group]) node.x = PLACES[place++];
    }
    return Math.max(0, runs.indexOf(true));
  }
  private selectGroup(group: number): void {
    this.group = group;
    const toggle = this.toggles[group];
    if (toggle) toggle.checked = true;
    this.tabs = this.entriesOf(group).map((entry, id) => ({
      ...{ entry, id, name: entry.name, iconName: entry.iconName, linkCfg: entry.linkCfg, params: entry.params },
      callback: this.onTypeClick,
      isSelect: id === 0,
      ...marksOf(entry.kind),
      isSaleActive: sales.includes(entry.kind),
    }));
    this.nodeTypeList.show(this.tabs, { at: 0 });
    this.chosen = this.tabs[0] ?? null;
    // A red point may have led here: if the list would hide the tab that it means, that one is open.
    const waiting = this.tabs.find(({ redPoint }) => redPoint);
    if (waiting && waiting.id >= this.nodeTypeList.loadnum - 2) this.jumpSubMode(waiting.entry.kind);
    else this.showPage();
    this.updateAllTabRedPoint();
  }
  shiftMode(mode?: number | null): void {
    if (mode != null && this.toggles[mode]) this.selectGroup(mode);
  }
  jumpSubMode(activity: number): void {
    const tab = this.tabs.find(({ entry }) => entry.kind === activity);
    if (!tab) return;
    this.choose(tab);
    this.nodeTypeList.setListStartIndex(tab.id);
  }

  // ---- tabs

  private cellOf(index: number): mainactivitytypeitem | null {
    return this.nodeTypeList.getListItem(index) as mainactivitytypeitem | null;
  }
  private readonly onTypeClick = (index: number): void => {
    const tab = this.tabs[index];
    if (tab) this.choose(tab);
  };
  private choose(tab: Tab): void {
    const before = this.chosen;
    if (before) before.isSelect = false;
    tab.isSelect = true;
    this.chosen = tab;
    for (const changed of [before, tab]) if (changed) this.cellOf(changed.id)?.updateSelect();
    this.showPage();
  }
  private readonly countDown = (): void => {
    for (const { id } of this.tabs) this.cellOf(id)?.updateTypeItemCountDown();
    // Whoever stands in an activity when it ends hears of it.
    const end = this.chosen ? endOf(this.chosen.entry) : 0;
    const [before, now] = [this.lastTick, getServerTime()];
    if (before <= end && end < now) showToast(getTips('activityisover'));
    this.lastTick = now;
    // Some end at midnight, and others follow: the server tells of them, unless its clock is a little behind.
    if (clearTimeKeepDays(before - BEHIND) === clearTimeKeepDays(now - BEHIND)) return;
    ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, () => this.isShowing() && this.turnPages(), { waiting: false });
  };

  // ---- red points

  /** The chosen tab has been looked at. */
  private seen(): void {
    if (!this.chosen) return;
    postEvent(userEvent.clickedLimitTimeActiveLabelItem, this.chosen.entry.kind);
    this.updateRedPoint(this.chosen.id);
  }
  readonly updateRedPoint = (index: number): void => {
    const tab = this.tabs[index];
    if (tab) {
      Object.assign(tab, marksOf(tab.entry.kind));
      this.cellOf(index)?.showMarks();
    }
    this.updateAllTabRedPoint();
  };
  updateAllTabRedPoint(): void {
    for (let group = 0; group < SWITCHED; group++)
      this.nodeRedPoint[group].active = activitiesOf(group).some((activity) => marksOf(activity).redPoint);
  }

  // ---- pages

  updateCurModule(): void {
    this.showPage();
  }
  /** Shows the chosen page and brings it up to date: the player may have done or bought something elsewhere. */
  private showPage(): void {
    for (const module of this.modules.values()) if (module) module.node.active = false;
    if (!this.chosen) return;
    const { entry, id } = this.chosen;
    const module = this.modules.get(entry);
    if (module) {
      module.node.active = true;
      module.updateView?.();
    } else if (!this.loading.has(entry)) this.load(entry, id);
    this.seen();
  }
  /** After a payment and on a new day, many pages change: the open one and all red points are brought up to date. */
  private refreshAll(): void {
    this.showPage();
    for (const { id } of this.tabs) this.updateRedPoint(id);
  }
  /** When a new round of the open activity begins, the player stays on its page. */
  private turnPages(): void {
    const activity = this.chosen?.entry.kind;
    this.countDown();
    this.forgetEnded();
    if (this.chosen) return this.refreshAll();
    if (this.nodeToggles.active) this.placeToggles();
    this.selectGroup(this.group);
    if (activity !== undefined) this.jumpSubMode(activity);
  }
  private load(entry: ModuleEntry, place: number): void {
    this.loading.add(entry);
    resmanager.loadPrefabAsyn(entry.prefabPath, (build) => {
      this.loading.delete(entry);
      if (!this.isValid) return;
      const node = build();
      this.nodeRight.addChild(node);
      const module = node.components.find((component): component is ActivityModule => 'show' in component);
      if (!module) return;
      this.modules.set(entry, module);
      module.show(entry.params, this.father, place, this.updateRedPoint, this);
      // The player may have gone on to another tab meanwhile.
      node.active = this.chosen?.entry === entry;
    });
  }

  private chargeSuccess(): void {
    showCommAwardPanel(takeBought());
    this.refreshAll();
    postEvent(userEvent.refresh);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'btnclose') this.hide();
    const group = this.toggles.findIndex(({ node }) => node.name === name);
    if (group >= 0) this.selectGroup(group);
  }
}
