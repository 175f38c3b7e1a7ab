import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, MOON } from '../brush';

/** Slow motion of a layer: it wanders this far from its place and back, once in `seconds`. */
export interface Drift {
  readonly x: number;
  readonly y: number;
  readonly seconds: number;
}

/** One sheet of a scenery; x and y are its centre, from the middle of the screen, y upward. */
export interface SceneryLayer {
  readonly name: string;
  readonly picture: Picture;
  readonly x: number;
  readonly y: number;
  /** Share of the camera's way that the sheet follows: 0 stays with the sky, 1 moves with the ground. */
  readonly depth: number;
  readonly drift?: Drift;
}

/** A point of the stage, and how large what stands there is painted, where one can tap it. */
export interface SceneryPlace {
  readonly x: number;
  readonly y: number;
  readonly width?: number;
  readonly height?: number;
}

/** A painted stage, back to front, with named places for boards, entrances and figures. */
export interface Scenery {
  readonly key: string;
  readonly width: number;
  readonly height: number;
  readonly layers: readonly SceneryLayer[];
  readonly places: Readonly<Record<string, SceneryPlace>>;
}

/** Wider than the design by 30 %, so that the longest phones see no edge. */
export const WIDTH = 1664;
export const HEIGHT = 720;

/** A window or lantern that shines at night: centre and half sizes in stage units. */
export interface Light {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  readonly round?: boolean;
}

/** Draws in stage units: x from the middle of the screen, y from its top, downward. May give back the lights it set. */
type Painter = (brush: Brush) => unknown;

interface SheetOptions {
  readonly depth?: number;
  readonly drift?: Drift;
  readonly night?: boolean;
  /** Colours of another dark hour: above, in the middle and below. */
  readonly hour?: Hour;
}
export type Hour = readonly [above: string, middle: string, below: string];
const NIGHT: Hour = ['#27305E', '#4A5190', '#3E4478'];

/** Cuts one sheet of the stage: the painter draws in stage units, the picture keeps the given box of it. */
export function sheet(
  scene: string,
  name: string,
  box: readonly [left: number, top: number, width: number, height: number],
  painter: Painter,
  { depth = 1, drift, night = false, hour = night ? NIGHT : undefined }: SheetOptions = {},
): SceneryLayer {
  const [left, top, width, height] = box;
  const paint = (brush: Brush) => {
    if (hour) {
      paintDark(brush, box, painter, hour);
      return;
    }
    brush.translate(-left, -top);
    painter(brush);
  };
  const picture: Picture = { key: `scenery/${scene}/${name}`, width, height, paint };
  return { name, picture, x: left + width / 2, y: HEIGHT / 2 - top - height / 2, depth, drift };
}

/** A screen-wide sheet. */
export const wide = (scene: string, name: string, painter: Painter, options?: SheetOptions, top = 0, height = HEIGHT) =>
  sheet(scene, name, [-WIDTH / 2, top, WIDTH, height], painter, options);

/** A canvas of its own for work that must not touch what is painted already, as fine as the brush it ends on. */
export function apart(
  brush: Brush,
  width: number,
  height: number,
): { canvas: OffscreenCanvas; brush: OffscreenCanvasRenderingContext2D } {
  const scale = Math.hypot(brush.getTransform().a, brush.getTransform().b);
  const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const own = canvas.getContext('2d');
  if (!own) throw new Error('No 2D canvas for painting');
  own.scale(scale, scale);
  return { canvas, brush: own };
}

/** The day's picture under the colours of a dark hour, with every window and lantern lit again. */
function paintDark(
  brush: Brush,
  [left, top, width, height]: readonly [number, number, number, number],
  painter: Painter,
  hour: Hour,
): void {
  const day = apart(brush, width, height);
  day.brush.translate(-left, -top);
  const lights = painter(day.brush);
  const dark = apart(brush, width, height);
  dark.brush.drawImage(day.canvas, 0, 0, width, height);
  dark.brush.globalCompositeOperation = 'multiply';
  const sky = dark.brush.createLinearGradient(0, -top, 0, HEIGHT - top);
  for (const [i, colour] of hour.entries()) sky.addColorStop(i / 2, colour);
  dark.brush.fillStyle = sky;
  dark.brush.fillRect(0, 0, width, height);
  dark.brush.globalCompositeOperation = 'destination-in';
  dark.brush.drawImage(day.canvas, 0, 0, width, height);
  brush.drawImage(dark.canvas, 0, 0, width, height);
  brush.translate(-left, -top);
  shine(brush, Array.isArray(lights) ? lights : []);
}

