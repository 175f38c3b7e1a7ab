/*
 * Builds sliding picture puzzles: whole motifs, the pieces cut from them, the tray with its beds,
 * and the workbench and plinth around them. A motif is painted on a square of fixed size; for each
 * piece the entire motif is painted again, shifted and stretched so that only one cell shows
 * through a rounded clip. Size and set together form the key that picks both the shape and the
 * motif. The tray and the bed marks take their measures from the same table as the pieces, which
 * keeps them fitting.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, paper, raised, ring, wood } from '../kit/surface';
import { generalPicture } from '../puppet';
import { boat } from '../scenery/building';
import { rays } from '../scenery/interior';
import { cloud, crane, disc, lotus, plum, ridge, river, road, rock, wash } from '../scenery/nature';
import { place } from '../scenery/things';
import { backdrop, dim, pool } from './stage';

/** Size of one piece, by the number of pieces along a side; there are small gaps between them. */
export const PIECES = {
  2: { width: 124, height: 136 },
  3: { width: 91, height: 86 },
  4: { width: 68, height: 63 },
} as const;
/**
 * The keys are the numbers 2, 3 and 4, so a size can look up its entry and also be used in sums. A
 * further size needs a shape for set 1 as well, because unknown sets fall back on it.
 */
export type PuzzleSize = keyof typeof PIECES;

/** Where the solved picture has pieces, line by line: the same as in the table of the puzzles. */
export const SHAPES: Readonly<Record<string, string>> = {
  '2_1': '1111',
  '3_1': '010011011',
  '3_2': '110010011',
  '3_3': '011011010',
  '4_1': '0100111001110110',
  '4_2': '0110111101100010',
  '4_3': '0010011111100110',
};

/**
 * Motifs use this square whatever the puzzle's proportions. For size 2 the solved picture is 248
 * by 272, so a motif is scaled by about 0.89 across and 0.97 down.
 */
const SIDE = 280;
/**
 * Paints a whole motif from the origin over SIDE by SIDE. It may run over the border, since the
 * piece clips it, but it should undo its own shifts and clips.
 */
type Subject = (brush: Brush) => void;

/** A chart on porcelain; the cross is the place where the innkeeper has buried the rent. */
const chart: Subject = (brush) => {
  wash(brush, 0, 0, SIDE, SIDE, ['#F6FAF6', '#DCE8EC']);
  const colours = ['#2A5A9A', '#6A9AC8', '#DCE8EC'] as const;
  ridge(brush, {
    seed: 'chart1',
    peaks: [
      [70, 90, 80],
      [130, 120, 70],
    ],
    foot: 130,
    colours,
    near: true,
  });
  ridge(brush, { seed: 'chart2', peaks: [[220, 110, 80]], foot: 140, colours, near: true });
  river(
    brush,
    'chart',
    [
      [-10, 190],
      [80, 170],
      [160, 210],
      [290, 180],
    ],
    26,
  );
  road(
    brush,
    [
      [30, 270],
      [90, 240],
      [150, 246],
      [226, 232],
    ],
    10,
  );
  place(brush, 'chart', [
    ['house', 100, 166, 54, 'blue'],
    ['archway', 222, 176, 46, 'blue'],
  ]);
  brush.strokeStyle = '#C8301C';
  brush.lineWidth = 8;
  brush.lineCap = 'round';
  brush.beginPath();
  // Both strokes cross at (228, 231): one value of `side` gives the falling stroke, the other the
  // rising one.
  for (const side of [-1, 1]) {
    brush.moveTo(228 - 13 * side, 218);
    brush.lineTo(228 + 13 * side, 244);
  }
  brush.stroke();
  const roll = dice('chart');
  brush.strokeStyle = 'rgba(90,120,150,0.35)';
  brush.lineWidth = 1;
  brush.beginPath();
  // Fine cracks in the glaze: each starts anywhere on the square and ends at most 25 away in
  // either direction. They share one path and are stroked once.
  for (let i = 0; i < 26; i++) {
    const [x, y] = [roll() * SIDE, roll() * SIDE];
    brush.moveTo(x, y);
    brush.lineTo(x + roll() * 50 - 25, y + roll() * 50 - 25);
  }
  brush.stroke();
};

