import type { Brush, Picture } from '../../engine/picture';
import { curl, FONT_DISPLAY, fade, GOLD_LIGHT, INK, mix } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, grain, raised } from '../kit/surface';
import { SIDES, type Side } from './sides';

/** Wider than the design, so that the longest phones see no edge. */
const [WIDTH, HEIGHT] = [1664, 720];
const MIDDLE = WIDTH / 2;
/** Half the width of the stage's opening, and the height at which the board at its foot begins. */
const [OPENING, FOOT] = [606, 648];

/** What frames the stage: curtains at both sides, a carved board at the foot, and shade under the roof. */
export const theatreFrame = () =>
  picture('fight/frame', WIDTH, HEIGHT, (brush) => {
    brush.fillStyle = blend(brush, 0, 0, 0, 120, 'rgba(26,11,14,0.94)', 'rgba(26,11,14,0.62)', 'rgba(26,11,14,0)');
    brush.fillRect(0, 0, WIDTH, 120);
    for (const way of [-1, 1]) {
      brush.save();
      brush.translate(MIDDLE, 0);
      brush.scale(way, 1);
      curtain(brush);
      brush.restore();
    }
    footboard(brush);
  });

/** The right curtain, mirrored for the left: it hangs straight, and reaches a little further in at its foot. */
function curtain(brush: Brush): void {
  const edge = () => {
    brush.beginPath();
    brush.moveTo(OPENING, -4);
    brush.lineTo(OPENING, 540);
    brush.quadraticCurveTo(OPENING, 606, OPENING - 24, FOOT + 8);
  };
  brush.save();
  edge();
  brush.lineTo(MIDDLE, FOOT + 8);
  brush.lineTo(MIDDLE, -4);
  brush.closePath();
  brush.fillStyle = '#3A0E12';
  brush.fill();
  brush.clip();
  for (let x = OPENING - 30; x < MIDDLE; x += 22) {
    brush.fillStyle = blend(brush, x, 0, x + 22, 0, 'rgba(0,0,0,0.5)', 'rgba(150,34,34,0.34)', 'rgba(0,0,0,0.5)');
    brush.fillRect(x, 0, 22, HEIGHT);
  }
  brush.fillStyle = blend(brush, OPENING - 24, 0, OPENING + 16, 0, 'rgba(0,0,0,0)', 'rgba(0,0,0,0.35)');
  brush.fillRect(OPENING - 30, 0, 60, HEIGHT);
  brush.restore();
  edge();
  brush.strokeStyle = fade('#D8A24A', 0.85);
  brush.lineWidth = 2;
  brush.stroke();
}

export function footboard(brush: Brush): void {
  const rim = (y: number) => {
    brush.beginPath();
    brush.moveTo(0, FOOT + 12 + y);
    brush.quadraticCurveTo(MIDDLE, FOOT - 14 + y, WIDTH, FOOT + 12 + y);
  };
  brush.save();
  rim(0);
  brush.lineTo(WIDTH, HEIGHT);
  brush.lineTo(0, HEIGHT);
  brush.closePath();
  brush.fillStyle = blend(brush, 0, FOOT, 0, HEIGHT, '#5A241A', '#36120F', '#1C0808');
  brush.fill();
  brush.clip();
  grain(brush, 'wood', WIDTH, HEIGHT, 0.4);
  brush.strokeStyle = fade('#B87C34', 0.62);
  brush.lineWidth = 2.4;
  brush.lineCap = 'round';
  for (let x = 38; x < WIDTH; x += 78) {
    const bend = ((x - MIDDLE) / MIDDLE) ** 2;
    curl(brush, x, FOOT + 36 + bend * 12, 11, 1.7);
    brush.stroke();
  }
  brush.restore();
  for (const [y, thick, colour] of [
    [0, 3, '#E0AA4A'],
    [11, 1.2, fade('#D8A24A', 0.6)],
  ] as const) {
    rim(y);
    brush.strokeStyle = colour;
    brush.lineWidth = thick;
    brush.stroke();
  }
}

const TERRACE = { width: 634, height: 104, carpet: 35, back: 282, front: 307 };

/** Where the beauties stand: a carpet on a carved front. Its shadow falls on the ground before it. */
export const terrace = () =>
  picture('fight/terrace', TERRACE.width, TERRACE.height, (brush) => {
    const { width, carpet, back, front } = TERRACE;
    const middle = width / 2;
    const high = 59;
    brush.fillStyle = blend(brush, 0, carpet + high - 4, 0, TERRACE.height, 'rgba(30,8,6,0.5)', 'rgba(30,8,6,0)');
    brush.fillRect(middle - front, carpet + high - 4, 2 * front, 14);
    brush.beginPath();
    for (const [x, y] of [
      [-back, 1],
      [back, 1],
      [front, carpet],
      [-front, carpet],
    ])
      brush.lineTo(middle + x, y);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 0, 0, carpet, '#A82A1C', '#C8402A');
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    brush.stroke();
    brush.fillStyle = blend(brush, 0, carpet, 0, carpet + high, '#A8401E', '#7A2414', '#4A120C');
    brush.fillRect(middle - front, carpet, 2 * front, high);
    brush.strokeRect(middle - front, carpet, 2 * front, high);
    brush.fillStyle = gold(brush, 0, carpet, width, 4);
    brush.fillRect(middle - front, carpet, 2 * front, 3);
    brush.strokeStyle = '#F0CE8A';
    brush.lineWidth = 3.4;
    brush.lineCap = 'round';
    for (let x = -5; x <= 5; x++) {
      curl(brush, middle + x * 53, carpet + high / 2 + 3, 10, 1.6);
      brush.stroke();
    }
  });

