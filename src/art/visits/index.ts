/*
 * Paints the canvas pictures for a visit scene and passes on the exports of the costumes and hands
 * modules. Each function hands a key, a size and a paint callback to `picture`, and whatever
 * varies (lit, full, glad, side) is written into the key, so two states never share one. The
 * callbacks lay colour from back to front, and often build an outline once, then fill and stroke
 * it, since a canvas path outlives both. Sizes that are exported as constants also drive the
 * drawing inside.
 */
import type { Brush, Picture } from '../../engine/picture';
import { fade, GOLD, GOLD_DARK, INK, mix } from '../brush';
import { disc, SILK } from '../emblem/leather';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain } from '../kit/surface';
import { Carver } from '../rooms/carver';

export * from './costumes';
export * from './hands';

/** One of the ten lanterns on the cord that tells how fond she is. */
export const cordLantern = (lit: boolean): Picture =>
  picture(`visits/lantern/${lit}`, 44, 40, (brush) => {
    if (lit) {
      // The halo's radius of 22 just reaches the left and right edges of the 44 wide picture, and
      // its last colour is fully clear, so no hard edge shows there.
      brush.fillStyle = glow(brush, 22, 20, 22, fade('#FFD070', 0.7), fade('#FFB040', 0.25), fade('#FFB040', 0));
      brush.fillRect(0, 0, 44, 40);
    }
    const body = () => {
      brush.beginPath();
      brush.ellipse(22, 20, 12, 10, 0, 0, Math.PI * 2);
    };
    body();
    brush.fillStyle = lit
      ? glow(brush, 22, 21, 13, '#FFFBE0', '#FFD468', '#F08A30')
      : blend(brush, 0, 10, 0, 30, '#8A8072', '#4E463E');
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.stroke();
    brush.strokeStyle = fade(lit ? '#B8501E' : INK, 0.45);
    brush.lineWidth = 1.1;
    brush.beginPath();
    // Both ribs keep the body's height of 10 but are only 4 and 8 wide against its 12, so they
    // meet at top and bottom like the ribs of a round lantern.
    for (const half of [4, 8]) brush.ellipse(22, 20, half, 10, 0, 0, Math.PI * 2);
    brush.stroke();
    brush.fillStyle = lit ? GOLD : '#6A5A44';
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    // The body spans 10 to 30, so caps at 8 to 12 and 28 to 32 each cover its edge by half.
    for (const y of [8, 28]) {
      brush.beginPath();
      brush.rect(16, y, 12, 4);
      brush.fill();
      brush.stroke();
    }
  });

/** A tall glass for lamp oil, and the oil that rises in it. */
export const OIL = { width: 36, height: 250 } as const;
/**
 * Only lays the path; the caller fills or strokes it. A corner radius of half the inner width
 * makes both ends round: inset 2 gives a width of 32 and a radius of 16, inset 6 gives 24 and 12.
 */
const glass = (brush: Brush, inset: number) => {
  const { width, height } = OIL;
  brush.beginPath();
  brush.roundRect(inset, inset, width - inset * 2, height - inset * 2, (width - inset * 2) / 2);
};
export const oilGlass = (): Picture =>
  picture('visits/glass', OIL.width, OIL.height, (brush) => {
    glass(brush, 2);
    brush.fillStyle = blend(brush, 0, 0, OIL.width, 0, 'rgba(30,12,8,0.72)', 'rgba(64,34,22,0.5)', 'rgba(30,12,8,0.72)');
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 3.4;
    brush.stroke();
    // The thinner gold runs along the same path as the 3.4 wide ink, which leaves 0.7 of ink
    // showing on either side.
    brush.strokeStyle = gold(brush, 0, 0, OIL.width, OIL.height);
    brush.lineWidth = 2;
    brush.stroke();
  });
export const lampOil = (): Picture =>
  picture('visits/oil', OIL.width, OIL.height, (brush) => {
    // The same picture size as the glass with a larger inset: laid on the same spot, the oil keeps
    // 4 clear of the glass outline all around.
    glass(brush, 6);
    brush.fillStyle = blend(brush, 0, 0, 0, OIL.height, '#FFF0A0', '#FFC048', '#F08A30', '#D8402A');
    brush.fill();
    brush.fillStyle = fade('#FFFFFF', 0.45);
    brush.beginPath();
    brush.roundRect(11, 14, 4, OIL.height - 32, 2);
    brush.fill();
  });

/** A cup of plum juice, or the shadow of one that hasn't been drunk yet. */
export const juiceCup = (full: boolean): Picture =>
  picture(`visits/cup/${full}`, 46, 46, (brush) => {
    // The cup is drawn about its own middle at a larger scale: 92 units across become 36.8 of the
    // picture's 46.
    brush.translate(23, 25);
    brush.scale(0.4, 0.4);
    // Opacity only affects what is drawn afterwards, so this has to come before the first cut.
    if (!full) brush.globalAlpha = 0.34;
    const p = new Carver(brush);
    p.cut('M-46 -18L46 -18Q40 30 18 36L-18 36Q-40 30 -46 -18Z', full ? '#4E9A94' : '#8A7A68', { openwork: 'waves', edge: 6 });
    p.cut(disc(0, -18, 46, 0.3), full ? '#8A2436' : '#5A4A3E', { edge: 6 });
    p.cut('M-22 35L22 35L18 48L-18 48Z', GOLD, { edge: 6 });
    if (full) p.line('M-16 -36Q-24 -44 -16 -54M4 -36Q-4 -46 4 -56M24 -36Q16 -44 24 -54', '#FFF6E0', 5);
  });

