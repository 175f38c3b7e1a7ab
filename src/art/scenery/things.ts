/*
 * Paints scenery from plain tuples: place goes through a list in order, hands props to prop, and
 * looks up other kinds in THINGS, whose functions draw straight onto the brush. Later things cover
 * earlier ones, so the order of the list is the depth of the scene. A drawing function gets a
 * point, a size, an optional tone and a seed, and may return lights, which place gathers for its
 * caller. Brush styles carry over from one thing to the next, so drawing code has to set the
 * styles it depends on before it paints.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { archway, boat, bridge, building, flag, lamppost, type Roof, tent } from './building';
import { passerby, stall } from './folk';
import { isProp, prop } from './furniture';
import { bamboo, bush, cloud, lotus, pine, plum, reeds, rock, willow } from './nature';
import type { Light } from './stage';

/** One thing of a scene: what, where its foot stands, how large, and a colour or glaze where it has one. */
export type Thing = readonly [kind: string, x: number, y: number, size: number, tone?: string];

/**
 * The result is loose because the table mixes functions with and without lights. A truthy result
 * is taken for a Light or an array of them without a check, so a new entry must return one of
 * these or nothing.
 */
type Draw = (brush: Brush, x: number, y: number, size: number, tone: string | undefined, seed: string) => unknown;

/**
 * The path is begun here, so trace must add segments without beginning a path of its own, or the
 * earlier part of the shape is lost. The stroke comes after the fill to keep the inner half of the
 * outline visible. Fill, ink, width and join stay set afterwards, and a line drawn next needs its
 * own.
 */
export const solid = (brush: Brush, fill: string | CanvasGradient, trace: () => void, width = 1.5) => {
  brush.fillStyle = fill;
  brush.strokeStyle = INK;
  brush.lineWidth = width;
  brush.lineJoin = 'round';
  brush.beginPath();
  trace();
  brush.fill();
  brush.stroke();
};

/**
 * Both ends have x = 0, so the colour depends on the height alone and one gradient suits a shape
 * of any width. The numbers are read in the transform in force when the fill happens, which is why
 * the wreck makes its gradient after moving the brush.
 */
export const upright = (brush: Brush, top: number, bottom: number, light: string, deep: string) => {
  const fill = brush.createLinearGradient(0, top, 0, bottom);
  fill.addColorStop(0, light);
  fill.addColorStop(1, deep);
  return fill;
};

/**
 * Takes half the width: 50 gives an ellipse 100 wide and 14 high, centred on the foot. It must
 * come before the thing that casts it, or it would darken the thing's lower edge.
 */
export const shadow = (brush: Brush, x: number, y: number, half: number) => {
  brush.fillStyle = 'rgba(50,30,8,0.24)';
  brush.beginPath();
  brush.ellipse(x, y, half, half * 0.14, 0, 0, Math.PI * 2);
  brush.fill();
};

