/*
 * Paints the eight schools, one function each, and returns the lights that belong to them. Such a
 * function lays down a building from the shared scenery, then adds its emblem out of solid, line
 * and place, mostly from back to front, since whatever comes later covers what is there. All
 * positions are offsets from the foot point passed in, and the building is often moved aside to
 * leave room for the emblem. The lights come from the building, with those of flames, ovens or
 * lanterns added where there are any. HOUSES and SCHOOL_COLOURS are matched by position, so their
 * orders must stay the same.
 */
import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_LIGHT, INK, LIT, mix } from '../brush';
import { glow } from '../kit/surface';
import { building, flag, lantern } from '../scenery/building';
import type { Light } from '../scenery/stage';
import { place, shadow, solid, upright } from '../scenery/things';

/** Draws a school with the middle of its foot at (x, y), some 230 wide and 210 high, and gives back its lights. */
type House = (brush: Brush, x: number, y: number) => Light[];

/**
 * The counterpart of solid for open strokes: the path is begun here and trace just adds to it.
 * Calling it twice with the same trace, first wide in ink and then narrower in a colour, gives a
 * bar with a dark rim.
 */
const line = (brush: Brush, colour: string, width: number, trace: () => void) => {
  brush.strokeStyle = colour;
  brush.lineWidth = width;
  brush.lineCap = 'round';
  brush.lineJoin = 'round';
  brush.beginPath();
  trace();
  brush.stroke();
};

/** Smoke, steam or wind: a few curls that rise and fade. */
function smoke(brush: Brush, x: number, y: number, size: number, colour = '#FFF8E4'): void {
  // Going up, the curls swing from side to side, grow, thin out and fade from 0.85 to 0.31. With a
  // size of 34 the last one sits about 63 above the first, which is the headroom to allow for.
  for (let i = 0; i < 4; i++) {
    brush.strokeStyle = fade(colour, 0.85 - i * 0.18);
    brush.lineWidth = size * (0.16 - i * 0.02);
    brush.lineCap = 'round';
    curl(brush, x + (i % 2 ? 1 : -1) * size * 0.22, y - i * size * 0.62, size * (0.24 + i * 0.07), 1.3, i, i % 2 === 0);
    brush.stroke();
  }
}

/** The wick: one room, one mat, one flame that doesn't move. */
const wick: House = (brush, x, y) => {
  const lights = building(brush, { x: x - 22, y, wall: 112, roof: 'grey', timber: '#8A6A4A', rise: 46, bays: 3 });
  // top is the upper end of the candle, and the wax, glow, flame and light are all measured from
  // it. The wax is 68 high and so ends at y - 6, slightly inside the base that begins at y - 8.
  const [cx, top] = [x + 78, y - 74];
  shadow(brush, cx, y + 6, 30);
  solid(brush, upright(brush, y - 14, y + 8, '#B8AC98', '#7A6E5C'), () => brush.rect(cx - 26, y - 8, 52, 15));
  solid(brush, upright(brush, top, y, '#FFF6DC', '#D8BC8A'), () => brush.roundRect(cx - 17, top, 34, 68, 5));
  line(brush, fade('#FFFDF0', 0.9), 5, () => {
    brush.moveTo(cx - 12, top + 4);
    brush.lineTo(cx - 12, top + 20);
    brush.moveTo(cx + 11, top + 4);
    brush.lineTo(cx + 11, top + 14);
  });
  brush.fillStyle = glow(brush, cx, top - 22, 64, fade('#FFD878', 0.8), fade('#FFD878', 0.25), fade('#FFD878', 0));
  // The square is centred on the glow at top - 22 and reaches 70 to each side, a little more than
  // the 64 given to the glow.
  brush.fillRect(cx - 70, top - 92, 140, 140);
  for (const [size, colour] of [
    [1, '#E8582A'],
    [0.72, '#F8A83A'],
    [0.44, '#FFF0A8'],
  ] as const)
    solid(
      brush,
      colour,
      () => {
        // Size scales the flame about its foot at top, so the three nested flames stand on the
        // same spot.
        brush.moveTo(cx, top);
        brush.bezierCurveTo(cx - 22 * size, top - 14 * size, cx - 8 * size, top - 32 * size, cx, top - 54 * size);
        brush.bezierCurveTo(cx + 8 * size, top - 32 * size, cx + 22 * size, top - 14 * size, cx, top);
      },
      size === 1 ? 1.5 : 0.01,
    );
  return [...lights, { x: cx, y: top - 20, w: 9, h: 16, round: true }];
};

