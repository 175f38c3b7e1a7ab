import { nameBoard } from '../../../src/art/kit';
import { entrance } from '../../../src/city/entrance';
import { Button, type Node } from '../../../src/engine';
import { answersAt, group, image, label, type Place, toOwner } from '../../../src/kit';
import { lockMark } from './medal';

const FRONT = { width: 112, height: 112 };
/** The touch area begins so far below the middle of the board. */
const FOOT = 19;

/**
 * The board at the foot of a painted house, and a touch area as large as its front. The place tells how large the house is
 * painted: its upper floors answer, too.
 */
export function house(name: string, place: Place, text: { text?: string; tip?: string }, locks = false, front = FRONT) {
  const lblName = label({ ...text, type: 'board', y: 2 });
  const width = Math.max(3, lblName.text.length) * 20 + 32;
  const board = image(nameBoard(width), { name: 'namebg', width });
  const lock = locks ? lockMark({ y: 52 }) : undefined;
  const sign = group({ name: 'sign' }, board, lblName);
  const painted = group({ name: 'painted', width: place.width, height: place.height, anchor: [0.5, 0] });
  const node = group({ ...place, name, ...front, anchor: [0.5, FOOT / front.height] }, sign, lock, painted);
  answersAt(node, painted, board);
  node.addComponent(Button).onClick(toOwner).sprite = board;
  return node.with(entrance, { face: board.node, lblName, lock, sign });
}

/** All houses of a city, named from the farthest on, above everybody in the streets. On a phone a roof may reach up to a board. */
export const town = (...houses: Node[]): Node => group({ name: 'houses', zIndex: 1000 }, ...houses.toReversed());

export default () => house('equipbtn', {}, { text: '兵器坊' });
