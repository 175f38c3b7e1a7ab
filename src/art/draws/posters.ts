/*
 * Paints the recruiting posters and builds the figure that tears one in two. A wall number picks
 * the size, the colours and the general whose shadow is printed, while the words come from the
 * caller. One layout function feeds both the painting and the list of texts, so that fonts can be
 * loaded before anything is painted. The tearing figure holds the whole poster, two halves that
 * paint the same poster through a clip, and a light shaped along the same torn line; its animation
 * swaps them in at set times.
 */
import type { FigureData, Key } from '../../engine/figuredata';
import type { Brush, Picture } from '../../engine/picture';
import { dice, FONT_BRUSH, FONT_TEXT, fade, INK, VERMILION } from '../brush';
import { type FontFace, fontOf } from '../fonts';
import { generalPicture, neckOf } from '../puppet';
import { apart } from '../scenery/stage';

/** What is written on a poster. */
export interface PosterWords {
  title: string;
  left: string;
  right: string;
  office: string;
  about: string;
}

interface Sheet {
  width: number;
  height: number;
  paper: readonly [string, string, string];
  /** Colour of the ruled frame; the cheapest has none. */
  frame?: string;
  /** Whose shadow is printed, and in which ink. */
  who: number;
  ink: string;
  lamp: readonly [string, string];
  words: string;
}

/** By the number of the wall: the old one, the golden one, and letters from friends. */
const sheets: Readonly<Record<number, Sheet>> = {
  1: {
    width: 250,
    height: 372,
    paper: ['#F0DDB0', '#E4C78E', '#C99F60'],
    who: 20_050,
    ink: '#3A1612',
    lamp: ['#F6E6BC', '#D8B070'],
    words: '#A8321E',
  },
  2: {
    width: 308,
    height: 440,
    paper: ['#FFF6D4', '#FBE6A8', '#EFC878'],
    frame: '#D99A2E',
    who: 20_003,
    ink: '#5A140E',
    lamp: ['#FFF0C0', '#EDBE68'],
    words: '#C02A18',
  },
  3: {
    width: 250,
    height: 372,
    paper: ['#F2FAEC', '#DDEFDC', '#B4D4BE'],
    frame: '#4E9A84',
    who: 20_045,
    ink: '#1E4A44',
    lamp: ['#E4F4EC', '#8FC4B8'],
    words: '#1E5A50',
  },
};
/**
 * A number without a sheet falls back to wall 1, so a poster can be laid out for any number.
 */
const sheetOf = (wall: number): Sheet => sheets[wall] ?? sheets[1];
const posterSize = (wall: number): Pick<Sheet, 'width' | 'height'> => sheetOf(wall);

/** Room around the sheet for its frayed edge. */
const FRAY = 4;

/** An edge that weather and many hands have worn. */
function frayed(brush: Brush, seed: string, width: number, height: number): void {
  // With rolls from 0 to 1 the edge wanders between 1.5 and 6.5 units from the border. The four
  // runs go clockwise because they form one closed outline, which the caller fills, strokes and
  // clips to. The first lineTo on an empty path acts as a moveTo.
  const roll = dice(seed);
  const off = () => FRAY + (roll() - 0.5) * 5;
  brush.beginPath();
  for (let x = FRAY; x < width - FRAY; x += 11) brush.lineTo(x, off());
  for (let y = FRAY; y < height - FRAY; y += 11) brush.lineTo(width - off(), y);
  for (let x = width - FRAY; x > FRAY; x -= 11) brush.lineTo(x, height - off());
  for (let y = height - FRAY; y > FRAY; y -= 11) brush.lineTo(off(), y);
  brush.closePath();
}

