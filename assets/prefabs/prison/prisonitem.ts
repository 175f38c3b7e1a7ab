import { emblem } from '../../../src/art/emblem';
import { LAMP, lampGlow, lampPicture } from '../../../src/art/prison/lamps';
import { group, image, label, pictureButton, touchable } from '../../../src/kit';
import { prisonitem } from '../../../src/outings/prison/prisonitem';

const LIGHT = LAMP.light;

/** A floor's lamp; its foot stands on the node's place. */
export default () => {
  const y = LAMP.height / 2 - LAMP.foot;
  const glow = image(lampGlow(), { name: 'curposaninode', y: LIGHT, additive: true, active: false }).node;
  const curpos = image(lampPicture('locked'), { name: 'curpos', y });
  const num = label({ name: 'num', type: 'number', size: 24, color: '#5A1E12', y: LIGHT - 14 });
  const giftnode = pictureButton('giftnode', emblem('gift'), { x: 36, y: LIGHT + 22, width: 40, height: 40 }).node;
  giftnode.setSize(66, 66);
  const btn = touchable(curpos.node);
  btn.greys = false;
  return group({ name: 'prisonitem' }, glow, curpos, num, giftnode).with(prisonitem, { curpos, btn, num, glow, giftnode });
};
