/*
 * Builds one page: three award rows in a column at the left, and at the right a card with a badge,
 * a note and a scrolling list of lines. The rows, badge and lines come from the neighbouring
 * builders, and their components are passed on to vippageitem.
 */
import { cardPicture } from '../../../src/art/kit';
import { column, group, image, label, scrollList } from '../../../src/kit';
import { vipawarditem } from '../../../src/offers/payments/vipawarditem';
import { vipitem } from '../../../src/offers/payments/vipitem';
import { vippageitem } from '../../../src/offers/payments/vippageitem';
import buildAward, { AWARD } from './vipawarditem';
import buildLine, { LINE } from './vipdesitem';
import buildBadge from './vipitem';

export const PAGE = { width: 880, height: 396 };
const KINDS = 3;
/**
 * (500 - 880) / 2 + 2 = -188, which puts the rows' left edge 2 units inside the page. RIGHT does
 * the same for the card at the other side.
 */
const LEFT = (AWARD.width - PAGE.width) / 2 + 2;
const BOOK = { width: 358, height: 384 };
const RIGHT = (PAGE.width - BOOK.width) / 2 - 2;

export default () => {
  // Array.from calls buildAward with an element and an index; it takes no parameters, and must not
  // gain one without a change here.
  const awards = Array.from({ length: KINDS }, buildAward);
  const badge = buildBadge();
  badge.setPosition(RIGHT - 84, 158);
  badge.scale = 1.15;
  const nonprivileged = label({ type: 'note', size: 18, tip: 'nonprivileged', x: RIGHT + 82, y: 158, width: 150 }).node;
  const lines = scrollList({ name: 'lines', ...LINE, height: 300, x: RIGHT, y: -22, gap: 1, cell: buildLine, bar: false });
  return group(
    { name: 'vippageitem', ...PAGE },
    column({ x: LEFT, gap: 10, height: PAGE.height, justify: 'start', fits: false, padding: 6 }, ...awards),
    image(cardPicture('normal', BOOK.width, BOOK.height), { ...BOOK, x: RIGHT }),
    badge,
    nonprivileged,
    lines,
  ).with(vippageitem, {
    awards: awards.map((node) => node.getComponent(vipawarditem)!),
    title: badge.getComponent(vipitem)!,
    nonprivileged,
    lines,
  });
};
