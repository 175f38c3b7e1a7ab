/*
 * Draws the clothed body without its arms: neck, bodice, collar, sash, legs, shoes and scarf. Each
 * painter works from its own joint, where y grows downward, so the trunk, built up from the hips,
 * has negative heights. The dress's options choose the branches, and within a branch cloth, trims
 * and ornaments are laid one over another, so moving a call changes what is hidden. The painters
 * keep no state between them; what they share is the canvas, the dress's silks and a few outlines.
 */
import { type Craft, GOLD, INK, mix } from './craft';
import { beads, cord, FUR, fur, punch, scarf, silk, THREAD, turned, welt } from './womansilk';
import type { Dress, Legs, Silks, Waist } from './women';

const JADE = '#BFE0CC';

/** Sprinkles a motif over a part. */
export function sprinkle(
  craft: Craft,
  { silks, motif }: Dress,
  places: readonly (readonly [x: number, y: number, size: number, turn?: number])[],
): void {
  // A place may leave out its turn, which is then passed to punch as undefined.
  for (const [x, y, size, turn] of places) punch(craft, motif, { x, y, size, turn }, THREAD, mix(silks.trim, THREAD, 0.15));
}

export function paintNeck(craft: Craft, skin: string): void {
  silk(craft, 'M-6.2 -18C-5.4 -9 -5.8 -2 -10 7L10 7C6.6 -1 5 -8 5.6 -18Z', {
    colour: skin,
    light: 0,
    dark: 0.06,
    edge: 0,
    plain: true,
  });
  // Only the sides of the neck get an outline: no line may cross the throat.
  craft.line('M-6.2 -18C-5.4 -9 -5.8 -2 -10 5M10 5C6.6 -1 5 -8 5.6 -18', INK, 1.2);
}

/**
 * The left side of the trunk, from the hip at y -30 up to the neck at -94. Both outlines below
 * begin with it, so they cannot drift apart on this side.
 */
const SIDES = 'M-12.4 -30C-13.6 -42 -18.4 -52 -18 -63C-17.8 -70 -20 -75 -18.4 -80.4C-16 -87 -9.6 -88.6 -7 -94' as const;
const TORSO = `${SIDES}L8 -94C10 -88.6 14.6 -87 17 -81.6C19 -76 17.8 -71 18.8 -64C19.6 -53 14 -44 12.8 -30Z`;
/**
 * The same right side as in TORSO, but reached with M instead of L and left open. Stroking it
 * therefore draws no line across the neck or the waist. A change to the right side has to be made
 * in both strings.
 */
const OUTER = `${SIDES}M8 -94C10 -88.6 14.6 -87 17 -81.6C19 -76 17.8 -71 18.8 -64C19.6 -53 14 -44 12.8 -30`;
/**
 * Two front halves with the bodice showing between them. They end at y -28, a little below the
 * trunk's own edge at -30, so they cover it.
 */
const VEST = [
  'M-9 -92C-13 -88 -19 -86 -19.4 -79C-20 -66 -19 -52 -14.4 -28L-4.6 -28C-9 -52 -9.6 -74 -9 -92Z',
  'M11 -92C15 -88 18.6 -84 19 -79C20 -66 19 -52 14.6 -28L7 -28C12 -52 12.6 -74 11 -92Z',
];
/**
 * Cut wider open than the vest, to leave the band across the chest in view.
 */
const JACKET = [
  'M-6.6 -94C-9 -88 -18 -86 -19 -79C-20 -66 -18 -50 -14 -32L-6 -32C-11 -52 -12 -70 -3 -92Z',
  'M8 -94C11 -88 17 -87 18.6 -80C20 -66 18 -50 14 -32L10 -32C14 -52 15 -70 6 -92Z',
];

