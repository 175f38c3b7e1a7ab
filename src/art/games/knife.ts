/*
 * Draws a street at dusk with a post and beam, and the loose parts of a knife-throwing game that
 * belong in front of it: rope, knot, knife, half a ball, and the aiming rail with its mark. The
 * street is split into four painters handed to the backdrop from far to near, and the last one
 * also darkens the scene. The loose parts are pictures of their own, measured from their upper
 * left corner, while the street counts x from the middle of the stage.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD_DARK, INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, wood } from '../kit/surface';
import { cloud, disc, land, reeds, ridge, streaks, wash } from '../scenery/nature';
import { skyLantern } from '../scenery/stage';
import { place } from '../scenery/things';
import { backdrop, dim, pool, timber } from './stage';

/** Where the knives fly: the post and the beam that carries the load, x from the middle, y from the upper edge. */
const POST = { x: 96, top: 62, foot: 430, half: 17 };
/**
 * The `y` is the upper edge, so the beam fills the heights from 72 to 90.
 */
const BEAM = { y: 72, end: 290, half: 9 };

function duskSky(brush: Brush): void {
  wash(brush, -515, 0, 1030, 330, ['#262452', '#5A3E78', '#C86A5C', '#F8C684']);
  const roll = dice('knifestreet');
  // Rolls are used as shares between 0 and 1: stars get an opacity from 0.2 to 0.7, spread over
  // the full width and stay within the upper 130 units, above the bright part of the sky.
  for (let i = 0; i < 40; i++) {
    brush.fillStyle = fade('#FFF2D0', 0.2 + roll() * 0.5);
    brush.fillRect((roll() - 0.5) * 1030, roll() * 130, 1.6, 1.6);
  }
  disc(brush, -170, 268, 46, '#FFE0A0', '#EE7A4A', 5);
  const far = ['#7A5478', '#B8707A', '#F0A87C'] as const;
  // The taller peak alternates between 110 and 150 by the parity of the index, so neighbouring
  // hills differ. Their foot at 322 lies about where the ground begins.
  for (const [i, at] of [-420, -250, -40, 190, 400].entries())
    ridge(brush, {
      seed: `knife${i}`,
      peaks: [
        [at, 110 + (i % 2) * 40, 130],
        [at + 90, 80, 100],
      ],
      foot: 322,
      colours: far,
      opacity: 0.75,
    });
  for (const [i, at] of [-330, 30, 420].entries())
    cloud(brush, `knife${i}`, at, 150 + (i % 2) * 40, 150, { fill: '#F0B08C', line: '#A05A5A', opacity: 0.7 });
  for (const [at, y, size] of [
    [-300, 96, 9],
    [-30, 118, 7],
    [210, 150, 10],
    [440, 120, 8],
  ] as const)
    skyLantern(brush, at, y, size);
}

function litHouses(brush: Brush): void {
  const back = [
    ['inn', -400, 326, 118, 'plum'],
    ['house', -262, 322, 92, 'blue'],
    ['house', 4, 322, 84, 'red'],
    ['house', 250, 322, 88, 'green'],
    ['inn', 420, 326, 124, 'red'],
  ] as const;
  // The houses are painted by `place`, which also returns where they stand and how large they are.
  // The glow takes three times the larger side, so a house 90 wide and 110 high gets 330.
  for (const { x: at, y, w, h } of place(brush, 'knifestreet', back))
    pool(brush, at, y, Math.max(w, h) * 3, '#FFC25A', 'rgba(255,170,70,0)');
}

/**
 * Belongs after the houses: the ground's upper edge wavers between 318 and 324 and covers the feet
 * of houses that stand a little lower.
 */
function square(brush: Brush): void {
  land(
    brush,
    [
      [-515, 322],
      [-200, 318],
      [120, 324],
      [515, 318],
    ],
    506,
    ['#C88658', '#94604E', '#4E3036'],
    '#5A3038',
  );
  streaks(brush, 'knifestreet', -515, 334, 1030, 150, '#4A2430', 46, 0.2);
  // Centred at x 262, under the outer part of the beam, so the light falls on the ground below the
  // load.
  pool(brush, 262, 430, 210, 'rgba(255,206,130,0.5)', 'rgba(255,180,90,0.16)', 'rgba(255,180,90,0)');
  place(brush, 'knifelamps', [['lamppost', 452, 416, 104]]);
}

/**
 * The order makes the joints: the post goes over the beam, the braces over both, and the gold
 * bands last. The dimming closes the scene and must stay at the end, or whatever follows it would
 * keep its full brightness.
 */
