/*
 * Paints the parts of a ranking page: a banner for each kind of ranking with a frame for the
 * chosen one, and the stage, silks, lantern, like button and face ring for the ranked people. Each
 * function returns a picture that is drawn in layers from back to front, and traces its outline
 * through a small local function wherever it is needed more than once. STEPS, METALS and NUMERALS
 * all run in the order of the places, so their first entries must keep belonging to the first
 * place.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, FONT_BRUSH, fade, INK, mix, scoop } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring, wood } from '../kit/surface';
import { place, type Thing } from '../scenery/things';

/** The place of honour: banners of what people are ranked by, a stage for the first three, lanterns for everybody else. */

interface Banner {
  /**
   * Written downwards, one character below the other; at the usual height of 90 there is room for
   * two.
   */
  readonly name: string;
  /** Sky from above, and the land. */
  readonly sky: readonly [string, string];
  /**
   * Fades in over the lowest 26 of the banner, in front of the feet of the things.
   */
  readonly land: string;
  readonly things: readonly Thing[];
}

/** Feet stand at 100, in a picture 110 high; x from its right end. */
const banners: readonly Banner[] = [
  {
    name: '通关',
    sky: ['#2F7480', '#A9C8A4'],
    land: '#5E8A5E',
    things: [
      ['pine', -172, 102, 70],
      ['archway', -92, 100, 62, 'red'],
      ['flag', -28, 104, 70],
    ],
  },
  {
    name: '鬼谷',
    sky: ['#3B3568', '#9A86B4'],
    land: '#4A4468',
    things: [
      ['rock', -176, 104, 50, '#6A6088'],
      ['tower', -100, 102, 38, 'teal'],
      ['bamboo', -24, 106, 88],
    ],
  },
  {
    name: '战力',
    sky: ['#8A1E14', '#F0A058'],
    land: '#8A4A2E',
    things: [
      ['flag', -172, 104, 76, '#E0AA3E'],
      ['tent', -96, 102, 54, '#B8402C'],
      ['flag', -22, 104, 80],
    ],
  },
  {
    name: '魅力',
    sky: ['#B04A62', '#F9D9CF'],
    land: '#D08A8A',
    things: [
      ['plum', -168, 106, 80, '#F4A0B0'],
      ['inn', -92, 102, 42, 'plum'],
      ['plum', -20, 108, 88, '#F2A9B4'],
    ],
  },
  {
    name: '暗夜',
    sky: ['#141A3C', '#4A5190'],
    land: '#2A3058',
    things: [
      ['star', -150, 26, 18],
      ['star', -40, 20, 14],
      ['tent', -112, 102, 48, '#4A4A6A'],
      ['standlamp', -36, 104, 50],
    ],
  },
  {
    name: '官阶',
    sky: ['#A5641A', '#FBE6AC'],
    land: '#C08A4A',
    things: [
      ['stele', -178, 104, 44],
      ['palace', -90, 102, 46],
      ['stele', -12, 104, 44],
    ],
  },
  {
    name: '联盟',
    sky: ['#2A4A6A', '#E8B070'],
    land: '#6A5A4A',
    things: [
      ['house', -170, 102, 46, 'blue'],
      ['standlamp', -104, 104, 66],
      ['house', -34, 102, 50, 'red'],
    ],
  },
];

/**
 * The outline goes under the fill, so only its outer half shows and the strokes of a character
 * stay clear. It leaves font, alignment and colours changed on the brush, and sets no baseline: y
 * counts from the one already in force.
 */
const write = (brush: Brush, text: string, font: string, x: number, y: number, fill: string | CanvasGradient, line: number) => {
  brush.font = font;
  brush.textAlign = 'center';
  brush.lineJoin = 'round';
  brush.lineWidth = line;
  brush.strokeStyle = INK;
  brush.strokeText(text, x, y);
  brush.fillStyle = fill;
  brush.fillText(text, x, y);
};

