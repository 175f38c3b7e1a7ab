/*
 * Looks up an item's quality and shows the badge picture for it, with a coloured circle if asked.
 */
import { getItemCF } from '../../data/configdata';
import { Component, type Picture, type Sprite } from '../../engine';

/** The badge of an item's quality. */
export class rankitem extends Component {
  rankcircle!: Sprite;
  ranklv!: Sprite;
  /** For the qualities 1 to 5. */
  rarityArtwordFrames: readonly Picture[] = [];
  colorCircleFrames: readonly Picture[] = [];

  setRank(itemId: number, circle = false): void {
    const quality = getItemCF(itemId)?.shquality ?? 0;
    // An unknown item counts as 0; the badge then stays as it is. Quality 3 takes the picture at
    // index 2.
    if (quality < 1 || quality > 5) return;
    this.ranklv.picture = this.rarityArtwordFrames[quality - 1] ?? null;
    this.rankcircle.node.active = circle;
    if (circle) this.rankcircle.picture = this.colorCircleFrames[quality - 1] ?? null;
  }
}