function gallows(brush: Brush): void {
  const { x, top, foot, half } = POST;
  // The drawn beam does not stop at `end`: it starts at 96 - 40 = 56 and is 290 - 96 + 60 = 254
  // wide, so it reaches 310, which is 20 further.
  timber(brush, x - 40, BEAM.y, BEAM.end - x + 60, BEAM.half * 2);
  brush.fillStyle = 'rgba(30,8,10,0.4)';
  brush.beginPath();
  brush.ellipse(x + 14, foot + 2, 62, 8, 0, 0, Math.PI * 2);
  brush.fill();
  timber(brush, x - half, top, half * 2, foot - top);
  // `way` picks the side of the post and `at` says how far down the brace meets it. The right
  // brace runs from (113, 130) up to (143, 88), just inside the beam's lower edge.
  for (const [way, at] of [
    [-1, 40],
    [1, 40],
  ] as const) {
    brush.strokeStyle = INK;
    brush.lineWidth = 11;
    brush.beginPath();
    brush.moveTo(x + way * half, BEAM.y + 18 + at);
    brush.lineTo(x + way * (half + 30), BEAM.y + 16);
    brush.stroke();
    brush.strokeStyle = '#7A4428';
    brush.lineWidth = 7;
    // Strokes the same path a second time, narrower: 7 over 11 leaves an ink outline of 2 on
    // either side.
    brush.stroke();
  }
  for (const y of [top + 6, foot - 14]) {
    brush.fillStyle = gold(brush, x - half, y, half * 2, 8);
    brush.fillRect(x - half, y, half * 2, 7);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    brush.strokeRect(x - half, y, half * 2, 7);
  }
  reeds(brush, 'knifestreet', -515, 506, 150, 60, '#241420');
  reeds(brush, 'knifestreet2', 400, 506, 130, 56, '#241420');
  dim(brush, 0.55, '30,10,30');
}

/** A street at dusk, and across it the post on which a rope is made fast. */
export const knifeStreet = (): Picture => backdrop('knifestreet', duskSky, litHouses, square, gallows);

/** A stretch of twisted rope, hanging. */
export const rope = (height: number): Picture =>
  picture(`games/rope`, 12, height, (brush) => {
    brush.fillStyle = INK;
    brush.fillRect(1, 0, 10, height);
    // The coloured strip is 7 wide on an ink strip of 10, which leaves an outline of 1.5 at each
    // side. The gradient runs across the rope and makes it look round.
    brush.fillStyle = blend(brush, 2, 0, 10, 0, '#F0D296', '#C8985A', '#8A5A30');
    brush.fillRect(2.5, 0, 7, height);
    brush.strokeStyle = '#7A4A24';
    brush.lineWidth = 1.5;
    brush.beginPath();
    // Starts above the picture and ends below it, so the twist is cut off by the edges instead of
    // stopping short. For a height of 20 the strands begin at -6, 1, 8, 15 and 22.
    for (let y = -6; y < height + 6; y += 7) {
      brush.moveTo(2.5, y + 5);
      brush.lineTo(9.5, y);
    }
    brush.stroke();
  });

const KNOT = { width: 62, height: 84 };
/** The rope's end around the post, with a red cloth that asks to be hit. */
export const knot = (): Picture =>
  picture('games/knot', KNOT.width, KNOT.height, (brush) => {
    const middle = KNOT.width / 2;
    brush.lineJoin = 'round';
    // Each turn of rope is finished, ink first and colour over it, before the next begins. The
    // turns are 12 apart and the ink is 12 wide, so dark lines remain between them; two separate
    // loops would let the colours lie over those lines.
    for (let i = 0; i < 5; i++) {
      const y = 16 + i * 12;
      brush.beginPath();
      brush.moveTo(middle - 21, y - 3);
      brush.quadraticCurveTo(middle, y + 6, middle + 21, y - 3);
      brush.lineWidth = 12;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.lineWidth = 8.5;
      brush.strokeStyle = blend(brush, middle - 21, 0, middle + 21, 0, '#F0D296', '#C8985A', '#8A5A30');
      brush.stroke();
    }
    // The lower edge goes from 81 up to 70 and down to 82, which cuts the notch between the two
    // tails. The outline is built again for the ink line after the raised shape is painted.
    const cloth = () => {
      brush.beginPath();
      brush.moveTo(middle - 10, 32);
      brush.lineTo(middle + 10, 32);
      brush.quadraticCurveTo(middle + 24, 58, middle + 17, 81);
      brush.lineTo(middle + 4, 70);
      brush.lineTo(middle - 8, 82);
      brush.quadraticCurveTo(middle - 16, 58, middle - 10, 32);
      brush.closePath();
    };
    raised(brush, cloth, blend(brush, 0, 30, 0, 82, '#F0583A', '#C8301C', '#8A1E14'), 4, 2);
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    cloth();
    brush.stroke();
    brush.beginPath();
    brush.arc(middle, 34, 9, 0, Math.PI * 2);
    brush.fillStyle = gold(brush, middle - 9, 25, 18, 18);
    brush.fill();
    // Still uses the ink and the width of 2 set for the cloth; changing them above changes this
    // ring too.
    brush.stroke();
  });

