/*
 * Draws the things a puppet woman carries or wears: in either hand, over her head, behind her and
 * at her waist. Each is a box and a paint routine, kept in tables by number, and one number may
 * stand in several tables, as 30021 does in four. The tables are built when the module loads,
 * while painting happens when a caller passes in a craft and silks. Coordinates start from the
 * point of holding, with up as negative y. Inside a routine later strokes cover earlier ones, so
 * the order of calls is the order of depth.
 */
import { type Box, type Craft, GOLD, INK } from './craft';
import { at, beads, cord, fur, glow, type Motif, oval, petal, punch, silk, THREAD, turned } from './womansilk';
import type { Silks } from './women';

/** What one of them carries: how much room it takes, and how it is made, upright, from the hand that holds it. */
export interface Thing {
  /**
   * Left, top, right and foot, measured from the holding point after any turning or scaling inside
   * paint. It is written by hand, so a change to a shape that reaches further needs a wider box.
   */
  readonly box: Box;
  /**
   * Gets the wearer's silks so that trims and tassels can match the dress; many things ignore them
   * and keep fixed colours.
   */
  readonly paint: (craft: Craft, silks: Silks) => void;
}

const WOOD = '#8A4A26';
const STEEL = '#C9D2D8';
/**
 * The usual solid piece: silk marked plain, with a fixed dark share. Light and edge can be tuned,
 * and small details take a thinner edge.
 */
const made = (craft: Craft, shape: string, colour: string, light = 0.25, edge = 1.3) =>
  silk(craft, shape, { colour, light, dark: 0.28, edge, plain: true });
const bloom = (craft: Craft, motif: Motif, x: number, y: number, size: number, colour: string, heart: string) =>
  punch(craft, motif, { x, y, size }, colour, heart, 1.6);
/**
 * Drawn upright from its root and then turned about it, so x and y are the point where it joins
 * the stem.
 */
const leaf = (craft: Craft, x: number, y: number, turn: number, length: number, width: number, colour: string, light = 0.3) =>
  turned(craft, x, y, turn, () => made(craft, petal(length, width), colour, light, 1));
const ring = (craft: Craft, x: number, y: number, radius: number, colour: string, width: number) =>
  cord(craft, oval(x, y, radius), colour, width, 1);

const brush: Thing = {
  box: [-8, -46, 8, 18],
  paint: (craft) => {
    cord(craft, 'M0 14L0 -26', '#A8BF7A', 2.6);
    made(craft, 'M-2.6 -25C-3.6 -32 -1 -38 0 -42C1.4 -38 3.6 -32 2.6 -25Z', '#2A2A3A', 0.1, 1);
    craft.line('M-2.4 -25L2.4 -25', GOLD, 2);
  },
};
const fan: Thing = {
  box: [-36, -40, 36, 8],
  // Seven blades from -51 to 51 degrees, 17 apart. Odd steps take the second silk and even ones
  // the trim, and this holds for negative steps too, since -1 % 2 is -1 and counts as true. The
  // bead comes last to cover the point where the blades meet.
  paint: (craft, { second, trim }) => {
    for (let i = -3; i <= 3; i++)
      turned(craft, 0, 0, i * 17, () => made(craft, 'M-1.6 0L1.6 0L6 -32Q0 -37 -6 -32Z', i % 2 ? second : trim, 0.3, 1.1));
    craft.bead(0, 0, 2.4, GOLD, 1);
  },
};
const drumstick: Thing = {
  box: [-10, -38, 10, 36],
  paint: (craft) => {
    cord(craft, 'M0 10L0 -28', '#D9A45A', 2.4);
    craft.bead(0, -30, 3.8, '#D8402A', 1.2);
    craft.line('M0 8C-6 18 4 22 -4 32', '#2F9A66', 2.2);
  },
};
/**
 * Makes the part of a stick that shows below the hand. The same numbers in CANOPIES draw a stick
 * of the same colour from 4 up to -64, so the two overlap between -4 and 4. As a const it has to
 * stand above NEAR, which calls it while the module loads.
 */
const handle = (colour: string, tassel: string): Thing => ({
  box: [-8, -8, 8, 50],
  paint: (craft) => {
    cord(craft, 'M0 26L0 -4', colour, 2.6, 1);
    // Left off when the tassel colour is falsy.
    if (tassel) craft.tassel(0, 26, 18, 4.6, tassel, 1.8);
  },
});
/**
 * Its rim is a flat oval laid over the bowl's top edge, which makes the open mouth.
 */
const cup: Thing = {
  box: [-14, -16, 14, 14],
  paint: (craft) => {
    made(craft, 'M-9 -9C-8 3 -5 6 0 6C5 6 8 3 9 -9Z', '#F4F0E2', 0.1);
    made(craft, oval(0, -9, 9, 2.2), '#C8382A', 0.3, 1);
    craft.line('M-7 -3Q0 0 7 -3', '#3E5A8C', 1);
  },
};
export const CUP = cup;

