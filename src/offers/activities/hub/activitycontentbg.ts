/*
 * Fills the head of an activity's page and handles its two buttons. setActivity remembers the
 * activity and its running data, and the private methods then work out from these what to show:
 * ranking extras, exchange currency and period. The period has several sources, tried in a fixed
 * order, and the time label keeps its text when none of them fits. The gift of the day is
 * announced through offerDailyGift, and its red point goes out when the server has answered the
 * claim.
 */
import { showAcquired } from '../../../common/awards';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getCommConfInt, getSevenChargeActiveCF, getStringValue, getTips } from '../../../data/configdata';
import * as data from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { clearTimeKeepDays, DAY, momentText } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../../../engine';
import { ask } from '../../../net/ask';
import * as proto from '../../../proto';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { CommSkipSceneByName, isChargeOpen } from '../../../shell/gates';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { resmanager } from '../../../shell/resmanager';
import type { Taps } from '../../../shell/taps';
import { checkRankFreeGiftRedPoint } from '../../payments/freegifts';
import { offerDailyGift } from '../dailygift';

/**
 * The times are optional, and a missing one counts as 0 when the period is built.
 */
interface Running extends data.ActivityTags {
  readonly ibegintime?: number;
  readonly iendtime?: number;
  readonly itotalround?: number;
}
const kind = TIME_LIMIT_ACTIVITY_TYPE;
/**
 * Typed as unknown so that includes accepts an activity type that is null or undefined.
 */
const exchanges: readonly unknown[] = [proto.KPI_ACTIVE_ITEM_EXCHANGE, proto.KPI_ACTIVE_LUCKY_EXCHANGE];
/**
 * Without running data, the period of these is counted from the day the player's character was
 * created.
 */
const carnival: readonly number[] = [
  kind.WARRANT_REACH,
  kind.DIVANATION_REACH,
  kind.ADVANCE_REACH,
  kind.DARK_NIGHT_BATTLE_REACH,
  kind.CHARGE_REACH,
  kind.DIAL_REACH_TASK,
];

/** Where the score of a ranking is won. */
const scenes: Readonly<Record<number, string>> = {
  [kind.SCORE_RANK_FLYING_KITE_INCREASE]: 'FlyGledePlatformScene',
  [kind.GHOST_VALLEY_RANK]: 'GhostValleyScene',
  [kind.DARK_NIGHT_BATTLEFIELD_LEAGUE]: 'DarkNightBattleFieldScene',
};

/** The head of an activity's page: a scene from it, until when it lasts, and what it is about. */
export class activitycontentbg extends Component {
  bannerbg!: Sprite;
  lblTitle!: Label;
  lblActivityTime!: Label;
  lblActivityContent!: Label;
  /** The currency of an exchange, and how much of it the player has. */
  iconJadeSeal!: Sprite;
  lblJadeSealAmount!: Label;
  /** Ways to a ranking's score, and its gift of the day. */
  nodeRankActive!: Node;
  btnGoTo!: Node;
  nodeDailyGift!: Node;
  nodeDailyGiftItem!: Node;
  giftDot!: Node;
  private activity = -1;
  private running: Running | null = null;

  /**
   * Data passed in is used only if it has a field for the begin time; otherwise, as with null, the
   * configuration is looked up by the activity's number.
   */
  setActivity(activity: number, running?: Running | proto.TSurpriseMadeDetailCF | null): void {
    this.activity = activity;
    this.running = running && 'ibegintime' in running ? running : data.getKpiActiveCF(activity);
    const picture = getStringValue('activedes', activity, 'pic_id');
    // An empty id is ruled out first, because Number turns it into 0, which is finite. Without a
    // numeric id the banner keeps its present picture.
    if (picture !== '' && Number.isFinite(Number(picture)))
      this.bannerbg.picture = resmanager.picture('banner', `banner_${picture}`);
    this.lblTitle.text = getStringValue('activedes', activity, 'active_titlename');
    this.lblActivityContent.text =
      getTips('activitycontent') + getTips('colon') + getStringValue('activedes', activity, 'active_content');
    // These steps read the activity and its running data from the fields, so they must come after
    // the assignments above.
    this.showRanking();
    this.showCurrency();
    const period = this.findPeriod();
    if (period) this.lblActivityTime.text = getTips('activitytime') + getTips('colon') + period.map(momentText).join('~');
  }
  setJadeSealAmount(amount: number): void {
    this.lblJadeSealAmount.text = String(amount);
  }

