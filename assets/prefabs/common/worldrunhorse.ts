/*
 * Builds a 620 wide bar with a drum at its left end and a window in which a line of rich text can
 * run. The text hangs below a node at the window's left edge, so its x is measured from there. The
 * bar starts inactive and hides the drum and the text with it.
 */
import { emblem } from '../../../src/art/emblem';
import { currencyBar } from '../../../src/art/kit';
import { worldrunhorse } from '../../../src/city/worldrunhorse';
import { RichText } from '../../../src/engine';
import { add, group, image, window } from '../../../src/kit';

const WIDTH = 620;

export default () => {
  const runhorselab = group({ name: 'lab', anchor: [0, 0.5] }).addComponent(RichText);
  runhorselab.node.color = '#FFE6A8';
  runhorselab.size = 18;
  // The text starts at the right edge, counted from the left one.
  const runhorselabnode = window({ name: 'view', x: 14, width: WIDTH - 60, height: 32 });
  // The window is 560 wide, so its left edge lies at -280 from its centre.
  const fromLeft = group({ name: 'left', x: -runhorselabnode.width / 2, y: -2 }, runhorselab);
  add(runhorselabnode, fromLeft);
  const drum = image(emblem('drum_1'), { x: -WIDTH / 2 + 26, width: 28, height: 28 }).node;
  const bar = image(currencyBar(WIDTH, 36), { name: 'runhorsenode', width: WIDTH, height: 36, active: false });
  const runhorsenode = add(bar, drum, runhorselabnode).node;
  return group({ name: 'worldrunhorse' }, runhorsenode).with(worldrunhorse, {
    ...{ runhorsenode, runhorselab, runhorselabnode, drum, left: fromLeft },
  });
};
