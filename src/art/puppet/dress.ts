/*
 * Paints bodies and clothes to the measures of a named build. A part made with sewn looks up its
 * wearer in BUILDS, scales its box by the part's measure and passes both on to cut, with the
 * wearer in the name so that two builds never share a picture. Paths mostly go through the sized
 * function, while beads, flowers, curls and line widths keep their size. Shapes that follow the
 * belly or the bent back are worked out by hand, since those two are units and not factors. Hands,
 * sash ends and wide sleeves use cut directly and are the same for everyone.
 */
import { BUILDS, type Build, type BuildName, stretch } from './builds';
import { type Box, type Craft, cut, GOLD, INK, LIT, mix, type View } from './craft';
import type { Pattern } from './patterns';

// Bodies and clothes. Every part is drawn for the common body and cut to the measures of whoever wears it.

const BOOT = '#2B1714';
const SOLE = '#F1E7D2';
const LINEN = '#E9DDC2';
/** Colour of the light in the openwork of armour: cream would make red armour look pink. */
const BRASS = '#F2C468';
/**
 * Space around a scaled box for shadow and cut edge. It is added after scaling, because neither of
 * them grows with the build.
 */
const MARGIN = 8;

type Word = string | number | boolean;
/**
 * Takes a path of absolute coordinate pairs only. The scaling treats numbers alternately as x and
 * y, so a command such as H, V or A would swap the axes for the rest of the path.
 */
type Fit = (shape: string) => string;

/** The measures that count for this part: across and down. */
const trunkOf = ({ wide, high }: Build) => [wide, high] as const;
/**
 * Build lists length before width, but a measure returns across before down, so the two swap
 * places: the giant's arm of [1.16, 1.42] gives [1.42, 1.16].
 */
const armOf = ({ arm: [long, wide] }: Build) => [wide, long] as const;
const legOf = ({ leg: [long, wide] }: Build) => [wide, long] as const;
/**
 * Feet take on only 40 percent of a leg's extra width: 1.42 becomes about 1.17. Their height stays
 * at 1, because the 14 units from ankle to sole are the same for every build in jointsOf.
 */
const footOf = ({ leg: [, wide] }: Build) => [0.6 + 0.4 * wide, 1] as const;
/**
 * Skirts follow the length of the legs only in part: legs of 0.78 give 0.868, legs of 1.2 give
 * 1.12.
 */
const plateOf = ({ wide, leg: [long] }: Build) => [wide, 0.4 + 0.6 * long] as const;

/** Declares a part that is cut to a body's measures. `box` holds its shapes on the common body. */
function sewn<Args extends readonly Word[]>(
  name: string,
  [left, top, right, bottom]: Box,
  measure: (build: Build) => readonly [across: number, down: number],
  paint: (craft: Craft, sized: Fit, build: Build, ...args: Args) => void,
) {
  // Each call builds a fresh SkinPart, and the key tells equal ones apart from different ones.
  // Anything else that a painting depends on has to be among args.
  return (view: View, wearer: BuildName, ...args: Args) => {
    const build = BUILDS[wearer];
    const [across, down] = measure(build);
    const { belly, bent } = build;
    // The comparison is by identity: only parts that pass trunkOf itself get the extra room, not
    // those with a function of their own, like hem. The factor 1.3 lies just above the 1.25 by
    // which the trunk's outline pushes out the belly. A stout body with belly 18 gets 23.4 more on
    // the right; a negative belly counts as 0, so it can't shrink the box.
    const room = measure === trunkOf ? [Math.max(0, bent), Math.max(0, belly * 1.3)] : [0, 0];
    const box = [
      left * across - MARGIN - room[0],
      top * down - MARGIN,
      right * across + MARGIN + room[1],
      bottom * down + MARGIN,
    ] as const;
    const sized = (shape: string) => stretch(shape, across, down);
    return cut<Args>(`${name}/${wearer}`, box, (craft, ...own) => paint(craft, sized, build, ...own))(view, ...args);
  };
}

