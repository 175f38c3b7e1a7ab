/*
 * Shows the title of one question; lighting and choosing it come from `choiceitem`.
 */
import type { Label } from '../../engine';
import { choiceitem } from './choicelist';

/** A question that many ask. */
export class wantstrongitem5 extends choiceitem<{ readonly title: string }> {
  lblTitle!: Label;

  setData(row: { readonly title: string }): void {
    this.lblTitle.text = row.title;
  }
}
