/*
 * Paints the pictures of the prison on one canvas for viewing side by side: three sceneries in
 * three quarters, and the small pictures in rows in the fourth.
 */
import type { Picture } from '../../engine/picture';
import { show } from '../scenery/scenery.sheet';
import { chestPicture, nichePicture } from './altar';
import { doorLeaf, doorLock, doorway, flight, gateScenery, waiting } from './gate';
import { type LampKind, lampPicture } from './lamps';
import { towerScenery } from './tower';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1920;
  canvas.height = 1080;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  show(brush, gateScenery(), 0, 0, 960);
  show(brush, towerScenery(), 960, 0, 960);
  show(brush, towerScenery('eclipse'), 0, 540, 960);
  brush.fillStyle = '#3A4270';
  brush.fillRect(960, 540, 960, 540);
  // The place of the next picture, which lay reads and moves on.
  let [x, y] = [970, 550];
  const lay = (picture: Picture) => {
    // Only the width decides on a new row. After five lamps, doorway, leaf and lock x is 1843;
    // flight needs 150 more, passes 1910 and starts the row at 690.
    if (x + picture.width > 1910) [x, y] = [970, y + 140];
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
    x += picture.width + 6;
  };
  // A misspelt kind fails to compile here, but a kind left out of the list does not.
  for (const kind of ['passed', 'here', 'passedlord', 'locked', 'lockedlord'] satisfies LampKind[]) lay(lampPicture(kind));
  for (const each of [
    doorway(),
    doorLeaf(),
    doorLock(),
    flight(),
    waiting(0),
    waiting(1),
    waiting(2),
    ...[1, 2, 3].map(chestPicture),
  ])
    lay(each);
  // The niches start a row at a fixed height, wherever the loop above has ended.
  [x, y] = [970, 840];
  for (const each of [nichePicture('revive'), nichePicture('cure'), nichePicture('bless')]) lay(each);
};