/** The trunk's outline, with the bent back and the belly that its owner has. */
function outline({ wide: w, high: h, belly, bent }: Build): string {
  // The result is already in final units and must not go through sized, which would widen it a
  // second time and also scale belly and bend. For the elder, the back lies at -24 * 0.94 - 14 =
  // -36.56, against -24 on the common body.
  const back = -24 * w - bent;
  const chest = 30 * w;
  return [
    `M ${-21 * w} 5 C ${-22 * w} ${-20 * h} ${back + 2} ${-38 * h} ${back} ${-60 * h}`,
    `C ${back - 2} ${-76 * h} ${-18 * w - 0.4 * bent} ${-88 * h} ${-4 + 0.6 * bent} ${-89 * h}`,
    `L ${13 + 0.7 * bent} ${-88 * h} C ${chest - 4} ${-86 * h} ${chest + 3} ${-74 * h} ${chest} ${-60 * h}`,
    `C ${chest + 0.9 * belly} ${-46 * h} ${26 * w + 1.25 * belly} ${-24 * h} ${25 * w + 0.5 * belly} 5 Z`,
  ].join(' ');
}

export const trunk = sewn(
  'trunk',
  [-27, -90, 34, 6],
  trunkOf,
  (craft, _sized, build, main: string, pattern: Pattern, armour: boolean) => {
    // The lit colour shows only in the openwork of the pattern; the leather itself stays main.
    craft.piece(outline(build), { colour: main, pattern, lit: armour ? BRASS : LIT, dark: 0.25 });
  },
);

export const bareTrunk = sewn('baretrunk', [-27, -90, 34, 6], trunkOf, (craft, sized, build, skin: string) => {
  craft.piece(outline(build), { colour: skin, light: 0.13, dark: 0.14 });
  const crease = mix(skin, INK, 0.55);
  craft.line(sized('M 10 -58 C 16 -48 26 -48 29 -54'), crease, 1.5);
  // The small mark rides on the belly: on the stout body it moves from x 14 to 14 * 1.44 + 0.6 *
  // 18 = 30.96.
  const [x, y] = [14 * build.wide + 0.6 * build.belly, -24 * build.high];
  craft.line(`M ${x} ${y} L ${x + 5} ${y + 3}`, crease, 1.5);
});

/** Cloud collar, and the round mirror over the heart that shows when the arm is raised. */
export const collar = sewn('collar', [-22, -95, 30, -36], trunkOf, (craft, _sized, { wide, high, bent }, second: string) => {
  // The collar takes only 60 percent of a body's extra width, and its height isn't stretched at
  // all, so that its scallops keep their form.
  const across = 0.4 + 0.6 * wide;
  // Instead of stretching, the collar moves with the neck, whose height in jointsOf also goes by
  // 86 * high. For the elder, high 0.86 and bent 14 shift it 5.6 forward and 12.04 + 5.6 = 17.64
  // down.
  craft.brush.translate(bent * 0.4, -86 * (high - 1) + bent * 0.4);
  craft.bead(14 * across, -48, 9.5, GOLD, craft.edge);
  craft.bead(14 * across, -48, 6, '#F3E6C8', 1.2);
  craft.piece(
    stretch(
      'M -15 -90 Q -2 -97 10 -92 Q 17 -94 22 -87 Q 29 -80 24 -73 Q 19 -68 21 -61 Q 13 -57 8 -64 Q 2 -56 -4 -64 Q -12 -61 -13 -70 Q -21 -74 -19 -82 Q -18 -88 -15 -90 Z',
      across,
      1,
    ),
    { colour: second, trim: GOLD, band: 2.4, dark: 0.15 },
  );
  craft.curl(8 * across, -77, 4, LIT);
});

/** Crossed silk collar of those who wear no armour. */
export const lapels = sewn('lapels', [-17, -93, 26, -17], trunkOf, (craft, sized, { bent }, main: string, trim: string) => {
  // The same 0.6 * bent moves the back of the neck in the trunk's outline, so the lapels stay on
  // it when the body stoops.
  craft.brush.translate(0.6 * bent, 0);
  craft.piece(sized('M -8 -90 L 14 -92 L 22 -82 L 6 -48 L -10 -30 L -10 -44 L 6 -66 Z'), {
    colour: '#F3E6C8',
    dark: 0.08,
    edge: 1.3,
  });
  craft.piece(sized('M -12 -91 L -3 -92 L 10 -70 L 18 -88 L 25 -84 L 12 -56 L -8 -18 L -16 -24 L 2 -58 Z'), {
    colour: trim,
    edge: 1.4,
    dark: 0.15,
  });
  craft.line(sized('M -7 -88 L 6 -66 M 20 -82 L 8 -58 L -10 -24'), mix(main, LIT, 0.6), 0.9);
});

