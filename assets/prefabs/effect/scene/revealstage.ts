import { shade, titleBoard } from '../../../../src/art/kit';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { EVERYWHERE, group, image, label, type Part } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

const BOARD = { width: 320, height: 84 };

/** Breathes as long as she stands there. */
const leaf_01: Clip = {
  name: 'leaf_01',
  seconds: 4,
  loop: true,
  tracks: [
    {
      path: 'beautybg',
      property: 'scale',
      keys: [
        [0, 1, 'inout'],
        [2, 1.02, 'inout'],
        [4, 1],
      ],
    },
  ],
};

/** What both reveals stand on: a dark veil, paper in its middle, the place for her, and her name from above. */
export function revealStage(name: string, ...more: Part[]) {
  const blackbg = image(shade(0.94), { name: 'blackbg', ...EVERYWHERE }).node;
  const beautybg = group({ name: 'beautybg' });
  // The engine's figure is half as large as she shall stand here.
  const beautynode = group({ name: 'beautynode' });
  const stand = group({ name: 'stand', y: -300, scale: 590 / 300 }, beautynode);
  const natureicon = image(null, { name: 'natureicon', y: -190, width: 54, height: 54 });
  const namelab = label({ name: 'namelab', type: 'title', size: 44, width: 62, height: 290, lines: 7, style: { spacing: 0 } });
  const namebg = group(
    { name: 'namebg', x: 446, y: 90 },
    image(titleBoard(BOARD.width), { ...BOARD, angle: 90 }),
    namelab,
    natureicon,
  );
  const node = group({ name, width: 1280, height: 720 }, blackbg, beautybg, stand, namebg, ...more);
  node.addComponent(ClipPlayer).clips = [leaf_01];
  node.addComponent(simpleani);
  return { node, widgets: { blackbg, beautybg, beautynode, namebg, namelab, natureicon } };
}
