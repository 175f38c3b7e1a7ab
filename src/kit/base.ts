import { FONT_BRUSH, FONT_DISPLAY, FONT_TEXT, INK, TEXT, TEXT2 } from '../art/brush';
import { getTips } from '../data/configdata';
import {
  Align,
  Component,
  DESIGN,
  Label,
  type LabelStyle,
  Layout,
  type LayoutRules,
  Mask,
  Node,
  type Picture,
  Sprite,
  type SpriteMode,
  stage,
} from '../engine';

/** What a tree of looks is made of: nodes, or widgets that stand for their node. */
export type Part = Node | Component | null | undefined | false | '';

export const nodeOf = (part: Node | Component): Node => (part instanceof Component ? part.node : part);

/** Where and how large a node is; everything else keeps the engine's defaults. */
export interface Place {
  name?: string;
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  anchor?: readonly [number, number];
  scale?: number;
  angle?: number;
  opacity?: number;
  zIndex?: number;
  active?: boolean;
}

/** Applies a place to a node. */
export function put<T extends Node | Component>(part: T, place: Place): T {
  const node = nodeOf(part);
  if (place.name !== undefined) node.name = place.name;
  if (place.anchor) node.setAnchor(...place.anchor);
  if (place.width !== undefined || place.height !== undefined)
    node.setSize(place.width ?? node.width, place.height ?? node.height);
  if (place.x !== undefined || place.y !== undefined) node.setPosition(place.x ?? node.x, place.y ?? node.y);
  if (place.scale !== undefined) node.scale = place.scale;
  if (place.angle !== undefined) node.angle = place.angle;
  if (place.opacity !== undefined) node.opacity = place.opacity;
  if (place.zIndex !== undefined) node.zIndex = place.zIndex;
  if (place.active !== undefined) node.active = place.active;
  return part;
}

export function add<T extends Node | Component>(parent: T, ...children: Part[]): T {
  const node = nodeOf(parent);
  for (const child of children) if (child) node.addChild(nodeOf(child));
  return parent;
}

/** An empty node that holds others. */
export function group(place: Place = {}, ...children: Part[]): Node {
  return add(put(new Node(place.name), place), ...children);
}

/** What a scene is made of, as large as the design. */
export const sceneRoot = (...children: Part[]): Node =>
  group({ name: 'Canvas', width: DESIGN.width, height: DESIGN.height }, ...children);

/** Wider and higher than any screen: the size of what darkens it, and of what hears a tap anywhere. */
export const EVERYWHERE = { width: 2600, height: 2600 };

/** Holds what stands near the lower edge of the design: its distance from the screen's lower edge is the same everywhere. */
export function atFoot(...children: Part[]): Node {
  const foot = group({ name: 'foot' }, ...children);
  foot.addComponent(Align).set({ bottom: DESIGN.height / 2, toScreen: true });
  return foot;
}

/** Keeps its distance from edges of the screen, however large that is: `pin(closebtn, { left: 13, top: 13 })`. */
export function pin<T extends Node | Component>(part: T, edges: Parameters<Align['set']>[0]): T {
  nodeOf(part)
    .addComponent(Align)
    .set({ ...edges, toScreen: true });
  return part;
}

/** Words that begin or end at their place; by themselves they have their middle there. */
export const left = { anchor: [0, 0.5], align: 'left' } as const;
export const right = { anchor: [1, 0.5], align: 'right' } as const;

/** A place as one reads it from the design, from its upper left corner. */
export const at = (x: number, y: number): { x: number; y: number } => ({ x: x - DESIGN.width / 2, y: DESIGN.height / 2 - y });

/** A picture; it has the picture's own size unless the place says otherwise. */
export function image(
  picture: Picture | null,
  place: Place & { mode?: SpriteMode; additive?: boolean; shading?: boolean } = {},
): Sprite {
  const sprite = put(new Node(place.name ?? 'image'), place).addComponent(Sprite);
  sprite.mode = place.mode ?? (picture?.slice ? 'slice' : 'simple');
  sprite.additive = place.additive ?? false;
  sprite.shading = place.shading ?? false;
  sprite.picture = picture;
  return sprite;
}

type TypeStyle = 'title' | 'heading' | 'button' | 'board' | 'body' | 'note' | 'number' | 'scenery';

