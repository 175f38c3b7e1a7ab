/*
 * Builds a record sheet of any size: a card with a sunken field, a title, a scrolling list and a
 * note for the empty state. The sizes of the inner parts are derived from the width and height
 * given, so both wheels can use it. Callers get the component back and reach the node through it.
 */
import { cardPicture, wellPicture } from '../../../src/art/kit';
import { ScrollView } from '../../../src/engine';
import { group, image, label, scrollList } from '../../../src/kit';
import { luckdialrecord } from '../../../src/offers/wheels/luckdialrecord';

/** A paper on which the wins stand, one below the other. */
export const recordPaper = (name: string, tip: string, width: number, height: number, x: number, y: number): luckdialrecord => {
  const lblTitle = label({
    name: 'lblTitle',
    type: 'heading',
    size: 23,
    color: '#8A2E26',
    tip,
    y: height / 2 - 28,
    width: width - 30,
  });
  // For a sheet of 276 by 380 this gives a view of 242 by 306, which is 12 less each way than the
  // field painted behind it.
  const view = { width: width - 34, height: height - 74 };
  const scrollview = scrollList({ name: 'scrollview', ...view, y: -19, gap: 7, bar: false });
  // Lines are of different heights.
  scrollview.caculateEachChildSize = true;
  const nodeEmptyTips = label({
    name: 'nodeEmptyTips',
    type: 'note',
    size: 18,
    text: '灯还没转，先看看',
    width: width - 40,
    active: false,
  }).node;
  // The width is fixed, 8 less than the view, and the label grows with its text, which is why the
  // heights differ.
  const buildLine = (text: string) =>
    label({ name: 'line', size: 17, align: 'left', width: view.width - 8, grows: true, text }).node;
  const node = group(
    { name, x, y, width, height },
    image(cardPicture('normal', width, height), { width, height }),
    image(wellPicture(width - 22, height - 62), { y: -19, width: width - 22, height: height - 62, opacity: 90 }),
    lblTitle,
    scrollview,
    nodeEmptyTips,
  ).with(luckdialrecord, { scrollview, lblTitle, nodeContent: scrollview.getComponent(ScrollView)!.content!, nodeEmptyTips });
  // Adds the line builder to the component and returns that same component.
  return Object.assign(node.getComponent(luckdialrecord)!, { buildLine });
};

export default () => recordPaper('luckdialrecord', 'luckdialwinrecord', 276, 380, 0, 0).node;
