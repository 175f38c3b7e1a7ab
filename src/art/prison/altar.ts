/*
 * Paints an altar niche for a given power and picks a chest emblem by number, with 'chest' for any
 * number outside 1 to 3. nichePicture nests one arch outline at growing insets, clips to the
 * innermost, moves the origin to the floor and then draws a figure with its shadow, an emblem over
 * a bowl, or a bowl with three flames. Inside the niche, up is therefore negative y.
 */
import type { Brush, Picture } from '../../engine/picture';
import { GOLD, GOLD_DARK, GOLD_LIGHT, LIT, mix } from '../brush';
import { EMBLEM_SIZE, emblem } from '../emblem';
import { picture } from '../kit/base';
import { generalPicture } from '../puppet';
import { apart } from '../scenery/stage';
import { solid, upright } from '../scenery/things';
import { flame } from './lamps';

/** What the heart of the tower offers, and what its foes leave behind. */

/** Who stands in the first niche. */
const RISEN = 20_003;

/**
 * Any value other than revive or cure ends in the branch with the three flames, and each value
 * needs a tone of its own in nichePicture.
 */
export type Power = 'revive' | 'cure' | 'bless';

function lay(brush: Brush, name: string, x: number, y: number, size: number): void {
  brush.save();
  // Moves first and scales second, so x, y and size stay in the caller's units, with x, y as the
  // centre.
  brush.translate(x - size / 2, y - size / 2);
  brush.scale(size / EMBLEM_SIZE, size / EMBLEM_SIZE);
  emblem(name).paint!(brush);
  brush.restore();
}

/** Somebody whose shadow gets up with him. */
function risen(brush: Brush): void {
  const { width, height, paint } = generalPicture(RISEN, 'battle');
  const [scale, foot] = [0.74, height - 10];
  const { canvas, brush: own } = apart(brush, width, height);
  paint!(own);
  // source-in keeps the colour only where the figure has paint, which makes a silhouette. It needs
  // the separate canvas, since on the shared one it would also wipe what lies around the figure.
  own.globalCompositeOperation = 'source-in';
  own.fillStyle = '#4A2A6A';
  own.fillRect(0, 0, width, height);
  brush.save();
  brush.scale(scale, scale);
  brush.save();
  // The feet at y 0 stay put while a point 100 up moves 70 to the right and drops to 94, so the
  // shadow leans away but still joins the figure at the ground.
  brush.transform(1, 0, -0.7, 0.94, 0, 0);
  brush.globalAlpha = 0.6;
  brush.drawImage(canvas, -width / 2, -foot, width, height);
  brush.restore();
  brush.translate(-width / 2, -foot);
  paint!(brush);
  brush.restore();
}

/** A lit niche with one of the altar's powers in it. */
export const nichePicture = (power: Power): Picture =>
  picture(`prison/niche${power}`, 260, 250, (brush) => {
    const arch = (inset: number) => {
      brush.moveTo(inset, 250 - inset);
      brush.lineTo(inset, 108);
      brush.bezierCurveTo(inset, 40 + inset * 0.6, 76, inset, 130, inset);
      brush.bezierCurveTo(184, inset, 260 - inset, 40 + inset * 0.6, 260 - inset, 108);
      brush.lineTo(260 - inset, 250 - inset);
      brush.closePath();
    };
    solid(brush, upright(brush, 0, 250, '#5A3222', '#2E140E'), () => arch(3), 2.6);
    brush.strokeStyle = GOLD;
    brush.lineWidth = 2.4;
    brush.beginPath();
    arch(10);
    brush.stroke();
    const light = brush.createRadialGradient(130, 140, 10, 130, 140, 140);
    const tone = { revive: '#F4D9A0', cure: '#BFE0B0', bless: '#FFD9A0' }[power];
    light.addColorStop(0, '#FFFBEA');
    light.addColorStop(0.7, tone);
    light.addColorStop(1, mix(tone, '#7A4A2A', 0.4));
    solid(brush, light, () => arch(17), 2);
    brush.save();
    brush.beginPath();
    arch(18);
    brush.clip();
    solid(brush, upright(brush, 206, 250, '#8A5A40', '#4A2418'), () => brush.rect(0, 208, 260, 50), 2);
    brush.translate(130, 210);
    if (power === 'revive') risen(brush);
    else {
      solid(
        brush,
        upright(brush, -46, 0, GOLD_LIGHT, GOLD_DARK),
        () => {
          brush.moveTo(-64, -46);
          brush.lineTo(64, -46);
          brush.bezierCurveTo(58, -16, 30, -10, 20, 0);
          brush.lineTo(-20, 0);
          brush.bezierCurveTo(-30, -10, -58, -16, -64, -46);
        },
        2.4,
      );
      if (power === 'cure') lay(brush, 'item_74', 0, -94, 118);
      else {
        flame(brush, -38, -44, 62, [LIT, '#7CC4E8', '#2F6FA0']);
        flame(brush, 38, -44, 62, [LIT, '#8FD0A0', '#2F7A5E']);
        flame(brush, 0, -48, 96);
      }
    }
    brush.restore();
  });

/** A chest that a foe has left, by its class. */
export const chestPicture = (kind: number): Picture => emblem(['chest_1', 'mysterybox', 'treasure'][kind - 1] ?? 'chest');
