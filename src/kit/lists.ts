import { TEXT } from '../art/brush';
import { type DigitMetal, digitPicture } from '../art/digits';
import { anglerPicture, type BarKind, barPicture, currencyBar, scrollBar as scrollBarPicture, signMedal } from '../art/kit';
import { beautyFigure, generalFigure } from '../art/puppet';
import { Figure, type Label, Layout, Mask, type Node, ProgressBar, RichText, ScrollBar, type ScrollView } from '../engine';
import type { Prefab } from '../shell/widgets/cells';
import { list } from '../shell/widgets/list';
import { listview } from '../shell/widgets/listview';
import { pageview } from '../shell/widgets/pageview';
import { progressbar } from '../shell/widgets/progressbar';
import { rollingnumber } from '../shell/widgets/rollingnumber';
import { rollingnumbers } from '../shell/widgets/rollingnumbers';
import { runhorselab } from '../shell/widgets/runhorselab';
import { scrollarrows } from '../shell/widgets/scrollarrows';
import { scrollview } from '../shell/widgets/scrollview';
import { selectcountctrl } from '../shell/widgets/selectcountctrl';
import { slider as sliderWidget } from '../shell/widgets/slider';
import { spinectrl } from '../shell/widgets/spinectrl';
import { add, group, image, type LabelLook, label, type Part, type Place, window } from './base';
import { button, pictureButton, progressBar, scrollArea, slider, stepButton } from './controls';

type Box = Place & { width: number; height: number };

/** Lays a scroll bar beside a long list. */
export function addScrollBar(view: ScrollView, x = view.node.width / 2 + 7): ScrollBar {
  const { height } = view.node;
  const thumb = image(scrollBarPicture('thumb')).node;
  const track = add(image(scrollBarPicture('track'), { name: 'scrollbar', x, width: 10, height }), thumb);
  add(view, track);
  const bar = track.node.addComponent(ScrollBar);
  return Object.assign(bar, { list: view, thumb });
}

/** Arrows at the ends of a row, while more of it waits there. */
function addScrollArrows(list: ScrollView): void {
  const result = list.node.addComponent(scrollarrows);
  const arrow = (sign: 'left' | 'right', way: number) =>
    pictureButton(`more${sign}`, signMedal(sign, 44, 'gold'), { x: (way * list.node.width) / 2, run: () => result.turn(way) })
      .node;
  Object.assign(result, { list, leftbtn: arrow('left', -1), rightbtn: arrow('right', 1) });
  add(list, result.leftbtn, result.rightbtn);
}

/** Stands where a list has nothing to show, once that is known: a line, and over it somebody who waits, too. */
export function emptyNote(look: LabelLook = {}): Label {
  const note = label({
    type: 'note',
    size: 22,
    tip: look.text ? undefined : 'nodata',
    active: false,
    ...look,
    y: (look.y ?? 0) - 48,
  });
  return add(note, image(anglerPicture(), { name: 'angler', y: 86, opacity: 150 }));
}

interface ListLook extends Box {
  /** Builds a cell: a component with `updateItem(index, data)` stands on its root. Without one the owner calls `initList`. */
  cell?: Prefab;
  horizontal?: boolean;
  /** Cells side by side. */
  gridnum?: number;
  spaceX?: number;
  spaceY?: number;
  paddingX?: number;
  paddingY?: number;
  /** A scroll bar just outside of the right edge. */
  bar?: boolean;
  /** Signs at the ends of a horizontal list where more of it waits. */
  arrows?: boolean;
  /** What it says when it has nothing to show. */
  empty?: string;
}

/** A list of any length that only builds the cells in view: `list.show(entries)`. */
export function listView(look: ListLook): listview {
  const { cell, horizontal, gridnum = 0, spaceX = 8, spaceY = 8, paddingX = 0, paddingY = 0, bar = !horizontal } = look;
  const view = scrollArea(look.name ?? 'listview', look);
  const result = view.node.addComponent(listview);
  Object.assign(result, { list: view, gridnum, spaceX, spaceY, paddingX, paddingY });
  if (cell) result.initList(0, cell, true);
  if (bar) addScrollBar(view);
  if (look.arrows) addScrollArrows(view);
  if (look.empty) {
    result.emptyNote = emptyNote({ name: 'nobody', text: look.empty }).node;
    add(view, result.emptyNote);
  }
  return result;
}

