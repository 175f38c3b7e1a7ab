/*
 * Paints the fittings of indoor scenes: curtains, lit walls, rails, pillars, beams, floors,
 * carpets and lamps. A scene's painter picks the pieces it needs and has to call them from back to
 * front, since each paints over what is there. x = 0 is the middle of the room, and the wide
 * pieces run from -EDGE to EDGE. Colours and line settings can stay on the brush after a call,
 * while shifts, clips, shadows and dashes are undone. `curtain` and `carpet` get their gold
 * borders from `braid`, which strokes one path several times and so takes a function that lays it.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { lantern } from './building';
import { wash } from './nature';
import { HEIGHT, type SceneryLayer, sheet, WIDTH } from './stage';

const EDGE = WIDTH / 2;

/** Gold braid: a band with its dark lines and a row of scallops, along a path that `trace` opens. */
function braid(brush: Brush, trace: () => void, width: number): void {
  brush.lineJoin = 'round';
  brush.lineCap = 'butt';
  // Each stroke leaves a rim of the one before. For a width of 8 the dark line is 11 wide and
  // shows 1.5 on each side, and the light core is 3.36.
  for (const [wide, colour] of [
    [width + 3, INK],
    [width, GOLD],
    [width * 0.42, '#FFE08A'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = wide;
    // `trace` has to begin a new path itself, or earlier shapes would be stroked along with the
    // braid.
    trace();
    brush.stroke();
  }
  brush.strokeStyle = GOLD_DARK;
  brush.lineWidth = width * 0.42;
  brush.lineCap = 'round';
  // Dashes of almost no length with round caps become dots. For a width of 8 they are 3.36 across,
  // one about every 10 units.
  brush.setLineDash([0.1, width * 1.25]);
  trace();
  brush.stroke();
  // The dash pattern would otherwise stay on the brush and break up later lines.
  brush.setLineDash([]);
}

/** The stage curtains, drawn aside and tied; each side fills an upper corner. `open` 1 leaves most room. */
export function curtain(brush: Brush, side: -1 | 1, colour = '#C8301E', open = 1): void {
  const deep = mix(colour, '#2A0606', 0.62);
  brush.save();
  // All numbers below are for the left curtain, with negative x. Side -1 keeps them and side 1
  // mirrors them.
  brush.scale(-side, 1);
  // Where the inner edge meets the rail: -232 for `open` 1, -82 for 0.5. The sheets made by
  // `curtains` begin 90 from the middle, so an `open` under about 0.53 carries the edge past them.
  const reach = -232 - (open - 1) * 300;
  // Begins no path of its own, so it can start the full outline in `shape` or stand alone for the
  // braid. Both callers open the path first.
  const inner = () => {
    brush.moveTo(reach, -6);
    brush.bezierCurveTo(reach - 90, 112, -536, 150, -548, 386);
  };
  const shape = () => {
    brush.beginPath();
    inner();
    brush.bezierCurveTo(-536, 424, -540, 458, -552, 482);
    brush.quadraticCurveTo(-596, 512, -646, 486);
    brush.quadraticCurveTo(-700, 512, -760, 490);
    brush.quadraticCurveTo(-800, 506, -EDGE - 10, 490);
    brush.lineTo(-EDGE - 10, -6);
    brush.closePath();
  };
  // The shadow needs a fill of its own before the clip is set, because the clip would cut away
  // what falls outside the cloth.
  brush.save();
  brush.shadowColor = 'rgba(20,4,0,0.55)';
  brush.shadowBlur = 18;
  brush.shadowOffsetY = 6;
  brush.fillStyle = colour;
  shape();
  brush.fill();
  brush.restore();
  brush.save();
  shape();
  brush.clip();
  const fall = brush.createLinearGradient(reach, 0, -EDGE, 300);
  fall.addColorStop(0, mix(colour, '#FFB070', 0.12));
  fall.addColorStop(0.5, colour);
  fall.addColorStop(1, deep);
  brush.fillStyle = fall;
  brush.fillRect(-EDGE - 10, -10, WIDTH / 2 + 20, 530);
  // Folds run from the rail to the tie and spread again below it.
  const folds = 22;
  // Each fold is a strip that fades from dark to clear across 0.6 of the spacing, and the rest
  // stays bare cloth. At the tie the spacing is 270 / 22, about 12.3, so a strip is about 7.4 wide
  // there.
  for (let i = 0; i < folds; i++) {
    const t = i / folds;
    // `reach` is negative, so EDGE + reach is the length of the rail from the inner edge to the
    // picture's border. The folds are spread over that length and move along with `open`.
    const from = reach - 14 - t * (EDGE + reach - 20) * 1.02;
    const to = -556 - t * 270;
    const next = reach - 14 - (t + 0.6 / folds) * (EDGE + reach - 20) * 1.02;
    const nextTo = -556 - (t + 0.6 / folds) * 270;
    const fold = brush.createLinearGradient(from, 0, next, 0);
    fold.addColorStop(0, fade(deep, 0.8));
    fold.addColorStop(1, fade(deep, 0));
    brush.fillStyle = fold;
    brush.beginPath();
    brush.moveTo(from, -6);
    brush.bezierCurveTo(from - 70 * (1 - t), 120, to + 14 - t * 20, 190, to, 392);
    // Runs past the hem on purpose; the clip trims it to the scallops.
    brush.lineTo(to - 4, 520);
    brush.lineTo(nextTo - 6, 520);
    brush.lineTo(nextTo, 392);
    brush.bezierCurveTo(nextTo + 14 - t * 20, 190, next - 70 * (1 - t), 120, next, -6);
    brush.fill();
    brush.strokeStyle = fade('#FFB088', 0.2);
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(from + 3, -6);
    brush.bezierCurveTo(from + 3 - 70 * (1 - t), 120, to + 17 - t * 20, 190, to + 2, 392);
    brush.stroke();
  }
  brush.strokeStyle = fade('#F6C878', 0.85);
  brush.lineWidth = 2.4;
  brush.lineCap = 'round';
  for (const [i, [x, y]] of [
    [-366, 30],
    [-470, 50],
    [-584, 60],
    [-570, 180],
    [-466, 104],
    [-594, 300],
    [-668, 130],
    [-690, 260],
    [-760, 60],
    [-772, 190],
    [-750, 330],
    [-600, 452],
    [-706, 448],
  ].entries()) {
    // Leaves out curls too close to the inner edge. With `open` 1 the limit is -292 and the first
    // curl at -366 stays; with 1.5 the limit is -442 and it goes. The index still counts, so the
    // others keep their turn.
    if (x > reach - 60) continue;
    curl(brush, x, y, 10, 1.4, i, i % 2 === 0);
    brush.stroke();
    brush.beginPath();
    brush.moveTo(x + 10, y + 3);
    brush.quadraticCurveTo(x + 18, y + 4, x + 24, y - 3);
    brush.stroke();
  }
  // Shade under the rail, laid over folds and curls alike. It relies on the clip, which ends just
  // after it.
  const dim = brush.createLinearGradient(0, 0, 0, 90);
  dim.addColorStop(0, 'rgba(30,4,0,0.5)');
  dim.addColorStop(1, 'rgba(30,4,0,0)');
  brush.fillStyle = dim;
  brush.fillRect(-EDGE - 10, -10, WIDTH / 2 + 20, 100);
  brush.restore();
  // Painted after the clip is gone, as half of the braid's width lies outside the cloth.
  braid(
    brush,
    () => {
      brush.beginPath();
      inner();
    },
    8,
  );
  braid(
    brush,
    () => {
      brush.beginPath();
      // Repeats the hem of `shape`, so both must change together. The gap between the end of the
      // inner edge at 386 and this start at 400 lies under the tie.
      brush.moveTo(-548, 400);
      brush.bezierCurveTo(-536, 424, -540, 458, -552, 482);
      brush.quadraticCurveTo(-596, 512, -646, 486);
      brush.quadraticCurveTo(-700, 512, -760, 490);
      brush.quadraticCurveTo(-800, 506, -EDGE - 10, 490);
    },
    8,
  );
  // The tie with its tassel.
  const gold = brush.createLinearGradient(0, 376, 0, 406);
  gold.addColorStop(0, '#F6CE74');
  gold.addColorStop(0.5, '#C98F35');
  gold.addColorStop(1, '#8A5A18');
  brush.fillStyle = gold;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(-532, 378);
  brush.quadraticCurveTo(-680, 388, -EDGE - 10, 376);
  brush.lineTo(-EDGE - 10, 400);
  brush.quadraticCurveTo(-680, 412, -532, 402);
  brush.quadraticCurveTo(-522, 390, -532, 378);
  brush.fill();
  brush.stroke();
  // Still inside the mirrored drawing, so the tassel changes sides with its curtain.
  tassel(brush, -540, 402, 62);
  brush.restore();
}

/** Both curtains as sheets of a scenery. */
export const curtains = (scene: string, colour?: string, open?: number): SceneryLayer[] =>
  ([-1, 1] as const).map((side) =>
    sheet(
      scene,
      side < 0 ? 'curtainleft' : 'curtainright',
      [side < 0 ? -EDGE : 90, 0, EDGE - 90, 530],
      (brush) => curtain(brush, side, colour, open),
      { depth: 0 },
    ),
  );

/** Gold tassel hanging from (x, y). */
export function tassel(brush: Brush, x: number, y: number, long: number, colour = GOLD): void {
  // All widths follow from the length: 62 gives w = 9.3 and a skirt that ends about 11 to each
  // side.
  const w = long * 0.15;
  brush.fillStyle = colour;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.moveTo(x - w * 0.5, y + long * 0.2);
  brush.quadraticCurveTo(x - w, y + long * 0.6, x - w * 1.2, y + long);
  brush.lineTo(x + w * 1.2, y + long);
  brush.quadraticCurveTo(x + w, y + long * 0.6, x + w * 0.5, y + long * 0.2);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade(GOLD_DARK, 0.8);
  brush.lineWidth = 1;
  brush.beginPath();
  for (let i = -2; i <= 2; i++) {
    // The threads spread from 0.18 to 0.42 of w per step, so the outermost ends at 0.84 w, inside
    // the skirt's 1.2 w.
    brush.moveTo(x + i * w * 0.18, y + long * 0.26);
    brush.lineTo(x + i * w * 0.42, y + long * 0.98);
  }
  brush.stroke();
  brush.fillStyle = GOLD_LIGHT;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  brush.beginPath();
  // The knob comes last and reaches down to about 0.25 of the length, which hides the skirt's
  // upper edge at 0.2.
  brush.arc(x, y + long * 0.12, w * 0.85, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
}

/** Lit paper wall behind the pillars: rails above and below, the light in its middle. */
export function screens(brush: Brush, top: number, bottom: number, light: string, edge: string, timber = '#5A2412'): void {
  // The light sits halfway between `top` and `bottom` and takes the `edge` colour fully at 860
  // from there.
  const lit = brush.createRadialGradient(0, (top + bottom) * 0.5, 40, 0, (top + bottom) * 0.5, 860);
  lit.addColorStop(0, light);
  lit.addColorStop(0.55, mix(light, edge, 0.5));
  lit.addColorStop(1, edge);
  brush.fillStyle = lit;
  brush.fillRect(-EDGE, top, WIDTH, bottom - top);
  brush.strokeStyle = fade(timber, 0.85);
  brush.lineWidth = 2.4;
  brush.beginPath();
  for (const y of [top + 28, top + 56]) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
  }
  // Even bars go down to the second rail, odd ones stop at the first. A remainder of -1 counts as
  // true too, so both halves follow the same pattern.
  for (let i = -15; i <= 15; i++) {
    brush.moveTo(i * 58, top);
    brush.lineTo(i * 58, top + (i % 2 ? 28 : 56));
  }
  brush.stroke();
}

/** The low rail between a room and what is outside. */
export function railing(brush: Brush, foot: number, timber: string): void {
  brush.strokeStyle = fade(timber, 0.9);
  brush.lineWidth = 2.6;
  brush.beginPath();
  for (const y of [foot - 64, foot - 38]) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
  }
  // Same spacing of 58 as the bars in `screens`, so the posts stand in line with them. Even posts
  // reach the upper rail, odd ones the lower.
  for (let i = -15; i <= 15; i++) {
    brush.moveTo(i * 58, foot);
    brush.lineTo(i * 58, foot - (i % 2 ? 38 : 64));
  }
  brush.stroke();
}

/** Round lacquered pillars with gold bands and curls climbing up. */
export function pillar(brush: Brush, x: number, top: number, bottom: number, colour = '#B02A1C', half = 17): void {
  // The bright stop lies left of the middle and both sides are dark, which makes the flat
  // rectangle look round.
  const wood = brush.createLinearGradient(x - half, 0, x + half, 0);
  wood.addColorStop(0, mix(colour, '#2A0606', 0.5));
  wood.addColorStop(0.34, mix(colour, '#FF9A60', 0.3));
  wood.addColorStop(0.6, colour);
  wood.addColorStop(1, mix(colour, '#2A0606', 0.6));
  brush.fillStyle = wood;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.rect(x - half, top, half * 2, bottom - top);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#F2B468', 0.9);
  brush.lineWidth = 2.1;
  brush.lineCap = 'round';
  // Curls keep clear of both gold bands. From top 100 to bottom 400 they sit at 158, 204, 250 and
  // 296; a pillar of 118 or less gets none.
  for (let y = top + 58, i = 0; y < bottom - 60; y += 46, i++) {
    curl(brush, x, y, 8, 1.4, i % 2 ? 0.4 : 2.4, i % 2 === 0);
    brush.stroke();
  }
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  // Each entry is y, height and how far the band stands out on each side; the upper one stands out
  // more.
  for (const [y, high, more] of [
    [top, 12, 3],
    [bottom - 42, 11, 1],
  ]) {
    const gold = brush.createLinearGradient(x - half, 0, x + half, 0);
    gold.addColorStop(0, '#B87A28');
    gold.addColorStop(0.4, '#FFE08A');
    gold.addColorStop(1, '#A5681C');
    brush.fillStyle = gold;
    brush.beginPath();
    brush.rect(x - half - more, y, (half + more) * 2, high);
    brush.fill();
    brush.stroke();
  }
  brush.fillStyle = '#E8DCC0';
  brush.beginPath();
  // The foot stone covers the lowest 9 units of the shaft and widens from 3 to 8 beyond it on each
  // side.
  brush.moveTo(x - half - 3, bottom - 9);
  brush.lineTo(x + half + 3, bottom - 9);
  brush.lineTo(x + half + 8, bottom);
  brush.lineTo(x - half - 8, bottom);
  brush.closePath();
  brush.fill();
  brush.stroke();
}

/** The painted beam over the pillars. */
export function painted(brush: Brush, y: number, high: number, colour = '#27606A'): void {
  wash(brush, -EDGE, y, WIDTH, high, [mix(colour, '#0A2028', 0.3), colour, mix(colour, '#0A2028', 0.35)]);
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  // Four units wider than the picture at each end, so only the upper and lower lines are seen.
  brush.strokeRect(-EDGE - 4, y, WIDTH + 8, high);
  brush.strokeStyle = GOLD;
  brush.lineWidth = 2.2;
  brush.beginPath();
  for (const at of [y + 5, y + high - 5]) {
    brush.moveTo(-EDGE, at);
    brush.lineTo(EDGE, at);
  }
  brush.stroke();
  brush.strokeStyle = '#FFE8B4';
  brush.lineWidth = 2.6;
  brush.lineCap = 'round';
  for (let x = -EDGE + 18; x < EDGE; x += 44) {
    const middle = y + high / 2;
    curl(brush, x, middle, high * 0.19, 1.4, 0.4, x > 0);
    brush.stroke();
    brush.beginPath();
    // The tails point to the middle from both halves, matching the turned curls. Both scale with
    // `high`, while the step stays 44: for 40 a tail ends 19.2 from its curl.
    const side = x > 0 ? -1 : 1;
    brush.moveTo(x + side * high * 0.18, middle + 2);
    brush.quadraticCurveTo(x + side * high * 0.3, middle + high * 0.14, x + side * high * 0.48, middle - 1);
    brush.stroke();
  }
}

/** Planks that run toward the back wall, warm where the light falls. */
export function floor(brush: Brush, y: number, light = '#7A4426', deep = '#2E140C', glow = 0.5): void {
  wash(brush, -EDGE, y, WIDTH, HEIGHT - y, [mix(light, deep, 0.25), mix(light, deep, 0.45), deep]);
  // Three pools of light, with `glow` as their strength: 0.5 gives an opacity of 0.21 in the
  // centre.
  for (const x of [-470, 0, 470]) {
    const spot = brush.createRadialGradient(x, y + 50, 0, x, y + 50, 300);
    spot.addColorStop(0, fade('#FFB868', 0.42 * glow));
    spot.addColorStop(1, fade('#FFB868', 0));
    brush.fillStyle = spot;
    brush.save();
    // Flattens the drawing around y + 50 only. The gradient follows the brush's transform when it
    // is filled, so its circle of 300 becomes an ellipse 108 high to each side.
    brush.translate(0, y + 50);
    brush.scale(1, 0.36);
    brush.translate(0, -y - 50);
    brush.fillRect(x - 300, y - 260, 600, 620);
    brush.restore();
  }
  const roll = dice('floor');
  brush.strokeStyle = fade('#1E0A06', 0.62);
  brush.lineWidth = 1.5;
  brush.beginPath();
  for (let i = -26; i <= 26; i++) {
    // A seam is 52 from the next at the wall and 118 at the front, which makes the planks seem to
    // run away from the viewer.
    const [from, to] = [i * 52, i * 118];
    brush.moveTo(from, y);
    brush.lineTo(to, HEIGHT);
    const cut = 0.15 + roll() * 0.75;
    // The joint runs from this seam to the next at the same height. For i = 2 and a cut of 0.5 it
    // goes from 170 to 255. The 66 is 118 - 52 and must follow those two.
    const [x, next] = [from + (to - from) * cut, (i + 1) * 52 + (i + 1) * 66 * cut];
    brush.moveTo(x, y + (HEIGHT - y) * cut);
    brush.lineTo(next, y + (HEIGHT - y) * cut);
  }
  brush.stroke();
  // Shade at the foot of the wall, laid after the seams so that it darkens them as well.
  wash(brush, -EDGE, y, WIDTH, 14, ['rgba(20,6,2,0.55)', 'rgba(20,6,2,0)']);
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.beginPath();
  brush.moveTo(-EDGE, y);
  brush.lineTo(EDGE, y);
  brush.stroke();
}

/** Carpet in perspective with its gold border and a ring of curls. */
export function carpet(brush: Brush, top: number, bottom: number, back: number, front: number, colour = '#B42C20'): void {
  // Moves the outline inwards, more at the front than at the back to keep the perspective. With
  // back 200, front 400, top 500 and bottom 700, 5 gives corners at ±195, 502.25 and ±392, 696.5.
  const inset = (by: number) => {
    brush.beginPath();
    brush.moveTo(-back + by, top + by * 0.45);
    brush.lineTo(back - by, top + by * 0.45);
    brush.lineTo(front - by * 1.6, bottom - by * 0.7);
    brush.lineTo(-front + by * 1.6, bottom - by * 0.7);
    brush.closePath();
  };
  brush.fillStyle = 'rgba(20,4,0,0.4)';
  brush.save();
  brush.translate(0, 7);
  // A negative value makes the outline larger, so the shadow looks out around the carpet.
  inset(-3);
  brush.fill();
  brush.restore();
  const pile = brush.createRadialGradient(0, top + 30, 20, 0, top + 60, front);
  pile.addColorStop(0, mix(colour, '#FFB070', 0.42));
  pile.addColorStop(0.5, colour);
  pile.addColorStop(1, mix(colour, '#2A0606', 0.4));
  brush.fillStyle = pile;
  inset(0);
  brush.fill();
  // `inset` begins its own path, as `braid` requires.
  braid(brush, () => inset(5), 7);
  const middle = (top + bottom) / 2 + 4;
  brush.strokeStyle = fade('#F2B85A', 0.85);
  brush.lineWidth = 2.6;
  // Measured from the narrow back edge, so that the ring also fits there.
  const half = back * 0.78;
  for (const grow of [1, 0.95]) {
    brush.beginPath();
    brush.ellipse(0, middle, half * grow, (bottom - top) * 0.41 * grow, 0, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.save();
  brush.translate(0, middle);
  // Presses the ring of curls flat, lines included. For a depth of 200 the curls' centres lie up
  // to 56 above and below the middle, inside the ellipse of 82.
  brush.scale(1, 0.5);
  brush.lineWidth = 4;
  brush.lineCap = 'round';
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4 + 0.4;
    curl(brush, Math.cos(turn) * half * 0.7, Math.sin(turn) * (bottom - top) * 0.56, 21, 1.5, turn);
    brush.stroke();
  }
  brush.restore();
}

/** Shafts of light that fan out from a middle. */
export function rays(brush: Brush, x: number, y: number, reach: number, colour = '#FFF2B8', opacity = 0.4, count = 22): void {
  const fill = brush.createRadialGradient(x, y, 20, x, y, reach);
  fill.addColorStop(0, fade(colour, opacity));
  fill.addColorStop(1, fade(colour, 0));
  brush.fillStyle = fill;
  const roll = dice('rays');
  brush.beginPath();
  for (let i = 0; i < count; i++) {
    const turn = (i / count) * Math.PI * 2 + roll() * 0.08;
    // π / count is half of a ray's share of the circle, so each shaft fills between 35 and 65
    // percent of it and gaps remain.
    const half = (Math.PI / count) * (0.35 + roll() * 0.3);
    brush.moveTo(x, y);
    brush.lineTo(x + Math.cos(turn - half) * reach, y + Math.sin(turn - half) * reach);
    brush.lineTo(x + Math.cos(turn + half) * reach, y + Math.sin(turn + half) * reach);
    brush.closePath();
  }
  // One fill for all shafts, so places where they meet near the middle do not grow brighter. The
  // colour is clear at `reach`, which hides their straight ends.
  brush.fill();
}

/** Big hall lantern on a long cord. */
export function halllantern(brush: Brush, x: number, top: number, size: number): void {
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.moveTo(x, top);
  brush.lineTo(x, top + size);
  brush.stroke();
  // The halo is centred on the lantern's body, not on its hook. For top 0 and size 20 the centre
  // is at 48 and the glow reaches from -32 to 128.
  const middle = top + size * 2.4;
  const halo = brush.createRadialGradient(x, middle, 0, x, middle, size * 4);
  halo.addColorStop(0, fade('#FFD888', 0.5));
  halo.addColorStop(1, fade('#FFD888', 0));
  brush.fillStyle = halo;
  brush.fillRect(x - size * 4, middle - size * 4, size * 8, size * 8);
  // Starts a tenth of `size` above the cord's end, so no gap shows between them, and comes after
  // the halo to stay clear of its haze.
  lantern(brush, x, top + size * 0.9, size);
}
