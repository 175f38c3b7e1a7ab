/*
 * Paints the pieces laid over and around a duel, from face discs and shield bars to name ribbons,
 * word plates and the wide cut-in band, and passes on further pieces from its neighbours. What a
 * caller chooses, such as a side, colour, tone or word, goes into the picture's key and selects
 * the colours or text. Pieces with lettering share `write` and also list their font and word in
 * `texts`, next to the painted picture. Drawing runs from bottom to top, with clips kept between
 * save and restore so that edges can be stroked whole afterwards.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, FONT_BRUSH, fade, INK, mix } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, grain, raised, ring } from '../kit/surface';
import { SIDES, type Side } from './sides';

export { SIDES } from './sides';
export { type Dusk, duskSheet, forwardSign, headSilk, nextFrame, nextTag, terrace, theatreFrame } from './theatre';
export { changeWord } from './words';

/** Lit paper behind a fighter's face. */
export const faceDisc = (side = 72) =>
  picture('fight/disc', side, side, (brush) => {
    const middle = side / 2;
    brush.beginPath();
    brush.arc(middle, middle, middle - 2, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, middle, middle * 0.8, middle, '#FFFBE8', '#FFF0C4', '#E2BE80');
    brush.fill();
  });

/** The rim round a face: in the colour of its side, or golden with a glow for who fights now. */
export const faceRing = (kind: Side | 'gold', side = 84) =>
  picture(`fight/ring/${kind}`, side, side, (brush) => {
    const middle = side / 2;
    if (kind !== 'gold') return ring(brush, middle, middle, middle - 6, 5, SIDES[kind][1]);
    // The glow stays outside, so that the colour of the fighter's side is still seen within.
    brush.beginPath();
    brush.arc(middle, middle, middle, 0, Math.PI * 2);
    // Running the other way round, the inner circle cancels the outer one under the nonzero fill
    // rule and leaves a hole. Without `true` the glow would fill the middle too. At side 84 the
    // glow runs from radius 32.8 to 42.
    brush.arc(middle, middle, middle * 0.78, 0, Math.PI * 2, true);
    const light = brush.createRadialGradient(middle, middle, middle * 0.78, middle, middle, middle);
    light.addColorStop(0, fade('#FFD26A', 0.9));
    light.addColorStop(1, fade('#FFC23A', 0));
    brush.fillStyle = light;
    brush.fill();
    ring(brush, middle, middle, middle * 0.78, 2.4);
  });

/** A shield over a bar of life: pale steel with slanting lines. */
export const shieldBar = (width = 172, height = 20) =>
  picture(`fight/shield`, width, height, (brush) => {
    brush.beginPath();
    brush.roundRect(2, 2, width - 4, height - 4, 3);
    brush.fillStyle = blend(brush, 0, 2, 0, height - 2, '#FFFFFF', '#D4E2EA', '#9DB4C2');
    brush.fill();
    brush.save();
    brush.clip();
    brush.strokeStyle = 'rgba(74,106,128,0.5)';
    brush.lineWidth = 2;
    // The start lies left of the bar because the lines lean right: at the default height a line
    // from x 0 is at 16 by the top, and starting there would leave the upper left corner bare.
    for (let x = -height; x < width; x += 9) {
      brush.beginPath();
      brush.moveTo(x, height);
      brush.lineTo(x + height * 0.8, 0);
      brush.stroke();
    }
    brush.restore();
  });

/** One flat colour, to be laid over the stage. */
export const veil = (colour: string) =>
  picture(`fight/veil/${colour}`, 8, 8, (brush) => {
    brush.fillStyle = colour;
    brush.fillRect(0, 0, 8, 8);
  });

/** Letters with a dark edge, in the middle of a line. */
function write(brush: Brush, font: string, text: string, x: number, y: number, size: number, fill: string, edge: string): void {
  // `y` is the wanted middle of the letters: the baseline goes 0.34 of `size` lower, 12.2 for a
  // size of 36. `font` must be built for the same `size`, as the edge and the shift depend on it.
  // The edge is stroked first so that the fill covers its inner half and the letters keep their
  // weight.
  brush.font = font;
  brush.textAlign = 'center';
  brush.textBaseline = 'alphabetic';
  brush.lineJoin = 'round';
  brush.lineWidth = size * 0.2;
  brush.strokeStyle = edge;
  brush.strokeText(text, x, y + size * 0.34);
  brush.fillStyle = fill;
  brush.fillText(text, x, y + size * 0.34);
}

const RIBBONS = { blue: ['#6FA8D8', '#3A6EA8', '#16365E'], green: ['#8CCB8A', '#3F8A56', '#174A2E'] } as const;

