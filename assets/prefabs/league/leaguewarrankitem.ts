import { rowPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';
import { leaguewarrankitem } from '../../../src/league/war/leaguewarrankitem';

const ROW = { width: 620, height: 76 };
/** Middles of the columns. */
export const COLUMN = { rank: -272, head: -208, nick: -64, star: 114, score: 236 };

export default () => {
  const itemHeadImage = playerHead({ name: 'headpos', size: 62, x: COLUMN.head });
  const number = (name: string, x: number) => label({ name, type: 'number', size: 21, width: 90, x });
  const [lblrank, lblstar, lblscore] = [
    number('lblrank', COLUMN.rank),
    number('lblstar', COLUMN.star),
    number('lblscore', COLUMN.score),
  ];
  const lblnick = label({ name: 'lblnick', type: 'heading', size: 21, width: 190, x: COLUMN.nick });
  const bg = image(rowPicture(false, ROW.width, ROW.height), ROW);
  return group({ name: 'leaguewarrankitem', ...ROW }, bg, itemHeadImage, lblrank, lblnick, lblstar, lblscore).with(
    leaguewarrankitem,
    { itemHeadImage, lblrank, lblnick, lblstar, lblscore },
  );
};
