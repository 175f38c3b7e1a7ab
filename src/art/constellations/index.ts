/*
 * Paints the parts of a night sky: eight large signs in moonlight, the stars with their halo,
 * lines and plus, and a small curtained stage. The signs are lists of points that a few helpers
 * turn into strokes, closed shapes and rounded outlines. These helpers take colour and line width
 * from the brush as skySign has set it, so a sign holds nothing but its geometry. Signs are drawn
 * around the middle of their picture, while the other pictures count from their upper left corner.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, LIT, MOON, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, ring } from '../kit/surface';

/** The beauties' night sky: empty stars, the lines between them, and the things that constellations are named after. */

export const SIGN = { width: 560, height: 440 } as const;

/**
 * Points in drawing order. stroke() and soft() need at least one, because they read the first
 * point before anything else.
 */
type Way = readonly (readonly [x: number, y: number])[];

/** One stroke through the points, bent softly where it turns. */
function stroke(brush: Brush, way: Way, bends = true): void {
  brush.beginPath();
  brush.moveTo(...way[0]);
  for (let i = 1; i < way.length; i++) {
    const [x, y] = way[i];
    const next = way[i + 1];
    // A turning point only pulls the line, which ends halfway to the next point. For the lantern's
    // stick the first bend is pulled by (-60, -200) and ends at (-20, -198). The last point is
    // reached by a straight line, so with two points the bends flag changes nothing.
    if (bends && next) brush.quadraticCurveTo(x, y, (x + next[0]) / 2, (y + next[1]) / 2);
    else brush.lineTo(x, y);
  }
  brush.stroke();
}
function oval(brush: Brush, x: number, y: number, wide: number, high: number): void {
  brush.beginPath();
  brush.ellipse(x, y, wide, high, 0, 0, Math.PI * 2);
  brush.fill();
  brush.stroke();
}
function shape(brush: Brush, way: Way): void {
  brush.beginPath();
  // On an empty path the first lineTo acts as a moveTo, and closePath draws the last side, so the
  // first point need not be repeated.
  for (const point of way) brush.lineTo(...point);
  brush.closePath();
  brush.fill();
  brush.stroke();
}
/** An outline without corners. */
function soft(brush: Brush, way: Way): void {
  // The middle of the side from point i to the next one; the remainder leads from the last point
  // back to the first.
  const between = (i: number) => {
    const [a, b] = [way[i % way.length], way[(i + 1) % way.length]];
    return [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2] as const;
  };
  brush.beginPath();
  // Starts on the side that closes the outline. For the goose that is halfway between (-80, 40)
  // and (-130, -36), at (-105, 2). Each point then pulls a curve from one side's middle to the
  // next, and as neighbouring curves meet along the same side, no corner shows.
  brush.moveTo(...between(way.length - 1));
  for (const [i, point] of way.entries()) brush.quadraticCurveTo(...point, ...between(i));
  brush.closePath();
  brush.fill();
  brush.stroke();
}
function swirl(brush: Brush, x: number, y: number, size: number, mirrored = false): void {
  // Swirls use a thinner line than the sign around them; the restore gives the old width back to
  // the strokes that follow.
  brush.save();
  brush.lineWidth = 5;
  curl(brush, x, y, size * 1.2, 1.5, 0, mirrored);
  brush.stroke();
  brush.restore();
}

function goose(brush: Brush, x: number, y: number, side: 1 | -1): void {
  brush.save();
  brush.translate(x, y);
  // Mirrors after the move, so x and y mean the same place for both directions; with side 1 the
  // goose looks to the right.
  brush.scale(side, 1);
  soft(brush, [
    [-130, -36],
    [-70, -22],
    [10, -44],
    [62, -40],
    [44, -110],
    [50, -168],
    [100, -170],
    [146, -134],
    [92, -134],
    [84, -100],
    [116, -30],
    [96, 56],
    [0, 70],
    [-80, 40],
  ]);
  stroke(brush, [
    [-70, 0],
    [-10, 40],
    [50, 6],
  ]);
  brush.restore();
}

