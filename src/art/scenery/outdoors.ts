/*
 * Builds outdoor scenes as stacks of painted layers, from the sky at the back to a paper layer on
 * top. `outdoors` settles colours, defaults and mirroring once in a View; the layer functions read
 * it and hand a painter, with the box it needs, to `wide` or `sheet`. Random details come from
 * dice seeded with the scene's name, so the order of rolls inside a painter is part of the
 * picture. `battlefield` picks an entry of the table of fields by name or number and sends it
 * through `outdoors`.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, mix } from '../brush';
import { cloud, crane, disc, grass, land, reeds, ridge, river, streaks, wash } from './nature';
import { HEIGHT, type Light, paper, type Scenery, type SceneryLayer, sheet, skyLantern, WIDTH, wide } from './stage';
import { pair, place, type Thing } from './things';

/**
 * The middle of the picture is x = 0, so x runs from -EDGE to EDGE, while y counts down from 0 at
 * the top. Left and right partners can therefore be written with the same number and opposite
 * signs.
 */
const EDGE = WIDTH / 2;

/** Hour and weather: they give a scene its colours. */
export interface Air {
  /**
   * From the top down. Open water mixes its own shades from the last two entries, so a sky above a
   * lake or sea needs at least two. At night the sky layer ignores this list, but open water still
   * reads it.
   */
  readonly sky: readonly string[];
  /**
   * x is the place before mirroring. A radius of 0 has the same effect as no disc at all.
   */
  readonly disc?: readonly [x: number, y: number, r: number, light: string, deep: string];
  readonly far: readonly [string, string, string];
  readonly near: readonly [string, string, string];
  /**
   * From light to dark. The second entry goes into the tone handed to `land` for its line, so
   * there should be two or more; `ledges` also wants a third, and repeats the last one if it is
   * missing.
   */
  readonly ground: readonly string[];
  readonly streak: string;
  /**
   * Also the colour of the mist when the ground is a sea of clouds; `openWater` has its own
   * fallbacks if it is left out.
   */
  readonly cloud?: string;
  readonly cloudline?: string;
  /**
   * Swaps the sky for stars, strengthens the glow of the disc and keeps the cranes away. It is
   * also passed on as an option of the layers that are painted in day colours.
   */
  readonly night?: boolean;
  /** The sky of a night; its other colours are those of the day, darkened. */
  readonly heaven?: readonly string[];
  /**
   * Keeps out grass and cranes; `bare` stops the grass alone.
   */
  readonly snow?: boolean;
  /** Nothing grows here. */
  readonly bare?: boolean;
  /** Colour of wide water. */
  readonly deep?: string;
}

const AIRS = {
  day: {
    deep: '#2F7C86',
    sky: ['#B4C8AA', '#E2D9A2', '#F3DA9C'],
    disc: [370, 110, 36, '#F6AE62', '#EFA058'],
    far: ['#8FB0B0', '#BFD0B8', '#F0E4BE'],
    near: ['#2F7480', '#5E9A84', '#D6D296'],
    ground: ['#D3D598', '#B4C582', '#8FAE72'],
    streak: '#7F9C58',
  },
  amber: {
    deep: '#4A7C84',
    sky: ['#D9B27A', '#F0D49A', '#FBE6B4'],
    disc: [220, 150, 54, '#EE8A5A', '#DF6440'],
    far: ['#C8A47E', '#DDBE92', '#F4DCAC'],
    near: ['#4F8C8C', '#8FB09A', '#E6CC96'],
    ground: ['#EBD3A0', '#DDB87A', '#B88A4E'],
    streak: '#A06E34',
  },
  dusk: {
    deep: '#3A4A70',
    sky: ['#4A4A78', '#B0708A', '#F0A068', '#FAD08A'],
    disc: [-230, 180, 60, '#FFDC8A', '#F6A050'],
    far: ['#8A6A8C', '#C88A84', '#F2B27A'],
    near: ['#3A5470', '#7E7A84', '#E6A880'],
    ground: ['#D8A878', '#A88868', '#6A6054'],
    streak: '#5A4050',
    cloud: '#FCE0B0',
    cloudline: '#C07A4A',
  },
  night: {
    deep: '#2F6C86',
    sky: ['#B4C8AA', '#E2D9A2', '#F3DA9C'],
    disc: [300, 120, 44, '#FFF6D2', '#EFE0AE'],
    far: ['#8FB0B0', '#BFD0B8', '#F0E4BE'],
    near: ['#2F7480', '#5E9A84', '#C8CCA8'],
    ground: ['#CFCF9C', '#AEBC86', '#8AA074'],
    streak: '#6A7C58',
    night: true,
  },
  fog: {
    deep: '#5F9490',
    sky: ['#B8CCC0', '#DCE4CC', '#EFEAD0'],
    far: ['#A8C4BC', '#CCDCC8', '#EDEBD2'],
    near: ['#5F9490', '#94B8A6', '#DEE4C8'],
    ground: ['#D8DEBE', '#AEC6A4', '#7FA28C'],
    streak: '#5F8A80',
    cloud: '#F4F2DE',
    cloudline: '#8AA494',
  },
  snow: {
    deep: '#5A8098',
    sky: ['#9CB4C4', '#CCD8DA', '#EEE8DA'],
    disc: [330, 120, 34, '#F8E4C0', '#EFC898'],
    far: ['#A4B8C8', '#CCD8DC', '#EEEEE4'],
    near: ['#5A7C94', '#A8BEC8', '#EDEDE2'],
    ground: ['#F4F0E4', '#DCE2E0', '#A8BAC4'],
    streak: '#7E96A8',
    cloud: '#F8F4E8',
    cloudline: '#8EA0AC',
    snow: true,
  },
  sand: {
    deep: '#3F8C90',
    bare: true,
    sky: ['#E0A45C', '#F2CC84', '#FBE6B0'],
    disc: [-290, 130, 48, '#FFF0BC', '#F8CC74'],
    far: ['#D8A066', '#E8BE82', '#F8DEA6'],
    near: ['#B87842', '#DCA662', '#F2D294'],
    ground: ['#F2D494', '#E2B468', '#B47C3C'],
    streak: '#9A622A',
  },
  ember: {
    deep: '#4A3440',
    bare: true,
    sky: ['#4A2A3A', '#8E4438', '#D8804A', '#F0B070'],
    disc: [260, 160, 50, '#FFC070', '#E0582E'],
    far: ['#7A4A4A', '#A86A54', '#DC9A68'],
    near: ['#4A3A44', '#7A5650', '#C88860'],
    ground: ['#C48E62', '#96644A', '#5A3A32'],
    streak: '#3A1E1C',
    cloud: '#E8B88A',
    cloudline: '#8A4A3A',
  },
  dawn: {
    deep: '#4A8C96',
    sky: ['#A8C0C8', '#F0D4C0', '#FBE4BC'],
    disc: [-330, 150, 42, '#FFE6B0', '#F6B886'],
    far: ['#B4A8BC', '#E0C4C0', '#F8E0C4'],
    near: ['#4E8A8C', '#94B49C', '#EED4B0'],
    ground: ['#E4DEB0', '#BCCC92', '#8FB082'],
    streak: '#7E9C68',
    cloud: '#FCEEDC',
    cloudline: '#C49080',
  },
} satisfies Record<string, Air>;
/**
 * Because the table is checked with `satisfies` and not annotated as a Record, its keys stay known
 * one by one, and a misspelt air in a scene is a type error.
 */
