/*
 * Paints the paper surfaces of the interface: tabs, cards, list rows, wells, speech bubbles, edit
 * boxes and discount ribbons. The exported makers give `picture` a name, a size and a callback
 * that does the painting. Inside a callback, a `shape` closure lays the outline and is passed to
 * `raised` and `paper`, which fill or clip to it. Order matters: shadow and flat fill come first,
 * then the paper, then the outlines, since each step covers part of the one before.
 */
import type { Brush } from '../../engine/picture';
import { fade, scoop } from '../brush';
import { picture } from './base';
import { board } from './panels';
import { blend, goldLine, paper, raised } from './surface';

/** The colours of a tab's text. */
export const tabText = { chosen: '#B8200F', other: '#F0C878' };

export const tabPicture = (chosen: boolean, width = 114, height = 42) =>
  picture(
    `tab/${chosen ? 'chosen' : 'other'}`,
    width,
    height,
    (brush) => {
      if (!chosen) {
        board(brush, width, height + 3, 6, false);
        return;
      }
      // Open at the foot, so that the sheet runs on into the panel's paper.
      const shape = () => {
        // The path is left unclosed: a fill closes it by itself, but a stroke draws no line along
        // the foot. The corner arcs are centred near the picture's corners and run anticlockwise,
        // so they bite inwards; the left one goes from (2, 9) to (9, 2).
        brush.beginPath();
        brush.moveTo(2, height + 2);
        brush.lineTo(2, 9);
        brush.arc(2, 2, 7, Math.PI / 2, 0, true);
        brush.lineTo(width - 9, 2);
        brush.arc(width - 2, 2, 7, Math.PI, Math.PI / 2, true);
        brush.lineTo(width - 2, height + 2);
      };
      raised(brush, shape, '#F7EBCF', 5, 0, 'rgba(60,25,5,0.35)');
      // The extra 20 lowers the centre of the paper's glow, from 21 to 31 at a height of 42, so
      // the foot stays lighter where the tab meets the panel.
      paper(brush, shape, 0, 0, width, height + 20, '#FBF1D8');
      brush.lineWidth = 1.6;
      brush.strokeStyle = '#B98B4E';
      shape();
      brush.stroke();
      brush.lineWidth = 1;
      brush.strokeStyle = 'rgba(224,170,62,0.6)';
      brush.beginPath();
      brush.moveTo(5.5, height);
      brush.lineTo(5.5, 11);
      brush.arc(4, 4, 7.5, Math.PI / 2, 0, true);
      brush.lineTo(width - 12, 5.5);
      brush.arc(width - 4, 4, 7.5, Math.PI, Math.PI / 2, true);
      brush.lineTo(width - 5.5, height);
      brush.stroke();
      brush.fillStyle = blend(brush, 8, 0, width - 8, 0, 'rgba(200,48,28,0.4)', '#C8301C', '#C8301C', 'rgba(200,48,28,0.4)');
      brush.fillRect(9, height - 5, width - 18, 2.6);
    },
    [14, 14, 14, 12],
  );

/**
 * Cards and rows share this. The body leaves 3 free at each side, 2 above and 5 below, because the
 * shadow is shifted down by 2 and needs the room: at 176 × 204 it measures 170 × 197. `raised`
 * must run before `paper`, or its flat fill would hide the grain.
 */
export function sheet(brush: Brush, width: number, height: number, tint: string, line: string, radius: number): void {
  const shape = () => scoop(brush, 3, 2, width - 6, height - 7, radius);
  raised(brush, shape, tint, 5, 2, 'rgba(70,32,8,0.42)');
  paper(brush, shape, 3, 2, width - 6, height - 7, tint, 0.12);
  brush.lineWidth = 1.6;
  brush.strokeStyle = line;
  shape();
  brush.stroke();
  brush.lineWidth = 0.9;
  brush.strokeStyle = fade(line, 0.6);
  // A fainter second line, 3.4 inside the first on all four sides.
  scoop(brush, 6.4, 5.4, width - 12.8, height - 13.8, radius * 0.95);
  brush.stroke();
}

type CardState = 'normal' | 'chosen' | 'soldout';

/** The pale sheet of a shop's goods and the like. */
export const cardPicture = (state: CardState = 'normal', width = 176, height = 204) =>
  picture(
    `card/${state}`,
    width,
    height,
    (brush) => {
      sheet(brush, width, height, state === 'soldout' ? '#DDD2B8' : '#FFF8E0', state === 'chosen' ? '#C8301C' : '#B08552', 6);
      if (state !== 'chosen') return;
      // Centred 2.6 inside the sheet's edge and 2.4 thick, the gold spans 1.4 to 3.8 and so covers
      // nearly all of the faint line that `sheet` drew at 3.4.
      goldLine(brush, 5.6, 4.6, width - 11.2, height - 12.2, 6, 2.4);
    },
    [14, 14, 14, 16],
  );

/** One row of a list. */
export const rowPicture = (chosen = false, width = 320, height = 72) =>
  picture(
    `row/${chosen ? 'chosen' : 'normal'}`,
    width,
    height,
    (brush) => {
      sheet(brush, width, height, chosen ? '#FFEBB4' : '#FFF6DE', chosen ? '#C08A2C' : '#BE9868', 6);
    },
    [14, 14, 14, 16],
  );

