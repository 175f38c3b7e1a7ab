/*
 * Builds a picture whose callback paints the flag from back to front: silk, grain, outline,
 * petals, disc, rod and last the lettering. The number picks the colour and the count of petals.
 * The degree is shrunk until it fits the disc, and is also listed in texts with the same font that
 * the callback sets.
 */
import type { Picture } from '../engine/picture';
import { FONT_BRUSH, INK, mix } from './brush';
import { fontOf } from './fonts';
import { picture } from './kit/base';
import { blend, glow, gold, grain, raised, ring } from './kit/surface';

/** Silks of the official ranks, from plain cloth to the chancellor's. */
const SILKS = [
  '#8A7C66',
  '#5E8A5A',
  '#2F7D74',
  '#3A6EA8',
  '#4A55A6',
  '#7A4AA0',
  '#A84A80',
  '#B8452C',
  '#C23020',
  '#D08A1E',
] as const;
const [WIDTH, HEIGHT] = [92, 142];
const FONT_SIZE = 34;

/** The hanging flag of an official rank: its silk, as many petals as the badge's number, and the degree in their middle. */
export function rankFlag(badge: number, degree: string): Picture {
  // Only the colour is clamped: 0 takes the first silk, 12 takes the tenth.
  const silk = SILKS[Math.min(SILKS.length, Math.max(1, badge)) - 1];
  const font = fontOf(FONT_BRUSH, FONT_SIZE);
  // Only traces the outline, so that the raised silk, the clip and both strokes can each ask for
  // it again after other paths.
  const shape = (brush: Parameters<NonNullable<Picture['paint']>>[0]) => () => {
    brush.beginPath();
    brush.moveTo(10, 12);
    brush.lineTo(WIDTH - 10, 12);
    brush.lineTo(WIDTH - 10, HEIGHT - 28);
    brush.lineTo(WIDTH / 2, HEIGHT - 6);
    brush.lineTo(10, HEIGHT - 28);
    brush.closePath();
  };
  return {
    ...picture(`rank/${badge}/${degree}`, WIDTH, HEIGHT, (brush) => {
      const body = shape(brush);
      const [x, y] = [WIDTH / 2, 64];
      raised(brush, body, blend(brush, 0, 10, 0, HEIGHT, mix(silk, '#FFF6DC', 0.25), silk, mix(silk, INK, 0.5)), 5, 3);
      brush.save();
      body();
      brush.clip();
      grain(brush, 'leather', WIDTH, HEIGHT, 0.5);
      brush.restore();
      brush.lineJoin = 'round';
      // The wider ink goes first, so 1.2 of it stays visible on either side of the gold.
      for (const [width, colour] of [
        [5, INK],
        [2.6, gold(brush, 0, 0, WIDTH, HEIGHT)],
      ] as const) {
        brush.lineWidth = width;
        brush.strokeStyle = colour;
        body();
        brush.stroke();
      }
      // Badge 1 gives 3 petals, badge 10 gives 12.
      const petals = badge + 2;
      for (let i = 0; i < petals; i++) {
        // A quarter turn back puts the first petal at the top.
        const turn = (i / petals) * Math.PI * 2 - Math.PI / 2;
        brush.beginPath();
        // Petals grow slimmer as they become more: half widths of about 11.5 for 3 and 5.8 for 12.
        // They reach from 17 to 33 off the centre, and the disc of 23 then covers their inner
        // ends.
        brush.ellipse(x + Math.cos(turn) * 25, y + Math.sin(turn) * 25, 8, 20 / Math.sqrt(petals), turn, 0, Math.PI * 2);
        brush.fillStyle = '#FFE08A';
        brush.fill();
        brush.lineWidth = 1.4;
        brush.strokeStyle = INK;
        brush.stroke();
      }
      brush.beginPath();
      brush.arc(x, y, 23, 0, Math.PI * 2);
      brush.fillStyle = glow(brush, x, y - 6, 24, '#FFFBE8', '#FFF0C4', '#E2BE80');
      brush.fill();
      ring(brush, x, y, 23, 3);
      // The rod from which it hangs.
      brush.beginPath();
      brush.roundRect(3, 5, WIDTH - 6, 9, 4.5);
      brush.fillStyle = gold(brush, 3, 5, WIDTH - 6, 9);
      brush.fill();
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.font = font;
      brush.textAlign = 'center';
      brush.textBaseline = 'alphabetic';
      // Measured after the font is set. A degree 48 wide is scaled by 0.75; one of 36 or less,
      // even an empty one, keeps its size.
      const room = 36 / Math.max(36, brush.measureText(degree).width);
      brush.save();
      brush.translate(x, y);
      brush.scale(room, room);
      brush.fillStyle = mix(silk, INK, 0.55);
      brush.fillText(degree, 0, FONT_SIZE * 0.34);
      brush.restore();
    }),
    texts: [{ font, text: degree }],
  };
}
