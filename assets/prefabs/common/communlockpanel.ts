/*
 * Stages the opening of new features: a light effect, a title and a row for medals, each medal
 * below its house. The panel creates no medals itself but passes unlockicon on as a factory, so
 * the number can be decided later. Houses, lights and icons start without pictures, and their
 * references go to the medal's own component.
 */
import { medalPicture } from '../../../src/art/kit';
import { cloudBank, nightDisc } from '../../../src/art/moments';
import { LIGHTS } from '../../../src/art/moments/houses';
import { communlockpanel } from '../../../src/common/communlockpanel';
import { blink, rays, scatter } from '../../../src/common/moment';
import { unlockentericon } from '../../../src/common/unlockentericon';
import { DESIGN } from '../../../src/engine';
import { group, image, label, row, titleSign, touchable } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { simpleani } from '../../../src/shell/widgets/simpleani';

const SIDE = 96;
const GROUND = -52;

/** One of the features that have opened: its house in the city, and the way there. */
function unlockicon() {
  // Anchored at the bottom centre, the house and its lights share the ground line at -52, so
  // pictures of different heights still stand level.
  const feet = { anchor: [0.5, 0] as const, y: GROUND };
  const house = image(null, { name: 'house', ...feet });
  const lights = Array.from({ length: LIGHTS }, (_, i) => image(null, { name: `light${i}`, ...feet }));
  const entericon = image(null, { name: 'icon', y: 2, width: SIDE * 0.6, height: SIDE * 0.6 });
  const plate = image(medalPicture('red', SIDE), { name: 'bg', width: SIDE, height: SIDE });
  const medal = group({ name: 'medal' }, plate, entericon);
  const entername = label({ name: 'entername', type: 'scenery', size: 27, y: -72, width: 200 });
  const btnbg = group({ name: 'btnbg', width: 150, height: 150, y: -104 }, medal, entername);
  const [glory, flash, sparks] = [rays({ y: 30 }), blink({ y: GROUND + 30 }), scatter(14, 'sparks', { y: GROUND + 20 })];
  const night = image(nightDisc(), { name: 'night', width: 520, height: 520 }).node;
  const back = group({ name: 'back' }, night, glory);
  const cloud = image(cloudBank(), { name: 'cloud', y: GROUND - 12 }).node;
  const widgets = { house, lights, entericon, medal, entername, glory, flash, sparks, night, cloud, back };
  // Children are drawn in this order: night and rays at the back, the cloud behind the house, the
  // lights over it, and the medal in front.
  const node = group(
    { name: 'unlockentericon', width: 250, height: 400 },
    ...[back, cloud, house, ...lights, flash.node, sparks, btnbg],
  ).with(unlockentericon, widgets);
  // Only the medal and its name take the tap, not the house above. The component is looked up at
  // the time of the tap.
  touchable(btnbg, () => node.getComponent(unlockentericon)!.onBtnClick());
  return node;
}

export default () => {
  const light = effectPrefab('effect/sysunlock');
  light.setPosition(0, 20);
  const btnlayout = row({ name: 'btnlayout', height: 400, gap: 0, y: -22 });
  // This layer comes before the light, so whatever is put in it stays behind the effect and the
  // row. It shares y -22 with the row to keep their heights aligned.
  const backs = group({ name: 'backs', y: -22 });
  const hint = label({ name: 'hint', type: 'scenery', tip: 'tapspacehide', y: -270, opacity: 0 }).node;
  // It reaches from top to bottom of every screen, and has no width: taps beside the medals reach the veil.
  return group(
    { name: 'communlockpanel', width: 0, height: DESIGN.height + 1 },
    backs,
    light,
    btnlayout,
    titleSign('又有新去处', { y: 232 }),
    hint,
  ).with(communlockpanel, { btnlayout, backs, hint, buildIcon: unlockicon, aninode: light.getComponent(simpleani)! });
};
