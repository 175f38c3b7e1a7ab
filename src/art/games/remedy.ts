/*
 * Paints the night view of a healer's counter and the loose props that go with it, each handed
 * back as a Picture whose painter gets the brush. The painters work from back to front, and most
 * keep a small function for their outline, so that the same path can be laid again for filling,
 * clipping and stroking. In the hall x counts from the middle, because backdrop moves the brush
 * there, while the props count from their own left edge. The drawers share one run of dice, so the
 * order of rolls is part of the picture.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, paper, raised, wood } from '../kit/surface';
import { halllantern, painted } from '../scenery/interior';
import { wash } from '../scenery/nature';
import { backdrop, dim, pool, timber } from './stage';

/**
 * Fourteen columns of 74 make 1036, just enough to cover the 1030 of the view when they start at
 * -518.
 */
const DRAWER = { width: 74, height: 50 };
/** Upper edge of the counter. */
const COUNTER = 322;

/** One of a hundred drawers: a paper label that nobody can read, and a ring. */
function drawer(brush: Brush, x: number, y: number, roll: () => number): void {
  // Each drawer takes eight rolls: tone, pulled, and two for each of the three pen strokes. One
  // roll more or less here changes the look of the drawers painted after it.
  const { width, height } = DRAWER;
  const tone = mix('#7A4630', '#4A2418', roll() * 0.7);
  // A roll under 0.06 pulls the drawer out by 5. Front, label, writing and ring all add this
  // number, while the dark gap behind them stays put.
  const pulled = roll() < 0.06 ? 5 : 0;
  brush.fillStyle = 'rgba(12,4,2,0.7)';
  brush.fillRect(x, y, width, height);
  const shape = () => scoop(brush, x + 3, y + 3 + pulled, width - 6, height - 6, 3);
  wood(brush, shape, x + 3, y + 3 + pulled, width - 6, height - 6, tone);
  brush.strokeStyle = '#1E0A06';
  brush.lineWidth = 1.4;
  shape();
  brush.stroke();
  brush.fillStyle = '#E8D4A4';
  brush.fillRect(x + width / 2 - 12, y + 8 + pulled, 24, 14);
  brush.strokeStyle = 'rgba(70,30,14,0.8)';
  brush.lineWidth = 1.2;
  brush.beginPath();
  for (let i = 0; i < 3; i++) {
    // The strokes start 29, 36 and 43 from the drawer's left edge and reach at most 5 further, to
    // 48, so they stay on the label, which runs from 25 to 49.
    const at = x + width / 2 - 8 + i * 7;
    brush.moveTo(at, y + 11 + pulled + roll() * 2);
    brush.lineTo(at + 4, y + 19 + pulled - roll() * 3);
    brush.moveTo(at, y + 16 + pulled);
    brush.lineTo(at + 5, y + 15 + pulled);
  }
  brush.stroke();
  brush.strokeStyle = INK;
  brush.lineWidth = 3.4;
  brush.beginPath();
  brush.arc(x + width / 2, y + 31 + pulled, 5, 0, Math.PI * 2);
  brush.stroke();
  brush.strokeStyle = '#E0AA3E';
  brush.lineWidth = 1.8;
  // The ring's path is still there from the stroke before: 1.8 of gold over 3.4 of ink leaves a
  // dark edge of 0.8 on both sides.
  brush.stroke();
}

/** The wall of drawers behind a healer's counter, at night. */
export const remedyHall = (): Picture =>
  backdrop('remedyhall', (brush) => {
    wash(brush, -515, 0, 1030, 506, ['#2E1610', '#4A2418']);
    const roll = dice('remedyhall');
    // The lowest row ends at 74 + 5 * 50 = 324, two below the counter's upper edge, so no gap
    // shows once the counter is painted over it.
    for (let row = 0; row < 5; row++)
      for (let column = 0; column < 14; column++) drawer(brush, -518 + column * DRAWER.width, 74 + row * DRAWER.height, roll);
    painted(brush, 34, 34, '#2F6A5A');
    // The posts are 18 wide and centred on x. They end at 330, and the counter hides their feet.
    for (const x of [-515, -196, 496]) timber(brush, x - 9, 30, 18, 300, '#5A2A1C');
    // The wall lies in the dark, but for the lamps.
    brush.fillStyle = 'rgba(16,8,20,0.66)';
    // Must come before the pools of light, or it would dull them as well.
    brush.fillRect(-515, 0, 1030, COUNTER);
    // With a radius of 330 around y 150 the light reaches down to 480. The counter, painted later,
    // covers what falls below 322.
    for (const x of [-40, 330]) pool(brush, x, 150, 330, 'rgba(255,196,104,0.42)', 'rgba(255,160,70,0.12)', 'rgba(255,160,70,0)');
    for (const x of [-150, 454]) halllantern(brush, x, 58, 15);
    counter(brush);
    dim(brush, 0.6, '14,6,10');
  });

