import { medalPicture, stripPicture } from '../../../src/art/kit';
import { communlockpanel } from '../../../src/common/communlockpanel';
import { unlockentericon } from '../../../src/common/unlockentericon';
import { group, image, label, row, touchable } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const SIDE = 92;

/** One of the features that have opened. */
function unlockicon() {
  const plate = image(medalPicture('red', SIDE), { name: 'bg' });
  const entericon = image(null, { name: 'icon', y: 2, width: SIDE * 0.6, height: SIDE * 0.6 });
  const entername = label({ name: 'entername', type: 'scenery', size: 22, y: -62, width: 150, height: 30 });
  const btnbg = group({ name: 'btnbg', width: 150, height: 150 }, plate, entericon, entername);
  const node = group({ name: 'unlockentericon', width: 150, height: 150 }, btnbg).with(unlockentericon, { entericon, entername });
  touchable(btnbg, () => node.getComponent(unlockentericon)!.onBtnClick());
  return node;
}

export default () => {
  const light = effectPrefab('effect/sysunlock');
  light.setPosition(0, 40);
  const btnlayout = row({ name: 'btnlayout', height: 150, spaceX: 26, y: -6 });
  return group(
    { name: 'communlockpanel', width: 820, height: 360 },
    light,
    image(stripPicture(760, 190), { width: 760, height: 190, y: -10 }),
    label({ type: 'title', text: '又有新去处', size: 40, y: 112 }),
    btnlayout,
  ).with(communlockpanel, { btnlayout, buildIcon: unlockicon, aninode: light.getComponent(simpleani)! });
};
