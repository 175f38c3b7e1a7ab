/*
 * Draws the crest for a piece's class on a strip of 400 by 60, with the origin moved to the
 * middle. The side ornament is handed to `both` as a single drawing that uses only positive x, and
 * the centrepiece is cut afterwards, so it lies on top. Tiers below DRAGONS end with a star, the
 * others with a glowing pearl.
 */
import type { Picture } from '../../engine/picture';
import { fade, LIT, mix } from '../brush';
import { disc, Leather, star } from '../emblem/leather';
import { picture, type Quality, qualityColours } from '../kit/base';
import { glow } from '../kit/surface';

/** From this class on, dragons watch over the piece; below it there are only clouds. */
const DRAGONS = 4;

/** The crest of a piece's class, in the metal of its frame: clouds, then dragons about a pearl. */
export const classCrest = (tier: Quality): Picture =>
  picture(`armoury/crest${tier}`, 400, 60, (brush) => {
    const { metal, light } = qualityColours[tier];
    const leather = new Leather(brush);
    brush.translate(200, 32);
    leather.both(() => (tier < DRAGONS ? clouds(leather, metal, tier) : dragon(leather, metal, light)));
    if (tier < DRAGONS) return leather.cut(star(0, 0, 4, 13, 7), metal, { edge: 2 });
    brush.fillStyle = glow(brush, 0, 0, 26, fade(LIT, 0.9), fade(LIT, 0));
    brush.fillRect(-26, -26, 52, 52);
    leather.cut(disc(0, 0, 10), mix(light, '#FFF6D8', 0.7), { edge: 2 });
  });

/** The higher the class, the more of them. */
function clouds(leather: Leather, metal: string, count: number): void {
  // Clouds shrink outwards: for tier 3 the discs stand at x 30, 68 and 106 with radii 11, 9.4 and
  // 7.8. The tier is the count, so there are at most three here.
  for (let i = 0; i < count; i++) {
    const x = 30 + i * 38;
    leather.cord(`M${x - 14} 8Q${x + 6} 12 ${x + 24} 6`, metal, 4, 1.6);
    leather.cut(disc(x, 0, 11 - i * 1.6), metal, { edge: 2 });
    leather.spiral(x, 0, 6 - i, mix(metal, '#2A120A', 0.6), 1.8);
  }
}

/**
 * Later shapes cover the roots of earlier ones, so the order matters: spines, legs and tail come
 * first, then the body. The head comes last and hides the start of the body at x 44, since it
 * reaches from 18 to 66.
 */
function dragon(leather: Leather, metal: string, mane: string): void {
  const body = 'M44 2Q62 -16 84 -4Q106 12 128 0Q148 -12 168 2';
  for (const [x, y, turn] of [
    [66, -12, -10],
    [82, -9, 30],
    [134, -8, -20],
    [152, -8, 20],
  ])
    leather.at(x, y, turn, 1, () => leather.cut('M-6 2L1 -10L7 2Z', mane, { edge: 1.6 }));
  leather.cord('M92 4L86 18M92 4L98 18M144 -2L140 14M144 -2L151 13', metal, 2.4, 1.4);
  leather.cut('M164 -4Q184 -12 192 -22Q190 -8 198 -2Q188 0 190 14Q178 6 164 6Z', mane, { edge: 1.8 });
  leather.cord(body, metal, 9, 1.8);
  leather.line(body, mix(metal, '#FFF8DC', 0.6), 2);
  leather.at(36, 0, 0, 1, () => {
    leather.cut('M2 -8Q16 -22 30 -20Q22 -14 20 -4Q30 0 28 12Q14 10 4 6Z', mane, { edge: 1.8 });
    leather.cord('M4 -9Q8 -20 18 -24', metal, 2.4, 1.4);
    leather.cut('M-18 -4Q-12 -8 -6 -7Q0 -14 10 -10Q18 -2 10 8Q2 12 -12 12L-16 8L-4 4L-18 2Z', metal, { edge: 1.8 });
    leather.rivet(2, -4, 2, '#2A120A');
  });
}
