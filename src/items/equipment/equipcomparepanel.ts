/*
 * Shows two equipinfopanels side by side, or one in the middle when both queries name the same
 * piece. This panel is the father of both, so their closing and their put-on or take-off notices
 * arrive here, and the notices are passed on to its own father.
 */
import { EquipPanelType } from '../../data/constants';
import type { EquipQuery } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { EquipInfoOwner, equipinfopanel } from './equipinfopanel';

/** A piece from the store beside the one that the general wears in its place. */
export class equipcomparepanel extends panelbase implements EquipInfoOwner {
  override bHideClickOut = true;
  /** The candidate, and what is worn. */
  sides!: equipinfopanel[];
  /** From the middle to each of them. */
  apart = 0;
  private shown: readonly equipinfopanel[] = [];

  override show(father: PanelOwner | null, candidate: EquipQuery, worn: EquipQuery): void {
    super.show(father, true, true);
    const [left, right] = this.sides;
    const isSame = candidate.equipuid === worn.equipuid;
    this.shown = isSame ? [left] : [left, right];
    const type = isSame ? EquipPanelType.EquipPutOff : EquipPanelType.EquipPutOn;
    left.node.x = isSame ? 0 : -this.apart;
    this.showSide(left, candidate, type);
    // The right side may still be open from an earlier comparison. `shown` already leaves it out,
    // so its closing doesn't count in onPanelRemoveEvent().
    if (isSame) return void (right.isShowing() && right.hide());
    right.node.x = this.apart;
    this.showSide(right, worn);
    // Has to follow showSide(), because the side's show() sets its button mode anew.
    right.setNoButtonMode();
  }
  private showSide(side: equipinfopanel, { equipuid = 0, petid, searchtype }: EquipQuery, type?: number): void {
    side.setEnableClickOutHide(false);
    side.show(this, equipuid, petid, type, searchtype, true);
    side.disableBlackLayerTouch();
  }

  override hide(): void {
    for (const side of this.sides) if (side.isShowing()) side.hide();
    super.hide();
  }
  onPanelRemoveEvent(): void {
    // Either cross closes both.
    if (this.isShowing() && this.shown.some((side) => !side.isShowing())) this.hide();
  }
  onPutOnOffNotify(piece: number, type: number): void {
    (this.father as EquipInfoOwner | null)?.onPutOnOffNotify?.(piece, type);
    this.hide();
  }
  setStatusUpdateCallBack(callback?: () => void): void {
    // Call this after show(), since each side's show() drops its status callback.
    for (const side of this.sides) side.setStatusUpdateCallBack(callback);
  }
}
