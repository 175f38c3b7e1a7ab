/*
 * Builds one player of the ladder: a cloud with a place for the pet, a flag with the rank, a name
 * board, the power and a challenge button. highladderplayeritem receives the labels, the pet's
 * place and the button, and fills them. The touch area is not among these widgets.
 */
import { emblem } from '../../../src/art/emblem';
import { cloudStep, rungFlag } from '../../../src/art/highladder';
import { nameBoard } from '../../../src/art/kit';
import { highladderplayeritem } from '../../../src/contests/highladder/highladderplayeritem';
import { answersAt, button, group, image, label, touchable } from '../../../src/kit';

const BOARD = { width: 212, height: 38 };

/** Somebody on a cloud behind the flag of his rung, and below who he is and how strong. */
export default () => {
  // Starts empty; it comes after the cloud among the children, so what is put into it stands in
  // front.
  const petNode = group({ name: 'petNode', x: 12, y: -46, scale: 0.66 });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 24, color: '#FFF0CC', width: 48, x: -4, y: 23 });
  const lblZoneNick = label({ name: 'lblZoneNick', type: 'board', size: 21, y: 3, width: BOARD.width - 20 });
  const power = { y: -122, anchor: [0, 0.5], align: 'left' } as const;
  // Starts 4 units right of the sword, whose right edge is at -42 + 14 = -28, and grows to the
  // right.
  const lblPower = label({ ...power, name: 'lblPower', type: 'scenery', size: 21, x: -24, width: 130 });
  const btnClick = group({ name: 'btnClick', width: 190, height: 206, y: 40 });
  const board = group({ y: -88, ...BOARD }, image(nameBoard(BOARD.width, BOARD.height), BOARD), lblZoneNick);
  // The touch area ends at 40 - 103 = -63 and the board begins at -88 + 19 = -69, so the board
  // lies outside and has to be joined to it.
  answersAt(touchable(btnClick), board);
  const btnchallenge = button('btnchallenge', { tip: 'challenge_', width: 150, height: 54, size: 23, y: -170, tireless: true });
  return group(
    { name: 'highladderplayeritem', width: 220, height: 380 },
    image(cloudStep(), { y: -44 }),
    petNode,
    group({ x: -80, y: 16 }, image(rungFlag()), lblRank),
    btnClick,
    board,
    image(emblem('sword_0'), { x: -42, y: -122, width: 28, height: 28 }),
    lblPower,
    btnchallenge,
  ).with(highladderplayeritem, { lblZoneNick, petNode, lblRank, lblPower, btnchallenge });
};