/** Belt plates over armour, a silk sash over everything else; the buckle sits on the belly. */
export const sash = sewn(
  'sash',
  [-26, -15, 30, 12],
  trunkOf,
  (craft, _sized, { wide, belly }, colour: string, plated: boolean) => {
    // The front edge follows the belly: 27 * 1.44 + 0.7 * 18 = 51.48 on the stout body. The strip
    // and the buckle are placed from it.
    const front = 27 * wide + 0.7 * belly;
    craft.piece(`M ${-24 * wide} -8 L ${front} -9 L ${front + 1} 8 L ${-25 * wide} 8 Z`, {
      colour: plated ? GOLD : colour,
      dark: 0.2,
    });
    const [left, right] = [-22 * wide, front - 2];
    if (plated)
      craft.piece(`M ${left} -4.5 L ${right} -5 L ${right + 1} 4.5 L ${left} 4.5 Z`, {
        colour: '#8A1E14',
        shadow: false,
        edge: 1.1,
      });
    else craft.line(`M ${left} -2 L ${right} -3 M ${left} 3 L ${right} 2`, mix(colour, INK, 0.45), 1.1);
    // The buckle is drawn for a front at 27 and moved, not stretched, so it stays round. The shift
    // holds for whatever is painted after it, which is why the straps come first.
    craft.brush.translate(front - 27, 0);
    craft.piece('M 3 -8 C 5 -14 18 -15 23 -8 C 27 -1 24 9 14 11 C 4 11 0 2 3 -8 Z', { colour: GOLD, light: 0.5 });
    craft.flower(13.5, -1.5, 7, plated ? '#B5261A' : colour, '#FFE08A');
  },
);

export const sashEnds = cut('sashends', [-28, -8, 16, 66], (craft, accent: string) => {
  craft.piece('M -4 0 L 5 0 C 8 18 2 30 6 54 L -3 48 L -9 56 C -12 36 -4 20 -4 0 Z', {
    colour: accent,
    dark: 0.2,
    trim: GOLD,
    band: 1.6,
  });
  craft.piece('M -2 0 L 3 0 C -2 16 -8 26 -10 42 L -15 36 L -20 40 C -16 24 -8 14 -2 0 Z', {
    colour: mix(accent, LIT, 0.2),
    dark: 0.2,
  });
});

export const backSkirt = sewn(
  'backskirt',
  [-43, -3, 43, 72],
  plateOf,
  (craft, sized, _build, lining: string, pattern: Pattern, trim: string) => {
    // Shares plateOf with the front flaps, so back and front lengthen together.
    craft.piece(sized('M -21 -2 L 21 -2 L 42 57 Q 34 66 26 60 Q 13 71 0 62 Q -14 71 -26 60 Q -35 66 -42 57 Z'), {
      colour: lining,
      pattern,
      trim,
      band: 3.4,
    });
  },
);

/** One of the two armoured flaps before the thighs. */
export const plate = sewn(
  'plate',
  [-22, 0, 20, 74],
  plateOf,
  (craft, sized, { wide, leg }, main: string, pattern: Pattern, tassels: string) => {
    // Must equal the second value of plateOf. The tassels are placed by hand with it, since they
    // should move with the hem without being stretched: with legs of 1.2 it is 1.12, and the
    // middle tassel drops from 61 to 68.32.
    const down = 0.4 + 0.6 * leg[0];
    // The tassels are drawn before the plate, which then covers their upper ends. At battle size
    // and below they are left out.
    if (tassels && craft.size === 'full')
      for (const [x, y] of [
        [-15, 53],
        [-8, 59],
        [0, 61],
        [8, 59],
        [14, 52],
      ])
        craft.tassel(x * wide, y * down, 10, 5, tassels, 2.1);
    craft.piece(sized('M -17 2 L 14 2 C 18 20 20 38 14 52 C 7 64 -9 64 -15 52 C -21 38 -21 20 -17 2 Z'), {
      colour: main,
      pattern,
      lit: BRASS,
      trim: GOLD,
      band: 4,
    });
  },
);