interface ScrollLook extends Box {
  /** Builds an item: a component with `updateItem(index, data)` stands on its root. */
  cell?: Prefab;
  kind?: 'row' | 'column' | 'grid';
  /** Items in a line of a grid. */
  perLine?: number;
  gap?: number;
  padding?: number;
  bar?: boolean;
}

function laidOut(look: ScrollLook, fallback: string, items: Part[]): ScrollView {
  const { kind = 'column', gap = 8, padding = 0, bar = kind !== 'row', width, height } = look;
  const content = group({ width, height }, ...items);
  const space = { spaceX: gap, spaceY: gap, left: padding, right: padding, top: padding, bottom: padding };
  content.addComponent(Layout).set({ kind, ...space, fits: false });
  const view = scrollArea(look.name ?? fallback, { ...look, horizontal: kind === 'row' }, content);
  if (bar) addScrollBar(view);
  return view;
}

/** A short list with all its items alive, each as high as it likes: `list.show(entries)`, or items that are there from the start. */
export function scrollList(look: ScrollLook, ...items: Part[]): scrollview {
  const result = laidOut(look, 'scrollview', items).node.addComponent(scrollview);
  result.amountPerLine = look.perLine ?? 1;
  result.itemPrefab = look.cell ?? null;
  result.caculateEachChildSize = look.kind !== 'grid' && (items.length > 0 || look.cell !== undefined);
  if (items.length) result.recaculateSize();
  return result;
}

/** A short list whose items may also come and go one by one, of several kinds: `addOneItem`, then `resizeListContent`. */
export function itemList(look: ScrollLook): list {
  const view = laidOut(look, 'list', []);
  const result = view.node.addComponent(list);
  result.list = view;
  result.initList(null, undefined, look.perLine);
  if (look.cell) result.setPoolName('', look.cell);
  return result;
}

/** One page at a time between two arrows: `pages.show(entries)`. */
export function pageView(look: Box & { cell?: Prefab; arrows?: boolean }): pageview {
  const { width, height, cell, arrows = true } = look;
  const view = window({ width, height });
  const root = group({ ...look, name: look.name ?? 'pageview' }, view);
  const result = root.addComponent(pageview);
  result.view = view;
  if (arrows) {
    const arrow = (sign: 'left' | 'right', x: number) => pictureButton(`btn${sign}`, signMedal(sign, 44), { x }).node;
    result.leftbtn = arrow('left', -width / 2 - 26);
    result.rightbtn = arrow('right', width / 2 + 26);
    add(root, result.leftbtn, result.rightbtn);
  }
  if (cell) result.initPageView(0, cell, true);
  return result;
}

/** Least, minus, the number, plus, most; 396 units wide, or 236 without least and most. */
export function countPicker(look: Place & { ends?: boolean } = {}): selectcountctrl {
  const root = group({ ...look, name: look.name ?? 'selectcountctrl', width: look.ends === false ? 236 : 396, height: 50 });
  const result = root.addComponent(selectcountctrl);
  const sign = (name: 'Minus' | 'Plus', kind: 'minus' | 'plus', x: number) =>
    stepButton(name, kind, 44, { x, run: () => result[`onBtnClick${name}`]() });
  const number = label({ name: 'numlab', type: 'number', size: 22, color: '#FFF0CC', text: '1', width: 100, height: 30 });
  add(root, add(image(currencyBar(120, 36), { name: 'numbg' }), number), sign('Minus', 'minus', -94), sign('Plus', 'plus', 94));
  if (look.ends === false) return result;
  const end = (name: 'Min' | 'Max', tip: string, x: number) =>
    button(name, { kind: 'wood', width: 74, height: 46, size: 17, tip, x, run: () => result[`onBtnClick${name}`]() }).node;
  result.btnmin = end('Min', 'min', -161);
  result.btnmax = end('Max', 'max', 161);
  add(root, result.btnmin, result.btnmax);
  return result;
}

