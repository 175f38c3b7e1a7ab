/*
 * Builds the sceneries of the log-in and the waiting screen, each as a list of layers ordered from
 * the back to the front. The painters are handed to the layers as callbacks and work in
 * coordinates with x = 0 in the middle and y growing downwards. Buildings and boats return their
 * lights, which the log-in scene turns into halos on top of the finished picture. Each layer also
 * states the strip or box it takes up, so a painter and its bounds have to be changed together.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, mix } from '../brush';
import { boat, building, type House, heightOf } from './building';
import { curtains, halllantern, painted, rays, screens } from './interior';
import { cloud, crane, disc, land, lotus, pine, plum, reeds, ridge, rock, streaks, wash, willow } from './nature';
import { HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, skyLantern, WIDTH, wide } from './stage';

/**
 * The picture reaches from -EDGE to EDGE, as x = 0 is its middle.
 */
const EDGE = WIDTH / 2;

/** The city of lamps behind the river; its palace stands in the middle. */
const TOWN: readonly House[] = [
  { x: -610, y: 420, wall: 100, roof: 'teal', floors: 2, taper: 0.76, lanterns: true },
  { x: -440, y: 428, wall: 84, roof: 'grey', timber: '#7A4A30' },
  { x: 452, y: 426, wall: 92, roof: 'red', lanterns: true },
  { x: 606, y: 424, wall: 74, roof: 'plum', floors: 4, taper: 0.9, high: 30, rise: 34, pearl: true },
  {
    x: 0,
    y: 408,
    wall: 168,
    roof: 'gold',
    floors: 3,
    taper: 0.76,
    high: 40,
    terrace: 26,
    rise: 44,
    bays: 5,
    lanterns: true,
    pearl: true,
  },
];
/** Sky lanterns above it, each with its size. */
const LANTERNS: readonly (readonly [x: number, y: number, size: number])[] = [
  [-250, 190, 15],
  [-330, 90, 10],
  [230, 100, 13],
  [330, 210, 17],
  [-90, 60, 9],
  [120, 40, 8],
  [430, 90, 10],
  [-470, 250, 12],
  [520, 300, 9],
  [-150, 260, 8],
];

/** Hills in the haze around the sun. */
function farHills(brush: Brush): void {
  // Each row makes a main peak and a lower shoulder to its right: -700, 230, 210 adds one at
  // -605.5 with 161 and 168. The seed contains x, so moving a hill also gives it another seed.
  for (const [x, height, half] of [
    [-700, 230, 210],
    [-470, 180, 190],
    [-260, 120, 160],
    [280, 130, 170],
    [500, 200, 190],
    [720, 240, 200],
  ])
    ridge(brush, {
      seed: `login${x}`,
      peaks: [
        [x, height, half],
        [x + half * 0.45, height * 0.7, half * 0.8],
      ],
      foot: 400,
      colours: ['#8A6A8C', '#C88A84', '#F2B27A'],
      opacity: 0.85,
    });
}

/** Clouds in the evening light. */
function clouds(brush: Brush): void {
  // The seed comes from the place in the list, so a cloud can be moved freely, but reordering the
  // rows swaps seeds.
  for (const [i, [x, y, width]] of [
    [-430, 200, 210],
    [-190, 128, 130],
    [300, 150, 190],
    [540, 236, 150],
    [-700, 120, 160],
    [720, 130, 170],
  ].entries())
    cloud(brush, `login${i}`, x, y, width, { fill: '#FCE0B0', line: '#C07A4A', opacity: 0.9 });
}

/** The hills at both sides, which leave the middle open. */
function nearHills(brush: Brush): void {
  // The peaks sink towards the middle, from 230 at -700 to 120 at -420; the second ridge does
  // nearly the same from the right.
  ridge(brush, {
    seed: 'login1',
    peaks: [
      [-700, 230, 220],
      [-560, 170, 160],
      [-420, 120, 130],
    ],
    foot: 440,
    colours: ['#2F5470', '#5E7A84', '#D69A78'],
    near: true,
  });
  ridge(brush, {
    seed: 'login2',
    peaks: [
      [690, 240, 220],
      [540, 170, 160],
      [400, 112, 130],
    ],
    foot: 440,
    colours: ['#2F5470', '#5E7A84', '#D69A78'],
    near: true,
  });
}

