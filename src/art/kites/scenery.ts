/*
 * Builds the two backgrounds for the kites, the meadow and the deck, and the small pictures that
 * go with them. deckScenery takes the sky from outdoors and adds one layer, in which canopy,
 * planks and railing share the measures FAR, HALF and EDGE and a zero x in the middle of the
 * stage. The desk, the seat markers and the map are separate pictures that set up their own
 * origin. castleMap gets its route from the caller and paints it over the ruins.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { lantern } from '../scenery/building';
import { carpet } from '../scenery/interior';
import { type Air, outdoors } from '../scenery/outdoors';
import { HEIGHT, type Scenery, WIDTH, wide } from '../scenery/stage';
import { pair, place, solid, upright } from '../scenery/things';
import type { KiteKind } from './kite';

/** The meadow from which everybody flies, and the deck of a kite above the clouds. */

/** A clear morning with wind. */
const MORNING: Air = {
  sky: ['#3F9CC2', '#8FD0D0', '#F8F0CC'],
  disc: [370, 110, 36, '#FFF8D8', '#FBDC96'],
  far: ['#8FBCC0', '#BEDCCC', '#F2EED0'],
  near: ['#2F7C8C', '#6AAC98', '#DCE6BC'],
  ground: ['#D8E4A0', '#AED088', '#7EAE6C'],
  streak: '#6E9C54',
  cloud: '#FFFEF4',
  cloudline: '#8ABAC0',
};
/** Noon, with nothing above but the wing. */
const NOON: Air = {
  sky: ['#2F7CAA', '#8CC0CC', '#FBE8B4', '#FFD48A'],
  disc: [250, 150, 44, '#FFFBE0', '#FFDC90'],
  far: ['#8FBCC0', '#BEDCCC', '#F2EED0'],
  near: ['#2F7C8C', '#6AAC98', '#DCE6BC'],
  ground: ['#FFFFFF'],
  streak: '#C8A878',
  cloud: '#FFFAE8',
  cloudline: '#D8A868',
};

export const kiteFieldScenery = (): Scenery =>
  outdoors('kitefield', {
    air: MORNING,
    people: 14,
    horizon: 478,
    hills: 0.9,
    side: 1,
    back: [...pair('house', 470, 492, 84, 'green'), ...pair('flag', 330, 496, 96, '#2F7F6C')],
    things: [
      ...pair('willow', 640, 560, 250),
      ...pair('reeds', 470, 640, 60),
      ['stage', 0, 606, 400, '#2F7F6C'],
      ...pair('lamppost', 262, 610, 96),
    ],
  });

/**
 * Deck coordinates run from -EDGE at the left of the stage to EDGE at the right.
 */
const EDGE = WIDTH / 2;
/** The far edge of the deck, and how wide it is there. */
const [FAR, HALF] = [296, 610];

/**
 * Looked up by KiteKind, so a further kind needs an entry here as well as in LOOKS.
 */
const TIMBERS = {
  bamboo: { light: '#D9B878', deep: '#8A5E30', rail: '#7E9A4E', cloth: '#3E8A62' },
  barge: { light: '#B06A42', deep: '#5A2818', rail: '#C8341E', cloth: '#B42C20' },
} as const;

