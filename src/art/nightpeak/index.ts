/*
 * Paints the scenery of a night contest: a wall with three lit windows on steps, a stage for one
 * fighter, a ribbon with the outcome and a great lantern. The wall reads its windows and steps
 * from one table of places, so the figures there shift both together. Its painters and the stage
 * work from back to front inside a clip, and the frame's outline comes after the clip is lifted so
 * that it keeps its full width.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, FONT_BRUSH, fade, GOLD, INK, mix, scoop } from '../brush';
import { fontOf } from '../fonts';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring, wood } from '../kit/surface';
import { lantern } from '../scenery/building';
import { tassel } from '../scenery/interior';

/** The night peak: quarrels are settled after dark, one against one, and the best stand on a lit wall. */

/** Where the three of the wall stand: feet from its middle, y upward, and the width of their lit windows. */
export const NICHES = [
  { x: 0, y: -120, width: 350, top: 238 },
  { x: -362, y: -172, width: 316, top: 176 },
  { x: 362, y: -172, width: 316, top: 176 },
] as const;

/**
 * Border colours by the same index as NICHES: the first for the middle window, then left, then
 * right.
 */
const METALS = ['#F2BE4A', '#C8D0D8', '#C98A54'] as const;

/** A window of lit paper with a rounded head, in which somebody stands. */
function niche(brush: Brush, index: number, middle: number, centre: number): void {
  const { x, y, width, top } = NICHES[index];
  const [left, right] = [middle + x - width / 2, middle + x + width / 2];
  // Heights in the table count upward from the middle, the canvas counts down, hence the
  // subtraction. At a height of 610 the middle window runs from 305 - 238 = 67 to 305 + 120 + 6 =
  // 431.
  const [head, foot] = [centre - top, centre - y + 6];
  // The inset draws in the sides and the head but leaves the foot where it is, so borders run down
  // to the same line.
  const arch = (inset: number) => {
    const [l, r, t] = [left + inset, right - inset, head + inset];
    brush.beginPath();
    brush.moveTo(l, foot);
    brush.lineTo(l, t + 64);
    brush.bezierCurveTo(l + 6, t + 18, l + 56, t + 26, (l + r) / 2, t);
    brush.bezierCurveTo(r - 56, t + 26, r - 6, t + 18, r, t + 64);
    brush.lineTo(r, foot);
    brush.closePath();
  };
  raised(brush, () => arch(0), '#2A0E0A', 12, 5);
  brush.save();
  arch(7);
  brush.clip();
  brush.fillStyle = blend(brush, 0, head, 0, foot, '#27305E', '#5A4E7E', '#C8785A', '#F2B46A');
  brush.fillRect(left, head, width, foot - head);
  // The light sits 150 above the feet, behind whoever stands there: at y = 275 in the middle
  // window of a 610 high wall.
  const light = centre - y - 150;
  brush.fillStyle = glow(
    brush,
    middle + x,
    light,
    width * 0.62,
    fade('#FFF6CC', 0.95),
    fade('#FFDC94', 0.62),
    fade('#FFB050', 0),
  );
  brush.fillRect(left, head, width, foot - head);
  brush.strokeStyle = fade('#FFE7A8', 0.3);
  brush.lineWidth = 2.2;
  for (const side of [-1, 1]) {
    curl(brush, middle + x + side * width * 0.36, light - 96, 20, 1.7, 0, side > 0);
    brush.stroke();
  }
  // The far corner is given as the size, so the grain, starting at the picture's origin, reaches
  // across the window; the clip drops the rest.
  grain(brush, 'paper', right, foot, 0.7);
  brush.restore();
  // Three strokes on one arch, each thinner than the last, make a dark edge, a metal band and a
  // bright line. The widest covers 0.5 to 9.5 inward and so hides the edge of the clip at 7.
  for (const [line, colour] of [
    [9, '#1E0A06'],
    [6, METALS[index]],
    [1.6, mix(METALS[index], '#FFFFFF', 0.6)],
  ] as const) {
    brush.lineWidth = line;
    brush.strokeStyle = colour;
    arch(5);
    brush.stroke();
  }
}

