/*
 * Paints the six faces of a die and the cup that covers them. Both follow the same course: shadow,
 * filled body, leather grain held in by a clip, details and an ink outline. The body's path comes
 * from a local function that is called afresh for the steps that need it.
 */
import type { Brush, Picture } from '../../engine/picture';
import { INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, grain, raised } from '../kit/surface';

const SIDE = 92;
/** Columns and rows in which the points of each face lie. */
const POINTS: readonly (readonly (readonly [number, number])[])[] = [
  [[1, 1]],
  [
    [0, 0],
    [2, 2],
  ],
  [
    [0, 0],
    [1, 1],
    [2, 2],
  ],
  [
    [0, 0],
    [2, 0],
    [0, 2],
    [2, 2],
  ],
  [
    [0, 0],
    [2, 0],
    [1, 1],
    [0, 2],
    [2, 2],
  ],
  [
    [0, 0],
    [2, 0],
    [0, 1],
    [2, 1],
    [0, 2],
    [2, 2],
  ],
];

/** A die of old bone; one and four are red. */
export const dieFace = (points: number): Picture =>
  picture(`die/${points}`, SIDE, SIDE, (brush) => {
    const shape = () => scoop(brush, 5, 4, SIDE - 10, SIDE - 12, 12);
    raised(brush, shape, '#8A6A44', 6, 3);
    shape();
    brush.fillStyle = blend(brush, 0, 0, SIDE, SIDE, '#FFF8E4', '#F3E6C8', '#D8C090');
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'leather', SIDE, SIDE, 0.2);
    brush.restore();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    // Restore brings back the clip but not the path, so the outline is laid anew in case the grain
    // left another.
    shape();
    brush.stroke();
    const radius = points === 1 ? 12 : 7.5;
    // Points must be from 1 to 6, since the table is read at points - 1 and a missing entry can't
    // be looped over.
    for (const [column, row] of POINTS[points - 1]) {
      brush.beginPath();
      // Columns and rows 0 to 2 become offsets of -22, 0 and 22. The extra 2 upward centres them
      // on the body, which spans 4 to 84: point [2, 0] lands at (68, 22).
      brush.arc(SIDE / 2 + (column - 1) * 22, SIDE / 2 - 2 + (row - 1) * 22, radius, 0, Math.PI * 2);
      brush.fillStyle = points === 1 || points === 4 ? '#B8200F' : '#3E2415';
      brush.fill();
    }
  });

/** The leather cup over the dice, turned upside down. */
export const diceCup = (): Picture =>
  picture('dicecup', 150, 170, (brush: Brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(38, 14);
      brush.quadraticCurveTo(75, 2, 112, 14);
      brush.lineTo(136, 146);
      brush.quadraticCurveTo(75, 166, 14, 146);
      brush.closePath();
    };
    raised(brush, shape, '#3A1408', 6, 3);
    shape();
    brush.fillStyle = blend(brush, 10, 0, 140, 0, '#6A2A1A', '#B0402A', '#7A2E1C', '#4A1A10');
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'leather', 150, 170, 0.45);
    for (const [y, width] of [
      [34, 7],
      [122, 9],
    ] as const) {
      brush.fillStyle = '#E0AA3E';
      // The band runs across the whole picture, and the clip cuts it to the cup's slanting sides.
      brush.fillRect(0, y, 150, width);
      brush.fillStyle = 'rgba(90,40,10,0.6)';
      brush.fillRect(0, y + width - 2, 150, 2);
    }
    brush.restore();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
  });
