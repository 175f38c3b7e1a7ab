/*
 * Paints the square frame that goes round a head, and the lit ground that goes behind one. A
 * frame's number selects its colours, corner ornament and crest from a table. The painter strokes
 * one scooped outline several times, then sets an ornament in each corner and finally the crest,
 * so that later parts cover the band. The emblem is fetched through the function passed in, and
 * only while painting.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';

const SIDE = 128;
/** Where the band's middle runs, and how broad it is; the head shows inside, 92 units wide. */
const MIDDLE = 13;
const BAND = 11;

type Corner = 'stud' | 'curl' | 'flower' | 'gem';

interface Border {
  /**
   * Fills the middle of the band, lighter above and darker below, and tints the petals of a flower
   * corner.
   */
  readonly lacquer: string;
  readonly metal: string;
  /** Emblem on the upper edge. */
  readonly crest?: string;
  readonly corner: Corner;
}

const BRASS = '#D9A441';
const SILVER = '#D8D4C4';

/** By the number in the frame's id: the plain one, those of the career's ranks, and keepsakes of the festivals. */
const borders: Record<number, Border> = {
  1: { lacquer: '#8A5A34', metal: '#B98A50', corner: 'stud' },
  2: { lacquer: '#3E7A48', metal: BRASS, crest: 'lantern_0', corner: 'stud' },
  3: { lacquer: '#2F6A54', metal: BRASS, crest: 'hourglass', corner: 'stud' },
  4: { lacquer: '#2F6FA0', metal: SILVER, crest: 'coins', corner: 'curl' },
  5: { lacquer: '#285C8C', metal: SILVER, crest: 'horse', corner: 'curl' },
  6: { lacquer: '#1F4C78', metal: BRASS, crest: 'boat', corner: 'curl' },
  7: { lacquer: '#7A4A9C', metal: SILVER, crest: 'brushpen', corner: 'flower' },
  8: { lacquer: '#6A3A8C', metal: BRASS, crest: 'book', corner: 'flower' },
  9: { lacquer: '#C88A2A', metal: '#FFE08A', crest: 'seal', corner: 'flower' },
  10: { lacquer: '#B8741C', metal: '#FFE08A', crest: 'officialcap', corner: 'gem' },
  11: { lacquer: '#B8281A', metal: '#FFD870', crest: 'lamp', corner: 'gem' },
  21: { lacquer: '#C8402A', metal: '#FFD870', crest: 'lantern_4', corner: 'flower' },
  22: { lacquer: '#D8607A', metal: '#FFE6C0', crest: 'flower_6', corner: 'flower' },
  23: { lacquer: '#3E8FA0', metal: '#F2E9C4', crest: 'kite', corner: 'curl' },
  24: { lacquer: '#B9C6D2', metal: '#FFFFFF', crest: 'crystal', corner: 'curl' },
  25: { lacquer: '#4A3A5C', metal: BRASS, crest: 'bell', corner: 'stud' },
  26: { lacquer: '#5A9A6A', metal: '#FFE08A', crest: 'flag', corner: 'flower' },
  27: { lacquer: '#27305E', metal: '#FFE08A', crest: 'candle', corner: 'gem' },
};

/**
 * A stroke lies half to each side of its path, so one inset with different widths gives concentric
 * bands.
 */
function edge(brush: Brush, inset: number, width: number, style: string | CanvasGradient): void {
  brush.lineWidth = width;
  brush.strokeStyle = style;
  scoop(brush, inset, inset, SIDE - inset * 2, SIDE - inset * 2, 11);
  brush.stroke();
}