/** The things that constellations are named after, each drawn from the middle of its picture, y downward. */
const SIGNS: readonly ((brush: Brush) => void)[] = [
  // A lantern on its stick.
  (brush) => {
    stroke(brush, [
      [-190, -70],
      [-60, -200],
      [20, -196],
      [20, -140],
    ]);
    oval(brush, 20, 0, 122, 112);
    // The ribs are filled as well as stroked, so the faint fill adds up towards the middle: 0.3,
    // then 0.51, then about 0.66.
    for (const wide of [42, 84]) oval(brush, 20, 0, wide, 112);
    // Lid and foot overlap the lantern's ends at y -112 and 112, which closes the gap between them
    // and the round body.
    for (const y of [-120, 104])
      shape(brush, [
        [-36, y],
        [76, y],
        [76, y + 18],
        [-36, y + 18],
      ]);
    for (const x of [4, 20, 36])
      stroke(brush, [
        [x, 124],
        [x - 4, 160],
        [x + 4, 196],
      ]);
  },
  // The ferry.
  (brush) => {
    shape(brush, [
      [-250, 20],
      [-190, 92],
      [170, 92],
      [256, 0],
      [150, 40],
      [-150, 40],
    ]);
    stroke(brush, [
      [-110, 40],
      [-100, -80],
      [0, -96],
      [100, -80],
      [110, 40],
    ]);
    stroke(
      brush,
      [
        [150, -150],
        [226, 160],
      ],
      false,
    );
    for (const x of [-170, -30, 110]) swirl(brush, x, 142, 22, x > 0);
  },
  // A chair that is kept free.
  (brush) => {
    stroke(brush, [
      [-130, -130],
      [-60, -196],
      [60, -196],
      [130, -130],
    ]);
    shape(brush, [
      [-34, -176],
      [34, -176],
      [28, 10],
      [-28, 10],
    ]);
    // Left and right come from the sign of x alone. The posts are drawn without bends to keep
    // their knee at the height of the seat, y 10; the arms are allowed to bend.
    for (const side of [-1, 1]) {
      stroke(
        brush,
        [
          [104 * side, -160],
          [96 * side, 10],
          [112 * side, 196],
        ],
        false,
      );
      stroke(brush, [
        [100 * side, -60],
        [164 * side, -56],
        [150 * side, 20],
      ]);
    }
    shape(brush, [
      [-150, 10],
      [150, 10],
      [166, 44],
      [-166, 44],
    ]);
    stroke(
      brush,
      [
        [-108, 140],
        [108, 140],
      ],
      false,
    );
    swirl(brush, 0, -110, 18);
  },
  // A paper kite.
  (brush) => {
    shape(brush, [
      [0, -190],
      [44, -110],
      [240, -130],
      [170, -20],
      [40, 10],
      [70, 110],
      [0, 70],
      [-70, 110],
      [-40, 10],
      [-170, -20],
      [-240, -130],
      [-44, -110],
    ]);
    for (const side of [-1, 1]) {
      swirl(brush, 120 * side, -76, 24, side < 0);
      stroke(brush, [
        [60 * side, 104],
        [110 * side, 140],
        [50 * side, 170],
        [96 * side, 208],
      ]);
    }
  },
  // Two geese who look after each other.
  (brush) => {
    // The beaks pass each other in the middle: this one reaches x 16 at y -74, the mirrored one x
    // -6 at y -44.
    goose(brush, -130, 60, 1);
    goose(brush, 140, 90, -1);
    for (const x of [-200, 0, 200]) swirl(brush, x, 176, 20);
  },
  // The case of a zither.
  (brush) => {
    // Tilts everything that follows and is not undone here; skySign paints nothing after the sign.
    brush.rotate(-0.32);
    shape(brush, [
      [-250, -50],
      [200, -74],
      [250, -30],
      [250, 40],
      [200, 78],
      [-250, 56],
    ]);
    // The strings fan out to the right, as the case does: the lowest runs from y 27 to y 39.
    for (const y of [-30, -10, 10, 30])
      stroke(
        brush,
        [
          [-220, y * 0.9],
          [210, y * 1.3],
        ],
        false,
      );
    for (const x of [-130, 110])
      shape(brush, [
        [x, -70],
        [x + 26, -72],
        [x + 26, 76],
        [x, 74],
      ]);
  },
  // A steelyard with its weight.
  (brush) => {
    stroke(
      brush,
      [
        [-230, -60],
        [236, -130],
      ],
      false,
    );
    stroke(brush, [
      [-60, -86],
      [-70, -150],
      [-40, -196],
    ]);
    // Three cords leave one point of the beam and end on the pan's upper edge, at x -280, -190 and
    // -100.
    for (const x of [-90, 0, 90])
      stroke(
        brush,
        [
          [-190, -66],
          [-190 + x, 96],
        ],
        false,
      );
    shape(brush, [
      [-300, 96],
      [-80, 96],
      [-120, 134],
      [-260, 134],
    ]);
    stroke(
      brush,
      [
        [130, -114],
        [130, -20],
      ],
      false,
    );
    shape(brush, [
      [104, -20],
      [156, -20],
      [176, 70],
      [84, 70],
    ]);
    // Seven marks along the beam. It rises 70 over a length of 466, about 0.15 for each step in x,
    // and the marks follow that slope, so a change to the beam's ends needs a change here.
    for (let x = -20; x < 230; x += 36) oval(brush, x, -92 - x * 0.15, 3, 3);
  },
  // Somebody on the way home.
  (brush) => {
    shape(brush, [
      [-20, -200],
      [110, -120],
      [-150, -120],
    ]);
    oval(brush, -20, -96, 36, 30);
    soft(brush, [
      [-50, -76],
      [10, -76],
      [40, 0],
      [110, 160],
      [-20, 150],
      [-150, 160],
      [-80, 0],
    ]);
    stroke(
      brush,
      [
        [150, -140],
        [70, 186],
      ],
      false,
    );
    oval(brush, 166, -130, 40, 34);
    stroke(brush, [
      [-230, 190],
      [-90, 170],
      [60, 196],
      [230, 176],
    ]);
    swirl(brush, -20, 40, 26);
  },
];

