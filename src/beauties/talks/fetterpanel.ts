/*
 * Plays a talk by letters from the beautychat table, one row for each step. createList clears the
 * sheet and starts the chosen date; nextStep adds a row's bubble and notes whether the talk goes
 * on by itself, waits for an answer or has ended. When it goes on, update() takes the next step
 * once the bubble has been written out; otherwise the answer notification brings up two buttons,
 * and a tap or typed words lead on. The last row reports success or failure. The run counter keeps
 * timers of an earlier talk from writing into the present one.
 */
import { getNumberValue, getRowObject, getTips } from '../../data/configdata';
import { checkNewBeautyDatingEvent, getBeautyDb, getCurrentEnergy, getProfileDb } from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, type ClickEvent, Component, type EditBox, type Node, type ScrollView, type Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd, DATING_TYPE_FAVOR, DATING_TYPE_PVE_LVL } from '../../proto';
import { createRedPoint } from '../../shell/factories';
import { setButtonString } from '../../shell/nodes';
import { showToast } from '../../shell/toasts';
import type { talkitem } from '../../shell/widgets/talkitem';
import type { beautyinfopanel } from '../house/beautyinfopanel';
import type { fettertotal } from './fettertotal';

/**
 * Tab 0 is her story, and tabs 1 to 3 are the dates, so a date's number is also its tab.
 */
const DATES = 3;
/** Each date's talk begins so many steps after the one before. */
const STEPS = 70;
/**
 * Matches none of the tabs 0 to 3, so none counts as open until showPanel has picked one.
 */
const NO_TAB = 4;
/** How a step goes on: the talk has failed, has gone well, or she goes on by herself. */
const FAILED = '1';
const PASSED = '2';
const GOES_ON: readonly string[] = ['3', '4'];
/**
 * All in seconds: her pause before she goes on, her two kinds of retort, and the wait before a
 * lost talk can be replayed.
 */
const [THINKS, INTERRUPTED, INSISTS, REPLAY] = [1, 0.5, 1, 2];
const LIST = { gap: 8, margin: 6 } as const;

interface Owner {
  onEnergyAdd?(): void;
}
/** A talk from heart to heart, by letters: she writes, the player picks an answer or writes one of his own. */
export class fetterpanel extends Component {
  toggles!: Toggle[];
  list!: ScrollView;
  /** What a talk takes that she doesn't remember yet. */
  price!: Node;
  leftbtn!: Button;
  rightbtn!: Button;
  btnReplay!: Node;
  inputedit!: EditBox;
  totalnode!: fettertotal;
  othernode!: Node;
  make!: { hers: () => talkitem; his: () => talkitem };

