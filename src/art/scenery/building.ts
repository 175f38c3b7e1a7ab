/*
 * Draws houses and street furniture with canvas calls and reports where their lights are. building
 * works upward from the ground: terrace, wall with windows, beam, then roof after roof, with every
 * upper storey measured from the one below, and what is drawn later covers the joints. A Light
 * gives a centre and half sizes in the caller's coordinates. Because a house's positions are
 * computed from its measures and not read back from the brush, lightsOf can run the same code on a
 * dummy brush. Several functions leave stroke, fill and cap settings changed, so callers should
 * not count on those afterwards.
 */
import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import type { Light } from './stage';

/** Roof glazes: light and dark. */
const ROOFS = {
  gold: ['#F0BE52', '#A5641A'],
  teal: ['#5F8A86', '#24474A'],
  blue: ['#5B8DB0', '#214668'],
  green: ['#6FA271', '#27553F'],
  plum: ['#B06A80', '#5A2540'],
  red: ['#C9603C', '#6E2216'],
  grey: ['#8E8A7C', '#3E3A36'],
} as const;
/**
 * Derived from the palette's keys, so a new glaze needs just a light and dark pair in ROOFS to be
 * accepted. gold also has trim colours of its own inside roof.
 */
export type Roof = keyof typeof ROOFS;

/**
 * Measures are in canvas units, with y growing downward. The optional ones get their defaults in
 * building, and heightOf repeats four of them; the two must agree.
 */
export interface House {
  /**
   * Middle of the house; the wall reaches half its width to either side.
   */
  readonly x: number;
  /** Where the terrace stands on the ground. */
  readonly y: number;
  /**
   * Width of the ground-floor wall. Roof overhang, terrace, stair and pillars follow from it, and
   * it picks variants too: above 115 there are five bays by default, and below 90 a house with a
   * pearl gets a narrow ridge.
   */
  readonly wall: number;
  readonly roof: Roof;
  /**
   * Odd, because the door takes the middle bay: index 1 of 3 or 2 of 5. An even count would have
   * no middle index and so no door.
   */
  readonly bays?: 3 | 5;
  /**
   * A whole number from 1 up: building draws the finished top roof when its counter equals this
   * number.
   */
  readonly floors?: number;
  /** How much narrower each further floor is. */
  readonly taper?: number;
  /**
   * Height of the ground-floor wall alone; the walls of upper storeys are a fixed 24. It must stay
   * well above 14, which the window panes lose to their margins.
   */
  readonly high?: number;
  readonly terrace?: number;
  /** Timber of pillars and walls; the palace and inns are red, plain houses brown. */
  readonly timber?: string;
  /**
   * Two of them, hung just outside the ground-floor wall; they join the returned lights.
   */
  readonly lanterns?: boolean;
  readonly pearl?: boolean;
  /**
   * Rise of the topmost roof; the lower ones take 0.66 of it.
   */
  readonly rise?: number;
}