/** Warm halos first, then the panes themselves, so that neighbours don't wash each other out. */
export function shine(brush: Brush, lights: readonly Light[]): void {
  for (const { x, y, w, h, round } of lights) {
    const reach = Math.max(w, h) * (round ? 3.6 : 2.1);
    const halo = brush.createRadialGradient(x, y, 0, x, y, reach);
    halo.addColorStop(0, fade('#FFB84A', 0.46));
    halo.addColorStop(0.4, fade('#FF9E3A', 0.2));
    halo.addColorStop(1, fade('#FF9E3A', 0));
    brush.fillStyle = halo;
    brush.fillRect(x - reach, y - reach, reach * 2, reach * 2);
  }
  for (const { x, y, w, h, round } of lights) {
    if (round) {
      const body = brush.createRadialGradient(x, y + h * 0.2, 0, x, y, Math.max(w, h));
      body.addColorStop(0, '#FFF0B0');
      body.addColorStop(0.6, '#FFB04A');
      body.addColorStop(1, '#E8702A');
      brush.fillStyle = body;
      brush.beginPath();
      brush.ellipse(x, y, w, h, 0, 0, Math.PI * 2);
      brush.fill();
      continue;
    }
    const pane = brush.createLinearGradient(0, y - h, 0, y + h);
    pane.addColorStop(0, '#FFD468');
    pane.addColorStop(0.6, '#FFF0A8');
    pane.addColorStop(1, '#FFC052');
    brush.fillStyle = pane;
    brush.fillRect(x - w, y - h, w * 2, h * 2);
    brush.strokeStyle = 'rgba(120,52,12,0.55)';
    brush.lineWidth = 0.9;
    brush.beginPath();
    const pitch = 5.5;
    const columns = Math.max(1, Math.round((w * 2) / pitch));
    for (let i = 1; i < columns; i++) {
      brush.moveTo(x - w + (i * w * 2) / columns, y - h);
      brush.lineTo(x - w + (i * w * 2) / columns, y + h);
    }
    const rows = Math.max(1, Math.round((h * 2) / pitch));
    for (let i = 1; i < rows; i++) {
      brush.moveTo(x - w, y - h + (i * h * 2) / rows);
      brush.lineTo(x + w, y - h + (i * h * 2) / rows);
    }
    brush.stroke();
  }
}

/** The one paper that binds all sheets into one picture: the last layer, nearly clear, darker in its fibres. */
export function paper(scene: string, night = false): SceneryLayer {
  const layer = wide('paper', night ? 'night' : 'day', (brush) => paintPaper(brush, night), { depth: 0 });
  return { ...layer, name: `${scene}paper` };
}

function paintPaper(brush: Brush, night: boolean): void {
  const roll = dice('paper');
  const tile = new OffscreenCanvas(256, 256);
  const own = tile.getContext('2d');
  if (!own) return;
  const grain = own.createImageData(256, 256);
  for (let i = 0; i < grain.data.length; i += 4) {
    const weave = (((i >> 2) % 256) % 3 === 0 ? 2 : 0) + ((i >> 10) % 3 === 0 ? 2 : 0);
    grain.data[i] = 74;
    grain.data[i + 1] = 42;
    grain.data[i + 2] = 8;
    grain.data[i + 3] = roll() * (night ? 9 : 14) + weave;
  }
  own.putImageData(grain, 0, 0);
  const weave = brush.createPattern(tile, 'repeat');
  if (weave) brush.fillStyle = weave;
  brush.fillRect(-WIDTH / 2, 0, WIDTH, HEIGHT);
  for (let i = 0; i < 26; i++) {
    const [x, y, r] = [(roll() - 0.5) * WIDTH, roll() * HEIGHT, 120 + roll() * 200];
    const blot = brush.createRadialGradient(x, y, 0, x, y, r);
    const tone = i % 2 ? '#FFF6D8' : '#7A4A10';
    blot.addColorStop(0, fade(tone, night ? 0.02 : i % 2 ? 0.035 : 0.06));
    blot.addColorStop(1, fade(tone, 0));
    brush.fillStyle = blot;
    brush.fillRect(x - r, y - r, r * 2, r * 2);
  }
  brush.lineWidth = 0.7;
  for (const [tone, count] of [
    ['#7A5020', 420],
    ['#FFF8E0', 380],
  ] as const) {
    brush.strokeStyle = fade(tone, night ? 0.04 : tone === '#7A5020' ? 0.13 : 0.08);
    brush.beginPath();
    for (let i = 0; i < count; i++) {
      const [x, y, long, turn] = [(roll() - 0.5) * WIDTH, roll() * HEIGHT, 6 + roll() * 20, roll() * Math.PI];
      brush.moveTo(x, y);
      brush.quadraticCurveTo(
        x + Math.cos(turn) * long * 0.5 + 3,
        y + Math.sin(turn) * long * 0.5,
        x + Math.cos(turn) * long,
        y + Math.sin(turn) * long,
      );
    }
    brush.stroke();
  }
  const edge = brush.createRadialGradient(0, HEIGHT * 0.48, 380, 0, HEIGHT * 0.5, 930);
  edge.addColorStop(0, fade(night ? '#05081C' : '#6A3A10', 0));
  edge.addColorStop(1, fade(night ? '#05081C' : '#6A3A10', night ? 0.42 : 0.34));
  brush.fillStyle = edge;
  brush.fillRect(-WIDTH / 2, 0, WIDTH, HEIGHT);
}