export type Dusk = 'rest' | 'skill' | 'song';
const DUSK = {
  rest: ['#736289', '#AE9AB1', '#96767C'],
  skill: ['#3C3570', '#78629B', '#614162'],
} as const;
/** Lamps by their place on the screen and their reach. */
const FIGHTERS = [
  [330, 440, 310],
  [960, 430, 310],
] as const;
const LAMPS: Record<Dusk, readonly (readonly [x: number, y: number, reach: number])[]> = {
  rest: FIGHTERS,
  skill: FIGHTERS,
  song: [FIGHTERS[0], [800, 310, 230]],
};

/** Shade with two pools of light: on both fighters, or on a beauty of the right side and her target. */
export const duskSheet = (dusk: Dusk) =>
  picture(`fight/dusk/${dusk}`, WIDTH / 2, HEIGHT / 2, (brush) => {
    brush.scale(0.5, 0.5);
    brush.fillStyle = blend(brush, 0, 0, 0, HEIGHT, ...DUSK[dusk === 'rest' ? 'rest' : 'skill']);
    brush.fillRect(0, 0, WIDTH, HEIGHT);
    for (const [x, y, reach] of LAMPS[dusk]) {
      const light = brush.createRadialGradient(x + MIDDLE - 640, y, 0, x + MIDDLE - 640, y, reach);
      light.addColorStop(0, '#FFFBEC');
      light.addColorStop(0.45, fade('#FFEFC8', 0.94));
      light.addColorStop(1, fade('#FFEFC8', 0));
      brush.fillStyle = light;
      brush.fillRect(0, 0, WIDTH, HEIGHT);
    }
  });

/** Silk with a pointed end behind the heads, in the colour of their side. */
export const headSilk = (side: Side) =>
  picture(`fight/silk/${side}`, 106, 574, (brush) => {
    const [, base, deep] = SIDES[side];
    const shape = (inset: number) => {
      brush.beginPath();
      for (const [x, y] of [
        [inset, -4],
        [106 - inset, -4],
        [106 - inset, 544 - inset * 1.3],
        [53, 572 - inset * 1.5],
        [inset, 544 - inset * 1.3],
      ])
        brush.lineTo(x, y);
      brush.closePath();
    };
    shape(1);
    brush.fillStyle = blend(brush, 0, 0, 0, 574, mix(deep, '#140806', 0.72), mix(deep, INK, 0.34), deep);
    brush.fill();
    grain(brush, 'paper', 106, 574, 0.35);
    brush.strokeStyle = gold(brush, 0, 0, 106, 574);
    brush.lineWidth = 2.5;
    brush.stroke();
    shape(7);
    brush.strokeStyle = fade(base, 0.65);
    brush.lineWidth = 1.4;
    brush.stroke();
  });

/** The frame for the head of the fighter who comes next. */
export const nextFrame = () =>
  picture('fight/next', 98, 95, (brush) => {
    brush.beginPath();
    brush.roundRect(2, 2, 94, 91, 9);
    brush.fillStyle = glow(brush, 49, 44, 62, fade(GOLD_LIGHT, 0.34), fade(GOLD_LIGHT, 0.1));
    brush.fill();
    brush.strokeStyle = gold(brush, 0, 0, 98, 95);
    brush.lineWidth = 2.6;
    brush.stroke();
  });

/** The red tag beside the next fighter's frame. */
export function nextTag(text = '下一位', width = 28, height = 78): Picture {
  const size = 17;
  const font = fontOf(FONT_DISPLAY, size);
  return {
    ...picture(`fight/nexttag/${text}`, width, height, (brush) => {
      const body = () => {
        brush.beginPath();
        for (const [x, y] of [
          [2, 2],
          [width - 2, 2],
          [width - 2, height - 12],
          [width / 2, height - 3],
          [2, height - 12],
        ])
          brush.lineTo(x, y);
        brush.closePath();
      };
      raised(brush, body, blend(brush, 0, 0, 0, height, '#DC3A26', '#A81C12'), 3, 1);
      body();
      brush.strokeStyle = gold(brush, 0, 0, width, height);
      brush.lineWidth = 1.8;
      brush.stroke();
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'middle';
      brush.fillStyle = '#FFF3D0';
      [...text].forEach((letter, i) => {
        brush.fillText(letter, width / 2, 16 + i * 20);
      });
    }),
    texts: [{ font, text }],
  };
}

/** Golden arrows: they mean "faster", or with a bar behind them "skip to the end". */
export const forwardSign = (toEnd: boolean) =>
  picture(`fight/forward/${toEnd}`, 38, 20, (brush) => {
    const shape = () => {
      brush.beginPath();
      for (const x of [3, 16]) {
        brush.moveTo(x, 3);
        brush.lineTo(x + 13, 10);
        brush.lineTo(x, 17);
        brush.closePath();
      }
      if (toEnd) brush.rect(30, 3, 4, 14);
    };
    brush.lineJoin = 'round';
    brush.strokeStyle = INK;
    brush.lineWidth = 3.4;
    shape();
    brush.stroke();
    brush.fillStyle = blend(brush, 0, 2, 0, 18, '#FFF0B8', '#EDB23E');
    brush.fill();
  });
