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

/** What both scenes of the isles have: the purse, herbs that grow before the player's eyes, and one clock for all countdowns. */
export abstract class islescene extends scenebase {
  override readonly mood = 'wonder';
  override isfitView = false;
  /** Its first label stands at its place, the others at its left. */
  costnode!: Node;
  /** Until the next herb. */
  private secondsLeft = 0;
  private hasBegun = false;
  /** The next moment at which something changes. */
  private due: number | null = null;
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
      onBought: () => this.initMagicHerbRecharge(),
    });
    const wood = commonprefabmanager.createItemLabel(ITEMID_FAIRYLAND_BUILDING_UP, costnode, { x: -3 * LABEL, small: true });
    wood?.setBtnAddVisible(false);
    this.initMagicHerbRecharge();
    this.useToastAward();
  }
  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  /** Begins to count down to what changes next. */
  protected countDownTo(ends: readonly number[]): void {
    this.due = ends.length ? Math.min(...ends) : null;
    countdownmanager.setTickCallback(() => this.tickCallback());
  }
  /** Each second. */
  tickCallback(): void {
    this.change.look(this.due);
  }
  protected abstract askAgain(): void;

  /** Herbs are counted from the moment at which the player's isles are known. */
  protected refreshHerbs(): void {
    if (this.hasBegun) commonprefabmanager.refreshAllItemLabels();
    else this.initMagicHerbRecharge();
  }
  initMagicHerbRecharge(): void {
    this.unschedule(this.updateMagicHerbRechargeCD);
    commonprefabmanager.refreshAllItemLabels();
    const record = isles();
    this.hasBegun = record !== undefined;
    if (!record || getMagicHerb() >= getLimitUpMagicHerb()) return;
    const { ilastwritemagicherbtime: since } = record;
    this.secondsLeft = since + getCommConfInt(COMMCONF_FAIRYLAND_MAGIC_HERB_RESUME_INTERVAL) - getServerTime();
    this.schedule(this.updateMagicHerbRechargeCD, 1);
  }
  private readonly updateMagicHerbRechargeCD = (): void => {
    if (--this.secondsLeft > 0) return;
    const record = isles();
    if (!record) return;
    record.ilastwritemagicherbtime = getServerTime();
    record.iimagicherb++;
    this.initMagicHerbRecharge();
  };
}
