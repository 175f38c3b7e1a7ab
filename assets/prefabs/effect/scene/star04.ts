/*
 * Builds a single glint and a looping clip that sweeps it from left to right, with a long dark
 * pause between two runs.
 */
import { glint } from '../../../../src/art/constellations';
import { ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';

const [FROM, TO] = [-190, 190];

/** A glint that now and then runs along the bar of an attribute. */
export default () => {
  const spark = image(glint(), { name: 'spark', x: FROM, y: -27, width: 30, height: 30, opacity: 0, additive: true });
  const node = group({ name: 'star04' }, spark);
  // It waits unseen for a second, crosses 380 units by 2.4 and stays dark until 4. The jump back
  // to the start falls in that darkness.
  node.addComponent(ClipPlayer).clips = [
    {
      name: 'star04',
      seconds: 4,
      loop: true,
      tracks: [
        {
          path: 'spark',
          property: 'x',
          keys: [
            [0, FROM],
            [1, FROM, 'inout'],
            [2.4, TO],
          ],
        },
        {
          path: 'spark',
          property: 'opacity',
          keys: [
            [0, 0],
            [1, 0],
            [1.3, 200],
            [2.1, 200],
            [2.4, 0],
          ],
        },
      ],
    },
  ];
  return node;
};
