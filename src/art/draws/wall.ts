/*
 * Builds the scenery of a brick wall at night, lit from the middle and parted by four pillars
 * under a tiled eave. The whole wall is one layer, painted back to front: bricks, glow, pillars,
 * eave, lanterns and last a darkening towards the floor. The helpers share coordinates with x 0 in
 * the middle and y 0 at the top, and they place their work by the same eave height.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import type { Scenery } from '../scenery';
import { halllantern, pillar, rays } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { HEIGHT, WIDTH, wide } from '../scenery/stage';

const EDGE = WIDTH / 2;
const BRICK = { wide: 98, high: 38 };
/** Foot of the eave; what hangs on the walls hangs below it. */
const EAVE = 56;
/** Where the pillars stand that part the three walls. */
const PILLARS = [-648, -216, 216, 648];

function bricks(brush: Brush): void {
  // One roll is taken for each brick, row by row, so a further roll inside the loop would shift
  // the tones of the bricks after it.
  const roll = dice('recruitwall');
  wash(brush, -EDGE, 0, WIDTH, HEIGHT, ['#5E4468', '#4A3560', '#2C1F46', '#1C1430']);
  for (let row = 0, y = EAVE; y < HEIGHT; row++, y += BRICK.high) {
    // Odd rows start half a brick, 49, further left, which staggers the joints without a gap at
    // the left edge.
    for (let x = -EDGE - (row % 2) * (BRICK.wide / 2); x < EDGE; x += BRICK.wide) {
      const tone = roll();
      // Tones stay faint: a roll of 0.75 lays on the pale colour at 0.04, a roll of 0.25 the dark
      // one at 0.085.
      brush.fillStyle = tone > 0.5 ? fade('#C89AB0', (tone - 0.5) * 0.16) : fade('#120A20', (0.5 - tone) * 0.34);
      brush.fillRect(x + 1, y + 1, BRICK.wide - 2, BRICK.high - 2);
      brush.fillStyle = fade('#E8C8D0', 0.07);
      brush.fillRect(x + 2, y + 1.5, BRICK.wide - 4, 1.5);
    }
  }
  brush.strokeStyle = fade('#140C22', 0.5);
  brush.lineWidth = 1.4;
  brush.beginPath();
  // These loops must step exactly as those above, or the joints no longer fall between the bricks.
  // They gather all lines in one path, for a single stroke.
  for (let row = 0, y = EAVE; y < HEIGHT; row++, y += BRICK.high) {
    brush.moveTo(-EDGE, y);
    brush.lineTo(EDGE, y);
    for (let x = -EDGE - (row % 2) * (BRICK.wide / 2); x < EDGE; x += BRICK.wide) {
      brush.moveTo(x, y);
      brush.lineTo(x, y + BRICK.high);
    }
  }
  brush.stroke();
}

/** Lamplight from behind the middle wall, where the dear ones hang. */
function light(brush: Brush): void {
  const glow = brush.createRadialGradient(0, 320, 60, 0, 330, 520);
  glow.addColorStop(0, fade('#FFD890', 0.62));
  glow.addColorStop(0.45, fade('#E89A58', 0.24));
  glow.addColorStop(1, fade('#E89A58', 0));
  brush.fillStyle = glow;
  // The glow reaches 520 to each side, so a half width of 560 lets it fade out before the
  // rectangle ends.
  brush.fillRect(-560, 0, 1120, HEIGHT);
  rays(brush, 0, 322, 640, '#FFE2A0', 0.34, 20);
}

function eave(brush: Brush): void {
  wash(brush, -EDGE, 0, WIDTH, EAVE - 9, ['#173A40', '#2F6A6C', '#1E4A50']);
  for (let x = -EDGE; x < EDGE; x += 22) {
    const tile = brush.createLinearGradient(x, 0, x + 22, 0);
    tile.addColorStop(0, fade('#0A1C22', 0.75));
    tile.addColorStop(0.42, fade('#8AC8BC', 0.32));
    tile.addColorStop(1, fade('#0A1C22', 0.75));
    brush.fillStyle = tile;
    brush.fillRect(x, 0, 22, EAVE - 9);
  }
  brush.fillStyle = '#3A1B12';
  brush.fillRect(-EDGE, EAVE - 10, WIDTH, 6);
  // Half a tile, 11, to the right of each tile's left edge, so that a gold disc closes the middle
  // of every tile; both loops need the same step of 22.
  for (let x = -EDGE + 11; x < EDGE; x += 22) {
    const gold = brush.createRadialGradient(x - 2, EAVE - 9, 1, x, EAVE - 6, 9);
    gold.addColorStop(0, '#FFE9A6');
    gold.addColorStop(0.55, '#E0AA3E');
    gold.addColorStop(1, '#8A5A18');
    brush.fillStyle = gold;
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.arc(x, EAVE - 6, 8, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
  // Comes after the pillars and the discs, so the shade of the eave falls on them as well as on
  // the bricks.
  const shadow = brush.createLinearGradient(0, EAVE, 0, EAVE + 90);
  shadow.addColorStop(0, fade('#0A0514', 0.62));
  shadow.addColorStop(1, fade('#0A0514', 0));
  brush.fillStyle = shadow;
  brush.fillRect(-EDGE, EAVE, WIDTH, 90);
}

/** Three walls at night under one eave, for the posters of everybody whom the regent looks for. */
export function recruitWall(): Scenery {
  const layers = [
    wide('recruitwall', 'wall', (brush) => {
      bricks(brush);
      light(brush);
      for (const x of PILLARS) pillar(brush, x, EAVE, HEIGHT + 50, mix('#B02A1C', '#5A1430', 0.22), 13);
      eave(brush);
      // One pair for each inner pillar, 26 to either side of it; the larger lantern of each pair
      // hangs towards the middle wall.
      for (const [x, size] of [
        [-242, 13],
        [-190, 17],
        [190, 17],
        [242, 13],
      ] as const)
        halllantern(brush, x, EAVE - 4, size);
      const foot = brush.createLinearGradient(0, 500, 0, HEIGHT);
      foot.addColorStop(0, fade('#140A22', 0));
      foot.addColorStop(1, fade('#140A22', 0.72));
      brush.fillStyle = foot;
      brush.fillRect(-EDGE, 500, WIDTH, HEIGHT - 500);
    }),
  ];
  return { key: 'recruitwall', width: WIDTH, height: HEIGHT, layers, places: {} };
}
