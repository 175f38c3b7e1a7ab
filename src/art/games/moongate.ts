/*
 * Draws a garden wall with a round gate and a lit shelf, and the tied boxes that go with it. GATE
 * and SHELF are exported, so the places used for painting can also serve code that puts things
 * into them. The four painters of the wall build on each other: wall, view through the gate, the
 * ring over its edge, then the shelf. The boxes are separate pictures that differ only in colour.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring, wood } from '../kit/surface';
import { bamboo, plum, ridge, wash } from '../scenery/nature';
import { backdrop, dim, pool, timber } from './stage';

/** The round gate in which somebody waits, from the middle of the stage and its upper edge. */
export const GATE = { x: -262, y: 236, radius: 176 };
/** Boards of the shelf: their upper edges, left end and width. */
export const SHELF = { tops: [186, 316], x: 22, width: 448 };

/** From this height down the wall is of wood. */
const DADO = 350;

function gardenWall(brush: Brush): void {
  wash(brush, -515, 0, 1030, 506, ['#1E3A4A', '#2A5058', '#1E3A40']);
  brush.save();
  // The grain is given a size but no place, so the origin is moved to the left edge of the stage
  // first.
  brush.translate(-515, 0);
  grain(brush, 'paper', 1030, 506, 0.7);
  brush.restore();
  // Reaches 15 units past the stage on both sides and below its lower edge at 506, so the ends of
  // the wood stay out of sight.
  timber(brush, -530, DADO, 1060, 170, '#4A2A1E');
  brush.fillStyle = gold(brush, -515, DADO + 9, 1030, 3);
  brush.fillRect(-515, DADO + 9, 1030, 2.4);
}

/** What is seen through the gate. */
function garden(brush: Brush): void {
  const { x, y, radius } = GATE;
  brush.save();
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  // From here on the sky, hills, trees and ground are cut to the circle. The rectangles and plants
  // are deliberately larger than the opening and would spill over the wall without this.
  brush.clip();
  brush.fillStyle = glow(brush, x, y - 20, radius * 1.25, '#FFFBE4', '#FFEEBC', '#F8C888', '#E08A6A');
  brush.fillRect(x - radius, y - radius, radius * 2, radius * 2);
  ridge(brush, {
    seed: 'moongate',
    peaks: [
      [x - 130, 120, 110],
      [x - 40, 80, 90],
      [x + 120, 130, 110],
    ],
    foot: y + 96,
    colours: ['#B8A0A8', '#E8C4AC', '#FBE2B8'],
    opacity: 0.8,
  });
  plum(brush, 'moongate', x + 128, y + 176, 250, '#F2A9B4', true);
  bamboo(brush, 'moongate', x - 140, y + 180, 270, 4);
  brush.fillStyle = blend(brush, 0, y + 112, 0, y + radius, '#E8C48A', '#A8784A');
  brush.fillRect(x - radius, y + 112, radius * 2, radius);
  brush.restore();
}

function roundGate(brush: Brush): void {
  const { x, y, radius } = GATE;
  // The ring is centred 6 outside the opening and covers the cut edge of the garden, so it has to
  // be painted after it.
  ring(brush, x, y, radius + 6, 14);
  brush.strokeStyle = fade('#7A4A12', 0.8);
  brush.lineWidth = 2;
  brush.lineCap = 'round';
  for (let i = 0; i < 28; i++) {
    // One angle serves for both the place and the turn of a curl, so the pattern follows the ring.
    // The 28 curls are about 12.9 degrees, or 41 units, apart.
    const turn = (i / 28) * Math.PI * 2;
    curl(brush, x + Math.cos(turn) * (radius + 6), y + Math.sin(turn) * (radius + 6), 4.2, 1.3, turn);
    brush.stroke();
  }
  pool(brush, x, y, 330, 'rgba(255,214,140,0.4)', 'rgba(255,180,100,0.16)', 'rgba(255,160,90,0)');
}

