/*
 * Paints the still layers of the prison gate, and the separate pictures of its door, lock, light
 * and shadows. gateScenery names the layers and gives a painter to each. The painters share DOOR,
 * ARCH, stairHalf and stepAt, so that wall, rock, stair and lamps stay fitted to one doorway;
 * their x counts from the middle of the screen, their y from its top. front hands back the lights
 * of its lamps, and the caller gives them to shine once the wall is done. doorway and doorLeaf
 * reuse arch around an origin on the sill, while waiting and flight reuse shade.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { roof } from '../scenery/building';
import { cloud, disc, lotus, pine, ridge, wash } from '../scenery/nature';
import { HEIGHT, type Light, paper, type Scenery, sheet, shine, skyLantern, WIDTH, wide } from '../scenery/stage';
import { place, solid, upright } from '../scenery/things';

/** The tower of shadows at midnight: one stair, one door. */

/** The middle of the doorway, as the stage counts: from the middle of the screen, and from its top. */
export const DOOR = { x: -38, y: 180, sill: 258 } as const;
/**
 * Half the width of the opening and the height of its crown. With the sill at 258 the opening is
 * 122 wide and 154 high; the frame, the light behind the door and the leaf are all measured from
 * these two numbers.
 */
const ARCH = { half: 61, top: 104 } as const;
export const MOON = { x: 348, y: 138, r: 92 } as const;
const STEPS = 16;
/**
 * Where the stair ends. stairHalf gives 84 at the sill and 176 here. stepAt puts the edge of step
 * 1 at about 269 and that of step 15 at about 585, so the steps grow from 11 to 27 high.
 */
const FOOT = 612;

/** Half of the stair's width at a height. */
const stairHalf = (y: number): number => 84 + ((y - DOOR.sill) / (FOOT - DOOR.sill)) * 92;
/** Steps grow towards the eye. */
const stepAt = (i: number): number => DOOR.sill + (FOOT - DOOR.sill) * (i / STEPS) ** 1.25;

function sky(brush: Brush): void {
  wash(brush, -WIDTH / 2, 0, WIDTH, HEIGHT, ['#141A48', '#232C66', '#3C4384', '#5A5A94']);
  // Four draws go to a star, in the order alpha, x, y, radius. One draw more or less shifts the
  // values of the stars that follow.
  const roll = dice('prisonstars');
  brush.fillStyle = '#F4ECD0';
  for (let i = 0; i < 90; i++) {
    brush.globalAlpha = 0.2 + roll() * 0.6;
    brush.beginPath();
    brush.arc((roll() - 0.5) * WIDTH, roll() * 380, 0.7 + roll() * 1.2, 0, Math.PI * 2);
    brush.fill();
  }
  // Without this the moon would start with the alpha of the last star, somewhere between 0.2 and
  // 0.8.
  brush.globalAlpha = 1;
  disc(brush, MOON.x, MOON.y, MOON.r, '#FFF6D4', '#F0DCA4', 2.6);
  for (const [x, y, size] of [
    [-560, 150, 15],
    [-430, 250, 11],
    [-620, 300, 12],
    [560, 260, 13],
    [470, 330, 10],
    [650, 180, 14],
    [220, 300, 9],
  ] as const)
    skyLantern(brush, x, y, size);
}

function hills(brush: Brush): void {
  const colours = ['#4A5690', '#5E68A4', '#8088BE'] as const;
  // The index goes into the seed, so the left group is drawn from "prison0" and the right one from
  // "prison1".
  for (const [i, peaks] of [
    [
      [-620, 250, 170],
      [-440, 200, 130],
      [-760, 190, 150],
    ],
    [
      [520, 240, 150],
      [400, 180, 120],
      [680, 210, 170],
    ],
  ].entries())
    ridge(brush, { seed: `prison${i}`, peaks: peaks as [number, number, number][], foot: 600, colours });
  cloud(brush, 'prisonfar1', -540, 430, 240, { fill: '#6A70A8', line: '#9AA0D0', opacity: 0.7 });
  cloud(brush, 'prisonfar2', 560, 440, 260, { fill: '#6A70A8', line: '#9AA0D0', opacity: 0.7 });
}

