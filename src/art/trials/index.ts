import type { Brush, Picture } from '../../engine/picture';
import { fade, GOLD, INK, LIT, mix, scoop } from '../brush';
import { emblem } from '../emblem';
import { picture } from '../kit/base';
import { blend, glow, goldLine, grain } from '../kit/surface';
import { drawFigure, generalFigure } from '../puppet';
import { rays } from '../scenery/interior';
import { apart } from '../scenery/stage';
import { place, type Thing } from '../scenery/things';

/** The places of the daily trials: the town of discarded puppets, and the four steps in which a puppet is made. */
const CITY = 1;
const CORNER = 10;

/** A puppet's height on the sheet, and the room that a picture of it takes. */
const TALL = 236;
const ROOM = { width: 340, height: 420 };
const FEET = 380;

interface Step {
  /** Light of the sheet: middle and edge; and the curtain beside it. */
  readonly light: readonly [string, string];
  readonly cloth: string;
  readonly general: number;
  /** What lies on the bench. */
  readonly tools: readonly string[];
  /** How the puppet looks after this step: laid over the finished one. */
  readonly finish: (brush: Brush) => void;
}

const LEATHER = '#D9A860';
/** Only light and shade are left of the colours. */
function raw(brush: Brush, left: number, width: number): void {
  brush.save();
  brush.beginPath();
  brush.rect(left, 0, width, ROOM.height);
  brush.clip();
  brush.globalCompositeOperation = 'color';
  brush.fillStyle = LEATHER;
  brush.fillRect(0, 0, ROOM.width, ROOM.height);
  brush.globalCompositeOperation = 'soft-light';
  brush.fillStyle = '#F6DCA4';
  brush.fillRect(0, 0, ROOM.width, ROOM.height);
  brush.restore();
}

const steps: Readonly<Record<number, Step>> = {
  2: {
    light: ['#FFF0C4', '#D08A48'],
    cloth: '#7A4426',
    general: 20033,
    tools: ['dagger red', 'sabre', 'scroll'],
    finish: (brush) => raw(brush, 0, ROOM.width),
  },
  3: {
    light: ['#FFF4DC', '#E0907C'],
    cloth: '#B03A5A',
    general: 20004,
    tools: ['brushpen', 'jar', 'bottle'],
    finish: (brush) => raw(brush, ROOM.width / 2, ROOM.width / 2),
  },
  4: {
    light: ['#F0F6E4', '#7AA8B0'],
    cloth: '#24506A',
    general: 20031,
    tools: ['thread', 'silk', 'knot'],
    finish: () => {},
  },
  5: {
    light: ['#FFFBE4', '#E8A030'],
    cloth: '#8A2A20',
    general: 20003,
    tools: ['lamp', 'candle', 'oil'],
    finish: () => {},
  },
};

function puppet(brush: Brush, general: number, finish: Step['finish'], animation: string, time = 0): OffscreenCanvas {
  const own = apart(brush, ROOM.width, ROOM.height);
  own.brush.save();
  own.brush.translate(ROOM.width / 2, FEET);
  own.brush.scale(TALL / 300, TALL / 300);
  drawFigure(own.brush, generalFigure(general, 0, 'full'), { animation, time });
  own.brush.restore();
  // What is painted over the puppet may only cover the puppet's own shape.
  const shape = apart(brush, ROOM.width, ROOM.height);
  shape.brush.drawImage(own.canvas, 0, 0, ROOM.width, ROOM.height);
  finish(own.brush);
  own.brush.globalCompositeOperation = 'destination-in';
  own.brush.drawImage(shape.canvas, 0, 0, ROOM.width, ROOM.height);
  return own.canvas;
}

/** Strings from the player's hands above to a puppet's shoulders and wrists. */
function strings(brush: Brush, x: number, top: number, y: number): void {
  brush.lineWidth = 1.4;
  brush.strokeStyle = fade(INK, 0.65);
  for (const [from, to, down] of [
    [-34, -52, 62],
    [-10, -12, 4],
    [12, 16, 4],
    [36, 58, 66],
  ] as const) {
    brush.beginPath();
    brush.moveTo(x + from, top);
    brush.lineTo(x + to, y + down);
    brush.stroke();
  }
  brush.lineWidth = 5;
  brush.strokeStyle = INK;
  brush.lineCap = 'round';
  brush.beginPath();
  brush.moveTo(x - 44, top + 4);
  brush.lineTo(x + 46, top - 2);
  brush.stroke();
  brush.lineWidth = 2.4;
  brush.strokeStyle = GOLD;
  brush.stroke();
}