function planks(brush: Brush, kind: KiteKind): void {
  const { light, deep } = TIMBERS[kind];
  solid(
    brush,
    upright(brush, FAR, HEIGHT, light, deep),
    () => {
      brush.moveTo(-HALF, FAR);
      brush.lineTo(HALF, FAR);
      // The near corners lie 120 beyond the stage and 4 below it, which keeps the side and bottom
      // outline out of sight there.
      brush.lineTo(EDGE + 120, HEIGHT + 4);
      brush.lineTo(-EDGE - 120, HEIGHT + 4);
      brush.closePath();
    },
    2.4,
  );
  const roll = dice(`deck${kind}`);
  brush.strokeStyle = fade(mix(deep, INK, 0.5), 0.5);
  brush.lineWidth = 1.6;
  brush.beginPath();
  // The seams fan out from the far edge to the near one: the outermost start at HALF and end at
  // EDGE + 120, and the others keep the same tenths of both widths.
  for (let i = -10; i <= 10; i++) {
    brush.moveTo((i / 10) * HALF, FAR);
    brush.lineTo((i / 10) * (EDGE + 120), HEIGHT);
  }
  for (let row = 1; row < 9; row++) {
    // The power pushes the rows towards the far edge, as distance would: row 1 lies about 3% of
    // the way down and row 8 about 83%.
    const share = (row / 9) ** 1.6;
    const y = FAR + (HEIGHT - FAR) * share;
    for (let i = -10; i < 10; i++) {
      // A roll below 0.62 leaves this plank without a joint in this row, so the cross lines stay
      // broken.
      if (roll() < 0.62) continue;
      // Half the deck's width at this height. It grows by the same share as y, so both ends of a
      // joint meet the slanting seams.
      const half = HALF + (EDGE + 120 - HALF) * share;
      brush.moveTo((i / 10) * half, y);
      brush.lineTo(((i + 1) / 10) * half, y);
    }
  }
  brush.stroke();
  const shine = brush.createRadialGradient(0, 430, 0, 0, 430, 700);
  shine.addColorStop(0, fade('#FFE9B0', 0.42));
  shine.addColorStop(1, fade('#FFE9B0', 0));
  brush.fillStyle = shine;
  brush.fillRect(-EDGE, FAR, WIDTH, HEIGHT - FAR);
}

function railing(brush: Brush, kind: KiteKind): void {
  const { rail } = TIMBERS[kind];
  // The two rails are painted before the posts, which therefore cross in front of them.
  for (const y of [FAR - 52, FAR - 22]) {
    solid(
      brush,
      upright(brush, y, y + 8, mix(rail, '#FFE8B4', 0.4), rail),
      () => brush.rect(-HALF - 8, y, HALF * 2 + 16, 8),
      1.4,
    );
  }
  for (let i = -8; i <= 8; i++) {
    const x = (i / 8) * HALF;
    // True for -8, -4, 0, 4 and 8, which gives five tall posts with a gold knob. The remainder of
    // a negative number can be -0, and that still equals 0.
    const tall = i % 4 === 0;
    // Short posts end at 240, just above the upper rail at 244, and tall ones at 218.
    const top = FAR - (tall ? 78 : 56);
    solid(
      brush,
      upright(brush, top, FAR, mix(rail, '#FFE8B4', 0.3), mix(rail, INK, 0.3)),
      () => brush.rect(x - 5, top, 10, FAR - top + 5),
      1.5,
    );
    if (tall) solid(brush, GOLD, () => brush.arc(x, top - 3, 7, 0, Math.PI * 2), 1.4);
    // Seventeen posts have sixteen gaps, so the last post gets no curl. Posts stand HALF / 8
    // apart, which puts the middle of a gap at HALF / 16.
    if (i < 8) {
      brush.strokeStyle = fade(GOLD_LIGHT, 0.85);
      brush.lineWidth = 2;
      curl(brush, x + HALF / 16, FAR - 31, 7, 1.5, 0, i % 2 > 0);
      brush.stroke();
    }
  }
}

/** The wing overhead, as those on the deck see it. */
function canopy(brush: Brush, kind: KiteKind): void {
  const { cloth } = TIMBERS[kind];
  for (const side of [-1, 1]) {
    brush.strokeStyle = fade(INK, 0.7);
    brush.lineWidth = 2.4;
    brush.beginPath();
    for (const [x, up] of [
      [HALF, 330],
      [HALF / 2, 150],
    ] as const) {
      // The cords rise from the places of the tall posts at HALF and HALF / 2. They end at a
      // height of 26, where the cloth painted next hides their tips.
      brush.moveTo(side * x, FAR - 70);
      brush.lineTo(side * up, 26);
    }
    brush.stroke();
    const shape = () => {
      brush.moveTo(0, -10);
      brush.lineTo(side * (EDGE + 10), -10);
      brush.lineTo(side * (EDGE + 10), 92);
      // Seven scallops lead from the tip back to the middle. Their ends climb from 76 at i = 6 to
      // 28 at i = 0, and the control point sits halfway across each one.
      for (let i = 6; i >= 0; i--) {
        const x = (i / 7) * (EDGE + 10);
        brush.quadraticCurveTo(side * (x + (EDGE + 10) / 14), 40 + i * 4, side * x, 28 + i * 8);
      }
      brush.closePath();
    };
    solid(brush, upright(brush, 0, 90, mix(cloth, INK, 0.25), mix(cloth, '#FFD77A', 0.28)), shape, 2.4);
    brush.strokeStyle = fade(GOLD_LIGHT, 0.9);
    brush.lineWidth = 2.4;
    for (let i = 1; i < 7; i++) {
      // The ornaments grow towards the tip, from radius 12 at i = 1 to 17 at i = 6; the scallop
      // next to the middle stays bare.
      curl(brush, side * (((i + 0.45) / 7) * EDGE), 16 + i * 4, 11 + i, 1.7, 0, side > 0);
      brush.stroke();
    }
  }
}

