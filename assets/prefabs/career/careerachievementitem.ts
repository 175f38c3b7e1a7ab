/*
 * Builds one row of the achievements list, with the parts for every state it can be in: progress,
 * awards to fetch, stamped and dated, shared, held first by somebody, or counting down. Several of
 * them lie on the same spot, so careerachievementitem, which gets them all, has to choose what is
 * shown. The list of honours takes its row size from here as well.
 */
import { emblem } from '../../../src/art/emblem';
import { lockPicture, medalPicture, rowPicture, sealPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { careerachievementitem } from '../../../src/career/careerachievementitem';
import { button, group, image, label, left, redDot, valueBar } from '../../../src/kit';

/**
 * Exported because the list that shows these rows derives its own width from it.
 */
export const ROW = { width: 900, height: 106 };

/** What the numbers of the achievements stand for. */
const ICONS = 'lantern bag dice flag moon mask sun people cup bell letter medal'.split(' ');

/** A strip of paper: medal and score, what it asks, awards, and at the right what can be done. */
export default () => {
  const icon = image(null, { name: 'icon', x: -400, y: 13, width: 42, height: 42 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 19, color: '#B8591C', x: -400, y: -35 });
  const secret = image(lockPicture(), { name: 'secret', x: -372, y: 34, width: 28, height: 28 }).node;
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 24, x: -350, y: 28, width: 330 });
  const lblTip = label({ ...left, name: 'lblTip', size: 18, color: '#7A5A38', x: -350, y: -1, width: 330 });
  // 300 wide around -200, so its left edge is at -350, in line with title and tip.
  const bar = valueBar('jade', { x: -200, y: -31, width: 300, height: 18, text: true });
  const awards = group({ name: 'awards', x: 12, width: 156 }).addComponent(awardrow);
  awards.size = 66;
  awards.fromLeft = true;
  // The button's node is handed over, not the button itself. The red dot is its child and so
  // appears and vanishes with it.
  const achievementbtn = button('achievementbtn', { kind: 'jade', tip: 'getlab', x: 360, width: 140, height: 54, size: 22 }).node;
  achievementbtn.addChild(redDot({ x: 64, y: 22 }));
  const lblDate = label({ name: 'lblDate', size: 16, color: '#7A5A38', y: -40, width: 110 });
  // The picture alone is tilted; the date beneath it stays level.
  const stamp = group({ name: 'stamp', x: 236, y: 9 }, image(sealPicture('成', 58), { angle: 8 }), lblDate);
  const sharebtn = button('sharebtn', { kind: 'wood', tip: 'share_', x: 366, width: 126, height: 50, size: 21 }).node;
  // These two lines reach from 70 to 370 when full, across the stamp and into the buttons at the
  // right.
  const lblFirst = label({ name: 'lblFirst', type: 'heading', size: 24, color: '#7A4AA0', y: 14, width: 300 });
  const lblFirstDate = label({ name: 'lblFirstDate', size: 18, color: '#7A5A38', y: -18, width: 300 });
  const first = group({ name: 'first', x: 220 }, lblFirst, lblFirstDate);
  // Shares its place with both buttons, so it would overlap either of them if shown together.
  const lblCountdown = label({ name: 'lblCountdown', type: 'number', size: 18, color: '#B8200F', x: 360, width: 150 });
  // The icons keep the order of the names above, which makes a position the key: 0 gives
  // 'lantern_0', 2 gives 'dice_0'. A new name belongs at the end, or the later ones shift.
  return group(
    { name: 'careerachievementitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    image(medalPicture('teal', 66), { x: -400, y: 13, width: 66, height: 66 }),
    icon,
    lblScore,
    secret,
    lblTitle,
    lblTip,
    bar,
    awards,
    stamp,
    sharebtn,
    first,
    lblCountdown,
    achievementbtn,
  ).with(careerachievementitem, {
    icon,
    icons: ICONS.map((name) => emblem(`${name}_0`)),
    lblScore,
    secret,
    lblTitle,
    lblTip,
    bar,
    awards,
    achievementbtn,
    lblDate,
    stamp,
    sharebtn,
    lblFirst,
    lblFirstDate,
    first,
    lblCountdown,
  });
};