/** A count on a rail, with minus and plus at its ends and the most beside it. */
export function countSlider(look: Place & { width: number; ends?: boolean }): sliderWidget {
  const { width, ends = true } = look;
  const rail = width - 112 - (ends ? 168 : 0);
  const root = group({ ...look, name: look.name ?? 'slider', height: 50 });
  const result = root.addComponent(sliderWidget);
  const knobbed = slider('slider', { width: rail });
  const fill = image(barPicture('gold', 'fill', rail, 12), { name: 'bar', width: rail, height: 12, mode: 'fill' });
  knobbed.node.insertChild(fill.node, 1);
  result.slider = knobbed;
  result.progressbar = knobbed.node.addComponent(ProgressBar);
  result.progressbar.bar = fill;
  const sign = (name: string, kind: 'minus' | 'plus', x: number, run: () => void) => stepButton(name, kind, 40, { x, run }).node;
  result.leftbtn = sign('btnleft', 'minus', -rail / 2 - 37, () => result.onClickLeftBtn());
  result.rightbtn = sign('btnright', 'plus', rail / 2 + 37, () => result.onClickRightBtn());
  // A knob at the end of its rail lies above them.
  add(root, result.leftbtn, result.rightbtn, knobbed);
  if (!ends) return result;
  const end = (name: string, tip: string, x: number) =>
    button(name, { kind: 'wood', width: 74, height: 46, size: 17, tip, x, run: (event) => result.onBtnClick(event) }).node;
  result.minbtn = end('btnminimun', 'min', -rail / 2 - 100);
  result.maxbtn = end('btnmaxmun', 'max', rail / 2 + 100);
  add(root, result.minbtn, result.maxbtn);
  return result;
}

interface FigureLook extends Place {
  /** Costume. */
  look?: number;
  /** Height of a body in units, feet at the node's place. */
  tall?: number;
  facing?: 'left' | 'right';
}

/** A living general or beauty by id; it stands idle until told otherwise. */
export function figureOf(id: number, { look = 0, tall = 300, facing = 'right', ...place }: FigureLook = {}): spinectrl {
  const size = tall < 200 ? 'battle' : 'full';
  const node = group({ name: 'figure', ...place });
  const figure = node.addComponent(Figure);
  figure.data = id >= 30000 ? beautyFigure(id, look, size) : generalFigure(id, look, size);
  node.scale = tall / 300;
  if (facing === 'left') node.scaleX *= -1;
  const result = node.addComponent(spinectrl);
  result.idle();
  return result;
}

/** A bar that grows to its new value: `bar.setMaxAndCurrent(10, 3, true)`. */
export function valueBar(
  kind: BarKind,
  look: Place & { width: number; height?: number; text?: boolean; head?: Node },
): progressbar & { lab?: Label } {
  const bar = progressBar(kind, look);
  const result = bar.node.addComponent(progressbar);
  result.progressBar = bar;
  if (bar.bar) result.barsprite = bar.bar;
  if (bar.label) result.lab = bar.label;
  if (look.head) add(bar, (result.head = look.head));
  return result;
}

/** A great number that can roll: `number.setNumber(1234); number.startRolling()`. */
export function rollingNumber(look: Place & { metal?: DigitMetal } = {}): rollingnumbers {
  const numbersAtlas = { path: 'digits', getSpriteFrame: (digit: string) => digitPicture(digit, look.metal) };
  const digit = () => {
    const [spriteNum, spriteNum0] = [image(null, { name: 'num' }), image(null, { name: 'num0', y: -40 })];
    const node = group({ name: 'rollingnumber', width: 30, height: 40 }, spriteNum, spriteNum0);
    node.addComponent(Mask);
    return node.with(rollingnumber, { spriteNum, spriteNum0, numberAtlas: numbersAtlas });
  };
  const result = group({ name: 'rollingnumbers', ...look }).addComponent(rollingnumbers);
  return Object.assign(result, { RollingNumber: digit, numbersAtlas });
}

/** News that pass one after another in a window 24 units high: `news.setInfo(messages)`. */
export function newsTicker(look: Place & { width: number; size?: number; color?: string }): runhorselab {
  const lab = group({ name: 'lab', width: look.width, height: 24 }).addComponent(RichText);
  lab.node.color = look.color ?? TEXT;
  Object.assign(lab, { size: look.size ?? 16, align: 'center' });
  const root = window({ ...look, name: look.name ?? 'runhorselab', height: 24 }, lab);
  const result = root.addComponent(runhorselab);
  result.lab = lab;
  return result;
}
