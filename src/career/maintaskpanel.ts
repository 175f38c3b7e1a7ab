/*
 * Shows the current main task and lets one button either take its award or lead to where it is
 * done. The task is read from the user data on opening and again on each pulse while the panel
 * shows, and loadInfo keeps the task, its way and its category for the button. A completed task
 * asks the gateway for the award; otherwise an errand on the spot is tried first, then a walk,
 * then a change of scene or panel.
 */
import { gradual } from '../art/scenery/stage';
import { errandOn } from '../campaign/map/errands';
import type { item } from '../common/item';
import { sceneryOfWay } from '../common/wayviews';
import { getCommConfInt, getConfigStruct, getTaskInfoCF, getTips } from '../data/configdata';
import { getCurrentLv, getGuideValue, getOnLineList, isInLeague, setGuideValue } from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { postEvent, registeNotificationCenter } from '../data/notification';
import { MaxSceneID } from '../data/sceneskip';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import type { Button, Label, Node, Sprite } from '../engine';
import type { petactor } from '../generals/scene/petactor';
import type { Won } from '../net/ask';
import { reqGetTaskAward } from '../net/requestprotocol';
import {
  COMMCONF_LEAGUE_OPEN_LV,
  ITEMID_CAREER_VALUE,
  LINEUP_GENERAL_TEAM_PVE,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_MAIN,
  type TTaskDetail,
} from '../proto';
import { createItemIcon } from '../shell/factories';
import { CommSkipScene, getSceneSkipIsOpen, walksOn } from '../shell/gates';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { progressOf } from './maintaskinfo';

/** Tasks about equipment lead into its own guide. */
const TASK_CATEGORY_EQUIP = 242;
/** The way to the league's hall; those who belong to none find the list of leagues there. */
const LEAGUE = 20;
/**
 * Both must hold: no league yet, and a level that has reached the configured one.
 */
const seeksLeague = (): boolean => !isInLeague() && getCurrentLv() >= getCommConfInt(COMMCONF_LEAGUE_OPEN_LV);
const CELLS = 4;
/** How large the place is where the task is done; its middle is seen. */
export const PLACE = { width: 520, height: 300 };

/** The main task in full: what it asks, what it gives, and the way there or the award. */
export class maintaskpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  taskdesclab!: Label;
  progresslab!: Label;
  okbtn!: Button;
  awardnode!: Node;
  place!: Sprite;
  traveller!: petactor;

  private task: TTaskDetail | null = null;
  private skipId = 0;
  private category = 0;
  /**
   * Made once in onLoad and reused; showAwards only fills, moves and hides them.
   */
  private readonly cells: item[] = [];

  override onLoad(): void {
    super.onLoad();
    for (let i = 0; i < CELLS; i++) {
      const cell = createItemIcon(this.awardnode);
      cell.setBgVisible(true);
      cell.node.scale = 0.7;
      // Centres the row: four cells stand at -132, -44, 44 and 132.
      cell.node.setPosition((i - (CELLS - 1) / 2) * 88, 0);
      this.cells.push(cell);
    }
    registeNotificationCenter(userEvent.pulse, () => this.isShowing() && this.loadInfo(), this);
  }

  override show(owner: PanelOwner): void {
    super.show(owner);
    this.loadInfo();
    // Places in the line-up may be empty, with an iid of 0; the first general who is really there
    // is shown.
    const first = Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {}).find(({ iid }) => iid > 0);
    if (first) this.traveller.show(first.iid);
  }
  loadInfo(): void {
    const task = getUserDb('maintaskinfo');
    const config = task && getTaskInfoCF(TASK_TYPE_MAIN, task.itaskid);
    // Without a task or its config the last contents stay, and so do the fields the button works
    // with.
    if (!task || !config) return;
    this.task = task;
    this.skipId = config.iguidescene;
    this.category = config.icategory;
    this.place.picture = gradual(sceneryOfWay(this.skipId), PLACE.width, PLACE.height);
    this.taskdesclab.text = config.sinfodesc;
    this.progresslab.text = progressOf(task, config.icategory);
    setButtonString(this.okbtn, getTips(task.istatus === TASK_STATUS_COMPLETED ? 'othergetlab' : 'goto'));
    this.showAwards(config.iawardid, config.iawardnums, config.icareerval);
  }

  private showAwards(award: number, count: number, career: number): void {
    const packet = getConfigStruct('mpacketcfMap', award)?.vitemlist;
    // A packet is listed best first, on a copy, so the shared config keeps its order. Without a
    // packet the award is a single item with its count, or nothing if no such item exists.
    const awards = packet
      ? packet.toSorted((a, b) => b.isortlvl - a.isortlvl).map(({ iitemid, iitemnum }) => [iitemid, iitemnum])
      : getConfigStruct('mitemcfMap', award)
        ? [[award, count]]
        : [];
    // Merits are added after the sorting, so they stand behind the items and only show if a cell
    // is left.
    if (career > 0) awards.push([ITEMID_CAREER_VALUE, career]);
    const shown = Math.min(CELLS, awards.length);
    for (const [i, cell] of this.cells.entries()) {
      cell.node.active = i < shown;
      // Centred anew over the cells in use: two awards stand at -44 and 44, a single one at 0.
      cell.node.x = (i - (shown - 1) / 2) * 88;
      if (awards[i]) cell.setItem(awards[i][0], awards[i][1]);
    }
  }

  protected override readonly taps: Taps = {
    okbtn: () => this.doOkAction(),
  };

  doOkAction(): void {
    if (this.task?.istatus !== TASK_STATUS_COMPLETED) return this.doSkipScene();
    // Finishing the task counts as having seen the equipment guide, so a later equipment task
    // doesn't start it again.
    if (this.category === TASK_CATEGORY_EQUIP) setGuideValue(WAKE_GUIDE_KEY.GUIDE_EQUIP_FIRST, true);
    this.reqGetAward();
  }
  doSkipScene(): void {
    // An errand belongs to the scene below and this category. The panel hides before it runs, so
    // that it doesn't cover what the errand does.
    const errand = errandOn(this.father?.node, this.category);
    if (errand) {
      this.hide();
      return errand();
    }
    if (walksOn(this.skipId)) return this.hide();
    const isFirst = this.category === TASK_CATEGORY_EQUIP && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_EQUIP_FIRST);
    // Another panel takes the place of this one.
    const gives = this.skipId === LEAGUE ? seeksLeague() : this.skipId >= MaxSceneID && getSceneSkipIsOpen(this.skipId);
    // The guide goes along only on the first way to the equipment. Whether the panel has to give
    // way was settled before this call, from the state before the jump.
    CommSkipScene(this.father, this.skipId, true, isFirst ? { data: { guideequip: true } } : undefined);
    if (gives) this.hide();
  }

  reqGetAward(): void {
    if (!this.task) return;
    const award = ({ vawardlist }: Won) => {
      // The award is announced before the panel may hide. If another task has followed, the panel
      // stays open for it.
      postEvent(userEvent.showCommAwardArray, vawardlist);
      // It was the last task.
      if (!getUserDb('maintaskinfo')) this.hide();
    };
    reqGetTaskAward(TASK_TYPE_MAIN, this.task.itaskid, award);
  }
}
