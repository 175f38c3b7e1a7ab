/*
 * Stages the opening film as one clip of 26 seconds that moves named nodes. Curtains open on a
 * city whose great lamp bursts into seven sparks, a second scene brings a shadow and friends with
 * lamps, and the curtains close behind the title. The clip is data made once on import, while the
 * builder creates the matching nodes. Positions of sparks, lamps and curtains are shared by both,
 * so the two must be changed together.
 */
import { shade } from '../../../src/art/kit';
import { generalFigure } from '../../../src/art/puppet';
import { loadingScenery, sceneryFor } from '../../../src/art/scenery';
import { batten, curtain, halo, lamp } from '../../../src/art/shell';
import { type Clip, ClipPlayer, Figure, type Node } from '../../../src/engine';
import { EVERYWHERE, group, image, label } from '../../../src/kit';
import { gameTitle } from '../../../src/kit/gametitle';
import { scenerybehind } from '../../../src/shell/backdrop';
import { introfilm } from '../../../src/shell/introfilm';

/** When each line appears, and the line. */
const LINES = [
  [1.4, '三百年里，一盏灯照着七国'],
  [5.6, '熄灯那夜，火星散作七处，谁都怪别人'],
  [10.2, '有人说：天下，只该有一道影'],
  [14.6, '城里人不信，把灯一盏一盏点了回来'],
] as const;

type Track = Clip['tracks'][number];
type Keys = Track['keys'];
/**
 * The path is made of node names below the film's root, such as city/great/glow. Renaming or
 * moving a node in the builder cuts it off from its tracks.
 */
const move = (path: string, property: Track['property'], ...keys: Keys): Track => ({ path, property, keys });

/** Where the seven sparks come down. */
const sparks = [
  [-560, 40],
  [-400, -120],
  [-210, -20],
  [0, -150],
  [220, -40],
  [390, -130],
  [560, 30],
] as const;
const lamps = [
  [-470, -20],
  [-290, 90],
  [-90, 140],
  [130, 120],
  [330, 60],
  [500, -40],
] as const;

/**
 * Read once on import, so the puppets stand on the ground of the same scenery that the second
 * scene shows.
 */
const ground = loadingScenery().places.ground.y;

function puppet(name: string, id: number, x: number, scale: number, mirrored = false): Node {
  const node = group({ name, x, y: ground, scale });
  // Has to follow the creation of the node, whose scale sets both axes. The regent ends with 1.35
  // in height and -1.35 in width.
  if (mirrored) node.scaleX = -scale;
  const figure = node.addComponent(Figure);
  figure.data = generalFigure(id, 0, 'battle');
  // The puppets walk from the start, even while their scene is still hidden; the clip's events
  // mark the moments for another action.
  figure.play('walk', true);
  return node;
}

/** Two halves close over the widest phone. */
const HALF = 880;
/**
 * Closed, each half is centred 432 from the middle and reaches 440 inwards, so the halves overlap
 * by 16 and leave no slit. Open, the inner edges stand 1280 - 440 = 840 from the middle.
 */
const [OPEN, SHUT] = [1280, HALF / 2 - 8];
/**
 * The change of scene at 9.9 is hidden in black: dusk is full at 9.8, city vanishes and play
 * appears at 9.9, and dawn clears by 10.7. Events follow the movement too: the regent stops at
 * 12.8 and is hurt at 15.5, just before leaving, and the friends arrive at 16.4. Move a key and
 * its event together. A line of text lasts 3.9 seconds, so the first, from 1.4, is gone at 5.3,
 * before the next at 5.6.
 */
const film: Clip = {
  name: 'film',
  seconds: 26,
  tracks: [
    move('left', 'x', [0, -SHUT], [0.4, -SHUT, 'inout'], [2.2, -OPEN], [19.2, -OPEN, 'inout'], [20.8, -SHUT]),
    move('right', 'x', [0, SHUT], [0.4, SHUT, 'inout'], [2.2, OPEN], [19.2, OPEN, 'inout'], [20.8, SHUT]),
    // The city, its great lamp, and the night when it went out.
    move('city', 'opacity', [0, 255, 'hold'], [9.9, 0]),
    move('city/great', 'scale', [0, 1], [4.6, 1, 'in'], [4.9, 1.25], [5.1, 0.8], [5.3, 1.1], [5.7, 0]),
    move('city/great/glow', 'scale', [0, 2.2, 'inout'], [1.6, 2.6, 'inout'], [3.2, 2.2, 'inout'], [4.6, 2.6]),
    move('city/dusk', 'opacity', [0, 40], [5.1, 40], [5.9, 175], [9.2, 175], [9.8, 255]),
    ...sparks.flatMap(([x, y], i) => [
      move(`city/spark_${i}`, 'x', [5.5, 0, 'out'], [7.6 + i * 0.1, x]),
      move(`city/spark_${i}`, 'y', [5.5, 150, 'out'], [6.2, 230, 'in'], [7.6 + i * 0.1, y]),
      move(`city/spark_${i}`, 'opacity', [5.4, 0], [5.6, 255], [8.2, 255], [9.2, 120]),
    ]),
    // The regent's shadow, and those who light their own lamps.
    move('play', 'opacity', [0, 0, 'hold'], [9.9, 255]),
    move('play/dawn', 'opacity', [9.9, 255], [10.7, 0]),
    move('play/regent', 'x', [10, 820], [12.8, 210], [15.6, 210, 'in'], [18, 980]),
    ...[0, 1, 2].map((i) => move(`play/friend_${i}`, 'x', [13.6, -760 - i * 170], [16.4, -60 - i * 170])),
    ...lamps.map((_, i) => move(`play/lamp_${i}`, 'scale', [15 + i * 0.45, 0, 'backout'], [15.4 + i * 0.45, 0.8])),
    // The title before the closed curtain.
    move('sign/title', 'opacity', [20.6, 0], [21.4, 255]),
    move('sign/title', 'scale', [20.6, 0.6, 'backout'], [21.6, 1]),
    move('sign/title/glow', 'scale', [20.6, 4, 'inout'], [22.6, 5, 'inout'], [24.6, 4.2], [26, 4.8]),
    ...LINES.map(([time], i) =>
      move(`words/line_${i}`, 'opacity', [time, 0], [time + 0.5, 255], [time + 3.4, 255], [time + 3.9, 0]),
    ),
  ],
  events: [
    { time: 12.8, name: 'regent idle' },
    { time: 15.5, name: 'regent hurt' },
    { time: 16.4, name: 'friend_0 victory' },
    { time: 16.4, name: 'friend_1 victory' },
    { time: 16.4, name: 'friend_2 victory' },
  ],
};

