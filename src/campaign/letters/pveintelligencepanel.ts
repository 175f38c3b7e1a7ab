import type { innerguide } from '../../common/innerguide';
import { takeAll } from '../../common/takeall';
import { getRowObject } from '../../data/configdata';
import { extractIDnum, getNeedLengthSliceStr } from '../../data/datamanager';
import {
  type ClickEvent,
  call,
  delay,
  fadeIn,
  type Label,
  type Node,
  type Sprite,
  scaleTo,
  sequence,
  type Toggle,
} from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  RED_DOT_NO_LOOK,
  RED_DOT_TYPE_GEN,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_GEN,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { openShared } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showAwardAction } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import {
  CHAPTERS,
  chapterOf,
  dueTasks,
  FIRST_SOURCE,
  firstToShow,
  type Letter,
  type LetterTask,
  lettersOf,
  letterTasks,
  newsOn,
  Page,
  sourceOf,
  unreadLetters,
} from './letters';
import { pveintelligenceawarditem } from './pveintelligenceawarditem';
import type { pveintelligencegetpanel } from './pveintelligencegetpanel';
import { pveintelligenceitem } from './pveintelligenceitem';

const POPUP = 'pve/pveintelligencegetpanel';
/** The guide lets the player read before it goes on. */
const READING = 2;
/** Characters of a source's description. */
const DESCRIPTION = 92;
const TURN = 0.28;

interface Father extends PanelOwner {
  manageRedPoint?(): void;
  readonly guide?: innerguide;
}

/** The book of letters: who writes, what they have written, and what is given for having read it. */
export class pveintelligencepanel extends panelbase<Father> {
  /** The closed book with its three tabs. */
  coverbg!: Node;
  covers!: readonly Toggle[];
  mainbg!: Node;
  pages!: readonly Toggle[];
  /** The schools, the lands, and the three who stand alone; the first two open on sources of their own. */
  chapters!: readonly Toggle[];
  sources!: readonly Toggle[];
  groups!: readonly Node[];
  /** Red points of the sources, and of the chapters. */
  leftReds!: readonly Node[];
  BigReds!: readonly Node[];
  cardpicture!: Sprite;
  infotitlelab!: Label;
  infolab!: Label;
  letterlist!: scrollview;
  awardlist!: scrollview;
  /** Below the awards, while more than one waits with any of the writers. */
  btnTakeAll!: Node;
  /** Emblems of the sources. */
  emblems?: readonly Sprite['picture'][];

  private isNewGuide = false;
  /** The tasks have come; until then the book stays closed. */
  private isCanEnter = false;
  private isTurning = false;
  private uptype: number = Page.Ordinary;
  private lefttype = FIRST_SOURCE;
  /** The chapter whose sources are shown in place of the others. */
  private open: number | null = null;
  /** In the order of the day on which the book was opened. */
  private tasks: readonly number[] = [];

  private get map(): Father {
    return this.father!;
  }

