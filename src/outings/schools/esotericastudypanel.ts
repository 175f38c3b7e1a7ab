/*
 * Lays out the books of one school and celebrates when one is learned. show() builds an item for
 * each place that has a book and hands it tellLearned() as callback; that plays the effect, has
 * the owner refresh its red points and moves the lesson on.
 */
import type { innerguide } from '../../common/innerguide';
import type { Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { esotericastudyitem } from './esotericastudyitem';
import { booksOf } from './standing';
import type { trialskill } from './trialskill';

interface Owner extends PanelOwner {
  refreshRed(): void;
  readonly guide: innerguide;
}

/** The four books of a school: each level of prestige opens one. */
export class esotericastudypanel extends panelbase {
  declare father: Owner | null;
  /** Where the books lie. */
  books!: readonly Node[];
  itemPrefab?: Prefab;
  effectPrefab?: Prefab;

  private firstItem: esotericastudyitem | null = null;
  private effect: trialskill | null = null;

  override show(father: PanelOwner | null, school = 1): void {
    super.show(father);
    // Forgotten before the old items are destroyed, so that the lesson can't reach a dead one if
    // the school has no first book.
    this.firstItem = null;
    const written = booksOf(school);
    for (const [i, place] of this.books.entries()) {
      // The panel can be shown repeatedly; without this, new items would pile up on the old ones.
      place.destroyAllChildren();
      if (written[i] === undefined) continue;
      const item = this.itemPrefab!().getComponent<esotericastudyitem>('esotericastudyitem')!;
      place.addChild(item.node);
      // The position gives the level: the first book needs level 1, the fourth level 4.
      item.setData(school, written[i], i + 1);
      item.setLearnSuccessCallback((book) => this.tellLearned(book));
      if (i === 0) this.firstItem = item;
    }
  }
  newguideStudyItemLearn(): void {
    this.firstItem?.reqStudy();
  }

  private tellLearned(book: number): void {
    // Made when the first book is learned and used again for later ones.
    if (!this.effect) {
      this.effect = this.effectPrefab!().getComponent<trialskill>('trialskill')!;
      this.node.addChild(this.effect.node, 10);
    }
    this.effect.setSchoolData(book);
    this.effect.play();
    this.father?.refreshRed();
    this.father?.guide.goOn();
  }
}
