/*
 * Builds the note that describes one skill, from its icon and level down to rich text for the
 * effect and a tip. Two backgrounds of equal size are stacked and both handed to the component, so
 * it can choose between them. The plain labels carry the short facts, while rich makes the two
 * lower texts that need RichText.
 */
import { cardPicture, dialogPicture, dividerPicture, framePicture } from '../../../src/art/kit';
import { beautyskilldialog } from '../../../src/beauties/beautyskilldialog';
import { type Picture, RichText } from '../../../src/engine';
import { group, image, label, left } from '../../../src/kit';

const [WIDTH, HEIGHT] = [400, 328];

/**
 * Makes a top-left anchored text box with a margin of 28 on both sides: x is (56 - 400) / 2 = -172
 * and the width 344, in line with the labels placed at -172. The colour belongs to the node, the
 * size and wrapping to the RichText. Object.assign returns that same component, which then serves
 * both as a child of the group and as a field.
 */
const rich = (y: number, height: number, size: number, color: string) => {
  const node = group({ x: (56 - WIDTH) / 2, y, width: WIDTH - 56, height, anchor: [0, 1] });
  node.color = color;
  return Object.assign(node.addComponent(RichText), { size, maxWidth: WIDTH - 56, align: 'left' as const });
};

/** A note with all about a skill. */
export default () => {
  const frame = (name: string, picture: Picture) => image(picture, { name, width: WIDTH, height: HEIGHT }).node;
  const beautyframe = frame('beautyframe', cardPicture('chosen', WIDTH, HEIGHT));
  const generalframe = frame('generalframe', dialogPicture(WIDTH, HEIGHT));
  const skill = image(null, { name: 'skill', x: -136, y: 98, width: 74, height: 74 });
  const circlesprite = image(framePicture('circle_1'), { x: -136, y: 98, width: 82, height: 82 });
  const namelab = label({ ...left, type: 'heading', size: 26, x: -84, y: 116, width: 170 });
  const levellab = label({ ...left, type: 'number', size: 21, color: '#A8501A', x: 88, y: 116, width: 88 });
  const conditionlab = label({ ...left, type: 'number', size: 21, x: -84, y: 82, width: 250 });
  const captionlab = label({ ...left, name: 'captionlab', type: 'heading', size: 21, x: -172, y: 43 });
  const describelab = label({ ...left, type: 'note', size: 21, y: 2, x: -172, width: 344, lines: 2 });
  const effectlab = rich(-38, 84, 22, '#3E2415');
  const tiplab = rich(-120, 28, 21, '#A8501A');
  return group(
    { name: 'beautyskilldialog', width: WIDTH, height: HEIGHT },
    beautyframe,
    generalframe,
    skill,
    circlesprite,
    namelab,
    levellab,
    conditionlab,
    captionlab,
    describelab,
    image(dividerPicture(WIDTH - 60), { y: -31, width: WIDTH - 60, opacity: 170 }),
    effectlab,
    tiplab,
  ).with(beautyskilldialog, {
    skill,
    circlesprite,
    namelab,
    levellab,
    conditionlab,
    captionlab,
    describelab,
    effectlab,
    tiplab,
    beautyframe,
    generalframe,
  });
};
