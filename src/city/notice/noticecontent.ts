/*
 * Fills the page of a chosen notice from the plain values given to setData. Each call replaces the
 * rows of the one before, and the list measures itself again whenever one of its rows is resized.
 */
import buildRow from '../../../assets/prefabs/notice/noticeurl';
import { Component, type Label, type Sprite } from '../../engine';
import { resmanager } from '../../shell/resmanager';
import type { scrollview } from '../../shell/widgets/scrollview';
import { noticeRows } from './noticerows';

/** The page of one notice: a picture, a headline, and its rows. */
export class noticecontent extends Component {
  banner!: Sprite;
  lblHeadline!: Label;
  lblSubtitle!: Label;
  content!: scrollview;

  setData(banner: string, headline: string, subtitle: string, rows: readonly number[]): void {
    // Written as "group|number": "1|12" asks for banner_12 with 1 as the last argument, any other
    // group with 0. With fewer or more than two parts the former picture stays.
    const [group, number, ...rest] = banner.split('|');
    if (number !== undefined && !rest.length)
      this.banner.picture = resmanager.picture('banner', `banner_${number}`, Number(group) === 1 ? 1 : 0);
    this.lblHeadline.text = headline;
    this.lblSubtitle.text = subtitle;
    this.content.removeAllItems();
    for (const row of noticeRows(rows, buildRow)) {
      this.content.addChild(row);
      row.node.listen('resize', () => this.content.recaculateSize(), this);
    }
    this.content.recaculateSize();
  }
}
