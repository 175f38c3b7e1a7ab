import { getSpecialStringValue, getStringValue } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TGlamourDb } from '../../proto';
import { attributeText, natureColors, natureName, wholeName } from './charms';

/** One of a beauty's four charms: its seal, its name, how strong it is, and what it gives all generals. */
export class glamouritem extends Component {
  natureIcon!: Sprite;
  lblNatureName!: Label;
  lblGlamour!: Label;
  lblLevel!: Label;
  lblAttName?: Label;
  lblAttValue?: Label;
  background?: Sprite;
  iconFrames: readonly Picture[] = [];
  /** The background's looks: plain, and chosen. */
  selectedFrames: readonly Picture[] = [];
  index = 0;

  setGlamourIndex(index: number): void {
    this.index = index;
    this.natureIcon.picture = this.iconFrames[index] ?? null;
    this.lblNatureName.text = natureName(index);
    if (this.lblAttName) this.lblAttName.node.color = natureColors[index] ?? natureColors[0];
  }
  setGlamourDB(beauty: number, charm?: TGlamourDb | null): void {
    this.lblGlamour.text = charm ? String(charm.iglamour) : '-';
    this.lblLevel.text = this.levelText(beauty, charm);
    if (this.lblAttName) this.lblAttName.text = charm ? wholeName(charm.shattrtype) : '';
    if (this.lblAttValue) this.lblAttValue.text = charm ? attributeText(charm.shattrtype, charm.ipkattr) : '';
  }
  protected levelText(_beauty: number, charm?: TGlamourDb | null): string {
    return `(Lv.${charm ? charm.shlvl : '-'})`;
  }
  /** For somebody who hasn't been met: the charm with which she comes. */
  setBeautyBaseGlamour(beauty: number): void {
    const first = getSpecialStringValue(getStringValue('beautybase', beauty, 'glamour'), this.index, 3);
    if (first) this.lblGlamour.text = first;
    this.lblLevel.text = '(Lv.1)';
  }
  setSelected(selected: boolean): void {
    if (this.background && this.selectedFrames.length > 1) this.background.picture = this.selectedFrames[Number(selected)];
  }
}
