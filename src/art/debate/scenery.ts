/*
 * Builds the debate's backdrop: an evening landscape from `outdoors`, into which the screen, the
 * listeners with two flags, and the round platform are slipped as layers of their own. All three
 * are placed around `MIDDLE`, while `SCREEN` and `PANES` fix both the panes and the signs thrown
 * on them. Panes, signs and school colours are matched by index alone, so their orders have to
 * agree.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix } from '../brush';
import { glow } from '../kit/surface';
import { flag } from '../scenery/building';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, type SceneryLayer, wide } from '../scenery/stage';
import { pair, solid, upright } from '../scenery/things';
import { SCHOOL_COLOURS } from '../schools/houses';

/** The platform where the schools debate, at the blue hour: a folding screen of eight lit panes behind a round stage. */

/** The middle of screen and stage, and where the screen stands. */
const MIDDLE = 52;
/**
 * `half` is half the width: the screen runs from 52 - 268 = -216 to 320, and each pane is 536 / 8
 * = 67 wide.
 */
const SCREEN = { half: 268, top: 104, foot: 520 } as const;
/**
 * `SIGNS` needs as many entries as this, and `SCHOOL_COLOURS` at least as many, since `pane` looks
 * its tint up by index.
 */
const PANES = 8;
/** How far every second fold of the screen comes forward. */
const FOLD = 12;

/**
 * A sign sets no colour of its own; it takes the fill that `screen` has chosen.
 */
type Sign = (brush: Brush) => void;
/**
 * Gathers everything that `trace` adds into one path and fills it once. A trace must not begin a
 * path itself, or the shapes before it would be lost.
 */
const path =
  (trace: (brush: Brush) => void): Sign =>
  (brush) => {
    brush.beginPath();
    trace(brush);
    brush.fill();
  };

/** The sign of each school, 44 units high around the origin, as the shadow that it throws on its pane. */
const SIGNS: readonly Sign[] = [
  // A candle.
  path((b) => {
    b.rect(-7, -4, 14, 26);
    b.rect(-15, 20, 30, 5);
    b.moveTo(0, -6);
    b.bezierCurveTo(-11, -12, -3, -20, 0, -27);
    b.bezierCurveTo(4, -20, 11, -12, 0, -6);
  }),
  // Three drops of oil above a bowl.
  path((b) => {
    b.moveTo(-19, 4);
    b.bezierCurveTo(-17, 27, 17, 27, 19, 4);
    b.closePath();
    for (const [x, y] of [
      [-9, -6],
      [9, -6],
      [0, -20],
    ] as const) {
      b.moveTo(x, y - 8);
      b.bezierCurveTo(x - 8, y + 2, x - 5, y + 6, x, y + 6);
      b.bezierCurveTo(x + 5, y + 6, x + 8, y + 2, x, y - 8);
    }
  }),
  // A dome of glass.
  path((b) => {
    for (let i = 0; i < 5; i++) {
      // Each of the five wedges covers a fifth of the half circle less 0.06 at either end, which
      // leaves gaps of 0.12 as ribs. The first runs from 3.20 to 3.71; angles between one and two
      // times pi lie above the centre, because y grows downward.
      const [from, to] = [Math.PI + (i * Math.PI) / 5 + 0.06, Math.PI + ((i + 1) * Math.PI) / 5 - 0.06];
      b.moveTo(0, 12);
      b.arc(0, 12, 25, from, to);
      b.closePath();
    }
    b.rect(-25, 15, 50, 6);
  }),
  // A frame under its load.
  path((b) => {
    for (const [x, y, w, h] of [
      [-22, -22, 44, 8],
      [-18, -14, 8, 38],
      [10, -14, 8, 38],
      [-10, -2, 20, 7],
    ] as const)
      b.rect(x, y, w, h);
  }),
  // A face.
  (brush) => {
    path((b) => {
      b.moveTo(-18, -18);
      b.quadraticCurveTo(0, -28, 18, -18);
      b.bezierCurveTo(21, 10, 8, 22, 0, 25);
      b.bezierCurveTo(-8, 22, -21, 10, -18, -18);
    })(brush);
    // From here a fill removes what is already drawn, and only its opacity counts, not its colour.
    // Painted straight onto the scene, this would punch holes through the pane as well.
    brush.globalCompositeOperation = 'destination-out';
    path((b) => {
      for (const side of [-1, 1]) b.ellipse(side * 8, -5, 5, 2.6, side * 0.25, 0, Math.PI * 2);
      b.moveTo(-8, 10);
      b.quadraticCurveTo(0, 19, 8, 10);
      b.quadraticCurveTo(0, 14, -8, 10);
    })(brush);
    // Without this, whatever is painted next under the same brush state would erase too.
    brush.globalCompositeOperation = 'source-over';
  },
  // An hourglass.
  path((b) => {
    b.rect(-18, -25, 36, 5);
    b.rect(-18, 20, 36, 5);
    b.moveTo(-14, -19);
    b.lineTo(14, -19);
    b.quadraticCurveTo(12, -6, 2, 0);
    b.quadraticCurveTo(12, 6, 14, 19);
    b.lineTo(-14, 19);
    b.quadraticCurveTo(-12, 6, -2, 0);
    b.quadraticCurveTo(-12, -6, -14, -19);
  }),
  // Scales.
  path((b) => {
    b.rect(-2.5, -24, 5, 46);
    b.rect(-12, 20, 24, 5);
    b.rect(-23, -20, 46, 4);
    for (const side of [-1, 1]) {
      b.moveTo(side * 18 - 10, 2);
      b.quadraticCurveTo(side * 18, 14, side * 18 + 10, 2);
      b.closePath();
      b.rect(side * 18 - 0.8, -18, 1.6, 20);
    }
  }),
  // Wind in a curtain.
  path((b) => {
    b.rect(-23, -25, 46, 5);
    // The foot of each strip drifts 2 units further than that of the strip before: they end at -6,
    // 8 and 22, so the curtain seems to blow to the right.
    for (const [i, x] of [-18, -6, 6].entries()) {
      b.moveTo(x, -20);
      b.lineTo(x + 10, -20);
      b.bezierCurveTo(x + 6, -4, x + 20 + i * 2, 6, x + 12 + i * 2, 24);
      b.bezierCurveTo(x + 8, 6, x - 4, -4, x, -20);
    }
  }),
];