  private showRanking(): void {
    const { activity } = this;
    this.nodeRankActive.active = data.isRankingListActive(activity) && data.isRankingActiveEnableGoTo(activity);
    // Rankings without an entry, such as power and careers, have no single place to go to.
    this.btnGoTo.active = activity === kind.SCORE_RANK_DOT_MORE_HAND || activity in scenes;
    const ranking = data.getMainActivitySORPType(activity) ?? 0;
    this.nodeDailyGift.active = data.getDailyGiftActiveID(ranking) > 0;
    // Called with false as well, which stops the shaking and clears the red point left by an
    // activity shown before.
    this.offerGift(this.nodeDailyGift.active && checkRankFreeGiftRedPoint(ranking));
  }
  private showCurrency(): void {
    // For an exchange, itotalround holds the item id of the currency, not a number of rounds; icon
    // and amount are both looked up by it.
    const { kpiActivityType, itotalround = 0 } = this.running ?? {};
    const shown = exchanges.includes(kpiActivityType) && data.getKpiActiveDB(kpiActivityType ?? null) !== null;
    this.iconJadeSeal.node.parent!.active = shown;
    if (!shown) return;
    this.iconJadeSeal.picture = data.getItemSpriteFrame(itotalround);
    this.setJadeSealAmount(data.getItemCount(itotalround));
  }

  /**
   * The order decides: surprise activities use their own lookups, then running data wins, then
   * comes the seven-day charge, and last the spans counted from the character's creation. Null
   * means that no period is known.
   */
  private findPeriod(): readonly [number, number] | null {
    const { activity } = this;
    // The computed key picks a lookup; for other activities it finds undefined, and the running
    // data is used.
    const made = { [kind.SURPRISE_MADE]: data.getSurpriseGiftCF, [kind.SURPRISE_MADE_SHOP]: data.getSurpriseMadeCF }[activity];
    const running = (made ? made() : this.running) as Running | null;
    // This ranking needs running data to have a period at all, but takes both ends from elsewhere.
    if (running && activity === kind.SCORE_RANK_BEAUTY_ALL_GLAMOUR)
      return [data.getZoneOpenTime(), data.getBeautyCharmActivityEndTime()];
    if (running) return [running.ibegintime ?? 0, running.iendtime ?? 0];
    if (activity === kind.SEVEN_DAY_CHARGE) {
      // False while payments are closed and undefined without a matching configuration; both lead
      // to null.
      const days =
        isChargeOpen() && getSevenChargeActiveCF(data.getProfileDb()?.stchargedb?.stsevenchargeactivedb?.isevenactiveid);
      return days ? [days.ibegintime, days.iendtime] : null;
    }
    const isOfCarnival = carnival.includes(activity);
    if (!isOfCarnival && activity !== kind.NEW_PLAYER_CHARGE) return null;
    const days = getCommConfInt(
      isOfCarnival ? proto.COMMCONF_WELCOME_CARNIVAL_CONTINUE_DAY : proto.COMMCONF_SPROU_NEW_CONTINUE_DAY,
    );
    // A setting that is not a number would turn the end of the period into NaN.
    if (Number.isNaN(days)) return null;
    const first = data.formatDay(data.getProfileDb()?.icreateroletime ?? 0);
    // With days at 7, the end lies 7 * DAY after the day of creation.
    return [clearTimeKeepDays(first), clearTimeKeepDays(first + days * DAY)];
  }

  /**
   * An activity that is neither the golden hand nor listed in scenes has nowhere to go, and the
   * tap does nothing.
   */
  private goTo(): void {
    const scene = scenes[this.activity];
    if (this.activity === kind.SCORE_RANK_DOT_MORE_HAND) void commpanelmanager.showGoldFingerPanel(getCurrentSceneScript());
    else if (scene) CommSkipSceneByName(getCurrentSceneScript(), scene, true);
  }
  private offerGift(waits: boolean): void {
    offerDailyGift(this.nodeDailyGiftItem, this.giftDot, waits);
  }
  private takeGift(): void {
    const itype = data.getDailyGiftActiveID(data.getMainActivitySORPType(this.activity) ?? 0);
    if (!itype) return;
    ask(proto.ParamWrapper_SORP.CMD_GET_DAILY_GIFT_TYPE_AWARD, { itype }, ({ vawardlist }) => {
      void showAcquired(getCurrentSceneScript(), vawardlist);
      // The page may be gone when the reply comes. The awards are still shown and the event still
      // posted, but the page's nodes must not be touched.
      if (this.isValid) this.offerGift(false);
      postEvent(userEvent.getdailygift, this);
    });
  }
  readonly taps: Taps = {
    btnGoTo: () => this.goTo(),
    btnDailyGift: () => this.takeGift(),
  };
}