/** The trunk in its bodice, from the hips' joint. */
export function paintBodice(craft: Craft, dress: Dress, skin: string): void {
  // The trunk is laid down first, as skin or as cloth, and one collar's details follow. Its middle
  // line lies near x 2 to 3 rather than 0: the medallion and the plate's boss sit at 3, the
  // buttons at 2.
  const { collar, silks } = dress;
  const { main, pale, trim, second } = silks;
  const bare = collar === 'band' || collar === 'dancer';
  // These two collars leave the shoulders and throat uncovered, so the trunk is skin without an
  // edge and OUTER adds the ink at the sides alone.
  if (bare) {
    silk(craft, TORSO, { colour: skin, light: 0.02, dark: 0.08, edge: 0, plain: true });
    craft.line(OUTER, INK, 1.4);
    craft.fill(
      'M-10 -84C-5 -82.3 -1 -81.3 2 -83C-1 -80.7 -5 -81.7 -10 -84ZM14 -84C10 -81.7 7 -80.7 4 -83C7 -81.3 10 -82.3 14 -84Z',
      mix(skin, '#8A4A26', 0.45),
    );
  } else silk(craft, TORSO, { colour: main, shadow: true });

  // A vest is the crossed collar with two halves on top, so both share this branch. The motifs
  // come first and the later layers may cover parts of them.
  if (collar === 'crossed' || collar === 'vest') {
    sprinkle(craft, dress, [
      [-11, -56, 0.23, -99],
      [12, -58, 0.25, 108],
      [5, -42, 0.22, 45],
      [-12, -72, 0.22, -108],
      [14, -74, 0.22, 126],
    ]);
    // The trunk is already cloth here, so the open throat has to be painted back in skin before
    // the collars frame it.
    craft.fill('M-5 -95L7 -95L9 -86L1 -72L-4 -82Z', skin);
    for (const inner of [
      'M-8 -95L-4.4 -95L1.6 -74L-2 -70Z',
      'M5.4 -95L9.6 -95C10 -82 4 -68 -2 -58L-4.4 -64C1 -74 5 -84 5.4 -95Z',
    ])
      silk(craft, inner, { colour: '#FFF8EA', light: 0.1, dark: 0.1, edge: 0.9, plain: true });
    welt(craft, 'M-9.6 -93.6C-7 -86 -3.4 -78 -1 -72', trim, 3.1);
    // Drawn after the shorter left trim, whose lower end at (-1, -72) it covers as it crosses from
    // the right shoulder to the left side of the waist.
    welt(craft, 'M10.4 -94C11.4 -80 2 -60 -11 -37', trim, 3.9);
    if (collar === 'vest') for (const half of VEST) silk(craft, half, { colour: second, light: 0.2, trim, hem: 2.2 });
  }
  if (collar === 'round') {
    punch(craft, dress.motif, { x: 3, y: -60, size: 0.48 }, THREAD, mix(trim, THREAD, 0.5));
    // A circle of radius 11.4 round (3, -60), the motif's own centre. The control points stand 6.3
    // from the axes, about 0.55 of the radius, which is what makes four curves look round; a new
    // size must scale both numbers.
    craft.line(
      'M14.4 -60C14.4 -53.7 9.3 -48.6 3 -48.6C-3.3 -48.6 -8.4 -53.7 -8.4 -60C-8.4 -66.3 -3.3 -71.4 3 -71.4C9.3 -71.4 14.4 -66.3 14.4 -60Z',
      THREAD,
      0.9,
    );
    welt(craft, 'M-8 -94C-7 -86 7 -84 9 -94', trim, 3.7);
    craft.line('M8 -88C15 -76 15 -56 12 -32', silks.deep, 1.1);
    craft.bead(11.6, -83, 1.6, GOLD);
  }
  if (collar === 'buttoned') {
    sprinkle(craft, dress, [
      [-9, -60, 0.25, -81],
      [12, -58, 0.25, 108],
      [3, -44, 0.22, 27],
    ]);
    silk(craft, 'M-7.6 -98C-3 -94 5 -94 8.6 -98L9.6 -90C5 -86 -4 -86 -8.6 -90Z', {
      colour: trim,
      light: 0.3,
      dark: 0.35,
      edge: 1.2,
      plain: true,
    });
    welt(craft, 'M1.6 -88C2.4 -70 2.4 -50 2 -32', trim, 2.5);
    // Each clasp runs from x -4.6 to 8.4, so its button at 2 sits in the middle and on the welt
    // that was drawn before.
    for (const y of [-78, -66, -54, -42]) {
      cord(craft, `M-4.6 ${y}L8.4 ${y}`, GOLD, 1.6, 0.7);
      craft.bead(2, y, 1.7, '#FFE08A', 0.8);
    }
  }
  if (collar === 'plate') {
    craft.fill('M-5 -95L7 -95L6 -84L-2 -84Z', skin);
    welt(craft, 'M-9 -94C-5 -84 6 -83 10 -94', trim, 3.5);
    craft.piece('M-15 -76C-8 -82 11 -82 17 -76C19 -60 14 -44 12 -32L-12 -32C-14 -44 -18 -60 -15 -76Z', {
      colour: second,
      pattern: 'scales',
      trim: GOLD,
      band: 2.4,
      edge: 1.4,
      light: 0.3,
    });
    // Two beads on one centre: the smaller leaves a gold rim 2.8 wide.
    craft.bead(3, -62, 7.4, GOLD, 1.4);
    craft.bead(3, -62, 4.6, '#F3E6C8', 1);
  }
  if (collar === 'band') {
    // The band is drawn from x -24 to 24, wider than the trunk, and takes its sides from the TORSO
    // outline. The jacket comes after this block, as it lies over the band and reaches past the
    // trunk's lines.
    craft.inside(TORSO, () => {
      silk(craft, 'M-24 -66Q2 -72 24 -66L24 -20L-24 -20Z', { colour: pale, light: 0.1, dark: 0.05, edge: 1.3 });
      welt(craft, 'M-22 -65Q2 -71 22 -65', trim, 3.9);
      sprinkle(craft, dress, [[4, -52, 0.24, 36]]);
    });
    for (const half of JACKET) silk(craft, half, { colour: main, light: 0.25, dark: 0.15, trim: second, hem: 2 });
  }
  if (collar === 'dancer') {
    silk(
      craft,
      'M-18 -72C-10 -70 -6 -78 -4 -88L8 -88C8 -78 12 -72 19 -73C19 -60 16 -48 13 -36L-13 -36C-15 -48 -19 -60 -18 -72Z',
      { colour: main, trim: GOLD, hem: 2.2, edge: 1.3 },
    );
    sprinkle(craft, dress, [
      [2, -62, 0.3],
      [-8, -52, 0.22],
      [11, -52, 0.22],
    ]);
    // The string sags to about y -80.6 in the middle, and the blue pendant below hangs from that
    // lowest stretch; move them together.
    beads(
      craft,
      [
        [-9, -86],
        [-5, -82.6],
        [0, -80.6],
        [5, -80.8],
        [10, -83],
        [13, -86],
      ],
      GOLD,
      1.7,
    );
    craft.bead(2.6, -77.4, 2.4, '#3C8FA8', 0.9);
  }
}