/** Skirt of a jacket; its front hangs from the belly. */
export const hem = sewn(
  'hem',
  [-32, -1, 36, 47],
  (build) => [trunkOf(build)[0], 1],
  (craft, _sized, { wide: w, belly }, main: string, pattern: Pattern, trim: string) => {
    // The front scallops are fixed offsets from this point, so they keep their width and move out
    // with the belly, while the back scales with the body. On the stout body the front lies at
    // 46.44 and the hem's corner at 55.44. The depth is the same for every build.
    const front = 26 * w + 0.5 * belly;
    craft.piece(
      `M ${-21 * w} 0 L ${front} 0 L ${front + 9} 34 Q ${front - 8} 42 ${front - 20} 36 L ${front - 24} 22 L ${front - 28} 38 Q ${-14 * w} 46 ${-31 * w} 36 Z`,
      { colour: main, pattern, trim, band: 3 },
    );
  },
);

/** Long back of a coat. */
export const tail = sewn(
  'tail',
  [-55, -5, 27, 102],
  ({ wide, leg: [long] }) => [wide, long],
  (craft, sized, _build, main: string, pattern: Pattern, trim: string) => {
    // Unlike the flaps, the coat's back follows the legs in full: at 1.2 its lowest control point
    // goes from 104 to 124.8.
    craft.piece(sized('M -22 -4 L 20 -4 L 26 60 Q 10 70 -4 64 L -10 92 Q -30 104 -54 94 C -42 62 -28 30 -22 -4 Z'), {
      colour: main,
      pattern,
      trim,
      band: 3.4,
    });
  },
);

/** Long robe; replaces skirts and legs down to the ankles. */
export const gown = sewn(
  'gown',
  [-47, -3, 42, 108],
  ({ wide, leg: [long] }) => [wide, 0.125 + 0.875 * long],
  (craft, sized, _build, main: string, deep: string, pattern: Pattern, trim: string) => {
    // The downward factor of 0.125 + 0.875 * long equals jointsOf's tall divided by its common
    // value of 112, as (98 * long + 14) / 112. So the hem keeps the same share of the way from
    // hips to ground: with the elder's legs of 0.82 the factor is 0.8425, and the middle of the
    // hem goes from 101.6 to about 85.6. If the leg lengths or ANKLE change, this factor has to
    // change too.
    craft.piece(
      sized(
        'M -20 -2.2 L 20 -2.2 C 27 33.1 33 68.5 41 97.2 Q 20 104.9 0 101.6 Q -24 107.1 -46 97.2 C -35 66.3 -26 33.1 -20 -2.2 Z',
      ),
      { colour: main, pattern, trim, dark: 0.5 },
    );
    craft.line(sized('M -8 13.3 L -18 92.8 M 4 44.2 L 3 95 M 24 33.1 L 30 90.5'), deep, 1.1);
    craft.piece(sized('M 3 0 L 15 0 L 20 79.5 L 13 88.3 L 5 81.7 Z'), {
      colour: trim,
      trim: GOLD,
      band: 1.8,
      dark: 0.25,
      edge: 1.4,
    });
  },
);

/** Leather apron with a pocket. */
export const apron = sewn('apron', [-9, -60, 32, 72], trunkOf, (craft, sized, { belly }, second: string) => {
  const leather = mix(second, '#5A3222', 0.5);
  // Moves the whole apron out by the same 0.7 * belly as the sash's front, 12.6 units on the stout
  // body, so the two stay in line.
  craft.brush.translate(0.7 * belly, 0);
  craft.piece(sized('M 2 -58 L 27 -56 C 30 -30 28 0 27 10 L 30 62 Q 14 74 -8 64 L -6 4 Z'), {
    colour: leather,
    dark: 0.3,
    trim: mix(leather, INK, 0.5),
    band: 2.6,
  });
  craft.piece(sized('M 6 18 L 22 18 L 20 36 L 8 36 Z'), { colour: mix(leather, LIT, 0.2), shadow: false, edge: 1.3 });
});

/** Wooden beads on a bare chest. */
export const beads = sewn('beads', [-22, -82, 30, -48], trunkOf, (craft, _sized, { wide, high }, accent: string) => {
  for (let i = 0; i < 9; i++) {
    // Runs from 10 to 170 degrees in steps of 20, from the front round to the back. With y
    // downward, 90 degrees is the lowest point, so the fifth bead, the gold one, hangs in the
    // middle.
    const angle = ((i - 4) * 20 + 90) * (Math.PI / 180);
    craft.bead((4 + Math.cos(angle) * 21) * wide, (-80 + Math.sin(angle) * 28) * high, 5, i === 4 ? GOLD : accent, 1.4);
  }
});

