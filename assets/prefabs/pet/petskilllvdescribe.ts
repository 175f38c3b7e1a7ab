/*
 * Builds a paper card of 240 by 246 units with a short level line near the top and a block of up
 * to seven lines under it. Both labels start without text and are handed to the petskilllvdescribe
 * component.
 */
import { stagePaper } from '../../../src/art/growth';
import { petskilllvdescribe } from '../../../src/generals/growth/petskilllvdescribe';
import { group, image, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [240, 246];

export default () => {
  const levellab = label({ type: 'board', size: 24, y: 100, width: 200 });
  const describelab = label({
    type: 'body',
    size: 21,
    color: '#F8ECD2',
    y: -16,
    width: 222,
    height: 204,
    lines: 7,
    align: 'left',
    valign: 'top',
  });
  return group(
    { name: 'petskilllvdescribe', width: WIDTH, height: HEIGHT },
    image(stagePaper(WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT }),
    levellab,
    describelab,
  ).with(petskilllvdescribe, { levellab, describelab });
};
