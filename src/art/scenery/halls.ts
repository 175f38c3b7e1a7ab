/*
 * Turns the name of a room into a scenery. A table lists only what sets each room apart, and the
 * builder fills in the rest with defaults. It stacks the layers from the back to the front: wall,
 * view, floor, rays, pillars, beam, lanterns, furniture, curtains and paper. The paint callbacks
 * read the chosen entry and share the heights of wall and floor, so moving one of those heights
 * moves several layers together.
 */
import { mix } from '../brush';
import { carpet, curtains, floor, halllantern, painted, pillar, railing, rays, screens } from './interior';
import { cloud, ridge, wash } from './nature';
import { apart, HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, skyLantern, WIDTH, wide } from './stage';
import { pair, place, type Thing } from './things';

const EDGE = WIDTH / 2;
/**
 * Top of the lit wall; the beam ends here, and the pillars start here.
 */
const WALL = 90;
/**
 * Where the wall meets the boards. Furniture stands at a greater y, so it is on the floor and in
 * front.
 */
const FLOOR = 490;

/**
 * Every field may be left out; `recruit`, for one, gives just its rays and its view.
 */
export interface Hall {
  /** Light of the paper wall: middle and edge. */
  readonly light?: readonly [string, string];
  /**
   * Also tints the frame of the screens, the railing and the strip above the beam, which are mixed
   * from it.
   */
  readonly pillar?: string;
  /**
   * Has no default in this code; when missing, undefined is passed on to `painted`.
   */
  readonly beam?: string;
  readonly curtain?: string;
  /** '' leaves the planks bare. */
  readonly carpet?: string;
  /**
   * Upper and lower colour of the boards, handed to `floor` one after the other.
   */
  readonly floor?: readonly [string, string];
  /** Seen through the wall, softened by its paper. */
  readonly view?: readonly Thing[];
  /**
   * Only an explicit false removes the hills; leaving it out shows them.
   */
  readonly hills?: boolean;
  /** Standing in the hall. */
  readonly things?: readonly Thing[];
  readonly rays?: boolean;
  /**
   * Adds a dusk sky and sky lanterns, darkens the hills and weakens clouds and rays.
   */
  readonly night?: boolean;
  /** The middle between the pillars opens this wide. */
  readonly open?: number;
}

/**
 * Shared by recruit, treasury and throne, so a change here shows in all three.
 */
const trees: Thing[] = [...pair('pine', 464, 474, 190), ...pair('plum', 232, 474, 150)];

