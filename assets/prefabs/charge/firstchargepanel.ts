/*
 * Builds the panel for the first charge: the guest before a lamp on the left, the gifts and the
 * button on the right. The guest himself isn't built here: `petnode` is an empty node at his feet,
 * to be filled by the component. It also gets the players of the two lights and the list of items.
 */
import { cardPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { ClipPlayer } from '../../../src/engine';
import { button, group, image, label, listView } from '../../../src/kit';
import { firstchargepanel } from '../../../src/offers/firstcharge/firstchargepanel';
import { effectPrefab } from '../../../src/shell/effectprefab';
import { bundlePanel, lampBehind, ON_CLOTH } from './bundle';

const GUEST = { x: -262, y: 0, radius: 196 };
const RIGHT = 176;

/** Light that rises behind whoever comes, and behind his weapon. */
function column(name: string, x: number) {
  // The effect is scaled inside a group, so place and name belong to the group and the scale to
  // the light alone. The effect must carry a ClipPlayer on its root, since the lookup below counts
  // on it.
  const light = effectPrefab('effect/avatar');
  light.scale = 0.6;
  return { node: group({ name, x, y: -130 }, light), player: light.getComponent(ClipPlayer)! };
}

export default () => {
  // First the guest's light, then the weapon's, 90 further right; the players are passed on in
  // this order.
  const lights = [column('petAniNode', GUEST.x), column('weaponAniNode', GUEST.x + 90)];
  const petnode = group({ name: 'petnode', x: GUEST.x, y: -214, scale: 1.12 });
  const itemList = listView({
    name: 'itemList',
    width: 350,
    height: 92,
    x: RIGHT,
    y: 8,
    horizontal: true,
    // Makes a new cell on each call and gives the list its node.
    cell: () => itemCell().node,
  });
  const firstchargebtn = button('firstchargebtn', {
    kind: 'gold',
    tip: 'firstchargebtnlabel',
    x: RIGHT,
    y: -142,
    width: 262,
    height: 76,
    size: 30,
  });
  // From back to front: lamp, lights, guest. With `petnode` before the lights, they would shine
  // over him.
  return bundlePanel(
    'firstchargepanel',
    { size: [980, 500], title: '见面礼', x: RIGHT },
    lampBehind(GUEST),
    ...lights.map(({ node }) => node),
    petnode,
    label({ type: 'heading', size: 26, color: ON_CLOTH.text, text: '第一笔，请一位刺客', x: RIGHT, y: 112, width: 400 }),
    image(cardPicture('normal', 430, 128), { x: RIGHT, y: 8, width: 430, height: 128 }),
    itemList,
    firstchargebtn,
  ).with(firstchargepanel, { lights: lights.map(({ player }) => player), petnode, itemList, firstchargebtn });
};