const KNIFE = { width: 116, height: 40 };
/** A throwing knife with its silk, point to the right. */
export const knifePicture = (): Picture =>
  picture('games/knife', KNIFE.width, KNIFE.height, (brush) => {
    // The axis of the knife. It lies above half the height of 40 because the silk hangs 20 below
    // it, to 37, while the blade stays within 12 on both sides.
    const y = 17;
    brush.lineJoin = 'round';
    // The parts are painted so that each joint is hidden: the grip, from 20 to 48, covers the root
    // of the silk, and the gold guard, from 46 to 53, covers the place where grip and blade meet
    // at 48 and 50.
    const silk = () => {
      brush.beginPath();
      brush.moveTo(22, y);
      brush.bezierCurveTo(14, y - 12, 6, y - 2, 2, y + 4);
      brush.bezierCurveTo(8, y + 4, 4, y + 14, 1, y + 20);
      brush.bezierCurveTo(14, y + 18, 20, y + 10, 24, y + 3);
      brush.closePath();
    };
    brush.fillStyle = blend(brush, 0, 8, 24, 34, '#F0583A', '#A8231A');
    silk();
    brush.fill();
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    silk();
    brush.stroke();
    const blade = () => {
      brush.beginPath();
      brush.moveTo(50, y - 9);
      brush.quadraticCurveTo(88, y - 12, 114, y);
      brush.quadraticCurveTo(88, y + 12, 50, y + 9);
      brush.closePath();
    };
    raised(brush, blade, blend(brush, 0, y - 11, 0, y + 11, '#FFFFFF', '#D4DEE0', '#7E98A2', '#B8CCD0'), 4, 2);
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    blade();
    brush.stroke();
    brush.strokeStyle = 'rgba(60,90,100,0.7)';
    brush.lineWidth = 1.2;
    brush.beginPath();
    brush.moveTo(52, y);
    brush.lineTo(106, y);
    brush.stroke();
    const grip = () => scoop(brush, 20, y - 6, 28, 12, 2);
    wood(brush, grip, 20, y - 6, 28, 12, '#6A2A1C');
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    grip();
    brush.stroke();
    brush.fillStyle = gold(brush, 46, y - 11, 8, 22);
    brush.fillRect(46, y - 11, 7, 22);
    brush.strokeRect(46, y - 11, 7, 22);
  });

/**
 * The picture of a half is BALL / 2 wide, and 6 higher than the ball to leave room below its edge.
 */
export const BALL = 118;
/** Half of the silk ball that hangs from the beam; the other one is this one mirrored. */
export const halfBall = (): Picture =>
  picture('games/halfball', BALL / 2, BALL + 6, (brush) => {
    // The centre lies at x 60, one unit beyond the right edge of a picture 59 wide. The straight
    // side that closes the half circle therefore falls outside, and no full ink line shows where
    // the two halves meet.
    const [x, y, r] = [BALL / 2 + 1, BALL / 2 + 1, BALL / 2 - 2];
    const shape = () => {
      brush.beginPath();
      // Runs clockwise from the bottom by way of the left to the top, so this is the left half.
      brush.arc(x, y, r, Math.PI / 2, Math.PI * 1.5);
      brush.closePath();
    };
    raised(brush, shape, '#5E100E', 6, 3);
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = glow(brush, x - 12, y - 18, r * 1.3, '#FF8A5A', '#E0402A', '#A8231A', '#6E1410');
    brush.fillRect(0, 0, BALL, BALL + 6);
    grain(brush, 'leather', BALL, BALL, 0.4);
    brush.strokeStyle = '#F6CE74';
    brush.lineWidth = 3.4;
    // Both seams keep the full height of the ball but only part of its width, about 24 and 46 of
    // 57, which makes the flat disc look round.
    for (const turn of [0.42, 0.8]) {
      brush.beginPath();
      brush.ellipse(x, y, r * turn, r, 0, Math.PI / 2, Math.PI * 1.5);
      brush.stroke();
    }
    brush.lineWidth = 2.4;
    for (const [at, size] of [
      [-30, 8],
      [0, 10],
      [30, 8],
    ] as const) {
      curl(brush, x - r * 0.6, y + at, size, 1.5, at);
      brush.stroke();
    }
    brush.fillStyle = gold(brush, 0, y - 7, BALL, 14);
    brush.fillRect(0, y - 6, BALL, 12);
    brush.strokeStyle = GOLD_DARK;
    brush.lineWidth = 1.6;
    // Shifted so that its short sides, at -4 and 114, lie outside the clip; only the two long
    // edges of the band are seen.
    brush.strokeRect(-4, y - 6, BALL, 12);
    brush.restore();
    // Drawn once the clip is gone, so the outline keeps its full width and lies over the ends of
    // the seams and the band.
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    shape();
    brush.stroke();
  });