/** Everything that can stand in a scene, by name. */
const THINGS: Record<string, Draw> = {
  // The tone is a switch here and not a colour: 'left' turns the last argument on, and another
  // value or none leaves it off. The person and the boat read it in the same way.
  pine: (b, x, y, s, tone, seed) => pine(b, seed, x, y, s, tone === 'left'),
  willow: (b, x, y, s, _tone, seed) => willow(b, seed, x, y, s),
  // The sign of x sets the last flag, so the two halves made by pair get opposite values. This
  // needs x to be counted from the middle of the scene; x = 0 goes with the left half.
  plum: (b, x, y, s, tone, seed) => plum(b, seed, x, y, s, tone ?? '#F2A9B4', x > 0),
  bamboo: (b, x, y, s, _tone, seed) => bamboo(b, seed, x, y, s),
  bush: (b, x, y, s, tone, seed) => bush(b, seed, x, y, s, tone ?? ''),
  rock: (b, x, y, s, tone, seed) => rock(b, seed, x, y, s, tone),
  reeds: (b, x, y, s, tone, seed) => reeds(b, seed, x - s, y, s * 2, s * 0.62, tone),
  lotus: (b, x, y, s, tone) => lotus(b, x, y, s, tone),
  cloud: (b, x, y, s, tone, seed) => cloud(b, seed, x, y, s, tone ? { fill: tone } : {}),
  person: (b, x, y, s, tone, seed) => passerby(b, seed, x, y, s, tone === 'lamp'),
  stall: (b, x, y, s, tone, seed) => stall(b, seed, x, y, s, tone),
  tent: (b, x, y, s, tone) => tent(b, x, y, s, tone ?? '#4E7FA0'),
  flag: (b, x, y, s, tone) => flag(b, x, y, s, tone ?? '#C8341E', x > 0),
  lamppost: (b, x, y, s) => lamppost(b, x, y, s, x > 0),
  boat: (b, x, y, s, tone) => boat(b, x, y, s, tone === 'left'),
  bridge: (b, x, y, s) => bridge(b, x, y - s, y, s * 0.52),
  // For archways and buildings the tone must be the name of a roof. The cast lets any string
  // through the compiler, and the default steps in for a missing tone, not for a misspelt one.
  archway: (b, x, y, s, tone) => archway(b, x, y, s, s * 0.9, (tone as Roof) ?? 'red'),
  house: (b, x, y, s, tone) =>
    building(b, { x, y, wall: s, roof: (tone as Roof) ?? 'grey', timber: '#7A4A30', rise: 30 + s * 0.12 }),
  inn: (b, x, y, s, tone) =>
    building(b, { x, y, wall: s, roof: (tone as Roof) ?? 'blue', floors: 2, taper: 0.76, lanterns: true, rise: 30 + s * 0.1 }),
  palace: (b, x, y, s, tone) =>
    building(b, {
      x,
      y,
      wall: s,
      roof: (tone as Roof) ?? 'gold',
      floors: 3,
      taper: 0.78,
      high: s * 0.24,
      terrace: s * 0.14,
      rise: s * 0.26,
      lanterns: true,
      pearl: true,
      bays: 5,
    }),
  // Here high stays at 28 whatever the size, while wall and rise grow with it: size 50 gives a
  // rise of 27. In the palace, high is a share of the size instead.
  tower: (b, x, y, s, tone) =>
    building(b, {
      x,
      y,
      wall: s,
      roof: (tone as Roof) ?? 'teal',
      floors: 5,
      taper: 0.92,
      high: 28,
      rise: 18 + s * 0.18,
      pearl: true,
    }),
  // Size is the length of the wall, centred on x, and the height is 0.24 of it. The number of
  // teeth is rounded: size 220 gives 10, and below 11 there are none, which leaves the outline
  // with nothing but its base line.
  wall: (b, x, y, s, tone) => {
    const high = s * 0.24;
    const stone = tone ?? '#A89C88';
    shadow(b, x, y, s * 0.52);
    solid(b, upright(b, y - high, y, mix(stone, '#FFF0D0', 0.25), mix(stone, '#3A2A1A', 0.3)), () => {
      b.moveTo(x - s / 2, y);
      const teeth = Math.round(s / 22);
      // A tooth takes 0.55 of its pitch and the notch after it the rest, 7 lower. At size 220 the
      // pitch is 22: the first tooth runs from x - 110 to x - 97.9 and its notch ends at x - 88,
      // where the next tooth rises. The last notch ends exactly at the right edge, so the closing
      // line drops straight down.
      for (let i = 0; i < teeth; i++) {
        const [from, to] = [x - s / 2 + (i * s) / teeth, x - s / 2 + ((i + 0.55) * s) / teeth];
        b.lineTo(from, y - high);
        b.lineTo(to, y - high);
        b.lineTo(to, y - high + 7);
        b.lineTo(x - s / 2 + ((i + 1) * s) / teeth, y - high + 7);
      }
      b.lineTo(x + s / 2, y);
      b.closePath();
    });
    b.strokeStyle = fade('#3A2A1A', 0.3);
    b.lineWidth = 1;
    // All joints go into one path and one stroke, so the translucent lines don't darken where they
    // cross.
    b.beginPath();
    // Courses are 9 high and counted from the foot. At size 220 the height is 52.8, so rows 0 to 4
    // pass the test and the top joint lies at y - 45, just under the notches at y - 45.8. Odd rows
    // start 10 further in, half a stone of 20, which staggers the upright joints.
    for (let row = 0; row * 9 < high - 12; row++) {
      const ry = y - 9 - row * 9;
      b.moveTo(x - s / 2, ry);
      b.lineTo(x + s / 2, ry);
      for (let i = row % 2 ? 10 : 0; i < s; i += 20) {
        b.moveTo(x - s / 2 + i, ry);
        b.lineTo(x - s / 2 + i, ry + 9);
      }
    }
    b.stroke();
  },
  yurt: (b, x, y, s, tone) => {
    const cloth = tone ?? '#EFE6D0';
    shadow(b, x, y, s * 0.55);
    solid(b, upright(b, y - s * 0.34, y, cloth, mix(cloth, '#8A6A44', 0.42)), () => b.rect(x - s / 2, y - s * 0.32, s, s * 0.32));
    // The roof comes after the wall and reaches 0.54 to either side against the wall's 0.5. It
    // starts slightly below the wall's upper edge, so no gap shows between them.
    solid(b, upright(b, y - s * 0.66, y - s * 0.3, mix(cloth, '#FFFFFF', 0.3), mix(cloth, '#A88A5C', 0.3)), () => {
      b.moveTo(x - s * 0.54, y - s * 0.31);
      b.quadraticCurveTo(x - s * 0.28, y - s * 0.6, x, y - s * 0.62);
      b.quadraticCurveTo(x + s * 0.28, y - s * 0.6, x + s * 0.54, y - s * 0.31);
      b.closePath();
    });
    solid(b, '#B8402C', () => b.rect(x - s * 0.1, y - s * 0.27, s * 0.2, s * 0.27));
    b.strokeStyle = '#3E8FA0';
    b.lineWidth = s * 0.02 + 0.6;
    for (let i = -3; i <= 3; i++) {
      // The middle place is left out because the door stands there, 0.1 of the size to either
      // side.
      if (i === 0) continue;
      curl(b, x + i * s * 0.135, y - s * 0.2, s * 0.036, 1.5, 0, i > 0);
      b.stroke();
    }
    b.strokeStyle = fade('#E8E0D0', 0.5);
    b.lineWidth = s * 0.035;
    b.lineCap = 'round';
    b.beginPath();
    // The smoke starts just above the roof and climbs to 1.24 times the size, so a yurt needs more
    // room above its foot than its width suggests.
    b.moveTo(x, y - s * 0.64);
    b.bezierCurveTo(x - s * 0.14, y - s * 0.84, x + s * 0.16, y - s * 0.96, x, y - s * 1.24);
    b.stroke();
  },
  // The tone chooses between a burning and a 'cold' mouth and does not colour the body. The
  // returned light lies in the mouth and is given in the brush's coordinates, not relative to the
  // foot.
  furnace: (b, x, y, s, tone) => {
    shadow(b, x, y, s * 0.5);
    solid(b, upright(b, y - s * 1.1, y, '#8A6A5A', '#3A2A26'), () => {
      b.moveTo(x - s * 0.42, y);
      b.quadraticCurveTo(x - s * 0.38, y - s * 0.5, x - s * 0.17, y - s * 0.68);
      b.lineTo(x - s * 0.15, y - s * 1.14);
      b.lineTo(x + s * 0.15, y - s * 1.14);
      b.lineTo(x + s * 0.17, y - s * 0.68);
      b.quadraticCurveTo(x + s * 0.38, y - s * 0.5, x + s * 0.42, y);
      b.closePath();
    });
    solid(b, '#B0A08C', () => b.rect(x - s * 0.19, y - s * 1.18, s * 0.38, s * 0.07));
    const fire = b.createRadialGradient(x, y - s * 0.12, 0, x, y - s * 0.14, s * 0.2);
    fire.addColorStop(0, tone === 'cold' ? '#6A5A50' : '#FFF0A0');
    fire.addColorStop(1, tone === 'cold' ? '#2E1E18' : '#E8501E');
    solid(b, fire, () => {
      b.moveTo(x - s * 0.18, y);
      b.lineTo(x - s * 0.18, y - s * 0.18);
      b.arc(x, y - s * 0.18, s * 0.18, Math.PI, 0);
      b.lineTo(x + s * 0.18, y);
      b.closePath();
    });
    return { x, y: y - s * 0.14, w: s * 0.13, h: s * 0.13, round: true };
  },
  wreck: (b, x, y, s, tone, seed) => {
    // A roll of 0.5 stands upright; 0.75 gives 0.09 radians, some 5 degrees. The roll comes from
    // the seed, so no random state has to be kept here.
    const lean = (dice(seed)() - 0.5) * 0.36;
    b.save();
    // Moving before turning makes the foot the pivot. From here on coordinates are relative to it,
    // with up as negative, until the restore, without which later things would lean as well.
    b.translate(x, y);
    b.rotate(lean);
    solid(b, '#5A3A2A', () => b.rect(-s * 0.022, -s, s * 0.044, s));
    solid(b, '#5A3A2A', () => b.rect(-s * 0.28, -s * 0.86, s * 0.56, s * 0.03));
    solid(b, upright(b, -s * 0.84, -s * 0.3, tone ?? '#D8C8A0', '#9A7A54'), () => {
      b.moveTo(-s * 0.25, -s * 0.83);
      b.lineTo(s * 0.25, -s * 0.83);
      b.quadraticCurveTo(s * 0.2, -s * 0.56, s * 0.27, -s * 0.36);
      b.lineTo(s * 0.12, -s * 0.46);
      b.lineTo(s * 0.03, -s * 0.3);
      b.lineTo(-s * 0.09, -s * 0.44);
      b.lineTo(-s * 0.24, -s * 0.34);
      b.quadraticCurveTo(-s * 0.18, -s * 0.56, -s * 0.25, -s * 0.83);
    });
    b.strokeStyle = fade(INK, 0.4);
    b.lineWidth = 1;
    b.beginPath();
    // The sides of the sail curve inward, on the left to about 0.21 of the size, so seams that
    // reach 0.21 stay within the cloth.
    for (const t of [0.55, 0.68, 0.76]) {
      b.moveTo(-s * 0.21, -s * t);
      b.lineTo(s * 0.21, -s * t);
    }
    b.stroke();
    b.restore();
  },
  stele: (b, x, y, s, tone) => {
    const stone = tone ?? '#A8A294';
    shadow(b, x, y, s * 0.4);
    solid(b, mix(stone, '#3A2A1A', 0.3), () => b.rect(x - s * 0.32, y - s * 0.14, s * 0.64, s * 0.14));
    solid(b, upright(b, y - s, y, mix(stone, '#FFF4DC', 0.35), mix(stone, '#3A2A1A', 0.25)), () => {
      b.moveTo(x - s * 0.23, y - s * 0.14);
      b.lineTo(x - s * 0.23, y - s * 0.84);
      // The curve touches neither 1.1 nor stops at 0.84: its top is halfway between the two, at
      // 0.97 of the size, so size is close to the full height of the stone.
      b.quadraticCurveTo(x, y - s * 1.1, x + s * 0.23, y - s * 0.84);
      b.lineTo(x + s * 0.23, y - s * 0.14);
      b.closePath();
    });
    b.strokeStyle = fade('#3A2A1A', 0.55);
    b.lineWidth = 1.4;
    curl(b, x, y - s * 0.8, s * 0.08, 1.6);
    b.stroke();
    // A fresh path is needed, or the second stroke would go over the curl again and darken it.
    b.beginPath();
    for (let column = -1; column <= 1; column++)
      for (let i = 0; i < 6; i++) {
        // Six short strokes per column go down in steps of 0.075. At size 100 they run from 64 to
        // 26.5 above the foot, clear of the base, which ends at 14.
        b.moveTo(x + column * s * 0.12 - s * 0.025, y - s * (0.64 - i * 0.075));
        b.lineTo(x + column * s * 0.12 + s * 0.03, y - s * (0.64 - i * 0.075));
      }
    b.stroke();
  },
  standlamp: (b, x, y, s) => {
    shadow(b, x, y, s * 0.22);
    solid(b, '#A89C88', () => {
      b.moveTo(x - s * 0.16, y);
      b.lineTo(x - s * 0.07, y - s * 0.12);
      b.lineTo(x - s * 0.05, y - s * 0.5);
      b.lineTo(x + s * 0.05, y - s * 0.5);
      b.lineTo(x + s * 0.07, y - s * 0.12);
      b.lineTo(x + s * 0.16, y);
      b.closePath();
    });
    solid(b, upright(b, y - s * 0.78, y - s * 0.54, '#FFD070', '#FFF0B8'), () =>
      b.rect(x - s * 0.12, y - s * 0.76, s * 0.24, s * 0.22),
    );
    solid(b, '#8E8272', () => b.rect(x - s * 0.17, y - s * 0.56, s * 0.34, s * 0.06));
    solid(b, '#B4A894', () => {
      b.moveTo(x - s * 0.24, y - s * 0.74);
      b.quadraticCurveTo(x - s * 0.06, y - s * 0.8, x, y - s);
      b.quadraticCurveTo(x + s * 0.06, y - s * 0.8, x + s * 0.24, y - s * 0.74);
      b.closePath();
    });
    // The lit box spans 0.54 to 0.76 of the size, so 0.65 puts the light in its middle.
    return { x, y: y - s * 0.65, w: s * 0.1, h: s * 0.09 };
  },
  fire: (b, x, y, s) => {
    const halo = b.createRadialGradient(x, y - s * 0.4, 0, x, y - s * 0.4, s * 1.5);
    halo.addColorStop(0, fade('#FFC25A', 0.55));
    halo.addColorStop(1, fade('#FFC25A', 0));
    b.fillStyle = halo;
    // The square reaches 1.6 sizes from the centre of the glow in all four directions, while the
    // glow has faded out at 1.5. A smaller square would show its edges.
    b.fillRect(x - s * 1.6, y - s * 2, s * 3.2, s * 3.2);
    for (const turn of [-0.5, 0.5]) {
      b.save();
      b.translate(x, y - s * 0.04);
      b.rotate(turn * 0.5);
      solid(b, '#6A4228', () => b.rect(-s * 0.42, -s * 0.07, s * 0.84, s * 0.12));
      b.restore();
    }
    // The flames go from the largest to the smallest, since a later one covers the middle of the
    // one before. They share a base line and differ in height: size 100 gives 100, 74, 46 and 22.
    for (const [grow, tone] of [
      [1, '#C8341E'],
      [0.74, '#F08A30'],
      [0.46, '#FFD870'],
      [0.22, '#FFF8DC'],
    ] as const) {
      const w = s * 0.36 * grow;
      const h = s * grow;
      const trace = () => {
        b.moveTo(x - w, y - s * 0.08);
        b.bezierCurveTo(x - w * 1.4, y - h * 0.5, x - w * 0.5, y - h * 0.5, x - w * 0.6, y - h * 0.84);
        b.quadraticCurveTo(x - w * 0.1, y - h * 0.7, x - w * 0.1, y - h * 0.56);
        b.quadraticCurveTo(x + w * 0.3, y - h * 0.76, x + w * 0.16, y - h);
        b.bezierCurveTo(x + w * 1.1, y - h * 0.7, x + w * 1.3, y - h * 0.4, x + w, y - s * 0.08);
        b.closePath();
      };
      // The outermost flame gets an inked outline. The inner ones are filled without one, so they
      // begin their path themselves instead of leaving that to solid.
      if (grow === 1) solid(b, tone, trace);
      else {
        b.fillStyle = tone;
        b.beginPath();
        trace();
        b.fill();
      }
    }
    return { x, y: y - s * 0.36, w: s * 0.1, h: s * 0.16, round: true };
  },
  // The point is the middle of the body and not a foot. The string goes first so that the body
  // hides where it is tied, and it ends 3 sizes below, which is the room a kite needs.
  kite: (b, x, y, s, tone) => {
    const paper = tone ?? '#D8402A';
    b.strokeStyle = fade(INK, 0.5);
    b.lineWidth = 1;
    b.beginPath();
    b.moveTo(x, y);
    b.quadraticCurveTo(x + s * 0.5, y + s * 1.4, x + s * 0.2, y + s * 3);
    b.stroke();
    // Multiplying the horizontal offsets by side mirrors wing and tail. At size 30 the wing tips
    // lie 36 to either side and 15 above the point.
    for (const side of [-1, 1]) {
      solid(b, upright(b, y - s * 0.6, y + s * 0.2, mix(paper, '#FFE8B4', 0.45), paper), () => {
        b.moveTo(x, y + s * 0.1);
        b.quadraticCurveTo(x + side * s * 0.5, y - s * 0.7, x + side * s * 1.2, y - s * 0.5);
        b.quadraticCurveTo(x + side * s * 0.9, y - s * 0.02, x + side * s * 0.3, y + s * 0.16);
        b.closePath();
      });
      b.strokeStyle = '#FFE8B4';
      b.lineWidth = s * 0.05;
      curl(b, x + side * s * 0.64, y - s * 0.28, s * 0.14, 1.5, 0, side > 0);
      b.stroke();
      solid(b, mix(paper, '#2A0A08', 0.2), () => {
        b.moveTo(x, y + s * 0.2);
        b.quadraticCurveTo(x + side * s * 0.12, y + s * 0.6, x + side * s * 0.44, y + s * 0.9);
        b.quadraticCurveTo(x + side * s * 0.1, y + s * 0.8, x, y + s * 0.36);
        b.closePath();
      });
    }
    solid(b, GOLD, () => b.ellipse(x, y, s * 0.11, s * 0.36, 0, 0, Math.PI * 2));
  },
  isle: (b, x, y, s, tone, seed) => {
    // The outline and the cracks draw from this one row of rolls. An extra roll in the first loop
    // would therefore change all the cracks after it.
    const roll = dice(seed);
    solid(b, upright(b, y, y + s * 0.6, '#8FA0A0', '#3F5A70'), () => {
      b.moveTo(x - s / 2, y);
      const drops = 9;
      for (let i = 0; i <= drops; i++) {
        const t = i / drops;
        // The sine thins the rock to nothing at both ends, and odd points hang lower to make it
        // jagged: at size 100, points 4 and 5 reach about 30 and 43 before the roll. t must stay
        // between 0 and 1, because a negative sine raised to 0.8 is NaN.
        const deep = Math.sin(t * Math.PI) ** 0.8 * s * (0.3 + (i % 2 ? 0.14 : 0) + roll() * 0.06);
        b.lineTo(x - s / 2 + t * s, y + deep);
      }
      b.closePath();
    });
    b.strokeStyle = fade('#1F3A4A', 0.3);
    b.lineWidth = 1 + s / 300;
    b.beginPath();
    for (let i = 0; i < 16; i++) {
      const t = 0.1 + (i / 15) * 0.8;
      const deep = Math.sin(t * Math.PI) * s * 0.27;
      b.moveTo(x - s / 2 + t * s, y + deep * 0.3 + roll() * deep * 0.2);
      // The lower end is drawn in towards the middle, from t = 0.1 to 0.14, so the cracks follow
      // the narrowing rock.
      b.lineTo(x - s / 2 + (0.5 + (t - 0.5) * 0.9) * s, y + deep * (0.66 + roll() * 0.3));
    }
    b.stroke();
    solid(b, upright(b, y - s * 0.08, y + s * 0.1, '#A9C488', '#6F9A62'), () => {
      b.ellipse(x, y, s * 0.52, s * 0.075, 0, 0, Math.PI * 2);
    });
    // A 'bare' isle ends here and returns no lights. Otherwise the tone names the roof, and the
    // lights of the building become those of the isle.
    if (tone !== 'bare') {
      plum(b, seed, x - s * 0.27, y + s * 0.02, s * 0.36);
      pine(b, seed, x + s * 0.3, y + s * 0.02, s * 0.4);
      return building(b, {
        x,
        y: y + s * 0.03,
        wall: s * 0.28,
        roof: (tone as Roof) ?? 'teal',
        bays: 3,
        high: s * 0.13,
        terrace: s * 0.04,
        rise: s * 0.15,
      });
    }
  },
  bank: (b, x, y, s, tone) => {
    const green = tone ?? '#A8B878';
    // The pale ellipse lies 3 lower and is slightly wider than the green one painted over it, so a
    // thin rim of it remains in view.
    b.fillStyle = fade('#F6E8BC', 0.8);
    b.beginPath();
    b.ellipse(x, y + 3, s * 0.52, s * 0.062, 0, 0, Math.PI * 2);
    b.fill();
    solid(
      b,
      upright(b, y - s * 0.06, y + s * 0.06, green, mix(green, '#3A5A4A', 0.4)),
      () => b.ellipse(x, y, s * 0.5, s * 0.05, 0, 0, Math.PI * 2),
      1,
    );
  },
  moonpool: (b, x, y, s) => {
    solid(b, '#EAD6A0', () => b.ellipse(x, y, s * 0.56, s * 0.15, 0, 0, Math.PI * 2), 1);
    solid(
      b,
      upright(b, y - s * 0.12, y + s * 0.12, '#3F8FA0', '#A8D4C4'),
      () => b.ellipse(x, y, s * 0.5, s * 0.12, 0, 0, Math.PI * 2),
      1,
    );
    b.strokeStyle = fade('#F6F0D0', 0.8);
    b.lineWidth = 1.6;
    b.beginPath();
    // Offsets are shares of the size: at 200 the first ripple starts 48 left of the middle and is
    // 12 long.
    for (const [dx, dy] of [
      [-0.24, 0],
      [0.04, 0.04],
      [0.2, -0.04],
      [-0.06, -0.06],
    ]) {
      b.moveTo(x + dx * s, y + dy * s);
      b.quadraticCurveTo(x + dx * s + s * 0.03, y + dy * s - s * 0.025, x + dx * s + s * 0.06, y + dy * s);
    }
    b.stroke();
  },
  ring: (b, x, y, s, tone) => {
    const line = tone ?? '#A97A3C';
    b.strokeStyle = fade(line, 0.5);
    for (const [grow, width] of [
      [1, 2.4],
      [0.93, 1.2],
    ]) {
      b.lineWidth = width;
      b.beginPath();
      b.ellipse(x, y, s * 0.5 * grow, s * 0.13 * grow, 0, 0, Math.PI * 2);
      b.stroke();
    }
    b.save();
    b.translate(x, y);
    // Flattens the curls to nearly the same slant as the ellipses, whose height is 0.26 of their
    // width. The scale also presses the strokes, so a width of 4 comes out about 1.1 thick where a
    // line runs sideways.
    b.scale(1, 0.27);
    b.lineWidth = 4;
    b.lineCap = 'round';
    for (let i = 0; i < 6; i++) {
      const turn = (i * Math.PI) / 3 + 0.2;
      curl(b, Math.cos(turn) * s * 0.33, Math.sin(turn) * s * 0.33, s * 0.085, 1.7, turn);
      b.stroke();
    }
    b.restore();
  },
  stage: (b, x, y, s, tone) => {
    const cloth = tone ?? '#B8301E';
    shadow(b, x, y, s * 0.56);
    solid(b, upright(b, y - s * 0.1, y, '#8A3422', '#4A1A10'), () => {
      b.moveTo(x - s * 0.46, y - s * 0.1);
      b.lineTo(x + s * 0.46, y - s * 0.1);
      b.lineTo(x + s * 0.52, y);
      b.lineTo(x - s * 0.52, y);
      b.closePath();
    });
    b.strokeStyle = GOLD_LIGHT;
    b.lineWidth = 1.8;
    for (let i = -5; i <= 5; i++) {
      curl(b, x + i * s * 0.085, y - s * 0.045, s * 0.02, 1.4, 0, i > 0);
      b.stroke();
    }
    solid(b, upright(b, y - s * 0.16, y - s * 0.08, mix(cloth, '#FFB070', 0.3), cloth), () => {
      b.moveTo(x - s * 0.38, y - s * 0.16);
      b.lineTo(x + s * 0.38, y - s * 0.16);
      b.lineTo(x + s * 0.46, y - s * 0.1);
      b.lineTo(x - s * 0.46, y - s * 0.1);
      b.closePath();
    });
  },
  // The point is the centre of the star. The halo fades to nothing at a distance of one size,
  // which is where the filled square ends.
  star: (b, x, y, s, tone) => {
    const halo = b.createRadialGradient(x, y, 0, x, y, s);
    halo.addColorStop(0, fade(tone ?? '#FFF0B8', 0.9));
    halo.addColorStop(0.2, fade(tone ?? '#FFF0B8', 0.34));
    halo.addColorStop(1, fade(tone ?? '#FFF0B8', 0));
    b.fillStyle = halo;
    b.fillRect(x - s, y - s, s * 2, s * 2);
    b.fillStyle = '#FFFBE6';
    b.beginPath();
    // The radius alternates between 0.3 and 0.07 of the size every 45 degrees, which makes four
    // points along the axes. After beginPath the first lineTo acts as a moveTo, and fill closes
    // the shape.
    for (let i = 0; i < 8; i++) {
      const r = i % 2 ? s * 0.07 : s * 0.3;
      b.lineTo(x + Math.cos((i * Math.PI) / 4) * r, y + Math.sin((i * Math.PI) / 4) * r);
    }
    b.fill();
  },
};

/** Draws the things of a sheet in their order and gives back their lights. */
export function place(brush: Brush, seed: string, things: readonly Thing[]): Light[] {
  const lights: Light[] = [];
  for (const [i, [kind, x, y, size, tone]] of things.entries()) {
    // Props are tested first, so a prop's name wins over an entry of the same name in the table. A
    // prop gets neither tone nor seed and adds no light.
    if (isProp(kind)) {
      prop(brush, kind, x, y, size);
      continue;
    }
    // An unknown kind is skipped without an error. The index is part of the seed, so two pines in
    // one list get different seeds; putting something in front of them shifts the index and
    // changes their seeds too. A bush at the head of the list 'oil' gets 'oilbush0'.
    const lit = THINGS[kind]?.(brush, x, y, size, tone, `${seed}${kind}${i}`);
    // Flattening lets an entry return one light or a list, and an empty list adds nothing.
    if (lit) lights.push(...([lit].flat() as Light[]));
  }
  return lights;
}

/** Both sides of the stage get the same thing. */
export const pair = (kind: string, x: number, y: number, size: number, tone?: string): Thing[] => [
  [kind, -x, y, size, tone],
  [kind, x, y, size, tone],
];
