import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { lantern } from './building';
import { wash } from './nature';
import { HEIGHT, type SceneryLayer, sheet, WIDTH } from './stage';

const EDGE = WIDTH / 2;

/** Gold braid: a band with its dark lines and a row of scallops, along a path that `trace` opens. */
function braid(brush: Brush, trace: () => void, width: number): void {
  brush.lineJoin = 'round';
  brush.lineCap = 'butt';
  for (const [wide, colour] of [
    [width + 3, INK],
    [width, GOLD],
    [width * 0.42, '#FFE08A'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = wide;
    trace();
    brush.stroke();
  }
  brush.strokeStyle = GOLD_DARK;
  brush.lineWidth = width * 0.42;
  brush.lineCap = 'round';
  brush.setLineDash([0.1, width * 1.25]);
  trace();
  brush.stroke();
  brush.setLineDash([]);
}

/** The stage curtains, drawn aside and tied; each side fills an upper corner. `open` 1 leaves most room. */
export function curtain(brush: Brush, side: -1 | 1, colour = '#C8301E', open = 1): void {
  const deep = mix(colour, '#2A0606', 0.62);
  brush.save();
  brush.scale(-side, 1);
  const reach = -232 - (open - 1) * 300;
  const inner = () => {
    brush.moveTo(reach, -6);
    brush.bezierCurveTo(reach - 90, 112, -536, 150, -548, 386);
  };
  const shape = () => {
    brush.beginPath();
    inner();
    brush.bezierCurveTo(-536, 424, -540, 458, -552, 482);
    brush.quadraticCurveTo(-596, 512, -646, 486);
    brush.quadraticCurveTo(-700, 512, -760, 490);
    brush.quadraticCurveTo(-800, 506, -EDGE - 10, 490);
    brush.lineTo(-EDGE - 10, -6);
    brush.closePath();
  };
  brush.save();
  brush.shadowColor = 'rgba(20,4,0,0.55)';
  brush.shadowBlur = 18;
  brush.shadowOffsetY = 6;
  brush.fillStyle = colour;
  shape();
  brush.fill();
  brush.restore();
  brush.save();
  shape();
  brush.clip();
  const fall = brush.createLinearGradient(reach, 0, -EDGE, 300);
  fall.addColorStop(0, mix(colour, '#FFB070', 0.12));
  fall.addColorStop(0.5, colour);
  fall.addColorStop(1, deep);
  brush.fillStyle = fall;
  brush.fillRect(-EDGE - 10, -10, WIDTH / 2 + 20, 530);
  // Folds run from the rail to the tie and spread again below it.
  const folds = 22;
  for (let i = 0; i < folds; i++) {
    const t = i / folds;
    const from = reach - 14 - t * (EDGE + reach - 20) * 1.02;
    const to = -556 - t * 270;
    const next = reach - 14 - (t + 0.6 / folds) * (EDGE + reach - 20) * 1.02;
    const nextTo = -556 - (t + 0.6 / folds) * 270;
    const fold = brush.createLinearGradient(from, 0, next, 0);
    fold.addColorStop(0, fade(deep, 0.8));
    fold.addColorStop(1, fade(deep, 0));
    brush.fillStyle = fold;
    brush.beginPath();
    brush.moveTo(from, -6);
    brush.bezierCurveTo(from - 70 * (1 - t), 120, to + 14 - t * 20, 190, to, 392);
    brush.lineTo(to - 4, 520);
    brush.lineTo(nextTo - 6, 520);
    brush.lineTo(nextTo, 392);
    brush.bezierCurveTo(nextTo + 14 - t * 20, 190, next - 70 * (1 - t), 120, next, -6);
    brush.fill();
    brush.strokeStyle = fade('#FFB088', 0.2);
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(from + 3, -6);
    brush.bezierCurveTo(from + 3 - 70 * (1 - t), 120, to + 17 - t * 20, 190, to + 2, 392);
    brush.stroke();
  }
  brush.strokeStyle = fade('#F6C878', 0.85);
  brush.lineWidth = 2.4;
  brush.lineCap = 'round';
  for (const [i, [x, y]] of [
    [-366, 30],
    [-470, 50],
    [-584, 60],
    [-570, 180],
    [-466, 104],
    [-594, 300],
    [-668, 130],
    [-690, 260],
    [-760, 60],
    [-772, 190],
    [-750, 330],
    [-600, 452],
    [-706, 448],
  ].entries()) {
    if (x > reach - 60) continue;
    curl(brush, x, y, 10, 1.4, i, i % 2 === 0);
    brush.stroke();
    brush.beginPath();
    brush.moveTo(x + 10, y + 3);
    brush.quadraticCurveTo(x + 18, y + 4, x + 24, y - 3);
    brush.stroke();
  }
  const dim = brush.createLinearGradient(0, 0, 0, 90);
  dim.addColorStop(0, 'rgba(30,4,0,0.5)');
  dim.addColorStop(1, 'rgba(30,4,0,0)');
  brush.fillStyle = dim;
  brush.fillRect(-EDGE - 10, -10, WIDTH / 2 + 20, 100);
  brush.restore();
  braid(
    brush,
    () => {
      brush.beginPath();
      inner();
    },
    8,
  );
  braid(
    brush,
    () => {
      brush.beginPath();
      brush.moveTo(-548, 400);
      brush.bezierCurveTo(-536, 424, -540, 458, -552, 482);
      brush.quadraticCurveTo(-596, 512, -646, 486);
      brush.quadraticCurveTo(-700, 512, -760, 490);
      brush.quadraticCurveTo(-800, 506, -EDGE - 10, 490);
    },
    8,
  );
  // The tie with its tassel.
  const gold = brush.createLinearGradient(0, 376, 0, 406);
  gold.addColorStop(0, '#F6CE74');
  gold.addColorStop(0.5, '#C98F35');
  gold.addColorStop(1, '#8A5A18');
  brush.fillStyle = gold;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(-532, 378);
  brush.quadraticCurveTo(-680, 388, -EDGE - 10, 376);
  brush.lineTo(-EDGE - 10, 400);
  brush.quadraticCurveTo(-680, 412, -532, 402);
  brush.quadraticCurveTo(-522, 390, -532, 378);
  brush.fill();
  brush.stroke();
  tassel(brush, -540, 402, 62);
  brush.restore();
}

/** Both curtains as sheets of a scenery. */
export const curtains = (scene: string, colour?: string, open?: number): SceneryLayer[] =>
  ([-1, 1] as const).map((side) =>
    sheet(
      scene,
      side < 0 ? 'curtainleft' : 'curtainright',
      [side < 0 ? -EDGE : 90, 0, EDGE - 90, 530],
      (brush) => curtain(brush, side, colour, open),
      { depth: 0 },
    ),
  );

/** Gold tassel hanging from (x, y). */
export function tassel(brush: Brush, x: number, y: number, long: number, colour = GOLD): void {
  const w = long * 0.15;
  brush.fillStyle = colour;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.moveTo(x - w * 0.5, y + long * 0.2);
  brush.quadraticCurveTo(x - w, y + long * 0.6, x - w * 1.2, y + long);
  brush.lineTo(x + w * 1.2, y + long);
  brush.quadraticCurveTo(x + w, y + long * 0.6, x + w * 0.5, y + long * 0.2);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade(GOLD_DARK, 0.8);
  brush.lineWidth = 1;
  brush.beginPath();
  for (let i = -2; i <= 2; i++) {
    brush.moveTo(x + i * w * 0.18, y + long * 0.26);
    brush.lineTo(x + i * w * 0.42, y + long * 0.98);
  }
  brush.stroke();
  brush.fillStyle = GOLD_LIGHT;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.arc(x, y + long * 0.12, w * 0.85, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
}

/** Lit paper wall behind the pillars: rails above and below, the light in its middle. */
export function screens(brush: Brush, top: number, bottom: number, light: string, edge: string, timber = '#5A2412'): void {
  const lit = brush.createRadialGradient(0, (top + bottom) * 0.5, 40, 0, (top + bottom) * 0.5, 860);
  lit.addColorStop(0, light);
  lit.addColorStop(0.55, mix(light, edge, 0.5));
  lit.addColorStop(1, edge);
  brush.fillStyle = lit;
  brush.fillRect(-EDGE, top, WIDTH, bottom - top);
  brush.strokeStyle = fade(timber, 0.85);
  brush.lineWidth = 2.4;
  brush.beginPath();
  for (const y of [top + 28, top + 56]) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
  }
  for (let i = -15; i <= 15; i++) {
    brush.moveTo(i * 58, top);
    brush.lineTo(i * 58, top + (i % 2 ? 28 : 56));
  }
  brush.stroke();
}

/** The low rail between a room and what is outside. */
export function railing(brush: Brush, foot: number, timber: string): void {
  brush.strokeStyle = fade(timber, 0.9);
  brush.lineWidth = 2.6;
  brush.beginPath();
  for (const y of [foot - 64, foot - 38]) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
  }
  for (let i = -15; i <= 15; i++) {
    brush.moveTo(i * 58, foot);
    brush.lineTo(i * 58, foot - (i % 2 ? 38 : 64));
  }
  brush.stroke();
}

/** Round lacquered pillars with gold bands and curls climbing up. */
export function pillar(brush: Brush, x: number, top: number, bottom: number, colour = '#B02A1C', half = 17): void {
  const wood = brush.createLinearGradient(x - half, 0, x + half, 0);
  wood.addColorStop(0, mix(colour, '#2A0606', 0.5));
  wood.addColorStop(0.34, mix(colour, '#FF9A60', 0.3));
  wood.addColorStop(0.6, colour);
  wood.addColorStop(1, mix(colour, '#2A0606', 0.6));
  brush.fillStyle = wood;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.rect(x - half, top, half * 2, bottom - top);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#F2B468', 0.9);
  brush.lineWidth = 2.1;
  brush.lineCap = 'round';
  for (let y = top + 58, i = 0; y < bottom - 60; y += 46, i++) {
    curl(brush, x, y, 8, 1.4, i % 2 ? 0.4 : 2.4, i % 2 === 0);
    brush.stroke();
  }
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  for (const [y, high, more] of [
    [top, 12, 3],
    [bottom - 42, 11, 1],
  ]) {
    const gold = brush.createLinearGradient(x - half, 0, x + half, 0);
    gold.addColorStop(0, '#B87A28');
    gold.addColorStop(0.4, '#FFE08A');
    gold.addColorStop(1, '#A5681C');
    brush.fillStyle = gold;
    brush.beginPath();
    brush.rect(x - half - more, y, (half + more) * 2, high);
    brush.fill();
    brush.stroke();
  }
  brush.fillStyle = '#E8DCC0';
  brush.beginPath();
  brush.moveTo(x - half - 3, bottom - 9);
  brush.lineTo(x + half + 3, bottom - 9);
  brush.lineTo(x + half + 8, bottom);
  brush.lineTo(x - half - 8, bottom);
  brush.closePath();
  brush.fill();
  brush.stroke();
}

/** The painted beam over the pillars. */
export function painted(brush: Brush, y: number, high: number, colour = '#27606A'): void {
  wash(brush, -EDGE, y, WIDTH, high, [mix(colour, '#0A2028', 0.3), colour, mix(colour, '#0A2028', 0.35)]);
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.strokeRect(-EDGE - 4, y, WIDTH + 8, high);
  brush.strokeStyle = GOLD;
  brush.lineWidth = 2.2;
  brush.beginPath();
  for (const at of [y + 5, y + high - 5]) {
    brush.moveTo(-EDGE, at);
    brush.lineTo(EDGE, at);
  }
  brush.stroke();
  brush.strokeStyle = '#FFE8B4';
  brush.lineWidth = 2.6;
  brush.lineCap = 'round';
  for (let x = -EDGE + 18; x < EDGE; x += 44) {
    const middle = y + high / 2;
    curl(brush, x, middle, high * 0.19, 1.4, 0.4, x > 0);
    brush.stroke();
    brush.beginPath();
    const side = x > 0 ? -1 : 1;
    brush.moveTo(x + side * high * 0.18, middle + 2);
    brush.quadraticCurveTo(x + side * high * 0.3, middle + high * 0.14, x + side * high * 0.48, middle - 1);
    brush.stroke();
  }
}

/** Planks that run toward the back wall, warm where the light falls. */
export function floor(brush: Brush, y: number, light = '#7A4426', deep = '#2E140C', glow = 0.5): void {
  wash(brush, -EDGE, y, WIDTH, HEIGHT - y, [mix(light, deep, 0.25), mix(light, deep, 0.45), deep]);
  for (const x of [-470, 0, 470]) {
    const spot = brush.createRadialGradient(x, y + 50, 0, x, y + 50, 300);
    spot.addColorStop(0, fade('#FFB868', 0.42 * glow));
    spot.addColorStop(1, fade('#FFB868', 0));
    brush.fillStyle = spot;
    brush.save();
    brush.translate(0, y + 50);
    brush.scale(1, 0.36);
    brush.translate(0, -y - 50);
    brush.fillRect(x - 300, y - 260, 600, 620);
    brush.restore();
  }
  const roll = dice('floor');
  brush.strokeStyle = fade('#1E0A06', 0.62);
  brush.lineWidth = 1.5;
  brush.beginPath();
  for (let i = -26; i <= 26; i++) {
    const [from, to] = [i * 52, i * 118];
    brush.moveTo(from, y);
    brush.lineTo(to, HEIGHT);
    const cut = 0.15 + roll() * 0.75;
    const [x, next] = [from + (to - from) * cut, (i + 1) * 52 + (i + 1) * 66 * cut];
    brush.moveTo(x, y + (HEIGHT - y) * cut);
    brush.lineTo(next, y + (HEIGHT - y) * cut);
  }
  brush.stroke();
  wash(brush, -EDGE, y, WIDTH, 14, ['rgba(20,6,2,0.55)', 'rgba(20,6,2,0)']);
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(-EDGE, y);
  brush.lineTo(EDGE, y);
  brush.stroke();
}

/** Carpet in perspective with its gold border and a ring of curls. */
export function carpet(brush: Brush, top: number, bottom: number, back: number, front: number, colour = '#B42C20'): void {
  const inset = (by: number) => {
    brush.beginPath();
    brush.moveTo(-back + by, top + by * 0.45);
    brush.lineTo(back - by, top + by * 0.45);
    brush.lineTo(front - by * 1.6, bottom - by * 0.7);
    brush.lineTo(-front + by * 1.6, bottom - by * 0.7);
    brush.closePath();
  };
  brush.fillStyle = 'rgba(20,4,0,0.4)';
  brush.save();
  brush.translate(0, 7);
  inset(-3);
  brush.fill();
  brush.restore();
  const pile = brush.createRadialGradient(0, top + 30, 20, 0, top + 60, front);
  pile.addColorStop(0, mix(colour, '#FFB070', 0.42));
  pile.addColorStop(0.5, colour);
  pile.addColorStop(1, mix(colour, '#2A0606', 0.4));
  brush.fillStyle = pile;
  inset(0);
  brush.fill();
  braid(brush, () => inset(5), 7);
  const middle = (top + bottom) / 2 + 4;
  brush.strokeStyle = fade('#F2B85A', 0.85);
  brush.lineWidth = 2.6;
  const half = back * 0.78;
  for (const grow of [1, 0.95]) {
    brush.beginPath();
    brush.ellipse(0, middle, half * grow, (bottom - top) * 0.41 * grow, 0, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.save();
  brush.translate(0, middle);
  brush.scale(1, 0.5);
  brush.lineWidth = 4;
  brush.lineCap = 'round';
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4 + 0.4;
    curl(brush, Math.cos(turn) * half * 0.7, Math.sin(turn) * (bottom - top) * 0.56, 21, 1.5, turn);
    brush.stroke();
  }
  brush.restore();
}

/** Shafts of light that fan out from a middle. */
export function rays(brush: Brush, x: number, y: number, reach: number, colour = '#FFF2B8', opacity = 0.4, count = 22): void {
  const fill = brush.createRadialGradient(x, y, 20, x, y, reach);
  fill.addColorStop(0, fade(colour, opacity));
  fill.addColorStop(1, fade(colour, 0));
  brush.fillStyle = fill;
  const roll = dice('rays');
  brush.beginPath();
  for (let i = 0; i < count; i++) {
    const turn = (i / count) * Math.PI * 2 + roll() * 0.08;
    const half = (Math.PI / count) * (0.35 + roll() * 0.3);
    brush.moveTo(x, y);
    brush.lineTo(x + Math.cos(turn - half) * reach, y + Math.sin(turn - half) * reach);
    brush.lineTo(x + Math.cos(turn + half) * reach, y + Math.sin(turn + half) * reach);
    brush.closePath();
  }
  brush.fill();
}

/** Big hall lantern on a long cord. */
export function halllantern(brush: Brush, x: number, top: number, size: number): void {
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.moveTo(x, top);
  brush.lineTo(x, top + size);
  brush.stroke();
  const middle = top + size * 2.4;
  const halo = brush.createRadialGradient(x, middle, 0, x, middle, size * 4);
  halo.addColorStop(0, fade('#FFD888', 0.5));
  halo.addColorStop(1, fade('#FFD888', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - size * 4, middle - size * 4, size * 8, size * 8);
  lantern(brush, x, top + size * 0.9, size);
}

export type Prop =
  'rack' | 'books' | 'altar' | 'shelf' | 'urn' | 'drum' | 'throne' | 'jars' | 'loom' | 'anvil' | 'cage' | 'stars';

const box = (brush: Brush, x: number, y: number, w: number, h: number, fill: string | CanvasGradient) => {
  brush.fillStyle = fill;
  brush.beginPath();
  brush.rect(x, y, w, h);
  brush.fill();
  brush.stroke();
};

/** Furniture that tells one hall from another; x, y: middle of its foot, `size`: its width. */
export function prop(brush: Brush, kind: Prop, x: number, y: number, size: number): void {
  const roll = dice(kind);
  brush.save();
  brush.translate(x, y);
  brush.scale(size / 100, size / 100);
  brush.strokeStyle = INK;
  brush.lineWidth = 1.7;
  brush.lineJoin = 'round';
  brush.fillStyle = 'rgba(20,4,0,0.34)';
  brush.beginPath();
  brush.ellipse(0, 0, 56, 7, 0, 0, Math.PI * 2);
  brush.fill();
  switch (kind) {
    case 'rack': {
      for (const [i, lx] of [-32, -11, 11, 32].entries()) {
        box(brush, lx - 1.6, -138, 3.2, 134, '#8A5430');
        brush.fillStyle = '#D5D6CC';
        brush.beginPath();
        if (i % 2) {
          brush.moveTo(lx, -166);
          brush.quadraticCurveTo(lx + 9, -146, lx, -134);
          brush.quadraticCurveTo(lx - 9, -146, lx, -166);
        } else {
          brush.moveTo(lx - 2, -164);
          brush.quadraticCurveTo(lx + 16, -160, lx + 12, -134);
          brush.lineTo(lx - 2, -132);
          brush.closePath();
        }
        brush.fill();
        brush.stroke();
        brush.fillStyle = '#C8341E';
        brush.beginPath();
        brush.moveTo(lx - 3, -134);
        brush.lineTo(lx + 3, -134);
        brush.lineTo(lx + 6, -118);
        brush.lineTo(lx - 6, -118);
        brush.closePath();
        brush.fill();
        brush.stroke();
      }
      for (const by of [-92, -26]) box(brush, -48, by, 96, 8, '#7A2A1C');
      for (const px of [-48, 42]) box(brush, px, -100, 7, 100, '#8A3422');
      break;
    }
    case 'books':
    case 'shelf':
    case 'jars': {
      box(brush, -50, -150, 100, 150, '#4A2014');
      for (let row = 0; row < 4; row++) {
        const by = -146 + row * 37;
        box(brush, -45, by, 90, 32, '#2E120A');
        for (let px = -42; px < 38; ) {
          const w = kind === 'books' ? 5 + roll() * 5 : 16 + roll() * 5;
          const h = 16 + roll() * 11;
          const tone = ['#3A78AE', '#B8402C', '#4E8A4A', '#C89A3C', '#8A4A86', '#D8C8A0'][Math.floor(roll() * 6)];
          if (kind === 'books') box(brush, px, by + 32 - h, w, h, tone);
          else {
            brush.fillStyle = tone;
            brush.beginPath();
            brush.moveTo(px + w * 0.32, by + 32 - h);
            brush.bezierCurveTo(px - w * 0.1, by + 32 - h * 0.7, px, by + 32, px + w * 0.3, by + 32);
            brush.lineTo(px + w * 0.7, by + 32);
            brush.bezierCurveTo(px + w, by + 32, px + w * 1.1, by + 32 - h * 0.7, px + w * 0.68, by + 32 - h);
            brush.closePath();
            brush.fill();
            brush.stroke();
            if (kind === 'jars') box(brush, px + w * 0.2, by + 29 - h, w * 0.6, 5, '#C8341E');
          }
          px += w + (kind === 'books' ? 1 : 4);
        }
      }
      box(brush, -55, -158, 110, 10, '#8A3422');
      break;
    }
    case 'altar':
    case 'loom': {
      const cloth = brush.createLinearGradient(0, -60, 0, 0);
      cloth.addColorStop(0, kind === 'altar' ? '#C8341E' : '#8A4A86');
      cloth.addColorStop(1, '#5E100E');
      box(brush, -50, -58, 100, 58, cloth);
      brush.strokeStyle = GOLD;
      brush.lineWidth = 2;
      for (const cx of [-28, 0, 28]) {
        curl(brush, cx, -28, 9, 1.5, cx);
        brush.stroke();
      }
      brush.strokeStyle = INK;
      box(brush, -56, -66, 112, 10, '#6A2A1C');
      for (const cx of [-38, 38]) {
        box(brush, cx - 3, -94, 6, 28, '#F3E6C8');
        brush.fillStyle = '#FFB84A';
        brush.beginPath();
        brush.ellipse(cx, -101, 4, 8, 0, 0, Math.PI * 2);
        brush.fill();
        brush.stroke();
      }
      brush.fillStyle = GOLD;
      brush.beginPath();
      brush.ellipse(0, -80, 20, 14, 0, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
      box(brush, -24, -96, 48, 7, GOLD_LIGHT);
      break;
    }
    case 'urn':
    case 'anvil': {
      const metal = brush.createLinearGradient(-40, 0, 40, 0);
      metal.addColorStop(0, kind === 'urn' ? '#D9A648' : '#8A8A84');
      metal.addColorStop(1, kind === 'urn' ? '#6E4410' : '#33302C');
      for (const side of [-1, 1]) {
        brush.fillStyle = metal;
        brush.beginPath();
        brush.moveTo(side * 18, -30);
        brush.lineTo(side * 34, 0);
        brush.lineTo(side * 24, 0);
        brush.lineTo(side * 8, -30);
        brush.closePath();
        brush.fill();
        brush.stroke();
        brush.beginPath();
        brush.ellipse(side * 42, -78, 7, 13, 0, 0, Math.PI * 2);
        brush.stroke();
      }
      brush.fillStyle = metal;
      brush.beginPath();
      brush.moveTo(-42, -80);
      brush.bezierCurveTo(-46, -30, -26, -22, 0, -22);
      brush.bezierCurveTo(26, -22, 46, -30, 42, -80);
      brush.closePath();
      brush.fill();
      brush.stroke();
      box(brush, -46, -88, 92, 10, metal);
      brush.strokeStyle = '#FFE8B4';
      brush.lineWidth = 2.4;
      for (const cx of [-20, 0, 20]) {
        curl(brush, cx, -54, 8, 1.5, cx / 9);
        brush.stroke();
      }
      brush.strokeStyle = INK;
      if (kind === 'anvil') {
        const fire = brush.createLinearGradient(0, -130, 0, -86);
        fire.addColorStop(0, '#E8501E');
        fire.addColorStop(1, '#FFE08A');
        brush.fillStyle = fire;
        brush.beginPath();
        brush.moveTo(-34, -88);
        brush.quadraticCurveTo(-36, -112, -22, -124);
        brush.quadraticCurveTo(-20, -108, -10, -112);
        brush.quadraticCurveTo(-8, -132, 6, -142);
        brush.quadraticCurveTo(4, -118, 16, -114);
        brush.quadraticCurveTo(20, -122, 28, -126);
        brush.quadraticCurveTo(38, -104, 34, -88);
        brush.closePath();
        brush.fill();
        brush.stroke();
      } else {
        brush.strokeStyle = fade('#FFF4DA', 0.7);
        brush.lineWidth = 4;
        brush.lineCap = 'round';
        for (const cx of [-14, 8]) {
          brush.beginPath();
          brush.moveTo(cx, -92);
          brush.bezierCurveTo(cx - 22, -116, cx + 22, -130, cx - 4, -160);
          brush.stroke();
        }
      }
      break;
    }
    case 'drum': {
      for (const side of [-1, 1]) {
        brush.save();
        brush.rotate(side * 0.16);
        box(brush, side * 34 - 4, -66, 8, 66, '#7A2A1C');
        brush.restore();
      }
      const body = brush.createRadialGradient(-10, -92, 5, 0, -84, 48);
      body.addColorStop(0, '#FFF2D0');
      body.addColorStop(1, '#E0C08A');
      brush.fillStyle = '#B8301E';
      brush.beginPath();
      brush.arc(0, -84, 46, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
      brush.fillStyle = body;
      brush.beginPath();
      brush.arc(0, -84, 36, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
      brush.fillStyle = GOLD;
      for (let i = 0; i < 16; i++) {
        brush.beginPath();
        brush.arc(Math.cos((i * Math.PI) / 8) * 41, -84 + Math.sin((i * Math.PI) / 8) * 41, 2.2, 0, Math.PI * 2);
        brush.fill();
      }
      brush.strokeStyle = '#8A1E14';
      brush.lineWidth = 3;
      curl(brush, 0, -84, 19, 2, 0);
      brush.stroke();
      break;
    }
    case 'throne': {
      box(brush, -62, -16, 124, 16, '#8A3422');
      box(brush, -54, -30, 108, 14, '#A8402C');
      const back = brush.createLinearGradient(0, -160, 0, -30);
      back.addColorStop(0, '#E8B44E');
      back.addColorStop(1, '#8A4A18');
      brush.fillStyle = back;
      brush.beginPath();
      brush.moveTo(-42, -30);
      brush.lineTo(-46, -118);
      brush.quadraticCurveTo(-58, -134, -40, -140);
      brush.quadraticCurveTo(-20, -140, 0, -164);
      brush.quadraticCurveTo(20, -140, 40, -140);
      brush.quadraticCurveTo(58, -134, 46, -118);
      brush.lineTo(42, -30);
      brush.closePath();
      brush.fill();
      brush.stroke();
      box(brush, -32, -116, 64, 62, '#A8261C');
      brush.strokeStyle = GOLD_LIGHT;
      brush.lineWidth = 2.6;
      for (const side of [-1, 1]) {
        curl(brush, side * 14, -86, 12, 1.6, 0, side > 0);
        brush.stroke();
      }
      brush.strokeStyle = INK;
      brush.lineWidth = 1.7;
      box(brush, -44, -54, 88, 12, '#D8402A');
      for (const side of [-1, 1]) box(brush, side * 50 - 7, -74, 14, 46, '#C98F35');
      break;
    }
    case 'cage': {
      box(brush, -52, -12, 104, 12, '#3A1B12');
      for (let i = 0; i <= 8; i++) box(brush, -49 + i * 12 - 1.8, -146, 3.6, 134, '#5A4A3A');
      for (const by of [-152, -82]) box(brush, -54, by, 108, 9, '#3A2A20');
      break;
    }
    case 'stars': {
      brush.fillStyle = '#27305E';
      brush.beginPath();
      brush.arc(0, -92, 58, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
      brush.strokeStyle = GOLD;
      brush.lineWidth = 3;
      for (const r of [54, 38, 20]) {
        brush.beginPath();
        brush.arc(0, -92, r, 0, Math.PI * 2);
        brush.stroke();
      }
      brush.fillStyle = GOLD_LIGHT;
      for (let i = 0; i < 8; i++) {
        const turn = (i * Math.PI) / 4;
        brush.beginPath();
        brush.arc(Math.cos(turn) * 46, -92 + Math.sin(turn) * 46, 3.6, 0, Math.PI * 2);
        brush.fill();
        brush.fillRect(Math.cos(turn) * 29 - 4, -93.2 + Math.sin(turn) * 29, 8, 2.4);
      }
      brush.strokeStyle = INK;
      brush.lineWidth = 1.7;
      box(brush, -6, -34, 12, 34, '#8A5A18');
      box(brush, -26, -8, 52, 8, '#8A5A18');
      break;
    }
  }
  brush.restore();
}
