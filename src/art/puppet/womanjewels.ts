/*
 * Draws the hair ornaments, one routine for each id in a table, and two small hanging pieces, an
 * earring and a pair of bead strings. The helpers at the top give cloth, leaves, bows and combs a
 * common edge and shading, and the routines combine them at fixed places in head units. Within a
 * routine the order of the calls is the stacking: bands, brims and beads tend to come after the
 * parts whose roots they cover. The hanging pieces are drawn about their own origin, so the brush
 * must be placed before the call.
 */
import { type Craft, GOLD } from './craft';
import { at, beads, cord, fur, type Motif, oval, petal, pin, punch, silk, THREAD, turned } from './womansilk';
import type { Woman } from './women';

/**
 * Light is the one shading value a caller can change; very dark or pale cloth passes far less than
 * 0.3.
 */
const leafy = (craft: Craft, shape: string, colour: string, light = 0.3) =>
  silk(craft, shape, { colour, light, dark: 0.35, edge: 1.8, plain: true });

/** A flower that is worn, its petals outlined. */
const bloom = (craft: Craft, motif: Motif, x: number, y: number, size: number, colour: string, heart: string, turn = 0) =>
  punch(craft, motif, { x, y, size, turn }, colour, heart, 2);

/** Two wings and two ends, from the knot. */
function bow(craft: Craft, x: number, y: number, turn: number, size: number, colour: string): void {
  // Ends first, then wings, so the wings lie over them and the bead drawn last hides where the
  // four meet. The shapes are about 24 units to each side before size is applied.
  const parts = [
    'M0 0C4 14 -2 26 4 40L10 36C8 24 10 12 4 0Z',
    'M0 0C-4 12 -14 22 -14 36L-7 38C-8 26 2 14 3 2Z',
    'M0 0C-8 -14 -24 -14 -24 -2C-24 10 -8 8 0 0Z',
    'M0 0C8 -14 24 -14 24 -2C24 10 8 8 0 0Z',
  ];
  turned(
    craft,
    x,
    y,
    turn,
    () => {
      for (const part of parts) leafy(craft, part, colour);
      craft.bead(0, 0, 4.4, colour, 1.6);
    },
    size,
  );
}

/** A gold comb with three stones, as wide as twice `half`. */
function comb(craft: Craft, x: number, y: number, turn: number, half: number): void {
  turned(craft, x, y, turn, () => {
    // The outer curve rises to 0.6 of half and the inner one to 0.13, which leaves a crescent:
    // with half 20, they stand 12 and 2.6 above the ends.
    silk(craft, `M${-half} 0C${at(-half, -0.8 * half)} ${at(half, -0.8 * half)} ${half} 0Q${at(0, -0.26 * half)} ${-half} 0Z`, {
      colour: GOLD,
      light: 0.5,
      plain: true,
      edge: 1.8,
    });
    // The middle stone sits higher to follow the arch: with half 20 it is 6 up, the outer two 4.2
    // up and 11 to either side.
    for (const side of [-0.55, 0, 0.55]) craft.bead(side * half, -half * (side ? 0.21 : 0.3), half * 0.11, '#D8402A', 0.8);
  });
}

/** A leaf or feather from (x, y), pointing up before it is turned. */
const blade = (craft: Craft, x: number, y: number, turn: number, length: number, width: number, colour: string, light = 0.3) =>
  turned(craft, x, y, turn, () => leafy(craft, petal(length, width), colour, light));

const TASSELS = [
  [-30, -70],
  [34, -66],
] as const;

