import { getTips } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';

/** The card of a secret territory: one of the four steps of making a puppet. */
export class secretitem extends Component {
  icon!: Sprite;
  lblName!: Label;
  paint!: { readonly territory: (idx: number) => Picture };
  idx = 0;
  private target: unknown = null;
  private callback: ((idx: number) => void) | null = null;

  /** They are counted from 1. */
  setData(idx: number): void {
    this.idx = idx;
    this.icon.picture = this.paint.territory(idx);
    this.lblName.text = getTips(`secret${idx}`);
  }
  setCallBack(target: unknown, callback: (idx: number) => void): void {
    Object.assign(this, { target, callback });
  }
  onBtnClick(): void {
    this.callback?.call(this.target, this.idx);
  }
}