/** A general cut out of one colour, his neck at a place. */
function shadow(brush: Brush, general: number, ink: string, x: number, y: number, scale: number): void {
  const { width, height, paint } = generalPicture(general, 'full');
  const neck = neckOf(general);
  // This scale turns the general's own neck size into the wanted one. He is drawn on a separate
  // layer, where "source-in" keeps the ink only where he has been painted; used on the poster
  // itself, it would wipe out the paper around him.
  const size = scale / neck.size;
  const own = apart(brush, width * size, height * size);
  own.brush.scale(size, size);
  // Whatever his painter does to the brush is undone, so that the ink below covers the whole
  // picture at the plain scale.
  own.brush.save();
  paint?.(own.brush);
  own.brush.restore();
  own.brush.globalCompositeOperation = 'source-in';
  own.brush.fillStyle = ink;
  own.brush.fillRect(0, 0, width, height);
  // The neck is measured from the feet, with y counted upwards: a neck of x 10 and y 200 would lie
  // at 190 and 224 in the picture. Moving the layer back by that much, scaled, puts the neck
  // exactly on x and y.
  const [left, top] = [FEET.x + neck.x, FEET.y - neck.y];
  brush.drawImage(own.canvas, x - left * size, y - top * size, width * size, height * size);
}
/** Where a general stands in his full picture. */
const FEET = { x: 180, y: 424 };

interface Written {
  text: string;
  face: FontFace;
  size: number;
  x: number;
  y: number;
  colour: string;
}

/** Two lines of at most so many letters, parted behind a comma where that is possible. */
function linesOf(text: string, most: number): string[] {
  if (text.length <= most) return [text];
  // Places to cut, from the longest first line down, as far as they leave the second line no more
  // than one letter too long.
  const ends = Array.from({ length: most }, (_, i) => most - i).filter((end) => text.length - end <= most + 1);
  // A cut behind a mark is taken only if the rest fits too. With 10 letters at most, the 17 of
  // "相国亲自悬赏的人，榜越贵，人越好。" part behind the first comma into 9 and 8. "好友写来的荐书，来的多半是熟人的熟人。" would
  // leave 11 behind its comma, so it is cut into 10 and 9. Beyond 21 letters no candidate remains:
  // the first line takes 10 and the second all the rest.
  const end = ends.find((at) => '，。、！？'.includes(text[at - 1]) && text.length - at <= most) ?? ends[0] ?? most;
  return [text.slice(0, end), text.slice(end)];
}

/**
 * Stacks letters downwards, one entry each, because a canvas writes a string only sideways. Two
 * letters from y 176 with a step of 42 stand at 176 and 218.
 */
const upright = (text: string, look: Omit<Written, 'text'>, step: number): Written[] =>
  Array.from(text, (letter, i) => ({ ...look, text: letter, y: look.y + i * step }));

/**
 * Gives each piece of text its place, font and colour, for painting and font loading alike. Of the
 * sheets above only wall 2, 308 wide, passes the 300 that picks the large measures.
 */
function writing(wall: number, words: PosterWords): Written[] {
  const { width, height, words: colour } = sheetOf(wall);
  const large = width > 300;
  const [top, size, aside] = [large ? 80 : 66, large ? 58 : 48, large ? 35 : 30];
  // These lines are spread 30 apart around one height above the foot. On wall 2 that height is 440
  // - 62 = 378, so two lines stand at 363 and 393 and a single one at 378.
  const about = linesOf(words.about, 10);
  const side: Omit<Written, 'text' | 'x'> = { face: FONT_BRUSH, size: large ? 32 : 27, y: large ? 176 : 146, colour };
  return [
    { text: words.title, face: FONT_BRUSH, size, x: width / 2, y: top, colour: '#3A1612' },
    ...upright(words.left, { ...side, x: aside }, side.size + 10),
    ...upright(words.right, { ...side, x: width - aside }, side.size + 10),
    ...upright(
      words.office,
      { face: FONT_BRUSH, size: large ? 24 : 21, x: width - aside, y: large ? 272 : 224, colour: '#FFF0D0' },
      large ? 27 : 23,
    ),
    ...about.map(
      (text, i): Written => ({
        text,
        face: FONT_TEXT,
        size: large ? 23 : 21,
        x: width / 2,
        y: height - (large ? 62 : 50) + (i - (about.length - 1) / 2) * 30,
        colour: '#3E2415',
      }),
    ),
  ];
}