  override show(father: PanelOwner | null, guided = false): void {
    super.show(father);
    this.isNewGuide = guided;
    this.isCanEnter = this.isTurning = false;
    this.markCover();
    this.coverbg.stopAllActions();
    this.coverbg.scaleX = 1;
    this.coverbg.active = true;
    this.mainbg.active = false;
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_GEN }, () => this.onTasks());
  }
  override hide(): void {
    this.isNewGuide = false;
    this.map.manageRedPoint?.();
    super.hide(true);
  }
  private onTasks(): void {
    // What can be collected comes first, and what has been collected last.
    const places: Readonly<Record<number, number>> = { [TASK_STATUS_COMPLETED]: -1, [TASK_STATUS_OVER]: 1 };
    const placeOf = ({ task }: LetterTask) => places[task.istatus] ?? 0;
    this.tasks = letterTasks()
      .toSorted((a, b) => placeOf(a) - placeOf(b))
      .map(({ task }) => task.itaskid);
    this.isCanEnter = true;
    this.guideOn();
  }

  // ---- from the cover to the pages

  private markCover(): void {
    for (const [i, tab] of this.covers.entries()) tab.checked = this.isTurning && i === this.uptype;
  }
  private choose(page: number): void {
    this.isTurning = true;
    this.uptype = page;
    this.markCover();
    const turn = () => {
      this.coverbg.active = false;
      this.mainbg.active = true;
      this.mainbg.opacity = 0;
      this.mainbg.scaleX = 0.4;
      this.mainbg.runAction(fadeIn(TURN / 2));
      this.mainbg.runAction(scaleTo(TURN, 1, 1, 'quadOut'));
      this.lefttype = FIRST_SOURCE;
      this.open = null;
      this.loadInfo(0);
    };
    this.coverbg.runAction(sequence(delay(0.12), scaleTo(TURN, 0.05, 1, 'quadIn'), call(turn)));
  }

  /** Shows everything as it stands now. */
  private loadInfo(at?: number): void {
    const { lefttype, uptype, open } = this;
    const chapter = chapterOf(lefttype);
    const news = newsOn(uptype);
    for (const [i, tab] of this.pages.entries()) tab.checked = i === uptype;
    for (const [i, tab] of this.chapters.entries()) {
      tab.checked = i === chapter;
      tab.node.active = open === null || open === i;
    }
    for (const [i, group] of this.groups.entries()) group.active = open === i;
    for (const [i, toggle] of this.sources.entries()) toggle.checked = i === lefttype;
    for (const [i, dot] of this.leftReds.entries()) dot.active = news.has(i);
    for (const [i, dot] of this.BigReds.entries()) dot.active = [...news].some((source) => chapterOf(source) === i);
    const row = getRowObject('travelspy', lefttype + 1);
    this.cardpicture.picture = this.emblems![lefttype];
    this.infotitlelab.text = row?.title ?? '';
    this.infolab.text = getNeedLengthSliceStr(row?.['tit-desc'] ?? '', DESCRIPTION);
    this.showPage(at);
  }
  private showPage(at?: number): void {
    const { lefttype, uptype, letterlist, awardlist } = this;
    const isAwards = uptype === Page.Awards;
    letterlist.node.active = !isAwards;
    awardlist.node.active = isAwards;
    this.btnTakeAll.active = isAwards && dueTasks().length > 1;
    if (!isAwards) return letterlist.show(lettersOf(lefttype, uptype), { at });
    const all = new Map(letterTasks().map((entry) => [entry.task.itaskid, entry]));
    const hers = this.tasks.map((id) => all.get(id)).filter((entry) => entry && sourceOf(entry.info) === lefttype);
    awardlist.show(hers, { at });
  }

  // ---- letters and awards

  /** Opens a letter; the button in it leads on to those that are unread still. */
  private read(letter: Letter): void {
    const { group, index, isSecret, row, status } = letter;
    const isNew = status === RED_DOT_NO_LOOK;
    const others = unreadLetters().filter((other) => other.group !== group || other.index !== index);
    void openShared<pveintelligencegetpanel>(this.father, POPUP, (popup) => {
      if (popup.isShowing()) popup.read(isSecret, row);
      else popup.show(this.father, false, isSecret, row);
      popup.offerNext(others.length && !this.isNewGuide ? () => this.nextLetter() : null);
    });
    if (!isNew) return this.guideOn(READING);
    ask(cmd.CMD_LOOK_RED_DOT, { itype: RED_DOT_TYPE_GEN, vval: [`${group}:${index}:${status}`] }, () => {
      this.loadInfo();
      this.guideOn(READING);
    });
  }
  nextLetter(): void {
    const [letter] = unreadLetters();
    if (letter) this.read(letter);
  }
  private take({ task, info }: LetterTask): void {
    ask(cmd.CMD_GET_TASK_AWARD, { itasktype: TASK_TYPE_GEN, itaskid: task.itaskid }, () => {
      showAwardAction(extractIDnum(info.iawardid, info.iawardnums));
      this.guideOn();
      this.loadInfo();
    });
  }
  /** What all writers' letters are worth. */
  private takeAll(): void {
    const requests = dueTasks().map(({ task }) => ({ itasktype: TASK_TYPE_GEN, itaskid: task.itaskid }));
    takeAll(cmd.CMD_GET_TASK_AWARD, requests, (awards) => {
      showCommAwardPanel(awards);
      this.loadInfo();
    });
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    const { target } = event;
    const closes = target.name === 'btnclose';
    // Whoever closes the book in the middle of the lesson has read enough: it goes on to the awards.
    if (closes && this.isNewGuide && this.goOn()) return;
    super.onBtnClick(event);
    if (closes) return;
    if (target === this.btnTakeAll) return this.takeAll();
    const cover = this.covers.findIndex(({ node }) => node === target);
    if (cover >= 0) return this.onCover(cover);
    const letter = target.getComponent(pveintelligenceitem)?.letter;
    if (letter) return this.read(letter);
    const award = target.parent?.getComponent(pveintelligenceawarditem)?.entry;
    if (award) return this.take(award);
    this.turnTo(target);
  }
  private onCover(page: number): void {
    if (this.isCanEnter && !this.isNewGuide && !this.isTurning) this.choose(page);
    else this.markCover();
  }
  private turnTo(target: Node): void {
    const at = (toggles: readonly Toggle[]) => toggles.findIndex(({ node }) => node === target);
    const [page, chapter, source] = [this.pages, this.chapters, this.sources].map(at);
    if (page >= 0) this.uptype = page;
    if (source >= 0) this.lefttype = source;
    if (chapter >= 0) {
      const isGroup = chapter < this.groups.length;
      const closes = this.open === chapter;
      if (!closes) this.lefttype = CHAPTERS[chapter];
      this.open = isGroup && !closes ? chapter : null;
    }
    this.loadInfo(0);
  }

  // ---- the guide

  setIsNewGuide(guided: boolean): void {
    this.isNewGuide = guided;
  }
  private guideOn(after = 0): void {
    if (this.isNewGuide) this.scheduleOnce(this.goOn, after);
  }
  private readonly goOn = (): boolean => {
    this.unschedule(this.goOn);
    return this.map.guide?.goOn() ?? false;
  };
  setOutSecretOpen(): void {
    this.choose(Page.Secret);
  }
  newguideClickIntelligence(): void {
    const letter = firstToShow(this.lefttype);
    if (letter) this.read(letter);
  }
  setUpAwardOpen(): void {
    this.uptype = Page.Awards;
    this.loadInfo();
  }
  newguideClickIntelligenceAward(): void {
    const due = dueTasks().find(({ info }) => sourceOf(info) === this.lefttype);
    if (due) this.take(due);
  }
}