/**
 * Rows of x, y and size, the same form as the fur at the cuff of a sleeve.
 */
const RUFF = [
  [-22, -78, 7.4],
  [-15, -84, 7.8],
  [-8, -90, 7],
  [16, -86, 7],
  [11, -91, 6.4],
  [20, -80, 6.6],
  [-12, -76, 7],
  [-4, -82, 6.6],
  [4, -78, 6.8],
  [12, -79, 6.6],
] as const;

/** What lies round the neck and over the shoulders. */
export function paintCollar(craft: Craft, dress: Dress): void {
  // The kinds exclude one another, and one without a branch draws nothing.
  const { neck, silks } = dress;
  if (neck === 'fur') fur(craft, RUFF, FUR);
  // Each strand spans x -17 to 19 and sags by half a sine wave. In the first, bead 5 of 0 to 10
  // lands at x 1, y -86 + 13 = -73, while the end beads stay at -86. A count of 1 would divide by
  // zero.
  if (neck === 'pearls')
    for (const [count, top, deep, colour] of [
      [11, -86, 13, '#FFFBEF'],
      [12, -79, 13.2, '#BFE6E0'],
    ] as const)
      beads(
        craft,
        Array.from(
          { length: count },
          (_, i) => [-17 + (36 * i) / (count - 1), top + deep * Math.sin((i / (count - 1)) * Math.PI)] as const,
        ),
        colour,
        1.9,
      );
  if (neck === 'shoulder') {
    silk(craft, 'M-26 -74C-29 -86 -18 -92 -9 -88C-7 -80 -8 -72 -12 -66Q-20 -64 -26 -74Z', {
      colour: GOLD,
      light: 0.4,
      dark: 0.3,
      trim: silks.deep,
      hem: 1.8,
      plain: true,
    });
    punch(craft, 'scroll', { x: -17, y: -78, size: 0.34, mirrored: true }, THREAD, THREAD);
  }
  // The leaf is drawn with its tip upward, so turns near 180 let it hang, and going from 200 to
  // 146 fans the row out.
  if (neck === 'leaves')
    for (const [x, y, turn] of [
      [-20, -78, 200],
      [-13, -80, 186],
      [-4, -80, 172],
      [6, -80, 160],
      [15, -80, 146],
    ] as const)
      turned(craft, x, y, turn, () => {
        silk(craft, 'M0 4C-7 -2 -6 -13 0 -18C6 -13 7 -2 0 4Z', { colour: silks.second, light: 0.3, dark: 0.35, plain: true });
        craft.line('M0 2L0 -14', THREAD, 0.8);
      });
  // From here on everything belongs to 'cloud'. A new kind must go above this line.
  if (neck !== 'cloud') return;
  silk(
    craft,
    'M-8 -95C-14 -90 -25 -88 -27 -78Q-26 -70 -18 -72Q-17 -63 -8 -66Q-5 -57 3 -62Q11 -57 14 -66Q23 -64 22 -73Q29 -76 24 -83C20 -89 13 -90 9 -95C5 -88 -4 -88 -8 -95Z',
    { colour: silks.second, light: 0.3, dark: 0.15, trim: GOLD, hem: 2 },
  );
  sprinkle(craft, dress, [
    [-18, -79, 0.22, -90],
    [-7, -74, 0.24, -35],
    [4, -70, 0.26, 20],
    [15, -76, 0.22, 75],
  ]);
  // The tassels hang near the middles of the five lower scallops of the shape above, so they have
  // to move when its outline does.
  for (const [x, y] of [
    [-22, -71],
    [-13, -66],
    [-2, -60],
    [9, -60],
    [18, -65],
  ] as const)
    craft.tassel(x, y, 9, 2.6, silks.trim, 1.4);
}

