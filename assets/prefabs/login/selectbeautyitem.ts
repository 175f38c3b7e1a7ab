import { nameBoard } from '../../../src/art/kit';
import { memoryScroll, memoryWindow, rain, WINDOW } from '../../../src/art/prologue/memories';
import { getStringValue } from '../../../src/data/configdata';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { add, answersAt, button, group, image, label } from '../../../src/kit';
import { selectbeautyitem } from '../../../src/login/selectbeautyitem';

/** Her feet stand on the sill; everything is placed from there. */
const SILL = 232;
/** Makes a puppet 430 units high. */
const TALL = 1.69;
const SILKS: Readonly<Record<string, string>> = { 30020: '#7FB6D0', 30022: '#A87AC0', 30012: '#D8402A' };
/** Letters that a column of the scroll holds. */
const COLUMN = 7;

/** The line in columns, the first one at the right: a column for each clause, or as they come when a clause is too long. */
function columnsOf(line: string): string[] {
  const clauses = line.split(/[，。]/).filter(Boolean);
  if (clauses.every((clause) => clause.length <= COLUMN)) return clauses;
  const whole = clauses.join('　');
  return Array.from({ length: Math.ceil(whole.length / COLUMN) }, (_, i) => whole.slice(i * COLUMN, (i + 1) * COLUMN));
}

const falling: Clip = {
  name: 'rain',
  seconds: 0.9,
  loop: true,
  tracks: [0, 1].flatMap((sheet) => {
    // One sheet comes while the other goes.
    const keys = (from: number, to: number) =>
      sheet
        ? ([
            [0, (from + to) / 2],
            [0.45, to],
            [0.451, from],
            [0.9, (from + to) / 2],
          ] as const)
        : ([
            [0, from],
            [0.9, to],
          ] as const);
    const glow = sheet
      ? ([
          [0, 255],
          [0.45, 0],
          [0.9, 255],
        ] as const)
      : ([
          [0, 0],
          [0.45, 255],
          [0.9, 0],
        ] as const);
    return [
      { path: `rain${sheet}`, property: 'y' as const, keys: keys(50, -40) },
      { path: `rain${sheet}`, property: 'x' as const, keys: keys(10, -10) },
      { path: `rain${sheet}`, property: 'opacity' as const, keys: glow },
    ];
  }),
};
function rainfall() {
  const node = group({ name: 'weather', y: SILL }, ...[0, 1].map((sheet) => image(rain(), { name: `rain${sheet}` })));
  const player = node.addComponent(ClipPlayer);
  player.clips = [falling];
  player.first = 'rain';
  return node;
}

/** A window into one memory: its weather, she who stands in it, and what she said then. */
export default (beauty = '30020') => {
  const windowbg = image(memoryWindow(beauty), { name: 'windowbg', y: SILL }).node;
  if (beauty === '30020') windowbg.addChild(rainfall().setPosition(0, 0));
  const scroll = image(memoryScroll(SILKS[beauty]), { name: 'scroll', x: 202, y: 280 }).node;
  const words = { type: 'heading', size: 25, height: 264, lines: COLUMN, valign: 'top', y: -6 } as const;
  for (const [i, column] of columnsOf(getStringValue('beautybase', beauty, 'quote')).entries())
    add(
      scroll,
      label({ ...words, text: [...column].join('\n'), width: 32, x: 18 - i * 36, style: { lineHeight: 34, spacing: 0 } }),
    );
  const beautypos = group({
    name: 'beautypos',
    x: -14,
    width: WINDOW.width / TALL,
    height: WINDOW.height / TALL,
    anchor: [0.5, 0],
    scale: TALL,
  });
  const namelbl = label({ name: 'namelbl', type: 'board', size: 23, width: 104, height: 34 });
  const plate = add(image(nameBoard(140, 46), { name: 'plate', width: 140, height: 46, y: -50 }), namelbl);
  answersAt(beautypos, plate);
  const wordslbl = label({ name: 'wordslbl', width: 240, lines: 2, y: 480, active: false });
  const okbtn = button('okbtn', { width: 200, height: 64, size: 26, y: -118, active: false }).node;
  const parts = { windowbg, scroll, beautypos, namelbl, wordslbl, okbtn };
  return group({ name: 'selectbeautyitem' }, scroll, windowbg, beautypos, plate, wordslbl, okbtn).with(selectbeautyitem, parts);
};