/** A glazed roof with concave sides, upturned tips and a sagging eave; y is the middle of the eave. */
export function roof(
  brush: Brush,
  x: number,
  y: number,
  half: number,
  ridge: number,
  rise: number,
  glaze: Roof,
  crown = true,
): void {
  const [light, dark] = ROOFS[glaze];
  // The corners lie lift above y and the eave's control point lift below it, which puts the middle
  // of the curve exactly on y. lift grows with the half width up to 17, reached at a half of 100.
  const lift = Math.min(17, 9 + half * 0.08);
  const top = y - rise;
  const tip = y - lift;
  const trace = () => {
    brush.beginPath();
    brush.moveTo(x - ridge, top);
    brush.quadraticCurveTo(x - ridge - (half - ridge) * 0.3, tip - rise * 0.12, x - half, tip);
    brush.quadraticCurveTo(x, y + lift, x + half, tip);
    brush.quadraticCurveTo(x + ridge + (half - ridge) * 0.3, tip - rise * 0.12, x + ridge, top);
    brush.closePath();
  };
  brush.lineJoin = 'round';
  brush.lineCap = 'round';
  const fill = brush.createLinearGradient(0, top, 0, y);
  fill.addColorStop(0, mix(dark, light, 0.25));
  fill.addColorStop(0.55, mix(light, dark, 0.28));
  fill.addColorStop(1, light);
  brush.fillStyle = fill;
  trace();
  brush.fill();
  brush.save();
  // The outline from trace is still the current path after the fill, so it serves as the clip, and
  // ribs and shading may run past the edge. The clip has to be lifted before the eave and hips,
  // which reach outside the outline.
  brush.clip();
  // One rib about every 5.6 units: a half of 71 gives 25 gaps.
  const ribs = Math.round((half * 2) / 5.6);
  // The second pass, moved 1.7 to the right at the eave and half that at the ridge, lays a fine
  // highlight beside the dark rib.
  for (const [shift, colour, width] of [
    [0, fade(dark, 0.95), 1.5],
    [1.7, fade(mix(light, '#FFF2C0', 0.35), 0.55), 0.9],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    brush.beginPath();
    for (let i = 0; i <= ribs; i++) {
      // t runs from -1 at the left edge to 1 at the right. The rib's foot, y - lift * t * t, is
      // the eave curve itself, plus 2 so that the clip does the cutting.
      const t = (i / ribs) * 2 - 1;
      const [fromX, toX] = [x + ridge * t + shift * 0.5, x + half * t + shift];
      brush.moveTo(fromX, top);
      brush.quadraticCurveTo(
        fromX + (toX - fromX) * 0.3,
        tip - rise * 0.1 * Math.abs(t) + (1 - Math.abs(t)) * (lift - rise * 0.3),
        toX,
        y - lift * t * t + 2,
      );
    }
    brush.stroke();
  }
  const deep = brush.createLinearGradient(0, top, 0, y);
  deep.addColorStop(0, 'rgba(30,10,4,0.34)');
  deep.addColorStop(0.45, 'rgba(30,10,4,0)');
  brush.fillStyle = deep;
  brush.fillRect(x - half, top, half * 2, rise);
  brush.restore();
  // Gold eave with its row of tile ends.
  const eave = (shift: number) => {
    brush.beginPath();
    brush.moveTo(x - half + 1, tip + shift);
    brush.quadraticCurveTo(x, y + lift + shift, x + half - 1, tip + shift);
    brush.stroke();
  };
  // Ink goes first and 2.6 wider than the gold laid over it, which leaves an outline of 1.3 on
  // either side. The hips are outlined in the same way.
  brush.strokeStyle = INK;
  brush.lineWidth = 7.4;
  eave(0);
  brush.strokeStyle = GOLD;
  brush.lineWidth = 4.8;
  eave(0);
  brush.strokeStyle = glaze === 'gold' ? '#A5641A' : mix(dark, '#1A2A30', 0.3);
  brush.lineWidth = 2.5;
  // With the round caps set above, dashes of 0.1 become dots as wide as the line. The pattern has
  // to be cleared afterwards, or the hips and later strokes would be dotted too.
  brush.setLineDash([0.1, 5.6]);
  eave(0.2);
  brush.setLineDash([]);
  // Hip ridges sweep past the corner and turn up.
  const hips = () => {
    for (const side of [-1, 1]) {
      brush.beginPath();
      brush.moveTo(x + side * ridge, top + 2);
      brush.quadraticCurveTo(x + side * (ridge + (half - ridge) * 0.3), tip - rise * 0.12, x + side * (half - 2), tip - 1);
      brush.quadraticCurveTo(x + side * (half + 7), tip - 3, x + side * (half + 7), tip - 13);
      brush.stroke();
    }
  };
  brush.strokeStyle = INK;
  brush.lineWidth = 6.2;
  hips();
  brush.strokeStyle = glaze === 'gold' ? '#FFD070' : mix(light, '#E8E0C0', 0.34);
  brush.lineWidth = 3.8;
  hips();
  brush.fillStyle = GOLD;
  brush.strokeStyle = INK;
  brush.lineWidth = 1;
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.arc(x + side * (half - 1), tip + 7, 2.3, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
  // Storeys below the top leave out the ridge bar and its ornaments, since the next wall rises
  // there.
  if (!crown) return;
  const bar = 7;
  brush.fillStyle = glaze === 'gold' ? '#FFD070' : mix(light, '#E8E0C0', 0.25);
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.rect(x - ridge - 2, top - bar + 2, ridge * 2 + 4, bar);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade(INK, 0.4);
  brush.lineWidth = 0.9;
  brush.beginPath();
  brush.moveTo(x - ridge, top - bar / 2 + 2);
  brush.lineTo(x + ridge, top - bar / 2 + 2);
  brush.stroke();
  for (const side of [-1, 1]) {
    brush.save();
    brush.translate(x + side * ridge, top);
    // A negative scale mirrors the ornament, so one shape serves both ends.
    brush.scale(side * 0.84, 0.84);
    brush.fillStyle = GOLD;
    brush.strokeStyle = INK;
    brush.lineWidth = 1.3;
    brush.beginPath();
    brush.moveTo(-7, 2);
    brush.lineTo(-5, -4);
    brush.quadraticCurveTo(2, -5, 0, -13);
    brush.quadraticCurveTo(8, -9, 6.5, -1);
    brush.quadraticCurveTo(5.5, 3, 2, 3);
    brush.closePath();
    brush.fill();
    brush.stroke();
    brush.restore();
  }
}

/**
 * Draws the ground-floor front around x and pushes one light per bay into the caller's array. The
 * dark back wall comes first, then door or lattice windows, and the pillars last, since they hide
 * the seams between bays.
 */
function bays(
  brush: Brush,
  x: number,
  top: number,
  wall: number,
  high: number,
  count: number,
  timber: string,
  lights: Light[],
): void {
  const left = x - wall / 2;
  const dark = mix(timber, '#1E0A06', 0.55);
  brush.fillStyle = dark;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.rect(left, top, wall, high);
  brush.fill();
  brush.stroke();
  const bay = wall / count;
  // From 4 at a wall of 88 or less to 6 at 132 or more.
  const pillar = Math.max(4, Math.min(6, wall / 22));
  for (let i = 0; i < count; i++) {
    // The opening leaves out half a pillar and one more unit at both ends: a wall of 110 in 5 bays
    // has bays of 22, pillars of 5 and openings of 15.
    const [from, width] = [left + i * bay + pillar / 2 + 1, bay - pillar - 2];
    if (i === (count - 1) / 2) {
      const door = Math.min(14, width * 0.62);
      brush.fillStyle = '#4A1A12';
      brush.fillRect(from, top + 3, width, high - 3);
      const glow = brush.createLinearGradient(0, top, 0, top + high);
      glow.addColorStop(0, '#FFC85A');
      glow.addColorStop(1, '#E8963A');
      brush.fillStyle = glow;
      brush.fillRect(x - door / 2, top + 6, door, high - 6);
      brush.strokeRect(x - door / 2, top + 6, door, high - 6);
      // Centre and half sizes of the door just filled. With high 35 it covers top + 6 to top + 35,
      // so the centre is top + 20.5 and the half height 14.5.
      lights.push({ x, y: top + 3 + high / 2, w: door / 2, h: high / 2 - 3 });
      continue;
    }
    // 5 above and 9 below stay free, and the board under the window fills part of the lower strip.
    // At high 35 the pane is 21 tall and gets 4 rows of lattice.
    const [paneTop, paneHigh] = [top + 5, high - 14];
    const pane = brush.createLinearGradient(0, paneTop, 0, paneTop + paneHigh);
    pane.addColorStop(0, '#F2D496');
    pane.addColorStop(1, '#FFF0C8');
    brush.fillStyle = pane;
    brush.fillRect(from, paneTop, width, paneHigh);
    brush.lineWidth = 0.85;
    brush.strokeStyle = fade('#5A2616', 0.85);
    brush.beginPath();
    const columns = Math.max(2, Math.round(width / 5.2));
    for (let k = 0; k <= columns; k++) {
      brush.moveTo(from + (k * width) / columns, paneTop);
      brush.lineTo(from + (k * width) / columns, paneTop + paneHigh);
    }
    const rows = Math.max(2, Math.round(paneHigh / 5.2));
    for (let k = 0; k <= rows; k++) {
      brush.moveTo(from, paneTop + (k * paneHigh) / rows);
      brush.lineTo(from + width, paneTop + (k * paneHigh) / rows);
    }
    brush.stroke();
    brush.fillStyle = mix(timber, '#1E0A06', 0.15);
    brush.fillRect(from, top + high - 7, width, 6);
    lights.push({ x: from + width / 2, y: paneTop + paneHigh / 2, w: width / 2, h: paneHigh / 2 });
    // The lattice changed both settings, and the door's strokeRect in a later bay relies on ink at
    // 1.4.
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
  }
  // One pillar more than there are bays, centred on the bay edges, so the outer two stand half
  // outside the wall.
  for (let i = 0; i <= count; i++) {
    const px = left + i * bay;
    const wood = brush.createLinearGradient(px - pillar / 2, 0, px + pillar / 2, 0);
    wood.addColorStop(0, mix(timber, '#FFC890', 0.3));
    wood.addColorStop(1, mix(timber, '#2A0A08', 0.35));
    brush.fillStyle = wood;
    brush.strokeStyle = INK;
    brush.lineWidth = 1;
    brush.beginPath();
    brush.rect(px - pillar / 2, top, pillar, high);
    brush.fill();
    brush.stroke();
  }
}

/**
 * y is the top edge. The gold studs sit 9 apart, starting 5 from the left end, and the loop stops
 * 3 short of the right end so that no stud hangs over it.
 */
function beam(brush: Brush, x: number, y: number, width: number, high: number): void {
  brush.fillStyle = '#27606A';
  brush.strokeStyle = INK;
  brush.lineWidth = 1.2;
  brush.beginPath();
  brush.rect(x - width / 2, y, width, high);
  brush.fill();
  brush.stroke();
  brush.fillStyle = GOLD;
  for (let i = 5; i < width - 3; i += 9) {
    brush.beginPath();
    brush.arc(x - width / 2 + i, y + high * 0.62, 1.5, 0, Math.PI * 2);
    brush.fill();
  }
}

/**
 * Lays a dark panel, then gathers rails and posts in one path that is stroked once, then sets
 * gilded knobs over both ends. Posts stand roughly 9 apart: a width of 89 gives 10 gaps and 11
 * posts.
 */
function balcony(brush: Brush, x: number, y: number, width: number, high: number, timber: string): void {
  const red = mix(timber, '#D8402A', 0.35);
  brush.fillStyle = fade(mix(red, '#2A0A08', 0.5), 0.92);
  brush.strokeStyle = INK;
  brush.lineWidth = 1.2;
  brush.beginPath();
  brush.rect(x - width / 2, y, width, high);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = red;
  brush.lineWidth = 2.1;
  brush.beginPath();
  for (const share of [0.14, 0.52, 0.9]) {
    brush.moveTo(x - width / 2 + 1, y + high * share);
    brush.lineTo(x + width / 2 - 1, y + high * share);
  }
  const posts = Math.round(width / 9);
  for (let i = 0; i <= posts; i++) {
    const px = x - width / 2 + 1 + (i * (width - 2)) / posts;
    brush.moveTo(px, y);
    brush.lineTo(px, y + high);
  }
  brush.stroke();
  brush.fillStyle = GOLD;
  brush.strokeStyle = INK;
  brush.lineWidth = 1;
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.ellipse(x + (side * width) / 2, y + high * 0.45, 3.4, high * 0.62, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
}

/**
 * y is the foot of the base, and wall the width of the house it carries. The stone juts out 13
 * beyond the wall at the top and 20 at the ground, and the stair runs 3 past the foot.
 */
function terraceOf(brush: Brush, x: number, y: number, wall: number, high: number): void {
  const half = wall / 2 + 13;
  brush.fillStyle = 'rgba(58,42,10,0.22)';
  brush.beginPath();
  brush.ellipse(x, y, half + 12, 7, 0, 0, Math.PI * 2);
  brush.fill();
  const stone = brush.createLinearGradient(0, y - high, 0, y);
  stone.addColorStop(0, '#E2D9C4');
  stone.addColorStop(1, '#B0A38C');
  brush.fillStyle = stone;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.3;
  brush.lineJoin = 'round';
  brush.beginPath();
  brush.moveTo(x - half, y - high);
  brush.lineTo(x + half, y - high);
  brush.lineTo(x + half + 7, y);
  brush.lineTo(x - half - 7, y);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#5A4A36', 0.4);
  brush.lineWidth = 0.9;
  brush.beginPath();
  // At least 2 courses, so even a low terrace shows a joint; the default height of 12 gives
  // exactly one.
  const courses = Math.max(2, Math.round(high / 7));
  for (let i = 1; i < courses; i++) {
    brush.moveTo(x - half - 3, y - high + (i * high) / courses);
    brush.lineTo(x + half + 3, y - high + (i * high) / courses);
  }
  brush.stroke();
  const stair = wall * 0.15 + 6;
  brush.fillStyle = '#F3ECD8';
  brush.strokeStyle = fade(INK, 0.75);
  brush.lineWidth = 1;
  brush.beginPath();
  brush.moveTo(x - stair, y - high);
  brush.lineTo(x + stair, y - high);
  brush.lineTo(x + stair + 6, y + 3);
  brush.lineTo(x - stair - 6, y + 3);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#6A5A44', 0.55);
  brush.beginPath();
  const steps = Math.max(3, Math.round(high / 4.6));
  for (let i = 1; i < steps; i++) {
    // The stair widens by 6 on either side on its way down, and the tread lines widen by the same
    // share to meet its sloping edges.
    const sy = y - high + (i * (high + 3)) / steps;
    brush.moveTo(x - stair - (i * 6) / steps, sy);
    brush.lineTo(x + stair + (i * 6) / steps, sy);
  }
  brush.stroke();
}

/** Height of a house from the ground to the top of its ornament. */
export function heightOf(house: House): number {
  // One plain floor gives 12 + 35 + 44 + 28 = 119, with a pearl 131; a second floor adds 46.04.
  // The closing 28 or 40 leaves room for what stands on the ridge.
  const { floors = 1, terrace = 12, high = 35, rise = 44 } = house;
  return terrace + high + rise + (floors - 1) * (rise * 0.66 + 17) + (house.pearl ? 40 : 28);
}

/** A house of any size, from a tea stall to the palace. Gives back its windows and lanterns for the night. */
export function building(brush: Brush, house: House): Light[] {
  const { x, y, wall, floors = 1, taper = 0.8, high = 35, terrace = 12, timber = '#A8402C', rise = 44 } = house;
  const lights: Light[] = [];
  // Reaches its cap of 28 at a wall of about 217. It is taken from the ground-floor wall and kept
  // for the narrower storeys above.
  const overhang = Math.min(28, 15 + wall * 0.06);
  terraceOf(brush, x, y, wall, terrace);
  const wallTop = y - terrace - high;
  bays(brush, x, wallTop, wall, high, house.bays ?? (wall > 115 ? 5 : 3), timber, lights);
  // Overlaps the wall by 1, so no gap shows between the two.
  beam(brush, x, wallTop - 8, wall + 6, 9);
  // Shade of the eave over the upper 15 of the wall. It has to come after bays in order to darken
  // the windows too.
  const shadow = brush.createLinearGradient(0, wallTop, 0, wallTop + 15);
  shadow.addColorStop(0, 'rgba(42,14,4,0.55)');
  shadow.addColorStop(1, 'rgba(42,14,4,0)');
  brush.fillStyle = shadow;
  brush.fillRect(x - wall / 2, wallTop, wall, 15);
  if (house.lanterns) {
    for (const side of [-1, 1]) lights.push(lantern(brush, x + side * (wall / 2 + 9), wallTop + 4, 7));
  }
  // These two carry the state from storey to storey: the width of the wall below the coming roof,
  // and the height of that roof's eave.
  let [width, eave] = [wall, wallTop - 4];
  // With a wall of 100, two floors and the defaults, the first roof has a half of 71 and rises
  // 29.04 to a ridge half of 42. The upper wall is 80 wide, and its eave lies 47.04 above the
  // first. The last roof then has a half of 61 and a ridge half of 27.2, and takes the full rise
  // of 44.
  for (let floor = 1; floor <= floors; floor++) {
    const last = floor === floors;
    const rises = last ? rise : rise * 0.66;
    const next = width * taper;
    // Half the ridge. A lower roof ends 2 outside the wall that stands on it; the top one takes
    // 0.34 of its wall's width, or 9 where a pearl crowns a small house.
    const ridge = last ? (house.pearl && wall < 90 ? 9 : width * 0.34) : next / 2 + 2;
    roof(brush, x, eave, width / 2 + overhang, ridge, rises, house.roof, last);
    if (last) {
      // 5 above the roof's top is the upper edge of the ridge bar, so the pearl rests on it.
      if (house.pearl) pearl(brush, x, eave - rises - 5, wall < 90 ? 6 : 7.5);
      break;
    }
    // 3 below the top of the roof, so the upper wall overlaps it.
    const foot = eave - rises + 3;
    // A low upper wall: lit slits behind the balcony.
    brush.fillStyle = mix(timber, '#1E0A06', 0.5);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.2;
    brush.beginPath();
    brush.rect(x - next / 2, foot - 24, next, 24);
    brush.fill();
    brush.stroke();
    const panes = Math.max(2, Math.round(next / 26));
    for (let i = 0; i < panes; i++) {
      const px = x - next / 2 + ((i + 0.5) * next) / panes;
      // Leaves 3 free on both sides of the slit: 80 wide with 3 panes gives a half of 10.33.
      const half = next / panes / 2 - 3;
      brush.fillStyle = '#F6DCA0';
      brush.fillRect(px - half, foot - 20, half * 2, 8);
      lights.push({ x: px, y: foot - 16, w: half, h: 4 });
    }
    const under = brush.createLinearGradient(0, foot - 24, 0, foot - 9);
    under.addColorStop(0, 'rgba(60,20,4,0.75)');
    under.addColorStop(1, 'rgba(60,20,4,0.15)');
    brush.fillStyle = under;
    brush.fillRect(x - next / 2, foot - 24, next, 15);
    balcony(brush, x, foot - 11, next + 9, 11, timber);
    width = next;
    // 3 below the top of the wall just drawn, so the next roof laps over it.
    eave = foot - 21;
  }
  return lights;
}

/** A brush that accepts every call and draws nothing: it serves to find a house's lights without painting it. */
const silent: Brush = new Proxy(
  (() => {}) as unknown as Brush,
  {
    // Reading a property gives the dummy again, so a method such as createLinearGradient can be
    // looked up and called, and its result used for addColorStop in turn.
    get: () => silent,
    // Has to be true: module code is strict, and there a set trap that returns false makes the
    // assignment throw.
    set: () => true,
    // This trap takes effect because the target is a function; a proxy around a plain object could
    // not be called.
    apply: () => silent,
  } as ProxyHandler<Brush>,
);
/** Where a house's windows and lanterns are, for whoever lights them later. */
export const lightsOf = (house: House): Light[] => building(silent, house);

/**
 * y is where the ball rests, and the flame's tip reaches three sizes above it. The flame's lower
 * end dips into the ball, which is why the ball is painted first.
 */
function pearl(brush: Brush, x: number, y: number, size: number): void {
  brush.strokeStyle = INK;
  brush.lineWidth = 1.2;
  brush.fillStyle = '#FFE9B0';
  brush.beginPath();
  brush.arc(x, y - size * 0.6, size * 0.75, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.fillStyle = '#D8402A';
  brush.beginPath();
  brush.moveTo(x, y - size * 3);
  brush.quadraticCurveTo(x + size * 1.2, y - size * 1.5, x, y - size);
  brush.quadraticCurveTo(x - size * 1.2, y - size * 1.5, x, y - size * 3);
  brush.fill();
  brush.stroke();
}

/** Hanging lantern; x, y: where its cord begins. */
export function lantern(brush: Brush, x: number, y: number, size: number): Light {
  brush.strokeStyle = INK;
  brush.lineWidth = 1;
  brush.beginPath();
  brush.moveTo(x, y);
  brush.lineTo(x, y + size * 0.7);
  brush.stroke();
  // Centre of the body and the point reported as the light. The cord ends 0.7 of a size down, just
  // inside the body, which begins at 0.66.
  const middle = y + size * 1.5;
  const body = brush.createRadialGradient(x, middle, 0, x, middle, size);
  body.addColorStop(0, '#FFC070');
  body.addColorStop(1, '#DF4A2A');
  brush.fillStyle = body;
  brush.beginPath();
  brush.ellipse(x, middle, size * 0.92, size * 0.84, 0, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#7A1E10', 0.6);
  brush.beginPath();
  brush.ellipse(x, middle, size * 0.42, size * 0.84, 0, 0, Math.PI * 2);
  brush.moveTo(x, middle - size * 0.84);
  brush.lineTo(x, middle + size * 0.84);
  brush.stroke();
  brush.strokeStyle = INK;
  brush.fillStyle = GOLD;
  for (const end of [-1, 1]) {
    brush.beginPath();
    brush.rect(x - size * 0.4, middle + end * size * 0.88 - size * 0.13, size * 0.8, size * 0.28);
    brush.fill();
    brush.stroke();
  }
  brush.strokeStyle = '#C8341E';
  brush.lineWidth = Math.max(1, size * 0.14);
  brush.beginPath();
  for (const side of [-0.22, 0, 0.22]) {
    brush.moveTo(x + side * size, middle + size);
    // The middle tassel is the longest, 1.9 sizes below the centre against 1.68 for the outer two.
    // From the start of the cord to that tip the lantern takes 3.4 sizes.
    brush.lineTo(x + side * size, middle + size * (1.9 - Math.abs(side)));
  }
  brush.stroke();
  // Half axes of the body, without cord and tassels. round tells it from the windows, which leave
  // the flag out.
  return { x, y: middle, w: size * 0.92, h: size * 0.84, round: true };
}

/** Street lantern on its post; the arm points to the right unless mirrored. */
export function lamppost(brush: Brush, x: number, y: number, size: number, mirrored = false): Light {
  const side = mirrored ? -1 : 1;
  brush.fillStyle = 'rgba(58,42,10,0.22)';
  brush.beginPath();
  brush.ellipse(x, y, size * 0.2, size * 0.05, 0, 0, Math.PI * 2);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineWidth = 1.2;
  brush.fillStyle = '#A49782';
  brush.beginPath();
  brush.rect(x - size * 0.13, y - size * 0.1, size * 0.26, size * 0.1);
  brush.fill();
  brush.stroke();
  brush.fillStyle = '#6A2A1C';
  brush.beginPath();
  brush.rect(x - size * 0.05, y - size, size * 0.1, size * 0.9);
  // rect takes a left edge, so the arm cannot be turned by a sign alone: to the left it starts at
  // -0.33 and ends at 0.05, the other side of the post.
  brush.rect(side > 0 ? x - size * 0.05 : x - size * 0.33, y - size, size * 0.38, size * 0.07);
  brush.fill();
  brush.stroke();
  // The cord starts at the arm's lower edge, 0.93 of the size above the ground, a little short of
  // the arm's tip.
  return lantern(brush, x + side * size * 0.27, y - size * 0.93, size * 0.13);
}

/** Forked banner on a gilded pole with the house's curl; `size` is the pole's height. */
export function flag(brush: Brush, x: number, y: number, size: number, colour: string, mirrored = false): void {
  brush.save();
  brush.translate(x, y);
  // What follows is drawn in a space where the pole is about 80 tall, so line widths grow with the
  // flag; a negative x scale turns the cloth to the left.
  brush.scale(((mirrored ? -1 : 1) * size) / 80, size / 80);
  brush.strokeStyle = INK;
  brush.lineWidth = 4.2;
  brush.beginPath();
  brush.moveTo(0, 0);
  brush.lineTo(0, -78);
  brush.stroke();
  brush.strokeStyle = '#C89040';
  brush.lineWidth = 2;
  // The pole is still the current path; this second, thinner stroke leaves the ink as an outline.
  brush.stroke();
  brush.fillStyle = GOLD_LIGHT;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.2;
  brush.beginPath();
  brush.arc(0, -80, 3, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  // inset pulls the edge inward: 0 gives the cloth itself, 3 the gold border within it.
  const cloth = (inset: number) => {
    brush.beginPath();
    brush.moveTo(2 + inset, -74 + inset);
    brush.bezierCurveTo(12, -78 + inset, 20, -69 + inset, 32 - inset, -73 + inset);
    brush.quadraticCurveTo(26 - inset, -58, 33 - inset * 1.4, -42 - inset);
    brush.bezierCurveTo(22, -36 - inset, 13, -45 - inset, 2 + inset, -40 - inset);
    brush.closePath();
  };
  const fill = brush.createLinearGradient(0, -74, 34, -40);
  fill.addColorStop(0, mix(colour, '#FFD77A', 0.2));
  fill.addColorStop(1, mix(colour, '#2A0A08', 0.3));
  brush.fillStyle = fill;
  cloth(0);
  brush.fill();
  brush.lineWidth = 1.5;
  brush.stroke();
  brush.strokeStyle = GOLD;
  brush.lineWidth = 1.4;
  cloth(3);
  brush.stroke();
  brush.strokeStyle = '#FFE8B4';
  brush.lineWidth = 2;
  brush.lineCap = 'round';
  curl(brush, 16, -57, 7, 1.5, 0.4);
  brush.stroke();
  brush.restore();
}

/** Red bridge seen from above its near end, with planks, posts and four lanterns. */
export function bridge(brush: Brush, x: number, top: number, bottom: number, half: number): Light[] {
  const lights: Light[] = [];
  const spread = 8;
  const planks = Math.round((bottom - top) / 7);
  const deck = brush.createLinearGradient(0, top, 0, bottom);
  deck.addColorStop(0, '#E6D3A4');
  deck.addColorStop(0.45, '#FBF0CE');
  deck.addColorStop(1, '#DDC694');
  brush.fillStyle = deck;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.3;
  // Edge of the deck at t, where 0 is top and 1 is bottom. The bulge is greatest a little past the
  // middle, and since 0.9 stops the sine short of zero, the bottom end stays about 2.5 wider per
  // side than the top.
  const side = (at: number, t: number) => x + at * (half + Math.sin(t * Math.PI * 0.9) * spread);
  brush.beginPath();
  // Down the left edge and back up the right, so the outline does not cross itself. On an empty
  // path the first lineTo acts as a moveTo.
  for (let i = 0; i <= 12; i++) brush.lineTo(side(-1, i / 12), top + ((bottom - top) * i) / 12);
  for (let i = 12; i >= 0; i--) brush.lineTo(side(1, i / 12), top + ((bottom - top) * i) / 12);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#8A5A30', 0.6);
  brush.lineWidth = 1.1;
  brush.beginPath();
  for (let i = 1; i < planks; i++) {
    const t = i / planks;
    brush.moveTo(side(-1, t), top + (bottom - top) * t);
    brush.lineTo(side(1, t), top + (bottom - top) * t);
  }
  brush.stroke();
  brush.lineCap = 'round';
  for (const at of [-1, 1]) {
    for (const [wide, colour] of [
      [9, INK],
      [6.4, '#C23A22'],
      [2, '#EE7A4A'],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = wide;
      brush.beginPath();
      for (let i = 0; i <= 12; i++) brush.lineTo(side(at, i / 12) + at * 4, top + ((bottom - top) * i) / 12 - 5);
      brush.stroke();
    }
    // Drawn after the rail on their side, so the posts stand in front of it.
    for (const t of [0, 0.34, 0.67, 1]) {
      const [px, py] = [side(at, t) + at * 4, top + (bottom - top) * t];
      brush.fillStyle = '#C23A22';
      brush.strokeStyle = INK;
      brush.lineWidth = 1.2;
      brush.beginPath();
      brush.rect(px - 4, py - 17, 8, 21);
      brush.fill();
      brush.stroke();
      brush.fillStyle = '#FFE08A';
      brush.beginPath();
      brush.ellipse(px, py - 18, 4.4, 3.4, 0, 0, Math.PI * 2);
      brush.fill();
      brush.stroke();
    }
  }
  // The two lights given back hang at the top end, 12 outside the deck; the yellow post caps are
  // paint and report nothing.
  for (const at of [-1, 1]) lights.push(lantern(brush, side(at, 0) + at * 12, top - 16, 8));
  return lights;
}

/** Covered river boat with a lantern at its stern; `size` is its length. */
export function boat(brush: Brush, x: number, y: number, size: number, mirrored = false): Light {
  // The hull below spans -46 to 46, so s brings it to roughly size.
  const s = size / 90;
  const side = mirrored ? -1 : 1;
  brush.save();
  brush.translate(x, y);
  brush.scale(side * s, s);
  brush.strokeStyle = fade('#F6F0D0', 0.7);
  brush.lineWidth = 1.4;
  brush.beginPath();
  brush.ellipse(0, 6, 52, 5, 0, 0.1, Math.PI - 0.1);
  brush.stroke();
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  brush.lineJoin = 'round';
  brush.fillStyle = '#C8A468';
  brush.beginPath();
  brush.moveTo(-20, -5);
  brush.bezierCurveTo(-20, -30, 16, -30, 16, -5);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.strokeStyle = fade('#5A3A1A', 0.7);
  brush.lineWidth = 1.1;
  brush.beginPath();
  for (let i = -15; i <= 12; i += 5) {
    brush.moveTo(i, -6);
    brush.quadraticCurveTo(i * 0.9, -16, i * 0.82, -22);
  }
  brush.stroke();
  const hull = brush.createLinearGradient(0, -8, 0, 8);
  hull.addColorStop(0, '#9A6236');
  hull.addColorStop(1, '#4E2A18');
  brush.fillStyle = hull;
  brush.strokeStyle = INK;
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.moveTo(-46, -15);
  brush.quadraticCurveTo(-26, -4, 0, -4);
  brush.quadraticCurveTo(28, -4, 46, -16);
  brush.quadraticCurveTo(34, 9, 0, 9);
  brush.quadraticCurveTo(-34, 9, -46, -15);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = GOLD;
  brush.lineWidth = 1.5;
  brush.beginPath();
  brush.moveTo(-38, -7);
  brush.quadraticCurveTo(0, 6, 38, -8);
  brush.stroke();
  brush.strokeStyle = INK;
  brush.beginPath();
  brush.moveTo(32, -10);
  brush.lineTo(32, -28);
  brush.stroke();
  brush.restore();
  // Drawn after the restore, because the Light must be in the caller's coordinates and not in the
  // boat's own. The start of the cord repeats the pole top at 32, -28 by hand: size 90 puts it at
  // x + 32, y - 28, or x - 32 when mirrored. Move both together.
  return lantern(brush, x + side * 32 * s, y - 28 * s, 5.4 * s);
}

/** Round or square painted tower gate of a camp: two posts and a beam with curls. */
export function archway(brush: Brush, x: number, y: number, width: number, high: number, glaze: Roof): void {
  for (const side of [-1, 1]) {
    brush.fillStyle = '#A8382A';
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.rect(x + side * width * 0.38 - 6, y - high * 0.8, 12, high * 0.8);
    brush.fill();
    brush.stroke();
    brush.fillStyle = '#B8AB94';
    brush.beginPath();
    brush.rect(x + side * width * 0.38 - 10, y - 9, 20, 9);
    brush.fill();
    brush.stroke();
  }
  // The beam is outlined with the ink and line width left over from the posts.
  brush.fillStyle = '#27606A';
  brush.beginPath();
  brush.rect(x - width * 0.44, y - high * 0.78, width * 0.88, high * 0.14);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 1.6;
  for (let i = -2; i <= 2; i++) {
    curl(brush, x + i * width * 0.15, y - high * 0.71, high * 0.045, 1.4, 0, i < 0);
    brush.stroke();
  }
  // 0.78 and the rise of 0.22 add up to high, so the top of the roof lies exactly high above the
  // ground; the ridge bar and ornaments go beyond it.
  roof(brush, x, y - high * 0.78, width * 0.54, width * 0.36, high * 0.22, glaze);
}

/** Army tent with a lit opening; `size` is its width. */
export function tent(brush: Brush, x: number, y: number, size: number, colour: string): void {
  brush.fillStyle = 'rgba(58,42,10,0.2)';
  brush.beginPath();
  brush.ellipse(x, y, size * 0.58, size * 0.08, 0, 0, Math.PI * 2);
  brush.fill();
  const cloth = brush.createLinearGradient(x - size / 2, 0, x + size / 2, 0);
  cloth.addColorStop(0, mix(colour, '#FFD77A', 0.28));
  cloth.addColorStop(1, mix(colour, '#2A0A08', 0.34));
  brush.fillStyle = cloth;
  brush.strokeStyle = INK;
  // Thickness follows the size but stops at 1.1, so tents narrower than about 51 keep a visible
  // outline.
  brush.lineWidth = Math.max(1.1, size / 46);
  brush.lineJoin = 'round';
  brush.beginPath();
  brush.moveTo(x - size / 2, y);
  brush.quadraticCurveTo(x - size * 0.14, y - size * 0.22, x, y - size * 0.62);
  brush.quadraticCurveTo(x + size * 0.14, y - size * 0.22, x + size / 2, y);
  brush.closePath();
  brush.fill();
  brush.stroke();
  brush.fillStyle = '#3A1B12';
  brush.beginPath();
  brush.moveTo(x - size * 0.12, y);
  brush.lineTo(x, y - size * 0.38);
  brush.lineTo(x + size * 0.12, y);
  brush.fill();
  brush.strokeStyle = GOLD;
  brush.lineWidth = Math.max(1, size / 40);
  brush.beginPath();
  brush.moveTo(x - size * 0.44, y - size * 0.06);
  brush.quadraticCurveTo(x - size * 0.13, y - size * 0.24, x, y - size * 0.54);
  brush.quadraticCurveTo(x + size * 0.13, y - size * 0.24, x + size * 0.44, y - size * 0.06);
  brush.stroke();
  brush.strokeStyle = GOLD_DARK;
  brush.beginPath();
  // The pole runs from the peak at 0.62 of the size up to 0.74, in the line width of the trim, so
  // the tent is taller than its cloth.
  brush.moveTo(x, y - size * 0.62);
  brush.lineTo(x, y - size * 0.74);
  brush.stroke();
}
