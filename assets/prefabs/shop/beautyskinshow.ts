import { clearing } from '../../../src/art/doors';
import { sealPicture, shade, titleBoard } from '../../../src/art/kit';
import { beautyskinshow } from '../../../src/beauties/own/beautyskinshow';
import { type Clip, ClipPlayer, Label } from '../../../src/engine';
import { add, button, group, image, label, put } from '../../../src/kit';
import { blackinkbg } from '../../../src/shell/blackinkbg';
import buildInk from '../effect/blackinkbg';

const BOARD = { width: 320, height: 84 };
const PRICE = { y: -270, width: 210, height: 70, size: 28 };

/** A seal comes down on what is the player's own now. */
const stamp: Clip = {
  name: 'obtain',
  seconds: 0.5,
  tracks: [
    {
      path: '',
      property: 'scale',
      keys: [
        [0, 2.6, 'in'],
        [0.22, 0.92, 'out'],
        [0.5, 1],
      ],
    },
    {
      path: '',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.2, 255],
      ],
    },
  ],
};

/** Ink draws back from paper, in place of the usual wash. */
function makeInk() {
  const node = buildInk();
  node.getComponent(blackinkbg)!.setFrames([clearing()]);
  return node;
}

function price(name: 'Piece' | 'Coin', x: number) {
  const buy = button(`btn${name}`, { ...PRICE, kind: 'gold', text: '0' });
  const icon = image(null, { name: `sprSale${name}`, x: -52, y: 3, width: 48, height: 48 });
  const amount = put(buy.text!.node, { x: 26, width: 110 }).getComponent(Label)!;
  return { place: group({ name: `nodeBtn${name}`, x }, add(buy, icon)), button: buy, icon, amount };
}

export default () => {
  const blackbg = image(shade(0.94), { name: 'blackbg', width: 2600, height: 1600 }).node;
  const beautybg = group({ name: 'beautybg' });
  const beautynode = group({ name: 'beautynode', y: -300 });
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
  const nodeGet = image(sealPicture('得', 110), { name: 'obtain', x: -300, y: 200, angle: 12, active: false }).node;
  nodeGet.addComponent(ClipPlayer).clips = [stamp];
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
    nodeGet,
  ).with(beautyskinshow, {
    blackbg,
    beautybg,
    beautynode,
    namelab,
    natureicon,
    prices,
    nodeClickHide,
    nodeGet,
    makeInk,
  });
};
