/*
 * Paints the badges of the troupe classes, the lantern for a won or lost contest and the cloth of
 * a flag. A badge is built from back to front out of one row of the troupes table: light, flags,
 * disc, ring, feathers, face and headdress, all around a shared middle point. Small helpers either
 * lay a path for the caller to use or paint one half that twice() mirrors. Many steps rely on the
 * canvas keeping its current path after a fill or stroke, so the order of calls matters.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, grain, raised, ring } from '../kit/surface';

/** The badges of the six classes of troupes: a painted face that grows richer from the village stage to the finale. */

interface Troupe {
  /** Colours of the painted face: skin, the patches around the eyes, the flame on the forehead. */
  readonly face: readonly [string, string, string];
  /**
   * The first colour lights the middle of the disc, the second is its rim and its raised body.
   */
  readonly ground: readonly [string, string];
  /** Colour of the badge's ring; gold when left out. */
  readonly metal?: string;
  /** What the headdress has: flags on each side, pompons over the brow, long feathers, light behind all of it. */
  readonly flags: number;
  /**
   * crown() spreads this many evenly from one end of the brow to the other; an odd number puts one
   * exactly in the middle.
   */
  readonly pompons: number;
  readonly feathers?: boolean;
  readonly halo?: boolean;
}

/**
 * The position in this list is the class number that troupeBadge takes and also ends up in the
 * picture's key, so the order carries meaning.
 */
const troupes: readonly Troupe[] = [
  { face: ['#EBD2A4', '#4E7A44', '#4E7A44'], ground: ['#A9C08A', '#3F5E36'], metal: '#A98A5C', flags: 0, pompons: 3 },
  { face: ['#F3E6C8', '#2C6C9C', '#C8382A'], ground: ['#8CBFD0', '#1F4C72'], metal: '#C98A54', flags: 1, pompons: 3 },
  { face: ['#F6ECD8', '#6E3A92', '#E0AA3E'], ground: ['#C9A4DC', '#4A2468'], metal: '#C4CCD6', flags: 1, pompons: 5 },
  { face: ['#D8432C', '#2A120A', '#FFE08A'], ground: ['#F0B060', '#8A4414'], flags: 2, pompons: 5 },
  { face: ['#F7EEDC', '#C2283A', '#2A120A'], ground: ['#F08C78', '#86170E'], flags: 2, pompons: 7, feathers: true },
  { face: ['#F2B838', '#7A1420', '#FFF6D0'], ground: ['#FFF0B0', '#C8541C'], flags: 3, pompons: 7, feathers: true, halo: true },
];

/** Both halves alike, each painted from the middle outward. */
function twice(brush: Brush, paint: () => void): void {
  // Paint runs twice, so it should draw on the side where x is positive. Without the restore the
  // caller's brush would stay mirrored and keep the styles set by paint.
  for (const side of [1, -1]) {
    brush.save();
    brush.scale(side, 1);
    paint();
    brush.restore();
  }
}

/**
 * Strokes the path that is already laid and leaves it in place, so a caller can stroke again with
 * a thinner line and get a coloured core between dark edges. Width and ink stay set on the brush
 * afterwards.
 */
const edge = (brush: Brush, width = 1.8): void => {
  brush.lineWidth = width;
  brush.lineJoin = 'round';
  brush.strokeStyle = INK;
  brush.stroke();
};

/**
 * Turns around the middle of the badge, so one upright drawing serves for each angle. The pole
 * starts 30 from the middle, inside the disc's radius of 42, and the disc painted later hides its
 * foot.
 */
function flag(brush: Brush, angle: number, colour: string): void {
  brush.save();
  brush.rotate(angle);
  brush.beginPath();
  brush.moveTo(0, -30);
  brush.lineTo(0, -64);
  edge(brush, 3.6);
  // Same pole again, thinner: 1.6 of gold on 3.6 of ink leaves a dark line of 1 on either side.
  brush.lineWidth = 1.6;
  brush.strokeStyle = '#F0C060';
  brush.stroke();
  brush.beginPath();
  brush.moveTo(1, -63);
  brush.quadraticCurveTo(16, -62, 24, -47);
  brush.quadraticCurveTo(12, -46, 1, -38);
  brush.closePath();
  brush.fillStyle = blend(brush, 0, -63, 22, -42, mix(colour, '#FFE8B4', 0.35), colour, mix(colour, INK, 0.35));
  brush.fill();
  edge(brush, 1.6);
  brush.restore();
}

