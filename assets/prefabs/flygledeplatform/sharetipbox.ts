/*
 * Builds an invitation slip with accept and reject buttons above a countdown bar, and gives its
 * moving parts to the sharetipbox component. The slip is created inactive, so nothing shows until
 * it is switched on.
 */
import { redDot, rowPicture } from '../../../src/art/kit';
import { kitePicture } from '../../../src/art/kites/kite';
import { button, group, image, label, progressBar } from '../../../src/kit';
import { sharetipbox } from '../../../src/outings/kites/sharetipbox';

const [WIDTH, HEIGHT] = [390, 178];
const BAR = 330;

/** A slip that slides in from the left. */
export default () => {
  const line = { align: 'left', anchor: [0, 0.5], x: -78, width: 220 } as const;
  const lblName = label({ name: 'lblName', type: 'heading', size: 25, ...line, y: 56 });
  // The width of 250 stands after the spread and so replaces the 220 in line.
  const lblTravelManner = label({ name: 'lblTravelManner', type: 'note', size: 21, ...line, width: 250, y: 22 });
  const lblNum = label({ name: 'lblNum', type: 'number', size: 22, x: 166, y: 56, width: 40 });
  // Both buttons share this shape. At x 84 and -84 with a width of 146 they leave 22 between them.
  const small = { width: 146, height: 56, size: 22, y: -22 } as const;
  const btnAccept = button('btnAccept', { tip: 'enter', ...small, x: 84 });
  const btnReject = button('btnReject', { kind: 'wood', tip: 'refuse', ...small, x: -84 });
  const countDownProgressBar = progressBar('gold', { width: BAR, height: 12, y: -66 });
  const whiteCircle = image(redDot(), { name: 'whiteCircle' }).node;
  // The rail begins at the bar's left end, x -165, at the same height. Inside it the circle's x
  // therefore counts along the bar, from 0 at the left end to 330 at the right.
  const rail = group({ name: 'rail', x: -BAR / 2, y: -66 }, whiteCircle);
  const ship = image(kitePicture('bamboo', 84), { name: 'ship', x: -134, y: 42 });
  // Half the width to the left is x -195, which puts the right edge of a centred slip at its
  // parent's zero.
  return group(
    { name: 'sharetipbox', width: WIDTH, height: HEIGHT, x: -WIDTH / 2, active: false },
    image(rowPicture(true, WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT }),
    ...[ship, lblName, lblTravelManner, lblNum, btnReject, btnAccept, countDownProgressBar, rail],
  ).with(sharetipbox, { ship, lblNum, lblName, lblTravelManner, btnAccept, btnReject, countDownProgressBar, whiteCircle });
};
