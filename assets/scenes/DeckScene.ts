/*
 * Builds the deck of the flying kite: a place for the desks, a sign with time and seats, the
 * player's coins and score, arrows to both sides, and medals along the foot. The desks themselves
 * aren't made here; deckscene gets the function that builds one and the deck to hold them. A
 * second component shared by such scenes sits on the same root and is passed to deckscene as
 * common.
 */
import { emblem } from '../../src/art/emblem';
import { closeMedal, signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { Label, RichText } from '../../src/engine';
import { button, checkBox, group, label, pictureButton, pin, row, sceneRoot, titleSign, toOwner } from '../../src/kit';
import { deckscene } from '../../src/outings/kites/deckscene';
import { flygledeplatformscenecommon } from '../../src/outings/kites/flygledeplatformscenecommon';
import { backdrop, scenerybehind } from '../../src/shell/backdrop';
import buildDesk from '../prefabs/flygledeplatform/deckdesk';
import { medal } from '../prefabs/mainscene/medal';

export default () => {
  const behind = scenerybehind(sceneryFor('DeckScene'));
  // Empty at first, as the parent for the desks. Their places count from here, 208 below the
  // middle.
  const deck = group({ name: 'deck', y: -208 });
  const sign = titleSign('', { scale: 0.8 });
  pin(sign, { top: 12 });
  // RichText components rather than plain labels, so their text can carry markup. Object.assign
  // sets size and alignment and returns the component itself.
  const rich = (name: string, x: number, y: number) =>
    Object.assign(group({ name, x, y }).addComponent(RichText), { size: 23, align: 'center' as const });
  const [lblTime, lblSeats] = [rich('lblTime', 0, 196), rich('lblSeats', 300, 196)];
  const fact = { type: 'scenery', size: 22 } as const;
  const lblCoins = label({ name: 'lblCoins', ...fact, x: -470, y: 232, width: 200 });
  const lblScore = label({ name: 'lblScore', ...fact, x: -470, y: 196, width: 200 });
  // Anchored at its left end, so a longer text grows to the right and never over the medal's
  // middle. Its x and y count from the castle medal, to which it is added below.
  const lblDistance = label({ name: 'lblDistance', ...fact, size: 18, color: '#FFF600', anchor: [0, 0.5], x: 46, y: 2 });
  const tglPublic = checkBox('tglPublic', { tip: 'publictravel' });
  tglPublic.onClick(toOwner);
  const arrow = (name: string, sign: 'left' | 'right', x: number) => pictureButton(name, signMedal(sign, 64), { x, y: -30 }).node;
  const [jiantouLeft, jiantouRight] = [arrow('jiantouLeft', 'left', -594), arrow('jiantouRight', 'right', 606)];
  const share = { width: 116, height: 54, kind: 'gold' } as const;
  // Hidden at first. The row lies above the medals at the foot, on the side where btnShare stands.
  const shareTypes = row(
    { name: 'shareTypes', gap: 10, x: 330, y: -190, active: false },
    button('btnWorld', { ...share, tip: 'world' }),
    button('btnLeague', { ...share, tip: 'league' }),
    button('btnFriend', { ...share, tip: 'goodfriends' }),
  );
  // Spread before x in each of the three medals, which therefore share one size and one height.
  const plate = { side: 70, size: 18, y: -236 } as const;
  const castle = medal('btnFlyGledeMesteryCastle', {
    pictures: [emblem('map')],
    tip: 'flygledemysterycastle',
    ...plate,
    x: -520,
  });
  castle.addChild(lblDistance.node);
  const canvas = sceneRoot(
    ...[behind, deck, sign, lblTime, lblSeats, lblCoins, lblScore, jiantouLeft, jiantouRight],
    group({ name: 'publicnode', y: -256 }, tglPublic),
    castle,
    medal('btnTouristsInfo', { pictures: [emblem('people')], tip: 'touristinfo', ...plate, x: 400 }),
    medal('btnShare', { pictures: [emblem('letter')], tip: 'share_', ...plate, x: 520 }),
    shareTypes,
    pin(pictureButton('btnClose', closeMedal(56)).node, { top: 14, right: 20 }),
  );
  // Has to come before deckscene is added, because the lookup of common below finds only what is
  // already on the canvas.
  canvas.with(flygledeplatformscenecommon, {});
  // buildDesk is passed without being called, so that deckscene can make as many desks as it
  // needs. The label inside the sign is handed over as lblType, which lets the title be changed
  // later.
  return canvas.with(deckscene, {
    common: canvas.getComponent(flygledeplatformscenecommon)!,
    ...{ behind: behind.getComponent(backdrop)!, deck, deskPrefab: buildDesk, jiantouLeft, jiantouRight, tglPublic, shareTypes },
    ...{ lblType: sign.getComponentInChildren(Label)!, lblCoins, lblScore, lblDistance, lblSeats, lblTime },
  });
};
