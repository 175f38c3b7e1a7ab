import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix, PAPER, VERMILION } from '../brush';
import { flat, type Scenery } from '../scenery';
import { wash } from '../scenery/nature';
import { type Outdoors, outdoors } from '../scenery/outdoors';
import { HEIGHT, WIDTH, wide } from '../scenery/stage';

// What is left of a life: three lit windows in a dark hall, each with the weather of one memory.

/** Inside of a window; the frame lies around it. */
export const WINDOW = { width: 286, height: 466 };
const FRAME = 14;
const FLOOR = 36;

const VIEWS: Readonly<Record<string, Outdoors>> = {
  /** Rain over grey roofs, and a willow. */
  30020: {
    air: 'fog',
    horizon: 440,
    hills: 0.5,
    back: [
      ['house', -150, 446, 96, 'grey'],
      ['house', 150, 450, 104, 'grey'],
    ],
    things: [['willow', 196, 486, 170]],
  },
  /** A street of lanterns with its trees in flower. */
  30022: {
    air: 'amber',
    horizon: 440,
    hills: 0,
    back: [
      ['inn', -142, 448, 100, 'plum'],
      ['inn', 150, 448, 106, 'plum'],
    ],
    things: [
      ['plum', -176, 492, 130],
      ['lamppost', 178, 492, 130],
    ],
  },
  /** The drill yard and its gate. */
  30012: {
    air: 'amber',
    horizon: 440,
    hills: 0.6,
    back: [
      ['archway', 130, 450, 190, 'blue'],
      ['wall', -150, 448, 190],
    ],
    things: [['flag', -180, 492, 150]],
  },
};

function arch(brush: Brush, x: number, y: number, width: number, height: number): void {
  const r = width / 2;
  brush.beginPath();
  brush.moveTo(x, y + height);
  brush.lineTo(x, y + r);
  brush.arc(x + r, y + r, r, Math.PI, 0);
  brush.lineTo(x + width, y + height);
  brush.closePath();
}

/** A window around whatever `view` paints inside its width and height. */
function framed(key: string, width: number, height: number, view: (brush: Brush) => void): Picture {
  const paint = (brush: Brush) => {
    brush.translate(FRAME, FRAME);
    brush.save();
    arch(brush, 0, 0, width, height);
    brush.clip();
    view(brush);
    const lamp = brush.createRadialGradient(width / 2, height * 0.42, 20, width / 2, height * 0.46, height * 0.62);
    lamp.addColorStop(0, 'rgba(255,246,214,0.72)');
    lamp.addColorStop(0.5, 'rgba(255,240,200,0.4)');
    lamp.addColorStop(1, 'rgba(168,104,48,0.28)');
    brush.fillStyle = lamp;
    brush.fillRect(0, 0, width, height);
    wash(brush, 0, height - FLOOR, width, FLOOR, ['#7A4A2A', '#4A2616']);
    brush.restore();
    brush.lineJoin = 'round';
    for (const [wide, colour] of [
      [19, INK],
      [15, '#B4492C'],
      [8, mix(VERMILION, '#FFD77A', 0.25)],
      [4.5, INK],
      [2.4, '#F6CE74'],
    ] as const) {
      arch(brush, -3, -3, width + 6, height + 6);
      brush.lineWidth = wide;
      brush.strokeStyle = colour;
      brush.stroke();
    }
  };
  return { key: `prologue/${key}`, width: width + FRAME * 2, height: height + FRAME * 2, paint };
}

/** The window of the memory that she stands in. */
export function memoryWindow(beauty: string): Picture {
  const { width, height } = WINDOW;
  const view = flat(outdoors(`memory${beauty}`, VIEWS[beauty]), width, height);
  return framed(`memory/${beauty}`, width, height, (brush) => {
    brush.save();
    view.paint?.(brush);
    brush.restore();
  });
}

/** One great sheet with nothing on it but light. */
export const greatWindow = (): Picture =>
  framed('greatwindow', 600, 466, (brush) => wash(brush, 0, 0, 600, 466, ['#FBE6B4', '#F6D89A', '#D9A25E']));

