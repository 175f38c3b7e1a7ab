/*
 * Shows one school with its prestige, its isp and the general studying there. loadInfo() reads the
 * standing and draws it all; update() then keeps the countdown and the price of finishing early
 * current, using endTime and speedCoinCost. Finishing and giving up both end in loadInfo(), and
 * the panels opened here report back through onRefresh(), refreshWenmoLab() or refreshRed(). The
 * lesson at the end walks through the same panels; its steps that await an answer are moved on by
 * guide.goOn().
 */
import type { Scenery } from '../../art/scenery';
import type { generalnamelabel } from '../../common/generalnamelabel';
import { innerguide, lessonFor } from '../../common/innerguide';
import { stepOnto } from '../../contests/people';
import { getCommConfInt, getNumberValue, getTips } from '../../data/configdata';
import { getGeneralDb, getSchoolData, getSchoolEvent, getServerTime, setUpdateTotalPower } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { postEvent } from '../../data/notification';
import { getCountDownTime, MINUTE } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_SEND_GENERAL_ACCERLATE_COST,
  COMMCONF_SEND_GENERAL_SP,
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  ITEMID_WENMO_VALUE,
  type TGeneralDb,
} from '../../proto';
import type { backdrop } from '../../shell/backdrop';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showPowerUpTips } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { dispatchcommitpanel } from './dispatchcommitpanel';
import type { esotericastudypanel } from './esotericastudypanel';
import { PickerMode, type schooldispatchpanel } from './schooldispatchpanel';
import type { schooleventpanel } from './schooleventpanel';
import type { schoolnameitem } from './schoolnameitem';
import type { schoolsenditempanel } from './schoolsenditempanel';
import { wayOf } from './standing';

const HELP = 6;
/**
 * The key of this scene's steps in the guide at the end of the class.
 */
const LESSON = 12;
const GROUNDS = 4;
/** Seconds until waiting events are shown, so that the curtain is up first. */
const SOON = 0.3;
/** Where the levels of prestige stand on the bar. */
const MARKS = [0, 0.2, 0.385, 0.62, 1];

/**
 * Each path serves both to open a panel and to find it again with panelOf, so the two must use the
 * same constant.
 */
const PICKER = 'schools/schooldispatchpanel';
const COMMIT = 'schools/dispatchcommitpanel';
const OFFERING = 'schools/schoolsenditempanel';
const BOOKS = 'schools/esotericastudypanel';
const EVENT = 'schools/schooleventpanel';
const Page = { Send: PickerMode.Send, Disciples: PickerMode.Disciples } as const;

/** At home in a school: the player's standing there, and the general who studies. */
export class schooldispatchscene extends scenebase {
  override readonly mood = 'wonder';
  nameitem!: schoolnameitem;
  /** Prestige, with its levels marked. */
  bar!: progressbar;
  wenmolab!: Label;
  esotericabtn!: Node;
  /** All that belongs to the studying general; nobody is there otherwise. */
  petnode!: Node;
  petpos!: Node;
  emptynode!: Node;
  petname!: generalnamelabel;
  countdownlab!: Label;
  completebtn!: Node;
  giveupbtn!: Node;
  finishlab!: Label;
  nodeSpeedUpCoin!: Node;
  lblSpeedUpCoinNum!: Label;
  /** The school behind it all, on one of four kinds of ground. */
  scenery!: { readonly behind: backdrop; readonly of: (school: number, ground: number) => Scenery };

  schoolid = 1;
  /**
   * The general studying here, 0 for nobody; taken from the school's standing in loadInfo().
   */
  private petid = 0;
  /**
   * The moment on the server's clock when the study ends, not a duration.
   */
  private endTime = 0;
  /**
   * The server time last drawn, by which update() skips frames in which the clock hasn't moved.
   */
  private lastTime = 0;
  /**
   * Price of finishing now, as last worked out while the study was running; read it through price,
   * which gives 0 once the study is due.
   */
  private speedCoinCost = 0;

  override onLoad(): void {
    super.onLoad();
    // Without a school in the scene data, school 1 is shown.
    this.schoolid = (shell.SceneData.enable && shell.SceneData.result) || 1;
    const ground = getNumberValue('schoolbase', this.schoolid, 'background');
    // A ground outside 1 to 4 becomes ground 1.
    this.scenery.behind.setScenery(this.scenery.of(this.schoolid, ground >= 1 && ground <= GROUNDS ? ground : 1));
    this.petname.showNode(false);
    this.petname.isShowDissolution(false);
    const lesson = lessonFor(GuideSceneType.SchoolSecondStepGuide);
    // During a lesson, news of the school wait until the next visit.
    if (lesson) this.scheduleOnce(() => this.guide.begin(lesson), SOON);
    else if (getSchoolEvent()?.length) this.scheduleOnce(() => this.showEventPanel(), SOON);
  }
  override start(): void {
    super.start();
    this.loadInfo();
  }

  // ---- what is shown