/** In the near hand. */
export const NEAR: Readonly<Record<number, Thing>> = {
  30001: brush,
  30002: {
    box: [-16, -34, 44, 52],
    paint: (craft) => {
      for (const hoop of [oval(4, 24, 13, 22), oval(0, 22, 10, 19)]) cord(craft, hoop, '#C98A4A', 2.4);
      cord(craft, 'M0 6L0 -18', '#C8382A', 3.2, 1);
      cord(craft, 'M0 -18C8 -34 26 -26 24 -8C23 4 34 6 38 -4', '#C98A4A', 1.7, 0.8);
    },
  },
  30003: {
    box: [-36, -24, 10, 18],
    paint: (craft) => {
      // Shifts, turns and mirrors the brush itself, and nothing here puts it back: whoever calls
      // paint has to save the brush before and restore it after. The box is given in the hand's
      // space, not in this turned one.
      craft.brush.translate(-10, -1);
      craft.brush.rotate(0.35);
      craft.brush.scale(-0.8, 0.8);
      made(craft, 'M-12 8C-18 -4 -8 -18 4 -16C14 -15 20 -8 26 2C16 4 12 12 2 13C-4 14 -9 12 -12 8Z', '#F7D9C0', 0.24, 1.4);
      made(craft, 'M-9 7C-12 -2 -4 -8 4 -5C8 -2 6 6 0 9C-4 10 -7 10 -9 7Z', '#E88A7A', 0.3, 1);
      craft.line('M4 -16C6 -10 10 -6 16 -4M10 -14C12 -9 15 -5 20 -2M-4 -15C-1 -11 2 -9 6 -8', '#B8705A', 1);
    },
  },
  30004: {
    box: [-24, -50, 20, 36],
    paint: (craft, { trim }) => {
      // The slats lie one over another from left to right, each turned 13 degrees further, and the
      // tassel hides where they come together.
      for (const [turn, colour] of [
        [-17, '#6A2A1C'],
        [-4, '#8E3E24'],
        [9, '#A8542E'],
      ] as const)
        turned(craft, 0, 2, turn, () => {
          made(craft, 'M-5 4C-6 -14 -8 -28 -7 -42Q0 -47 7 -42C8 -28 6 -14 5 4Z', colour);
          craft.line('M-2 -8L-3 -36M2.6 -8L3.4 -36', '#B67A56', 0.8);
        });
      craft.tassel(-2, 8, 22, 5, trim, 2);
    },
  },
  30005: {
    box: [-28, -72, 30, 18],
    paint: (craft) => {
      cord(craft, 'M0 14L1 -30', '#A8BF7A', 1.8, 1);
      cord(craft, 'M3 10L16 -22', '#A8BF7A', 1.2, 1);
      // The whole figure is drawn around its own middle and then set above the hand at 0.92 of its
      // size. The two sticks stay outside, because they have to end at the hand.
      turned(
        craft,
        2,
        -20,
        2,
        () => {
          const hide = (shape: string, colour: string) => made(craft, shape, colour, 0.25, 1.1);
          // The flags come first so that they stand behind the body. After that come skirt, body,
          // sleeve, head and headdress, each covering the raw edge of the one before.
          for (const [turn, colour] of [
            [-62, '#2F918A'],
            [-36, '#F2B93A'],
          ] as const)
            turned(craft, -5, -20, turn, () => hide('M-1 0L-1 -26L11 -21L0 -14L1 0Z', colour));
          silk(craft, 'M-7 -4C-9 6 -12 14 -14 22Q-6 27 0 22Q7 27 15 21C11 12 8 4 8 -4Z', {
            colour: '#D8402A',
            trim: GOLD,
            hem: 1.6,
            edge: 1.1,
            plain: true,
          });
          hide('M-8 -2C-10 -10 -9 -20 -5 -24L6 -24C10 -20 10 -10 9 -2Z', '#D8402A');
          hide('M4 -22C12 -22 16 -14 23 -15L24 -9C16 -6 9 -10 5 -14Z', '#2F918A');
          hide('M-5 -25C-6 -36 5 -40 8 -35L11.6 -30L8.4 -29C9 -25 6 -23 2 -24Z', '#FFF2D8');
          hide('M-8 -30C-10 -42 2 -48 9 -40L12 -36C6 -38 -2 -36 -4 -28Z', GOLD);
          craft.bead(1, -47, 3, '#E8502C', 1);
          craft.line('M5 -32.6L8 -32.4', INK, 1.2);
          craft.line('M-5 -18L6 -18M-5 -12L6 -12M-5 -7L6 -7', '#FFE8B4', 0.9);
        },
        0.92,
      );
    },
  },
  30006: {
    box: [-26, -14, 54, 36],
    paint: (craft, { trim }) => {
      turned(craft, 0, -3, -4, () => {
        made(craft, 'M-20 -2.4L46 -2.4L46 2.4L-20 2.4Z', '#9CC08A', 0.3, 1.2);
        // All the holes form one path and so take a single fill.
        craft.fill([-3, 6, 13, 20, 27].map((x) => oval(x, 0, 1)).join(''), '#23382A');
        craft.line('M-17 -2L-17 2M1.6 -2L1.6 2M36 -2L36 2M43 -2L43 2', '#B5371F', 1.6);
        craft.tassel(43, 4, 30, 5, trim, 2);
        craft.bead(43, 10, 2.6, '#CFE6DA', 0.9);
      });
    },
  },
  30007: fan,
  30008: drumstick,
  30009: {
    box: [-18, -34, 48, 20],
    paint: (craft) =>
      turned(craft, 13, -7, -10, () => {
        const frame = 'M-22 -16L26 -16L26 17L-22 17Z';
        made(craft, frame, '#FBEBC8', 0.1, 0.8);
        // Seven rods, 6 apart, from x -16 to 20.
        for (let rod = 0; rod < 7; rod++) {
          const x = -16 + 6 * rod;
          craft.line(`M${x} -14L${x} 15`, '#8A5A2E', 0.9);
          // One pearl above the crossbar at -4.6 and three below it. Rod 0 gets -8, 2, 7, 12 and
          // rod 1 gets -11, 5, 9, 12, so that neighbours look moved by hand. Colours repeat every
          // three rods.
          const pearls = [rod % 3 ? -11 : -8, rod % 2 ? 5 : 2, rod % 2 ? 9 : 7, 12];
          craft.fill(pearls.map((y) => oval(x, y, 2.6, 1.9)).join(''), ['#8A2A1C', '#2F7F7C', '#C98A2E'][rod % 3]);
        }
        craft.line('M-22 -4.6L26 -4.6', WOOD, 2.2);
        // The frame is stroked again over the board's edge, after the rods, and the corner beads
        // cover its joints.
        cord(craft, frame, WOOD, 3, 1);
        beads(
          craft,
          [
            [-22, -16],
            [26, -16],
            [26, 17],
            [-22, 17],
          ],
          GOLD,
          2,
        );
      }),
  },
  30010: {
    box: [-18, -40, 18, 12],
    paint: (craft) => {
      cord(craft, 'M0 8L0 -14', GOLD, 1.4, 1);
      for (const [turn, length] of [
        [-52, 15],
        [52, 15],
        [-24, 18],
        [24, 18],
        [0, 21],
      ] as const) {
        // Outer feathers first and the tall middle one last, so that it lies on top. The bright
        // rib stops at 0.7 of the length, which is 14.7 for the feather of 21.
        leaf(craft, 0, -14, turn, length, 5, '#2E9AC4');
        turned(craft, 0, -14, turn, () => craft.line(`M0 -2L0 ${-0.7 * length}`, '#FFE08A', 0.8));
      }
      craft.bead(0, -14, 3, '#D8402A', 1);
      craft.line('M-5 -10L-5 -1', GOLD, 0.9);
      beads(
        craft,
        [
          [-5, -8.7],
          [-5, -5.7],
          [-5, -2.7],
        ],
        '#FFF6E0',
        1.3,
        0.8,
      );
      craft.bead(-5, 1.7, 1.8, '#D8402A', 1);
    },
  },
  30012: {
    box: [-12, -168, 12, 100],
    // The hand holds the shaft part of the way along, so the weapon runs up to -164 and down past
    // 94. This explains the tall box.
    paint: (craft, { trim }) => {
      made(craft, 'M-2.3 -118L2.3 -118L2.3 94L-2.3 94Z', '#B5371F', 0.25, 1.5);
      // Eight rings, 24 apart, from -102 to 66.
      craft.line([-102, -78, -54, -30, -6, 18, 42, 66].map((y) => `M-1.7 ${y}L1.7 ${y}`).join(''), '#FFD56A', 3);
      craft.bead(0, 94, 3.2, GOLD, 1.3);
      made(craft, 'M0 -164C6 -150 9 -138 4 -124L-4 -124C-9 -138 -6 -150 0 -164Z', '#C9D2D2', 0.12, 1.8);
      craft.line('M0 -156L0 -126', '#7A8688', 1);
      made(craft, 'M-3 -122C-10 -116 -9 -106 -7 -100L7 -100C9 -106 10 -116 3 -122Z', trim, 0.3, 1.8);
      craft.line('M0 -119L0 -102M-2 -118L-4 -102M2 -118L4 -102', '#8B6325', 0.8);
      craft.bead(0, -122, 3, GOLD, 1.2);
    },
  },
  30013: {
    box: [-14, -72, 26, 12],
    paint: (craft) =>
      turned(
        craft,
        6,
        -5,
        0,
        () => {
          // Steam goes first, so that the rim painted afterwards covers its lower ends and it
          // seems to rise from the cup. The drawing is enlarged by 1.25 about (6, -5), so its top
          // at -50 lands at -67.5, inside the box's -72.
          craft.line('M-3 -10C-9 -18 3 -22 -3 -32M4 -10C0 -20 10 -24 5 -38C2 -44 6 -48 8 -50', '#FFFFFF', 2.2);
          made(craft, 'M-12 -9C-11 3 -6 6 0 6C6 6 11 3 12 -9Z', '#E9F0E2', 0.1);
          made(craft, oval(0, -9, 12, 2.8), '#9AA84A', 0.3, 1.1);
          punch(craft, 'leaf', { x: 0, y: -1, size: 0.24 }, '#8FB05A', '#5E7A3A');
          made(craft, 'M-9 6L9 6L12 9L-12 9Z', WOOD, 0.3, 1);
        },
        1.25,
      ),
  },
  30014: {
    box: [-42, -56, 42, 28],
    paint: (craft) => {
      // The glow comes before the bead, which would otherwise be washed over by it.
      glow(craft, 0, -14, 40, 40, '#C8F6F0', 0.9);
      craft.bead(0, -14, 9, '#F4FBF6', 1.2);
      punch(craft, 'scroll', { x: 0, y: -13, size: 0.4 }, '#9AD0D8', '#9AD0D8');
    },
  },
  30016: {
    box: [-20, -34, 20, 6],
    paint: (craft) => {
      // The beads lie on this ring: each is about 13 from (0, -14), and the seven are spaced
      // roughly 51 degrees apart. A new radius means working out their places again.
      ring(craft, 0, -14, 13, GOLD, 3);
      beads(
        craft,
        [
          [13, -14],
          [-3, -1.3],
          [-11.7, -19.8],
          [8.3, -24],
        ],
        '#D84C6C',
        2.4,
        0.9,
      );
      beads(
        craft,
        [
          [8.1, -3.8],
          [-11.8, -8.4],
          [-2.7, -26.7],
        ],
        '#FFE08A',
        2.4,
        0.9,
      );
    },
  },
  30017: handle('#5E9A5A', ''),
  30018: {
    box: [-28, -66, 28, 12],
    paint: (craft) => {
      craft.line('M-8 -30C-14 -38 -2 -44 -8 -54M3 -38C-3 -46 9 -52 3 -62M11 -28C5 -36 17 -42 11 -52', '#FFFFFF', 2.6);
      // The upper tray is painted first and the lower one covers its curved foot. The buns follow,
      // resting on the upper rim at -18.
      for (const y of [-18, -6]) {
        made(craft, `M-24 ${y}L24 ${y}L23 ${y + 12}Q0 ${y + 16} -23 ${y + 12}Z`, '#D9A860');
        craft.line(`M-23.6 ${y + 4}Q0 ${y + 8} 23.6 ${y + 4}M-23.4 ${y + 9}Q0 ${y + 12.6} 23.4 ${y + 9}`, '#8A5A26', 0.9);
      }
      for (const x of [-13, 0, 13]) {
        // The middle bun, at x 0, takes the lighter green because 0 counts as false.
        made(craft, `M${x - 8} -18C${x - 8} -30 ${x + 8} -30 ${x + 8} -18Z`, x ? '#8FBF5A' : '#A8D070', 0.35, 1.1);
        craft.bead(x, -26, 1.5, '#D8402A', 0.5);
      }
    },
  },
  30019: {
    box: [-38, -52, 38, 32],
    paint: (craft) => {
      glow(craft, 0, -10, 36, 40, '#BFC8FF', 0.6);
      made(
        craft,
        'M-11 -30L11 -30C12 -18 3 -14 2 -10C3 -6 12 -2 11 10L-11 10C-12 -2 -3 -6 -2 -10C-3 -14 -12 -18 -11 -30Z',
        '#E9ECFF',
        0.1,
      );
      craft.fill('M-9 -22L9 -22C8 -16 2 -13 0 -10C-2 -13 -8 -16 -9 -22ZM-10 9C-8 0 -2 -2 0 -3C2 -2 8 0 10 9Z', '#E9C04A');
      craft.line('M0 -10L0 0', '#E9C04A', 1.2);
      // The end caps go over the open ends of the glass, one just above -30 and one just below 10.
      for (const y of [-34.4, 9.6]) made(craft, `M-14 ${y}L14 ${y}L14 ${y + 4.8}L-14 ${y + 4.8}Z`, GOLD, 0.5, 1.2);
      craft.line('M-12.6 -30L-12.6 10M12.6 -30L12.6 10', GOLD, 1.6);
    },
  },
  30020: handle(WOOD, '#4A7E7A'),
  30021: {
    box: [-26, -14, 26, 38],
    paint: (craft) => {
      // Handle, greens and blossoms are painted before the basket, whose front then hides their
      // lower ends.
      cord(craft, 'M-14 14C-14 -6 14 -6 14 14', '#B8803A', 2.2);
      for (const [x, y, turn] of [
        [-8, 6, -24],
        [0, 3, 4],
        [8, 6, 26],
      ] as const)
        punch(craft, 'bamboo', { x, y, turn, size: 0.55 }, '#8FC06A', '#4E8A3A');
      for (const [x, y] of [
        [-9, 4],
        [3, 0],
        [10, 5],
      ] as const)
        punch(craft, 'plum', { x, y, size: 0.25 }, '#FFF4D6', '#E9B83A');
      silk(craft, 'M-18 13L18 13C18 24 13 31 8 33L-8 33C-13 31 -18 24 -18 13Z', {
        colour: '#D2A050',
        dark: 0.35,
        plain: true,
        // The weave gets the basket's own bounds: sides at -18 and 18, rim at 13, foot at 33.
        within: () => wicker(craft, [-18, 13, 18, 33], '#8A5A26'),
      });
      craft.line('M-18 14L18 14', '#8A5A26', 2.6);
    },
  },
  30022: brush,
  30023: {
    box: [-30, -100, 18, 92],
    paint: (craft) => {
      const wood = 'M-14 -92C2 -84 11 -58 11 -30C10 -14 4 -8 3 0C4 8 10 16 8 32C6 58 -8 74 -22 84';
      craft.line('M-14 -92L-22 84', '#7A5A3A', 1);
      cord(craft, wood, '#B5371F', 6.4, 1.4);
      // Dashes 4 long with gaps of 19 make bands round the wood. Square ends matter: with round
      // caps, half of the 6.2 width would be added at each end and the bands would grow to about
      // 10. Afterwards the cap is set to round outright, not to a remembered value.
      craft.brush.lineCap = 'butt';
      craft.brush.setLineDash([4, 19]);
      craft.line(wood, '#FFE08A', 6.2);
      craft.brush.setLineDash([]);
      craft.brush.lineCap = 'round';
      // The grip covers the middle of the bow, where the hand closes, and the gold beads cover the
      // knots of the string at both tips.
      made(craft, 'M-1 -10L8 -10L8 10L-1 10Z', '#A4C2D8', 0.3, 1.4);
      beads(
        craft,
        [
          [-14, -92],
          [-22, 84],
        ],
        GOLD,
        4,
        1.4,
      );
    },
  },
  30024: {
    box: [-28, -132, 28, 66],
    paint: (craft, { trim }) => {
      const iron = '#B9853A';
      cord(craft, 'M0 62L0 -86', iron, 4.6, 1);
      for (const y of [54, 20, -30, -62]) cord(craft, `M-4 ${y}L4 ${y}`, GOLD, 3.6, 1.2);
      made(craft, 'M2 36L22 36L22 43L15 43L15 48L22 48L22 60L14 60L14 54L8 54L8 60L2 60Z', iron, 0.35, 1.4);
      for (const [x, y, radius] of [
        [-12, -98, 11],
        [12, -98, 11],
        [0, -115, 12],
      ] as const) {
        // A thin light line runs along the middle of each thick ring and makes the metal gleam.
        ring(craft, x, y, radius, iron, 4.4);
        craft.line(oval(x, y, radius), '#F2D08A', 1);
      }
      punch(craft, 'leaf', { x: 0, y: -102, size: 0.35 }, '#E08A2E', '#7E2A22');
      craft.tassel(0, -82, 26, 5, trim, 2);
    },
  },
  30025: {
    box: [-4, -20, 54, 36],
    paint: (craft) => {
      cord(craft, 'M0 8L0 -16', '#F4F0E4', 1.1, 0.6);
      craft.line('M0 8C8 26 24 14 32 26C38 36 46 30 50 22', '#F2B63C', 1.3);
    },
  },
  30026: {
    box: [-24, -46, 26, 26],
    paint: (craft) => {
      // Five sticks spread from -16 to 22 degrees about y -12. They come before the holder, whose
      // upper edge at -14 hides their lower ends.
      for (const [x, turn] of [
        [-7, -16],
        [-3, -7],
        [1, 3],
        [5, 12],
        [8, 22],
      ] as const)
        turned(craft, x, -12, turn, () => {
          made(craft, 'M-2 4L-2 -26L0 -30L2 -26L2 4Z', '#F2D9A0', 0.2, 0.9);
          craft.line('M-1.6 -24L1.6 -24', '#D8402A', 2.4);
        });
      silk(craft, 'M-12 -14L12 -14L10 20Q0 24 -10 20Z', { colour: '#C8382A', light: 0.3, dark: 0.35, trim: GOLD, plain: true });
      punch(craft, 'coin', { x: 0, y: 3, size: 0.32 }, '#F2C24A', '#8A4A18');
    },
  },
  30027: {
    box: [-24, -68, 24, 24],
    paint: (craft) => {
      // One blade drawn twice. The second pass mirrors it and reverses the turn, so the blades
      // open evenly, and the rivet goes over the crossing. The mirror is set inside the turned
      // callback, and the upright rivet counts on the brush being put back by then.
      for (const side of [1, -1])
        turned(craft, 0, -4, -9 * side, () => {
          craft.brush.scale(side, 1);
          made(craft, 'M2 4C6 -14 4 -40 0 -58C-4 -40 -3 -14 -3 4Z', STEEL, 0.35);
          cord(craft, oval(-4, 13, 6.4, 9), '#B8242A', 2.2);
        });
      craft.bead(0, -3, 2.4, GOLD, 0.9);
    },
  },
};