type AirName = keyof typeof AIRS;

export interface Outdoors {
  readonly air: AirName | Air;
  /** Where the ground begins. */
  readonly horizon?: number;
  /** Height of the ridges at both sides; 0 leaves the view open. */
  readonly hills?: number;
  /** On the horizon, behind everybody. */
  readonly back?: readonly Thing[];
  /** Behind those: houses in which no lamp burns, whatever the hour. */
  readonly asleep?: readonly Thing[];
  /** Standing on the ground. */
  readonly things?: readonly Thing[];
  /** Shining by itself in the sky, whatever the hour. */
  readonly bright?: readonly Thing[];
  /** In front of everybody, dark. */
  readonly front?: readonly Thing[];
  /**
   * 'river' is painted across the land. The other three replace the land, and with it ledges,
   * path, grass and the reeds in front; 'lake' and 'sea' are drawn alike. 'clouds' also drops the
   * far hills and lets the sky reach the foot of the screen.
   */
  readonly water?: 'river' | 'lake' | 'sea' | 'clouds';
  /** Lanterns in the sky, and lamps along the path; left out, every night has them. */
  readonly lanterns?: boolean;
  /** Foot of the main thing: a path leads there from the lower edge over two ledges, lit at night. */
  readonly goal?: readonly [x: number, y: number];
  /** How many walk about, at night with lamps; 24 where there is a goal. */
  readonly people?: number;
  /**
   * Handed on unchanged with the finished scenery; left out, it becomes an empty record.
   */
  readonly places?: Scenery['places'];
  /** The side of the disc: 1 leaves it where it is, -1 mirrors it; left out, the scene's name decides. */
  readonly side?: 1 | -1;
}

/** What every part of a scene has to know of it. */
interface View {
  /**
   * Start of every dice seed here. Each painter adds a word of its own, such as 'stars' or 'far',
   * so a further roll in one painter leaves the others as they were. Renaming a scene redraws it.
   */
  readonly scene: string;
  readonly look: Outdoors;
  readonly air: Air;
  readonly horizon: number;
  readonly hills: number;
  readonly night: boolean;
  /** -1 mirrors the disc, and what moves in the sky. */
  readonly flip: 1 | -1;
}

/** The colours of the day, or a sky full of stars. */
function sky({ scene, air, horizon, look, night }: View): SceneryLayer {
  // A sea of clouds lets the sky shine through to the foot of the screen.
  const skyline = look.water === 'clouds' ? HEIGHT : horizon + 40;
  const paint = (brush: Brush) => {
    if (!night) {
      wash(brush, -EDGE, 0, WIDTH, skyline, air.sky);
      return;
    }
    wash(brush, -EDGE, 0, WIDTH, skyline, air.heaven ?? ['#141B40', '#28305F', '#5A5E94']);
    // A star takes three rolls: opacity between 0.25 and 0.85, then x, then y within the upper
    // 250. One roll more or less in the loop would move all the stars after it.
    const roll = dice(`${scene}stars`);
    for (let i = 0; i < 130; i++) {
      brush.fillStyle = fade('#FFF2D0', 0.25 + roll() * 0.6);
      brush.fillRect((roll() - 0.5) * WIDTH, roll() * 250, 1.6, 1.6);
    }
  };
  // The options leave out `night` because the painter has already chosen its night colours. Disc,
  // pool of light, cranes, sky lanterns and bright things do without it too.
  return wide(scene, 'sky', paint, { depth: 0 }, 0, skyline);
}

/** Sun or moon. */
function light({ scene, air, night, flip }: View): SceneryLayer[] {
  // Covers both a missing disc and one of radius 0, and lets the next line take the tuple apart.
  if (!air.disc?.[2]) return [];
  const [dx, y, radius, bright, deep] = air.disc;
  const x = dx * flip;
  const glow = night ? 6 : 4;
  // The sheet has to hold the glow as well as the disc, and `disc` gets the same factor. The moon
  // of 'night' has radius 44, so it reaches 44 * 6 = 264 and its sheet is 528 wide and high. If
  // the factors differed, the halo could end in a straight edge.
  const reach = radius * glow;
  const paint = (brush: Brush) => disc(brush, x, y, radius, bright, deep, glow);
  return [sheet(scene, 'disc', [x - reach, y - reach, reach * 2, reach * 2], paint, { depth: 0.02 })];
}

