/*
 * Holds a table of painters for pieces of furniture and draws one of them by name. The shared
 * entry point shifts and scales the brush so that 100 units are the wanted width and the foot is
 * at 0, 0, sets ink, line width and joins, lays a shadow, runs the painter and restores the brush.
 * Painters count on that state and may leave it changed at their end, but have to set it back
 * themselves if a later stroke of their own needs it. The type of allowed names is taken from the
 * table, so a new entry extends it as well.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK } from '../brush';

/**
 * Outlines with the stroke already on the brush and leaves its own fill behind, so a shape drawn
 * afterwards has to set its fill again. A gradient is measured in the painter's coordinates, not
 * from the corner of the box.
 */
const box = (brush: Brush, x: number, y: number, w: number, h: number, fill: string | CanvasGradient) => {
  brush.fillStyle = fill;
  brush.beginPath();
  brush.rect(x, y, w, h);
  brush.fill();
  brush.stroke();
};

function rack(brush: Brush): void {
  for (const [i, lx] of [-32, -11, 11, 32].entries()) {
    box(brush, lx - 1.6, -138, 3.2, 134, '#8A5430');
    brush.fillStyle = '#D5D6CC';
    brush.beginPath();
    // Odd places get a pointed blade, the same on both sides of the shaft; even ones a broad blade
    // that hangs to one side.
    if (i % 2) {
      brush.moveTo(lx, -166);
      brush.quadraticCurveTo(lx + 9, -146, lx, -134);
      brush.quadraticCurveTo(lx - 9, -146, lx, -166);
    } else {
      brush.moveTo(lx - 2, -164);
      brush.quadraticCurveTo(lx + 16, -160, lx + 12, -134);
      brush.lineTo(lx - 2, -132);
      brush.closePath();
    }
    brush.fill();
    brush.stroke();
    // The red tassel comes after the blade and hides where it meets the shaft.
    brush.fillStyle = '#C8341E';
    brush.beginPath();
    brush.moveTo(lx - 3, -134);
    brush.lineTo(lx + 3, -134);
    brush.lineTo(lx + 6, -118);
    brush.lineTo(lx - 6, -118);
    brush.closePath();
    brush.fill();
    brush.stroke();
  }
  // Rails and posts come last, so the weapons stand behind them.
  for (const by of [-92, -26]) box(brush, -48, by, 96, 8, '#7A2A1C');
  for (const px of [-48, 42]) box(brush, px, -100, 7, 100, '#8A3422');
}

function shelf(brush: Brush, kind: 'books' | 'shelf' | 'jars'): void {
  // The kind is the whole seed: neither place nor size changes what stands on the boards.
  const roll = dice(kind);
  box(brush, -50, -150, 100, 150, '#4A2014');
  // Rows are 37 apart with openings 32 high: the tops lie at -146, -109, -72 and -35, and the last
  // one ends at -3, just above the foot.
  for (let row = 0; row < 4; row++) {
    const by = -146 + row * 37;
    box(brush, -45, by, 90, 32, '#2E120A');
    // The step is at the end of the body, because each thing is as wide as its roll says.
    for (let px = -42; px < 38; ) {
      const w = kind === 'books' ? 5 + roll() * 5 : 16 + roll() * 5;
      // Between 16 and 27 high, which fits the opening of 32. Things are measured up from its
      // floor at by + 32.
      const h = 16 + roll() * 11;
      const tone = ['#3A78AE', '#B8402C', '#4E8A4A', '#C89A3C', '#8A4A86', '#D8C8A0'][Math.floor(roll() * 6)];
      if (kind === 'books') box(brush, px, by + 32 - h, w, h, tone);
      else {
        brush.fillStyle = tone;
        brush.beginPath();
        // The neck is narrower than the belly: the curves bulge outwards between a mouth and a
        // foot that each take up about the middle third.
        brush.moveTo(px + w * 0.32, by + 32 - h);
        brush.bezierCurveTo(px - w * 0.1, by + 32 - h * 0.7, px, by + 32, px + w * 0.3, by + 32);
        brush.lineTo(px + w * 0.7, by + 32);
        brush.bezierCurveTo(px + w, by + 32, px + w * 1.1, by + 32 - h * 0.7, px + w * 0.68, by + 32 - h);
        brush.closePath();
        brush.fill();
        brush.stroke();
        // The lid reaches 2 units below the mouth, so no gap shows between them.
        if (kind === 'jars') box(brush, px + w * 0.2, by + 29 - h, w * 0.6, 5, '#C8341E');
      }
      px += w + (kind === 'books' ? 1 : 4);
    }
  }
  box(brush, -55, -158, 110, 10, '#8A3422');
}

