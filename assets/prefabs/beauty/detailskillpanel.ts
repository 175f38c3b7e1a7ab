/*
 * Builds a card for one skill with a ringed icon, a name, a short note and a longer rich
 * description. The ring is decoration and is not passed on, whereas the icon starts empty for the
 * component to fill.
 */
import { cardPicture, framePicture } from '../../../src/art/kit';
import { detailskillpanel } from '../../../src/beauties/own/detailskillpanel';
import { RichText } from '../../../src/engine';
import { group, image, label, left } from '../../../src/kit';

const [WIDTH, HEIGHT] = [520, 230];

export default () => {
  const skillicon = image(null, { name: 'skillicon', x: -196, y: 46, width: 92, height: 92 });
  const skillname = label({ ...left, name: 'skillname', type: 'heading', size: 28, x: -126, y: 76 });
  const skilldesc1 = label({ ...left, name: 'skilldesc1', type: 'note', size: 21, x: -126, y: 28, width: 360, lines: 2 });
  // The box is 472 wide from x -236, a margin of 24 on both sides, and hangs down from y -12. Keep
  // its width equal to maxWidth below, or the text wraps at a different edge than its box.
  const text = group({ name: 'skilldescrichlab', x: -236, y: -12, width: 472, height: 90, anchor: [0, 1] });
  text.color = '#3E2415';
  const skilldescrichlab = Object.assign(text.addComponent(RichText), { size: 22, maxWidth: 472, align: 'left' as const });
  return group(
    { name: 'detailskillpanel', width: WIDTH, height: HEIGHT },
    image(cardPicture('normal', WIDTH, HEIGHT)),
    skillicon,
    image(framePicture('circle_1'), { x: -196, y: 46, width: 102, height: 102 }),
    skillname,
    skilldesc1,
    text,
  ).with(detailskillpanel, { skillicon, skillname, skilldesc1, skilldescrichlab });
};