/** A row of hills in the haze. */
function farHills({ scene, air, horizon, night }: View): SceneryLayer {
  const paint = (brush: Brush) => {
    const roll = dice(`${scene}far`);
    for (let i = 0; i < 7; i++) {
      const x = (i - 3) * 250 + (roll() - 0.5) * 120;
      // The hills are lowest in the middle and rise to the sides: the factor is 0.6 for i = 3 and
      // 1.08 for i = 0 or 6. A roll of 150 thus gives a hill of 90 in the middle and 162 at the
      // border.
      const height = (90 + roll() * 120) * (0.6 + Math.abs(i - 3) * 0.16);
      const half = 120 + roll() * 80;
      ridge(brush, {
        seed: `${scene}far${i}`,
        peaks: [
          [x, height, half],
          [x + half * 0.55, height * 0.7, half * 0.8],
        ],
        foot: horizon + 16,
        colours: air.far,
        opacity: 0.7,
      });
    }
  };
  // The tallest hill stays below 210 * 1.08 = 226.8, which fits into the 230 above the horizon.
  // The 20 left below it take in the foot at 16. Larger heights above need a larger sheet here.
  return wide(scene, 'far', paint, { depth: 0.1, night }, horizon - 230, 250);
}

function clouds({ scene, air, horizon, night, flip }: View): SceneryLayer {
  const tint = { fill: air.cloud, line: air.cloudline };
  const paint = (brush: Brush) => {
    const roll = dice(`${scene}clouds`);
    for (let i = 0; i < 6; i++)
      cloud(brush, `${scene}${i}`, (i - 2.5) * 290 + (roll() - 0.5) * 110, horizon - 130 - roll() * 130, 120 + roll() * 100, {
        ...tint,
        opacity: 0.88,
      });
  };
  // Mirrored together with the disc, so that a flipped scene also has its clouds going the other
  // way.
  const drift = { x: 30 * flip, y: 0, seconds: 60 };
  return wide(scene, 'clouds', paint, { depth: 0.15, night, drift }, Math.max(0, horizon - 340), 260);
}

/** The ridges at both sides. */
function nearHills({ scene, air, horizon, hills, night }: View): SceneryLayer {
  const paint = (brush: Brush) => {
    const roll = dice(`${scene}near`);
    // `hills` scales the height and leaves the width alone, so low hills become flat rather than
    // small. The factor from the dice lies between 0.9 and 1.1. Left and right ridge share one row
    // of rolls, the left taking the first three.
    const near = (x: number, height: number, half: number): [number, number, number] => [
      x,
      height * hills * (0.9 + roll() * 0.2),
      half,
    ];
    ridge(brush, {
      seed: `${scene}l`,
      peaks: [near(-690, 236, 230), near(-540, 168, 150), near(-420, 120, 120)],
      foot: horizon + 26,
      colours: air.near,
      near: true,
    });
    ridge(brush, {
      seed: `${scene}r`,
      peaks: [near(690, 240, 230), near(530, 176, 150), near(410, 114, 120)],
      foot: horizon + 26,
      colours: air.near,
      near: true,
    });
  };
  // Low hills keep the sheet of normal ones; higher ones get more room. With hills of 1.3 and the
  // horizon at 330 it is 325 above the horizon, so the sheet starts at 5 and ends at 360, a little
  // below the foot of the ridges at 356.
  const height = 250 * Math.max(1, hills);
  return wide(scene, 'near', paint, { depth: 0.25, night }, Math.max(0, horizon - height), height + 30);
}

/** Fine lines that lie over the ground. */
function scratches(brush: Brush, { scene, air, horizon }: View): void {
  const scratch = dice(`${scene}scratch`);
  brush.strokeStyle = fade(air.streak, 0.2);
  brush.lineWidth = 1.2;
  // All 90 lines go into one path with one stroke. Where they cross, the thin colour is laid down
  // once, whereas separate strokes would leave darker spots.
  brush.beginPath();
  for (let i = 0; i < 90; i++) {
    const [x, y, long] = [(scratch() - 0.5) * WIDTH, horizon + 16 + scratch() * (HEIGHT - horizon), 20 + scratch() * 70];
    brush.moveTo(x, y);
    brush.quadraticCurveTo(x + long / 2, y - 2.5, x + long, y);
  }
  brush.stroke();
}

/** A river across the scene, near the horizon. */
function stream(brush: Brush, { scene, horizon }: View): void {
  // Both ends lie 30 beyond the edges of the picture, so the river runs out of view instead of
  // stopping at the border.
  river(
    brush,
    scene,
    [
      [-EDGE - 30, horizon + 74],
      [-420, horizon + 50],
      [-80, horizon + 62],
      [280, horizon + 44],
      [EDGE + 30, horizon + 70],
    ],
    42,
  );
}

/** The land on which everything stands, or open water. */
function ground(view: View): SceneryLayer {
  const { scene, look, air, horizon, night } = view;
  const isClouds = look.water === 'clouds';
  const paint = (brush: Brush) => {
    // Flooded scenes end here, so a goal in such a scene gets neither ledges nor path from this
    // painter.
    if (isFlooded(look)) return openWater(brush, scene, horizon, isClouds, air);
    land(
      brush,
      [
        [-EDGE, horizon + 4],
        [-420, horizon - 6],
        [-60, horizon + 4],
        [300, horizon - 5],
        [EDGE, horizon + 4],
      ],
      HEIGHT,
      air.ground,
      mix(air.ground[1], '#3A2A1A', 0.4),
    );
    // The order matters from here on. Ledges fill the ground down to the lower edge and would bury
    // streaks, scratches and river if they came later. The path comes after the river so that it
    // crosses over it, and the grass grows over both.
    if (look.goal) ledges(brush, horizon, air);
    streaks(brush, scene, -EDGE, horizon + 14, WIDTH, HEIGHT - horizon - 40, air.streak, 60, 0.2);
    scratches(brush, view);
    if (look.water === 'river') stream(brush, view);
    if (look.goal) path(brush, scene, look.goal, air);
    if (!air.snow && !air.bare)
      grass(brush, scene, -EDGE, horizon + 20, WIDTH, HEIGHT - horizon - 30, 64, mix('#4E7F4A', air.streak, 0.3));
  };
  // Land rises no more than 6 above the horizon, so 14 is enough. Cloud banks tower over it and
  // get 90: with the horizon at 330 the sheet starts at 240 instead of 316.
  const above = isClouds ? 90 : 14;
  return wide(scene, 'ground', paint, { night }, horizon - above, HEIGHT - horizon + above);
}
const isFlooded = ({ water }: Outdoors): boolean => water === 'lake' || water === 'sea' || water === 'clouds';