/** Two layers of straw against the rain. */
export const strawCape = sewn('strawcape', [-51, -89, 35, 49], trunkOf, (craft, _sized, { wide, high, bent }) => {
  const layer = (top: number, foot: number, left: number, right: number, colour: string) => {
    // The ends run from right to left because the outline arrives from the top right; the other
    // way round it would cross itself. Odd points are notches 13 above foot, even ones hang 1, 7,
    // 5 or 3 below it in turn, which looks ragged yet comes out the same each time.
    const ends = Array.from({ length: 25 }, (_, i) => {
      const x = right + ((left - right) * i) / 24;
      return `${(x * wide).toFixed(1)} ${i % 2 ? foot - 13 : foot + 1 + ((i * 7) % 8)}`;
    });
    craft.piece(`M ${-16 * wide - bent} ${top * high} L ${18 * wide} ${top * high} L ${ends.join(' L ')} Z`, {
      colour,
      dark: 0.3,
    });
    let stalks = '';
    for (let i = 0; i < 8; i++)
      stalks += `M ${(-11 + i * 3.6) * wide - bent * (1 - i / 8)} ${(top + 4) * high} L ${(left + 9 + (right - left - 18) * (i / 7)) * wide} ${foot - 12} `;
    craft.line(stalks, '#7A5420', 1);
  };
  // The long lower layer goes first, so that the short upper one laps over its top.
  layer(-70, 40, -50, 34, '#B98A3E');
  layer(-88, -14, -45, 29, '#D2A655');
});

/** A pelt round the shoulders. */
export const mantle = sewn('mantle', [-35, -98, 37, -42], trunkOf, (craft, sized) => {
  // Odd points lie 18 percent further out, which makes the ragged rim. The count of 28 and the
  // step of a fourteenth of pi belong together, as they close exactly one turn; the count must
  // also be even, or two points of the same kind would meet at the seam.
  const tufts = Array.from({ length: 28 }, (_, i) => {
    const [angle, far] = [(i * Math.PI) / 14, i % 2 ? 1.18 : 1];
    return `${(1 + Math.cos(angle) * 30.3 * far).toFixed(1)} ${(-70 + Math.sin(angle) * 23 * far).toFixed(1)}`;
  });
  craft.piece(sized(`M ${tufts.join(' L ')} Z`), { colour: '#8A5A30', dark: 0.4 });
  let hairs = '';
  // The remainder by 3 staggers the hairs over three rows, so they don't line up.
  for (let i = 0; i < 8; i++) hairs += `M ${-26 + i * 7} ${[-74, -68, -62][i % 3]} L ${-24 + i * 7} ${[-63, -57, -51][i % 3]} `;
  craft.line(sized(hairs), '#5A361D', 1.3);
});

/** The shoulder's plate; spikes grow on it over scale armour. */
export const pauldron = sewn(
  'pauldron',
  [-25, -31, 26, 23],
  ({ wide }) => [0.5 + 0.5 * wide, 0.5 + 0.5 * wide],
  (craft, sized, _build, rim: string, mark: string, spikes: boolean) => {
    // The spikes come before the plate, which hides their bases.
    if (spikes)
      for (const shape of ['M -14 -12 L -24 -30 L -8 -22 Z', 'M 0 -17 L -1 -35 L 11 -21 Z', 'M 12 -10 L 25 -22 L 22 -4 Z'])
        craft.piece(sized(shape), { colour: '#E8D2A0', light: 0.2, edge: 1.5 });
    craft.piece(sized('M -17 -8 C -13 -20 6 -22 13 -10 C 19 2 13 18 4 22 C -2 20 -3 14 -9 12 C -17 10 -20 1 -17 -8 Z'), {
      colour: GOLD,
      trim: rim,
      band: 3.8,
      light: 0.45,
    });
    craft.curl(0, -1, 5.6, mark, false, 2);
  },
);

