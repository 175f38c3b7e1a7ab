/*
 * Composes the full-screen stage for a dialogue: three places for speakers, a text box along the
 * lower edge, two answers, a skip button and a black cover. The speakers, box and answers hang
 * from one foot node, which is pinned to the screen's edge so that they move together. Backgrounds
 * and answer styles are passed to the component as lists, to be picked by index.
 */
import { buttonPicture, buttonText, nameBoard, shade, signMedal, stripPicture } from '../../../src/art/kit';
import { battlefield, cityScenery, hall, sceneryFor } from '../../../src/art/scenery';
import { plottalk } from '../../../src/common/plottalk';
import { RichText } from '../../../src/engine';
import { add, button, EVERYWHERE, group, image, label, pin, touchable } from '../../../src/kit';
import { backdrop } from '../../../src/shell/backdrop';

const BOX = 186;
/** Puppets are cut for the battlefield; here they come close. */
const CLOSE = 2.2;
/** An ordinary answer, and one that brings an award. */
const ANSWERS = ['wood', 'gold'] as const;

function answer(name: string, y: number) {
  const [width, height] = [430, 66];
  // Heights count from the top of the box. The two answers land at 186 + 138 = 324 and 186 + 58 =
  // 244; being 66 high, they leave 14 between them and 25 above the box.
  const face = image(buttonPicture('wood', 'normal', width, height), { name, width, height, y: BOX + y, active: false });
  const text = label({ name: 'lab', type: 'button', size: 22, width: width - 50, height: 44, y: 3 });
  touchable(add(face, text).node);
  return { face, text };
}

export default () => {
  const bg = group({ name: 'bg', active: false });
  bg.addComponent(backdrop);

  // Everything below stands on the lower edge of the screen, however high that is.
  const places = [-400, 0, 400].map((x, i) => group({ name: `posnode${'LMR'[i]}`, x, y: -150, scale: CLOSE }));
  // Only the width is negated, so the figure on the right is mirrored at the same size and faces
  // the other way.
  places[2].scaleX = -CLOSE;

  const namelab = label({ name: 'namelab', type: 'board', size: 23, width: 170, height: 34 });
  const nameboard = add(image(nameBoard(210, 48), { name: 'nameboard', width: 210, height: 48, x: -470, y: BOX / 2 }), namelab);
  const words = group({ name: 'contentlab', anchor: [0, 1] });
  words.color = '#FFF0CC';
  const contentlab = words.addComponent(RichText);
  Object.assign(contentlab, { size: 30, lineHeight: 44, maxWidth: 1112 });
  const nexttipsnode = image(signMedal('right', 34), { name: 'nexttipsnode', x: 532, y: -BOX / 2 + 34 }).node;
  const box = image(stripPicture(EVERYWHERE.width, BOX), {
    name: 'bottomcontent',
    width: EVERYWHERE.width,
    height: BOX,
    y: BOX / 2,
  });
  const bottomcontent = add(box, words, nameboard, nexttipsnode).node;
  const [left, right] = [answer('abtn', 138), answer('bbtn', 58)];
  // The box follows the places, so it covers the lower part of the figures, which stand at -150,
  // below the edge.
  const foot = group({ name: 'foot' }, ...places, bottomcontent, left.face, right.face);
  // A little below the edge: the picture's last row of pixels is only half covered.
  pin(foot, { bottom: -2 });

  const skipbtn = button('skipbtn', { kind: 'wood', width: 110, height: 48, tip: 'skipplot' }).node;
  pin(skipbtn, { right: 26, top: 22 });
  // As the last child of the root it covers the whole stage when switched on, the skip button
  // included.
  const fullblackbg = image(shade(1), { name: 'fullblackbg', ...EVERYWHERE, active: false }).node;
  const aninode = group({ name: 'aninode' });

  // Each answer goes over twice, as a node to show or hide and as an image whose picture can
  // change. btnFrames and btnInks both follow ANSWERS, so index 0 is wood and 1 is gold in each;
  // keep them in step. The frames must also match the 430 by 66 of the answers. The backgrounds
  // are functions, so a scene is not made until its entry is called.
  return group({ name: 'conversation', ...EVERYWHERE }, bg, foot, aninode, skipbtn, fullblackbg).with(plottalk, {
    aninode,
    posnodes: places,
    leftbtn: left.face.node,
    rightbtn: right.face.node,
    skipbtn,
    leftanswerlab: left.text,
    rightanswerlab: right.text,
    namelab,
    contentlab,
    bottomcontent,
    aSprite: left.face,
    bSprite: right.face,
    bg,
    nexttipsnode,
    fullblackbg,
    btnFrames: ANSWERS.map((kind) => buttonPicture(kind, 'normal', 430, 66)),
    btnInks: ANSWERS.map((kind) => buttonText[kind]),
    // The river before the city, its streets, its middle, and the tower.
    bgFrame: [() => sceneryFor('CreateRoleScene'), () => battlefield('street'), () => cityScenery(false), () => hall('prison')],
  });
};
