/*
 * Draws the pieces of a hanging sign: silk boards for moon and sun, the beam above them and the
 * short cords between boards. Each exported function hands picture a name, a size and a function
 * that paints with the brush. Small helpers lay down a path without painting it, so the same shape
 * can be shaded, clipped and stroked in turn. Painting runs from back to front, and later layers
 * hide the rough ends of earlier ones.
 */
import type { Brush, Picture } from '../engine/picture';
import { curl, fade, GOLD_LIGHT, INK, mix, scoop } from './brush';
import { picture } from './kit/base';
import { blend, glow, gold, grain, raised } from './kit/surface';

/** Silks of the two tablets: light, base and deep. */
const silks = {
  moon: ['#5FA0C8', '#2F6FA0', '#173C63'],
  sun: ['#EE6A48', '#C8382A', '#7E150E'],
} as const;

/** Radius of its bitten corners. */
const BITE = 30;
/** From the tablet's upper edge to the beam that it hangs from. */
const CORD = 16;
/**
 * Measured from the picture's upper left corner, so the disc keeps its place and size whatever the
 * size of the tablet.
 */
export const DISC = { radius: 46, x: 78, y: 84 } as const;

/**
 * Inset moves all four sides inwards and tightens the corners a little: at 12 their radius is 30 -
 * 2.4 = 27.6. The space for the cords stays free above a board that has none, too.
 */
const outline = (brush: Brush, width: number, height: number, inset: number): void =>
  scoop(brush, 4 + inset, CORD + inset, width - 8 - inset * 2, height - CORD - 6 - inset * 2, BITE - inset * 0.2);

function disc(brush: Brush, kind: keyof typeof silks): void {
  const { radius, x, y } = DISC;
  const round = (share: number) => {
    brush.beginPath();
    brush.arc(x, y, radius * share, 0, Math.PI * 2);
  };
  // The halo fades to nothing at twice the radius, which is also half the side of the square
  // filled below, so the square's edges do not show.
  brush.fillStyle = glow(brush, x, y, radius * 2, fade('#FFF4CC', 0.55), fade('#FFE8B4', 0.2), fade('#FFE8B4', 0));
  brush.fillRect(x - radius * 2, y - radius * 2, radius * 4, radius * 4);
  const colours = kind === 'moon' ? ['#FFFEF4', '#F2E9C4', '#CFC59E'] : ['#FFE9A0', '#F4A23C', '#C84A1E'];
  raised(brush, () => round(1), glow(brush, x - 12, y - 14, radius * 1.3, ...colours), 8, 3);
  brush.lineWidth = 2;
  brush.strokeStyle = INK;
  round(1);
  brush.stroke();
  if (kind === 'moon') {
    brush.fillStyle = fade('#A89C70', 0.32);
    // Offsets from the centre and radii of the spots. The furthest reaches about 30 of the disc's
    // 46, so they need no clipping.
    for (const [dx, dy, size] of [
      [14, -12, 9],
      [-14, 12, 12],
      [12, 18, 6],
      [-18, -16, 5],
    ]) {
      brush.beginPath();
      brush.arc(x + dx, y + dy, size, 0, Math.PI * 2);
      brush.fill();
    }
    return;
  }
  brush.lineWidth = 5;
  brush.lineCap = 'round';
  brush.strokeStyle = fade('#8A1E14', 0.75);
  curl(brush, x, y, radius * 0.72, 2);
  brush.stroke();
}

/** A silk-covered board: the moon's is blue, the sun's is red. One that hangs has its cords and its disc; one alone has neither. */
export const tabletPicture = (kind: keyof typeof silks, width: number, height: number, hangs = true): Picture =>
  picture(`tablet/${kind}${hangs ? '' : '/plain'}`, width, height, (brush) => {
    const [light, base, deep] = silks[kind];
    brush.strokeStyle = '#8A5A18';
    brush.lineWidth = 4;
    // The cords come before the board and run 6 past its upper edge, so that the board covers
    // their ends.
    for (const x of hangs ? [width * 0.3, width * 0.7] : []) {
      brush.beginPath();
      brush.moveTo(x, 0);
      brush.lineTo(x, CORD + 6);
      brush.stroke();
    }
    const board = () => outline(brush, width, height, 0);
    raised(brush, board, deep, 10, 5, 'rgba(30,8,0,0.6)');
    // The clip keeps glow, grain and curls on the silk. It must be lifted before the borders, or
    // the outer half of the edge line would be cut away.
    brush.save();
    board();
    brush.clip();
    brush.fillStyle = glow(brush, width * 0.4, height * 0.3, height * 0.85, light, base, mix(base, deep, 0.7), deep);
    brush.fillRect(0, 0, width, height);
    grain(brush, 'leather', width, height, 0.25);
    brush.strokeStyle = fade(GOLD_LIGHT, 0.2);
    brush.lineWidth = 2;
    // Odd rows begin 44 further left than even ones, nearly half the distance of 92 between curls,
    // so the curls of neighbouring rows do not line up.
    for (let y = 60, i = 0; y < height; y += 62, i++)
      for (let x = i % 2 ? 40 : 84; x < width; x += 92) {
        curl(brush, x, y, 12, 1.7, i + x);
        brush.stroke();
      }
    brush.restore();
    // The order matters: the dark line of 4 lies under the gold one of 2.6 at the same inset and
    // shows 0.7 on either side.
    for (const [inset, colour, thick] of [
      [0, INK, 2],
      [6, fade(INK, 0.5), 4],
      [6, gold(brush, 0, 0, width, height), 2.6],
      [12, fade(GOLD_LIGHT, 0.45), 1],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      outline(brush, width, height, inset);
      brush.stroke();
    }
    if (hangs) disc(brush, kind);
  });

/** The lacquered beam that tablets hang from. */
export const beamPicture = (width: number, height = 16): Picture =>
  picture('tablet/beam', width, height, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.roundRect(2, 2, width - 4, height - 5, 5);
    };
    raised(brush, shape, blend(brush, 0, 0, 0, height, '#8A4A2A', '#5A2A1A', '#2E1208'), 4, 2);
    brush.lineWidth = 1.6;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    brush.fillStyle = blend(brush, 0, 0, 0, height, GOLD_LIGHT, '#C98F35', '#8A5A18');
    // The caps end level with the beam at the sides but stand out by 1 above and below. Their
    // outline uses the ink and width set for the beam.
    for (const x of [2, width - 16]) {
      brush.beginPath();
      brush.roundRect(x, 1, 14, height - 3, 4);
      brush.fill();
      brush.stroke();
    }
  });

/** Two short cords by which a board hangs from the one above. */
export const cordsPicture = (width: number, height = 16): Picture =>
  picture('tablet/cords', width, height, (brush) => {
    // Ink first, then gold on top, which leaves a dark rim of 1.2 on both sides of each cord.
    for (const x of [5, width - 5])
      for (const [thick, colour] of [
        [5, INK],
        [2.6, '#D9A441'],
      ] as const) {
        brush.lineWidth = thick;
        brush.strokeStyle = colour;
        brush.beginPath();
        brush.moveTo(x, 0);
        brush.lineTo(x, height);
        brush.stroke();
      }
  });
