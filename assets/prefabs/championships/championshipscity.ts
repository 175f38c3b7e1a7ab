/*
 * Builds one city on the way: land and road behind, and in `mainnode` what belongs to the city
 * itself, so hiding or moving that group leaves the scenery in place. The pictures for roads,
 * lands and cities are made once per module and shared; the component gets the whole sets and can
 * pick from them. The land starts without a picture.
 */
import { cityRoad, ROAD, troupeCity, WAYSIDES, wayside } from '../../../src/art/championships/cities';
import { nameBoard, noticeBand } from '../../../src/art/kit';
import { itemCell, playerHead } from '../../../src/common/cells';
import { championshipscity } from '../../../src/contests/championships/championshipscity';
import { answersAt, button, group, image, label, touchable } from '../../../src/kit';
import { gradeBadge } from './championshipsrankicon';

/** With the space between two cells, cities are 400 apart. */
export const CITY = { width: 392, height: 640, gap: 8 };

/**
 * The first index is whether the road has been travelled, 0 or 1; the second is 0 for the picture
 * made with `true` and 1 for that made with `false`. `roads[1][0]` is thus `cityRoad(true, true)`.
 */
const roads = [false, true].map((travelled) => [cityRoad(true, travelled), cityRoad(false, travelled)] as const);
const lands = Array.from({ length: WAYSIDES }, (_, i) => wayside(i));
const icons = [0, 1, 2, 3, 4, 5].map(troupeCity);

export default () => {
  const land = image(null, { name: 'wayside', x: 4 });
  // Centred at 200, half the width plus half the gap (196 + 4), so the road's middle lies midway
  // between this city and the next.
  const road = image(roads[0][0], { name: 'road', x: 200, y: -14, ...ROAD });
  const icon = image(icons[0], { name: 'icon', y: 67 });
  const rankicon = gradeBadge({ size: 88, x: -118, y: -38 });
  const lblScore = label({ name: 'lblScore', type: 'board', size: 21, y: 2, width: 180, style: { spacing: 0 } });
  const scores = group({ name: 'scores', x: 18, y: -62, width: 194, height: 40 }, image(nameBoard(194, 40)), lblScore);
  const award = itemCell({ size: 66, x: 142, y: -26 });
  // Lies on the award's centre but is larger, 84 against 66, and is off until something turns it
  // on.
  const clicknode = group({ name: 'clicknode', width: 84, height: 84, x: 142, y: -26, active: false });
  touchable(clicknode);
  const challengebtn = button('challengebtn', { width: 164, height: 58, size: 25, x: 18, y: -112 });
  answersAt(challengebtn, icon, scores);
  const head = playerHead({ name: 'head', size: 64, x: -122, y: 42 });
  const lblTip = label({ name: 'lblTip', type: 'board', size: 21, width: 272, style: { spacing: 0 } });
  const unlocktip = group({ name: 'unlocktip', x: 54 }, image(noticeBand(288, 40)), lblTip);
  const mainnode = group({ name: 'mainnode' }, ...[icon, rankicon, scores, award, clicknode, challengebtn, head, unlocktip]);
  return group({ name: 'championshipscity', width: CITY.width, height: CITY.height }, land, road, mainnode).with(
    championshipscity,
    {
      ...{
        mainnode,
        land,
        lands,
        road,
        roads,
        icon,
        icons,
        lblScore,
        rankicon,
        challengebtn,
        unlocktip,
        lblTip,
        award,
        clicknode,
        head,
      },
    },
  );
};
