/*
 * Runs the main panel of the night watch, with one tab of levels and three of tasks. loadInfo
 * draws the header from the pass and hands over to setToggle1 or setToggle2 for the open tab; a
 * tap on a task tab goes through openTasks first, which fetches the list. Replies to claims redraw
 * through refreshwartoken, loadInfo or setToggle1, so the view follows the stored data. Meanwhile
 * update compares the pass with mirror.wartokenlv, the last level dealt with, and opens the notice
 * when the pass is ahead.
 */
import { steadyorder } from '../../common/steadyorder';
import { takeAll } from '../../common/takeall';
import { getAllTaskCF, getCommConfInt, getTips } from '../../data/configdata';
import { getServerTime, getTaskInfoByType, mirror } from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { DiffDaysOfUinxTime2 } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, Label, Node, Picture, Toggle } from '../../engine';
import { ask, type Won } from '../../net/ask';
import {
  COMMCONF_BLACK_DRAGON_LAST_DAY,
  COMMCONF_BLACK_DRAGON_RESET_DAY,
  COMMCONF_BLACK_DRAGON_RESET_LVL,
  ParamWrapper_SORP as cmd,
  DAILY_GIFT_DRAGON_PASS,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_DRAGON_DAILY,
  TASK_TYPE_DRAGON_ULTIMATE,
  TASK_TYPE_DRAGON_WEEKLY,
  type TTaskDetail,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { CommSkipScene } from '../../shell/gates';
import { openPanel, panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import { checkWarTokenAwardRedPoint } from '../payments/awards';
import type { milestonebox } from './milestonebox';
import { announcePoints, readPass } from './pass';
import type { WatchLevel } from './wartokenitem1';
import type { WatchTask } from './wartokenitem2';
import type { wartokenuptippanel } from './wartokenuptippanel';

/**
 * The number under which the help panel is asked for this panel's text.
 */
const HELP = 31;
const NOTICE = 'mainscene/wartokenuptippanel';
/**
 * A tab's number is also its index in toggles and taskTypes. This one must stay the lowest,
 * because onBtnClick takes every higher index for a tab of tasks.
 */
const AWARDS = 0;
/** By tab. */
const taskTypes = [0, TASK_TYPE_DRAGON_DAILY, TASK_TYPE_DRAGON_WEEKLY, TASK_TYPE_DRAGON_ULTIMATE];
/** A list of tasks that doesn't come is asked for so many times, a second apart. */
const TRIES = 3;

/** Done ones first, then those to do, then those that are paid. */
const order = [TASK_STATUS_COMPLETED, TASK_STATUS_UNCOMPLETED, TASK_STATUS_EMPTY];
/**
 * Completed gives 0, uncompleted and empty both give 1, and a status that isn't listed gives 3 and
 * so goes last. Equal ranks are left for setToggle2 to settle by id.
 */
const rankOf = ({ istatus }: TTaskDetail): number => {
  const place = order.indexOf(istatus);
  return place < 0 ? order.length : Math.min(place, 1);
};

/** The night watch: a lantern for each level, awards that hang on them, and tasks that bring points. */
export class wartokenpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  lblLevel!: Label;
  bar!: progressbar;
  /** While a level fills, and when all are full. */
  barPictures: readonly Picture[] = [];
  jinjiebtn!: Button;
  nodeLock!: Node;
  /** By tab. */
  toggles!: readonly Toggle[];

  nodeAwards!: Node;
  strip!: listview;
  milestone!: milestonebox;
  lblSeason!: Label;

  nodeTasks!: Node;
  tasks!: listview;

  private readonly order = new steadyorder(
    ({ itaskid }: TTaskDetail) => itaskid,
    ({ istatus }) => istatus === TASK_STATUS_COMPLETED,
  );
  private tab = AWARDS;
  /**
   * Failed requests for task lists since the panel was last shown; openTasks stops repeating at
   * TRIES.
   */
  private failures = 0;
  /** Points come in one after the other. */
  private isTaking = false;

  /**
   * Tasks are asked for again from the server, while the awards need no more than a redraw from
   * the pass.
   */
  protected override readonly eachMorning = (): void => (this.tab === AWARDS ? this.loadInfo() : this.openTasks(this.tab));

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.refreshwartoken, this.onRefresh, this);
  }
  private onRefresh(): void {
    this.loadInfo();
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.failures = 0;
    this.isTaking = false;
    // Levels gained while the panel was closed count as seen. Without this, update would announce
    // them right after opening.
    mirror.wartokenlv = readPass().level;
    this.loadInfo(AWARDS);
  }
  // ---- what is shown

  /** Without a tab it takes up what has changed on the one that is open. */
  loadInfo(chosen?: number): void {
    const tab = chosen ?? this.tab;
    this.tab = tab;
    this.toggles[tab].checked = true;
    this.nodeAwards.active = tab === AWARDS;
    this.nodeTasks.active = tab !== AWARDS;
    const { top, level, isPremium, isComplete, points, each } = readPass();
    // Without any levels there is nothing to draw, but the tab itself has been switched by now.
    if (!top) return;
    this.lblLevel.text = getTips('wartokenlv', level);
    this.bar.setBarSpriteFrame(this.barPictures[Number(isComplete)]);
    if (isComplete) {
      this.bar.setPercent(1);
      this.bar.setLabString(getTips('reachedmaximumlevel'));
    } else this.bar.setMaxAndCurrent(each, points);
    this.jinjiebtn.interactable = !isPremium;
    this.nodeLock.active = !isPremium;
    // Lanterns that have just been lit come into sight.
    if (tab === AWARDS) this.setToggle1(chosen !== undefined || level !== mirror.wartokenlv);
    else this.setToggle2(taskTypes[tab], chosen !== undefined);
  }

  /** `fromStart` begins at the player's level; otherwise he stays where he has scrolled to. */
  setToggle1(fromStart: boolean): void {
    const { rows, level, isPremium } = readPass();
    postEvent(userEvent.pulse);
    const claim = (only: number) => this.claimAwards(only);
    const levels = rows.map((row): WatchLevel => ({ row, level, isPremium, claim }));
    // Positions count from 0 and levels from 1, so level 12 stands at 11.
    this.strip.show(levels, fromStart ? { at: level - 1 } : {});
    // With 60 as the last day and 45 days gone, 15 are left; after the end the text stays at 0.
    const left = getCommConfInt(COMMCONF_BLACK_DRAGON_LAST_DAY) - this.dayOfSeason();
    this.lblSeason.text = getTips('dayreset', Math.max(0, left));
  }

  setToggle2(type: number, isNew: boolean): void {
    postEvent(userEvent.pulse);
    // Tasks that the configuration doesn't know are dropped, because each row reads its texts from
    // there. The filter makes a new array, so sorting doesn't touch the stored list.
    const known = getAllTaskCF(type) ?? {};
    const tasks = Object.values(getTaskInfoByType(type)?.mtasklist ?? {})
      .filter(({ itaskid }) => known[itaskid])
      .sort((a, b) => rankOf(a) - rankOf(b) || a.itaskid - b.itaskid);
    const go = (scene: number) => void CommSkipScene(this.father, scene, true);
    const claim = (task: number) => this.claimTask(type, task);
    this.tasks.show(
      this.order.arrange(tasks, isNew).map((task): WatchTask => ({ config: known[task.itaskid], task, go, claim })),
      isNew ? { at: 0 } : {},
    );
  }

  /**
   * Days since the season began, or 0 while the pass has no starting time.
   */
  private dayOfSeason(): number {
    const begun = readPass().mine?.ibegintime;
    return begun ? DiffDaysOfUinxTime2(begun, getServerTime()) : 0;
  }

  override update(): void {
    if (!this.isShowing()) return;
    const { rows, level } = readPass();
    if (!rows.length) return;
    if (this.tab === AWARDS) this.milestone.follow(this.strip, rows);
    // A new level is celebrated only when no other panel announces something.
    if (this.isTaking || mirror.wartokenlv >= level || panelOf(this.father, NOTICE)?.isShowing()) return;
    // Noted before the panel opens: opening is asynchronous, and the next update would otherwise
    // ask for it a second time. A jump from level 10 to 13 gives a single notice, for 13.
    mirror.wartokenlv = level;
    void openPanel<wartokenuptippanel>(this.father, NOTICE, level);
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // A button that isn't a toggle gives -1, which neither of the checks below lets through.
    const tab = this.toggles.findIndex(({ node }) => node === event.target);
    if (tab === AWARDS) this.loadInfo(AWARDS);
    if (tab > AWARDS) this.openTasks(tab);
  }
  protected override readonly taps: Taps = {
    btnclose: () => this.hide(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this.father, HELP),
    jinjiebtn: () => void commpanelmanager.showWarTokenUpgradeLvPanel(this.father),
    buybtn: () => this.buyLevels(),
    boxbtn: () => void openPanel(this.father, 'mainscene/wartokenawardpanel'),
    box2btn: () => this.takeDailyBox(),
    onekeygetbtn: () => this.claimEverything(),
    refreshbtn: () => this.startOver(),
  };

  private buyLevels(): void {
    const { level, top } = readPass();
    if (level >= top) showToast(getTips('reachedmaximumlevel'));
    else void openPanel(this.father, 'mainscene/wartokenbuylvpanel');
  }

  /** The tab turns when its tasks have come. */
  private openTasks(tab: number): void {
    // Puts the mark back on the open tab until the reply arrives, so that the toggles still match
    // the content if it never does.
    this.toggles[this.tab].checked = true;
    // On a freshly shown panel the first and the second failure each schedule another request
    // after a second, and the third gives up.
    const again = () => {
      if (++this.failures < TRIES) this.scheduleOnce(() => this.openTasks(tab), 1);
    };
    // A reply for the tab that is already open passes undefined, which keeps the scroll position;
    // another tab starts at its top. The comparison is made when the reply comes, not when the
    // request is sent.
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: taskTypes[tab] }, () => this.loadInfo(tab === this.tab ? undefined : tab), {
      onFail: again,
    });
  }

  /** First what the tasks bring: it may light further levels. */
  private claimEverything(): void {
    const due = taskTypes.flatMap((itasktype) =>
      Object.values(getTaskInfoByType(itasktype)?.mtasklist ?? {})
        .filter(({ istatus }) => istatus === TASK_STATUS_COMPLETED)
        .map(({ itaskid }) => ({ itasktype, itaskid })),
    );
    // With no finished task there are no points to wait for, so the level awards are asked for
    // directly.
    if (!due.length) return this.claimAwards(0);
    // Holds back the notice in update while points are still coming in, or it could pop up between
    // two awards.
    this.isTaking = true;
    takeAll(cmd.CMD_GET_TASK_AWARD, due, (vawardlist) => {
      this.isTaking = false;
      announcePoints({ vawardlist });
      postEvent(userEvent.refreshwartoken);
      // If no level award is due, mirror keeps the old level, and update can celebrate a new one
      // as usual.
      if (!checkWarTokenAwardRedPoint()) return;
      // The awards announce the new level, too, so it needn't be celebrated again.
      mirror.wartokenlv = readPass().level;
      this.claimAwards(0);
    });
  }
  /** 0 takes those of all levels. */
  private claimAwards(ilvl: number): void {
    // Redraws the strip without moving it, so that the player stays at the lantern he has just
    // tapped.
    const taken = ({ vawardlist }: Won) => {
      void showCommAwardPanel(vawardlist);
      this.setToggle1(false);
    };
    ask(cmd.CMD_GET_DRAGON_PASS_AWARD, { ilvl }, taken, { waiting: false });
  }
  private claimTask(itasktype: number, itaskid: number): void {
    // This panel hears the event as well: onRefresh redraws the open tab where it is scrolled to.
    ask(cmd.CMD_GET_TASK_AWARD, { itasktype, itaskid }, (won) => {
      announcePoints(won);
      postEvent(userEvent.refreshwartoken);
    });
  }
  private takeDailyBox(): void {
    const taken = (won: Won) => {
      announcePoints(won);
      this.loadInfo();
    };
    ask(cmd.CMD_GET_DAILY_GIFT_TYPE_AWARD, { itype: DAILY_GIFT_DRAGON_PASS }, taken, { waiting: false });
  }

  private startOver(): void {
    const [needed, day, days] = [
      COMMCONF_BLACK_DRAGON_RESET_LVL,
      COMMCONF_BLACK_DRAGON_RESET_DAY,
      COMMCONF_BLACK_DRAGON_LAST_DAY,
    ].map((key) => getCommConfInt(key)) as [number, number, number];
    // Starting over takes both the level and the day, and reaching them exactly is enough. Falling
    // short of either shows the terms with an OK button and sends nothing.
    if (readPass().level < needed || this.dayOfSeason() < day) {
      const text = getTips('sureresettip', needed, days - day);
      return void commpanelmanager.showOkCancelPanel(this.father, text, undefined, { okOnly: true });
    }
    // Handed to the dialog as its callback, so the request waits for the player's consent. The
    // reply then opens the awards at the level that the pass holds by that time.
    const reset = () => ask(cmd.CMD_RESET_DRAGON_PASS, {}, () => this.loadInfo(AWARDS), { waiting: false });
    void commpanelmanager.showOkCancelPanel(this.father, getTips('sureresettip2'), reset);
  }
}