/** Three steps of lacquer under the windows; the first stands highest. */
function steps(brush: Brush, middle: number, centre: number, foot: number): void {
  // The middle step is painted last, over any shadow from its neighbours. The treads themselves
  // stay 5 apart, as the left one ends at -192 from the middle and the centre one begins at -187.
  for (const index of [1, 2, 0]) {
    const { x, y, width } = NICHES[index];
    // The tread starts 4 above the feet and is 24 wider than its window. For the middle one that
    // is y = 421, so it also covers the window's lower edge at 431.
    const [left, top, wide] = [middle + x - width / 2 - 12, centre - y - 4, width + 24];
    const front = () => {
      brush.beginPath();
      // The block runs 10 below the given foot; on the wall that is the picture's bottom, where
      // the excess is cut off.
      brush.rect(left + 6, top + 10, wide - 12, foot - top);
    };
    raised(brush, front, '#3A1B12', 10, 2, 'rgba(10,2,0,0.7)');
    wood(brush, front, left, top + 10, wide, foot - top, '#5A2A1A');
    brush.beginPath();
    brush.roundRect(left, top, wide, 15, 4);
    brush.fillStyle = blend(brush, 0, top, 0, top + 15, '#E8583A', '#A8231A');
    brush.fill();
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.fillStyle = gold(brush, left, top, wide, 4);
    brush.fillRect(left + 3, top + 11, wide - 6, 2.4);
  }
}

/** The wall of the best: a beam with lanterns, and three lit windows above their steps. */
export const fameWall = (width = 1140, height = 610): Picture =>
  picture('nightpeak/famewall', width, height, (brush) => {
    const [middle, centre] = [width / 2, height / 2];
    const shape = () => scoop(brush, 3, 3, width - 6, height - 8, 16);
    raised(brush, shape, '#2A100A', 10, 5);
    brush.save();
    shape();
    brush.clip();
    wood(brush, shape, 0, 0, width, height, '#42170F');
    brush.fillStyle = glow(brush, middle, centre, 640, fade('#FF9A4A', 0.3), fade('#7A2A18', 0.1), fade('#140604', 0.6));
    brush.fillRect(0, 0, width, height);
    // Offsets from the middle, two posts on either side. They aren't scaled with the width, so
    // they suit the default of 1140.
    for (const x of [-548, -181, 181, 548]) {
      const post = () => {
        brush.beginPath();
        brush.rect(middle + x - 13, 0, 26, height);
      };
      raised(brush, post, '#8A1E14', 8, 0);
      brush.fillStyle = blend(brush, middle + x - 13, 0, middle + x + 13, 0, '#6A140E', '#E0563A', '#A82A1C', '#4A0E08');
      brush.fill();
    }
    // The windows must follow the posts: an inner post covers 168 to 194 from the middle, while
    // the middle window reaches 175 and has to overlap it.
    for (const index of [1, 2, 0]) niche(brush, index, middle, centre);
    const beam = () => {
      brush.beginPath();
      brush.rect(0, 0, width, 46);
    };
    raised(brush, beam, '#4A1E12', 12, 5);
    wood(brush, beam, 0, 0, width, 46, '#5A2A1A');
    brush.strokeStyle = fade(GOLD, 0.7);
    brush.lineWidth = 2.2;
    // Curls are set in mirrored pairs from both ends and stop 40 short of the middle, leaving room
    // for the moon. At 1140 wide the left row runs from 44 to 512, ten on each side.
    for (let x = 44; x < middle - 40; x += 52)
      for (const at of [x, width - x]) {
        curl(brush, at, 23, 11, 1.6, 0, at > middle);
        brush.stroke();
      }
    brush.fillStyle = gold(brush, 0, 40, width, 4);
    brush.fillRect(0, 42, width, 3);
    steps(brush, middle, centre, height);
    brush.restore();
    // These hang over the side windows, whose x they repeat, and are painted after the clip is
    // lifted. The tassel goes first so that the lantern lies over it.
    for (const x of [-362, 362]) {
      tassel(brush, middle + x, 84, 26);
      lantern(brush, middle + x, 62, 26);
    }
    // The moon under which they fought.
    brush.fillStyle = glow(brush, middle, 34, 62, fade('#FFF2C0', 0.7), fade('#FFD98A', 0));
    // The rectangle just holds the glow: 62 to both sides, and down to 34 + 62 = 96.
    brush.fillRect(middle - 62, 0, 124, 96);
    brush.fillStyle = glow(brush, middle - 6, 28, 34, '#FFFFFF', '#FFF2CC', '#E8C87A');
    brush.beginPath();
    brush.arc(middle, 34, 27, 0, Math.PI * 2);
    brush.fill();
    ring(brush, middle, 34, 28, 5);
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    goldLine(brush, 8, 8, width - 16, height - 18, 14, 2);
  });

