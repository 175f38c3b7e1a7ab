import type { Node } from '../engine/node';
import { stage } from '../engine/stage';
import { Label } from '../engine/widgets/label';
import { Mask } from '../engine/widgets/mask';
import { RichText } from '../engine/widgets/richtext';
import { Sprite } from '../engine/widgets/sprite';
import { pictures } from '../render/pictures';

/** Smallest side, in design units, that a finger hits surely. */
const FINGER = 44;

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

/** What a player would stumble over on the present screen, one line each. */
export function findFlaws(): string[] {
  const flaws: string[] = [...pictures.failed].map((key) => `missing picture: ${key}`);
  const { width, height } = stage.size;
  const screen: Box = { x: -width / 2, y: -height / 2, width, height };
  const texts: { label: Label; box: Box }[] = [];
  const touched: { node: Node; box: Box }[] = [];

  const look = (node: Node, window: Box, scrolls: boolean) => {
    if (!node.activeInHierarchy || !opaque(node)) return;
    const masked = node.getComponent(Mask) !== null;
    const box = node.worldBox();
    if (masked) window = overlap(window, box);
    const seen = overlap(window, box);
    const inSight = seen.width > 0 && seen.height > 0;
    const label = node.getComponent(Label);
    if (label?.text.trim()) {
      const letters = lettersOf(label);
      const part = overlap(window, letters);
      if (part.width > 1 && part.height > 1) {
        const cut = part.width < letters.width - 2 || part.height < letters.height - 2;
        if (cut && !scrolls) flaws.push(`text is cut off: "${label.text}" (${path(node)})`);
        if (node.width > 0 && label.style.overflow !== 'clip' && label.textWidth > node.width + 1)
          flaws.push(`text is wider than its box: "${label.text}" (${path(node)})`);
        if (label.fittedSize < 12)
          flaws.push(`text is too small to read (${label.fittedSize.toFixed(1)}): "${label.text}" (${path(node)})`);
        if (/undefined|NaN|\[object|%[sd]|\{\d\}|^tips?_/.test(label.text))
          flaws.push(`text is missing: "${label.text}" (${path(node)})`);
        texts.push({ label, box: part });
      } else if (!scrolls) flaws.push(`text is outside of the screen: "${label.text}" (${path(node)})`);
    }
    const sprite = node.getComponent(Sprite);
    if (sprite?.enabled && !sprite.picture && node.width > 0 && node.components.length === 1)
      flaws.push(`sprite without a picture (${path(node)})`);
    if (sprite?.picture && !scrolls && !inSight) flaws.push(`outside of the screen: ${path(node)}`);
    const touchable = node.hears('touchend') && inSight && !node.getComponent(RichText);
    if (touchable) touched.push({ node, box: seen });
    if (touchable && (box.width < FINGER - 0.5 || box.height < FINGER - 0.5))
      flaws.push(`hard to touch, ${Math.round(box.width)} × ${Math.round(box.height)}: ${path(node)}`);
    for (const child of node.children) look(child, window, scrolls || masked);
  };
  for (const tree of stage.trees()) look(tree, screen, false);

  texts.forEach(({ label, box }, i) => {
    for (const other of texts.slice(i + 1)) {
      const shared = overlap(box, other.box);
      if (shared.width > 2 && shared.height > 3 && !hidden(label.node, other.label.node))
        flaws.push(`texts on top of each other: "${label.text}" and "${other.label.text}" (${path(label.node)})`);
    }
  });
  // One that lies wholly over another is a veil, or a button in a cell; a finger at a shared edge finds the wrong one.
  touched.forEach(({ node, box }, i) => {
    for (const other of touched.slice(i + 1)) {
      const shared = overlap(box, other.box);
      if (shared.width <= 0 || shared.height <= 0 || node.contains(other.node)) continue;
      const smaller = Math.min(box.width * box.height, other.box.width * other.box.height);
      const share = (shared.width * shared.height) / smaller;
      if (share > 0.12 && share < 0.9 && !hidden(node, other.node))
        flaws.push(`touch areas overlap by ${Math.round(share * 100)} %: ${path(node)} and ${path(other.node)}`);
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
