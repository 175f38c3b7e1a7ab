/*
 * Paints the parts of a landscape straight onto a canvas context: skies, mountains, clouds, water,
 * ground, plants, rocks and birds. Shapes that vary take a seed and draw their numbers from dice
 * in a fixed order, so adding or moving a roll changes what is drawn after it. Road, river and
 * land share one curve builder, while the trees with trunks share a tapered limb and a ground
 * shadow. The figures stand on y, which grows downwards, so heights are subtracted. Several
 * painters leave their colours, line widths and caps set on the context, so a caller sets its own
 * before drawing.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';

type Point = readonly [x: number, y: number];

/** A vertical wash from edge to edge. */
export function wash(brush: Brush, left: number, top: number, width: number, height: number, colours: readonly string[]): void {
  const fill = brush.createLinearGradient(0, top, 0, top + height);
  // Stops are spread evenly: three colours land at 0, 0.5 and 1. The Math.max saves a single
  // colour from a division by zero.
  colours.forEach((colour, i) => {
    fill.addColorStop(i / Math.max(1, colours.length - 1), colour);
  });
  brush.fillStyle = fill;
  brush.fillRect(left, top, width, height);
}

/** Paper sun or moon with its soft light. */
export function disc(brush: Brush, x: number, y: number, r: number, light: string, deep: string, reach = 4): void {
  // The glow goes down first so the body covers its bright middle. With r = 42 and the default
  // reach it fades from radius 33.6 out to 168, and the square below just encloses that circle.
  const glow = brush.createRadialGradient(x, y, r * 0.8, x, y, r * reach);
  glow.addColorStop(0, fade(light, 0.42));
  glow.addColorStop(0.35, fade(light, 0.16));
  glow.addColorStop(1, fade(light, 0));
  brush.fillStyle = glow;
  brush.fillRect(x - r * reach, y - r * reach, r * reach * 2, r * reach * 2);
  // The bright centre sits up and to the left by a fifth of the radius, which makes the flat disc
  // look round.
  const body = brush.createRadialGradient(x - r * 0.2, y - r * 0.2, 0, x, y, r);
  body.addColorStop(0, light);
  body.addColorStop(1, deep);
  brush.fillStyle = body;
  brush.beginPath();
  brush.arc(x, y, r, 0, Math.PI * 2);
  brush.fill();
  // The arc is still the current path, so this stroke rims the disc without building it again.
  brush.strokeStyle = fade(deep, 0.7);
  brush.lineWidth = 1.2;
  brush.stroke();
}

interface Ridge {
  /**
   * Settles the roughness of the outline, the brush strokes and the spots for woods, all from one
   * sequence.
   */
  readonly seed: string;
  /** Peaks: middle, height above the foot, half width. */
  readonly peaks: readonly (readonly [x: number, height: number, half: number])[];
  /**
   * The y of the base line. Peak heights are measured up from it, and the fill is fully
   * transparent there.
   */
  readonly foot: number;
  /** From the ridge to the foot, where it dissolves. */
  readonly colours: readonly [string, string, string];
  /** Near ridges have an ink line, a gold line under it, strokes and little woods. */
  readonly near?: boolean;
  readonly opacity?: number;
}