/**
 * Runs from -530 to 530 and down to 522, past the view at both sides and below, so that its
 * rounded ends and outline don't show there.
 */
function counter(brush: Brush): void {
  timber(brush, -530, COUNTER, 1060, 200, '#5A2A1A');
  // The blend is 16 high but the strip only 13, so the edge stops a little before the darkest
  // tone.
  brush.fillStyle = blend(brush, 0, COUNTER, 0, COUNTER + 16, '#B87A4A', '#6A3A22');
  brush.fillRect(-530, COUNTER, 1060, 13);
  brush.fillStyle = gold(brush, -515, COUNTER + 13, 1030, 4);
  brush.fillRect(-530, COUNTER + 13, 1060, 3);
  brush.strokeStyle = fade(GOLD, 0.4);
  brush.lineWidth = 2.2;
  brush.lineCap = 'round';
  for (let x = -470; x < 500; x += 84) {
    // The scroll's own x is its last number too, which gives each of them a different turn from
    // its neighbours.
    curl(brush, x, 486, 9, 1.5, x);
    brush.stroke();
  }
}

/** A mat of linen on the counter, on which herbs are laid out. */
export const herbMat = (width: number, height: number): Picture =>
  picture(
    'games/herbmat',
    width,
    height,
    (brush) => {
      const shape = () => scoop(brush, 2, 2, width - 4, height - 7, 7);
      raised(brush, shape, '#8A6A3A', 7, 4);
      paper(brush, shape, 2, 2, width - 4, height - 7, '#EBDCB4', 0.4);
      // The clip keeps the threads inside the rounded mat. It has to be lifted before the outline
      // at the end, which would otherwise lose its outer half.
      brush.save();
      shape();
      brush.clip();
      brush.strokeStyle = 'rgba(150,110,50,0.14)';
      brush.lineWidth = 1;
      brush.beginPath();
      for (let x = 0; x < width; x += 4) {
        brush.moveTo(x, 0);
        brush.lineTo(x, height);
      }
      brush.stroke();
      brush.restore();
      brush.strokeStyle = '#4E7A5A';
      brush.lineWidth = 3;
      // The green border keeps 5 from the mat's edge on all four sides; the mat itself ends 5
      // above the picture's lower edge.
      scoop(brush, 7, 7, width - 14, height - 17, 6);
      brush.stroke();
      brush.strokeStyle = INK;
      brush.lineWidth = 1.6;
      shape();
      brush.stroke();
    },
    24,
  );

/** The healer's note, pinned up beside the suspects. */
export const remedyNote = (width: number, height: number): Picture =>
  picture('games/remedynote', width, height, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(5, 9);
      brush.lineTo(width - 7, 5);
      brush.lineTo(width - 4, height - 12);
      // The ragged lower edge is reckoned from x and not rolled, because shape runs three times
      // and has to give the same path each time. With a width of 200, x = 196 gives 1372 % 5 = 2
      // and a point at height - 10; the next, x = 182, gives 4 and height - 8.
      for (let x = width - 4; x > 6; x -= 14) brush.lineTo(x - 7, height - 12 + ((x * 7) % 5));
      brush.closePath();
    };
    raised(brush, shape, '#C8A868', 10, 5, 'rgba(8,2,0,0.6)');
    paper(brush, shape, 0, 0, width, height, '#F6EACA', 0.3);
    brush.strokeStyle = '#8A6A3A';
    brush.lineWidth = 1.4;
    shape();
    brush.stroke();
    for (const x of [22, width - 24]) {
      // The bright spot sits 2 left of the pin's middle and 2 above it, as if lit from the upper
      // left.
      brush.fillStyle = glow(brush, x - 2, 17, 9, '#FF9A7A', '#C8301C', '#6E1410');
      brush.beginPath();
      brush.arc(x, 19, 7, 0, Math.PI * 2);
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 1.4;
      brush.stroke();
    }
  });

