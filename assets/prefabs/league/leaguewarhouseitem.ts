import { nameBoard } from '../../../src/art/kit';
import { greatLantern, type Side, warHouse, warSmoke } from '../../../src/art/leaguewar/lanterns';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label, put, touchable } from '../../../src/kit';
import { starRow } from '../../../src/league/war/cells';
import { leaguewarhouseitem } from '../../../src/league/war/leaguewarhouseitem';

const WIDTH = 188;
/** Where the arm over the house ends. */
export const HOOK = { x: 38, y: 111 };

const still = (path: string, property: 'opacity', value: number) => ({ path, property, keys: [[0, value]] as const });
const standing: Clip = {
  name: 'fangzi_1',
  seconds: 4,
  loop: true,
  tracks: [
    still('smoke', 'opacity', 0),
    still('lantern', 'opacity', 255),
    {
      path: 'lantern',
      property: 'angle',
      keys: [
        [0, -5, 'inout'],
        [2, 5, 'inout'],
        [4, -5],
      ],
    },
  ],
};
const inRuins: Clip = {
  name: 'fangzi_2',
  seconds: 3,
  loop: true,
  tracks: [
    still('lantern', 'opacity', 0),
    {
      path: 'smoke',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.8, 255],
        [3, 0],
      ],
    },
    {
      path: 'smoke',
      property: 'y',
      keys: [
        [0, 30],
        [3, 74],
      ],
    },
  ],
};

const looksOf = (side: Side): leaguewarhouseitem['looks'][Side] => [
  warHouse(side, false),
  warHouse(side, true),
  (place, taken) => greatLantern(side, place, taken),
];

/** A house by night: the great lantern on its arm, the stars above the roof, and a board with name and power. */
export default () => {
  const looks = { enemy: looksOf('enemy'), own: looksOf('own') };
  // The picture ends 20 units below the foot of the house.
  const house = image(looks.enemy[0], { name: 'house', y: 37 });
  const lantern = image(greatLantern('enemy'), { name: 'lantern', ...HOOK, anchor: [0.5, 1] });
  const housenode = group({ name: 'housenode' }, house, image(warSmoke(), { name: 'smoke', x: -10, opacity: 0 }), lantern);
  const player = housenode.addComponent(ClipPlayer);
  player.clips = [standing, inRuins];
  const { node: starlayout, stars } = starRow({ side: 24 });
  const numlbl = label({ name: 'numlbl', type: 'number', size: 19, color: '#FFE08A', x: -76, y: -57, width: 30 });
  const namelbl = label({ name: 'namelbl', type: 'board', size: 19, x: 12, y: -47, width: 136 });
  const powerlbl = label({ name: 'powerlbl', type: 'number', size: 17, color: '#FFF0CC', anchor: [0, 0.5], x: -8, y: -70 });
  const node = group(
    { name: 'leaguewarhouseitem', width: WIDTH, height: 210 },
    housenode,
    image(nameBoard(WIDTH, 62), { name: 'board', y: -60 }),
    group({ name: 'startray', x: -12, y: -22 }, image(nameBoard(98, 34)), put(starlayout, { y: 2 })),
    numlbl,
    namelbl,
    label({ type: 'note', size: 16, color: '#E0AA3E', text: '战力', x: -30, y: -70 }),
    powerlbl,
  );
  touchable(node, () => node.getComponent(leaguewarhouseitem)?.onBtnClick());
  return node.with(leaguewarhouseitem, {
    ...{ numlbl, namelbl, powerlbl, house, lantern, looks, housenode: player },
    stars,
  });
};
