import { type ClipPlayer, Component, type Node } from '../../../engine';
import type { petdismissitem } from '../../../generals/samsara/petdismissitem';
import type { TreasureGridDb } from '../../../proto';
import type { Prefab } from '../../../shell/resmanager';

/** Of a cell's usual size. */
const SCALE = 0.6;

/** A box of the treasure house: closed until it is told what is in it. */
export class treasurehouseitem extends Component {
  holder!: Node;
  /** In place of a treasure that is still to be chosen. */
  plus!: Node;
  lid!: Node;
  player!: ClipPlayer;
  itemprefab?: Prefab;

  private index = -1;
  private entry: TreasureGridDb | null = null;
  private award: petdismissitem | null = null;
  private onTapped: ((box: treasurehouseitem) => void) | null = null;

  override onLoad(): void {
    this.player.onFinished = (clip) => {
      if (clip === 'card_2') this.lid.active = false;
    };
  }

  /** Its place in the house, from 0. */
  setDataIndex(index: number): void {
    this.index = index;
  }
  getDataIndex(): number {
    return this.index;
  }
  getTreasureGridData(): TreasureGridDb | null {
    return this.entry;
  }

  /** Shows what is inside. */
  setData(entry: TreasureGridDb): void {
    this.entry = entry;
    this.award ??= this.makeAward();
    const { award } = this;
    award.setItemData(entry.iawardid, entry.iawardnum, false, true);
    award.setShowAwardBg(false);
    award.setBgVisible(true);
    award.showSelectStatusNode(entry.bopen);
    award.setTouchEnable(false);
    award.setEnableLongClick(true);
    this.plus.active = !entry.iawardid;
    this.holder.active = true;
    // If the lid is just opening, its animation hides it at the end.
    if (this.player.playing !== 'card_2') this.lid.active = false;
  }
  private makeAward(): petdismissitem {
    const award = this.itemprefab!().getComponent<petdismissitem>('petdismissitem')!;
    award.node.scale = SCALE;
    this.holder.addChild(award.node);
    return award;
  }

  setCallBack(target: unknown, run: (box: treasurehouseitem) => void): void {
    this.onTapped = run.bind(target);
  }
  onTap(): void {
    this.onTapped?.(this);
  }

  /** The lid folds upward. */
  playTurnFrontAni(): void {
    this.lid.active = true;
    this.lid.angle = 0;
    this.player.play('card_2');
  }
  /** Somebody is at the lock. */
  rattle(): void {
    this.player.play('rattle');
  }
  /** The mark that it is the player's now. */
  showTaken(visible: boolean): void {
    this.award?.showSelectStatusNode(visible);
  }
  showEquipEffect(visible: boolean): void {
    this.award?.showEquipEffect(visible);
  }
  setEnableLongClick(enable: boolean): void {
    this.award?.setEnableLongClick(enable);
  }
}
