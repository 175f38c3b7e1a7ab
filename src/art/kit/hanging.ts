import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD_LIGHT, mix } from '../brush';
import { apart } from '../scenery/stage';
import { place, type Thing } from '../scenery/things';
import { blend, glow, gold, grain } from './surface';
import { type Valance, valances } from './valances';

/** Covers a panel's paper with silk: light falls on its middle, and its stripes shimmer. */
function line(brush: Brush, [light, base, deep]: readonly [string, string, string], width: number, height: number): void {
  brush.fillStyle = glow(brush, width / 2, height * 0.42, width * 0.62, light, base, deep);
  brush.fillRect(0, 0, width, height);
  grain(brush, 'leather', width, height, 0.22);
  const stripes = Math.round(width / 34);
  const each = width / stripes;
  for (let i = 0; i < stripes; i++) {
    brush.fillStyle = blend(
      brush,
      i * each,
      0,
      (i + 1) * each,
      0,
      fade(deep, 0.42),
      fade(deep, 0),
      fade(light, 0.16),
      fade(deep, 0),
    );
    brush.fillRect(i * each, 0, each, height);
  }
  brush.lineWidth = 1.8;
  brush.strokeStyle = fade(GOLD_LIGHT, 0.13);
  for (let y = 54, i = 0; y < height; y += 56, i++)
    for (let x = (i % 2 ? 1.5 : 3.5) * each; x < width; x += each * 4) {
      curl(brush, x, y, 10, 1.6, i);
      brush.stroke();
    }
}

/** The part of the paper's foot on which shadows fall, and how dark they are. */
const STRIP = { width: 340, height: 210, strength: 0.11 };

/** Throws the shadows of a valance's things on the paper's lower right corner; they grow fainter toward the top. */
function throwShadows(brush: Brush, kind: Valance, things: readonly Thing[], colour: string, x: number, y: number): void {
  const { width, height, strength } = STRIP;
  const own = apart(brush, width, height);
  own.brush.translate(width, height - 3);
  place(own.brush, `valance${kind}`, things);
  own.brush.globalCompositeOperation = 'source-in';
  own.brush.fillStyle = blend(own.brush, 0, -height, 0, 0, fade(colour, strength * 0.3), fade(colour, strength));
  own.brush.fillRect(-width, -height, width, height + 3);
  brush.drawImage(own.canvas, x - width, y - height, width, height);
}

/** How far a valance's colour reaches into the paper. */
const REACH = 46;

/** Hangs a valance along the upper edge of the sheet at (x, y), whose path is the current clip. */
function hang(brush: Brush, kind: Valance, x: number, y: number, width: number, height: number): void {
  const { tint, piece, paint, silk, shadows } = valances[kind];
  if (shadows) throwShadows(brush, kind, shadows, mix(tint, '#6A3A14', 0.5), x + width, y + height);
  if (silk) {
    brush.save();
    brush.translate(x, y);
    line(brush, silk, width, height);
    brush.restore();
  }
  brush.fillStyle = blend(brush, 0, y, 0, y + REACH, fade(tint, 0.34), fade(tint, 0.16), fade(tint, 0));
  brush.fillRect(x, y, width, REACH);
  for (const [side, cornerX] of [
    [1, x],
    [-1, x + width],
  ]) {
    const foot = y + height;
    const light = brush.createRadialGradient(cornerX, foot, 0, cornerX, foot, REACH);
    light.addColorStop(0, fade(tint, 0.5));
    light.addColorStop(1, fade(tint, 0));
    brush.fillStyle = light;
    brush.fillRect(side > 0 ? x : cornerX - REACH, foot - REACH, REACH, REACH);
    brush.lineWidth = 1.4;
    brush.strokeStyle = fade(tint, 0.55);
    curl(brush, cornerX + side * 32, foot - 11, 7, 1.5, side > 0 ? Math.PI : 0, side < 0);
    brush.stroke();
  }
  const pieces = Math.max(1, Math.round(width / piece));
  brush.save();
  brush.translate(x, y + 1);
  brush.shadowColor = 'rgba(60,20,5,0.45)';
  brush.shadowBlur = 5 * brush.getTransform().a;
  brush.shadowOffsetY = 2 * brush.getTransform().a;
  for (let i = 0; i < pieces; i++) {
    paint(brush, width / pieces, i);
    brush.translate(width / pieces, 0);
  }
  brush.restore();
  brush.fillStyle = gold(brush, x, y, width, 2);
  brush.fillRect(x, y, width, 1.4);
}

export const valanceMaker = { hang, woodOf: (kind: Valance): string => valances[kind].wood };
export type ValanceMaker = typeof valanceMaker;
