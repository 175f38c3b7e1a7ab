/*
 * Hosts pages of offers behind a list of tabs. Opening the panel filters the table of pages into
 * tabs and chooses the first; choosing a tab shows its page, which is loaded the first time and
 * kept in a map for later. A payment or eachMorning renews the red points and the visible page,
 * while a page that collects something reports back for its own tab. The chosen tab decides what
 * is seen, since a load may finish after the player has moved on.
 */
import { getTips, getTMonthWelfareActiveCF, getTWeekWelfareActiveCF } from '../../data/configdata';
import { getCurActiveCfg, getProfileDb, isMonthWelfareActiveEnable, isWeekWelfareActiveEnable } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Component, Node } from '../../engine';
import { hasPrefab } from '../../resources';
import type { PanelOwner } from '../../shell/panelbase';
import { openStoreEvent } from '../../shell/reports';
import { resmanager } from '../../shell/resmanager';
import type { listview } from '../../shell/widgets/listview';
import { checkMonthCardAward, levelFundHarvestable } from './awards';
import type { goodchargetypeitem } from './goodchargetypeitem';
import { offerpanel } from './offerpanel';
import { chargeFundHarvestable } from './payments.dots';

/**
 * A page of offers, which several panels host: made once, when its tab is first chosen. After something was collected it
 * calls `onChange` with its place among the tabs.
 */
export interface ChargeModule extends Component {
  show(parameters: object | undefined, owner: PanelOwner | null, place: number, onChange: (place: number) => void): void;
  /** Its tab is chosen again, or something has been bought. */
  updateView?(): void;
}

/**
 * A page without isDue shows no red point, and one without isOpen counts as open, though it still
 * needs a prefab to get a tab.
 */
interface Page {
  /** Keys and names. */
  readonly tip: string;
  readonly icon: string;
  readonly path: string;
  readonly parameters?: object;
  readonly isDue?: () => boolean;
  /** When the offer ends; untold for the others. */
  readonly end?: () => number | undefined;
  readonly isOpen?: () => boolean;
}

const funds = () => getProfileDb()?.stchargedb;
/**
 * A missing record and a sku of 0 both count as not sold, which keeps the fund's tab away.
 */
const isSold = (fund: { iskuid: number } | undefined): boolean => (fund?.iskuid ?? 0) > 0;

const pages: readonly Page[] = [
  { tip: 'activename_0', icon: 'icon_g', path: 'monthcardmodule', isDue: checkMonthCardAward },
  { tip: 'activename_1', icon: 'icon_zz', path: 'monthcardmodule', parameters: { isHigh: true } },
  {
    tip: 'activename_6',
    icon: 'icon_jj_1',
    path: 'gradefundmodule',
    isDue: levelFundHarvestable,
    isOpen: () => isSold(funds()?.stlevelfundactivedb),
  },
  {
    tip: 'activename_7',
    icon: 'icon_jj_2',
    path: 'chargefundmodule',
    parameters: { fundtype: 0 },
    isDue: () => chargeFundHarvestable(0),
    isOpen: () => isSold(funds()?.stminfundactivedb),
  },
  {
    tip: 'activename_8',
    icon: 'icon_jj_3',
    path: 'chargefundmodule',
    parameters: { fundtype: 1 },
    isDue: () => chargeFundHarvestable(1),
    isOpen: () => isSold(funds()?.stmaxfundactivedb),
  },
  {
    tip: 'activename_3',
    icon: 'icon_z',
    path: 'salegiftbagmodule',
    end: () => getCurActiveCfg(getTWeekWelfareActiveCF())?.iendtime,
    isOpen: isWeekWelfareActiveEnable,
  },
  {
    tip: 'activename_4',
    icon: 'icon_y',
    path: 'salegiftbagmodule',
    parameters: { isMonth: true },
    end: () => getCurActiveCfg(getTMonthWelfareActiveCF())?.iendtime,
    isOpen: isMonthWelfareActiveEnable,
  },
  { tip: 'activename_5', icon: 'icon_zh', path: '8starconvertmodule' },
];

const pathOf = ({ path }: Page): string => `goodcharge/${path}`;

/** What a tab's cell shows. */
export interface ChargeTab {
  readonly page: Page;
  readonly name: string;
  readonly isLast: boolean;
  isChosen: boolean;
  onChoose(tab: ChargeTab): void;
}

