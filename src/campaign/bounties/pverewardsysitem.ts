import { showAcquired } from '../../common/awards';
import type { item } from '../../common/item';
import { getCommConf, getTips } from '../../data/configdata';
import { getItemName, getServerTime } from '../../data/datamanager';
import { getCountDownTime } from '../../data/times';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask, type Won } from '../../net/ask';
import {
  COMMCONF_REWARD_SYSTEM_ACCERLATE_COST,
  ParamWrapper_SORP as cmd,
  REWARD_SYSTEM_TASK_GRADE_IMMORTALITY,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_REWARD_SYSTEM,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import { type Bounty, lengthOf } from './pverewardsyspanel';

/** Names of the grades, from the lowest. */
const grades = ['common', 'rare', 'excellent', 'epic', 'legend2', 'Immortality'];

/** Letters that fit beside each other; a longer name is broken in its middle. */
const LINE = 9;
const inLines = (name: string): string => {
  const half = Math.ceil(name.length / 2);
  return name.length > LINE ? `${name.slice(0, half)}\n${name.slice(half)}` : name;
};

/** A bounty's poster: what is asked, what it pays, and how far it has come. */
export class pverewardsysitem extends Component {
  index = -1;
  /** Its paper, by grade. */
  poster!: Sprite;
  posterFrames!: readonly Picture[];
  lblType!: Label;
  lblTitle!: Label;
  lblTime!: Label;
  stars!: readonly Node[];
  award!: item;
  pricenode!: Node;
  lblPrice!: Label;
  bar!: progressbar;
  /** Of a bounty under way, and of a finished one. */
  barFrames!: readonly Picture[];
  /** Takes it on, takes what it has earned, and ends it at once. */
  pickupbtn!: Node;
  receivebtn!: Node;
  quickenbtn!: Node;
  lblQuicken!: Label;
  private bounty!: Bounty;
  private status = TASK_STATUS_EMPTY;
  /** The second that the countdown tells now. */
  private told = 0;

  updateItem(_index: number, bounty: Bounty): void {
    const { iGrade, name, awardid, awardnums, iScore, iTime, iStatus } = bounty;
    const grade = Math.min(iGrade, REWARD_SYSTEM_TASK_GRADE_IMMORTALITY);
    this.bounty = bounty;
    this.told = 0;
    this.poster.picture = this.posterFrames[grade];
    this.lblType.text = getTips(grades[grade]);
    this.lblTitle.text = inLines(name);
    for (const [i, star] of this.stars.entries()) star.active = i <= grade;
    this.award.setItem(awardid, awardnums);
    this.lblPrice.text = String(iScore);
    this.lblTime.text = lengthOf(iTime);
    const prices = getCommConf(COMMCONF_REWARD_SYSTEM_ACCERLATE_COST).split('|');
    if (prices.length >= grades.length) this.lblQuicken.text = prices[grade];
    this.setStatus(iStatus);
    this.refreshTime();
  }
  private setStatus(status: number): void {
    const done = status === TASK_STATUS_COMPLETED;
    this.status = status;
    this.pricenode.active = this.pickupbtn.active = status === TASK_STATUS_EMPTY;
    this.quickenbtn.active = status === TASK_STATUS_UNCOMPLETED;
    this.receivebtn.active = done;
    this.bar.node.active = !this.pickupbtn.active;
    this.bar.setBarSpriteFrame(this.barFrames[done ? 1 : 0]);
    if (!done) return;
    this.bar.setPercent(1);
    this.bar.setLabString(getTips('complete'));
  }

  override update(): void {
    this.refreshTime();
  }
  /** Once a second, until the generals are back. */
  private refreshTime(): void {
    const now = getServerTime();
    if (this.status !== TASK_STATUS_UNCOMPLETED || now === this.told) return;
    this.told = now;
    const { totalTime, iTime } = this.bounty;
    if (totalTime <= now) return this.setStatus(TASK_STATUS_COMPLETED);
    this.bar.setPercent(1 - (totalTime - now) / iTime);
    this.bar.setLabString(getCountDownTime(totalTime).countdown);
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.quickenbtn) this.askToQuicken();
    else this.pickUp();
  }
  /** Takes the bounty on, or what it has earned. */
  pickUp(): void {
    if (this.status === TASK_STATUS_EMPTY) this.bounty.father.showRewardSysLinePanel(this.bounty);
    else this.reqGetTaskAward();
  }
  /** It stands where the bounty has just been taken on, and may cost more than the bounty pays. */
  private askToQuicken(): void {
    const { grandfather, awardid, awardnums } = this.bounty;
    const question = `，马上办完？<br/>赏金：${getItemName(awardid)}x${awardnums}`;
    const price = Number(this.lblQuicken.text);
    const quicken = () => this.reqGetTaskAward();
    // Not every server tells what it takes.
    if (price) void commpanelmanager.showShellMoneyxchangeConfirm(grandfather, question, price, quicken);
    else void commpanelmanager.showOkCancelPanel(grandfather, `花费玉贝${question}`, quicken);
  }
  /** One that is still under way is finished at once, for what its grade costs. */
  private reqGetTaskAward(): void {
    const { father, grandfather, iTaskid } = this.bounty;
    const paid = ({ vawardlist }: Won) => {
      void showAcquired(grandfather, vawardlist, true);
      father.loadInfo();
    };
    const request = { itasktype: TASK_TYPE_REWARD_SYSTEM, itaskid: iTaskid };
    ask(cmd.CMD_GET_TASK_AWARD, request, paid, { onFail: father.lookAgain });
  }
}
