/*
 * Paints the separate pieces of three festive displays, each as a keyed picture of its own, with
 * no state shared between them. A state such as the page kind or `lit` goes into the key and picks
 * the colours, while the outline stays the same, so the variants can replace one another in place.
 * Several pieces follow one pattern: a closure traces the outline, `raised` uses it first, and the
 * closure is traced again for a clip, a fill or an ink edge. Lamps and lanterns share `cap` for
 * their end fittings.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { sheet } from '../kit/sheets';
import { blend, glow, gold, goldLine, grain, paper, raised } from '../kit/surface';

/** Things of the welcome feast: an almanac to sign, seven lamps with gifts, a string of fourteen lanterns. */

// ---- the almanac

const RINGS = 8;

/** The vermilion head of the almanac; its pages hang from gold rings below. */
export const almanacHead = (width: number, height = 74): Picture =>
  picture('feast/head', width, height, (brush) => {
    // The band stops 18 short of the bottom, which leaves room for the rings to hang: at the
    // default height of 74 it ends at 56 and the ring lines run down to 67.
    const foot = height - 18;
    const band = () => {
      brush.beginPath();
      brush.rect(0, 0, width, foot);
    };
    raised(brush, band, '#C8301E', 6, 3);
    brush.save();
    band();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, foot, '#DE4A2E', '#C8301E', '#A01C14');
    brush.fillRect(0, 0, width, foot);
    grain(brush, 'paper', width, foot, 0.5);
    brush.strokeStyle = fade('#FFD08A', 0.5);
    brush.lineWidth = 2;
    // Curls run from the right edge inwards and stop at 0.3 of the width, so the left part stays
    // plain. A width of 800 gets nine, from 760 down to 264.
    for (let x = width - 40; x > width * 0.3; x -= 62) {
      curl(brush, x, foot / 2, 11, 1.7, 0.4);
      brush.stroke();
    }
    brush.restore();
    brush.fillStyle = gold(brush, 0, foot - 3, width, 3);
    brush.fillRect(0, foot - 3, width, 3);
    for (let i = 0; i < RINGS; i++) {
      const x = (width * (i + 0.5)) / RINGS;
      brush.fillStyle = fade(INK, 0.75);
      brush.beginPath();
      brush.ellipse(x, height - 6, 6, 4.5, 0, 0, Math.PI * 2);
      brush.fill();
      for (const [colour, thick] of [
        [INK, 6],
        ['#F0C65A', 3.2],
      ] as const) {
        brush.strokeStyle = colour;
        brush.lineWidth = thick;
        brush.lineCap = 'round';
        brush.beginPath();
        brush.moveTo(x, foot - 12);
        brush.lineTo(x, height - 7);
        brush.stroke();
      }
    }
  });

/** A day that comes, is here, was missed, or is signed. */
export type PageKind = 'later' | 'today' | 'missed' | 'signed';
/**
 * `Record` over `PageKind` makes the compiler ask for colours as soon as a kind is added.
 */
const heads: Readonly<Record<PageKind, readonly [head: string, page: string, line: string]>> = {
  later: ['#B5664C', '#FFF8E2', '#B08552'],
  today: ['#D8402A', '#FFEDB8', '#C8301C'],
  missed: ['#7C5C38', '#FFF8E2', '#A07A46'],
  signed: ['#8E8270', '#E2D8C0', '#A89878'],
};
export const PAGE = { width: 184, height: 172, head: 30 } as const;

/** One leaf of the almanac. */
export const dayPage = (kind: PageKind): Picture => {
  const { width, height, head } = PAGE;
  const [colour, tint, line] = heads[kind];
  return picture(`feast/page/${kind}`, width, height, (brush) => {
    sheet(brush, width, height, tint, line, 6);
    brush.save();
    // The fills below are plain rectangles, so this clip gives them the scooped corners; it also
    // trims the glow, whose rectangle runs past the bottom.
    scoop(brush, 8, 7, width - 16, height - 17, 5);
    brush.clip();
    brush.fillStyle = blend(brush, 0, 7, 0, 7 + head, mix(colour, '#FFD0A0', 0.18), colour, mix(colour, INK, 0.18));
    brush.fillRect(8, 7, width - 16, head);
    if (kind === 'today') {
      brush.fillStyle = glow(brush, width / 2, 96, 84, fade('#FFFBE4', 0.95), fade('#FFF0B4', 0.5), fade('#FFE08A', 0));
      brush.fillRect(8, 7 + head, width - 16, height);
    }
    brush.restore();
    // The gold line starts at 6 and 5, outside the clip's 8 and 7, so it must wait for the
    // restore.
    if (kind === 'today') goldLine(brush, 6, 5, width - 12, height - 13, 6, 2.4);
  });
};

// ---- seven lamps

export const LAMP = { width: 140, height: 120 } as const;

