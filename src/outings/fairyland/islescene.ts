import { getCommConfInt } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getLimitUpMagicHerb, getMagicHerb, getServerTime } from '../../data/datamanager';
import { Reminder } from '../../data/reminder';
import type { Node } from '../../engine';
import { COMMCONF_FAIRYLAND_MAGIC_HERB_RESUME_INTERVAL, ITEMID_FAIRYLAND_BUILDING_UP, ITEMID_MAGIC_HERB } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { scenebase } from '../../shell/scenebase';
import { isles } from './isles';

export const HELP = 19;
const LABEL = 234;
/** Seconds by which the server's clock may be behind. */
const BEHIND = 60;

/** What both scenes of the isles have: the purse, herbs that grow before the player's eyes, and one clock for all countdowns. */
export abstract class islescene extends scenebase {
  override readonly mood = 'wonder';
  override isfitView = false;
  /** Holds the labels of the purse: jade at its own place, the others to the left of it. */
  costnode!: Node;
  /** The moments at which something changes, the earliest first. */
  private ends: readonly number[] = [];
  private readonly change = new Reminder(() => this.askAgain());

  protected override readonly eachMorning = (): void => this.askAgain();

  override onLoad(): void {
    super.onLoad();
    const { costnode } = this;
    commonprefabmanager.createJadeMoneyLabel(this, costnode, { small: true });
    commonprefabmanager.createCopperMoneyLabel(costnode, { x: -LABEL, small: true, goldFingerOwner: this });
    commonprefabmanager.createItemLabel(ITEMID_MAGIC_HERB, costnode, {
      x: -2 * LABEL,
      small: true,
      onBought: () => this.refreshHerbs(),
    });
    const wood = commonprefabmanager.createItemLabel(ITEMID_FAIRYLAND_BUILDING_UP, costnode, { x: -3 * LABEL, small: true });
    wood?.setBtnAddVisible(false);
    this.schedule(() => this.growHerbs(), 1);
    this.useToastAward();
  }
  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  /** Begins to count down to what changes. What has been over for longer changes no more. */
  protected countDownTo(ends: readonly number[]): void {
    this.ends = ends.filter((end) => end > getServerTime() - BEHIND).sort((a, b) => a - b);
    countdownmanager.setTickCallback(() => this.tickCallback());
  }
  /** Each second. */
  tickCallback(): void {
    this.change.look(this.ends.findLast((end) => end <= getServerTime()) ?? null);
  }
  protected abstract askAgain(): void;

  protected refreshHerbs(): void {
    commonprefabmanager.refreshAllItemLabels();
  }
  /** By the server's clock: a page that nobody looks at stands still. */
  private growHerbs(): void {
    const record = isles();
    if (!record) return;
    // New ones count from the moment at which the bed was last full.
    if (getMagicHerb() >= getLimitUpMagicHerb()) return void (record.ilastwritemagicherbtime = getServerTime());
    const interval = getCommConfInt(COMMCONF_FAIRYLAND_MAGIC_HERB_RESUME_INTERVAL);
    if (getServerTime() < record.ilastwritemagicherbtime + interval) return;
    // The server reckons in the same way and tells with its next reply.
    record.ilastwritemagicherbtime += interval;
    record.iimagicherb++;
    this.refreshHerbs();
  }
}
