/*
 * Paints the pieces that surround the outcome of a fight, each through `picture` under its own
 * key. Cloth and ribbon take `won`, which enters the key as well as the colours, so the two
 * outcomes never share a name. Layers go from back to front, and the order of fills and strokes
 * decides what stays visible.
 */
import { dice, fade, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold } from '../kit/surface';

const RADIUS = 186;

/** A round cloth, lit from behind: gold after a victory, blue after a defeat. */
export const verdictCloth = (won: boolean) =>
  picture(`fight/cloth/${won}`, 2 * RADIUS + 12, 2 * RADIUS + 12, (brush) => {
    const middle = RADIUS + 6;
    const disc = (radius: number) => {
      brush.beginPath();
      brush.arc(middle, middle, radius, 0, Math.PI * 2);
    };
    disc(RADIUS);
    brush.fillStyle = won ? '#8A1E14' : '#2A3654';
    brush.fill();
    brush.lineWidth = 3;
    brush.strokeStyle = won ? gold(brush, 0, 0, 2 * middle, 2 * middle) : '#9DB4D2';
    // At radius 181 and 3 wide, the rim covers 179.5 to 182.5, so the base colour shows as a thin
    // ring on both sides of it.
    disc(RADIUS - 5);
    brush.stroke();
    disc(RADIUS - 11);
    const light = won ? ['#FFFBE0', '#FFE08A', '#F3A44A', '#D8622A'] : ['#DCE8F0', '#8FA8C6', '#4C628E', '#2E3C66'];
    // The light's centre lies at 192 * 1.15 = 220.8, below the middle of the disc.
    brush.fillStyle = glow(brush, middle, middle * 1.15, RADIUS * 1.15, ...light);
    brush.fill();
    brush.strokeStyle = INK;
    brush.stroke();
  });

/** Rays behind the cloth of a victory. */
export const victoryRays = () =>
  picture('fight/rays', 760, 760, (brush) => {
    brush.translate(380, 380);
    brush.fillStyle = glow(brush, 0, 0, 380, fade('#FFE6A8', 0.5), fade('#FFD27A', 0.3), fade('#FFC25A', 0));
    for (let i = 0; i < 18; i++) {
      // Rays start 0.349 radians apart and are 0.18 wide, which leaves gaps of about 0.169 between
      // them.
      const angle = (i / 18) * Math.PI * 2;
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.arc(0, 0, 380, angle - 0.09, angle + 0.09);
      brush.closePath();
      brush.fill();
    }
  });

/** The ribbon on which the verdict is written. */
export const verdictRibbon = (won: boolean) =>
  picture(`fight/ribbon/${won}`, 470, 104, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(6, 20);
      brush.quadraticCurveTo(235, -12, 464, 20);
      brush.lineTo(438, 60);
      brush.lineTo(464, 98);
      // Both long edges bend by the same amount: 20 to 98 at the ends and 4 to 82 in the middle,
      // 78 high throughout.
      brush.quadraticCurveTo(235, 66, 6, 98);
      brush.lineTo(32, 60);
      brush.closePath();
    };
    shape();
    const silk = won ? ['#E8583A', '#B62A1C', '#7E150E'] : ['#7C8CB8', '#4C5A86', '#2E3860'];
    brush.fillStyle = blend(brush, 0, 0, 0, 104, ...silk);
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 5;
    brush.stroke();
    // The same path again, 2 wide over 5, leaves 1.5 of ink on either side.
    brush.strokeStyle = won ? gold(brush, 0, 0, 470, 104) : '#C4D2E6';
    brush.lineWidth = 2;
    brush.stroke();
  });

/** Petals that rain on the winner. */
export const petalRain = () =>
  picture('fight/petals', 900, 420, (brush) => {
    const next = dice('petals');
    for (let i = 0; i < 34; i++) {
      // A petal reaches at most 12 from its centre, so the margin of 14 keeps it whole. Each petal
      // draws five numbers in a fixed order; another call in between would shift all that follow.
      const [x, y, size] = [14 + next() * 872, 14 + next() * 392, 6 + next() * 6];
      brush.save();
      brush.translate(x, y);
      brush.rotate(next() * Math.PI);
      brush.beginPath();
      brush.ellipse(0, 0, size, size * 0.62, 0, 0, Math.PI * 2);
      brush.fillStyle = next() < 0.6 ? '#F5A8BE' : '#F5C85A';
      brush.fill();
      brush.strokeStyle = fade(INK, 0.5);
      brush.lineWidth = 1;
      brush.stroke();
      brush.restore();
    }
  });
