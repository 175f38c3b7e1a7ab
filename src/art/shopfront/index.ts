/*
 * Paints three pieces of shop furniture on a canvas brush: a shelf divided into lit bays, a
 * counter with a hanging cloth, and a fold of silk. Each function hands `picture` a name, a size
 * and a painter, and the painter works from back to front, so that later shapes cover the edges of
 * earlier ones. Outlines are small functions that begin a new path, so one shape can go to the
 * surface helpers and be laid again for a stroke.
 */
import type { Picture } from '../../engine/picture';
import { fade } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, paper, raised, wood } from '../kit/surface';

/** What a shop is made of: shelves with light behind the goods, the counter of its keeper, a cloth under what is dear. */

/** Height of the board that the goods stand on, and of what hangs below it. */
export const BOARD = 26;
/**
 * Room under the board, down to the foot of the picture. A shelf has to be taller than BELOW +
 * BOARD + 4 = 84, or its bays, which are board - 4 high, have no height left.
 */
const BELOW = 54;
const POST = 8;

/** One shelf with four places; its board runs through, and the prices hang from it. */
export const shelfPicture = (width: number, height: number, places = 4): Picture =>
  picture(`shop/shelf${places}`, width, height, (brush) => {
    const whole = () => {
      brush.beginPath();
      brush.rect(1, 0, width - 2, height);
    };
    wood(brush, whole, 0, 0, width, height, '#4A2618');
    const board = height - BELOW - BOARD;
    // One POST comes off first because there is one more post than there are bays. At width 408
    // with four places, place is 100 and wide is 92: the bays run from 8 to 100, 108 to 200 and so
    // on up to 400, which leaves 8 for the last post.
    const place = (width - POST) / places;
    for (let i = 0; i < places; i++) {
      const x = POST + i * place;
      const wide = place - POST;
      const screen = () => {
        brush.beginPath();
        brush.rect(x, 4, wide, board - 4);
      };
      paper(brush, screen, x, 4, wide, board - 4, '#F8E6BC', 0.4);
      // The clip must end before the outline is drawn, or it would cut off the outer half of the
      // line. Clips also only ever shrink, so without the restore the next bay would have nothing
      // left to paint in.
      brush.save();
      screen();
      brush.clip();
      brush.fillStyle = glow(brush, x + wide / 2, board - 44, wide * 0.6, 'rgba(255,246,208,0.9)', 'rgba(255,220,150,0)');
      brush.fillRect(x, 4, wide, board);
      brush.fillStyle = blend(brush, 0, 4, 0, 22, 'rgba(60,25,5,0.42)', 'rgba(60,25,5,0)');
      brush.fillRect(x, 4, wide, 18);
      brush.restore();
      brush.lineWidth = 1.2;
      brush.strokeStyle = '#1E0A06';
      screen();
      brush.stroke();
      brush.fillStyle = 'rgba(20,6,2,0.42)';
      brush.fillRect(x, board + BOARD, wide, BELOW);
    }
    const plank = () => {
      brush.beginPath();
      brush.rect(0, board, width, BOARD);
    };
    raised(brush, plank, '#3A1B12', 7, 4, 'rgba(15,4,0,0.7)');
    wood(brush, plank, 0, board, width, BOARD, '#6A3A22');
    brush.fillStyle = blend(brush, 0, 0, width, 0, '#C98F35', '#FFE08A', '#B87A28', '#F6CE74', '#C98F35');
    brush.fillRect(0, board + 1, width, 1.8);
    brush.fillRect(0, board + BOARD - 2.6, width, 1.4);
    brush.fillStyle = '#1E0A06';
    brush.fillRect(0, board - 0.8, width, 1.4);
  });

/** The lacquered desk before a keeper; a cloth with a scalloped edge hangs over its front. */
export const counterPicture = (width = 250, height = 118): Picture =>
  picture('shop/counter', width, height, (brush) => {
    const front = () => {
      brush.beginPath();
      brush.rect(12, 20, width - 24, height - 22);
    };
    raised(brush, front, '#3A1B12', 8, 3);
    wood(brush, front, 12, 20, width - 24, height - 22, '#5A2A1A');
    goldLine(brush, 24, 40, width - 48, height - 54, 8, 1.6);
    brush.beginPath();
    brush.moveTo(34, 18);
    brush.lineTo(width - 34, 18);
    const scallops = 6;
    const each = (width - 68) / scallops;
    // The hem runs from right to left and ends below the starting point, so that closing the path
    // draws the left side. At width 250 each scallop is 182 / 6, about 30 wide; its curve starts
    // and ends at 44 and, with the control point at 66, sinks to 55.
    for (let i = 0; i < scallops; i++) {
      const x = width - 34 - i * each;
      brush.lineTo(x, 44);
      brush.quadraticCurveTo(x - each / 2, 66, x - each, 44);
    }
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 18, 0, 60, '#D8402A', '#8A1E14');
    brush.fill();
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#E0AA3E';
    brush.stroke();
    // The desk top comes last and spans 6 to 24, which hides the upper edge of the cloth at 18.
    const top = () => {
      brush.beginPath();
      brush.roundRect(2, 6, width - 4, 18, 4);
    };
    raised(brush, top, '#3A1B12', 5, 3);
    wood(brush, top, 2, 6, width - 4, 18, '#7A4428');
    brush.lineWidth = 1.8;
    brush.strokeStyle = '#2A120A';
    top();
    brush.stroke();
  });

/** A fold of red silk under the best piece of a shelf. */
export const silkPicture = (width = 132, height = 34): Picture =>
  picture('shop/silk', width, height, (brush) => {
    const cloth = () => {
      brush.beginPath();
      brush.moveTo(12, 4);
      brush.lineTo(width - 12, 4);
      brush.quadraticCurveTo(width - 2, 16, width - 5, height - 6);
      brush.quadraticCurveTo(width / 2, height + 2, 5, height - 6);
      brush.quadraticCurveTo(2, 16, 12, 4);
      brush.closePath();
    };
    raised(brush, cloth, blend(brush, 0, 0, 0, height, '#E8583A', '#9A2418'), 4, 2);
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#E0AA3E';
    cloth();
    brush.stroke();
    brush.strokeStyle = fade('#5E100E', 0.55);
    // The creases spread away from the middle one, which stays straight. At width 132 the first
    // starts at 33 and ends 6.5 further left, the last starts at 99 and ends 6.5 further right.
    for (const at of [0.25, 0.5, 0.75]) {
      brush.beginPath();
      brush.moveTo(width * at, 8);
      brush.quadraticCurveTo(width * at + (at - 0.5) * 16, 18, width * at + (at - 0.5) * 26, height - 7);
      brush.stroke();
    }
  });