  loadInfo(): void {
    this.nameitem.setData(this.schoolid);
    // The panel for gifts shows figures of the same school, so it is brought up to date along with
    // the scene if it exists.
    panelOf<schoolsenditempanel>(this, OFFERING)?.loadInfo();
    const standing = getSchoolData(this.schoolid);
    const way = wayOf(this.schoolid);
    if (!standing || !way) return;
    const { level, levels, prestige, from, to } = way;
    const isFull = level >= levels;
    const [begin, end] = [MARKS[level] ?? 1, MARKS[level + 1] ?? 1];
    // The marks aren't evenly spaced, so progress is measured within its own section. At level 1,
    // from 100 to 300 with 200 reached, the bar stands halfway between 0.2 and 0.385, at 0.2925.
    // Math.max keeps a level of no width from dividing by zero.
    this.bar.setPercent(isFull ? 1 : begin + ((end - begin) * (prestige - from)) / Math.max(1, to - from));
    this.bar.setLabString(isFull ? getTips('fulllv') : `${prestige}/${to}`);
    this.petid = standing.icurgeneral;
    this.refreshWenmoLab();
    this.showStudent(getGeneralDb(this.petid));
  }
  private showStudent(general: TGeneralDb | null): void {
    this.petnode.active = this.petid > 0;
    this.emptynode.active = !this.petnode.active;
    // The name needs the general's data, while petnode needs just his number; with the data
    // absent, the name stays hidden.
    this.petname.showNode(this.petid > 0 && general !== null);
    if (!general || !this.petid) return;
    stepOnto(this.petpos, this.petid);
    // Has to be set before updateSpeedUpCost(), which works out buttons and price from it.
    this.endTime = general.stsectstudydb?.icompletetime ?? 0;
    this.countdownlab.node.active = getServerTime() < this.endTime;
    this.updateSpeedUpCost();
    this.petname.setGeneralData(general.iid);
    this.petname.setQualityData(general.shqualitylvl);
  }
  refreshWenmoLab(): void {
    this.wenmolab.text = String(getSchoolData(this.schoolid)?.isp ?? 0);
  }
  /** Red points are refreshed by themselves each second; this does it at once. */
  refreshRed(): void {
    // Sends the pulse event right away, for a change that shouldn't wait for the next second.
    postEvent(userEvent.pulse);
  }

  private get isDue(): boolean {
    return getServerTime() >= this.endTime;
  }
  private updateSpeedUpCost(): void {
    if (!this.endTime || !this.petid) return;
    // Coins and giving up make sense while the study runs; once it is due, both disappear.
    this.nodeSpeedUpCoin.active = this.giveupbtn.active = !this.isDue;
    // What has been learned isn't given up any more.
    this.completebtn.x = this.isDue ? 0 : -this.giveupbtn.x;
    this.finishlab.text = getTips(this.isDue ? 'complete_' : 'completesoon');
    if (this.isDue) return;
    // A minute begun counts in full: with a minute and a half left, 2 minutes are charged.
    const minutes = Math.ceil((this.endTime - getServerTime()) / MINUTE);
    // The setting is in ten-thousandths of a coin per minute: 25,000 makes 2.5, so 2 minutes cost
    // 5.
    const price = Math.floor(minutes * (getCommConfInt(COMMCONF_SEND_GENERAL_ACCERLATE_COST) / 10_000));
    // At least 1, because a price of 0 tells complete() that the study is over and no question is
    // needed.
    this.speedCoinCost = Math.max(1, price);
    this.lblSpeedUpCoinNum.text = String(this.speedCoinCost);
  }
  override update(): void {
    const now = getServerTime();
    // This runs each frame, but texts and price change with the server's clock. With nobody
    // studying there is nothing to count.
    if (!this.petid || now === this.lastTime) return;
    this.lastTime = now;
    const { countdown, isend } = getCountDownTime(this.endTime);
    this.countdownlab.text = countdown;
    this.countdownlab.node.active = !isend;
    this.updateSpeedUpCost();
  }

  // ---- taps

