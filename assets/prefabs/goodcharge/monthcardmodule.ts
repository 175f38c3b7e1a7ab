/*
 * Builds a page with two tall cards side by side under a beam. card makes either of them from a
 * side, a title, a heap size and a button name, and returns a CardFace with the parts that change.
 * Both faces go to the monthcardmodule component as an array, left card first.
 */
import { cardPicture } from '../../../src/art/kit';
import { beamPicture, DISC, tabletPicture } from '../../../src/art/tablet';
import { jadeHeap } from '../../../src/art/treasure';
import { RichText } from '../../../src/engine';
import { button, group, image, label, type Place, progressBar } from '../../../src/kit';
import { type CardFace, monthcardmodule } from '../../../src/offers/payments/monthcardmodule';
import { PAGE } from './goodchargepanel';

const CARD = { width: 380, height: 432 };
/** What the card pays is written on paper. */
const SLIP = { width: 336, height: 116 };
/** Beside the jade. */
const WORDS = { x: 54, width: 214 };
const ON_SILK = '#FFF0CC';

/**
 * Makes a node, adds a RichText to it and sets the colour on the node. Object.assign writes size,
 * width and alignment into that same component and returns it, so no copy is made.
 */
const richText = (name: string, place: Place, color: string, maxWidth: number): RichText => {
  const text = group({ name, ...place }).addComponent(RichText);
  text.node.color = color;
  return Object.assign(text, { size: 20, maxWidth, align: 'center' });
};

/**
 * extra is the tip of an additional line on the paper. Only the right card passes one.
 */
function card(side: 'left' | 'right', tip: string, heap: number, buy: string, extra?: string): CardFace {
  // With an extra line the description moves up from 18 to 34, which makes room for that line at
  // -14.
  const description = richText('richtDes', { x: WORDS.x, y: extra ? 34 : 18 }, '#3E2415', WORDS.width);
  const lblKeepBuy = richText('lblKeepBuy', { y: -113 }, ON_SILK, SLIP.width);
  const lblCountDown = label({
    ...{ name: `lblCountDown_${side}`, type: 'number', size: 18, color: '#FFE08A' },
    ...{ x: 98, y: 95, width: 150 },
  });
  // lblProgress is read from this bar's label and asserted to exist, so the bar must stay one that
  // has a text.
  const progress = progressBar('gold', { name: 'progressCharge', y: -80, width: 300, height: 22, text: true });
  // Both buttons share place and size, so just one of them can sensibly be shown at a time. The
  // component gets both to choose from.
  const place = { y: -162, width: 210, height: 60, size: 24 };
  const btnToBuy = button(buy, { kind: 'gold', tip: 'gotocharge', ...place });
  const btnToGet = button(`btnGet_${side}`, { kind: 'jade', tip: 'receive_', ...place });
  // The centres are at -195 and 195: half of 380 plus 5, which leaves 10 between the cards and
  // keeps both within the page of 780. Without extra, the child list holds undefined in that
  // line's place.
  const node = group(
    { name: `${side}card`, x: (side === 'left' ? -1 : 1) * (CARD.width / 2 + 5), y: 12, ...CARD },
    image(tabletPicture(side === 'left' ? 'moon' : 'sun', CARD.width, CARD.height), { name: 'bg' }),
    label({
      ...{ type: 'title', size: 44, tip, color: '#FFF2CC', width: 190, height: 60 },
      ...{ x: DISC.x + DISC.radius + 112 - CARD.width / 2, y: CARD.height / 2 - DISC.y + 8 },
      style: { spacing: 6, outline: { color: '#2A120A', width: 5 } },
    }),
    image(cardPicture('normal', SLIP.width, SLIP.height), { y: 18, ...SLIP }),
    image(jadeHeap(heap), { x: -110, y: 18, scale: 0.8 }),
    description,
    extra && label({ size: 18, color: '#B8200F', tip: extra, x: WORDS.x, y: -14, width: WORDS.width }),
    label({ type: 'note', size: 17, color: ON_SILK, tip: 'currentcharge', y: -56, width: 200 }),
    progress,
    lblKeepBuy,
    lblCountDown,
    btnToBuy,
    btnToGet,
  );
  return { node, description, progress, lblProgress: progress.label!, lblKeepBuy, lblCountDown, btnToBuy, btnToGet };
}

export default () => {
  // The button names differ by card, btnBuy_low and btnBuy_high, while names such as btnGet_left
  // come from the side.
  const faces = [card('left', 'activename_0', 3, 'btnBuy_low'), card('right', 'activename_1', 5, 'btnBuy_high', 'monthcard_7')];
  return group(
    { name: 'monthcardmodule', ...PAGE },
    ...faces.map(({ node }) => node),
    image(beamPicture(PAGE.width - 4), { y: CARD.height / 2 + 12 }),
    label({ type: 'note', size: 18, text: '充值的每一笔都算进两张卡里', x: -100, y: -222, width: 400 }),
    button('btnSearch', { kind: 'wood', text: 'VIP特权', x: 260, y: -222, width: 170, height: 46, size: 20 }),
  ).with(monthcardmodule, { faces });
};
