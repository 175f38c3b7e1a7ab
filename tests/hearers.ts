import { readdirSync, readFileSync } from 'node:fs';
import { Button, type ClickEvent, Component, Node, Toggle } from '../src/engine';
import { panelbase } from '../src/shell/panelbase';
import { scenebase } from '../src/shell/scenebase';
import { type Taps, toOwner } from '../src/shell/taps';

/** Rightly without a listener: one is only looked at, one appears only in the generals' scenes, others get theirs later. */
const MEANT = /^(buildingbtn|btnDissolution|cost\d|modetab\d)$/;
/** Families of buttons that are known by how their names begin or end. */
const FAMILIES = /^btnUse|_detail$|^(left|right)(check|support)btn/;

type Hearer = Component & { onBtnClick?(event: ClickEvent): void; taps?: Taps };

/** Every word in the game's code: a button whose name is among them may be handled there. */
const words = new Set(
  readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .flatMap((file) => readFileSync(`src/${file}`, 'utf8').match(/\w+/g) ?? []),
);
const isNamed = (name: string) => FAMILIES.test(name) || words.has(name) || words.has(name.replace(/\d+$/, ''));

/** How deep in lists and records a button may lie. */
const DEPTH = 3;
/** Whether somebody keeps the button in one of his fields, and so may know it without its name. */
function holds(value: unknown, button: Button, depth = DEPTH): boolean {
  if (value === button || value === button.node) return true;
  if (!depth || !value || typeof value !== 'object' || value instanceof Node) return false;
  if (value instanceof Component && depth < DEPTH) return value.node === button.node;
  return Object.values(value).some((inner) => holds(inner, button, depth - 1));
}

/** Whether a tap on it does something, as far as one can tell without tapping. */
function isHeard(button: Button): boolean {
  const { name } = button.node;
  for (let node: Node | null = button.node; node; node = node.parent)
    for (const hearer of node.components as Hearer[]) {
      if (hearer.taps && Object.hasOwn(hearer.taps, name)) return true;
      if (!hearer.onBtnClick) continue;
      if (hearer.onBtnClick === panelbase.prototype.onBtnClick) return name === 'btnclose';
      if (hearer.onBtnClick === scenebase.prototype.onBtnClick) return false;
      // Cells handle every tap that reaches them, whatever the button is called.
      const isCell = !(hearer instanceof panelbase || hearer instanceof scenebase);
      return isCell || isNamed(name) || holds(hearer, button);
    }
  // Nothing listens above this button: it may be part of other prefabs, whose code knows it by name.
  return isNamed(name);
}

/** The names of all buttons below a node that do nothing when they are tapped. */
export function deafButtons(node: Node): string[] {
  const button = node.getComponent(Button);
  const hearsItself = !button?.handlers.includes(toOwner) || (button instanceof Toggle && button.onChange);
  const isDeaf = button && !hearsItself && !MEANT.test(node.name) && !isHeard(button);
  return [...(isDeaf ? [node.name] : []), ...node.children.flatMap(deafButtons)];
}
