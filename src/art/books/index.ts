/*
 * Paints things of paper and silk in sizes that the caller may choose. Most of them take the same
 * path: a local function lays the outline, `raised` gives it a body, `silk` or `paper` fills it,
 * and the outline is laid once more for the line around it. That is why outlines are passed on as
 * functions that begin their own path. `silk` serves the book covers and the scroll alike, and
 * `binding` sews the closed book.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, goldLine, grain, paper, raised, ring } from '../kit/surface';

/** Things of paper and silk: thread-bound books, letters, scrolls. */

const SILK = ['#3F7FB4', '#2F6FA0', '#1E4C78'] as const;

/**
 * `width` and `height` belong to the whole picture, not to the shape: the pattern runs over
 * everything and the clip cuts it to the outline. The restore at the end gives the caller back its
 * clip, colours and line width.
 */
function silk(brush: Brush, shape: () => void, width: number, height: number): void {
  brush.save();
  shape();
  brush.clip();
  brush.fillStyle = blend(brush, 0, 0, width, height, ...SILK);
  brush.fillRect(0, 0, width, height);
  brush.lineWidth = 1.3;
  brush.strokeStyle = fade('#9CC8E4', 0.2);
  // Rows are 40 apart and curls 52. Even rows start at 48 and odd ones at 22, half a step to the
  // left, and are turned the other way. Running 20 past the edges lets the pattern end in cut
  // curls instead of a bare margin.
  for (let row = 0, y = 22; y < height + 20; row++, y += 40) {
    for (let x = row % 2 ? 22 : 48; x < width + 20; x += 52) {
      curl(brush, x, y, 8.5, 1.5, row % 2 ? 0 : Math.PI, row % 2 > 0);
      brush.stroke();
    }
  }
  grain(brush, 'leather', width, height, 0.35);
  brush.restore();
}

/** The thread that binds the leaves: a line along the back with stitches over the edge. */
function binding(brush: Brush, x: number, height: number): void {
  // The whole thread is drawn twice, first dark and 1.4 lower as its shadow, then light on top.
  for (const [dy, colour] of [
    [1.4, 'rgba(10,20,40,0.55)'],
    [0, '#F3E6C8'],
  ] as const) {
    brush.lineWidth = 2.4;
    brush.strokeStyle = colour;
    brush.beginPath();
    brush.moveTo(x, 8 + dy);
    brush.lineTo(x, height - 8 + dy);
    // Six stitches have five gaps between them, with 38 left at both ends. For a height of 460 the
    // step is 76.8, so they lie at 38, 114.8 and so on down to 422.
    const step = (height - 76) / 5;
    for (let i = 0; i < 6; i++) {
      brush.moveTo(5, 38 + i * step + dy);
      brush.lineTo(x, 38 + i * step + dy);
    }
    brush.stroke();
  }
}

/** A closed book in blue silk. */
export const bookCover = (width = 430, height = 470): Picture =>
  picture('bookcover', width, height, (brush) => {
    // The leaves look out below the cover.
    for (let i = 4; i >= 1; i--) {
      // Counting down paints the leaf that sticks out furthest first, at 12.4, and the nearest
      // last, at 7.6. Each covers all but a rim of the one before, and the two tints alternate so
      // that the leaves can be told apart.
      brush.fillStyle = i % 2 ? '#E8D6AC' : '#C8AC78';
      scoop(brush, 6 + i * 1.6, 6 + i * 1.6, width - 14, height - 14, 5);
      brush.fill();
    }
    const shape = () => scoop(brush, 2, 2, width - 14, height - 14, 7);
    raised(brush, shape, SILK[1], 8, 3, 'rgba(10,4,0,0.6)');
    silk(brush, shape, width, height);
    brush.lineWidth = 2;
    brush.strokeStyle = '#12304E';
    shape();
    brush.stroke();
    goldLine(brush, 9, 9, width - 28, height - 28, 7, 1.2);
    // The cover ends 12 above the picture's bottom, where the leaves look out. With 10 taken off
    // the height, the thread ends at `height - 18` and stays on the silk.
    binding(brush, 40, height - 10);
  });

/** The slip with a book's name. */
export const titleSlip = (width = 78, height = 180): Picture =>
  picture('titleslip', width, height, (brush) => {
    const shape = () => scoop(brush, 2, 2, width - 4, height - 6, 4);
    raised(brush, shape, '#F7EBCF', 5, 2);
    paper(brush, shape, 2, 2, width - 4, height - 6, '#FBF1D8');
    brush.lineWidth = 2.4;
    brush.strokeStyle = '#3E2415';
    scoop(brush, 7, 7, width - 14, height - 16, 3);
    brush.stroke();
    // A finer frame 3.5 inside the first, in the same ink.
    brush.lineWidth = 0.9;
    scoop(brush, 10.5, 10.5, width - 21, height - 23, 3);
    brush.stroke();
  });