/** The far bank with its trees. */
function bank(brush: Brush): void {
  // The bank is highest in the middle, at 396, where the palace stands. It reaches down to 470,
  // past SHORE at 436, so that the river layer laid over it leaves no gap between land and water.
  land(
    brush,
    [
      [-EDGE, 418],
      [-400, 414],
      [0, 396],
      [400, 412],
      [EDGE, 416],
    ],
    470,
    ['#B59A6A', '#7E8458'],
    '#6A5A3A',
  );
  // Trees come after the land they stand on. The town is a later layer, so houses cover the trees
  // wherever the two overlap.
  pine(brush, 'l1', -168, 412, 92, true);
  pine(brush, 'l2', 168, 412, 92);
  willow(brush, 'l3', -340, 424, 100);
  willow(brush, 'l4', 338, 424, 100);
  plum(brush, 'l5', -524, 428, 84);
  plum(brush, 'l6', 528, 428, 84);
}

/** Where the river begins. */
const SHORE = 436;

/** The water, with the sun's way over it. */
function water(brush: Brush): void {
  wash(brush, -EDGE, SHORE, WIDTH, HEIGHT - SHORE, ['#F2B070', '#A87A7A', '#4A5A7E', '#2C3C60']);
  // The glow is centred on the shore line, so only its lower half falls on the water.
  const mirror = brush.createRadialGradient(0, SHORE, 10, 0, SHORE, 330);
  mirror.addColorStop(0, 'rgba(255,236,170,0.95)');
  mirror.addColorStop(1, 'rgba(255,214,140,0)');
  // The squeeze makes the round glow a tall one: its radius of 330 shrinks to about 205 sideways
  // and stays 330 downwards. The restore keeps the squeeze away from the waves, which are painted
  // next on the same brush.
  brush.save();
  brush.translate(0, SHORE);
  brush.scale(0.62, 1);
  brush.translate(0, -SHORE);
  brush.fillStyle = mirror;
  // 360 to each side is more than the radius of 330, where the glow has already faded to nothing,
  // so no straight edge shows.
  brush.fillRect(-360, SHORE, 720, HEIGHT - SHORE);
  brush.restore();
}

/** Small waves, which are bright where the sun falls on them, and the line of the far shore. */
function waves(brush: Brush): void {
  streaks(brush, 'login', -EDGE, SHORE + 8, WIDTH, HEIGHT - SHORE, '#2C3C60', 46, 0.3);
  const roll = dice('loginwaves');
  brush.lineCap = 'round';
  for (let i = 0; i < 300; i++) {
    // `t` stands for nearness to the viewer. Squaring it crowds the waves towards the far shore: t
    // = 0.5 lies only a quarter of the way down, with size 11.5 and line width 1.6.
    const t = roll();
    const y = SHORE + 8 + t * t * (HEIGHT - SHORE);
    const x = (roll() - 0.5) * WIDTH;
    const size = 5 + t * 13;
    // Falls from 1 at the middle to 0 at 300 units away, and Math.max keeps it from going negative
    // beyond that. At x = 150 it is 0.5, which gives the bright colour and an opacity of 0.53; the
    // bright colour ends at 225.
    const near = Math.max(0, 1 - Math.abs(x) / 300);
    brush.strokeStyle = fade(near > 0.25 ? '#FFF0B8' : '#F4CFA0', 0.28 + near * 0.5);
    brush.lineWidth = 1 + t * 1.2;
    brush.beginPath();
    brush.moveTo(x - size, y);
    // Two small humps side by side, from x - size to x + size.
    brush.quadraticCurveTo(x - size / 2, y - size * 0.55, x, y);
    brush.quadraticCurveTo(x + size / 2, y - size * 0.55, x + size, y);
    brush.stroke();
  }
  // Comes after the waves, so that the line of the shore stays unbroken.
  brush.strokeStyle = '#F3D9A0';
  brush.lineWidth = 4;
  brush.beginPath();
  brush.moveTo(-EDGE, SHORE);
  brush.lineTo(EDGE, SHORE);
  brush.stroke();
}