function table(brush: Brush, kind: 'altar' | 'loom'): void {
  const cloth = brush.createLinearGradient(0, -60, 0, 0);
  cloth.addColorStop(0, kind === 'altar' ? '#C8341E' : '#8A4A86');
  cloth.addColorStop(1, '#5E100E');
  box(brush, -50, -58, 100, 58, cloth);
  // Gold is meant for the curls alone. `curl` leaves the stroke to its caller, and INK has to
  // return before the table top is outlined.
  brush.strokeStyle = GOLD;
  brush.lineWidth = 2;
  for (const cx of [-28, 0, 28]) {
    curl(brush, cx, -28, 9, 1.5, cx);
    brush.stroke();
  }
  brush.strokeStyle = INK;
  box(brush, -56, -66, 112, 10, '#6A2A1C');
  // Candles stand on the top at -66 and end at -94; the flame reaches down to -93 and so overlaps
  // the end.
  for (const cx of [-38, 38]) {
    box(brush, cx - 3, -94, 6, 28, '#F3E6C8');
    brush.fillStyle = '#FFB84A';
    brush.beginPath();
    brush.ellipse(cx, -101, 4, 8, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
  brush.fillStyle = GOLD;
  brush.beginPath();
  brush.ellipse(0, -80, 20, 14, 0, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  // The lighter rim lies over the upper end of the bowl, so it has to come after it.
  box(brush, -24, -96, 48, 7, GOLD_LIGHT);
}

function urn(brush: Brush, kind: 'urn' | 'anvil'): void {
  // Runs across the whole piece, so legs, body and rim share one light from the left. The kind
  // decides only the metal and what rises above the rim.
  const metal = brush.createLinearGradient(-40, 0, 40, 0);
  metal.addColorStop(0, kind === 'urn' ? '#D9A648' : '#8A8A84');
  metal.addColorStop(1, kind === 'urn' ? '#6E4410' : '#33302C');
  // Legs and ring handles come before the body, which then covers the tops of the legs and the
  // inner part of the rings.
  for (const side of [-1, 1]) {
    brush.fillStyle = metal;
    brush.beginPath();
    brush.moveTo(side * 18, -30);
    brush.lineTo(side * 34, 0);
    brush.lineTo(side * 24, 0);
    brush.lineTo(side * 8, -30);
    brush.closePath();
    brush.fill();
    brush.stroke();
    brush.beginPath();
    brush.ellipse(side * 42, -78, 7, 13, 0, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.fillStyle = metal;
  brush.beginPath();
  brush.moveTo(-42, -80);
  brush.bezierCurveTo(-46, -30, -26, -22, 0, -22);
  brush.bezierCurveTo(26, -22, 46, -30, 42, -80);
  brush.closePath();
  brush.fill();
  brush.stroke();
  box(brush, -46, -88, 92, 10, metal);
  brush.strokeStyle = '#FFE8B4';
  brush.lineWidth = 2.4;
  for (const cx of [-20, 0, 20]) {
    curl(brush, cx, -54, 8, 1.5, cx / 9);
    brush.stroke();
  }
  // The curls were stroked in a light colour; flames and any later outline need ink again.
  brush.strokeStyle = INK;
  if (kind === 'anvil') {
    const fire = brush.createLinearGradient(0, -130, 0, -86);
    fire.addColorStop(0, '#E8501E');
    fire.addColorStop(1, '#FFE08A');
    brush.fillStyle = fire;
    brush.beginPath();
    brush.moveTo(-34, -88);
    brush.quadraticCurveTo(-36, -112, -22, -124);
    brush.quadraticCurveTo(-20, -108, -10, -112);
    brush.quadraticCurveTo(-8, -132, 6, -142);
    brush.quadraticCurveTo(4, -118, 16, -114);
    brush.quadraticCurveTo(20, -122, 28, -126);
    brush.quadraticCurveTo(38, -104, 34, -88);
    brush.closePath();
    brush.fill();
    brush.stroke();
  } else {
    brush.strokeStyle = fade('#FFF4DA', 0.7);
    brush.lineWidth = 4;
    brush.lineCap = 'round';
    // The control points pull first to the left, then to the right, which bends each wisp of smoke
    // into an S.
    for (const cx of [-14, 8]) {
      brush.beginPath();
      brush.moveTo(cx, -92);
      brush.bezierCurveTo(cx - 22, -116, cx + 22, -130, cx - 4, -160);
      brush.stroke();
    }
  }
}

function drum(brush: Brush): void {
  for (const side of [-1, 1]) {
    // Each leg turns about the foot of the drum, to its own side; without the restore the second
    // turn would add to the first.
    brush.save();
    brush.rotate(side * 0.16);
    box(brush, side * 34 - 4, -66, 8, 66, '#7A2A1C');
    brush.restore();
  }
  const body = brush.createRadialGradient(-10, -92, 5, 0, -84, 48);
  body.addColorStop(0, '#FFF2D0');
  body.addColorStop(1, '#E0C08A');
  brush.fillStyle = '#B8301E';
  brush.beginPath();
  brush.arc(0, -84, 46, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.fillStyle = body;
  brush.beginPath();
  brush.arc(0, -84, 36, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.fillStyle = GOLD;
  for (let i = 0; i < 16; i++) {
    brush.beginPath();
    // Sixteen studs, one every 22.5 degrees. The radius of 41 is midway between the skin at 36 and
    // the outer edge at 46.
    brush.arc(Math.cos((i * Math.PI) / 8) * 41, -84 + Math.sin((i * Math.PI) / 8) * 41, 2.2, 0, Math.PI * 2);
    brush.fill();
  }
  brush.strokeStyle = '#8A1E14';
  brush.lineWidth = 3;
  curl(brush, 0, -84, 19, 2, 0);
  brush.stroke();
}

function throne(brush: Brush): void {
  box(brush, -62, -16, 124, 16, '#8A3422');
  box(brush, -54, -30, 108, 14, '#A8402C');
  const back = brush.createLinearGradient(0, -160, 0, -30);
  back.addColorStop(0, '#E8B44E');
  back.addColorStop(1, '#8A4A18');
  brush.fillStyle = back;
  brush.beginPath();
  brush.moveTo(-42, -30);
  brush.lineTo(-46, -118);
  brush.quadraticCurveTo(-58, -134, -40, -140);
  brush.quadraticCurveTo(-20, -140, 0, -164);
  brush.quadraticCurveTo(20, -140, 40, -140);
  brush.quadraticCurveTo(58, -134, 46, -118);
  brush.lineTo(42, -30);
  brush.closePath();
  brush.fill();
  brush.stroke();
  box(brush, -32, -116, 64, 62, '#A8261C');
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 2.6;
  for (const side of [-1, 1]) {
    // The last argument differs between the two sides, while side * 14 sets them evenly about the
    // middle.
    curl(brush, side * 14, -86, 12, 1.6, 0, side > 0);
    brush.stroke();
  }
  // Takes back the gold and the thicker line before the seat and arms are outlined.
  brush.strokeStyle = INK;
  brush.lineWidth = 1.7;
  box(brush, -44, -54, 88, 12, '#D8402A');
  // The arms come last and stand in front of the seat.
  for (const side of [-1, 1]) box(brush, side * 50 - 7, -74, 14, 46, '#C98F35');
}

function cage(brush: Brush): void {
  box(brush, -52, -12, 104, 12, '#3A1B12');
  // Nine bars, since 8 is included, 12 apart from -49 to 47. They end at -12 on the floor board,
  // and the upper rail drawn next covers their tops.
  for (let i = 0; i <= 8; i++) box(brush, -49 + i * 12 - 1.8, -146, 3.6, 134, '#5A4A3A');
  for (const by of [-152, -82]) box(brush, -54, by, 108, 9, '#3A2A20');
}

function stars(brush: Brush): void {
  brush.fillStyle = '#27305E';
  brush.beginPath();
  brush.arc(0, -92, 58, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
  brush.strokeStyle = GOLD;
  brush.lineWidth = 3;
  for (const r of [54, 38, 20]) {
    brush.beginPath();
    brush.arc(0, -92, r, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.fillStyle = GOLD_LIGHT;
  // Eight marks, 45 degrees apart. Dots at radius 46 sit midway between the rings of 54 and 38,
  // dashes at 29 midway between 38 and 20.
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4;
    brush.beginPath();
    brush.arc(Math.cos(turn) * 46, -92 + Math.sin(turn) * 46, 3.6, 0, Math.PI * 2);
    brush.fill();
    brush.fillRect(Math.cos(turn) * 29 - 4, -93.2 + Math.sin(turn) * 29, 8, 2.4);
  }
  brush.strokeStyle = INK;
  brush.lineWidth = 1.7;
  box(brush, -6, -34, 12, 34, '#8A5A18');
  box(brush, -26, -8, 52, 8, '#8A5A18');
}

/**
 * `satisfies` checks every entry as a painter and still keeps the exact names, which an annotation
 * as Record would widen to string. The arrows fix the kind for painters that serve several
 * entries.
 */
const FURNITURE = {
  rack,
  books: (brush) => shelf(brush, 'books'),
  altar: (brush) => table(brush, 'altar'),
  shelf: (brush) => shelf(brush, 'shelf'),
  urn: (brush) => urn(brush, 'urn'),
  drum,
  throne,
  jars: (brush) => shelf(brush, 'jars'),
  loom: (brush) => table(brush, 'loom'),
  anvil: (brush) => urn(brush, 'anvil'),
  cage,
  stars,
} satisfies Record<string, (brush: Brush) => void>;

export type Prop = keyof typeof FURNITURE;
/**
 * Looks at the table's own keys only, so an inherited name such as toString is refused; a true
 * result lets a plain string be passed on as a Prop.
 */
export const isProp = (kind: string): kind is Prop => Object.hasOwn(FURNITURE, kind);

/** Furniture that tells one hall from another; x, y: middle of its foot, `size`: its width. */
export function prop(brush: Brush, kind: Prop, x: number, y: number, size: number): void {
  brush.save();
  brush.translate(x, y);
  // The outline grows with the piece: size 200 turns the width of 1.7 into 3.4.
  brush.scale(size / 100, size / 100);
  brush.strokeStyle = INK;
  brush.lineWidth = 1.7;
  brush.lineJoin = 'round';
  brush.fillStyle = 'rgba(20,4,0,0.34)';
  brush.beginPath();
  brush.ellipse(0, 0, 56, 7, 0, 0, Math.PI * 2);
  brush.fill();
  FURNITURE[kind](brush);
  brush.restore();
}
