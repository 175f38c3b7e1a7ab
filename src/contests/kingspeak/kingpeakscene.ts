/*
 * Shows the player's title on the mountain, the conditions for the next one, the gifts and the
 * tasks, and sends the requests to rise or to collect. The title, the awards and the merit are
 * read from the player's record at each redraw instead of being copied into the scene. Only the
 * readiness to rise is stored: building the condition list works it out, and both the upgrade
 * request and the guide rely on it. Answers to requests redraw the parts they touch, and the task
 * list is filled separately once its data has arrived.
 */
import type { awardrow } from '../../career/awardrow';
import { innerguide } from '../../common/innerguide';
import { takeAll } from '../../common/takeall';
import { getAllTaskCF, getKingPeakLevelCF, getTips } from '../../data/configdata';
import { extractIDnum, getPetQualityWord } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type Button, delay, type Label, type Node, repeat, rotateTo, sequence } from '../../engine';
import { ask } from '../../net/ask';
import { reqAllTaskInfo, reqGetTaskAward } from '../../net/requestprotocol';
import * as proto from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { backScene } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { numbertoChange } from '../../shell/numbers';
import type { Prefab } from '../../shell/resmanager';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import { kingpeakflag } from './kingpeakflag';
import { kingpeaktargetitem } from './kingpeaktargetitem';
import { shownTasks } from './peaktasks';
import { getCurShowAwardLevel, isKingLevelTop, measure, peakOf, WAITS, waitingTitles } from './titles';

const HELP = 34;
const FIRST_VISIT = 43;
/** Fewer conditions than these raise nobody. */
const CONDITIONS = 4;
const MOST_AWARDS = 4;
/** Qualities up to this have a word; beyond it they are stars. */
const WORDS = 5;

/** How many, and of what kind: "3个金刺客", "3个2星刺客". */
function starsWanted(grade: number): string {
  // Grade 7 gives 7 - 5 = 2 and the word for star, while grade 5 still takes its quality word.
  const kind = grade > WORDS ? `${grade - WORDS}${getTips('star')}` : getPetQualityWord(grade);
  return getTips('singlege') + kind + getTips('general');
}

/** A mountain with a light for every title: what the next one asks for, what each one gives, and the tasks that lead there. */
export class kingpeakscene extends scenebase {
  override readonly mood = 'contest';
  tasklist!: listview;
  targetlistnode!: Node;
  nodeTaskProgress!: progressbar;
  /** The title held and the next one; at the top there is one flag only. */
  nodeFlagUpgrade!: Node;
  nodeFlagTop!: Node;
  nodeTopFlag!: Node;
  nodeLeftFlag!: Node;
  nodeRightFlag!: Node;
  /** On the path, one for each title; those of the titles held burn. */
  peaklamps!: readonly Node[];
  goathead!: Node;
  nodeGiftList!: awardrow;
  btnLevelUp!: Button;
  btnGetGift!: Button;
  /** Of which title the gift is. */
  lblGift!: Label;
  nodeDailyGiftItem!: Node;
  btnDailyGift!: Node;
  lvupredpoint!: Node;
  lvupgiftredpoint!: Node;
  giftRedPoint!: Node;
  prfbTargetItem?: Prefab;
  prfbLevelFlag?: Prefab;

  /**
   * As fresh as the last buildTargetList, the one place that writes it; whatever changes a
   * condition has to run that again.
   */
  private ableToLevelUp = false;

  private get title(): number {
    return peakOf()?.ikingsjuelv ?? 0;
  }
  private get isTop(): boolean {
    return isKingLevelTop(this.title);
  }
  /** What is to be reached; at the top, what has been. */
  private get target(): proto.TKingsPeakJueCF | undefined {
    // Holding title 3 gives the entry of title 4. At the top there is no next entry, so the own
    // one is used.
    return getKingPeakLevelCF(this.title + (this.isTop ? 0 : 1)) ?? undefined;
  }

