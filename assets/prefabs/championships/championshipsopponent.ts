/*
 * Builds an opponent standing on their feet above a board with name, power and score, with the
 * cost and the challenge button on its lower edge. `opponent` takes place, scale and direction and
 * returns the component, for callers that go on to fill it; the default export returns the node of
 * one at scale 0.8.
 */
import { emblem } from '../../../src/art/emblem';
import { lacquerBoard } from '../../../src/art/limelight';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { championshipsopponent } from '../../../src/contests/championships/championshipsopponent';
import { button, group, image, label, type Place } from '../../../src/kit';
import { gradeBadge } from './championshipsrankicon';

const BOARD = { width: 268, height: 112 };

/** With the feet at the place; `facing` -1 looks to the left. */
export function opponent({ tall, facing = 1, ...place }: Place & { tall: number; facing?: 1 | -1 }) {
  const figure = group({ name: 'figure', scale: tall }).with(characterfullbody);
  // Multiplies instead of setting, so the size from `tall` is kept: 0.8 facing left becomes -0.8.
  // Only the figure is mirrored; on the whole node the writing would be reversed as well.
  figure.scaleX *= facing;
  const number = { type: 'number', size: 21, color: '#FFE9B0', align: 'left', anchor: [0, 0.5] } as const;
  const lblName = label({ name: 'lblName', type: 'board', size: 23, y: 26, width: 240 });
  const lblPower = label({ ...number, name: 'lblPower', x: -86, y: -8, width: 84 });
  const lblStrScore = label({ ...number, name: 'lblStrScore', size: 20, color: '#D8C6A0', x: 8, y: -8 });
  const lblScore = label({ ...number, name: 'lblScore', color: '#FFC46A', x: 66, y: -8, width: 56 });
  const costicon = image(null, { name: 'costicon', x: -96, y: -64, width: 38, height: 38 });
  const lblItemCost = label({ ...number, name: 'lblItemCost', x: -72, y: -64, outline: true });
  // Off at first; the component gets it and can turn it on.
  const rankicon = gradeBadge({ size: 96, x: -112, y: 62, active: false });
  // At y -72 and 112 high the board's top is at -16, just under the feet.
  const board = group(
    { name: 'board', y: -72, ...BOARD },
    image(lacquerBoard(BOARD.width, BOARD.height), BOARD),
    ...[lblName, lblPower, lblStrScore, lblScore, costicon, lblItemCost],
    image(emblem('sword'), { x: -106, y: -8, width: 30, height: 30 }),
    button('btnchallenge2', { tip: 'challenge_', width: 138, height: 54, size: 24, x: 28, y: -64 }),
  );
  const node = group({ name: 'championshipsopponent', ...place }, figure, board, rankicon).with(championshipsopponent, {
    ...{ figure, lblName, lblPower, lblStrScore, lblScore, rankicon, costicon, lblItemCost },
  });
  return node.getComponent(championshipsopponent)!;
}

export default () => opponent({ tall: 0.8 }).node;