/** The banner of a ranking, by its number from 1: its name on silk at the left, its land behind whoever leads it. */
export function kindBanner(number: number, width = 308, height = 90): Picture {
  // A number outside the list, such as 0 or 8, shows the first banner, though its key keeps the
  // number that was asked for.
  const { name, sky, land, things } = banners[number - 1] ?? banners[0];
  const font = fontOf(FONT_BRUSH, 29);
  return {
    ...picture(`ranking/banner${number}`, width, height, (brush) => {
      const shape = () => scoop(brush, 3, 3, width - 6, height - 8, 8);
      raised(brush, shape, sky[0], 5, 3);
      // Everything up to the matching restore is cut to the outline, which lets the fills below be
      // plain rectangles larger than they need to be.
      brush.save();
      shape();
      brush.clip();
      brush.fillStyle = blend(brush, 0, 0, 0, height, sky[0], mix(...sky, 0.6), sky[1]);
      brush.fillRect(0, 0, width, height);
      brush.fillStyle = glow(brush, width * 0.66, height * 0.5, 110, fade('#FFF4CC', 0.55), fade('#FFF4CC', 0));
      brush.fillRect(0, 0, width, height);
      brush.save();
      // Moves the origin to the right end, with the bottom of the 110 high scene on the bottom of
      // the banner. At 308 by 90 it lies at (308, -20): the pine at -172 stands at x 136, and feet
      // at 100 come to y 80. A wider banner therefore gains sky at the left while the things stay
      // together at the right.
      brush.translate(width, height - 110);
      brush.globalAlpha = 0.62;
      place(brush, `ranking${number}`, things);
      brush.restore();
      // Has to follow the things: it starts at y 64 of 90 and so blends the feet at about 80 into
      // the ground.
      brush.fillStyle = blend(brush, 0, height - 26, 0, height, fade(land, 0), land);
      brush.fillRect(0, height - 26, width, 26);
      // The name hangs on dark silk.
      brush.fillStyle = blend(brush, 0, 0, 62, 0, mix(sky[0], INK, 0.5), mix(sky[0], INK, 0.25));
      brush.fillRect(0, 0, 48, height);
      brush.fillStyle = gold(brush, 45, 0, 6, height);
      brush.fillRect(47, 0, 2, height);
      // A shadow that runs out at three quarters of the width, 231 of 308, keeping the landscape
      // darker next to the silk. The rectangle passes the right end, where the clip cuts it.
      brush.fillStyle = blend(brush, 60, 0, width * 0.75, 0, fade(INK, 0.5), fade(INK, 0.42), fade(INK, 0));
      brush.fillRect(49, 0, width, height);
      grain(brush, 'leather', width, height, 0.4);
      brush.restore();
      // Spreading splits by whole characters, not by UTF-16 units. At a height of 90 the baselines
      // fall at 38.7 and 70.2.
      for (const [i, letter] of [...name].entries())
        write(
          brush,
          letter,
          font,
          29,
          height * 0.43 + i * height * 0.35,
          blend(brush, 0, 10, 0, height, '#FFF6D0', '#FFD678'),
          4,
        );
      // The frame comes after the clip is lifted, since the clip would cut off the outer half of
      // the line.
      brush.lineWidth = 2;
      brush.strokeStyle = INK;
      shape();
      brush.stroke();
      goldLine(brush, 6.5, 6.5, width - 13, height - 15, 7, 1.5);
    }),
    texts: [{ font, text: name }],
  };
}

/** The lit frame around the banner that is open. */
export const kindChosen = (width = 320, height = 102): Picture =>
  picture('ranking/chosen', width, height, (brush) => {
    // From wide and faint to narrow and bright: each line leaves the edges of the one before
    // visible, which makes the halo. The default size is 12 more than the banner's each way, so it
    // stands out by 6 on every side when both are centred.
    for (const [line, colour] of [
      [12, fade('#FFC25A', 0.28)],
      [8, fade('#FFD98A', 0.5)],
      [4.4, '#FFE9A6'],
    ] as const) {
      brush.lineWidth = line;
      brush.strokeStyle = colour;
      scoop(brush, 8, 8, width - 16, height - 18, 9);
      brush.stroke();
    }
  });

/**
 * For each place the light metal, its deep shade and the silk. The light one also edges the steps
 * of the stage.
 */
const METALS = [
  ['#FFE9A0', '#D8891C', '#B8281A'],
  ['#FFFFFF', '#9AA8B8', '#2F6FA0'],
  ['#F8D0A0', '#A8622C', '#4E8A4A'],
] as const;
const NUMERALS = ['一', '二', '三'] as const;

/** The silk of the first three places. */
export function silkBanner(place: number): Picture {
  // Any place outside 1 to 3 takes the colours of the third, and the next line gives it the
  // matching numeral.
  const [light, deep, silk] = METALS[place - 1] ?? METALS[2];
  const text = NUMERALS[place - 1] ?? '三';
  const font = fontOf(FONT_BRUSH, 30);
  return {
    ...picture(`ranking/silkbanner${place}`, 54, 64, (brush) => {
      // The lower edge is notched: its corners hang at 60, its middle at 49.
      const shape = () => {
        brush.beginPath();
        brush.moveTo(8, 8);
        brush.lineTo(46, 8);
        brush.lineTo(46, 60);
        brush.lineTo(27, 49);
        brush.lineTo(8, 60);
        brush.closePath();
      };
      raised(brush, shape, blend(brush, 0, 6, 0, 60, mix(silk, '#FFD8A0', 0.28), silk, mix(silk, INK, 0.4)), 4, 2);
      // Ink of 3.6 below a light line of 1.7 leaves a dark rim of about 1 on both sides.
      brush.lineWidth = 3.6;
      brush.lineJoin = 'round';
      brush.strokeStyle = INK;
      shape();
      brush.stroke();
      brush.lineWidth = 1.7;
      brush.strokeStyle = light;
      shape();
      brush.stroke();
      brush.beginPath();
      // Drawn after the silk, because the rod from 3 to 12 has to hide the silk's upper edge at 8.
      brush.roundRect(3, 3, 48, 9, 4);
      brush.fillStyle = blend(brush, 0, 3, 0, 12, light, deep);
      brush.fill();
      brush.lineWidth = 1.5;
      brush.strokeStyle = INK;
      brush.stroke();
      write(brush, text, font, 27, 40, blend(brush, 0, 14, 0, 44, '#FFFFFF', light), 4);
    }),
    texts: [{ font, text }],
  };
}

