import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { building, lantern, roof } from '../scenery/building';
import { solid, upright } from '../scenery/things';
import { petal } from './lotus';

/** What can be built on the isles. Each house is known by its one sign: bells, a moon, sails, herbs, swords, stones, steam. */

const WHITE = '#F7F3E2';

const ground = (brush: Brush, half: number) => {
  brush.fillStyle = 'rgba(58,42,10,0.24)';
  brush.beginPath();
  brush.ellipse(0, 1, half, 7, 0, 0, Math.PI * 2);
  brush.fill();
};

/** A flat slab of pale stone. */
const slab = (brush: Brush, half: number, high = 12) =>
  solid(brush, upright(brush, -high, 0, '#EDE4CC', '#B3A68C'), () => {
    brush.moveTo(-half + 7, -high);
    brush.lineTo(half - 7, -high);
    brush.lineTo(half, 0);
    brush.lineTo(-half, 0);
    brush.closePath();
  });

const posts = (brush: Brush, x: number, top: number, foot: number, colour = '#A8382A') => {
  for (const side of [-1, 1])
    solid(brush, upright(brush, top, foot, mix(colour, '#FFC890', 0.25), mix(colour, '#2A0A08', 0.25)), () =>
      brush.rect(side * x - 3.5, top, 7, foot - top),
    );
};

/** The lit upper floor that grown houses have below their second roof. */
function upperFloor(brush: Brush, y: number, half: number): void {
  solid(brush, '#7A3424', () => brush.rect(-half, y - 24, half * 2, 24));
  for (const x of [-0.62, 0, 0.62])
    solid(brush, upright(brush, y - 20, y - 6, '#F2D496', '#FFF0C8'), () => brush.rect(x * half - 7, y - 20, 14, 15), 1);
}

function bell(brush: Brush, x: number, top: number, size: number): void {
  solid(
    brush,
    upright(brush, top, top + size, '#FFE08A', '#B87A28'),
    () => {
      brush.moveTo(x - size * 0.16, top + size * 0.08);
      brush.quadraticCurveTo(x, top - size * 0.06, x + size * 0.16, top + size * 0.08);
      brush.bezierCurveTo(x + size * 0.4, top + size * 0.2, x + size * 0.3, top + size * 0.7, x + size * 0.48, top + size * 0.94);
      brush.lineTo(x - size * 0.48, top + size * 0.94);
      brush.bezierCurveTo(x - size * 0.3, top + size * 0.7, x - size * 0.4, top + size * 0.2, x - size * 0.16, top + size * 0.08);
    },
    Math.max(1.1, size / 32),
  );
  brush.strokeStyle = fade('#7A4A10', 0.8);
  brush.lineWidth = Math.max(1, size / 26);
  if (size > 24) {
    curl(brush, x, top + size * 0.5, size * 0.15, 1.6);
    brush.stroke();
  }
}

function bells(brush: Brush, grown: boolean): void {
  ground(brush, 70);
  slab(brush, 62);
  posts(brush, 42, -84, -12);
  solid(brush, '#27606A', () => brush.rect(-50, -86, 100, 9));
  bell(brush, 0, -76, 56);
  for (const side of [-1, 1]) bell(brush, side * 27, -76, 17);
  roof(brush, 0, -84, 62, 28, 28, 'gold', !grown);
  if (!grown) return;
  upperFloor(brush, -106, 30);
  roof(brush, 0, -126, 47, 20, 26, 'gold');
  for (const side of [-1, 1]) bell(brush, side * 62, -84, 16);
}

function moonWell(brush: Brush, grown: boolean): void {
  ground(brush, 62);
  solid(brush, fade('#DCEBE4', 0.72), () => brush.rect(-38, -92, 76, 74), 0.6);
  posts(brush, 41, -94, -20, '#3E7A98');
  solid(brush, upright(brush, -34, 0, '#DAD8CC', '#8E948E'), () => {
    brush.moveTo(-50, -26);
    brush.lineTo(50, -26);
    brush.quadraticCurveTo(48, 0, 0, 1);
    brush.quadraticCurveTo(-48, 0, -50, -26);
  });
  solid(brush, '#D3D6CC', () => brush.ellipse(0, -27, 50, 12, 0, 0, Math.PI * 2));
  solid(brush, upright(brush, -35, -18, '#4E9CC4', '#A8DCE6'), () => brush.ellipse(0, -27, 40, 8, 0, 0, Math.PI * 2), 1);
  const glow = brush.createRadialGradient(0, -56, 4, 0, -56, 36);
  glow.addColorStop(0, fade('#FFFCE8', 0.9));
  glow.addColorStop(1, fade('#FFFCE8', 0));
  brush.fillStyle = glow;
  brush.fillRect(-36, -92, 72, 66);
  solid(brush, WHITE, () => {
    if (grown) return brush.arc(0, -56, 18, 0, Math.PI * 2);
    brush.arc(0, -56, 18, -1.1, 2.6);
    brush.quadraticCurveTo(8, -50, 8, -72);
    brush.closePath();
  });
  roof(brush, 0, -92, 60, 26, 28, 'blue', !grown);
  if (!grown) return;
  upperFloor(brush, -114, 28);
  roof(brush, 0, -134, 46, 18, 26, 'blue');
}

