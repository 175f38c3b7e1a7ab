import { pvemapcameractrl } from '../campaign/map/pvemapcameractrl';
import { LEAST_FINGER, nodeAt } from '../engine/input';
import type { Node, Point } from '../engine/node';
import { stage } from '../engine/stage';
import { legiblePixels, lowness } from '../engine/text';
import { Button } from '../engine/widgets/button';
import { Label } from '../engine/widgets/label';
import { Mask } from '../engine/widgets/mask';
import { RichText } from '../engine/widgets/richtext';
import { Sprite } from '../engine/widgets/sprite';

/** Beams and boards that hang beyond the design, for windows that show more than it. */
const BEYOND = 'woodwork';
/** Pixels of the window that letters may be smaller than they should. */
const ROUNDING = 0.2;

type Box = ReturnType<Node['worldBox']>;

const path = (node: Node): string => (node.parent ? `${path(node.parent)}/${node.name}` : node.name);

const overlap = (a: Box, b: Box): Box => {
  const x = Math.max(a.x, b.x);
  const y = Math.max(a.y, b.y);
  return { x, y, width: Math.min(a.x + a.width, b.x + b.width) - x, height: Math.min(a.y + a.height, b.y + b.height) - y };
};

/** Where the letters themselves stand, without the air of their lines. */
function lettersOf(label: Label): Box {
  const { node, style } = label;
  const width = Math.min(label.textWidth, style.overflow === 'clip' ? node.width : label.textWidth);
  const height = Math.max(label.fittedSize * 0.9, label.textHeight - label.lineHeight + label.fittedSize * 0.9);
  const share = { left: 0, center: 0.5, right: 1 }[style.align];
  const rise = { top: 1, center: 0.5, bottom: 0 }[style.valign];
  const x = -node.anchorX * node.width + (node.width - width) * share;
  const y = -node.anchorY * node.height + (node.height - height) * rise;
  const [a, b] = [node.toWorld({ x, y }), node.toWorld({ x: x + width, y: y + height })];
  return { x: Math.min(a.x, b.x), y: Math.min(a.y, b.y), width: Math.abs(b.x - a.x), height: Math.abs(b.y - a.y) };
}

const opaque = (node: Node) => {
  for (let at: Node | null = node; at; at = at.parent) if (at.opacity < 20) return false;
  return true;
};

/** How large the letters are, in pixels of the window. */
function pixelsOf(node: Node, size: number): number {
  const { c, d } = node.worldMatrix();
  return size * Math.hypot(c, d) * stage.pixels;
}

/** The area, in pixels, in which a finger finds the node: less than its box where others lie on it, more where it is small. */
function touchArea(node: Node, { x, y, width, height }: Box): { width: number; height: number } {
  const reached = (point: Point) => {
    const found = nodeAt(point);
    return found !== null && node.contains(found);
  };
  const middle = { x: x + width / 2, y: y + height / 2 };
  if (!reached(middle)) return { width: 0, height: 0 };
  const reach = (stepX: number, stepY: number) => {
    let [inside, outside] = [0, Math.max(width, height, LEAST_FINGER * 2) / stage.pixels];
    while (outside - inside > 0.25) {
      const far = (inside + outside) / 2;
      if (reached({ x: middle.x + stepX * far, y: middle.y + stepY * far })) inside = far;
      else outside = far;
    }
    return outside * stage.pixels;
  };
  return { width: reach(-1, 0) + reach(1, 0), height: reach(0, -1) + reach(0, 1) };
}