/** From the ground to the tip of the highest hat, in heights of a body. */
const WITH_HAT = 1.34;
/** Pictures lower than this show puppets only from the waist up. */
const STRIP = 180;

/** The workshop: a lit sheet between curtains, the puppet before it, tools on the bench. */
function workshop(brush: Brush, type: number, width: number, height: number): void {
  const { light, cloth, general, tools, finish } = steps[type];
  const isStrip = height < STRIP;
  // A card's name stands at its foot, so the bench lies higher there.
  const bench = height - (isStrip ? 22 : height > width ? 74 : 44);
  const middle = width / 2;
  brush.fillStyle = glow(
    brush,
    middle,
    height * 0.42,
    Math.max(width, height) * 0.62,
    '#FFFDF0',
    light[0],
    mix(...light, 0.6),
    light[1],
  );
  brush.fillRect(0, 0, width, height);
  if (type === 5) rays(brush, middle, height * 0.44, Math.max(width, height) * 0.7, '#FFF8D0', 0.6, 20);
  grain(brush, 'paper', width, height, 0.7);
  const figure = puppet(brush, general, finish, 'idle', 0.3);
  const scale = isStrip ? 0.66 : Math.min(1, (bench - 12) / (TALL * WITH_HAT));
  brush.save();
  brush.translate(middle, isStrip ? 26 + TALL * scale : bench + 12);
  brush.scale(scale, scale);
  if (type === 4) strings(brush, 0, -TALL * WITH_HAT + 6, -TALL);
  brush.shadowColor = fade('#5A2A08', 0.5);
  brush.shadowBlur = 14;
  brush.drawImage(figure, -ROOM.width / 2, -FEET, ROOM.width, ROOM.height);
  brush.restore();
  // The bench
  brush.fillStyle = blend(brush, 0, bench, 0, height, '#8A5230', '#5A2E18', '#3A1B12');
  brush.fillRect(0, bench, width, height - bench);
  brush.save();
  brush.beginPath();
  brush.rect(0, bench, width, height - bench);
  brush.clip();
  grain(brush, 'wood', width, height, 0.8);
  brush.restore();
  brush.fillStyle = fade(LIT, 0.5);
  brush.fillRect(0, bench, width, 1.6);
  for (const [i, name] of tools.entries()) {
    const side = 58;
    const x = middle + [-1, 1, -1.62][i] * Math.min(isStrip ? 150 : 124, width * 0.34);
    if (x < 60 && i === 2) continue;
    const tool = emblem(name);
    brush.save();
    brush.translate(x - side / 2, bench + 10 - side + (i === 2 ? 8 : 0));
    brush.scale(side / tool.width, side / tool.height);
    tool.paint?.(brush);
    brush.restore();
  }
  hangings(brush, width, height, cloth);
}

/** Cloth at both sides, in folds. */
function hangings(brush: Brush, width: number, height: number, cloth: string): void {
  const wide = Math.max(20, Math.min(70, width * 0.09));
  for (const side of [0, 1]) {
    brush.save();
    if (side) {
      brush.translate(width, 0);
      brush.scale(-1, 1);
    }
    const folds = Array.from({ length: 7 }, (_, i) => mix(cloth, i % 2 ? '#FFD08A' : '#1E0606', i % 2 ? 0.16 : 0.4));
    brush.fillStyle = blend(brush, 0, 0, wide, 0, ...folds);
    brush.beginPath();
    brush.moveTo(0, 0);
    brush.lineTo(wide * 1.7, 0);
    brush.quadraticCurveTo(wide * 1.1, height * 0.3, wide * 0.8, height);
    brush.lineTo(0, height);
    brush.closePath();
    brush.fill();
    brush.lineWidth = 2.4;
    brush.strokeStyle = GOLD;
    brush.beginPath();
    brush.moveTo(wide * 1.7, 0);
    brush.quadraticCurveTo(wide * 1.1, height * 0.3, wide * 0.8, height);
    brush.stroke();
    brush.restore();
  }
}