/** Light pools where the figures stand, most of all at night. */
function pool({ scene, night }: View): SceneryLayer {
  const paint = (brush: Brush) => {
    // Drawn as a circle around 0, 0 and flattened by the transform, which also applies to the
    // gradient when it fills. The radius of 620 becomes 620 * 0.3 = 186 in height, so the pool
    // spans 500 - 186 = 314 to 686, just the sheet given below. It does not follow the horizon.
    const glow = brush.createRadialGradient(0, 0, 20, 0, 0, 620);
    glow.addColorStop(0, fade(night ? '#A8A8E0' : '#FFF2C4', night ? 0.42 : 0.46));
    glow.addColorStop(1, fade(night ? '#8A8ACC' : '#FFF2C4', 0));
    // Move first, then flatten: the other way round the 500 would shrink to 150 as well, and the
    // light would lie in the sky.
    brush.translate(0, 500);
    brush.scale(1, 0.3);
    brush.fillStyle = glow;
    brush.fillRect(-620, -620, 1240, 1240);
  };
  return wide(scene, 'light', paint, {}, 314, 372);
}

/** How far some things reach beyond their size: above their place, in parts of it, and below. */
const TALL: Partial<Record<Thing[0], number>> = { palace: 1.9, tower: 3.6 };
/**
 * Shares of the size, like those above; a kind that is not listed gets a flat 24 below its place.
 * A ring of size 440 at 506 therefore needs the sheet down to 506 + 66 = 572. A new kind that
 * hangs low or stands tall belongs in these tables, or its sheet may be too small.
 */
const DEEP: Partial<Record<Thing[0], number>> = { isle: 0.6, ring: 0.15, moonpool: 0.16, kite: 3 };
/** The floors of a slim pagoda are as high as those of a wide one. */
const LEAST: Partial<Record<Thing[0], number>> = { tower: 210 };

/** A sheet just large enough for the things on it. */
function sheetOf({ scene, night }: View, name: string, things: readonly Thing[], depth: number, lit = true): SceneryLayer {
  // Leaves 40 of air above the reckoned top. The palace of size 170 at 352 gives 352 - 323 - 40 =
  // -11. A tower of size 50 at 336 would count 180, less than the 210 it needs at least, so its
  // top is 336 - 210 - 40 = 86.
  const tops = things.map(([kind, , y, size]) => y - Math.max(size * (TALL[kind] ?? 1.6), LEAST[kind] ?? 0) - 40);
  const feet = things.map(([kind, , y, size]) => y + (kind in DEEP ? size * DEEP[kind]! : 24));
  // The limits keep things that are mostly out of view from asking for a huge sheet. `things` must
  // not be empty: the smallest of no numbers is Infinity, which is why callers check the length
  // first.
  const top = Math.max(-60, Math.min(...tops));
  const bottom = Math.min(HEIGHT + 20, Math.max(...feet));
  const paint = (brush: Brush): Light[] => {
    const lights = place(brush, `${scene}${name}`, things);
    // Sleeping houses are painted like all others; what they lack is the list of lights handed on
    // with the painting.
    return lit ? lights : [];
  };
  return wide(scene, name, paint, { depth, night }, top, bottom - top);
}

/** Things and people on the ground. */
function crowd(view: View): SceneryLayer[] {
  const { scene, look, horizon, night } = view;
  // The default applies to a missing value alone, so a scene with a goal can still ask for 0 and
  // have empty streets, as 'curfew' does.
  const { goal, people = goal ? 24 : 0 } = look;
  // A new array, because lamps are pushed onto it and it may be sorted, while lists such as
  // `highstreet` are shared between scenes.
  const things = [...(look.things ?? []), ...walkers(scene, horizon, goal, people, night)];
  // Pushed before the sorting, so the lamps take their place by depth among the walkers. Without
  // people nothing is sorted, and things keep the order in which the scene lists them.
  if (goal && night && look.lanterns !== false) things.push(...pathLamps(goal));
  // Who stands nearer hides who stands further away.
  if (people) things.sort(([, , a], [, , b]) => a - b);
  return things.length ? [sheetOf(view, 'things', things, 1)] : [];
}

function cranes({ scene, flip }: View): SceneryLayer {
  const paint = (brush: Brush) => {
    crane(brush, -330 * flip, 130, 40, flip < 0);
    crane(brush, -330 * flip + 52, 114, 30, flip < 0);
  };
  const drift = { x: 80 * flip, y: 10, seconds: 30 };
  // The box is tied to the first crane and has room for the second, 52 to its right: unmirrored it
  // spans x from -390 to -240. If a crane moves or grows, the box must follow.
  return sheet(scene, 'cranes', [-330 * flip - 60, 90, 150, 80], paint, { depth: 0.2, drift });
}

/** One of two groups of sky lanterns, which rise at their own pace. */
function lanterns({ scene }: View, group: 0 | 1): SceneryLayer {
  const paint = (brush: Brush) => {
    const spot = dice(`${scene}lanterns${group}`);
    for (let i = 0; i < 6; i++) skyLantern(brush, (i - 2.5) * 230 + (spot() - 0.5) * 150, 60 + spot() * 170, 8 + spot() * 8);
  };
  // Unequal seconds and opposite sideways drift keep the two groups from moving as one block. That
  // is also why they are two layers.
  const drift = group ? { x: 14, y: 18, seconds: 17 } : { x: -12, y: 18, seconds: 23 };
  return wide(scene, `lanterns${group}`, paint, { depth: 0.3, drift }, 0, 300);
}