function ornament(brush: Brush, kind: Corner, x: number, y: number, { lacquer, metal }: Border): void {
  // Offsets count from the ornament's centre. The glow's centre sits a little up and to the left,
  // so all beads seem lit from the same side.
  const bead = (dx: number, dy: number, radius: number, colour: string) => {
    brush.beginPath();
    brush.arc(x + dx, y + dy, radius, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, x + dx - 1, y + dy - 1.5, radius * 1.5, '#FFFFFF', colour, mix(colour, INK, 0.4));
    brush.fill();
    brush.lineWidth = 1.4;
    brush.strokeStyle = INK;
    brush.stroke();
  };
  if (kind === 'stud') return bead(0, 0, 4.5, metal);
  if (kind === 'flower') {
    // Five petals stand 72 degrees apart, 5 from the centre, the first pointing up. The metal bead
    // follows them to cover the place where they meet.
    for (let i = 0; i < 5; i++) {
      const angle = -Math.PI / 2 + (i * Math.PI * 2) / 5;
      bead(Math.cos(angle) * 5, Math.sin(angle) * 5, 4, mix(lacquer, '#FFF0D8', 0.55));
    }
    return bead(0, 0, 3, metal);
  }
  if (kind === 'gem') {
    brush.beginPath();
    for (const [dx, dy] of [
      [0, -9],
      [8, 0],
      [0, 9],
      [-8, 0],
    ])
      brush.lineTo(x + dx, y + dy);
    brush.closePath();
    brush.fillStyle = blend(brush, x - 8, y - 8, x + 8, y + 8, '#FFFFFF', metal, mix(metal, INK, 0.3));
    brush.fill();
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    brush.stroke();
    return bead(0, 0, 3.4, '#E2402A');
  }
  // Only 'curl' reaches this point, as the other kinds have returned.
  bead(0, 0, 7, metal);
  brush.lineWidth = 1.5;
  brush.strokeStyle = fade(INK, 0.8);
  // Right-hand corners start at the opposite angle and turn the other way, which makes them exact
  // mirror images of the left ones.
  curl(brush, x, y, 5, 1.4, x > SIDE / 2 ? 0 : Math.PI, x > SIDE / 2);
  brush.stroke();
}

/** The frame around a player's head; its middle is open. `crestOf` finds the emblem on its upper edge. */
export function headBorder(id: number, crestOf: (name: string) => Picture): Picture {
  // Only the last two digits count, so 121 gives the frame of 21; a remainder without an entry,
  // such as 12, falls back to the plain frame.
  const border = borders[id % 100] ?? borders[1];
  const { lacquer, metal, crest } = border;
  return picture(`headborder/${id % 100}`, SIDE, SIDE, (brush) => {
    // Widths must shrink from call to call, 16, 13.5, 9 and 7.5, because each stroke covers the
    // middle of the one before. What stays visible on either side is 1.25 of dark rim, 2.25 of
    // metal and 0.75 of dark line around the lacquer.
    edge(brush, MIDDLE, BAND + 5, '#1E0A06');
    edge(brush, MIDDLE, BAND + 2.5, blend(brush, 0, 0, SIDE, SIDE, '#FFF4D0', metal, mix(metal, INK, 0.35), metal, '#FFF4D0'));
    edge(brush, MIDDLE, BAND - 2, '#2A120A');
    edge(brush, MIDDLE, BAND - 3.5, blend(brush, 0, 0, 0, SIDE, mix(lacquer, '#FFFFFF', 0.3), lacquer, mix(lacquer, INK, 0.35)));
    // A thin light line at 11.4, off the middle towards the outer edge but still on the lacquer,
    // which spans 9.25 to 16.75.
    edge(brush, MIDDLE - 1.6, 1, fade('#FFFFFF', 0.3));
    // Gives 16.5 and 111.5, slightly inside the band's middle, where the scooped corners bend
    // inward.
    const off = MIDDLE + 3.5;
    for (const x of [off, SIDE - off]) for (const y of [off, SIDE - off]) ornament(brush, border.corner, x, y, border);
    if (!crest) return;
    const emblem = crestOf(crest);
    const size = 32;
    brush.save();
    // Centres the crest between 48 and 80 at the very top. Width and height are scaled separately
    // to 32, so an emblem that is not square would be distorted.
    brush.translate(SIDE / 2 - size / 2, 0);
    brush.scale(size / emblem.width, size / emblem.height);
    emblem.paint?.(brush);
    brush.restore();
  });
}

/** The lit screen behind a head. */
export const headGround = (side = 88) =>
  picture('headground', side, side, (brush) => {
    brush.fillStyle = glow(brush, side * 0.56, side * 0.45, side * 0.72, '#FFF3D0', '#F4D79A', '#D29A52', '#8A5226');
    brush.fillRect(0, 0, side, side);
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#FFF8E0', 0.5);
    // Positions are shares of the side, so the curls move and grow with it: at 88 the first lies
    // at (14.08, 17.6).
    for (const [x, y, start] of [
      [0.16, 0.2, 0],
      [0.86, 0.22, Math.PI],
      [0.84, 0.82, Math.PI],
    ]) {
      // Each curl begins a new path and must be stroked before the next one replaces it.
      curl(brush, side * x, side * y, side * 0.07, 1.5, start);
      brush.stroke();
    }
  });