/** Rooms of the city; what stands in them tells whose they are. */
const HALLS: Record<string, Hall> = {
  recruit: { rays: true, view: trees },
  generals: {
    pillar: '#7A2E22',
    light: ['#FFF0C0', '#D89A50'],
    carpet: '#7E3A24',
    view: [...pair('flag', 410, 470, 150), ...pair('tent', 230, 470, 120, '#B8402C')],
    things: pair('rack', 500, 512, 120),
  },
  beauties: {
    curtain: '#B8466A',
    pillar: '#B04A62',
    beam: '#5C4C96',
    carpet: '#B04A62',
    light: ['#FFF4E0', '#F0B8A8'],
    view: [...pair('plum', 440, 474, 230), ...pair('plum', 232, 474, 170, '#F6DCE4')],
    things: pair('loom', 500, 522, 110),
  },
  smithy: {
    pillar: '#5A3A30',
    beam: '#4A3A3A',
    curtain: '#8E3A1C',
    carpet: '',
    floor: ['#6A5044', '#241410'],
    light: ['#FFD890', '#B05A30'],
    hills: false,
    view: [...pair('furnace', 230, 474, 170), ...pair('furnace', 440, 474, 130)],
    things: [...pair('rack', 520, 512, 120), ['anvil', 0, 520, 110]],
  },
  library: {
    pillar: '#6A4A30',
    beam: '#23532F',
    curtain: '#2F6A50',
    carpet: '#3E7C66',
    light: ['#FFF6D8', '#D8C08A'],
    view: [...pair('bamboo', 232, 474, 300), ...pair('bamboo', 440, 474, 270)],
    things: [...pair('books', 508, 512, 140)],
  },
  oracle: {
    pillar: '#47305A',
    beam: '#27305E',
    curtain: '#5C3A78',
    carpet: '#47305A',
    light: ['#E8D8F0', '#7A6AA8'],
    night: true,
    view: pair('plum', 232, 474, 170, '#C8B0E0'),
    things: [['stars', 0, 512, 190], ...pair('urn', 500, 530, 100)],
  },
  treasury: {
    pillar: '#A8642A',
    beam: '#23532F',
    curtain: '#B07A28',
    carpet: '#8E5A18',
    light: ['#FFF2C0', '#E0A848'],
    view: trees,
    things: [...pair('shelf', 505, 512, 140), ...pair('urn', 350, 524, 80)],
  },
  tavern: {
    pillar: '#8A4A2A',
    curtain: '#B85A28',
    carpet: '',
    light: ['#FFE8A8', '#D88A48'],
    view: [...pair('inn', 232, 474, 110, 'red'), ...pair('willow', 440, 474, 200)],
    things: pair('jars', 505, 512, 140),
  },
  shop: {
    pillar: '#A8402C',
    curtain: '#A83A28',
    carpet: '#7E4A28',
    light: ['#FFF0C0', '#E0A060'],
    view: [...pair('house', 232, 474, 120, 'green'), ...pair('lamppost', 430, 474, 130)],
    things: [...pair('shelf', 505, 512, 140), ...pair('jars', 352, 512, 100)],
  },
  clinic: {
    pillar: '#5A7A5C',
    beam: '#2F7F6C',
    curtain: '#3E7C66',
    carpet: '#2F7F6C',
    light: ['#FBF8E0', '#B8CFA8'],
    view: [...pair('bamboo', 232, 474, 280), ...pair('willow', 440, 474, 200)],
    things: [...pair('jars', 505, 512, 140), ['urn', 0, 526, 110]],
  },
  // The clinic's door at dusk, by which people go home, and its well, at which they begin anew.
  farewell: {
    pillar: '#8E5A34',
    beam: '#8A5A18',
    curtain: '#B87434',
    carpet: '#A4582C',
    light: ['#FFEFC0', '#EBA45E'],
    view: [...pair('lamppost', 200, 474, 150), ...pair('willow', 440, 474, 210), ['boat', 0, 470, 130]],
    things: [...pair('jars', 505, 512, 120), ...pair('standlamp', 330, 520, 120)],
  },
  rebirth: {
    pillar: '#5E5A8E',
    beam: '#2F5F8A',
    curtain: '#5A5C9C',
    carpet: '#4A4E8A',
    light: ['#F8F0F8', '#B4A4CE'],
    rays: true,
    view: [...pair('plum', 232, 474, 190, '#F6E4EE'), ...pair('plum', 440, 474, 220, '#E8C8DC')],
    things: pair('urn', 500, 530, 100),
  },
  throne: {
    pillar: '#B02A1C',
    carpet: '#B42C20',
    rays: true,
    view: trees,
    things: [['throne', 0, 520, 190], ...pair('urn', 230, 530, 80), ...pair('drum', 505, 524, 110)],
  },
  council: {
    curtain: '#2F5F8A',
    pillar: '#8A3422',
    beam: '#173C63',
    carpet: '#2F5F8A',
    light: ['#FFF4CC', '#D8B070'],
    view: [...pair('flag', 200, 474, 170, '#2F6FA0'), ...pair('pine', 450, 474, 190)],
    things: [['altar', 0, 512, 170], ...pair('drum', 500, 524, 110)],
  },
  shrine: {
    pillar: '#7A1E18',
    curtain: '#8A2A20',
    beam: '#8A5A18',
    carpet: '#6E1A14',
    light: ['#FFE0A0', '#B8683A'],
    night: true,
    view: pair('standlamp', 232, 474, 190),
    things: [['altar', 0, 512, 190], ...pair('urn', 260, 526, 90), ...pair('standlamp', 500, 530, 170)],
  },
  prison: {
    pillar: '#4A4038',
    beam: '#33302C',
    curtain: '#4A3A44',
    carpet: '',
    floor: ['#5A5048', '#1E1814'],
    light: ['#D8C8A0', '#6A6058'],
    night: true,
    hills: false,
    view: pair('wall', 232, 470, 200),
    things: [...pair('cage', 500, 516, 150), ...pair('cage', 300, 512, 120)],
  },
  wedding: {
    curtain: '#D03A30',
    pillar: '#C0301E',
    carpet: '#C8301E',
    light: ['#FFF0D0', '#F6A888'],
    rays: true,
    view: [...pair('plum', 232, 474, 190), ...pair('plum', 440, 474, 230)],
    things: [...pair('standlamp', 430, 520, 170), ...pair('urn', 540, 534, 100)],
  },
  wardrobe: {
    curtain: '#7A4A8E',
    pillar: '#94424A',
    beam: '#5C4C96',
    carpet: '#8A4A86',
    light: ['#FFF2E8', '#D8A8C0'],
    view: pair('plum', 232, 474, 180),
    things: [...pair('loom', 320, 516, 100), ...pair('shelf', 508, 512, 140)],
  },
};
/**
 * In the order in which the table is written.
 */
