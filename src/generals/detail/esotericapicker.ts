/*
 * Fills a list with a heading and one row for each free book, and shows a hint when there are
 * none. `show` needs two prefabs; while one is missing it leaves the list as it is and is run
 * again by the load's callback with the same arguments. Each row is handed the general, the place
 * and the callback, so the choice itself is made there.
 */
import { getTips } from '../../data/configdata';
import { Component, type Node } from '../../engine';
import type { TEsotericaDb } from '../../proto';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { showScene } from '../../shell/navigation';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { petaddskillitem } from '../growth/petaddskillitem';
import type { petskilltitle } from '../growth/petskilltitle';

const [TITLE, ROW] = ['pet/petskilltitle', 'pet/petaddskillitem'];
const SCHOOL = 3;

/** Books that nobody carries, for an empty place of a general; without any it tells where they are learned. */
export class esotericapicker extends Component {
  books!: scrollview;
  nobookstip!: Node;

  show(free: readonly TEsotericaDb[], general: number, place: number, onChosen: () => void): void {
    const build = () => this.show(free, general, place, onChosen);
    // Both are asked for before the test below, so neither load waits for the other.
    const [title, row] = [resmanager.loadPrefab(TITLE, build), resmanager.loadPrefab(ROW, build)];
    // The callback may come when the picker is already destroyed.
    if (!title || !row || !this.isValid) return;
    // Without this a second call would list the books twice.
    this.books.removeAllItems();
    const heading = title().getComponent<petskilltitle>('petskilltitle')!;
    heading.setskillname(getTips('skilladdname'));
    this.books.addChild(heading);
    for (const { iesotericaid, shlvl } of free) {
      const book = row().getComponent<petaddskillitem>('petaddskillitem')!;
      this.books.addChild(book);
      book.manageSkillBtn(false);
      book.setCallBack(this, onChosen);
      book.setPetInfo(general);
      book.setSkillPos(place);
      book.setData(iesotericaid, shlvl);
    }
    this.books.recaculateSize();
    this.nobookstip.active = free.length === 0;
  }

  readonly taps: Taps = {
    gotoschoolbtn: () => {
      if (getSceneSkipIsOpen(SCHOOL, true)) showScene('SchoolScene');
    },
  };
}
