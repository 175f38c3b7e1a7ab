import { clips, Figure, Label, type Node, RichText, Sprite, stage } from '../engine';

/** Where on a screen there is room for a line of news, or for words about it. */

export type Box = ReturnType<Node['worldBox']>;
export interface Thing extends Box {
  /** How much is lost when it is covered. */
  readonly worth: number;
  readonly isRead: boolean;
}

/** What is read, tapped or known by its face, and all that is only looked at. */
export const [WORDS, PICTURE] = [50, 3];
/** Pictures that say something, as words do. */
const SIGN = /^(emblem|kit\/medal|kit\/seal)\//;
/** From here on something is the scene itself, or a leaf of it. */
const WIDE = 0.5;
/** The share of a figure that is its head and its chest, with what the hands hold up before it. */
const BUST = 0.6;
/** Steps between the places that are tried, and what is kept free at the sides for the corners of the screen. */
const [ACROSS, DOWN, SIDE] = [40, 8, 76];
/** The line belongs to the upper edge: what it costs to be so much lower, or so much beside the middle. */
const [LOWER, BESIDE] = [1 / 12, 1 / 30];
/** Air around the line. */
const AIR = 5;
/** The line doesn't move for less. */
const ENOUGH = 1;

const shared = (a: Box, b: Box): Box => {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  const [right, top] = [Math.min(a.x + a.width, b.x + b.width), Math.min(a.y + a.height, b.y + b.height)];
  return { x, y, width: Math.max(0, right - x), height: Math.max(0, top - y) };
};

/** Head and chest of a figure, which stands on its place. */
function bustOf({ node, data }: Figure): Box {
  const { width = 0, height = 0 } = data ?? {};
  const [a, b] = [node.toWorld({ x: -width / 2, y: height * (1 - BUST) }), node.toWorld({ x: width / 2, y: height })];
  return { x: Math.min(a.x, b.x), y: Math.min(a.y, b.y), width: Math.abs(b.x - a.x), height: Math.abs(b.y - a.y) };
}

const hasWords = (node: Node): boolean => Boolean(node.getComponent(Label)?.text || node.getComponent(RichText)?.text);

function worthOf(node: Node, { width, height }: Box): number {
  if (width > WIDE * stage.size.width && height > WIDE * stage.size.height) return 0;
  if (hasWords(node) || node.hears('touchend')) return WORDS;
  const sprite = node.getComponent(Sprite);
  if (!sprite?.picture || sprite.additive || width >= WIDE * stage.size.width) return 0;
  return SIGN.test(sprite.picture.key) ? WORDS : PICTURE;
}

function collect(node: Node, window: Box, things: Thing[]): void {
  if (!node.active || node.opacity < 20) return;
  const box = node.worldBox();
  if (clips.has(node)) window = shared(window, box);
  if (!window.width || !window.height) return;
  const worth = worthOf(node, box);
  if (worth) things.push({ ...shared(window, box), worth, isRead: hasWords(node) });
  const figure = node.getComponent(Figure);
  if (figure) things.push({ ...shared(window, bustOf(figure)), worth: WORDS, isRead: false });
  for (const child of node.children) collect(child, window, things);
}

/** All that can be seen of some nodes. */
export function thingsOn(nodes: readonly Node[]): Thing[] {
  const { size } = stage;
  const things: Thing[] = [];
  for (const node of nodes) collect(node, { x: -size.width / 2, y: -size.height / 2, ...size }, things);
  return things;
}
/** What is lost below a box of that middle. */
export function lossAt(things: readonly Thing[], x: number, y: number, width: number, height: number): number {
  // Thousands of places are tried: nothing is made for each.
  const [reach, rise] = [width / 2, height / 2];
  let sum = 0;
  for (const thing of things) {
    const across = Math.min(x + reach, thing.x + thing.width) - Math.max(x - reach, thing.x);
    const up = Math.min(y + rise, thing.y + thing.height) - Math.max(y - rise, thing.y);
    if (across > 0 && up > 0) sum += (thing.worth * across * up) / 1000;
  }
  return sum;
}

/** The best middle of a line of that size, by what it would cover; the line stays at its place when that is as good. */
export function findClearing(width: number, height: number, now: { readonly x: number; readonly y: number } | null) {
  const { size, scene } = stage;
  const things = thingsOn(scene ? [scene] : []);
  const highest = size.height / 2 - height / 2 - 4;
  const effort = (x: number, y: number): number => LOWER * (highest - y) + BESIDE * Math.abs(x);
  const loss = (x: number, y: number, among = things) => lossAt(among, x, y, width + 2 * AIR, height + 2 * AIR);
  // The line stays while it covers no words: scenery drifts below it, and a line that kept moving couldn't be read.
  const matters = things.filter(({ worth }) => worth === WORDS);
  if (now && loss(now.x, now.y, matters) < ENOUGH) return now;
  const furthest = Math.max(0, size.width / 2 - SIDE - width / 2);
  let best = { x: 0, y: highest, cost: loss(0, highest) };
  for (let y = highest; y > -highest && effort(0, y) < best.cost; y -= DOWN) {
    for (let x = 0; x <= furthest && effort(x, y) < best.cost; x += ACROSS) {
      for (const side of [x, -x]) {
        const cost = effort(side, y) + loss(side, y);
        if (cost < best.cost) best = { x: side, y, cost };
      }
    }
  }
  return best;
}
