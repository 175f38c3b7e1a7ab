/*
 * Paints markers for a map: a petalled disc with a tongue, a flower that counts successes, and a
 * dark veil of the disc's size. A table of looks gives a marker its petals, colours and emblem,
 * and the shape functions mostly lay a path that the caller then fills and strokes. The marker is
 * built from the back: tongue, petals, horns, disc, ring and emblem.
 */
import type { Brush, Picture } from '../../engine/picture';
import { GOLD, INK, mix } from '../brush';
import { emblem } from '../emblem';
import { picture } from '../kit/base';
import { glow, grain, raised, ring } from '../kit/surface';

export type MarkKind = 'common' | 'beauty' | 'boss';

/**
 * A look without an emblem, as the boss has, leaves the disc bare.
 */
interface MarkLook {
  readonly petals: number;
  readonly petal: string;
  readonly disc: string;
  readonly emblem?: string;
}
const looks: Record<MarkKind, MarkLook> = {
  common: { petals: 12, petal: GOLD, disc: '#B0301E', emblem: 'swords' },
  beauty: { petals: 10, petal: '#E88FA0', disc: '#7A3A70', emblem: 'fan' },
  boss: { petals: 16, petal: '#5A2A20', disc: '#4A7A88' },
};

/** The tip of its tongue lies that far below its middle. */
export const MARK = { width: 92, height: 106, foot: 47 };
/**
 * Centre, both across and down, and radius of the disc. The shape functions and the veil are
 * measured from these.
 */
const [MIDDLE, RADIUS] = [46, 27];

/** Petals around the disc; a boss has rays, sharp and dark. */
function petals(brush: Brush, count: number, sharp: boolean): void {
  brush.beginPath();
  for (let i = 0; i < count; i++) {
    // Angles where the petal starts, ends and peaks. With 12 petals the first runs from 0 to 30
    // degrees and peaks at 15.
    const [from, to, tip] = [0, 1, 0.5].map((step) => ((i + step) / count) * Math.PI * 2);
    const at = (angle: number, radius: number) => [MIDDLE + Math.cos(angle) * radius, MIDDLE + Math.sin(angle) * radius] as const;
    // One moveTo is enough, because a petal starts where the one before it ended; the wreath stays
    // a single path that can be filled at once.
    if (i === 0) brush.moveTo(...at(from, RADIUS));
    // A ray goes straight to its tip at RADIUS + 14. A round petal only bends toward its control
    // point at RADIUS + 22, so with 12 petals it reaches about 37.5 from the centre, not 49.
    if (sharp) brush.lineTo(...at(tip, RADIUS + 14));
    else brush.quadraticCurveTo(...at(tip, RADIUS + 22), ...at(to, RADIUS));
    if (sharp) brush.lineTo(...at(to, RADIUS));
  }
  brush.closePath();
}
function tongue(brush: Brush): void {
  brush.beginPath();
  brush.moveTo(MIDDLE - 11, MIDDLE + RADIUS - 2);
  // The tip lies at 46 + 27 + 27 = 100, which is 47 below the middle of the 106 high picture.
  // MARK.foot states that distance, so change both together.
  brush.quadraticCurveTo(MIDDLE - 3, MIDDLE + RADIUS + 16, MIDDLE, MIDDLE + RADIUS + 27);
  brush.quadraticCurveTo(MIDDLE + 3, MIDDLE + RADIUS + 16, MIDDLE + 11, MIDDLE + RADIUS - 2);
  brush.closePath();
}
function horns(brush: Brush): void {
  // The sign mirrors one horn into the other; both tips end at y = 1, close under the picture's
  // upper edge.
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.moveTo(MIDDLE + side * 12, MIDDLE - RADIUS + 3);
    brush.quadraticCurveTo(MIDDLE + side * 34, MIDDLE - RADIUS - 2, MIDDLE + side * 30, MIDDLE - RADIUS - 18);
    brush.quadraticCurveTo(MIDDLE + side * 24, MIDDLE - RADIUS - 4, MIDDLE + side * 5, MIDDLE - RADIUS - 2);
    brush.closePath();
    brush.fillStyle = GOLD;
    brush.fill();
    brush.stroke();
  }
}