/** What the constellation of this page is named after, drawn in moonlight; it lies faintly behind the stars. */
export const skySign = (page: number): Picture =>
  picture(`constellations/sign/${page % SIGNS.length}`, SIGN.width, SIGN.height, (brush) => {
    // The remainder lets the signs start again after the eighth: page 9 shows sign 1 under the
    // same key. Pages count from 0, since a negative one would leave a negative remainder and find
    // no sign.
    brush.translate(SIGN.width / 2, SIGN.height / 2);
    // Narrows the signs enough to fit: the steelyard's pan reaches x -300, which becomes -270
    // within a half width of 280.
    brush.scale(0.9, 1);
    brush.lineWidth = 9;
    brush.lineCap = brush.lineJoin = 'round';
    brush.strokeStyle = MOON;
    brush.fillStyle = fade(MOON, 0.3);
    SIGNS[page % SIGNS.length](brush);
  });

/** A star where nobody shines yet. */
export const emptyStar = (side = 96): Picture =>
  picture('constellations/empty', side, side, (brush) => {
    const middle = side / 2;
    const radius = side * 0.42;
    brush.fillStyle = glow(brush, middle, middle, radius, '#3E5C96', '#22386A', '#142248');
    brush.beginPath();
    brush.arc(middle, middle, radius, 0, Math.PI * 2);
    brush.fill();
    ring(brush, middle, middle, radius, side * 0.05, GOLD);
    brush.setLineDash([5, 6]);
    brush.lineWidth = 1.6;
    brush.strokeStyle = fade(LIT, 0.6);
    brush.beginPath();
    brush.arc(middle, middle, radius * 0.76, 0, Math.PI * 2);
    brush.stroke();
    // Back to solid lines, as the dash pattern would otherwise stay on the brush.
    brush.setLineDash([]);
  });

/** The light around the chosen star. */
export const starHalo = (side = 220): Picture =>
  picture('constellations/halo', side, side, (brush) => {
    const middle = side / 2;
    brush.fillStyle = glow(
      brush,
      middle,
      middle,
      middle,
      fade(GOLD_LIGHT, 0.95),
      fade('#FFC25A', 0.6),
      fade('#FFA84A', 0.18),
      fade('#FFA84A', 0),
    );
    // The last colour has no strength left at the middle of each side, so the square itself cannot
    // be seen.
    brush.fillRect(0, 0, side, side);
    brush.strokeStyle = GOLD_LIGHT;
    brush.lineWidth = 3;
    brush.beginPath();
    brush.arc(middle, middle, side * 0.262, 0, Math.PI * 2);
    brush.stroke();
  });

/** The line between two stars: painted upright, then turned and stretched from one star to the other. */
export const linkLine = (): Picture =>
  picture('constellations/line', 8, 100, (brush) => {
    brush.fillStyle = '#FFFFFF';
    // Ten dots from y 5 to y 95 leave half a step free at both ends, so the row sits evenly
    // between the stars.
    for (let y = 5; y < 100; y += 10) {
      brush.beginPath();
      brush.arc(4, y, 3.4, 0, Math.PI * 2);
      brush.fill();
    }
  });

/** A small star with four rays. */
export const glint = (side = 40): Picture =>
  picture('constellations/glint', side, side, (brush) => {
    const middle = side / 2;
    brush.fillStyle = glow(brush, middle, middle, middle * 0.6, fade(LIT, 0.9), fade(GOLD_LIGHT, 0.3), fade(GOLD_LIGHT, 0));
    brush.fillRect(0, 0, side, side);
    brush.fillStyle = '#FFFBEA';
    brush.beginPath();
    for (let i = 0; i < 8; i++) {
      // Even corners are the tips, straight up, right, down and left; odd ones lie close to the
      // middle between them. With side 40 the tips reach 19.2 and the notches 2.8. The cosine is
      // subtracted because y grows downward.
      const far = i % 2 ? side * 0.07 : side * 0.48;
      brush.lineTo(middle + Math.sin((i * Math.PI) / 4) * far, middle - Math.cos((i * Math.PI) / 4) * far);
    }
    brush.closePath();
    brush.fill();
  });

