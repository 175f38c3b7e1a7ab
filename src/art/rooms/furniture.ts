/*
 * Draws furniture, trade goods and playthings with a leather-cutting pen, each as a function of
 * that pen and a tint, around its own middle. The caller has already moved and scaled the brush,
 * so the numbers are in the thing's own units. Later cuts cover earlier ones: the calls within a
 * drawing run from back to front, and that order is what hides rod ends, stems and seams. Colours
 * taken from the tint follow the room, fixed ones stay as they are. Small emblems are set on
 * larger things by shrinking them, and a few drawings reuse another one from here.
 */
import { fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, mix } from '../brush';
import { box, CREAM, disc, type Leather, type Motif, petals, SILK, STEEL, star, type Tint, twin, WOOD } from '../emblem/leather';
import { motifs } from '../emblem/motifs';

const LACQUER = '#6A2E20';
const BAMBOO = '#D8B878';

const board = (p: Leather, x: number, y: number, width: number, height: number, colour = LACQUER) =>
  p.cut(box(x, y, width, height, 1.5), colour);
/** A small thing on or in a larger one. */
const small = (p: Leather, t: Tint, kind: keyof typeof motifs, x: number, y: number, size: number, turn = 0) =>
  p.at(x, y, turn, size / 116, () => motifs[kind](p, t));

/** A case of boards with three shelves; `fill` lays something on each of them, from its floor up. */
function shelves(p: Leather, colour: string, fill: (floor: number, row: number) => void): void {
  // The dark back goes first, then the goods, then the boards over their feet. A floor is the top
  // of the board beneath it: rows 0 to 2 stand at -21, 14 and 49, the same heights that boards 1
  // to 3 get below, while board 0 closes the top. Change the step of 35 in both loops or the goods
  // will float.
  board(p, -38, -54, 76, 112, mix(colour, INK, 0.45));
  for (let row = 0; row < 3; row++) fill(-21 + row * 35, row);
  for (let row = 0; row < 4; row++) board(p, -38, -56 + row * 35, 76, 4.4, colour);
  for (const x of [-40, 35]) board(p, x, -56, 5, 114, colour);
  board(p, -44, -60, 88, 5.5, mix(colour, GOLD, 0.2));
}

/** A figure of the shadow play on its rods. */
function puppet(p: Leather, t: Tint): void {
  // The rods come first, so that the robe hides where they are fastened.
  p.line('M-2 14L-6 58M18 6L26 54', BAMBOO, 2.4);
  p.cut('M-14 -8L-34 -30L-22 -34L-8 -16Z', '#2F918A');
  p.cut('M-12 6L-18 40Q0 48 18 40L12 6Z', t.main, { trim: 3 });
  p.cut('M-15 -14Q0 -20 15 -14L12 12L-12 12Z', SILK, { trim: 2.4 });
  p.cut('M10 -12L30 -2L28 6L6 0Z', '#2F918A');
  p.cut(disc(2, -26, 10), '#FFF2D8');
  p.cut('M-10 -26Q-12 -44 4 -42Q18 -40 13 -30Q2 -36 -4 -20Z', GOLD);
  p.rivet(2, -46, 4, SILK);
  p.line('M6 -27L10 -27M-8 -4L8 -4M-8 3L8 3', INK, 1.8);
}

/**
 * What stands and hangs in the women's rooms, besides all that is an emblem: within 58 units each way, feet on the lower edge.
 * Whoever needs something else for a new room adds it here.
 */
