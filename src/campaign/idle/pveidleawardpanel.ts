/*
 * Shows what a collection brought while the bar of experience runs up to its new place. show only
 * fills in the start and the goal and sets isToBegin; update then waits until the node is in sight
 * before begin starts the bursts, the sandglass and the growth. Each later update moves `shown` a
 * step towards `after` until the two are the same object, which ends the run and plays the light.
 * Paging works apart from this and shows its awards at once.
 */
import { TEXT } from '../../art/brush';
import type { item } from '../../common/item';
import type { playerhead } from '../../common/playerhead';
import { getMaxExp, getTips } from '../../data/configdata';
import {
  getCurrentLv,
  getDoubleActivityIsInTime,
  getProfileDb,
  getServerTime,
  getStoreTime,
  mirror,
} from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import { type ClipPlayer, call, delay, type Label, type Node, type ProgressBar, sequence } from '../../engine';
import { COMMCONF_DOUBLE_DROP_AWARD_DROP_ACTIVE_TIME, type TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { simpleani } from '../../shell/widgets/simpleani';
import { type Standing, step } from './growth';

type Award = Pick<TCommAward, 'iawardid' | 'iawardnums'>;
interface Slot {
  readonly node: Node;
  readonly cell: item;
  /** Shows the cell as it bursts. */
  readonly flash: ClipPlayer;
}

const SLOTS = 10;
const FLASH = { first: 0.4, next: 0.2 };
const DOUBLE = '#B25A00';

/** What a time of idling has brought: how long it took, the experience as it grows, and the awards ten by ten. */
export class pveidleawardpanel extends panelbase {
  override bHideClickOut = true;
  protected override readonly appearsWhole = true;
  head!: playerhead;
  lblLevel!: Label;
  bar!: ProgressBar;
  lblExp!: Label;
  lblTime!: Label;
  lblTip!: Label;
  doubleSign!: Node;
  btnLeft!: Node;
  btnRight!: Node;
  slots!: readonly Slot[];
  /** Light when the bar has arrived. */
  light!: simpleani;
  sandglass!: ClipPlayer;

  private awards: readonly Award[] = [];
  private page = 0;
  private isToBegin = false;
  private running = false;
  private shown: Standing = { level: 1, exp: 0 };
  private after: Standing = { level: 1, exp: 0 };

  override show(father: PanelOwner | null, awards: readonly Award[], seconds?: number): void {
    super.show(father, true, true);
    this.showDouble();
    // collectIncome noted the start of this time before it sent the request. The store limits it:
    // after 20 hours away, a store of 14 shows 14.
    const idled = Math.min(getServerTime() - mirror.pvelastidletime, getStoreTime());
    // A caller that knows the time, as for a run of two hours, passes it and overrides the
    // reckoning.
    this.lblTime.text = secondToString(seconds ?? idled);
    this.head.createMyself();
    // Index 4 holds the level and index 1 the experience. Without stored counts both standings
    // take the present values, so the bar arrives with its first step.
    const standing = (counts: readonly number[] | null): Standing => ({
      level: counts?.[4] ?? getCurrentLv(),
      exp: counts?.[1] ?? getProfileDb()?.iexp ?? 0,
    });
    this.after = standing(getUserDb('idleexpafterget'));
    this.setStanding(standing(getUserDb('idleexpbeforeget')));
    this.awards = awards;
    this.running = false;
    this.isToBegin = true;
  }
  /** Somebody can see it. */
  private begin(): void {
    this.isToBegin = false;
    this.running = true;
    this.buildAwardList(0, true);
    this.sandglass.play('turn');
  }

  private showDouble(): void {
    const isDouble = getDoubleActivityIsInTime(COMMCONF_DOUBLE_DROP_AWARD_DROP_ACTIVE_TIME);
    this.lblTip.text = getTips(isDouble ? 'activitygetdoublereward' : 'viphasgotextaward');
    this.lblTip.node.color = isDouble ? DOUBLE : TEXT;
    this.doubleSign.active = isDouble;
  }

  // ---- the player grows

  override update(dt: number): void {
    if (this.isToBegin && this.node.inSight) this.begin();
    if (!this.running) return;
    // A level without a maximum counts as needing 0, on which step jumps straight to the goal.
    const next = step(this.shown, this.after, dt, (level) => getMaxExp(level) || 0);
    this.setStanding(next);
    // Compares objects, not values: step returns `after` itself only on arrival.
    if (next !== this.after) return;
    this.running = false;
    // The level before the collection decides which light plays: one for the same level, the other
    // for a rise or when no counts were stored.
    const before = getUserDb('idleexpbeforeget')?.[4];
    this.light.node.active = true;
    this.light.playAni(before === this.after.level ? 'kuosan_light_2' : 'kuosan_light_1');
  }
  private setStanding(standing: Standing): void {
    this.shown = standing;
    this.lblLevel.text = `Lv.${standing.level}`;
    const needed = getMaxExp(standing.level);
    // At a level that needs nothing the bar and its text stay as they were, which also avoids a
    // division by zero.
    if (!needed) return;
    this.bar.progress = standing.exp / needed;
    this.lblExp.text = `${Math.floor(standing.exp)}/${needed}`;
  }

  // ---- the awards

  /** Ten awards; the first ones burst into sight one after the other. */
  private buildAwardList(page: number, flashing = false): void {
    const pages = Math.max(1, Math.ceil(this.awards.length / SLOTS));
    // Keeps the page in range, so the arrows may ask for one too few or too many: 23 awards make
    // pages 0 to 2.
    this.page = Math.max(0, Math.min(page, pages - 1));
    this.btnLeft.active = this.page > 0;
    this.btnRight.active = this.page < pages - 1;
    for (const [i, { node, cell, flash }] of this.slots.entries()) {
      const award = this.awards[this.page * SLOTS + i];
      // Paging on before all have burst must stop the waiting bursts, or they would go off over
      // the awards of the new page.
      node.stopAllActions();
      flash.node.active = false;
      // While flashing, the cell stays hidden until its clip brings it into sight.
      cell.node.active = Boolean(award) && !flashing;
      if (!award) continue;
      cell.setItem(award.iawardid, award.iawardnums);
      if (!flashing) continue;
      const burst = () => {
        flash.node.active = true;
        flash.play(flash.clips[0].name);
      };
      // The first slot bursts after 0.4 seconds, the fourth after 0.4 + 3 * 0.2 = 1.
      node.runAction(sequence(delay(FLASH.first + FLASH.next * i), call(burst)));
    }
  }

  protected override readonly taps: Taps = {
    btnLeft: () => this.buildAwardList(this.page - 1),
    btnRight: () => this.buildAwardList(this.page + 1),
  };
}
