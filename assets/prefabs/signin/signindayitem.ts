/*
 * Builds one day of the sign-in calendar: a page with its number, the gift, a glow and sparks, a
 * corner flag, and marks for a day to make up or one already signed. The component holds every
 * part that depends on the day's state, and the whole page takes the tap.
 */
import { cornerFlag } from '../../../src/art/cells';
import { dayPage, PAGE } from '../../../src/art/feast';
import { nameBoard, sealPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import { itemCell } from '../../../src/common/cells';
import { add, group, image, label, touchable } from '../../../src/kit';
import { signindayitem } from '../../../src/offers/welfare/signindayitem';
import sparks from '../effect/scene/signin';

const ITEM = 92;
const FOOT = -63;

export default () => {
  // All four looks are made beforehand and handed over by name, so a day can change by swapping
  // the picture of page.
  const pages = { later: dayPage('later'), today: dayPage('today'), missed: dayPage('missed'), signed: dayPage('signed') };
  // Begins as a later day.
  const page = image(pages.later, { name: 'bg' });
  const textDay = label({ name: 'textDay', type: 'board', size: 20, color: '#FFF0D0', y: 64, width: 150 });
  // Comes before the cell so that the glow lies behind the gift; additive blending brightens the
  // page instead of covering it.
  const thisDayEffect = image(halo(), { name: 'thisDayEffect', y: -12, width: 170, height: 140, additive: true }).node;
  const cell = itemCell({ name: 'nodeItem', size: ITEM, y: -10, tells: false });
  const giftEffect = group({ name: 'giftEffect', y: -10 }, sparks());
  const textVipLv = label({ name: 'textVipLv', type: 'board', size: 16, color: '#FFF0C8', x: -3, y: 1, width: 72 });
  const imgVipDouble = add(image(cornerFlag(92, 27), { name: 'imgVipDouble', x: -43, y: 30 }), textVipLv).node;
  // A board with its word as a child, so one switch shows or hides both. It stands at FOOT, the
  // height of the words in hadSignin, so the two would cover each other.
  const plate = (name: string, tip: string) =>
    add(
      image(nameBoard(92, 30), { name, width: 92, height: 30, y: FOOT }),
      label({ type: 'board', size: 18, tip, y: 1, width: 84 }),
    ).node;
  const resignin = plate('resignin', 'supplysign');
  const hadSignin = group(
    { name: 'hadSignin' },
    image(sealPicture('签', 62), { x: 32, y: -17, angle: -14 }),
    label({ type: 'board', size: 18, color: '#6A5E50', tip: 'alreadysigned', y: FOOT, width: 100 }),
  );
  const node = group(
    { name: 'signindayitem', width: PAGE.width, height: PAGE.height },
    page,
    textDay,
    thisDayEffect,
    cell,
    giftEffect,
    imgVipDouble,
    resignin,
    hadSignin,
  );
  touchable(node);
  return node.with(signindayitem, {
    ...{ page, pages, textDay, cell, resignin, hadSignin, imgVipDouble, textVipLv, thisDayEffect, giftEffect },
  });
};
