/*
 * Draws natural things, creatures, buildings and abstract signs in the same layered way as the
 * other motif tables. A method takes the painter p and the colours t, and paints back to front
 * around (0, 0), with y growing downward. Symmetric figures give one side and leave the other to
 * twin or p.both, while radial ones repeat a piece through p.at with a growing angle. One entry,
 * fall, reuses another by calling it through the signs object. The satisfies clause keeps the
 * literal key names that index.ts needs.
 */
import { GOLD, INK, LIT, mix } from '../../brush';
import { box, CREAM, disc, type Motif, petals, SILK, STEEL, star, twin, WOOD } from '../leather';

/** Nature, places, and signs for what can't be held. */
export const signs = {
  star(p, t) {
    // A cream main colour is replaced by gold; other colours are used as given.
    p.cut(star(0, 4, 5, 56, 26), t.main === CREAM ? GOLD : t.main);
    p.line('M0 -38L-8 -10L-36 -10M0 4L0 -36', '#FFF4C8', 2.6);
    p.cut(disc(0, 4, 9), t.metal);
  },
  stars(p, t) {
    for (const [x, y, size] of [
      [-20, 14, 32],
      [26, -18, 24],
      [24, 34, 16],
    ]) {
      // The inner radius is tied to size, so the stars keep one shape at different scales: size 32
      // gives 10.88, and the dot on the next line has radius 4.48.
      p.cut(star(x, y, 4, size, size * 0.34), t.main);
      p.hole(disc(x, y, size * 0.14), '#FFFFFF', 0.5);
    }
  },
  flower(p, t) {
    p.cut('M2 16Q30 10 48 34Q24 48 2 22Z', '#4E8A4A');
    p.cut('M-4 20Q-34 22 -42 48Q-14 54 2 26Z', '#4E8A4A');
    p.cut(petals(0, -8, 5, 44), t.main);
    p.cut(petals(0, -8, 5, 26, Math.PI / 2), mix(t.main, '#FFFFFF', 0.3));
    p.cut(disc(0, -8, 9), t.metal);
  },
  lotus(p, t) {
    p.cut(disc(0, 36, 50, 0.3), '#4E8A4A');
    p.both(() => {
      p.cut('M4 30Q22 -10 54 -6Q48 26 4 36Z', mix(t.main, INK, 0.08));
      p.cut('M0 32Q8 -22 36 -32Q42 12 0 36Z', t.main);
    });
    // The front petal comes after both sides so that it covers the middle, where their petals
    // meet.
    p.cut(twin('M0 -50Q26 -10 14 22L0 36'), mix(t.main, '#FFFFFF', 0.3));
  },
  herb(p, t) {
    p.cord('M0 54L0 -20', '#4E8A4A', 5, 2.4);
    p.both(() => {
      p.cut('M0 34Q10 4 46 8Q40 36 0 40Z', '#5E9E52');
      p.cut('M0 10Q6 -20 36 -24Q38 4 0 16Z', '#6FB05E');
    });
    p.cut(petals(0, -32, 6, 24), t.main);
    p.cut(disc(0, -32, 7), t.metal);
  },
  leaf(p, t) {
    p.at(0, 0, 38, 1, () => {
      p.cut(twin('M0 -58Q42 -24 26 24Q16 38 0 42'), t.main);
      p.cord('M0 36L0 60', WOOD, 3, 2);
      p.line('M0 -44L0 38M0 -18L16 -30M0 -18L-16 -30M0 2L20 -10M0 2L-20 -10M0 22L18 10M0 22L-18 10', LIT, 2.4);
    });
  },
  wood(p, t) {
    for (const [x, y] of [
      [-14, 24],
      [14, -14],
    ]) {
      // Log, end grain and bark marks share one tilted frame. The end disc is centred at x 36,
      // just inside the log's right end at 38, so it must follow a change of length.
      p.at(x, y, -14, 1, () => {
        p.cut(box(-38, -15, 76, 30, 10), t.main);
        p.cut(disc(36, 0, 11, 1.4), '#E6CB92');
        p.spiral(36, 0, 7, '#8A5A34', 2);
        p.line('M-28 -6L12 -6M-24 4L18 4', mix(t.main, INK, 0.45), 2.2);
      });
    }
    p.cut('M-30 -34Q-28 -54 -8 -52Q-10 -34 -30 -34Z', '#6C9A3C');
  },
  stone(p, t) {
    p.cut('M-48 28L-38 -16L-10 -42L24 -36L48 0L42 36L-8 46Z', t.main);
    // The three strokes meet at (-8, -4), the corner where the stone's faces join; moving it means
    // changing all three.
    p.line('M-38 -16L-8 -4L24 -36M-8 -4L-6 44M-8 -4L46 2', mix(t.main, INK, 0.5), 2.4);
    p.spiral(16, 18, 10, LIT, 3);
    p.line('M-28 -14L-12 -28', mix(t.main, '#FFFFFF', 0.7), 4);
  },
  feather(p, t) {
    p.at(0, 0, 36, 1, () => {
      p.cut('M0 -60Q28 -34 20 14L10 8L12 24L2 34Q-26 16 -22 -18L-12 -14L-18 -30Q-14 -50 0 -60Z', t.main);
      p.cord('M0 -44Q2 20 -4 60', CREAM, 2.6, 1.4);
      p.cut(disc(0, -32, 10, 1.5), t.other, { edge: 2 });
      p.hole(disc(0, -32, 4, 1.5), GOLD, 1);
    });
  },
  flame(p, t) {
    p.cut(
      'M4 -60Q14 -34 32 -24Q28 -38 34 -46Q56 -8 42 24Q30 54 0 56Q-34 54 -44 24Q-50 -2 -34 -24Q-30 -8 -20 -4Q-24 -38 4 -60Z',
      t.main,
    );
    // The layers narrow from outside in and must be drawn in that order. Their feet rise too, from
    // y 56 to 48 to 44, so a rim of the outer colours stays visible below.
    p.cut('M2 -22Q22 0 24 22Q20 46 0 48Q-24 44 -24 20Q-20 6 -14 10Q-10 -8 2 -22Z', '#F5A02E', { edge: 2.2 });
    p.hole('M0 10Q12 22 10 34Q6 44 0 44Q-12 42 -10 30Z', '#FFF0B0', 0.5);
  },
  drop(p, t) {
    p.cut('M0 -58Q44 -4 38 24Q30 54 0 54Q-30 54 -38 24Q-44 -4 0 -58Z', t.main);
    p.spiral(2, 20, 16, LIT, 3.6, 2);
    p.line('M-16 -10Q-26 8 -24 20', '#FFFFFF', 4.5);
  },
  wave(p, t) {
    p.cut('M-56 44Q-54 -4 -18 -30Q16 -52 42 -28Q56 -8 38 4Q28 8 20 -2Q32 -10 18 -16Q0 -18 2 6Q8 34 56 36L56 50L-56 50Z', t.main);
    p.line('M-40 42Q-36 0 -8 -20M-22 44Q-22 14 -6 0M-4 44Q-8 28 -4 18', LIT, 3);
    for (const [x, y] of [
      [46, -38],
      [30, -48],
      [52, -18],
    ])
      p.cut(disc(x, y, 5), CREAM, { edge: 2 });
  },
  wind(p, t) {
    p.cord('M-52 -16L14 -16Q42 -18 40 -38Q34 -56 16 -48Q6 -38 16 -30', t.main, 8);
    p.cord('M-44 4L32 4Q56 6 52 26Q42 42 28 32Q24 22 34 20', mix(t.main, '#FFFFFF', 0.35), 8);
    p.cord('M-52 24L-4 24Q16 26 12 44Q2 56 -10 48', t.main, 8);
  },
  lightning(p, t) {
    p.cut('M-40 -18Q-44 -46 -16 -46Q0 -62 20 -48Q48 -48 44 -22Q30 -10 0 -12Q-28 -8 -40 -18Z', t.main);
    // Drawn after the cloud, and starting at y -22 inside it, so the bolt passes in front of the
    // cloud's lower edge.
    p.cut('M8 -22L-24 18L-4 16L-16 58L30 4L8 6L22 -22Z', '#FFD04A');
    p.spiral(-14, -30, 8, LIT, 2.6);
    p.spiral(18, -30, 8, LIT, 2.6, 3, true);
  },
  cloud(p, t) {
    p.cut('M-56 24Q-58 -2 -34 -6Q-34 -38 -2 -36Q14 -54 34 -36Q48 -26 42 -8Q60 -2 56 24Q20 38 -56 24Z', t.main);
    p.spiral(-30, 10, 11, INK, 2.6);
    p.spiral(0, -12, 14, INK, 2.6, 2);
    p.spiral(32, 8, 11, INK, 2.6, 3, true);
  },
  moon(p, t) {
    p.cut('M14 -54Q-44 -46 -44 4Q-38 54 16 52Q48 46 54 18Q26 34 4 14Q-16 -16 14 -54Z', t.main);
    p.spiral(-18, 14, 9, INK, 2.4);
    p.cut(star(32, -22, 4, 18, 6), GOLD, { edge: 2.4 });
  },
  sun(p, t) {
    p.cut(star(0, 0, 12, 56, 36), '#F2B03C');
    // The disc's radius of 32 is below the rays' inner radius of 36, which leaves a 4-unit golden
    // ring around it.
    p.cut(disc(0, 0, 32), t.main);
    p.spiral(0, 0, 18, LIT, 3.6);
  },
  heart(p, t) {
    p.cut(twin('M0 -26Q16 -54 42 -44Q66 -26 44 10L0 52'), t.main);
    p.spiral(-20, -14, 10, LIT, 3);
    p.spiral(20, -14, 10, LIT, 3, 3, true);
    p.cut(petals(0, 12, 5, 12), t.metal, { edge: 2.2 });
  },
  knot(p, t) {
    p.cut(`${petals(0, -6, 4, 38, 0)}`, t.main);
    // The square and its woven lines turn together into a diamond that reaches about 28 units from
    // (0, -6), short of the loops' size of 38, so the loops still stick out.
    p.at(0, -6, 45, 1, () => {
      p.cut(box(-20, -20, 40, 40, 4), t.main);
      p.line('M-18 -7L18 -7M-18 7L18 7M-7 -18L-7 18M7 -18L7 18', LIT, 2.6);
    });
    p.tassel(-8, 36, 20, t.main);
    p.tassel(8, 36, 20, t.main);
    p.cord('M0 -58L0 -42', t.main, 3, 2);
  },
  eye(p, t) {
    p.cut('M-56 4Q-24 -36 8 -34Q40 -30 56 0Q28 34 0 34Q-30 34 -56 4Z', CREAM);
    p.cut(disc(2, 0, 25), t.main);
    p.cut(disc(2, 0, 12), INK);
    p.hole(disc(-5, -8, 5.5), '#FFFFFF', 0.2);
    p.cord('M-58 0Q-26 -42 8 -42Q42 -40 58 -10', INK, 5, 1);
  },
  fist(p, t) {
    p.cut(box(-26, 24, 50, 32, 5), t.main, { trim: 4 });
    p.cut('M-34 -10Q-38 -34 -24 -36L30 -38Q44 -34 42 -10Q42 20 24 28L-20 28Q-34 20 -34 -10Z', '#F0C08E');
    p.line('M-14 -34L-14 -8M4 -36L4 -8M22 -36L22 -8M-32 -8L38 -8', INK, 3);
    // The thumb is last because it has to cover the lower part of the finger lines.
    p.cut('M-36 -8Q-32 12 -4 8Q4 0 -4 -8Z', '#F0C08E', { edge: 2.8 });
  },
  crown(p, t) {
    p.cut('M-50 20L-54 -24L-30 -4L-20 -42L0 -12L20 -42L30 -4L54 -24L50 20Z', t.metal);
    p.cut(box(-50, 18, 100, 20, 5), t.main, { trim: 3 });
    for (const [x, y] of [
      [-54, -26],
      [-20, -44],
      [20, -44],
      [54, -26],
    ])
      p.cut(disc(x * 0.96, y, 6), SILK, { edge: 2.4 });
    for (const x of [-28, 0, 28]) p.hole(disc(x, 28, 4.5), LIT, 2);
    p.cut(twin('M0 -10L8 2L0 14'), t.other);
  },
  officialcap(p, t) {
    // The side wings go behind the cap: their inner ends at x 26 are covered by its wider body.
    p.both(() => p.cut('M26 6L58 0L58 14L26 16Z', t.main));
    p.cut('M-34 26Q-36 -8 -22 -12Q-22 -46 0 -46Q22 -46 22 -12Q36 -8 34 26Q0 36 -34 26Z', t.main, { openwork: 'clouds' });
    p.cut('M-36 18Q0 28 36 18L36 30Q0 40 -36 30Z', t.metal);
    p.cut(disc(0, 8, 9), t.other);
  },
  medal(p, t) {
    p.cut('M-26 -56L-6 -56L6 0L-12 4Z', t.main);
    p.cut('M26 -56L6 -56L-6 0L12 4Z', t.other);
    // Covers the ribbons' lower ends, which cross near y 0. The second ribbon was cut over the
    // first, so their order decides which is in front.
    p.cut(petals(0, 20, 10, 36), t.metal);
    p.cut(disc(0, 20, 21), t.main);
    p.cut(star(0, 20, 5, 15, 7), '#FFE08A', { edge: 2 });
  },
  badge(p, t) {
    p.cut(petals(0, 0, 8, 54), t.metal);
    p.cut(disc(0, 0, 34), t.main, { trim: 3 });
    p.cut(star(0, 0, 5, 21, 10), '#FFE08A', { edge: 2.4 });
  },
  flag(p, t) {
    p.cut(box(-38, -54, 7, 112, 3), WOOD);
    p.cut('M-31 -46Q0 -56 20 -44Q38 -36 52 -44L46 -14L54 12Q34 20 14 10Q-8 0 -31 10Z', t.main, { trim: 5 });
    p.spiral(8, -18, 12, LIT, 3.6);
    p.rivet(-34.5, -54, 6);
  },
  wheel(p, t) {
    p.cut(disc(0, 0, 54), t.metal);
    for (let i = 0; i < 8; i++) {
      // Eight turns of 45 degrees close the circle. The wedge is 17 wide to one side at a distance
      // of 41, a half-angle of about 22.5 degrees, so neighbours just meet. The even count lets
      // the two colours alternate without two alike touching.
      p.at(0, 0, i * 45, 1, () => p.cut('M0 0L-17 -41Q0 -48 17 -41Z', [t.main, CREAM][i % 2], { edge: 2 }));
    }
    p.cut(disc(0, 0, 14), t.metal);
    p.cut(twin('M0 -34L8 -8L0 -4'), SILK, { edge: 2.4 });
  },
  compass(p, t) {
    p.cut('M-24 -58L24 -58L58 -24L58 24L24 58L-24 58L-58 24L-58 -24Z', t.metal);
    p.cut(disc(0, 0, 50), t.main);
    // The marks circle the face in 45-degree steps, between the inner disc's radius of 25 and the
    // field's 50. Even steps have a split outer stroke, odd ones a whole stroke.
    for (let i = 0; i < 8; i++)
      p.at(0, 0, i * 45, 1, () =>
        p.line(i % 2 ? 'M-9 -42L9 -42M-8 -35L8 -35' : 'M-9 -42L-2 -42M2 -42L9 -42M-8 -35L8 -35', LIT, 3.4),
      );
    p.cut(disc(0, 0, 25), CREAM);
    // Two arcs of radius 12.5, half the disc's 25, form the S-shaped divide, and the large arc
    // closes the dark part around the left. The dots that follow sit at the small arcs' centres, y
    // -12.5 and 12.5, in the opposite colours.
    p.hole('M0 -25A12.5 12.5 0 0 1 0 0A12.5 12.5 0 0 0 0 25A25 25 0 0 1 0 -25Z', INK, 0.5);
    p.hole(disc(0, -12.5, 3.8), INK, 0.2);
    p.hole(disc(0, 12.5, 3.8), CREAM, 0.2);
  },
  calendar(p, t) {
    p.cut(box(-42, -40, 84, 92, 6), CREAM);
    p.cut(box(-42, -40, 84, 26, 6), t.main);
    for (const x of [-22, 22]) p.cut(box(x - 5, -54, 10, 24, 4), t.metal);
    // The seventh cell stands alone in the last row, leaving space to its right for the tick. The
    // points are cell centres, and the box below subtracts about half its size.
    for (const [x, y] of [
      [-24, 0],
      [0, 0],
      [24, 0],
      [-24, 18],
      [0, 18],
      [24, 18],
      [-24, 36],
    ])
      p.hole(box(x - 6, y - 5, 12, 11, 2), '#E6CB92', 1.6);
    p.line('M-4 36L6 44L24 24', SILK, 6);
  },
  hall(p, t) {
    p.cut(box(-48, 40, 96, 14, 3), '#D8C8A0');
    p.cut(box(-40, 2, 80, 40, 2), '#B8402C');
    for (const x of [-28, 28]) p.hole(box(x - 9, 12, 18, 20, 1), LIT, 2);
    p.cut(box(-10, 10, 20, 32, 1), t.metal);
    // The lower roof goes over the wall: its eaves end at y 10, hiding the wall's top at 2 and
    // stopping just above the windows at 12. The upper roof then overlaps this one by 4 units.
    p.cut('M-60 4Q-40 -4 -28 -22L28 -22Q40 -4 60 4Q64 10 50 10L-50 10Q-64 10 -60 4Z', t.main);
    p.line('M-20 -18L-28 4M-7 -18L-9 4M7 -18L9 4M20 -18L28 4', mix(t.main, INK, 0.5), 2.2);
    p.cut('M-42 -24Q-26 -30 -18 -46L18 -46Q26 -30 42 -24Q44 -18 36 -18L-36 -18Q-44 -18 -42 -24Z', t.main);
    p.rivet(0, -50, 6);
  },
  tower(p, t) {
    p.cut(box(-30, 44, 60, 12, 3), '#D8C8A0');
    // Storeys are listed from the ground up, so a higher one paints over the roof beneath it. Here
    // size scales widths alone; heights stay fixed. The middle storey has a wall about 36 wide
    // from y -4 to 20, and a roof about 72 wide whose ridge is at -16.
    for (const [y, size] of [
      [22, 1],
      [-4, 0.82],
      [-28, 0.64],
    ]) {
      p.cut(box(-22 * size, y, 44 * size, 24, 1), '#B8402C');
      p.hole(box(-6 * size, y + 8, 12 * size, 14, 1), LIT, 1.8);
      p.cut(
        `M${-44 * size} ${y + 4}Q${-26 * size} ${y - 2} ${-20 * size} ${y - 12}L${20 * size} ${y - 12}Q${26 * size} ${y - 2} ${44 * size} ${y + 4}Z`,
        t.main,
      );
    }
    p.cut(twin('M0 -62L5 -44L0 -38'), t.metal);
  },
  gate(p, t) {
    // The archway is traced as part of the outline, not painted on top, so whatever is behind the
    // gate shows through it.
    p.cut('M-52 54L-52 -6L52 -6L52 54L22 54L22 30Q20 10 0 10Q-20 10 -22 30L-22 54Z', '#A89A84');
    p.line('M-50 12L-24 12M50 12L24 12M-50 32L-26 32M50 32L26 32M-38 12L-38 32M38 12L38 32', INK, 2);
    p.cut('M-60 -4Q-44 -12 -34 -32L34 -32Q44 -12 60 -4Z', t.main);
    p.cut(box(-18, -14, 36, 14, 2), t.metal);
    p.rivet(0, -36, 6);
  },
  tent(p, t) {
    p.cut('M-54 50Q-24 14 0 -40Q24 14 54 50Z', t.main, { trim: 5 });
    p.hole('M0 0Q10 30 18 50L-18 50Q-10 30 0 0Z', '#5A3222', 3);
    p.cut('M0 -42L0 -60L22 -52L2 -46Z', SILK, { edge: 2.6 });
  },
  mountain(p, t) {
    p.cut('M-58 44Q-40 0 -26 -14Q-14 -4 -6 10Q8 -40 18 -52Q34 -20 58 44Z', t.main);
    p.line('M18 -42Q14 -16 20 6M18 -42Q28 -16 36 10M-26 -6Q-30 14 -26 26', LIT, 2.8);
    // The cloud bank is last because it hides the mountain's flat foot at y 44.
    p.cut('M-58 46Q-44 28 -28 36Q-14 22 4 34Q24 24 36 36Q52 30 58 46Q0 58 -58 46Z', CREAM);
  },
  boat(p, t) {
    p.cord('M0 -60L0 22', WOOD, 4, 2.4);
    p.cut('M-30 -48Q6 -60 34 -44Q44 -14 36 10Q0 18 -32 8Q-22 -18 -30 -48Z', CREAM, { trim: 3, trimColour: t.main });
    p.line('M-27 -34Q6 -42 38 -30M-25 -18Q6 -26 40 -14M-27 -4Q6 -10 39 0', WOOD, 3);
    p.cut('M-58 12L-44 20Q0 26 44 18L58 4Q50 42 26 48L-30 48Q-50 42 -58 12Z', t.main);
    p.spiral(-20, 34, 7, LIT, 2.4);
    p.spiral(16, 34, 7, LIT, 2.4, 3, true);
  },
  horse(p, t) {
    p.cut('M-34 56Q-36 8 -10 -14Q-14 -34 -4 -52L8 -36Q34 -34 50 0Q52 14 40 16L14 6Q10 22 22 56Z', t.main);
    p.cut('M-8 -50Q-44 -34 -46 24Q-30 14 -28 -2Q-22 6 -16 -14Z', t.other, { edge: 2.6 });
    p.rivet(20, -14, 4.5, INK);
    p.cord('M14 4Q24 -8 34 -20', t.metal, 4, 2);
  },
  bird(p, t) {
    p.cut('M-58 24Q-30 14 -18 -4Q-34 -30 -22 -54Q10 -40 16 -8Q24 -22 38 -18L56 -10L40 -4Q36 26 4 32Q-22 34 -34 26Z', t.main);
    p.line('M-16 -42Q2 -22 4 2M-20 -22Q-8 -8 -4 6', LIT, 3);
    p.rivet(32, -10, 3.4, INK);
    p.spiral(4, 18, 8, LIT, 2.6);
  },
  fish(p, t) {
    p.cut('M30 0Q52 -30 58 -24Q50 0 58 24Q52 30 30 0Z', t.other);
    p.cut('M-56 2Q-34 -34 4 -28Q28 -20 36 0Q28 20 4 28Q-34 34 -56 2Z', t.main, { openwork: 'scales' });
    // The paler head starts from the same nose point, (-56, 2), as the body and covers the scales
    // there, so the eye has to come after it.
    p.cut('M-56 2Q-44 -22 -28 -26Q-16 0 -28 28Q-44 22 -56 2Z', mix(t.main, '#FFFFFF', 0.25));
    p.rivet(-38, -4, 4.5, INK);
    p.cut('M-8 -28Q4 -48 22 -42L12 -24Z', t.other, { edge: 2.6 });
  },
  dragon(p, t) {
    // Kept in one string because it is used twice: a cord of width 17 makes the body, then a line
    // of width 3 along the same curve makes the pale stripe on it.
    const body = 'M-44 44Q4 58 16 28Q20 2 -14 0Q-42 -6 -36 -30Q-28 -48 0 -42';
    for (const [x, y, turn] of [
      [22, 8, 60],
      [26, 34, 100],
      [-48, -20, -70],
      [-20, -52, -10],
      [-22, 14, 190],
    ] as const) {
      // Spikes are drawn before the body so that it covers their roots. They are placed by hand,
      // with a turn that points them away from the curve, and do not follow a change to it.
      p.at(x, y, turn, 1, () => p.cut(twin('M0 -12L10 8L0 6'), t.metal, { edge: 2.4 }));
    }
    p.cut('M-40 36L-58 30L-50 44L-60 54L-38 52Z', t.metal);
    p.cord(body, t.main, 17);
    p.line(body, mix(t.main, '#FFE8B4', 0.6), 3);
    p.cord('M6 -52Q-6 -68 -24 -60M14 -54Q10 -66 0 -70', t.metal, 4, 2);
    p.cord('M48 -28Q60 -18 50 -4', t.metal, 2.6, 1.6);
    p.cut('M-6 -54Q16 -62 28 -50L50 -46Q60 -38 52 -30L34 -30L48 -22Q34 -14 18 -20Q2 -22 -8 -32Z', t.main);
    p.line('M32 -30L20 -34', INK, 2.4);
    p.hole(disc(14, -44, 5), LIT, 2);
    p.rivet(15, -44, 1.4, INK);
    p.spiral(47, -40, 3.4, INK, 2);
  },
  beast(p, t) {
    p.both(() => p.cut('M18 -34L40 -56Q54 -34 42 -12Z', t.main));
    p.cut(twin('M0 -42Q46 -40 48 0Q46 40 0 54'), t.main);
    p.both(() => {
      p.cut(disc(20, -8, 12), LIT, { edge: 2.6 });
      // The pupil is at x 18 while the eye is centred at 20, so both eyes look slightly toward the
      // middle.
      p.rivet(18, -7, 4.5, INK);
      p.line('M6 -26Q20 -32 36 -22', t.metal, 5);
      p.spiral(34, 20, 7, t.metal, 3);
    });
    p.cut(twin('M0 4Q12 6 10 16L0 20'), t.other, { edge: 2.4 });
    p.cut('M-26 26Q0 18 26 26Q18 44 0 44Q-18 44 -26 26Z', '#7E1710', { edge: 2.6 });
    // Two fangs in one path, drawn after the mouth so that they show against it.
    p.cut('M-17 25L-12 37L-7 24ZM17 25L12 37L7 24Z', CREAM, { edge: 1.6 });
  },
  wraith(p, t) {
    const shadow = mix(t.main, INK, 0.72);
    p.cut('M-28 40L-40 58L-28 58L-14 44ZM28 40L40 58L28 58L14 44Z', WOOD);
    p.cut(disc(0, -2, 54), t.main);
    p.cut(disc(0, -2, 43), '#FFE9B0', { depth: 0.5 });
    // One fill style serves both silhouette fills, so keep other drawing calls from coming between
    // them.
    p.brush.fillStyle = shadow;
    p.brush.fill(
      new Path2D(
        'M-34 25Q-24 6 -8 4L-9 -4Q-20 -12 -17 -26Q-10 -38 4 -36Q17 -34 17 -22L24 -13L18 -10L18 -3L12 3L5 3L6 6Q24 8 33 26Q0 52 -34 25Z',
      ),
    );
    p.brush.fill(new Path2D(`${disc(-4, -38, 7)}M-10 -38L-30 -44L-24 -34L-32 -28L-12 -32Z`));
    // Uses the same pale yellow as the disc behind, so the eye and the curl read as openings in
    // the dark figure.
    p.hole('M5 -20Q11 -26 16 -20Q10 -17 5 -20Z', '#FFE9B0', 0.2);
    p.spiral(0, 22, 8, '#FFE9B0', 2.4);
  },
  chain(p, t) {
    p.at(0, 0, 45, 1, () => {
      // Links are 40 tall and 38 apart, so the ends of neighbours overlap by 2 units.
      for (const y of [-38, 0, 38])
        p.cord(
          `M-10 ${y - 10}Q-10 ${y - 20} 0 ${y - 20}Q10 ${y - 20} 10 ${y - 10}L10 ${y + 10}Q10 ${y + 20} 0 ${y + 20}Q-10 ${y + 20} -10 ${y + 10}Z`,
          t.metal,
          6,
          2.4,
        );
      // The joining links sit midway between the others, at y -19 and 19, and go over them; the
      // first runs from -30 to -8.
      for (const y of [-19, 19]) p.cord(`M0 ${y - 11}L0 ${y + 11}`, mix(t.metal, INK, 0.25), 7, 2.4);
    });
  },
  prison(p, t) {
    p.cut(box(-46, -48, 92, 100, 6), t.main, { trim: 6 });
    p.hole(box(-34, -36, 68, 76, 3), '#2A1810', 3);
    // The bars run from y -38 to 42, 2 units past the opening at both ends, so no gap shows at the
    // frame.
    for (const x of [-20, 0, 20]) p.cut(box(x - 4, -38, 8, 80, 2), STEEL, { edge: 2.2 });
    p.cut(box(-34, -4, 68, 8, 2), STEEL, { edge: 2.2 });
  },
  swords(p, t) {
    // As one sword is described and p.both supplies the other, the guard must still come after
    // blade and grip: it covers the break between y 20 and 24.
    p.both(() =>
      p.at(0, 0, 42, 1, () => {
        p.cut(twin('M0 -64L7 -52L6 20L0 20'), STEEL);
        p.line('M0 -50L0 16', '#5E6A6A', 2);
        p.cut(box(-4.5, 24, 9, 26, 3), t.main);
        p.cut(twin('M0 14L16 12L14 24L0 26'), t.metal);
        p.cut(disc(0, 52, 6), t.metal);
      }),
    );
  },
  rise(p, t) {
    p.cut(twin('M0 -56L46 -10L22 -10L22 16L0 16'), t.main, { trim: 4 });
    p.cut(box(-22, 24, 44, 12, 2), t.main);
    p.cut(box(-22, 43, 44, 9, 2), t.main);
  },
  fall(p, t) {
    // Turns the finished rise sign by 180 degrees, so a change to rise appears here as well. The
    // lookup through signs happens when the method runs, by which time the table exists.
    p.at(0, 0, 180, 1, () => signs.rise(p, t));
  },
  people(p, t) {
    // The front figure is listed last so that it overlaps the two behind. The const assertion
    // keeps the rows as tuples; without it x and y would be typed as number or string, and the
    // arithmetic below would not compile.
    for (const [x, y, colour] of [
      [-26, 4, t.other],
      [26, 4, t.other],
      [0, 0, t.main],
    ] as const) {
      p.cut(`M${x - 26} ${y + 50}Q${x - 24} ${y + 10} ${x} ${y + 8}Q${x + 24} ${y + 10} ${x + 26} ${y + 50}Z`, colour, {
        trim: 3,
      });
      p.cut(disc(x, y - 10, 18), '#F9E6C2');
      p.cut(
        `M${x - 19} ${y - 12}Q${x - 18} ${y - 34} ${x} ${y - 32}Q${x + 18} ${y - 34} ${x + 19} ${y - 12}Q${x} ${y - 22} ${x - 19} ${y - 12}Z`,
        '#33282A',
        { edge: 2.4 },
      );
      p.cut(disc(x, y - 36, 7), '#33282A', { edge: 2.4 });
    }
  },
  speech(p, t) {
    // The arcs' sweep flag of 0 makes the corners scoop inward instead of rounding outward. The
    // tail is part of the same outline, so the trim follows it without a seam.
    p.cut(
      'M-40 -42L40 -42A10 10 0 0 0 50 -32L50 14A10 10 0 0 0 40 24L-6 24L-28 50L-26 24L-40 24A10 10 0 0 0 -50 14L-50 -32A10 10 0 0 0 -40 -42Z',
      CREAM,
      { trim: 5, trimColour: t.main },
    );
    p.line('M-28 -20L28 -20M-28 -6L28 -6M-28 8L8 8', '#8A6A44', 4);
  },
  gear(p, t) {
    p.cut(star(0, 0, 9, 56, 42), t.metal);
    // Radius 34 against the teeth's inner radius of 42 leaves an 8-unit metal band around the
    // centre.
    p.cut(disc(0, 0, 34), t.main);
    p.hole(disc(0, 0, 13), LIT, 3);
    p.both(() => p.spiral(24, 0, 6, LIT, 2.2));
  },
  board(p, t) {
    for (const x of [-32, 32]) p.cut(box(x - 4, -10, 8, 66, 2), WOOD);
    p.cut(box(-50, -46, 100, 62, 4), t.main, { trim: 5 });
    // Unlike many tables here, x and y are the notes' top-left corners: the first covers x -26 to
    // 0 and y -34 to -6.
    for (const [x, y, colour] of [
      [-26, -34, CREAM],
      [4, -36, '#F2C04A'],
      [-14, -14, '#F0A890'],
    ] as const)
      p.cut(box(x, y, 26, 28, 1), colour, { edge: 2.2 });
  },
  bars(p, t) {
    for (const [x, height, colour] of [
      [-34, 44, t.other],
      [0, 76, t.main],
      [34, 58, t.metal],
    ] as const)
      p.cut(box(x - 14, 50 - height, 28, height, 3), colour, { trim: 3 });
    p.cut(star(0, -40, 5, 16, 7), '#FFD04A', { edge: 2.4 });
  },
} satisfies Record<string, Motif>;
