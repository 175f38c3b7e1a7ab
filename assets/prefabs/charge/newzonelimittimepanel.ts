/*
 * Builds a panel with three equal offer cards under a countdown. Each card is made by slot, which
 * wires its own newzonelimittimeitem and returns that component instead of the node. The default
 * export places the three, adds the countdown and a closing message, and passes them to
 * newzonelimittimepanel, which thereby reaches the cards through their components.
 */
import { cardPicture, ribbonPicture, wellPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { add, button, group, image, label, paperPanel } from '../../../src/kit';
import { newzonelimittimeitem } from '../../../src/offers/payments/gifts/newzonelimittimeitem';
import { newzonelimittimepanel } from '../../../src/offers/payments/gifts/newzonelimittimepanel';

const [WIDTH, HEIGHT] = [1000, 552];
const CARD = { width: 296, height: 400 };

/**
 * The place counts from 0 and serves twice: as suffix of the node and button names, and for the
 * position. With cards 296 wide and 14 between them, places 0, 1 and 2 stand at x = -310, 0 and
 * 310.
 */
function slot(place: number): newzonelimittimeitem {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 27, y: 156, width: 250 });
  const lblDescription = label({ name: 'lblDescription', type: 'note', size: 17, y: 120, width: 250 });
  // Shares y = 42 with the well picture, which is 14 wider and is added earlier so that the gifts
  // lie on top of it.
  const awards = group({ name: 'awards', y: 42, width: 254 }).addComponent(awardrow);
  awards.size = 74;
  const lblPrice = label({ name: 'lblPrice', size: 20, color: '#7A5A38', y: -50, width: 250 });
  const lblLimit = label({ name: 'lblLimit', type: 'number', size: 20, color: '#FFF0CC', x: 26, y: 1, width: 60 });
  const limit = add(
    image(ribbonPicture(150, 34), { name: 'limit', y: -92, width: 150, height: 34 }),
    label({ type: 'button', size: 18, tip: 'limitbuy', x: -34, y: 1, width: 56 }),
    lblLimit,
  );
  const btnGet = button(`btnGet_${place}`, { kind: 'gold', y: -150, width: 210, height: 60, size: 24 });
  return group(
    { name: `slot_${place}`, x: (place - 1) * (CARD.width + 14), y: -30, ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height)),
    image(wellPicture(268, 102), { y: 42 }),
    lblTitle,
    lblDescription,
    awards,
    lblPrice,
    limit,
    btnGet,
  )
    .with(newzonelimittimeitem, { lblTitle, lblDescription, awards, lblPrice, lblLimit, btnGet })
    .getComponent(newzonelimittimeitem)!;
}

export default () => {
  const slots = [0, 1, 2].map(slot);
  const lblCountDown = label({ name: 'lblCountDown', type: 'number', size: 21, color: '#B8200F', x: 62, width: 180 });
  const caption = label({ size: 21, color: '#7A4A20', text: '距离上新', x: -62 });
  // Caption and number share one group, so both can be shown or hidden together.
  const countdown = group({ name: 'countdown', y: 206 }, caption, lblCountDown);
  // Stands in the middle of the panel, over the cards, and is added last to be drawn above them.
  const lblOver = label({ name: 'lblOver', type: 'heading', size: 26, text: '开张的热闹过去了，货也卖完了', width: 560 });
  return paperPanel(
    'newzonelimittimepanel',
    { size: [WIDTH, HEIGHT], title: '开张大吉', valance: 'awning' },
    countdown,
    ...slots,
    lblOver,
  ).with(newzonelimittimepanel, { slots, countdown, lblCountDown, lblOver });
};
