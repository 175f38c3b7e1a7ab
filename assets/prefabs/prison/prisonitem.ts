import { emblem } from '../../../src/art/emblem';
import { LAMP, lampGlow, lampPicture } from '../../../src/art/prison/lamps';
import { stage } from '../../../src/engine';
import { group, image, label, pictureButton, touchable } from '../../../src/kit';
import { prisonitem } from '../../../src/outings/prison/prisonitem';

const LIGHT = LAMP.light;
/** What hears a tap of it: without its halo, which would lie below the gift. On a phone a finger needs the flame's room for that, too. */
const bodySize = () => ({ width: 72, height: stage.isSmall ? 70 : 92 });

/** A floor's lamp; its foot stands on the node's place. */
export default () => {
  const y = LAMP.height / 2 - LAMP.foot;
  const glow = image(lampGlow(), { name: 'curposaninode', y: LIGHT, additive: true, active: false }).node;
  const curpos = image(lampPicture('locked'), { name: 'lamp', y });
  const num = label({ name: 'num', type: 'number', size: 24, color: '#5A1E12', y: LIGHT - 14 });
  const giftnode = pictureButton('giftnode', emblem('gift'), { x: 44, y: LIGHT + 30, width: 40, height: 40 }).node;
  const body = bodySize();
  const btn = touchable(group({ name: 'curpos', ...body, y: body.height / 2 }));
  return group({ name: 'prisonitem' }, glow, curpos, num, btn, giftnode).with(prisonitem, { curpos, btn, num, glow, giftnode });
};
