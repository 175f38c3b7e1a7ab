/*
 * Paints two pictures for the tournament: a small framed view of a wedding in one of three evening
 * lights, and an open red packet. Both work from back to front and keep their outlines as small
 * functions, because the same shape is needed more than once.
 */
import type { Picture } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_LIGHT, INK } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, raised } from '../kit/surface';
import { drawFigure } from '../puppet';
import { weddingFigure } from './wedding';

export const VIEW = { width: 270, height: 190 } as const;
/** A look at a wedding, from 1 the plainest to 3 the grandest: the dearer, the later the evening. */
export const weddingView = (level: number): Picture =>
  picture(`tournament/view${level}`, VIEW.width, VIEW.height, (brush) => {
    const { width, height } = VIEW;
    // `level` must be 1, 2 or 3: it picks both the sky here and the animation, so 2 gives the
    // second row and `idle02`. Any other number finds no row, and spreading it into `blend`
    // throws.
    const skies = [
      ['#F8E2B0', '#F0B884', '#D88A5C'],
      ['#E89A7A', '#F0B070', '#C86A4A'],
      ['#2A2E60', '#7A4A78', '#D8785A'],
    ][level - 1];
    const frame = () => {
      brush.beginPath();
      brush.roundRect(2, 2, width - 4, height - 4, 7);
    };
    brush.save();
    frame();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, ...skies);
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = blend(brush, 0, height - 44, 0, height, '#C8402C', '#7E150E');
    brush.fillRect(0, height - 40, width, 40);
    brush.fillStyle = fade(GOLD_LIGHT, 0.9);
    brush.fillRect(0, height - 40, width, 2.4);
    brush.translate(width / 2, height - 24);
    brush.scale(0.46, 0.46);
    // A fixed time gives a still pose. The figure's origin is 24 above the lower edge, which puts
    // it 16 below the top of the red floor.
    drawFigure(brush, weddingFigure(), { animation: `idle0${level}`, time: 3.2 });
    // This must come before the outline: it takes off the clip, the shift and the scale of 0.46
    // together.
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    frame();
    brush.stroke();
    goldLine(brush, 6, 6, width - 12, height - 12, 5, 1.6);
  });

export const ENVELOPE = { width: 400, height: 480 } as const;
/** A red packet with its flap up and golden light coming out. */
export const envelope = (): Picture =>
  picture('tournament/envelope', ENVELOPE.width, ENVELOPE.height, (brush) => {
    const { width, height } = ENVELOPE;
    const [left, right, top, fold] = [36, width - 36, 96, 196];
    const light = glow(brush, width / 2, top + 70, 200, 'rgba(255,236,160,0.95)', 'rgba(255,196,90,0.45)', 'rgba(255,180,70,0)');
    brush.fillStyle = light;
    // The light is cut off at 330, where it is about 229 wide; the packet's body, 328 wide, is
    // painted over that edge.
    brush.fillRect(0, 0, width, 330);
    const flap = () => {
      brush.beginPath();
      brush.moveTo(left, top + 20);
      brush.quadraticCurveTo(width / 2, top - 110, right, top + 20);
      brush.lineTo(right, fold);
      brush.lineTo(left, fold);
      brush.closePath();
    };
    raised(brush, flap, '#6E140E', 10, 3, 'rgba(40,6,2,0.5)');
    brush.fillStyle = blend(brush, 0, 0, 0, fold, '#A8241A', '#7E150E');
    flap();
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.stroke();
    const body = () => {
      brush.beginPath();
      brush.moveTo(left, fold - 26);
      brush.quadraticCurveTo(width / 2, fold + 54, right, fold - 26);
      brush.lineTo(right, height - 34);
      brush.quadraticCurveTo(right, height - 18, right - 16, height - 18);
      brush.lineTo(left + 16, height - 18);
      brush.quadraticCurveTo(left, height - 18, left, height - 34);
      brush.closePath();
    };
    raised(brush, body, '#8A1E14', 16, 6, 'rgba(40,6,2,0.6)');
    brush.fillStyle = glow(brush, width / 2, 250, 300, '#F25C40', '#D0331F', '#9A1C12');
    body();
    brush.fill();
    brush.stroke();
    brush.save();
    body();
    brush.clip();
    brush.strokeStyle = fade(GOLD_LIGHT, 0.36);
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    for (let row = 0; row < 5; row++) {
      for (let i = 0; i < 7; i++) {
        // Odd rows are shifted by 24, so their last curl is centred at 380, past the packet's edge
        // at 364; the clip trims it.
        curl(brush, left + 20 + i * 50 + (row % 2) * 24, 262 + row * 48, 12, 1.5, i, row % 2 === 0);
        brush.stroke();
      }
    }
    brush.restore();
    for (const [thick, colour] of [
      [7, INK],
      [5, GOLD],
      [2, GOLD_LIGHT],
    ] as const) {
      // One curve stroked three times, ever thinner, leaves 1 of ink and 1.5 of gold on each side
      // of the bright line.
      brush.strokeStyle = colour;
      brush.lineWidth = thick;
      brush.beginPath();
      brush.moveTo(left + 4, fold - 20);
      brush.quadraticCurveTo(width / 2, fold + 58, right - 4, fold - 20);
      brush.stroke();
    }
  });
