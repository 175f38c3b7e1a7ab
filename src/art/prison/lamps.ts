/*
 * Paints the lamps that mark the floors of the tower, their fire and glow, and the eclipse.
 * lampPicture looks its kind up in looks and builds the lamp from back to front, calling flame
 * only for a kind that burns. flame and eclipse paint on any brush at a given place, so other
 * scenery can use them as well; eclipsePicture wraps the latter as a picture of its own.
 */
import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, GOLD, GOLD_DARK, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { solid, upright } from '../scenery/things';

/** What burns in the tower, and what its altar offers. */

export const LAMP = { width: 110, height: 130, foot: 14, light: 48 } as const;

/** A tongue of flame on its foot. */
export function flame(
  brush: Brush,
  x: number,
  y: number,
  high: number,
  colours: readonly string[] = ['#FFF3C0', '#FFB23E', '#E8492A'],
): void {
  // The colours are listed from the core outwards but painted from the outside in, each 0.28 of
  // the height smaller than the one before: a flame of 38 gives 38, about 27 and about 17. The
  // copy keeps reverse from changing the caller's list. A fifth colour would get a negative size
  // and point downwards.
  for (const [i, colour] of [...colours].reverse().entries()) {
    const size = high * (1 - i * 0.28);
    brush.fillStyle = colour;
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.moveTo(x, y);
    brush.bezierCurveTo(x - size * 0.52, y - size * 0.1, x - size * 0.36, y - size * 0.52, x - size * 0.05, y - size);
    brush.bezierCurveTo(x + size * 0.02, y - size * 0.7, x + size * 0.5, y - size * 0.5, x, y);
    brush.fill();
    // Only the outermost tongue gets an outline.
    if (!i) brush.stroke();
  }
}

/**
 * The keys are the kinds themselves: LampKind is derived from them, and the key ends up in the
 * name of the picture. A new entry is therefore a new kind at once.
 */
const looks = {
  passed: { lit: true, lord: false, burns: false },
  here: { lit: true, lord: false, burns: true },
  passedlord: { lit: true, lord: true, burns: false },
  locked: { lit: false, lord: false, burns: false },
  lockedlord: { lit: false, lord: true, burns: false },
} as const;
export type LampKind = keyof typeof looks;

/** The marker of a floor; the foot stands `LAMP.foot` above its lower edge. */
export const lampPicture = (kind: LampKind): Picture =>
  picture(`prison/lamp${kind}`, LAMP.width, LAMP.height, (brush) => {
    const { lit, lord, burns } = looks[kind];
    const foot = LAMP.height - LAMP.foot;
    // The foot lies at 116 and the ball around (55, 82), so the ball spans 60 to 104. The stand
    // begins at 101, and the ball, drawn later, covers the joint.
    const [x, y, r] = [LAMP.width / 2, foot - 34, 22];
    const metal = lit ? GOLD : '#7C82A4';
    const deep = lit ? GOLD_DARK : '#3E4468';
    if (lit) {
      // The wider radius of 55 is half the picture's width, so the halo has faded out when it
      // meets the left and right edges.
      const halo = brush.createRadialGradient(x, y, r * 0.6, x, y, burns ? 55 : 46);
      halo.addColorStop(0, fade('#FFD27A', burns ? 0.85 : 0.55));
      halo.addColorStop(1, fade('#FFB04A', 0));
      brush.fillStyle = halo;
      brush.fillRect(0, 0, LAMP.width, LAMP.height);
    }
    brush.fillStyle = 'rgba(16,10,40,0.4)';
    brush.beginPath();
    brush.ellipse(x, foot, 25, 7, 0, 0, Math.PI * 2);
    brush.fill();
    // The flame starts 4 below the top of the ball, which is painted afterwards and hides its
    // root. The horns below rely on the same order.
    if (burns) flame(brush, x, y - r + 4, 38);
    if (lord)
      for (const side of [-1, 1])
        solid(
          brush,
          upright(brush, y - 46, y - 10, mix(metal, '#FFFFFF', 0.3), deep),
          () => {
            brush.moveTo(x + side * 10, y - r + 3);
            brush.quadraticCurveTo(x + side * 28, y - r - 2, x + side * 25, y - r - 22);
            brush.quadraticCurveTo(x + side * 40, y - r + 4, x + side * 20, y - 8);
            brush.closePath();
          },
          2,
        );
    solid(
      brush,
      upright(brush, foot - 14, foot, metal, deep),
      () => {
        brush.moveTo(x - 9, foot - 15);
        brush.lineTo(x + 9, foot - 15);
        brush.lineTo(x + 18, foot + 2);
        brush.lineTo(x - 18, foot + 2);
        brush.closePath();
      },
      2,
    );
    solid(brush, upright(brush, y - r, y + r, mix(metal, '#FFFFFF', 0.3), deep), () => brush.arc(x, y, r, 0, Math.PI * 2), 2.2);
    // A lit lamp gets a bright core that leaves a metal rim of 4.5; an unlit one gets a keyhole.
    if (lit) {
      const core = brush.createRadialGradient(x, y, 2, x, y, r - 4);
      core.addColorStop(0, '#FFFDF0');
      core.addColorStop(1, '#FFE09A');
      solid(brush, core, () => brush.arc(x, y, r - 4.5, 0, Math.PI * 2), 1);
    } else {
      brush.fillStyle = '#23284E';
      brush.beginPath();
      brush.arc(x, y - 4, 5, 0, Math.PI * 2);
      brush.rect(x - 2.2, y - 2, 4.4, 13);
      brush.fill();
    }
    // The cap sits where the flame would rise, so a lamp has one or the other.
    if (!burns)
      solid(brush, upright(brush, y - r - 8, y - r + 3, metal, deep), () => brush.roundRect(x - 9, y - r - 6, 18, 8, 3), 1.8);
  });