/**
 * Paints one pane in two steps: tint, light and shade inside a clip of its slanted outline, then
 * the frame as a dark line with a thin gold one on top.
 */
function pane(brush: Brush, index: number): void {
  const { half, top, foot } = SCREEN;
  const width = (2 * half) / PANES;
  const left = MIDDLE - half + index * width;
  // Even panes come forward at their right edge, odd ones at their left, so that neighbours meet.
  // Pane 0 rises from 104 to 104 - 12 = 92, and pane 1 starts at 92; at the foot the same fold
  // reaches down by 12 * 0.7 = 8.4.
  const [near, far] = index % 2 ? [FOLD, 0] : [0, FOLD];
  const shape = () => {
    brush.beginPath();
    brush.moveTo(left, top - near);
    brush.lineTo(left + width, top - far);
    brush.lineTo(left + width, foot + far * 0.7);
    brush.lineTo(left, foot + near * 0.7);
    brush.closePath();
  };
  brush.save();
  shape();
  brush.clip();
  const tint = SCHOOL_COLOURS[index];
  brush.fillStyle = upright(brush, top, foot, mix('#FFF4CC', tint, 0.1), mix('#EFA856', tint, 0.16));
  // The rectangle goes 20 beyond top and foot, more than the fold ever needs, and the clip trims
  // it to the outline.
  brush.fillRect(left - 2, top - 20, width + 4, foot - top + 40);
  // Centred on the whole screen and not on the pane, so the light runs on across the folds and
  // grows weaker toward the outer panes.
  brush.fillStyle = glow(brush, MIDDLE, 330, 330, fade('#FFFBE4', 0.75), fade('#FFE9AC', 0.25), fade('#FFD070', 0));
  brush.fillRect(left - 2, top - 20, width + 4, foot - top + 40);
  // The fold that turns away lies in shade.
  brush.fillStyle = fade('#8A4A1E', index % 2 ? 0.13 : 0);
  brush.fillRect(left - 2, top - 20, width + 4, foot - top + 40);
  // The clip has to end before the frame is drawn, or the outer half of its line would be cut
  // away.
  brush.restore();
  brush.strokeStyle = '#4A1E12';
  brush.lineWidth = 7;
  shape();
  brush.stroke();
  brush.strokeStyle = fade(GOLD, 0.8);
  brush.lineWidth = 1.6;
  shape();
  brush.stroke();
}