/** A lamp carved into a gate of stone, its flame still warm. */
const stone: Subject = (brush) => {
  wash(brush, 0, 0, SIDE, SIDE, ['#A8A294', '#7A7468', '#565046']);
  grain(brush, 'leather', SIDE, SIDE, 0.9);
  const middle = SIDE / 2;
  for (const [r, width] of [
    [126, 5],
    [112, 2],
    [74, 4],
  ] as const) {
    brush.strokeStyle = '#3A342C';
    brush.lineWidth = width;
    brush.beginPath();
    brush.arc(middle, middle, r, 0, Math.PI * 2);
    brush.stroke();
    brush.strokeStyle = 'rgba(255,244,214,0.4)';
    brush.lineWidth = 1.2;
    brush.beginPath();
    // The pale ring sits 3 lower than the dark one, like light caught on the lower edge of a
    // groove, which makes the circle look carved.
    brush.arc(middle, middle + 3, r, 0, Math.PI * 2);
    brush.stroke();
  }
  brush.lineCap = 'round';
  for (let i = 0; i < 10; i++) {
    // The curls stand 36 degrees apart on a radius of 93, exactly halfway between the circles of
    // 74 and 112.
    const turn = (i * Math.PI) / 5;
    brush.strokeStyle = '#3A342C';
    brush.lineWidth = 4.4;
    curl(brush, middle + Math.cos(turn) * 93, middle + Math.sin(turn) * 93, 13, 1.6, turn);
    brush.stroke();
  }
  pool(brush, middle, middle - 6, 90, '#FFF0A8', 'rgba(255,160,60,0.7)', 'rgba(255,120,40,0)');
  // Builds a flame around the middle of the stone. At 1 its tip is 56 above the middle and its
  // foot 30 below; at 0.4 these are 22.4 and 12.
  const flame = (grow: number) => {
    brush.beginPath();
    brush.moveTo(middle, middle - 56 * grow);
    brush.bezierCurveTo(middle + 40 * grow, middle - 12, middle + 30 * grow, middle + 30 * grow, middle, middle + 30 * grow);
    brush.bezierCurveTo(middle - 34 * grow, middle + 30 * grow, middle - 30 * grow, middle - 10, middle, middle - 56 * grow);
  };
  // Goes from large to small, so the brighter inner flames stay on top of the outer one.
  for (const [grow, colour] of [
    [1, '#E8622A'],
    [0.7, '#FFB84A'],
    [0.4, '#FFF6C8'],
  ] as const) {
    brush.fillStyle = colour;
    flame(grow);
    brush.fill();
  }
  brush.strokeStyle = INK;
  brush.lineWidth = 2.4;
  // The current path is still that of the smallest flame, so the large one has to be built again
  // before its outline is drawn.
  flame(1);
  brush.stroke();
};

/** The moon, as the lake remembers it. */
const moon: Subject = (brush) => {
  wash(brush, 0, 0, SIDE, SIDE, ['#1A2A5A', '#2A4A7A', '#173A5A']);
  disc(brush, 188, 96, 84, '#FFF8DC', '#F0D498', 2.4);
  brush.strokeStyle = 'rgba(23,50,90,0.75)';
  brush.lineWidth = 5;
  brush.lineCap = 'round';
  brush.beginPath();
  // Each entry is a left end and a length. These dark ripples go over the disc and break it into
  // strips, so they must follow it, while the boat and the flowers stay clear of them.
  for (const [x, y, long] of [
    [130, 66, 70],
    [176, 96, 90],
    [124, 126, 84],
    [190, 154, 70],
    [110, 196, 70],
    [60, 230, 60],
  ]) {
    brush.moveTo(x, y);
    brush.quadraticCurveTo(x + long / 2, y - 7, x + long, y);
  }
  brush.stroke();
  boat(brush, 142, 244, 96);
  lotus(brush, 110, 268, 20);
  lotus(brush, 236, 236, 20, '#F2C4D0');
};

/** A golden screen: cranes, plum, and the shadow of a key. */
const screen: Subject = (brush) => {
  wash(brush, 0, 0, SIDE, SIDE, ['#F8DC8A', '#E8B84A', '#B87A28']);
  grain(brush, 'paper', SIDE, SIDE, 0.8);
  disc(brush, 104, 38, 24, '#F8785A', '#C8301C', 2);
  cloud(brush, 'screen1', 214, 66, 120);
  cloud(brush, 'screen2', 60, 190, 120);
  plum(brush, 'screen', 262, 290, 170, '#F2A9B4', true);
  crane(brush, 52, 106, 24);
  crane(brush, 186, 96, 26, true);
  lotus(brush, 104, 254, 24);
  rock(brush, 'screen', 174, 272, 54);
  brush.save();
  brush.translate(146, 140);
  // Turns the key by about 45 degrees, so it can be drawn lying flat along the x axis.
  brush.rotate(0.78);
  brush.strokeStyle = 'rgba(50,18,8,0.86)';
  brush.lineWidth = 17;
  // Bow, shaft and teeth form one path with a single stroke. The colour is half transparent, and
  // separate strokes would show darker patches where they overlap. The shaft starts at -45, where
  // the circle of radius 31 around -76 ends.
  brush.beginPath();
  brush.arc(-76, 0, 31, 0, Math.PI * 2);
  brush.moveTo(-45, 0);
  brush.lineTo(96, 0);
  brush.moveTo(92, 0);
  brush.lineTo(92, -34);
  brush.moveTo(62, 0);
  brush.lineTo(62, -28);
  brush.stroke();
  brush.restore();
};