  protected override readonly taps: Taps = {
    closebtn: () => backScene(true),
    menkebtn: () => void this.showDispatchPanel(Page.Disciples),
    dispatchbtn: () => void this.showDispatchPanel(Page.Send),
    givebtn: () => void this.showSendItemPanel(),
    esotericabtn: () => void this.showEsotericaPanel(),
    completebtn: () => void this.complete(),
    giveupbtn: () => void this.giveUp(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
  };

  private get price(): number {
    return this.isDue ? 0 : this.speedCoinCost;
  }
  private async complete(): Promise<void> {
    // A study that is due is collected at once; one still running asks first, as it costs coins.
    const { price } = this;
    if (!price) return this.reqComplete();
    const question = { title: getTips('completeconfirm') };
    const panel = await commpanelmanager.showOkCancelPanel(this, '', () => this.reqComplete(), question);
    panel?.showCompleteSoon(ITEMID_SHELL_MONEY, price);
  }
  private reqComplete(): void {
    // Both numbers are taken before the request, since the answer changes them and they are needed
    // for comparison.
    const [events, score] = [getSchoolEvent()?.length ?? 0, getGeneralDb(this.petid)?.iscore ?? 0];
    // The price is read again on confirming, not taken from the question: the study may have come
    // closer to its end meanwhile, or be due and cost 0.
    const { petid, price } = this;
    ask(cmd.CMD_COMPLETE_GENERAL_SECT, { isect: this.schoolid, igeneralinsid: petid, icost: price }, () => {
      if (!this.isValid) return;
      // Looked up again after the answer: a score of 1200 that became 1260 gives a gain of 60.
      // petid is the one from before the request.
      const gain = (getGeneralDb(petid)?.iscore ?? 0) - score;
      if (gain > 0) {
        setUpdateTotalPower(gain);
        showPowerUpTips();
      }
      this.loadInfo();
      this.tellNews(events);
    });
  }
  /** Shows the school's events if their number isn't `before` any more. */
  tellNews(before: number): void {
    const events = getSchoolEvent()?.length ?? 0;
    // Going from 1 event to 2 opens the panel; staying at 2, or dropping to 0, doesn't.
    if (events !== before && events > 0) this.showEventPanel();
  }

  private async giveUp(): Promise<void> {
    const points = getGeneralDb(this.petid)?.stsectstudydb?.iaddsp ?? 0;
    const panel = await commpanelmanager.showOkCancelPanel(this, '', () => this.reqGiveup());
    // Shows what was paid for the points of this study: 12 points at 20 each make 240.
    panel?.showGiveupStudytour(ITEMID_WENMO_VALUE, points * getCommConfInt(COMMCONF_SEND_GENERAL_SP));
  }
  private reqGiveup(): void {
    const study = { isect: this.schoolid, igeneralinsid: this.petid };
    ask(cmd.CMD_CANCEL_GENERAL_SECT, study, ({ vawardlist }) => {
      // The award appears even if the scene has been left; drawing anew requires that it still
      // exists.
      showAwardAction(vawardlist);
      if (this.isValid) this.loadInfo();
    });
  }

  // ---- panels

  showDispatchPanel = (mode: number) => openPanel<schooldispatchpanel>(this, PICKER, this.schoolid, mode);
  showDispatchCommitPanel = (general: number) => openPanel<dispatchcommitpanel>(this, COMMIT, this.schoolid, general);
  showSendItemPanel = () => openPanel<schoolsenditempanel>(this, OFFERING, this.schoolid);
  showEsotericaPanel = () => openPanel<esotericastudypanel>(this, BOOKS, this.schoolid);
  showEventPanel = () => openPanel<schooleventpanel>(this, EVENT, this.schoolid);

  /** Somebody was sent, or something given. */
  onRefresh(): void {
    this.loadInfo();
    // After a dispatch the picker may still lie open with a list that offers the general just
    // sent, so it is closed.
    const picker = panelOf<schooldispatchpanel>(this, PICKER);
    if (picker?.isShowing()) picker.hide(true);
  }

  // ---- the guide: a gift, a book, and somebody who stays to study

  readonly guide = new innerguide(this, {
    [LESSON]: [
      { at: 'givebtn', run: () => this.showSendItemPanel() },
      { at: 'schoolsenditempanel/maxbtn', run: () => panelOf<schoolsenditempanel>(this, OFFERING)?.setMaxNum() },
      { at: 'schoolsenditempanel/sendbtn', awaits: () => panelOf<schoolsenditempanel>(this, OFFERING)?.reqSend() },
      { at: 'schooleventpanel/selectbtn1', awaits: () => this.answerStory() },
      { at: 'schoolsenditempanel/btnclose', run: () => panelOf(this, OFFERING)?.hide(true) },
      { at: 'esotericabtn', run: () => this.showEsotericaPanel() },
      {
        at: 'esotericastudypanel/esotericastudyitem',
        // Moves on when the books' panel calls goOn() after the book has been learned.
        awaits: () => panelOf<esotericastudypanel>(this, BOOKS)?.newguideStudyItemLearn(),
      },
      { at: 'esotericastudypanel/btnclose', run: () => panelOf(this, BOOKS)?.hide(true) },
      { at: 'dispatchbtn', run: () => this.showDispatchPanel(Page.Send) },
      {
        at: 'schooldispatchpanel/actionbtn',
        // Takes the first in the list directly, whoever is chosen, and does nothing while the list
        // is still empty.
        run: () => panelOf<schooldispatchpanel>(this, PICKER)?.setNewguideSchoolPetdispatch(),
      },
      { at: 'dispatchcommitpanel/dispatchbtn', awaits: () => panelOf<dispatchcommitpanel>(this, COMMIT)?.reqDispatch() },
    ],
  });
  /** The story lies over the gifts until it has been answered; the first answer costs nothing. */
  private answerStory(): boolean {
    const story = panelOf<schooleventpanel>(this, EVENT);
    if (!story?.isShowing()) return false;
    // The callback runs whether or not the event was settled, so the lesson can't get stuck at the
    // story.
    story.reqDoEvent(0, () => {
      // If the event wasn't settled, its panel is closed; it comes again at the next visit.
      if (story.isShowing()) story.hide(true);
      this.guide.goOn();
    });
    return true;
  }
}
