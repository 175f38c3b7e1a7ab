import { Rectangle, Texture, TextureSource } from 'pixi.js';
import { display } from './display';

/** Side of a shared sheet, and the longest side of a picture that still goes there, in pixels. */
const SHEET = 2048;
const SMALL = 512;
/** Clear pixels between neighbours, so that none shines through at another's edge. */
const GAP = 2;

interface Spot {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Many small pictures on one texture, in rows of about equal height. */
class Sheet {
  readonly source = emptySource(SHEET, SHEET);
  private rows: { y: number; height: number; end: number }[] = [];
  private free: Spot[] = [];
  private bottom = 0;
  private used = 0;
  /** Freed places on the sheet still hold remains of earlier pictures. */
  soiled = false;

  take(width: number, height: number): Spot | null {
    const spot = this.reuse(width, height) ?? this.append(width, height);
    if (spot) this.used++;
    return spot;
  }

  give(spot: Spot): void {
    this.free.push(spot);
    this.used--;
    if (this.used > 0) return;
    this.soiled = true;
    this.rows = [];
    this.free = [];
    this.bottom = 0;
  }

  get isEmpty(): boolean {
    return this.used === 0;
  }

  /** The tightest of the freed spots, unless it would waste half of it. */
  private reuse(width: number, height: number): Spot | null {
    let best = -1;
    let least = width * height;
    this.free.forEach((spot, i) => {
      const waste = spot.width * spot.height - width * height;
      if (spot.width >= width && spot.height >= height && waste < least) [best, least] = [i, waste];
    });
    return best < 0 ? null : this.free.splice(best, 1)[0];
  }

  private append(width: number, height: number): Spot | null {
    let row = this.rows.find((entry) => entry.height >= height && entry.height <= height * 1.3 + 4 && entry.end + width <= SHEET);
    if (!row) {
      if (this.bottom + height > SHEET) return null;
      row = { y: this.bottom, height, end: 0 };
      this.rows.push(row);
      this.bottom += height;
    }
    const spot = { x: row.end, y: row.y, width, height: row.height };
    row.end += width;
    return spot;
  }
}

function emptySource(width: number, height: number): TextureSource {
  return new TextureSource({ width, height, alphaMode: 'premultiply-alpha-on-upload', autoGarbageCollect: false });
}

const sheets: Sheet[] = [];

/**
 * Large textures that nobody holds any more: first they are in `letGo`, and in `unused` once a frame has been drawn without
 * them.
 */
let letGo: TextureSource[] = [];
let unused: TextureSource[] = [];
function letGoOf(source: TextureSource): void {
  // If it is drawn again by mistake, the renderer's own clean-up frees it.
  source.autoGarbageCollect = true;
  letGo.push(source);
}
/** Called after each drawing: frees the textures that the renderer's list of what to draw can no longer contain. */
export function emptyUnused(): void {
  for (const source of unused) source.unload();
  [unused, letGo] = [letGo, []];
}

/**
 * A texture with a place of its own, on a shared sheet or alone. Whoever shows it holds it; its place is free once nobody
 * does. The texture itself is never destroyed: the renderer's list of what to draw may still name it a frame later.
 */
export class Region {
  private holders = 1;
  /** Where a large picture shows anything; null for all of it. */
  cover: Float32Array | null = null;

  constructor(
    readonly texture: Texture,
    private readonly spot: Spot,
    private readonly sheet: Sheet | null,
  ) {}

  get pixels(): number {
    return this.spot.width * this.spot.height;
  }
  hold(): this {
    this.holders++;
    return this;
  }
  release(): void {
    if (--this.holders > 0) return;
    // This only detaches the texture from its source. The source can still be drawn.
    this.texture.destroy();
    if (!this.sheet) return letGoOf(this.texture.source);
    this.sheet.give(this.spot);
    if (!this.sheet.isEmpty || sheets.length < 2) return;
    sheets.splice(sheets.indexOf(this.sheet), 1);
    letGoOf(this.sheet.source);
  }
}

/**
 * Copies the canvas to the graphics card, for one holder. `width` and `height` say how large the texture is to the one who
 * shows it; they may be less than a whole pixel smaller than the canvas.
 */
export function upload(canvas: HTMLCanvasElement | ImageBitmap, width: number, height: number, density: number): Region {
  const small = canvas.width <= SMALL && canvas.height <= SMALL;
  const size = [canvas.width + GAP, canvas.height + GAP] as const;
  const [sheet, spot] = small ? findSpot(...size) : [null, { x: 0, y: 0, width: canvas.width, height: canvas.height }];
  const source = sheet?.source ?? emptySource(canvas.width, canvas.height);
  // A reused spot may be larger than what comes now.
  const wipe = sheet !== null && (sheet.soiled || spot.width > size[0] || spot.height > size[1]);
  copy(source, canvas, spot, wipe);
  const texture = new Texture({
    source,
    frame: new Rectangle(spot.x, spot.y, Math.min(canvas.width, width * density), Math.min(canvas.height, height * density)),
    orig: new Rectangle(0, 0, width, height),
  });
  return new Region(texture, spot, sheet);
}

function findSpot(width: number, height: number): [Sheet, Spot] {
  for (const sheet of sheets) {
    const spot = sheet.take(width, height);
    if (spot) return [sheet, spot];
  }
  const sheet = new Sheet();
  sheets.push(sheet);
  return [sheet, sheet.take(width, height)!];
}

function copy(source: TextureSource, canvas: HTMLCanvasElement | ImageBitmap, spot: Spot, wipe: boolean): void {
  const { gl, texture } = display.renderer!;
  gl.activeTexture(gl.TEXTURE0);
  gl.bindTexture(gl.TEXTURE_2D, texture.getGlSource(source).texture);
  gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
  const clear = (x: number, y: number, width: number, height: number) => {
    const pixels = new Uint8Array(width * height * 4);
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
  };
  if (wipe) {
    // Only what lies right of the picture and below it.
    const { width, height } = canvas;
    clear(spot.x + width, spot.y, spot.width - width, spot.height);
    clear(spot.x, spot.y + height, width, spot.height - height);
  }
  gl.texSubImage2D(gl.TEXTURE_2D, 0, spot.x, spot.y, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
  texture.resetState();
}
