/*
 * Draws the carnival panel from the chosen day and the chosen tab. Tabs, open lanterns and replies
 * from the server change these two or the data behind them, then go through refresh, which redraws
 * the dots, the lanterns and either the task list or the bargains. Opening the panel draws what
 * the client already knows, asks for fresh task data and draws again. Days count from 1, while the
 * arrays of lanterns and tips count from 0.
 */
import { getAllSaleItemCF, getCommConf, getTips } from '../../data/configdata';
import { getBuyLimitStatusDB, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import type { Label, Node, ScrollView, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { reqAllTaskInfo } from '../../net/requestprotocol';
import {
  COMMCONF_CARNIVAL_TASK_TIPS,
  ParamWrapper_SORP as cmd,
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_PRICETYPE_CARNIVAL,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  type TSaleItemCF,
} from '../../proto';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import {
  type CarnivalTask,
  carnivalDay,
  checkCarnivalTaskAcitvity,
  DAYS,
  getCarnivalEnd,
  getCarnivalTasks,
  inOrder,
  isDayWaiting,
  TASKS,
  WELFARE,
} from './carnival';
import type { carnivalbargain } from './carnivalbargain';
import type { carnivaltaskawardpanel } from './carnivaltaskawardpanel';
import type { carnivaltaskdaycontentitem } from './carnivaltaskdaycontentitem';
import type { CarnivalRow } from './carnivaltasktaskitem';

/** The great task of a day, which stands first. */
const GRAND = 1;
/**
 * Serves both as the value of the third tab and as the number of goods a day has, so changing it
 * moves both.
 */
const BARGAINS = 2;
/** Distance between two lanterns, and how many stay in sight above today's when the list scrolls there. */
const STEP = 80;
const ABOVE = 3;

/** What is ready comes first, what is done last. */
const turnOf = (kind: number, { detail }: CarnivalTask): number => {
  // This test comes before the status, so the great task keeps its place even after its award is
  // taken. On the welfare tab an entry with the same itaskid is sorted by its status alone.
  if (kind === TASKS && detail.itaskid === GRAND) return 0;
  if (detail.istatus === TASK_STATUS_COMPLETED) return 1;
  return detail.istatus === TASK_STATUS_OVER ? 3 : 2;
};

/** The bargains of a day: one for everybody, one for VIPs. */
export const getBargains = (day: number): TSaleItemCF[] =>
  inOrder(getAllSaleItemCF())
    .filter(({ ipricetype }) => ipricetype === SHOP_PRICETYPE_CARNIVAL)
    .slice(BARGAINS * (day - 1), BARGAINS * day);

/**
 * What the player can still buy. With a limit period it is the limit less what was bought in it,
 * and a missing record counts as nothing bought: a limit of 1 gives 1 before the purchase and 0
 * after it.
 */
const canBuyAmount = ({ isaleid, iitemnum, ilimitbuyperiod, ilimitbuynum }: TSaleItemCF): number =>
  ilimitbuyperiod === SHOP_BUYLIMITTYPE_NOE ? iitemnum : ilimitbuynum - (getBuyLimitStatusDB(isaleid)?.iperiodbuynum ?? 0);

/** Fourteen lanterns, one for each day of the feast, and what a day holds: gifts, tasks and two bargains. */
export class carnivaltaskpanel extends panelbase {
  protected override readonly taps: Taps = {
    toggle_welfare1: () => this.switchTab(WELFARE),
    toggle_task2: () => this.switchTab(TASKS),
    toggle_buy3: () => this.switchTab(BARGAINS),
  };
  scrolldaylist!: ScrollView;
  days!: readonly carnivaltaskdaycontentitem[];
  toggles!: readonly Toggle[];
  /** On the first two tabs. */
  dots!: readonly Node[];
  list!: listview;
  timetext!: Label;
  buyNode!: Node;
  bargains!: readonly carnivalbargain[];
  private selectDay = 1;
  private tab = WELFARE;
  private drawnAt = 0;

  protected override readonly eachMorning = (): void => reqAllTaskInfo(() => this.refresh());

  override show(owner: PanelOwner): void {
    super.show(owner);
    const today = carnivalDay();
    // The count of days may run past the feast, so the choice stops at the last lantern.
    this.selectDay = Math.min(today, DAYS);
    this.toggles[WELFARE].checked = true;
    this.switchTab(WELFARE);
    this.buildDayList();
    // Up to day 4 the list stays at its top. On day 5 it moves by 80 * (5 - 3) = 160, the length
    // of two lanterns.
    this.scrolldaylist.scrollToOffset({ y: today > ABOVE + 1 ? STEP * (today - ABOVE) : 0 });
    // The player has done things since the city asked.
    reqAllTaskInfo(() => this.refresh());
  }
  override update(): void {
    const now = getServerTime();
    // The text is made anew only when the server time has changed, not on every update.
    if (now === this.drawnAt) return;
    this.drawnAt = now;
    const { isend, countdown } = getCountDownTime(getCarnivalEnd(), true);
    this.timetext.text = getTips('carnivaltimes', isend ? getTips('hasend') : countdown);
  }

  private switchTab(tab: number): void {
    this.tab = tab;
    this.refresh();
  }
  private refresh(): void {
    const isSale = this.tab === BARGAINS;
    this.buyNode.active = isSale;
    this.list.node.active = !isSale;
    // The place of a dot is taken as its kind of task, so the dots must stand in the order of the
    // tabs.
    for (const [kind, dot] of this.dots.entries()) dot.active = checkCarnivalTaskAcitvity(kind, this.selectDay);
    if (isSale) this.buildbuy();
    else this.buildList();
    this.buildDayList();
  }

  private buildDayList(): void {
    const today = carnivalDay();
    const tips = getCommConf(COMMCONF_CARNIVAL_TASK_TIPS)
      .split('|')
      .map((entry) => entry.split(':').map(Number));
    for (const [i, cell] of this.days.entries()) {
      const day = i + 1;
      const [award = 0, words = 0] = tips[i] ?? [];
      const locked = day > today;
      const look = { day, award, words, locked, selected: day === this.selectDay, waits: !locked && isDayWaiting(day) };
      cell.setData(look, () => this.choose(day, locked));
    }
  }
  private choose(day: number, locked: boolean): void {
    // A day still to come only opens a view of its awards. selectDay stays as it was, so the list
    // goes on showing the day chosen before.
    if (locked) return void openPanel<carnivaltaskawardpanel>(this, 'carnivaltask/carnivaltaskawardpanel', day);
    this.selectDay = day;
    this.refresh();
  }

  private buildList(): void {
    const { tab, selectDay } = this;
    // Sorting is stable, so tasks with the same turn keep the order in which getCarnivalTasks gave
    // them.
    const tasks = getCarnivalTasks(tab, selectDay).sort((a, b) => turnOf(tab, a) - turnOf(tab, b));
    this.list.show(
      tasks.map(
        (task): CarnivalRow => ({
          ...task,
          day: selectDay,
          kind: tab,
          isGrand: tab === TASKS && task.detail.itaskid === GRAND,
          onTaken: () => this.refresh(),
        }),
      ),
    );
  }

  private buildbuy(): void {
    const sales = getBargains(this.selectDay);
    for (const [i, bargain] of this.bargains.entries()) {
      // Places beyond the day's goods are hidden, which covers a day with one bargain or none.
      bargain.node.active = i < sales.length;
      if (sales[i]) bargain.setData(sales[i], canBuyAmount(sales[i]) <= 0, () => this.reqBuyItem(sales[i].isaleid));
    }
  }
  private reqBuyItem(isaleid: number): void {
    // Buys one piece for each tap. Drawing waits for the reply, as canBuyAmount reads the recorded
    // purchases.
    ask(cmd.CMD_BUY_SALE_ITEM, { isaleid, ibuynum: 1 }, () => {
      showToast(getTips('buysuccess'));
      this.refresh();
    });
  }
}
