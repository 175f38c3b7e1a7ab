/*
 * Shows one paragraph with its title and text as they come; placeholders have been filled in
 * before.
 */
import { Component, type Label } from '../../engine';

/** A paragraph of an answer. */
export class wantstrongitem4 extends Component {
  index = 0;
  title!: Label;
  content!: Label;

  updateItem(index: number, row: { readonly title: string; readonly content: string }): void {
    this.index = index;
    this.title.text = row.title;
    this.content.text = row.content;
  }
}