/**
 * Works from back to front: a halo that reaches past the screen, the panes, the signs as one
 * sheet, and two rows of curls.
 */
function screen(brush: Brush): void {
  const { half, top, foot } = SCREEN;
  brush.fillStyle = glow(brush, MIDDLE, 320, 560, fade('#FFC870', 0.5), fade('#FF9E4A', 0.16), fade('#FF9E4A', 0));
  brush.fillRect(MIDDLE - 560, -240, 1120, 1120);
  for (let i = 0; i < PANES; i++) pane(brush, i);
  const width = (2 * half) / PANES;
  // Cut out of a sheet of their own, so that a mask has eyes.
  const signs = new OffscreenCanvas(2 * (2 * half + 40), 240);
  const shadows = signs.getContext('2d')!;
  // The sheet has two pixels for each unit: 576 by 120 units on 1152 by 240 pixels, so the signs
  // keep their sharpness when the scene is shown larger.
  shadows.scale(2, 2);
  shadows.fillStyle = '#4A2010';
  for (const [i, sign] of SIGNS.entries()) {
    shadows.save();
    // The 20 is the margin by which the sheet starts left of the screen. The first sign stands at
    // 20 + 33.5 on the sheet, which is 33.5 into the screen and so the middle of its pane.
    shadows.translate(20 + (i + 0.5) * width, 60);
    shadows.scale(1.14, 1.14);
    sign(shadows);
    shadows.restore();
  }
  // Laid on the finished sheet, so the light shows evenly through each sign even where its shapes
  // overlap. The brush is shared with the curls below, hence the reset to 1 afterwards.
  brush.globalAlpha = 0.82;
  brush.drawImage(signs, MIDDLE - half - 20, top + 16, 2 * half + 40, 120);
  brush.globalAlpha = 1;
  // A beam on top, and feet.
  brush.strokeStyle = fade('#6A3018', 0.35);
  brush.lineWidth = 2.2;
  // One curl per pane in each row, at heights 274 and 466, both clear of the signs. The last
  // argument of `curl` changes from pane to pane, as the folds do.
  for (let i = 0; i < PANES; i++) {
    const x = MIDDLE - half + (i + 0.5) * width;
    for (const [y, size] of [
      [top + 170, 13],
      [foot - 54, 15],
    ] as const) {
      curl(brush, x, y, size, 1.7, 0, i % 2 > 0);
      brush.stroke();
    }
  }
}

/** Those who have come to listen, as shadows before the light. */
function listeners(brush: Brush): void {
  // Each figure takes five rolls in a fixed order: place, size, height, colour and hat. A roll
  // added or left out shifts all the figures after it.
  const roll = dice('listeners');
  for (const side of [-1, 1])
    for (let i = 0; i < 9; i++) {
      // The nearest stand 128 from the middle and the ninth 400, plus up to 10 each, so a gap
      // stays open behind the platform.
      const x = MIDDLE + side * (128 + i * 34 + roll() * 10);
      const size = 30 + roll() * 10;
      const y = 536 - roll() * 8;
      brush.fillStyle = mix('#2A1430', '#5A2A2A', roll() * 0.6);
      brush.beginPath();
      brush.moveTo(x - size * 0.72, y);
      brush.bezierCurveTo(x - size * 0.66, y - size * 1.1, x - size * 0.3, y - size * 1.2, x, y - size * 1.24);
      brush.bezierCurveTo(x + size * 0.3, y - size * 1.2, x + size * 0.66, y - size * 1.1, x + size * 0.72, y);
      brush.closePath();
      brush.fill();
      brush.beginPath();
      brush.ellipse(x, y - size * 1.52, size * 0.33, size * 0.4, 0, 0, Math.PI * 2);
      brush.fill();
      // Hats, buns and scholars' caps.
      const kind = Math.floor(roll() * 4);
      // Needed for the bare heads too: kind 3 adds nothing to the new path, so the fill below
      // paints nothing. Without it the head would be filled a second time.
      brush.beginPath();
      if (kind === 0) {
        brush.moveTo(x - size * 0.72, y - size * 1.62);
        brush.lineTo(x, y - size * 2.2);
        brush.lineTo(x + size * 0.72, y - size * 1.62);
      } else if (kind === 1) brush.ellipse(x, y - size * 2.02, size * 0.2, size * 0.22, 0, 0, Math.PI * 2);
      else if (kind === 2) {
        brush.rect(x - size * 0.3, y - size * 2.1, size * 0.6, size * 0.4);
        brush.rect(x - size * 0.8, y - size * 1.82, size * 1.6, size * 0.1);
      }
      brush.fill();
    }
}