/**
 * Takes the place and scale first and returns a painter, so a figure can be used like any other
 * motif.
 */
const portrait = (id: number, x: number, y: number, scale: number) => (brush: Brush) => {
  brush.save();
  brush.translate(x, y);
  brush.scale(scale, scale);
  // The figure's own painter is called on the present brush and so follows the shift, stretch and
  // clip of the piece. The exclamation mark asserts that it has one; without it this call would
  // throw.
  generalPicture(id, 'full').paint!(brush);
  brush.restore();
};

/** A leather puppet before its lamp. */
const puppet: Subject = (brush) => {
  brush.fillStyle = glow(brush, 140, 130, 210, '#FFFBE4', '#FFE8A8', '#F0A858', '#A85A2C');
  brush.fillRect(0, 0, SIDE, SIDE);
  rays(brush, 140, 130, 230, '#FFFFFF', 0.3);
  portrait(20001, -26, -112, 0.92)(brush);
};

/** Wanted: the nose is his, the rest is hearsay. */
const warrant: Subject = (brush) => {
  paper(brush, () => brush.rect(0, 0, SIDE, SIDE), 0, 0, SIDE, SIDE, '#EEDCAE', 0.5);
  brush.save();
  brush.beginPath();
  brush.rect(42, 8, 196, 192);
  brush.fillStyle = glow(brush, 140, 100, 140, '#FFF6D8', '#E8C88A');
  brush.fill();
  // Cuts the enlarged head to the picture field, using the path just filled. The frame is drawn
  // after the restore, so that its outer half is not lost.
  brush.clip();
  brush.translate(34, -6);
  brush.scale(2.2, 2.2);
  generalPicture(20002, 'head').paint!(brush);
  brush.restore();
  brush.strokeStyle = INK;
  brush.lineWidth = 3;
  brush.strokeRect(42, 8, 196, 192);
  const roll = dice('warrant');
  brush.lineWidth = 3.4;
  brush.lineCap = 'round';
  brush.beginPath();
  for (let column = 0; column < 7; column++)
    for (let row = 0; row < 4; row++) {
      // Makes up 28 signs that only look like writing: two crossing strokes each, shifted a little
      // by the dice, on a grid of 30 by 17.
      const [x, y] = [40 + column * 30, 214 + row * 17];
      brush.moveTo(x - 5, y + roll() * 4);
      brush.lineTo(x + 6, y + roll() * 5);
      brush.moveTo(x + roll() * 3, y - 4);
      brush.lineTo(x - roll() * 4, y + 8);
    }
  brush.stroke();
  brush.fillStyle = fade('#C8301C', 0.85);
  // The seal comes after the writing and covers the signs beneath it almost completely.
  brush.fillRect(150, 212, 56, 56);
  brush.strokeStyle = '#FFF2D6';
  brush.lineWidth = 3;
  brush.strokeRect(157, 219, 42, 42);
  curl(brush, 178, 240, 13, 1.6, 0);
  brush.stroke();
};

/**
 * Keys are built like those of SHAPES. One motif may serve several sets, as the moon does for 3_3
 * and 4_3.
 */
const subjects: Readonly<Record<string, Subject>> = {
  '2_1': puppet,
  '3_1': chart,
  '3_2': stone,
  '3_3': moon,
  '4_1': screen,
  '4_2': warrant,
  '4_3': moon,
};

