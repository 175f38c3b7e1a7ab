import { stagePaper } from '../../../src/art/growth';
import { petskilllvdescribe } from '../../../src/generals/growth/petskilllvdescribe';
import { group, image, label } from '../../../src/kit';

const [WIDTH, HEIGHT] = [240, 186];

export default () => {
  const levellab = label({ type: 'board', size: 24, y: 70, width: 200 });
  const describelab = label({
    type: 'body',
    size: 21,
    color: '#F8ECD2',
    y: -14,
    width: 212,
    lines: 5,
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