export default () => {
  const great = group(
    { name: 'great', y: 150 },
    image(halo(), { name: 'glow', width: 200, height: 200 }),
    image(lamp('flame'), { name: 'flame', width: 96, height: 120 }),
  );
  // The sparks start at x 0, y 150, the place of the great lamp. Spark i lands at 7.6 + i * 0.1,
  // so the last lands at 8.2, just as they begin to fade.
  const city = group(
    { name: 'city' },
    scenerybehind(sceneryFor('MainScene', true)),
    image(shade(1), { name: 'dusk', width: 2000, height: 1200 }),
    great,
    ...sparks.map((_, i) => image(halo(), { name: `spark_${i}`, width: 70, height: 70, additive: true })),
  );
  const regent = puppet('regent', 20002, 820, 1.35, true);
  // Lamps start at scale 0 and light up one after another, 0.45 seconds apart: the first at 15,
  // the sixth at 17.25. The black dawn comes last to cover the whole scene.
  const play = group(
    { name: 'play', opacity: 0 },
    scenerybehind(loadingScenery()),
    ...lamps.map(([x, y], i) =>
      group(
        { name: `lamp_${i}`, x, y, scale: 0 },
        image(halo(), { width: 190, height: 190 }),
        image(lamp('flame'), { width: 44, height: 55 }),
      ),
    ),
    regent,
    ...[20004, 20012, 20003].map((id, i) => puppet(`friend_${i}`, id, -900, 0.9)),
    image(shade(1), { name: 'dawn', width: 2000, height: 1200 }),
  );
  const left = image(curtain(), { name: 'left', width: HALF, height: 980, x: -SHUT }).node;
  const right = image(curtain(), { name: 'right', width: HALF, height: 980, x: SHUT }).node;
  // Mirrors the same curtain picture, so the two halves are symmetrical.
  right.scaleX = -1;
  // One label for each entry of LINES, all in the same spot. The index in the name ties a label to
  // its track, and the timing keeps them from overlapping.
  const words = group(
    { name: 'words', y: -318 },
    ...LINES.map(([, text], i) => label({ name: `line_${i}`, type: 'scenery', text, size: 28, width: 1000, opacity: 0 })),
  );
  const title = group(
    { name: 'title', opacity: 0 },
    image(halo(), { name: 'glow', width: 160, height: 160, scale: 4 }),
    image(lamp('flame'), { name: 'flame', y: 150, width: 80, height: 100 }),
    gameTitle(176),
    label({ type: 'scenery', text: '一盏灯照不亮天下，天下的灯照得亮彼此', size: 24, y: -140 }),
  );
  const sign = group({ name: 'sign' }, title);
  const hint = label({
    type: 'note',
    text: '连点两下跳过',
    color: '#FFF0CC',
    size: 15,
    width: 160,
    y: 278,
    outline: true,
  });
  // The order decides what the curtains hide: scenes and words lie behind them, while the batten,
  // title and hint stay in front.
  const node = group(
    { name: 'introfilm', ...EVERYWHERE },
    image(shade(1), { name: 'dark', width: 2000, height: 1200 }),
    city,
    play,
    words,
    left,
    right,
    image(batten(), { name: 'batten', width: 2000, y: 336 }),
    sign,
    hint,
  );
  // The player sits on the film's root because the track paths start there.
  const player = node.addComponent(ClipPlayer);
  player.clips = [film];
  // The component gets the player instead of the clip, with the words and the title as the two
  // groups of writing.
  node.with(introfilm, { film: player, hint: hint.node, writings: [words, sign] });
  return node;
};
