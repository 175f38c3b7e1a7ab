import { cardPicture, ribbonPicture } from '../../../src/art/kit';
import { jadeHeap } from '../../../src/art/treasure';
import { RichText } from '../../../src/engine';
import { add, button, group, image, label, progressBar } from '../../../src/kit';
import { type CardFace, monthcardmodule } from '../../../src/offers/payments/monthcardmodule';
import { PAGE } from './goodchargepanel';

const CARD = { width: 376, height: 424 };

const richText = (name: string, y: number): RichText => {
  const text = group({ name, y }).addComponent(RichText);
  text.node.color = '#3E2415';
  return Object.assign(text, { size: 20, maxWidth: 330, align: 'center' });
};

function card(side: 'left' | 'right', tip: string, heap: number, buy: string, extra?: string): CardFace {
  const description = richText('richtDes', 8);
  const lblKeepBuy = richText('lblKeepBuy', -112);
  const lblCountDown = label({
    name: `lblCountDown_${side}`,
    type: 'number',
    size: 19,
    color: '#2F7A34',
    y: 174,
    x: 112,
    width: 130,
  });
  const progress = progressBar('jade', { name: 'progressCharge', y: -78, width: 300, height: 22, text: true });
  const place = { y: -170, width: 210, height: 60, size: 24 };
  const btnToBuy = button(buy, { kind: 'gold', tip: 'gotocharge', ...place });
  const btnToGet = button(`btnGet_${side}`, { kind: 'jade', tip: 'receive_', ...place });
  const node = group(
    { name: `${side}card`, x: (side === 'left' ? -1 : 1) * (CARD.width / 2 + 8), y: 24, ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), { name: 'bg' }),
    add(
      image(ribbonPicture(150, 40), { x: -112, y: 174, width: 150, height: 40 }),
      label({ type: 'button', size: 22, tip, x: -6, y: 1, width: 116 }),
    ),
    image(jadeHeap(heap), { y: 92, scale: 1.1 }),
    description,
    extra && label({ size: 18, color: '#B8200F', tip: extra, y: -28, width: 330 }),
    label({ type: 'note', size: 17, tip: 'currentcharge', y: -54, width: 200 }),
    progress,
    lblKeepBuy,
    lblCountDown,
    btnToBuy,
    btnToGet,
  );
  return { node, description, progress, lblProgress: progress.label!, lblKeepBuy, lblCountDown, btnToBuy, btnToGet };
}

export default () => {
  const faces = [card('left', 'activename_0', 3, 'btnBuy_low'), card('right', 'activename_1', 5, 'btnBuy_high', 'monthcard_7')];
  return group(
    { name: 'monthcardmodule', ...PAGE },
    ...faces.map(({ node }) => node),
    label({ type: 'note', size: 18, text: '充值的每一笔都算进两张卡里', x: -100, y: -216, width: 400 }),
    button('btnSearch', { kind: 'wood', text: 'VIP特权', x: 260, y: -216, width: 170, height: 48, size: 20 }),
  ).with(monthcardmodule, { faces });
};
