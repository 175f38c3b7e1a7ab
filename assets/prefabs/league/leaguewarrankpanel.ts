import { cardPicture, nameBoard, sealPicture } from '../../../src/art/kit';
import { greatLantern } from '../../../src/art/leaguewar/lanterns';
import { playerHead } from '../../../src/common/cells';
import { add, emptyNote, group, image, label, listView, paperPanel, put, window } from '../../../src/kit';
import { leaguewarrankitem } from '../../../src/league/war/leaguewarrankitem';
import { leaguewarrankpanel } from '../../../src/league/war/leaguewarrankpanel';
import buildRow, { COLUMN } from './leaguewarrankitem';

/** The first three hang on the left like lanterns, the rows stand on the right. */
const [LEFT, RIGHT] = [-326, 162];
const stands = [
  { x: 0, y: 112, scale: 1, place: '一' },
  { x: -76, y: -104, scale: 0.875, place: '二' },
  { x: 82, y: -104, scale: 0.75, place: '三' },
];

export default () => {
  const heads = stands.map(({ scale }) => playerHead({ size: 104 * scale, active: false }));
  const names = stands.map(() => label({ type: 'board', size: 19, width: 132, y: 1 }));
  const places = stands.map(({ x, y, scale, place }, i) =>
    group(
      { name: `place${i + 1}`, x: LEFT + x, y },
      image(greatLantern(i ? 'own' : 'enemy', 3, 0, 2 * scale), { y: 8 }),
      window({ width: 88 * scale, height: 84 * scale, y: 4, shape: 'ellipse' }, heads[i]),
      image(sealPicture(place, 34), { x: -52, y: 48 }),
      add(image(nameBoard(150, 40), { y: -76 }), names[i]),
    ),
  );
  const column = (tip: string, x: number) => label({ type: 'note', size: 20, tip, x: RIGHT + x, y: 208 });
  const rows = listView({ name: 'rows', width: 624, height: 306, x: RIGHT, y: 34, spaceY: 4, cell: buildRow });
  const nobody = emptyNote({ name: 'nobody', text: '还没有人上榜', x: RIGHT, y: 34 }).node;
  const mynode = put(buildRow(), { x: RIGHT, y: -188 });
  return paperPanel(
    'leaguewarrankpanel',
    { size: [1040, 560], title: 'achievementrank', valance: 'lantern' },
    image(cardPicture('normal', 330, 480), { x: LEFT, y: -10 }),
    ...places,
    column('ranking', COLUMN.rank),
    column('playernickname', COLUMN.nick),
    column('starnum', COLUMN.star),
    column('fightresult', COLUMN.score),
    rows,
    nobody,
    mynode,
  ).with(leaguewarrankpanel, { heads, names, rows, nobody, myitem: mynode.getComponent(leaguewarrankitem)! });
};