function paintPoster(brush: Brush, wall: number, words: PosterWords): void {
  const { width, height, paper, frame, who, ink, lamp } = sheetOf(wall);
  const roll = dice(`drawposter${wall}`);
  const ground = brush.createLinearGradient(0, 0, width, height);
  // Dividing by 2 suits exactly three colours, at 0, 0.5 and 1. A fourth would pass 1, which
  // addColorStop rejects.
  for (const [i, colour] of paper.entries()) ground.addColorStop(i / 2, colour);
  brush.save();
  frayed(brush, `fray${wall}`, width, height);
  brush.fillStyle = ground;
  brush.fill();
  brush.strokeStyle = fade(INK, 0.8);
  brush.lineWidth = 1.6;
  brush.stroke();
  // The clip comes after the stroke, so the outline keeps its full width while the streaks cannot
  // leave the worn edge. It uses the same path as the fill, and the restore below lifts it before
  // the frame is drawn.
  brush.clip();
  for (let i = 0; i < 130; i++) {
    brush.fillStyle = fade(i % 2 ? '#7A4A10' : '#FFFDF0', 0.1);
    brush.fillRect(roll() * width, roll() * height, 4 + roll() * 26, 1);
  }
  brush.restore();
  if (frame) {
    brush.strokeStyle = frame;
    brush.lineWidth = width > 300 ? 7 : 4;
    const [outer, inner] = width > 300 ? [13, 20] : [10, 14];
    brush.strokeRect(outer, outer, width - outer * 2, height - outer * 2);
    brush.strokeStyle = fade(INK, 0.45);
    brush.lineWidth = 1.2;
    brush.strokeRect(inner, inner, width - inner * 2, height - inner * 2);
  }
  const [x, y, radius] = width > 300 ? [width / 2, 208, 98] : [width / 2, 180, 80];
  brush.save();
  const moon = brush.createRadialGradient(x, y - 10, 8, x, y, radius);
  moon.addColorStop(0, lamp[0]);
  moon.addColorStop(1, lamp[1]);
  brush.fillStyle = moon;
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.fill();
  // Keeps the shadow inside the lamp's disc. The ring is stroked after the restore, as the clip
  // would cut off the outer half of its line.
  brush.clip();
  // Place and scale follow the radius, so the figure grows with the lamp: on wall 2, with radius
  // 98, the neck lands at 144.2 and 253.1 with a scale of about 1.2.
  shadow(brush, who, ink, x - radius * 0.1, y + radius * 0.46, radius / 82);
  brush.restore();
  brush.strokeStyle = fade(ink, 0.7);
  brush.lineWidth = 2;
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.stroke();
  // The box is centred on the column of office letters, so these numbers and those of the layout
  // have to change together. On wall 2 it starts at 258 and is 30 wide; its middle, 273, is the
  // same as width - 35 there. An empty office leaves out both box and letters.
  const seal = width > 300 ? ([width - 50, 246, 30, 88] as const) : ([width - 43, 202, 26, 76] as const);
  if (words.office) {
    brush.fillStyle = VERMILION;
    brush.fillRect(seal[0], seal[1], seal[2], seal[3]);
    brush.strokeStyle = fade('#FFF0D0', 0.8);
    brush.lineWidth = 1.2;
    brush.strokeRect(seal[0] + 3, seal[1] + 3, seal[2] - 6, seal[3] - 6);
  }
  // The layout gives the middle of each text as its x, so this has to be set before the first
  // letter.
  brush.textAlign = 'center';
  for (const { text, face, size, x: left, y: line, colour } of writing(wall, words)) {
    brush.font = fontOf(face, size);
    brush.fillStyle = colour;
    brush.fillText(text, left, line);
  }
  for (const nail of [18, width - 18]) {
    const iron = brush.createRadialGradient(nail - 2, 16, 1, nail, 18, 7);
    iron.addColorStop(0, '#B8A898');
    iron.addColorStop(1, '#3A302A');
    brush.fillStyle = iron;
    brush.beginPath();
    brush.arc(nail, 18, 6, 0, Math.PI * 2);
    brush.fill();
  }
}