/** Clouds all around, and the deck with its railing below a great wing. */
export function deckScenery(kind: KiteKind): Scenery {
  const scene = `kitedeck${kind}`;
  const sky = outdoors(scene, { air: kind === 'barge' ? 'dawn' : NOON, water: 'clouds', horizon: 330, hills: 0, side: 1 });
  // Order matters within this layer: the planks go over the canopy, the carpet over the planks,
  // and the railing over both.
  const deck = wide(scene, 'deck', (brush) => {
    canopy(brush, kind);
    planks(brush, kind);
    if (kind === 'barge') carpet(brush, FAR + 8, HEIGHT + 40, 500, 760, '#A82C22');
    railing(brush, kind);
    // These are the places of the tall posts without the middle one, which leaves the centre of
    // the view open.
    if (kind === 'barge') for (const x of [-HALF, -HALF / 2, HALF / 2, HALF]) lantern(brush, x, FAR - 66, 15);
  });
  // The deck goes last in a new list, and the list that outdoors returned stays as it was.
  return { ...sky, layers: [...sky.layers, deck] };
}

/** A low table with a cushion behind it. */
export const deskPicture = (kind: KiteKind): Picture => ({
  key: `kite/desk/${kind}`,
  width: 150,
  height: 66,
  paint(brush) {
    const { cloth } = TIMBERS[kind];
    // Only x is centred; y still counts from the upper edge of the picture.
    brush.translate(75, 0);
    brush.fillStyle = 'rgba(40,16,4,0.34)';
    brush.beginPath();
    brush.ellipse(0, 57, 70, 8, 0, 0, Math.PI * 2);
    brush.fill();
    // The legs start at 24, above the lower edge of the table top, which is painted later and
    // covers the joint.
    for (const x of [-50, 50]) solid(brush, '#5A2C18', () => brush.roundRect(x - 5, 24, 10, 34, 2), 1.5);
    solid(brush, upright(brush, 12, 30, '#B8784A', '#6E3A20'), () => {
      brush.moveTo(-58, 12);
      brush.lineTo(58, 12);
      brush.lineTo(70, 28);
      brush.lineTo(-70, 28);
      brush.closePath();
    });
    solid(brush, '#7E4426', () => brush.roundRect(-70, 27, 140, 7, 2), 1.4);
    // The cloth starts at the back edge of the top, hangs over the front and ends in a point at
    // 52.
    solid(brush, upright(brush, 14, 50, mix(cloth, '#FFE8B4', 0.3), cloth), () => {
      brush.moveTo(-22, 12);
      brush.lineTo(22, 12);
      brush.lineTo(27, 34);
      brush.lineTo(22, 46);
      brush.lineTo(0, 52);
      brush.lineTo(-22, 46);
      brush.lineTo(-27, 34);
      brush.closePath();
    });
    brush.strokeStyle = GOLD_LIGHT;
    brush.lineWidth = 1.8;
    curl(brush, 0, 34, 7, 1.6);
    brush.stroke();
  },
});

