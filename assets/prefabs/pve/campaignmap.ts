/*
 * Builds the campaign's map: a field of four by three lands with seams of cloud, a lamp, and the
 * avatar on top. The landmap component gets builders for boards and beauties rather than finished
 * nodes. The avatar joins the lands before it learns its background and map size, and a camera
 * component on the outer node gets the lands as its view.
 */
import { LAND, seam } from '../../../src/art/lands';
import { landmap } from '../../../src/campaign/map/landmap';
import { player } from '../../../src/campaign/map/player';
import { pvemapcameractrl } from '../../../src/campaign/map/pvemapcameractrl';
import { add, group, image, touchable } from '../../../src/kit';
import buildBeauty from './beautycangetitem';
import buildPlayer from './player';
import buildBoard from './pvebuilding';

const COLUMNS = 4;
const ROWS = 3;
/**
 * A strip left of the first column; the seams are shifted by it, too.
 */
const LEFT = 80;

/** The whole journey: lands, clouds between them, the avatar, and the camera that follows him. */
export default () => {
  const size = { width: LEFT + COLUMNS * LAND.width, height: ROWS * LAND.height };
  const nextlamp = group({ name: 'nextlamp', width: 80, height: 90, anchor: [0.5, 0.1], zIndex: 11 });
  touchable(nextlamp);
  // The anchor at the lower left lets places count from that corner, as the seams' sums expect.
  const lands = group({ name: 'mapnode', ...size, anchor: [0, 0] }, nextlamp).with(landmap, {
    make: { board: buildBoard, beauty: buildBeauty },
    nextlamp,
  });
  // Upright seams stand just between columns, so column starts at 1: three for each row, nine in
  // all.
  for (let row = 0; row < ROWS; row++)
    for (let column = 1; column < COLUMNS; column++)
      add(lands, image(seam(true), { name: 'seam', x: LEFT + column * LAND.width, y: (row + 0.5) * LAND.height, zIndex: -5 }));
  // Level seams lie between rows, so here row starts at 1: two for each column, eight in all.
  for (let row = 1; row < ROWS; row++)
    for (let column = 0; column < COLUMNS; column++)
      add(lands, image(seam(false), { name: 'seam', x: LEFT + (column + 0.5) * LAND.width, y: row * LAND.height, zIndex: -4 }));
  const avatar = buildPlayer();
  // Above the lamp's 11 and the seams' negative values, so the avatar isn't covered by them.
  avatar.zIndex = 50;
  lands.addChild(avatar);
  const map = group({ name: 'map' }, lands).with(pvemapcameractrl, { view: lands });
  const walker = avatar.getComponent(player)!;
  walker.setBackGround(lands);
  walker.setMapSize(lands);
  return map;
};
