/*
 * Hangs a speech bubble, and if wanted a glow, on an existing entrance. The warcry component sits
 * on a group of its own under the entrance, and the same entrance is returned so that calls can be
 * nested in a layout.
 */
import { bubblePicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { warcry } from '../../../src/city/warcry';
import { add, group, image, label, type Part, type Place } from '../../../src/kit';

/**
 * Used for both the group and its picture, so the bubble fills the call.
 */
const SIZE = { width: 236, height: 42 };

/** A call over an entrance; `shines` lights it from behind. */
export function withWarcry<P extends Part & object>(entrance: P, place: Place, shines = false): P {
  // 236 - 20 = 216, which leaves 10 free at each side of the bubble.
  const lblCall = label({ name: 'lblCall', size: 17, width: SIZE.width - 20 });
  const call = group({ name: 'call', ...place, ...SIZE }, image(bubblePicture('none', SIZE.width, SIZE.height), SIZE), lblCall);
  // The negative zIndex puts it behind its siblings. Without `shines` the component gets undefined
  // and has to cope with that.
  const glow = shines ? image(halo(), { name: 'glow', width: 110, height: 110, y: 8, zIndex: -1 }).node : undefined;
  add(entrance as never, group({ name: 'warcry' }, glow, call).with(warcry, { call, lblCall, glow }));
  return entrance;
}

export default () => withWarcry(group({ name: 'entrance', width: 60, height: 60 }), { y: 60 }, true);
