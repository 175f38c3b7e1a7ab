/*
 * Builds a board that names the number of the coming duel. Its clip drops it to size with a small
 * bounce, holds it and lets it shrink away. The numeral is a label of its own because turnstart
 * needs it, apart from the fixed words on either side.
 */
import { titleBoard } from '../../../../src/art/kit';
import { turnstart } from '../../../../src/battle/widgets/turnstart';
import { ClipPlayer } from '../../../../src/engine';
import { group, image, label } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

/** The board that comes down before every duel but the first. */
export default () => {
  const word = (text: string, x: number) => label({ type: 'title', text, size: 44, x });
  // Two is the lowest number this board has to show, as the first duel goes without it.
  const turnlab = word('2', 0);
  turnlab.node.name = 'turnlab';
  const board = group(
    { name: 'board' },
    image(titleBoard(300, 84), { width: 300, height: 84 }),
    group({ y: 3 }, word('第', -54), turnlab, word('阵', 54)),
  );
  // The clip scales the inner board, which leaves the outer node's own scale free for whoever
  // places it.
  const node = group({ name: 'fightstart_01' }, board);
  const player = node.addComponent(ClipPlayer);
  player.clips = [
    {
      name: 'fightstart_01',
      seconds: 1.2,
      tracks: [
        {
          path: 'board',
          property: 'scale',
          keys: [
            [0, 1.7, 'in'],
            [0.18, 0.95, 'out'],
            [0.26, 1],
            [0.95, 1, 'in'],
            [1.2, 0.8],
          ],
        },
        {
          path: 'board',
          property: 'opacity',
          keys: [
            [0, 0],
            [0.12, 255],
            [0.95, 255],
            [1.2, 0],
          ],
        },
      ],
    },
  ];
  // Stands as it begins, so that fading in shows nothing early.
  player.play('fightstart_01');
  // Playing first is what selects the clip; stopping right after keeps it from running before it
  // is wanted.
  player.stop();
  node.addComponent(simpleani);
  return node.with(turnstart, { turnlab });
};
