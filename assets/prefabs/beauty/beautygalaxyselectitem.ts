/*
 * Builds a candidate's card: her face in a round window over a backing picture, her name, and a
 * button below. Face and backing start without a picture. `beautygalaxyselectitem` receives them
 * with the button, the button's label and two button pictures.
 */
import { buttonPicture, cardPicture } from '../../../src/art/kit';
import { beautygalaxyselectitem } from '../../../src/beauties/stars/beautygalaxyselectitem';
import { Label } from '../../../src/engine';
import { button, group, image, label, window } from '../../../src/kit';

const [WIDTH, HEIGHT] = [184, 290];
const BUTTON = { width: 148, height: 56 };

export default () => {
  const sprBg = image(null, { name: 'sprBg', y: 56, width: 138, height: 138 });
  // At 116 it reaches 2 beyond the 112 wide window on each side, so the ellipse cuts it without a
  // gap at the rim.
  const sprFace = image(null, { name: 'sprFace', width: 116, height: 116 });
  const face = window({ name: 'face', y: 56, width: 112, height: 112, shape: 'ellipse' }, sprFace);
  const lblName = label({ name: 'lblName', type: 'heading', size: 27, y: -40, width: WIDTH - 24 });
  const btnSelecet = button('btnSelecet', { ...BUTTON, size: 23, y: -96, tip: 'replace' });
  // In `sprfButton` red has index 0 and wood index 1. Both are made in the button's own size, so
  // exchanging them does not change its measure.
  return group(
    { name: 'beautygalaxyselectitem', width: WIDTH, height: HEIGHT },
    image(cardPicture('normal', WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT }),
    sprBg,
    face,
    lblName,
    btnSelecet,
  ).with(beautygalaxyselectitem, {
    sprFace,
    sprBg,
    lblName,
    btnSelecet,
    lblButton: btnSelecet.text!.node.getComponent(Label)!,
    sprfButton: (['red', 'wood'] as const).map((kind) => buttonPicture(kind, 'normal', BUTTON.width, BUTTON.height)),
  });
};
