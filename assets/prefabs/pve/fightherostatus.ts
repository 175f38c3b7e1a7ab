/*
 * Builds the status shown over a fighter: bars for life, shields and anger, an attribute icon, a
 * level, and a small round head. Both shield bars start inactive and lie over the life bar. The
 * fightherostatus component gets the parts, the pictures for both sides and a builder of flames,
 * while the buffs' node starts empty.
 */
import { INK } from '../../../src/art/brush';
import { faceDisc, faceRing, shieldBar as steel } from '../../../src/art/fight';
import { barPicture } from '../../../src/art/kit';
import { fightherostatus } from '../../../src/battle/widgets/fightherostatus';
import { ProgressBar, type Sprite } from '../../../src/engine';
import { group, image, label, put, valueBar, window } from '../../../src/kit';
import { progressbar } from '../../../src/shell/widgets/progressbar';
import buildFlame from '../effect/property';

/**
 * Shared by the life bar, the shields and the fill pictures; they cover each other only while
 * these agree.
 */
const [WIDTH, HEIGHT] = [172, 20];

const THIN = { outline: { color: INK, width: 2.5 } };

/** Pale steel over the bar of life; it grows from its left end. */
function shield(name: string): progressbar {
  // Fill mode shows a part of the steel without squeezing its picture.
  const bar: Sprite = image(steel(WIDTH, HEIGHT), { anchor: [0, 0.5], mode: 'fill' });
  // Starting at -86 with a left anchor, it spans -86 to 86, just like the centred life bar.
  const node = group({ name, x: -WIDTH / 2, width: WIDTH, height: HEIGHT, anchor: [0, 0.5], active: false }, bar);
  // Two components sit on this node: the widget progressbar, which is returned, and the engine's
  // ProgressBar, which it drives and which needs the bar to fill.
  const result = node.addComponent(progressbar);
  result.progressBar = node.addComponent(ProgressBar);
  result.progressBar.bar = bar;
  return result;
}

/** What floats over each fighter where all fight at once. */
export default () => {
  const hpbar = valueBar('jade', { name: 'hpbar', width: WIDTH, height: HEIGHT });
  const shieldBar = [shield('shield1'), shield('shield2')];
  const angrybar = valueBar('gold', { name: 'angrybar', y: -16, width: 132, height: 10 });
  const attribute = image(null, { name: 'attribute', x: -74, y: 24, width: 26, height: 26 });
  const lvlbl = label({
    name: 'lvlbl',
    type: 'number',
    size: 17,
    color: '#FFF0CC',
    x: -58,
    y: 24,
    anchor: [0, 0.5],
    style: THIN,
  });
  const beautyhead = image(null, { name: 'beautyhead', width: 50, height: 50 });
  const ring = image(faceRing('ours'), { name: 'ring', width: 50, height: 50 });
  // The face's window of 42 leaves a rim of the 44 disc, and the ring of 50 surrounds both.
  const headroot = group(
    { name: 'headroot', x: 84, y: 8 },
    image(faceDisc(44)),
    window({ name: 'disc', shape: 'ellipse', width: 42, height: 42 }, beautyhead),
    ring,
  );
  const buffnode = group({ name: 'buffnode' });
  const parts = [hpbar, ...shieldBar, angrybar, attribute, lvlbl, headroot, buffnode];
  // Anchored at its lower edge, so the node's place is the bottom of the status, not its middle.
  return group({ name: 'fightherostatus', width: WIDTH, height: 60, anchor: [0.5, 0] }, ...parts).with(fightherostatus, {
    headroot,
    beautyhead,
    hpbar,
    angrybar,
    attribute,
    buffnode,
    lvlbl,
    shieldBar,
    // A function, so each call builds a flame of its own, reduced to 0.62.
    BurningEffect: () => put(buildFlame(), { scale: 0.62 }),
    ring,
    rings: [faceRing('ours'), faceRing('theirs')],
    lives: [barPicture('jade', 'fill', WIDTH, HEIGHT), barPicture('red', 'fill', WIDTH, HEIGHT)],
  });
};