/** What a player would stumble over on the present screen, one line each. */
export function findFlaws(): string[] {
  const flaws: string[] = [];
  const { width, height } = stage.size;
  const screen: Box = { x: -width / 2, y: -height / 2, width, height };
  const texts: { label: Label; box: Box }[] = [];
  const buttons: { node: Node; box: Box }[] = [];

  const read = (label: Label, window: Box, scrolls: boolean) => {
    const { node, text } = label;
    const tell = (flaw: string) => flaws.push(`text ${flaw}: "${text}" (${path(node)})`);
    const letters = lettersOf(label);
    const part = overlap(window, letters);
    if (part.width <= 1 || part.height <= 1) {
      if (!scrolls) tell('is outside of the screen');
      return;
    }
    if (!scrolls && (part.width < letters.width - 2 || part.height < letters.height - 2)) tell('is cut off');
    if (node.width > 0 && label.style.overflow !== 'clip' && label.textWidth > node.width + 1) tell('is wider than its box');
    if (label.style.overflow === 'shrink' && letters.height > node.worldBox().height + 4) tell('is higher than its box');
    const pixels = pixelsOf(node, label.fittedSize);
    if (pixels < legiblePixels() - ROUNDING) tell(`is too small to read, ${pixels.toFixed(1)} px`);
    if (/undefined|NaN|\[object|%[sd]|\{\d\}|^tips?_/.test(text)) tell('is missing');
    texts.push({ label, box: part });
  };

  const readRich = ({ node, runs, text }: RichText, box: Box, seen: Box, scrolls: boolean) => {
    const tell = (flaw: string) => flaws.push(`text ${flaw}: "${text}" (${path(node)})`);
    if (!scrolls && (seen.width < box.width - 2 || seen.height < box.height - 2)) tell('is cut off');
    const pixels = pixelsOf(node, Math.min(...runs.map((run) => run.size)));
    if (pixels < legiblePixels() - ROUNDING) tell(`is too small to read, ${pixels.toFixed(1)} px`);
  };

  /** Reports a text that is partly covered by a board or paper drawn later. A text wholly below one isn't meant to be seen. */
  const cover = (label: Label, letters: Box, board: Node, box: Box) => {
    const shared = overlap(letters, box);
    if (shared.width <= 2 || shared.height <= 2) return;
    const share = (shared.width * shared.height) / (letters.width * letters.height);
    if (share > 0.1 && share < 0.95) flaws.push(`text is covered by ${path(board)}: "${label.text}" (${path(label.node)})`);
  };

  const look = (node: Node, window: Box, scrolls: boolean) => {
    if (!node.activeInHierarchy || !opaque(node)) return;
    const masked = node.getComponent(Mask) !== null;
    const box = node.worldBox();
    // This node covers the whole screen: faults found below it don't count, as nobody can touch anything there.
    if (node.hears('touchend') && box.width >= width && box.height >= height)
      for (const below of [flaws, texts, buttons]) below.length = 0;
    if (masked) window = overlap(window, box);
    const seen = overlap(window, box);
    const inSight = seen.width > 0 && seen.height > 0;
    const label = node.getComponent(Label);
    if (label?.text.trim()) read(label, window, scrolls);
    const rich = node.getComponent(RichText);
    if (rich?.runs.length && (inSight || !scrolls)) readRich(rich, box, seen, scrolls);
    const sprite = node.getComponent(Sprite);
    // An empty sprite may only mark the place of a button's face.
    const isFace = sprite !== null && [node, node.parent].some((each) => each?.getComponent(Button)?.sprite === sprite);
    if (sprite?.enabled && !sprite.picture && !isFace && node.width > 0 && node.components.length === 1)
      flaws.push(`sprite without a picture (${path(node)})`);
    // Things that come down over every scene go away again, so covered texts are looked for only in the scene itself.
    if (sprite?.picture?.slice && !sprite.additive && inSight && stage.scene?.contains(node))
      for (const text of texts) cover(text.label, text.box, node, seen);
    if (sprite?.picture && !scrolls && !inSight && node.parent?.name !== BEYOND)
      flaws.push(`outside of the screen: ${path(node)}`);
    // Cells that are scrolled half out of sight are no harder to touch than the others.
    const whole = seen.width > box.width - 1 && seen.height > box.height - 1;
    if (node.hears('touchend') && !rich && inSight && (whole || !scrolls)) buttons.push({ node, box: seen });
    if (isFace && sprite.picture && inSight && !whole && !scrolls) flaws.push(`button is cut off: ${path(node)}`);
    // The campaign's map can be dragged like a list, so its edges may cut things.
    const moves = scrolls || masked || node.getComponent(pvemapcameractrl) !== null;
    for (const child of node.children) look(child, window, moves);
  };
  for (const tree of stage.trees()) look(tree, screen, false);

  for (const { node, box } of buttons) {
    const area = touchArea(node, box);
    // An area of 0 means that a panel covers the button.
    if (area.width > 0 && Math.min(area.width, area.height) < LEAST_FINGER * lowness() - 0.5)
      flaws.push(`hard to touch, ${Math.round(area.width)} × ${Math.round(area.height)} px: ${path(node)}`);
  }
  texts.forEach(({ label, box }, i) => {
    for (const other of texts.slice(i + 1)) {
      const shared = overlap(box, other.box);
      if (shared.width > 2 && shared.height > 3 && !hidden(label.node, other.label.node))
        flaws.push(`texts on top of each other: "${label.text}" and "${other.label.text}" (${path(label.node)})`);
    }
  });
  return flaws;
}

/** A panel between the two covers the lower one. */
function hidden(lower: Node, upper: Node): boolean {
  const box = lower.worldBox();
  const covers = (node: Node): boolean => {
    const sprite = node.getComponent(Sprite);
    const all = overlap(node.worldBox(), box);
    return Boolean(sprite?.picture) && all.width >= box.width * 0.95 && all.height >= box.height * 0.95;
  };
  let shared: Node | null = lower;
  while (shared && !shared.contains(upper)) shared = shared.parent;
  for (let at: Node | null = upper; at && at !== shared; at = at.parent) {
    if (covers(at)) return true;
    const before = at.parent?.children.slice(0, at.parent.children.indexOf(at)) ?? [];
    if (at.parent !== shared && before.some(covers)) return true;
  }
  return false;
}
