import { getTips, type TipValue } from '../data/configdata';
import { Direction } from '../data/constants';
import { Button, Component, type EditBox, Label, type Node, type Point, wordsIn } from '../engine';

/** Small help with nodes, their texts and colours, and with the ways of a finger: for every screen. */

type Labelled = Button | Node;
const bodyOf = (part: Labelled): Node => (part instanceof Component ? part.node : part);
const ownLabels = (part: Labelled | null | undefined): Label[] =>
  part ? bodyOf(part).children.flatMap((child) => child.getComponent(Label) ?? []) : [];

// ---- texts

/** `key` names a text of the table, here and below. */
export function translateLabel(label: Label | null | undefined, key: string, prefix = '', suffix = ''): void {
  if (label) label.text = prefix + getTips(key) + suffix;
}
export function translateEditBoxPlaceHolderLabel(editBox: EditBox, key: string, ...values: TipValue[]): void {
  const label = editBox.node.getChild('PLACEHOLDER_LABEL')?.getComponent(Label);
  if (label) label.text = getTips(key, ...values);
}
const buttonLabels = ['Label', 'LabelShadow', 'btnlab', 'btnshadowlab'];
export function translateButton(button: Button, key: string): void {
  for (const name of buttonLabels) translateLabel(button.node.getChild(name)?.getComponent(Label), key);
}
export function setButtonString(button: Labelled, text: string | number): void {
  for (const label of ownLabels(button)) {
    // What it says now, nobody can have meant a moment ago.
    if (wordsIn(label.text) !== wordsIn(String(text))) bodyOf(button).getComponent(Button)?.renew();
    label.text = String(text);
  }
}
export const setButtonStringByCfgTips = (button: Labelled, key: string): void => setButtonString(button, getTips(key));
export function setButtonFontSize(button: Labelled, size: number): void {
  for (const label of ownLabels(button)) label.setStyle({ size });
}
/** One character a line. */
export const makeStringVertical = (text?: string | null): string => [...(text ?? '')].join('\n');

// ---- colours, as "#rrggbb"

export const hexToColor = (text: string): string => `#${text.replace(/^#/, '').slice(0, 6).toLowerCase()}`;
export const colorToHex = hexToColor;
export const colorString = (color: string, text: string | number): string => `<color=${color}>${text}</color>`;
export function setColorToChildrens(node: Node, color: string): void {
  for (const child of node.children) child.color = color;
}

// ---- trees

/** The first node of that name below `root`, each child with all that is below it before the next. */
export function seekNodeByName(root: Node | null | undefined, name: string): Node | null {
  for (const child of root?.children ?? []) {
    const found = child.name === name ? child : seekNodeByName(child, name);
    if (found) return found;
  }
  return null;
}

/** The component of that name on the node or on what it stands in: its row, its panel or its scene. */
export function componentAbove<T extends Component>(node: Node | null | undefined, name: string): T | null {
  for (let at = node; at; at = at.parent) {
    const found = at.getComponent<T>(name);
    if (found) return found;
  }
  return null;
}

// ---- ways

export function getDirection(way: Point | null | undefined, threshold: number): number {
  if (!way || !(threshold > 0) || Math.max(Math.abs(way.x), Math.abs(way.y)) <= threshold) return Direction.None;
  if (Math.abs(way.x) > Math.abs(way.y)) return way.x < 0 ? Direction.Left : Direction.Right;
  return way.y < 0 ? Direction.Down : Direction.Up;
}
export const checkIsMove = (threshold: number | undefined, from?: Point | null, to?: Point | null): boolean =>
  Boolean(from && to && Math.max(Math.abs(from.x - to.x), Math.abs(from.y - to.y)) > (threshold || 10));

export const pointAdd = (a: Point, b: Point): Point => ({ x: a.x + b.x, y: a.y + b.y });
export const pointMinus = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });
export const pAdd = pointAdd;
export const pSub = pointMinus;
export const pLength = ({ x, y }: Point): number => Math.hypot(x, y);
export const pDistance = (a: Point, b: Point): number => pLength(pointMinus(a, b));
export const pSameAs = (a: Point, b: Point): boolean => a.x === b.x && a.y === b.y;
/** Scales the vector itself. */
export function pMult(vector: Point, factor: number): Point {
  vector.x *= factor;
  vector.y *= factor;
  return vector;
}

const round = (angle: number) => ((angle % 360) + 360) % 360;
/** Degrees between two directions, the shorter way. */
export function angleDistance(a: number, b: number): number {
  const distance = Math.abs(round(a) - round(b));
  return distance < 180 ? distance : 360 - distance;
}
/** Which way to turn from a to b is shorter: 1 up, 0 down the scale. */
export function getAngle2_side(a: number, b: number): 0 | 1 {
  const [from, to] = [round(a), round(b)];
  const ahead = Math.abs(to - from) < 180;
  return ahead === to < from ? 0 : 1;
}