/** The jug that fills the cups. */
export const juiceJug = (): Picture =>
  picture('visits/jug', 150, 150, (brush) => {
    brush.translate(75, 78);
    brush.scale(1.15, 1.15);
    const p = new Carver(brush);
    // Handle and spout come first so that the body, cut after them, covers the ends where they
    // join it.
    p.cord('M30 -22Q62 -22 54 10Q48 28 30 28', '#8A3A4E', 7);
    p.cut('M-30 -10L-62 -30L-54 -42L-24 -26Z', '#A8485E');
    p.cut('M-24 -34L24 -34Q44 -6 34 44Q0 54 -34 44Q-44 -6 -24 -34Z', '#A8485E', { openwork: 'flowers', trim: 4 });
    p.cut('M-26 -36Q0 -54 26 -36Z', GOLD);
    p.rivet(0, -48, 6, SILK);
  });

/** A sash of silk for what a talk has come to; red when hearts have met, grey when words went astray. */
export const SASH = { width: 420, height: 130 } as const;
export const sash = (glad: boolean): Picture =>
  picture(`visits/sash/${glad}`, SASH.width, SASH.height, (brush) => {
    const { width, height } = SASH;
    const [light, base, deep] = glad ? ['#E8583A', '#C4301E', '#7E150E'] : ['#9A92A0', '#6A6272', '#3E3846'];
    // The ends are notched: each side runs in from 4 to 22 at half height. The long edges bow
    // outwards, the upper one from 26 at the ends to 14 in the middle.
    const shape = () => {
      brush.beginPath();
      brush.moveTo(4, 26);
      brush.quadraticCurveTo(width / 2, 2, width - 4, 26);
      brush.lineTo(width - 22, height / 2);
      brush.lineTo(width - 4, height - 20);
      brush.quadraticCurveTo(width / 2, height - 2, 4, height - 20);
      brush.lineTo(22, height / 2);
      brush.closePath();
    };
    // Saved and restored around this one fill, or the shadow would also fall from the grain, the
    // folds and the outline.
    brush.save();
    brush.shadowColor = 'rgba(30,6,0,0.5)';
    brush.shadowBlur = 12;
    brush.shadowOffsetY = 5;
    shape();
    brush.fillStyle = blend(brush, 0, 0, 0, height, deep, light, base, deep);
    brush.fill();
    brush.restore();
    brush.save();
    shape();
    brush.clip();
    grain(brush, 'leather', width, height, 0.35);
    // Folds of 30 fit the width of 420 exactly 14 times; another width could cut the last one
    // short.
    for (let x = 0; x < width; x += 30) {
      brush.fillStyle = blend(brush, x, 0, x + 30, 0, fade(INK, 0.16), fade('#FFF0D0', 0.1), fade(INK, 0.16));
      brush.fillRect(x, 0, 30, height);
    }
    brush.restore();
    // Stroked once the clip is lifted, as the clip would cut off the outer half of the line.
    shape();
    brush.strokeStyle = INK;
    brush.lineWidth = 2.6;
    brush.stroke();
    goldLine(brush, 34, 27, width - 68, height - 50, 10, 2);
  });

/** Half of a stage curtain; it closes before her while she changes. */
export const CURTAIN = { width: 190, height: 620 } as const;
export const stageCurtain = (side: 'left' | 'right'): Picture =>
  picture(`visits/curtain/${side}`, CURTAIN.width, CURTAIN.height, (brush) => {
    const { width, height } = CURTAIN;
    // The right half is the left one mirrored, so the gold hem painted at the far right lands on
    // its left edge, and the two hems meet in the middle.
    if (side === 'right') {
      brush.translate(width, 0);
      brush.scale(-1, 1);
    }
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#A8241A', '#C8301E', '#7E150E');
    brush.fillRect(0, 0, width, height);
    for (let x = 0; x < width; x += 27) {
      brush.fillStyle = blend(
        brush,
        x,
        0,
        x + 27,
        0,
        fade('#2A0606', 0.55),
        fade('#FFB088', 0.16),
        fade('#2A0606', 0.1),
        fade('#2A0606', 0.55),
      );
      brush.fillRect(x, 0, 27, height);
    }
    brush.fillStyle = fade('#FFD88A', 0.7);
    // Every second row is shifted: y 24 gives 0.6 and starts at x 30, y 64 gives 1.6 and starts at
    // 14, y 104 gives 2.6, which wraps to 0.6 again.
    for (let y = 24; y < height; y += 40)
      for (let x = (y / 40) % 2 > 1 ? 14 : 30; x < width; x += 34) {
        brush.beginPath();
        brush.arc(x, y, 2.6, 0, Math.PI * 2);
        brush.fill();
      }
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#FFE08A', GOLD_DARK, '#FFE08A');
    brush.fillRect(width - 9, 0, 9, height);
    brush.fillRect(0, height - 14, width, 14);
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.strokeRect(1, 1, width - 2, height - 2);
  });

/** The lamp behind her, which breathes. */
export const lampGlow = (): Picture =>
  picture('visits/glow', 520, 520, (brush) => {
    // The radius is half the side and the last colour is clear, so the square fill shows no
    // corners. That clear colour still needs a warm tone, because canvas gradients blend the
    // colour along with the opacity.
    brush.fillStyle = glow(
      brush,
      260,
      260,
      260,
      fade('#FFF2C0', 0.55),
      fade('#FFE0A0', 0.22),
      fade(mix('#FFE0A0', '#F0A040', 0.3), 0),
    );
    brush.fillRect(0, 0, 520, 520);
  });