/** Paints the sheet where it stands, on a canvas whose origin is the middle of the stage. It ends at its own edges. */
function place(brush: Brush, { picture, x, y }: SceneryLayer): void {
  brush.save();
  brush.translate(x - picture.width / 2, -y - picture.height / 2);
  brush.beginPath();
  brush.rect(0, 0, picture.width, picture.height);
  brush.clip();
  for (const paint of picture.parts ?? [picture.paint!]) {
    brush.save();
    paint(brush);
    brush.restore();
  }
  brush.restore();
}

/**
 * Joins sheets that never move against each other into one, since a screen pays for each sheet's pixels in every frame.
 * `isApart` names further sheets that aren't joined to the one below.
 */
export function joined(
  { width, height, layers }: Scenery,
  isApart: (sheet: SceneryLayer, below: SceneryLayer) => boolean = () => false,
): SceneryLayer[] {
  const groups: SceneryLayer[][] = [];
  for (const sheet of layers) {
    const below = groups.at(-1)?.at(-1);
    if (!below || sheet.drift || below.drift || isApart(sheet, below)) groups.push([sheet]);
    else groups.at(-1)!.push(sheet);
  }
  return groups.map((group) => (group.length > 1 ? join(group, width, height) : group[0]));
}

/** As large as all of them together, but not larger than the stage. */
function join(group: readonly SceneryLayer[], width: number, height: number): SceneryLayer {
  const left = Math.max(-width / 2, Math.min(...group.map(({ x, picture }) => x - picture.width / 2)));
  const right = Math.min(width / 2, Math.max(...group.map(({ x, picture }) => x + picture.width / 2)));
  const bottom = Math.max(-height / 2, Math.min(...group.map(({ y, picture }) => y - picture.height / 2)));
  const top = Math.min(height / 2, Math.max(...group.map(({ y, picture }) => y + picture.height / 2)));
  const picture: Picture = {
    key: group.map((sheet) => sheet.picture.key).join('+'),
    width: right - left,
    height: top - bottom,
    parts: group.map((sheet) => (brush) => {
      brush.translate(-left, top);
      place(brush, sheet);
    }),
  };
  return { ...group[0], picture, x: (left + right) / 2, y: (top + bottom) / 2 };
}

/**
 * All sheets in one still picture, for cards and for places that take a single image. It fills the size and
 * keeps the middle. Painting it takes as long as all its sheets together, so prefer the sheets on a stage.
 */
export function flat({ key, width: wide, height: high, layers }: Scenery, width = wide, height = high): Picture {
  return {
    key: `scenery/${key}/flat${width}x${height}`,
    width,
    height,
    paint: (brush) => {
      const scale = Math.max(width / wide, height / high);
      brush.translate(width / 2, height / 2);
      brush.scale(scale, scale);
      for (const sheet of layers) place(brush, sheet);
    },
  };
}

/** The same, painted sheet by sheet over several frames: for large pictures that come while the game goes on. */
export function gradual({ key, width: wide, height: high, layers }: Scenery, width: number, height: number): Picture {
  const parts = layers.map((sheet) => (brush: Brush) => {
    const scale = Math.max(width / wide, height / high);
    brush.translate(width / 2, height / 2);
    brush.scale(scale, scale);
    place(brush, sheet);
  });
  return { key: `scenery/${key}/gradual${width}x${height}`, width, height, parts };
}

/** Floating paper lantern of the night sky. */
export function skyLantern(brush: Brush, x: number, y: number, size: number): void {
  const halo = brush.createRadialGradient(x, y, 0, x, y, size * 3.6);
  halo.addColorStop(0, fade('#FFA050', 0.62));
  halo.addColorStop(0.45, fade('#FF8A40', 0.22));
  halo.addColorStop(1, fade('#FF8A40', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - size * 4, y - size * 4, size * 8, size * 8);
  const body = brush.createLinearGradient(0, y - size, 0, y + size);
  body.addColorStop(0, '#F08038');
  body.addColorStop(0.55, '#FFB45A');
  body.addColorStop(1, '#FFF0B4');
  brush.fillStyle = body;
  brush.strokeStyle = fade('#7A2A10', 0.6);
  brush.lineWidth = 1.2;
  brush.beginPath();
  brush.moveTo(x - size * 0.52, y + size * 0.95);
  brush.bezierCurveTo(x - size * 1.05, y - size * 0.4, x - size * 0.75, y - size, x, y - size);
  brush.bezierCurveTo(x + size * 0.75, y - size, x + size * 1.05, y - size * 0.4, x + size * 0.52, y + size * 0.95);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.fillStyle = MOON;
  brush.beginPath();
  brush.ellipse(x, y + size * 0.9, size * 0.42, size * 0.12, 0, 0, Math.PI * 2);
  brush.fill();
}