/** The sails of the mill around its axle; they are drawn apart, since they turn. */
function sails(brush: Brush, count: number, size: number): void {
  for (let i = 0; i < count; i++) {
    brush.save();
    brush.rotate((i / count) * Math.PI * 2 + 0.22);
    solid(brush, i % 2 ? WHITE : '#DE4A30', () => {
      brush.moveTo(2, -5);
      brush.bezierCurveTo(size * 0.3, -size * 0.3, size * 0.46, -size * 0.7, size * 0.3, -size);
      brush.lineTo(0, -size);
      brush.closePath();
    });
    solid(brush, '#8A5A30', () => brush.rect(-2, -size, 4, size), 1);
    brush.restore();
  }
  solid(brush, GOLD, () => brush.arc(0, 0, 6, 0, Math.PI * 2));
}
const AXLE = { young: -74, grown: -92 } as const;

function mill(brush: Brush, grown: boolean, turns: boolean): void {
  ground(brush, 54);
  slab(brush, 48);
  const top = grown ? -98 : -80;
  solid(brush, upright(brush, top, -10, '#B98A5A', '#7A4A2C'), () => {
    brush.moveTo(-21, top);
    brush.lineTo(21, top);
    brush.lineTo(33, -12);
    brush.lineTo(-33, -12);
    brush.closePath();
  });
  solid(brush, upright(brush, -42, -12, '#FFD468', '#F0A848'), () => {
    brush.moveTo(-9, -12);
    brush.lineTo(-9, -30);
    brush.arc(0, -30, 9, Math.PI, 0);
    brush.lineTo(9, -12);
    brush.closePath();
  });
  roof(brush, 0, top + 4, 40, 16, 24, 'green');
  if (turns) return;
  brush.translate(0, grown ? AXLE.grown : AXLE.young);
  sails(brush, grown ? 8 : 6, grown ? 54 : 46);
}

function herbBed(brush: Brush, grown: boolean): void {
  ground(brush, 66);
  const lights = { x: 0, y: -26, bays: 3, timber: '#8A4A30', terrace: 6 } as const;
  building(brush, { ...lights, wall: 62, roof: 'green', floors: grown ? 2 : 1, taper: 0.76, high: 26, rise: 26 });
  const roll = dice('herbbed');
  for (const [y, colour] of [
    [-17, '#3E7F4A'],
    [-6, '#5E9E58'],
  ] as const) {
    solid(brush, '#7A4A2C', () => brush.roundRect(-62, y - 3, 124, 8, 3));
    brush.strokeStyle = '#1F4A30';
    for (const [width, tone] of [
      [4, '#1F4A30'],
      [2.2, colour],
    ] as const) {
      const sway = dice(`herbs${y}`);
      brush.lineWidth = width;
      brush.strokeStyle = tone;
      brush.lineCap = 'round';
      brush.beginPath();
      for (let x = -56; x <= 56; x += 8)
        for (const lean of [-4, 0, 4]) {
          brush.moveTo(x, y - 2);
          brush.quadraticCurveTo(x + lean * 0.4, y - 10, x + lean, y - 14 - sway() * 5);
        }
      brush.stroke();
    }
    // The tips shine.
    for (let x = -52; x <= 52; x += 16) {
      const [tx, ty] = [x + roll() * 6, y - 17 - roll() * 4];
      const light = brush.createRadialGradient(tx, ty, 0, tx, ty, 7);
      light.addColorStop(0, '#FFFBD0');
      light.addColorStop(0.3, fade('#FFE88A', 0.8));
      light.addColorStop(1, fade('#FFE88A', 0));
      brush.fillStyle = light;
      brush.fillRect(tx - 7, ty - 7, 14, 14);
    }
  }
}