/** The sash, from the waist's middle. */
export function paintSash(craft: Craft, waist: Waist, { trim, deep, second }: Silks): void {
  if (waist === 'belt') {
    silk(craft, 'M-14 -5Q0 -2 14.4 -5L15 4Q0 8 -15 4Z', { colour: deep, light: 0.2, dark: 0.35, edge: 1.3, plain: true });
    // The gap between the second and third plates is for the buckle, which has radius 4.2 round x
    // 4 and so fills -0.2 to 8.2, right up to the third plate.
    for (const x of [-12.2, -5.6, 8.2])
      silk(craft, `M${x} -2L${x + 4.4} -2L${x + 4.4} 4.4L${x} 4.4Z`, { colour: GOLD, light: 0.5, edge: 0.9, plain: true });
    craft.bead(4, 1.2, 4.2, GOLD, 1.2);
    craft.bead(4, 1.2, 2, '#D8402A', 0.7);
  } else if (waist === 'cords') {
    for (const y of [-3.4, 0.6, 4.6]) cord(craft, `M-13.6 ${y}Q0 ${y + 3.4} 14 ${y}`, trim, 2.6, 1.2);
  } else if (waist === 'coins') {
    silk(craft, 'M-14 -4Q0 0 14.4 -4L16 5Q0 10 -16 5Z', { colour: GOLD, light: 0.5, edge: 1.3, plain: true });
    for (let i = 0; i < 7; i++) {
      // Seven drops at steps of 4.6, from x -13.5 to 14.1. The colours alternate and both ends are
      // red, because their numbers 0 and 6 are even.
      const x = -13.5 + 4.6 * i;
      craft.line(`M${x} 6L${x} 15`, GOLD, 0.9);
      craft.bead(x, 16, 1.9, i % 2 ? '#3C8FA8' : '#D8402A', 0.8);
    }
  } else {
    // Any waist without a case of its own, 'bow' among them, gets the narrow sash; its knot and
    // ends come from paintEnds.
    const [top, foot] = waist === 'wide' ? [-9, 8] : [-5.4, 4.4];
    silk(craft, `M-13.4 ${top}Q0 ${top + 3} 13.6 ${top}L14.6 ${foot}Q0 ${foot + 4} -14.6 ${foot}Z`, {
      colour: trim,
      light: 0.3,
      dark: 0.2,
      edge: 1.3,
      plain: true,
    });
    // A light fold that follows the sash's height: top * 0.3 puts its ends at y -2.7 on the wide
    // sash and -1.62 on the narrow one.
    craft.line(`M-13.6 ${top * 0.3}Q0 ${top * 0.3 + 3.2} 14 ${top * 0.3}`, mix(trim, THREAD, 0.6), 1);
    if (waist !== 'wide') return;
    cord(craft, 'M-14 0.6Q0 4 14.2 0.6', GOLD, 2.8, 1.4);
    punch(craft, 'plum', { x: 4, y: 2.4, size: 0.245 }, mix(second, THREAD, 0.5), trim, 1.6);
  }
}