/** A torn silk ribbon for the name of a skill. */
export const skillRibbon = (colour: keyof typeof RIBBONS, width = 256, height = 54) =>
  picture(`fight/ribbon/${colour}`, width, height, (brush) => {
    const [light, base, deep] = RIBBONS[colour];
    // `way` is 1 for the left tail and -1 for the right, and pushes the points outwards from `x`:
    // at 36 the left tail ends at 2, with its notch at 14.
    const tail = (x: number, way: number) => {
      brush.beginPath();
      brush.moveTo(x, 12);
      brush.lineTo(x - way * 34, 12);
      brush.lineTo(x - way * 22, 31);
      brush.lineTo(x - way * 34, height - 2);
      brush.lineTo(x, height - 2);
      brush.closePath();
    };
    brush.lineJoin = 'round';
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    for (const way of [1, -1]) {
      tail(way > 0 ? 36 : width - 36, way);
      brush.fillStyle = mix(deep, INK, 0.25);
      brush.fill();
      brush.stroke();
    }
    const body = () => {
      brush.beginPath();
      brush.moveTo(20, 4);
      brush.quadraticCurveTo(width / 2, -1, width - 20, 4);
      brush.lineTo(width - 24, height - 9);
      brush.quadraticCurveTo(width / 2, height - 4, 24, height - 9);
      brush.closePath();
    };
    raised(brush, body, blend(brush, 0, 2, 0, height - 6, light, base, deep), 5, 2);
    brush.save();
    body();
    brush.clip();
    grain(brush, 'leather', width, height, 0.5);
    brush.strokeStyle = fade(light, 0.5);
    brush.lineWidth = 1.4;
    for (const [x, mirrored] of [
      [42, false],
      [width - 42, true],
    ] as const) {
      curl(brush, x, height / 2 - 2, 9, 1.6, mirrored ? Math.PI : 0, mirrored);
      brush.stroke();
    }
    brush.restore();
    body();
    // The restore has dropped the curls' pale, thin line, so this edge uses the stroke in force
    // before the save.
    brush.stroke();
    brush.lineWidth = 1.4;
    brush.strokeStyle = gold(brush, 0, 0, width, height);
    brush.beginPath();
    brush.moveTo(27, 8);
    brush.quadraticCurveTo(width / 2, 3, width - 27, 8);
    brush.moveTo(30, height - 13);
    brush.quadraticCurveTo(width / 2, height - 8, width - 30, height - 13);
    brush.stroke();
  });

/** A steel plate with a word: the blow missed, or nobody can hold this fighter down. */
export function captionPlate(word: string, width = 164, height = 68): Picture {
  const size = 36;
  // The same font and word go to `write` and to `texts`, so both must change together.
  const font = fontOf(FONT_BRUSH, size);
  return {
    ...picture(`fight/caption/${word}`, width, height, (brush) => {
      const body = () => {
        brush.beginPath();
        brush.moveTo(3, height / 2);
        brush.lineTo(30, 5);
        brush.lineTo(width - 30, 5);
        brush.lineTo(width - 3, height / 2);
        brush.lineTo(width - 30, height - 7);
        brush.lineTo(30, height - 7);
        brush.closePath();
      };
      raised(brush, body, blend(brush, 0, 0, width, height, '#F2F7F8', '#A9BCC6', '#DDE8EC', '#7E949F'), 5, 2);
      brush.lineJoin = 'round';
      brush.strokeStyle = '#22343E';
      brush.lineWidth = 2.4;
      body();
      brush.stroke();
      // The plate spans 5 to height - 7, whose middle is height / 2 - 1: 33 for a height of 68.
      write(brush, font, word, width / 2, height / 2 - 1, size, '#FFFFFF', '#27414E');
    }),
    texts: [{ font, text: word }],
  };
}

/** The slanting red tag on a critical number. */
export function criticalTag(word = '暴击', width = 92, height = 46): Picture {
  const size = 32;
  const font = fontOf(FONT_BRUSH, size);
  return {
    ...picture(`fight/critical/${word}`, width, height, (brush) => {
      const body = () => {
        brush.beginPath();
        brush.moveTo(4, 9);
        brush.lineTo(width - 5, 3);
        brush.lineTo(width - 8, height - 8);
        brush.lineTo(8, height - 4);
        brush.closePath();
      };
      raised(brush, body, blend(brush, 0, 0, 0, height, '#F0503A', '#B8200F'), 4, 2);
      brush.lineJoin = 'round';
      brush.strokeStyle = '#4A120A';
      brush.lineWidth = 2.6;
      body();
      brush.stroke();
      write(brush, font, word, width / 2, height / 2 - 1, size, '#FFF8E0', '#5A120A');
    }),
    texts: [{ font, text: word }],
  };
}

/**
 * The first three shade the band from light to deep; the fourth colours its rays. The keys are
 * also the tones a caller may ask for.
 */