/** In the far hand. */
export const FAR: Readonly<Record<number, Thing>> = {
  30001: {
    box: [-28, -12, 26, 138],
    paint: (craft) => {
      silk(craft, 'M-15 -2L13 -2C14 40 18 90 12 128L-16 130C-10 92 -14 40 -15 -2Z', {
        colour: '#F9EDCB',
        light: 0.1,
        dark: 0.08,
        plain: true,
        within: () => {
          // The uneven dashes break five long lines into strokes that read as columns of writing.
          // They are cleared before the seal so that its edge stays whole.
          craft.brush.setLineDash([3.4, 1.8, 5, 2.2, 2, 1.6]);
          // Columns 5.4 apart that bend with the paper and stop at different heights: 104, 90, 76,
          // 104, 90.
          craft.line(
            [-11, -5.6, -0.2, 5.2, 10.6]
              .map((x, i) => `M${at(x, 10)}C${at(x + 1, 40)} ${at(x + 4, 90)} ${at(x, [104, 90, 76, 104, 90][i])}`)
              .join(''),
            '#4A3A2E',
            1.9,
          );
          craft.brush.setLineDash([]);
          made(craft, 'M-4 108L4 108L4 117L-4 117Z', '#D8402A', 0.3, 0.7);
        },
      });
      // The rollers follow the sheet so that they cover its cut ends. The lower one sits 1 further
      // left because the paper hangs slightly askew.
      for (const [x, y] of [
        [-1, -3],
        [-2, 130],
      ] as const) {
        made(craft, `M${x - 19} ${y - 3.6}L${x + 19} ${y - 3.6}L${x + 19} ${y + 3.6}L${x - 19} ${y + 3.6}Z`, '#3E5A8C', 0.3, 1.2);
        beads(
          craft,
          [
            [x - 19, y],
            [x + 19, y],
          ],
          WOOD,
          3,
          1,
        );
      }
    },
  },
  30002: {
    box: [-38, -34, 42, 16],
    paint: (craft) =>
      turned(
        craft,
        5,
        -7,
        -6,
        () => {
          // Tail, body, wing, then the lines and the eye: each overlaps the one before. The bird
          // is enlarged by 1.15 about its own middle, so the numbers here are smaller than the box
          // suggests.
          made(craft, 'M-12 3L-32 -1L-30 4L-34 8L-12 8Z', '#8A6A4A', 0.2, 1.1);
          made(
            craft,
            'M-14 2C-10 -8 2 -11 8 -12C10 -20 21 -20 22 -12L29 -9.6L21 -7.4C20 4 8 12 -4 10C-10 9 -14 6 -14 2Z',
            '#FFFBEE',
            0.05,
            1.2,
          );
          made(craft, 'M6 -5C-2 -10 -14 -6 -26 -12C-22 0 -10 8 2 5C7 3 8 -2 6 -5Z', '#E8D6B4', 0.2, 1.1);
          craft.line('M2 -1C-6 -2 -12 -3 -19 -7M1 2C-5 2 -10 1 -14 -1', '#8A6A4A', 1);
          craft.fill(oval(16.4, -13.4, 1.5), INK);
          craft.line('M2 10L3 15M7 9L8 14', INK, 1.3);
        },
        1.15,
      ),
  },
  30003: {
    box: [-40, -14, 40, 70],
    paint: (craft) => {
      craft.line('M0 0L0 8', INK, 1.6);
      glow(craft, 0, 28, 40, 40, '#FFD466', 0.85);
      made(craft, 'M-9 12L9 12L11 17L-11 17Z', GOLD, 0.5, 1.2);
      made(craft, 'M-9 17L9 17L11 40L-11 40Z', '#FFE9A0', 0.6, 1.4);
      craft.fill('M0 24C5 30 4 36 0 37C-4 36 -5 30 0 24Z', '#F2792A');
      // The ribs go over both paper and flame, so that the light seems to come from inside.
      craft.line('M-4 17L-5 40M4 17L5 40', '#123E62', 1.3);
      made(craft, 'M-12 40L12 40L10 45L-10 45Z', GOLD, 0.5, 1.2);
    },
  },
  30004: {
    box: [-16, -24, 18, 22],
    paint: (craft) => {
      made(craft, 'M-12 -16L12 -19L13 14L-11 17Z', '#3E5A7A', 0.2);
      made(craft, 'M-6 -12L3 -13L3.4 4L-5.6 5Z', '#F3E6C8', 0.3, 0.9);
      craft.line('M9 -18L10 14', '#FFE8B4', 1.1);
    },
  },
  30005: {
    box: [-38, -54, 42, 26],
    paint: (craft) => {
      glow(craft, 2, -14, 38, 38, '#FFCE5A', 0.8);
      made(craft, 'M-13 -2C-10 8 10 8 14 -3L18 -5C12 -6 -8 -6 -13 -2Z', GOLD, 0.5);
      made(craft, 'M-4 5L5 5L7 11L-6 11Z', GOLD, 0.5, 1.1);
      punch(craft, 'flame', { x: 15, y: -11, size: 0.4 }, '#F2792A', '#FFE08A');
    },
  },
  30007: fan,
  30008: drumstick,
  30011: {
    box: [-20, -4, 20, 68],
    paint: (craft) => {
      craft.line('M0 0L0 10', '#D8382E', 1.6);
      craft.bead(0, 25, 15.4, '#E0402E', 1.6);
      // Each lens reaches across the whole ball, so three of them, 60 degrees apart, give a
      // rosette of six petals.
      for (const turn of [0, 60, 120])
        turned(craft, 0, 25, turn, () => craft.line('M-15 0C-7 -9 7 -9 15 0C7 9 -7 9 -15 0Z', '#FFE08A', 1.1));
      punch(craft, 'crab', { x: 0, y: 25, size: 0.37 }, '#FFF4E0', '#F2B63C');
      for (const [x, length, colour] of [
        [-5, 17, '#F2B63C'],
        [0, 22, '#3E9A6A'],
        [5, 17, '#F2B63C'],
      ] as const)
        craft.tassel(x, 41, length, 3.6, colour, 1.5);
    },
  },
  30015: {
    box: [-26, -94, 26, 24],
    paint: (craft) => {
      // Everything after this is enlarged, and the brush is not set back here, so the caller has
      // to restore it. The top of the blade at -72 lands near -88, which is why the box reaches to
      // -94.
      craft.brush.scale(1.22, 1.22);
      cord(craft, 'M0 16L0 -56', WOOD, 4, 1);
      craft.line('M-2.4 8L2.4 6M-2.4 0L2.4 -2M-2.4 -8L2.4 -10', '#D9A45A', 1.6);
      silk(craft, 'M-17 -72L14 -72Q20 -64 14 -54L-17 -54Z', {
        colour: '#7E8288',
        light: 0.3,
        dark: 0.35,
        trim: '#4A4E54',
        hem: 2,
        edge: 1.6,
        plain: true,
      });
      punch(craft, 'lotus', { x: -2, y: -63, size: 0.3 }, '#F4D8B0', '#E08A2E');
    },
  },
  30017: {
    box: [-24, -64, 24, 20],
    paint: (craft) => {
      cord(craft, 'M0 16C-4 0 4 -16 0 -34', '#5E9A5A', 1.9, 0.8);
      // Petals come in mirrored pairs from the outside in, with the upright one last and in front.
      // Width is 0.42 of the length, so 25 gives 10.5.
      for (const [turn, length, colour] of [
        [-66, 18, '#F9B4C4'],
        [66, 18, '#F9B4C4'],
        [-40, 22, '#F58CA6'],
        [40, 22, '#F58CA6'],
        [-16, 25, '#F9B4C4'],
        [16, 25, '#F9B4C4'],
        [0, 24, '#FFD6DE'],
      ] as const)
        leaf(craft, 0, -33, turn, length, length * 0.42, colour, 0.2);
    },
  },
  30021: {
    box: [-22, -66, 26, 18],
    paint: (craft) => {
      cord(craft, 'M0 14C4 -4 -6 -14 2 -30C6 -38 4 -44 10 -50', '#6E9A4A', 1.7, 0.8);
      // Leaves and blossoms are placed by hand along the bent twig; they do not follow if its
      // curve is changed.
      for (const [x, y, turn] of [
        [0, -8, -70],
        [-1, -16, 60],
        [2, -28, -50],
        [6, -38, 70],
      ] as const)
        leaf(craft, x, y, turn, 16, 5, '#7FB07A');
      for (const [x, y, size, colour] of [
        [10, -52, 0.36, '#FFFBEA'],
        [-4, -36, 0.31, '#F2B63C'],
        [14, -36, 0.28, '#F2B63C'],
        [-7, -20, 0.28, '#FFFBEA'],
      ] as const)
        bloom(craft, 'plum', x, y, size, colour, '#C8782A');
    },
  },
  30022: {
    box: [-24, -60, 24, 40],
    paint: (craft, { trim }) => {
      cord(craft, 'M0 16L0 -16', '#8A2A1C', 2.2, 1);
      silk(craft, oval(0, -34, 20, 21), { colour: '#FBF3E2', light: 0.05, dark: 0.06, trim, hem: 2.6, plain: true });
      // One filled outline makes the painted profile, and its lower edge follows the curve of the
      // round silk behind it.
      craft.fill(
        'M-14 -17C-13 -23 -7 -25 -3 -26.6C-2.6 -28.6 -3.6 -29.6 -5.6 -29.6C-8.2 -29.4 -8.6 -31 -8 -32.4L-7.8 -33.6L-10.2 -35.4L-8 -38.6C-8.4 -44 -4 -47 1 -46.6C0 -50 2 -52.6 5 -52C8 -51.4 8 -48.4 6.4 -46C10 -43 10 -37 7 -32.6C5.8 -30 6 -28 8 -26C13 -24 15.6 -21 16 -17Q1 -11 -14 -17Z',
        '#40364A',
      );
      craft.line('M-17 -40C-13 -44 -12 -48 -8 -50', '#7A5A3A', 1.1);
      punch(craft, 'plum', { x: -9, y: -48, size: 0.23 }, '#F28AA4', '#D8402A');
      craft.fill('M11 -41L15 -41L15 -36L11 -36Z', '#D8402A');
      craft.tassel(0, 17, 18, 4.4, trim, 1.8);
    },
  },
  30024: {
    box: [-26, -6, 28, 58],
    paint: (craft) => {
      ring(craft, 0, 8, 9, GOLD, 2.6);
      // Each key hangs from the ring's lowest part and is turned about that point. The teeth are
      // counted back from the tip: a key of 30 has them at 27 and 22.
      for (const [turn, l, colour] of [
        [34, 30, '#B8B4A8'],
        [12, 38, GOLD],
        [-10, 33, '#A8603A'],
        [-32, 27, GOLD],
      ] as const)
        turned(craft, 0, 15, turn, () => cord(craft, `M0 0L0 ${l}M0 ${l - 3}L6 ${l - 3}M0 ${l - 8}L5 ${l - 8}`, colour, 2.2, 1));
    },
  },
  30025: {
    box: [-14, -58, 46, 4],
    paint: (craft) =>
      turned(craft, 12, -22, 0, () => {
        made(craft, oval(4, -4, 25), '#FFF6E0', 0.05, 0.8);
        punch(craft, 'mum', { x: 6, y: -4, size: 0.7 }, '#F2A83A', '#D8502A');
        punch(craft, 'vine', { x: -8, y: 10, size: 0.5 }, '#7FB05A', '#4E8A3A');
        punch(craft, 'vine', { x: 14, y: -18, size: 0.4, turn: 30 }, '#7FB05A', '#4E8A3A');
        cord(craft, oval(4, -4, 25), '#C98A3A', 3.4, 1);
        craft.bead(4, -30, 2.6, GOLD, 1);
      }),
  },
  30026: {
    box: [-24, -74, 30, -18],
    paint: (craft) => {
      craft.line('M-6 -22C-9 -30 -8 -38 -4 -44M12 -24C15 -31 15 -38 12 -45', GOLD, 1.3);
      craft.bead(3, -44, 10, GOLD, 1.3);
      craft.line(oval(3, -44, 7.4), '#8A5A18', 1);
      craft.fill('M0 -47L6 -47L6 -41L0 -41Z', '#7A3A12');
      for (const [x, y] of [
        [-14, -54],
        [20, -52],
        [4, -64],
      ] as const)
        punch(craft, 'star', { x, y, size: 0.24 }, '#FFE08A', GOLD);
    },
  },
  30027: {
    box: [-12, -68, 26, 16],
    paint: (craft) => {
      // The smoke starts just above the wick, and the glow goes last so that it lies over both.
      cord(craft, 'M2 -22C-8 -32 12 -38 4 -50C-4 -60 10 -66 16 -60C20 -54 12 -50 10 -56', '#E6DCE6', 1.7, 0.7);
      made(craft, 'M-5 12L-5 -12C-4 -16 6 -16 7 -11L7 12Z', '#C8382A', 0.3, 1.2);
      craft.line('M1 -14L2 -21', INK, 1.8);
      glow(craft, 2, -21, 9, 9, '#FF9A3A', 0.9);
    },
  },
};