/** A chain that hangs from the eaves to the ground. */
function chain(brush: Brush, from: readonly [number, number], to: readonly [number, number], sag: number): void {
  // The count follows the straight distance and leaves the sag out. The chains of this scene span
  // 270 by 460, about 533, which gives 31 links some 17 apart; a link is 20 long, so neighbours
  // overlap. Ends less than 8.5 apart give no link.
  const links = Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 17);
  // The sine is zero at both ends and one in the middle, so the ends stay fixed and the full sag
  // shows at t = 0.5.
  const at = (t: number) => [from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t + Math.sin(Math.PI * t) * sag];
  for (let i = 0; i < links; i++) {
    // A link sits at the middle of its share of the curve and is turned towards the end of that
    // share, so it follows the slope where it hangs.
    const [[x, y], [ax, ay]] = [at((i + 0.5) / links), at((i + 1) / links)];
    brush.save();
    brush.translate(x!, y!);
    brush.rotate(Math.atan2(ay! - y!, ax! - x!));
    // The wide dark ring goes first and leaves an outline around the narrow coloured one. Odd
    // links are almost flat, as if seen from the edge, so that the chain looks interlocked.
    for (const [width, colour] of [
      [6.4, '#14122C'],
      [3, i % 2 ? '#8A86A8' : '#6A6690'],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      brush.beginPath();
      brush.ellipse(0, 0, 10, i % 2 ? 1.4 : 5, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.restore();
  }
}

/** The rock that bears the stair. */
function rock(brush: Brush): void {
  const { x, sill } = DOOR;
  solid(
    brush,
    upright(brush, sill, HEIGHT, '#4A5596', '#262C60'),
    () => {
      // The outline mirrors itself around the door and widens downwards. It runs 10 past the lower
      // edge, which keeps the closing line out of the picture.
      brush.moveTo(x - 246, sill);
      brush.lineTo(x - 330, 360);
      brush.lineTo(x - 372, 470);
      brush.lineTo(x - 470, 566);
      brush.lineTo(x - 560, HEIGHT + 10);
      brush.lineTo(x + 560, HEIGHT + 10);
      brush.lineTo(x + 470, 566);
      brush.lineTo(x + 372, 470);
      brush.lineTo(x + 330, 360);
      brush.lineTo(x + 246, sill);
      brush.closePath();
    },
    2.4,
  );
  const roll = dice('prisonrock');
  brush.lineCap = 'round';
  for (const [colour, count] of [
    ['#1C2250', 130],
    ['#7C86C4', 60],
  ] as const) {
    brush.strokeStyle = fade(colour, 0.42);
    brush.lineWidth = 1.5;
    // One path takes all the scratches of a colour. The colour is half transparent, and scratches
    // that cross within a single stroke do not darken each other.
    brush.beginPath();
    for (let i = 0; i < count; i++) {
      const y = sill + 14 + roll() * 360;
      const side = roll() < 0.5 ? -1 : 1;
      // Scratches begin at least 22 outside the stair's edge at their own height, and lean away
      // from it. The room for them widens from about 144 near the sill to about 250 at the bottom.
      const px = x + side * (stairHalf(y) + 22 + roll() * (140 + (y - sill) * 0.3));
      brush.moveTo(px, y);
      brush.lineTo(px + side * (5 + roll() * 10), y + 14 + roll() * 30);
    }
    brush.stroke();
  }
}

function stair(brush: Brush): void {
  const { x } = DOOR;
  for (let i = 0; i < STEPS; i++) {
    // A step ends where the next begins, and its lower width is the upper width of the next, so
    // the edges of the stair join without a notch.
    const [top, foot] = [stepAt(i), stepAt(i + 1)];
    const [narrow, broad] = [stairHalf(top), stairHalf(foot)];
    // The upright face takes the lower 46 per cent of a step and the tread the rest. Step 0 runs
    // from 258 to about 269: the tread ends near 264 and the face fills the last 5.
    const rise = (foot - top) * 0.46;
    solid(
      brush,
      mix('#7E88C4', '#565FA0', i / STEPS),
      () => {
        brush.moveTo(x - narrow, top);
        brush.lineTo(x + narrow, top);
        brush.lineTo(x + broad, foot - rise);
        brush.lineTo(x - broad, foot - rise);
        brush.closePath();
      },
      1.2,
    );
    solid(brush, mix('#3E4788', '#2A3068', i / STEPS), () => brush.rect(x - broad, foot - rise, broad * 2, rise), 1.2);
  }
  for (const side of [-1, 1])
    solid(
      brush,
      upright(brush, DOOR.sill, FOOT, '#6A74B4', '#3A427E'),
      () => {
        // near is the half width at the foot of the stair, far the one at the sill. The rail runs
        // from 84 to 97 beside the door and from 176 to 198 at the bottom; drawn after the steps,
        // it covers their outer ends.
        const [near, far] = [stairHalf(FOOT), stairHalf(DOOR.sill)];
        brush.moveTo(x + side * far, DOOR.sill - 4);
        brush.lineTo(x + side * (far + 13), DOOR.sill - 4);
        brush.lineTo(x + side * (near + 22), FOOT + 4);
        brush.lineTo(x + side * near, FOOT + 4);
        brush.closePath();
      },
      1.8,
    );
}

/** Somebody who has no body: a hat, a robe, and no feet. */
function shade(brush: Brush, x: number, y: number, tall: number, hat = 0): void {
  brush.save();
  brush.translate(x, y);
  // The figure is laid out 100 high above an origin between its feet, so tall is roughly its
  // height in the caller's measure. It is filled with whatever fillStyle the caller has set, and
  // has no outline.
  brush.scale(tall / 100, tall / 100);
  brush.beginPath();
  brush.moveTo(-24, 0);
  brush.bezierCurveTo(-20, -34, -22, -56, -9, -68);
  brush.lineTo(-9, -74);
  // Each branch leads from the left side of the neck to the right side, since the robe continues
  // from there. 1 is a pointed hat, 2 has two horns, and other values give a bare round head.
  if (hat === 1) {
    brush.lineTo(-26, -77);
    brush.lineTo(0, -100);
    brush.lineTo(26, -77);
  } else if (hat === 2) {
    brush.lineTo(-13, -84);
    brush.lineTo(-20, -102);
    brush.lineTo(-4, -92);
    brush.lineTo(8, -102);
    brush.lineTo(12, -84);
  } else brush.arc(0, -82, 13, Math.PI * 0.8, Math.PI * 2.2);
  brush.lineTo(9, -74);
  brush.lineTo(9, -68);
  brush.bezierCurveTo(22, -56, 20, -34, 26, 0);
  // Two shallow curves lift the hem between its corners, so the robe ends in a wave instead of on
  // flat ground.
  brush.quadraticCurveTo(12, -6, 2, 0);
  brush.quadraticCurveTo(-12, -6, -24, 0);
  brush.fill();
  brush.restore();
}

/** The wall in which the door stands, with two lit windows at each side. */
function front(brush: Brush): Light[] {
  const { x, sill } = DOOR;
  const lights: Light[] = [];
  solid(brush, upright(brush, 30, sill, '#2E3672', '#464E90'), () => brush.rect(x - 232, 30, 464, sill - 30), 2.4);
  brush.strokeStyle = fade('#161A44', 0.5);
  brush.lineWidth = 1.2;
  brush.beginPath();
  for (let row = 0; row < 11; row++) {
    const y = 50 + row * 19;
    brush.moveTo(x - 232, y);
    brush.lineTo(x + 232, y);
    // Odd rows start half a brick later, at 20 of 40, so that the upright joints do not line up.
    for (let i = row % 2 ? 20 : 0; i < 464; i += 40) {
      brush.moveTo(x - 232 + i, y);
      brush.lineTo(x - 232 + i, y + 19);
    }
  }
  brush.stroke();
  for (const [i, dx] of [-186, -122, 122, 186].entries()) {
    const side = Math.sign(dx);
    // The inner pair at 122 becomes lamp posts, drawn 12 closer to the door, and only these add to
    // the lights. The outer pair at 186 becomes windows.
    if (Math.abs(dx) === 122) {
      lights.push(...place(brush, `prisonlamp${i}`, [['lamppost', x + dx - side * 12, sill, 62]]));
      continue;
    }
    solid(brush, '#FFD98A', () => brush.rect(x + dx - 24, 112, 48, 92), 4);
    brush.fillStyle = '#2A1E4A';
    // The clip ends at 202 while the figure stands at 206, so the frame cuts off its hem and it
    // seems to stand behind the sill. The fill colour set above is the one that shade uses. The
    // left window gets hat 1, the right one hat 2.
    brush.save();
    brush.beginPath();
    brush.rect(x + dx - 22, 114, 44, 88);
    brush.clip();
    shade(brush, x + dx + side * 2, 206, 74, i ? 2 : 1);
    brush.restore();
    brush.strokeStyle = fade('#6A3A1A', 0.8);
    brush.lineWidth = 2;
    brush.strokeRect(x + dx - 22, 114, 44, 88);
  }
  // The frame is the same arch, 15 wider on each side and 16 higher than the opening. It is filled
  // right across, without a hole: the doorway picture has the measure of the opening.
  solid(
    brush,
    upright(brush, ARCH.top - 18, sill, '#8A5A4A', '#4A2A3A'),
    () => arch(brush, x, ARCH.half + 15, ARCH.top - 16, sill),
    2.4,
  );
  // The roof is drawn around zero, so the origin moves to the door for it. It comes after wall and
  // frame and therefore overlaps their upper parts.
  brush.save();
  brush.translate(x, 0);
  roof(brush, 0, 48, 282, 150, 62, 'blue');
  brush.restore();
  return lights;
}

/** An arched doorway on its sill. */
function arch(brush: Brush, x: number, half: number, top: number, sill: number): void {
  // Only adds to the current path, so that callers may fill, stroke or clip it; a caller that
  // strokes directly must begin the path itself. The sides turn into the curve at 0.62 of the half
  // width below the crown. With half 61 and top 104 that is at about 142. Top may be negative when
  // the sill is 0.
  brush.moveTo(x - half, sill);
  brush.lineTo(x - half, top + half * 0.62);
  brush.bezierCurveTo(x - half, top + 4, x - half * 0.5, top, x, top);
  brush.bezierCurveTo(x + half * 0.5, top, x + half, top + 4, x + half, top + half * 0.62);
  brush.lineTo(x + half, sill);
  brush.closePath();
}

function garden(brush: Brush): void {
  const { x } = DOOR;
  for (const [side, reach] of [
    [-1, 214],
    [1, 214],
  ] as const) {
    // The two pines of a side get opposite flags, and the same pine gets opposite flags left and
    // right, which keeps the garden mirrored around the door.
    pine(brush, `prisonpine${side}`, x + side * (reach + 66), 344, 128, side > 0);
    pine(brush, `prisonpine2${side}`, x + side * 560, 580, 230, side < 0);
    for (const [dx, y, size] of [
      [300, 430, 54],
      [372, 534, 70],
    ] as const) {
      const px = x + side * dx;
      solid(brush, upright(brush, y - size, y, '#E8E0D0', '#A8A0A0'), () => {
        // The measures are shares of size. The curve reaches halfway to its control point, so a
        // stone of 54 standing at 430 is about 32 wide and ends near 379.
        brush.moveTo(px - size * 0.3, y);
        brush.lineTo(px - size * 0.28, y - size * 0.8);
        brush.quadraticCurveTo(px, y - size * 1.1, px + size * 0.28, y - size * 0.8);
        brush.lineTo(px + size * 0.3, y);
        brush.closePath();
      });
    }
  }
}

function lamps(brush: Brush): void {
  const lights: Light[] = [];
  // Lamps stand on every fourth step and grow with it: 44, 56, 68 and 80. At step 7 the edge is at
  // about 384 and the stair 117 to each side, which puts the pair 146 from the middle, outside the
  // rail.
  for (const [i, step] of [3, 7, 11, 15].entries()) {
    const y = stepAt(step);
    const size = 44 + i * 12;
    for (const side of [-1, 1])
      lights.push(
        ...place(brush, `prisonstair${i}${side}`, [['standlamp', DOOR.x + side * (stairHalf(y) + 26 + i * 3), y + 6, size]]),
      );
  }
  // The glow comes after the last lamp, so that no lamp is painted over the light of another.
  shine(brush, lights);
}

function mist(brush: Brush): void {
  for (const [i, [x, y, size]] of [
    [-700, 700, 330],
    [-440, 716, 300],
    [-180, 730, 240],
    [140, 730, 250],
    [420, 716, 310],
    [690, 700, 330],
  ].entries())
    cloud(brush, `prisonmist${i}`, x!, y!, size!, { fill: '#5C639E', line: '#A8AEDC', opacity: 0.94 });
  for (const [x, y, size] of [
    [-590, 640, 22],
    [-500, 684, 26],
    [-380, 662, 18],
    [360, 662, 18],
    [500, 676, 26],
    [606, 632, 21],
  ] as const) {
    // The square below just encloses the circle: for size 22 the radius is 66 and the side 132.
    // Changing the centre means changing both. The lotus follows its halo and lies on top of it.
    const halo = brush.createRadialGradient(x, y - 8, 0, x, y - 8, size * 3);
    halo.addColorStop(0, fade('#FFC870', 0.6));
    halo.addColorStop(1, fade('#FFC870', 0));
    brush.fillStyle = halo;
    brush.fillRect(x - size * 3, y - size * 3 - 8, size * 6, size * 6);
    lotus(brush, x, y, size, '#F6C8B0');
  }
}

export function gateScenery(): Scenery {
  const scene = 'prisongate';
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'sky', sky, { depth: 0 }),
      wide(scene, 'hills', hills, { depth: 0.2 }, 280, 440),
      wide(scene, 'rock', (brush) => {
        // The chains come first, so rock, wall and roof cover them wherever they cross.
        for (const side of [-1, 1]) chain(brush, [DOOR.x + side * 250, 60], [DOOR.x + side * 520, 520], 46);
        rock(brush);
        // front has painted wall, windows, frame and roof by the time it returns, so the glow of
        // its lamps falls over all of them.
        shine(brush, front(brush));
      }),
      wide(scene, 'garden', garden, { night: true }),
      wide(
        scene,
        'stair',
        (brush) => {
          stair(brush);
          lamps(brush);
        },
        {},
        200,
        440,
      ),
      sheet(scene, 'mist', [-WIDTH / 2, 560, WIDTH, 160], mist),
      paper(scene, true),
    ],
    places: {},
  };
}