/** The round platform, where whoever has been chosen stands in the light. */
function platform(brush: Brush): void {
  // `y` is the middle of the upper face, and `half` is its radius across.
  const [y, half] = [604, 262];
  // Leaves a flattened circle as the open path, for the caller to fill or stroke. A radius of 262
  // gives a height of 52.4 to either side, which the gradient of the upper face spans.
  const disc = (at: number, size: number, squash = 0.2) => {
    brush.beginPath();
    brush.ellipse(MIDDLE, at, size, size * squash, 0, 0, Math.PI * 2);
  };
  brush.fillStyle = 'rgba(10,6,30,0.4)';
  disc(y + 36, half + 22);
  brush.fill();
  solid(
    brush,
    upright(brush, y, y + 56, '#7A4660', '#2E1A3E'),
    () => {
      brush.moveTo(MIDDLE - half, y);
      brush.lineTo(MIDDLE - half, y + 26);
      // Turning against the clock from pi to 0 passes through the lowest point, so the wall bulges
      // toward the viewer. The other direction would run over the top.
      brush.ellipse(MIDDLE, y + 26, half, half * 0.2, 0, Math.PI, 0, true);
      brush.lineTo(MIDDLE + half, y);
    },
    2.2,
  );
  brush.fillStyle = upright(brush, y - 52, y + 52, '#D8A890', '#8A5A78');
  disc(y, half);
  brush.fill();
  brush.fillStyle = glow(brush, MIDDLE, y, half, fade('#FFEBB8', 0.8), fade('#FFC078', 0.3), fade('#FFB060', 0));
  disc(y, half);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineWidth = 2.2;
  disc(y, half);
  brush.stroke();
  // The sizes are shares of the radius. The two outer rings, at about 244 and 183, enclose the
  // band in which the curls lie.
  for (const [size, colour, line] of [
    [0.93, fade(GOLD, 0.85), 3],
    [0.7, fade('#5A2A3A', 0.4), 2],
    [0.67, fade('#FFE7A8', 0.5), 1.4],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = line;
    disc(y, half * size);
    brush.stroke();
  }
  brush.save();
  brush.translate(MIDDLE, y);
  // The same flattening as in `disc`: curls set on a true circle of radius 212 then lie flat on
  // the stage. Their lines are flattened too, so 5 is the width before squashing.
  brush.scale(1, 0.2);
  brush.strokeStyle = fade('#6A3048', 0.45);
  brush.lineWidth = 5;
  for (let i = 0; i < 12; i++) {
    const turn = (i / 12) * Math.PI * 2;
    curl(brush, Math.cos(turn) * half * 0.81, Math.sin(turn) * half * 0.81, 20, 1.6, turn);
    brush.stroke();
  }
  brush.restore();
}

export function debateScenery(): Scenery {
  const scene = 'debate';
  const evening = outdoors(scene, {
    air: 'night',
    horizon: 470,
    hills: 1.5,
    side: 1,
    back: [...pair('inn', 430, 476, 96, 'teal'), ...pair('house', 560, 480, 110, 'blue'), ...pair('tower', 700, 478, 54, 'plum')],
    things: [...pair('pine', 760, 560, 240), ...pair('lamppost', 620, 590, 120)],
    lanterns: true,
  });
  // The order counts: the listeners stand before the screen, and the platform before them both.
  const stage: SceneryLayer[] = [
    wide(scene, 'screen', screen, {}, 0, 560),
    wide(
      scene,
      'listeners',
      (brush) => {
        listeners(brush);
        flag(brush, MIDDLE - 318, 600, 120, '#B8301F');
        flag(brush, MIDDLE + 318, 600, 120, '#2F6FA0', true);
      },
      {},
      430,
      190,
    ),
    wide(scene, 'platform', platform, {}, 540, 180),
  ];
  // The evening needs a layer of this name. If there were none, the index would be -1 and the
  // stage would land before the last layer. `toSpliced` returns a new array, so the evening's own
  // list stays as it was.
  const at = evening.layers.findIndex(({ name }) => name === 'front');
  return { ...evening, layers: evening.layers.toSpliced(at, 0, ...stage) };
}
