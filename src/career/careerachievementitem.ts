/*
 * Fills a cell of the achievement list and asks for its award. updateItem draws what belongs to
 * the achievement itself, and showState what changes with its status, so only the latter runs
 * again after an award was taken. While a limited time counts down, update rewrites the text once
 * for each second of the server's clock. A cell can be given another achievement while a request
 * is under way, which the answer has to reckon with.
 */
import { getServerTime, getTaskInfoByType } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { dottedDate, getCountDownTime } from '../data/times';
import { userEvent } from '../data/userevent';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../engine';
import type { Won } from '../net/ask';
import { reqGetTaskAward } from '../net/requestprotocol';
import { ITEMID_CAREER_VALUE, TASK_STATUS_COMPLETED, TASK_STATUS_OVER, TASK_TYPE_HONOR } from '../proto';
import { showGetAwardToast } from '../shell/toasts';
import type { progressbar } from '../shell/widgets/progressbar';
import { type Achievement, isDone, isForFirst, isSecret } from './achievements';
import type { awardrow } from './awardrow';

/** Its progress counts chapters and levels as thousands and units. */
const LEVELS_WON = 280;
/**
 * A count of 3005 in this category reads "3-5".
 */
const countOf = (count: number, category: number): string =>
  category === LEVELS_WON ? `${Math.floor(count / 1000)}-${count % 1000}` : String(count);
const LEVELS_IN_CHAPTER = 10;
/**
 * Makes such counts even steps for the bar: 3005 becomes 10 * (3 - 1) + 5 = 25. A count of 0
 * becomes -10, which updateItem raises to 0.
 */
const stepsOf = (count: number, category: number): number =>
  category === LEVELS_WON ? LEVELS_IN_CHAPTER * (Math.floor(count / 1000) - 1) + (count % 1000) : count;

/** An achievement: what it asks, how far it is, what it gives; later the day on which it was done. */
export class careerachievementitem extends Component {
  index = -1;
  icon!: Sprite;
  /** By the number that the achievement names, from 1. */
  icons!: readonly Picture[];
  lblScore!: Label;
  lblTitle!: Label;
  lblTip!: Label;
  bar!: progressbar;
  awards!: awardrow;
  achievementbtn!: Node;
  sharebtn!: Node;
  /** The seal, with the day below. */
  stamp!: Node;
  lblDate!: Label;
  /** Who was the first of the zone, and when. */
  first!: Node;
  lblFirst!: Label;
  lblFirstDate!: Label;
  lblCountdown!: Label;
  /** On what nobody knew of before. */
  secret!: Node;
  entry!: Achievement;
  /**
   * Server time for which the countdown was last written; 0 forces the next update to write it.
   */
  private drawnAt = 0;

  updateItem(_index: number, entry: Achievement): void {
    this.entry = entry;
    const { needinfo, detailinfo } = entry;
    const { icurcount, itotalcount } = detailinfo;
    // The name must be a number from 1 up to the count of icons; with anything else nothing is
    // found and the icon is cleared.
    this.icon.picture = this.icons[Number(needinfo.sasseturl) - 1] ?? null;
    this.lblScore.text = String(needinfo.iscore);
    this.lblTitle.text = needinfo.sname;
    this.lblTip.text = needinfo.sinfodesc;
    const [done, all] = [icurcount, itotalcount].map((count) => Math.max(0, stepsOf(count, needinfo.icategory)));
    // A total without steps gives an empty bar instead of a division by zero.
    this.bar.setPercent(all ? done / all : 0);
    this.bar.setLabString([icurcount, itotalcount].map((count) => countOf(count, needinfo.icategory)).join('/'));
    this.secret.active = isSecret(detailinfo.itaskid);
    this.showState();
  }

  private showState(): void {
    const { needinfo, detailinfo } = this.entry;
    const { itaskid, istatus, snick, ifinishtime } = detailinfo;
    const isTaken = istatus === TASK_STATUS_OVER;
    // Somebody else was first: a name and a day are recorded, but the player himself hasn't done
    // it. The awards then make way for the winner's name.
    const isLost = isForFirst(itaskid) && snick !== '' && ifinishtime !== 0 && !isDone(this.entry);
    this.first.active = isLost;
    this.lblFirst.text = snick;
    this.lblDate.text = this.lblFirstDate.text = dottedDate(ifinishtime);
    this.awards.node.active = !isLost;
    this.awards.show([
      { id: ITEMID_CAREER_VALUE, num: needinfo.icareerval },
      { id: needinfo.iawardid, num: needinfo.iawardnums },
    ]);
    this.achievementbtn.active = istatus === TASK_STATUS_COMPLETED;
    this.sharebtn.active = this.stamp.active = isTaken;
    // Without this reset a cell that gets a new achievement within the same second would keep the
    // countdown of the old one.
    this.drawnAt = 0;
    this.lblCountdown.node.active = this.isLimited && !isDone(this.entry);
    this.update();
  }

  // ---- a limited time

  private get isLimited(): boolean {
    const { ilimitbegintime, ilimitendtime } = this.entry.needinfo;
    // Both ends have to be set; an achievement with only a beginning or only an end shows no
    // countdown.
    return ilimitbegintime !== 0 && ilimitendtime !== 0;
  }
  override update(): void {
    // The entry is tested first, because update can run before updateItem has set one.
    if (!this.entry || !this.lblCountdown.node.active || this.drawnAt === getServerTime()) return;
    this.drawnAt = getServerTime();
    const { isend, countdown } = getCountDownTime(this.entry.needinfo.ilimitendtime);
    this.lblCountdown.text = isend ? '' : countdown;
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.sharebtn) postEvent(userEvent.shareCareer, this.entry.detailinfo.itaskid);
    if (target === this.achievementbtn) this.reqGetTaskAward();
  }
  reqGetTaskAward(): void {
    // Held apart from this.entry, which may belong to another achievement when the answer arrives.
    const { needinfo, detailinfo } = this.entry;
    const onOk = ({ vawardlist }: Won) => {
      const now = getTaskInfoByType(TASK_TYPE_HONOR)?.mtasklist[detailinfo.itaskid];
      // The cell may show another achievement by now.
      if (now && this.entry.needinfo === needinfo) {
        // A new entry with the same needinfo, so the comparison above still holds for the same
        // achievement.
        this.entry = { needinfo, detailinfo: now };
        this.showState();
      }
      // The toast and the event come even if the cell has moved on, since the award was paid in
      // any case. Only the first award is named.
      const [award] = vawardlist;
      if (award) showGetAwardToast(award.iawardid, award.iawardnums);
      postEvent(userEvent.gotachievepoint);
    };
    reqGetTaskAward(TASK_TYPE_HONOR, detailinfo.itaskid, onOk);
  }
}