/** The place of whoever fights tonight: a lantern throws its light on an empty stage. */
export const fightStand = (width: number, height: number): Picture =>
  picture('nightpeak/stand', width, height, (brush) => {
    const middle = width / 2;
    const shape = () => scoop(brush, 3, 3, width - 6, height - 8, 12);
    raised(brush, shape, '#1A1430', 8, 4);
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, 0, height, '#1C2350', '#3A3A74', '#6A4A6A', '#3A1B24');
    brush.fillRect(0, 0, width, height);
    // The beam opens from 52 wide under the lantern to 84 percent of the width at the bottom.
    const light = () => {
      brush.beginPath();
      brush.moveTo(middle - 26, 40);
      brush.lineTo(middle + 26, 40);
      brush.lineTo(middle + width * 0.42, height);
      brush.lineTo(middle - width * 0.42, height);
      brush.closePath();
    };
    brush.fillStyle = blend(brush, 0, 40, 0, height, fade('#FFE2A0', 0.6), fade('#FFC870', 0.22), fade('#FFB050', 0.05));
    light();
    brush.fill();
    const floor = () => {
      brush.beginPath();
      brush.rect(0, height - 66, width, 70);
    };
    // The floor hides the lower end of the beam, which is why a pool of light is added on top of
    // it below.
    wood(brush, floor, 0, height - 66, width, 70, '#6A3622');
    brush.fillStyle = gold(brush, 0, height - 68, width, 4);
    brush.fillRect(0, height - 68, width, 2.6);
    brush.save();
    brush.translate(middle, height - 40);
    // Squashing the canvas turns the round glow into a flat ellipse lying on the boards: at a
    // width of 400 it reaches 176 sideways but about 39 up and down.
    brush.scale(1, 0.22);
    brush.fillStyle = glow(brush, 0, 0, width * 0.44, fade('#FFE8B0', 0.8), fade('#FFB860', 0));
    brush.fillRect(-middle, -middle, width, width);
    brush.restore();
    brush.strokeStyle = fade('#FFE7A8', 0.18);
    brush.lineWidth = 2.2;
    for (const side of [-1, 1]) {
      curl(brush, middle + side * width * 0.38, 74, 24, 1.7, 0, side > 0);
      brush.stroke();
    }
    grain(brush, 'paper', width, height, 0.5);
    // Its centre is above the picture's edge, so the frame's clip cuts it and it seems to hang
    // from beyond.
    lantern(brush, middle, -6, 24);
    brush.restore();
    brush.lineWidth = 2.2;
    brush.strokeStyle = INK;
    shape();
    brush.stroke();
    goldLine(brush, 7, 7, width - 14, height - 16, 10, 2);
  });

