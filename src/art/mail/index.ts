/*
 * Paints the rows of a letter list and the opened letter. A row takes its colours from its state,
 * and a letter's row gets red bars on top of the plain sheet that a parcel keeps. The opened
 * letter is built upward from shadow, paper, folds and a double red border, with one outline
 * function shared by the shadow, the paper and the clip.
 */
import type { Picture } from '../../engine/picture';
import { fade, scoop } from '../brush';
import { picture } from '../kit/base';
import { sheet } from '../kit/sheets';
import { blend, paper, raised } from '../kit/surface';

/** What lies in a letter box. */

type Post = 'parcel' | 'letter';
type State = 'new' | 'handled' | 'chosen';

const sheets: Record<State, readonly [tint: string, line: string]> = {
  new: ['#FFF6DE', '#BE9868'],
  handled: ['#E9DDC2', '#C0AC8A'],
  chosen: ['#FFE49C', '#C08A2C'],
};

/** A line of the list; a letter from somebody has a red edge, as envelopes have. */
export const postPicture = (post: Post, state: State, width = 372, height = 76): Picture =>
  picture(
    `post/${post}/${state}`,
    width,
    height,
    (brush) => {
      // The spread hands over tint and line as two separate arguments, so their order in the
      // tuples above matters.
      sheet(brush, width, height, ...sheets[state], 6);
      if (post === 'parcel') return;
      brush.fillStyle = fade('#B8200F', state === 'handled' ? 0.3 : 0.75);
      brush.fillRect(10, 9, 3.5, height - 21);
      brush.fillStyle = fade('#B8200F', state === 'handled' ? 0.15 : 0.35);
      brush.fillRect(15.5, 9, 1.2, height - 21);
    },
    [20, 14, 14, 16],
  );

/** A letter laid open: the folds still show, and a red line runs round what is written. */
export const unfoldedLetter = (width = 568, height = 394): Picture =>
  picture('unfoldedletter', width, height, (brush) => {
    const shape = () => scoop(brush, 4, 3, width - 8, height - 10, 3);
    raised(brush, shape, '#FFFBEE', 8, 3, 'rgba(70,32,8,0.45)');
    paper(brush, shape, 4, 3, width - 8, height - 10, '#FFFBEE', 0.1);
    brush.save();
    // The outline is laid again because clip takes the current path, which the helpers above may
    // have replaced.
    shape();
    brush.clip();
    // Two upright folds at the thirds and one level fold at half height: 189.3, 378.7 and 197 for
    // the default size.
    const folds = [[1, 2].map((i) => [(width * i) / 3, true] as const), [[height / 2, false] as const]].flat();
    for (const [at, upright] of folds) {
      // The gradient runs across the fold, 26 units to either side, dark before the crease and
      // light after it, and clear at both ends so that the strip shows no edge.
      const [x0, y0, x1, y1] = upright ? [at - 26, 0, at + 26, 0] : [0, at - 26, 0, at + 26];
      brush.fillStyle = blend(
        brush,
        x0,
        y0,
        x1,
        y1,
        'rgba(150,104,52,0)',
        'rgba(150,104,52,0.13)',
        'rgba(255,255,255,0.5)',
        'rgba(255,255,255,0)',
      );
      if (upright) brush.fillRect(at - 26, 0, 52, height);
      else brush.fillRect(0, at - 26, width, 52);
    }
    brush.restore();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#C2452C', 0.42);
    scoop(brush, 15, 14, width - 30, height - 32, 7);
    brush.stroke();
    brush.lineWidth = 0.8;
    brush.strokeStyle = fade('#C2452C', 0.25);
    scoop(brush, 19, 18, width - 38, height - 40, 6);
    brush.stroke();
  });