/**
 * Taken from the same layout as the painting, so the fonts and letters listed are the ones that
 * get painted.
 */
const textsOf = (wall: number, words: PosterWords) =>
  writing(wall, words).map(({ text, face, size }) => ({ font: fontOf(face, size), text }));

/** A sheet as it hangs on its wall: the shadow of somebody, and what is said of such people. */
export const drawPoster = (wall: number, words: PosterWords): Picture => ({
  key: `draws/poster/${wall}/${words.title}`,
  ...posterSize(wall),
  width: sheetOf(wall).width,
  height: sheetOf(wall).height,
  texts: textsOf(wall, words),
  paint: (brush) => paintPoster(brush, wall, words),
});

/** The line along which a poster tears, from top to foot: share of the height, and units to the side. */
const RENT = [
  [0, 8],
  [0.1, -14],
  [0.22, 16],
  [0.34, -10],
  [0.48, 20],
  [0.6, -16],
  [0.74, 12],
  [0.87, -12],
  [1, 6],
] as const;

/**
 * Each half keeps the full size of the poster and paints only its own side of the tear. Both can
 * therefore turn about the same middle and fit together without any shift.
 */
const halfOf = (wall: number, words: PosterWords, side: 'left' | 'right'): Picture => {
  const { width, height } = sheetOf(wall);
  return {
    ...drawPoster(wall, words),
    key: `draws/poster/${wall}/${words.title}/${side}`,
    paint: (brush) => {
      const edge = side === 'left' ? 0 : width;
      brush.save();
      brush.beginPath();
      brush.moveTo(edge, 0);
      // On wall 2 the second point, [0.1, -14], lies at 154 - 14 = 140 and 0.1 * 440 = 44.
      for (const [share, aside] of RENT) brush.lineTo(width / 2 + aside, share * height);
      brush.lineTo(edge, height);
      brush.closePath();
      brush.clip();
      paintPoster(brush, wall, words);
      // The torn edge shows the paper's white inside.
      brush.strokeStyle = '#FFFDF2';
      // The clip still holds, so only half of this width, 3.5, is seen on each piece.
      brush.lineWidth = 7;
      brush.beginPath();
      for (const [share, aside] of RENT) brush.lineTo(width / 2 + aside, share * height);
      brush.stroke();
      brush.restore();
    },
  };
};

/** The light that shines through the tear. */
const rentLight = (wall: number): Picture => {
  // The tear runs around the middle of this picture, 110, with 30 units of room above and below.
  // It thus lies over the poster's own tear once both are pinned by their middles.
  const { height } = sheetOf(wall);
  return {
    key: `draws/rent/${wall}`,
    width: 220,
    height: height + 60,
    paint: (brush) => {
      // Goes down one side of the tear and back up the other. The sine narrows the light towards
      // both ends: a half of 64 gives about 20 at the top and nearly 64 halfway down.
      const run = (half: number) => {
        brush.beginPath();
        for (const [share, aside] of RENT)
          brush.lineTo(110 + aside - half * Math.sin(Math.PI * (0.1 + share * 0.8)), 30 + share * height);
        for (const [share, aside] of [...RENT].reverse())
          brush.lineTo(110 + aside + half * Math.sin(Math.PI * (0.1 + share * 0.8)), 30 + share * height);
        brush.closePath();
      };
      // From wide and faint to narrow and almost white. In the opposite order the haze would lie
      // over the bright core.
      for (const [half, colour] of [
        [64, 'rgba(255,206,110,0.12)'],
        [46, 'rgba(255,214,130,0.2)'],
        [30, 'rgba(255,232,176,0.45)'],
        [18, '#FFFDF0'],
      ] as const) {
        run(half);
        brush.fillStyle = colour;
        brush.fill();
      }
    },
  };
};

