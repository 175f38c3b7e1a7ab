/*
 * Draws hair in three separate layers: the frame round the face, the pile on top of the head and
 * the fall behind the body. Each layer looks up a shape by name and a pair of colours, ground and
 * strand, by the woman's hair. Small builders for coils, heaps, loops and plaits turn the tables
 * into shapes, and several leave out the fine strands when the craft's size is tiny. Coordinates
 * are the head units of the face; the fall sets up that scale itself.
 */
import type { Craft } from './craft';
import { at, type Curve, cord, edgeOf, lock, oval, pointOn, silk, turned } from './womansilk';
import type { Woman } from './women';

const TINTS = { black: ['#20100D', '#B07C46'], teal: ['#163C52', '#6FD0CC'], violet: ['#1C1838', '#8E86D8'] } as const;
/**
 * Stops inside a curve: the last C has two control points and still wants its end. Each frame that
 * uses it must therefore go on with a coordinate pair, the far temple, such as 35 -58.
 */
const CAP = 'M-38 -24C-49 -48 -47 -76 -36 -92C-22 -113 14 -116 28 -101C37 -92 38.4 -78 ';

/** What frames the face. */
const FRAMES = {
  centre: `${CAP}35 -58C32 -73 25 -84 13 -89C1 -85 -13 -76 -18 -62C-21 -50 -20 -38 -22 -24C-27 -20 -34 -18 -38 -24Z`,
  side: `${CAP}35 -57C34 -72 30 -82 23 -87C14 -74 -6 -69 -16.6 -55C-22 -48 -21 -38 -23 -26C-27 -18 -34 -18 -38 -24Z`,
  wisps: `${CAP}35 -58C33 -72 27 -83 17 -90C17 -84 14 -74 9 -68C9 -76 7 -82 4 -86C-2 -78 -10 -70 -18 -62C-21 -50 -20 -36 -23 -24C-27 -18 -34 -18 -38 -24Z`,
  fringe: `${CAP}35 -54C34 -60 33 -64 31 -67Q27 -62 23 -65.6Q17 -61 11 -65Q4 -60 -2 -64Q-9 -59 -15 -62C-20 -50 -19 -34 -22 -20C-27 -14 -34 -16 -38 -24Z`,
  hime: `${CAP}35.6 -36C32 -44 32.6 -60 31 -68Q26 -64 22 -67Q14 -63 8 -66.6Q0 -62 -8 -65Q-12 -62 -14 -64C-17 -46 -14 -22 -16 0L-27 2C-32 -6 -36 -14 -38 -24Z`,
  swept: `${CAP}36 -60C33 -76 24 -87 11 -89C-5 -87 -17 -78 -19.4 -66C-20 -60 -21 -56 -24 -55C-30 -56 -33 -50 -32 -44C-32 -40 -30 -36 -30 -33C-34 -30 -37 -28 -39 -32Z`,
  wings:
    'M-43 -24C-56 -40 -50 -74 -37 -92C-22 -113 14 -116 28 -101C39 -92 41 -76 36 -48C32 -68 25 -82 13 -87C1 -83 -11 -74 -15 -61C-17 -50 -15 -40 -18 -28C-24 -16 -36 -14 -43 -24Z',
  opera: `${CAP}36 -50C31 -54 30 -62 31.6 -68C27 -70 25 -76 26 -81C21 -82 17 -86 15 -91C11 -86 6 -84 1 -84C0 -78 -5 -74 -11 -74C-10 -66 -14 -62 -18 -60C-14 -46 -14 -30 -20 -18C-26 -12 -34 -16 -38 -24Z`,
} as const;
export type Frame = keyof typeof FRAMES;

