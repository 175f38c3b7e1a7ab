/*
 * Draws one row of the favours list and acts on its taps. updateItem keeps the wish it is given
 * along with its index, and every later tap or redraw works on that kept object. The page and the
 * row share the wish: the page flips isSelect and then calls updateSelect, so the mark moves
 * without the row being filled again. Taps on the row go back through the callback, while the two
 * buttons lead away or collect the award without asking the page.
 */
import type { awardrow } from '../../../career/awardrow';
import { getItemCF, getTips } from '../../../data/configdata';
import { getPetName, getPetQualityWord, getSchoolColorByLv } from '../../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../../engine';
import * as proto from '../../../proto';
import { CommSkipScene } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { setButtonString } from '../../../shell/nodes';
import { collectTask } from './newplayertaskactiveitem';

/** A favour that a general asks for. */
export interface Wish {
  readonly taskid: number;
  /** What is to be done. */
  readonly infodesc: string;
  readonly petid: number;
  readonly awardlist: readonly { id: number; num: number }[];
  /** TASK_STATUS_... */
  readonly iStatus: number;
  readonly guidescene: number;
  readonly sortweight: number;
  /**
   * The one field that changes after the wish is built. It must be set on the same object the row
   * holds, since a copy would leave the mark as it was.
   */
  isSelect: boolean;
}

/** A favour, who asks for it, and what he gives. */
export class activityfatepetitem extends Component {
  index = 0;
  lblDesc!: Label;
  lblName!: Label;
  awards!: awardrow;
  gotobtn!: Button;
  getbtn!: Button;
  selectedbg!: Node;
  private wish: Wish | null = null;
  private target: unknown = null;
  private callback: ((index: number, wish: Wish) => void) | null = null;

  setCallBack(target: unknown, callback: ((index: number, wish: Wish) => void) | null): void {
    Object.assign(this, { target, callback });
  }
  updateItem(index: number, wish: Wish): void {
    Object.assign(this, { index, wish });
    const { infodesc, petid, awardlist, iStatus } = wish;
    const quality = getItemCF(petid)?.shquality ?? 0;
    this.lblDesc.text = infodesc;
    this.lblName.text = `${getPetQualityWord(quality)} ${getPetName(petid)}`;
    this.lblName.node.color = getSchoolColorByLv(quality);
    this.awards.show(awardlist);
    // The two buttons exclude each other by status: empty or uncompleted shows the way, completed
    // shows the collecting button, and over keeps that button visible but dead. A status outside
    // these four hides both.
    this.gotobtn.node.active = iStatus === proto.TASK_STATUS_EMPTY || iStatus === proto.TASK_STATUS_UNCOMPLETED;
    this.getbtn.node.active = iStatus === proto.TASK_STATUS_COMPLETED || iStatus === proto.TASK_STATUS_OVER;
    this.getbtn.interactable = iStatus === proto.TASK_STATUS_COMPLETED;
    setButtonString(this.getbtn, getTips(iStatus === proto.TASK_STATUS_OVER ? 'alreadyreceive' : 'receive_2'));
    this.updateSelect();
  }
  updateSelect(): void {
    this.selectedbg.active = this.wish?.isSelect ?? false;
  }

  onBtnClick({ target }: ClickEvent): void {
    if (!this.wish) return;
    // The callback runs with the stored target as its this, so a plain method of the page can be
    // handed over unbound.
    if (target === this.node) this.callback?.call(this.target, this.index, this.wish);
    if (target === this.gotobtn.node) CommSkipScene(getCurrentSceneScript(), this.wish.guidescene, true);
    if (target === this.getbtn.node) collectTask(proto.TASK_TYPE_ATTACH_GENERAL, this.wish.taskid);
  }
}
