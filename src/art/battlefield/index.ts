/*
 * Paints the back, the face and the shine of a card. `card` lays the body that back and face
 * share, so both sides have the same outline, and each then draws its own motif over it. All three
 * use the size in CARD unless another is passed; the shine's picture is 60 larger each way, to
 * leave room around the card.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, grain, raised, ring } from '../kit/surface';

/** Cards that are turned after a fight in the dark. */

export const CARD = { width: 148, height: 168 };

function card(brush: Brush, width: number, height: number, top: string, deep: string): void {
  // A function rather than a single path, because the body, the clip and the ink line each need
  // the outline laid afresh.
  const shape = () => scoop(brush, 5, 4, width - 10, height - 11, 11);
  raised(brush, shape, blend(brush, 0, 0, 0, height, top, deep), 7, 4);
  brush.save();
  shape();
  brush.clip();
  grain(brush, 'paper', width, height, 0.5);
  brush.restore();
  // The ink follows after the clip is lifted; inside it the outer half of the line would be cut
  // off.
  brush.lineWidth = 2.2;
  brush.strokeStyle = INK;
  shape();
  brush.stroke();
  goldLine(brush, 10, 9, width - 20, height - 21, 9, 1.8);
}

/** Its back: a moon behind clouds, on the blue of midnight. */
export const cardBack = ({ width, height } = CARD): Picture =>
  picture('battlefield/cardback', width, height, (brush) => {
    card(brush, width, height, '#3A4486', '#141A3E');
    const [x, y] = [width / 2, height * 0.42];
    brush.fillStyle = glow(brush, x, y, 74, fade('#FFF6D2', 0.42), fade('#FFF6D2', 0));
    brush.fillRect(x - 60, y - 74, 120, 148);
    ring(brush, x, y, 38, 3.4);
    brush.fillStyle = glow(brush, x - 10, y - 12, 44, '#FFFBE4', '#E4DCC4', '#BDB4C0');
    brush.beginPath();
    brush.arc(x, y, 34, 0, Math.PI * 2);
    brush.fill();
    // An eye that listens rather than looks.
    brush.strokeStyle = '#3A3466';
    brush.lineWidth = 3.4;
    brush.lineCap = 'round';
    brush.beginPath();
    // Canvas angles run clockwise from the right, so this is the lower part of a circle: a closed
    // lid. The lashes below go from radius 22 to 30, and moving to each start keeps them
    // unconnected within the one path.
    brush.arc(x, y - 12, 22, Math.PI * 0.2, Math.PI * 0.8);
    for (const turn of [0.3, 0.5, 0.7]) {
      const [cos, sin] = [Math.cos(Math.PI * turn), Math.sin(Math.PI * turn)];
      brush.moveTo(x + cos * 22, y - 12 + sin * 22);
      brush.lineTo(x + cos * 30, y - 12 + sin * 30);
    }
    brush.stroke();
    brush.strokeStyle = fade('#C8CCF0', 0.62);
    brush.lineWidth = 2.4;
    for (const [dx, dy, size] of [
      [-36, 50, 13],
      [0, 58, 15],
      [36, 50, 13],
    ] as const) {
      // The cloud on the right is turned and flipped so that it mirrors the one on the left.
      curl(brush, x + dx, y + dy, size, 1.6, dx > 0 ? 2.8 : 0.3, dx > 0);
      brush.stroke();
    }
  });

/** Its face: moonlight on which something lies. */
export const cardFace = ({ width, height } = CARD): Picture =>
  picture('battlefield/cardface', width, height, (brush) => {
    card(brush, width, height, '#FBF2D8', '#E0C898');
    brush.fillStyle = glow(brush, width / 2, height / 2, 80, fade('#FFFFFF', 0.7), fade('#FFFFFF', 0));
    brush.fillRect(8, 8, width - 16, height - 18);
  });

/** The shine around cards that can be turned, and around the one that has been. */
export const cardGlow = ({ width, height } = CARD): Picture =>
  picture('battlefield/cardglow', width + 60, height + 60, (brush) => {
    brush.lineJoin = 'round';
    brush.strokeStyle = fade('#FFD878', 0.13);
    scoop(brush, 34, 32, width - 8, height - 8, 12);
    // Twelve strokes of one path, from 36 wide down to 3, add up their thin colour. At the outline
    // all twelve overlap, while 18 away from it only the first remains, so the shine fades
    // outwards.
    for (let line = 36; line > 0; line -= 3) {
      brush.lineWidth = line;
      brush.stroke();
    }
  });
