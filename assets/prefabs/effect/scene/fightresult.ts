/*
 * Builds both endings of a battle, won and lost, in one node and lets the clips choose between
 * them. Each is a cloth with moving or frozen shadows and a ribbon with the verdict. The first
 * clip shows the victory, the second the defeat, and the third is a slow loop that carries on from
 * the end of the first.
 */
import { FONT_BRUSH } from '../../../../src/art/brush';
import { petalRain, verdictCloth, verdictRibbon, victoryRays } from '../../../../src/art/fight/verdict';
import { type Clip, ClipPlayer, type Course, course, Figure } from '../../../../src/engine';
import { figureOf, group, image, label, window } from '../../../../src/kit';

const SHADOW = '#24100C';
const SIDE = 356;

/** Seconds into a fall at which a man is on his knees. */
const KNEES = 0.3;

/** Pure shadows on the cloth: weapons raised again and again, or one man on his knees. */
function shadows(won: boolean) {
  const cast = won
    ? ([
        [20064, -122, 'right'],
        [20003, -66, 'right'],
        [20025, 66, 'left'],
        [20015, 122, 'left'],
      ] as const)
    : ([[20003, 0, 'right']] as const);
  const figures = cast.map(([id, x, facing], i) => {
    const { node } = figureOf(id, { tall: won ? 184 : 250, facing, x, y: won ? -158 : -140 });
    // One dark colour over the whole figure turns it into a silhouette.
    node.color = SHADOW;
    const figure = node.getComponent(Figure)!;
    figure.play(won ? 'victory' : 'dead', won);
    // The victors start 0, 0.3, 0.6 and 0.9 seconds into their movement, so they don't move in
    // step. The loser is taken to his knees and then paused there.
    figure.update(won ? i * 0.3 : KNEES);
    figure.paused = !won;
    return node;
  });
  // Equal width and height make the ellipse a circle, which cuts off what reaches beyond the
  // cloth.
  return window({ name: 'shadows', shape: 'ellipse', width: SIDE, height: SIDE }, ...figures);
}

/**
 * Both sides start invisible and have a cloth and a ribbon of the same names, which is what lets
 * fall serve either. Only the won side has rays and petals.
 */
const verdict = (won: boolean) =>
  group(
    { name: won ? 'won' : 'lost', opacity: 0 },
    won && image(victoryRays(), { name: 'rays', y: 154 }),
    group({ name: 'cloth', y: 154 }, image(verdictCloth(won)), shadows(won)),
    won && image(petalRain(), { name: 'petals', y: 170 }),
    group(
      { name: 'ribbon', y: 22 },
      image(verdictRibbon(won)),
      label({
        name: 'word',
        text: won ? '大捷' : '惜败',
        size: 118,
        color: won ? '#FFF0B8' : '#EAF0F8',
        y: 8,
        style: { font: FONT_BRUSH, spacing: 12, outline: { color: won ? '#5A0E0A' : '#18203E', width: 7 } },
      }),
    ),
  );

/**
 * The cloth settles at 0.45, and the ribbon is stamped on it between 0.4 and 0.75.
 */
const fall = (side: string): Course[] => [
  course(side, 'opacity', [0, 0], [0.15, 255]),
  course(`${side}/cloth`, 'scale', [0, 0.5, 'out'], [0.3, 1.06], [0.45, 1]),
  course(`${side}/ribbon`, 'opacity', [0, 0], [0.4, 0], [0.5, 255]),
  course(`${side}/ribbon`, 'scale', [0.4, 2.2, 'in'], [0.62, 0.94, 'out'], [0.75, 1]),
];
/**
 * Both entry clips set the other side's opacity to 0, so a result shown earlier can't remain. The
 * loop starts with the petals at 190, where the first clip leaves them, and ends with a full turn
 * of the rays, so neither change shows a jump.
 */
const clips: Clip[] = [
  {
    name: 'fightresult01',
    seconds: 1.3,
    tracks: [
      course('lost', 'opacity', [0, 0]),
      ...fall('won'),
      course('won/rays', 'opacity', [0, 0], [0.6, 0], [1, 255]),
      course('won/petals', 'opacity', [0, 0], [0.7, 0], [1.1, 255]),
      course('won/petals', 'y', [0.6, 330, 'out'], [1.3, 190]),
    ],
  },
  { name: 'fightresult02', seconds: 1.1, tracks: [course('won', 'opacity', [0, 0]), ...fall('lost')] },
  {
    name: 'fightresult03',
    seconds: 24,
    loop: true,
    tracks: [
      course('won/rays', 'angle', [0, 0], [24, 360]),
      course('won/petals', 'y', [0, 190, 'inout'], [12, 150, 'inout'], [24, 190]),
    ],
  },
];

/** How a battle ended, as a shadow play of its own. */
export default () => {
  const node = group({ name: 'fightresult' }, verdict(false), verdict(true));
  node.addComponent(ClipPlayer).clips = clips;
  return node;
};