  protected override readonly eachMorning = (): void => this.updateView();

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    const { enable, isbackscene, data } = shell.SceneData;
    const isFirstVisit = enable && !isbackscene && (data as { wakeguide?: boolean } | null | undefined)?.wakeguide;
    // Only for a fresh entry that asks for the guide, not on coming back from another scene.
    if (isFirstVisit) this.scheduleOnce(() => this.guide.begin(FIRST_VISIT), 0.3);
  }
  override start(): void {
    super.start();
    this.updateView();
    this.chew();
  }
  /** The goat is there whoever comes. */
  private chew(): void {
    const bite = [rotateTo(0.22, -7, 'sineInOut'), rotateTo(0.22, 0, 'sineInOut')];
    // Three bites of 0.44 seconds each and a pause of 2.4 make a round of 3.72 seconds, repeated
    // without end.
    this.goathead.runAction(repeat(sequence(...bite, ...bite, ...bite, delay(2.4))));
  }
  override update(dt: number): void {
    this.updateToastAward(dt);
  }

  // ---- what is seen

  updateView(): void {
    this.updateMerits();
    this.updateFlags();
    this.updateGiftList();
    this.updateDailyGiftStatus();
    // The parts above are drawn from data at hand; the tasks follow when the server has answered.
    this.reqAllTaskInfo();
  }
  /** How far the next title is. */
  private updateMerits(): void {
    // Without a title entry the bar keeps its last state, though the condition list is still
    // rebuilt and comes out empty.
    if (this.target) this.nodeTaskProgress.setMaxAndCurrent(this.target.ijueexp, peakOf()?.ikingsjueexp ?? 0);
    this.buildTargetList();
  }

  private updateFlags(): void {
    const { title, isTop } = this;
    // Lamps count from 0 and titles from 1: with title 3, lamps 0, 1 and 2 burn.
    for (const [i, lamp] of this.peaklamps.entries()) lamp.active = i < title;
    this.nodeFlagUpgrade.active = !isTop;
    this.nodeFlagTop.active = isTop;
    if (isTop) return this.showFlag(this.nodeTopFlag, title, true);
    this.showFlag(this.nodeLeftFlag, title, true);
    this.showFlag(this.nodeRightFlag, title + 1, false);
  }
  private showFlag(holder: Node, title: number, isHeld: boolean): void {
    // Each holder gets its flag once and reuses it on later redraws. The lookup goes by node name,
    // so the prefab's root must be called kingpeakflag.
    if (!holder.getChild('kingpeakflag')) holder.addChild(this.prfbLevelFlag!());
    const flag = holder.getChild('kingpeakflag')!.getComponent(kingpeakflag)!;
    flag.setLevel(title);
    flag.setHighLight(isHeld);
  }

  private get isGiftCanGet(): boolean {
    // Asks about the title whose gift is on show, which need not be the one held.
    return peakOf()?.maward[getCurShowAwardLevel()] === WAITS;
  }
  private updateGiftList(): void {
    // A missing entry leaves the packet undefined and the name empty, so the row is shown without
    // awards.
    const { iawardpktid: packet, ijuename = '' } = getKingPeakLevelCF(getCurShowAwardLevel()) ?? {};
    this.lblGift.text = `升阶奖励 ${ijuename}`;
    this.nodeGiftList.show(packet ? extractIDnum(packet, 1).slice(0, MOST_AWARDS) : []);
    // Only at the top does an absent gift read as already received. Below it the button keeps its
    // usual caption and is merely disabled.
    const isTaken = this.isTop && !this.isGiftCanGet;
    setButtonString(this.btnGetGift, getTips(isTaken ? 'alreadyreceive' : 'othergetlab'));
    this.btnGetGift.interactable = this.lvupgiftredpoint.active = this.isGiftCanGet;
  }

  /**
   * Gives the tip key and the progress text for each kind of condition. A kind that measure can
   * put a number to needs an entry here, because buildTargetList calls it without checking.
   */
  private readonly captions: Readonly<
    Record<number, (need: proto.TKingsPeakJueNeedCF, held: number) => [tip: string, value: string]>
  > = {
    [proto.KINGS_PEAK_CATEGORY_TEAM_SCORE]: ({ ineedx }, held) => [
      'kingpeaktarget_1',
      `${numbertoChange(held)} / ${numbertoChange(ineedx)}`,
    ],
    [proto.KINGS_PEAK_CATEGORY_GLAMOURE_LVL]: ({ ineedx }, held) => ['kingpeaktarget_2', `${held} / ${ineedx}${getTips('lvl')}`],
    [proto.KINGS_PEAK_CATEGORY_KINGS_EXP]: ({ ineedx }, held) => ['kingpeaktarget_3', `${held} / ${ineedx}`],
    // Here the second number of the need is a quality: 2 held of 3 wanted at grade 7 reads "2 /
    // 3个2星刺客".
    [proto.KINGS_PEAK_CATEGORY_TEAM_STAR]: ({ ineedx, ineedy }, held) => [
      'kingpeaktarget_4',
      `${held} / ${ineedx}${starsWanted(ineedy)}`,
    ],
  };
  buildTargetList(): void {
    const { target, isTop } = this;
    // The lines are made anew each time, so the old ones must go first or they would pile up.
    this.targetlistnode.destroyAllChildren();
    let met = 0;
    for (const [i, need] of (target?.vjueneedcf ?? []).entries()) {
      const held = measure(need);
      // A condition without a measured value counts as not met.
      const isMet = held !== undefined && held >= need.ineedx;
      if (isMet) met++;
      // An unmeasured condition skips the captions and leaves its line blank.
      const [tip, value] = held === undefined ? ['', ''] : this.captions[need.ineedtype](need, held);
      const line = this.prfbTargetItem!().getComponent(kingpeaktargetitem)!;
      line.setData(i, tip && getTips(tip), value, isMet);
      this.targetlistnode.addChild(line.node);
    }
    // Conditions are counted, not told apart: with five listed, four met ones are enough, and with
    // three listed none would be.
    this.ableToLevelUp = met >= CONDITIONS && !isTop;
    // Stays tappable below the top even when conditions are lacking, so that the tap can explain
    // what is needed.
    this.btnLevelUp.interactable = !isTop;
    this.lvupredpoint.active = this.ableToLevelUp;
    setButtonString(this.btnLevelUp, getTips(isTop ? 'fulllv_' : 'promote__'));
  }

  private get canTakeDailyGift(): boolean {
    return peakOf()?.mdayaward[this.title] === WAITS;
  }
  /** It swings while it waits. */
  updateDailyGiftStatus(): void {
    const gift = this.nodeDailyGiftItem;
    const waits = this.canTakeDailyGift;
    this.btnDailyGift.active = this.giftRedPoint.active = waits;
    // This runs again on each redraw. Without stopping and straightening first, swings would be
    // stacked and a gift already taken could stay tilted.
    gift.stopAllActions();
    gift.angle = 0;
    if (waits) gift.runAction(repeat(sequence(rotateTo(0.5, 7, 'sineInOut'), rotateTo(0.5, -7, 'sineInOut'))));
  }

  // ---- tasks

  private reqAllTaskInfo(): void {
    // The scene may have closed before the answer comes.
    reqAllTaskInfo(() => this.isValid && this.refreshTaskInfo());
  }
  refreshTaskInfo(): void {
    const all = getUserDb('alltask');
    if (!all) return showToast('全部任务获取失败');
    const tasks = all[proto.TASK_TYPE_KINGS_PEAK];
    if (!tasks) return showToast('王者之巅任务数据获取失败');
    if (!getAllTaskCF(proto.TASK_TYPE_KINGS_PEAK)) return showToast('王者之巅任务配置获取失败');
    const claim = (taskId: number) => this.reqGetTaskAward(taskId);
    // Each row carries its own claim callback, so the rows need not know the scene.
    const entries = shownTasks(tasks, this.title).map((entry) => ({ ...entry, claim }));
    // With nothing to show, the rows from before stay. The staggered entrance is kept for the
    // first filling, so that later refreshes don't replay it.
    if (entries.length) this.tasklist.show(entries, { staggered: this.tasklist.isListEmpty() });
  }
  private reqGetTaskAward(taskId: number): void {
    reqGetTaskAward(proto.TASK_TYPE_KINGS_PEAK, taskId, ({ vawardlist }) => {
      postEvent(userEvent.showCommAwardArray, vawardlist);
      // Redraws the bar and the conditions along with the tasks, all from data at hand and without
      // asking for the tasks again.
      this.updateMerits();
      this.refreshTaskInfo();
    });
  }

  // ---- rising

  private reqPeakJueUpgrade(): void {
    // The button is enabled without the conditions being met, so the check has to be made here.
    if (!this.ableToLevelUp) return showToast(getTips('fourconditionreachcanlevelup'));
    const risen = () => {
      this.updateView();
      // The title is read when the answer has come, not when the button was tapped, so the toast
      // can name the new one.
      showToast(getTips('congratulationkingpeaklvup') + (getKingPeakLevelCF(this.title)?.ijuename ?? ''));
    };
    ask(proto.ParamWrapper_SORP.CMD_KINGS_PEAK_JUE_UPGRADE, {}, risen, { waiting: false });
  }
  private take(titles: readonly number[], itype: number, then: (awards: readonly proto.TCommAward[]) => void): void {
    // One request for each title, all of the same kind; titles 2 and 3 make two requests whose
    // awards arrive together.
    const requests = titles.map((igetkingsjuelv) => ({ igetkingsjuelv, itype }));
    takeAll(proto.ParamWrapper_SORP.CMD_KINGS_PEAK_JUE_AWARD_GET, requests, then);
  }
  /** Of all titles whose gift waits. */
  private takeGift(): void {
    // The gift on show decides whether the tap counts, although the request then covers all
    // waiting titles.
    if (!this.isGiftCanGet) return;
    this.take(waitingTitles(), proto.KINGS_PEAK_LV_AWARD, (awards) => {
      showCommAwardPanel(awards);
      this.updateView();
    });
  }
  private takeDailyGift(): void {
    if (!this.canTakeDailyGift) return;
    this.take([this.title], proto.KINGS_PEAK_DAY_AWARD, (awards) => {
      postEvent(userEvent.showCommAwardArray, awards);
      // A daily gift touches neither title nor flags here, so only its own button and swing are
      // redrawn.
      this.updateDailyGiftStatus();
    });
  }
  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    btnLvUp: () => this.reqPeakJueUpgrade(),
    btnGetGift: () => this.takeGift(),
    btnDailyGift: () => this.takeDailyGift(),
  };

  // ---- the first visit

  /** The conditions, and the button for whoever meets them. */
  readonly guide = new innerguide(this, {
    [FIRST_VISIT]: [{ at: () => this.targetlistnode }, { at: () => this.btnLevelUp.node, isVain: () => !this.ableToLevelUp }],
  });

  /** Whatever has closed may have changed a task. */
  onPanelRemoveEvent(): void {
    this.reqAllTaskInfo();
  }
}
