/*
 * Builds the screen for a promotion: a dark veil, a glow, the flag, a fire effect and words of
 * congratulation, added in that order from back to front. The component gets flag, fire and words.
 */
import { glow } from '../../../src/art/effect/pieces';
import { shade } from '../../../src/art/kit';
import { careerleveluptip } from '../../../src/career/careerleveluptip';
import { getTips } from '../../../src/data/configdata';
import { EVERYWHERE, group, image, pin, titleSign } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';
import { levelFlag } from './careerlevelflag';

/** The whole screen grows dark behind one flag. */
export default () => {
  const veil = image(shade(0.8), { name: 'veil' });
  // Tied to all four edges, so the veil keeps covering the node when its size changes.
  pin(veil.node, { left: 0, right: 0, top: 0, bottom: 0 });
  const light = image(glow('gold'), { name: 'light', y: 30, scale: 2.8, opacity: 150, additive: true });
  const flag = levelFlag({ y: 30 });
  flag.detail = 2;
  // The effect must carry simpleani; without it the next line would fail.
  const fire = effectPrefab('effect/flagfight').getComponent(simpleani)!;
  fire.bEndHide = true;
  fire.node.setPosition(0, 30);
  fire.node.scale = 1.5;
  const words = titleSign(getTips('congratulationspromotion'), { name: 'words', y: -190 });
  const node = group({ name: 'careerleveluptip', ...EVERYWHERE }, veil, light, flag, fire.node, words);
  return node.with(careerleveluptip, { flag, fire, words });
};
