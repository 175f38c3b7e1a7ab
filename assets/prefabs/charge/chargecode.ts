/*
 * Builds the payment panel: a light sheet, the code on it and two lines of advice. Only the code's
 * image goes to the component, which has to supply the picture.
 */
import { cardPicture } from '../../../src/art/kit';
import { image, label, paperPanel } from '../../../src/kit';
import { chargecode } from '../../../src/offers/payments/chargecode';

const SIDE = 264;
/** Scanners need light around the code. */
const SHEET = SIDE + 72;
/**
 * Lifts sheet and code together to make room for the two lines below.
 */
const UP = 22;

export default () => {
  const qrCode = image(null, { name: 'qrCode', width: SIDE, height: SIDE, y: UP + 2 });
  return paperPanel(
    'chargecode',
    { size: [460, 480], title: '扫码付款', valance: 'cloth' },
    image(cardPicture(), { name: 'sheet', width: SHEET, height: SHEET, y: UP }),
    qrCode,
    label({ size: 21, text: '请用微信扫一扫，付款后自动到账', width: 400, y: -176 }),
    label({ size: 17, text: '若中途离开，钱留在钱包里，下次购买先用它', width: 400, y: -204 }),
  ).with(chargecode, { qrCode });
};