/** The sash's ends and what hangs from it. */
export function paintEnds(craft: Craft, waist: Waist, { trim, deep }: Silks): void {
  // The small dark bead in the middle makes the jade look like a pierced ring.
  const jade = (x: number, y: number, radius: number) => {
    craft.bead(x, y, radius, JADE, 1.1);
    craft.bead(x, y, radius * 0.35, deep, 0);
  };
  if (waist === 'belt') {
    craft.tassel(-6, 18, 22, 5.6, trim, 0);
    craft.line('M-6 2L-6 14', GOLD, 1.2);
    // The belt has its own pendant, so it returns before the common one at the end.
    return jade(-6, 12, 4);
  }
  if (waist === 'cords') {
    for (const x of [1, 5]) {
      cord(craft, `M${x} 2L${x} 58`, trim, 1.6, 0.8);
      craft.tassel(x, 58, 14, 4.6, trim, 1.8);
    }
  } else {
    // Lengths of the two ribbons come from this one number: 92 for a bow gives a second ribbon of
    // about 75.4, and 74 gives about 60.7. The unequal ends keep both visible.
    const long = waist === 'bow' ? 92 : 74;
    silk(
      craft,
      `M0 0C-2 ${0.34 * long} -6 ${0.6 * long} -2.4 ${long}L0.3 ${long - 4}L3 ${long + 1}C-0.6 ${0.6 * long} 4.4 ${0.3 * long} 4.3 0Z`,
      { colour: trim, light: 0.25, dark: 0.2, edge: 1.15, plain: true },
    );
    const less = 0.82 * long;
    silk(
      craft,
      `M3 0C1 ${0.34 * less} 10 ${0.6 * less} 5.8 ${less}L8.5 ${less - 4}L11.2 ${less + 1}C15.4 ${0.6 * less} 7.4 ${0.3 * less} 7.3 0Z`,
      { colour: trim, light: 0.25, dark: 0.2, edge: 1.15, plain: true },
    );
    if (waist === 'bow') {
      for (const wing of ['M4 0C-6 -9 -17 -7 -16 0C-16 7 -5 6 4 0Z', 'M4 0C13 -9 22 -7 21 0C21 7 12 6 4 0Z'])
        silk(craft, wing, { colour: trim, light: 0.3, dark: 0.35, edge: 1.15, plain: true });
      // The bead covers the point where the wings meet. Returning here leaves the jade pendant off
      // a bow.
      return craft.bead(4, 0, 3, GOLD, 1);
    }
  }
  // The pendant for cords and for sashes without a bow. The jade comes last and hides the end of
  // its string at y 17; its lower rim at 23.4 almost touches the tassel at 24.
  craft.line('M-7 4L-7 17', GOLD, 1.1);
  craft.tassel(-7, 24, 22, 5, mix(trim, '#D8402A', 0.35), 0);
  jade(-7, 19, 4.4);
}