/** The sun with the moon before it. */
export function eclipse(brush: Brush, x: number, y: number, r: number): void {
  const glow = brush.createRadialGradient(x, y, r * 0.8, x, y, r * 2.3);
  glow.addColorStop(0, fade('#FF8A4A', 0.6));
  glow.addColorStop(1, fade('#FF5A3A', 0));
  brush.fillStyle = glow;
  brush.fillRect(x - r * 2.3, y - r * 2.3, r * 4.6, r * 4.6);
  const roll = dice('eclipse');
  // Longer, darker rays come first and shorter, brighter ones over them, so the colours form rings
  // that grow lighter towards the disc.
  for (const [count, long, colour] of [
    [22, 1.6, '#E8552E'],
    [22, 1.4, '#FFA84A'],
    [26, 1.22, '#FFE09A'],
  ] as const)
    for (let i = 0; i < count; i++) {
      // The draw shifts a ray by up to 0.3 of its slot, which keeps the ring from looking regular.
      // With 22 rays a slot is about 0.29 radians and a ray's base 0.32, so most of the ring is
      // closed at the disc.
      const angle = ((i + roll() * 0.3) / count) * Math.PI * 2;
      const reach = r * (long - roll() * 0.12);
      brush.fillStyle = colour;
      brush.beginPath();
      brush.moveTo(x + Math.cos(angle - 0.16) * r, y + Math.sin(angle - 0.16) * r);
      // The tip lies 0.1 past the ray's angle and the control point just before it, so the rays
      // lean in one direction like licking flames.
      brush.quadraticCurveTo(
        x + Math.cos(angle - 0.02) * reach * 0.9,
        y + Math.sin(angle - 0.02) * reach * 0.9,
        x + Math.cos(angle + 0.1) * reach,
        y + Math.sin(angle + 0.1) * reach,
      );
      brush.lineTo(x + Math.cos(angle + 0.16) * r, y + Math.sin(angle + 0.16) * r);
      brush.fill();
    }
  solid(brush, '#180A1E', () => brush.arc(x, y, r, 0, Math.PI * 2), 3);
  // The pale rim strokes the path that the disc has left on the brush; a beginPath in between
  // would lose it.
  brush.strokeStyle = '#FFE8B4';
  brush.lineWidth = 2.4;
  brush.stroke();
}
export const eclipsePicture = (): Picture => picture('prison/eclipse', 420, 420, (brush) => eclipse(brush, 210, 210, 96));

/** Climbs from the depth of the tower once the moon has gone. */
export const emberPicture = (): Picture =>
  picture('prison/ember', 24, 24, (brush) => {
    // The gradient ends at 12, half the picture's width, so the square that is filled does not
    // show.
    const light = brush.createRadialGradient(12, 12, 1, 12, 12, 12);
    light.addColorStop(0, '#FFF0C0');
    light.addColorStop(0.3, fade('#FFA04A', 0.9));
    light.addColorStop(1, fade('#FF5A2A', 0));
    brush.fillStyle = light;
    brush.fillRect(0, 0, 24, 24);
  });

/** Light that swells and fades round the lamp where the player stands. */
export const lampGlow = (): Picture =>
  picture('prison/glow', 150, 150, (brush) => {
    const light = brush.createRadialGradient(75, 75, 12, 75, 75, 75);
    light.addColorStop(0, fade('#FFC870', 0.75));
    light.addColorStop(1, fade('#FF9A3A', 0));
    brush.fillStyle = light;
    brush.fillRect(0, 0, 150, 150);
  });
