/*
 * Builds a ribbon with a cup and a short line of text, and lets it move by the clip that swaying
 * makes. That clip is shared with drink01, so a change there shows here too; only the name and the
 * second argument differ by caller.
 */
import { ribbonPicture } from '../../../../src/art/kit';
import { juiceCup } from '../../../../src/art/visits';
import { ClipPlayer } from '../../../../src/engine';
import { group, image, label } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';
import { swaying } from './drink01';

/** One cup more: her cheeks say it first. */
export default () => {
  const node = group(
    { name: 'red_drink' },
    image(ribbonPicture(230, 56), { width: 230, height: 56 }),
    image(juiceCup(true), { x: -78, y: 4 }),
    label({ type: 'board', size: 26, x: 22, text: '脸红了一点' }),
  );
  node.addComponent(ClipPlayer).clips = [swaying('red_drink', 2)];
  node.addComponent(simpleani).bcleanup = true;
  return node;
};
