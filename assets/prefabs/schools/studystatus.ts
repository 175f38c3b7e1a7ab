/*
 * Shows a book emblem with two labels to its right and hands both labels to the component. Neither
 * label gets a text here.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard } from '../../../src/art/kit';
import { group, image, label, type Place } from '../../../src/kit';
import { studystatus } from '../../../src/outings/schools/studystatus';

/** A small plate with a book: how many of the four are learned. */
export default (place: Place = {}) => {
  const caption = label({ name: 'caption', type: 'board', size: 17, x: -10, y: 2 });
  const countlab = label({ name: 'countlab', type: 'number', size: 18, color: '#FFF0CC', x: 32, y: 2 });
  // The caller's place is spread first, so it can move the plate but not change its name or size.
  return group(
    { ...place, name: 'studystatus', width: 130, height: 32 },
    image(nameBoard(), { width: 136, height: 36 }),
    image(emblem('esoterica'), { x: -48, width: 30, height: 30 }),
    caption,
    countlab,
  ).with(studystatus, { caption, countlab });
};