/** A sunken field of darker paper that groups what lies on it. */
export const wellPicture = (width = 160, height = 120) =>
  picture(
    'well',
    width,
    height,
    (brush) => {
      const shape = () => scoop(brush, 1, 1, width - 2, height - 2, 6);
      brush.save();
      shape();
      brush.clip();
      brush.fillStyle = 'rgba(150,100,44,0.2)';
      brush.fillRect(0, 0, width, height);
      // The clip hides the outer half of each stroke, so the four reach 1.2, 2.4, 3.6 and 4.8
      // inwards. All of them overlap at the rim and only the widest gets furthest in, which makes
      // a stepped inner shadow.
      for (let i = 1; i <= 4; i++) {
        brush.lineWidth = i * 2.4;
        brush.strokeStyle = 'rgba(90,45,12,0.07)';
        shape();
        brush.stroke();
      }
      // The clip has to go before the outline is drawn, or half its thickness would be cut away.
      brush.restore();
      brush.lineWidth = 1;
      brush.strokeStyle = 'rgba(150,104,52,0.6)';
      shape();
      brush.stroke();
    },
    12,
  );

/** A sheet for spoken words. Its tail sits in the corner, which a nine-slice leaves as it is. */
export const bubblePicture = (tail: 'left' | 'right' | 'none' = 'left', width = 180, height = 84) =>
  picture(
    `bubble/${tail}`,
    width,
    height,
    (brush) => {
      // Turns x into width - x, so the path below is written for a left tail only: its tip at 33
      // lands at 147 when the width is 180.
      if (tail === 'right') {
        brush.translate(width, 0);
        brush.scale(-1, 1);
      }
      // A tail takes 18 from the body's height. At 84 the foot lies at 66 and the tip, 13 lower,
      // at 79.
      const foot = height - (tail === 'none' ? 3 : 18);
      const shape = () => {
        brush.beginPath();
        brush.moveTo(11, 3);
        brush.lineTo(width - 11, 3);
        brush.arc(width - 3, 3, 8, Math.PI, Math.PI / 2, true);
        brush.lineTo(width - 3, foot - 8);
        brush.arc(width - 3, foot, 8, -Math.PI / 2, Math.PI, true);
        if (tail !== 'none') {
          brush.lineTo(44, foot);
          brush.quadraticCurveTo(37, foot + 4, 33, foot + 13);
          brush.quadraticCurveTo(28, foot + 4, 24, foot);
        }
        brush.lineTo(11, foot);
        brush.arc(3, foot, 8, 0, -Math.PI / 2, true);
        brush.lineTo(3, 11);
        brush.arc(3, 3, 8, Math.PI / 2, 0, true);
        brush.closePath();
      };
      raised(brush, shape, '#FDF6E2', 5, 2, 'rgba(60,25,5,0.4)');
      paper(brush, shape, 0, 0, width, height, '#FFF8E6');
      brush.lineWidth = 1.6;
      brush.strokeStyle = '#B08552';
      shape();
      brush.stroke();
    },
    [50, 16, 50, 32],
  );

/** The sunken paper that a player writes on. */
export const editBoxPicture = (width = 240, height = 44) =>
  picture(
    'editbox',
    width,
    height,
    (brush) => {
      const shape = () => scoop(brush, 1.2, 1.2, width - 2.4, height - 2.4, 6);
      paper(brush, shape, 0, 0, width, height, '#FFF9E8');
      brush.save();
      shape();
      brush.clip();
      // Shade falling from the upper rim over the finished paper makes the box look sunken; it
      // fades to nothing 10 down.
      brush.fillStyle = blend(brush, 0, 0, 0, 10, 'rgba(80,40,12,0.36)', 'rgba(80,40,12,0)');
      brush.fillRect(0, 0, width, 10);
      brush.restore();
      brush.lineWidth = 1.5;
      brush.strokeStyle = '#7A4E28';
      shape();
      brush.stroke();
      brush.lineWidth = 0.9;
      brush.strokeStyle = 'rgba(224,170,62,0.75)';
      scoop(brush, 3.6, 3.6, width - 7.2, height - 7.2, 5.6);
      brush.stroke();
    },
    12,
  );

/** The small red flag at a card's edge that a discount stands on. */
export const ribbonPicture = (width = 58, height = 28) =>
  picture(
    'ribbon',
    width,
    height,
    (brush) => {
      const shape = () => {
        brush.beginPath();
        brush.moveTo(1.5, 2);
        brush.lineTo(width - 2, 2);
        // The notch's point lies halfway between the upper edge at 2 and the lower at height - 5:
        // at 28 high that is 12.5, between 2 and 23.
        brush.lineTo(width - 9, (height - 3) / 2);
        brush.lineTo(width - 2, height - 5);
        brush.lineTo(1.5, height - 5);
        brush.closePath();
      };
      raised(brush, shape, blend(brush, 0, 0, 0, height, '#E04A30', '#A8231A'), 3, 1.5);
      brush.lineWidth = 1.2;
      brush.strokeStyle = '#5E100E';
      shape();
      brush.stroke();
    },
    [8, 8, 16, 8],
  );