/**
 * One open curve stroked twice, dark and wide, then coloured and narrower. It starts close to the
 * brow, where the crown painted afterwards covers its root.
 */
function feather(brush: Brush): void {
  brush.beginPath();
  brush.moveTo(7, -26);
  brush.bezierCurveTo(12, -58, 34, -68, 56, -50);
  edge(brush, 6);
  brush.lineWidth = 3.4;
  brush.strokeStyle = blend(brush, 7, -26, 56, -50, '#C8541C', '#FFE08A', '#B8281A', '#FFE08A');
  brush.stroke();
}

/** The face without its headdress, chin at 26. */
function head(brush: Brush): void {
  // Lays the outline and paints nothing; painted() uses it for the raised body, the clip and the
  // final edge.
  brush.beginPath();
  brush.moveTo(0, -24);
  brush.bezierCurveTo(17, -24, 23, -14, 22, 0);
  brush.bezierCurveTo(21, 14, 10, 26, 0, 27);
  brush.bezierCurveTo(-10, 26, -21, 14, -22, 0);
  brush.bezierCurveTo(-23, -14, -17, -24, 0, -24);
  brush.closePath();
}

/**
 * Features are painted inside a clip of the head's outline, so they may run over the edge: the
 * patch reaches x 25 while the cheek ends near 22.
 */
function painted(brush: Brush, [skin, patch, flame]: Troupe['face']): void {
  raised(brush, () => head(brush), skin, 5, 3);
  brush.save();
  head(brush);
  brush.clip();
  brush.fillStyle = glow(brush, 0, -6, 34, mix(skin, '#FFFBEA', 0.5), skin, mix(skin, INK, 0.28));
  brush.fillRect(-30, -30, 60, 60);
  twice(brush, () => {
    // The patch sweeps up to the temple, the eye lies light in it.
    brush.beginPath();
    brush.moveTo(3, 2);
    brush.bezierCurveTo(5, -10, 14, -10, 25, -20);
    brush.bezierCurveTo(27, -6, 20, 8, 11, 8);
    brush.quadraticCurveTo(5, 8, 3, 2);
    brush.fillStyle = patch;
    brush.fill();
    brush.beginPath();
    brush.moveTo(5.5, 2.5);
    brush.quadraticCurveTo(11, -5, 18.5, -5);
    brush.quadraticCurveTo(14, 4.5, 5.5, 2.5);
    brush.fillStyle = '#FFF8E2';
    brush.fill();
    brush.beginPath();
    brush.arc(11.6, -0.6, 2.3, 0, Math.PI * 2);
    brush.fillStyle = INK;
    brush.fill();
    brush.strokeStyle = patch;
    brush.lineWidth = 2;
    curl(brush, 14, 15, 4.6, 1.2, 2.6, true);
    brush.stroke();
    // Half of the shadow under the nose. It starts and ends on x 0, so the mirrored half joins it
    // without a gap.
    brush.beginPath();
    brush.moveTo(0, 6);
    brush.quadraticCurveTo(4.5, 8, 3.4, 11);
    brush.quadraticCurveTo(1.6, 12.4, 0, 12);
    brush.fillStyle = fade(INK, 0.3);
    brush.fill();
  });
  brush.beginPath();
  brush.moveTo(0, -23);
  brush.quadraticCurveTo(7, -13, 0, -3);
  brush.quadraticCurveTo(-7, -13, 0, -23);
  brush.fillStyle = flame;
  brush.fill();
  brush.beginPath();
  brush.moveTo(-6, 17);
  brush.quadraticCurveTo(-2, 15, 0, 16.4);
  brush.quadraticCurveTo(2, 15, 6, 17);
  brush.quadraticCurveTo(0, 22.4, -6, 17);
  brush.fillStyle = '#B8201C';
  brush.fill();
  edge(brush, 0.9);
  grain(brush, 'leather', 60, 60, 0.35);
  brush.restore();
  // The outline is laid anew because the features replaced the path, and stroked after the restore
  // because the clip would cut off the outer half of the line.
  head(brush);
  edge(brush, 2.2);
}