/** What stands before everybody: reeds on land, and things of the scene's own. */
function front({ scene, look, night }: View): SceneryLayer {
  const paint = (brush: Brush): Light[] => {
    if (!isFlooded(look)) {
      reeds(brush, `${scene}l`, -EDGE, HEIGHT + 4, 330, 84, '#3A1E12');
      reeds(brush, `${scene}r`, EDGE - 330, HEIGHT + 4, 330, 84, '#3A1E12');
    }
    return place(brush, `${scene}front`, look.front ?? []);
  };
  // A fixed band from 520 to 720, whatever the horizon: things listed in `front` have to fit into
  // it.
  return wide(scene, 'front', paint, { depth: 1.25, night }, 520, 200);
}

/** A scene under the open sky, put together from parts by name. */
export function outdoors(scene: string, look: Outdoors): Scenery {
  // A scene may name one of the shared airs or bring its own, which then has to keep the rules of
  // `Air` itself.
  const air: Air = typeof look.air === 'string' ? AIRS[look.air] : look.air;
  const { horizon = 330, hills = 1, bright = [], back = [], asleep = [] } = look;
  const night = air.night ?? false;
  // Without a given side the first roll for the name decides: below 0.5 the scene is mirrored.
  // 'curfew' and 'windows' both set 1, so their moon stands on the same side although the names
  // differ.
  const flip = look.side ?? (dice(scene)() < 0.5 ? -1 : 1);
  const view: View = { scene, look, air, horizon, hills, night, flip };
  // `void` drops the lights that `place` returns, so the painter hands on none; these things show
  // just the colours they are painted in.
  const shine = (brush: Brush) => void place(brush, scene, bright);
  // From back to front, so a later entry covers an earlier one. Parts a scene does without are
  // spread in as empty arrays. For the lanterns `??` matters: an explicit false keeps them out of
  // a night, and true hangs them in a day.
  const layers = [
    sky(view),
    ...light(view),
    ...(look.water === 'clouds' ? [] : [farHills(view)]),
    clouds(view),
    ...(hills > 0 ? [nearHills(view)] : []),
    ground(view),
    pool(view),
    ...(bright.length ? [wide(scene, 'bright', shine, { depth: 0.1 }, 0, 400)] : []),
    ...(asleep.length ? [sheetOf(view, 'asleep', asleep, 0.9, false)] : []),
    ...(back.length ? [sheetOf(view, 'back', back, 0.9)] : []),
    ...crowd(view),
    ...(night || air.snow ? [] : [cranes(view)]),
    ...((look.lanterns ?? night) ? [lanterns(view, 0), lanterns(view, 1)] : []),
    front(view),
    paper(scene, night),
  ];
  return { key: scene, width: WIDTH, height: HEIGHT, layers, places: look.places ?? {} };
}

/** Where the path to `goal` runs at a height, and half its width there. */
function pathAt([x, y]: readonly [number, number], at: number): { x: number; half: number } {
  // 0 at the goal and 1 at the lower edge. The clamp lets callers ask a little beyond both ends,
  // and spares the power below a negative base, which would give NaN. The goal has to lie above
  // HEIGHT, or the division fails.
  const near = Math.min(1, Math.max(0, (at - y) / (HEIGHT - y)));
  // The path swings back towards the middle as it comes nearer. For a goal at x = 200 it starts
  // there with a half width of 13; at the lower edge it is at 200 * 0.3 - 43.8, about 16, with a
  // half width of 131. Path, gravel, walkers and lamps all ask here, so they stay together when
  // the curve changes.
  return { x: x * (1 - near * 0.7) + Math.sin(near * 4.4) * 46 * near, half: 13 + 118 * near ** 1.25 };
}

/** Two soft steps in the ground, each a little lighter at its edge. */
function ledges(brush: Brush, horizon: number, air: Air): void {
  const [light, mid, deep] = [0, 1, 2].map((i) => air.ground[Math.min(i, air.ground.length - 1)]);
  // The upper ledge first, because each is filled down to the lower edge and the second has to
  // cover part of the first. `lean` turns the second slope round, so the two edges do not run
  // parallel.
  for (const [i, share] of [0.24, 0.56].entries()) {
    const y = horizon + (HEIGHT - horizon) * share;
    const lean = i ? -1 : 1;
    const edge = [
      [-EDGE, y - 14 * lean],
      [-470, y + 12 * lean],
      [-80, y - 6 * lean],
      [360, y + 14 * lean],
      [EDGE, y - 10 * lean],
    ] as const;
    const colours = [mix(i ? mid! : light!, '#FFF6D0', 0.3), mix(mid!, deep!, i * 0.4), deep!];
    land(brush, edge, HEIGHT, colours, mix(deep!, '#3A2A1A', 0.35));
  }
}

/** Trodden pale, wider towards whoever looks on. */
function path(brush: Brush, scene: string, goal: readonly [number, number], air: Air): void {
  const [, top] = goal;
  const steps = 24;
  const tone = mix(air.ground[0], '#FFF3D2', 0.55);
  // Two passes over the same shape: a dark one a tenth wider, then the pale one on top, which
  // leaves a soft rim. It is 1.3 wide at the goal and about 13 at the lower edge.
  for (const [wide, colour] of [
    [1.1, fade(mix(air.ground.at(-1)!, '#5A3A1A', 0.4), 0.42)],
    [1, tone],
  ] as const) {
    brush.fillStyle = colour;
    brush.beginPath();
    for (const side of [-1, 1])
      for (let i = 0; i <= steps; i++) {
        // Down the left side, then back up the right one, so that the outline is a single loop;
        // two runs downward would cross over and fill wrongly. The 6 beyond HEIGHT hide the end of
        // the path below the screen.
        const y = top + (HEIGHT + 6 - top) * (side < 0 ? i / steps : 1 - i / steps);
        const { x, half } = pathAt(goal, y);
        brush.lineTo(x + side * half * wide, y);
      }
    brush.closePath();
    brush.fill();
  }
  const roll = dice(`${scene}gravel`);
  brush.fillStyle = fade(mix(air.ground.at(-1)!, '#6A4A2A', 0.3), 0.34);
  brush.beginPath();
  for (let i = 0; i < 90; i++) {
    // The power pushes the stones towards the viewer, where the path is wide: a roll of 0.5 lands
    // at 0.62 of the way down. Sideways they stay within 0.85 of the half width.
    const y = top + roll() ** 0.7 * (HEIGHT - top);
    const { x, half } = pathAt(goal, y);
    const [px, size] = [x + (roll() - 0.5) * 1.7 * half, 1 + half * 0.05];
    // Starts a new piece of path where the ellipse begins. Without it a line would join each stone
    // to the next.
    brush.moveTo(px + size * 2, y);
    brush.ellipse(px, y, size * 2, size * 0.7, 0, 0, Math.PI * 2);
  }
  brush.fill();
}