/** A chain of steep rounded peaks that dissolves into mist before its foot. */
export function ridge(brush: Brush, { seed, peaks, foot, colours, near = false, opacity = 1 }: Ridge): void {
  // At least one peak is needed: with an empty list the bounds stay infinite and the canvas
  // refuses the gradient below.
  const roll = dice(seed);
  const left = Math.min(...peaks.map(([x, , half]) => x - half));
  const right = Math.max(...peaks.map(([x, , half]) => x + half));
  const step = 4;
  // Random phases for the three waves of roughness, so two seeds with the same peaks still get
  // different outlines.
  const [p1, p2, p3] = [roll() * 9, roll() * 9, roll() * 9];
  // Height of the outline above the foot at x. The highest peak wins instead of the sum, so
  // overlapping peaks merge without growing taller. Within a peak a broad dome and a narrow spike
  // add up: at the middle 0.66 + 0.34 gives the full height, halfway out about 0.49 of it, and at
  // the half width practically nothing.
  const heightAt = (x: number) => {
    let high = 0;
    for (const [px, h, half] of peaks) {
      const d = Math.abs(x - px) / half;
      if (d < 1) high = Math.max(high, h * (0.66 * (1 - d ** 1.7) + 0.34 * Math.exp(-((d * 3.1) ** 2))));
    }
    // The waves add up to at most 0.108. As they scale the height instead of being added to it,
    // the line stays on the foot wherever no peak stands.
    const rough = Math.sin(x * 0.061 + p1) * 0.062 + Math.sin(x * 0.135 + p2) * 0.034 + Math.sin(x * 0.37 + p3) * 0.012;
    return high * (1 + rough);
  };
  const line: Point[] = [];
  for (let x = left; x <= right; x += step) line.push([x, foot - Math.max(0, heightAt(x))]);
  const top = Math.min(...line.map(([, y]) => y));
  brush.save();
  brush.globalAlpha = opacity;
  brush.beginPath();
  brush.moveTo(left, foot);
  for (const [x, y] of line) brush.lineTo(x, y);
  brush.lineTo(right, foot);
  brush.closePath();
  // The gradient spans the tallest point to the foot. With 200 between them, the fade into mist
  // begins 148 below the top and is complete at the foot.
  const fill = brush.createLinearGradient(0, top, 0, foot);
  fill.addColorStop(0, colours[0]);
  fill.addColorStop(0.44, colours[1]);
  fill.addColorStop(0.74, fade(colours[2], 0.85));
  fill.addColorStop(1, fade(colours[2], 0));
  brush.fillStyle = fill;
  brush.fill();
  // A second save inside the first: the clip holds the strokes inside the mountain and is lifted
  // again before the ink line, which would otherwise lose its outer half. The opacity stays until
  // the last restore.
  brush.save();
  brush.clip();
  // Strokes run down and outward from the ridge, as a dry brush leaves them.
  const count = Math.round((right - left) * (near ? 3 : 0.8));
  const bins = near ? [0.12, 0.2, 0.3] : [0.12];
  for (const [bin, strength] of bins.entries()) {
    // Strokes of one colour and width are gathered into one path and drawn at once, so where they
    // cross within a batch the tint does not add up.
    for (const pale of [false, true]) {
      brush.strokeStyle = pale ? fade('#FFF0C0', strength * 0.9) : fade(near ? '#123C40' : '#4C7476', strength);
      brush.lineWidth = 0.8 + bin * 0.35;
      brush.beginPath();
      const share = (count / bins.length) * (pale ? 0.22 : 0.78);
      for (let i = 0; i < share; i++) {
        // Keeps nine samples free on either side, because the slope below reads nine to the left
        // and nine to the right. The outline therefore needs at least 19 points, a ridge 72 wide.
        const at = Math.floor(roll() * (line.length - 18)) + 9;
        const [x, y] = line[at];
        const slope = (line[at + 9][1] - line[at - 9][1]) / (step * 18);
        const high = foot - y;
        // Multiplying two rolls crowds the starts near the ridge line, where the shading should be
        // densest, and none begins lower than 0.62 of the way down.
        const start = y + roll() * roll() * high * 0.62;
        // Between 12 and 70 long, shortened in proportion where the mountain is less than 90 high
        // so that low flanks are not overdrawn.
        const long = (12 + roll() * 58) * Math.min(1, high / 90);
        // Since y grows downwards, a flank falling to the right has a positive slope and its
        // strokes lean right. A slope of 0.6 gives a lean of 0.3; a stroke starting 50 below the
        // ridge is then also shifted 12 sideways, which fans the strokes out.
        const lean = Math.max(-0.42, Math.min(0.42, slope * 0.5));
        const from = x + lean * (start - y) * 0.8;
        brush.moveTo(from, start);
        brush.quadraticCurveTo(
          from + lean * long * 0.4,
          start + long * 0.5,
          from + lean * long * 0.75 + (roll() - 0.5) * 4,
          start + long,
        );
      }
      brush.stroke();
    }
  }
  brush.restore();
  if (near) {
    // The ink stops where the ridge is 26 or less above the foot, so no hard line runs into the
    // mist.
    const solid = line.filter(([, y]) => foot - y > 26);
    const trace = (shift: number) => {
      brush.beginPath();
      let last = Number.NEGATIVE_INFINITY;
      for (const [x, y] of solid) {
        // Neighbouring samples are 4 apart, so a distance over 6 means low points were filtered
        // out between them. The pen is lifted there, or a straight line would bridge the valley.
        // Starting from minus infinity makes the first point a move as well.
        if (x - last > step * 1.5) brush.moveTo(x, y + shift);
        else brush.lineTo(x, y + shift);
        last = x;
      }
      brush.stroke();
    };
    brush.lineJoin = 'round';
    brush.strokeStyle = fade('#E8D078', 0.6);
    brush.lineWidth = 1.2;
    // The gold line goes first and slightly lower, so the ink drawn afterwards lies over it along
    // the true edge.
    trace(2.4);
    brush.strokeStyle = fade('#143C44', 0.66);
    brush.lineWidth = 1.3;
    trace(0);
    // One try for every eleven inked points, but tries that land 60 or less above the foot are
    // dropped, so low ridges may end up with no wood at all.
    for (let i = 0; i < solid.length / 11; i++) {
      const [x, y] = solid[Math.floor(roll() * solid.length)];
      if (foot - y > 60) wood(brush, x, y, roll);
    }
  }
  brush.restore();
}

/** A few dark strokes that read as a wood on a far ridge. */
function wood(brush: Brush, x: number, y: number, roll: () => number): void {
  brush.fillStyle = fade('#1B4A48', 0.72);
  for (let i = 0; i < 4; i++) {
    const [dx, dy] = [(roll() - 0.5) * 12, -roll() * 5];
    brush.beginPath();
    brush.ellipse(x + dx, y + dy, 2.2 + roll() * 2.4, 1 + roll() * 0.7, -0.1, 0, Math.PI * 2);
    brush.fill();
  }
  brush.strokeStyle = fade('#1B3A34', 0.7);
  brush.lineWidth = 0.8;
  brush.beginPath();
  brush.moveTo(x, y + 2);
  brush.lineTo(x + 1, y - 5);
  brush.stroke();
}

interface CloudLook {
  readonly fill?: string;
  readonly line?: string;
  readonly opacity?: number;
}