/** The outcome of a bout, brushed on silk: red for the one who rises, grey for the one who stays. */
export function verdict(hasWon: boolean): Picture {
  const text = hasWon ? '晋升成功' : '晋升失败';
  const font = fontOf(FONT_BRUSH, 54);
  const [width, height] = [470, 120];
  const [light, base, deep] = hasWon ? ['#F06A40', '#C8321E', '#7E160E'] : ['#8E8A94', '#5E5A68', '#33303C'];
  // The font and the text are listed beside the picture's own fields, so they can be read without
  // painting it. They must stay the same as those used in the painting.
  return {
    ...picture(`nightpeak/verdict${hasWon}`, width, height, (brush) => {
      const tail = (side: number) => {
        // A tail starts 150 from the middle, at 385 on the right, while the band reaches 422. The
        // tails are painted first, so the band hides their inner ends.
        const x = width / 2 + side * 150;
        brush.beginPath();
        brush.moveTo(x, 40);
        brush.lineTo(x + side * 78, 40);
        // This corner is set back from the two at 78, which cuts the swallowtail.
        brush.lineTo(x + side * 58, 68);
        brush.lineTo(x + side * 78, 96);
        brush.lineTo(x, 96);
        brush.closePath();
      };
      for (const side of [-1, 1]) {
        raised(brush, () => tail(side), deep, 6, 3);
        brush.lineWidth = 2;
        brush.strokeStyle = INK;
        tail(side);
        brush.stroke();
      }
      const band = () => scoop(brush, 48, 18, width - 96, 70, 12);
      raised(brush, band, blend(brush, 0, 18, 0, 88, light, base, deep), 8, 4);
      brush.lineWidth = 2.2;
      brush.strokeStyle = INK;
      band();
      brush.stroke();
      goldLine(brush, 54, 24, width - 108, 58, 10, 2);
      brush.font = font;
      brush.textAlign = 'center';
      brush.lineJoin = 'round';
      brush.lineWidth = 7;
      brush.strokeStyle = INK;
      // The outline goes under the fill, which covers its inner half and leaves about 3.5 of ink
      // round the characters. Round joins keep sharp corners from growing spikes.
      brush.strokeText(text, width / 2, 72);
      brush.fillStyle = blend(brush, 0, 26, 0, 78, '#FFFBE8', hasWon ? '#FFD470' : '#D8D2DC');
      brush.fillText(text, width / 2, 72);
    }),
    texts: [{ font, text }],
  };
}

export const GREAT_LANTERN = { width: 220, height: 230 } as const;
/** Hangs over the middle of the street; on its paper stands how many fights were won in a row. */
export const greatLantern = (): Picture =>
  picture('nightpeak/greatlantern', GREAT_LANTERN.width, GREAT_LANTERN.height, (brush) => {
    // Centre and radii of the paper body, which spans 42 to 166; the cord, caps and tassels are
    // placed from them.
    const [x, y, rx, ry] = [110, 104, 66, 62];
    brush.fillStyle = glow(brush, x, y, 110, fade('#FFB050', 0.75), fade('#FF8A3A', 0.28), fade('#FF8A3A', 0));
    brush.fillRect(0, 0, GREAT_LANTERN.width, GREAT_LANTERN.height);
    brush.strokeStyle = INK;
    brush.lineWidth = 2.4;
    brush.beginPath();
    brush.moveTo(x, 0);
    brush.lineTo(x, y - ry);
    brush.stroke();
    brush.fillStyle = glow(brush, x, y + 8, rx * 1.1, '#FFF0A8', '#FFB04E', '#E8502A', '#B8301E');
    brush.beginPath();
    brush.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
    brush.strokeStyle = fade('#8A1E14', 0.42);
    brush.lineWidth = 1.8;
    // Ellipses of equal height but shrinking width meet at the top and bottom, and so look like
    // ribs round a globe.
    for (const share of [0.82, 0.5, 0.17]) {
      brush.beginPath();
      brush.ellipse(x, y, rx * share, ry, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    // The caps cover 35 to 48 and 160 to 173, closing over both ends of the body.
    for (const top of [y - ry - 7, y + ry - 6]) {
      brush.fillStyle = gold(brush, x - 30, top, 60, 13);
      brush.beginPath();
      brush.roundRect(x - 30, top, 60, 13, 4);
      brush.fill();
      brush.stroke();
    }
    for (const dx of [-16, 0, 16]) {
      brush.fillStyle = '#D8402A';
      brush.beginPath();
      // The strips begin at 173, where the lower cap ends. The middle one is 40 long and the outer
      // ones 30.4, so the lowest ends at 213 of 230.
      brush.rect(x + dx - 3.4, y + ry + 7, 6.8, 40 - Math.abs(dx) * 0.6);
      brush.fill();
      brush.stroke();
    }
  });
