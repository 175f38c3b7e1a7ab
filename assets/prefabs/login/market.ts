import { nameBoard } from '../../../src/art/kit';
import { posterPicture } from '../../../src/art/prologue';
import { HERO } from '../../../src/art/puppet';
import { battlefield } from '../../../src/art/scenery';
import { type Clip, ClipPlayer, course, type Label } from '../../../src/engine';
import { add, figureOf, group, image, label } from '../../../src/kit';
import { market } from '../../../src/login/market';
import { scenerybehind } from '../../../src/shell/backdrop';

/** Where the street has to stand, and how large, so that each poster fills the eye. */
const WIDE = { x: 0, y: 0, scale: 1 };
const OWN = { x: -260, y: -40, scale: 2.1 };
const OTHER = { x: -690, y: -40, scale: 2.1 };
type View = typeof WIDE;

const look = (seconds: number, ...views: readonly [View, View, ...View[]]) =>
  (['x', 'y', 'scale'] as const).map((property) =>
    course('street', property, ...views.map((view, i) => [(seconds * i) / (views.length - 1), view[property], 'inout'] as const)),
  );
const GROUND = -250;

const clips: Clip[] = [
  {
    name: 'ground_1',
    seconds: 2.8,
    tracks: [...look(2.8, WIDE, WIDE), course('street/ren_01', 'x', [0, -760], [2.6, -90])],
    events: [
      { time: 0, name: 'walk' },
      { time: 2.6, name: 'idle' },
    ],
  },
  { name: 'ground_2', seconds: 1.4, tracks: look(1.4, WIDE, OWN) },
  { name: 'ground_3', seconds: 1.8, tracks: look(1.8, OWN, OTHER, OWN) },
  { name: 'ground_4', seconds: 1.2, tracks: look(1.2, OWN, OTHER) },
  { name: 'ground_6', seconds: 1, tracks: look(1, OTHER, WIDE) },
];

const poster = (name: string, general: number, lab: Label, x: number, price?: string) =>
  add(image(posterPicture(general, price), { name, width: 150, height: 206, x }), lab);

/** A street of the city with the regent's posters on its wall. */
export default () => {
  const name = { type: 'heading', size: 15, width: 110, height: 22, y: -62 } as const;
  const [lblOwn, lblName] = ['lblOwn', 'lblName'].map((lab) => label({ ...name, name: lab }));
  const lblName1 = label({ name: 'lblName1', type: 'scenery', size: 18, y: 304 });
  const board = group(
    { name: 'billboard_01', x: 225, y: -20 },
    ...[-180, 180].map((x) => image(nameBoard(26, 150), { name: 'post', width: 26, height: 150, x, y: -176 })),
    image(nameBoard(440, 260), { name: 'board', width: 440, height: 260 }),
    poster('ownWantedPaper', HERO, lblOwn, -102, '赏钱三百文'),
    poster('leftWantedPaper', 20_035, lblName, 102),
  );
  const walker = figureOf(HERO, { tall: 250 });
  const player = add(group({ name: 'ren_01', x: -760, y: GROUND }), walker, lblName1);
  const street = group({ name: 'street' }, scenerybehind(battlefield('street')), board, player);
  const node = group({ name: 'market' }, street).with(market, { lblName, lblOwn, lblName1 });
  const clipper = node.addComponent(ClipPlayer);
  clipper.clips = clips;
  clipper.onEvent = (animation) => walker.playAnimation(animation, true);
  return node;
};
