/*
 * Checks how a figure walks, pauses and arrives, how far the land can be dragged, and which roads
 * the search returns. The walking and dragging tests share a helper that puts a figure on a land
 * in an otherwise empty scene; the road search needs neither.
 */
import { expect, test } from 'vitest';
import buildPlayer from '../../../assets/prefabs/pve/player';
import { emptyScene, pass } from '../../../tests/scene';
import { Node } from '../../engine';
import { searchRoad } from './astarsearchroad';
import { player } from './player';

/** Somebody on a land of 2560 by 1440, in a window half as large. */
async function onTheLand() {
  const land = new Node('land').setSize(2560, 1440).setAnchor(0, 0);
  const walker = buildPlayer().getComponent(player)!;
  land.addChild(walker.node);
  (await emptyScene()).addChild(land);
  walker.setBackGround(land);
  return { land, walker };
}

test('whoever pauses goes on to where he was going, and arrives there once', async () => {
  const { walker } = await onTheLand();
  let arrivals = 0;
  walker.setCallBack(null, () => arrivals++);
  walker.setNeedCallBack(true);
  walker.moveToDest(
    [
      { x: 100, y: 0 },
      { x: 100, y: 100 },
    ],
    false,
  );
  // At the normal speed of 100 a second, half a second ends about halfway along the first leg.
  pass(0.5);
  walker.pauseMove();
  const at = walker.node.x;
  pass(3);
  // A pause keeps `isMoving` true, which is what later lets `resumeMove` go on.
  expect([at > 0 && at < 100, walker.node.x === at, walker.isMoving()]).toEqual([true, true, true]);
  walker.resumeMove();
  // The second call must change nothing, since a leg is under way again.
  walker.resumeMove();
  pass(3);
  expect([walker.node.x, walker.node.y, arrivals]).toEqual([100, 100, 1]);
  // Nobody sets off who stands.
  walker.pauseMove();
  walker.resumeMove();
  pass(0.5);
  expect([walker.isMoving(), arrivals]).toEqual([false, 1]);
});

// Columns: the land's position, the finger's movement, the figure's place, the expected position.
// In the third row -1270 - 50 would be -1320, but 1280 - 2560 stops it at -1280.
test.each([
  ['follows the finger', [-300, -200], [30, -20], [1280, 720], [-330, -180]],
  ['keeps its edge outside the window', [-10, -10], [-50, -50], [1280, 720], [0, 0]],
  ['ends with its far edge at the window', [-1270, -700], [50, 50], [1280, 720], [-1280, -720]],
  ['stays where the figure would leave the middle', [-100, -100], [5, 5], [600, 300], [-100, -100]],
])('the land %s', async (_, [x, y], [dx, dy], [px, py], [toX, toY]) => {
  const { land, walker } = await onTheLand();
  land.setPosition(x, y);
  expect(walker.getBgMovePos({ x: dx, y: dy }, { x: px, y: py })).toEqual({ x: toX, y: toY });
});

// Roads list field centres, 18 apart, from the goal back to the start; within one field the goal
// itself is returned.
test.each([
  [
    'from the goal back to the start',
    [0, 0, 36, 0],
    [
      [45, 9],
      [27, 9],
      [9, 9],
    ],
  ],
  ['within one field', [10, 10, 12, 12], [[12, 12]]],
  [
    'slanting, since that is shorter',
    [9, 9, 45, 45],
    [
      [63, 63],
      [45, 45],
      [27, 27],
    ],
  ],
  ['nowhere, beyond the land', [0, 0, 5000, 0], []],
])('a road is found %s', (_, [startX, startY, goalX, goalY], road) => {
  expect(searchRoad(startX, startY, goalX, goalY)).toEqual(road.map(([x, y]) => ({ x, y })));
});
