/*
 * Builds the small chat board: a button on the left and a window in which lines of chat pass by.
 * The height of a line is worked out first, and the board, the window and the sysinfolab ticker
 * all follow from it. The chatsysitem component gets the ticker and the parts of the board, and a
 * tap anywhere on the board goes to its onBtnClick.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture, nameBoard } from '../../../src/art/kit';
import { legibleSize, Node, RichText } from '../../../src/engine';
import { group, image, touchable, window } from '../../../src/kit';
import { chatsysitem } from '../../../src/social/chatsysitem';
import { sysinfolab } from '../../../src/social/sysinfolab';

const WIDTH = 392;
/** On phones letters grow. */
const lineHeight = (): number => Math.max(20, 1.06 * legibleSize(new Node()));

/** A line of chat; longer ones end at the board's edge. */
function line(): RichText {
  const text = group({ name: 'line', anchor: [0, 0.5] }).addComponent(RichText);
  text.size = 15;
  text.node.color = '#FFF0CC';
  return text;
}

export default () => {
  // Read once per build, so all parts agree on it. With a legible size of 15 the line is 20, as
  // 15.9 is too low; with 24 it is 25.44.
  const height = lineHeight();
  // At the lowest line height, 2 * 20 + 6 = 46 gives way to 54; at 25.44 the board grows to 56.88.
  const HEIGHT = Math.max(54, 2 * height + 6);
  // One label more than the two lines for which the window has room.
  const labels = [line(), line(), line()];
  // The text starts 4 inside the window's left edge, and its room of 314 ends 6 before the right
  // one.
  const lines = group({ name: 'lines', x: -158 }, ...labels.map(({ node }) => node)).with(sysinfolab, {
    labels,
    room: WIDTH - 78,
    height,
  });
  const bg = image(nameBoard(WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT, opacity: 225 }).node;
  // Two lines in the board's middle, without the shadow below it.
  const view = window({ name: 'view', x: 20, y: 2, width: WIDTH - 68, height: 2 * height + 2 }, lines);
  const face = image(medalPicture('blue', 46), { y: 2 });
  const chatbtn = group(
    { name: 'chatbtn', x: 26 - WIDTH / 2, width: 50, height: HEIGHT },
    face,
    image(emblem('speech'), { y: 4, width: 27, height: 27 }),
  );
  const mainnode = group({ name: 'mainnode', width: WIDTH, height: HEIGHT }, bg, view, chatbtn);
  const node = group({ name: 'chatsysitem', width: WIDTH, height: HEIGHT }, mainnode);
  node.with(chatsysitem, {
    chatbtn,
    face,
    secondFace: medalPicture('red', 46),
    mainnode,
    bg,
    ticker: lines.getComponent(sysinfolab)!,
  });
  // The component is looked up at the moment of the tap, so it has to stay on this node.
  touchable(node, () => node.getComponent(chatsysitem)!.onBtnClick());
  return node;
};
