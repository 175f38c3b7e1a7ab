/*
 * Builds the pictures of a drawer, a rank's silk and an achievement's cloth, and can wrap a
 * picture to paint it larger. Each painter keeps its outline as a function, because a canvas holds
 * one current path and every helper or ornament may replace it. The outline is therefore laid
 * again before each clip, fill or stroke that needs it. Textures and broad gradients are painted
 * over the full rectangle and held to the outline by a clip, which a restore then lifts.
 */
import type { Picture } from '../../engine/picture';
import { fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, wood } from '../kit/surface';

/** What only the registry of careers is made of: its drawers, the silks of the ranks, and the cloth of an achievement. */

/** The front of a drawer with its small knob; the one that is open shows its green lining. */
export const drawerFront = (open: boolean, width = 248, height = 58): Picture =>
  picture(`career/drawer/${open}`, width, height, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.roundRect(2, 2, width - 4, height - 5, 7);
    };
    // The two states share outline and gold line but not their body: the lining is raised and then
    // grained under a clip, while the closed front is plain wood.
    if (open) {
      raised(brush, shape, blend(brush, 0, 0, 0, height, '#3F9A8C', '#1F6A60', '#134A44'), 4, 2);
      brush.save();
      shape();
      brush.clip();
      grain(brush, 'leather', width, height, 0.35);
      brush.restore();
    } else wood(brush, shape, 2, 2, width - 4, height - 5, '#4A2615');
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    goldLine(brush, 6, 6, width - 12, height - 13, 5, open ? 1.8 : 1);
    // An open drawer ends here; what follows is the knob, which only the closed front has.
    if (open) return;
    brush.beginPath();
    brush.arc(width / 2, height - 9, 3.4, 0, Math.PI * 2);
    brush.fillStyle = gold(brush, width / 2 - 4, height - 13, 8, 8);
    brush.fill();
    brush.lineWidth = 1;
    brush.stroke();
  });

export type SilkState = 'held' | 'now' | 'next' | 'far';
/**
 * The border colour fills the whole silk first, and the light and deep panel laid over it leaves
 * that colour as a rim.
 */
const SILKS: Readonly<Record<SilkState, readonly [light: string, deep: string, border: string]>> = {
  held: ['#FBF2DA', '#E9D6AC', '#2F7D74'],
  now: ['#FFF6D8', '#F2D28A', '#C23020'],
  next: ['#FDF4DE', '#EBDAB4', '#C9902E'],
  far: ['#C9C0AE', '#A0978A', '#6E675E'],
};

/** A long silk that hangs from a rod and ends in a point: one official rank. */
export const rankSilk = (state: SilkState, width = 180, height = 400): Picture =>
  picture(`career/silk/${state}`, width, height, (brush) => {
    const [light, deep, border] = SILKS[state];
    // Takes an inset and returns a path function, so `raised` can be handed `shape(0)` while other
    // steps call `shape(9)()` at once. At 180 by 400, an inset of 9 puts the sides at 17 and 163,
    // the shoulders at 350.6 and the tip at 381.2. The top stays at 12 for every inset, since the
    // rod covers it.
    const shape = (inset: number) => () => {
      brush.beginPath();
      brush.moveTo(8 + inset, 12);
      brush.lineTo(width - 8 - inset, 12);
      brush.lineTo(width - 8 - inset, height - 44 - inset * 0.6);
      brush.lineTo(width / 2, height - 8 - inset * 1.2);
      brush.lineTo(8 + inset, height - 44 - inset * 0.6);
      brush.closePath();
    };
    raised(brush, shape(0), border, 8, 4);
    brush.save();
    shape(0)();
    brush.clip();
    grain(brush, 'leather', width, height, 0.4);
    brush.restore();
    shape(9)();
    brush.fillStyle = blend(brush, 0, 0, 0, height, light, light, deep);
    brush.fill();
    brush.save();
    shape(9)();
    brush.clip();
    grain(brush, 'paper', width, height);
    // Folds run down the cloth.
    brush.fillStyle = blend(
      brush,
      0,
      0,
      width,
      0,
      fade(INK, 0.16),
      fade('#FFFFFF', 0),
      fade(INK, 0.05),
      fade('#FFFFFF', 0.2),
      fade(INK, 0.14),
    );
    brush.fillRect(0, 0, width, height);
    brush.restore();
    brush.lineWidth = 1.4;
    brush.strokeStyle = state === 'far' ? '#8A8274' : gold(brush, 0, 0, width, height);
    shape(9)();
    brush.stroke();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    shape(0)();
    brush.stroke();
    // The rod spans 4 to 16 and comes after all the cloth, so it hides the upper edges at 12.
    brush.beginPath();
    brush.roundRect(2, 4, width - 4, 12, 6);
    brush.fillStyle = state === 'far' ? blend(brush, 0, 4, 0, 16, '#B8AE9C', '#7A7266') : gold(brush, 2, 4, width - 4, 12);
    brush.fill();
    brush.stroke();
  });

/** The red cloth that unrolls from the upper edge when something has been achieved. */
export const honourCloth = (width = 524, height = 176): Picture =>
  picture('career/cloth', width, height, (brush) => {
    // Begins 10 above the picture, so no upper edge shows and the cloth seems to come from beyond
    // it. At the default height of 176 it ends at 154.
    const shape = () => {
      brush.beginPath();
      brush.rect(14, -10, width - 28, height - 12);
    };
    raised(brush, shape, '#A82418', 12, 5);
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = glow(brush, width / 2, height * 0.45, width * 0.55, '#D8402A', '#B42A1C', '#7E160E');
    brush.fillRect(0, 0, width, height);
    grain(brush, 'leather', width, height, 0.45);
    // Thirteen faint tints alternate dark and light across the width; the odd number makes both
    // outer edges dark.
    brush.fillStyle = blend(brush, 0, 0, width, 0, ...Array.from({ length: 13 }, (_, i) => fade(i % 2 ? '#FFD8A0' : INK, 0.07)));
    brush.fillRect(0, 0, width, height);
    brush.restore();
    // Also starts above the picture, which leaves only its sides and foot in view; the foot lies
    // at 142, 12 above the cloth's.
    goldLine(brush, 24, -20, width - 48, height - 14, 12, 2.4);
    brush.beginPath();
    // The roller reaches from 146 to 166 and so covers the cloth's lower edge at 154. Its end caps
    // follow, as they lie over its ends.
    brush.roundRect(2, height - 30, width - 4, 20, 10);
    brush.fillStyle = gold(brush, 2, height - 30, width - 4, 20);
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke();
    for (const x of [2, width - 20]) {
      brush.beginPath();
      brush.roundRect(x, height - 34, 18, 28, 6);
      brush.fillStyle = mix('#C23020', INK, 0.25);
      brush.fill();
      brush.stroke();
    }
  });

/** The same picture painted larger, for where it comes close. */
export const enlarged = (small: Picture, times: number): Picture => ({
  ...small,
  key: `${small.key}*${times}`,
  width: small.width * times,
  height: small.height * times,
  // Scaling before the small painter runs lets it keep its own units and draws the shapes anew
  // instead of stretching pixels. The scale is not undone here, so the caller's brush stays
  // enlarged afterwards.
  paint: (brush) => {
    brush.scale(times, times);
    small.paint?.(brush);
  },
});
