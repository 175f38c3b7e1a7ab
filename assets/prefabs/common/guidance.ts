/*
 * Builds the guide's speech stage: a figure's place, a name board and a text box on one foot node
 * pinned to the lower screen edge. Unlike the dialogue stage, it has a single speaker and no
 * answers.
 */
import { nameBoard, signMedal, stripPicture } from '../../../src/art/kit';
import { guidance } from '../../../src/common/guidance';
import { RichText } from '../../../src/engine';
import { add, EVERYWHERE, group, image, label, pin } from '../../../src/kit';

const BOX = 186;

export default () => {
  const posnode = group({ name: 'posnode', x: -340, y: -150, scale: 2.2 });
  const namelab = label({ name: 'namelab', type: 'board', size: 23, width: 170, height: 34 });
  const nameboard = add(image(nameBoard(210, 48), { width: 210, height: 48, x: -470, y: BOX / 2 }), namelab);
  // The text starts at 93 - 44 = 49, below the name board, whose lower edge is at 93 - 24 = 69.
  const words = group({ name: 'contentlab', anchor: [0, 1], x: -560, y: BOX / 2 - 44 });
  words.color = '#FFF0CC';
  const contentlab = words.addComponent(RichText);
  Object.assign(contentlab, { size: 25, lineHeight: 38, maxWidth: 1080 });
  const nexttipsnode = image(signMedal('right', 34), { name: 'nexttipsnode', x: 532, y: -BOX / 2 + 34 }).node;
  const box = image(stripPicture(EVERYWHERE.width, BOX), {
    name: 'cloudbottom',
    width: EVERYWHERE.width,
    height: BOX,
    y: BOX / 2,
  });
  // The box follows the figure's place and so covers the feet, which stand 150 below the edge.
  const foot = group({ name: 'foot' }, posnode, add(box, words, nameboard, nexttipsnode));
  pin(foot, { bottom: 0 });
  return group({ name: 'guidance', ...EVERYWHERE }, foot).with(guidance, { posnode, namelab, contentlab, nexttipsnode });
};