/** The oil: bitter herbs on the roof, a great burner in the yard. */
const oil: House = (brush, x, y) => {
  const lights = building(brush, {
    x: x + 24,
    y,
    wall: 116,
    roof: 'green',
    timber: '#7A5A3A',
    rise: 48,
    bays: 3,
    lanterns: true,
  });
  const cx = x - 76;
  shadow(brush, cx, y + 6, 40);
  for (const leg of [-24, 0, 24]) solid(brush, '#6A4A2A', () => brush.rect(cx + leg - 4, y - 16, 8, 22));
  solid(brush, upright(brush, y - 60, y - 10, '#C89A54', '#5E3A1C'), () => {
    brush.moveTo(cx - 34, y - 52);
    brush.bezierCurveTo(cx - 44, y - 10, cx + 44, y - 10, cx + 34, y - 52);
    brush.closePath();
  });
  // The rim goes over the straight upper edge of the bowl at y - 52 and hides it.
  solid(brush, '#E0B060', () => brush.roundRect(cx - 38, y - 58, 76, 9, 4));
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 2.2;
  curl(brush, cx, y - 36, 9, 1.7);
  brush.stroke();
  smoke(brush, cx, y - 76, 34);
  // place gets finished coordinates here, not offsets from the house. The fixed seed gives the
  // bush the same seed at each painting.
  place(brush, 'oil', [
    ['bush', x + 100, y + 10, 44, '#E8E0A0'],
    ['jars', x - 20, y + 8, 30],
  ]);
  return lights;
};

/**
 * The dome takes its panes from this list by index, so it must keep at least five colours. The
 * first three also serve for the hanging glass.
 */
const GLASS = ['#E8583A', '#F0B43A', '#5DB06A', '#3E8FD0', '#A45BD0'] as const;
/** The glass: whatever has blown up here shines in every colour. */
const glass: House = (brush, x, y) => {
  const lights = building(brush, { x: x - 14, y, wall: 124, roof: 'blue', timber: '#4A6A7A', rise: 42, bays: 3 });
  // A dome of panes, of which one is always missing.
  const [cx, cy, r] = [x - 14, y - 96, 34];
  for (let i = 0; i < 5; i++) {
    // Angles from π to 2π are the upper half of the circle, because y grows downwards. Five panes
    // take 36 degrees each; pane 3, from 288 to 324 degrees, is the dark gap.
    const [from, to] = [Math.PI + (i * Math.PI) / 5, Math.PI + ((i + 1) * Math.PI) / 5];
    solid(brush, i === 3 ? '#2E3A4A' : mix(GLASS[i], '#FFF8DC', 0.25), () => {
      brush.moveTo(cx, cy);
      brush.arc(cx, cy, r, from, to);
      brush.closePath();
    });
  }
  solid(brush, GOLD, () => brush.roundRect(cx - r - 6, cy - 2, r * 2 + 12, 7, 3));
  // The result is kept because the furnace returns a light, which has to join those of the
  // building.
  const oven = place(brush, 'glass', [['furnace', x + 80, y + 8, 62]]);
  smoke(brush, x + 80, y - 74, 30, '#E4E0E8');
  line(brush, INK, 1.6, () => {
    brush.moveTo(x - 118, y - 70);
    brush.quadraticCurveTo(x - 96, y - 56, x - 70, y - 66);
  });
  for (const [i, colour] of GLASS.slice(0, 3).entries())
    solid(brush, upright(brush, y - 62, y - 36, mix(colour, '#FFFFFF', 0.55), colour), () =>
      brush.ellipse(x - 112 + i * 18, y - 50 + (i === 1 ? 5 : 0), 7, 10, 0, 0, Math.PI * 2),
    );
  // The post goes last so that it covers the left end of the string at x - 118.
  solid(brush, '#5A3A2A', () => brush.rect(x - 121, y - 76, 5, 84));
  return [...lights, ...oven];
};

/** The frame: whoever stands under the weight long enough becomes a pillar. */
const frame: House = (brush, x, y) => {
  // The wall has a place call of its own, ahead of the building, because it must lie behind it.
  // The drum is placed at the end for the opposite reason.
  place(brush, 'frame', [['wall', x, y - 4, 226, '#8A8078']]);
  const lights = building(brush, {
    x,
    y: y - 10,
    wall: 96,
    roof: 'grey',
    floors: 2,
    taper: 0.82,
    high: 40,
    rise: 34,
    timber: '#4A3A3A',
    bays: 3,
  });
  for (const side of [-1, 1]) flag(brush, x + side * 92, y - 34, 92, '#4A3A3A', side < 0);
  // The weight that nobody has put down yet.
  const cx = x + 76;
  shadow(brush, cx, y + 10, 34);
  // The same bar is drawn twice, 9 wide in ink and 5 wide in grey, which leaves a rim of 2 on
  // either side. The discs follow so that they lie over the bar.
  line(brush, INK, 9, () => {
    brush.moveTo(cx - 34, y - 8);
    brush.lineTo(cx + 34, y - 8);
  });
  line(brush, '#A8A098', 5, () => {
    brush.moveTo(cx - 34, y - 8);
    brush.lineTo(cx + 34, y - 8);
  });
  for (const side of [-1, 1])
    solid(brush, upright(brush, y - 26, y + 10, '#9A948C', '#3A3230'), () =>
      brush.ellipse(cx + side * 28, y - 8, 9, 18, 0, 0, Math.PI * 2),
    );
  place(brush, 'framedrum', [['drum', x - 74, y + 10, 52]]);
  return lights;
};