/** Lotus, rocks and reeds on the near shore. */
function nearShore(brush: Brush): void {
  lotus(brush, -500, 646, 22);
  lotus(brush, 470, 660, 24);
  lotus(brush, 330, 620, 14);
  rock(brush, 'l1', -610, 712, 120, '#4A5A74');
  rock(brush, 'l2', 620, 716, 140, '#4A5A74');
  // Rooted 4 units below the picture, so the feet of the reeds stay out of sight. The two clumps
  // start from the edges and leave the middle free.
  reeds(brush, 'l1', -EDGE, HEIGHT + 4, 380, 130, '#2A1620');
  reeds(brush, 'l2', EDGE - 380, HEIGHT + 4, 380, 130, '#2A1620');
}

/** The log-in screen: evening on the river before the city of lamps, seen between the stage curtains. */
export function loginScenery(): Scenery {
  const scene = 'login';
  // The town stands low, so that the title has the sun to itself.
  const low = (layer: SceneryLayer): SceneryLayer => ({ ...layer, y: layer.y - 44 });
  // Ends at 520, the height given to the sky layer below.
  const dusk = (brush: Brush) => wash(brush, -EDGE, 0, WIDTH, 520, ['#3C4A78', '#8A6A86', '#E08A62', '#F8C878']);
  const sun = (brush: Brush) => disc(brush, 0, 226, 164, '#FFE9A8', '#F6B45A', 2.8);
  // The houses are painted while the argument is worked out, before any halo is laid. With halos
  // added house by house, a later house would cover the glow of an earlier one.
  const town = (brush: Brush) =>
    glowing(
      brush,
      TOWN.flatMap((house) => building(brush, house)),
    );
  // The highest roof is the smallest y. The town layer starts 20 above it, so a taller house moves
  // the top of the layer by itself.
  const roofs = Math.min(...TOWN.map((house) => house.y - heightOf(house)));
  // The waves need the water under them, so the order counts.
  const river = (brush: Brush) => {
    water(brush);
    waves(brush);
  };
  // Both birds lie in the box from -300, 130 to -140, 200 that their layer is given; move the box
  // along with them.
  const cranes = (brush: Brush) => {
    crane(brush, -252, 168, 44);
    crane(brush, -196, 152, 34);
  };
  /** Every other lantern; the two halves rise at their own pace. */
  const lanterns = (half: 0 | 1) => {
    // Half 0 takes the even places of the list and half 1 the odd ones, five lanterns each. The
    // paint function is made once per half, and the half is also part of the layer's name, which
    // keeps the two apart.
    const paint = (brush: Brush) => {
      for (const [i, [x, y, size]] of LANTERNS.entries()) if (i % 2 === half) skyLantern(brush, x, y, size);
    };
    // Both halves have the same 22 in height but opposite sideways directions and different times,
    // so they don't move as one block.
    const drift = half ? { x: 16, y: 22, seconds: 19 } : { x: -12, y: 22, seconds: 25 };
    return wide(scene, `lanterns${half}`, paint, { depth: 0.4, drift }, -50, 420);
  };
  // The far and near hills, bank, town and river all pass through `low`, so they keep their places
  // against one another; raising just one would tear the shore apart. The boats and the near shore
  // have positions of their own and aren't shifted.
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'sky', dusk, { depth: 0 }, 0, 520),
      sheet(scene, 'sun', [-420, -190, 840, 840], sun, { depth: 0.02 }),
      low(wide(scene, 'far', farHills, { depth: 0.1 }, 130, 280)),
      wide(scene, 'clouds', clouds, { depth: 0.15, drift: { x: 34, y: 0, seconds: 70 } }, 20, 240),
      low(wide(scene, 'near', nearHills, { depth: 0.25 }, 180, 270)),
      low(wide(scene, 'bank', bank, {}, 290, 180)),
      low(wide(scene, 'town', town, {}, roofs - 20, 330)),
      low(wide(scene, 'river', river, {}, 430, 290)),
      sheet(scene, 'boat1', [-460, 470, 190, 110], (brush) => glowing(brush, [boat(brush, -365, 548, 150)]), {
        drift: { x: 70, y: 3, seconds: 46 },
      }),
      sheet(scene, 'boat2', [200, 440, 130, 80], (brush) => glowing(brush, [boat(brush, 262, 494, 84, true)]), {
        drift: { x: -50, y: 2, seconds: 54 },
      }),
      lanterns(0),
      lanterns(1),
      sheet(scene, 'cranes', [-300, 130, 160, 70], cranes, { depth: 0.2, drift: { x: 90, y: 12, seconds: 30 } }),
      wide(scene, 'shore', nearShore, { depth: 1.25 }, 560, 160),
      ...curtains(scene, '#B82A20', 1.25),
      paper(scene),
    ],
    places: { title: { x: 0, y: 215 }, form: { x: 0, y: -60 } },
  };
}

