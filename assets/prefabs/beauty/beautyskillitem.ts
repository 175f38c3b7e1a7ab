/*
 * Builds one skill row with a ringed icon, a lock, a name, a condition and a rich description. The
 * description needs two handles: its node goes into the tree, while its RichText goes to the
 * component.
 */
import { framePicture, lockPicture } from '../../../src/art/kit';
import { rowSheen } from '../../../src/art/limelight';
import { beautyskillitem } from '../../../src/beauties/own/beautyskillitem';
import { RichText } from '../../../src/engine';
import { closeLines, group, image, label, left } from '../../../src/kit';

const [WIDTH, HEIGHT] = [552, 112];
/**
 * Shared by the name and the description so that both start at -176; the description ends at 270,
 * just inside the row's edge at 276.
 */
const LETTERS = { x: -176, width: 446 };

export default () => {
  const skillicon = image(null, { name: 'skillicon', x: -226, width: 70, height: 70 });
  const circlesprite = image(framePicture('circle_1'), { name: 'circlesprite', x: -226, width: 78, height: 78 });
  const lock = image(lockPicture(), { name: 'lock', x: -200, y: -24, width: 34, height: 34 }).node;
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 24, color: '#FFE6A8', x: LETTERS.x, y: 41 });
  const conditionlab = label({ ...left, name: 'conditionlab', size: 21, color: '#E89A78', x: -16, y: 41, width: 280 });
  const text = group({ name: 'descrichlab', x: LETTERS.x, y: 28, width: LETTERS.width, height: 80, anchor: [0, 1] });
  text.color = '#F2E2C0';
  // closeLines is spread last, so its settings win over the ones above if they name the same key.
  // Its argument should follow the text size of 20.
  const descrichlab = Object.assign(text.addComponent(RichText), {
    ...{ size: 20, maxWidth: LETTERS.width, align: 'left' as const },
    ...closeLines(20),
  });
  return group(
    { name: 'beautyskillitem', width: WIDTH, height: HEIGHT },
    image(rowSheen(WIDTH, HEIGHT - 4)),
    skillicon,
    circlesprite,
    lock,
    namelab,
    conditionlab,
    text,
  ).with(beautyskillitem, { skillicon, circlesprite, lock, namelab, conditionlab, descrichlab });
};