/** A painted face on a stick. */
function mask(brush: Brush, x: number, y: number, size: number, colour: string, smiles: boolean): void {
  // The stick comes first so that the face hides its upper end. y is the middle of the face: with
  // size 23 at y - 44, the stick of 43.7 reaches almost exactly to the ground.
  solid(brush, '#5A3A2A', () => brush.rect(x - 2.5, y, 5, size * 1.9));
  solid(brush, upright(brush, y - size, y + size, mix(colour, '#FFF4DC', 0.35), colour), () => {
    brush.moveTo(x - size * 0.8, y - size * 0.7);
    brush.quadraticCurveTo(x, y - size * 1.25, x + size * 0.8, y - size * 0.7);
    brush.bezierCurveTo(x + size * 0.95, y + size * 0.4, x + size * 0.3, y + size, x, y + size * 1.05);
    brush.bezierCurveTo(x - size * 0.3, y + size, x - size * 0.95, y + size * 0.4, x - size * 0.8, y - size * 0.7);
  });
  for (const side of [-1, 1])
    solid(
      brush,
      LIT,
      () => brush.ellipse(x + side * size * 0.36, y - size * 0.18, size * 0.2, size * 0.11, side * 0.25, 0, Math.PI * 2),
      1,
    );
  // With y growing downwards, the angles from 0.3 to π - 0.3 trace the lower part of the circle, a
  // smile. The other pair traces the upper part, a frown, and its centre is set lower to keep the
  // mouth below the eyes.
  line(brush, INK, 2, () =>
    brush.arc(x, y + size * (smiles ? 0.3 : 0.78), size * 0.34, smiles ? 0.3 : Math.PI + 0.3, smiles ? Math.PI - 0.3 : -0.3),
  );
}
/** The shadow: a stage where nobody is who he was yesterday. */
const faces: House = (brush, x, y) => {
  shadow(brush, x, y + 6, 118);
  const lights = building(brush, {
    x,
    y: y - 6,
    wall: 138,
    roof: 'plum',
    timber: '#8A3A5A',
    high: 58,
    rise: 46,
    bays: 3,
    lanterns: true,
  });
  // The curtain is half open.
  for (const side of [-1, 1])
    solid(brush, upright(brush, y - 78, y - 18, '#C86A9A', '#6A2A56'), () => {
      // side mirrors the two halves. They leave a gap of 24 at the top and 104 at the bottom,
      // through which the building behind shows.
      brush.moveTo(x + side * 66, y - 76);
      brush.lineTo(x + side * 12, y - 76);
      brush.quadraticCurveTo(x + side * 22, y - 40, x + side * 52, y - 20);
      brush.lineTo(x + side * 66, y - 20);
      brush.closePath();
    });
  mask(brush, x - 100, y - 44, 23, '#D8402A', true);
  mask(brush, x + 102, y - 38, 21, '#3F78A4', false);
  return lights;
};

/** The hours: a tower above a staircase of pots, from which time drips. */
const hours: House = (brush, x, y) => {
  const lights = building(brush, {
    x: x - 30,
    y,
    wall: 82,
    roof: 'blue',
    floors: 3,
    taper: 0.86,
    high: 32,
    rise: 30,
    timber: '#4A5A8A',
    pearl: true,
    bays: 3,
  });
  for (const [i, high] of [70, 44, 18].entries()) {
    const cx = x + 38 + i * 32;
    // The heights drop by 26 per step, but the top moves down by as much as the block gets
    // shorter, so all three blocks end at y + 8.
    solid(brush, '#7A6A5A', () => brush.rect(cx - 13, y - high + 8, 26, high));
    solid(brush, upright(brush, y - high - 22, y - high + 10, '#E0B468', '#8A5A24'), () => {
      brush.moveTo(cx - 17, y - high - 20);
      brush.lineTo(cx + 17, y - high - 20);
      brush.lineTo(cx + 12, y - high + 10);
      brush.lineTo(cx - 12, y - high + 10);
      brush.closePath();
    });
    solid(brush, '#8FD0DC', () => brush.ellipse(cx, y - high - 20, 16, 4, 0, 0, Math.PI * 2));
    // The last pot has nothing to pour into. The stream ends at the height of the next rim: from
    // the first pot, 70 high, it falls to y - 64, and the second, 44 high, has its rim 20 above
    // that, also y - 64. The next pot is painted afterwards and covers the end of the stream.
    if (i < 2)
      line(brush, '#9FDCE8', 2.6, () => {
        brush.moveTo(cx + 14, y - high - 4);
        brush.quadraticCurveTo(cx + 28, y - high - 2, cx + 30, y - high + 6);
      });
  }
  return lights;
};