const TICK = 1 / 6;

/** Offers that last: cards, funds and bags, each on a page of its own. */
export class goodchargepanel extends offerpanel {
  nodeTypeList!: listview;
  /** The pages stand in its middle. */
  nodeRight!: Node;

  private tabs: ChargeTab[] = [];
  /** The page to be seen; it may still be on its way. */
  private chosen: ChargeTab | null = null;
  /**
   * Keyed by page and not by path, as some pages share a prefab: the two month cards each get a
   * module of their own, shown with their own parameters.
   */
  private readonly modules = new Map<Page, ChargeModule>();
  private readonly loading = new Set<Page>();

  protected override readonly eachMorning = (): void => this.refreshAll();

  override show(father: PanelOwner | null): void {
    super.show(father, true, true);
    this.buildTabs();
    this.listen();
    this.schedule(this.countDown, TICK);
    openStoreEvent();
  }

  // ---- tabs

  private buildTabs(): void {
    // Asked when the panel is shown and not on later refreshes, so the tabs and their places hold
    // still until the next show.
    const open = pages.filter((page) => hasPrefab(pathOf(page)) && (page.isOpen?.() ?? true));
    const onChoose = (tab: ChargeTab) => this.choose(tab);
    this.tabs = open.map((page, i) => ({
      page,
      name: getTips(page.tip),
      isLast: i === open.length - 1,
      isChosen: i === 0,
      onChoose,
    }));
    this.nodeTypeList.show(this.tabs, { at: 0 });
    this.chosen = this.tabs[0] ?? null;
    this.showPage();
  }
  /**
   * Null when the list has no cell for the tab; the callers skip it then.
   */
  private cellOf(tab: ChargeTab): goodchargetypeitem | null {
    return this.nodeTypeList.getListItem(this.tabs.indexOf(tab)) as goodchargetypeitem | null;
  }
  private choose(tab: ChargeTab): void {
    const before = this.chosen;
    // Cleared before the new flag is set, so that a tap on the chosen tab leaves it chosen.
    if (before) before.isChosen = false;
    tab.isChosen = true;
    this.chosen = tab;
    for (const changed of [before, tab]) if (changed) this.cellOf(changed)?.updateSelect();
    this.showPage();
  }
  private readonly countDown = (): void => {
    for (const tab of this.tabs) this.cellOf(tab)?.countDown();
  };

  // ---- pages

  private showPage(): void {
    // The loaded pages are all hidden first, so the former one doesn't stand under the new tab
    // while its page is loading.
    for (const { node } of this.modules.values()) node.active = false;
    if (!this.chosen) return;
    const { page } = this.chosen;
    const module = this.modules.get(page);
    if (!module) return this.load(page);
    module.node.active = true;
    module.updateView?.();
  }
  private load(page: Page): void {
    // Choosing the tab again before its page has arrived must not build the page twice.
    if (this.loading.has(page)) return;
    this.loading.add(page);
    resmanager.loadPrefabAsyn(pathOf(page), (build) => {
      // Taken out before the checks below, so that a page that brought no module can be loaded
      // again when its tab is next chosen.
      this.loading.delete(page);
      if (!this.isValid) return;
      const node = build();
      const module = node.components.find((component): component is ChargeModule => 'show' in component);
      if (!module) return;
      this.nodeRight.addChild(node);
      this.modules.set(page, module);
      const place = this.tabs.findIndex((tab) => tab.page === page);
      // This is the page's first filling; later visits go through updateView in showPage. The page
      // gets its place among the tabs and a callback that renews its own cell.
      module.show(page.parameters, this.father, place, () => this.refreshCell(page));
      // The player may have gone on to another tab meanwhile.
      node.active = this.chosen?.page === page;
    });
  }
  private refreshCell(page: Page): void {
    const tab = this.tabs.find((tab) => tab.page === page);
    // Without arguments the cell keeps its index and data and asks isDue again, which puts out the
    // red point once nothing is left to collect.
    if (tab && page.isDue) this.cellOf(tab)?.updateItem();
  }

  private refreshAll(): void {
    for (const { page } of this.tabs) this.refreshCell(page);
    this.showPage();
  }
  /** What is paid on one page counts on others. */
  protected chargeSuccess(): void {
    this.refreshAll();
    postEvent(userEvent.refresh);
  }
}
