import { afterEach, expect, test, vi } from 'vitest';
import type { Brush, Picture } from '../../engine/picture';
import * as kit from '../kit';
import { emblem } from './index';
import { motifs } from './motifs';
import { recipeOf } from './names';

afterEach(() => vi.unstubAllGlobals());

/** A canvas that draws nothing but refuses what a real one would ignore in silence or throw at: broken numbers and paths. */
function strictBrush(): { brush: Brush; strokes: () => number; depth: () => number } {
  // Both counters live in this closure and are handed out as functions, since a plain number in
  // the result would stay at its first value.
  let [strokes, depth] = [0, 0];
  // It names check before that is declared, which works because the arrow function runs only once
  // a picture adds a colour stop.
  const gradient = { addColorStop: (at: number, colour: string) => check('addColorStop', [at, colour]) };
  const check = (verb: string, values: unknown[]) => {
    // Looks only at plain numbers and strings; objects such as paths and gradients pass, having
    // checked their own input.
    for (const value of values) {
      if (typeof value === 'number' && !Number.isFinite(value)) throw new Error(`${verb} got ${value}`);
      if (typeof value === 'string' && /NaN|undefined/.test(value)) throw new Error(`${verb} got ${value}`);
    }
  };
  class Path {
    constructor(path: string) {
      // The path must start with M and hold only path letters and plain decimals. NaN and
      // undefined fail on their letters, and so does a tiny number printed as 1e-7.
      if (!/^M[\d\s.,MLQCAHVZmlqcahvz-]+$/.test(path)) throw new Error(`bad path ${path}`);
    }
  }
  const gradientFrom = (...values: number[]) => {
    check('gradient', values);
    return gradient;
  };
  const own: Record<string, unknown> = {
    // An identity transform, so that the shadow scale which Leather.cut takes from a and b comes
    // out as 1.
    getTransform: () => ({ a: 1, b: 0 }),
    measureText: () => ({ actualBoundingBoxAscent: 8, actualBoundingBoxDescent: 1, width: 10 }),
    createLinearGradient: gradientFrom,
    createRadialGradient: gradientFrom,
    globalAlpha: 1,
    createPattern: () => gradient,
    createImageData: (width: number, height: number) => ({ data: new Uint8ClampedArray(width * height * 4) }),
    save: () => depth++,
    restore: () => depth--,
  };
  // Names found in own are answered from there; any other name reads as a method that checks its
  // arguments. Only the four verbs listed below count as visible drawing, so clips, moves and
  // transforms do not make a picture count as painted.
  const brush = new Proxy(own, {
    get: (target, verb: string) =>
      target[verb] ??
      ((...values: unknown[]) => {
        check(verb, values);
        if (verb === 'fill' || verb === 'stroke' || verb === 'fillRect' || verb === 'fillText') strokes++;
      }),
    // Values are checked and then dropped, so globalAlpha still reads 1 after it is set. The
    // handler must return true, or the assignment would throw in strict code.
    set: (_, property: string, value) => {
      check(property, [value]);
      return true;
    },
  }) as unknown as Brush;
  vi.stubGlobal('Path2D', Path);
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      /**
       * Offscreen canvases share the one brush, so what is drawn or saved there goes into the same
       * counters.
       */
      getContext = () => brush;
    },
  );
  return { brush, strokes: () => strokes, depth: () => depth };
}

/**
 * Both ends are included: from 1 to 99 gives 99 names.
 */
const run = (prefix: string, from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => `${prefix}${from + i}`);