function crown(brush: Brush, pompons: number, colour: string): void {
  brush.beginPath();
  brush.moveTo(-23, -11);
  brush.quadraticCurveTo(-24, -30, 0, -34);
  brush.quadraticCurveTo(24, -30, 23, -11);
  // The lower rim arches back up to y -20 in the middle, which leaves the forehead free under a
  // band 14 high.
  brush.quadraticCurveTo(0, -29, -23, -11);
  brush.closePath();
  brush.fillStyle = gold(brush, -24, -34, 48, 24);
  brush.fill();
  edge(brush, 1.9);
  for (let i = 0; i < pompons; i++) {
    // Runs from -0.5 to 0.5 across the brow; a single pompon gets 0, as the division would
    // otherwise be by zero.
    const share = pompons > 1 ? i / (pompons - 1) - 0.5 : 0;
    // The square lets the row sink towards the temples. In the middle a pompon sits at y -33 with
    // radius 5.4; at the ends it sits at x 22 or -22, y -21.5, with radius 4.1.
    const [x, y] = [share * 44, -33 + 46 * share * share];
    const radius = 5.4 - Math.abs(share) * 2.6;
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, x - 1.5, y - 1.5, radius * 1.3, mix(colour, '#FFFFFF', 0.6), colour, mix(colour, INK, 0.3));
    brush.fill();
    edge(brush, 1.4);
  }
}

/** The badge of a class of troupes, from 0. */
export function troupeBadge(troupe: number): Picture {
  // Numbers outside the table are pulled to its nearest end: -1 gives class 0 and 9 gives class 5.
  // The key is made from the result, so both share that class's picture. A fraction would find no
  // row.
  const at = Math.min(troupes.length - 1, Math.max(0, troupe));
  const { face, ground, metal, flags, pompons, feathers, halo } = troupes[at];
  return picture(`championships/troupe${at}`, 140, 132, (brush) => {
    brush.translate(70, 74);
    if (halo) {
      brush.fillStyle = glow(brush, 0, -4, 70, fade('#FFF4C0', 0.95), fade('#FFC858', 0.55), fade('#FFB030', 0));
      // After the move to (70, 74) this rectangle covers the picture exactly.
      brush.fillRect(-70, -74, 140, 132);
    }
    twice(brush, () => {
      // Counts down so that the flag nearest to upright, at 0.34 + 0.42 = 0.76 radians, is painted
      // last and lies over its lower neighbours; the third stands at 1.6, almost level.
      for (let i = flags; i > 0; i--) flag(brush, 0.34 + i * 0.42, i % 2 ? '#C8382A' : '#2F6FA0');
    });
    const disc = () => {
      brush.beginPath();
      brush.arc(0, 0, 42, 0, Math.PI * 2);
    };
    raised(brush, disc, ground[1], 6, 4);
    disc();
    brush.fillStyle = glow(brush, 0, -8, 48, mix(ground[0], '#FFFBE0', 0.4), ground[0], ground[1]);
    brush.fill();
    brush.strokeStyle = fade('#FFF4CC', 0.3);
    brush.lineWidth = 1.6;
    twice(brush, () => {
      curl(brush, 29, 14, 8, 1.5, 1);
      brush.stroke();
    });
    ring(brush, 0, 0, 41, 5, metal);
    if (feathers) twice(brush, () => feather(brush));
    brush.save();
    brush.translate(0, 3);
    // Enlarged and lowered by 3, the chin comes to 27 * 1.16 + 3 = 34.3, still inside the ring at
    // 41.
    brush.scale(1.16, 1.16);
    painted(brush, face);
    crown(brush, pompons, at === 0 ? '#8FBF5A' : at % 2 ? '#E0503A' : '#5FA8D0');
    brush.restore();
  });
}