const keys = (...all: Key[]): readonly Key[] => all;

/** A poster that is torn off: at rest it hangs whole, the animation "dilacerate" rips it apart from the top. */
export function tornPoster(wall: number, words: PosterWords): FigureData {
  // Time 0.3 holds the animation together: the slot "right" trades the whole sheet for its half,
  // "left" receives the other half, and both begin to move from 0. If one of these keys moved
  // alone, a half would be missing or the whole sheet would slide. The light enters at 0.28 with
  // opacity 0, so its arrival is not seen. At 0.8 the halves are shifted 60 units apart; by 1.5
  // they have faded out, while the light keeps its full opacity.
  const { width, height } = sheetOf(wall);
  // Pinned by their middles, the whole sheet, the halves and the light cover each other exactly
  // while their bones are at rest. All hang from "sheet", so its first shake carries them
  // together.
  const part = (picture: Picture) => ({ picture, pivotX: picture.width / 2, pivotY: picture.height / 2 });
  return {
    key: `draws/torn/${wall}`,
    width,
    height,
    bones: [
      { name: 'sheet' },
      { name: 'light', parent: 'sheet' },
      { name: 'left', parent: 'sheet' },
      { name: 'right', parent: 'sheet' },
    ],
    slots: [
      { name: 'light', bone: 'light' },
      { name: 'left', bone: 'left' },
      { name: 'right', bone: 'right', picture: 'whole' },
    ],
    skins: {
      default: {
        whole: part(drawPoster(wall, words)),
        left: part(halfOf(wall, words, 'left')),
        right: part(halfOf(wall, words, 'right')),
        light: part(rentLight(wall)),
      },
    },
    animations: {
      dilacerate: {
        duration: 1.5,
        tracks: [
          { bone: 'sheet', property: 'angle', keys: keys([0, 0, 'out'], [0.12, 3, 'inout'], [0.26, -3, 'inout'], [0.4, 0]) },
          { bone: 'left', property: 'angle', keys: keys([0.3, 0, 'out'], [0.8, 5, 'in'], [1.5, 26]) },
          { bone: 'right', property: 'angle', keys: keys([0.3, 0, 'out'], [0.8, -5, 'in'], [1.5, -26]) },
          { bone: 'left', property: 'x', keys: keys([0.3, 0, 'out'], [0.8, -30, 'in'], [1.5, -330]) },
          { bone: 'right', property: 'x', keys: keys([0.3, 0, 'out'], [0.8, 30, 'in'], [1.5, 330]) },
          { bone: 'left', property: 'y', keys: keys([0.8, 0, 'in'], [1.5, -120]) },
          { bone: 'right', property: 'y', keys: keys([0.8, 0, 'in'], [1.5, -120]) },
          { bone: 'left', property: 'opacity', keys: keys([1, 1], [1.5, 0]) },
          { bone: 'right', property: 'opacity', keys: keys([1, 1], [1.5, 0]) },
          { bone: 'light', property: 'scaleX', keys: keys([0.3, 0.1, 'out'], [0.8, 1.2, 'in'], [1.5, 0.5]) },
          { bone: 'light', property: 'scaleY', keys: keys([0.3, 0.3, 'out'], [0.6, 1.04], [1.5, 1.1]) },
          { bone: 'light', property: 'opacity', keys: keys([0.28, 0], [0.34, 1], [1.5, 1]) },
        ],
        swaps: [
          {
            slot: 'right',
            keys: [
              [0, 'whole'],
              [0.3, 'right'],
            ],
          },
          {
            slot: 'left',
            keys: [
              [0, ''],
              [0.3, 'left'],
            ],
          },
          {
            slot: 'light',
            keys: [
              [0, ''],
              [0.28, 'light'],
            ],
          },
        ],
      },
    },
  };
}