/** People on the way to the goal and beside it, smaller the further away. */
function walkers(scene: string, horizon: number, goal: Outdoors['goal'], count: number, night: boolean): Thing[] {
  const roll = dice(`${scene}people`);
  const top = Math.max(horizon, goal?.[1] ?? 0) + 18;
  return Array.from({ length: count }, (_, i): Thing => {
    // Everybody gets a slice of the distance and a random spot in it, so the crowd is spread
    // without gaps or clumps. A count of 0 never comes to this division, as the array is then
    // empty.
    const near = (i + roll()) / count;
    // The power gathers people further off: halfway through the crowd, y is about 0.41 of the way.
    // The nearest stay 60 above the lower edge.
    const y = top + near ** 1.3 * (HEIGHT - 60 - top);
    // One in three walks on the path, the rest are strewn over the whole width. Half of 1.5 times
    // 0.66 is 0.495 of WIDTH to either side, so even the outermost stand inside the picture.
    const { x, half } = goal && i % 3 === 0 ? pathAt(goal, y) : { x: 0, half: WIDTH * 0.66 };
    const at = x + (roll() - 0.5) * 1.5 * half;
    // Sizes grow from 22 to 58 with nearness. At night those with an odd index carry a lamp, 12
    // out of 24.
    return ['person', at, y, 22 + near * 36, night && i % 2 ? 'lamp' : undefined];
  });
}

const pathLamps = (goal: readonly [number, number]): Thing[] =>
  [0.06, 0.26, 0.54].flatMap((near): Thing[] => {
    // Three pairs, one lamp on either side, standing clear of the path by 14 and a little more the
    // nearer they are. Their sizes come to about 38, 52 and 72.
    const y = goal[1] + near * (HEIGHT - goal[1]);
    const { x, half } = pathAt(goal, y);
    return [-1, 1].map((side): Thing => ['standlamp', x + side * (half + 14 + near * 20), y, 34 + near * 70]);
  });

/** Wide water to the foot of the screen, or a sea of clouds. */
function openWater(brush: Brush, scene: string, horizon: number, clouds: boolean, air: Air): void {
  const roll = dice(`${scene}water`);
  if (clouds) {
    // The mist starts fully transparent at the horizon, so the sky behind shows through and no
    // edge is seen.
    const mist = air.cloud ?? '#F6EAD0';
    wash(brush, -EDGE, horizon - 14, WIDTH, HEIGHT - horizon + 14, [
      fade(air.sky[air.sky.length - 1], 0),
      mist,
      mix(mist, air.cloudline ?? '#A07A50', 0.22),
    ]);
    for (let row = 0; row < 5; row++) {
      // Rows go from far to near, each painted over the one before and larger, from 210 to 346.
      // Odd rows are shifted by 130, about half the gap of 270, so their clouds cover the openings
      // behind.
      const y = horizon + 50 + row * 82;
      for (let i = 0; i < 7; i++)
        cloud(brush, `${scene}${row}${i}`, (i - 3) * 270 + (row % 2 ? 130 : 0) + (roll() - 0.5) * 60, y, 210 + row * 34, {
          fill: air.cloud ?? '#FBF0D8',
          line: air.cloudline,
          opacity: 0.95,
        });
    }
    return;
  }
  const { deep = '#2F7C86' } = air;
  // The sky's lowest colours, taken up by the water: little changed at the horizon, then giving
  // way to `deep`.
  const [low, mid] = [air.sky[air.sky.length - 1], air.sky[air.sky.length - 2]];
  wash(brush, -EDGE, horizon, WIDTH, HEIGHT - horizon, [
    mix(low, deep, 0.12),
    mix(mid, deep, 0.4),
    deep,
    mix(deep, '#0A1830', 0.25),
  ]);
  streaks(brush, scene, -EDGE, horizon + 8, WIDTH, HEIGHT - horizon, mix(deep, '#0A2030', 0.3), 50, 0.24);
  brush.lineCap = 'round';
  for (let i = 0; i < 300; i++) {
    const t = roll();
    // Squaring `t` crowds the waves near the horizon, where they are also small: 0.5 puts one a
    // quarter of the way down, with a size of 11.5. The same `t` sets place, size and line width,
    // which makes the distance believable.
    const [x, y, size] = [(roll() - 0.5) * WIDTH, horizon + 8 + t * t * (HEIGHT - horizon), 5 + t * 13];
    brush.strokeStyle = fade('#F8F0D0', 0.34 + roll() * 0.3);
    brush.lineWidth = 1 + t * 1.2;
    brush.beginPath();
    brush.moveTo(x - size, y);
    brush.quadraticCurveTo(x - size / 2, y - size * 0.55, x, y);
    brush.quadraticCurveTo(x + size / 2, y - size * 0.55, x + size, y);
    brush.stroke();
  }
  brush.strokeStyle = fade('#F6E8BC', 0.8);
  brush.lineWidth = 3;
  brush.beginPath();
  brush.moveTo(-EDGE, horizon);
  brush.lineTo(EDGE, horizon);
  brush.stroke();
}

/**
 * Written out rather than with `pair`, since the two camps differ in colour and the smaller tent
 * stands to the right of the larger on both sides.
 */
const camp = (one: string, other: string): Thing[] => [
  ['tent', -210, 344, 50, one],
  ['tent', -142, 346, 38, one],
  ['flag', -290, 352, 62, one],
  ['tent', 210, 344, 50, other],
  ['tent', 278, 348, 38, other],
  ['flag', 340, 352, 62, other],
];
/**
 * First in the lists that hold it, so that it lies under everything else. Its y of 506 is larger
 * than that of the trees, so sorting by y would lay it over them; these scenes have no people and
 * are not sorted.
 */