// What moves

const BOX = { width: 150, height: 170 } as const;
const inDoor = (name: string, paint: (brush: Brush) => void): Picture =>
  picture(`prison/${name}`, BOX.width, BOX.height, (brush) => {
    // Puts the origin in the middle of the sill, 4 above the lower edge. Painters count upwards in
    // negative y, and the 154 of the arch leave room for its outline within 170.
    brush.translate(BOX.width / 2, BOX.height - 4);
    paint(brush);
  });
const HIGH = DOOR.sill - ARCH.top;

/** The room behind the door: nothing but light. */
export const doorway = (): Picture =>
  inDoor('doorway', (brush) => {
    const light = brush.createRadialGradient(0, -60, 10, 0, -60, 130);
    light.addColorStop(0, '#FFFBE4');
    light.addColorStop(0.6, '#FFE6A0');
    light.addColorStop(1, '#F6B45A');
    solid(brush, light, () => arch(brush, 0, ARCH.half, -HIGH, 0), 2.4);
  });

/** The left leaf; its picture ends at the hinge. */
export const doorLeaf = (): Picture =>
  picture('prison/leaf', ARCH.half, HIGH + 4, (brush) => {
    // The origin is the foot of the seam between the leaves, at the right edge of the picture. The
    // whole arch is drawn, and the clip keeps the half left of the seam, so the curve matches that
    // of the doorway.
    brush.translate(ARCH.half, HIGH + 2);
    brush.beginPath();
    brush.rect(-ARCH.half, -HIGH - 2, ARCH.half, HIGH + 6);
    brush.clip();
    solid(brush, upright(brush, -HIGH, 0, '#8A2E38', '#4A1428'), () => arch(brush, 0, ARCH.half - 1, -HIGH, 0), 2.6);
    brush.strokeStyle = GOLD;
    brush.lineWidth = 2.4;
    brush.beginPath();
    arch(brush, 0, ARCH.half - 7, -HIGH + 7, -6);
    brush.stroke();
    brush.strokeStyle = INK;
    brush.lineWidth = 3;
    brush.beginPath();
    brush.moveTo(-1, 0);
    brush.lineTo(-1, -HIGH);
    brush.stroke();
    for (let row = 0; row < 6; row++)
      for (let i = 0; i < 3; i++) {
        const [x, y] = [-13 - i * 15, -18 - row * 20];
        // The studs stand in six rows of three. The top row lies above the height where the gold
        // line starts to curve inwards and goes without its outermost stud, which leaves 17.
        if (row === 5 && i === 2) continue;
        solid(brush, GOLD, () => brush.arc(x, y, 3.6, 0, Math.PI * 2), 1);
        brush.fillStyle = GOLD_LIGHT;
        brush.beginPath();
        brush.arc(x - 1, y - 1.2, 1.2, 0, Math.PI * 2);
        brush.fill();
      }
  });