export function paintThigh(craft: Craft, legs: Legs, { deep, pale }: Silks): void {
  // Stilts are worn with trousers, so both take the wide cut here and share the lower leg in
  // paintShin.
  const loose = legs === 'trousers' || legs === 'stilts';
  const colour = legs === 'stockings' ? '#FFF8EA' : loose ? pale : mix(deep, '#1A0F0E', 0.25);
  silk(
    craft,
    loose ? 'M-10 -8C-20 18 -20 48 -10 74L10 74C18 48 18 18 10 -8Z' : 'M-11 -8C-12 20 -10 48 -7.6 73L7.6 73C10 48 12 20 11 -8Z',
    { colour, light: 0.12, dark: 0.16, plain: true },
  );
}

export function paintShin(craft: Craft, legs: Legs, dress: Dress, skin: string): void {
  const { deep, pale, trim } = dress.silks;
  // The pole and its footrest come first, so the trouser leg and the shoe, painted further down,
  // stand in front of them.
  if (legs === 'stilts') {
    cord(craft, 'M2 66L3 136', '#C98A4A', 4.2, 1.1);
    cord(craft, 'M-6 78L10 78', '#8A4A26', 4, 1);
    craft.line('M-1 92L6 89M-1 98L6 95M-1 104L6 101', trim, 2.2);
  }
  if (legs === 'stilts' || legs === 'trousers') {
    silk(craft, 'M-8 -6C-20 10 -20 38 -6 52L6 52C18 38 18 10 8 -6Z', { colour: pale, light: 0.08, dark: 0.16, plain: true });
    for (const [x, y, turn] of [
      [-4, 20, -32],
      [6, 34, 48],
    ] as const)
      punch(craft, dress.motif, { x, y, turn, size: 0.25 }, mix(trim, dress.silks.main, 0.5), THREAD);
    cord(craft, 'M-6 52L6 52', GOLD, 4.2, 1.1);
    // The foot is the same shape for both: a shoe in the trim's colour on stilts, bare skin with
    // trousers, which then get beads at the ankle.
    silk(craft, 'M-3.6 55L3.8 55C4.6 62 8 66 16 68C21 70 20 74 14 74L-4 74C-6 70 -4 62 -3.6 55Z', {
      colour: legs === 'stilts' ? trim : skin,
      light: 0.05,
      dark: 0.06,
      plain: true,
    });
    if (legs === 'trousers')
      beads(
        craft,
        [
          [-4, 58],
          [0, 58],
          [4, 58],
        ],
        '#FFE08A',
        1.7,
      );
  }
  if (legs === 'stockings') {
    silk(craft, 'M-7 -6C-9 14 -8 36 -5 56L5 56C8 36 8 14 7 -6Z', { colour: '#FFF8EA', light: 0.05, dark: 0.1 });
    craft.line('M-5 54L5 54', trim, 2.6);
    silk(craft, 'M-4.4 58L4.6 58C6 66 12 68 18 70C22 72 20 76 15 76L-5 76C-6 70 -5 64 -4.4 58Z', {
      colour: trim,
      light: 0.2,
      dark: 0.35,
      plain: true,
    });
  }
  if (legs === 'boots') {
    silk(craft, 'M-7.4 -7C-9 12 -8 40 -6 60C-7 68 -7 72 -6 75L19 75C21 69 14 66 8 62C7 40 9 12 7.4 -7Z', {
      colour: deep,
      light: 0.14,
      dark: 0.3,
      plain: true,
    });
    cord(craft, 'M-7.4 -2L7.6 -2', trim, 3.8, 1.1);
    craft.line('M-5.6 73.6L18 73.6', '#F1E7D2', 2.4);
    punch(craft, 'scroll', { x: 0, y: 24, size: 0.4 }, THREAD, THREAD);
  }
  // Outside the branches and last, so the knee's joint is covered by a bead whatever the leg
  // wears.
  craft.bead(0, 0, 2.2, GOLD, 1);
}

