/*
 * Paints a scallop shell tinted for one of three elements, and a long dark board with gilded edges
 * and curls. Both are handed out as records of key, size and paint function, so the drawing
 * happens when paint is called with a brush. The shell hangs on one shared path: it is stroked for
 * the rim, filled with a gradient, then used as the clip for the ribs, and those steps must keep
 * that order.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD_DARK, INK, mix } from '../brush';

/** The shells that are cast to see who is thinking of somebody. */

export type Element = 'water' | 'fire' | 'wood';
const tones: Readonly<Record<Element, readonly [light: string, main: string, deep: string]>> = {
  water: ['#CFEFFA', '#4C9CC8', '#1A4C78'],
  fire: ['#FFE9B0', '#E8702E', '#8A2412'],
  wood: ['#EAF6BC', '#6AAA4A', '#245A2C'],
};

export const SHELL = 336;
const RIBS = 9;
/** Angles of its first and its last rib. */
const SPREAD = [Math.PI * 1.17, Math.PI * 1.83] as const;
/** Where the ribs meet. */
const FOOT = { x: SHELL / 2, y: SHELL - 26 };

/** The scalloped edge from the left of the foot to its right. */
function outline(brush: Brush, grow = 0): void {
  const [from, to] = SPREAD;
  // Canvas y grows downwards, so angles between π and 2π point up from the foot. The spread of
  // 0.66π gives nine scallops of about 13 degrees each.
  const [reach, wide] = [248 + grow, (to - from) / RIBS];
  brush.beginPath();
  brush.moveTo(FOOT.x - 16, FOOT.y + grow);
  for (let i = 0; i < RIBS; i++) {
    const [a, b] = [from + i * wide, from + (i + 1) * wide];
    // Narrow at the sides, high in the middle.
    const at = (turn: number, far: number): [number, number] => {
      // A sine hump over the spread gives 0.73 of the reach at both sides and all of it in the
      // middle: about 181 against 248.
      const long = reach * (0.73 + 0.27 * Math.sin(((turn - from) / (to - from)) * Math.PI)) * far;
      return [FOOT.x + Math.cos(turn) * long, FOOT.y + Math.sin(turn) * long];
    };
    if (i === 0) brush.lineTo(...at(a, 0.97));
    // Neighbours share an end at 0.97 of the length, while the control point at 1.13 pulls the
    // edge outwards between them; that leaves a notch at each joint.
    brush.quadraticCurveTo(...at((a + b) / 2, 1.13), ...at(b, 0.97));
  }
  brush.lineTo(FOOT.x + 16, FOOT.y + grow);
  brush.closePath();
}

export const shellPicture = (element: Element): Picture => ({
  key: `draws/shell/${element}`,
  width: SHELL,
  height: SHELL,
  paint: (brush) => {
    const [light, main, deep] = tones[element];
    brush.lineJoin = 'round';
    // Widest first, as all three strokes are centred on the same path. The later fill hides their
    // inner halves, leaving 2.75 of gold, 1.75 of ink and 2 of shadow outside the edge.
    for (const [width, colour] of [
      [13, fade('#1E0A10', 0.5)],
      [9, INK],
      [5.5, '#F6CE74'],
    ] as const) {
      outline(brush);
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.stroke();
    }
    const fill = brush.createRadialGradient(FOOT.x, FOOT.y - 105, 10, FOOT.x, FOOT.y - 90, 205);
    fill.addColorStop(0, light);
    fill.addColorStop(0.5, main);
    fill.addColorStop(1, deep);
    outline(brush);
    brush.fillStyle = fill;
    brush.fill();
    brush.save();
    // The filled outline is still the current path, so it becomes the clip. The ribs are drawn 280
    // long, past the edge, and are trimmed here; restore lifts the clip again.
    brush.clip();
    for (let i = 1; i < RIBS; i++) {
      const turn = SPREAD[0] + ((SPREAD[1] - SPREAD[0]) * i) / RIBS;
      brush.beginPath();
      brush.moveTo(FOOT.x, FOOT.y);
      brush.lineTo(FOOT.x + Math.cos(turn) * 280, FOOT.y + Math.sin(turn) * 280);
      brush.lineWidth = 3;
      brush.strokeStyle = fade(deep, 0.55);
      brush.stroke();
      brush.lineWidth = 1.2;
      brush.strokeStyle = fade('#FFFBE8', 0.4);
      brush.stroke();
    }
    brush.restore();
  },
});

/** Lacquered board along the foot of the room, where one pays and casts. */
export const castingBoard = (): Picture => ({
  key: 'draws/castingboard',
  width: 1664,
  height: 164,
  paint: (brush) => {
    const wood = brush.createLinearGradient(0, 0, 0, 164);
    wood.addColorStop(0, '#5A2418');
    wood.addColorStop(0.3, mix('#3A1B12', '#5A1414', 0.5));
    wood.addColorStop(1, '#200A08');
    brush.fillStyle = wood;
    brush.fillRect(0, 0, 1664, 164);
    // The ink covers y 2 to 7 and the gold starts at 6, so the gold must come second to overlap
    // it.
    for (const [y, width, colour] of [
      [2, 5, INK],
      [6, 2.4, '#F6CE74'],
      [11, 1, fade('#F6CE74', 0.5)],
    ] as const) {
      brush.fillStyle = colour;
      brush.fillRect(0, y, 1664, width);
    }
    brush.strokeStyle = fade(GOLD_DARK, 0.75);
    brush.lineWidth = 2.4;
    brush.lineCap = 'round';
    for (let i = 0; i < 27; i++) {
      curl(brush, 22 + i * 62, 84, 11, 1.5, i % 2 ? 0 : Math.PI, i % 2 === 0);
      brush.stroke();
    }
  },
});