/** Scroll cloud: round lobes on a flat tail, a spiral in each, its foot dissolved. x, y: middle of the foot. */
export function cloud(
  brush: Brush,
  seed: string,
  x: number,
  y: number,
  width: number,
  { fill = '#F7E9C6', line = '#B98A52', opacity = 1 }: CloudLook = {},
): void {
  const roll = dice(seed);
  // A width of exactly 190 still gets five lobes and exactly 120 gets four.
  const count = width > 190 ? 6 : width > 120 ? 5 : 4;
  const lobes = Array.from({ length: count }, (_, i) => {
    const t = (i + 0.5) / count;
    // Zero near the ends and largest in the middle, which makes the middle lobes both bigger and
    // higher. For a width of 100 with four lobes, arch is about 0.16 outside and 0.70 inside,
    // giving radii near 11.3 and 15.6 before the 8 percent of chance either way.
    const arch = Math.max(0, Math.sin(t * Math.PI) - 0.22);
    const r = width * (0.1 + arch * 0.08) * (0.92 + roll() * 0.16);
    return { x: x + (t - 0.5) * width * 0.82, y: y - width * arch * 0.21 - r * 0.3, r };
  });
  const left = Math.min(...lobes.map((lobe) => lobe.x - lobe.r));
  const right = Math.max(...lobes.map((lobe) => lobe.x + lobe.r));
  const top = Math.min(...lobes.map((lobe) => lobe.y - lobe.r));
  const line2: Point[] = [];
  // Walks from left to right and keeps the highest lobe edge at each step, falling back to the
  // foot where no lobe reaches. This single outline serves both body and ink, so no lobe shows
  // through another. The small offset puts the first sample inside the leftmost lobe.
  for (let px = left + 0.01; px < right; px += 1.6) {
    let py = y;
    for (const lobe of lobes) {
      const d = Math.abs(px - lobe.x);
      if (d < lobe.r) py = Math.min(py, lobe.y - Math.sqrt(lobe.r * lobe.r - d * d));
    }
    line2.push([px, py]);
  }
  brush.save();
  brush.globalAlpha = opacity;
  const lean = (roll() - 0.5) * width * 0.16;
  // The gradient runs between the same leaning tips as the tail shape; both have to move together
  // for the ends to fade to nothing.
  const tail = brush.createLinearGradient(x - width * 0.74 + lean, 0, x + width * 0.74 + lean, 0);
  tail.addColorStop(0, fade(fill, 0));
  tail.addColorStop(0.3, fade(fill, 0.66));
  tail.addColorStop(0.7, fade(fill, 0.66));
  tail.addColorStop(1, fade(fill, 0));
  brush.fillStyle = tail;
  brush.beginPath();
  brush.moveTo(x - width * 0.74 + lean, y);
  brush.bezierCurveTo(
    x - width * 0.4,
    y - width * 0.05,
    x + width * 0.3,
    y - width * 0.045,
    x + width * 0.74 + lean,
    y + width * 0.01,
  );
  brush.bezierCurveTo(x + width * 0.35, y + width * 0.04, x - width * 0.3, y + width * 0.035, x - width * 0.74 + lean, y);
  brush.fill();
  // Nearly solid down to 0.62 and almost gone at the foot, so the cloud has no hard lower edge.
  // The ink gradient below fades out in the same way.
  const body = brush.createLinearGradient(0, top, 0, y + 2);
  body.addColorStop(0, fill);
  body.addColorStop(0.62, fade(fill, 0.94));
  body.addColorStop(1, fade(fill, 0.05));
  brush.fillStyle = body;
  brush.beginPath();
  brush.moveTo(left, y);
  for (const [px, py] of line2) brush.lineTo(px, py);
  brush.lineTo(right, y);
  brush.fill();
  const edge = brush.createLinearGradient(0, top, 0, y);
  edge.addColorStop(0, fade(line, 0.85));
  edge.addColorStop(0.7, fade(line, 0.6));
  edge.addColorStop(1, fade(line, 0));
  brush.strokeStyle = edge;
  // The ink grows with the cloud and stops at 1.8, reached from a width of 208.
  brush.lineWidth = Math.min(1.8, 1 + width / 260);
  brush.lineJoin = 'round';
  brush.beginPath();
  for (const [px, py] of line2) brush.lineTo(px, py);
  brush.stroke();
  brush.lineCap = 'round';
  for (const [i, lobe] of lobes.entries()) {
    // Spirals on the right half turn the other way. With five lobes the middle one, index 2, is
    // below 2.5 and stays unmirrored.
    const mirrored = i >= count / 2;
    curl(brush, lobe.x, lobe.y + lobe.r * 0.14, lobe.r * 0.74, 1.55, mirrored ? Math.PI * 0.9 : Math.PI * 0.1, mirrored);
    brush.stroke();
  }
  brush.restore();
}

/** A smooth way through points. */
export function through(brush: Brush, points: readonly Point[], open = true): void {
  // Only adds to the current path; beginning, filling and stroking are left to the caller. Pass
  // false to continue a path already begun, as land does from its bottom corner. At least one
  // point is required.
  if (open) brush.moveTo(points[0][0], points[0][1]);
  else brush.lineTo(points[0][0], points[0][1]);
  for (let i = 0; i < points.length - 1; i++) {
    // Each pair of points becomes one cubic curve whose direction at a point follows the line
    // between its two neighbours, so the pieces join without kinks. At the ends the missing
    // neighbour is replaced by the end point itself.
    const [before, a, b, after] = [
      points[Math.max(0, i - 1)],
      points[i],
      points[i + 1],
      points[Math.min(points.length - 1, i + 2)],
    ];
    // For x values 0, 100 and 200 the first piece gets control points at 16.7 and 66.7, and the
    // curve meets every given point exactly.
    brush.bezierCurveTo(
      a[0] + (b[0] - before[0]) / 6,
      a[1] + (b[1] - before[1]) / 6,
      b[0] - (after[0] - a[0]) / 6,
      b[1] - (after[1] - a[1]) / 6,
      b[0],
      b[1],
    );
  }
}