/** The accounts: a scale as high as the house, and still something is missing. */
const scales: House = (brush, x, y) => {
  const lights = building(brush, { x: x - 28, y, wall: 118, roof: 'gold', timber: '#9A4A2A', rise: 46, bays: 3 });
  const [cx, top] = [x + 76, y - 138];
  shadow(brush, cx, y + 8, 34);
  solid(brush, '#7A4A24', () => {
    brush.moveTo(cx - 24, y + 6);
    brush.lineTo(cx - 5, y - 14);
    brush.lineTo(cx - 4, top);
    brush.lineTo(cx + 4, top);
    brush.lineTo(cx + 5, y - 14);
    brush.lineTo(cx + 24, y + 6);
    brush.closePath();
  });
  // The beam, the strings and the pans all start from these two points, so changing the tilt here
  // moves everything along. The left end hangs 12 lower, and the middle of the beam falls at top +
  // 8, where the red pivot sits.
  const ends = [
    [cx - 42, top + 14],
    [cx + 42, top + 2],
  ] as const;
  for (const [colour, width] of [
    [INK, 8],
    [GOLD, 5],
  ] as const)
    line(brush, colour, width, () => {
      brush.moveTo(...ends[0]);
      brush.lineTo(...ends[1]);
    });
  solid(brush, '#D8402A', () => brush.arc(cx, top + 8, 7, 0, Math.PI * 2));
  for (const [ex, ey] of ends) {
    line(brush, INK, 1.4, () => {
      brush.moveTo(ex - 18, ey + 50);
      brush.lineTo(ex, ey);
      brush.lineTo(ex + 18, ey + 50);
    });
    solid(brush, upright(brush, ey + 48, ey + 64, '#FFDC86', '#B07420'), () => {
      brush.moveTo(ex - 22, ey + 50);
      brush.quadraticCurveTo(ex, ey + 72, ex + 22, ey + 50);
      brush.closePath();
    });
  }
  return lights;
};

/** The wind screen: curtains, kites, and people who prefer the roof. */
const wind: House = (brush, x, y) => {
  const lights = building(brush, { x, y, wall: 104, roof: 'red', floors: 2, taper: 0.78, rise: 34, timber: '#B84A2C', bays: 3 });
  for (const [i, dx] of [-104, -76, 80, 108].entries()) {
    // Odd curtains hang 12 lower. The pole's length is worked out from top, so it ends at y + 4
    // for high and low ones alike.
    const [px, top] = [x + dx, y - 92 + (i % 2) * 12];
    solid(brush, '#6A3A24', () => brush.rect(px - 2.5, top - 6, 5, y - top + 10));
    solid(brush, upright(brush, top, top + 66, '#FFF6E0', i % 2 ? '#F0A890' : '#E8583A'), () => {
      brush.moveTo(px, top);
      brush.bezierCurveTo(px + 14, top - 8, px + 24, top + 8, px + 34, top);
      brush.bezierCurveTo(px + 22, top + 26, px + 42, top + 44, px + 28, top + 64);
      brush.bezierCurveTo(px + 18, top + 54, px + 10, top + 68, px, top + 58);
      brush.closePath();
    });
  }
  place(brush, 'wind', [['kite', x + 66, y - 168, 30, '#D8402A']]);
  // The lantern is painted and its light added in one step, straight into the array that building
  // returned.
  lights.push(lantern(brush, x - 56, y - 64, 7));
  return lights;
};

/** By their numbers, from 1. */
export const HOUSES: readonly House[] = [wick, oil, glass, frame, faces, hours, scales, wind];

/** The colour of each school. */
export const SCHOOL_COLOURS = ['#CDBB94', '#4E8A4A', '#3C8FA8', '#6A5A5A', '#8A4A86', '#4A63A8', '#C08A2C', '#CF3A20'] as const;