export function paintFrame(craft: Craft, { frame, hair, skin }: Woman): void {
  const [colour, strand] = TINTS[hair];
  // The swept frame draws back from the near temple and leaves the ear bare. The ear is painted
  // first, so the hair's edge overlaps it.
  if (frame === 'swept') {
    silk(craft, 'M-24 -54C-31 -56 -33 -48 -31 -42C-30 -36 -28 -32 -24 -33Z', {
      colour: skin,
      light: 0,
      dark: 0.1,
      edge: 1.8,
      plain: true,
    });
    craft.fill('M-25 -50C-29.6 -50 -27.6 -42 -26 -38C-28.4 -42 -30.4 -50 -25 -50Z', '#B0684A');
  }
  // Matches the point where the frames part over the brow, 23 for side and 13 for centre; the
  // strands spring from it.
  const parting = frame === 'side' ? 23 : 13;
  silk(craft, FRAMES[frame], {
    colour,
    light: 0.05,
    dark: 0.1,
    edge: 2.2,
    plain: true,
    within: () => {
      if (craft.size === 'tiny') return;
      // Strands fan out with i: with the parting at 13, strand 0 starts at height -91.8 and ends
      // at x -23, strand 5 starts at -109.8 and ends at x -36.5. Number 2 is missing from the list
      // below because it is drawn alone and thicker, as a sheen.
      const back = (i: number) =>
        `M${at(parting + 0.2 * i, -91.8 - 3.6 * i)}C${at(parting - 19.5 - 3.2 * i, -89 - 5.2 * i)} ${at(-25 - 5.2 * i, -73 - 1.3 * i)} ${at(-23 - 2.7 * i, -21.8 + 0.3 * i)}`;
      const front = `M${parting} -97C${parting + 14.5} -92.3 34.8 -77.5 35.1 -57.3M${parting} -105.1C${parting + 18} -99.7 37.6 -81 36.1 -56.6`;
      craft.line([0, 1, 3, 4, 5].map(back).join('') + front, strand, 0.75);
      craft.line(back(2), strand, 1.2);
    },
  });
  // Two thin wisps over the face's edge, laid on after the frame and without an outline so that
  // they melt into it.
  craft.fill(
    'M-21 -50C-17.5 -40.1 -23.9 -28.1 -18 -15C-26.1 -27.9 -19.7 -39.9 -21 -50ZM33.4 -62C30.9 -51.9 34.9 -43.9 30.4 -34C33.1 -44.1 29.1 -52.1 33.4 -62Z',
    colour,
  );
}

type Tints = readonly [colour: string, strand: string];

/** A coil, its strands wound inward. */
function bun(craft: Craft, [colour, strand]: Tints, x: number, y: number, rx: number, ry: number, degrees = 0): void {
  turned(craft, x, y, degrees, () => {
    silk(craft, oval(0, 0, rx, ry), { colour, light: 0.07, dark: 0.13, edge: 2.4, plain: true });
    if (craft.size === 'tiny') return;
    // One open curve in shares of the radii, drawn at three sizes so that it reads as a spiral in
    // round and flat coils alike.
    const wind = (s: number) => {
      const p = (u: number, v: number) => at(u * rx * s, v * ry * s);
      return `M${p(-0.78, 0.39)}C${p(-0.86, -0.7)} ${p(0.7, -0.97)} ${p(0.78, 0.08)}C${p(0.78, 0.7)} ${p(-0.16, 0.78)} ${p(-0.43, 0.43)}`;
    };
    craft.line(wind(1) + wind(0.715) + wind(0.43), strand, 0.8);
  });
}
function heap(craft: Craft, [colour, strand]: Tints, shape: string, strands: string): void {
  silk(craft, shape, { colour, light: 0.06, dark: 0.13, edge: 2.4, plain: true });
  if (craft.size !== 'tiny') craft.line(strands, strand, 0.9);
}
/**
 * Covering the middle of the strand line leaves two thin ones: at width 8 it is 2.72 wide, the
 * cover 1.2, so 0.76 shows on each side.
 */
function loop(craft: Craft, [colour, strand]: Tints, way: string, width: number): void {
  cord(craft, way, colour, width, 2);
  craft.line(way, strand, width * 0.34);
  craft.line(way, colour, width * 0.15);
}

