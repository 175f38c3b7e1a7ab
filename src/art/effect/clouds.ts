import type { Picture } from '../../engine/picture';
import { dice } from '../brush';

/**
 * One half of the bank of clouds that closes over a scene change. Its inner edge is billows; hung by a point
 * 110 units behind that edge, the two halves close at x = -30 and 30.
 */
export const cloudbank = (side: 'left' | 'right'): Picture => ({
  key: `effect/cloudbank${side}`,
  width: 1080,
  height: 1000,
  paint: (brush) => {
    brush.translate(540, 500);
    brush.lineJoin = 'round';
    brush.lineCap = 'round';

    if (side === 'right') brush.scale(-1, 1);
    const roll = dice(`cloudbank${side}`);
    // Billows overlap like scales, from the inner edge outward.
    for (let column = 0; column < 11; column++)
      for (let row = -1; row < 9; row++) {
        const r = 92 + roll() * 34;
        const [x, y] = [(column ? 410 : 404) - column * 98, -500 + row * 132 + (column % 2 ? 66 : 0) + (roll() - 0.5) * 20];
        const fill = brush.createRadialGradient(x + r * 0.3, y - r * 0.4, r * 0.1, x, y, r);
        fill.addColorStop(0, '#FFF8E4');
        fill.addColorStop(1, column % 2 ? '#F6E4BE' : '#F2DCB0');
        brush.fillStyle = fill;
        brush.strokeStyle = '#B98A52';
        brush.lineWidth = 2.6;
        brush.beginPath();
        brush.arc(x, y, r, 0, Math.PI * 2);
        brush.fill();
        brush.stroke();
        brush.lineWidth = 2;
        // Finer than the small curl, whose corners would show at this size.
        const [eye, start] = [r * 0.4, roll() * 0.8 - 2.6];
        brush.beginPath();
        for (let i = 0; i <= 60; i++) {
          const [turn, far] = [start + (i / 60) * 10.4, eye * (0.08 + (i / 60) * 1.0)];
          brush.lineTo(x + r * 0.44 + Math.cos(turn) * far, y - r * 0.06 + Math.sin(turn) * far);
        }
        brush.stroke();
      }
  },
});
