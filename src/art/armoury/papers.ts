/*
 * Makes the tinted layer that turns a plain board into one of three training papers. Each gets the
 * same two washes of light in its own colours, then its own drawing from the table. Everything is
 * laid on with partial opacity, so the paper beneath shows through. The drawings place themselves
 * by fractions of width and height, but many of their sizes are fixed in pixels.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, scoop } from '../brush';
import { star } from '../emblem/leather';
import { picture } from '../kit/base';
import { blend, glow } from '../kit/surface';

const INK_TRACE = '#7A4A24';

/** Level, star and class: the light from the middle and from the foot, and what is drawn into the paper. */
const trainings: readonly (readonly [
  tint: string,
  foot: string,
  trace: (brush: Brush, width: number, height: number) => void,
])[] = [
  ['#FFE2A0', '#E8743A', embers],
  ['#E4ECF4', '#6A86B8', constellation],
  ['#F8E0E0', '#A86A9C', seal],
];

/** Lies over the board's own paper, kind 1 to 3. */
export const trainingPaper = (kind: number, width: number, height: number): Picture =>
  picture(`armoury/paper${kind}`, width, height, (brush) => {
    // Kinds count from 1, the table from 0; a kind outside 1 to 3 finds no entry, and taking it
    // apart throws.
    const [tint, foot, trace] = trainings[kind - 1];
    scoop(brush, 10, 10, width - 20, height - 20, 8);
    // The clip holds for all that follows, so neither light nor drawing spills over the scooped
    // edge, 10 pixels in.
    brush.clip();
    brush.fillStyle = glow(brush, width / 2, height * 0.36, height * 0.62, fade(tint, 0.3), fade(tint, 0.36), fade(foot, 0.2));
    brush.fillRect(0, 0, width, height);
    // Starts fully clear at 60% of the height, so the top of this rectangle shows no seam.
    brush.fillStyle = blend(brush, 0, height * 0.6, 0, height, fade(foot, 0), fade(foot, 0.14), fade(foot, 0.34));
    brush.fillRect(0, height * 0.6, width, height * 0.4);
    brush.lineCap = 'round';
    brush.lineJoin = 'round';
    trace(brush, width, height);
  });

/** An anvil under the hammer; sparks fly up from the foot. */
function embers(brush: Brush, width: number, height: number): void {
  // The shift and the tilt are for anvil and hammer alone; the sparks below count from the paper's
  // corner again.
  brush.save();
  brush.translate(width * 0.62, height * 0.27);
  brush.fillStyle = fade(INK_TRACE, 0.08);
  brush.fill(new Path2D('M-92 -12L70 -12Q64 16 30 20L26 44Q40 52 52 66L-40 66Q-28 52 -14 44L-18 20Q-70 18 -92 -12Z'));
  brush.rotate(-0.35);
  brush.fill(new Path2D('M-20 -78L44 -78L44 -42L-20 -42ZM44 -66L128 -66L128 -54L44 -54Z'));
  brush.restore();
  const roll = dice('embers');
  for (let i = 0; i < 60; i++) {
    // The power crowds the sparks near the foot: a roll of 0.5 gives a rise of about 0.29, which
    // on a paper 556 high means y of about 408. Higher sparks are fainter and tend to be smaller.
    const rise = roll() ** 1.8;
    const [x, y, size] = [roll() * width, height - 20 - rise * height * 0.8, 1 + roll() * 2.6 * (1 - rise * 0.6)];
    brush.fillStyle = fade(i % 3 ? '#E8602A' : '#FFF0B0', 0.6 - rise * 0.3);
    brush.beginPath();
    brush.arc(x, y, size, 0, Math.PI * 2);
    brush.fill();
  }
}

/** Stars joined by fine lines, as on a map of the sky. */
function constellation(brush: Brush, width: number, height: number): void {
  const ways = [
    [
      [0.56, 0.18],
      [0.67, 0.2],
      [0.78, 0.175],
      [0.87, 0.24],
      [0.8, 0.32],
      [0.94, 0.35],
    ],
    [
      [0.05, 0.76],
      [0.14, 0.84],
      [0.12, 0.94],
      [0.24, 0.96],
    ],
    [
      [0.95, 0.74],
      [0.86, 0.82],
      [0.9, 0.92],
      [0.78, 0.96],
    ],
  ];
  for (const way of ways) {
    brush.strokeStyle = fade('#4A6A9C', 0.24);
    brush.lineWidth = 1.4;
    brush.beginPath();
    // On a fresh path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, y] of way) brush.lineTo(x * width, y * height);
    brush.stroke();
    for (const [i, [x, y]] of way.entries()) {
      const size = i % 2 ? 6 : 9;
      // The glow ends at 2.4 times the size, inside the square that reaches 3 times, so no corners
      // show.
      brush.fillStyle = glow(brush, x * width, y * height, size * 2.4, fade('#FFFFFF', 0.9), fade('#FFFFFF', 0));
      brush.fillRect(x * width - size * 3, y * height - size * 3, size * 6, size * 6);
      brush.fillStyle = fade('#4A6A9C', 0.4);
      brush.fill(new Path2D(star(x * width, y * height, 4, size, size * 0.3)));
    }
  }
}

/** Rings of a great seal, and clouds that carry it. */
function seal(brush: Brush, width: number, height: number): void {
  const [x, y] = [width * 0.62, height * 0.27];
  brush.strokeStyle = fade('#8A3A6A', 0.12);
  for (const [radius, thick] of [
    [104, 5],
    [94, 1.6],
    [58, 2.4],
  ]) {
    brush.lineWidth = thick;
    brush.beginPath();
    brush.arc(x, y, radius, 0, Math.PI * 2);
    brush.stroke();
  }
  // This width also serves the clouds at the foot. The eight curls are centred 76 from the middle,
  // halfway between the rings of 58 and 94.
  brush.lineWidth = 4;
  for (let i = 0; i < 8; i++) {
    const turn = (i * Math.PI) / 4;
    curl(brush, x + Math.cos(turn) * 76, y + Math.sin(turn) * 76, 12, 1.5, turn);
    brush.stroke();
  }
  // Distances count from the nearer side and from the foot: on a paper of 460 by 556 the first
  // pair sits at x 30 and 430, both at y 516.
  for (const side of [0, 1])
    for (const [i, [away, up, size]] of [
      [30, 40, 17],
      [66, 28, 13],
      [24, 84, 12],
    ].entries()) {
      curl(brush, side ? width - away : away, height - up, size, 1.6, i, side === 1);
      brush.stroke();
    }
}
