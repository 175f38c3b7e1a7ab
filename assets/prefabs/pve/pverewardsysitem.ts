/*
 * Builds a bounty's poster with its type, stars, title and award, and below them the parts that
 * depend on its state. Time with price and the progress bar share one height, and the three
 * buttons share another, so pverewardsysitem gets them all to show what fits. Pictures that can
 * change go in as arrays, whose index 0 matches what is drawn at first.
 */
import { POSTER, posterPicture } from '../../../src/art/bounties';
import { emblem } from '../../../src/art/emblem';
import { barPicture } from '../../../src/art/kit';
import { pverewardsysitem } from '../../../src/campaign/bounties/pverewardsysitem';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label, put, row, valueBar } from '../../../src/kit';
import buildStar from '../commonstaritem';

const STAR = 19;
/**
 * The pictures in barFrames are drawn at this size too, so a swapped fill still matches the bar.
 */
const BAR = { width: 146, height: 20 };

const star = () => put(buildStar(), { width: STAR, height: STAR });

/** A poster on the bounty board. */
export default () => {
  const poster = image(posterPicture(0), { name: 'poster' });
  const lblType = label({ type: 'board', size: 20, color: '#FFF6DC', y: 126, width: 110, outline: true });
  // Six stars of 19 take 114 of the 130 in their row, so a seventh would not fit.
  const stars = Array.from({ length: 6 }, star);
  const lblTitle = label({ name: 'lblTitle', size: 17, weight: 600, lines: 2, y: 47, width: 160 });
  const award = itemCell({ size: 74, y: -15 });
  const lblTime = label({ type: 'number', size: 15, color: '#7A5A38' });
  const lblPrice = label({ type: 'number', size: 18 });
  const pricenode = row(
    { name: 'pricenode', y: -72, gap: 4, height: 24 },
    lblTime,
    group({ width: 6, height: 4 }),
    image(emblem('50'), { width: 24, height: 24 }),
    lblPrice,
  );
  const bar = valueBar('blue', { name: 'bar', ...BAR, y: -72, text: true });
  const pickupbtn = button('pickupbtn', { tip: 'pickup__', width: 146, height: 50, size: 22, y: -113 });
  const receivebtn = button('receivebtn', { kind: 'jade', tip: 'receive_2', width: 146, height: 50, size: 22, y: -113 });
  const quickenbtn = button('quickenbtn', { kind: 'gold', tip: 'quicken_', width: 146, height: 50, size: 20, y: -113 });
  // Reaches the button's first child by position, so it depends on the order in which button adds
  // its children. At -32 and 62 wide that child covers -63 to -1; the icon follows from 1 to 27
  // and lblQuicken from 26 to 64, all within the button's half width of 73.
  quickenbtn.node.children[0].setPosition(-32, 2).setSize(62, 38);
  const lblQuicken = label({ type: 'number', size: 19, color: '#4A1E0C', x: 45, y: 2, width: 38 });
  add(quickenbtn, image(emblem('9'), { width: 26, height: 26, x: 14, y: 2 }), lblQuicken);
  return group(
    { name: 'pverewardsysitem', width: POSTER.width, height: POSTER.height },
    poster,
    lblType,
    row({ name: 'stars', y: 84, width: 130, height: STAR }, ...stars),
    lblTitle,
    award,
    pricenode,
    bar,
    pickupbtn,
    receivebtn,
    quickenbtn,
  ).with(pverewardsysitem, {
    poster,
    posterFrames: [0, 1, 2, 3, 4, 5].map(posterPicture),
    lblType,
    lblTitle,
    lblTime,
    stars,
    award,
    pricenode,
    lblPrice,
    bar,
    barFrames: [barPicture('blue', 'fill', BAR.width, BAR.height), barPicture('jade', 'fill', BAR.width, BAR.height)],
    pickupbtn: pickupbtn.node,
    receivebtn: receivebtn.node,
    quickenbtn: quickenbtn.node,
    lblQuicken,
  });
};