/** Streaks of rain, to fall in front of a window's view. */
export const rain = (): Picture => ({
  key: 'prologue/rain',
  width: 250,
  height: 330,
  paint: (brush) => {
    const roll = dice('rain');
    brush.lineCap = 'round';
    for (let i = 0; i < 44; i++) {
      const [x, y, long] = [8 + roll() * 234, 6 + roll() * 290, 12 + roll() * 18];
      brush.strokeStyle = fade('#FFFFFF', 0.35 + roll() * 0.45);
      brush.lineWidth = 1.2 + roll();
      brush.beginPath();
      brush.moveTo(x, y);
      brush.lineTo(x - long * 0.22, y + long);
      brush.stroke();
    }
  },
});

/** A hanging scroll for a few words, its rollers in the colour of her silk. */
export const memoryScroll = (silk: string): Picture => ({
  key: `prologue/scroll/${silk}`,
  width: 90,
  height: 312,
  paint: (brush) => {
    const roll = dice('scroll');
    const sheet = brush.createLinearGradient(8, 0, 82, 0);
    sheet.addColorStop(0, '#E9D2A0');
    sheet.addColorStop(0.3, '#FBEFD0');
    sheet.addColorStop(1, PAPER);
    brush.fillStyle = sheet;
    brush.fillRect(8, 6, 74, 300);
    for (let i = 0; i < 50; i++) {
      brush.fillStyle = fade(i % 2 ? '#9A6A30' : '#FFFFFF', 0.1);
      brush.fillRect(8 + roll() * 60, 8 + roll() * 290, 2 + roll() * 14, 1);
    }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.strokeRect(8, 6, 74, 300);
    for (const y of [2, 300]) {
      wash(brush, 2, y, 86, 10, [mix(silk, '#FFFFFF', 0.4), silk, mix(silk, '#2A0A08', 0.4)]);
      brush.strokeRect(2, y, 86, 10);
    }
  },
});

/** Warm air around a lit window. */
export const windowGlow = (): Picture => ({
  key: 'prologue/glow',
  width: 620,
  height: 760,
  paint: (brush) => {
    brush.translate(310, 380);
    brush.scale(310, 380);
    const glow = brush.createRadialGradient(0, 0, 0.3, 0, 0, 1);
    glow.addColorStop(0, 'rgba(255,190,110,0.62)');
    glow.addColorStop(0.5, 'rgba(214,128,70,0.28)');
    glow.addColorStop(1, 'rgba(160,80,50,0)');
    brush.fillStyle = glow;
    brush.fillRect(-1, -1, 2, 2);
  },
});

/** The hall's dark goes on above and below it, for windows that see more. */
const DARK = { above: '#1D1230', below: '#160A10' };
export const beyondHall = (side: keyof typeof DARK): Picture => ({
  key: `prologue/hall/${side}`,
  width: 8,
  height: 8,
  paint: (brush) => {
    brush.fillStyle = DARK[side];
    brush.fillRect(0, 0, 8, 8);
  },
});

/** The dark that the windows shine into; a painted beam runs below them. */
export function memoryHall(): Scenery {
  const hall = wide('memoryhall', 'hall', (brush) => {
    wash(brush, -WIDTH / 2, 0, WIDTH, HEIGHT, [DARK.above, '#33202E', '#4A2E2C', '#1E0E14']);
    const beam = 576;
    wash(brush, -WIDTH / 2, beam, WIDTH, 24, ['#173F48', '#2A6A72', '#143840']);
    brush.lineCap = 'round';
    for (let x = -WIDTH / 2 + 20; x < WIDTH / 2; x += 46) {
      brush.strokeStyle = '#F3D9A0';
      brush.lineWidth = 1.8;
      curl(brush, x, beam + 12, 5.4, 1.4, 0.4, x > 0);
      brush.stroke();
      brush.beginPath();
      const side = x > 0 ? -1 : 1;
      brush.moveTo(x + side * 5, beam + 14);
      brush.quadraticCurveTo(x + side * 9, beam + 16, x + side * 14, beam + 11);
      brush.stroke();
    }
    wash(brush, -WIDTH / 2, beam + 24, WIDTH, HEIGHT - beam - 24, ['#2E161A', DARK.below]);
    for (const y of [beam, beam + 24]) {
      brush.fillStyle = INK;
      brush.fillRect(-WIDTH / 2, y - 2, WIDTH, 5);
      brush.fillStyle = GOLD;
      brush.fillRect(-WIDTH / 2, y - 0.5, WIDTH, 2);
    }
  });
  return { key: 'memoryhall', width: WIDTH, height: HEIGHT, layers: [hall], places: { feet: { x: 0, y: -196 } } };
}
