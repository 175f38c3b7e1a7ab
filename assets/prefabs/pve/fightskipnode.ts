import { fightskipnode } from '../../../src/battle/playback/fightskipnode';
import { button, group, label } from '../../../src/kit';

/** Faster, or straight to the end. */
export default () => {
  const speedlab = label({ type: 'button', size: 22, x: 34, text: '1' });
  const speedbtn = button('speedbtn', { kind: 'wood', x: 190, width: 112, height: 46, text: '倍速' });
  speedbtn.node.addChild(speedlab.node);
  const skipbtn = button('skipbtn', { kind: 'wood', x: 318, width: 112, height: 46, tip: 'skip' });
  return group({ name: 'skipnode', y: -405, zIndex: -2 }, speedbtn, skipbtn).with(fightskipnode, { speedlab, speedbtn, skipbtn });
};