/** The lantern that the city's people sign their secrets with. */
export const lanternSign = (side = 150): Picture =>
  picture('lanternsign', side, side, (brush) => {
    // All numbers below are meant for a square of 150; the scale fits them to `side`, so a side of
    // 75 halves everything, line widths included.
    const unit = side / 150;
    brush.scale(unit, unit);
    brush.fillStyle = glow(brush, 75, 75, 74, 'rgba(255,240,180,0.75)', 'rgba(255,224,138,0.28)', 'rgba(255,224,138,0)');
    brush.fillRect(0, 0, 150, 150);
    brush.strokeStyle = GOLD;
    brush.lineWidth = 3;
    brush.beginPath();
    brush.moveTo(75, 22);
    brush.lineTo(75, 38);
    brush.moveTo(75, 112);
    brush.lineTo(75, 136);
    brush.stroke();
    const body = () => {
      brush.beginPath();
      brush.ellipse(75, 75, 32, 34, 0, 0, Math.PI * 2);
    };
    // The light is centred a little up and left of the body's middle at 75, which makes the
    // lantern look round.
    raised(brush, body, glow(brush, 68, 66, 46, '#FFF6D0', '#FFE08A', '#6FB4D8', '#2F6FA0'), 6, 2);
    brush.lineWidth = 2.2;
    brush.strokeStyle = '#1A3A5A';
    body();
    brush.stroke();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#1A3A5A', 0.55);
    // The ribs are narrower, 11.2 and 24 instead of 32, but as high as the body. So they meet it
    // at top and bottom, like folds around a ball.
    for (const share of [0.35, 0.75]) {
      brush.beginPath();
      brush.ellipse(75, 75, 32 * share, 34, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    // The body reaches from 41 to 109, so these bars at 40 and 106 cover both its ends.
    for (const y of [40, 106]) {
      brush.fillStyle = blend(brush, 57, 0, 93, 0, '#FFE9A6', '#C98F35', '#FFE08A');
      brush.fillRect(57, y, 36, 5);
      brush.lineWidth = 1.4;
      brush.strokeStyle = '#4A2410';
      brush.strokeRect(57, y, 36, 5);
    }
  });

/** A leaf of such a book, as it turns; it is bound on its left. */
export const bookLeaf = (width: number, height: number): Picture =>
  picture('bookleaf', width, height, (brush) => {
    const leaf = () => {
      brush.beginPath();
      brush.rect(0, 0, width, height);
    };
    paper(brush, leaf, 0, 0, width, height, '#F8ECCE', 0.16);
    // The shade falls on the first 46 from the left, where the leaf is bound, and thins out to
    // nothing, so it has no visible end.
    brush.fillStyle = blend(brush, 0, 0, 46, 0, 'rgba(90,48,12,0.42)', 'rgba(120,70,20,0.1)', 'rgba(120,70,20,0)');
    brush.fillRect(0, 0, 46, height);
    brush.lineWidth = 1;
    brush.strokeStyle = 'rgba(140,92,40,0.5)';
    leaf();
    brush.stroke();
  });

/** An open book on its silk cover; the fold lies `fold` from the left. */
export const openBook = (width = 1012, height = 476, fold = width / 2): Picture =>
  picture(`openbook/${fold}`, width, height, (brush) => {
    const cover = () => scoop(brush, 2, 2, width - 4, height - 8, 8);
    raised(brush, cover, SILK[1], 10, 4, 'rgba(10,4,0,0.65)');
    silk(brush, cover, width, height);
    brush.lineWidth = 2;
    brush.strokeStyle = '#12304E';
    cover();
    brush.stroke();
    goldLine(brush, 6, 6, width - 12, height - 16, 8, 1.3);
    const top = 13;
    const tall = height - 30;
    // The two pages can differ in width. With a width of 1012 and a fold of 440, the left one runs
    // from 13 to 440 and the right one from 440 to 999.
    for (const [x, wide] of [
      [13, fold - 13],
      [fold, width - 13 - fold],
    ] as const) {
      for (let i = 3; i >= 1; i--) {
        brush.fillStyle = i % 2 ? '#D8BE8C' : '#EAD8AE';
        // The leaves below stick out by 3, 2 and 1 on the outer side and at the bottom. The left
        // page moves its start outwards and the right page only grows wider, so nothing shows at
        // the fold.
        brush.fillRect(x - (x === fold ? 0 : i), top + i, wide + (x === fold ? i : 0), tall);
      }
      const leaf = () => {
        brush.beginPath();
        brush.rect(x, top, wide, tall);
      };
      paper(brush, leaf, x, top, wide, tall, '#F8ECCE', 0.16);
      brush.lineWidth = 1;
      brush.strokeStyle = 'rgba(140,92,40,0.5)';
      leaf();
      brush.stroke();
    }
    // Both leaves bend down into the fold.
    for (const side of [-1, 1]) {
      // The gradient starts at the fold and runs away from it on either side. The rectangle is
      // given by its left corner, though, so for the left page it begins at `fold - 46`.
      brush.fillStyle = blend(
        brush,
        fold,
        0,
        fold + side * 46,
        0,
        'rgba(90,48,12,0.42)',
        'rgba(120,70,20,0.1)',
        'rgba(120,70,20,0)',
      );
      brush.fillRect(side < 0 ? fold - 46 : fold, top, 46, tall);
    }
    // The crease comes last, over both shades, and is centred on the fold.
    brush.fillStyle = 'rgba(60,28,8,0.5)';
    brush.fillRect(fold - 0.6, top, 1.2, tall);
  });

/** What a letter is written on; a secret one has a red edge and a red fold. */
export const letterPaper = (isSecret: boolean, width = 275, height = 175): Picture =>
  picture(
    `letter/${isSecret ? 'secret' : 'plain'}`,
    width,
    height,
    (brush) => {
      // Tint and line colour are chosen together, and the inner frame reuses the line's colour at
      // 0.55, so a further kind of letter needs only another pair here.
      const [tint, line] = isSecret ? ['#FFF3DC', '#C2452C'] : ['#FFF9E6', '#BE9868'];
      const shape = () => scoop(brush, 3, 2, width - 6, height - 7, 6);
      raised(brush, shape, tint, 5, 2, 'rgba(70,32,8,0.42)');
      paper(brush, shape, 3, 2, width - 6, height - 7, tint, 0.12);
      brush.lineWidth = isSecret ? 2 : 1.4;
      brush.strokeStyle = line;
      shape();
      brush.stroke();
      brush.lineWidth = 0.9;
      brush.strokeStyle = fade(line, 0.55);
      scoop(brush, 7.5, 6.5, width - 15, height - 16, 5);
      brush.stroke();
    },
    [16, 16, 16, 18],
  );

/** The paper of a scroll between its rods. */
export const scrollPaper = (width = 718, height = 430): Picture =>
  picture(
    'scrollpaper',
    width,
    height,
    (brush) => {
      // The silk leaves 14 free above and below. At a height of 430 it runs from 14 to 416 and the
      // paper from 42 to 388, which leaves a band of 28 at each edge for the gold lines, each 2
      // away from the paper.
      const shape = () => {
        brush.beginPath();
        brush.rect(0, 14, width, height - 28);
      };
      raised(brush, shape, SILK[1], 8, 4, 'rgba(10,4,0,0.6)');
      silk(brush, shape, width, height);
      brush.fillStyle = blend(brush, 0, 0, 0, height, '#F0C05A', '#A86C22');
      brush.fillRect(0, 38, width, 2);
      brush.fillRect(0, height - 40, width, 2);
      const leaf = () => {
        brush.beginPath();
        brush.rect(0, 42, width, height - 84);
      };
      paper(brush, leaf, 0, 42, width, height - 84, '#FBF0D4', 0.2);
    },
    [2, 60, 2, 60],
  );

/** A scroll's rod with its gilded ends. */
export const scrollRod = (height = 450): Picture =>
  picture('scrollrod', 34, height, (brush) => {
    // The rod is 20 wide in a picture of 34, centred on x 17; the room at its sides lets the rings
    // and knobs stand out from it.
    const rod = () => {
      brush.beginPath();
      brush.roundRect(7, 16, 20, height - 32, 4);
    };
    raised(brush, rod, blend(brush, 7, 0, 27, 0, '#4A2012', '#A8562C', '#D8884C', '#7A3418', '#32130A'), 6, 2);
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#1E0A06';
    rod();
    brush.stroke();
    // `down` mirrors the end pieces. At a height of 450 the upper ring lies at 16 with its knob at
    // 9, the lower ring at 434 with its knob at 441.
    for (const [y, down] of [
      [14, -1],
      [height - 14, 1],
    ]) {
      ring(brush, 17, y - down * 2, 8, 6);
      brush.beginPath();
      brush.arc(17, y + down * 5, 6, 0, Math.PI * 2);
      // The bright spot is up and left of the middle on both knobs and is not mirrored, so the
      // light seems to come from one side.
      brush.fillStyle = glow(brush, 15, y + down * 5 - 2, 8, mix(GOLD, '#FFFFFF', 0.6), GOLD, '#8A5A18');
      brush.fill();
      brush.lineWidth = 1.4;
      brush.strokeStyle = '#2A120A';
      brush.stroke();
    }
  });