/** A small lantern that burns for those who won, and hangs dark for those who lost. */
export const outcomeLantern = (won: boolean): Picture =>
  picture(`championships/outcome${won}`, 48, 60, (brush) => {
    if (won) {
      brush.fillStyle = glow(brush, 24, 30, 28, fade('#FFB050', 0.6), fade('#FFB050', 0));
      brush.fillRect(0, 0, 48, 60);
    }
    const body = () => {
      brush.beginPath();
      brush.ellipse(24, 29, 18, 16, 0, 0, Math.PI * 2);
    };
    const [light, base, deep] = won ? ['#FFF3B8', '#F0642C', '#A8201A'] : ['#A9B4BE', '#6A7C8E', '#3C4A5A'];
    raised(brush, body, glow(brush, 24, 28, 21, light, base, deep), 3, 2);
    brush.lineWidth = 1;
    brush.strokeStyle = fade(INK, 0.35);
    // Narrower ellipses of the same height as the body look like ribs, since they meet at its top
    // and bottom.
    for (const half of [6, 12]) {
      brush.beginPath();
      brush.ellipse(24, 29, half, 16, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    body();
    edge(brush);
    // The two caps cover the places where the ribs meet, at y 13 and 45; the tassel then starts at
    // 47.5, where the lower cap ends.
    for (const y of [9, 42]) {
      brush.beginPath();
      brush.roundRect(15, y, 18, 5.5, 2);
      brush.fillStyle = won ? gold(brush, 15, y, 18, 6) : '#8A8074';
      brush.fill();
      edge(brush, 1.3);
    }
    brush.beginPath();
    brush.moveTo(24, 47.5);
    brush.lineTo(24, 57);
    brush.lineWidth = 2.6;
    brush.strokeStyle = won ? '#C8341E' : '#56606C';
    brush.stroke();
  });

/** A flag that flies to the right: black for those who count their scores, red for legends. */
export const flagCloth = (red: boolean, width: number, height: number): Picture =>
  picture(`championships/flag${red ? 'red' : 'black'}`, width, height, (brush) => {
    const [light, base, deep] = red ? ['#E8583A', '#B8261A', '#6E120E'] : ['#5A4A48', '#2E2226', '#160E12'];
    const cloth = () => {
      brush.beginPath();
      brush.moveTo(8, 8);
      brush.bezierCurveTo(width * 0.35, 2, width * 0.6, 14, width - 8, 8);
      // The flying end is hollow: halfway down it lies at width - 17, which is 9 further in than
      // its corners.
      brush.quadraticCurveTo(width - 26, height / 2, width - 8, height - 12);
      brush.bezierCurveTo(width * 0.6, height - 6, width * 0.35, height - 16, 8, height - 10);
      brush.closePath();
    };
    raised(brush, cloth, base, 7, 4);
    brush.save();
    cloth();
    brush.clip();
    // Light and deep bands take turns from left to right, which makes the flat cloth look folded.
    brush.fillStyle = blend(brush, 0, 0, width, 0, light, base, light, deep, base, deep);
    brush.fillRect(0, 0, width, height);
    grain(brush, 'leather', width, height, 0.5);
    brush.strokeStyle = fade('#FFD98A', 0.34);
    brush.lineWidth = 2.2;
    // Measured from the flying end, so the curls keep their distance to it at any width.
    for (const [x, y, radius] of [
      [width - 52, 26, 11],
      [width - 74, height - 26, 9],
    ] as const) {
      curl(brush, x, y, radius, 1.6, 1);
      brush.stroke();
    }
    brush.restore();
    cloth();
    edge(brush, 4.6);
    // Still the path of the cloth: gold of 2.2 over ink of 4.6 leaves a dark line of 1.2 on both
    // sides.
    brush.lineWidth = 2.2;
    brush.strokeStyle = gold(brush, 0, 0, width, height);
    brush.stroke();
  });
