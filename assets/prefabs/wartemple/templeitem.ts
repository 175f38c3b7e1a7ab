import { titleMedal } from '../../../src/art/honours';
import { nameBoard } from '../../../src/art/kit';
import { candleFlame } from '../../../src/art/temple';
import { FLAME } from '../../../src/art/temple/shrine';
import { templeitem } from '../../../src/contests/temple/templeitem';
import { fadeTo, repeat, sequence } from '../../../src/engine';
import { group, image, label, touchable } from '../../../src/kit';

const BOARD = { width: 222, height: 40 };
/** Where keepers stand below the middle of their place. */
const FEET = -78;
const SIZE = 0.55;

/** A keeper before his niche with the flame of his candle, his title, and how hard he is to beat. */
export default (seconds = 0) => {
  const petNode = group({ name: 'petNode', x: -8, y: FEET, scale: SIZE });
  const iconTitle = [1, 2, 3].map(
    (grade) => image(titleMedal(grade), { name: `iconTitle${grade}`, x: -92, y: 44, scale: 0.8 }).node,
  );
  const lblZoneNick = label({ name: 'lblZoneNick', type: 'board', size: 21, y: 1, width: BOARD.width - 22 });
  const lbldifficulttips = label({ name: 'lbldifficulttips', type: 'number', size: 22, y: 1 });
  const btnClick = group({ name: 'btnClick', width: 250, height: 236 });
  touchable(btnClick);
  const flame = image(candleFlame(), { name: 'flame', x: FLAME.x, y: FEET + FLAME.y }).node;
  flame.runAction(repeat(sequence(fadeTo(0.7 + seconds, 205), fadeTo(0.9, 255))));
  return group(
    { name: 'templeitem', width: 260, height: 270 },
    flame,
    petNode,
    ...iconTitle,
    group({ y: FEET - 27 }, image(nameBoard(BOARD.width, BOARD.height), BOARD), lblZoneNick),
    group({ y: 104 }, image(nameBoard(92, 36), { width: 92, height: 36 }), lbldifficulttips),
    btnClick,
  ).with(templeitem, { petNode, iconTitle, lblZoneNick, lbldifficulttips });
};
