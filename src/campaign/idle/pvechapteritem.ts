/*
 * Fills one cell of a list of lands and reports when its land is chosen. updateItem first runs
 * setData, which clears the marks and the lock of whatever the cell showed before, and then locks
 * it or reports it as needed. A tap on the card is handled by the card, which moves the income and
 * then calls back into onClickEvent. The cell doesn't mark itself: the owner's callback does so
 * through showEffect.
 */
import type { item } from '../../common/item';
import { getIdleDropInfoCF, getTips } from '../../data/configdata';
import { CommAwardType, commonAwardDataType } from '../../data/constants';
import { getCurIdle, getServerTime } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node } from '../../engine';
import { PVE_NORMAL, type TPveDropMetaCF } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { chapterinfoitem } from './chapterinfoitem';
import type { chapterplotitem } from './chapterplotitem';
import { beautyOf, levelsOf, outputsOf, storiesOf } from './outputs';
import type { pveoutputitem } from './pveoutputitem';
import { nextStarBox } from './starboxes';

export interface ChapterEntry {
  readonly chapterid: number;
  /** The last land that the player has reached. */
  readonly maxidlechapter: number;
  readonly callback: (cell: pvechapteritem) => void;
}

const PAGE = 8;

/** A land in the list: its card, its stories, and what it sends and lets fall. */
export class pvechapteritem extends Component {
  index = 0;
  chapter = 0;
  card!: chapterinfoitem;
  plots!: readonly chapterplotitem[];
  outputs!: readonly pveoutputitem[];
  drops!: readonly item[];
  nextbtn!: Node;
  starbox!: Node;
  clickeff!: Node;
  /** Covers all but the card until the land is reached. */
  lock!: Node;
  lblLock!: Label;
  /** What stands on the cell besides the card. */
  body!: Node;

  private falls: readonly TPveDropMetaCF[] = [];
  private page = 0;
  private callback: ChapterEntry['callback'] = () => {};

  override onLoad(): void {
    registeNotificationCenter(userEvent.clickbox, this.showStarBox, this);
  }

  updateItem(_index: number, { chapterid, maxidlechapter, callback }: ChapterEntry): void {
    this.callback = callback;
    this.setData(chapterid);
    // Must come after setData, which takes the lock away and makes the card touchable again.
    if (chapterid > maxidlechapter) this.setLocked(chapterid);
    // The land that earns already reports itself without a tap, so the owner marks it and knows
    // which mark to remove later. Before setData it would be of no use, since that clears the
    // mark.
    if (chapterid === getCurIdle()) this.onClickEvent();
  }
  setData(chapter: number): void {
    this.showEffect(false);
    this.lock.active = false;
    this.body.active = true;
    this.card.view.setEffect('none');
    this.card.setData(chapter, beautyOf(chapter));
    this.card.setTouchEnable(true);
    this.card.setCallBack(() => this.onClickEvent());
    const stories = storiesOf(chapter);
    for (const [i, plot] of this.plots.entries()) {
      plot.node.active = i < stories.length;
      if (i < stories.length) plot.setData(chapter, stories[i]);
    }
    // There must be at least as many output cells as outputsOf gives entries, as the index isn't
    // checked.
    for (const [i, output] of outputsOf(chapter).entries()) this.outputs[i].setData(output);
    const now = getServerTime();
    // A drop with neither time set counts at any hour. Otherwise the start is left out and the end
    // included: from 100 to 200, a drop is missing at 100 and there at 101 and 200.
    this.falls = (getIdleDropInfoCF(chapter) ?? []).filter(
      ({ ibegintime, iendtime }) => (!ibegintime && !iendtime) || (ibegintime < now && now <= iendtime),
    );
    this.showDrops(0);
    // Stored before showStarBox, which looks up the chest by this field.
    this.chapter = chapter;
    this.showStarBox();
  }
  /** Until all of the land's chests are empty. */
  private showStarBox(): void {
    this.starbox.active = nextStarBox(this.chapter) !== undefined;
  }
  private openStarBox(): void {
    const box = nextStarBox(this.chapter);
    if (!box) return;
    // A chest that isn't reached yet opens the same panel; only isCompleted tells the two apart.
    const { boxId, isReached: isCompleted, award } = box;
    const place = { pveType: PVE_NORMAL, chapter: this.chapter, boxId };
    const data = { dataType: commonAwardDataType.pveBoxData, isBox: true, isCompleted, awardList: [award], ...place };
    void commpanelmanager.showCommonAwardPanel(getCurrentSceneScript(), CommAwardType.Preview, null, { awards: [award], data });
  }
  private setLocked(chapter: number): void {
    this.body.active = false;
    this.lock.active = true;
    // Names the last level of the land before: for land 6, when land 5 has ten levels, the text
    // gets 5 and 10.
    this.lblLock.text = getTips('stageDDunlock', chapter - 1, levelsOf(chapter - 1).length);
    this.card.setTouchEnable(false);
    this.card.view.setEffect('grey');
  }

  private showDrops(page: number): void {
    this.page = page;
    for (const [i, cell] of this.drops.entries()) {
      // On page 1 the cell 2 shows drop 10. Past the end there is no drop, and the cell is hidden.
      const drop = this.falls[page * PAGE + i];
      cell.node.active = Boolean(drop);
      if (drop) cell.setItem(drop.iawardid);
    }
    this.nextbtn.active = this.falls.length > PAGE;
  }
  private showNextDrop(): void {
    // Goes round: ten drops make two pages, so 0, 1 and 0 again. At least one page is assumed,
    // since a remainder by zero would give NaN for an empty list.
    this.showDrops((this.page + 1) % Math.max(1, Math.ceil(this.falls.length / PAGE)));
  }

  /** The income comes from here. */
  showEffect(chosen: boolean): void {
    this.clickeff.active = chosen;
    this.card.showCurIdleIcon(chosen);
  }
  onClickEvent(): void {
    this.callback(this);
  }
  readonly taps: Taps = {
    nextbtn: () => this.showNextDrop(),
    starbox: () => this.openStarBox(),
    lock: () => showToast(getTips('chapternotopen')),
  };
}
