/*
 * Builds the opening of a battle: two swords rush together, rays light up behind them, and two
 * characters are stamped on top. One clip moves everything and raises the event onAttack at CUE,
 * before the words have left. The node is left standing at the clip's start until somebody plays
 * it.
 */
import { wordArt } from '../../../../src/art/cells';
import { sunburst } from '../../../../src/art/effect/pieces';
import { emblem } from '../../../../src/art/emblem';
import { type Clip, ClipPlayer } from '../../../../src/engine';
import { group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

const END = 1.6;
/**
 * Everything fades from here to END, whenever it came in, because shown and stamped share this
 * time.
 */
const LEAVE = 1.25;
/** The fighters come on while the words still stand. */
const CUE = 0.42;
type Keys = Clip['tracks'][number]['keys'];
/**
 * The start time plus 0.1 must stay below LEAVE, or the keys would be out of order.
 */
const shown = (from: number): Keys => [
  [from, 0],
  [from + 0.1, 255],
  [LEAVE, 255],
  [END, 0],
];
/**
 * Shrinks past its size and springs back: the second character starts at 0.28, is smallest at 0.44
 * and rests from 0.52.
 */
const stamped = (from: number): Keys => [
  [from, 2.6, 'in'],
  [from + 0.16, 0.92, 'out'],
  [from + 0.24, 1],
  [LEAVE, 1, 'in'],
  [END, 1.3],
];

/** Two swords meet before the sun, and the battle is on. */
export default () => {
  // Both swords use one picture; the right one is mirrored so that they face each other.
  const sword = (name: string, mirrored: boolean) => {
    const sprite = image(emblem('sword'), { name, width: 300, height: 300 });
    if (mirrored) sprite.node.scaleX = -1;
    return sprite;
  };
  const node = group(
    { name: 'fightstart' },
    image(sunburst('gold', 560), { name: 'rays', scale: 2.6 }),
    sword('left', false),
    sword('right', true),
    image(wordArt('开', '#F0582A', 138), { name: 'open', x: -76 }),
    image(wordArt('战', '#F0582A', 138), { name: 'fight', x: 76 }),
  );
  // The side is -1 or 1. The left sword runs from -620 to -14, then recoils to -26 as if the
  // blades had struck.
  const crossing = (side: number): Keys => [
    [0, side * 620, 'in'],
    [0.2, side * 14, 'out'],
    [0.28, side * 26],
  ];
  const player = node.addComponent(ClipPlayer);
  player.clips = [
    {
      name: 'fightstart',
      seconds: END,
      events: [{ time: CUE, name: 'onAttack' }],
      tracks: [
        { path: 'rays', property: 'opacity', keys: shown(0.14) },
        {
          path: 'rays',
          property: 'angle',
          keys: [
            [0, 0],
            [END, 16],
          ],
        },
        { path: 'left', property: 'x', keys: crossing(-1) },
        { path: 'right', property: 'x', keys: crossing(1) },
        { path: 'left', property: 'opacity', keys: shown(0) },
        { path: 'right', property: 'opacity', keys: shown(0) },
        { path: 'open', property: 'scale', keys: stamped(0.18) },
        { path: 'fight', property: 'scale', keys: stamped(0.28) },
        { path: 'open', property: 'opacity', keys: shown(0.18) },
        { path: 'fight', property: 'opacity', keys: shown(0.28) },
      ],
    },
  ];
  // Stands as it begins, so that fading in shows nothing early.
  player.play('fightstart');
  player.stop();
  node.addComponent(simpleani);
  return node;
};
