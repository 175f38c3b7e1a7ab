/*
 * Builds a speech bubble of a chosen width with rich text inside, and hands the text to talkboard.
 * The node starts hidden, so whoever uses it must make it active.
 */
import { TEXT } from '../../../src/art/brush';
import { bubblePicture } from '../../../src/art/kit';
import { talkboard } from '../../../src/contests/tournament/talkboard';
import { RichText } from '../../../src/engine';
import { add, group, image } from '../../../src/kit';

const HEIGHT = 108;

/** A line of speech without a head. */
export default (width = 270) => {
  const richlab = group({ name: 'richlab', y: 9 }).addComponent(RichText);
  // Leaves 12 free on each side: a bubble 270 wide wraps its text at 246.
  Object.assign(richlab, { size: 20, maxWidth: width - 24, align: 'center' });
  richlab.node.color = TEXT;
  const talkbg = add(image(bubblePicture('left', width, HEIGHT), { name: 'talkbg' }), richlab);
  return group({ name: 'talkitem1', width, height: HEIGHT, active: false }, talkbg).with(talkboard, { richlab });
};