export const hallNames = Object.keys(HALLS);

/** A hall between the stage curtains: lit screens, pillars, beam, carpet and what belongs to it. */
export function hall(kind = 'recruit'): Scenery {
  // A name that fails the lookup falls back to recruit. The key below is built from the resulting
  // name, so such a hall has the same key as recruit itself.
  const name = kind in HALLS ? kind : 'recruit';
  const look = HALLS[name];
  const scene = `hall${name}`;
  // The pillar colour is renamed because `pillar` is the imported painter used below, which it
  // would otherwise hide. The carpet isn't given a default here, as '' and a missing value mean
  // different things.
  const { light = ['#FFF6C8', '#E8A860'], pillar: red = '#B02A1C', curtain = '#C8301E', beam, night = false, open = 1 } = look;
  const timber = mix(red, '#3A1B12', 0.5);
  // Filled step by step, since rays and furniture are optional. The order of the pushes is the
  // order of the layers.
  const layers: SceneryLayer[] = [
    wide(
      scene,
      'wall',
      (brush) => {
        // Has to be first: sky, hills and clouds are laid on the lit paper.
        screens(brush, WALL, FLOOR, light[0], light[1], timber);
        if (night) {
          // Covers the wall from 146 to 426.
          wash(brush, -EDGE, WALL + 56, WIDTH, FLOOR - WALL - 120, ['#27305E', '#4A5190', '#8A7AA0']);
          // Spread by plain arithmetic, without dice: x runs -504, -306, -168, 30, 168, 366, 504,
          // the remainder keeps y between 200 and 309, and the sizes repeat 8, 11, 14.
          for (let i = 0; i < 7; i++) skyLantern(brush, (i - 3) * 168 + (i % 2) * 30, 200 + ((i * 67) % 110), 8 + (i % 3) * 3);
        }
        if (look.hills !== false) {
          // The choice between two arrays is typed as string[], so the cast tells the compiler
          // that there are exactly three tones.
          const tones = (night ? ['#3A4476', '#5A5E94', '#8A7AA0'] : ['#6FA0A0', '#A9C4A8', '#EAD9A0']) as [
            string,
            string,
            string,
          ];
          // The middle ridge is last in the list and so lies over its neighbours. The seed holds
          // the hall's name, so each hall has seeds of its own.
          for (const [i, x] of [-560, -290, 290, 560, 0].entries())
            ridge(brush, {
              seed: `${scene}${i}`,
              peaks: [
                [x, 170, 120],
                [x + 70, 110, 90],
              ],
              foot: FLOOR - 44,
              colours: tones,
              near: !night,
              opacity: 0.62,
            });
        }
        for (const [i, [x, y]] of [
          [-180, 250],
          [190, 230],
        ].entries())
          cloud(brush, `${scene}cloud${i}`, x, y, 110, {
            fill: mix(light[0], '#FFFFFF', 0.2),
            line: light[1],
            opacity: night ? 0.25 : 0.6,
          });
      },
      { depth: 0.7 },
      WALL,
      FLOOR - WALL,
    ),
  ];
  layers.push(
    wide(
      scene,
      'view',
      (brush) => {
        // Painted apart and laid on at once, so that no trunk shows through its leaves.
        const outside = apart(brush, WIDTH, FLOOR);
        // The separate canvas begins at x = 0, while things are placed from -EDGE to EDGE. This
        // shift brings them onto it, and drawing the image at -EDGE takes it back.
        outside.brush.translate(EDGE, 0);
        place(outside.brush, `${scene}view`, look.view ?? []);
        // Applied once to the finished picture, so 16 percent of the wall shines through evenly,
        // even where things overlap.
        brush.globalAlpha = 0.84;
        brush.drawImage(outside.canvas, -EDGE, 0, WIDTH, FLOOR);
        // The railing stands inside the room and needs full strength again.
        brush.globalAlpha = 1;
        railing(brush, FLOOR, timber);
      },
      { depth: 0.8 },
      WALL + 20,
      FLOOR - WALL - 20,
    ),
  );
  layers.push(
    wide(
      scene,
      'floor',
      (brush) => {
        // Both colours come from the entry or both from the default; they are never mixed. The
        // layer starts 4 above FLOOR, so that it overlaps the wall and the view.
        floor(brush, FLOOR, ...(look.floor ?? ['#7A4426', '#2E140C']));
        // Only '' leaves the carpet out. A missing colour still calls `carpet`, with undefined as
        // its last argument.
        if (look.carpet !== '') carpet(brush, FLOOR + 20, HEIGHT - 24, 282, 440, look.carpet);
      },
      {},
      FLOOR - 4,
      HEIGHT - FLOOR + 4,
    ),
    ...(look.rays
      ? [sheet(scene, 'rays', [-560, -40, 1120, 760], (brush) => rays(brush, 0, 340, 560, '#FFF4C0', night ? 0.2 : 0.42))]
      : []),
    wide(
      scene,
      'pillars',
      (brush) => {
        // `open` moves just the two inner pillars: 1.5 puts them at -174 and 174. At 3 they would
        // stand on the next ones at 348. The same number goes to the curtains, so both open
        // together.
        for (const x of [-812, -580, -348, -116 * open, 116 * open, 348, 580, 812]) pillar(brush, x, WALL, FLOOR + 2, red);
      },
      {},
      WALL - 6,
      FLOOR - WALL + 14,
    ),
    wide(
      scene,
      'beam',
      (brush) => {
        // Ends at 48, while the painted beam starts at 44, so there is no gap between them. The
        // layer comes after the pillars and hides their tops.
        wash(brush, -EDGE, 0, WIDTH, 48, [mix(red, '#1E0606', 0.78), mix(red, '#2A0A06', 0.6)]);
        painted(brush, 44, 46, beam);
        // A soft shadow under the beam that fades out at 112, inside the layer's height of 114.
        const dim = brush.createLinearGradient(0, 90, 0, 112);
        dim.addColorStop(0, 'rgba(30,8,2,0.5)');
        dim.addColorStop(1, 'rgba(30,8,2,0)');
        brush.fillStyle = dim;
        brush.fillRect(-EDGE, 91, WIDTH, 21);
      },
      {},
      0,
      114,
    ),
    ...[-464, -232, 232, 464].map((x, i) =>
      sheet(scene, `lantern${i}`, [x - 84, 88, 168, 160], (brush) => halllantern(brush, x, 90, 19), {
        drift: { x: i % 2 ? 1.5 : -1.5, y: 0, seconds: 5 + i },
      }),
    ),
  );
  const things = look.things ?? [];
  // Without furniture there is no layer at all. `place` gives back lights, which this callback
  // returns to the layer; the view and floor callbacks return none.
  if (things.length) layers.push(wide(scene, 'things', (brush): Light[] => place(brush, `${scene}things`, things), {}, 130, 480));
  // Last of all, so that curtains and paper lie over the whole room.
  layers.push(...curtains(scene, curtain, open), paper(scene));
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers,
    places: { title: { x: 0, y: 312 }, middle: { x: 0, y: -230 }, left: { x: -326, y: -230 }, right: { x: 342, y: -230 } },
  };
}
