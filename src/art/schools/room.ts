/*
 * Builds the room of a school as a stack of layers: wall with bookcases and moon window, floor
 * with mat, pillars, falling light, paper and drifting dust. The ground picks an Hour, whose
 * colours run through all the painters, while the school picks the house in the window.
 * Coordinates have x = 0 in the middle of the room and y = 0 at the top; window, floor and seat
 * are shared constants, so the light meets both the window and the mat.
 */
import type { Brush } from '../../engine/picture';
import { curl, dice, fade, GOLD, INK, mix } from '../brush';
import { floor, pillar } from '../scenery/interior';
import { disc, ridge, wash } from '../scenery/nature';
import { HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';
import { place, type Thing } from '../scenery/things';
import { HOUSES } from './houses';

/** A school from within: a moon window with the school's own house in it, and the light that falls from there onto a mat. */

interface Hour {
  readonly wall: readonly [string, string];
  readonly sky: readonly string[];
  readonly hills: readonly [string, string, string];
  readonly land: readonly [string, string];
  /**
   * Tints the shaft of light, its pool on the mat and the dust.
   */
  readonly light: string;
  readonly timber: string;
  readonly boards: readonly [string, string];
  readonly mat: string;
  /**
   * Stands in room coordinates, not in those of the window. The feet lie outside the circle, as
   * with the pine at -128, 384, about 190 from the centre against a radius of 178, so the window
   * cuts them off.
   */
  readonly view: readonly Thing[];
  /**
   * Changes the disc's colours, sets the hills as far ones, weakens the shaft of light and is
   * handed on to the paper.
   */
  readonly night?: boolean;
}
/** By the kind of ground: cream noon, green morning, blue night, red dusk. */
const HOURS: readonly Hour[] = [
  {
    wall: ['#F6E8C4', '#D9B47C'],
    sky: ['#8FC4C0', '#D8E2C0', '#FBEFC8'],
    hills: ['#5E9A9A', '#A4C2A4', '#EEE2B4'],
    land: ['#DDE0A4', '#A9C088'],
    light: '#FFF6CC',
    timber: '#7A4A2E',
    boards: ['#A8704A', '#5A3222'],
    mat: '#D8C07A',
    view: [['pine', -128, 384, 176]],
  },
  {
    wall: ['#E6EFCC', '#A4BC88'],
    sky: ['#9CC8A8', '#D0E4BC', '#F2F2CC'],
    hills: ['#5F9A80', '#A4C8A0', '#E4ECC4'],
    land: ['#CFE0A0', '#8FB47C'],
    light: '#FAFFD4',
    timber: '#4E5A34',
    boards: ['#8E7A50', '#3E3A26'],
    mat: '#B8C478',
    view: [['bamboo', -126, 392, 230]],
  },
  {
    wall: ['#48588E', '#1E2650'],
    sky: ['#10163C', '#28346E', '#6A78B0'],
    hills: ['#2A3868', '#46568C', '#7886B4'],
    land: ['#5A6A94', '#34406A'],
    light: '#CFDCFF',
    timber: '#2E2A50',
    boards: ['#4A4470', '#1C1A3A'],
    mat: '#6A74A8',
    view: [['standlamp', -122, 388, 76]],
    night: true,
  },
  {
    wall: ['#F6C8A4', '#B4603E'],
    sky: ['#B8402E', '#EE8A4C', '#FBD294'],
    hills: ['#8A4A4A', '#C87A58', '#F2B880'],
    land: ['#E2B078', '#B07A4E'],
    light: '#FFE0A0',
    timber: '#7A2A20',
    boards: ['#A85A3A', '#4A1C16'],
    mat: '#E0A064',
    view: [['plum', -126, 388, 160]],
  },
];
/**
 * The circle ends at y = 422 and its frame at 441, both above the floor line of 468.
 */
const WINDOW = { x: 0, y: 244, r: 178 };
const FLOOR = 468;
/** Where the guest sits. */
const SEAT = { y: 576, rx: 330, ry: 62 };

function moonWindow(brush: Brush, school: number, hour: Hour): void {
  const { x, y, r } = WINDOW;
  brush.save();
  brush.beginPath();
  brush.arc(x, y, r, 0, Math.PI * 2);
  // Keeps sky, hills, land, house and plant inside the circle. They are painted from far to near,
  // so their order matters.
  brush.clip();
  wash(brush, x - r, y - r, r * 2, r * 2, hour.sky);
  disc(brush, x + 96, y - 96, 26, hour.night ? '#FFF6D2' : '#FFF4CC', hour.night ? '#E8DCB0' : '#F8C880', 4);
  ridge(brush, {
    seed: `schoolview${school}`,
    peaks: [
      [x - 130, 130, 120],
      [x + 20, 90, 130],
      [x + 150, 150, 120],
    ],
    foot: y + 120,
    colours: hour.hills,
    near: !hour.night,
  });
  wash(brush, x - r, y + 106, r * 2, 80, hour.land);
  // The move and the enlargement are for the house alone; the plant after it is placed in room
  // coordinates again.
  brush.save();
  brush.translate(x, y + 136);
  brush.scale(1.18, 1.18);
  HOUSES[school - 1]?.(brush, 0, 0);
  brush.restore();
  place(brush, `schoolview${school}`, hour.view);
  // Lifts the clip before the frame is drawn, which lies mostly outside the circle. The widest
  // ring covers radii 171 to 197 and so hides the cut edge at 178.
  brush.restore();
  for (const [width, colour] of [
    [26, INK],
    [21, hour.timber],
    [9, mix(hour.timber, '#FFD8A0', 0.36)],
    [3, GOLD],
  ] as const) {
    // From wide to narrow, so that each ring leaves a rim of the one below it on both sides.
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    brush.beginPath();
    brush.arc(x, y, r + 6, 0, Math.PI * 2);
    brush.stroke();
  }
}

/** What is written is rolled up and put away; there is always more of it. */
function bookcase(brush: Brush, x: number, { timber }: Hour): void {
  const [wide, top, rows] = [176, 150, 4];
  // Four shelves share the height from 150 to 476, which gives 81.5 for each.
  const high = (FLOOR + 8 - top) / rows;
  brush.strokeStyle = INK;
  brush.lineWidth = 2;
  brush.fillStyle = mix(timber, '#1A0A08', 0.45);
  brush.fillRect(x - wide / 2, top, wide, FLOOR + 8 - top);
  brush.strokeRect(x - wide / 2, top, wide, FLOOR + 8 - top);
  // The seed holds the place, so the bookcases of one room are filled from different seeds.
  const roll = dice(`bookcase${x}`);
  const bindings = ['#C8503A', '#3E7C8A', '#D8A848', '#6A8A4E', '#EADBB4', '#7A5A8A'];
  for (let row = 0; row < rows; row++) {
    const shelf = top + (row + 1) * high;
    // The step is taken at the end of the body, since it depends on what was put there. Stopping
    // 24 before the side leaves room for the thickest book, which stays under 19.
    for (let at = x - wide / 2 + 10; at < x + wide / 2 - 24; ) {
      const scroll = roll() < 0.4;
      const thick = scroll ? 16 : 10 + roll() * 9;
      // Between half and about three quarters of the shelf's height, at most some 60 of 81.5, so
      // no book touches the shelf above.
      const tall = high * (0.5 + roll() * 0.24);
      brush.fillStyle = bindings[Math.floor(roll() * bindings.length)];
      brush.lineWidth = 1.3;
      brush.beginPath();
      if (scroll) brush.arc(at + 8, shelf - 13, 8, 0, Math.PI * 2);
      else brush.rect(at, shelf - 4 - tall, thick, tall);
      brush.fill();
      brush.stroke();
      if (scroll) {
        curl(brush, at + 8, shelf - 13, 5, 1.4);
        brush.stroke();
      }
      at += thick + 2 + (roll() < 0.2 ? 12 : 0);
    }
    // The board comes after the books and covers their lower ends, which reach 1 below its upper
    // edge.
    brush.fillStyle = timber;
    brush.lineWidth = 1.8;
    brush.beginPath();
    brush.rect(x - wide / 2 - 5, shelf - 5, wide + 10, 9);
    brush.fill();
    brush.stroke();
  }
}

function mat(brush: Brush, hour: Hour): void {
  const [top, foot] = [490, 690];
  // The border first, then the mat drawn in by 16. The foot is wider than the top, 440 against 330
  // to each side, which lays the mat flat in perspective.
  for (const [inset, colour] of [
    [0, mix(hour.timber, '#2A0A08', 0.2)],
    [16, hour.mat],
  ] as const) {
    brush.fillStyle = colour;
    brush.strokeStyle = INK;
    brush.lineWidth = 1.8;
    brush.beginPath();
    brush.moveTo(-330 + inset, top + inset * 0.4);
    brush.lineTo(330 - inset, top + inset * 0.4);
    brush.lineTo(440 - inset * 1.4, foot - inset * 0.6);
    brush.lineTo(-440 + inset * 1.4, foot - inset * 0.6);
    brush.closePath();
    brush.fill();
    brush.stroke();
  }
  brush.strokeStyle = fade(mix(hour.mat, '#3A2A10', 0.5), 0.3);
  brush.lineWidth = 1;
  brush.beginPath();
  for (let y = top + 14; y < foot - 12; y += 7) {
    // The weave widens with the mat: half a line measures about 325 at y = 504 and about 413 at y
    // = 672.
    const half = 318 + ((y - top) / (foot - top)) * 104;
    brush.moveTo(-half, y);
    brush.lineTo(half, y);
  }
  brush.stroke();
}

/** Falls through the window onto the mat. */
function light(brush: Brush, { light: tone, night }: Hour): void {
  const shaft = brush.createLinearGradient(0, WINDOW.y, 0, SEAT.y);
  shaft.addColorStop(0, fade(tone, night ? 0.3 : 0.42));
  shaft.addColorStop(1, fade(tone, 0.12));
  brush.fillStyle = shaft;
  brush.beginPath();
  brush.moveTo(-150, WINDOW.y + 70);
  brush.lineTo(150, WINDOW.y + 70);
  brush.lineTo(SEAT.rx * 0.82, SEAT.y);
  // From the right end of the seat's ellipse along its lower half to the left end; closing the
  // path then leads back up to the window.
  brush.ellipse(0, SEAT.y, SEAT.rx * 0.82, SEAT.ry * 0.82, 0, 0, Math.PI);
  brush.closePath();
  brush.fill();
  brush.save();
  brush.translate(0, SEAT.y);
  // Flattens a round gradient into the seat's ellipse: the radius of 330 becomes 62 in height. The
  // brush has to be moved to the centre first, or the scale would shift it.
  brush.scale(1, SEAT.ry / SEAT.rx);
  const pool = brush.createRadialGradient(0, 0, 20, 0, 0, SEAT.rx);
  pool.addColorStop(0, fade(tone, 0.8));
  pool.addColorStop(0.7, fade(tone, 0.34));
  pool.addColorStop(1, fade(tone, 0));
  brush.fillStyle = pool;
  brush.fillRect(-SEAT.rx, -SEAT.rx, SEAT.rx * 2, SEAT.rx * 2);
  brush.restore();
}

export function roomScenery(school = 1, ground = 1): Scenery {
  const scene = `schoolroom${school}ground${ground}`;
  // An unknown ground falls back to the first hour, and a school without a house leaves the
  // window's landscape without one.
  const hour = HOURS[ground - 1] ?? HOURS[0];
  const wall = (brush: Brush) => {
    wash(brush, -WIDTH / 2, 0, WIDTH, FLOOR + 6, [...hour.wall]);
    brush.strokeStyle = fade(hour.timber, 0.13);
    brush.lineWidth = 3;
    for (let i = 0; i < 40; i++) {
      curl(brush, -800 + (i % 20) * 84, 120 + Math.floor(i / 20) * 190 + (i % 2) * 60, 16, 1.6, i, i % 2 > 0);
      brush.stroke();
    }
    for (const x of [-386, 386, -720, 720]) bookcase(brush, x, hour);
    moonWindow(brush, school, hour);
    wash(brush, -WIDTH / 2, FLOOR - 12, WIDTH, 16, [mix(hour.timber, '#FFD8A0', 0.2), mix(hour.timber, '#1A0808', 0.4)]);
  };
  const room = (brush: Brush) => {
    floor(brush, FLOOR, ...hour.boards);
    mat(brush, hour);
  };
  const dust = (brush: Brush) => {
    const roll = dice('schooldust');
    // Specks stay within 200 to either side and between y = 250 and 560. With a radius below 3
    // they fit the sheet, which runs from -220 to 220 and from 240 to 570.
    for (let i = 0; i < 46; i++) {
      brush.fillStyle = fade(hour.light, 0.35 + roll() * 0.6);
      brush.beginPath();
      brush.arc((roll() - 0.5) * 400, 250 + roll() * 310, 1 + roll() * 2, 0, Math.PI * 2);
      brush.fill();
    }
  };
  // The layers overlap where they meet: the wall ends at 474 and the floor starts at 466, so no
  // gap opens between them though the wall has a depth of its own.
  return {
    key: scene,
    width: WIDTH,
    height: HEIGHT,
    layers: [
      wide(scene, 'wall', wall, { depth: 0.8 }, 0, FLOOR + 6),
      wide(scene, 'room', room, {}, FLOOR - 2, HEIGHT - FLOOR + 2),
      wide(
        scene,
        'pillars',
        (brush) => {
          for (const x of [-556, -248, 248, 556]) pillar(brush, x, 0, FLOOR + 10, hour.timber, 13);
          // The beam is painted after the pillars and covers their upper ends.
          wash(brush, -WIDTH / 2, 0, WIDTH, 44, [mix(hour.timber, '#1A0808', 0.6), hour.timber]);
        },
        {},
        0,
        FLOOR + 22,
      ),
      wide(scene, 'light', (brush) => light(brush, hour), {}, 240, 430),
      paper(scene, hour.night),
      sheet(scene, 'dust', [-220, 240, 440, 330], dust, { drift: { x: 9, y: 16, seconds: 11 } }),
    ],
    places: {},
  };
}
