/*
 * Paints a cart whose load grows in four stages. The chosen entry of the load table is painted
 * first, then the rail, the shaft and the wheels in front of it. The small painters for chests,
 * sacks and coins share one floor height, and some of them draw with whatever line style is set
 * when they are called.
 */
import type { Brush, Picture } from '../../engine/picture';
import { GOLD, INK, VERMILION } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';

/**
 * The wheels decide the height: centred at FLOOR + 18 = 106 with radius 18 and half a rim line of
 * 2.5, they end at 126.5 of 128.
 */
export const CART = { width: 150, height: 128 };
const FLOOR = 88;

function box(brush: Brush, x: number, y: number, width: number, height: number, colour: string): void {
  brush.fillStyle = blend(brush, 0, y, 0, y + height, '#FFFFFF00', colour);
  brush.fillStyle = colour;
  brush.fillRect(x, y, width, height);
  // A see-through shade over the flat colour, light at the top and dark at the bottom, so one
  // colour per chest is enough.
  brush.fillStyle = blend(brush, 0, y, 0, y + height, 'rgba(255,240,200,0.3)', 'rgba(0,0,0,0.28)');
  brush.fillRect(x, y, width, height);
  brush.fillStyle = GOLD;
  brush.fillRect(x, y + height * 0.34, width, 2.6);
  brush.fillRect(x + width / 2 - 3, y + height * 0.28, 6, 8);
  brush.lineWidth = 2;
  brush.strokeStyle = INK;
  brush.strokeRect(x, y, width, height);
}
/**
 * The point given is the middle of the sack's bottom, and size is its height. The outline uses the
 * caller's line width and colour.
 */
function sack(brush: Brush, x: number, y: number, size: number): void {
  brush.beginPath();
  brush.moveTo(x - size * 0.18, y - size);
  brush.bezierCurveTo(x - size * 0.9, y - size * 0.5, x - size * 0.7, y, x, y);
  brush.bezierCurveTo(x + size * 0.7, y, x + size * 0.9, y - size * 0.5, x + size * 0.18, y - size);
  brush.closePath();
  brush.fillStyle = glow(brush, x - size * 0.2, y - size * 0.6, size, '#F2DCA8', '#B98A50');
  brush.fill();
  brush.stroke();
  brush.fillStyle = VERMILION;
  brush.fillRect(x - size * 0.24, y - size * 0.98, size * 0.48, 4);
}
function coins(brush: Brush, x: number, y: number, count: number): void {
  for (let i = 0; i < count; i++) {
    // Remainders scatter the coins the same way at each painting, four to a layer. Coin 5 lies at
    // x + 25 - 30 = x - 5 and, one layer up with a jitter of 3, at y - 9.
    const [cx, cy] = [x + ((i * 17) % 60) - 30, y - Math.floor(i / 4) * 6 - ((i * 7) % 4)];
    brush.beginPath();
    brush.ellipse(cx, cy, 8, 5.4, 0, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, cx - 2, cy - 2, 9, '#FFF0B0', '#D8972E');
    brush.fill();
    brush.stroke();
    brush.fillStyle = INK;
    brush.fillRect(cx - 1.4, cy - 1.4, 2.8, 2.8);
  }
}

/** What lies on the cart, from bare boards to a tower of chests. */
const loads: readonly ((brush: Brush) => void)[] = [
  () => {},
  (brush) => coins(brush, 78, FLOOR - 6, 12),
  (brush) => {
    box(brush, 40, FLOOR - 32, 40, 30, '#3F6C9A');
    sack(brush, 100, FLOOR - 2, 34);
    coins(brush, 76, FLOOR - 4, 5);
  },
  (brush) => {
    // The upper chest ends at FLOOR - 32, just where the lower two begin, so their outlines,
    // painted later, cover the seam.
    box(brush, 62, FLOOR - 62, 38, 30, '#3F8C6A');
    box(brush, 34, FLOOR - 32, 42, 30, '#3F6C9A');
    box(brush, 78, FLOOR - 32, 42, 30, '#7A4A94');
    sack(brush, 116, FLOOR - 30, 28);
    coins(brush, 58, FLOOR - 32, 4);
  },
];

function wheel(brush: Brush, x: number, y: number, radius: number): void {
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.fillStyle = 'rgba(30,12,6,0.55)';
  brush.fill();
  brush.lineWidth = 5;
  brush.strokeStyle = INK;
  brush.stroke();
  // The same circle is stroked again, thinner, which leaves 1.2 of ink on both sides of the gold.
  brush.lineWidth = 2.6;
  brush.strokeStyle = GOLD;
  brush.stroke();
  brush.beginPath();
  // Four lines through the hub make eight spokes, 45 degrees apart; the 0.2 tilts them off the
  // upright.
  for (let i = 0; i < 4; i++) {
    const angle = (i * Math.PI) / 4 + 0.2;
    brush.moveTo(x - Math.cos(angle) * radius, y - Math.sin(angle) * radius);
    brush.lineTo(x + Math.cos(angle) * radius, y + Math.sin(angle) * radius);
  }
  brush.stroke();
  brush.beginPath();
  brush.arc(x, y, 4, 0, Math.PI * 2);
  brush.fillStyle = GOLD;
  brush.fill();
}

/** The cart that brings home what the lands send; `load` from 0, empty, to 3. */
export const cartPicture = (load: number): Picture =>
  picture(`cart/${load}`, CART.width, CART.height, (brush) => {
    brush.lineJoin = 'round';
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    // The load must be a whole number from 0 to 3, as any other index finds no function to call.
    // It comes before the rail, which starts at FLOOR - 14 and so hides the feet of chests
    // standing down to FLOOR - 2.
    loads[load](brush);
    // The rail and the board in front of the load
    brush.fillStyle = blend(brush, 0, FLOOR - 12, 0, FLOOR + 12, '#9A4A26', '#5A2214');
    brush.beginPath();
    brush.moveTo(22, FLOOR - 14);
    brush.lineTo(134, FLOOR - 14);
    brush.lineTo(126, FLOOR + 12);
    brush.lineTo(30, FLOOR + 12);
    brush.closePath();
    brush.fill();
    brush.lineWidth = 2.4;
    brush.stroke();
    brush.strokeStyle = GOLD;
    brush.lineWidth = 1.6;
    brush.strokeRect(34, FLOOR - 7, 88, 12);
    brush.strokeStyle = INK;
    brush.lineWidth = 4;
    brush.beginPath();
    brush.moveTo(28, FLOOR + 4);
    brush.lineTo(4, FLOOR + 20);
    brush.stroke();
    wheel(brush, 50, FLOOR + 18, 18);
    wheel(brush, 110, FLOOR + 18, 18);
  });