/** The plus on an empty star. */
export const starPlus = (side = 44): Picture =>
  picture('constellations/plus', side, side, (brush) => {
    brush.lineCap = 'round';
    // Both bars are painted in ink before either is painted in gold; bar by bar, the ink of the
    // second would cut through the gold of the first. The widths leave a dark edge of 2.5.
    for (const [colour, width] of [
      [INK, 12],
      [GOLD_LIGHT, 7],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      stroke(
        brush,
        [
          [side / 2, side * 0.18],
          [side / 2, side * 0.82],
        ],
        false,
      );
      stroke(
        brush,
        [
          [side * 0.18, side / 2],
          [side * 0.82, side / 2],
        ],
        false,
      );
    }
  });

/** The small stage on which a programme of the beauties' troupe is announced: night behind, red curtains drawn aside. */
export const programmeStage = (width: number, height: number): Picture =>
  picture('constellations/programme', width, height, (brush) => {
    const middle = width / 2;
    // Upper edge of the stage floor, which is 18 high whatever the picture's height.
    const boards = height - 18;
    brush.save();
    scoop(brush, 2, 2, width - 4, height - 4, 12);
    // Keeps sky, floor and curtains inside the scooped frame; the restore further down lifts it
    // before the frame is stroked, or half of that line would be lost.
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#131C46', '#2E3470', '#5A4A78');
    brush.fillRect(0, 0, width, height);
    const roll = dice('programme');
    for (let i = 0; i < 26; i++) {
      brush.fillStyle = fade(LIT, 0.3 + roll() * 0.6);
      brush.beginPath();
      // Star middles stay above the floor, and the floor is painted later over any that touch its
      // edge.
      brush.arc(roll() * width, roll() * boards, 0.7 + roll() * 1.1, 0, Math.PI * 2);
      brush.fill();
    }
    brush.fillStyle = glow(
      brush,
      middle,
      boards * 0.55,
      width * 0.34,
      fade('#FFD88A', 0.75),
      fade('#FFB45A', 0.3),
      fade('#FFB45A', 0),
    );
    brush.fillRect(0, 0, width, height);
    brush.fillStyle = blend(brush, 0, boards, 0, height, '#A0623A', '#5A2A18');
    brush.fillRect(0, boards, width, height - boards);
    for (const side of [-1, 1]) {
      // Turns a share into x on either side: 0 is the middle and 1 the outer edge. With a width of
      // 300, a share of 0.5 gives 225 on the right and 75 on the left.
      const at = (share: number) => middle + side * middle * share;
      // Folds go from the inside outward, and each is filled as far as the outer edge. The next
      // one covers all but a strip of it, so another order would hide folds.
      for (const [top, foot, colour] of [
        [0.5, 0.78, '#8E1E18'],
        [0.64, 0.84, '#C23A28'],
        [0.78, 0.9, '#A02A1E'],
        [0.9, 0.96, '#C23A28'],
      ] as const) {
        brush.beginPath();
        brush.moveTo(at(top), 0);
        brush.quadraticCurveTo(at(top + 0.04), boards * 0.6, at(foot), boards * 0.72);
        brush.lineTo(at(foot - 0.05), boards + 4);
        // Slightly outside the picture, so that the outer line of the fold is clipped away.
        brush.lineTo(at(1.02), boards + 4);
        brush.lineTo(at(1.02), 0);
        brush.closePath();
        brush.fillStyle = colour;
        brush.fill();
        brush.lineWidth = 1.2;
        brush.strokeStyle = fade(INK, 0.6);
        brush.stroke();
      }
      // The cord comes after the folds and lies where they are gathered, near 0.72 of the way down
      // to the floor.
      brush.strokeStyle = GOLD_LIGHT;
      brush.lineWidth = 4;
      brush.beginPath();
      brush.moveTo(at(0.77), boards * 0.72);
      brush.lineTo(at(1), boards * 0.7);
      brush.stroke();
    }
    brush.restore();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    // The path is laid again, because the painting inside the frame has replaced it.
    scoop(brush, 2, 2, width - 4, height - 4, 12);
    brush.stroke();
    goldLine(brush, 5, 5, width - 10, height - 10, 11, 1.6);
  });