/** One piece of a picture, counted from 1 along the lines of its shape. */
export function puzzlePiece(size: PuzzleSize, set: number, number: number): Picture {
  const name = `${size}_${set}`;
  // An unknown set gets the first shape of its size, but its motif falls back on the puppet. So
  // 3_9 would have the cells of 3_1 without showing the chart.
  const shape = SHAPES[name] ?? SHAPES[`${size}_1`];
  // Lists the indexes of the cells that hold a piece. The shape 010011011 gives 1, 4, 5, 7 and 8,
  // so piece 3 is cell 5.
  const cells = [...shape].flatMap((mark, cell) => (mark === '0' ? [] : [cell]));
  // Pieces count from 1, the list from 0. A number outside the list falls back on cell 0, the
  // upper left corner.
  const cell = cells[number - 1] ?? 0;
  const { width, height } = PIECES[size];
  return picture(`games/piece/${name}/${number}`, width, height, (brush) => {
    const shape = () => scoop(brush, 1.5, 1.5, width - 3, height - 3, 5);
    brush.save();
    shape();
    brush.clip();
    // The second save lets the motif's shift and scale be dropped while the rounded clip stays in
    // force for the sheen.
    brush.save();
    // Moves the wanted cell to the origin. Cell 5 of size 3 is column 2, row 1, so the shift is
    // -182 and -86. It comes before the scaling because it is counted in units of the piece, not
    // of the motif.
    brush.translate(-(cell % size) * width, -Math.floor(cell / size) * height);
    brush.scale((width * size) / SIDE, (height * size) / SIDE);
    (subjects[name] ?? puppet)(brush);
    brush.restore();
    brush.fillStyle = blend(brush, 0, 0, width, height, 'rgba(255,255,255,0.3)', 'rgba(255,255,255,0)', 'rgba(40,10,0,0.24)');
    brush.fillRect(0, 0, width, height);
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 3;
    // Stroked without the clip: the line is 3 wide and its middle lies 1.5 from the border, so it
    // just fills the space up to the edge.
    shape();
    brush.stroke();
    brush.strokeStyle = '#E8C070';
    brush.lineWidth = 1.3;
    scoop(brush, 3.4, 3.4, width - 6.8, height - 6.8, 5);
    brush.stroke();
  });
}

/** A workbench at night: lamp, brushes, a magnifying glass, and something in pieces. */
export const workbench = (): Picture =>
  backdrop('workbench', (brush) => {
    for (let i = 0; i < 6; i++) {
      brush.save();
      // Each board is moved to its place, so the same local measures serve for all six. Together
      // they are 516 high and cover the stage down to 506.
      brush.translate(-515, i * 86);
      wood(brush, () => scoop(brush, -4, 0, 1040, 85, 1), 0, 0, 1030, 85, i % 2 ? '#5A3020' : '#643824');
      brush.strokeStyle = '#1E0A06';
      brush.lineWidth = 2;
      brush.strokeRect(-4, 0, 1040, 86);
      brush.restore();
    }
    pool(brush, -130, 240, 470, 'rgba(255,214,130,0.62)', 'rgba(255,170,80,0.24)', 'rgba(255,150,60,0)');
    // A roll of blue silk, and on it the things that take apart and put together.
    const silk = () => scoop(brush, -478, 300, 128, 176, 8);
    raised(brush, silk, blend(brush, -478, 0, -350, 0, '#3A6A8A', '#2A4A6A', '#1E3450'), 9, 5);
    // Handles end at 442 whatever their length, and `long` sets only how far a tool reaches up. At
    // 120 the handle starts at 340 and the tip is at 318.
    for (const [x, long, colour] of [
      [-452, 120, '#C89A3C'],
      [-426, 136, '#8A3422'],
      [-400, 112, '#4E7A5A'],
      [-376, 128, '#C89A3C'],
    ] as const) {
      brush.fillStyle = colour;
      brush.strokeStyle = INK;
      brush.lineWidth = 1.8;
      brush.beginPath();
      brush.roundRect(x - 5, 460 - long, 10, long - 18, 4);
      brush.fill();
      brush.stroke();
      brush.fillStyle = '#D8DEDA';
      brush.beginPath();
      brush.moveTo(x - 4, 460 - long);
      brush.lineTo(x, 438 - long);
      brush.lineTo(x + 4, 460 - long);
      brush.fill();
      brush.stroke();
    }
    dim(brush, 0.78, '10,4,8');
    // Painted after the dimming, unlike the rest of the bench, so that the lamp keeps its full
    // brightness.
    lampOf(brush, -414, 128);
  });

/**
 * Works from the outside in: halo, ring, glowing disc. The eight curls sit 30 from the centre and
 * 45 degrees apart, well inside the disc of 45.
 */
function lampOf(brush: Brush, x: number, y: number): void {
  pool(brush, x, y, 150, 'rgba(255,240,180,0.9)', 'rgba(255,180,80,0.3)', 'rgba(255,160,60,0)');
  ring(brush, x, y, 50, 9);
  brush.fillStyle = glow(brush, x, y, 46, '#FFFBE0', '#FFD27A', '#D8782E', '#7A3418');
  brush.beginPath();
  brush.arc(x, y, 45, 0, Math.PI * 2);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.stroke();
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4;
    brush.strokeStyle = 'rgba(120,52,16,0.7)';
    brush.lineWidth = 2.4;
    curl(brush, x + Math.cos(turn) * 30, y + Math.sin(turn) * 30, 7, 1.4, turn);
    brush.stroke();
  }
}

