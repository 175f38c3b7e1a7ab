/*
 * Draws weapons, clothing and accessories as stacks of simple shapes on a canvas. A caller picks
 * an entry and passes p, which does the painting, and t, which supplies the main, metal and other
 * colours. Coordinates centre on (0, 0) with y growing downward, so a blade tip sits at a negative
 * y. Order inside a method matters, because a later piece paints over an earlier one and hides its
 * joins. The closing satisfies clause checks the entries against Motif yet keeps their exact
 * names, which index.ts turns into a type.
 */
import { GOLD, INK, LIT, mix } from '../../brush';
import { box, CREAM, disc, type Motif, petals, SILK, STEEL, twin, WOOD } from '../leather';

/** Weapons and what is worn to a fight. */
export const arms = {
  sword(p, t) {
    p.at(0, 0, 42, 1, () => {
      // The outline handed to twin starts and ends on x = 0 and stays on the right of it; keep
      // both ends on that line when reshaping the blade.
      p.cut(twin('M0 -66L7 -54L6.5 20L0 20'), STEEL);
      p.line('M0 -52L0 16', '#5E6A6A', 2);
      p.cut(box(-5, 26, 10, 24, 3), t.main);
      p.line('M-4 33L4 30M-4 40L4 37M-4 47L4 44', LIT, 1.8);
      // Bridges the gap between the blade's foot at y 20 and the grip's top at 26. The guard
      // reaches 27, so it has to follow both.
      p.cut(twin('M0 15L15 12Q22 18 16 27L0 27'), t.metal);
      p.tassel(0, 56, 16, SILK);
    });
  },
  sabre(p, t) {
    p.at(-2, 0, 40, 1, () => {
      p.cut('M-6 20L-7 -20Q-8 -50 14 -66Q16 -40 11 -20L8 20Z', STEEL);
      p.line('M-1 14L-1 -20Q0 -40 9 -52', '#5E6A6A', 2);
      p.cut(box(-5, 24, 11, 26, 3), WOOD);
      p.cut(disc(0, 22, 14, 0.42), t.metal);
      p.cut(disc(0, 55, 7), t.metal);
      p.cord('M0 60Q10 62 8 70', t.main, 4, 2);
    });
  },
  spear(p, t) {
    p.at(0, 0, 42, 1, () => {
      p.cut(box(-3.5, -22, 7, 92, 3), WOOD);
      p.cut(twin('M0 -74Q15 -50 8 -34L4 -26L0 -26'), STEEL);
      p.line('M0 -62L0 -34', '#5E6A6A', 2);
      p.cut(twin('M0 -26L6 -26Q18 -8 13 8Q6 0 0 8'), t.main);
      // The collar spans y -29 to -21 and hides the break between the spearhead's foot at -26 and
      // the shaft's top at -22.
      p.cut(box(-7, -29, 14, 8, 3), t.metal);
    });
  },
  halberd(p, t) {
    p.at(0, 0, 40, 1, () => {
      p.cut(box(-3.5, -30, 7, 100, 3), WOOD);
      p.cut(twin('M0 -74L8 -52L5 -34L0 -34'), STEEL);
      p.cut('M5 -40Q18 -44 26 -56Q36 -30 24 -8Q17 -20 5 -22Z', STEEL);
      p.cut('M-5 -36L-20 -40L-14 -28L-5 -26Z', STEEL);
      p.cut(box(-7, -24, 14, 8, 3), t.metal);
      p.tassel(0, -12, 20, t.main);
    });
  },
  axe(p, t) {
    p.at(0, 2, 34, 1, () => {
      p.cut(box(-4.5, -52, 9, 112, 4), WOOD);
      p.cut('M4 -44Q20 -42 34 -58Q50 -28 34 2Q20 -14 4 -14Z', STEEL);
      p.cut('M-4 -40L-20 -46L-20 -14L-4 -18Z', t.metal);
      p.spiral(18, -28, 8, INK, 2.2);
      p.line('M-4 34L4 30M-4 42L4 38M-4 50L4 46', t.main, 3);
    });
  },
  mace(p, t) {
    // One leaning mace is described here, and p.both supplies its partner, so an edit to the
    // callback changes the pair.
    p.both(() =>
      p.at(4, 4, 40, 0.94, () => {
        p.cut(box(-4, -16, 8, 76, 3), WOOD);
        p.cut(petals(0, -36, 8, 24), t.metal);
        p.cut(disc(0, -36, 9), t.main);
        p.cut(disc(0, 60, 6), t.metal);
      }),
    );
  },
  bow(p, t) {
    p.at(0, 0, 38, 1, () => {
      // The string shares its end points, (-16, -56) and (-16, 56), with the bow's curve on the
      // next line; move them together.
      p.line('M-16 -56L-16 56', CREAM, 2.4);
      p.cord('M-16 -56Q-12 -44 4 -34Q30 -16 16 0Q30 16 4 34Q-12 44 -16 56', t.main, 7);
      p.cord('M18 -8L18 8', t.metal, 9, 2);
      p.cord('M-34 0L40 0', WOOD, 3, 2);
      p.cut('M36 -8L56 0L36 8L41 0Z', STEEL);
      p.cut('M-46 -7L-30 -7L-24 0L-30 7L-46 7L-39 0Z', SILK, { edge: 2.4 });
    });
  },
  arrows(p, t) {
    // The upright arrow comes last so that it lies over the two leaning ones.
    for (const turn of [-26, 26, 0]) {
      p.at(0, 10, turn, 1, () => {
        p.cord('M0 42L0 -40', WOOD, 3, 2);
        p.cut(twin('M0 -66L9 -42L0 -47'), STEEL);
        p.cut('M2 18L10 26L10 46L2 40Z', t.main, { edge: 2.4 });
        p.cut('M-2 18L-10 26L-10 46L-2 40Z', t.main, { edge: 2.4 });
      });
    }
    // Drawn once, outside the turned callbacks, so the band stays level. It covers y -1 to 11,
    // around the arrows' shared pivot at (0, 10).
    p.cut(box(-15, -1, 30, 12, 5), t.metal);
  },
  dagger(p, t) {
    p.at(0, 2, 45, 1.1, () => {
      p.cut(twin('M0 -54Q13 -26 8 8L0 8'), STEEL);
      p.line('M0 -40L0 4', '#5E6A6A', 2);
      p.cut(box(-5, 14, 10, 24, 3), t.main);
      p.cut(twin('M0 4L20 0L18 12L0 16'), t.metal);
      p.cut(disc(0, 42, 7), t.metal);
    });
  },
  shield(p, t) {
    p.cut(twin('M0 -56Q22 -46 44 -48Q48 20 0 58'), t.main, { trim: 7, openwork: 'clouds' });
    p.cut(disc(0, -4, 21), t.metal);
    p.cut(petals(0, -4, 5, 14), t.other);
    p.hole(disc(0, -4, 3.6));
  },
  armour(p, t) {
    p.both(() => p.cut('M20 -44L48 -40Q60 -26 54 -4L34 -6Z', t.other, { trim: 4 }));
    p.cut(twin('M0 -34Q14 -34 17 -50L32 -46Q28 -14 36 4L36 52Q18 60 0 56'), t.main, { openwork: 'scales', trim: 5 });
    p.cut(box(-37, 8, 74, 11, 4), t.metal);
    p.cut(disc(0, -12, 13), t.metal);
    p.hole(disc(0, -12, 6));
    p.cut(disc(0, 14, 9), t.other);
  },
  robe(p, t) {
    p.both(() => p.cut('M14 -46L34 -42L58 4L40 18L22 -6Z', t.main, { openwork: 'flowers', trim: 4 }));
    p.cut(twin('M0 -32L12 -48L26 -42L24 4Q28 34 36 54Q18 60 0 56'), t.main, { openwork: 'flowers' });
    p.cut('M-13 -49L4 2L-5 6L-24 -40Z', t.other, { edge: 2.6 });
    p.cut('M13 -49L-6 4L4 8L24 -40Z', t.other, { edge: 2.6 });
    // The sash covers y 2 to 14, which hides the lower ends of both lapels (y 2 to 8). The right
    // lapel was cut second and so crosses on top.
    p.cut(box(-26, 2, 52, 12, 4), t.metal);
    p.tassel(0, 12, 28, SILK);
  },
  helmet(p, t) {
    p.cut('M4 -36Q-4 -58 -30 -58Q-54 -52 -52 -18Q-44 -36 -28 -32Q-14 -30 -2 -22Z', SILK, { openwork: 'waves' });
    p.cut('M-40 14Q-46 40 -38 56Q-22 60 -12 52L-8 10Z', t.other, { openwork: 'scales', trim: 4 });
    p.cut('M-42 16Q-44 -28 2 -32Q38 -28 42 8L42 16Z', t.main, { openwork: 'clouds' });
    p.cut('M-45 10Q0 -4 52 8L56 20Q0 10 -45 22Z', t.metal);
    p.cut('M-5 -30L2 -50L9 -30Z', t.metal);
    p.cut(disc(14, -10, 7), t.other);
  },
  boot(p, t) {
    p.cut('M-22 -54L18 -54Q14 -16 18 8Q24 20 46 26Q54 32 52 44L-26 44Q-20 -4 -22 -54Z', t.main, { edge: 3.6 });
    p.cut('M-25 42L53 42L52 55L-25 55Z', CREAM);
    p.cut('M-24 -56L20 -56L18 -42L-23 -42Z', t.metal);
    p.spiral(-3, -14, 10, t.metal, 3);
    p.line('M20 14Q8 20 4 34', t.metal, 2.6);
  },
  belt(p, t) {
    p.cut('M-56 -18Q0 4 56 -18L56 10Q0 32 -56 10Z', t.main, { openwork: 'coins', trim: 4 });
    for (const side of [-34, 34]) p.cut(box(side - 8, -12, 16, 24, 4), t.other);
    p.cut(petals(0, 4, 8, 25), t.metal);
    p.cut(disc(0, 4, 12), t.other);
    p.hole(disc(0, 4, 4.5));
    p.tassel(0, 32, 22, SILK);
  },
  bracer(p, t) {
    p.cut('M-30 -50Q0 -62 30 -50L22 44Q0 56 -22 44Z', t.main, { openwork: 'scales', trim: 6 });
    p.cut('M-33 -26Q0 -14 33 -26L31 -12Q0 0 -31 -12Z', t.metal);
    p.cut('M-27 24Q0 36 27 24L26 34Q0 46 -26 34Z', t.metal);
    p.cut(disc(0, 6, 10), t.other);
  },
  necklace(p, t) {
    p.cord('M-36 -46Q-50 12 0 26Q50 12 36 -46', t.metal, 5);
    for (const [x, y] of [
      [-41, -14],
      [41, -14],
      [-29, 10],
      [29, 10],
    ])
      p.cut(disc(x, y, 7.5), t.main);
    p.cut(twin('M0 12Q20 14 22 32Q14 52 0 56'), t.other, { trim: 4 });
    p.hole(disc(0, 32, 6));
  },
  ring(p, t) {
    p.cut(`${disc(0, 14, 38)}${disc(0, 14, 24)}`, t.metal);
    // Clears the finger hole to transparency. The erasing mode removes whatever this canvas
    // already holds inside the circle, not just the ring's own paint, in proportion to the fill's
    // alpha. Without save and restore the mode would stay on and later pieces would erase too.
    p.brush.save();
    p.brush.globalCompositeOperation = 'destination-out';
    p.brush.fill(new Path2D(disc(0, 14, 22.5)));
    p.brush.restore();
    // At radius 23 and width 3 the stroke covers 21.5 to 24.5, hiding the cleared edge at 22.5 and
    // the band's inner edge at 24.
    p.line(disc(0, 14, 23), INK, 3);
    p.cut(twin('M0 -56L18 -46L22 -32L0 -10'), t.main);
    p.line('M-20 -34L20 -34M-10 -36L0 -14L10 -36', mix(t.main, '#FFFFFF', 0.6), 2);
  },
  cloak(p, t) {
    p.cut(twin('M0 -48L20 -50Q30 0 48 46Q24 60 0 52'), t.main, { openwork: 'clouds', trim: 5 });
    p.cut(twin('M0 -36Q26 -34 28 -52Q10 -60 0 -56'), t.other);
    p.cut(disc(0, -42, 7), t.metal);
  },
  fan(p, t) {
    for (let i = 0; i < 7; i++) {
      // Seven ribs turn about (0, 26) in 22-degree steps: i = 0 gives -66, i = 3 stands upright
      // and i = 6 gives 66. A new count needs a new start angle to stay centred.
      p.at(0, 26, -66 + i * 22, 1, () => {
        p.cut(twin('M0 -80Q13 -70 11 -46L4 -12L0 -12'), CREAM, { edge: 2.8 });
        p.cut(twin('M0 -80Q13 -70 10 -54Q4 -60 0 -56'), i % 2 ? t.main : t.other, { edge: 2 });
        p.line('M0 -54L0 -16', '#A88A68', 1.8);
      });
    }
    p.cut(box(-4.5, 24, 9, 34, 4), WOOD);
    p.cut(disc(0, 22, 11), t.metal);
  },
  roundfan(p, t) {
    p.cut(box(-4, 16, 8, 42, 3), WOOD);
    p.cut(disc(0, -16, 40), CREAM, { trim: 6, trimColour: t.main });
    p.line('M-22 6Q-4 -4 18 -28', WOOD, 3.4);
    for (const [x, y, size] of [
      [14, -26, 11],
      [-8, -6, 9],
      [-4, -32, 7],
    ]) {
      p.cut(petals(x, y, 5, size), '#E88FA0', { edge: 2 });
      p.hole(disc(x, y, 1.8), GOLD, 0.8);
    }
    p.tassel(0, 48, 12, t.other);
  },
  staff(p, t) {
    p.at(0, 0, 24, 1, () => {
      p.cut(box(-4, -20, 8, 82, 3), WOOD);
      p.cord('M0 -22Q-24 -28 -20 -46Q-12 -62 0 -62Q12 -62 20 -46Q24 -28 0 -22', t.metal, 5);
      p.cut(disc(0, -42, 9), t.main);
      for (const x of [-17, 17]) p.line(disc(x, -24, 6.5), t.metal, 3);
      p.tassel(0, -12, 22, SILK);
    });
  },
  whip(p, t) {
    p.cord('M-34 46Q-10 24 -26 0Q-40 -30 -6 -42Q34 -50 38 -14Q36 18 8 12Q-6 4 6 -10', t.main, 6);
    // The handle is placed on the lash's first point, (-34, 46), so the two must move together.
    p.at(-34, 46, 42, 1, () => p.cut(box(-6, -8, 12, 26, 4), t.metal));
  },
} satisfies Record<string, Motif>;