/** What is piled behind the face. */
const PILES = {
  // An empty routine, so paintPile can call its entry without a test.
  none: () => {},
  topknot: (craft, hair) => bun(craft, hair, -4, -118, 14, 17, 8),
  tuft: (craft, hair) => bun(craft, hair, -32, -100, 13, 13, -24),
  ribbon: (craft, hair) => {
    bun(craft, hair, -24, -106, 17, 12, -24);
    bun(craft, hair, 6, -112, 17, 12, 12);
  },
  buns: (craft, hair) => {
    bun(craft, hair, 30, -106, 14, 13.4, 20);
    bun(craft, hair, -28, -106, 17.5, 17, -12);
  },
  crest: (craft, hair) =>
    heap(
      craft,
      hair,
      'M-30 -94C-44 -112 -36 -136 -14 -138C10 -142 34 -128 27 -98Z',
      'M-20 -98C-32 -116 -24 -130 -8 -130M-8 -102C-16 -118 -8 -128 4 -128M6 -104C2 -116 8 -124 16 -122',
    ),
  fallen: (craft, hair) =>
    heap(
      craft,
      hair,
      'M-10 -100C-34 -134 -76 -126 -74 -94C-72 -70 -52 -60 -36 -70C-24 -80 -18 -90 -10 -100Z',
      'M-18 -102C-38 -124 -66 -116 -65 -94C-64 -78 -50 -72 -40 -78M-26 -100C-42 -112 -56 -106 -55 -94C-54 -86 -46 -84 -40 -88',
    ),
  cloud: (craft, hair) => {
    heap(
      craft,
      hair,
      'M-30 -92C-44 -118 -38 -152 -8 -158C18 -162 34 -142 26 -122C22 -110 20 -104 22 -96Z',
      'M-22 -96C-34 -120 -26 -146 -4 -150M-12 -98C-24 -120 -12 -142 6 -142C18 -140 20 -130 14 -122M-2 -98C-10 -116 0 -132 10 -130M10 -98C6 -108 8 -114 14 -120',
    );
    bun(craft, hair, -26, -106, 15, 13, -30);
  },
  // The coil goes on after the loop and hides the place where its ends meet.
  ring: (craft, hair) => {
    loop(craft, hair, 'M-8 -104C-52 -118 -46 -170 -4 -172C40 -172 44 -120 6 -104', 8);
    bun(craft, hair, 0, -108, 17, 11);
  },
  loops: (craft, hair) => {
    loop(craft, hair, 'M14 -104C2 -150 38 -166 40 -138C42 -122 26 -112 16 -102', 8.4);
    loop(craft, hair, 'M-10 -106C-44 -152 -12 -178 0 -150C6 -134 0 -116 -4 -104', 9);
    bun(craft, hair, 2, -108, 15, 9);
  },
} satisfies Record<string, (craft: Craft, hair: Tints) => void>;
/**
 * satisfies checks the routines but keeps their literal names, so a new entry extends this type by
 * itself.
 */
export type Pile = keyof typeof PILES;

export const paintPile = (craft: Craft, { pile, hair }: Woman): void => PILES[pile](craft, TINTS[hair]);

type Lock = readonly [left: Curve, right: Curve, strands: number];
/**
 * Locks are painted in list order, later ones on top. Most pairs of edges end about 3 units apart,
 * which makes a pointed tip; the first of short ends 44 apart and stays blunt. In tied, the second
 * lock starts just under the end of the first, and paintFall hides the gap with a ribbon.
 */
