/*
 * Builds the two wooden fight buttons, one for the speed and one for skipping, and hands them to
 * the fightskipnode component together with the speed label. Signs and label are added as children
 * of the buttons, so they move with them.
 */
import { forwardSign } from '../../../src/art/fight';
import { fightskipnode } from '../../../src/battle/playback/fightskipnode';
import { button, group, image, label } from '../../../src/kit';

const LOOK = { kind: 'wood', width: 140, height: 58 } as const;

/** Faster, or straight to the end. */
export default () => {
  const speedlab = label({ type: 'button', size: 32, x: 28, text: '1' });
  const speedbtn = button('speedbtn', { ...LOOK, x: 164 });
  const skipbtn = button('skipbtn', { ...LOOK, x: 318, tip: 'skip' });
  speedbtn.node.addChild(image(forwardSign(false), { name: 'sign', x: -22, y: 1 }).node);
  speedbtn.node.addChild(speedlab.node);
  // The text has to exist at this point, as nothing checks it. It moves left to leave room for the
  // sign at x 36.
  skipbtn.text!.node.x = -22;
  skipbtn.node.addChild(image(forwardSign(true), { name: 'sign', x: 36, y: 1 }).node);
  return group({ name: 'skipnode', y: -405, zIndex: -2 }, speedbtn, skipbtn).with(fightskipnode, { speedlab, speedbtn, skipbtn });
};
