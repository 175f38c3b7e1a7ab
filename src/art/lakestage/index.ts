/*
 * Paints the parts of a small stage: a curved lintel, a floor seen at a slant with its front
 * board, and a post. Each size is an exported constant that the painter reads too, so a change
 * moves both together. Outlines are closures that begin their own path, which lets the same shape
 * serve for shadow, fill, clip and edge.
 */
import type { Picture } from '../../engine/picture';
import { curl, fade, INK, LIT } from '../brush';
import { picture } from '../kit/base';
import { blend, goldLine, raised, wood } from '../kit/surface';

/** A small stage on the lake, for a play with one guest. */

export const LINTEL = { width: 700, height: 76 } as const;
export const lakeLintel = (): Picture =>
  picture('lakestage/lintel', LINTEL.width, LINTEL.height, (brush) => {
    const { width, height } = LINTEL;
    const shape = () => {
      brush.beginPath();
      brush.moveTo(4, 8);
      brush.quadraticCurveTo(width / 2, 22, width - 4, 8);
      brush.lineTo(width - 22, height - 14);
      brush.lineTo(22, height - 14);
      brush.closePath();
    };
    raised(brush, shape, '#0E2A28', 10, 4, 'rgba(6,10,30,0.6)');
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#3F9A8C', '#1F5E58');
    shape();
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.stroke();
    brush.strokeStyle = fade(LIT, 0.75);
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    // Fifteen curls run from 56 to 644. The one at 350 is exactly in the middle and isn't
    // mirrored; the seven to its right are.
    for (let x = 56; x < width - 40; x += 42) {
      curl(brush, x, 40, 11, 1.6, 0, x > width / 2);
      brush.stroke();
    }
    goldLine(brush, 22, height - 20, width - 44, 5, 2, 2.4);
  });

export const BOARDS = { width: 780, height: 108 } as const;
export const lakeBoards = (): Picture =>
  picture('lakestage/boards', BOARDS.width, BOARDS.height, (brush) => {
    const { width } = BOARDS;
    const top = () => {
      brush.beginPath();
      brush.moveTo(54, 4);
      brush.lineTo(width - 54, 4);
      brush.lineTo(width - 6, 66);
      brush.lineTo(6, 66);
      brush.closePath();
    };
    raised(brush, top, '#2A120A', 12, 6, 'rgba(6,10,30,0.6)');
    wood(brush, top, 0, 0, width, 70, '#A8662E');
    brush.save();
    top();
    brush.clip();
    brush.strokeStyle = fade(INK, 0.35);
    brush.lineWidth = 2;
    // The gaps between boards widen from 48 at the back to 55 at the front. The outermost line
    // starts at 390 + 336 = 726, right on the back corner.
    for (let i = -7; i <= 7; i++) {
      brush.beginPath();
      brush.moveTo(width / 2 + i * 48, 4);
      brush.lineTo(width / 2 + i * 55, 66);
      brush.stroke();
    }
    // Dark at both ends and warm in the middle, laid over wood and seams alike while the clip
    // still holds.
    brush.fillStyle = blend(brush, 0, 0, width, 0, fade('#1A1030', 0.55), fade('#FFE0A0', 0.24), fade('#1A1030', 0.55));
    brush.fillRect(0, 0, width, 70);
    brush.restore();
    // The outline waits until the clip is gone, or the outer half of its stroke would be cut off.
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    top();
    brush.stroke();
    const front = () => {
      brush.beginPath();
      brush.rect(6, 66, width - 12, 36);
    };
    wood(brush, front, 6, 66, width - 12, 36, '#6A3A1E');
    front();
    brush.stroke();
    goldLine(brush, 12, 72, width - 24, 24, 6, 1.6);
  });

export const POST = { width: 26, height: 540 } as const;
export const lakePost = (): Picture =>
  picture('lakestage/post', POST.width, POST.height, (brush) => {
    const shape = () => {
      brush.beginPath();
      // Three units stay free on both sides for the edge line.
      brush.rect(3, 0, POST.width - 6, POST.height);
    };
    wood(brush, shape, 3, 0, POST.width - 6, POST.height, '#8A3422');
    // Darkening both sides around a light middle makes the flat strip look round.
    brush.fillStyle = blend(brush, 0, 0, POST.width, 0, fade('#000000', 0.35), fade('#FFC890', 0.25), fade('#000000', 0.4));
    shape();
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.2;
    shape();
    brush.stroke();
  });
