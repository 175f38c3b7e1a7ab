import { Sprite, Texture } from 'pixi.js';
import { BASELINE, cssFont, partsOf } from '../browser/letters';
import type { Node } from '../engine/node';
import type { FontSpec } from '../engine/services';
import { growthOf } from '../engine/text';
import type { LabelStyle } from '../engine/widgets/label';
import { display } from './display';
import { type Region, upload } from './sheets';

type LetterLook = Pick<LabelStyle, 'outline' | 'shadow' | 'underline' | 'gradient'> & { color: string };

/** Draws one line of letters; `middle` is the height of its middle. */
export function drawLetters(
  brush: CanvasRenderingContext2D,
  text: string,
  x: number,
  middle: number,
  font: FontSpec,
  look: LetterLook,
): void {
  if (!text) return;
  const { size, spacing = 0 } = font;
  const baseline = middle + size * BASELINE;
  brush.font = cssFont(font);
  brush.textBaseline = 'alphabetic';
  brush.lineJoin = 'round';
  const letters = partsOf(text, font);
  const places: number[] = [];
  let at = x + spacing / 2;
  for (const letter of letters) {
    places.push(at);
    at += letters.length > 1 || spacing ? brush.measureText(letter).width + spacing : 0;
  }
  const each = (draw: (letter: string, x: number) => void) => {
    letters.forEach((letter, i) => {
      draw(letter, places[i]);
    });
  };
  brush.save();
  if (look.shadow) {
    const { a } = brush.getTransform();
    // Shadows ignore the context's scale.
    brush.shadowColor = look.shadow.color;
    brush.shadowOffsetX = look.shadow.x * a;
    brush.shadowOffsetY = look.shadow.y * a;
    brush.shadowBlur = look.shadow.blur * a;
  }
  if (look.outline) {
    brush.strokeStyle = look.outline.color;
    brush.lineWidth = look.outline.width * 2;
    each((letter, place) => brush.strokeText(letter, place, baseline));
    brush.shadowColor = 'transparent';
  }
  if (look.gradient) {
    const fill = brush.createLinearGradient(0, baseline - size * 0.82, 0, baseline + size * 0.06);
    fill.addColorStop(0, look.gradient[0]);
    fill.addColorStop(1, look.gradient[1]);
    brush.fillStyle = fill;
  } else brush.fillStyle = look.color;
  each((letter, place) => brush.fillText(letter, place, baseline));
  if (look.underline) {
    const width = spacing ? at - x - spacing : brush.measureText(text).width;
    brush.fillRect(x, baseline + size * 0.14, width, Math.max(1, size / 16));
  }
  brush.restore();
}

/** Letters that begin at a whole pixel look like others of their kind, which the browser then need not draw anew. */
export const wholePixels = (units: number): number => Math.ceil(units * display.density) / display.density;

interface Written {
  readonly region: Region;
  readonly density: number;
  users: number;
}

/** Texts that are shown enlarged are drawn with more pixels. There are only a few steps of this. */
const finenessFor = (growth: number): number => Math.max(1, Math.min(3, Math.round(growth * 4) / 4));

/** Equal texts in equal looks share one texture. */
const written = new Map<string, Written>();
const canvas = document.createElement('canvas');

/** A sprite whose texture is a text, drawn at the pixels of the screen. */
export class TextSprite extends Sprite {
  private key = '';

  constructor() {
    super({ texture: Texture.EMPTY, roundPixels: true });
  }

  /** Draws at once unless the very same text is on the screen already; the size is in the node's units. */
  write(node: Node, key: string, width: number, height: number, draw: (brush: CanvasRenderingContext2D) => void): void {
    const fine = display.density * finenessFor(growthOf(node));
    const full = `${fine}|${display.age}|${width}|${height}|${key}`;
    if (full === this.key) return;
    const old = this.key;
    this.key = full;
    let entry = written.get(full);
    if (!entry) {
      // A text that is larger than any texture is drawn with fewer pixels.
      const density = Math.min(fine, 4096 / Math.max(width, height, 1));
      canvas.width = Math.max(1, Math.ceil(width * density));
      canvas.height = Math.max(1, Math.ceil(height * density));
      const brush = canvas.getContext('2d')!;
      brush.scale(density, density);
      draw(brush);
      entry = { region: upload(canvas, canvas.width / density, canvas.height / density, density), density, users: 0 };
      written.set(full, entry);
    }
    entry.users++;
    this.texture = entry.region.texture;
    release(old);
  }
  clear(): void {
    const old = this.key;
    this.key = '';
    this.texture = Texture.EMPTY;
    release(old);
  }
}

function release(key: string): void {
  const entry = written.get(key);
  if (!entry || --entry.users > 0) return;
  written.delete(key);
  entry.region.release();
}
