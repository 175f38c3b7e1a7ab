import { nameBoard } from '../../../src/art/kit';
import { nichePicture } from '../../../src/art/prison/altar';
import { button, group, image, label, paperPanel } from '../../../src/kit';
import { penetraliumpanel } from '../../../src/outings/prison/penetraliumpanel';

const powers = [
  ['revive', 'mechanism1'],
  ['cure', 'mechanism2'],
  ['bless', 'mechanism3'],
] as const;

export default () =>
  paperPanel(
    'penetraliumpanel',
    { size: [1000, 500], title: 'penetralium', valance: 'night' },
    ...powers.map(([power, tip], i) =>
      group(
        { name: power, x: (i - 1) * 312, y: 38 },
        image(nichePicture(power), { width: 284, height: 272 }),
        image(nameBoard(170, 46), { y: -128, width: 170, height: 46 }),
        label({ type: 'board', size: 24, tip, y: -126 }),
        button(`choicebtn${i + 1}`, {
          kind: i === 2 ? 'red' : 'wood',
          tip: 'choice_',
          size: 27,
          y: -204,
          width: 190,
          height: 66,
        }),
      ),
    ),
  ).with(penetraliumpanel, {});
