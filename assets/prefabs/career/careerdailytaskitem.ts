/*
 * Builds one row of the daily tasks: score, title, tip, progress bar, awards, and at the right a
 * button to go there, a button to fetch the awards, or a stamp. Those three lie on one spot, and
 * careerdailytaskitem gets them all to decide which is seen.
 */
import { dividerPicture, rowPicture, sealPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { careerdailytaskitem } from '../../../src/career/careerdailytaskitem';
import { button, group, image, label, left, redDot, valueBar } from '../../../src/kit';

export const ROW = { width: 900, height: 84 };

/** A strip of paper: score, task, progress, awards, button. */
export default () => {
  const lblScore = label({ name: 'lblScore', type: 'heading', size: 26, color: '#B8591C', x: -400, y: 12, width: 70 });
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 23, x: -346, y: 15, width: 250 });
  const lblTip = label({ ...left, name: 'lblTip', size: 18, color: '#7A5A38', x: -346, y: -16, width: 250 });
  // Starts at -85, beyond the title and tip, which end at -96.
  const bar = valueBar('gold', { x: 0, width: 170, height: 22, text: true });
  const awards = group({ name: 'awards', x: 108, width: 200 }).addComponent(awardrow);
  awards.fromLeft = true;
  // Both buttons use this, so one can take the other's place without the row changing its look.
  const place = { x: 370, width: 130, height: 52, size: 22 };
  const btnGo = button('btnGo', { kind: 'wood', ...place });
  const btn = button('btn', { kind: 'jade', ...place });
  // A child of btn, so it is hidden whenever that button is; it is handed over too, to be switched
  // by itself.
  const redtip = redDot({ x: 60, y: 20 });
  btn.node.addChild(redtip);
  const taken = image(sealPicture('成', 58), { name: 'taken', x: 370, angle: 8, opacity: 225 }).node;
  return group(
    { name: 'careerdailytaskitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    image(dividerPicture(60), { x: -400, y: -6 }),
    label({ tip: 'score', size: 16, color: '#7A5A38', x: -400, y: -21 }),
    lblScore,
    lblTitle,
    lblTip,
    bar,
    awards,
    btnGo,
    btn,
    taken,
  ).with(careerdailytaskitem, { lblScore, lblTitle, lblTip, bar, awards, btnGo, btn, redtip, taken });
};