const LOCKS = {
  long: [
    [[-16, -50, -6, 30, -34, 90, -25, 174], [2, -50, 6, 30, -14, 90, -24, 172], 3],
    [[-20, -60, -34, 20, -22, 120, -66, 212], [12, -50, 2, 30, -10, 110, -66, 215], 6],
    [[-36, -50, -70, 10, -38, 90, -96, 164], [-14, -50, -40, 20, -26, 100, -96, 167], 4],
  ],
  loose: [
    [[-4, -50, 16, 10, 0, 60, 40, 138], [16, -50, 44, 0, 14, 60, 41, 136], 3],
    [[-26, -60, -64, 0, -20, 100, -92, 190], [12, -50, -8, 30, 6, 110, -92, 193], 7],
    [[-36, -50, -96, 0, -52, 70, -128, 130], [-14, -50, -50, 10, -36, 90, -127, 133], 4],
    [[-38, -54, -104, -20, -80, 40, -146, 74], [-24, -50, -80, 0, -70, 56, -145, 77], 2],
  ],
  pony: [
    [[-32, -104, -128, -128, -92, -10, -138, 98], [-16, -92, -62, -92, -40, 0, -137, 101], 7],
    [[-30, -100, -110, -110, -112, -40, -166, 32], [-22, -92, -84, -84, -88, -16, -165, 35], 3],
  ],
  short: [
    [[-40, -60, -58, -20, -46, 0, -40, 16], [20, -50, 16, -10, 8, 8, 4, 8], 7],
    [[-42, -50, -62, -20, -58, 0, -56, 12], [-20, -50, -40, -10, -40, 6, -38, 18], 2],
  ],
  tied: [
    [[-36, -40, -52, -10, -34, 6, -35, 22], [2, -40, -6, -14, -16, 6, -19, 22], 4],
    [[-35, 24, -66, 70, -36, 120, -78, 202], [-19, 24, -14, 70, -14, 130, -77, 205], 5],
  ],
} satisfies Record<string, readonly Lock[]>;
const BRAIDS = {
  braids: [
    [[21, -12, 32, 30, 26, 80, 29.6, 127], 7.4],
    [[-32, -26, -56, 20, -44, 84, -49.6, 131], 7.9],
  ],
  braid: [[[-28, -24, -52, 34, -32, 90, -43.6, 137], 9.6]],
} satisfies Record<string, readonly (readonly [Curve, number])[]>;
/**
 * A new name in BRAIDS also needs adding to the test in paintFall, which sends the remaining names
 * to LOCKS.
 */
export type Fall = 'none' | keyof typeof LOCKS | keyof typeof BRAIDS;

/**
 * Overlapping ovals tilt left and right in turn to look woven. They sit at (i + 0.4) / 11 of the
 * curve, from about 0.04 to 0.95, and narrow to 0.71 of the width, which leaves the end free for
 * the tassel and its tie.
 */
function plait(craft: Craft, [colour, strand]: Tints, way: Curve, width: number, tie: string): void {
  const knots = 11;
  for (let i = 0; i < knots; i++) {
    const [x, y] = pointOn(way, (i + 0.4) / knots);
    const thin = 1 - (0.32 * i) / knots;
    turned(craft, x, y, i % 2 ? 26 : -22, () => {
      silk(craft, oval(0, 0, width * thin, width * 1.14), { colour, light: 0.08, dark: 0.1, edge: 1.8, plain: true });
      if (craft.size !== 'tiny') craft.line(`M0 ${-width * 0.8}L0 ${width * 0.8}`, strand, 0.8);
    });
  }
  const [x, y] = [way[6], way[7]];
  silk(
    craft,
    `M${at(x - width / 2, y + 4)}L${at(x + width / 2, y + 4)}L${at(x + width * 0.8, y + width * 3.2)}L${at(x - width * 0.8, y + width * 3.2)}Z`,
    {
      colour,
      plain: true,
      edge: 1.4,
    },
  );
  craft.bead(x, y + 2, width * 0.88, tie, edgeOf(craft, 1.6));
}

/** What falls behind the body; drawn about its own joint at the nape. */
export function paintFall(craft: Craft, { fall, hair }: Woman, tie: string): void {
  if (fall === 'none') return;
  // The first shift reaches the joint; the next two lines repeat inHead's, so the curves share the
  // head's scale. Nothing is restored here, so the caller must save and restore the brush around
  // the call.
  craft.brush.translate(4, 18);
  craft.brush.translate(0, -9);
  craft.brush.scale(0.46, 0.46);
  const tints = TINTS[hair];
  if (fall === 'braid' || fall === 'braids') {
    for (const [way, width] of BRAIDS[fall]) plait(craft, tints, way, width, tie);
    return;
  }
  for (const [left, right, strands] of LOCKS[fall]) lock(craft, left, right, tints[0], tints[1], strands);
  if (fall !== 'tied') return;
  silk(craft, oval(-27, 22, 11, 5), { colour: tie, light: 0.3, dark: 0.35, edge: 1.8, plain: true });
  silk(craft, 'M-30 24C-44 40 -40 60 -50 76L-42 78C-34 62 -34 44 -24 28Z', {
    colour: tie,
    light: 0.3,
    dark: 0.35,
    edge: 1.6,
    plain: true,
  });
}