const BANDS = {
  fire: ['#FF8A3A', '#D43A1C', '#7A140C', '#FFC04A'],
  rose: ['#F6A8BE', '#C84A78', '#6A1C42', '#FFD0DA'],
  gold: ['#F4C860', '#B87E22', '#5E380C', '#FFF0B4'],
  night: ['#8A78D0', '#43347E', '#1B1440', '#CFC2FF'],
} as const;
export type BandTone = keyof typeof BANDS;

/** Wider than the screen, and rising to the right. */
export const BAND = { width: 1800, height: 491, slope: 121 };

/** The slanting band of a cut-in, edged with gold and ink. Its rays start at the striker: `focus` is a share of the width. */
export const cutinBand = (tone: BandTone, focus: number) =>
  picture(`fight/band/${tone}/${focus}`, BAND.width, BAND.height, (brush) => {
    const { width, height, slope } = BAND;
    const [light, base, deep, ray] = BANDS[tone];
    const body = () => {
      brush.beginPath();
      brush.moveTo(0, slope);
      brush.lineTo(width, 0);
      brush.lineTo(width, height - slope);
      brush.lineTo(0, height);
      brush.closePath();
    };
    brush.save();
    body();
    brush.clip();
    // A striker right of 0.6 gets the colours in reverse, so the light end stays on the striker's
    // side.
    const colours = focus > 0.6 ? [deep, base, light] : [light, base, deep];
    brush.fillStyle = blend(brush, 0, 0, width, 0, ...colours);
    brush.fillRect(0, 0, width, height);
    // The centre of the rays rises with the band as `focus` grows: 0.2 gives x 360, y 287 and 0.8
    // gives x 1440, y 234.
    const [x, y] = [width * focus, height * (0.62 - focus * 0.18)];
    const roll = dice(`band${tone}`);
    brush.beginPath();
    for (let i = 0; i < 34; i++) {
      // Steps are 0.185 radians, and a ray with a roll of 0.5 is 0.09 wide, so gaps remain. Rays
      // are as long as the band is wide, so their ends lie beyond the glow, which is gone at 0.75
      // of that.
      const turn = (i / 34) * Math.PI * 2 + roll() * 0.05;
      const half = 0.03 + roll() * 0.03;
      brush.moveTo(x, y);
      brush.lineTo(x + Math.cos(turn - half) * width, y + Math.sin(turn - half) * width);
      brush.lineTo(x + Math.cos(turn + half) * width, y + Math.sin(turn + half) * width);
    }
    // All at once: a wide glow costs too much to fill it ray by ray.
    brush.fillStyle = glow(brush, x, y, width * 0.75, fade(ray, 0.62), fade(ray, 0.26), fade(ray, 0));
    brush.fill();
    brush.fillStyle = glow(brush, x, y, 300, fade(ray, 0.7), fade(ray, 0));
    brush.fillRect(0, 0, width, height);
    grain(brush, 'paper', width, height, 0.5);
    brush.restore();
    // Drawn after the restore, or the clip could trim the outermost line. `way` turns the offsets
    // inwards: down from the upper edge, up from the lower. Equal shifts at both ends keep the
    // lines parallel to the edge.
    for (const [from, to, way] of [
      [slope, 0, 1],
      [height, height - slope, -1],
    ] as const)
      for (const [off, thick, colour] of [
        [3, 7, INK],
        [8, 4, '#F0BC4A'],
        [13, 1.6, INK],
      ] as const) {
        brush.strokeStyle = colour;
        brush.lineWidth = thick;
        brush.beginPath();
        brush.moveTo(0, from + off * way);
        brush.lineTo(width, to + off * way);
        brush.stroke();
      }
  });

/** Small lanterns that count won duels. */
export const winLantern = (lit: boolean) =>
  picture(`fight/lantern/${lit}`, 24, 28, (brush) => {
    if (lit) {
      brush.fillStyle = glow(brush, 12, 14, 14, 'rgba(255,214,110,0.9)', 'rgba(255,194,90,0)');
      brush.fillRect(0, 0, 24, 28);
    }
    brush.beginPath();
    brush.ellipse(12, 14, 7, 8.5, 0, 0, Math.PI * 2);
    brush.fillStyle = lit ? glow(brush, 12, 12, 9, '#FFF3B8', '#F5B23C', '#D8402A') : '#4A3A3A';
    brush.fill();
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.stroke();
  });

/** The ground's shadow under somebody. */
export const footShadow = () =>
  picture('fight/shadow', 240, 56, (brush) => {
    // A canvas radial gradient between concentric circles is round, so a 240 by 240 square is
    // painted under a squeezed scale: the centre at 120 lands at y 28 and the radius of 118
    // becomes 27.5 in height.
    brush.scale(1, 56 / 240);
    brush.fillStyle = glow(brush, 120, 120, 118, 'rgba(24,8,4,0.55)', 'rgba(24,8,4,0.32)', 'rgba(24,8,4,0)');
    brush.fillRect(0, 0, 240, 240);
  });
