/*
 * Builds the temple scene: six temples on fixed places over the scenery, with woodwork, title,
 * help and way back in front. The temples reach wartemplescene as components in the order of their
 * places.
 */
import { signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { templeitem } from '../../src/contests/temple/templeitem';
import { wartemplescene } from '../../src/contests/temple/wartemplescene';
import { getTips } from '../../src/data/configdata';
import { add, pictureButton, pin, sceneRoot, titleSign, wayBack } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildWoodwork from '../prefabs/common/woodwork';
import buildTemple from '../prefabs/wartemple/templeitem';

/** Places of the candles: the first above in the middle, the last three below. */
const places = [
  [0, 170],
  [-385, 170],
  [385, 170],
  [-420, -170],
  [0, -170],
  [420, -170],
] as const;

export default () => {
  // Each temple gets a number 0.13 higher than the one before, from 0 to 0.65, so no two are built
  // with the same.
  const temples = places.map(
    ([x, y], i) =>
      buildTemple(i * 0.13)
        .setPosition(x, y)
        .getComponent(templeitem)!,
  );
  const back = wayBack('btnClose');
  const help = pictureButton('btnHelp', signMedal('help', 58)).node;
  pin(help, { right: 13, top: 13 });
  const title = titleSign(getTips('wartemple'), { scale: 0.74 });
  pin(title, { left: 74, top: 6 });
  // The temples are children of the scenery, not of the root, so whatever moves or scales the
  // scenery carries them along.
  const scenery = add(scenerybehind(sceneryFor('WarTempleScene'), { grows: false }), ...temples);
  return sceneRoot(scenery, buildWoodwork(), title, back, help).with(wartemplescene, { temples });
};
