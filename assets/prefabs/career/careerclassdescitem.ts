/*
 * Builds one line of the privileges list: a lamp, a title and a text of up to two lines on a strip
 * of paper. The component gets the lamp as a node and the two labels.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { careerclassdescitem } from '../../../src/career/careerclassdescitem';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 500, height: 62 };

export default () => {
  // Shared by both labels. The title runs from -188 to -48, and the text starts at -44.
  const left = { anchor: [0, 0.5], align: 'left', y: 1 } as const;
  const lamp = image(emblem('lamp_0'), { name: 'lamp', x: -218, y: 2, width: 40, height: 40 }).node;
  const lblTitle = label({ ...left, name: 'lblTitle', type: 'heading', size: 22, x: -188, width: 140 });
  const lblText = label({ ...left, name: 'lblText', size: 20, x: -44, width: 276, height: 54, lines: 2 });
  return group(
    { name: 'careerclassdescitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height), ROW),
    lamp,
    lblTitle,
    lblText,
  ).with(careerclassdescitem, { lamp, lblTitle, lblText });
};
