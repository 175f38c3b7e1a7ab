/*
 * Builds a night window with a woman's shadow behind paper shutters, and the eight clips that tell
 * its story. The first brings the window in, six knocks bring the shadow nearer step by step, and
 * the last swings the shutters open and moves in. Each clip begins where the one before it left
 * the shadow, so they have to be played in order. Nothing here starts them.
 */
import { touchRing } from '../../../src/art/city';
import { litNiche, nightWall, paperShutter, SHUTTER } from '../../../src/art/fight/window';
import { beautyPicture } from '../../../src/art/puppet';
import { type Clip, ClipPlayer, course, LEAST_HEIGHT } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';

/** Whose shadow comes to the window, and how near she is after each knock. */
const LISTENER = 30006;
/**
 * Entry 0 is her state before any knock and entry 6 the one after the sixth. The seventh knock
 * opens the window and needs no entry.
 */
const NEARER = [0.07, 0.12, 0.18, 0.25, 0.34, 0.46, 0.62];
/**
 * One nearness sets three values: entry 0 gives opacity 17.85, size 0.863 and x 109.5; entry 6
 * gives opacity 158.1, size 1.358 and x 27.
 */
const at = (knock: number) => ({ opacity: 255 * NEARER[knock], size: 0.8 + NEARER[knock] * 0.9, x: 120 - NEARER[knock] * 150 });

/** A knock shakes the paper; somebody inside hears it. */
function knock(number: number, seconds: number): Clip {
  // Starting from the previous state keeps the shadow from jumping between clips. The number must
  // run from 1 to 6, or the table has no entry for it.
  const [before, after] = [at(number - 1), at(number)];
  return {
    name: `chuanghu0${number}`,
    seconds,
    tracks: [
      course('window', 'x', [0, 0], [0.04, -5], [0.09, 6], [0.14, -3], [0.2, 2], [0.26, 0]),
      course('ring', 'scale', [0, 0.3, 'out'], [0.5, 1.5]),
      course('ring', 'opacity', [0, 255], [0.5, 0]),
      course('window/shadow', 'opacity', [0.3, before.opacity, 'inout'], [1, after.opacity]),
      course('window/shadow', 'scale', [0.3, before.size, 'inout'], [1, after.size]),
      course('window/shadow', 'x', [0.3, before.x, 'inout'], [1, after.x]),
    ],
  };
}

/**
 * Sets the shutters and ring back to their closed state at time 0, so the window can come in again
 * after it has been opened.
 */
const coming: Clip = {
  name: 'chuanghu',
  seconds: 1.2,
  tracks: [
    course('', 'opacity', [0, 0], [0.8, 255]),
    course('', 'scale', [0, 1.12, 'out'], [1.2, 1]),
    course('ring', 'opacity', [0, 0]),
    course('window/shadow', 'opacity', [0.6, 0], [1.2, at(0).opacity]),
    course('window/left', 'scaleX', [0, 1]),
    course('window/right', 'scaleX', [0, -1]),
  ],
};
/** The window opens, and one looks in. */
const opening: Clip = {
  name: 'chuanghu07',
  seconds: 1.8,
  tracks: [
    course('window/shadow', 'opacity', [0, at(6).opacity], [0.3, 0]),
    course('window/left', 'scaleX', [0.2, 1, 'inout'], [0.9, 0.08]),
    course('window/right', 'scaleX', [0.2, -1, 'inout'], [0.9, -0.08]),
    course('', 'scale', [0.7, 1, 'in'], [1.8, 2.3]),
    course('', 'opacity', [1.4, 255], [1.8, 0]),
  ],
};

/** A paper window at night. It opens to whoever knocks seven times. */
export default () => {
  const { width, height } = SHUTTER;
  const shutter = (name: string, side: number) => {
    // Anchored at its outer edge and mirrored on the right, so each shutter reaches the middle
    // when closed and shrinks towards its own side when opened.
    const node = image(paperShutter(), { name, x: side * width, anchor: [0, 0.5] }).node;
    node.scaleX = -side;
    return node;
  };
  const shadow = image(beautyPicture(LISTENER, 'full'), { name: 'shadow', x: 120, y: -40, opacity: 0 });
  shadow.node.color = '#3a1408';
  const node = group(
    { name: 'chuanghu', width: 1280, height: 720 },
    group({ name: 'window' }, image(litNiche()), shutter('left', -1), shutter('right', 1), shadow),
    image(nightWall(), { name: 'wall' }),
    image(touchRing(), { name: 'ring', opacity: 0 }),
    label({ name: 'asklab', type: 'scenery', text: '敲敲窗', size: 26, y: 20 - LEAST_HEIGHT / 2 }),
    group({ name: 'clickpos', width: width * 2, height }),
  );
  node.addComponent(ClipPlayer).clips = [coming, ...[1, 2, 3, 4, 5].map((i) => knock(i, 1)), knock(6, 3), opening];
  return node;
};
