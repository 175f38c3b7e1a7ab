import type { awardrow } from '../../career/awardrow';
import { getTips } from '../../data/configdata';
import { extractIDnum, getServerTime, isSdkUnitPriceFen } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../engine';
import { welcome } from '../../generals/draws/welcome';
import { reqGetTaskAward } from '../../net/requestprotocol';
import { TASK_STATUS_COMPLETED, TASK_STATUS_OVER } from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { CommSkipScene, placeOf } from '../../shell/gates';
import { getCurrentSceneScript } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { type CarnivalTask, getDeadline, typeOf } from './carnival';

export interface CarnivalRow extends CarnivalTask {
  readonly day: number;
  readonly kind: number;
  /** The day's great task, which has to be done sooner than the others. */
  readonly isGrand: boolean;
  readonly onTaken: () => void;
}

/** Category of tasks that count money: in hundredths, where the channel gives its prices so. */
const MONEY = 237;
const BESIDE_SEAL = 62;
const [DONE, TO_DO] = ['#8CF08E', '#FFB49A'];

/** A task of the feast: what it asks, how far the player is, what it pays and where it is done. */
export class carnivaltasktaskitem extends Component {
  /** All words; they make room for the seal of a great task. */
  words!: Node;
  lbltitle!: Label;
  progressvalue!: Label;
  awardLayout!: awardrow;
  btngo!: Button;
  btnget!: Button;
  /** The ground behind a great task, and the seal in front of it. */
  supertaskbg!: Node;
  supertaskani!: Node;
  timetext!: Label;
  private row!: CarnivalRow;
  private drawnAt = 0;

  updateItem(_index: number, row: CarnivalRow): void {
    this.row = row;
    const { detail, about, isGrand } = row;
    const unit = about.icategory === MONEY && isSdkUnitPriceFen() ? 100 : 1;
    const isReached = detail.icurcount >= detail.itotalcount;
    this.lbltitle.text = about.sinfodesc;
    this.progressvalue.text = `${detail.icurcount / unit}/${Math.floor(detail.itotalcount / unit)}`;
    this.progressvalue.node.color = isReached ? DONE : TO_DO;
    this.awardLayout.show(extractIDnum(about.iawardid, about.iawardnums));
    const isTaken = detail.istatus === TASK_STATUS_OVER;
    const isReady = detail.istatus === TASK_STATUS_COMPLETED;
    this.btnget.node.active = isReady;
    this.btngo.node.active = !isReady;
    this.btngo.interactable = !isTaken && !isGrand && about.iguidescene > 0;
    setButtonString(this.btngo, getTips(isTaken ? 'alreadyreceive' : this.btngo.interactable ? 'goto' : 'notreach'));
    this.supertaskbg.active = isGrand;
    this.showSeal(isGrand && !isTaken);
    this.timetext.node.active = isGrand && !isTaken;
    this.drawnAt = 0;
    this.update();
  }
  /** The seal marks a great task until its award is taken; the words make room for it. */
  private showSeal(isShown: boolean): void {
    this.supertaskani.active = isShown;
    this.words.x = isShown ? BESIDE_SEAL : 0;
  }
  override update(): void {
    const now = getServerTime();
    if (!this.row || !this.timetext.node.active || now === this.drawnAt) return;
    this.drawnAt = now;
    const { isend, countdown } = getCountDownTime(getDeadline(this.row.day), true);
    this.timetext.text = isend ? getTips('Expired') : getTips('countdown_', countdown);
    if (isend) this.showSeal(false);
  }

  onBtnClick(event: ClickEvent): void {
    const { detail, about, kind, day, onTaken } = this.row;
    if (event.target === this.btngo.node) return CommSkipScene(getCurrentSceneScript(), placeOf(about), true);
    reqGetTaskAward(typeOf(kind, day), detail.itaskid, ({ vawardlist }) => {
      void showCommAwardPanel(vawardlist, welcome(extractIDnum(about.iawardid, about.iawardnums)));
      onTaken();
    });
  }
}