/** The marker of the next level: a flower whose tongue touches the city's name. */
export const levelMark = (kind: MarkKind): Picture =>
  picture(`levelmark/${kind}`, MARK.width, MARK.height, (brush) => {
    const look = looks[kind];
    const outline = () => {
      brush.lineWidth = 1.6;
      brush.strokeStyle = INK;
      brush.stroke();
    };
    // The tongue comes first so that the petals lie over its root.
    tongue(brush);
    brush.fillStyle = mix(look.petal, INK, 0.15);
    brush.fill();
    outline();
    raised(brush, () => petals(brush, look.petals, kind === 'boss'), mix(look.petal, INK, 0.5), 5, 2);
    petals(brush, look.petals, kind === 'boss');
    brush.fillStyle = glow(brush, MIDDLE, MIDDLE, RADIUS + 14, mix(look.petal, '#FFF0C0', 0.5), look.petal);
    brush.fill();
    outline();
    // The horns stroke with the ink and width that outline() has just set.
    if (kind === 'boss') horns(brush);
    brush.beginPath();
    brush.arc(MIDDLE, MIDDLE, RADIUS - 2, 0, Math.PI * 2);
    brush.fillStyle = glow(
      brush,
      MIDDLE,
      MIDDLE - 6,
      RADIUS,
      mix(look.disc, '#FFE8B4', 0.35),
      look.disc,
      mix(look.disc, INK, 0.35),
    );
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'leather', MARK.width, MARK.height, 0.3);
    brush.restore();
    ring(brush, MIDDLE, MIDDLE, RADIUS - 2, 3.4);
    if (!look.emblem) return;
    const side = 34;
    const { width, height, paint } = emblem(look.emblem);
    brush.translate(MIDDLE - side / 2, MIDDLE - side / 2);
    // The emblem is fitted to 34 by 34 whatever its own size, so one that isn't square is
    // stretched.
    brush.scale(side / width, side / height);
    paint?.(brush);
  });

const FLOWER = { side: 84, disc: 23, petal: 40 };

/** A flower with a petal for each of several; those who have been won are in bloom. */
export const flowerOf = (won: readonly boolean[]): Picture =>
  picture(`flower/${won.map(Number).join('')}`, FLOWER.side, FLOWER.side, (brush) => {
    const middle = FLOWER.side / 2;
    // An empty list gives an infinite part, but then the loop doesn't run and just the disc is
    // painted.
    const part = (2 * Math.PI) / won.length;
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    for (const [i, blooms] of won.entries()) {
      const at = (share: number, radius: number) => {
        // The quarter turn back makes the first petal point straight up, the rest following
        // clockwise: of four, the second points right. Shares from -0.5 to 0.5 span one petal.
        const angle = (i + share) * part - Math.PI / 2;
        return [middle + Math.cos(angle) * radius, middle + Math.sin(angle) * radius] as const;
      };
      brush.beginPath();
      brush.moveTo(...at(-0.5, FLOWER.disc));
      brush.quadraticCurveTo(...at(-0.5, FLOWER.petal), ...at(0, FLOWER.petal));
      brush.quadraticCurveTo(...at(0.5, FLOWER.petal), ...at(0.5, FLOWER.disc));
      brush.fillStyle = blooms ? glow(brush, middle, middle, FLOWER.petal, '#FFE8D8', looks.beauty.petal) : '#A89E8E';
      brush.fill();
      brush.stroke();
    }
    brush.beginPath();
    brush.arc(middle, middle, FLOWER.disc, 0, Math.PI * 2);
    brush.fillStyle = '#F8E8C4';
    brush.fill();
    ring(brush, middle, middle, FLOWER.disc, 2.6);
  });

/** Lies over a marker whose level can't be fought yet. */
export const markVeil = (): Picture =>
  picture('levelmark/veil', 2 * RADIUS, 2 * RADIUS, (brush) => {
    // The radius of 25 matches the marker's disc, so the petals stay uncovered when the veil's
    // corner is put at 46 - 27 = 19 on both axes of the marker.
    brush.beginPath();
    brush.arc(RADIUS, RADIUS, RADIUS - 2, 0, Math.PI * 2);
    brush.fillStyle = 'rgba(58,30,16,0.6)';
    brush.fill();
  });
