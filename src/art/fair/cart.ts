import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_LIGHT, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, raised, wood } from '../kit/surface';

/** A seller's cart, from its awning down to its wheels. */
export const CART = { width: 1080, height: 590 } as const;
const AWNING = { top: 22, depth: 78, tongues: 15 };
const COUNTER = { top: 446, height: 92 };
const WHEEL = 54;

function wheel(brush: Brush, x: number, y: number): void {
  const round = (radius: number) => {
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
  };
  raised(brush, () => round(WHEEL), '#3A1B12', 6, 3);
  for (const [radius, thick, colour] of [
    [WHEEL - 5, 11, '#8A4A2A'],
    [WHEEL - 1, 2.4, INK],
    [WHEEL - 11, 2, INK],
    [WHEEL - 5, 2, GOLD],
  ] as const) {
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    round(radius);
    brush.stroke();
  }
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4 + 0.2;
    for (const [thick, colour] of [
      [8, INK],
      [4.5, '#B87844'],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      brush.beginPath();
      brush.moveTo(x, y);
      brush.lineTo(x + Math.cos(turn) * (WHEEL - 11), y + Math.sin(turn) * (WHEEL - 11));
      brush.stroke();
    }
  }
  round(11);
  brush.fillStyle = glow(brush, x - 3, y - 3, 13, GOLD_LIGHT, GOLD, '#8A5A18');
  brush.fill();
  brush.lineWidth = 2;
  brush.strokeStyle = INK;
  brush.stroke();
}

function awning(brush: Brush): void {
  const { top, depth, tongues } = AWNING;
  const each = (CART.width - 12) / tongues;
  brush.save();
  brush.shadowColor = 'rgba(40,10,0,0.6)';
  brush.shadowBlur = 14 * brush.getTransform().a;
  brush.shadowOffsetY = 6 * brush.getTransform().a;
  for (let i = 0; i < tongues; i++) {
    const x = 6 + i * each;
    // The cloth spreads toward its hem.
    const lean = (x + each / 2 - CART.width / 2) * 0.045;
    const tongue = () => {
      brush.beginPath();
      brush.moveTo(x - lean, top);
      brush.lineTo(x + each - lean - 0.045 * each, top);
      brush.lineTo(x + each, top + depth * 0.72);
      brush.bezierCurveTo(x + each * 0.94, top + depth * 1.14, x + each * 0.06, top + depth * 1.14, x, top + depth * 0.72);
      brush.closePath();
    };
    const colours = i % 2 ? ['#D8BE8A', '#FFF4D4', '#E8D0A0'] : ['#A8481A', '#F08A3C', '#CC5E1E'];
    brush.fillStyle = blend(brush, 0, top, 0, top + depth, ...colours);
    tongue();
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    tongue();
    brush.stroke();
    brush.lineWidth = 2;
    brush.strokeStyle = i % 2 ? fade('#D2691E', 0.6) : fade('#FFE0A0', 0.75);
    curl(brush, x + each / 2 - lean * 0.3, top + depth * 0.66, 11, 1.7, 0.6);
    brush.stroke();
  }
  brush.restore();
  const pole = () => {
    brush.beginPath();
    brush.roundRect(20, top - 10, CART.width - 40, 16, 6);
  };
  raised(brush, pole, '#3A1B12', 5, 2);
  wood(brush, pole, 20, top - 10, CART.width - 40, 16, '#7A4428');
  brush.lineWidth = 1.8;
  brush.strokeStyle = INK;
  pole();
  brush.stroke();
}

export const cartPicture = (): Picture =>
  picture('fair/cart', CART.width, CART.height, (brush) => {
    const { width } = CART;
    for (const x of [190, width - 190]) wheel(brush, x, CART.height - WHEEL - 2);
    const back = () => {
      brush.beginPath();
      brush.rect(46, 40, width - 92, COUNTER.top - 20);
    };
    raised(brush, back, '#3A1B12', 14, 5, 'rgba(15,4,0,0.75)');
    wood(brush, back, 46, 40, width - 92, COUNTER.top - 20, '#6E3A22');
    brush.fillStyle = glow(brush, 250, 270, 620, fade('#FFC070', 0.62), fade('#E8803A', 0.3), fade('#4A1A0C', 0.42));
    back();
    brush.fill();
    for (const x of [34, width - 62]) {
      const post = () => {
        brush.beginPath();
        brush.rect(x, 34, 28, COUNTER.top - 10);
      };
      raised(brush, post, '#3A1B12', 5, 1);
      wood(brush, post, x, 34, 28, COUNTER.top - 10, '#A8482A');
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      post();
      brush.stroke();
      brush.strokeStyle = fade(GOLD_LIGHT, 0.6);
      for (let y = 130; y < COUNTER.top; y += 52) {
        curl(brush, x + 14, y, 8, 1.6, y);
        brush.stroke();
      }
    }
    awning(brush);
    const counter = () => {
      brush.beginPath();
      brush.roundRect(14, COUNTER.top, width - 28, COUNTER.height, 8);
    };
    raised(brush, counter, '#3A1B12', 12, 5, 'rgba(15,4,0,0.7)');
    wood(brush, counter, 14, COUNTER.top, width - 28, COUNTER.height, '#8A4A2C');
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    counter();
    brush.stroke();
    brush.fillStyle = gold(brush, 14, COUNTER.top, width - 28, 4);
    brush.fillRect(18, COUNTER.top + 2, width - 36, 3);
    goldLine(brush, 26, COUNTER.top + 14, width - 52, COUNTER.height - 26, 9, 1.6);
  });