/** What each of them wears in her hair, in units of the head. */
const JEWELS: Readonly<Record<number, (craft: Craft) => void>> = {
  // The pin crosses the dark side piece, and the pale strip then covers the pin near its head, so
  // these three calls must keep their order.
  30001: (craft) => {
    silk(craft, 'M-22 -104C-24 -128 -14 -142 2 -142C18 -142 22 -124 18 -104Q-2 -112 -22 -104Z', {
      colour: '#2A2A38',
      light: 0.15,
      dark: 0.35,
      edge: 2.2,
      plain: true,
      // Seven small upright triangles, 5 wide and 5.2 high, form the pattern of the cap.
      within: () => {
        for (const [x, y] of [
          [-10, -130],
          [2, -130],
          [-14, -120],
          [-2, -120],
          [10, -120],
          [-10, -111],
          [4, -113],
        ] as const)
          craft.fill(`M${at(x - 2.5, y + 3.6)}L${at(x, y - 1.6)}L${at(x + 2.5, y + 3.6)}Z`, '#8A94B8');
      },
    });
    leafy(craft, 'M-52 -112L-20 -118L-20 -110L-52 -100C-58 -102 -58 -110 -52 -112Z', '#2A2A38', 0.15);
    pin(craft, -42, -121, -6, 74, '#A8BF7A');
    leafy(craft, 'M-42 -118C-52 -120 -58 -116 -66 -116C-58 -124 -50 -126 -42 -123Z', '#F4EAD6');
  },
  30002: (craft) => {
    // One path serves both the broad plume and its thin spine. The dark tip is a separate short
    // stroke ending at the same point, -96 -112, so the two have to be moved together. The cap
    // comes later and covers the root.
    const feather = 'M0 -148C-30 -176 -74 -160 -96 -112';
    cord(craft, feather, '#FFFDF6', 9.6, 1.7);
    craft.line(feather, '#9AB0B4', 1.2);
    craft.line('M-84 -134C-90 -126 -94 -118 -96 -112', '#1E4A52', 9);
    silk(craft, 'M-34 -96C-32 -128 -14 -142 0 -146C16 -142 32 -128 33 -98Z', { colour: '#2C7884', trim: GOLD, edge: 2.2 });
    punch(craft, 'cloud', { x: 2, y: -116, size: 0.65 }, THREAD, THREAD);
    craft.bead(0, -148, 5.4, '#D8402A', 1.8);
    // Runs from the near temple over the brow to the far one and is laid after the cap, hiding its
    // lower edge.
    const brim = [
      [-42, -78, 10],
      [-36, -91, 10.4],
      [-24, -101, 10.6],
      [-9, -106, 10.6],
      [7, -106, 10.4],
      [22, -101, 10],
      [34, -91, 9.6],
      [39, -79, 8],
    ] as const;
    fur(craft, brim, '#F2DDBC');
    for (const [x, y] of TASSELS) {
      craft.line(`M${x} ${y}L${x} ${y + 28}`, GOLD, 0.9);
      // Offsets down a string 28 long, in steps of 6 and 5. The larger beads that follow finish
      // it: one at 32 hangs below its end, one at 0 covers its top.
      beads(
        craft,
        [2, 8, 13, 19, 24].map((down) => [x, y + down] as const),
        '#3F9EA6',
        2.4,
      );
      craft.bead(x, y + 32, 3.2, '#D8402A', 1);
      craft.bead(x, y, 4, '#E6E9EC', 1.4);
    }
  },
  30003: (craft) => {
    // Three fans with their points towards the hair, the first and largest between the others in
    // height. The three ribs start near the point, so they turn and scale with the shape.
    for (const [x, y, turn, size] of [
      [-30, -74, -40, 1.3],
      [-38, -58, -70, 1],
      [-18, -88, -18, 1],
    ] as const)
      turned(
        craft,
        x,
        y,
        turn,
        () => {
          leafy(craft, 'M0 6C-10 2 -10 -10 0 -10C10 -10 10 2 0 6Z', '#FBE0CC', 0.2);
          craft.line('M0 5L-5 -7M0 5L0 -9M0 5L5 -7', '#D08A7A', 1);
        },
        size,
      );
    beads(
      craft,
      [
        [-8, -96],
        [2, -100],
        [12, -101],
      ],
      '#FFFBEF',
      2.8,
    );
  },
  30004: (craft) => {
    comb(craft, 0, -108, -4, 20);
    pin(craft, -34, -112, -8, 70, '#8A4A26');
    // Repeats the pin's own coordinates to give it a red head; move both together.
    craft.bead(-34, -112, 4, '#D8402A', 1.6);
  },
  30005: (craft) => {
    bow(craft, -30, -88, -30, 0.74, '#1F9A90');
    pin(craft, -52, -118, 24, 44, '#C9D2D8');
    pin(craft, -46, -126, 48, 44, '#D9A45A');
    bloom(craft, 'plum', -12, -99, 0.39, '#FFF4D6', '#E8502C');
  },
  30006: (craft) => {
    pin(craft, -40, -107, -4, 76, '#6E9A5A');
    // Blades point up before turning, so turns beyond 90 degrees make these leaves hang from the
    // head of the pin.
    for (const turn of [-150, -120, -170]) blade(craft, -38, -107, turn, 30, 5, '#7FB07A');
  },
  30007: (craft) => {
    bow(craft, -10, -112, -10, 1, '#E8502C');
    bloom(craft, 'plum', 16, -104, 0.44, '#F9CF5A', '#D8402A');
  },
  30008: (craft) => {
    bloom(craft, 'peony', -28, -92, 0.64, '#FF8A9A', '#D83A50');
    bloom(craft, 'peony', 28, -94, 0.49, '#FF8A9A', '#D83A50');
    leafy(craft, 'M-28 -88C-40 -78 -36 -68 -42 -58L-35 -56C-32 -68 -32 -76 -24 -86Z', '#2F9A66');
    // The same leaf as the one before, moved 24 to the right.
    leafy(craft, 'M-4 -88C-16 -78 -12 -68 -18 -58L-11 -56C-8 -68 -8 -76 0 -86Z', '#2F9A66');
  },
  // A wrapped scarf: the folds are stroked on the cloth, then the long end falls behind the near
  // cheek from under the knot's side. The beads follow the lower edge of the wrap, so changing
  // that curve means moving them too.
  30009: (craft) => {
    leafy(
      craft,
      'M-44 -66C-56 -104 -24 -132 8 -128C36 -126 46 -100 37 -78C24 -98 -6 -100 -22 -84C-32 -76 -36 -70 -44 -66Z',
      '#B84E2C',
    );
    craft.line(
      'M-46 -80C-34 -112 0 -122 34 -104M-42 -72C-30 -102 2 -110 38 -92M-44 -94C-30 -120 -2 -128 24 -118',
      '#D89056',
      1.4,
    );
    silk(craft, 'M-44 -70C-64 -50 -58 0 -76 44L-52 48C-42 10 -42 -30 -34 -66Z', {
      colour: '#D18360',
      trim: GOLD,
      hem: 2,
      edge: 2,
    });
    beads(
      craft,
      [
        [-30, -77],
        [-18, -86],
        [-4, -92],
        [10, -94],
        [23, -90],
        [33, -81],
      ],
      '#FFD45A',
      3.3,
      1.2,
    );
    craft.bead(12, -108, 6, '#2F9AA0', 1.8);
  },
  30010: (craft) => {
    // Listed in pairs from the outermost inwards, so the upright middle feathers overlap the
    // leaning ones. Width and eye follow the length: at 62 a feather is 13.64 wide with its bead
    // 45.88 up. The gold band comes afterwards and covers the roots at y -102.
    for (const [x, turn, length] of [
      [-16.8, -62, 46],
      [16.8, 58, 40],
      [-11.9, -38, 56],
      [11.9, 34, 50],
      [-5.6, -14, 62],
      [5.6, 12, 58],
    ] as const)
      turned(craft, x, -102, turn, () => {
        silk(craft, petal(length, length * 0.22), { colour: '#1E9ACB', light: 0.3, trim: GOLD, hem: 2, edge: 2 });
        craft.bead(0, -0.74 * length, 2.8, '#D8402A', 1);
      });
    silk(craft, 'M-36 -86C-20 -112 18 -114 34 -90Q2 -106 -36 -86Z', {
      colour: GOLD,
      light: 0.5,
      trim: '#FFE08A',
      hem: 1.6,
      edge: 1.8,
      plain: true,
    });
    beads(
      craft,
      [
        [-20, -97],
        [-4, -103],
        [25, -97],
      ],
      '#D8402A',
      3,
      1,
    );
    craft.bead(12, -103, 3, '#FFFBEF', 1);
  },
  30011: (craft) => {
    for (const [x, y, size, turn] of [
      [-54, -84, 0.59, -162],
      [-40, -104, 0.69, -120],
      [-22, -112, 0.49, -66],
      [-64, -98, 0.39, -192],
    ] as const)
      bloom(craft, 'crab', x, y, size, '#FFC2D2', '#E0506E', turn);
    leafy(craft, 'M-70 -76C-82 -74 -88 -64 -84 -56C-76 -58 -70 -66 -70 -76Z', '#6E9A5A');
  },
  30012: (craft) => {
    silk(craft, 'M-44 -86L-30 -112L-12 -106L-26 -84Z', { colour: GOLD, light: 0.5, trim: '#D8402A', edge: 1.8, plain: true });
    bow(craft, -36, -104, 40, 0.9, '#E0302A');
    leafy(craft, 'M-38 -78C-20 -104 18 -106 36 -80L35 -74C14 -96 -18 -94 -36 -70Z', '#C8281E');
    craft.bead(14, -93, 5, GOLD, 1.6);
  },
  30013: (craft) => {
    // A coil of hair at the ear, drawn here and not as a pile. Its two colours repeat the black
    // pair of TINTS in womanhair.ts, so a change of that tint has to be made here as well.
    leafy(craft, oval(-42, -44, 18, 20), '#20100D', 0.07);
    craft.line('M-54 -44C-54 -62 -30 -62 -30 -44C-30 -32 -46 -30 -48 -42C-48 -50 -38 -50 -37 -44', '#B07C46', 0.9);
    pin(craft, -66, -34, -20, 40, '#A8683A');
    for (const turn of [150, 185, 215]) blade(craft, -64, -34, turn, 24, 6, '#8FB05A');
  },
  30014: (craft) => {
    // A fan of three about -92 degrees, so it spreads sideways from the near temple. Each vein is
    // drawn under the same turn and stops at 0.86 of the length, short of the tip.
    for (const [turn, length] of [
      [-116, 42],
      [-92, 46],
      [-68, 38],
    ] as const) {
      blade(craft, -28, -52, turn, length, 11, '#8FE0DC');
      turned(craft, -28, -52, turn, () => craft.line(`M0 0L0 ${-0.86 * length}`, '#FFFFFF', 1));
    }
    beads(
      craft,
      [
        [-22, -88, 3],
        [-12, -96, 3.6],
        [0, -101, 4.4],
        [13, -102, 6],
        [24, -96, 4],
        [31, -86, 3],
      ],
      '#FFFDF6',
      4,
      1.2,
    );
    // Hangs from the largest pearl: its point at y -96 is 6 below that pearl's centre at -102.
    craft.fill('M13 -96C17 -88 15 -84 13 -84C11 -84 9 -88 13 -96Z', '#3CB0B0');
  },
  30015: (craft) => {
    leafy(craft, 'M-41 -62C-44 -96 -18 -112 8 -110C28 -108 38 -94 36 -76C18 -96 -12 -92 -28 -72Z', '#C8382A', 0.25);
    for (const [x, y] of [
      [-30, -84],
      [-14, -98],
      [4, -102],
      [22, -96],
    ] as const)
      punch(craft, 'plum', { x, y, size: 0.23 }, THREAD, '#C8382A');
    leafy(craft, 'M-38 -70C-56 -72 -66 -62 -72 -50L-62 -44C-56 -54 -48 -60 -36 -62Z', '#C8382A');
    // Outer blades first and the middle one last, so it lies on top. The shared -10 tilts the
    // whole fan, which then spans -66 to 46 degrees from one root.
    for (const turn of [-56, 56, -28, 28, 0]) blade(craft, -19, -112, turn - 10, 27, 7, '#7E8288', 0.4);
  },
  30016: (craft) => {
    silk(craft, 'M-26 -112C-22 -86 26 -86 32 -114C24 -98 -16 -98 -26 -112Z', { colour: GOLD, light: 0.5, edge: 2, plain: true });
    craft.bead(4, -106, 5, '#D84C6C', 1.6);
    beads(
      craft,
      [
        [-30, -78],
        [-20, -88],
        [-8, -94],
        [26, -90],
        [33, -78],
      ],
      '#FFD45A',
      2.8,
      1,
    );
  },
  30017: (craft) => {
    bloom(craft, 'peony', -32, -80, 0.64, '#FFB0C4', '#EE6E8C');
    leafy(craft, 'M-46 -78C-58 -84 -66 -74 -64 -64C-54 -62 -48 -68 -46 -78Z', '#5EAE6E');
  },
  30018: (craft) => {
    // Two shallow bands centred near x -28 and 30, which is where womanhair.ts puts the two coils
    // of its buns.
    craft.line('M-42 -97Q-28 -92 -15 -97M16 -97Q30 -92 43 -97', '#EE8E48', 4.4);
    bloom(craft, 'plum', -20, -88, 0.34, '#FFF8E6', '#EE8E48');
  },
  30019: (craft) => {
    cord(craft, 'M-40 -92C-60 -150 -34 -176 2 -176C38 -176 60 -150 38 -92', '#EBD58A', 3.8, 1.3);
    // Each entry is x, y, radius and the sideways shift of the shadow; 99 is a marker for the full
    // moon, not a distance.
    const moons = [
      [-44.2, -136.8, 9, -5],
      [-35.6, -156.4, 9.6, -4],
      [-19.4, -170.1, 10, -3],
      [1, -175, 14, 99],
      [21.5, -170.1, 10, 3],
      [37.6, -156.4, 9.6, 4],
      [46.2, -136.8, 9, 5],
    ] as const;
    // Three discs make a moon: dark rim, light face, and a shadow pushed aside by wane. Negative
    // shifts on the left and positive ones on the right turn the lit parts towards the middle. A
    // shift of 5 at radius 9 leaves 5.8 lit, a shift of 3 at radius 10 leaves 3.8.
    for (const [x, y, radius, wane] of moons) {
      craft.fill(oval(x, y, radius), '#2A120A');
      craft.fill(oval(x, y, radius - 2), '#FFF4C4');
      if (wane !== 99) craft.fill(oval(x + wane, y, radius - 2.8), '#2A2F74');
    }
    punch(craft, 'star', { x: 1, y: -142, size: 0.65 }, '#FFF2B8', GOLD);
    silk(craft, 'M-36 -88C-18 -112 20 -112 34 -90Q0 -106 -36 -88Z', { colour: GOLD, light: 0.5, edge: 2, plain: true });
    craft.bead(8, -102, 4.4, '#8E86D8', 1.4);
  },
  30020: (craft) => {
    bloom(craft, 'plum', -24, -96, 0.49, '#FFFFFF', '#8FB0C8');
    bloom(craft, 'plum', -38, -84, 0.36, '#FFFFFF', '#8FB0C8');
    pin(craft, -10, -112, -14, 42, '#BFE0CC');
  },
  30021: (craft) => {
    // The cloth is nearly white already, so it passes a light of 0.02; the vines are punched on
    // before the hanging end is added.
    leafy(
      craft,
      'M-43 -60C-50 -98 -20 -114 8 -112C28 -110 38 -96 36 -80C20 -98 -8 -96 -24 -80C-32 -72 -36 -66 -43 -60Z',
      '#FCF6E4',
      0.02,
    );
    punch(craft, 'vine', { x: -26, y: -88, size: 0.45, turn: -30 }, '#E9B83A', '#6E9A4A');
    punch(craft, 'vine', { x: 6, y: -102, size: 0.45, turn: 10 }, '#E9B83A', '#6E9A4A');
    leafy(craft, 'M-42 -62C-56 -50 -50 -30 -58 -14L-46 -12C-40 -28 -42 -44 -34 -56Z', '#FCF6E4', 0.02);
  },
  30022: (craft) => {
    bloom(craft, 'peony', -8, -118, 1.03, '#FFA0BE', '#E4507E');
    leafy(craft, 'M12 -116C22 -124 34 -118 36 -106C26 -104 16 -106 12 -116Z', '#6E9A5A');
    pin(craft, -34, -132, -24, 56);
    comb(craft, 16, -98, 12, 11);
  },
  30023: (craft) => {
    leafy(
      craft,
      'M-44 10C-68 -30 -60 -104 -20 -122C14 -134 44 -112 43 -76C34 -98 18 -104 2 -102C-26 -96 -34 -60 -30 -16Z',
      '#35445E',
      0.14,
    );
    // Ten tufts follow the inner edge of the hood from the near jaw up and over to the far temple.
    // They must stay in step with that curve, since they cover it.
    fur(
      craft,
      [
        [-34, -8, 8],
        [-35, -24, 8.4],
        [-35, -41, 8.6],
        [-32, -58, 8.6],
        [-26, -74, 8.8],
        [-16, -88, 8.8],
        [-2, -98, 8.8],
        [14, -101, 8.4],
        [28, -95, 8],
        [38, -83, 7],
      ],
      '#F7EEDC',
    );
  },
  30024: (craft) => {
    for (const [x, y, turn, colour] of [
      [-32, -92, -50, '#E08A2E'],
      [-18, -104, -20, '#C8501E'],
      [-42, -76, -80, '#D8A83A'],
    ] as const)
      turned(craft, x, y, turn, () => {
        leafy(craft, 'M0 8C-14 4 -16 -8 -8 -10C-8 -20 8 -20 8 -10C16 -8 14 4 0 8Z', colour);
        craft.line('M0 6L0 -12M0 2L-8 -5M0 2L8 -5', '#FFE8B4', 0.9);
      });
    pin(craft, -4, -106, -10, 34);
    // Stroking an oval instead of filling it leaves an open ring.
    craft.line(oval(34, -113, 5), GOLD, 2.4);
  },
  30025: (craft) => {
    // Three prongs with the tallest in the middle, each shaped from its length, with a stone
    // halfway up. Their feet at y -106 disappear behind the comb, which is drawn afterwards and
    // arches to about -117.6.
    for (const [x, turn, length] of [
      [-14, -30, 34],
      [0, -4, 42],
      [14, 22, 34],
    ] as const)
      turned(craft, x, -106, turn, () => {
        silk(craft, `M-5 0C-14 ${-0.4 * length} -8 ${-0.8 * length} 0 ${-length}C8 ${-0.8 * length} 14 ${-0.4 * length} 5 0Z`, {
          colour: GOLD,
          light: 0.5,
          edge: 2,
          plain: true,
        });
        craft.bead(0, -length / 2, 3.4, '#D8402A', 1.2);
      });
    comb(craft, 0, -102, 0, 26);
    craft.line('M10 -95C-4 -90 -20 -70 -20 -30', '#E9E0D0', 2.4);
  },
  30026: (craft) => {
    for (const [x, turn] of [
      [-24, -58],
      [30, 48],
    ] as const)
      turned(craft, x, -98, turn, () => {
        leafy(craft, 'M0 0C-14 -10 -18 -26 -12 -36Q-6 -28 0 -38Q6 -28 12 -34C18 -24 12 -10 0 0Z', '#FF8A4A', 0.4);
        craft.line('M0 -2L-8 -28M0 -2L0 -30M0 -2L8 -27', '#FFF6E0', 1.1);
      });
    beads(
      craft,
      [
        [-22, -96, 5],
        [28, -96, 4.4],
      ],
      '#FFFDF6',
      5,
      1.6,
    );
  },
  30027: (craft) => {
    leafy(craft, 'M-46 -84L-32 -110L-16 -104L-28 -82Z', '#C4262C', 0.25);
    pin(craft, -58, -88, -26, 62, '#C9D2D8');
    pin(craft, -56, -100, -8, 58, '#C9D2D8');
  },
  30028: (craft) => {
    silk(craft, 'M-40 -84C-24 -122 24 -124 38 -88C18 -104 -20 -104 -40 -84Z', {
      colour: '#7ACBD2',
      light: 0.3,
      trim: GOLD,
      hem: 2.6,
      edge: 2,
    });
    beads(
      craft,
      [
        [-36, -96, 7],
        [-14, -123, 8.6],
        [18, -122, 8.4],
        [38, -96, 6.6],
      ],
      '#FFFDF6',
      7,
      1.8,
    );
    // The pink row is set between the pearls and painted after them, so it lies on top where they
    // touch; the small red beads then run along the lower part of the crown.
    beads(
      craft,
      [
        [-28, -112, 8],
        [2, -127, 9],
        [30, -110, 7.6],
      ],
      '#FF9AB4',
      7,
      1.8,
    );
    beads(
      craft,
      [
        [-22, -101],
        [-6, -107],
        [10, -107],
        [24, -101],
      ],
      '#D8402A',
      2.8,
      1,
    );
  },
};