export const doorLock = (): Picture =>
  picture('prison/lock', 64, 76, (brush) => {
    brush.translate(32, 38);
    // The bow is drawn before the body. Its ends stop at -8, and the body begins at -10 and hides
    // them.
    for (const [width, colour] of [
      [12, INK],
      [7, GOLD_LIGHT],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      brush.beginPath();
      brush.arc(0, -8, 15, Math.PI, 0);
      brush.stroke();
    }
    solid(brush, upright(brush, -10, 32, '#FFD77A', '#B87420'), () => brush.roundRect(-25, -10, 50, 42, 8), 2.4);
    brush.strokeStyle = fade(GOLD_DARK, 0.8);
    brush.lineWidth = 1.8;
    for (const side of [-1, 1]) {
      curl(brush, side * 15, 22, 6, 1.5, 0, side > 0);
      brush.stroke();
    }
    brush.fillStyle = INK;
    brush.beginPath();
    // Circle and slot overlap in one path, so a single fill makes the keyhole.
    brush.arc(0, 6, 5.4, 0, Math.PI * 2);
    brush.rect(-2.2, 8, 4.4, 14);
    brush.fill();
  });

/** Falls from the door down the stair. */
export const doorLight = (): Picture =>
  picture('prison/light', 460, 420, (brush) => {
    brush.translate(230, 0);
    // Three beams lie over each other, from the widest to the narrowest, so the light is strongest
    // in the middle. At the door their alphas are 0.32, 0.48 and 0.48, which together cover about
    // 0.82. All of them fade to nothing at 410, and no edge shows at the bottom.
    for (const [top, foot, strength] of [
      [64, 210, 0.2],
      [56, 160, 0.3],
      [46, 120, 0.3],
    ] as const) {
      const light = brush.createLinearGradient(0, 0, 0, 410);
      light.addColorStop(0, fade('#FFE2A0', strength * 1.6));
      light.addColorStop(0.6, fade('#FFC878', strength * 0.7));
      light.addColorStop(1, fade('#FFC878', 0));
      brush.fillStyle = light;
      brush.beginPath();
      brush.moveTo(-top, 0);
      brush.lineTo(top, 0);
      brush.lineTo(foot, 410);
      brush.lineTo(-foot, 410);
      brush.fill();
    }
  });

/** One of those who wait on the steps. */
export const waiting = (hat: number): Picture =>
  picture(`prison/waiting${hat}`, 70, 110, (brush) => {
    brush.translate(35, 106);
    brush.fillStyle = 'rgba(20,14,50,0.82)';
    shade(brush, 0, 0, 100, hat);
    // shade fills with the current colour, so the eye has to get its own after the body is done.
    brush.fillStyle = '#FFE8B4';
    brush.fillRect(8, -84, 4, 2.6);
  });

/** Shadows on their way home, seen against the moon. */
export const flight = (): Picture =>
  picture('prison/flight', 150, 70, (brush) => {
    brush.fillStyle = '#2A2450';
    for (const [x, y, tall, hat] of [
      [40, 26, 38, 1],
      [84, 44, 42, 0],
      [122, 24, 34, 2],
    ] as const) {
      brush.save();
      brush.translate(x, y);
      // A turn of 1.15 is about 66 degrees clockwise, which points the heads to the right and
      // slightly up. The feet are set half a body below the origin, so the figure turns around its
      // middle.
      brush.rotate(1.15);
      shade(brush, 0, tall / 2, tall, hat);
      brush.restore();
    }
  });
