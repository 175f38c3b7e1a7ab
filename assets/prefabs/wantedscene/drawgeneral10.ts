/*
 * Builds the result of ten draws: ten sheets in two rows of five over a darkened ground, a hidden
 * seam of light, and the buttons to confirm or draw again. The drawgeneral10 component receives
 * the sheets in the order of `places`, upper row first.
 */
import { seam as seamPicture } from '../../../src/art/draws/reveal';
import { shade } from '../../../src/art/kit';
import { drawgeneral10 } from '../../../src/generals/draws/drawgeneral10';
import { drawgeneralpaper } from '../../../src/generals/draws/drawgeneralpaper';
import { EVERYWHERE, group, image, put } from '../../../src/kit';
import { CONFIRM, confirmButton, drawButton } from './drawbutton';
import buildPaper from './drawgeneralpaper';

/** Place and angle of each sheet: pinned up in a hurry. */
const places = [
  [-320, 138, 10],
  [-138, 125, -4],
  [48, 137, -8],
  [216, 138, 12],
  [375, 125, 2],
  [-338, -115, 11],
  [-160, -125, 0],
  [25, -118, -3],
  [209, -118, 10],
  [378, -117, 0],
] as const;

export default () => {
  // Each sheet starts hidden but already has its place and angle, so showing it is a matter of
  // making it active.
  const wantedPapers = places.map(
    ([x, y, angle]) => put(buildPaper(), { x, y, angle, active: false }).getComponent(drawgeneralpaper)!,
  );
  const night = image(shade(0.62), { name: 'night', ...EVERYWHERE });
  const row = group({ name: 'row' }, ...wantedPapers);
  const seam = image(seamPicture(), { name: 'seam', additive: true, active: false }).node;
  const btnConfirm = confirmButton(-298);
  // Mirrors the confirm button: -218 against 218. Keep it away from there, for a finger still
  // tapping on confirm would draw again.
  const btnAgain = drawButton('btnAgain', { kind: 'red', tip: 'tear10pieceagain', width: 214, x: -CONFIRM, y: -296 });
  return group({ name: 'drawgeneral10', width: 1280, height: 720 }, night, row, seam, btnConfirm, btnAgain).with(drawgeneral10, {
    wantedPapers,
    row,
    seam,
    btnConfirm,
    btnAgain,
  });
};