/** A small round lantern; the place is written on its paper. */
export const placeLantern = (): Picture =>
  picture('ranking/lantern', 58, 62, (brush) => {
    // The light has faded to nothing at 30 from the centre, about where the picture ends at the
    // sides, so no hard edge shows.
    brush.fillStyle = glow(brush, 29, 32, 30, fade('#FFB050', 0.5), fade('#FFB050', 0));
    brush.fillRect(0, 0, 58, 62);
    const body = () => {
      brush.beginPath();
      brush.ellipse(29, 31, 23, 19, 0, 0, Math.PI * 2);
    };
    raised(brush, body, glow(brush, 29, 32, 25, '#FFFBE0', '#FFE7A8', '#F0A450'), 3, 2);
    brush.lineWidth = 1;
    brush.strokeStyle = fade('#A85A20', 0.35);
    // The ribs share the centre and the height of the body and are only narrower, 8 and 16 against
    // 23, so they meet at its poles and make it look round.
    for (const half of [8, 16]) {
      brush.beginPath();
      brush.ellipse(29, 31, half, 19, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    body();
    brush.stroke();
    // The caps cover 9 to 15 and 47 to 53, overlapping the ends of the body at 12 and 50. Their
    // stroke still uses the ink set for the body.
    for (const y of [9, 47]) {
      brush.beginPath();
      brush.roundRect(19, y, 20, 6, 2);
      brush.fillStyle = '#B8301E';
      brush.fill();
      brush.lineWidth = 1.3;
      brush.stroke();
    }
    brush.beginPath();
    // The tassel starts at the lower edge of the cap and ends at 61, just inside the height of 62.
    brush.moveTo(29, 53);
    brush.lineTo(29, 61);
    brush.lineWidth = 2.4;
    brush.strokeStyle = '#C8341E';
    brush.stroke();
  });

/** Where the first three stand on the stage: feet from its middle, y upward, and how tall they are. */
export const STEPS = [
  { x: 0, y: 42, tall: 206 },
  { x: -98, y: -202, tall: 166 },
  { x: 98, y: -202, tall: 166 },
] as const;
/**
 * Basic width of a step, and the height of its wooden front.
 */
const [STEP, RISE] = [168, 58];

/** A stage of its own with curtains and three steps: high in the middle the first, below him the second and third. */
export const podiumStage = (width = 380, height = 600): Picture =>
  picture('ranking/stage', width, height, (brush) => {
    const shape = () => scoop(brush, 3, 3, width - 6, height - 9, 14);
    raised(brush, shape, '#3A1B12', 8, 4);
    brush.save();
    shape();
    brush.clip();
    const middle = width / 2;
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#8A2A1E', '#C8683A', '#7A2E1E', '#3A140E');
    brush.fillRect(0, 0, width, height);
    for (const { x, y, tall } of STEPS) {
      // The light is centred on the middle of each figure, not on the feet. As y counts upward
      // from the middle of the stage, it is subtracted: for the first that gives 190 and 300 - 42
      // - 103 = 155 at the default size.
      const [left, top] = [middle + x, height / 2 - y - tall * 0.5];
      brush.fillStyle = glow(brush, left, top, tall * 0.86, fade('#FFF6CC', 0.95), fade('#FFD98A', 0.6), fade('#FFB050', 0));
      brush.fillRect(0, 0, width, height);
    }
    brush.strokeStyle = fade('#FFE7A8', 0.2);
    brush.lineWidth = 2;
    // The sign of the last number is no size: a negative one mirrors the curl for the right side,
    // and its absolute value is the radius.
    for (const [x, y, r] of [
      [50, 250, 22],
      [width - 50, 250, -22],
      [48, 120, 17],
      [width - 48, 120, -17],
    ] as const) {
      curl(brush, x, y, Math.abs(r), 1.7, 0, r < 0);
      brush.stroke();
    }
    grain(brush, 'paper', width, height, 0.6);
    for (const [i, { x, y }] of STEPS.entries()) {
      // The board begins 8 above the feet, so that figures stand on its surface and not on its
      // upper edge. For the first, feet at 258 give a top of 250.
      const [left, top] = [middle + x - STEP / 2, height / 2 - y - 8];
      // The first step is 208 wide, the others 176. Half of the extra width is taken off at the
      // left below, which keeps each step centred under its figure. The lower two have centres 196
      // apart, so 20 stay free between their fronts and 10 between their boards, which stand out
      // by 5 at each end.
      const wide = STEP + (i ? 8 : 40);
      const front = () => {
        brush.beginPath();
        brush.rect(left - (wide - STEP) / 2, top + 10, wide, RISE);
      };
      raised(brush, front, '#3A1B12', 8, 4, 'rgba(20,5,0,0.6)');
      wood(brush, front, left - (wide - STEP) / 2, top + 10, wide, RISE, '#5A2A1A');
      brush.beginPath();
      brush.roundRect(left - (wide - STEP) / 2 - 5, top, wide + 10, 15, 4);
      brush.fillStyle = blend(brush, 0, top, 0, top + 15, '#E8583A', '#A8231A');
      brush.fill();
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      brush.stroke();
      // Gold, silver and bronze by index, which holds only while STEPS and METALS have the same
      // order and length.
      brush.fillStyle = METALS[i][0];
      brush.fillRect(left - (wide - STEP) / 2 - 2, top + 11, wide + 4, 2);
    }
    // Curtains hang in the upper corners.
    for (const side of [1, -1]) {
      brush.save();
      // For the right side the origin moves to the far edge and x is flipped, so one outline
      // serves both curtains and they meet in the middle.
      brush.translate(side > 0 ? 0 : width, 0);
      brush.scale(side, 1);
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.lineTo(middle, 0);
      brush.quadraticCurveTo(middle * 0.5, 26, 50, 74);
      brush.quadraticCurveTo(24, 120, 0, 190);
      brush.closePath();
      brush.fillStyle = blend(brush, 0, 0, middle, 90, '#7E160E', '#C8341E', '#E05A34');
      brush.fill();
      // The gold border is 6 wide, and the thin ink line then runs along its centre.
      brush.lineWidth = 6;
      brush.strokeStyle = '#E0AA3E';
      brush.stroke();
      brush.lineWidth = 1.6;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.restore();
    }
    // Ends the clip before the border is drawn. The outline must be traced anew, as the current
    // path is still that of a curtain.
    brush.restore();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    goldLine(brush, 7, 7, width - 14, height - 17, 12, 2);
  });

/** The thumb that claps for somebody: a lit heart of a lantern; grey once it has been given today. */
export const likeSign = (given: boolean, side = 44): Picture =>
  picture(`ranking/like/${given}`, side, side, (brush) => {
    // All numbers below are meant for a side of 44; a side of 88 doubles them, line widths
    // included.
    brush.scale(side / 44, side / 44);
    const disc = () => {
      brush.beginPath();
      brush.arc(22, 21, 18, 0, Math.PI * 2);
    };
    // Once given, the disc is one flat colour without the glow, and the rim and the hand turn dull
    // with it.
    raised(brush, disc, given ? '#6A5A4C' : glow(brush, 18, 14, 24, '#FFB48A', '#E04A2C', '#9A1E14'), 3, 2);
    brush.lineWidth = 3.4;
    brush.strokeStyle = INK;
    disc();
    brush.stroke();
    // Traces the same circle over the wider ink, which stays visible as a rim of 0.8 on both
    // sides.
    brush.lineWidth = 1.8;
    brush.strokeStyle = given ? '#B8A88E' : '#FFE08A';
    disc();
    brush.stroke();
    // A hand with its thumb up.
    brush.beginPath();
    brush.moveTo(19, 19);
    brush.lineTo(22.5, 11);
    brush.quadraticCurveTo(27, 10, 26, 17.5);
    brush.lineTo(31, 17.5);
    brush.quadraticCurveTo(34, 18.5, 32.6, 21.4);
    brush.quadraticCurveTo(33.4, 24, 31.6, 25.2);
    brush.quadraticCurveTo(32, 28.4, 29, 29.4);
    brush.lineTo(21, 29.4);
    brush.lineTo(19, 28);
    brush.closePath();
    brush.fillStyle = given ? '#D8CBB2' : '#FFF6DC';
    brush.fill();
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    brush.stroke();
    // The cuff is a path of its own, apart from the hand by a small gap, and takes over the hand's
    // fill, ink and line width.
    brush.beginPath();
    brush.roundRect(12.5, 18.5, 5, 11.5, 1.5);
    brush.fill();
    brush.stroke();
  });

/** A gold ring around a face. */
export const faceRing = (side = 64): Picture =>
  picture('ranking/ring', side, side, (brush) => ring(brush, side / 2, side / 2, side / 2 - 4, 4));