const ring: Thing = ['ring', 0, 506, 440];

/** The capital: the regent's palace, and two rows of houses at its feet. */
const regent: Thing = ['palace', 0, 352, 170];
/**
 * Stands higher up than the palace at 352, and therefore further off. In 'windows' it comes before
 * `regent` in the list so that the palace covers it.
 */
const backstreet: readonly Thing[] = [
  ...pair('tower', 700, 336, 50, 'plum'),
  ...pair('inn', 450, 340, 66, 'teal'),
  ...pair('house', 345, 338, 62, 'plum'),
];
/**
 * Stands below the foot of the palace. In 'windows' these houses are things on the ground, sorted
 * among walkers and lamps; in 'curfew' they sleep in one layer with the back street, listed after
 * it to be painted in front.
 */
const highstreet: readonly Thing[] = [
  ...pair('inn', 640, 376, 104, 'red'),
  ...pair('house', 500, 374, 92),
  ...pair('inn', 372, 372, 88, 'green'),
  ...pair('house', 252, 368, 78, 'teal'),
];

/** Places to fight in. The middle stays quiet, the sides tell where one is. */
const FIELDS: Record<string, Outdoors> = {
  plain: {
    air: 'amber',
    back: camp('#3E7FA8', '#C8402C'),
    things: [ring, ...pair('pine', 596, 374, 140), ['rock', -610, 398, 56], ['rock', 602, 396, 60]],
  },
  shallows: {
    air: 'night',
    water: 'river',
    back: [
      ['tower', -330, 340, 44],
      ['wall', 330, 342, 220],
    ],
    things: [ring, ...pair('willow', 600, 380, 150), ['boat', 420, 404, 70]],
  },
  riverbank: {
    air: 'day',
    water: 'river',
    back: [
      ['house', -300, 338, 60],
      ['inn', 330, 340, 60, 'red'],
    ],
    things: [ring, ...pair('willow', 590, 392, 150), ['boat', -60, 396, 74], ['bush', -470, 424, 46]],
  },
  street: {
    air: 'day',
    hills: 0.7,
    back: [
      ['inn', -430, 366, 110],
      ['house', -230, 356, 80, 'green'],
      ['archway', 0, 352, 110],
      ['house', 226, 356, 80, 'red'],
      ['inn', 430, 366, 110, 'plum'],
    ],
    things: [ring, ...pair('lamppost', 560, 424, 70), ...pair('plum', 640, 420, 140)],
  },
  garden: {
    air: 'dawn',
    back: [['inn', -320, 346, 74, 'plum'], ['tower', 300, 344, 40, 'red'], ...pair('bush', 180, 348, 44, '#F2A9B4')],
    things: [ring, ...pair('plum', 580, 400, 190), ...pair('bush', 470, 410, 56, '#F2A9B4')],
  },
  furnaces: {
    air: 'ember',
    back: [
      ['furnace', -330, 346, 66],
      ['furnace', -230, 342, 46, 'cold'],
      ['furnace', 250, 342, 50, 'cold'],
      ['furnace', 350, 348, 70],
      ['wall', 0, 344, 220, '#6A5A54'],
    ],
    things: [ring, ...pair('rock', 590, 404, 110, '#5A4A4A'), ['stele', 500, 392, 74], ['anvil', -496, 408, 54]],
  },
  dunes: {
    air: 'sand',
    hills: 0.5,
    back: [
      ['wall', -270, 344, 200, '#D0A468'],
      ['tower', 290, 344, 38, 'gold'],
      ['tent', 80, 344, 46, '#B8402C'],
    ],
    things: [ring, ...pair('rock', 600, 402, 90, '#C8884A'), ['moonpool', -480, 392, 130], ['tent', 500, 396, 90, '#C08A2C']],
  },
  marsh: {
    air: 'fog',
    water: 'river',
    back: [
      ['house', -330, 340, 56],
      ['house', 340, 340, 60, 'teal'],
    ],
    things: [
      ring,
      ...pair('willow', 600, 396, 160),
      ['reeds', -430, 412, 70, '#5F7A5A'],
      ['reeds', 440, 412, 70, '#5F7A5A'],
      ['lotus', -120, 388, 12],
      ['lotus', 180, 386, 12],
    ],
  },
  steppe: {
    air: 'snow',
    back: [
      ['yurt', -300, 346, 90],
      ['yurt', -190, 342, 60],
      ['yurt', 300, 346, 94],
      ['flag', 196, 348, 70, '#3E8FA0'],
    ],
    things: [ring, ...pair('pine', 606, 394, 150), ['fire', -470, 408, 46], ['rock', 480, 404, 70, '#8AA0B0']],
  },
  harbour: {
    air: 'day',
    hills: 0.6,
    back: [
      ['wreck', -340, 344, 120],
      ['wreck', -230, 342, 90],
      ['wreck', 250, 342, 100],
      ['wreck', 360, 346, 130],
    ],
    things: [ring, ...pair('rock', 600, 404, 110), ['boat', -500, 412, 130], ['lamppost', 496, 416, 70]],
  },
  cliff: {
    air: 'amber',
    hills: 1.25,
    back: [['archway', 0, 346, 120, 'teal'], ...pair('standlamp', 140, 348, 54), ...pair('stele', 260, 350, 60)],
    things: [ring, ...pair('pine', 590, 392, 170), ...pair('drum', 470, 408, 66)],
  },
  tower: {
    air: 'night',
    hills: 0.8,
    back: [
      ['tower', 0, 344, 76, 'grey'],
      ['wall', -260, 346, 280],
      ['wall', 260, 346, 280],
    ],
    things: [ring, ...pair('cage', 560, 412, 70), ...pair('standlamp', 450, 408, 70)],
  },
  palace: {
    air: 'night',
    hills: 0.5,
    back: [
      ['palace', 0, 346, 150],
      ['wall', -330, 350, 330, '#A8503C'],
      ['wall', 330, 350, 330, '#A8503C'],
    ],
    things: [ring, ...pair('standlamp', 520, 406, 84), ...pair('pine', 640, 406, 150)],
    lanterns: true,
  },
  arena: {
    air: 'amber',
    hills: 0.7,
    back: [['stage', 0, 372, 340], ...pair('flag', 250, 360, 100), ...pair('inn', 400, 356, 90, 'red')],
    things: [ring, ...pair('drum', 560, 416, 96), ...pair('flag', 650, 420, 130, '#3E7FA8')],
  },
  valley: {
    air: 'fog',
    hills: 1.3,
    back: [['archway', 0, 346, 110, 'grey'], ...pair('standlamp', 150, 350, 60), ...pair('stele', 270, 350, 70)],
    things: [ring, ...pair('bamboo', 560, 402, 190), ...pair('bamboo', 650, 412, 210), ...pair('rock', 470, 410, 70)],
  },
  isles: {
    air: 'dawn',
    hills: 0,
    back: [
      ['isle', -400, 200, 190],
      ['isle', 420, 230, 210, 'gold'],
      ['isle', -150, 270, 90, 'bare'],
      ['isle', 190, 150, 100, 'bare'],
    ],
    things: [ring, ...pair('plum', 600, 404, 160), ...pair('standlamp', 480, 408, 70)],
  },
  lampgrave: {
    air: 'night',
    hills: 1.1,
    back: [
      ['standlamp', -340, 348, 54],
      ['stele', -260, 350, 50],
      ['standlamp', -180, 348, 44],
      ['stele', 0, 350, 84],
      ['standlamp', 180, 348, 44],
      ['stele', 260, 350, 50],
      ['standlamp', 340, 348, 54],
    ],
    things: [ring, ...pair('standlamp', 470, 412, 90), ...pair('pine', 620, 404, 160)],
  },
  shrine: {
    air: 'dusk',
    back: [
      ['inn', 0, 352, 120, 'red'],
      ...pair('standlamp', 150, 354, 66),
      ...pair('standlamp', 230, 356, 74),
      ...pair('standlamp', 320, 360, 84),
    ],
    things: [ring, ...pair('pine', 600, 400, 170), ...pair('urn', 470, 412, 60)],
  },
  lanternstreet: {
    air: 'night',
    hills: 0.6,
    back: [
      ['inn', -400, 362, 120, 'red'],
      ['house', -220, 354, 84],
      ['stage', 0, 364, 220],
      ['house', 220, 354, 84],
      ['inn', 400, 362, 120, 'green'],
    ],
    things: [ring, ...pair('lamppost', 520, 416, 90), ...pair('lamppost', 640, 432, 100)],
    lanterns: true,
  },
  meadow: {
    air: 'dawn',
    back: [
      ['kite', -330, 160, 34],
      ['kite', 300, 130, 40, '#3E8FA0'],
      ['kite', -90, 110, 22, '#E0AA3E'],
      ['house', 340, 344, 60],
    ],
    things: [ring, ...pair('willow', 600, 396, 150), ...pair('bush', 470, 410, 54, '#F0B84A')],
  },
  puppets: {
    air: 'ember',
    hills: 0.8,
    back: [
      ['stage', 0, 366, 280, '#8A4A86'],
      ['wall', -320, 350, 220, '#7A6A60'],
      ['wall', 320, 350, 220, '#7A6A60'],
      ['tower', -230, 346, 40, 'plum'],
      ['tower', 230, 346, 40, 'plum'],
    ],
    things: [ring, ...pair('cage', 540, 412, 74), ...pair('drum', 650, 420, 84)],
  },
  /** No lamp may burn but the regent's own. */
  curfew: {
    air: 'night',
    hills: 0.5,
    goal: [0, 352],
    people: 0,
    asleep: [...backstreet, ...highstreet],
    back: [regent],
    lanterns: false,
    side: 1,
  },
  /** The same streets, once there is a light in every window. */
  windows: { air: 'night', hills: 0.5, goal: [0, 352], back: [...backstreet, regent], things: highstreet, side: 1 },
  room: {
    air: 'night',
    hills: 0.6,
    back: [
      ['house', 0, 372, 210, 'grey'],
      ['wall', -380, 366, 300],
      ['wall', 380, 366, 300],
    ],
    things: [...pair('lamppost', 300, 414, 90), ...pair('willow', 600, 410, 170)],
  },
};