/** Pale road with its sprinkled gravel. */
export function road(brush: Brush, points: readonly Point[], width: number): void {
  brush.lineJoin = 'round';
  brush.lineCap = 'butt';
  // The brown pass is 3 wider and lies beneath, leaving a rim of 1.5 on either side of the pale
  // one.
  for (const [wide, colour] of [
    [width + 3, fade('#8A6A34', 0.5)],
    [width, '#F1E2B8'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = wide;
    brush.beginPath();
    through(brush, points);
    brush.stroke();
  }
  brush.save();
  brush.strokeStyle = fade('#C09A5A', 0.34);
  brush.lineCap = 'round';
  const rows = Math.max(2, Math.round(width / 9));
  for (let i = 0; i < rows; i++) {
    // Rows are spread over the width less a margin of 6. A road 26 wide has three rows, at about
    // -6.7, 0 and 6.7.
    const shift = ((i + 0.5) / rows - 0.5) * (width - 6);
    brush.lineWidth = 3.6;
    // Dashes of almost no length with round caps come out as dots 3.6 across, about 12 apart. Odd
    // rows start 6 later, so the gravel is staggered.
    brush.setLineDash([0.1, 12]);
    brush.lineDashOffset = i % 2 ? 6 : 0;
    brush.beginPath();
    // Decides from the first and last point alone whether the rows are moved sideways or up and
    // down. A road that runs mostly downwards must be shifted in x, or its rows would fall on top
    // of each other.
    const steep = Math.abs(points[points.length - 1][0] - points[0][0]) < Math.abs(points[points.length - 1][1] - points[0][1]);
    through(
      brush,
      points.map(([x, y]) => (steep ? [x + shift, y] : [x, y + shift]) as Point),
    );
    brush.stroke();
  }
  // Also clears the dash pattern, which would otherwise turn every later stroke into dots.
  brush.restore();
}

/** River in nested bands, with small waves. */
export function river(
  brush: Brush,
  seed: string,
  points: readonly Point[],
  width: number,
  deep = '#2F7C86',
  light = '#8FC4AE',
  waves = 1,
): void {
  brush.lineJoin = 'round';
  brush.lineCap = 'butt';
  // Widest first, each band covering the middle of the one before. For a width of 54 this leaves a
  // rim of 1.5, a bank of 6 and a dark waterline of 1 on each side, with the water growing lighter
  // towards the middle.
  const bands: readonly (readonly [number, string])[] = [
    [width + 17, fade('#7A5A2A', 0.55)],
    [width + 14, '#EFDDA8'],
    [width + 2, fade('#1D4A50', 0.8)],
    [width, deep],
    [width * 0.78, mix(deep, light, 0.5)],
    [width * 0.46, light],
  ];
  for (const [wide, colour] of bands) {
    brush.strokeStyle = colour;
    brush.lineWidth = wide;
    brush.beginPath();
    through(brush, points);
    brush.stroke();
  }
  const roll = dice(seed);
  brush.strokeStyle = fade('#F6F0D0', 0.72);
  brush.lineWidth = 1.3;
  brush.lineCap = 'round';
  brush.beginPath();
  const total = points[points.length - 1][0] - points[0][0];
  // The number of waves follows the horizontal distance between the ends: 3440 across gives 215
  // groups.
  for (let i = 0; i < (Math.abs(total) / 16) * waves; i++) {
    const t = roll() * (points.length - 1);
    // Whole part is the segment, the rest the way along it. This relies on rolls staying below 1,
    // so that the point after it exists.
    const at = Math.floor(t);
    const [a, b] = [points[at], points[at + 1]];
    const x = a[0] + (b[0] - a[0]) * (t - at);
    // Placed along the straight segment, not the curve. The scatter reaches 0.37 of the width to
    // either side, less than the half width of the water, to leave room for that difference.
    const y = a[1] + (b[1] - a[1]) * (t - at) + (roll() - 0.5) * width * 0.74;
    const crests = 2 + Math.floor(roll() * 2);
    for (let k = 0; k < crests; k++) {
      brush.moveTo(x + k * 10, y);
      brush.quadraticCurveTo(x + k * 10 + 5, y - 6, x + k * 10 + 10, y);
    }
  }
  brush.stroke();
}

/** A stretch of land: its wavy upper edge, a quiet fill and a thin soft line. */
export function land(brush: Brush, edge: readonly Point[], bottom: number, colours: readonly string[], line = '#7C8A4C'): void {
  const top = Math.min(...edge.map(([, y]) => y));
  const fill = brush.createLinearGradient(0, top, 0, bottom);
  colours.forEach((colour, i) => {
    fill.addColorStop(i / Math.max(1, colours.length - 1), colour);
  });
  brush.fillStyle = fill;
  brush.beginPath();
  brush.moveTo(edge[0][0], bottom);
  // Continues from the bottom left corner instead of starting anew, so the sides belong to the
  // filled shape. The edge points should run from left to right.
  through(brush, edge, false);
  brush.lineTo(edge[edge.length - 1][0], bottom);
  brush.fill();
  brush.strokeStyle = fade(line, 0.55);
  brush.lineWidth = 1.4;
  // The upper edge is traced a second time by itself; stroking the filled shape would also ink its
  // sides.
  brush.beginPath();
  through(brush, edge);
  brush.stroke();
}

/** Tufts of grass over a stretch of ground. */
export function grass(
  brush: Brush,
  seed: string,
  left: number,
  top: number,
  width: number,
  height: number,
  count: number,
  colour = '#4E7F4A',
): void {
  const roll = dice(seed);
  brush.strokeStyle = fade(colour, 0.72);
  brush.lineWidth = 1.2;
  brush.lineCap = 'round';
  brush.beginPath();
  for (let i = 0; i < count; i++) {
    const [x, y, size] = [left + roll() * width, top + roll() * height, 5 + roll() * 5];
    // Five blades per tuft, spreading from 1.8 apart at the root to 3.2 at the tip. The middle one
    // is 1.1 times size and the outer ones 0.7, so a size of 10 gives heights of 11 and 7.
    for (let k = -2; k <= 2; k++) {
      brush.moveTo(x + k * 1.8, y);
      brush.quadraticCurveTo(x + k * 2, y - size * 0.6, x + k * 3.2, y - size * (1.1 - Math.abs(k) * 0.2));
    }
  }
  brush.stroke();
}

/** Long faint washes that keep a wide floor from looking empty. */
export function streaks(
  brush: Brush,
  seed: string,
  left: number,
  top: number,
  width: number,
  height: number,
  colour: string,
  count: number,
  opacity = 0.12,
): void {
  const roll = dice(seed);
  for (let i = 0; i < count; i++) {
    // The centres stay inside the given area, but a streak can reach up to 310 past its left or
    // right edge.
    const [x, y, half, thick] = [left + roll() * width, top + roll() * height, 90 + roll() * 220, 3 + roll() * 10];
    const fill = brush.createLinearGradient(x - half, 0, x + half, 0);
    // Every third streak, beginning with the first, is a warm light one instead of the given
    // colour.
    const tone = i % 3 ? colour : '#FFF0C4';
    // Each streak has its own gradient from tip to tip, strongest in the middle at half to full
    // opacity, so it has no visible ends.
    fill.addColorStop(0, fade(tone, 0));
    fill.addColorStop(0.5, fade(tone, opacity * (0.5 + roll() * 0.5)));
    fill.addColorStop(1, fade(tone, 0));
    brush.fillStyle = fill;
    brush.beginPath();
    brush.ellipse(x, y, half, thick, 0, 0, Math.PI * 2);
    brush.fill();
  }
}

/**
 * Draws a branch as one filled shape that narrows from thick to thin along a curve. Give three
 * points for a simple bend or four for a double one: four serve as a cubic curve as they stand,
 * while with any other number the first three are used and the middle one counts as both control
 * points. The curve starts at the first point and ends at the last, but is only pulled towards
 * those between.
 */
function limb(brush: Brush, points: readonly Point[], thick: number, thin: number, colour = '#4A2A1A'): void {
  const spots = 14;
  const at = (t: number): Point => {
    const [a, b, c, d] = points.length === 4 ? points : [points[0], points[1], points[1], points[2]];
    const u = 1 - t;
    return [
      u ** 3 * a[0] + 3 * u * u * t * b[0] + 3 * u * t * t * c[0] + t ** 3 * d[0],
      u ** 3 * a[1] + 3 * u * u * t * b[1] + 3 * u * t * t * c[1] + t ** 3 * d[1],
    ];
  };
  const [front, back]: [Point[], Point[]] = [[], []];
  for (let i = 0; i <= spots; i++) {
    const t = i / spots;
    // Two spots just before and after t give the direction of the curve; at the ends one of them
    // is held at 0 or 1. If both coincide, the length becomes 1 instead of causing a division by
    // zero.
    const [p, q] = [at(Math.max(0, t - 0.02)), at(Math.min(1, t + 0.02))];
    const long = Math.hypot(q[0] - p[0], q[1] - p[1]) || 1;
    // Half the width at this spot: going from 8.5 to 2.6, the limb is 5.55 wide in the middle, so
    // 2.775 to each side.
    const half = (thick + (thin - thick) * t) / 2;
    const [x, y] = at(t);
    // One side is collected forwards and the other backwards, so that joined together they run
    // once round the limb without crossing.
    front.push([x + ((q[1] - p[1]) / long) * half, y - ((q[0] - p[0]) / long) * half]);
    back.unshift([x - ((q[1] - p[1]) / long) * half, y + ((q[0] - p[0]) / long) * half]);
  }
  brush.beginPath();
  for (const [x, y] of [...front, ...back]) brush.lineTo(x, y);
  brush.closePath();
  brush.fillStyle = colour;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.1;
  brush.lineJoin = 'round';
  brush.fill();
  brush.stroke();
}

/**
 * Flat shadow, a fifth as high as it is wide, centred on the foot. Painters call it before
 * anything else so that the plant or rock stands on top of it. It changes the fill colour for what
 * follows.
 */
const shade = (brush: Brush, x: number, y: number, half: number, opacity = 0.22) => {
  brush.fillStyle = fade('#3A2A0A', opacity);
  brush.beginPath();
  brush.ellipse(x, y, half, half * 0.2, 0, 0, Math.PI * 2);
  brush.fill();
};

/** Pine with flat pads of needles; `size` is its height. */
export function pine(brush: Brush, seed: string, x: number, y: number, size: number, mirrored = false): void {
  const roll = dice(seed);
  brush.save();
  brush.translate(x, y);
  // From here on the tree is drawn in units of a hundredth of its size with the foot at 0, 0. The
  // scale also thickens the lines, and its negative x mirrors the tree about its foot.
  brush.scale(((mirrored ? -1 : 1) * size) / 100, size / 100);
  shade(brush, 0, 0, 16);
  // Middle and half width of each pad. Every pad sits about 3 above the end of the trunk or a
  // branch below, for instance -20, -76 over the tip at -20, -73, so the two lists must be changed
  // together.
  const pads: (readonly [number, number, number])[] = [
    [4, -93, 17],
    [-20, -76, 20],
    [25, -66, 20],
    [-31, -50, 20],
    [27, -40, 15],
  ];
  limb(
    brush,
    [
      [2, 0],
      [-2, -34],
      [10, -52],
      [3, -90],
    ],
    8.5,
    2.6,
    '#5A3420',
  );
  limb(
    brush,
    [
      [5, -52],
      [-8, -66],
      [-20, -73],
    ],
    3.6,
    1.6,
    '#5A3420',
  );
  limb(
    brush,
    [
      [5, -58],
      [16, -62],
      [24, -63],
    ],
    3.2,
    1.6,
    '#5A3420',
  );
  limb(
    brush,
    [
      [2, -30],
      [-14, -42],
      [-30, -47],
    ],
    4,
    1.6,
    '#5A3420',
  );
  limb(
    brush,
    [
      [3, -36],
      [14, -37],
      [25, -38],
    ],
    3,
    1.4,
    '#5A3420',
  );
  // The pads come after all the wood and hide the ends of the branches. Each moves by at most 2
  // either way, which keeps it on its branch.
  for (const [px, py, half] of pads) {
    const [cx, cy] = [px + (roll() - 0.5) * 4, py + (roll() - 0.5) * 4];
    const high = half * 0.52;
    const fill = brush.createLinearGradient(0, cy - high, 0, cy + high * 0.5);
    fill.addColorStop(0, '#86AE74');
    fill.addColorStop(0.5, '#4C8660');
    fill.addColorStop(1, '#23544A');
    brush.fillStyle = fill;
    brush.strokeStyle = '#1B3A30';
    brush.lineWidth = 1.2;
    brush.beginPath();
    brush.moveTo(cx - half, cy + high * 0.34);
    brush.bezierCurveTo(cx - half * 0.94, cy - high * 0.5, cx - half * 0.4, cy - high, cx, cy - high);
    brush.bezierCurveTo(cx + half * 0.4, cy - high, cx + half * 0.94, cy - high * 0.5, cx + half, cy + high * 0.34);
    brush.bezierCurveTo(cx + half * 0.5, cy + high * 0.72, cx - half * 0.5, cy + high * 0.72, cx - half, cy + high * 0.34);
    brush.fill();
    brush.stroke();
    brush.strokeStyle = fade('#CFE0A0', 0.6);
    brush.lineWidth = 0.7;
    brush.beginPath();
    for (let i = -4; i <= 4; i++) {
      const nx = cx + (i / 4.6) * half * 0.8;
      // The needles follow the dome of the pad: highest in the middle, lower towards the sides,
      // and within 0.7 of its half width so they do not stick out.
      const ny = cy - high * (0.55 - Math.abs(i) * 0.09) + 1.5;
      for (const lean of [-0.9, 0, 0.9]) {
        brush.moveTo(nx, ny + 3);
        brush.lineTo(nx + lean * 2.6, ny - 1.2 + Math.abs(lean));
      }
    }
    brush.stroke();
  }
  brush.restore();
}

/** Willow with hanging branches; `size` is its height. */
export function willow(brush: Brush, seed: string, x: number, y: number, size: number): void {
  const roll = dice(seed);
  brush.save();
  brush.translate(x, y);
  brush.scale(size / 100, size / 100);
  shade(brush, 0, 0, 18);
  limb(
    brush,
    [
      [0, 0],
      [4, -28],
      [-4, -50],
      [0, -78],
    ],
    11,
    5,
    '#6A4A30',
  );
  limb(
    brush,
    [
      [0, -56],
      [-12, -70],
      [-24, -78],
    ],
    5,
    2,
    '#6A4A30',
  );
  limb(
    brush,
    [
      [0, -58],
      [12, -72],
      [24, -80],
    ],
    5,
    2,
    '#6A4A30',
  );
  const greens = ['#3F7F4C', '#5E9A56', '#79B063', '#9CC47A'];
  // Four passes from dark to light, each thinner than the last (1.9 down to 1.15), so the lower
  // strands stay visible as shade between the upper ones.
  for (const [tone, colour] of greens.entries()) {
    brush.strokeStyle = fade(colour, 0.9);
    brush.lineWidth = 1.9 - tone * 0.25;
    brush.lineCap = 'round';
    brush.beginPath();
    for (let i = 0; i < 26; i++) {
      // Runs from about -1 at the left to 1 at the right. It drives both ends of a strand: they
      // leave the crown within about 14 of the middle and hang out to about 47.
      const side = (i / 25) * 2 - 1 + (roll() - 0.5) * 0.1;
      const startX = side * 14 + (roll() - 0.5) * 8;
      const startY = -82 - (1 - Math.abs(side)) * 12 - roll() * 6;
      const endX = side * 47 + (roll() - 0.5) * 6;
      // Strands near the middle end 18 higher than those at the sides, which leaves the trunk in
      // view.
      const endY = -14 - roll() * 34 - (1 - Math.abs(side)) * 18;
      brush.moveTo(startX, startY);
      brush.bezierCurveTo(startX + side * 16, startY - 7, endX - side * 2, startY + 8, endX, endY);
    }
    brush.stroke();
  }
  brush.restore();
}

/** Plum or peach tree in blossom; `size` is its height. */
export function plum(brush: Brush, seed: string, x: number, y: number, size: number, colour = '#F2A9B4', mirrored = false): void {
  const roll = dice(seed);
  brush.save();
  brush.translate(x, y);
  brush.scale(((mirrored ? -1 : 1) * size) / 100, size / 100);
  shade(brush, 0, 0, 15);
  const bark = '#5A3226';
  limb(
    brush,
    [
      [2, 0],
      [-4, -24],
      [8, -34],
      [-2, -56],
    ],
    8.5,
    4,
    bark,
  );
  limb(
    brush,
    [
      [1, -38],
      [18, -52],
      [30, -74],
    ],
    4.6,
    1.6,
    bark,
  );
  limb(
    brush,
    [
      [-1, -50],
      [-20, -58],
      [-34, -66],
    ],
    4,
    1.4,
    bark,
  );
  limb(
    brush,
    [
      [-2, -54],
      [2, -74],
      [-8, -88],
    ],
    3.6,
    1.2,
    bark,
  );
  // Middle and radius of each cloud of blossom, in the same units as the branches; they are set
  // around the branch ends.
  const tufts: readonly (readonly [number, number, number])[] = [
    [-36, -62, 15],
    [-20, -76, 17],
    [-4, -88, 16],
    [14, -82, 17],
    [31, -72, 16],
    [42, -58, 11],
    [0, -68, 14],
    [-44, -50, 9],
    [24, -58, 10],
  ];
  const petals: [number, number, number][] = [];
  for (const [tx, ty, r] of tufts) {
    for (let i = 0; i < r * 2.5; i++) {
      // The square root spreads the petals evenly over the round tuft; a plain roll would crowd
      // them in its centre. A tuft of radius 15 gets 38 petals.
      const [turn, far] = [roll() * Math.PI * 2, Math.sqrt(roll()) * r];
      petals.push([tx + Math.cos(turn) * far, ty + Math.sin(turn) * far * 0.78, 1.9 + roll() * 1.5]);
    }
  }
  // The same petals are painted three times: larger, darker and lower as shadow, then in the given
  // colour, then smaller, paler and higher as light. They are rolled once beforehand so that the
  // three passes fit over each other.
  const layers: readonly (readonly [string, number, number, number])[] = [
    [mix(colour, '#8A2A48', 0.42), 0.9, 1.1, 1.35],
    [colour, 1, 0, 1.1],
    [mix(colour, '#FFF8EC', 0.55), 1, -0.7, 0.68],
  ];
  for (const [tone, opacity, down, grow] of layers) {
    brush.fillStyle = fade(tone, opacity);
    brush.beginPath();
    for (const [px, py, r] of petals) {
      // Moves to where the arc starts, or the path would link each petal to the next and the fill
      // would take in the slivers between.
      brush.moveTo(px + r * grow, py + down);
      brush.arc(px, py + down, r * grow, 0, Math.PI * 2);
    }
    brush.fill();
  }
  brush.fillStyle = '#C2304A';
  brush.beginPath();
  for (const [i, [px, py]] of petals.entries()) if (i % 3 === 0) brush.rect(px - 0.5, py - 1, 1.2, 1.2);
  brush.fill();
  brush.restore();
}

/** Bamboo: a few jointed stems with leaves; `size` is its height. */
export function bamboo(brush: Brush, seed: string, x: number, y: number, size: number, stems = 4): void {
  const roll = dice(seed);
  for (let s = 0; s < stems; s++) {
    // Stems stand 0.085 of the size apart, slightly more to the left: with four and a size of 180,
    // at about -31, -15, 0 and 15, each then pushed right by up to 6. Heights vary from three
    // quarters of the size to all of it.
    const [foot, high, lean] = [
      x + (s - stems / 2) * size * 0.085 + roll() * 6,
      size * (0.75 + roll() * 0.25),
      (roll() - 0.4) * size * 0.13,
    ];
    // The lean grows with the square of t, so a stem leaves the ground upright and bends mainly
    // near its top.
    const spot = (t: number): Point => [foot + lean * t * t, y - high * t];
    // Dark, green and light strokes of falling width over one another give outline, body and shine
    // without a separate shape.
    for (const [wide, colour] of [
      [5.6, '#1F4A30'],
      [3.8, '#6FA466'],
      [1.2, '#B5D08A'],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = (wide * size) / 180;
      brush.beginPath();
      for (let i = 0; i <= 10; i++) brush.lineTo(...spot(i / 10));
      brush.stroke();
    }
    brush.strokeStyle = '#1F4A30';
    brush.lineWidth = 1.2;
    brush.beginPath();
    // Eight joints at ninths of the height; foot and tip have none.
    for (let i = 1; i < 9; i++) {
      const [jx, jy] = spot(i / 9);
      brush.moveTo(jx - 3, jy);
      brush.lineTo(jx + 3, jy);
    }
    brush.stroke();
    brush.fillStyle = s % 2 ? '#3F7F4C' : '#5C9A55';
    brush.strokeStyle = fade('#17402A', 0.7);
    brush.lineWidth = 0.7;
    brush.beginPath();
    for (let i = 0; i < 16; i++) {
      const [lx, ly] = spot(0.4 + roll() * 0.6);
      // To the right or the left with equal chance. The angle stays between 0.05 and 0.95 from the
      // horizontal and y grows downwards, so leaves always droop.
      const turn = (roll() < 0.5 ? 0.5 : Math.PI - 0.5) + (roll() - 0.5) * 0.9;
      const long = size * (0.08 + roll() * 0.06);
      const [ex, ey] = [lx + Math.cos(turn) * long, ly + Math.sin(turn) * long];
      // Offset at right angles to the leaf. Used once with plus and once with minus, it bows the
      // way out and the way back to opposite sides and closes a pointed leaf.
      const [nx, ny] = [-Math.sin(turn) * long * 0.14, Math.cos(turn) * long * 0.14];
      brush.moveTo(lx, ly);
      brush.quadraticCurveTo((lx + ex) / 2 + nx, (ly + ey) / 2 + ny, ex, ey);
      brush.quadraticCurveTo((lx + ex) / 2 - nx, (ly + ey) / 2 - ny, lx, ly);
    }
    brush.fill();
    brush.stroke();
  }
}

/** Round bush, with or without flowers; `size` is its width. */
export function bush(brush: Brush, seed: string, x: number, y: number, size: number, flower = ''): void {
  const roll = dice(seed);
  shade(brush, x, y, size * 0.55);
  const lobes = [
    [-0.3, 0.2, 0.2],
    [-0.1, 0.32, 0.22],
    [0.14, 0.3, 0.22],
    [0.32, 0.18, 0.18],
  ].map(([dx, dy, r]) => [x + dx * size, y - dy * size, r * size * (0.94 + roll() * 0.12)]);
  // Traces the whole bush, enlarged by grow: all lobes plus a block that fills the gaps down to
  // the ground. Used first with 1.3 in dark and then with 0 in green, it leaves a rim round the
  // common outline only, with no lines where lobes overlap.
  const trace = (grow: number) => {
    brush.beginPath();
    for (const [lx, ly, r] of lobes) {
      brush.moveTo(lx + r + grow, ly);
      brush.arc(lx, ly, r + grow, 0, Math.PI * 2);
    }
    brush.rect(x - size * 0.42 - grow, y - size * 0.2, size * 0.86 + grow * 2, size * 0.2 + grow);
  };
  brush.fillStyle = '#1F4634';
  trace(1.3);
  brush.fill();
  const fill = brush.createLinearGradient(0, y - size * 0.55, 0, y);
  fill.addColorStop(0, '#86B47C');
  fill.addColorStop(0.45, '#4F8C60');
  fill.addColorStop(1, '#2C6450');
  brush.fillStyle = fill;
  trace(0);
  brush.fill();
  brush.strokeStyle = fade('#1F4634', 0.6);
  brush.lineWidth = 1;
  for (const [i, [lx, ly, r]] of lobes.entries()) {
    brush.beginPath();
    // The two left lobes are marked on their upper left side, the two right ones on their upper
    // right.
    brush.arc(lx, ly + r * 0.1, r * 0.72, i < 2 ? 3.4 : 4.4, i < 2 ? 5 : 6);
    brush.stroke();
  }
  if (!flower) return;
  for (let i = 0; i < 8; i++) {
    // Eight flowers go round the four lobes in turn, two on each.
    const [lx, ly, r] = lobes[i % lobes.length];
    const [fx, fy] = [lx + (roll() - 0.5) * r * 1.5, ly + (roll() - 0.3) * r * 1.1];
    brush.fillStyle = flower;
    brush.beginPath();
    // Five petals a fifth of a turn apart, 1.257 being about 72 degrees.
    for (let k = 0; k < 5; k++) brush.arc(fx + Math.cos(k * 1.257) * 1.3, fy + Math.sin(k * 1.257) * 1.3, 1.2, 0, Math.PI * 2);
    brush.fill();
    brush.fillStyle = '#FFF2C8';
    brush.fillRect(fx - 0.6, fy - 0.6, 1.2, 1.2);
  }
}

/** Small painted rock in the colours of the mountains; `size` is its width. */
export function rock(brush: Brush, seed: string, x: number, y: number, size: number, tone = '#5F8A90'): void {
  const roll = dice(seed);
  // Heights of the left, middle and right summit as shares of the size. The middle is always
  // tallest, at least 0.58 against at most 0.44, so a rock 64 wide stands between 37 and 44 high.
  const peaks = [0.34 + roll() * 0.1, 0.58 + roll() * 0.1, 0.32 + roll() * 0.12];
  shade(brush, x, y, size * 0.52);
  brush.beginPath();
  brush.moveTo(x - size / 2, y);
  brush.lineTo(x - size * 0.36, y - peaks[0] * size * 0.62);
  brush.lineTo(x - size * 0.2, y - peaks[0] * size);
  brush.lineTo(x - size * 0.04, y - peaks[1] * size * 0.94);
  brush.lineTo(x + size * 0.1, y - peaks[1] * size);
  brush.lineTo(x + size * 0.24, y - peaks[2] * size * 1.05);
  brush.lineTo(x + size * 0.38, y - peaks[2] * size * 0.8);
  brush.lineTo(x + size / 2, y);
  brush.closePath();
  const fill = brush.createLinearGradient(0, y - size * 0.65, 0, y);
  fill.addColorStop(0, mix(tone, '#1F4850', 0.35));
  fill.addColorStop(0.5, mix(tone, '#E8DCB0', 0.35));
  fill.addColorStop(1, '#D9C796');
  brush.fillStyle = fill;
  brush.strokeStyle = '#2C3A38';
  brush.lineWidth = 1.3;
  brush.lineJoin = 'round';
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#1F3A40', 0.45);
  brush.lineWidth = 0.9;
  brush.beginPath();
  for (let i = 0; i < 9; i++) {
    const sx = x + (i / 8 - 0.5) * size * 0.66;
    // Strokes start highest right of the middle, at about 0.32 of the size, and lower towards the
    // sides, following the fall of the silhouette.
    brush.moveTo(sx, y - size * (0.34 - Math.abs(i - 4.6) * 0.04));
    brush.lineTo(sx + (i - 4) * 1.2, y - size * 0.06);
  }
  brush.stroke();
}

/** Lotus with its leaves on the water. */
export function lotus(brush: Brush, x: number, y: number, size: number, colour = '#E98A9C'): void {
  brush.strokeStyle = '#1F4A3A';
  brush.lineWidth = 1.1;
  for (const [dx, dy, half] of [
    [-size * 1.1, size * 0.5, size * 0.7],
    [size * 0.9, size * 0.36, size * 0.72],
    [-size * 0.1, size * 0.12, size * 0.66],
  ]) {
    brush.fillStyle = '#4C8C62';
    brush.beginPath();
    // The ellipse stops short of a full turn, and the line to its middle turns that gap into the
    // notch of the leaf.
    brush.ellipse(x + dx, y + dy, half, half * 0.36, 0, 0.25, Math.PI * 2 - 0.12);
    brush.lineTo(x + dx, y + dy);
    brush.closePath();
    brush.fill();
    brush.stroke();
  }
  brush.strokeStyle = '#8A2A44';
  // Angle, length and paleness of each petal. The outer ones come first and darker, so the pale
  // upright one ends up in front. Without dice, the same size and colour give the same flower each
  // time.
  for (const [turn, long, tone] of [
    [-1.15, 0.8, 0],
    [1.15, 0.8, 0],
    [-0.6, 1, 0.25],
    [0.6, 1, 0.25],
    [0, 1.08, 0.45],
  ]) {
    // Saved and restored for each petal; otherwise the turns would add up.
    brush.save();
    brush.translate(x, y);
    brush.rotate(turn);
    brush.fillStyle = mix(colour, '#FFF4E6', tone);
    brush.beginPath();
    brush.moveTo(0, 0);
    brush.quadraticCurveTo(-size * 0.34, -size * long * 0.55, 0, -size * long);
    brush.quadraticCurveTo(size * 0.34, -size * long * 0.55, 0, 0);
    brush.fill();
    brush.stroke();
    brush.restore();
  }
}

/** Reeds along a near bank, dark against the light. */
export function reeds(
  brush: Brush,
  seed: string,
  left: number,
  y: number,
  width: number,
  high: number,
  colour = '#3A1E12',
): void {
  const roll = dice(seed);
  brush.strokeStyle = colour;
  brush.fillStyle = colour;
  brush.lineCap = 'round';
  // One reed for about every 9 of width, between 0.4 and the full height, leaning a little more
  // often to the right.
  for (let i = 0; i < width / 9; i++) {
    const [x, tall, lean] = [left + roll() * width, high * (0.4 + roll() * 0.6), (roll() - 0.42) * high * 0.5];
    brush.lineWidth = 1.4 + roll() * 1.8;
    brush.beginPath();
    brush.moveTo(x, y);
    brush.quadraticCurveTo(x + lean * 0.15, y - tall * 0.6, x + lean, y - tall);
    brush.stroke();
    // Only every fourth reed, beginning with the first, goes on to get a seed head.
    if (i % 4) continue;
    brush.save();
    brush.translate(x + lean, y - tall);
    // Turns the head along the line from root to tip. It is centred 4 above the tip and reaches 5
    // below it, so it covers the end of the stalk.
    brush.rotate(Math.atan2(lean, tall));
    brush.beginPath();
    brush.ellipse(0, -4, 2.6, 9, 0, 0, Math.PI * 2);
    brush.fill();
    brush.restore();
  }
}

/** White cranes on the wing. */
export function crane(brush: Brush, x: number, y: number, size: number, mirrored = false): void {
  brush.save();
  brush.translate(x, y);
  // The bird is drawn about 50 units wide, from -24 to 25, so size is roughly its width from wing
  // to wing. Mirroring flips it about x.
  brush.scale(((mirrored ? -1 : 1) * size) / 50, size / 50);
  brush.fillStyle = '#FBF4E0';
  brush.strokeStyle = '#3A2A20';
  brush.lineWidth = 1.4;
  brush.lineJoin = 'round';
  brush.beginPath();
  brush.moveTo(-24, -14);
  brush.quadraticCurveTo(-8, -10, -3, 0);
  brush.quadraticCurveTo(6, -14, 25, -17);
  brush.quadraticCurveTo(18, -2, 6, 4);
  brush.quadraticCurveTo(-2, 9, -12, 8);
  brush.lineTo(-23, 13);
  brush.lineTo(-15, 5);
  // Ends on the starting point, so the stroke closes the outline without closePath.
  brush.quadraticCurveTo(-12, -5, -24, -14);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = '#D8402A';
  brush.beginPath();
  brush.moveTo(6, 4);
  brush.lineTo(18, 6);
  brush.stroke();
  brush.restore();
}