/**
 * An id without an entry draws nothing, so a woman with bare hair needs no empty routine.
 */
export const paintJewels = (craft: Craft, { id }: Woman): void => JEWELS[id]?.(craft);

/**
 * Hangs down from the origin, 0 0 being where it meets the ear. Only the first of her bead colours
 * is used; paintDrops uses the second as well.
 */
export function paintEarring(craft: Craft, { beads: [ear] }: Woman): void {
  craft.line('M0 0L0 4', GOLD, 0.9);
  craft.bead(0, 1.2, 1.15, GOLD, 0.8);
  craft.bead(0, 5.1, 1.7, ear, 1);
}

/** Two strings that hang from a pin. */
export function paintDrops(craft: Craft, { beads: [ear, drop] }: Woman): void {
  craft.bead(0, 0, 1.7, GOLD, 0.7);
  // The end colours are crossed over from the order of her beads: the short string ends in the
  // second colour, the long one in the first.
  for (const [x, count, end] of [
    [-1.9, 3, drop],
    [1.9, 5, ear],
  ] as const) {
    // Lengths follow the count: 3 beads sit at 2, 3.8 and 5.6 on a string ending at 6.6, with the
    // coloured bead at 8.2. With 5 beads the string ends at 10.2 and the coloured bead hangs at
    // 11.8.
    craft.line(`M${x} 1.2L${x} ${1.2 + count * 1.8}`, GOLD, 0.9);
    beads(
      craft,
      Array.from({ length: count }, (_, i) => [x, 2 + 1.8 * i] as const),
      '#FFE08A',
      0.78,
      0.7,
    );
    craft.bead(x, 2.8 + count * 1.8, 1.1, end, 0.9);
  }
}