const listed = [
  ...Object.keys(motifs).map((name) => `item_${name}`),
  ...['item_', 'icon_', 'skill', 'buff_', 'talent_', 'embattle', 'leagueskill', 'equip_'].flatMap((prefix) => run(prefix, 1, 99)),
  ...['frame_', 'circle_', 'headbg_', 'iteminfoframe_', 'equipinfoframe_'].flatMap((prefix) => run(prefix, 1, 6)),
  ...['petframe_', 'frame_circle_'].flatMap((prefix) => run(prefix, 1, 9)),
  ...[
    'attribute1',
    'attribute3_gray',
    'beautynature4',
    'skillcareer3',
    'skillcareerfont3',
    'school8',
    'petframe_beauty',
    'frame_beautygalaxy',
  ],
  ...[
    'item_1102',
    'item_2012',
    'item_3004',
    'item_10001',
    'equip_40012',
    '9000101',
    '3000101',
    'icon_46_30011',
    'icon_jj_3',
    'btn_signin',
    '招贤馆',
    '',
  ],
];

test('every listed name gives a picture that a real canvas can draw', () => {
  const { brush, strokes, depth } = strictBrush();
  for (const name of listed) {
    // The counter runs on over all names, so each picture is measured against the count just
    // before it.
    const before = strokes();
    expect(() => emblem(name).paint?.(brush), name).not.toThrow();
    expect(strokes(), `${name} is empty`).toBeGreaterThan(before);
    // A missing restore leaves the depth above zero and an extra one takes it below.
    expect(depth(), `${name} leaves the canvas changed`).toBe(0);
  }
});

test('names keep what they mean', () => {
  // A look reads as motif and colour with a space between; only the motif is compared here.
  const look = (name: string) => recipeOf(name, Object.keys(motifs)).look.split(' ')[0];
  expect(
    ['item_1', 'item_9', 'item_40', 'item_5', 'equip_31', 'equip_32', 'equip_33', 'equip_35', 'btn_mail', 'icon_3'].map(look),
  ).toEqual(['coin', 'shell', 'steelbar', 'bun', 'helmet', 'armour', 'axe', 'boot', 'letter', 'kite']);
  // Sixty skills must give sixty different keys, so a change to the recipes that makes two of them
  // coincide fails here.
  expect(new Set(run('skill', 1, 60).map((name) => emblem(name).key)).size).toBe(60);
});

test('a stretched picture keeps a middle between its corners, and all of the kit can be drawn', () => {
  const { brush, depth } = strictBrush();
  const pictures: Picture[] = [
    ...[
      kit.panelPicture,
      kit.dialogPicture,
      kit.titleBoard,
      kit.nameBoard,
      kit.editBoxPicture,
      kit.currencyBar,
      kit.wellPicture,
    ].map((make) => make()),
    ...[kit.noticeBand, kit.stripPicture, kit.ribbonPicture, kit.panelShadow, kit.shade, kit.tassel, kit.closeMedal].map((make) =>
      make(),
    ),
    ...(['red', 'jade', 'gold', 'wood'] as const).flatMap((kind) =>
      (['normal', 'hover', 'pressed', 'disabled'] as const).map((state) => kit.buttonPicture(kind, state)),
    ),
    ...[8, 12, 16, 20].flatMap((height) => [
      kit.barPicture('gold', 'groove', 240, height),
      kit.barPicture('gold', 'fill', 240, height),
    ]),
    ...[
      kit.tabPicture(true),
      kit.tabPicture(false),
      kit.cardPicture('soldout'),
      kit.rowPicture(),
      kit.bubblePicture('right'),
      kit.scrollBar('track'),
    ],
    ...[
      kit.qualityBoard(3),
      kit.generalCard(6),
      kit.lockedTile(),
      kit.emptyTile(),
      kit.sealPicture('武'),
      kit.switchPicture(true),
      kit.signMedal('help'),
    ],
  ];
  for (const picture of pictures) {
    // A picture without a slice counts as having no fixed borders. Otherwise opposite borders must
    // add up to less than the full side, or no middle would be left to stretch.
    const [left, top, right, bottom] = picture.slice ?? [0, 0, 0, 0];
    expect(left + right, picture.key).toBeLessThan(picture.width);
    expect(top + bottom, picture.key).toBeLessThan(picture.height);
    expect(() => picture.paint?.(brush), picture.key).not.toThrow();
    expect(depth(), picture.key).toBe(0);
  }
});