/** The lacquered rail on which the aim runs up and down, `long` units; the part that counts is lit. */
export const aimRail = (long: number, band: { readonly from: number; readonly to: number }): Picture => {
  // The 20 extra units give a margin of 10 at each end of the rail.
  const [width, height] = [58, long + 20];
  return picture('games/aimrail', width, height, (brush) => {
    const rail = () => scoop(brush, 3, 2, width - 6, height - 5, 9);
    raised(brush, rail, '#1E0A06', 8, 4);
    wood(brush, rail, 3, 2, width - 6, height - 5, '#4A2416');
    goldLine(brush, 6.5, 5.5, width - 13, height - 12, 8, 1.6);
    // Turns a value on the rail into a height in the picture. Values grow upwards while y grows
    // downwards: with `long` at 200 the picture is 220 high, 0 lies at 210 and 200 at 10.
    const at = (value: number) => height - 10 - value;
    // Expects `from` to be no greater than `to`, since `at(to)` is taken as the upper edge. On a
    // rail of 200, a band from 80 to 120 starts at y 90 and is 40 high.
    const zone = (from: number, to: number, ...colours: string[]) => {
      brush.fillStyle = blend(brush, 14, 0, width - 14, 0, ...colours);
      brush.fillRect(14, at(to), width - 28, to - from);
    };
    zone(0, long, '#20202E', '#4A4A66', '#20202E');
    brush.save();
    brush.shadowColor = '#FFC25A';
    // Canvas shadows ignore the current transform, so the blur is multiplied by the horizontal
    // scale to look equally wide at any resolution. The save and restore around it keep the glow
    // off the ticks.
    brush.shadowBlur = 16 * brush.getTransform().a;
    zone(band.from, band.to, '#E08A2A', '#FFF0B0', '#E08A2A');
    brush.restore();
    brush.strokeStyle = '#1E0A06';
    brush.lineWidth = 1.4;
    brush.strokeRect(14, at(long), width - 28, long);
    // Ticks stand 20 apart from 10 on, and every third is long: 10, 70, 130. Those strictly inside
    // the band are dark, because pale ones would vanish on the lit part.
    for (let value = 10; value < long; value += 20) {
      const isLong = value % 60 === 10;
      brush.strokeStyle = value > band.from && value < band.to ? 'rgba(122,62,10,0.55)' : 'rgba(240,214,160,0.4)';
      brush.beginPath();
      brush.moveTo(14, at(value));
      brush.lineTo(isLong ? 26 : 20, at(value));
      brush.moveTo(width - 14, at(value));
      brush.lineTo(width - (isLong ? 26 : 20), at(value));
      brush.stroke();
    }
    brush.fillStyle = gold(brush, 10, 0, width - 20, 6);
    // The gold bars come after the ticks and are centred on the limits of the band, reaching 2
    // units to either side of them.
    for (const value of [band.from, band.to]) {
      brush.fillRect(9, at(value) - 2, width - 18, 4);
      brush.strokeStyle = INK;
      brush.strokeRect(9, at(value) - 2, width - 18, 4);
    }
  });
};

/** The running mark: a gold wing at either side of the rail and a line of light between them. */
export const aimMark = (): Picture =>
  picture('games/aimmark', 96, 30, (brush) => {
    const scale = brush.getTransform().a;
    brush.save();
    brush.shadowColor = '#FFFFFF';
    // Scaled by hand for the same reason as the glow of the rail.
    brush.shadowBlur = 10 * scale;
    brush.fillStyle = '#FFFBE6';
    brush.fillRect(24, 13, 48, 4);
    brush.restore();
    for (const side of [-1, 1]) {
      brush.save();
      brush.translate(48, 15);
      // One wing is drawn to the right of the centre and mirrored for the left. Its tip lies 22
      // from the centre and the bar of light reaches 24, so the two overlap slightly.
      brush.scale(side, 1);
      const wing = () => {
        brush.beginPath();
        brush.moveTo(22, 0);
        brush.lineTo(45, -11);
        brush.quadraticCurveTo(39, 0, 45, 11);
        brush.closePath();
      };
      raised(brush, wing, gold(brush, 20, -11, 26, 22), 4, 1.5);
      brush.strokeStyle = INK;
      brush.lineWidth = 1.8;
      wing();
      brush.stroke();
      brush.restore();
    }
  });
