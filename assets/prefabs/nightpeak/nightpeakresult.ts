/*
 * Builds the panel shown after a fight, with the rank before it at the left, the rank after it at
 * the right and an arrow between them. It makes three rank badges and two rows of stars with their
 * own builders and keeps their components. One badge belongs to the line of congratulation; the
 * other two form pairs with the stars and reach the component as parallel lists.
 */
import { dividerPicture, signMedal } from '../../../src/art/kit';
import { verdict } from '../../../src/art/nightpeak';
import { halo } from '../../../src/art/shell';
import { nightpeakrankitem } from '../../../src/contests/nightpeak/nightpeakrankitem';
import { nightpeakresult } from '../../../src/contests/nightpeak/nightpeakresult';
import { nightpeakstaritem } from '../../../src/contests/nightpeak/nightpeakstaritem';
import { group, image, label, paperPanel, row, touchable } from '../../../src/kit';
import buildBadge from './nightpeakrankitem';
import buildStars from './nightpeakstaritem';

const SIDE = 170;

export default () => {
  // The builder runs once per badge, because a node can hang in just one place.
  const badges = [0, 1, 2].map(() => buildBadge().getComponent(nightpeakrankitem)!);
  // The cast merely tells the compiler the length; the list above has exactly three entries.
  const [won, before, after] = badges as [nightpeakrankitem, nightpeakrankitem, nightpeakrankitem];
  const [left, right] = [buildStars().getComponent(nightpeakstaritem)!, buildStars().getComponent(nightpeakstaritem)!];
  // Both titles are built at y 176 and start active, so the component has to choose between them.
  const title = (name: string, hasWon: boolean) => image(verdict(hasWon), { name, y: 176 }).node;
  const [promotionsuccess, promotionfailure] = [title('promotionsuccess', true), title('promotionfailure', false)];
  const successfultip = group(
    { name: 'successfultip', y: 96 },
    label({ name: 'successtiptext', type: 'heading', size: 25, color: '#B8391C', tip: 'congratulationspromotion', x: -44 }),
    group({ name: 'successtipranknode', x: 58, scale: 0.7 }, won),
  );
  // One half of the comparison: halo at the back, the badge enlarged by half, the stars below. The
  // parts are placed relative to the half, so x alone moves it: -170 for before, 170 for after.
  const side = (x: number, badge: nightpeakrankitem, stars: nightpeakstaritem) =>
    group(
      { x },
      image(halo(), { width: 190, height: 190, y: 4, opacity: 150 }),
      group({ scale: 1.5, x: -34, y: 8 }, badge),
      group({ y: -78 }, stars),
    );
  const bottomtip = label({ name: 'bottomtip', type: 'heading', size: 24, y: -142, width: 520 });
  // A tap on it closes it as well as one beside it.
  const all = group({ name: 'all', width: 640, height: 420 });
  // It fills the panel's 640 by 420 and is added first, so it lies behind the texts and badges.
  touchable(all);
  // In ranks and stars, index 0 is before and index 1 is after; keep the two lists in the same
  // order.
  return paperPanel(
    'nightpeakresult',
    { size: [640, 420], valance: 'night' },
    all,
    label({ type: 'note', size: 18, tip: 'click_anywhere_to_continue', y: -174 }),
    ...[promotionsuccess, promotionfailure, successfultip],
    side(-SIDE, before, left),
    image(signMedal('right', 56, 'gold'), { y: 0, width: 56, height: 56 }),
    side(SIDE, after, right),
    row({ y: -116 }, image(dividerPicture(420), { width: 420 })),
    bottomtip,
  ).with(nightpeakresult, {
    ...{ promotionsuccess, promotionfailure, successfultip, won, bottomtip },
    ...{ ranks: [before, after], stars: [left, right] },
  });
};
