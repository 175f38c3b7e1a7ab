/*
 * Shows the classes as a list, with the merits gathered for the next one, and lets the player rise
 * and draw salaries through its cells. careerStand is asked anew for each drawing, so the page
 * keeps no standing of its own that could grow old. A cell that has collected something calls
 * careerLevelUpSuccess, which tells the host of a promotion and then redraws the page.
 */
import { getTips } from '../data/configdata';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Label } from '../engine';
import type { TCommAward } from '../proto';
import { CAREER_DAY_AWARD, CAREER_LV_AWARD } from '../proto';
import { openPanel } from '../shell/openpanel';
import type { PanelOwner } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import type { listview } from '../shell/widgets/listview';
import type { progressbar } from '../shell/widgets/progressbar';
import type { careerlevelflag } from './careerlevelflag';
import type { ClassEntry, careerlevelitem } from './careerlevelitem';
import { careerStand } from './classes';

/** Badge and degree of a class. */
export type Rank = readonly [badge: string, degree: string];

export interface ClassHost extends PanelOwner {
  /** Without an old rank the player has just begun. */
  showCareerLevelupTips(old: Rank | null, now: Rank, awards: readonly TCommAward[]): void;
}

/** All official classes on a cord, and how many merits the next one takes. */
export class careerclasslevel extends Component {
  list!: listview;
  flag!: careerlevelflag;
  lblCaption!: Label;
  lblNext!: Label;
  bar!: progressbar;
  host!: ClassHost;

  /** The silk at which the list began. */
  private first = -1;

  override onLoad(): void {
    registeNotificationCenter(userEvent.pulse, this.updateStatus, this);
  }
  override onEnable(): void {
    // No start equals -1, so refresh moves the list to its place each time the page opens.
    this.first = -1;
    this.updateStatus();
  }

  updateStatus(): void {
    // The pulse is registered once on loading and also reaches a hidden page; onEnable redraws
    // that one when it is shown again.
    if (!this.node.active) return;
    const { classes, next, points, step, fraction, isHighest } = careerStand();
    const config = classes[next - 1];
    if (!config) return;
    this.lblCaption.text = getTips(isHighest ? 'alreadyget' : 'willconclude') + getTips('colon');
    this.lblNext.text = config.scareerdesc;
    this.flag.updateShield(config.sasseturl, config.sdegree, true);
    // Merits beyond the step can't overfill the bar, while the label still tells their true
    // number.
    this.bar.setPercent(Math.min(1, fraction));
    this.bar.setLabString(step ? `${points}/${step}` : String(points));
    this.refresh();
  }

  /** Begins with the lowest class where something waits, or with the player's own. */
  refresh(): void {
    const { classes, level, canRise, isPaid } = careerStand();
    // Index i stands for class i + 1. At level 2 the entry at index 2, the third class, is the
    // only one that can offer a promotion.
    const entries = classes.map(
      (config, i): ClassEntry => ({
        config,
        curCareerLv: level,
        goldCanGet: isPaid(i + 1),
        itemCanGet: i === level && canRise,
        onCollected: this.careerLevelUpSuccess,
      }),
    );
    const waiting = entries.findIndex(({ goldCanGet, itemCanGet }) => goldCanGet || itemCanGet);
    // If nothing waits, level 3 begins at index 2, its own class, and level 0 at the top.
    const start = waiting >= 0 ? waiting : Math.max(0, level - 1);
    // The place is named only when it has changed, so a redraw by the pulse doesn't ask the list
    // to jump back while the player scrolls.
    this.list.show(entries, start === this.first ? {} : { at: start });
    this.first = start;
  }

  /**
   * An arrow function, because the cells call it without this page as its owner.
   */
  private readonly careerLevelUpSuccess = (index: number, type: number, awards: readonly TCommAward[]): void => {
    const { classes } = careerStand();
    const rankOf = (at: number): Rank | null => classes[at] && [classes[at].sasseturl, classes[at].sdegree];
    const now = rankOf(index);
    // A promotion to the first class has index 0; index -1 finds no entry, and the host gets null
    // as the old rank.
    if (type === CAREER_LV_AWARD && now) this.host.showCareerLevelupTips(rankOf(index - 1) ?? null, now, awards);
    this.updateStatus();
  };

  readonly taps: Taps = {
    btnClassLvDes: () => void openPanel(this.host, 'career/careerclassdesc'),
  };

  // ---- the guide takes the first awards for the player

  private get firstCell(): careerlevelitem | null {
    return this.list.getListItem(0) as careerlevelitem | null;
  }
  /** False when there is none to take. */
  setCareerGetLvAwardGuide(): boolean {
    // Relies on the list having been drawn, as it reads what refresh gave to the cell.
    if (!this.firstCell?.entry.itemCanGet) return false;
    this.firstCell.reqGetAward(CAREER_LV_AWARD);
    return true;
  }
  setCareerGetDayAwardGuide(): void {
    // Without a salary to take this does nothing and, unlike the promotion, doesn't tell the
    // guide.
    if (this.firstCell?.entry.goldCanGet) this.firstCell.reqGetAward(CAREER_DAY_AWARD);
  }
}
