/*
 * Shows one task of the beauty's charm activity as a row, with its title, its awards and one of
 * two buttons. The module hands over the definition, the progress and itself as a CharmTask;
 * updateItem draws the row from it, and a click either collects the award or leads to where the
 * task is done.
 */
import type { item } from '../../../common/item';
import { fillCells } from '../../../common/item';
import { getTips } from '../../../data/configdata';
import { getBeautyDb, getSceneByID, getSceneName, thingsIn } from '../../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label } from '../../../engine';
import * as proto from '../../../proto';
import { CommSkipScene } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { setButtonString } from '../../../shell/nodes';
import { showToast } from '../../../shell/toasts';
import type { activitybeautycharmkpimodule } from './activitybeautycharmkpimodule';
import { collectTask } from './newplayertaskactiveitem';

export interface CharmTask {
  readonly definition: proto.TTaskInfoCF;
  readonly progress: proto.TTaskDetail;
  /** Whose charms are asked for. */
  readonly beauty: number;
  readonly page: activitybeautycharmkpimodule;
}

/** What a task is for: reaching the level, reaching it among the first, and bringing all charms there. */
const titles: Readonly<Record<number, (task: CharmTask) => string>> = {
  311: () => getTips('reachaward'),
  312: ({ progress }) => getTips('firstreachaward_2', progress.icurcount),
  313: ({ definition, progress }) => `${definition.sinfodesc} ${progress.icurcount}/${progress.itotalcount}`,
};
/**
 * Where a task leads that names no scene of its own.
 */
const BEAUTY_HOUSE = 7;

/** A task of the day's beauty and its packet. */
export class activitybeautycharmkpiawarditem extends Component {
  index = 0;
  lblTitle!: Label;
  cells!: readonly item[];
  btnGoto!: Button;
  btnGet!: Button;
  private task: CharmTask | null = null;

  updateItem(index: number, task: CharmTask): void {
    Object.assign(this, { index, task });
    const { definition, progress } = task;
    // A category without a title here leaves the text that the label already has.
    this.lblTitle.text = titles[definition.icategory]?.(task) ?? this.lblTitle.text;
    fillCells(this.cells, thingsIn(definition.iawardid));
    const { istatus } = progress;
    // An uncompleted task shows only the way to it, a completed one the button to collect, and one
    // that is over the same button, disabled and with another text. In any other state both are
    // hidden.
    this.btnGoto.node.active = istatus === proto.TASK_STATUS_UNCOMPLETED;
    this.btnGet.node.active = istatus === proto.TASK_STATUS_COMPLETED || istatus === proto.TASK_STATUS_OVER;
    this.btnGet.interactable = istatus === proto.TASK_STATUS_COMPLETED;
    setButtonString(this.btnGet, getTips(istatus === proto.TASK_STATUS_OVER ? 'alreadyreceive' : 'receive_'));
  }

  onBtnClick({ target }: ClickEvent): void {
    if (!this.task) return;
    // The targets are compared as nodes, so the names of the buttons don't matter.
    if (target === this.btnGet.node) collectTask(proto.TASK_TYPE_BEAUTY_GLAMOUR_LVL, this.task.progress.itaskid);
    if (target === this.btnGoto.node) this.goTo(this.task);
  }
  private goTo({ definition, beauty, page }: CharmTask): void {
    // Without the beauty there are no charms to raise, so the player gets a toast and stays.
    if (!getBeautyDb(beauty)) return showToast(getTips('nobeauty'));
    const way = definition.iguidescene || BEAUTY_HOUSE;
    // The player is already in that scene behind the centre, so closing the centre is enough.
    // Upper and lower case are ignored in the names.
    if (getSceneByID(way)?.toLowerCase() === getSceneName().toLowerCase()) return page.hide();
    CommSkipScene(getCurrentSceneScript(), way, true, { type: beauty, fromscene: 'MainScene' });
  }
}
