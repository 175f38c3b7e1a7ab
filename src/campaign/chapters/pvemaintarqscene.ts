import { landScenery } from '../../art/lands';
import { getRowNum, getTips } from '../../data/configdata';
import { isRoadOver } from '../../data/datamanager';
import type { ClickEvent } from '../../engine';
import type { backdrop } from '../../shell/backdrop';
import { openPanel } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { landNow } from '../map/places';
import { pvemainscene } from '../map/pvemainscene';
import { type Chapter, pvemaintarqitem } from './pvemaintarqitem';
import type { pvemaintarqpanel } from './pvemaintarqpanel';

/** How many chapters beyond the player's own are shown. */
const AHEAD = 3;

/** The campaign as a list: its chapters on the left, each with a book of its levels. */
export class pvemaintarqscene extends pvemainscene {
  listView!: listview;
  ground!: backdrop;

  private chapters: Chapter[] = [];

  override onLoad(): void {
    super.onLoad();
    const { curPassChapter } = this;
    const last = Math.min(getRowNum('pvemap'), curPassChapter + AHEAD);
    this.chapters = Array.from({ length: last }, (_, i) => ({ chapter: i + 1, selected: i + 1 === curPassChapter }));
    this.ground.setScenery(landScenery(landNow(curPassChapter)));
    // The chapter before it stays in view, to show that the list goes on above.
    this.listView.show(this.chapters, { at: Math.max(0, curPassChapter - 2) });
  }

  /** A boss may fall so fast that the player never leaves the list. */
  override showProgress(): void {
    super.showProgress();
    if (this.chapters.length) this.listView.show(this.chapters);
  }

  /** The first story is told: the next level gets its mark, and the lesson begins. */
  showNewGuiPanel(): void {
    this.progress.createCurChapterBoss(this.curPassChapter, this.curPassLevel);
    this.guide.welcome(true);
  }

  private select(chapter: number): void {
    if (this.chapters[chapter - 1].selected) return;
    for (const each of this.chapters) each.selected = each.chapter === chapter;
    this.listView.show(this.chapters);
    this.ground.setScenery(landScenery(landNow(chapter)));
    // The button to the next level is shown only with the land in which that level lies.
    this.progress.marker().active = chapter === this.curPassChapter && !isRoadOver();
  }
  private showChapterPanel(chapter: number): void {
    void openPanel<pvemaintarqpanel>(this, 'pve/pvemaintarqpanel', chapter);
  }

  override onBtnClick(event: ClickEvent): void {
    const { target } = event;
    const isPicture = target.name === 'picture';
    const chapter = (isPicture ? target.parent!.parent! : target).getComponent(pvemaintarqitem)?.data?.chapter;
    if (!chapter) return super.onBtnClick(event);
    if (chapter > this.curPassChapter) return showToast(getTips('lock'));
    this.select(chapter);
    if (isPicture) this.showChapterPanel(chapter);
  }
}
