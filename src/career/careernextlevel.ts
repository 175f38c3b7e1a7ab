/*
 * Shows the class that careerStand names as next and how far the merits reach towards it. It
 * redraws when enabled and on each pulse event, so its owner need not call it.
 */
import { getTips } from '../data/configdata';
import { extractIDnum } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label } from '../engine';
import type { progressbar } from '../shell/widgets/progressbar';
import type { awardrow } from './awardrow';
import type { careerlevelflag } from './careerlevelflag';
import { careerStand } from './classes';

/** The next official class above the achievements: its badge, the merits for it, and what it brings. */
export class careernextlevel extends Component {
  flag!: careerlevelflag;
  lblName!: Label;
  lblCaption!: Label;
  bar!: progressbar;
  awards!: awardrow;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
  }
  override onEnable(): void {
    this.refresh();
  }
  private refresh(): void {
    const { classes, next, points, step, fraction, isHighest } = careerStand();
    // next counts from 1, so 4 reads classes[3]. Without such an entry the earlier content stays.
    const config = classes[next - 1];
    if (!config) return;
    this.flag.updateShield(config.sasseturl, config.sdegree, true);
    this.lblName.text = config.scareerdesc;
    this.bar.setPercent(Math.min(1, fraction));
    // The label is not capped like the bar. With a step of 0 the points stand alone, as 120 and
    // not 120/0.
    this.bar.setLabString(step ? `${points}/${step}` : String(points));
    this.lblCaption.text = getTips(isHighest ? 'alreadyget' : 'willacquire');
    // At the highest class nothing more is to come, so the row is emptied.
    this.awards.show(isHighest ? [] : extractIDnum(config.iawardid, config.iawardnums));
  }
}