const types: Record<TypeStyle, { color: string; style: Partial<LabelStyle> }> = {
  title: { color: '#FFE6A8', style: { font: FONT_BRUSH, size: 38, spacing: 3 } },
  heading: { color: TEXT, style: { font: FONT_DISPLAY, size: 24, spacing: 2 } },
  button: { color: '#FFF0C8', style: { font: FONT_DISPLAY, size: 21, spacing: 2 } },
  board: { color: '#FFE6A8', style: { font: FONT_DISPLAY, size: 18, spacing: 2 } },
  body: { color: TEXT, style: { font: FONT_TEXT, size: 18 } },
  note: { color: TEXT2, style: { font: FONT_TEXT, size: 15 } },
  number: { color: TEXT, style: { font: FONT_TEXT, size: 17, weight: 700 } },
  scenery: { color: '#FFF0CC', style: { font: FONT_DISPLAY, size: 18, spacing: 1, outline: { color: INK, width: 4 } } },
};

export interface LabelLook extends Place {
  text?: string;
  /** Key of the texts table. */
  tip?: string;
  type?: TypeStyle;
  color?: string;
  size?: number;
  weight?: number;
  align?: LabelStyle['align'];
  valign?: LabelStyle['valign'];
  /** Wraps at the width into at most so many lines, and shrinks what is longer. */
  lines?: number;
  /** Grows downward with its text. */
  grows?: boolean;
  outline?: boolean;
  style?: Partial<LabelStyle>;
}

/** Labels that are called so show the name of somebody or something (`lblNickname`, `petname`), which may be longer than its place. */
const SHOWS_NAME = /name|nick/i;

/** A phone's below a browser's bars, or half a tablet's: there letters are the largest beside everything else. */
export const isTiny = (): boolean => stage.window.height < 300 || stage.window.width < 600;
/** There, the lines of a text that is close to others must stand closer together, too. */
export const closeLines = (size: number) => ({ lineHeight: isTiny() ? size * 1.15 : 0 });

/** A text. With a width it keeps to it: one line, unless `lines` or `grows` allow more. */
export function label(look: LabelLook = {}): Label {
  const type = types[look.type ?? 'body'];
  const size = look.size ?? type.style.size!;
  const lines = look.lines ?? 1;
  const height = look.height ?? Math.ceil(size * 1.35 * lines);
  const node = put(new Node(look.name ?? 'Label'), { ...look, ...(look.width !== undefined && { height }) });
  node.color = look.color ?? type.color;
  const result = node.addComponent(Label);
  result.setStyle({
    ...type.style,
    size,
    ...(look.weight !== undefined && { weight: look.weight }),
    align: look.align ?? 'center',
    valign: look.valign ?? 'center',
    wraps: lines > 1 || (look.grows ?? false),
    overflow: look.grows ? 'height' : look.width !== undefined ? 'shrink' : 'none',
    shortens: SHOWS_NAME.test(look.name ?? ''),
    ...(look.outline && { outline: { color: INK, width: 4 } }),
    ...look.style,
  });
  result.text = look.tip ? getTips(look.tip) : (look.text ?? '');
  return result;
}

type Rules = Place & Partial<Omit<LayoutRules, 'kind'>> & { gap?: number; padding?: number };

function arranged(kind: LayoutRules['kind'], rules: Rules, children: Part[]): Node {
  const { gap = 0, padding = 0 } = rules;
  const node = group({ name: kind, ...rules }, ...children);
  const shown = node.children.filter((child) => child.active);
  // Across the axis the node is as large as its largest child.
  if (kind === 'row' && rules.height === undefined)
    node.height = Math.max(0, ...shown.map((child) => child.height * child.scaleY)) + padding * 2;
  if (kind === 'column' && rules.width === undefined)
    node.width = Math.max(0, ...shown.map((child) => child.width * child.scaleX)) + padding * 2;
  const { spaceX = gap, spaceY = gap, left = padding, right = padding, top = padding, bottom = padding } = rules;
  const fits = rules.fits ?? (kind === 'row' ? rules.width === undefined : rules.height === undefined);
  const { startAxis = 'horizontal', align = 'center', justify = fits ? 'start' : 'center' } = rules;
  node.addComponent(Layout).set({ kind, spaceX, spaceY, left, right, top, bottom, fits, startAxis, align, justify }).refresh();
  return node;
}

/** Children side by side, `gap` apart. */
export const row = (rules: Rules, ...children: Part[]) => arranged('row', rules, children);
/** Children one below the other. */
export const column = (rules: Rules, ...children: Part[]) => arranged('column', rules, children);
/** Children in lines as wide as the node. */
export const grid = (rules: Rules & { width: number }, ...children: Part[]) => arranged('grid', rules, children);

/** Children that are seen only inside the box. */
export function window(place: Place & { shape?: 'rect' | 'ellipse' }, ...children: Part[]): Node {
  const node = group({ name: 'view', ...place }, ...children);
  node.addComponent(Mask).shape = place.shape ?? 'rect';
  return node;
}