/** Upper arm in a short silk sleeve with a white welt and the elbow's rivet. */
export const upperArm = sewn(
  'upperarm',
  [-11, -10, 11, 48],
  armOf,
  (craft, sized, { arm: [long] }, main: string, welt: string) => {
    craft.piece(sized('M -11 0 C -11 -13 11 -13 11 0 L 11 37 C 9 51 -9 51 -11 37 Z'), {
      colour: main,
      trim: welt,
      band: 2,
      dark: 0.2,
    });
    craft.flower(0, 22 * long, 6.4, LIT, GOLD);
    // 39 * long is the upper arm's length in jointsOf, so the rivet marks the elbow on any build:
    // 45.24 on the giant.
    craft.bead(0, 39 * long, 2.5, GOLD, 1.2);
  },
);

export const bareUpperArm = sewn('bareupperarm', [-13, -11, 14, 47], armOf, (craft, sized, { arm: [long] }, skin: string) => {
  craft.piece(sized('M -10 0 C -12 -14 12 -14 11 0 C 14 14 12 26 8 38 C 6 50 -7 50 -8 38 C -13 26 -13 12 -10 0 Z'), {
    colour: skin,
    light: 0.13,
    dark: 0.2,
  });
  craft.line(sized('M 6 8 C 9 16 8 24 4 30'), mix(skin, INK, 0.5), 1.3);
  craft.bead(0, 39 * long, 2.5, GOLD, 1.2);
});

/** Armoured cuff. */
export const vambrace = sewn('vambrace', [-13, -7, 13, 37], armOf, (craft, sized, _build, deep: string) => {
  // The cuff ends at 36, the common forearm's length in builds.ts, and armOf stretches both alike,
  // so it meets the wrist.
  craft.piece(sized('M -8 -4 Q 0 -8 8 -4 L 8.5 20 L 12.5 36 L -12.5 36 L -8.5 20 Z'), {
    colour: deep,
    trim: GOLD,
    band: 2.6,
    light: 0.15,
  });
  craft.line(sized('M -5 12 L 5 12 M -5.5 18 L 5.5 18'), GOLD, 2);
});

/** Bare forearm, with a leather band at the wrist unless a wide sleeve hides it. */
export const forearm = sewn('forearm', [-10, -7, 10, 38], armOf, (craft, sized, _build, skin: string, banded: boolean) => {
  craft.piece(sized('M -8 -4 Q 0 -9 8 -4 C 10 8 8 24 6 37 L -6 37 C -10 24 -11 8 -8 -4 Z'), {
    colour: skin,
    light: 0.1,
    dark: 0.14,
  });
  if (banded)
    craft.piece(sized('M -7 25 L 7.4 25 L 6.6 36 L -6.6 36 Z'), {
      colour: '#7A2A16',
      trim: GOLD,
      band: 1.4,
      edge: 1.3,
      shadow: false,
    });
});

/**
 * Its name, box and arguments match those of the fist in body.ts, and so does its key. The two
 * paintings must stay identical, since a key stands for a single picture; the same holds for palm
 * and sleeve.
 */
export const fist = cut('fist', [-16, -8, 16, 24], (craft, skin: string) => {
  craft.piece('M -6 -2 C -10 4 -10 14 -3 16 C 5 18 10 13 9 5 L 7 -2 Z', { colour: skin, dark: 0.08, light: 0.1, edge: 1.6 });
  craft.line('M -3 15 L -2 9 M 1 16 L 2 9.5 M 5 14.5 L 5.5 9', INK, 0.9);
});

export const palm = cut('palm', [-16, -8, 20, 32], (craft, skin: string) => {
  craft.piece(
    'M -6 -2 C -8 4 -7 8 -5 11 L -4 22 C -3 25 -1 24 -1 21 L 0 14 L 2 23 C 3 26 5 25 5 22 L 4 13 L 8 19 C 10 21 12 19 10 16 L 7 8 L 6 -2 Z',
    { colour: skin, dark: 0.08, light: 0.1, edge: 1.5 },
  );
});

/**
 * Boots and baggy give the same shin. The baggy cut shows on the thigh, which has a flag of its
 * own, so a caller has to keep the two in step.
 */
export type Legs = 'boots' | 'wrapped' | 'baggy' | 'bare';