/** Evening lamps on a picture that keeps its day colours. */
function glowing(brush: Parameters<typeof wash>[0], lights: readonly Light[]): void {
  // The halo reaches 2.6 times the larger side: a light of 8 by 9 glows 23.4 units far. It fades
  // to full transparency at that distance, so the corners of the filled square stay invisible.
  for (const { x, y, w, h } of lights) {
    const reach = Math.max(w, h) * 2.6;
    const halo = brush.createRadialGradient(x, y, 0, x, y, reach);
    halo.addColorStop(0, fade('#FFD070', 0.62));
    halo.addColorStop(1, fade('#FFB050', 0));
    brush.fillStyle = halo;
    brush.fillRect(x - reach, y - reach, reach * 2, reach * 2);
  }
}

/** The waiting screen: the lit sheet of the shadow theatre, on which puppets can walk past. */
export function loadingScenery(): Scenery {
  const scene = 'loading';
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(
        scene,
        'sheet',
        (brush) => {
          // The lit sheet comes first, then rays, hills and clouds, each over the one before. The
          // hills keep to both sides and leave the middle open.
          screens(brush, 0, 600, '#FFF4CC', '#E0A458');
          rays(brush, 0, 330, 900, '#FFF8DC', 0.4, 18);
          const tone = ['#D9A76A', '#E2B77C', '#F0CF96'] as const;
          ridge(brush, {
            seed: 'load1',
            peaks: [
              [-470, 250, 230],
              [-300, 160, 170],
            ],
            foot: 560,
            colours: tone,
            near: false,
            opacity: 0.7,
          });
          ridge(brush, {
            seed: 'load2',
            peaks: [
              [470, 270, 230],
              [300, 170, 170],
            ],
            foot: 560,
            colours: tone,
            near: false,
            opacity: 0.7,
          });
          for (const [i, [x, y, width]] of [
            [-230, 190, 170],
            [260, 160, 200],
            [0, 110, 130],
          ].entries())
            cloud(brush, `load${i}`, x, y, width, { fill: '#FFF0CC', line: '#C89050', opacity: 0.8 });
        },
        { depth: 0 },
        0,
        600,
      ),
      wide(
        scene,
        'stage',
        (brush) => {
          // Used as the timber colour of both buildings, which are silhouettes here: the lights
          // they return are dropped, and no halo is painted.
          const shadow = '#6A3A1C';
          // The buildings are fainter than the trees, which follow at 0.6 and so seem nearer.
          brush.globalAlpha = 0.42;
          building(brush, { x: -250, y: 560, wall: 100, roof: 'grey', floors: 2, taper: 0.76, timber: shadow });
          building(brush, {
            x: 290,
            y: 560,
            wall: 66,
            roof: 'grey',
            floors: 4,
            taper: 0.9,
            timber: shadow,
            rise: 32,
            pearl: true,
          });
          brush.globalAlpha = 0.6;
          pine(brush, 'load', -420, 562, 150);
          plum(brush, 'load', 440, 562, 140);
          // Back to full strength before the boards, or the shadows would show through them.
          brush.globalAlpha = 1;
          // The boards start at 560 and are painted last, so they cover the feet of the trees at
          // 562.
          wash(brush, -EDGE, 560, WIDTH, 160, ['#8A3422', '#5A1E14', '#2E0E08']);
          brush.fillStyle = mix('#8A3422', '#FFB070', 0.2);
          brush.fillRect(-EDGE, 560, WIDTH, 5);
          // Moves the painted band down to 572. The shift isn't taken back, so whatever is added
          // after it in this callback lands 572 lower too.
          brush.translate(0, 572);
          painted(brush, 0, 42);
        },
        { depth: 0 },
        300,
        420,
      ),
      ...curtains(scene, '#C02C1E', 0.85),
      ...[-180, 180].map((x) =>
        sheet(scene, `lantern${x}`, [x - 90, 0, 180, 150], (brush) => halllantern(brush, x, -4, 20), { depth: 0 }),
      ),
      paper(scene),
    ],
    places: { title: { x: 0, y: 150 }, ground: { x: 0, y: -200 }, bar: { x: 0, y: -290 } },
  };
}
