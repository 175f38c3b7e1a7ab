/*
 * Builds the online gift that stands on the main scene: a gift with a time below it and a light
 * behind it. The light is a builder of its own, shared with the cells of the gift list. It starts
 * hidden, and the component gets its node to show it.
 */
import { INK } from '../../../src/art/brush';
import { halo } from '../../../src/art/shell';
import { type Clip, ClipPlayer, type Node } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';
import { onlinegiftitem } from '../../../src/offers/activities/onlinegiftitem';
import buildSparks from '../effect/reward';

/**
 * The halo grows from 0.8 to full size in 0.8 seconds and shrinks back by 1.6. The last key equals
 * the first, so the loop has no jump. The path must match the name of the child in giftLight.
 */
const glowing: Clip = {
  name: 'glow',
  seconds: 1.6,
  loop: true,
  tracks: [
    {
      path: 'halo',
      property: 'scale',
      keys: [
        [0, 0.8, 'inout'],
        [0.8, 1, 'inout'],
        [1.6, 0.8],
      ],
    },
  ],
};

/** Light that breathes behind a gift that is due. */
export function giftLight(y: number): Node {
  const light = group({ name: 'aninode', y, active: false }, image(halo(), { name: 'halo' }));
  // The value of first must be the name of a clip in the list, here the one defined above.
  Object.assign(light.addComponent(ClipPlayer), { clips: [glowing], first: 'glow' });
  return light;
}

export default () => {
  const aninode = giftLight(8);
  const itemnode = group({ name: 'itemnode', y: 8 });
  const sparks = buildSparks();
  sparks.y = 8;
  // Its rim must leave no gap round the colons: on the map it stands before bright clouds.
  const style = { outline: { color: INK, width: 7 } };
  const timecangetlab = label({ name: 'timecangetlab', type: 'scenery', size: 15, y: -32, style });
  const node = group({ name: 'onlinegiftitem', width: 76, height: 84 }, aninode, itemnode, sparks, timecangetlab);
  node.with(onlinegiftitem, { itemnode, aninode, timecangetlab });
  // The component is looked up at each touch, so it must stay on this node.
  touchable(node, () => node.getComponent(onlinegiftitem)!.onClickEvent());
  return node;
};