  beautyid = 0;
  father: Owner | null = null;
  tabtype = NO_TAB;
  /**
   * Counted within her own rows. The row's key is 1000 times her id plus the step: step 71 of
   * beauty 30005 is 30005071.
   */
  currentStep = 0;
  private bEnd = false;
  private bSuccess = false;
  /**
   * The talk goes on without the player; update() clears it when it takes the step.
   */
  private bshowNext = false;
  private hasRequested = false;
  /**
   * The date after those already held has opened.
   */
  private hasnewevent = false;
  private guideBeautyLvUp = false;
  private currentItem: talkitem | null = null;
  private listSize = 0;
  private dot: Node | null = null;
  /** What an earlier talk still had to say comes too late. */
  private run = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.notifyanswer, this.onAnswer, this);
  }

  showPanel(owner: Owner | null, beauty: number): void {
    this.father = owner;
    this.beautyid = beauty;
    // The guided state is cleared here as well, so setIsGuideBeautyLvUp has to be called after
    // showPanel.
    this.guideBeautyLvUp = this.bEnd = this.bSuccess = false;
    this.node.active = true;
    this.loadInfo();
  }
  hidePanel(): void {
    this.node.active = false;
  }
  setIsGuideBeautyLvUp(guided: boolean): void {
    this.guideBeautyLvUp = guided;
  }

  private get content(): Node {
    return this.list.content!;
  }
  private get datesHeld(): number {
    return getBeautyDb(this.beautyid)?.shlvup ?? 0;
  }
  /**
   * Opens the new date if there is one, otherwise her story, with a toast on what the next date
   * waits for. With one date held and nothing new, the toast is about date 2; with all three held
   * there is none.
   */
  private loadInfo(): void {
    const { datesHeld } = this;
    this.hasnewevent = checkNewBeautyDatingEvent(this.beautyid);
    if (!this.hasnewevent && datesHeld < DATES) this.checkAndShowToast(datesHeld + 1);
    this.tabtype = this.hasnewevent ? datesHeld + 1 : 0;
    this.createList();
    this.markTab();
    this.manageRedPoint();
  }

  // ---- tabs: her story, and the three dates

  private markTab(): void {
    // Also called after a refused tap, to put the mark back on the tab that is still open.
    for (const [i, toggle] of this.toggles.entries()) toggle.checked = i === this.tabtype;
  }
  private checkAndShowToast(date: number): void {
    const column = (name: string) => getNumberValue('beautybase', this.beautyid, `dating${date}_${name}`);
    // What the number means depends on the kind: for favour 3000 reads as 30%, for a level 203
    // reads as 2-3, and otherwise it is shown as it is beside her nature.
    const value = column('trig_value');
    const kind = column('trig_type');
    const nature = getTips(`beautyatt${getNumberValue('beautybase', this.beautyid, 'nature')}`);
    if (kind === DATING_TYPE_FAVOR) showToast(getTips('beautyskinevent1', `${Math.floor(value / 100)}%`));
    else if (kind === DATING_TYPE_PVE_LVL) showToast(getTips('beautyskinevent2', `${Math.floor(value / 100)}-${value % 100}`));
    else showToast(getTips('beautyskinevent3', nature, value));
  }
  private onClickToggleEvent(tab: number): void {
    if (this.guideBeautyLvUp) {
      this.markTab();
      return showToast(getTips('talkbeautytip'));
    }
    // With one date held, tab 2 opens only if a new event is there; a tab beyond that tells its
    // condition instead.
    if (tab > this.datesHeld + Number(this.hasnewevent)) {
      this.markTab();
      return this.checkAndShowToast(tab);
    }
    if (tab === this.tabtype) return;
    this.tabtype = tab;
    this.markTab();
    this.createList();
  }

  /** The dot sits on the date that has opened. */
  manageRedPoint(recompute = false): void {
    if (recompute) this.hasnewevent = checkNewBeautyDatingEvent(this.beautyid);
    // After a reply the date may have changed without the open tab changing, so the tab is worked
    // out from the record. It is capped below, as three dates held plus an event would give 4.
    const tab = recompute ? this.datesHeld + Number(this.hasnewevent) : this.tabtype;
    const holder = this.toggles[Math.min(tab, DATES)].node;
    this.dot ??= createRedPoint(holder);
    if (!this.dot) return;
    // There is one dot, moved from toggle to toggle.
    if (this.dot.parent !== holder) {
      this.dot.removeFromParent();
      holder.addChild(this.dot);
    }
    this.dot.active = this.hasnewevent;
  }

  // ---- the talk

  /** Begins the chosen tab anew. */
  private createList(): void {
    // From here on, whatever later() has scheduled for the previous talk does nothing.
    this.run++;
    this.hasRequested = this.bshowNext = this.bEnd = false;
    this.currentItem = null;
    this.btnReplay.active = false;
    this.showAnswers(false);
    this.content.destroyAllChildren();
    this.listSize = 0;
    this.totalnode.node.active = this.tabtype === 0;
    this.othernode.active = this.tabtype !== 0;
    // Tab 0 has no price, as the count is never below 0; a date already held can be read again
    // without one.
    this.price.active = (getBeautyDb(this.beautyid)?.shlvup ?? 0) < this.tabtype;
    // Date 1 starts at step 1, date 2 at 71 and date 3 at 141.
    if (this.tabtype) this.nextStep(1 + STEPS * (this.tabtype - 1));
    else this.totalnode.show(this.beautyid);
  }
  /** Runs unless the talk has begun anew meanwhile. */
  private later(seconds: number, then: () => void): void {
    const { run } = this;
    this.scheduleOnce(() => run === this.run && then(), seconds);
  }

  private get row() {
    return getRowObject('beautychat', 1000 * this.beautyid + this.currentStep);
  }
  private get goesOn(): boolean {
    return GOES_ON.includes(this.row?.c_answer ?? '');
  }
  /** The step to which an answer leads; an answer without one leads to the same step as the other. */
  private after(first: boolean): number {
    // An empty or missing cell becomes 0 or NaN, both falsy, so the other answer's step is used:
    // with 2 and an empty cell, both answers lead to 2.
    const [a, b] = [Number(this.row?.a_answer), Number(this.row?.b_answer)];
    return first ? a || b : b || a;
  }

  private nextStep(step: number): void {
    const row = getRowObject('beautychat', 1000 * this.beautyid + step);
    // A step without a row changes nothing, and the talk stays where it is.
    if (!row) return;
    const isHers = row.character === '1';
    this.bSuccess = row.c_answer === PASSED;
    this.bEnd = this.bSuccess || row.c_answer === FAILED;
    this.currentStep = step;
    this.addTalkItem(isHers, row.content);
    // His own lines never wait for an answer, and hers only if the row isn't marked to go on.
    this.bshowNext = !isHers || GOES_ON.includes(row.c_answer);
    if (this.bEnd && !this.hasRequested) this.reqCheckAnswer();
  }
  private addTalkItem(isHers: boolean, words: string): void {
    const bubble = isHers ? this.make.hers() : this.make.his();
    bubble.setData(isHers, isHers ? this.beautyid : (getProfileDb()?.iheadpic ?? 1), words, false, !isHers);
    const { content } = this;
    const { height } = bubble.node;
    content.addChild(bubble.node);
    // Bubbles hang downwards from the top, and the sum takes them all to be equally tall. With a
    // height of 100 the first centre is at -56 and the second at -164, and two bubbles need 220 in
    // all.
    bubble.node.setPosition(0, -(LIST.margin + this.listSize * (height + LIST.gap) + height / 2));
    this.currentItem = bubble;
    this.listSize++;
    const needed = this.listSize * (height + LIST.gap) - LIST.gap + LIST.margin * 2;
    content.height = Math.max(this.list.node.height, needed);
    this.list.scrollToBottom();
  }

  override update(): void {
    if (!this.bshowNext || !this.currentItem || this.currentItem.isInput()) return;
    // Cleared before the timer is set, or every frame of the pause would schedule another step.
    this.bshowNext = false;
    if (!this.bEnd) this.later(THINKS, () => this.nextStep(this.after(true)));
  }
  private readonly onAnswer = (): void => {
    // Rows that lead on by themselves show no buttons, and her story has none to show.
    if (!this.tabtype || this.bshowNext || this.goesOn) return;
    this.showAnswers(!this.bEnd);
  };
  private showAnswers(visible: boolean): void {
    this.leftbtn.node.active = this.rightbtn.node.active = visible;
    if (!visible) return;
    // The labels come from the current row, so currentStep has to be set before the buttons are
    // shown.
    setButtonString(this.leftbtn, this.row?.a_next ?? '');
    setButtonString(this.rightbtn, this.row?.b_next ?? '');
  }

  // ---- the player's part

  onBtnClick(event: ClickEvent): void {
    const tab = this.toggles.findIndex(({ node }) => node === event.target);
    if (tab >= 0) return this.onClickToggleEvent(tab);
    // While she goes on by herself, the answers, the send button and the replay are all ignored.
    if (this.goesOn) return;
    if (event.target === this.btnReplay) this.createList();
    else if (event.target.name === 'sendbtn') this.manageInput();
    else this.choose(event.target === this.leftbtn.node);
  }
  private choose(first: boolean): void {
    if (getCurrentEnergy() < 1) {
      showToast(getTips('energynotenough'));
      this.scheduleOnce(() => this.father?.onEnergyAdd?.(), 1);
      return;
    }
    // A tap that comes before her bubble is written out, or after the end, is dropped.
    if (this.bEnd || this.bshowNext || this.currentItem?.isInput()) return;
    this.showAnswers(false);
    this.nextStep(this.after(first));
  }

  /** His own words: she won't be interrupted, and sometimes insists on an answer. */
  private manageInput(): void {
    const words = this.inputedit.text;
    const { currentItem } = this;
    if (!this.tabtype || this.bEnd || this.bshowNext || !words) return;
    this.inputedit.text = '';
    const isWriting = currentItem?.isInput() ?? false;
    if (isWriting) currentItem?.doInterrupt();
    this.addTalkItem(false, words);
    // An interruption leaves the step as it was, so the same question is still open after her
    // retort.
    if (isWriting) return this.retort(INTERRUPTED, 'donotinterrupt');
    if (this.row?.key === '1') return this.retort(INSISTS, 'requiretips');
    this.showAnswers(false);
    // His words stand in for the line of the chosen row, so the step moves there without showing
    // that row's text, and update() goes on from it.
    this.currentStep = this.after(Math.random() < 0.5);
    this.bshowNext = true;
  }

  /** Unless he has given his answer meanwhile. */
  private retort(seconds: number, tip: string): void {
    // Kept because a button may move the talk on before the retort is due; her words would then
    // fit no question.
    const { currentStep } = this;
    this.later(seconds, () => currentStep === this.currentStep && this.addTalkItem(true, getTips(tip)));
  }

  // ---- how it ended

  private reqCheckAnswer(): void {
    const own = getBeautyDb(this.beautyid);
    // Kept for the reply, which may come when the panel already shows another talk or another
    // beauty.
    const { beautyid, bSuccess, run } = this;
    // Going through a date that is already held reports nothing, so it can't be counted twice.
    if (!own || own.shlvup >= this.tabtype) return;
    ask(cmd.CMD_UPDATE_BEAUTY_FATE_STATUS, { ibeautyid: beautyid, bpass: bSuccess }, () => {
      if (!this.isValid) return;
      if (run === this.run) this.hasRequested = true;
      // Has to come before the success branch, which reads the hasnewevent recomputed here.
      this.manageRedPoint(true);
      this.infoPanel?.manageRedPoint?.();
      if (!bSuccess) {
        postEvent(userEvent.fetterConversationFailed, beautyid);
        return this.later(REPLAY, () => (this.btnReplay.active = true));
      }
      // If winning this date has opened the next one, the panel goes straight to it, unless the
      // player has begun another talk meanwhile.
      if (this.hasnewevent && run === this.run) this.showPanel(this.father, beautyid);
      postEvent(userEvent.fetterConversationFinish, beautyid);
    });
  }
  /** The sheet on which this one lies. */
  private get infoPanel(): beautyinfopanel | null {
    // Climbs from parent to parent and gives null when the panel lies on no such sheet.
    for (let at = this.node.parent; at; at = at.parent) {
      const found = at.getComponent<beautyinfopanel>('beautyinfopanel');
      if (found) return found;
    }
    return null;
  }
}