function sword(brush: Brush, x: number, y: number, size: number, lean: number): void {
  brush.save();
  brush.translate(x, y);
  brush.rotate(lean);
  solid(brush, upright(brush, -size, 0, '#E6F0F6', '#7E9AB8'), () => {
    brush.moveTo(-5, 0);
    brush.lineTo(-6, -size);
    brush.lineTo(6, -size);
    brush.lineTo(5, 0);
    brush.closePath();
  });
  brush.strokeStyle = fade('#3A5A7A', 0.7);
  brush.lineWidth = 1;
  brush.beginPath();
  brush.moveTo(0, -2);
  brush.lineTo(0, -size + 2);
  brush.stroke();
  solid(brush, GOLD, () => brush.roundRect(-13, -size - 4, 26, 6, 3));
  solid(brush, '#8A3A22', () => brush.rect(-3, -size - 18, 6, 14));
  solid(brush, GOLD_LIGHT, () => brush.arc(0, -size - 20, 4, 0, Math.PI * 2));
  brush.strokeStyle = '#D8402A';
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(3, -size - 20);
  brush.quadraticCurveTo(16, -size - 14, 13, -size + 6);
  brush.stroke();
  brush.restore();
}

function swords(brush: Brush, grown: boolean): void {
  ground(brush, 62);
  if (grown) {
    slab(brush, 66);
    posts(brush, 54, -98, -12);
  }
  const foot = grown ? -10 : 0;
  solid(brush, upright(brush, foot - 18, foot, '#9FB4CC', '#56708E'), () => {
    brush.moveTo(-38, foot - 16);
    brush.lineTo(38, foot - 18);
    brush.lineTo(54, foot);
    brush.lineTo(-54, foot);
    brush.closePath();
  });
  sword(brush, -25, foot - 10, 46, -0.14);
  sword(brush, 25, foot - 10, 46, 0.14);
  sword(brush, 0, foot - 8, 62, 0);
  if (grown) roof(brush, 0, -98, 74, 42, 28, 'red');
}

function standingStones(brush: Brush, grown: boolean): void {
  ground(brush, 62);
  if (grown) slab(brush, 64, 8);
  const foot = grown ? -6 : 0;
  const behind = [
    [-20, 92, 28],
    [24, 80, 26],
  ] as const;
  const front = [
    [-38, 58, 27],
    [36, 54, 27],
    [0, 80, 32],
  ] as const;
  for (const [x, high, width] of [...(grown ? behind : []), ...front]) {
    solid(brush, upright(brush, foot - high, foot, '#A9C8C8', '#567C8C'), () => {
      brush.moveTo(x - width / 2, foot);
      brush.bezierCurveTo(x - width * 0.62, foot - high * 0.5, x - width * 0.42, foot - high, x + 1, foot - high);
      brush.bezierCurveTo(x + width * 0.52, foot - high * 0.96, x + width * 0.56, foot - high * 0.4, x + width / 2, foot);
      brush.closePath();
    });
    brush.strokeStyle = fade('#24424E', 0.85);
    brush.lineWidth = 1.8;
    curl(brush, x, foot - high * 0.64, width * 0.24, 1.6, 0.4);
    brush.stroke();
    // An ear at the foot of each: they listen.
    solid(brush, '#2C4654', () => brush.ellipse(x, foot - high * 0.26, 4, 6.5, 0.2, 0, Math.PI * 2), 1);
  }
}

