/*
 * Draws money, containers, food, papers, instruments and household things from cut shapes, lines,
 * cords and tassels. A method receives the painter p and the colours t, and works from back to
 * front around (0, 0), with y growing downward. Repeated parts come from small tables or counted
 * loops whose offsets are worked out from a shared centre. Pieces drawn inside p.at follow its
 * turn, while those drawn after it stay upright, which is how hanging tassels and beads keep
 * straight. A few methods write to the canvas context p.brush directly, and there the context's
 * own state rules apply.
 */
import { GOLD, INK, LIT, mix } from '../../brush';
import { box, CREAM, disc, type Motif, petals, SILK, STEEL, star, twin, WOOD } from '../leather';

/**
 * Used by the jade disc in place of a cream main colour.
 */
const JADE = '#7FB79A';

/** What can be paid with, opened, eaten, read or given. */
export const goods = {
  coin(p, t) {
    p.cut(disc(0, 0, 46), t.metal, { trim: 7, trimColour: t.metal });
    p.line(disc(0, 0, 34), INK, 2.2);
    p.hole(box(-12, -12, 24, 24, 1.5), '#6A3A10', 3.4);
    // The marks lie between 18 and 29 units from the centre, inside the band left by the square
    // hole's edge at 12 and the ring line at 34.
    p.line('M0 -29L0 -18M-5 -24L5 -24M0 18L0 29M-5 27L5 27M-29 0L-18 0M-24 -5L-24 5M18 0L29 0M26 -5L26 5', '#6A3A10', 3);
  },
  coins(p, t) {
    for (const [x, y] of [
      [-20, 26],
      [20, 26],
      [0, 10],
    ]) {
      // Stacks from the bottom up, 8 units a coin, so a higher coin covers the one below. The pile
      // at (0, 10) has centres at y 10, 2 and -6.
      for (let i = 0; i < 3; i++) p.cut(disc(x, y - i * 8, 25, 0.48), t.metal);
      // The diamond is centred on y - 16, the centre of the third coin; a taller pile needs this
      // offset raised by 8 for an added coin.
      p.hole(`M${x - 6} ${y - 16}L${x} ${y - 20}L${x + 6} ${y - 16}L${x} ${y - 12}Z`, '#6A3A10', 2);
    }
    p.cut(disc(0, -32, 20), t.metal);
    p.hole(box(-5.5, -37.5, 11, 11, 1), '#6A3A10', 2.6);
  },
  ingot(p, t) {
    p.cut('M-56 -14Q-36 -22 -26 -6Q0 -2 26 -6Q36 -22 56 -14Q48 30 28 36L-28 36Q-48 30 -56 -14Z', t.metal);
    p.cut(disc(0, -8, 27, 0.72), t.metal, { depth: 1.2 });
    p.line('M-14 -18Q-4 -24 8 -22', '#FFF8DC', 4);
    p.spiral(-28, 18, 8, '#7A4A12', 2.6);
    // Apart from x, the last two arguments are what set this curl apart from the left one, so that
    // the pair does not repeat the same curl.
    p.spiral(28, 18, 8, '#7A4A12', 2.6, Math.PI, true);
  },
  shell(p, t) {
    // With a string pattern, replace removes just the first Z, leaving that part of the outline
    // open. A canvas fill still closes an open path by itself, but a stroke does not.
    p.cut(twin('M0 50L14 46Q58 26 50 -14Q36 -50 0 -50L0 -50').replace('Z', ''), mix(t.main, '#FFFFFF', 0.15));
    p.cut('M0 50Q-62 34 -50 -14Q-36 -50 0 -50Q36 -50 50 -14Q62 34 0 50Z', t.main, {
      trim: 4,
      trimColour: mix(t.main, '#FFFFFF', 0.6),
    });
    p.line(
      'M0 44L0 -40M-5 44Q-22 4 -20 -34M5 44Q22 4 20 -34M-10 42Q-42 16 -38 -14M10 42Q42 16 38 -14',
      mix(t.main, INK, 0.55),
      2.6,
    );
    p.cut('M-16 42L16 42L12 56L-12 56Z', t.metal);
    p.cut(disc(0, 2, 10), CREAM);
  },
  gem(p, t) {
    const pale = mix(t.main, '#FFFFFF', 0.55);
    p.cut(twin('M0 -40L30 -40L54 -12L0 52'), t.main);
    // The two facets are filled straight on the context, so they get none of p.cut's treatment;
    // the ink lines that follow give them their borders. The fill style stays pale afterwards, so
    // a later direct fill must set its own.
    p.brush.fillStyle = pale;
    p.brush.fill(new Path2D('M-30 -39L-14 -12L-52 -12ZM-12 -39L12 -39L0 -14Z'));
    p.line('M-52 -12L52 -12M-30 -39L-16 -12L0 48L16 -12L30 -39M-16 -12L0 -39L16 -12', INK, 2.2);
    p.line('M-22 -2L-8 26', '#FFFFFF', 3);
  },
  crystal(p, t) {
    p.cut('M-30 46L-46 2L-34 -16L-16 -4L-12 46Z', mix(t.main, t.other, 0.35));
    p.cut('M30 46L48 8L38 -8L20 2L12 46Z', mix(t.main, INK, 0.15));
    p.cut('M-18 48L-24 -28L-2 -56L22 -30L18 48Z', t.main);
    p.line('M-2 -54L-4 -22L-6 46M-24 -28L-4 -22L22 -30', mix(t.main, '#FFFFFF', 0.65), 2.4);
    // The base comes last because it buries the feet of the three shards, which end at y 46 and
    // 48.
    p.cut('M-44 44Q0 34 44 44L38 56L-38 56Z', '#6E5A4A');
  },
  chest(p, t) {
    p.cut('M-50 -6Q-50 -44 -24 -44L24 -44Q50 -44 50 -6Z', t.main, { trim: 5 });
    p.cut(box(-50, -8, 100, 52, 5), t.main, { trim: 5 });
    // The straps run from y -43 to 43, across both lid and body, so both must already be drawn.
    // The lock plate then straddles the seam near y -8.
    for (const x of [-28, 28]) p.cut(box(x - 5, -43, 10, 86, 2), t.metal, { edge: 2.4 });
    p.cut(box(-12, -16, 24, 28, 5), t.metal);
    // Joins a circle and a flared slot into one path, so the keyhole is pressed in as a single
    // shape.
    p.hole(`${disc(0, -4, 4)}M-2.4 -2L2.4 -2L3.4 7L-3.4 7Z`, INK, 0.5);
  },
  openchest(p, t) {
    p.cut('M-46 -8L-54 -46Q0 -60 54 -46L46 -8Z', mix(t.main, INK, 0.35), { trim: 5 });
    p.cut(star(0, -12, 8, 36, 14), '#FFE596', { edge: 0.1 });
    for (const [x, y] of [
      [-24, -6],
      [0, -12],
      [24, -6],
      [-12, -2],
      [12, -2],
    ])
      p.cut(disc(x, y, 12), GOLD);
    // The front wall goes on after the coins so that they seem to lie inside. A coin centred at y
    // -2 reaches down to 10, and the part below the wall's top at y 2 is hidden.
    p.cut(box(-48, 2, 96, 48, 5), t.main, { trim: 5 });
    p.cut(box(-11, -2, 22, 24, 4), t.metal);
  },
  bag(p, t) {
    p.cut('M-16 -24Q-52 4 -46 34Q-40 56 0 56Q40 56 46 34Q52 4 16 -24Z', t.main, { openwork: 'flowers' });
    p.cut('M-14 -26L-28 -50Q-14 -44 -8 -54Q0 -46 8 -54Q14 -44 28 -50L14 -26Z', t.main);
    p.cord('M-17 -25Q0 -18 17 -25', t.metal, 5);
    p.tassel(17, -20, 20, t.other);
  },
  gift(p, t) {
    p.cut(box(-42, -12, 84, 62, 4), t.main, { openwork: 'flowers' });
    p.cut(box(-48, -26, 96, 22, 4), t.main, { trim: 4 });
    // The ribbon starts at the lid's top, y -26, and is 76 tall, ending level with the box's foot
    // at y 50.
    p.cut(box(-8, -26, 16, 76, 1), t.metal);
    p.cut('M0 -26Q-14 -56 -34 -48Q-42 -32 0 -26Z', t.other);
    p.cut('M0 -26Q14 -56 34 -48Q42 -32 0 -26Z', t.other);
    p.rivet(0, -27, 7, t.metal);
  },
  scroll(p, t) {
    p.at(0, 0, -14, 1, () => {
      p.cut(box(-36, -32, 72, 64, 2), CREAM);
      p.line('M-22 -18L-22 18M-10 -18L-10 10M2 -18L2 18M14 -18L14 4', '#8A6A44', 3);
      p.cut(box(15, 8, 12, 12, 1.5), SILK, { edge: 1.6 });
      // On either side the thin rod is drawn first, from y -52 to 52. The thicker sleeve covers
      // -38 to 38, leaving 14 units of rod showing at both ends.
      for (const x of [-40, 40]) {
        p.cut(box(x - 4, -52, 8, 104, 3), t.metal);
        p.cut(box(x - 8, -38, 16, 76, 5), t.main);
      }
    });
  },
  roll(p, t) {
    p.at(0, 0, 40, 1, () => {
      p.cut(box(-4, -60, 8, 120, 3), t.metal);
      p.cut(box(-15, -44, 30, 88, 6), t.main, { openwork: 'clouds' });
      p.cut(box(-17, -8, 34, 16, 4), SILK);
      p.tassel(0, 4, 26, SILK);
    });
  },
  slips(p, t) {
    // Slips are 13 wide and set 14 apart, which leaves a 1-unit gap. The first starts at x -49 and
    // the seventh ends at 48; odd ones sit 3 lower in a darker tone.
    for (let i = 0; i < 7; i++)
      p.cut(box(-49 + i * 14, -40 + (i % 2) * 3, 13, 80, 3), i % 2 ? '#D8B878' : '#E6CB92', { edge: 2.4 });
    // The control point is 5 below the ends, so the cord sags half that: the one at y -20 dips to
    // -17.5 in the middle.
    for (const y of [-20, 22]) p.cord(`M-50 ${y}Q0 ${y + 5} 50 ${y}`, t.main, 4, 2);
    // The strokes are 14 apart like the slips, and fall within half a unit of the centres of the
    // five inner ones. A change to the slip spacing must be repeated here.
    p.line('M-29 -8L-29 8M-15 -8L-15 10M-1 -8L-1 6M13 -8L13 10M27 -8L27 6', '#5A3222', 2.6);
  },
  book(p, t) {
    p.at(0, 0, 8, 1, () => {
      p.cut('M-34 -44L44 -44L44 50L-34 50Z', CREAM);
      // The cover is offset up and left of the page block, so the pages show 8 units on the right
      // (36 to 44) and 4 below (46 to 50).
      p.cut(box(-42, -50, 78, 96, 3), t.main, { openwork: 'clouds' });
      p.line('M-30 -48L-30 44M-41 -30L-30 -30M-41 -10L-30 -10M-41 10L-30 10M-41 30L-30 30', LIT, 2.6);
      p.cut(box(0, -38, 24, 52, 2), CREAM, { edge: 2.6 });
      p.line('M6 -28L18 -28M12 -32L12 -18M6 -10L18 -10M7 -4L17 -4M12 -14L12 4', INK, 2.6);
    });
  },
  letter(p, t) {
    // The sheet is cream, so a cream main colour would make the band vanish against it; silk takes
    // over in that case.
    const band = t.main === CREAM ? SILK : t.main;
    p.at(0, 0, 12, 1, () => {
      p.cut(box(-33, -54, 66, 108, 3), CREAM);
      p.cut(box(-12, -46, 24, 92, 2), band);
      p.line('M-6 -34L6 -34M0 -38L0 -20M-6 -24L6 -24M-6 -8L6 -8M-5 0L5 0M0 -12L0 8M-6 20L6 20M-4 28L6 34M4 26L-6 34', LIT, 3);
      p.line('M22 -44L22 -8M-22 6L-22 26', '#8A6A44', 3);
      p.cut(box(-29, 32, 14, 14, 1.5), SILK, { edge: 1.8 });
    });
  },
  ticket(p, t) {
    p.at(0, 0, -16, 1, () => {
      // The end notches are part of the outline. Their control points are 10 units in, so the
      // curves bite 5 units deep, from x 52 to 47 at the middle.
      p.cut('M-52 -28L52 -28L52 -8Q42 0 52 8L52 28L-52 28L-52 8Q-42 0 -52 -8Z', t.main, { trim: 4 });
      p.line('M-24 -22L-24 22', LIT, 2.4);
      p.cut(petals(12, 0, 5, 16), t.metal);
      p.hole(disc(12, 0, 4));
    });
  },
  poster(p, t) {
    p.cut('M-36 -54L36 -50L38 40Q26 48 30 56L-34 52L-38 -20Z', t.main === CREAM ? CREAM : mix(CREAM, t.main, 0.2));
    p.cut(disc(0, -10, 18), '#F0C08E');
    p.cut('M-18 -16Q-20 -36 0 -36Q20 -36 18 -16Q0 -24 -18 -16Z', INK);
    p.line('M-9 -9L-4 -8M4 -8L9 -9M-5 1Q0 -2 5 1', INK, 2.8);
    p.line('M-22 18L22 20M-22 28L10 30', '#8A6A44', 3);
    p.cut(box(14, 28, 14, 14, 1.5), SILK, { edge: 1.8 });
    p.rivet(0, -50, 5, t.metal);
  },
  token(p, t) {
    // Here the tassel goes first: it hangs from y 42, and the plate, which reaches y 44, covers
    // its knot.
    p.tassel(0, 42, 16, SILK);
    p.cut(twin('M0 -56Q18 -54 20 -42L32 -34Q36 24 18 42L0 44'), t.metal);
    p.cut(twin('M0 -34Q20 -34 22 -22Q24 16 12 32L0 34'), t.main);
    p.line('M-10 -18L10 -18M0 -26L0 22M-11 -4L11 -4M-9 12L9 12', LIT, 4);
  },
  seal(p, t) {
    p.cut(box(-30, 8, 60, 36, 3), t.main, { trim: 4 });
    p.cut('M-18 8Q-30 -18 -10 -24Q-18 -46 6 -50Q30 -46 20 -24Q32 -12 18 8Z', t.metal);
    p.rivet(6, -36, 3.5, INK);
    p.spiral(-2, -10, 9, INK, 2.4);
    p.cut(box(-33, 42, 66, 11, 3), SILK);
  },
  jade(p, t) {
    p.cord('M0 -58L0 -34', SILK, 4, 2);
    // A cream main colour is swapped for JADE; other colours pass through as they are.
    p.cut(disc(0, 0, 36), t.main === CREAM ? JADE : t.main, { openwork: 'clouds' });
    p.hole(disc(0, 0, 12), '#5E3418', 3.4);
    p.tassel(0, 38, 18, SILK);
  },
  rings(p, t) {
    p.line('M-50 34L50 -10', t.metal, 7);
    for (const i of [-2, -1, 0, 1, 2]) {
      // Steps along the slanted rod: y falls by 9 for 20 units of x, close to the rod's slope. For
      // i = 2 this gives (40, -6), where the rod is at y -5.6. If the rod moves, this formula must
      // follow.
      const [x, y] = [i * 20, 12 - i * 9];
      p.line(`M${x} ${y - 34}L${x} ${y + 6}`, t.metal, 3.4);
      p.cut(disc(x, y - 34, 15), t.metal, { edge: 2.4 });
      p.hole(disc(x, y - 34, 8.5), '#5E3418', 2);
    }
    p.cut(box(-54, 28, 16, 16, 6), SILK, { edge: 2.4 });
    p.cut(box(38, -12, 16, 16, 6), SILK, { edge: 2.4 });
  },
  pendant(p, t) {
    p.cord('M0 -58L0 -40', SILK, 4, 2);
    p.cut('M0 -42Q36 -36 34 -2Q28 30 0 34Q-28 30 -34 -2Q-36 -36 0 -42Z', t.main, {
      trim: 5,
      trimColour: mix(t.main, '#FFFFFF', 0.5),
    });
    p.cut(petals(0, -4, 5, 17), CREAM);
    p.hole(disc(0, -4, 4), GOLD, 1.6);
    p.tassel(0, 36, 20, SILK);
  },
  // Takes no colours, since the dough and its creases are fixed; a function with fewer parameters
  // still satisfies Motif.
  bun(p) {
    p.cut('M-50 26Q-52 -14 -20 -28Q-8 -34 0 -48Q8 -34 20 -28Q52 -14 50 26Q40 44 0 44Q-40 44 -50 26Z', '#FBF0D8');
    p.line('M0 -40Q-4 -20 -18 6M0 -40Q6 -18 20 4M-4 -30Q-24 -16 -34 8M4 -30Q26 -16 36 8M0 -34Q0 -14 2 4', '#A88058', 2.8);
    p.line('M-36 32Q0 40 36 32', '#D8B890', 3);
  },
  cakes(p, t) {
    for (const [x, y] of [
      [-24, 20],
      [24, 20],
      [0, -14],
    ]) {
      // The two layers share a centre, and the smaller one in the main colour must come second or
      // the larger would cover it. The cake at (0, -14) is last and overlaps the lower pair.
      p.cut(petals(x, y, 8, 26), '#E0A858');
      p.cut(petals(x, y, 5, 12), t.main, { edge: 2 });
    }
  },
  gourd(p, t) {
    p.cut('M-7 -44Q-4 -58 10 -58L14 -48L7 -42Z', '#6C9A3C');
    p.cut(
      'M-8 -44L8 -44Q26 -36 20 -16Q16 -8 18 -4Q46 8 40 36Q30 56 0 56Q-30 56 -40 36Q-46 8 -18 -4Q-16 -8 -20 -16Q-26 -36 -8 -44Z',
      t.main,
    );
    // Tied at the waist, where the outline narrows to x -18 and 18 at y -4; the cord reaches 19 on
    // both sides.
    p.cord('M-19 -5Q0 2 19 -5', SILK, 5);
    p.tassel(17, 0, 22, SILK);
    p.line('M-24 18Q-28 34 -16 44', mix(t.main, '#FFFFFF', 0.65), 4);
  },
  jar(p, t) {
    p.cut('M-18 -30L18 -30Q48 -14 44 20Q40 52 0 54Q-40 52 -44 20Q-48 -14 -18 -30Z', t.main, { openwork: 'clouds' });
    p.cut('M-24 -32Q-28 -52 0 -54Q28 -52 24 -32Q0 -24 -24 -32Z', SILK);
    p.cord('M-21 -30Q0 -23 21 -30', t.metal, 4, 2.4);
    // Turning the 28-unit square by 45 degrees makes a diamond reaching about 19.8 units from its
    // centre at (0, 14).
    p.at(0, 14, 45, 1, () => p.cut(box(-14, -14, 28, 28, 2), CREAM));
    // Drawn outside the turn so that the cross stays upright on the diamond's centre.
    p.line('M-7 14L7 14M0 7L0 21', SILK, 4);
  },
  bottle(p, t) {
    p.cut('M-9 -36L9 -36L10 -18Q36 0 30 34Q26 54 0 54Q-26 54 -30 34Q-36 0 -10 -18Z', t.main, {
      trim: 3,
      trimColour: mix(t.main, '#FFFFFF', 0.55),
    });
    p.cut('M-8 -36L-10 -54L10 -54L8 -36Z', WOOD);
    // The collar covers y -40 to -32, hiding the line at -36 where stopper and neck meet.
    p.cut(box(-13, -40, 26, 8, 3), t.metal);
    p.line('M-16 14Q-20 32 -8 42', '#FFFFFF', 4);
    p.hole(petals(4, 20, 5, 10), LIT, 1.8);
  },
  pill(p, t) {
    p.cut(disc(0, 24, 46, 0.5), CREAM, { trim: 4, trimColour: '#3C8FA8' });
    for (const [x, y] of [
      [-18, 8],
      [18, 8],
      [0, -14],
    ]) {
      p.cut(disc(x, y, 19), t.main);
      // The glint is placed relative to the pill's centre. For the pill at (18, 8) it runs from
      // (9, 2) to (19, -4), on the upper left.
      p.line(`M${x - 9} ${y - 6}Q${x - 5} ${y - 12} ${x + 1} ${y - 12}`, '#FFF4D8', 4);
    }
  },
  wine(p, t) {
    // The handle goes behind the pot: its ends at x 26 fall inside the body's right side and are
    // covered by it.
    p.cord('M26 -12Q54 -16 46 12Q42 26 26 24', t.main, 5);
    p.cut('M-22 -26L22 -26Q40 0 28 44L-28 44Q-40 0 -22 -26Z', t.main, { openwork: 'waves' });
    p.cut('M-30 -2L-56 -24L-48 -32L-24 -16Z', t.main);
    p.cut('M-22 -28Q0 -46 22 -28Z', t.metal);
    p.rivet(0, -42, 6, t.metal);
  },
  cup(p, t) {
    p.cut('M-40 -16L40 -16Q36 26 16 34L-16 34Q-36 26 -40 -16Z', t.main, { openwork: 'flowers' });
    p.cut(disc(0, -16, 40, 0.3), '#A8743A');
    p.cut(box(-20, 33, 40, 11, 4), t.metal);
    p.line('M-14 -34Q-22 -42 -14 -50M2 -34Q-6 -44 2 -54M18 -34Q10 -42 18 -50', CREAM, 4);
  },
  lute(p, t) {
    p.at(0, 2, 28, 1, () => {
      p.cut('M-5 -44L5 -44L8 -18Q30 4 28 32Q20 54 0 54Q-20 54 -28 32Q-30 4 -8 -18Z', t.main);
      p.cut(box(-6, -64, 12, 50, 3), WOOD);
      p.line('M-3 -56L-4 38M0 -56L0 38M3 -56L4 38', CREAM, 1.6);
      // The bridge covers y 36 to 43 and is drawn after the strings to hide their ends at y 38.
      p.cut(box(-13, 36, 26, 7, 2), t.metal);
      for (const x of [-11, 11]) for (const y of [-58, -48]) p.rivet(x, y, 3.6, t.metal);
      p.spiral(-14, 18, 5, INK, 2);
      p.spiral(14, 18, 5, INK, 2, 3, true);
    });
  },
  flute(p, t) {
    p.at(0, 0, -38, 1, () => {
      p.cut(box(-58, -7, 116, 14, 5), t.main);
      for (const x of [-34, -4, 10, 24, 38]) p.hole(disc(x, 0, 3.4), INK, 0.5);
      for (const x of [-50, -20, 50]) p.cut(box(x - 3, -8.5, 6, 17, 2), t.metal, { edge: 2 });
    });
    // Outside the turn, so the tassel hangs straight down. Its anchor is set by hand near the
    // flute's raised end: the band at x 50 lands at about (39, -31). A new tilt means a new
    // anchor.
    p.tassel(40, -22, 30, SILK);
  },
  drum(p, t) {
    p.cut('M-46 -14L46 -14Q56 14 42 42L-42 42Q-56 14 -46 -14Z', t.main);
    p.cut(disc(0, -16, 46, 0.36), CREAM);
    // The studs follow the rounded front: y is 8 at the middle and 3.44 at x -38 and 38.
    for (const x of [-38, -19, 0, 19, 38]) p.rivet(x, 8 - Math.abs(x) * 0.12, 3.6, t.metal);
    p.spiral(0, 28, 9, t.metal, 3);
    p.cord('M-30 -54L4 -22', WOOD, 5, 2.4);
    p.cord('M38 -56L10 -20', WOOD, 5, 2.4);
    p.cut(disc(5, -20, 6), SILK);
    p.cut(disc(-2, -21, 6), SILK);
  },
  mirror(p, t) {
    p.cut(box(-5, 24, 10, 34, 4), WOOD);
    p.cut(disc(0, -12, 42), t.metal, { openwork: 'clouds' });
    p.cut(disc(0, -12, 29), '#BFE0E0');
    p.line('M-16 -18L2 -34M-12 -4L16 -30', '#FFFFFF', 4);
    p.tassel(0, 50, 10, t.main);
  },
  hairpin(p, t) {
    p.at(4, 4, 40, 1, () => {
      p.cut(twin('M0 62L4 -20L0 -20'), t.metal);
      p.cut('M-2.5 60L-4 -26L4 -26L2.5 60Z', t.metal);
      p.cut(petals(0, -34, 5, 24), t.main);
      p.hole(disc(0, -34, 6), GOLD, 2);
    });
    // The beads and their cords are left out of the turn so they hang vertically. Their tops are
    // placed by hand near the flower, whose centre lands at about (26, -22) after the 40-degree
    // tilt.
    p.cord('M22 -20L18 8M34 -12L34 18', t.metal, 2, 1.6);
    p.cut(disc(18, 12, 6), CREAM, { edge: 2.4 });
    p.cut(disc(34, 22, 6), SILK, { edge: 2.4 });
  },
  /** Three needles that prick light into leather, threaded. */
  needles(p, t) {
    p.cord('M-34 -40Q-60 6 -18 30Q24 52 46 22', t.main, 5, 3);
    // The needles are 30 degrees apart and share the pivot (0, 4); the thread was drawn before
    // them and passes behind.
    for (const turn of [-26, 4, 34])
      p.at(0, 4, turn, 1, () => {
        p.cut(twin('M0 62L5 24L6 -44Q6 -58 0 -60'), t.metal, { edge: 3 });
        p.hole('M0 -52Q3 -44 0 -34Q-3 -44 0 -52Z', GOLD, 1.6);
      });
  },
  comb(p, t) {
    // Nine teeth, 6 wide and 10 apart, shorten from 46 units at the centre to 34 at the ends. The
    // spine is cut afterwards and covers their tops.
    for (let i = -4; i <= 4; i++) p.cut(box(i * 10 - 3, -4, 6, 46 - Math.abs(i) * 3, 3), t.metal, { edge: 2 });
    p.cut('M-50 6Q-48 -42 0 -42Q48 -42 50 6Q0 -8 -50 6Z', t.main, { openwork: 'flowers', trim: 4 });
  },
  mask(p, t) {
    p.both(() => p.cord('M42 -14Q60 -8 52 18', SILK, 4, 2));
    p.cut(twin('M0 -54Q44 -52 44 -12Q42 32 0 56'), t.main);
    // Everything in this callback is described for the right side of the face. The nose and mouth
    // stay outside it because they sit on the centreline and should be drawn once.
    p.both(() => {
      p.cut('M4 -18Q10 -34 34 -30Q42 -16 30 -6Q14 -4 4 -18Z', t.other, { edge: 2.4 });
      p.hole('M10 -17Q20 -26 33 -19Q22 -10 10 -17Z', '#FFF6DC', 2);
      p.line(disc(21, -17.5, 2.6), INK, 3.2);
      p.spiral(24, 16, 7, LIT, 2.6, 1);
    });
    p.cut('M0 -54L8 -38L0 -26L-8 -38Z', t.metal, { edge: 2.2 });
    p.line('M0 -12L-5 10Q0 14 5 10', INK, 2.6);
    p.cut('M-12 26Q0 20 12 26Q0 36 -12 26Z', SILK, { edge: 2 });
  },
  candle(p, t) {
    p.cut('M0 -58Q17 -34 8 -24L-8 -24Q-17 -36 0 -58Z', '#F59A2E');
    p.hole('M0 -44Q7 -32 0 -27Q-7 -32 0 -44Z', '#FFF2B8', 0.1);
    p.cut(box(-13, -22, 26, 54, 4), t.main, { openwork: 'clouds' });
    // The dish is last so that its rim at y 30 covers the candle's foot at 32.
    p.cut('M-36 30L36 30Q30 44 12 44L16 56L-16 56L-12 44Q-30 44 -36 30Z', t.metal);
  },
  lamp(p, t) {
    p.cut('M6 -50Q24 -26 12 -14L-4 -14Q-14 -28 6 -50Z', '#F59A2E');
    p.hole('M5 -36Q12 -24 5 -18Q-3 -24 5 -36Z', '#FFF2B8', 0.1);
    p.cut('M-50 -14L48 -14Q52 12 14 18L-14 18Q-40 12 -50 -14Z', t.metal);
    p.cut('M-7 17L7 17L10 38L-10 38Z', t.main);
    p.cut('M-30 50Q-28 36 0 36Q28 36 30 50Z', t.metal);
    p.spiral(-20, 0, 7, '#7A4A12', 2.4);
    p.spiral(22, 0, 7, '#7A4A12', 2.4, 3, true);
  },
  lantern(p, t) {
    p.cord('M0 -60L0 -44', WOOD, 3, 2);
    p.cut('M-18 -38L18 -38Q50 -22 50 4Q50 28 18 40L-18 40Q-50 28 -50 4Q-50 -22 -18 -38Z', t.main);
    // At 0.6 alpha the glow lets the lantern's main colour show through. It must come after the
    // body and before the ribs, which have to stay dark.
    p.brush.fillStyle = 'rgba(255,226,130,0.6)';
    p.brush.fill(new Path2D(disc(0, 2, 24)));
    p.line('M0 -36L0 38M-9 -37Q-28 0 -9 39M9 -37Q28 0 9 39', INK, 2.2);
    // The caps cover y -46 to -37 and 37 to 46, hiding the body's flat ends at -38 and 40.
    for (const y of [-46, 37]) p.cut(box(-19, y, 38, 9, 3), t.metal);
    p.tassel(0, 46, 13, SILK);
  },
  oil(p, t) {
    p.cut('M-24 -28L24 -28Q42 2 32 48L-32 48Q-42 2 -24 -28Z', t.main);
    p.cut('M-28 -30Q0 -22 28 -30L24 -44L-24 -44Z', t.metal);
    p.cut('M0 -8Q22 18 0 34Q-22 18 0 -8Z', '#F2C04A');
    p.line('M-6 18Q-6 26 0 28', '#FFF6D0', 3);
    p.cord('M-24 -38Q0 -66 24 -38', WOOD, 4, 2.4);
  },
  incense(p, t) {
    p.line('M-2 -32Q-16 -42 -2 -50Q8 -56 0 -62M12 -32Q2 -42 14 -52', CREAM, 4);
    p.both(() => p.cord('M30 -16Q52 -26 48 0', t.metal, 5, 2.4));
    for (const x of [-22, 22]) p.cut(box(x - 6, 26, 12, 28, 4), t.metal);
    p.cut('M-38 -14L38 -14Q48 28 0 34Q-48 28 -38 -14Z', t.metal, { openwork: 'clouds' });
    p.cut(box(-42, -24, 84, 13, 4), t.main);
  },
  bell(p, t) {
    // The clapper goes first: it spans y 37 to 55, and the bell, ending at 44 in the middle,
    // leaves its lower part showing.
    p.cut(disc(0, 46, 9), WOOD);
    p.cut(twin('M0 -42Q26 -40 30 -10Q32 16 44 36L0 44'), t.metal);
    p.cut('M-36 18Q0 28 36 18L40 30Q0 40 -40 30Z', t.main);
    p.cord('M-10 -42Q-12 -58 0 -58Q12 -58 10 -42', t.metal, 5, 2.4);
    p.spiral(-10, -8, 8, '#7A4A12', 2.4);
    p.spiral(12, -8, 8, '#7A4A12', 2.4, 3, true);
  },
  hourglass(p, t) {
    p.cut('M-30 -42L30 -42Q30 -16 6 0Q30 16 30 42L-30 42Q-30 16 -6 0Q-30 -16 -30 -42Z', '#DDEEE8');
    // One path holds both heaps of sand and the 6-unit-wide stream between them, so the sand has a
    // single unbroken border.
    p.hole('M-22 -20L22 -20Q16 -8 3 0L3 20Q22 26 24 40L-24 40Q-22 26 -3 20L-3 0Q-16 -8 -22 -20Z', '#E6B04A', 1);
    for (const y of [-54, 42]) p.cut(box(-40, y, 80, 13, 4), t.main, { trim: 3 });
  },
  key(p, t) {
    p.at(0, 0, 40, 1, () => {
      p.cut(box(-5, -14, 10, 70, 2), t.metal);
      p.cut(box(3, 28, 20, 10, 2), t.metal);
      p.cut(box(3, 44, 16, 10, 2), t.metal);
      p.cut(petals(0, -32, 4, 27, Math.PI / 4), t.metal);
      // Takes the main colour, so the opening in the bow of the key is where that colour appears.
      p.hole(disc(0, -32, 9), t.main, 3);
    });
    p.tassel(38, -44, 24, SILK);
  },
  map(p, t) {
    p.at(0, 0, -6, 1, () => {
      p.cut('M-52 -36L-18 -44L18 -34L52 -44L52 34L18 44L-18 34L-52 42Z', '#E8CE98');
      p.line('M-18 -42L-18 33M18 -33L18 43', '#B08552', 2.2);
      p.cut('M-44 8L-34 -14L-26 2L-20 -8L-12 12Z', t.main, { edge: 2 });
      // A dash pattern stays on the context until it is changed. The empty array brings back solid
      // strokes, without which the cross and later lines would be dashed as well.
      p.brush.setLineDash([7, 6]);
      p.line('M-36 26Q-10 16 2 -2Q14 -20 34 -10', SILK, 3.6);
      p.brush.setLineDash([]);
      p.line('M28 -22L42 -8M42 -22L28 -8', SILK, 5);
    });
  },
  kite(p, t) {
    p.cord('M0 30Q-18 46 4 52Q16 56 10 62', SILK, 3, 1.8);
    p.cut('M0 -50Q18 -44 18 -24L56 -34Q52 2 16 6L22 34L0 26L-22 34L-16 6Q-52 2 -56 -34L-18 -24Q-18 -44 0 -50Z', t.main, {
      trim: 4,
      trimColour: t.other,
    });
    p.line('M0 -42L0 24M-46 -22Q0 -4 46 -22', INK, 2.4);
    for (const x of [-8, 8]) p.hole(disc(x, -30, 4.4), CREAM, 2);
    p.both(() => p.spiral(30, -12, 7, LIT, 2.4));
  },
  firecracker(p, t) {
    p.line('M4 -34Q18 -50 30 -44', CREAM, 3);
    p.cut(star(36, -44, 8, 17, 7), '#FFD04A', { edge: 2.4 });
    for (let i = 0; i < 4; i++) {
      for (const side of [-1, 1]) {
        // Four rows 20 apart, y -24 to 36, with the two sides leaning opposite ways. For side -1
        // and i = 3 the place is (-13, 36) and the turn -28. The cord is drawn after the loop and
        // covers the middle.
        p.at(side * 13, -24 + i * 20, side * 28, 1, () => {
          p.cut(box(-8, -14, 16, 28, 3), t.main, { edge: 2.6 });
          p.line('M-7 -8L7 -8M-7 8L7 8', t.metal, 3);
        });
      }
    }
    p.cord('M0 -38L0 54', t.metal, 3, 1.8);
  },
  thread(p, t) {
    p.cut(disc(0, 38, 36, 0.36), WOOD);
    p.cut('M-26 -32Q0 -22 26 -32L28 32Q0 44 -28 32Z', t.main);
    p.line('M-27 -18Q0 -8 27 -18M-27 -6Q0 4 27 -6M-28 6Q0 16 28 6M-28 18Q0 28 28 18', mix(t.main, '#FFFFFF', 0.5), 2.6);
    p.cut(disc(0, -38, 36, 0.36), WOOD);
    p.hole(disc(0, -38, 8, 0.4), INK, 1);
    p.cord('M28 20Q50 16 44 36Q38 54 54 54', t.main, 3, 1.8);
  },
  silk(p, t) {
    p.cut('M-50 0Q-30 -14 0 -6Q30 2 50 -12L50 26Q30 42 0 34Q-30 26 -50 40Z', t.main, { openwork: 'flowers' });
    p.cut('M-50 2Q-56 -40 -30 -44L40 -50Q56 -46 50 -10Q30 4 0 -4Q-30 -12 -50 2Z', mix(t.main, '#FFFFFF', 0.2), {
      openwork: 'clouds',
    });
    p.cut(disc(42, -30, 11, 1.7), mix(t.main, INK, 0.35));
    p.spiral(42, -30, 7, LIT, 2);
  },
  brushpen(p, t) {
    p.cut(box(-40, 24, 56, 26, 6), '#4A3A3A');
    p.hole(disc(-12, 34, 17, 0.34), INK, 2);
    p.at(14, -6, 34, 1, () => {
      p.cut(box(-5, -56, 10, 70, 3), t.main);
      p.cut(twin('M0 42Q10 26 7 16L0 16'), '#4A3020');
      // The ferrule spans y 10 to 19 and hides the gap between the handle's end at 14 and the
      // bristles' start at 16.
      p.cut(box(-7, 10, 14, 9, 2), t.metal);
    });
  },
  cards(p, t) {
    p.at(-10, 2, -16, 1, () => p.cut(box(-26, -42, 52, 80, 5), t.other, { trim: 4 }));
    p.at(12, 0, 10, 1, () => {
      p.cut(box(-28, -44, 56, 86, 5), t.main, { trim: 5 });
      p.cut(petals(0, -2, 5, 18), t.metal);
      p.hole(disc(0, -2, 5));
    });
  },
  dice(p) {
    for (const [x, y, turn, size] of [
      [-20, 14, -14, 1],
      [22, -12, 16, 0.86],
    ]) {
      // The pips are placed in the die's own coordinates, so they turn and shrink with it; at 0.86
      // the 54-unit face is drawn about 46 wide.
      p.at(x, y, turn, size, () => {
        p.cut(box(-27, -27, 54, 54, 9), '#FBF0D8');
        for (const [dx, dy] of [
          [-13, -13],
          [13, 13],
          [13, -13],
          [-13, 13],
        ])
          p.hole(disc(dx, dy, 4.6), INK, 0.5);
        p.hole(disc(0, 0, 7), SILK, 0.5);
      });
    }
  },
  scales(p, t) {
    p.cut(box(-4, -44, 8, 88, 3), WOOD);
    p.cord('M-44 -30L44 -38', t.metal, 5, 2.4);
    // The anchors follow the tilted beam, the right one 8 units higher than the left. Pans and
    // strings are built from these points and hang straight, so a new tilt means editing the beam
    // and this table together.
    for (const [x, y] of [
      [-42, -28],
      [42, -36],
    ]) {
      p.line(`M${x} ${y}L${x - 14} ${y + 34}M${x} ${y}L${x + 14} ${y + 34}`, INK, 2.4);
      // The rim is at y + 32 while the strings end at y + 34, so the pan, drawn second, covers
      // their tips.
      p.cut(
        `M${x - 18} ${y + 32}L${x + 18} ${y + 32}Q${x + 14} ${y + 48} ${x} ${y + 48}Q${x - 14} ${y + 48} ${x - 18} ${y + 32}Z`,
        t.metal,
      );
    }
    p.cut('M-28 54Q-24 40 0 40Q24 40 28 54Z', t.main);
    p.rivet(0, -42, 7);
  },
  umbrella(p, t) {
    p.cord('M0 -44L0 44Q0 56 12 54', WOOD, 4, 2.4);
    p.cut('M0 -52Q50 -44 56 6Q42 -4 28 6Q14 -4 0 6Q-14 -4 -28 6Q-42 -4 -56 6Q-50 -44 0 -52Z', t.main, {
      trim: 4,
      trimColour: t.other,
    });
    // The outer ribs run to x -28 and 28 and the middle one to 0, matching the points between the
    // scallops.
    p.line('M0 -50L0 2M0 -50Q-24 -30 -28 2M0 -50Q24 -30 28 2', INK, 2.2);
    p.rivet(0, -52, 5);
  },
  steelbar(p, t) {
    for (const [x, y] of [
      [-24, 22],
      [24, 22],
      [0, -8],
    ]) {
      // A bar is 56 wide at the foot and 36 at the top. The one at (0, -8) has its foot at y 10,
      // just above the lower bars' tops at 12, so it appears to rest on them.
      p.cut(`M${x - 28} ${y + 18}L${x - 18} ${y - 10}L${x + 18} ${y - 10}L${x + 28} ${y + 18}Z`, mix(STEEL, t.main, 0.4));
      p.line(`M${x - 14} ${y - 2}L${x + 8} ${y - 2}`, '#FFFFFF', 3);
      p.spiral(x, y + 8, 5, INK, 2);
    }
  },
} satisfies Record<string, Motif>;
