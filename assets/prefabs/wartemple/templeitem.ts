/*
 * Builds one keeper's place as a tree of nodes and hands the parts that change to the templeitem
 * component. Nothing is filled in here: petNode stays empty and the labels get no text. A caller
 * can pass different seconds to neighbouring places, so that their candles do not fade in step.
 */
import { titleMedal } from '../../../src/art/honours';
import { nameBoard } from '../../../src/art/kit';
import { candleFlame } from '../../../src/art/temple';
import { FLAME } from '../../../src/art/temple/shrine';
import { templeitem } from '../../../src/contests/temple/templeitem';
import { fadeTo, repeat, sequence } from '../../../src/engine';
import { answersAt, group, image, label, touchable } from '../../../src/kit';

const BOARD = { width: 284, height: 42 };
/** Where keepers stand below the middle of their place. */
const FEET = -86;
const SIZE = 0.64;

/** A keeper before his candle, whose flame breathes in a time of its own, his title, and how hard he is to beat. */
export default (seconds = 0) => {
  const petNode = group({ name: 'petNode', y: FEET, scale: SIZE });
  // The three medals share one spot and would cover one another if shown together. Grade 1 is at
  // index 0.
  const iconTitle = [1, 2, 3].map(
    (grade) => image(titleMedal(grade), { name: `iconTitle${grade}`, x: -96, y: 30, scale: 0.8 }).node,
  );
  const lblZoneNick = label({ name: 'lblZoneNick', type: 'board', size: 21, x: -38, y: 1, width: 184 });
  const lbldifficulttips = label({ name: 'lbldifficulttips', type: 'number', size: 22, x: 96, y: 1 });
  const btnClick = group({ name: 'btnClick', width: 250, height: 236 });
  const board = image(nameBoard(BOARD.width, BOARD.height), BOARD);
  const plate = group({ y: FEET - 34 }, board, lblZoneNick, lbldifficulttips);
  answersAt(touchable(btnClick), board);
  const flame = image(candleFlame(), { name: 'flame', y: FEET + FLAME }).node;
  // One breath lasts 1.6 + 1.5 times seconds: 1.6 at 0, and 2.2 at 0.4 (1.1 dimming, 1.1
  // brightening). Opacity swings between 190 and 255, so the flame dims without going out.
  flame.runAction(repeat(sequence(fadeTo(0.7 + seconds, 190), fadeTo(0.9 + seconds / 2, 255))));
  return group({ name: 'templeitem', width: 260, height: 270 }, flame, petNode, ...iconTitle, plate, btnClick).with(templeitem, {
    petNode,
    iconTitle,
    lblZoneNick,
    lbldifficulttips,
  });
};
