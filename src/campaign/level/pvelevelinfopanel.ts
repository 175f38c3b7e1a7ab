/*
 * Fills the sheet from a single value: `current`, read only after the inherited show has run,
 * gives the title, the picture, the awards and the enemies.
 */
import { getTips } from '../../data/configdata';
import type { Sprite } from '../../engine';
import type { PanelOwner } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { scrollview } from '../../shell/widgets/scrollview';
import { firstDrops, levelinfo } from './levelinfo';

const HEAD = 0.84;

/** The next level on one sheet: its enemies, and what the first win brings. */
export class pvelevelinfopanel extends levelinfo {
  listAward!: scrollview;
  view!: Sprite;
  /**
   * Must be set before show, which calls land without checking for it.
   */
  override make?: { head: Prefab; land(chapter: number): Sprite['picture'] };

  override show(father: PanelOwner | null, wakeguide = false): void {
    super.show(father);
    const { current } = this;
    const { chapter, level } = current;
    // Chapter 2, level 5 ends the title with 2-5.
    this.lblLevel.text = `${getTips('chapterlevel')}${chapter}-${level}`;
    this.view.picture = this.make!.land(chapter);
    this.listAward.show(firstDrops(current), { at: 0 });
    this.showEnemies(current, HEAD);
    this.showWays(wakeguide);
  }
}