function cog(brush: Brush, x: number, y: number, radius: number, colour: string): void {
  const teeth = Math.round(radius / 5);
  brush.beginPath();
  for (let i = 0; i < teeth * 4; i++) {
    const angle = ((i + 0.5) / (teeth * 4)) * Math.PI * 2;
    const far = i % 4 < 2 ? radius : radius * 0.86;
    brush.lineTo(x + Math.cos(angle) * far, y + Math.sin(angle) * far);
  }
  brush.closePath();
  brush.moveTo(x + radius * 0.56, y);
  brush.arc(x, y, radius * 0.56, 0, Math.PI * 2, true);
  brush.fillStyle = colour;
  brush.fill('evenodd');
  brush.lineWidth = 1.6;
  brush.strokeStyle = fade(INK, 0.6);
  brush.stroke();
  brush.lineWidth = radius * 0.11;
  brush.strokeStyle = colour;
  for (let i = 0; i < 3; i++) {
    const angle = (i * Math.PI) / 3 + 0.3;
    brush.beginPath();
    brush.moveTo(x - Math.cos(angle) * radius * 0.6, y - Math.sin(angle) * radius * 0.6);
    brush.lineTo(x + Math.cos(angle) * radius * 0.6, y + Math.sin(angle) * radius * 0.6);
    brush.stroke();
  }
}

const street: readonly Thing[] = [
  ['tower', -250, 0, 96, 'plum'],
  ['house', -130, 0, 92, 'grey'],
  ['tower', 236, 0, 104, 'teal'],
  ['inn', 122, 0, 84, 'plum'],
  ['lamppost', -58, 8, 96],
  ['lamppost', 62, 8, 96],
];

/** The town of wheels, where puppets that nobody wants any more play on without an audience. */
function town(brush: Brush, width: number, height: number): void {
  const middle = width / 2;
  const ground = height - 52;
  brush.fillStyle = blend(brush, 0, 0, 0, ground, '#2C2A56', '#6A4A78', '#C87A62', '#F4C080');
  brush.fillRect(0, 0, width, height);
  for (const [x, y, radius] of [
    [-210, 0.34, 92],
    [-86, 0.6, 50],
    [150, 0.3, 110],
    [272, 0.62, 60],
    [-330, 0.66, 64],
    [390, 0.3, 70],
    [-440, 0.3, 80],
  ] as const)
    cog(brush, middle + x, ground * y, radius, fade('#4A3050', 0.55));
  brush.fillStyle = blend(brush, 0, ground - 4, 0, height, '#C89A6A', '#7A5244', '#4A2E30');
  brush.fillRect(0, ground, width, height - ground);
  brush.save();
  brush.translate(middle, ground + 6);
  place(brush, 'puppettown', street);
  brush.restore();
  const worn = (own: Brush) => {
    own.globalCompositeOperation = 'color';
    own.fillStyle = fade('#A08A88', 0.62);
    own.fillRect(0, 0, ROOM.width, ROOM.height);
  };
  const scale = height < STRIP ? 0.42 : Math.min(0.72, height / 400);
  const cast = [
    [20040, -26, 0.2, false],
    [20022, 150, 0.7, true],
    [20017, -176, 0.5, false],
  ] as const;
  // A strip has its name at the left, which leaves room for two figures.
  const seen = width < 300 || height < STRIP ? 2 : 3;
  for (const [general, x, time, mirrored] of cast.slice(0, seen)) {
    const figure = puppet(brush, general, worn, 'idle', time);
    brush.save();
    brush.translate(middle + (width < 300 ? x * 0.5 - 20 : x), ground + 34);
    brush.scale(mirrored ? -scale : scale, scale);
    brush.shadowColor = fade('#1A0818', 0.5);
    brush.shadowBlur = 10;
    brush.drawImage(figure, -ROOM.width / 2, -FEET, ROOM.width, ROOM.height);
    brush.restore();
  }
  grain(brush, 'paper', width, height, 0.5);
}

/** Where an instance plays, by its type from 1 to 5. */
export const trialPicture = (type: number, width: number, height: number): Picture =>
  picture(`trial/${type}`, width, height, (brush) => {
    brush.save();
    scoop(brush, 1, 1, width - 2, height - 2, CORNER);
    brush.clip();
    if (type === CITY) town(brush, width, height);
    else workshop(brush, type, width, height);
    brush.restore();
    goldLine(brush, 2, 2, width - 4, height - 4, CORNER, 2.4);
  });