/** The ring of light on a free seat. */
export const seatRing = (): Picture => ({
  key: 'kite/ring',
  width: 120,
  height: 50,
  paint(brush) {
    brush.translate(60, 25);
    const glow = brush.createRadialGradient(0, 0, 0, 0, 0, 58);
    glow.addColorStop(0, fade('#FFF0B4', 0.75));
    glow.addColorStop(0.6, fade('#FFD060', 0.42));
    glow.addColorStop(1, fade('#FFC040', 0));
    // Flattens what follows into ellipses: the ring's radius of 44 becomes 17.6 in height and the
    // glow's 58 becomes 23.2. The gradient is squeezed too, because a canvas applies the transform
    // at the time of the fill.
    brush.scale(1, 0.4);
    brush.fillStyle = glow;
    brush.fillRect(-60, -60, 120, 120);
    brush.lineWidth = 5;
    brush.strokeStyle = '#FFE9A6';
    brush.beginPath();
    brush.arc(0, 0, 44, 0, Math.PI * 2);
    brush.stroke();
  },
});

/** An arrow that points down at a free seat, in gold with a dark edge. */
export const seatArrow = (): Picture => ({
  key: 'kite/arrow',
  width: 44,
  height: 46,
  paint(brush) {
    solid(
      brush,
      upright(brush, 2, 44, '#FFF0B4', '#E08A2A'),
      () => {
        // The outline mirrors about x = 22 and keeps 2 units or more from the picture's sides,
        // which leaves room for the dark edge.
        brush.moveTo(13, 3);
        brush.lineTo(31, 3);
        brush.lineTo(31, 20);
        brush.lineTo(42, 20);
        brush.lineTo(22, 43);
        brush.lineTo(2, 20);
        brush.lineTo(13, 20);
        brush.closePath();
      },
      2.2,
    );
  },
});

/** The ruined city above the clouds, with the way to its five chests. */
export const MAP = { width: 660, height: 400 } as const;
/**
 * Route points count from the middle of the map with y upwards, so (100, 50) lands at 430 from the
 * left and 150 from the top.
 */
export const castleMap = (route: readonly (readonly [number, number])[]): Picture => ({
  key: 'kite/castle',
  ...MAP,
  paint(brush) {
    const { width, height } = MAP;
    brush.save();
    brush.beginPath();
    brush.roundRect(0, 0, width, height, 10);
    brush.clip();
    const sky = brush.createLinearGradient(0, 0, 0, height);
    for (const [stop, colour] of [
      [0, '#6E8FA8'],
      [0.5, '#C9CDB4'],
      [1, '#F3DDA8'],
    ] as const)
      sky.addColorStop(stop, colour);
    brush.fillStyle = sky;
    brush.fillRect(0, 0, width, height);
    brush.translate(width / 2, height / 2);
    ruins(brush);
    // Strokes the whole route in whatever style is set at the time. It runs three times, from wide
    // to narrow: a dark border, a pale road 1.5 narrower on both sides, and a thin dashed line.
    const way = () => {
      brush.beginPath();
      // Index 0 is falsy, so the first point moves the pen and the later ones draw. An empty route
      // leaves an empty path and paints nothing.
      for (const [i, [x, y]] of route.entries()) i ? brush.lineTo(x, -y) : brush.moveTo(x, -y);
      brush.stroke();
    };
    brush.lineJoin = 'round';
    brush.lineCap = 'round';
    brush.strokeStyle = fade(INK, 0.6);
    brush.lineWidth = 11;
    way();
    brush.strokeStyle = '#F6E6BE';
    brush.lineWidth = 8;
    way();
    brush.strokeStyle = '#B8742E';
    brush.lineWidth = 2;
    brush.setLineDash([7, 8]);
    way();
    // Ends the rounded clip, the shift to the middle and the dashes together.
    brush.restore();
  },
});

/** Islands of cloud with what still stands on them. */
function ruins(brush: Brush): void {
  // Heights here grow downwards, while those of the route grow upwards, so a route point above the
  // middle matches a negative y in this list.
  place(brush, 'cloudruins', [
    ['cloud', -250, -120, 150, '#F6F0DA'],
    ['cloud', 190, -110, 190, '#F6F0DA'],
    ['cloud', -270, 150, 130, '#FBEFD0'],
    ['cloud', 250, 190, 170, '#FBEFD0'],
    ['isle', -70, -104, 190, 'gold'],
    ['isle', 118, -6, 170, 'grey'],
    ['isle', -212, 30, 170, 'green'],
    ['isle', -30, 126, 190, 'plum'],
    ['isle', 258, 90, 170, 'red'],
  ]);
}