function hotSpring(brush: Brush, grown: boolean): void {
  ground(brush, 68);
  if (grown) posts(brush, 56, -104, -18, '#8A3A4A');
  const roll = dice('spring');
  const stones = Array.from({ length: 15 }, (_, i) => (i / 15) * Math.PI * 2 - Math.PI / 2);
  const stone = (turn: number) =>
    solid(brush, mix('#C9C6B6', '#7E8A88', roll() * 0.8), () =>
      brush.ellipse(Math.cos(turn) * 54, -15 + Math.sin(turn) * 14, 13, 8.5, 0, 0, Math.PI * 2),
    );
  for (const turn of stones.filter((turn) => Math.sin(turn) < 0)) stone(turn);
  solid(brush, upright(brush, -28, -2, '#4E9CB8', '#A4DCDC'), () => brush.ellipse(0, -15, 48, 12, 0, 0, Math.PI * 2));
  for (const turn of stones.filter((turn) => Math.sin(turn) >= 0)) stone(turn);
  brush.lineCap = 'round';
  for (const [x, y, r] of [
    [-20, -42, 13],
    [16, -48, 15],
    [-2, -76, 12],
  ] as const)
    for (const [width, colour] of [
      [8, fade('#6FA8B0', 0.55)],
      [5.4, '#F4FAF2'],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      curl(brush, x, y, r, 1.5, 0.6, x > 0);
      brush.stroke();
    }
  if (!grown) return;
  roof(brush, 0, -104, 74, 34, 30, 'plum', false);
  upperFloor(brush, -128, 30);
  roof(brush, 0, -148, 48, 20, 26, 'plum');
}

function mainHouse(brush: Brush, grown: boolean): void {
  ground(brush, 106);
  const floors = grown ? 3 : 2;
  building(brush, {
    x: 0,
    y: -4,
    wall: 92,
    roof: 'gold',
    floors,
    taper: 0.76,
    high: 36,
    terrace: 16,
    rise: 44,
    lanterns: true,
    pearl: true,
  });
  // It stands in a lotus.
  for (const side of [-1, 1]) {
    for (const [x, y, lean, size] of [
      [84, -16, 0.5, 66],
      [64, -8, 0.2, 54],
      [42, -2, 0.06, 42],
      [92, 0, 0.3, 44],
    ] as const)
      petal(brush, side * x, y, size, side * lean);
  }
  solid(brush, upright(brush, -12, 4, '#F6EEDA', '#CDBF9E'), () => {
    brush.moveTo(-18, -14);
    brush.lineTo(18, -14);
    brush.lineTo(25, 4);
    brush.lineTo(-25, 4);
    brush.closePath();
  });
}

const painters = [mainHouse, bells, moonWell, mill, herbBed, swords, standingStones, hotSpring] as const;

const [WIDTH, HEIGHT] = [172, 196];
const MAIN = { width: 250, height: 290 } as const;
const FOOT = 12;

/** Size of a house's picture, and how far its foot stands above the lower edge. */
export const houseSize = (isMain: boolean) => (isMain ? { ...MAIN, foot: FOOT } : { width: WIDTH, height: HEIGHT, foot: FOOT });

/**
 * A house by the number that the table of buildings gives: its kind, and 1 for a young one, 2 for a grown one. With `turns`
 * a mill leaves its sails to whoever turns them.
 */
export function housePicture(frame: string | number, turns = false): Picture | null {
  const kind = Math.floor(Number(frame) / 10);
  const paint = painters[kind - 1];
  if (!paint) return null;
  const { width, height } = houseSize(kind === 1);
  return {
    key: `fairyland/build_${frame}${turns ? 'turning' : ''}`,
    width,
    height,
    paint(brush) {
      brush.translate(width / 2, height - FOOT);
      paint(brush, Number(frame) % 10 > 1, turns);
    },
  };
}

/** The sails of a mill as a picture of their own, so that they can turn, and how high their axle is above the mill's foot. */
export const millSails = (grown: boolean): { picture: Picture; axle: number } => ({
  axle: -(grown ? AXLE.grown : AXLE.young),
  picture: {
    key: `fairyland/sails${Number(grown)}`,
    width: 128,
    height: 128,
    paint(brush) {
      brush.translate(64, 64);
      sails(brush, grown ? 8 : 6, grown ? 54 : 46);
    },
  },
});

/** Poles and boards where the workmen are. */
export const scaffold = (): Picture => ({
  key: 'fairyland/scaffold',
  width: 140,
  height: 128,
  paint(brush) {
    brush.translate(70, 118);
    ground(brush, 58);
    solid(brush, upright(brush, -50, 0, '#D9B98A', '#A87A4C'), () => brush.rect(-34, -50, 68, 50));
    const pole = (x1: number, y1: number, x2: number, y2: number, width = 6) => {
      for (const [grow, colour] of [
        [2.6, INK],
        [0, '#D8AE6A'],
      ] as const) {
        brush.strokeStyle = colour;
        brush.lineWidth = width + grow;
        brush.lineCap = 'round';
        brush.beginPath();
        brush.moveTo(x1, y1);
        brush.lineTo(x2, y2);
        brush.stroke();
      }
    };
    pole(-44, -4, 8, -62, 4);
    pole(44, -4, -8, -62, 4);
    for (const x of [-48, 0, 48]) pole(x, 0, x, -104);
    for (const y of [-30, -64, -94]) pole(-57, y, 57, y);
    lantern(brush, 56, -92, 10);
  },
});

/** Ground to build on: a flower that waits, or a grey stone that is still closed. */
export const plot = (isOpen: boolean): Picture => ({
  key: `fairyland/plot${Number(isOpen)}`,
  width: 116,
  height: 60,
  paint(brush) {
    brush.translate(58, 30);
    const [petals, light, deep] = isOpen ? ['#FBF2D6', '#FFFDF0', '#F6E6B8'] : ['#B4B2A4', '#BCBAAC', '#96968C'];
    for (let i = 0; i < 14; i++) {
      const turn = (i / 14) * Math.PI * 2;
      solid(brush, petals, () => brush.ellipse(Math.cos(turn) * 42, Math.sin(turn) * 17, 13, 9, 0, 0, Math.PI * 2));
    }
    const fill = brush.createRadialGradient(0, 0, 2, 0, 0, 44);
    fill.addColorStop(0, light);
    fill.addColorStop(1, deep);
    brush.fillStyle = fill;
    brush.beginPath();
    brush.ellipse(0, 0, 42, 16, 0, 0, Math.PI * 2);
    brush.fill();
    brush.strokeStyle = isOpen ? '#E09A38' : '#6E6E66';
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    brush.beginPath();
    if (isOpen) {
      brush.moveTo(-13, 0);
      brush.lineTo(13, 0);
      brush.moveTo(0, -7);
      brush.lineTo(0, 7);
    } else {
      brush.scale(1, 0.5);
      curl(brush, 0, 0, 16, 1.7);
    }
    brush.stroke();
  },
});

/** A lamp in the shape of a lotus. */
export const lotusLamp = (isLit: boolean): Picture => ({
  key: `fairyland/lamp${Number(isLit)}`,
  width: 60,
  height: 92,
  paint(brush) {
    brush.translate(30, 84);
    if (isLit) {
      const halo = brush.createRadialGradient(0, -56, 0, 0, -56, 30);
      halo.addColorStop(0, fade('#FFE08A', 0.9));
      halo.addColorStop(1, fade('#FFC25A', 0));
      brush.fillStyle = halo;
      brush.fillRect(-30, -86, 60, 60);
    }
    const metal = isLit ? GOLD : '#6A6458';
    solid(brush, metal, () => brush.ellipse(0, 0, 13, 5, 0, 0, Math.PI * 2));
    solid(brush, metal, () => brush.rect(-2.5, -40, 5, 40));
    for (const lean of [-0.8, 0.8, -0.4, 0.4, 0]) {
      brush.save();
      brush.translate(0, -38);
      brush.rotate(lean);
      solid(brush, isLit ? upright(brush, -32, 0, '#FFF6DC', '#F0B08A') : '#8E8A80', () => {
        brush.moveTo(0, 0);
        brush.quadraticCurveTo(-11, -16, 0, -32);
        brush.quadraticCurveTo(11, -16, 0, 0);
      });
      brush.restore();
    }
  },
});

/** The drop in which a store shows what it holds; golden when there is no more room. */
export const storeBubble = (isFull: boolean): Picture => ({
  key: `fairyland/bubble${Number(isFull)}`,
  width: 78,
  height: 88,
  paint(brush) {
    brush.translate(39, 38);
    if (isFull) {
      const halo = brush.createRadialGradient(0, 0, 20, 0, 0, 39);
      halo.addColorStop(0, fade('#FFC25A', 0.9));
      halo.addColorStop(1, fade('#FFC25A', 0));
      brush.fillStyle = halo;
      brush.fillRect(-39, -38, 78, 80);
    }
    const [light, deep] = isFull ? ['#FFF2B8', '#F0B23E'] : ['#FFFDF2', '#E6D9B8'];
    solid(
      brush,
      upright(brush, -30, 44, light, deep),
      () => {
        brush.arc(0, 0, 29, 0.62 * Math.PI, 0.38 * Math.PI);
        brush.quadraticCurveTo(5, 34, 0, 44);
        brush.quadraticCurveTo(-5, 34, Math.cos(0.62 * Math.PI) * 29, Math.sin(0.62 * Math.PI) * 29);
      },
      2,
    );
    brush.strokeStyle = isFull ? '#C8862A' : '#C8B68C';
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.arc(0, 0, 24, 0, Math.PI * 2);
    brush.stroke();
  },
});
