/*
 * Shows the list of programmes beside a description of the chosen one. The cards are built once in
 * onLoad, one per table row, and report back by index: a chosen card moves the highlight and
 * rewrites the texts, a confirmed one has the cards work out their status again. The number of
 * courted beauties is also taken once in onLoad, and cards and texts share it.
 */
import { getNumberValue, getRowNum, getStringValue, getTips } from '../../data/configdata';
import { getCurBeautyEmbattle, ownBeauties } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { beautyembattleitem, EmbattleEntry } from './beautyembattleitem';
import { effectOf } from './programme';

export interface Description {
  readonly lblTitle: Label;
  readonly lblDesc: Label;
}

/** The troupe of beauties plays in battle, too: its programmes, what each one takes and does, and which of them is on. */
export class beautyembattlepanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  nodeEmbattleList!: scrollview;
  nodeContentArea!: Node;
  /** Condition, effect, growth. */
  descriptions!: readonly Description[];
  lblWait!: Label;
  curIndex = 0;
  /** Beauties who have been courted. */
  courted = 0;
  private cells: beautyembattleitem[] = [];

  override onLoad(): void {
    super.onLoad();
    const curEmbattleID = getCurBeautyEmbattle();
    // Owning her isn't enough: a beauty at favour level 0 doesn't count.
    this.courted = ownBeauties().filter(({ shfavorlvl }) => shfavorlvl > 0).length;
    const entry: EmbattleEntry = { curBeautyAmount: this.courted, curEmbattleID };
    // The cards share one entry; what sets them apart is the index they are given.
    this.nodeEmbattleList.show(Array.from({ length: getRowNum('beautybattlefield') }, () => entry));
    this.cells = Array.from(
      { length: this.nodeEmbattleList.itemAmount() },
      (_, i) => this.nodeEmbattleList.getItem<beautyembattleitem>(i, 'beautyembattleitem')!,
    );
    for (const cell of this.cells) {
      cell.setCallBack((index) => this.onClickItem(index));
      cell.setConfirmCallBack((index) => this.onConfirm(index));
    }
    this.onClickItem(0);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    // The first time it has its cells only now.
    if (this.cells.length) this.onClickItem(0);
  }
  /**
   * Clears the old highlight before setting the new one, so choosing the same card again leaves it
   * lit.
   */
  onClickItem(index: number): void {
    this.cells[this.curIndex]?.setBg(0);
    this.cells[index]?.setBg(1);
    this.curIndex = index;
    this.updateContent(index);
  }
  /**
   * Goes through all cards, not just the new one, so that the programme which was on until now
   * loses its mark. Index 2 becomes id 3.
   */
  onConfirm(index: number): void {
    for (const cell of this.cells) cell.updateCurEmbattleID(index + 1);
  }
  /** For the guide, who has the player take the first programme. */
  useFirstEmbattle(): void {
    // Sends the request without choosing the card, so highlight and texts stay where they are.
    this.cells[0]?.reqSetBeautyEmbattle();
  }

  updateContent(index: number): void {
    const id = index + 1;
    const isOpen = getNumberValue('beautybattlefield', id, 'not_in_use') !== 1;
    this.nodeContentArea.active = isOpen;
    this.lblWait.node.active = !isOpen;
    // The texts of the former programme stay in the labels, but their area is hidden.
    if (!isOpen) return;
    const needed = getNumberValue('beautybattlefield', id, 'study_condition');
    const condition = `${getTips('needlovebeautynum')}『${needed}』，${getTips('hadlovebeautynum')}『${this.courted}』`;
    // Matched to the descriptions by position: condition, effect, growth. There may be no more
    // descriptions than the three pairs here, or the lookup below fails.
    const texts = [
      ['learnconditions', condition],
      ['skilleffect', effectOf(id, this.courted)],
      ['upgradeconditions', getStringValue('beautybattlefield', id, 'upgrade_desc')],
    ];
    for (const [i, { lblTitle, lblDesc }] of this.descriptions.entries()) {
      lblTitle.text = getTips(texts[i][0]);
      lblDesc.text = texts[i][1];
    }
  }
}