/** Dark wood, lit from above. */
function cupboard(brush: Brush): void {
  const { tops, x: left, width } = SHELF;
  // The case extends 14 beyond the lit interior on all four sides: 8 to 484 across and 44 to 344
  // down. That ends just above the wooden part of the wall, at 350.
  timber(brush, left - 14, 44, width + 28, 300, '#4A2416');
  brush.save();
  scoop(brush, left, 58, width, 272, 6);
  brush.clip();
  brush.fillStyle = glow(brush, left + width / 2, 100, 330, '#D8924A', '#7A4028', '#3A1A12', '#240E0A');
  brush.fillRect(left, 58, width, 272);
  const roll = dice('moongate');
  brush.strokeStyle = 'rgba(255,214,140,0.12)';
  brush.lineWidth = 2;
  for (let i = 0; i < 26; i++) {
    // Curls may start right at the border of the interior, and the clip trims what reaches over
    // the frame.
    curl(brush, left + roll() * width, 60 + roll() * 270, 8 + roll() * 8, 1.5, roll() * 6);
    brush.stroke();
  }
  brush.restore();
  // Boards are drawn without the clip because they stand out 8 units at each side. The shadow goes
  // first: it ends 24 below the upper edge and the board is 15 thick, so a strip of 9 shows.
  for (const top of tops) {
    brush.fillStyle = 'rgba(10,2,0,0.5)';
    brush.fillRect(left, top + 12, width, 12);
    timber(brush, left - 8, top, width + 16, 15, '#8A4A2C');
    brush.fillStyle = gold(brush, left, top, width, 4);
    brush.fillRect(left - 4, top + 2, width + 8, 2.4);
  }
  // This is the last painter, so the dimming falls on wall, garden and gate as well as on the
  // shelf.
  dim(brush, 0.6, '4,12,16');
}

/** A garden wall with its moon gate, and a shelf with something on it for those who guess. */
export const moonGate = (): Picture => backdrop('moongate', gardenWall, garden, roundGate, cupboard);

const BOX = 112;
/** Lacquers of the six boxes. */
const LACQUERS = ['#C8301C', '#2F7A5E', '#8A4AB4', '#C88A2C', '#2F6FA0', '#B8466A'];

/** A lacquer box tied with a gold cord; each has its own colour. */
export const eyeBox = (index: number): Picture =>
  picture(`games/eyebox/${index}`, BOX, BOX, (brush) => {
    // Colours repeat after the last one: 5 gives the sixth, 6 the first again. The index must be a
    // whole number that is not negative, or no colour is found.
    const colour = LACQUERS[index % LACQUERS.length];
    const [light, deep] = [mix(colour, '#FFE0A8', 0.42), mix(colour, '#1A0606', 0.58)];
    const middle = BOX / 2;
    brush.lineJoin = 'round';
    const body = () => scoop(brush, 13, 44, BOX - 26, 58, 6);
    raised(brush, body, INK, 7, 4);
    wood(brush, body, 13, 44, BOX - 26, 58, colour);
    // A half transparent sheen from light to dark, laid over the wood so that its grain stays
    // visible.
    brush.fillStyle = blend(brush, 13, 44, BOX - 13, 102, fade(light, 0.75), fade(colour, 0.2), fade(deep, 0.8));
    body();
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke();
    goldLine(brush, 19, 62, BOX - 38, 34, 5, 1.5);
    brush.strokeStyle = '#F6CE74';
    brush.lineWidth = 2.4;
    brush.lineCap = 'round';
    for (const side of [-1, 1]) {
      curl(brush, middle + side * 26, 79, 8, 1.5, side > 0 ? 0 : Math.PI, side < 0);
      brush.stroke();
    }
    // The lid is wider than the body, 8 to 104 against 13 to 99, and reaches down to 56, so it
    // hides the body's upper edge at 44. It must be painted after the body.
    const lid = () => {
      brush.beginPath();
      brush.moveTo(8, 56);
      brush.lineTo(14, 34);
      brush.quadraticCurveTo(middle, 18, BOX - 14, 34);
      brush.lineTo(BOX - 8, 56);
      brush.closePath();
    };
    raised(brush, lid, blend(brush, 8, 20, BOX - 8, 58, light, colour, deep), 4, 2);
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    lid();
    brush.stroke();
    brush.fillStyle = gold(brush, 8, 50, BOX - 16, 7);
    brush.fillRect(8, 50, BOX - 16, 6);
    brush.lineWidth = 1.3;
    brush.strokeRect(8, 50, BOX - 16, 6);
    // The cord, with a bow on the lid.
    brush.fillStyle = gold(brush, middle - 5, 20, 10, 82);
    // The cord runs from the lid down to the foot of the body at 102 and therefore comes after
    // both.
    brush.fillRect(middle - 4, 26, 8, 76);
    brush.strokeRect(middle - 4, 26, 8, 76);
    for (const side of [-1, 1]) {
      brush.beginPath();
      // The tilt changes sign with the side, so the outer ends of both loops point upwards. The
      // knot painted afterwards covers their inner ends.
      brush.ellipse(middle + side * 14, 20, 13, 8, side * -0.4, 0, Math.PI * 2);
      brush.fillStyle = glow(brush, middle + side * 12, 18, 16, '#FFF0B8', GOLD, '#A86A1E');
      brush.fill();
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      brush.stroke();
    }
    brush.beginPath();
    brush.arc(middle, 23, 6, 0, Math.PI * 2);
    brush.fillStyle = '#FFE08A';
    brush.fill();
    brush.stroke();
  });