export const thigh = sewn('thigh', [-20, -10, 20, 62], legOf, (craft, sized, _build, colour: string, baggy: boolean) => {
  // Both cuts reach below the knee, which lies at 50 on the common leg, and overlap the top of the
  // shin, so that a bent knee leaves no gap.
  if (!baggy) return craft.piece(sized('M -13 -8 L 13 -8 L 11 50 Q 0 60 -11 50 Z'), { colour, light: 0.12, dark: 0.22 });
  craft.piece(sized('M -14 -8 L 13 -8 C 22 14 22 44 12 56 Q 0 62 -13 56 C -22 42 -22 14 -14 -8 Z'), {
    colour,
    light: 0.12,
    dark: 0.22,
  });
  craft.line(sized('M -7 6 C -11 24 -10 40 -6 52 M 5 8 C 10 24 9 40 5 52'), mix(colour, INK, 0.5), 1);
});

/**
 * What colour means depends on legs: the trim of a boot, the bindings over linen when wrapped, and
 * the skin itself when bare.
 */
export const shin = sewn('shin', [-12, -13, 12, 56], legOf, (craft, sized, { leg: [long] }, legs: Legs, colour: string) => {
  if (legs === 'boots' || legs === 'baggy') {
    craft.piece(sized('M -11 -6 Q 0 -13 12 -6 L 9.5 48 Q 0 55 -10 48 Z'), {
      colour: BOOT,
      light: 0.1,
      dark: 0.24,
      trim: colour,
      band: 2.2,
    });
    return craft.curl(0, 14 * long, 4.4, GOLD);
  }
  const wrapped = legs === 'wrapped';
  craft.piece(sized('M -9.5 -6 Q 0 -12 10 -6 C 11 14 8 30 7 48 Q 0 53 -7 48 C -12 30 -12 12 -9.5 -6 Z'), {
    colour: wrapped ? LINEN : colour,
    light: 0.1,
    dark: 0.24,
  });
  if (wrapped) craft.line(sized('M -10 6 L 10 12 M -10 16 L 9 22 M -9 26 L 8 32 M -8 36 L 7 42'), colour, 2.2);
});

/** Shoe with a white sole; the pivot is the ankle. */
export const shoe = sewn('shoe', [-13, -10, 31, 14], footOf, (craft, sized, _build, leather: string, trim: string) => {
  // The sole ends at 14, the ANKLE of builds.ts, so it touches the ground when the leg is
  // straight. The upper is painted second and covers the sole's top edge.
  craft.piece(sized('M -12 5 L 30 5 L 29 14 L -12 14 Z'), { colour: SOLE, light: 0.05, dark: 0.1 });
  craft.piece(sized('M -11 -9 L 10 -9 C 12 -3 16 -1 22 0 C 29 1 31 4 30 8 L -12 8 Z'), {
    colour: leather || BOOT,
    light: 0.1,
    trim,
    band: 1.3,
  });
});

export const bareFoot = sewn('barefoot', [-14, -10, 29, 14], footOf, (craft, sized, _build, skin: string) => {
  craft.piece(sized('M -9 -8 L 8 -9 C 12 -1 22 1 27 6 Q 29 12 25 13 L -11 13 Q -13 2 -9 -8 Z'), {
    colour: skin,
    light: 0.1,
    dark: 0.12,
  });
  craft.line(sized('M 20 12 L 20 7 M 24 12 L 24 8 M -2 13 L 12 -2'));
});

/**
 * Not cut to a build: the sleeve has one size, whoever wears it, and only the chosen shape and the
 * colours tell its pictures apart.
 */
const SLEEVES = {
  low: 'M -9 -8 Q 2 -14 10 -6 L 24 26 Q 24 44 10 50 Q -4 52 -14 44 Q -13 18 -9 -8 Z',
  level: 'M -9 -4 Q -6 -12 6 -11 L 34 -15 Q 41 -13 41 -6 L 40 26 Q 36 40 24 43 Q 10 42 4 33 Q -6 16 -9 -4 Z',
  raised: 'M 7 -34 Q 12 -36 13 -28 Q 22 -8 18 14 Q 13 34 2 41 Q -9 38 -10 24 Q -6 12 -8 0 Q -6 -18 7 -34 Z',
};
type SleeveShape = keyof typeof SLEEVES;

/** Wide sleeve, hanging straight down from the elbow whatever the arm does. */
export const sleeve = cut(
  'sleeve',
  [-24, -46, 52, 62],
  (craft, shape: SleeveShape, main: string, pattern: Pattern, trim: string) => {
    craft.piece(SLEEVES[shape], { colour: main, pattern, trim, band: 3.4, dark: 0.28 });
  },
);
