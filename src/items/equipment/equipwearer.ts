import { generalCard, type Quality } from '../../art/kit';
import { petType } from '../../data/constants';
import { getPetCharacter, getPetName } from '../../data/datamanager';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import { pet } from '../../generals/pet';
import type { TGeneralDb } from '../../proto';

/** From these qualities on a general's card is gold, and red. */
const [GOLD, RED] = [5, 10];

/** The general who is dressed, alive on his card; a tap leads to the others. */
export class equipwearer extends Component {
  card!: Sprite;
  /** Where he stands. */
  floor!: Node;
  lblName!: Label;
  private figure: pet | null = null;
  private callback: (() => void) | null = null;

  show({ igeneralinsid, iid, shqualitylvl: quality }: TGeneralDb, onTap: () => void): void {
    this.callback = onTap;
    this.card.picture = generalCard((quality >= RED ? 6 : Math.min(GOLD, Math.max(1, quality))) as Quality);
    this.lblName.text = getPetName(iid);
    this.figure ??= this.enter();
    this.figure?.initHero(igeneralinsid);
  }
  private enter(): pet | null {
    const node = getPetCharacter(0, petType.petBody);
    if (node) this.floor.addChild(node);
    return node?.getComponent(pet) ?? null;
  }
  onTap(): void {
    this.callback?.();
  }
}