export function paintShoes(craft: Craft, { trim }: Silks): void {
  // Both shoes are in one drawing. The second is the first moved 19 to the right, so a change to
  // one should be repeated in the other with that shift.
  for (const shoe of ['M-13 -5L0 -6C5 -8 11 -7 9 -2Q7 3 -3 3L-13 3Z', 'M6 -5L19 -6C24 -8 30 -7 28 -2Q26 3 16 3L6 3Z'])
    silk(craft, shoe, { colour: trim, light: 0.25, dark: 0.35, plain: true });
}

/**
 * Each kind holds a list of ways, and each way a list of x, y points counted from where the scarf
 * is fastened. 'wind' has two ways for two loose ends; the others have one.
 */
const SCARVES = {
  wind: [
    [
      [2, 2],
      [-18, -6],
      [-36, -10],
      [-52, 3],
      [-68, 11],
      [-92, -2],
      [-122, 14],
    ],
    [
      [0, 6],
      [-21, 11],
      [-36, 23],
      [-50, 43],
      [-74, 39],
      [-91, 46],
      [-104, 66],
    ],
  ],
  bow: [
    [
      [34, 10],
      [56, -10],
      [70, -30],
      [68, -70],
      [48, -104],
      [22, -122],
      [-15, -130],
      [-50, -119],
      [-72, -98],
      [-83, -53],
      [-74, -30],
      [-56, 0],
      [-60, 34],
      [-70, 51],
      [-100, 74],
      [-92, 112],
      [-116, 138],
    ],
  ],
  fall: [
    [
      [0, 4],
      [-20, 12],
      [-34, 22],
      [-33, 50],
      [-34, 62],
      [-56, 96],
      [-59, 116],
      [-62, 130],
      [-90, 156],
      [-91, 170],
      [-86, 186],
    ],
  ],
  short: [
    [
      [0, 2],
      [-18, 12],
      [-24, 20],
      [-20, 38],
      [-24, 52],
      [-38, 72],
    ],
  ],
  before: [
    [
      [-22, 4],
      [-9, 30],
      [4, 40],
      [22, 42],
      [38, 28],
      [47, 27],
      [58, 50],
      [50, 74],
      [52, 82],
      [68, 104],
      [62, 128],
    ],
  ],
} as const;
/**
 * Taken from the table's keys, so adding an entry there is enough to make a new kind valid.
 */
export type Scarf = keyof typeof SCARVES;
export function paintScarf(craft: Craft, kind: Scarf, colour: string): void {
  // The long loop of 'bow' is drawn a little wider than the rest.
  for (const way of SCARVES[kind]) scarf(craft, way, colour, kind === 'bow' ? 7.5 : 6.4);
}