/** Held over the head, by the near hand. */
export const CANOPIES: Readonly<Record<number, Thing>> = {
  30017: {
    box: [-68, -120, 66, 8],
    paint: (craft) => {
      // Carries on from the handle in NEAR with the same number; the stick goes first so that the
      // leaf covers its upper part.
      cord(craft, 'M0 4L0 -64', '#5E9A5A', 2.8, 1);
      silk(
        craft,
        'M-58 -64C-66 -92 -34 -116 -4 -112C30 -120 62 -94 56 -66Q48 -54 36 -62Q26 -50 12 -58Q0 -48 -12 -58Q-26 -48 -36 -60Q-50 -52 -58 -64Z',
        {
          colour: '#5EAE6E',
          light: 0.4,
          edge: 1.6,
          plain: true,
          shadow: true,
          within: () => {
            glow(craft, 4, -84, 44, 26, '#F0FFC0', 0.55);
            // The veins all start at (0, -84), and the small oval painted later covers the place
            // where they meet.
            craft.line(
              'M0 -84C-20 -82 -40 -76 -56 -66M0 -84C-18 -94 -36 -100 -46 -98M0 -84C-4 -96 -8 -106 -6 -112M0 -84C14 -98 28 -104 36 -106M0 -84C20 -82 44 -78 56 -70M0 -84C-8 -72 -14 -64 -14 -56M0 -84C8 -72 12 -64 14 -56M0 -84C18 -74 30 -68 36 -62M0 -84C-18 -74 -30 -68 -36 -60',
              '#E4F4B8',
              1.2,
            );
          },
        },
      );
      craft.fill(oval(0, -84, 4), '#E4F4B8');
    },
  },
  30020: {
    box: [-72, -140, 72, 8],
    paint: (craft) => {
      cord(craft, 'M0 4L0 -64', WOOD, 2.6, 1);
      const paper =
        'M-66 -62C-60 -104 -32 -126 0 -128C32 -126 60 -104 66 -62Q55 -70 44 -61Q33 -70 22 -60Q11 -68 0 -60Q-11 -68 -22 -60Q-33 -70 -44 -61Q-55 -70 -66 -62Z';
      silk(craft, paper, {
        colour: '#E88A4A',
        light: 0.45,
        edge: 1.5,
        trim: '#4A7E7A',
        hem: 3,
        plain: true,
        shadow: true,
        within: () => {
          glow(craft, 4, -90, 54, 40, '#FFF0B8', 0.75);
          // Each blossom's turn is its own x, so those on the left lean one way and those on the
          // right the other.
          for (const [x, y, size] of [
            [-36, -84, 0.4],
            [-10, -98, 0.47],
            [20, -92, 0.42],
            [44, -78, 0.32],
            [4, -74, 0.25],
          ] as const)
            punch(craft, 'plum', { x, y, size, turn: x }, '#FFFBEE', '#D8402A');
          // The ribs run from the peak to the points of the scalloped hem at x -44, -22, 0, 22 and
          // 44, so they must change together with the paper's outline. They cross over the
          // blossoms.
          craft.line(
            'M0 -128C-24 -110 -40 -86 -44 -61M0 -128C-12 -108 -20 -84 -22 -60M0 -128L0 -60M0 -128C12 -108 20 -84 22 -60M0 -128C24 -110 40 -86 44 -61',
            '#8A3A1C',
            1.3,
          );
        },
      });
      made(craft, 'M-4 -126L4 -126L2 -136L-2 -136Z', GOLD, 0.5, 1.2);
    },
  },
};

