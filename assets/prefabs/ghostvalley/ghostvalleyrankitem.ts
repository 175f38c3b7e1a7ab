/*
 * Builds a ranking row that can serve for a player or for a league. Both sets of labels are made
 * and laid over the same width, and the component receives them all, so one row can be turned to
 * either use. COLUMN is exported with ROW so that headings can keep to the same places.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture, signMedal } from '../../../src/art/kit';
import { placeLantern, silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { ghostvalleyrankitem } from '../../../src/contests/rankings/ghostvalleyrankitem';
import { group, image, label, left, pictureButton } from '../../../src/kit';

export const ROW = { width: 516, height: 76 };
/** The columns, also for the words above them. */
export const COLUMN = { rank: -224, head: -146, name: 4, value: 160 };

/**
 * isOwn changes nothing but the row's picture. A call without an argument gives the common one.
 */
export default (isOwn = false) => {
  // Has no picture at first. It shares the rank column with the lantern and the number, and the
  // component is given three banners from which it can be filled.
  const sprRank = image(null, { name: 'sprRank', x: COLUMN.rank, width: 54, height: 64 });
  const lantern = image(placeLantern(), { name: 'lantern', x: COLUMN.rank }).node;
  const lblRank = label({ name: 'lblRank', type: 'number', size: 19, x: COLUMN.rank + 2, y: 1, width: 70 });
  const head = playerHead({ size: 60, x: COLUMN.head });
  const lblNickName = label({ name: 'lblNickName', type: 'heading', size: 21, x: -108, width: 196, ...left });
  const lblPower = label({ name: 'lblPower', type: 'number', size: 18, color: '#7A5A38', x: 26, width: 160, ...left });
  // Icon and number are grouped, so they can be hidden together. Places inside count from -108,
  // the left edge of the nickname above, which puts the number's edge at -82.
  const powernode = group(
    { name: 'powernode', x: -108, y: -16 },
    image(emblem('sword_0'), { x: 10, width: 24, height: 24 }),
    lblPower,
  );
  // Leagues have seven digits, and the way to them beside it.
  const lblLevel = label({ name: 'lblLevel', type: 'number', size: 22, color: '#B8391C', x: COLUMN.value - 7, width: 92 });
  // From here come the league's labels. This one starts at -182, across the place of the head, so
  // the two don't fit in one row together.
  const lblleaguename = label({ name: 'lblleaguename', type: 'heading', size: 21, x: -182, width: 142, ...left });
  // Leader and player count share x 26, at y 13 and -15, and form two lines in the name column.
  const lblleadername = label({ name: 'lblleadername', size: 19, x: COLUMN.name + 22, y: 13, width: 128 });
  const lblplayer = label({
    name: 'lblplayer',
    type: 'number',
    size: 18,
    color: '#7A5A38',
    x: COLUMN.name + 22,
    y: -15,
    width: 110,
  });
  // Spans -140 to 160, across the columns for name and leader, so it wants those labels hidden.
  const lblnotjoin = label({ name: 'lblnotjoin', size: 20, color: '#7A5A38', x: 10, width: 300 });
  const btngoto = pictureButton('btngoto', signMedal('right', 44, 'jade'), { x: 224 }).node;
  // Widens the node beyond its medal of 44. It then covers 197 to 251, still inside the row's edge
  // at 258.
  btngoto.width = 54;
  // The banners are stored by place, so place 1 is at index 0 and a rank needs one taken off to
  // find its picture.
  return group(
    { name: 'ghostvalleyrankitem', ...ROW },
    image(rowPicture(isOwn, ROW.width, ROW.height), ROW),
    ...[sprRank, lantern, lblRank, head, lblNickName, powernode, lblLevel],
    ...[lblleaguename, lblleadername, lblplayer, lblnotjoin, btngoto],
  ).with(ghostvalleyrankitem, {
    ...{ sprRank, silkbanners: [1, 2, 3].map(silkBanner), lantern, lblRank, head, lblNickName, powernode, lblPower },
    ...{ lblLevel, lblleaguename, lblleadername, lblplayer, lblnotjoin, btngoto },
  });
};