const POT = { width: 176, height: 170 };
/** A bronze pot on its little stove. */
export const remedyPot = (): Picture =>
  picture('games/remedypot', POT.width, POT.height, (brush) => {
    const x = POT.width / 2;
    brush.lineJoin = 'round';
    // The stove widens from 92 at the top to 112 at the foot. Its top, at 112, is later overlapped
    // by the belly, which hangs down to 124.
    const stove = () => {
      brush.beginPath();
      brush.moveTo(x - 46, 112);
      brush.lineTo(x + 46, 112);
      brush.lineTo(x + 56, 162);
      brush.lineTo(x - 56, 162);
      brush.closePath();
    };
    raised(brush, stove, blend(brush, x - 56, 0, x + 56, 0, '#A86A4A', '#7A4430', '#4A2418'), 8, 4);
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    stove();
    brush.stroke();
    brush.fillStyle = '#2A0C06';
    brush.beginPath();
    brush.ellipse(x, 140, 24, 14, 0, 0, Math.PI * 2);
    brush.fill();
    // The ellipse of the stove's mouth is still the current path, so the fire fills the same
    // opening, and the stroke after it outlines it in the ink set for the stove.
    brush.fillStyle = glow(brush, x, 146, 26, '#FFF2A8', '#FFA83A', '#E0502A', 'rgba(180,40,20,0)');
    brush.fill();
    brush.stroke();
    // The handles come before the belly, which then hides their inner sides. Bronze of 7 over ink
    // of 11 leaves a rim of 2.
    for (const side of [-1, 1]) {
      brush.beginPath();
      brush.arc(x + side * 66, 66, 14, 0, Math.PI * 2);
      brush.lineWidth = 11;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.lineWidth = 7;
      brush.strokeStyle = '#C89A3C';
      brush.stroke();
    }
    // The path closes with a straight line at y 38, 112 wide. The rim, 124 wide, is painted over
    // it and hides the flat top.
    const belly = () => {
      brush.beginPath();
      brush.moveTo(x - 56, 38);
      brush.bezierCurveTo(x - 92, 82, x - 54, 124, x, 124);
      brush.bezierCurveTo(x + 54, 124, x + 92, 82, x + 56, 38);
      brush.closePath();
    };
    raised(brush, belly, glow(brush, x - 22, 58, 96, '#F6D088', '#C8923A', '#8A5A24', '#4E2E14'), 6, 3);
    brush.lineWidth = 2.4;
    brush.strokeStyle = INK;
    belly();
    brush.stroke();
    brush.strokeStyle = 'rgba(74,36,10,0.8)';
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    for (const [at, size] of [
      [-38, 11],
      [0, 14],
      [38, 11],
    ] as const) {
      curl(brush, x + at, 82, size, 1.6, at);
      brush.stroke();
    }
    const rim = () => {
      brush.beginPath();
      brush.ellipse(x, 38, 62, 15, 0, 0, Math.PI * 2);
    };
    brush.fillStyle = gold(brush, x - 62, 22, 124, 30);
    rim();
    brush.fill();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    rim();
    brush.stroke();
    brush.beginPath();
    // The opening is smaller than the rim by 11 at the sides and by 5 at front and back; what is
    // left over is the golden lip.
    brush.ellipse(x, 38, 51, 10, 0, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, x, 34, 52, '#E8FFC8', '#8AC07A', '#2F6A4A');
    brush.fill();
    brush.stroke();
  });

/** An arrow of light that points at one of the suspects. */
export const suspectArrow = (): Picture =>
  picture('games/suspectarrow', 40, 36, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(20, 31);
      brush.lineTo(4, 10);
      // The tip points down. The back edge bends towards it: halfway along, the curve lies at
      // 13.5, against 10 at its ends.
      brush.quadraticCurveTo(20, 17, 36, 10);
      brush.closePath();
    };
    raised(brush, shape, gold(brush, 4, 8, 32, 24), 5, 2);
    brush.lineJoin = 'round';
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
  });

/** Behind each suspect: a niche with its own lamp. */
export const suspectNiche = (): Picture =>
  picture('games/suspectniche', 118, 156, (brush) => {
    const shape = () => scoop(brush, 4, 3, 110, 146, 8);
    raised(brush, shape, INK, 8, 4, 'rgba(8,2,0,0.7)');
    wood(brush, shape, 4, 3, 110, 146, '#4A2416');
    brush.save();
    // The lit hollow is 6 smaller than the wooden front on each side, which leaves the wood as a
    // frame. The clip stops the glow, which is filled over the whole picture, from covering it.
    scoop(brush, 10, 9, 98, 134, 6);
    brush.clip();
    brush.fillStyle = glow(brush, 59, 56, 96, '#FFE0A0', '#D8924A', '#7A3A22', '#3A1812');
    brush.fillRect(0, 0, 118, 156);
    brush.restore();
    // Lies 1 outside the hollow, so it has to wait until the clip is gone.
    goldLine(brush, 9, 8, 100, 136, 6, 1.5);
  });