/**
 * Fills a box with rows of small triangles that read as gaps between canes. Rows are 5.4 apart and
 * odd ones start 3 further left, which staggers the weave. For the box [-18, 13, 18, 33] the rows
 * fall at 16, 21.4, 26.8 and 32.2. Holes can reach a little past the right side and the foot.
 */
function wicker(craft: Craft, [left, top, right, foot]: Box, colour: string): void {
  let holes = '';
  for (let row = 0, y = top + 3; y < foot; y += 5.4, row++)
    for (let x = left + (row % 2 ? 2 : 5); x < right; x += 6)
      holes += `M${at(x - 2.2, y + 2)}L${at(x + 2.2, y + 2)}L${at(x, y - 1.8)}Z`;
  craft.fill(holes, colour);
}

/** On her back, or in the air behind her. */
export const LOADS: Readonly<Record<number, Thing>> = {
  30011: {
    box: [-106, -80, 66, 138],
    paint: (craft) => {
      for (const [x, y, turn, size] of [
        [-70, -40, 20, 7],
        [-88, 10, 80, 6],
        [-52, -70, -30, 5],
        [-78, 70, 50, 7],
        [-98, 116, -20, 6],
        [44, -60, 70, 6],
        [58, 96, 30, 6],
        [-60, 128, 10, 5],
      ] as const)
        turned(
          craft,
          x,
          y,
          turn,
          () => made(craft, 'M0 1C-1.1 0.3 -0.9 -1 0 -0.7C0.9 -1 1.1 0.3 0 1Z', '#FFC2D2', 0.2, 1 / size),
          size,
        );
    },
  },
  30013: {
    box: [-66, -34, 28, 66],
    paint: (craft) =>
      turned(craft, -18, 16, -16, () => {
        made(craft, oval(0, 0, 36, 40), '#E2B768', 0.34, 1.4);
        // Sixteen rays, 22.5 degrees apart, that leave the middle clear. They end on an oval, 34
        // across and 38 down, to match the hat: the fifth ray runs from (0, 6) to (0, 38).
        const rays = Array.from({ length: 16 }, (_, i) => {
          const angle = (i * Math.PI) / 8;
          return `M${at(Math.cos(angle) * 6, Math.sin(angle) * 6)}L${at(Math.cos(angle) * 34, Math.sin(angle) * 38)}`;
        });
        craft.line(rays.join(''), '#9A6A2A', 0.8);
        // The woven rings keep the height at 1.1 times the width, close to the hat's own 36 by 40.
        craft.line(oval(0, 0, 12, 13.2) + oval(0, 0, 21, 23.1) + oval(0, 0, 30, 33), '#9A6A2A', 0.9);
        craft.line(oval(0, 0, 34.4, 38.4), '#8C5A32', 2.4);
        craft.bead(0, 0, 5, '#B8803A', 1.2);
      }),
  },
  30020: {
    box: [-56, -68, 34, 92],
    paint: (craft) =>
      turned(craft, -8, 4, 24, () => {
        silk(craft, 'M-9 -66Q0 -74 9 -66L12 82Q0 92 -12 82Z', {
          colour: '#6A3A28',
          dark: 0.35,
          trim: '#4A7E7A',
          edge: 1.5,
          plain: true,
        });
        // The strings are drawn inside the tilted frame, so they keep in line with the board when
        // the tilt changes.
        craft.line('M-4 -62L-5 82M0 -64L0 84M4 -62L5 82', '#F2D9A0', 0.8);
        beads(
          craft,
          [
            [-7.4, -40],
            [-7.4, -16],
            [-7.4, 8],
            [-7.4, 32],
          ],
          '#FFF6E0',
          1.2,
          0,
        );
      }),
  },
  30021: {
    box: [-70, -70, 26, 66],
    paint: (craft) =>
      turned(craft, -22, 8, 8, () => {
        // Greens first, then blossoms, then the basket over all their stems, as with the smaller
        // basket in NEAR.
        for (const [x, y, turn] of [
          [-10, -34, -30],
          [0, -42, -6],
          [10, -36, 22],
          [-16, -24, -56],
          [15, -24, 50],
        ] as const)
          punch(craft, 'bamboo', { x, y, turn, size: 1 }, '#7FB05A', '#4A8A3A');
        for (const [x, y, size, colour] of [
          [-12, -50, 0.34, '#FFFBEA'],
          [4, -60, 0.37, '#F2B63C'],
          [14, -46, 0.3, '#FFFBEA'],
          [-2, -44, 0.27, '#E8604E'],
          [-20, -34, 0.28, '#F2B63C'],
        ] as const)
          bloom(craft, 'plum', x, y, size, colour, '#C8782A');
        silk(craft, 'M-19 -18L19 -18C20 8 16 34 13 50L-13 50C-16 34 -20 8 -19 -18Z', {
          colour: '#CF9A4C',
          dark: 0.35,
          plain: true,
          within: () => wicker(craft, [-20, -14, 20, 50], '#7A4E1E'),
        });
        // The cords at rim and middle go over the weave and sag a little to make the basket look
        // round.
        cord(craft, 'M-19 -17Q0 -12 19 -17M-17.4 14Q0 19 17.4 14', '#4A8A56', 3, 1);
      }),
  },
  30023: {
    box: [-84, -18, 26, 214],
    paint: (craft, { deep }) => {
      // The cloak takes the dress's deep silk. It falls to about 200 below the holding point, so
      // its box is the tallest of those behind her.
      silk(craft, 'M6 -14C-18 -14 -30 0 -34 26C-40 80 -50 140 -74 196Q-50 206 -34 198Q-10 208 14 198C18 120 22 40 18 -6Z', {
        colour: deep,
        light: 0.16,
        dark: 0.29,
        shadow: true,
      });
      craft.line('M-14 0C-24 60 -30 130 -46 200M-4 0C-10 60 -12 130 -18 204M6 0C6 60 4 130 2 204', '#555757', 1);
      for (const [x, y, size] of [
        [-44, 168, 0.5],
        [-24, 132, 0.4],
        [-20, 84, 0.32],
        [-4, 174, 0.42],
      ] as const)
        punch(craft, 'snow', { x, y, size, turn: x }, THREAD, THREAD);
      // Eight tufts, 12 apart, from x -74 to 10, with every other one 2 lower, so that the trim
      // along the hem looks uneven.
      fur(
        craft,
        Array.from({ length: 8 }, (_, i) => [-74 + 12 * i, 200 + (i % 2) * 2, 7] as const),
        '#F4EAD6',
      );
    },
  },
};

