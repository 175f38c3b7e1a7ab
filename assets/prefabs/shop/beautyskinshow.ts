/*
 * Builds a full-window showing of a figure: a dark ground, empty holders for background and
 * figure, an upright name board, a way to pay on either side and hints at the foot. One helper
 * makes both prices, and the component gets them as a list of like records. The ink effect is
 * passed as a function.
 */
import { shade, titleBoard } from '../../../src/art/kit';
import { beautyskinshow } from '../../../src/beauties/own/beautyskinshow';
import { Label } from '../../../src/engine';
import { add, button, EVERYWHERE, group, image, label, put } from '../../../src/kit';
import makeInk from '../effect/inkclearing';
import buildSeal from '../effect/obtain';

const BOARD = { width: 320, height: 84 };
const PRICE = { y: -270, width: 210, height: 70, size: 28 };

/**
 * The name goes into three node names: 'Coin' gives btnCoin, sprSaleCoin and nodeBtnCoin. The
 * group carries x and the button y, so switching the group off hides button, icon and amount
 * together.
 */
function price(name: 'Piece' | 'Coin', x: number) {
  const buy = button(`btn${name}`, { ...PRICE, kind: 'gold', text: '0' });
  const icon = image(null, { name: `sprSale${name}`, x: -52, y: 3, width: 48, height: 48 });
  // The button's own text serves as the amount. At 26 with a width of 110 it begins at -29, where
  // the icon ends (-52 + 24 = -28).
  const amount = put(buy.text!.node, { x: 26, width: 110 }).getComponent(Label)!;
  return { place: group({ name: `nodeBtn${name}`, x }, add(buy, icon)), button: buy, icon, amount };
}

export default () => {
  const blackbg = image(shade(0.94), { name: 'blackbg', ...EVERYWHERE }).node;
  const beautybg = group({ name: 'beautybg' });
  const beautynode = group({ name: 'beautynode', y: -300 });
  // Turned by 90 degrees, 320 by 84 covers 84 by 320, enough for the label of 60 by 290.
  const namebg = image(titleBoard(BOARD.width), { name: 'namebg', ...BOARD, x: 330, y: 90, angle: 90 });
  const namelab = label({
    name: 'namelab',
    type: 'title',
    size: 44,
    x: 330,
    y: 90,
    width: 60,
    height: 290,
    lines: 6,
    style: { spacing: 0 },
  });
  const natureicon = image(null, { name: 'natureicon', x: 330, y: -106, width: 54, height: 54 });
  const prices = [price('Piece', -420), price('Coin', 420)];
  const nodeClickHide = group(
    { name: 'nodeClickHide', y: -334 },
    label({ type: 'scenery', size: 23, text: '点击屏幕任意处继续', color: '#FFF0CC' }),
  );
  // Shares y -334 with nodeClickHide, so the two texts would overlap if both were active.
  const eithertip = label({
    name: 'eithertip',
    type: 'scenery',
    size: 23,
    text: '两种价钱，任付一种',
    color: '#FFF0CC',
    y: -334,
  }).node;
  const nodeGet = put(buildSeal(), { active: false });
  return group(
    { name: 'beautyskinshow', width: 1280, height: 720 },
    blackbg,
    beautybg,
    beautynode,
    namebg,
    namelab,
    natureicon,
    ...prices.map(({ place }) => place),
    nodeClickHide,
    eithertip,
    nodeGet,
  ).with(beautyskinshow, {
    blackbg,
    beautybg,
    beautynode,
    namelab,
    natureicon,
    prices,
    nodeClickHide,
    eithertip,
    nodeGet,
    makeInk,
  });
};
