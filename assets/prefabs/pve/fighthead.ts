/*
 * Builds a round fighter's head with a ring, a life bar, an attribute icon and a mark of defeat.
 * It starts as one of our side, with the gold ring and the mark inactive. The head component also
 * gets the rings and life pictures of both sides, to switch between them.
 */
import { wordArt } from '../../../src/art/cells';
import { faceDisc, faceRing } from '../../../src/art/fight';
import { barPicture } from '../../../src/art/kit';
import { head } from '../../../src/battle/widgets/head';
import { Sprite } from '../../../src/engine';
import { group, image, valueBar, window } from '../../../src/kit';

const SIDE = 72;
/**
 * Size of the bar and of both its fill pictures, so exchanging them needs no new layout.
 */
const [WIDTH, HEIGHT] = [70, 11];

/** A fighter's head in the column of his side. */
export default () => {
  // Larger than the disc of 72, so the round window trims the face's edges.
  const face = image(null, { name: 'head', width: 84, height: 84, y: -2 });
  const ring = image(faceRing('ours'), { name: 'ring' });
  const goldring = image(faceRing('gold', 106), { name: 'goldring', active: false }).node;
  const { node: progressnode } = valueBar('jade', { name: 'progressnode', y: -41, width: WIDTH, height: HEIGHT });
  const attributebg = image(null, { name: 'attributebg', x: 28, y: 28, width: 25, height: 25 });
  const failtxt = image(wordArt('败', '#E23A22', 36), { name: 'failtxt', y: -6, active: false }).node;
  const node = group(
    { name: 'fighthead', width: SIDE, height: SIDE },
    window({ name: 'disc', shape: 'ellipse', width: SIDE, height: SIDE }, face),
    ring,
    goldring,
    progressnode,
    attributebg,
    failtxt,
  );
  // The disc is drawn by the root itself, so it needs no child of its own.
  node.addComponent(Sprite).picture = faceDisc(SIDE);
  return node.with(head, {
    failtxt,
    head: face,
    progressnode,
    attributebg,
    ring,
    goldring,
    rings: [faceRing('ours'), faceRing('theirs')],
    lives: [barPicture('jade', 'fill', WIDTH, HEIGHT), barPicture('red', 'fill', WIDTH, HEIGHT)],
  });
};