export const furniture = {
  // ---- to put things on

  table(p, t) {
    // Multiplying x by side draws one leg and its mirror image. The same trick serves wherever a
    // loop runs over -1 and 1.
    for (const side of [-1, 1]) p.cut(`M${side * 44} 34L${side * 52} 58L${side * 42} 58L${side * 34} 34Z`, t.main);
    board(p, -42, 42, 84, 4, t.main);
    p.cut('M-50 30L50 30L46 37Q0 34 -46 37Z', mix(t.main, INK, 0.2));
    p.cut('M-60 23Q0 20 60 23L57 31L-57 31Z', mix(t.main, '#FFB070', 0.16));
    for (const x of [-30, 0, 30]) p.spiral(x, 34, 2.6, fade(GOLD, 0.8), 1);
  },
  slipshelf(p) {
    shelves(p, '#7A4A30', (floor) => {
      for (let i = 0; i < 5; i++) {
        // Five slips of 11 at steps of 13 reach from -32 to 31, which leaves room inside the case
        // from -38 to 38.
        p.cut(box(-32 + i * 13, floor - 14, 11, 14, 2), i % 2 ? BAMBOO : '#E6CB92');
        p.line(
          `M${-29 + i * 13} ${floor - 13}v12M${-25 + i * 13} ${floor - 13}v12M${-32 + i * 13} ${floor - 7}h11`,
          '#8A5A30',
          1,
        );
      }
    });
  },
  bookshelf(p) {
    const covers = ['#3E5A7A', '#8A2E26', '#4E6A5A', '#A8742C', '#5A3A5A'];
    shelves(p, '#5A3222', (floor, row) => {
      for (let i = 0; i < 9; i++) {
        // Heights run from 15 to 23. As 7 and 9 share no factor, the nine books of a row all
        // differ: the top row starts 15, 22, 20. Even the tallest stays below the next board,
        // since 35 - 4.4 leaves 30.6 between them.
        const high = 15 + ((i * 7 + row * 5) % 9);
        p.cut(box(-33 + i * 7.4, floor - high, 6.6, high, 0.8), covers[(i + row * 2) % 5]);
      }
    });
  },
  jarshelf(p, t) {
    const glazes = [t.main, t.other, mix(t.main, '#FFFFFF', 0.4), '#A8602E'];
    shelves(p, '#7A4A2C', (floor, row) => {
      // The remainder is 0 once in a row, so each shelf holds one bottle and two jars, with the
      // bottle in place 0, 2 and 1 from top to bottom. A size of 24 set 12 above the floor puts
      // the lower edge of the emblem's square on the board.
      for (let i = 0; i < 3; i++)
        small(p, { ...t, main: glazes[(i + row) % 4] }, (i + row) % 3 ? 'jar' : 'bottle', -22 + i * 22, floor - 12, 24);
    });
  },
  bunshelf(p, t) {
    shelves(p, '#9A6A3C', (floor) => {
      // The middle is only 9 above the floor, though half the size is 11.5. The 2.5 that hang
      // lower vanish behind the front board, which is 4.4 high and painted later.
      for (let i = 0; i < 3; i++) small(p, t, 'bun', -22 + i * 22, floor - 9, 23);
    });
  },
  cabinet(p, t) {
    board(p, -42, -56, 84, 108, t.main);
    for (let row = 0; row < 6; row++)
      for (let i = 0; i < 4; i++) {
        // Drawer, label and knob share one middle: -38 + 8.8 and -33 + 3.8 both give the knob's
        // -29.2. Whoever changes the step of 19.4 has to do so in all three lines.
        p.cut(box(-38 + i * 19.4, -51 + row * 16.6, 17.6, 14.6, 1), mix(t.main, '#FFD890', 0.22));
        p.cut(box(-33 + i * 19.4, -49 + row * 16.6, 7.6, 6, 0.5), CREAM, { edge: 1.4 });
        p.rivet(-29.2 + i * 19.4, -40 + row * 16.6, 1.4);
      }
    board(p, -46, -60, 92, 6, mix(t.main, INK, 0.2));
    for (const x of [-40, 32]) board(p, x, 50, 8, 8, mix(t.main, INK, 0.3));
  },
  /** A bar to hang clothes on. */
  bar(p, t) {
    // A wide dark line under a narrower coloured one leaves an outline of (6 - 3.6) / 2 = 1.2 on
    // either side.
    p.line('M-56 -44L56 -44', INK, 6);
    p.line('M-55 -44L55 -44', t.main, 3.6);
    for (const x of [-50, 50]) {
      board(p, x - 2.6, -44, 5.2, 98, t.main);
      p.cut(`M${x - 14} 58Q${x} 44 ${x + 14} 58Z`, mix(t.main, INK, 0.2));
      p.rivet(x, -46, 4);
    }
  },

  // ---- trades

  wallscroll(p, t) {
    board(p, -30, -54, 60, 104, SILK);
    board(p, -23, -44, 46, 84, CREAM);
    // Columns of writing grow towards the left: 22, 46 and 58 long for x = 14, 6 and -2.
    for (const x of [14, 6, -2]) p.line(`M${x} -38v${64 - Math.abs(x) * 3}`, '#6A4A34', 2);
    p.cut('M-23 40L-23 -4L-18 2L-20 12L-13 10L-15 22L-8 20L-9 40Z', mix(SILK, INK, 0.25));
    // The rods go on last, because they cover the upper and lower edge of the silk at -54 and 50.
    for (const y of [-57, 48]) p.cut(box(-35, y, 70, 6, 2), t.main);
  },
  lasso(p) {
    for (const r of [34, 29, 24]) p.cord(disc(0, 8, r, 1.1), '#C98A4A', 4, 2);
    p.cord('M6 -28Q22 -10 26 18Q30 44 20 56', '#C98A4A', 4, 2);
    // The binding lies over the tops of the loops and over the start of the loose end at (6, -28),
    // so neither shows a bare beginning.
    p.cut(box(-7, -34, 14, 14, 3), SILK);
  },
  /** A horse that looks in over the rail. */
  horse(p) {
    p.cut('M-58 58Q-48 4 -14 -16Q-8 -50 14 -54L18 -44L30 -38Q46 -14 52 6Q50 18 38 14Q22 4 12 6Q14 34 30 58Z', '#D8B48A');
    p.cut('M-56 44Q-40 -4 -12 -22Q-2 -50 12 -54Q4 -34 2 -20Q-8 10 -26 14Q-22 28 -44 44Z', '#5A3A2A');
    p.cut('M10 -52L8 -66L20 -54Z', '#D8B48A');
    p.line('M14 -14Q30 -16 40 -8M10 6Q26 -6 22 -36', SILK, 3);
    p.line('M22 -30Q26 -32 28 -27M45 6L48 8', INK, 2.6);
    p.rivet(20, -12, 4);
  },
  saddle(p) {
    for (const side of [-1, 1]) p.cut(`M${side * 20} 16L${side * 42} 58L${side * 32} 58L${side * 8} 16Z`, WOOD);
    board(p, -34, 40, 68, 5, WOOD);
    p.cut('M-50 -16Q-44 -44 -30 -34Q-10 -14 16 -18Q34 -22 40 -42Q56 -40 46 -6Q48 30 26 32L-30 32Q-48 18 -50 -16Z', '#B8402C', {
      trim: 4,
    });
    p.cut('M-30 -6Q0 6 32 -8Q32 16 14 20L-16 20Q-30 12 -30 -6Z', '#2C7884', { openwork: 'clouds' });
    p.cord('M-6 20L-8 40', '#6A3A1C', 3.4, 2);
    p.cord(disc(-8, 47, 8), GOLD, 3, 2);
  },
  wheel(p) {
    // Each spoke is drawn upright and then turned by a further 45 degrees, eight making the full
    // circle. It is 54 long while the rim has a radius of 36, so the outer part sticks out as a
    // handle. Rim and hub follow and cover the crossings.
    for (let i = 0; i < 8; i++)
      p.at(0, 0, i * 45, 1, () => {
        board(p, -2.6, -54, 5.2, 54, '#9A6236');
        p.cut(disc(0, -54, 4.6), '#8A4A26');
      });
    p.cord(disc(0, 0, 36), '#A8683A', 9, 2.4);
    p.line(disc(0, 0, 36), GOLD, 1.6);
    p.cut(disc(0, 0, 12), GOLD, { trim: 3 });
  },
  stormlamp(p, t) {
    p.cord('M-22 -34Q0 -74 22 -34', STEEL, 3.4, 2.4);
    p.cut('M-26 -28Q0 -46 26 -28L22 -20L-22 -20Z', t.main);
    p.cut('M-22 -20Q-40 10 -22 34L22 34Q40 10 22 -20Z', '#FFE9A8');
    p.cut('M0 -12Q14 8 6 22L-6 22Q-14 8 0 -12Z', '#F59A2E', { edge: 1.4 });
    // The ribs come after glass and flame, so that the flame seems to burn inside.
    p.line('M-22 -20Q-8 8 -22 34M22 -20Q8 8 22 34M-31 8L31 8', t.main, 3);
    p.cut('M-28 34L28 34L24 50L-24 50Z', t.main, { trim: 3 });
  },
  cushion(p, t) {
    p.cut('M-46 40Q-54 50 -46 58L46 58Q54 50 46 40Q0 34 -46 40Z', t.main, { openwork: 'clouds' });
    p.line('M-48 50Q0 44 48 50', GOLD, 2);
  },
  cushions(p, t) {
    // From the bottom up, so that each cushion lies on the one before. The scale shrinks with the
    // height: 1, then 1 - 17 / 300 = 0.94, then 0.89. Only the main colour is exchanged, as a
    // cushion takes nothing else from the tint.
    for (const [y, colour] of [
      [0, t.main],
      [-17, t.other],
      [-34, CREAM],
    ] as const)
      p.at(0, y, 0, 1 + y / 300, () => furniture.cushion(p, { ...t, main: colour }));
    small(p, t, 'bell', 6, -12, 40);
  },
  bills(p) {
    board(p, -48, -50, 96, 92, '#7A4A30');
    // Place and tilt of each bill. The sheet is drawn around its own middle, so a tilt turns it on
    // the spot and does not move it along the board.
    for (const [x, y, turn] of [
      [-26, -26, -5],
      [4, -30, 4],
      [30, -22, -3],
      [-28, 14, 3],
      [2, 12, -4],
      [28, 18, 6],
    ])
      p.at(x, y, turn, 1, () => {
        p.cut(box(-12, -16, 24, 32, 1), CREAM);
        p.line('M6 -11L6 8M0 -11L0 10M-6 -11L-6 4', '#6A4A34', 1.6);
        p.cut(box(-9, 8, 6, 6, 0.5), SILK, { edge: 1 });
      });
  },
  abacus(p) {
    board(p, -52, -22, 104, 50, '#8A4A26');
    board(p, -46, -16, 92, 38, '#3A1B12');
    for (let i = 0; i < 7; i++) {
      p.line(`M${-39 + i * 13} -16v38`, BAMBOO, 1.6);
      // One bead above the bar and three below it. The upper one sits at -11 or -6 and the first
      // lower one at 8, 6 or 4, so no bead's middle reaches the bar at -2, whatever the rod.
      for (const y of [-11 + (i % 2) * 5, 8 - (i % 3) * 2, 14, 18])
        p.cut(disc(-39 + i * 13, y, 5, 0.6), '#D8923C', { edge: 1.6 });
    }
    p.line('M-46 -2L46 -2', '#8A4A26', 3);
  },
  puppet,
  /** The sheet that the puppets play behind, lit. */
  playsheet(p, t) {
    board(p, -56, -50, 112, 104, '#2F7A78');
    p.cut('M-62 -46L-54 -58L54 -58L62 -46Z', '#2F7A78', { trim: 3 });
    // Filled straight on the brush and not with the pen, because a cut would give the light an
    // edge.
    p.brush.fillStyle = '#FFF2C8';
    p.brush.fillRect(-48, -42, 96, 78);
    for (const [x, side] of [
      [-20, 1],
      [22, -1],
    ]) {
      // The second puppet faces the first, which needs a negative scale for x alone, hence the
      // brush itself and not the pen's own placing. A Carver still measures the right size: it
      // takes the length of the transform's first axis, and that has no sign.
      p.brush.save();
      p.brush.translate(x, 2);
      p.brush.scale(side * 0.66, 0.66);
      puppet(p, t);
      p.brush.restore();
    }
    // The stage front begins at 36, while the rods end at 2 + 58 * 0.66 = 40, so it has to be
    // painted after the puppets to hide them.
    board(p, -56, 36, 112, 18, '#8A4426');
    for (const x of [-36, -12, 12, 36]) p.spiral(x, 45, 4, GOLD, 1.8);
  },
  flutes(p) {
    p.cord('M-52 -50Q0 -38 52 -50', SILK, 2.4, 1.6);
    for (let i = 0; i < 5; i++) {
      // The strings start lower towards the middle, -46, -43.6 and -41.2, to follow the sag of the
      // cord.
      const [x, y] = [-40 + i * 20, -46 + (2 - Math.abs(i - 2)) * 2.4];
      p.line(`M${x} ${y}v10`, SILK, 1.8);
      p.cut(box(x - 4, y + 10, 8, 58 + i * 7, 3), i % 2 ? '#A8BF7A' : '#8AA864');
      // The holes are spaced alike on all flutes and end 58 below the string's start. The shortest
      // tube ends at 68, so they fit on that one too.
      for (let hole = 0; hole < 5; hole++) p.hole(disc(x, y + 26 + hole * 8, 1.5), INK, 0.3);
      p.tassel(x, y + 69 + i * 7, 12, SILK);
    }
  },
  greatlantern(p, t) {
    p.line('M0 -58L0 -46', INK, 2.4);
    p.cut(box(-16, -50, 32, 8, 2), GOLD);
    p.cut('M-16 -42Q-58 -30 -56 -4Q-56 24 -16 34L16 34Q56 24 56 -4Q58 -30 16 -42Z', t.main);
    // A flat glow without an edge, laid on the silk but under the ribs.
    p.brush.fillStyle = fade('#FFE08A', 0.5);
    p.brush.fill(new Path2D(disc(0, -2, 30)));
    p.line(
      'M0 -42L0 34M-8 -42Q-28 -4 -8 34M8 -42Q28 -4 8 34M-13 -42Q-46 -4 -13 34M13 -42Q46 -4 13 34',
      mix(t.main, INK, 0.35),
      1.8,
    );
    p.cut(box(-16, 33, 32, 8, 2), GOLD);
    p.tassel(0, 42, 24, t.main);
  },
  beads(p, t) {
    p.cut(box(-56, -58, 112, 7, 2), t.main);
    for (let i = 0; i < 12; i++) {
      const x = -50 + i * 9.1;
      // The curtain's lower edge is a wave with every other string 18 longer: the first is 62
      // long, the second about 62 + 16 + 18 = 96.
      const long = 62 + Math.sin(i * 1.1) * 18 + (i % 2) * 18;
      p.line(`M${x} -52v${long}`, GOLD_DARK, 0.9);
      // Beads follow every 8.5 for as long as the string lasts: with a length of 62 there are
      // seven, from -46 to 5. The other colour falls where the sum divides by 3. A negative sum is
      // no trouble, as its remainder is still 0 just for multiples of 3.
      for (let y = -46; y < -52 + long; y += 8.5) p.cut(disc(x, y, 3), (i + Math.round(y)) % 3 ? GOLD : t.other, { edge: 1.2 });
    }
  },
  standmirror(p, t) {
    for (const side of [-1, 1]) p.cut(`M${side * 6} 38L${side * 34} 58L${side * 22} 58L0 46Z`, t.main);
    p.cut(disc(0, -8, 46), t.metal, { openwork: 'flowers' });
    p.cut(disc(0, -8, 35), '#C8E4E0');
    p.line('M-22 -12L4 -36M-16 2L18 -30', '#FFFFFF', 3);
    p.rivet(0, -56, 5, t.other);
  },
  couch(p, t) {
    p.cut('M-58 -14Q-62 -40 -44 -40Q-32 -38 -34 -12L-34 10L-58 10Z', t.main, { trim: 3 });
    p.cut('M-50 6L58 6L58 34L-50 34Z', t.main, { openwork: 'flowers', trim: 3 });
    p.cut('M-36 -6Q10 -16 54 -2L56 10L-38 10Z', CREAM);
    p.cut('M-36 -22Q-12 -34 -4 -18Q-2 -4 -20 -2Q-36 -4 -36 -22Z', t.other, { trim: 2 });
    for (const x of [-48, 42]) p.cut(`M${x} 34L${x + 10} 34L${x + 8} 58L${x + 2} 58Z`, LACQUER);
  },
  letters(p, t) {
    // The heap is listed from the bottom up, so later letters lie on earlier ones. Turns near 90
    // lay them on their side.
    for (const [x, y, turn] of [
      [-34, 42, 82],
      [30, 44, 96],
      [0, 34, 78],
      [-22, 24, 100],
      [20, 22, 86],
      [-4, 10, 94],
      [10, -2, 80],
    ])
      small(p, t, 'letter', x, y, 50, turn);
  },
  strawhat(p) {
    p.cut('M-56 20Q-30 -8 0 -38Q30 -8 56 20Q0 42 -56 20Z', BAMBOO);
    p.line(
      'M0 -36Q-20 0 -38 24M0 -36Q-6 0 -14 30M0 -36Q6 0 14 30M0 -36Q20 0 38 24M-28 -6Q0 4 28 -6M-42 8Q0 22 42 8',
      '#9A6A34',
      1.6,
    );
    p.cord('M-30 26Q0 60 30 26', SILK, 2.4, 1.6);
  },
  stove(p) {
    p.cut('M-30 10L30 10Q34 44 22 58L-22 58Q-34 44 -30 10Z', '#B8704A');
    p.cut('M-12 34Q0 22 12 34L12 48L-12 48Z', '#F08A30');
    p.cut('M-24 -14Q0 -24 24 -14Q30 6 18 12L-18 12Q-30 6 -24 -14Z', '#5A4A3A');
    p.cord('M-22 -12Q0 -48 22 -12', '#5A4A3A', 3, 2);
    p.line('M-6 -34Q-16 -44 -6 -54M8 -36Q0 -48 10 -58', fade('#FFFFF0', 0.8), 4);
  },
  loom(p, t) {
    for (const x of [-52, 46]) board(p, x, -56, 6, 114, LACQUER);
    board(p, -56, -58, 112, 7, LACQUER);
    board(p, -56, 20, 112, 7, LACQUER);
    // Warp threads from -44 to about 42, between the posts. The cloth comes after them and hides
    // their lower part together with the beam.
    for (let i = 0; i < 22; i++) p.line(`M${-44 + i * 4.1} -50v70`, fade('#FFF8F0', 0.7), 0.9);
    p.cut('M-46 -18Q-20 -30 0 -18Q24 -6 46 -20L46 26Q58 52 34 54Q6 56 -14 46Q-46 56 -46 26Z', t.main, {
      openwork: 'clouds',
      depth: 0.4,
    });
    p.cut('M-20 -26Q0 -34 20 -26Q0 -18 -20 -26Z', GOLD);
  },
  pearlshell(p, t) {
    p.cut('M-52 8Q-60 -44 0 -54Q60 -44 52 8Q0 -10 -52 8Z', t.main);
    p.line('M0 -50L0 -2M-22 -46L-14 0M22 -46L14 0M-42 -34L-30 4M42 -34L30 4', mix(t.main, '#FFFFFF', 0.5), 2);
    p.brush.fillStyle = fade('#FFFFFF', 0.4);
    p.brush.fill(new Path2D(disc(0, 6, 27)));
    p.cut(disc(0, 8, 16), '#FFFDF4', { depth: 0.5 });
    // The lower shell is last, so that the pearl sits in it: its lip sags to 24 in the middle,
    // just where the pearl of radius 16 around 8 ends.
    p.cut('M-54 14Q0 34 54 14Q48 50 0 56Q-48 50 -54 14Z', mix(t.main, t.other, 0.3));
  },
  steamers(p, t) {
    // Stacked from the floor up, the lowest from 38 to 58 and the highest from -28 to -8. The buns
    // on top follow later and overlap its rim.
    for (let i = 0; i < 4; i++) {
      p.cut(box(-40, 38 - i * 22, 80, 20, 4), i % 2 ? BAMBOO : '#C89A5C');
      p.line(`M-40 ${48 - i * 22}h80`, '#8A5A30', 1.8);
    }
    small(p, t, 'bun', -18, -38, 32);
    small(p, t, 'bun', 16, -38, 32);
    p.line('M-20 -54Q-30 -64 -20 -74M6 -56Q-4 -66 8 -78M28 -52Q20 -62 30 -70', fade('#FFFFF4', 0.75), 4);
  },
  waterclock(p, t) {
    // Three vessels, each lower than the one before. A stand is as high as what is left down to
    // 58: 76, 46 and 16. The stream of one ends 6 below the rim of the next, which is painted
    // later and so swallows it; that is why the order must stay from high to low.
    for (const [x, y] of [
      [-34, -34],
      [-2, -4],
      [30, 26],
    ]) {
      p.cut(box(x - 16, y + 16, 32, 58 - y - 16, 2), LACQUER);
      p.cut(`M${x - 18} ${y - 16}L${x + 18} ${y - 16}L${x + 14} ${y + 16}L${x - 14} ${y + 16}Z`, t.main, { trim: 3 });
      p.line(`M${x + 15} ${y + 8}q8 4 8 12`, '#BFE4EE', 2.4);
    }
  },
  zither(p, t) {
    p.cut('M-58 46Q0 38 58 44L60 58Q0 52 -58 58Z', t.main, { trim: 2 });
    for (let i = 0; i < 5; i++) p.line(`M-54 ${48 + i * 2}L56 ${46 + i * 2}`, CREAM, 0.8);
    p.tassel(52, 56, 16, t.other);
  },
  portrait(p, t) {
    board(p, -32, -54, 64, 104, t.other);
    board(p, -25, -44, 50, 80, CREAM);
    p.cut('M-18 36Q-16 8 0 6Q16 8 18 36Z', t.main);
    p.cut(disc(0, -8, 11, 1.2), '#F6D8B4');
    p.cut('M-13 -6Q-14 -26 0 -27Q14 -26 13 -6Q6 -18 -4 -17Q-10 -14 -13 -6Z', INK);
    p.cut(box(13, 24, 8, 8, 1), SILK, { edge: 1.2 });
    for (const y of [-58, 48]) p.cut(box(-37, y, 74, 6, 2), LACQUER);
  },
  keys(p, t) {
    p.cut(box(-54, -54, 108, 9, 2), LACQUER);
    for (let i = 0; i < 5; i++) {
      const [x, long] = [-42 + i * 21, 58 + (i % 2) * 16];
      p.cord(disc(x, -34, 7), t.metal, 4, 2);
      p.cut(box(x - 2.6, -27, 5.2, long, 1), t.metal);
      // The bit hangs on the shaft, 11 above its end whatever the length: two teeth of 6 with a
      // gap of 5. A key of 58 ends at 31, its bit at 20.
      p.cut(`M${x + 2} ${long - 38}h11v-6h-5v-5h5v-6h-11Z`, t.metal);
    }
  },
  hoop(p, t) {
    for (const x of [-50, 44]) p.cut(box(x, -30, 6, 88, 2), LACQUER);
    board(p, -56, -36, 112, 7, LACQUER);
    board(p, -48, -29, 96, 62, CREAM);
    small(p, t, 'lantern', 0, 0, 54);
    const threads = ['#D8402A', '#E0AA3E', '#4E8A4A', '#2F6FA0', '#8A4A86', '#E88FA0', '#F3E6C8'];
    // The threads start at the upper edge of the lower bar, which is painted after them and covers
    // their ends.
    for (const [i, colour] of threads.entries())
      p.line(`M${-40 + i * 13} 32Q${-44 + i * 14} 46 ${-38 + i * 12.6} 57`, colour, 2.6);
    board(p, -52, 32, 104, 5, LACQUER);
  },
  scissors(p, t) {
    // A blade and its ring lie on opposite sides, as the halves cross. The rivet comes last and
    // covers the crossing.
    for (const side of [-1, 1]) {
      p.cut(`M${side * 3} 10L${side * 22} -56Q${side * 2} -40 ${side * -7} 6Z`, STEEL);
      p.cord(
        `M${side * -4} 8Q${side * -36} 18 ${side * -28} 46Q${side * -10} 62 ${side * -6} 34Q${side * -6} 20 ${side * 2} 10`,
        t.main,
        6,
        2.6,
      );
    }
    p.rivet(0, 6, 5);
  },
  candles(p, t) {
    for (let i = 0; i < 5; i++) {
      // Heights are 30, 43, 34, 47 and 38, all measured upwards from 50, so the candles stand
      // level and differ at the top. Flame and smoke are placed from the same height and move
      // along with it.
      const [x, high] = [-44 + i * 22, 30 + ((i * 13) % 22)];
      p.cut(box(x - 6, 50 - high, 12, high, 2), i === 2 ? SILK : mix(SILK, INK, 0.3));
      p.cut(`M${x - 10} 49h20l-4 9h-12Z`, t.metal);
      // Only the middle candle burns; the others have a thread of smoke instead. With a height of
      // 34 the wax ends at 16 and the flame reaches from -10 to 14.
      if (i === 2) {
        p.brush.fillStyle = fade('#FFD070', 0.34);
        p.brush.fill(new Path2D(disc(x, 38 - high, 20)));
        p.cut(`M${x} ${24 - high}q12 16 4 24h-8q-8 -8 4 -24Z`, '#F8A83A', { edge: 1.4 });
      } else p.line(`M${x} ${49 - high}q-4 -7 1 -13q4 -6 -1 -12`, fade('#D8D0DC', 0.5), 2);
    }
  },
  carp(p, t) {
    p.line('M-52 -58L-52 58', INK, 6);
    p.line('M-52 -57L-52 57', BAMBOO, 3.6);
    p.cut('M-48 -42Q-10 -56 18 -30Q34 -18 54 -30L48 -8L58 14Q34 4 20 6Q-10 26 -48 4Z', t.main, { openwork: 'scales' });
    // The head lies over the body, so that the scales stop behind it.
    p.cut('M-48 -42Q-30 -46 -22 -38Q-16 -16 -26 2Q-38 6 -48 4Z', CREAM);
    p.cut(disc(-34, -24, 6), '#FFFFFF');
    p.line(disc(-33, -24, 1.4), INK, 3);
    p.cut('M-8 -48Q8 -58 18 -46L10 -36Z', t.other);
  },
  parasol(p, t) {
    p.cut(box(-2.4, -30, 4.8, 88, 2), BAMBOO);
    p.cut('M-58 2Q-50 -50 0 -56Q50 -50 58 2Q46 -8 36 2Q26 -10 14 0Q0 -12 -14 0Q-26 -10 -36 2Q-46 -8 -58 2Z', t.main, {
      trim: 2.4,
      trimColour: t.other,
    });
    p.line('M0 -54Q-24 -30 -36 0M0 -54Q-8 -30 -14 -2M0 -54Q8 -30 14 -2M0 -54Q24 -30 36 0', mix(t.main, INK, 0.4), 1.6);
    for (const [x, y] of [
      [-26, -22],
      [24, -24],
      [0, -32],
    ])
      p.cut(petals(x, y, 5, 8), CREAM, { edge: 1 });
  },
  peony(p, t) {
    p.line('M0 0Q-6 30 0 58M-2 30Q-24 20 -30 34M0 36Q22 26 30 40', '#3E7A44', 4);
    p.cut('M-30 34Q-14 20 -2 34Q-16 44 -30 34Z', '#4E8A4A');
    p.cut('M30 40Q16 26 2 40Q16 50 30 40Z', '#4E8A4A');
    // Widest ring first, or the outer petals would bury the inner ones. The colour goes from paler
    // than the silk to darker, which gives the flower its depth.
    for (const [reach, count, colour] of [
      [38, 9, mix(t.main, '#FFFFFF', 0.15)],
      [28, 7, t.main],
      [16, 6, mix(t.main, '#6A0E1E', 0.3)],
    ] as const)
      p.cut(petals(0, -14, count, reach), colour);
    p.cut(star(0, -14, 8, 8, 4), GOLD_LIGHT, { edge: 1 });
  },
  lotusjar(p, t) {
    small(p, t, 'lotus', -16, -30, 56, -12);
    small(p, t, 'lotus', 20, -22, 44, 14);
    p.line('M-10 -8L-6 14M14 -4L8 14', '#3E7A54', 4);
    // Flowers and stems are there already, so the jar hides the stem ends at 14, below its mouth
    // at 8.
    p.cut('M-34 8L34 8Q48 22 40 42Q34 58 0 58Q-34 58 -40 42Q-48 22 -34 8Z', '#3E7FA0', { openwork: 'waves' });
    p.cut(box(-37, 3, 74, 8, 3), mix('#3E7FA0', '#FFFFFF', 0.4));
  },
  quiver(p, t) {
    for (const [x, colour] of [
      [-10, '#E8E0D0'],
      [0, SILK],
      [10, '#E8E0D0'],
    ] as const) {
      // The shafts reach down to -10 and the case, painted afterwards, begins at -14, so the
      // arrows seem to stick in it.
      p.line(`M${x} -10v-30`, WOOD, 2.6);
      p.cut(`M${x} -34l-6 -8l0 -14l6 5l6 -5l0 14Z`, colour);
    }
    p.cut(twin('M0 -14L18 -14L13 58L0 58'), t.main, { trim: 4 });
  },
  whetstone(p) {
    p.cut('M-52 30Q-40 14 -10 18L46 22Q58 40 50 58L-52 58Z', '#8E9490');
    p.line('M-34 28Q0 24 40 30', '#DDE2DC', 3);
  },
} satisfies Record<string, Motif>;
/**
 * The names come from the object itself: `satisfies` checks each drawing but keeps the exact keys,
 * so a new one is a valid name at once. A plain type annotation would widen them to any string.
 */
export type FurnitureName = keyof typeof furniture;
