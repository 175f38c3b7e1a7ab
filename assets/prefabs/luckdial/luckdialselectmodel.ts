/*
 * Builds the dialog in which one of the two wheels is chosen. Each choice is a card with a small
 * model of its wheel, put together from the same pictures as the large one and scaled down. The
 * clicks are passed on through toOwner, and the luckdialselectmodel component gets no references
 * from here.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture } from '../../../src/art/kit';
import { lampBoard, lampCrown, lampPlace, wheelHeart, wheelKnob, wheelPointer, wheelRing } from '../../../src/art/wheels';
import { Button } from '../../../src/engine';
import { group, image, label, type Part, paperPanel, toOwner } from '../../../src/kit';
import { luckdialselectmodel } from '../../../src/offers/wheels/luckdialselectmodel';

const prizes = ['chest', '36', '4', 'item_9', '71', '16', '1', '19'];
const CARD = { width: 268, height: 300 };

function choice(name: string, tip: string, x: number, ...picture: Part[]) {
  // Made before the group because it serves twice: as the lowest child and as the picture of the
  // button.
  const card = image(cardPicture('normal', CARD.width, CARD.height), CARD);
  const node = group(
    { name, x, y: -12, ...CARD },
    card,
    ...picture,
    label({ type: 'heading', size: 28, color: '#8A2E26', tip, y: -112, width: 230 }),
  );
  node.addComponent(Button).onClick(toOwner).sprite = card;
  return node;
}

export default () => {
  const round = group(
    { y: 26, scale: 0.39 },
    image(wheelHeart()),
    image(wheelRing(12)),
    image(wheelPointer(), { angle: -40 }),
    image(wheelKnob()),
  );
  const square = group(
    { y: 26, scale: 0.44 },
    image(lampBoard(500, 380), { y: -6 }),
    ...prizes.flatMap((name, i) => {
      // Four prizes to a line: i = 0 gives x = -168 and y = 16, while i = 5 falls in the second
      // column of the lower line, at x = -56 and y = -106.
      const at = { x: ((i % 4) - 1.5) * 112, y: i < 4 ? 16 : -106 };
      return [image(lampPlace(false), { ...at, width: 100, height: 100 }), image(emblem(name), { ...at, width: 76, height: 76 })];
    }),
    image(lampCrown(), { y: 146, scale: 1.4 }),
    label({ type: 'title', size: 62, text: '大奖', color: '#A8231A', y: 150 }),
  );
  return paperPanel(
    'luckdialselectmodel',
    { size: [640, 390], title: 'luckdialtitle', close: false, valance: 'cloth' },
    choice('btnLeft', 'luckdial', -146, round),
    choice('btnRight', 'highluckdial', 146, square),
  ).with(luckdialselectmodel, {});
};