/** The numbered battle pictures that tables and fights ask for, from 1 on. */
const NUMBERED = [
  'plain',
  'shallows',
  'arena',
  'street',
  'cliff',
  'garden',
  'tower',
  'riverbank',
  'furnaces',
  'dunes',
  'marsh',
  'steppe',
  'harbour',
  'palace',
  'valley',
  'isles',
  'lampgrave',
  'shrine',
  'lanternstreet',
  'meadow',
  'puppets',
  'room',
  'curfew',
  'windows',
];
/** Where the twelve chapters of the campaign are fought. */
const CHAPTERS = [
  'shallows',
  'riverbank',
  'street',
  'garden',
  'furnaces',
  'dunes',
  'marsh',
  'steppe',
  'harbour',
  'cliff',
  'tower',
  'curfew',
];

/**
 * In the order in which the fields are written down, which is not that of the numbers.
 */
export const fieldNames = Object.keys(FIELDS);
/**
 * Counts from 1 and starts over after the last: 12 gives 'curfew', 13 'shallows' again. 0 and
 * negative chapters count as the first. Expects whole numbers.
 */
export const fieldOfChapter = (chapter: number): string => CHAPTERS[(Math.max(1, chapter) - 1) % CHAPTERS.length];

/** A battlefield by its name, or by the number of its picture. */
export function battlefield(kind: string | number = 'plain'): Scenery {
  // Numbers count from 1, so 3 means 'arena'. Numbers outside the list and unknown names fall back
  // to 'plain'.
  const name = typeof kind === 'number' ? (NUMBERED[kind - 1] ?? 'plain') : kind in FIELDS ? kind : 'plain';
  // The seed uses the name found and not what was asked for, so a field looks the same whether it
  // was called by name or by number.
  return outdoors(`field${name}`, FIELDS[name]);
}