/** The tray in which the pieces slide, with a bed for each of them. */
export const puzzleTray = (size: PuzzleSize, columns: readonly number[], rows: readonly number[]): Picture => {
  const { width, height } = PIECES[size];
  // The 46 extra units leave 23 on each side for the rim and a little space within it.
  const [wide, high] = [width * size + 46, height * size + 46];
  return picture(`games/puzzletray/${size}`, wide, high, (brush) => {
    const outside = () => scoop(brush, 3, 2, wide - 6, high - 7, 11);
    raised(brush, outside, '#1E0A06', 12, 7, 'rgba(6,2,0,0.8)');
    wood(brush, outside, 3, 2, wide - 6, high - 7, '#7A3A24');
    brush.strokeStyle = '#1E0A06';
    brush.lineWidth = 2;
    outside();
    brush.stroke();
    goldLine(brush, 7, 6, wide - 14, high - 15, 10, 1.8);
    const inside = () => scoop(brush, 14, 13, wide - 28, high - 28, 7);
    brush.fillStyle = blend(brush, 0, 0, 0, high, '#1A1420', '#2E2430');
    inside();
    brush.fill();
    brush.save();
    // The clip keeps the grain and the beds inside the hollow; the gold line on the same edge
    // waits until the clip is gone.
    inside();
    brush.clip();
    grain(brush, 'leather', wide, high, 0.6);
    for (const x of columns)
      for (const y of rows) {
        // Columns and rows hold the centres of the beds, measured from the middle of the tray,
        // with y growing upwards. In the tray of size 2, which is 294 by 318, a bed at x -62 and y
        // 68 has its upper left corner at (23, 23). Each column is combined with each row, so
        // empty places get a bed too.
        const [left, top] = [wide / 2 + x - width / 2, high / 2 - y - height / 2];
        brush.strokeStyle = fade(GOLD, 0.22);
        brush.lineWidth = 1.2;
        scoop(brush, left + 4, top + 4, width - 8, height - 8, 5);
        brush.stroke();
      }
    brush.restore();
    brush.strokeStyle = gold(brush, 0, 0, wide, high);
    brush.lineWidth = 2;
    inside();
    brush.stroke();
  });
};

/** Marks the beds that belong to the solved picture. */
export const pieceBed = (size: PuzzleSize): Picture => {
  const { width, height } = PIECES[size];
  return picture(`games/piecebed/${size}`, width, height, (brush) => {
    brush.fillStyle = glow(brush, width / 2, height / 2, width * 0.7, 'rgba(255,206,110,0.34)', 'rgba(255,180,80,0.1)');
    scoop(brush, 3, 3, width - 6, height - 6, 5);
    brush.fill();
    brush.strokeStyle = fade('#FFD27A', 0.75);
    brush.lineWidth = 1.8;
    brush.setLineDash([7, 5]);
    brush.stroke();
    // Back to solid lines, so that the dashes do not carry over to later strokes with this brush.
    brush.setLineDash([]);
  });
};

/** A plinth with a lamp's light on it, for one of the chests. */
export const plinth = (): Picture =>
  picture('games/plinth', 190, 96, (brush) => {
    brush.fillStyle = 'rgba(10,2,4,0.5)';
    brush.beginPath();
    brush.ellipse(95, 82, 92, 13, 0, 0, Math.PI * 2);
    brush.fill();
    const body = () => scoop(brush, 14, 26, 162, 54, 6);
    raised(brush, body, INK, 7, 4);
    wood(brush, body, 14, 26, 162, 54, '#7A2A1C');
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    body();
    brush.stroke();
    goldLine(brush, 20, 32, 150, 42, 6, 1.6);
    brush.fillStyle = glow(brush, 95, 20, 96, '#FFF0B8', '#F0A85A', '#A8402A');
    brush.beginPath();
    // The top is centred on the upper edge of the body and 3 wider at each side, so painted after
    // it, it hides that edge and looks like a round slab seen from above.
    brush.ellipse(95, 26, 84, 17, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    brush.strokeStyle = '#F0CE8A';
    brush.lineWidth = 2.4;
    for (const x of [-42, 0, 42]) {
      // The offset also serves as the turn in radians, which gives each of the three curls a
      // different direction.
      curl(brush, 95 + x, 58, 9, 1.5, x);
      brush.stroke();
    }
  });