/** At the waist. */
export const CHARMS: Readonly<Record<number, Thing>> = {
  30004: purse('#4E4636'),
  30008: {
    box: [-20, -50, 38, 24],
    paint: (craft) => {
      cord(craft, 'M-16 -46C-8 -30 2 -12 12 -4M16 -46L14 -8', '#2F9A66', 2, 0.8);
      silk(craft, 'M-8 -12C-12 -4 -12 10 -8 18L30 18C34 10 34 -4 30 -12Z', {
        colour: '#D8402A',
        light: 0.3,
        dark: 0.35,
        trim: GOLD,
        plain: true,
      });
      // The drumhead goes over the body's flat top and is a little wider, which gives the drum its
      // rim.
      made(craft, oval(11, -12, 19.4, 5.4), '#FFF2D8', 0.05, 1.4);
      beads(
        craft,
        [
          [-2, -4],
          [6, -4],
          [15, -4],
          [24, -4],
        ],
        '#FFE08A',
        1.6,
        0.7,
      );
      punch(craft, 'crab', { x: 11, y: 6, size: 0.3 }, '#FFE8B4', '#F2B63C');
    },
  },
  30009: purse('#B84E2C'),
  30021: {
    box: [0, -4, 24, 38],
    paint: (craft) => {
      craft.line('M8 0L10 12', '#4A8A56', 1.6);
      // A small and a large bead overlap to form the gourd, and the red line marks the waist
      // between them.
      craft.bead(10, 15, 5, '#D9A04A', 1.2);
      craft.bead(10, 25, 7.6, '#D9A04A', 1.2);
      craft.line('M5 19.6L15 19.6', '#C8382A', 1.8);
    },
  },
};

/**
 * Stays a function declaration because CHARMS calls it further up while the module loads; as a
 * const it would not be ready yet and loading would fail.
 */
function purse(colour: string): Thing {
  return {
    box: [-2, 0, 26, 32],
    paint: (craft) => {
      silk(craft, 'M6 4C0 8 -2 20 4 25Q11 29 18 25C23 20 21 8 15 4Z', { colour, dark: 0.35, trim: GOLD, hem: 1.6, plain: true });
      punch(craft, 'coin', { x: 10.6, y: 17, size: 0.24 }, THREAD, '#C98A2E');
    },
  };
}