/** A paper lamp for one day's gift: lit while it waits, cold when it is taken. */
export const dayLamp = (lit: boolean): Picture => {
  const { width, height } = LAMP;
  return picture(`feast/lamp/${lit}`, width, height, (brush) => {
    const [light, base, deep] = lit ? ['#FFF0BE', '#FFC866', '#E88A34'] : ['#C9C4B4', '#A8A494', '#7E7A6C'];
    const body = () => {
      brush.beginPath();
      brush.roundRect(6, 12, width - 12, height - 26, 24);
    };
    raised(brush, body, base, 8, 3);
    brush.save();
    body();
    brush.clip();
    brush.fillStyle = glow(brush, width / 2, height / 2 - 4, width * 0.62, light, base, deep);
    brush.fillRect(0, 0, width, height);
    grain(brush, 'paper', width, height, 0.7);
    brush.strokeStyle = fade(lit ? '#B4561E' : '#5A564A', 0.2);
    brush.lineWidth = 1.6;
    // These ellipses reach 62.4 up and down from the middle, further than the lamp body, so the
    // clip cuts their tips off and they read as ribs.
    for (const share of [0.34, 0.7]) {
      brush.beginPath();
      brush.ellipse(width / 2, height / 2, (width / 2) * share, height * 0.52, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.restore();
    // Traced again because the current path is now the last rib, and stroked outside the clip,
    // which would have cut away the outer half of the line.
    body();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke();
    // Both caps overlap the body by 3 and cover its ink edge there: the body spans y 12 to 106,
    // the caps 3 to 15 and 103 to 115.
    for (const y of [3, height - 17]) cap(brush, width / 2, y, 58, 12, lit);
  });
};

/** The gold fitting at the end of a lamp. */
function cap(brush: Brush, x: number, y: number, width: number, height: number, lit = true): void {
  const shape = () => scoop(brush, x - width / 2, y, width, height, 3);
  raised(brush, shape, GOLD, 3, 1.5);
  shape();
  brush.fillStyle = lit ? gold(brush, x - width / 2, y, width, height) : '#A79E88';
  brush.fill();
  brush.lineWidth = 1.5;
  brush.strokeStyle = INK;
  brush.stroke();
}

/** A stack of bamboo steamers; whoever comes every day finds them warm. */
export const steamers = (): Picture =>
  picture('feast/steamers', 112, 124, (brush) => {
    brush.fillStyle = fade(INK, 0.24);
    brush.beginPath();
    brush.ellipse(56, 117, 54, 6, 0, 0, Math.PI * 2);
    brush.fill();
    // Built from the bottom up. A basket is 24 high and starts 24 above the last, so they touch,
    // and loses 3 in width: 96, 93, 90.
    for (const [i, y] of [92, 68, 44].entries()) {
      const shape = () => {
        brush.beginPath();
        brush.roundRect(8 + i * 1.5, y, 96 - i * 3, 24, 5);
      };
      raised(brush, shape, '#E0B064', 3, 1.5);
      shape();
      brush.fillStyle = blend(brush, 0, y, 0, y + 24, '#F8DC9C', '#E0AE60', '#A8702E');
      brush.fill();
      brush.lineWidth = 2;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.strokeStyle = fade('#7A4A18', 0.6);
      brush.lineWidth = 1.6;
      brush.beginPath();
      brush.moveTo(12, y + 8);
      brush.lineTo(100, y + 8);
      brush.stroke();
    }
    brush.strokeStyle = fade('#FFFBEA', 0.85);
    brush.lineWidth = 4;
    brush.lineCap = 'round';
    for (const x of [36, 56, 76]) {
      brush.beginPath();
      brush.moveTo(x, 36);
      brush.bezierCurveTo(x - 9, 26, x + 9, 18, x, 6);
      brush.stroke();
    }
  });

// ---- fourteen lanterns

export const STRIP = { width: 216, height: 1120, every: 80 } as const;

/** Dusk over the string of lanterns, from plum to saffron. */
export const duskStrip = (): Picture =>
  picture('feast/dusk', STRIP.width, STRIP.height, (brush) => {
    // The height is fourteen steps of `every`, 14 * 80 = 1120, so a change to one needs the other.
    const { width, height } = STRIP;
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#4A2A5E', '#7A3A6E', '#B8546A', '#E08A52', '#F0B45E');
    brush.fillRect(0, 0, width, height);
    grain(brush, 'paper', width, height, 0.6);
    for (const [colour, thick] of [
      [INK, 4.5],
      ['#C8923C', 2.2],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = thick;
      brush.beginPath();
      brush.moveTo(46, 0);
      brush.lineTo(46, height);
      brush.stroke();
    }
  });

/** One of them; its number is written on it. */
export const feastLantern = (lit: boolean): Picture =>
  picture(`feast/lantern/${lit}`, 76, 76, (brush) => {
    const [light, base, deep] = lit ? ['#FFF2B8', '#FFAE52', '#E0602C'] : ['#A8A29C', '#807A78', '#5C5658'];
    if (lit) {
      brush.fillStyle = glow(brush, 38, 38, 38, fade('#FFC25A', 0.75), fade('#FFA040', 0.3), fade('#FF9030', 0));
      brush.fillRect(0, 0, 76, 76);
    }
    brush.beginPath();
    brush.ellipse(38, 38, 28, 25, 0, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, 38, 37, 30, light, base, deep);
    brush.fill();
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.strokeStyle = fade('#8A2A10', 0.35);
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.ellipse(38, 38, 13, 25, 0, 0, Math.PI * 2);
    brush.stroke();
    // The body spans y 13 to 63, so caps at 8 and 61, 7 high, overlap it by 2.
    for (const y of [8, 61]) cap(brush, 38, y, 24, 7, lit);
  });

/** The leaf that points from the string to the day that is open. */
export const chosenLeaf = (width = 176, height = 78): Picture =>
  picture('feast/leaf', width, height, (brush) => {
    // Inset by 3 at the top and sides and by 5 at the bottom; the gold line below lies 2 further
    // in.
    const shape = () => scoop(brush, 3, 3, width - 6, height - 8, 9);
    raised(brush, shape, '#FFF3CE', 6, 2);
    paper(brush, shape, 3, 3, width - 6, height - 8, '#FFF3CE', 0.12);
    goldLine(brush, 5, 5, width - 10, height - 12, 9, 2.2);
  });
