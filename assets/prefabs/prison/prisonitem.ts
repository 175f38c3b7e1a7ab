import { emblem } from '../../../src/art/emblem';
import { LAMP, lampGlow, lampPicture } from '../../../src/art/prison/lamps';
import { group, image, label, pictureButton, touchable } from '../../../src/kit';
import { prisonitem } from '../../../src/outings/prison/prisonitem';

const LIGHT = LAMP.light;
/** What a finger hits of it: without its halo, which would lie below the gift. */
const BODY = { width: 72, height: 70 };

/** A floor's lamp; its foot stands on the node's place. */
export default () => {
  const y = LAMP.height / 2 - LAMP.foot;
  const glow = image(lampGlow(), { name: 'curposaninode', y: LIGHT, additive: true, active: false }).node;
  const curpos = image(lampPicture('locked'), { name: 'lamp', y });
  const num = label({ name: 'num', type: 'number', size: 24, color: '#5A1E12', y: LIGHT - 14 });
  const giftnode = pictureButton('giftnode', emblem('gift'), { x: 44, y: LIGHT + 30, width: 40, height: 40 }).node;
  const btn = touchable(group({ name: 'curpos', ...BODY, y: BODY.height / 2 }));
  return group({ name: 'prisonitem' }, glow, curpos, num, btn, giftnode).with(prisonitem, { curpos, btn, num, glow, giftnode });
};
